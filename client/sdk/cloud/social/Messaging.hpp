/*
 * Creates, queries and deletes actors, and stores and fetches messages in them. An ActorHandle
 * names the actor in nearly every call, ActorPermissions says who may read or write, and the Fetch
 * types page through messages by cursor. Most operations come as a family of overloads that drop
 * callbacks from the end, each bound to its own numbered native function. Overloads with a
 * callback go through Start and those without one through Call. Results arrive only in callbacks,
 * since the operations themselves return void.
 */
#pragma once

#include "client/sdk/cloud/binding/Service.hpp"
#include "client/sdk/cloud/identity/IdentitySessionBase.hpp"
#include "client/sdk/cloud/social/Message.hpp"

namespace talvora::Zumbra {

// Stores messages in shared containers, which are called actors. Each actor has an owner, who can give other accounts
// access. Overloads without an error handler don't report failures.
class Messaging : public Service<Messaging, "Messaging"> {
 public:
  // Says which way to read from the cursor. FetchForward is 0, so it is also what a
  // zero-initialized value means.
  enum class FetchDirection { FetchForward, FetchBackward };

  // Names an actor by type and id. It is only a reference: making a handle doesn't create the
  // actor, which is what CreateActor does.
  class ActorHandle : public Proxy<"Messaging_ActorHandle", Rethrows("new_Messaging_ActorHandle_3")> {
   public:
    using Proxy::Proxy;
    ActorHandle() : Proxy(New<"new_Messaging_ActorHandle_0">()) {}
    // The type comes before the id. Both are Text, so the reverse order compiles too.
    ActorHandle(const Text& type, const Text& id) : Proxy(New<Rethrows("new_Messaging_ActorHandle_1")>(), type, id) {}
    // Leaves the id out. It can be filled in later with SetId, but the type has no setter.
    explicit ActorHandle(const Text& type) : Proxy(New<Rethrows("new_Messaging_ActorHandle_2")>(), type) {}

    Text GetActorType() const { return Call<"Messaging_ActorHandle_GetActorType", Text>(); }
    Text GetId() const { return Call<"Messaging_ActorHandle_GetId", Text>(); }
    void SetId(const Text& id) { Call<Rethrows("Messaging_ActorHandle_SetId")>(id); }
  };

  // Maps account ids to permission bits. It changes just this object until it is passed to
  // CreateActor or ModifyActorPermissions.
  class ActorPermissions : public Proxy<"Messaging_ActorPermissions", Rethrows("new_Messaging_ActorPermissions_1")> {
   public:
    // An unscoped enum on purpose: Read | Write gives the integer 3, which SetPermission takes
    // without a cast. A scoped enum would need one.
    enum Permission : std::int32_t { Read = 1, Write = 2 };  // bit flags
    using ByAccount = std::map<Text, std::int32_t>;

    using Proxy::Proxy;
    ActorPermissions() : Proxy(New<"new_Messaging_ActorPermissions_0">()) {}

    // Takes the combined bits in one number: 1 for reading, 2 for writing, 3 for both. The value
    // isn't checked here, so other bits are passed on.
    void SetPermission(const Text& accountId, std::int32_t permissions) {
      Call<Rethrows("Messaging_ActorPermissions_SetPermission")>(accountId, permissions);
    }
    // Takes the account out by id, so no bits are needed.
    void RemovePermission(const Text& accountId) {
      Call<Rethrows("Messaging_ActorPermissions_RemovePermission")>(accountId);
    }
    // Returns a separate map, so changes to it don't reach this object. Test a value with a mask:
    // for an account with both rights, 3 & Write is 2, while 3 == Write is false.
    ByAccount GetPermissions() const { return Call<"Messaging_ActorPermissions_GetPermissions", ByAccount>(); }
  };

  // What QueryActor's callback delivers. It has getters but no setters, so to change an actor's
  // permissions use ModifyActorPermissions.
  class ActorInfo : public Proxy<"Messaging_ActorInfo", Rethrows("new_Messaging_ActorInfo_2")> {
   public:
    using Proxy::Proxy;
    ActorInfo() : Proxy(New<"new_Messaging_ActorInfo_0">()) {}
    // The relations and properties are both TextMap and sit side by side, so take care with their
    // order.
    ActorInfo(const Text& ownerAccountId, const TextMap& relations, const TextMap& properties,
              const ActorPermissions& permissions, const Text& metadata, std::int32_t messageCount)
        : Proxy(New<Rethrows("new_Messaging_ActorInfo_1")>(), ownerAccountId, relations, properties, permissions,
                metadata, messageCount) {}

