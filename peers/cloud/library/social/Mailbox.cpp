/*
 * Delivers messages between players by way of the mail stored in their accounts. Sending appends
 * to the receiver's account and then syncs the receiver's monitoring mailboxes. A sync compares
 * the stored mail with the mailbox's own copy, replaces the copy and reports just the messages
 * that are new to it.
 */
#include "peers/cloud/library/social/Message.hpp"

namespace localcloud {

// Contains the player's messages as of the last Sync. If monitoring is on, each new message triggers a Sync.
class Mailbox : public Service {
  enum Slot { SendFailed, Erased, StateChanged, Sent, Received, EraseFailed };
  enum Error { InvalidParameters = 1, NotAvailable = 3 };

 public:
  enum State { Unsynchronized, Synchronizing, Synchronized };

  using Service::Service;

  Context onState = 0, onMessages = 0;
  State state = Unsynchronized;
  Messages messages;
  bool monitors = false;

  void Send(const Text& receiver, const Text& content, Context onSuccess, Context onError) {
    Request([=, this] { Raise(SendFailed, onError, NotAvailable); },
            [=, this] {
              Account* account = Lookup(TheCloud().store.accounts, receiver);
              if (!account) return Raise(SendFailed, onError, InvalidParameters);
              account->mail.push_back(MakeStoredMessage({.type = "mail", .content = content}, MyAccountId()));
              // Has to follow the push, or these mailboxes would sync without the new message. The
              // receiver may have several mailboxes, or be the sender.
              for (const auto& box : TheCloud().All<Mailbox>()) {
                if (box->monitors && box->MyAccountId() == receiver) box->Sync();
              }
              Raise(Sent, onSuccess);
            });
  }

  void Erase(const Text& id, Context onSuccess, Context onError) {
    Request([=, this] { Raise(EraseFailed, onError, NotAvailable); },
            [=, this] {
              const auto named = [&](const Message& each) { return each.id == id; };
              // Removes the message from the local copy even if the account no longer has it. The
              // answer depends on the account alone, so erasing a message twice fails the second
              // time.
              std::erase_if(messages, named);
              std::erase_if(MyAccount().mail, named) ? Raise(Erased, onSuccess)
                                                     : Raise(EraseFailed, onError, InvalidParameters);
            });
  }

  void Sync() {
    SetState(Synchronizing);
    // A failed sync keeps the messages of the last successful one.
    Request([this] { SetState(Unsynchronized); },
            [this] {
              Messages fresh = MyAccount().mail;
              // Must run before the copy is replaced, or nothing would seem new. With 1 and 2 in
              // the copy and 2, 3 and 4 stored, 3 and 4 are reported, and 1 disappears without a
              // callback.
              std::erase_if(fresh, [this](const Message& each) { return Lookup(messages, &Message::id, each.id); });
              messages = MyAccount().mail;
              SetState(Synchronized);
              if (!fresh.empty()) Raise(Received, onMessages, fresh);
            });
  }

 private:
  void SetState(State now) {
    // Compares before assigning, so repeating a state raises nothing. The callback carries its own
    // state, because `state` may have moved on by the next update: a quick sync still reports
    // Synchronizing and then Synchronized.
    if (now != state) RunInNextUpdate([=, this] { Raise(StateChanged, onState, now); });
    state = now;
  }
};

// clang-format off
ENTRY(Mailbox*, new_Mailbox, (SharedIdentity* identity), NewService<Mailbox>(IdentityOf(identity)))
DELETER(delete_Mailbox)
ENTRY(void, Mailbox_director_connect, (Service* self, Fn a, Fn b, Fn c, Fn d, Fn e, Fn f),
      Connect(self, {a, b, c, d, e, f}))
ENTRY(void, Mailbox_SetStateChangedCallback, (Mailbox* self, Context handler), At(self).onState = handler)
ENTRY(void, Mailbox_SetMessagesReceivedCallback, (Mailbox* self, Context handler), At(self).onMessages = handler)
ENTRY(void, Mailbox_Send, (Mailbox* self, Chars to, Chars content, Context ok, Context failed),
      At(self).Send(to, content, ok, failed))
ENTRY(void, Mailbox_Erase, (Mailbox* self, Chars id, Context ok, Context failed), At(self).Erase(id, ok, failed))
GETTER(Int, Mailbox_GetState, Mailbox, state)
PART_GETTER(Mailbox_GetMessages, Mailbox, messages)
ENTRY(void, Mailbox_Sync, (Mailbox* self), At(self).Sync())
ENTRY(void, Mailbox_StartMonitoring, (Mailbox* self), At(self).monitors = true, self->Sync())
ENTRY(void, Mailbox_StopMonitoring, (Mailbox* self), At(self).monitors = false)
// clang-format on

}  // namespace localcloud
