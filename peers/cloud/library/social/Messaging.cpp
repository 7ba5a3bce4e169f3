/*
 * Lets accounts create shared containers, post messages to them and fetch, delete or query what
 * they hold, with everything kept in TheCloud().store. The exported entries at the end convert raw
 * arguments and call one method, passing or defaulting to zero for contexts the caller didn't
 * give. Each request runs inside TryRequest. Except for creation, its work goes through Open,
 * which finds the actor and checks the account's rights before anything is read or changed. Failed
 * checks throw an Error that ends up as a Failure event. Append gives messages the cursors by
 * which Select later filters them.
 */
#include <charconv>

#include "peers/cloud/library/social/Message.hpp"

namespace localcloud {

// Stores messages in shared containers, which are called actors. An actor's owner has all rights. Other accounts only
// have the rights in its permissions. If a response is requested, the actor sends back the same message.
class Messaging : public Service {
  // The events that Raise can report. There are twelve, as many as the functions that
  // Messaging_director_connect passes to Connect, so a change here must be matched there.
  enum Slot {
    OneSent,
    Fetched,
    ActorDeleted,
    ManyFetched,
    OneAnswered,
    ManyAnswered,
    ManySent,
    PermissionsModified,
    ActorQueried,
    ActorCreated,
    Failure,
    MessageDeleted
  };
  // The first three values are also indexes into the list of texts in FetchMany, so their order
  // must stay the same as in that list. The value 3 isn't used.
  enum Error { InvalidCursor, InvalidParameters, NotPermitted, NetworkFailure = 4 };
  // Read and Write are bits that can be combined, so permission bits of 3 grant both. OwnerOnly
  // has no bit, so no permission bits can ever satisfy it.
  enum Right { OwnerOnly = 0, Read = 1, Write = 2 };
  // Any other direction fetches forward.
  static constexpr Int Backward = 1;

 public:
  Messaging(SharedIdentity identity, Text name) : Service(std::move(identity)), name(name) {}

  // The first part of every actor's key, so services with different names don't see each other's
  // actors.
  const std::string name;

  // A time of zero seconds means forever.
  void Create(const Text& type, const Permissions& permissions, const Text& metadata, std::uint64_t secondsToLive,
              std::uint64_t secondsToWrite, Context onSuccess = 0, Context onError = 0) {
    // The lambda copies the arguments, so it doesn't depend on the caller's references when it
    // runs. It only holds a pointer to the service, which must still exist by then.
    TryRequest(onError, [=, this] {
      if (type.empty()) throw InvalidParameters;
      Cloud& cloud = TheCloud();
      const ActorHandle handle{type, cloud.NewId("actor")};
      // The creating account becomes the owner. The two time limits are independent: with 0
      // seconds to live and 60 to write, the actor stays readable forever but stops accepting
      // messages. A limit of 0 is stored as 0, which IsPast never treats as past.
      cloud.store.actors[KeyOf(handle)] = {
          .info = {.owner = MyAccountId(), .permissions = permissions, .metadata = metadata},
          .livesUntil = secondsToLive ? cloud.TimeAfter(secondsToLive) : 0,
          .writableUntil = secondsToWrite ? cloud.TimeAfter(secondsToWrite) : 0};
      // The handle contains the new id, which the caller needs for every later request to this
      // actor.
      Raise(ActorCreated, onSuccess, handle);
    });
  }

  void Destroy(const ActorHandle& handle, Context onSuccess = 0, Context onError = 0) {
    TryRequest(onError, [=, this] {
      // Called only for its checks. It throws if the actor is missing or expired or if the account
      // isn't the owner, so nothing is erased in those cases.
      Open(handle, OwnerOnly);
      // The messages are part of the actor, so they go with it.
      TheCloud().store.actors.erase(KeyOf(handle));
      Raise(ActorDeleted, onSuccess, handle);
    });
  }

  void Query(const ActorHandle& handle, Context onSuccess = 0, Context onError = 0) {
    TryRequest(onError, [=, this] {
      Actor& actor = Open(handle, Read);
      // Append and Erase don't update this count, so it must be set here before the info is
      // raised.
      actor.info.messageCount = actor.messages.size();
      Raise(ActorQueried, onSuccess, actor.info);
    });
  }