    Text GetOwnerAccountId() const { return Call<"Messaging_ActorInfo_GetOwnerAccountId", Text>(); }
    TextMap GetRelations() const { return Call<"Messaging_ActorInfo_GetRelations", TextMap>(); }
    TextMap GetProperties() const { return Call<"Messaging_ActorInfo_GetProperties", TextMap>(); }
    // Asks for a View and converts it to ActorPermissions in the return. Editing what comes back
    // isn't a way to change the actor on the server, which takes a call to ModifyActorPermissions.
    ActorPermissions GetPermissions() const {
      return Call<"Messaging_ActorInfo_GetPermissions", View<ActorPermissions>>();
    }
    Text GetMetadata() const { return Call<"Messaging_ActorInfo_GetMetadata", Text>(); }
    std::int32_t GetMessageCount() const { return Call<"Messaging_ActorInfo_GetMessageCount", std::int32_t>(); }
  };

  // One entry for FetchMany, with the same four values that Fetch takes as separate arguments.
  class FetchRequest : public Proxy<"Messaging_FetchRequest", Rethrows("new_Messaging_FetchRequest_1")> {
   public:
    static constexpr Name ListName = "MessagingFetchRequests";
    using Proxy::Proxy;
    // There is no default constructor, so code that needs one, such as resize on a vector of
    // requests, doesn't compile.
    FetchRequest(const ActorHandle& actorHandle, const Text& cursor, FetchDirection direction, std::uint32_t amount)
        : Proxy(New<Rethrows("new_Messaging_FetchRequest_0")>(), actorHandle, cursor, direction, amount) {}

    ActorHandle GetActorHandle() const { return Call<"Messaging_FetchRequest_GetActorHandle", View<ActorHandle>>(); }
    Text GetCursor() const { return Call<"Messaging_FetchRequest_GetCursor", Text>(); }
    FetchDirection GetDirection() const { return Call<"Messaging_FetchRequest_GetDirection", FetchDirection>(); }
    std::uint32_t GetAmount() const { return Call<"Messaging_FetchRequest_GetAmount", std::uint32_t>(); }
  };

  // One entry in FetchMany's answer. It has no cursor or direction, so two requests for the same
  // actor can't be told apart by the handle alone.
  class FetchResponse : public Proxy<"Messaging_FetchResponse", Rethrows("new_Messaging_FetchResponse_1")> {
   public:
    static constexpr Name ListName = "MessagingFetchResponses";
    using Proxy::Proxy;
    // Carries messages and an error text side by side, so a response can report its own problem
    // within a batch.
    FetchResponse(const ActorHandle& actorHandle, const MessageList& messages, const Text& errorMessage)
        : Proxy(New<Rethrows("new_Messaging_FetchResponse_0")>(), actorHandle, messages, errorMessage) {}

    ActorHandle GetActorHandle() const { return Call<"Messaging_FetchResponse_GetActorHandle", View<ActorHandle>>(); }
    MessageList GetMessages() const { return Call<"Messaging_FetchResponse_GetMessages", MessageList>(); }
    // Look at this for each response, because the callback for the whole batch has no error code.
    Text GetErrorMessage() const { return Call<"Messaging_FetchResponse_GetErrorMessage", Text>(); }
  };

  // Zero means ErrorInvalidCursor, not success. Success is told by the operation's own callback.
  enum class ErrorCode {
    ErrorInvalidCursor,
    ErrorInvalidParameters,
    ErrorNotPermitted,
    ErrorServiceNotAvailable,
    ErrorNetworkFailure
  };

