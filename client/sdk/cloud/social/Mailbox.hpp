/*
 * Sends, receives and erases messages between players through a native mailbox tied to an identity
 * session. Send and Erase answer through a success or an error callback for each request. Incoming
 * messages and synchronization changes arrive instead through two handlers that are installed
 * once, so set them before calling Sync or StartMonitoring. GetState and GetMessages read the same
 * information on demand.
 */
#pragma once

#include "client/sdk/cloud/binding/Service.hpp"
#include "client/sdk/cloud/identity/IdentitySessionBase.hpp"
#include "client/sdk/cloud/social/Message.hpp"

namespace talvora::Zumbra {

// Sends and receives messages between players.
class Mailbox : public Service<Mailbox, "Mailbox"> {
 public:
  enum class StateType { StateUnsynchronized, StateSynchronizing, StateSynchronized };
  // Zero means ErrorUnspecified, so a zero code is still a failure.
  enum class ErrorCode { ErrorUnspecified, ErrorInvalidParameters, ErrorNotPermitted, ErrorServiceNotAvailable };

  using SendErrorCallback = Handler<"Mailbox.SendErrorCallback", void(ErrorCode)>;
  using EraseSuccessCallback = Handler<"Mailbox.EraseSuccessCallback", void()>;
  using StateChangedCallback = Handler<"Mailbox.StateChangedCallback", void(StateType), Lifetime::Held>;
  using SendSuccessCallback = Handler<"Mailbox.SendSuccessCallback", void()>;
  using MessagesReceivedCallback = Handler<"Mailbox.MessagesReceivedCallback", void(MessageList), Lifetime::Held>;
  using EraseErrorCallback = Handler<"Mailbox.EraseErrorCallback", void(ErrorCode)>;
  using Slots = Director<SendErrorCallback, EraseSuccessCallback, StateChangedCallback, SendSuccessCallback,
                         MessagesReceivedCallback, EraseErrorCallback>;

  using Service::Service;
  explicit Mailbox(const IdentitySessionBase& identity)
      : Service(New<Rethrows("new_Mailbox")>(), identity.SharedPtr()) {}

  void SetStateChangedCallback(const StateChangedCallback& onStateChanged) {
    Start<"Mailbox_SetStateChangedCallback">(onStateChanged);
  }
  // Marked Lifetime::Held like the state handler, because messages can arrive many times after one
  // call to this setter.
  void SetMessagesReceivedCallback(const MessagesReceivedCallback& onMessagesReceived) {
    Start<"Mailbox_SetMessagesReceivedCallback">(onMessagesReceived);
  }

  // The account and the content are both Text, so swapping them still compiles.
  void Send(const Text& accountId, const Text& content, const SendSuccessCallback& onSuccess,
            const SendErrorCallback& onError) {
    Start<Rethrows("Mailbox_Send")>(accountId, content, onSuccess, onError);
  }
  // The success callback has no arguments. A caller who erases several messages must keep the id
  // in each callback to know which one is done.
  void Erase(const Text& messageId, const EraseSuccessCallback& onSuccess, const EraseErrorCallback& onError) {
    Start<Rethrows("Mailbox_Erase")>(messageId, onSuccess, onError);
  }

  StateType GetState() const { return Call<"Mailbox_GetState", StateType>(); }
  MessageList GetMessages() const { return Call<"Mailbox_GetMessages", MessageList>(); }
  // Returns nothing and takes no callback, so follow its progress through the state handler or
  // GetState.
  void Sync() { Call<"Mailbox_Sync">(); }
  void StartMonitoring() { Call<"Mailbox_StartMonitoring">(); }
  void StopMonitoring() { Call<"Mailbox_StopMonitoring">(); }
};

}  // namespace talvora::Zumbra