  void SetPermissions(const ActorHandle& handle, const Permissions& permissions, const Text& cursor,
                      Context onSuccess = 0, Context onError = 0) {
    TryRequest(onError, [=, this] {
      // The parsed position isn't used. The call is here for its check: a malformed cursor throws
      // InvalidCursor before the permissions change, while an empty one is accepted.
      ParseCursor(cursor);
      // Replaces the whole set instead of merging, so accounts missing from the new permissions
      // lose their rights. The owner can't be locked out, because Open doesn't look at the owner's
      // bits.
      Open(handle, OwnerOnly).info.permissions = permissions;
      Raise(PermissionsModified, onSuccess);
    });
  }

  // Serves both the Tell and the Ask entries, which differ only in the contexts they pass. The
  // sent event is raised before the answer. If Append throws, neither is raised.
  void Post(const ActorHandle& handle, const Message& message, Context onSent, Context onAnswer, Context onError) {
    TryRequest(onError, [=, this] {
      // Append returns as many messages as it gets, so a list of one always has a front. The
      // result is the completed message with its id and cursor, not the one the caller passed in.
      const Message sent = Append(handle, {message}).front();
      Raise(OneSent, onSent, sent);
      Raise(OneAnswered, onAnswer, MakeResponses(handle, {sent}).front());
    });
  }

  void Post(const ActorHandle& handle, const Messages& messages, Context onSent, Context onAnswer, Context onError) {
    TryRequest(onError, [=, this] {
      // An empty list still needs an actor that can be written to. It then stores nothing, and
      // both events carry empty lists.
      const Messages sent = Append(handle, messages);
      Raise(ManySent, onSent, sent);
      Raise(ManyAnswered, onAnswer, MakeResponses(handle, sent));
    });
  }

  // The owner can delete any message. Other accounts with write permission can only delete their own.
  void Erase(const ActorHandle& handle, const Text& id, Context onSuccess = 0, Context onError = 0) {
    TryRequest(onError, [=, this] {
      // Write permission is needed even to delete one's own message. The actor's write deadline
      // isn't checked here, so messages can still be deleted after it.
      Actor& actor = Open(handle, Write);
      const Message* message = Lookup(actor.messages, &Message::id, id);
      // An unknown id gives the same error as an unknown actor.
      if (!message) throw InvalidParameters;
      if (message->sender != MyAccountId() && actor.info.owner != MyAccountId()) throw NotPermitted;
      // This makes the `message` pointer above invalid, so the sender must be checked first and
      // the pointer not used afterwards.
      std::erase_if(actor.messages, [&](const Message& each) { return each.id == id; });
      Raise(MessageDeleted, onSuccess);
    });
  }

  void Fetch(const FetchRequest& request, Context onSuccess = 0, Context onError = 0) {
    // Select runs before Raise, so if it throws, only the Failure event is raised.
    TryRequest(onError, [=, this] { Raise(Fetched, onSuccess, Select(request)); });
  }

  // If a request fails, the others are still answered.
  void FetchMany(const std::vector<FetchRequest>& requests, Context onSuccess = 0, Context onError = 0) {
    TryRequest(onError, [=, this] {
      std::vector<FetchResponse> responses;
      for (const FetchRequest& request : requests) {
        // The response is added before the fetch, so a failed request keeps its place and the
        // responses stay in the order of the requests. The reference is only valid until the next
        // emplace_back, which comes in the next round.
        FetchResponse& response = responses.emplace_back(FetchResponse{request.actor});
        try {
          response.messages = Select(request);
        } catch (const Error error) {
          // The error's value picks the text: NotPermitted is 2 and gives "not permitted". Select
          // can only throw the first three errors, so the index stays within the list. The error
          // is handled here, so it doesn't reach `onError`, and ManyFetched is still raised.
          response.error = Texts{"invalid cursor", "no such actor", "not permitted"}.at(error);
        }
      }
      Raise(ManyFetched, onSuccess, responses);
    });
  }

 private:
  // Like Request, but `work` can throw an Error, which is passed to `onError`.
  void TryRequest(Context onError, Work work) {
    // Request gets two functions: the first reports a network failure, the second does the work.
    // The methods above make all their checks before their first Raise, so a request never reports
    // both a success and an Error. New methods should keep that order.
    Request([=, this] { Raise(Failure, onError, NetworkFailure); },
            [=, this] {
              try {
                work();
              } catch (const Error error) {
                Raise(Failure, onError, error);
              }
            });
  }