  using MessageSentCallback = Handler<"Messaging.MessageSentCallback", void(const Message&), Lifetime::Notice>;
  using MessageFetchedCallback = Handler<"Messaging.MessageFetchedCallback", void(MessageList)>;
  using ActorDeletedCallback = Handler<"Messaging.ActorDeletedCallback", void(const ActorHandle&)>;
  using MessagesFetchedCallback = Handler<"Messaging.MessagesFetchedCallback", void(std::vector<FetchResponse>)>;
  using MessageResponseReceivedCallback =
      Handler<"Messaging.MessageResponseReceivedCallback", void(const Message&), Lifetime::Response>;
  using MessageResponsesReceivedCallback =
      Handler<"Messaging.MessageResponsesReceivedCallback", void(MessageList), Lifetime::Response>;
  using MessagesSentCallback = Handler<"Messaging.MessagesSentCallback", void(MessageList), Lifetime::Notice>;
  using ActorPermissionsModifiedCallback = Handler<"Messaging.ActorPermissionsModifiedCallback", void()>;
  using ActorQueriedCallback = Handler<"Messaging.ActorQueriedCallback", void(const ActorInfo&)>;
  using ActorCreatedCallback = Handler<"Messaging.ActorCreatedCallback", void(const ActorHandle&)>;
  using ErrorCallback = Handler<"Messaging.ErrorCallback", void(ErrorCode)>;
  using MessageDeletedCallback = Handler<"Messaging.MessageDeletedCallback", void()>;
  using Slots = Director<MessageSentCallback, MessageFetchedCallback, ActorDeletedCallback, MessagesFetchedCallback,
                         MessageResponseReceivedCallback, MessageResponsesReceivedCallback, MessagesSentCallback,
                         ActorPermissionsModifiedCallback, ActorQueriedCallback, ActorCreatedCallback, ErrorCallback,
                         MessageDeletedCallback>;

  using Service::Service;
  // Binds the object to a named service. The shorter constructor uses another native function and
  // leaves the name to the native side, where GetServiceName can read it.
  Messaging(const IdentitySessionBase& identity, const Text& serviceName)
      : Service(New<Rethrows("new_Messaging_0")>(), identity.SharedPtr(), serviceName) {}
  explicit Messaging(const IdentitySessionBase& identity)
      : Service(New<Rethrows("new_Messaging_1")>(), identity.SharedPtr()) {}
  Text GetServiceName() const { return Call<"Messaging_GetServiceName", Text>(); }

  // The handle of the new actor arrives only in onCreated, so keep it there for later calls.
  void CreateActor(const Text& actorType, const ActorPermissions& permissions, const Text& metadata,
                   const ActorCreatedCallback& onCreated, const ErrorCallback& onError) {
    Start<Rethrows("Messaging_CreateActor_0")>(actorType, permissions, metadata, onCreated, onError);
  }
  void CreateActor(const Text& actorType, const ActorPermissions& permissions, const Text& metadata,
                   const ActorCreatedCallback& onCreated) {
    Start<Rethrows("Messaging_CreateActor_1")>(actorType, permissions, metadata, onCreated);
  }
  // Gives no handle back, because there is neither a return value nor a callback to carry it.
  void CreateActor(const Text& actorType, const ActorPermissions& permissions, const Text& metadata) {
    Call<Rethrows("Messaging_CreateActor_2")>(actorType, permissions, metadata);
  }

  // Adds two limits in seconds. Both have the same type, so swapping them compiles: with 3600 and
  // then 600, the actor's lifetime is 3600 and its time to write is 600.
  void CreateActor(const Text& actorType, const ActorPermissions& permissions, const Text& metadata,
                   std::uint64_t timeToLiveInSeconds, std::uint64_t timeToWriteInSeconds,
                   const ActorCreatedCallback& onCreated, const ErrorCallback& onError) {
    Start<Rethrows("Messaging_CreateActor_3")>(actorType, permissions, metadata, timeToLiveInSeconds,
                                               timeToWriteInSeconds, onCreated, onError);
  }
  void CreateActor(const Text& actorType, const ActorPermissions& permissions, const Text& metadata,
                   std::uint64_t timeToLiveInSeconds, std::uint64_t timeToWriteInSeconds,
                   const ActorCreatedCallback& onCreated) {
    Start<Rethrows("Messaging_CreateActor_4")>(actorType, permissions, metadata, timeToLiveInSeconds,
                                               timeToWriteInSeconds, onCreated);
  }
  // The limits are unsigned here too, so a negative argument turns into a huge number of seconds.
  void CreateActor(const Text& actorType, const ActorPermissions& permissions, const Text& metadata,
                   std::uint64_t timeToLiveInSeconds, std::uint64_t timeToWriteInSeconds) {
    Call<Rethrows("Messaging_CreateActor_5")>(actorType, permissions, metadata, timeToLiveInSeconds,
                                              timeToWriteInSeconds);
  }

  // The callback gets the handle of the deleted actor, so one handler can serve several deletions.
  void DeleteActor(const ActorHandle& actor, const ActorDeletedCallback& onDeleted, const ErrorCallback& onError) {
    Start<Rethrows("Messaging_DeleteActor_0")>(actor, onDeleted, onError);
  }
  void DeleteActor(const ActorHandle& actor, const ActorDeletedCallback& onDeleted) {
    Start<Rethrows("Messaging_DeleteActor_1")>(actor, onDeleted);
  }
  void DeleteActor(const ActorHandle& actor) { Call<Rethrows("Messaging_DeleteActor_2")>(actor); }

  // Delivers an ActorInfo, which holds the owner, permissions, metadata and message count, but not
  // the messages. Use Fetch for those.
  void QueryActor(const ActorHandle& actor, const ActorQueriedCallback& onQueried, const ErrorCallback& onError) {
    Start<Rethrows("Messaging_QueryActor_0")>(actor, onQueried, onError);
  }
  void QueryActor(const ActorHandle& actor, const ActorQueriedCallback& onQueried) {
    Start<Rethrows("Messaging_QueryActor_1")>(actor, onQueried);
  }
  // Sends the query without any way to receive the answer through this call.
  void QueryActor(const ActorHandle& actor) { Call<Rethrows("Messaging_QueryActor_2")>(actor); }

  // Takes a cursor besides the permissions, and the success callback has no arguments, so it
  // doesn't show the resulting permissions. Call QueryActor to read them.
  void ModifyActorPermissions(const ActorHandle& actor, const ActorPermissions& permissions, const Text& cursor,
                              const ActorPermissionsModifiedCallback& onModified, const ErrorCallback& onError) {
    Start<Rethrows("Messaging_ModifyActorPermissions_0")>(actor, permissions, cursor, onModified, onError);
  }
  void ModifyActorPermissions(const ActorHandle& actor, const ActorPermissions& permissions, const Text& cursor,
                              const ActorPermissionsModifiedCallback& onModified) {
    Start<Rethrows("Messaging_ModifyActorPermissions_1")>(actor, permissions, cursor, onModified);
  }
  void ModifyActorPermissions(const ActorHandle& actor, const ActorPermissions& permissions, const Text& cursor) {
    Call<Rethrows("Messaging_ModifyActorPermissions_2")>(actor, permissions, cursor);
  }

  // Sends one message. The sent callback receives a Message, and its type is marked
  // Lifetime::Notice, as it is for Ask, where a response may still follow.
  void Tell(const ActorHandle& actor, const Message& message, const MessageSentCallback& onSent,
            const ErrorCallback& onError) {
    Start<Rethrows("Messaging_Tell_0")>(actor, message, onSent, onError);
  }
  void Tell(const ActorHandle& actor, const Message& message, const MessageSentCallback& onSent) {
    Start<Rethrows("Messaging_Tell_1")>(actor, message, onSent);
  }
  void Tell(const ActorHandle& actor, const Message& message) { Call<Rethrows("Messaging_Tell_2")>(actor, message); }

  // The same for a list, but with another callback type: it gets the whole MessageList in one call
  // instead of a single Message.
  void Tell(const ActorHandle& actor, const MessageList& messages, const MessagesSentCallback& onSent,
            const ErrorCallback& onError) {
    Start<Rethrows("Messaging_Tell_3")>(actor, messages, onSent, onError);
  }
  void Tell(const ActorHandle& actor, const MessageList& messages, const MessagesSentCallback& onSent) {
    Start<Rethrows("Messaging_Tell_4")>(actor, messages, onSent);
  }
  // An empty list isn't filtered out here. It goes to the native function like any other.
  void Tell(const ActorHandle& actor, const MessageList& messages) {
    Call<Rethrows("Messaging_Tell_5")>(actor, messages);
  }

  // Works like Tell but can also wait for a reply. onSent concerns the message itself, and
  // onResponseReceived, marked Lifetime::Response, delivers the answer, so don't take the first
  // for the second.
  void Ask(const ActorHandle& actor, const Message& message, const MessageSentCallback& onSent,
           const MessageResponseReceivedCallback& onResponseReceived, const ErrorCallback& onError) {
    Start<Rethrows("Messaging_Ask_0")>(actor, message, onSent, onResponseReceived, onError);
  }
  void Ask(const ActorHandle& actor, const Message& message, const MessageSentCallback& onSent,
           const MessageResponseReceivedCallback& onResponseReceived) {
    Start<Rethrows("Messaging_Ask_1")>(actor, message, onSent, onResponseReceived);
  }
  // Without a response handler, a reply can't reach the caller through this call.
  void Ask(const ActorHandle& actor, const Message& message, const MessageSentCallback& onSent) {
    Start<Rethrows("Messaging_Ask_2")>(actor, message, onSent);
  }
  void Ask(const ActorHandle& actor, const Message& message) { Call<Rethrows("Messaging_Ask_3")>(actor, message); }