  // For example, the service "messaging" with type "chat" and id "7" gives "messaging/chat/7".
  // Create and all lookups must build the key here, or actors wouldn't be found again.
  std::string KeyOf(const ActorHandle& handle) const { return name + "/" + handle.type + "/" + handle.id; }
  // Zero means no limit. A limit equal to the current time already counts as past.
  static bool IsPast(std::int64_t time) { return time != 0 && time <= TheCloud().Now(); }

  // Finds an actor and checks that the current account has this right. The reference points to the
  // actor in the store, so changes through it are lasting, and it must not be used after the actor
  // is erased.
  Actor& Open(const ActorHandle& handle, Right right) const {
    Actor* actor = Lookup(TheCloud().store.actors, KeyOf(handle));
    // An expired actor stays in the store but is treated as if it didn't exist. This comes before
    // the check of rights, so even the owner gets InvalidParameters.
    if (!actor || IsPast(actor->livesUntil)) throw InvalidParameters;
    const Int* bits = Lookup(actor->info.permissions.bits, MyAccountId());
    // The owner passes without any bits. For others, bits of 1 with Write give 1 & 2 = 0 and are
    // refused, while bits of 3 give 2 and pass. With OwnerOnly the result is always 0. An account
    // that isn't listed has no bits and is refused too.
    if (actor->info.owner != MyAccountId() && !(bits && *bits & right)) throw NotPermitted;
    return *actor;
  }

  Messages Append(const ActorHandle& handle, Messages messages) const {
    Actor& actor = Open(handle, Write);
    // This applies to the owner as well. The actor can still be read after this time.
    if (IsPast(actor.writableUntil)) throw NotPermitted;
    // Assigns the completed message back to the local list as well as storing it, so the returned
    // messages carry the ids and cursors that callers report.
    for (Message& message : messages) actor.messages.push_back(message = MakeStoredMessage(message, MyAccountId()));
    return messages;
  }

  // Works on copies, so the stored messages keep their type and sender. The id, cursor, creator
  // and content stay those of the sent message, which lets the caller match an answer to its
  // message.
  static Messages MakeResponses(const ActorHandle& handle, Messages messages) {
    for (Message& message : messages) message.type = "response", message.sender = handle.id;
    return messages;
  }

  // Returns nullopt for an empty cursor, which means that the fetch starts at the first or last message.
  static std::optional<std::int64_t> ParseCursor(const std::string& cursor) {
    if (cursor.empty()) return {};
    std::int64_t position = 0;
    const auto [end, error] = std::from_chars(cursor.data(), cursor.data() + cursor.size(), position);
    // The whole text must be a number. For "12x", parsing stops at the "x", so `*end` isn't the
    // closing null and the cursor is refused. Numbers too large for 64 bits are refused through
    // `error`.
    if (error != std::errc() || *end) throw InvalidCursor;
    return position;
  }