  // Takes the list versions of both callbacks, so replies come as a MessageList. The native
  // numbers go on from 4 here, because 0 to 3 belong to the single-message overloads.
  void Ask(const ActorHandle& actor, const MessageList& messages, const MessagesSentCallback& onSent,
           const MessageResponsesReceivedCallback& onResponseReceived, const ErrorCallback& onError) {
    Start<Rethrows("Messaging_Ask_4")>(actor, messages, onSent, onResponseReceived, onError);
  }
  void Ask(const ActorHandle& actor, const MessageList& messages, const MessagesSentCallback& onSent,
           const MessageResponsesReceivedCallback& onResponseReceived) {
    Start<Rethrows("Messaging_Ask_5")>(actor, messages, onSent, onResponseReceived);
  }
  void Ask(const ActorHandle& actor, const MessageList& messages, const MessagesSentCallback& onSent) {
    Start<Rethrows("Messaging_Ask_6")>(actor, messages, onSent);
  }
  // Has the same two arguments as the list version of Tell, so only the method name decides which
  // native operation runs.
  void Ask(const ActorHandle& actor, const MessageList& messages) {
    Call<Rethrows("Messaging_Ask_7")>(actor, messages);
  }

  // The message is named by id within the actor, so both are needed. The success callback has no
  // arguments, so a caller with several deletions under way must keep the id in each callback.
  void DeleteMessage(const ActorHandle& actor, const Text& messageId, const MessageDeletedCallback& onDeleted,
                     const ErrorCallback& onError) {
    Start<Rethrows("Messaging_DeleteMessage_0")>(actor, messageId, onDeleted, onError);
  }
  void DeleteMessage(const ActorHandle& actor, const Text& messageId, const MessageDeletedCallback& onDeleted) {
    Start<Rethrows("Messaging_DeleteMessage_1")>(actor, messageId, onDeleted);
  }
  void DeleteMessage(const ActorHandle& actor, const Text& messageId) {
    Call<Rethrows("Messaging_DeleteMessage_2")>(actor, messageId);
  }

  // Reads up to amount messages from the cursor in the given direction. To go on to the next page,
  // pass a cursor again, such as GetCursor() of a message already received.
  void Fetch(const ActorHandle& actor, const Text& cursor, FetchDirection direction, std::uint32_t amount,
             const MessageFetchedCallback& onFetched, const ErrorCallback& onError) {
    Start<Rethrows("Messaging_Fetch_0")>(actor, cursor, direction, amount, onFetched, onError);
  }
  // With no error handler, a caller that waits for onFetched can't tell a failure from a slow
  // answer.
  void Fetch(const ActorHandle& actor, const Text& cursor, FetchDirection direction, std::uint32_t amount,
             const MessageFetchedCallback& onFetched) {
    Start<Rethrows("Messaging_Fetch_1")>(actor, cursor, direction, amount, onFetched);
  }
  // The amount is unsigned, so -1 becomes 4294967295.
  void Fetch(const ActorHandle& actor, const Text& cursor, FetchDirection direction, std::uint32_t amount) {
    Call<Rethrows("Messaging_Fetch_2")>(actor, cursor, direction, amount);
  }

  // Sends many requests in one call and gets one vector of responses. onError stands for the whole
  // call, while each FetchResponse has an error text of its own, so check both. Match responses to
  // requests by actor handle rather than by position.
  void FetchMany(const std::vector<FetchRequest>& requests, const MessagesFetchedCallback& onFetched,
                 const ErrorCallback& onError) {
    Start<Rethrows("Messaging_FetchMany_0")>(requests, onFetched, onError);
  }
  void FetchMany(const std::vector<FetchRequest>& requests, const MessagesFetchedCallback& onFetched) {
    Start<Rethrows("Messaging_FetchMany_1")>(requests, onFetched);
  }
  // Drops both callbacks, so neither the responses nor an error code come back through this call.
  void FetchMany(const std::vector<FetchRequest>& requests) { Call<Rethrows("Messaging_FetchMany_2")>(requests); }
};

using MessagingFetchRequests = NativeList<Messaging::FetchRequest>;
using MessagingFetchResponses = NativeList<Messaging::FetchResponse>;

}  // namespace talvora::Zumbra