  // Returns the messages after the cursor, or those before it if the direction is Backward. The message closest to the
  // cursor comes first.
  Messages Select(const FetchRequest& request) const {
    // This is a copy, so reversing and filtering it leaves the actor's messages as they are. Open
    // comes before the cursor is parsed, so a missing actor or right is reported ahead of a
    // malformed cursor.
    Messages messages = Open(request.actor, Read).messages;
    const bool backward = request.direction == Backward;
    // Must come before the list is shortened. Otherwise a backward fetch would keep the oldest
    // messages instead of those closest to the cursor.
    if (backward) std::ranges::reverse(messages);
    if (const auto from = ParseCursor(request.cursor)) {
      std::erase_if(messages, [&](const Message& each) {
        // The message at the cursor is left out, so the cursor of the last message received can be
        // used to fetch the next ones. With cursors 3, 5 and 8, going backward from 8 gives 5, 3,
        // and going forward from 3 gives 5, 8.
        return backward ? ParseCursor(each.cursor) >= from : ParseCursor(each.cursor) <= from;
      });
    }
    // Only shortens the list, as resizing to a larger amount would add blank messages. An amount
    // of 0 gives an empty list.
    if (messages.size() > request.amount) messages.resize(request.amount);
    return messages;
  }
};

using Seconds = std::uint64_t;
using FetchRequests = std::vector<FetchRequest>;

// clang-format off
ENTRY(Messaging*, new_Messaging_0, (SharedIdentity* identity, Chars name),
      NewService<Messaging>(IdentityOf(identity), name))
ENTRY(Messaging*, new_Messaging_1, (SharedIdentity* identity), NewService<Messaging>(IdentityOf(identity), "messaging"))
DELETER(delete_Messaging)
ENTRY(void, Messaging_director_connect,
      (Service* self, Fn a, Fn b, Fn c, Fn d, Fn e, Fn f, Fn g, Fn h, Fn i, Fn j, Fn k, Fn l),
      Connect(self, {a, b, c, d, e, f, g, h, i, j, k, l}))
TEXT_GETTER(Messaging_GetServiceName, Messaging, name)

ENTRY(void, Messaging_CreateActor_0,
      (Messaging* self, Chars type, Permissions* permissions, Chars metadata, Context ok, Context failed),
      At(self).Create(type, At(permissions), metadata, 0, 0, ok, failed))
ENTRY(void, Messaging_CreateActor_1,
      (Messaging* self, Chars type, Permissions* permissions, Chars metadata, Context ok),
      At(self).Create(type, At(permissions), metadata, 0, 0, ok))
ENTRY(void, Messaging_CreateActor_2, (Messaging* self, Chars type, Permissions* permissions, Chars metadata),
      At(self).Create(type, At(permissions), metadata, 0, 0))
ENTRY(void, Messaging_CreateActor_3,
      (Messaging* self, Chars type, Permissions* permissions, Chars metadata, Seconds live, Seconds write, Context ok,
      Context failed),
      At(self).Create(type, At(permissions), metadata, live, write, ok, failed))
ENTRY(void, Messaging_CreateActor_4,
      (Messaging* self, Chars type, Permissions* permissions, Chars metadata, Seconds live, Seconds write, Context ok),
      At(self).Create(type, At(permissions), metadata, live, write, ok))
ENTRY(void, Messaging_CreateActor_5,
      (Messaging* self, Chars type, Permissions* permissions, Chars metadata, Seconds live, Seconds write),
      At(self).Create(type, At(permissions), metadata, live, write))
ENTRY(void, Messaging_DeleteActor_0, (Messaging* self, ActorHandle* actor, Context ok, Context failed),
      At(self).Destroy(At(actor), ok, failed))
ENTRY(void, Messaging_DeleteActor_1, (Messaging* self, ActorHandle* actor, Context ok), At(self).Destroy(At(actor), ok))
ENTRY(void, Messaging_DeleteActor_2, (Messaging* self, ActorHandle* actor), At(self).Destroy(At(actor)))
ENTRY(void, Messaging_QueryActor_0, (Messaging* self, ActorHandle* actor, Context ok, Context failed),
      At(self).Query(At(actor), ok, failed))
ENTRY(void, Messaging_QueryActor_1, (Messaging* self, ActorHandle* actor, Context ok), At(self).Query(At(actor), ok))
ENTRY(void, Messaging_QueryActor_2, (Messaging* self, ActorHandle* actor), At(self).Query(At(actor)))
ENTRY(void, Messaging_ModifyActorPermissions_0,
      (Messaging* self, ActorHandle* actor, Permissions* permissions, Chars cursor, Context ok, Context failed),
      At(self).SetPermissions(At(actor), At(permissions), cursor, ok, failed))
ENTRY(void, Messaging_ModifyActorPermissions_1,
      (Messaging* self, ActorHandle* actor, Permissions* permissions, Chars cursor, Context ok),
      At(self).SetPermissions(At(actor), At(permissions), cursor, ok))
ENTRY(void, Messaging_ModifyActorPermissions_2,
      (Messaging* self, ActorHandle* actor, Permissions* permissions, Chars cursor),
      At(self).SetPermissions(At(actor), At(permissions), cursor))
ENTRY(void, Messaging_Tell_0, (Messaging* self, ActorHandle* actor, Message* message, Context ok, Context failed),
      At(self).Post(At(actor), At(message), ok, 0, failed))
ENTRY(void, Messaging_Tell_1, (Messaging* self, ActorHandle* actor, Message* message, Context ok),
      At(self).Post(At(actor), At(message), ok, 0, 0))
ENTRY(void, Messaging_Tell_2, (Messaging* self, ActorHandle* actor, Message* message),
      At(self).Post(At(actor), At(message), 0, 0, 0))
ENTRY(void, Messaging_Tell_3, (Messaging* self, ActorHandle* actor, Messages* messages, Context ok, Context failed),
      At(self).Post(At(actor), At(messages), ok, 0, failed))
ENTRY(void, Messaging_Tell_4, (Messaging* self, ActorHandle* actor, Messages* messages, Context ok),
      At(self).Post(At(actor), At(messages), ok, 0, 0))
ENTRY(void, Messaging_Tell_5, (Messaging* self, ActorHandle* actor, Messages* messages),
      At(self).Post(At(actor), At(messages), 0, 0, 0))
ENTRY(void, Messaging_Ask_0,
      (Messaging* self, ActorHandle* actor, Message* message, Context ok, Context answered, Context failed),
      At(self).Post(At(actor), At(message), ok, answered, failed))
ENTRY(void, Messaging_Ask_1, (Messaging* self, ActorHandle* actor, Message* message, Context ok, Context answered),
      At(self).Post(At(actor), At(message), ok, answered, 0))
ENTRY(void, Messaging_Ask_2, (Messaging* self, ActorHandle* actor, Message* message, Context ok),
      At(self).Post(At(actor), At(message), ok, 0, 0))
ENTRY(void, Messaging_Ask_3, (Messaging* self, ActorHandle* actor, Message* message),
      At(self).Post(At(actor), At(message), 0, 0, 0))
ENTRY(void, Messaging_Ask_4,
      (Messaging* self, ActorHandle* actor, Messages* messages, Context ok, Context answered, Context failed),
      At(self).Post(At(actor), At(messages), ok, answered, failed))
ENTRY(void, Messaging_Ask_5, (Messaging* self, ActorHandle* actor, Messages* messages, Context ok, Context answered),
      At(self).Post(At(actor), At(messages), ok, answered, 0))
ENTRY(void, Messaging_Ask_6, (Messaging* self, ActorHandle* actor, Messages* messages, Context ok),
      At(self).Post(At(actor), At(messages), ok, 0, 0))
ENTRY(void, Messaging_Ask_7, (Messaging* self, ActorHandle* actor, Messages* messages),
      At(self).Post(At(actor), At(messages), 0, 0, 0))
ENTRY(void, Messaging_DeleteMessage_0, (Messaging* self, ActorHandle* actor, Chars id, Context ok, Context failed),
      At(self).Erase(At(actor), id, ok, failed))
ENTRY(void, Messaging_DeleteMessage_1, (Messaging* self, ActorHandle* actor, Chars id, Context ok),
      At(self).Erase(At(actor), id, ok))
ENTRY(void, Messaging_DeleteMessage_2, (Messaging* self, ActorHandle* actor, Chars id), At(self).Erase(At(actor), id))
ENTRY(void, Messaging_Fetch_0,
      (Messaging* self, ActorHandle* actor, Chars cursor, Int direction, std::uint32_t amount, Context ok,
      Context failed),
      At(self).Fetch({At(actor), Text(cursor), direction, amount}, ok, failed))
ENTRY(void, Messaging_Fetch_1,
      (Messaging* self, ActorHandle* actor, Chars cursor, Int direction, std::uint32_t amount, Context ok),
      At(self).Fetch({At(actor), Text(cursor), direction, amount}, ok))
ENTRY(void, Messaging_Fetch_2, (Messaging* self, ActorHandle* actor, Chars cursor, Int direction, std::uint32_t amount),
      At(self).Fetch({At(actor), Text(cursor), direction, amount}))
ENTRY(void, Messaging_FetchMany_0, (Messaging* self, FetchRequests* requests, Context ok, Context failed),
      At(self).FetchMany(At(requests), ok, failed))
ENTRY(void, Messaging_FetchMany_1, (Messaging* self, FetchRequests* requests, Context ok),
      At(self).FetchMany(At(requests), ok))
ENTRY(void, Messaging_FetchMany_2, (Messaging* self, FetchRequests* requests), At(self).FetchMany(At(requests)))

ENTRY(ActorHandle*, new_Messaging_ActorHandle_0, (), New<ActorHandle>())
ENTRY(ActorHandle*, new_Messaging_ActorHandle_1, (Chars type, Chars id), NewCopy(ActorHandle{Text(type), Text(id)}))
ENTRY(ActorHandle*, new_Messaging_ActorHandle_2, (Chars type), NewCopy(ActorHandle{Text(type)}))
COPIER(new_Messaging_ActorHandle_3, ActorHandle)
DELETER(delete_Messaging_ActorHandle)
TEXT_GETTER(Messaging_ActorHandle_GetActorType, ActorHandle, type)
TEXT_GETTER(Messaging_ActorHandle_GetId, ActorHandle, id)
ENTRY(void, Messaging_ActorHandle_SetId, (ActorHandle* self, Chars id), At(self).id = Text(id))

ENTRY(Permissions*, new_Messaging_ActorPermissions_0, (), New<Permissions>())
COPIER(new_Messaging_ActorPermissions_1, Permissions)
DELETER(delete_Messaging_ActorPermissions)
ENTRY(void, Messaging_ActorPermissions_SetPermission, (Permissions* self, Chars account, Int bits),
      At(self).bits[Text(account)] = bits)
ENTRY(void, Messaging_ActorPermissions_RemovePermission, (Permissions* self, Chars account),
      At(self).bits.erase(Text(account)))
PART_GETTER(Messaging_ActorPermissions_GetPermissions, Permissions, bits)

ENTRY(ActorInfo*, new_Messaging_ActorInfo_0, (), New<ActorInfo>())
ENTRY(ActorInfo*, new_Messaging_ActorInfo_1,
      (Chars owner, TextMap* relations, TextMap* properties, Permissions* permissions, Chars metadata, Int count),
      NewCopy(ActorInfo{Text(owner), At(relations), At(properties), At(permissions), Text(metadata), count}))
COPIER(new_Messaging_ActorInfo_2, ActorInfo)
DELETER(delete_Messaging_ActorInfo)
TEXT_GETTER(Messaging_ActorInfo_GetOwnerAccountId, ActorInfo, owner)
PART_GETTER(Messaging_ActorInfo_GetRelations, ActorInfo, relations)
PART_GETTER(Messaging_ActorInfo_GetProperties, ActorInfo, properties)
PART_GETTER(Messaging_ActorInfo_GetPermissions, ActorInfo, permissions)
TEXT_GETTER(Messaging_ActorInfo_GetMetadata, ActorInfo, metadata)
GETTER(Int, Messaging_ActorInfo_GetMessageCount, ActorInfo, messageCount)

ENTRY(FetchRequest*, new_Messaging_FetchRequest_0,
      (ActorHandle* actor, Chars cursor, Int direction, std::uint32_t amount),
      NewCopy(FetchRequest{At(actor), Text(cursor), direction, amount}))
COPIER(new_Messaging_FetchRequest_1, FetchRequest)
DELETER(delete_Messaging_FetchRequest)
PART_GETTER(Messaging_FetchRequest_GetActorHandle, FetchRequest, actor)
TEXT_GETTER(Messaging_FetchRequest_GetCursor, FetchRequest, cursor)
GETTER(Int, Messaging_FetchRequest_GetDirection, FetchRequest, direction)
GETTER(std::uint32_t, Messaging_FetchRequest_GetAmount, FetchRequest, amount)

ENTRY(FetchResponse*, new_Messaging_FetchResponse_0, (ActorHandle* actor, Messages* messages, Chars error),
      NewCopy(FetchResponse{At(actor), At(messages), Text(error)}))
COPIER(new_Messaging_FetchResponse_1, FetchResponse)
DELETER(delete_Messaging_FetchResponse)
PART_GETTER(Messaging_FetchResponse_GetActorHandle, FetchResponse, actor)
PART_GETTER(Messaging_FetchResponse_GetMessages, FetchResponse, messages)
TEXT_GETTER(Messaging_FetchResponse_GetErrorMessage, FetchResponse, error)
// clang-format on

}  // namespace localcloud
