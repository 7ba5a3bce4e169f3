#pragma once

#include "client/sdk/cloud/binding/Service.hpp"
#include "client/sdk/cloud/identity/IdentitySessionBase.hpp"
#include "client/sdk/cloud/social/MessagingRecords.hpp"

namespace talvora::Zumbra {

// Actors: stores of messages, each with an owner and with rights for other accounts. Every form of an operation has an
// entry of its own; a form without an error handler never hears of a failure.
class Messaging : public Service<Messaging, "Messaging">, public MessagingRecords {
 public:
  enum class ErrorCode {
    ErrorInvalidCursor,
    ErrorInvalidParameters,
    ErrorNotPermitted,
    ErrorServiceNotAvailable,
    ErrorNetworkFailure
  };

  using MessageSentCallback = Handler<"Messaging.MessageSentCallback", void(const Message&), Life::Notice>;
  using MessageFetchedCallback = Handler<"Messaging.MessageFetchedCallback", void(MessageList)>;
  using ActorDeletedCallback = Handler<"Messaging.ActorDeletedCallback", void(const ActorHandle&)>;
  using MessagesFetchedCallback = Handler<"Messaging.MessagesFetchedCallback", void(std::vector<FetchResponse>)>;
  using MessageResponseReceivedCallback =
      Handler<"Messaging.MessageResponseReceivedCallback", void(const Message&), Life::Response>;
  using MessageResponsesReceivedCallback =
      Handler<"Messaging.MessageResponsesReceivedCallback", void(MessageList), Life::Response>;
  using MessagesSentCallback = Handler<"Messaging.MessagesSentCallback", void(MessageList), Life::Notice>;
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
  Messaging(const IdentitySessionBase& identity, const Text& serviceName)
      : Service(New<Rethrows("new_Messaging_0")>(), identity.SharedPtr(), serviceName) {}
  explicit Messaging(const IdentitySessionBase& identity)
      : Service(New<Rethrows("new_Messaging_1")>(), identity.SharedPtr()) {}
  Text GetServiceName() const { return Call<"Messaging_GetServiceName", Text>(); }

  void CreateActor(const Text& actorType, const ActorPermissions& permissions, const Text& metadata,
                   const ActorCreatedCallback& onCreated, const ErrorCallback& onError) {
    Start<Rethrows("Messaging_CreateActor_0")>(actorType, permissions, metadata, onCreated, onError);
  }
  void CreateActor(const Text& actorType, const ActorPermissions& permissions, const Text& metadata,
                   const ActorCreatedCallback& onCreated) {
    Start<Rethrows("Messaging_CreateActor_1")>(actorType, permissions, metadata, onCreated);
  }
  void CreateActor(const Text& actorType, const ActorPermissions& permissions, const Text& metadata) {
    Call<Rethrows("Messaging_CreateActor_2")>(actorType, permissions, metadata);
  }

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
  void CreateActor(const Text& actorType, const ActorPermissions& permissions, const Text& metadata,
                   std::uint64_t timeToLiveInSeconds, std::uint64_t timeToWriteInSeconds) {
    Call<Rethrows("Messaging_CreateActor_5")>(actorType, permissions, metadata, timeToLiveInSeconds,
                                              timeToWriteInSeconds);
  }

  void DeleteActor(const ActorHandle& actor, const ActorDeletedCallback& onDeleted, const ErrorCallback& onError) {
    Start<Rethrows("Messaging_DeleteActor_0")>(actor, onDeleted, onError);
  }
  void DeleteActor(const ActorHandle& actor, const ActorDeletedCallback& onDeleted) {
    Start<Rethrows("Messaging_DeleteActor_1")>(actor, onDeleted);
  }
  void DeleteActor(const ActorHandle& actor) { Call<Rethrows("Messaging_DeleteActor_2")>(actor); }

  void QueryActor(const ActorHandle& actor, const ActorQueriedCallback& onQueried, const ErrorCallback& onError) {
    Start<Rethrows("Messaging_QueryActor_0")>(actor, onQueried, onError);
  }
  void QueryActor(const ActorHandle& actor, const ActorQueriedCallback& onQueried) {
    Start<Rethrows("Messaging_QueryActor_1")>(actor, onQueried);
  }
  void QueryActor(const ActorHandle& actor) { Call<Rethrows("Messaging_QueryActor_2")>(actor); }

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

  void Tell(const ActorHandle& actor, const Message& message, const MessageSentCallback& onSent,
            const ErrorCallback& onError) {
    Start<Rethrows("Messaging_Tell_0")>(actor, message, onSent, onError);
  }
  void Tell(const ActorHandle& actor, const Message& message, const MessageSentCallback& onSent) {
    Start<Rethrows("Messaging_Tell_1")>(actor, message, onSent);
  }
  void Tell(const ActorHandle& actor, const Message& message) { Call<Rethrows("Messaging_Tell_2")>(actor, message); }

  void Tell(const ActorHandle& actor, const MessageList& messages, const MessagesSentCallback& onSent,
            const ErrorCallback& onError) {
    Start<Rethrows("Messaging_Tell_3")>(actor, messages, onSent, onError);
  }
  void Tell(const ActorHandle& actor, const MessageList& messages, const MessagesSentCallback& onSent) {
    Start<Rethrows("Messaging_Tell_4")>(actor, messages, onSent);
  }
  void Tell(const ActorHandle& actor, const MessageList& messages) {
    Call<Rethrows("Messaging_Tell_5")>(actor, messages);
  }

  void Ask(const ActorHandle& actor, const Message& message, const MessageSentCallback& onSent,
           const MessageResponseReceivedCallback& onResponseReceived, const ErrorCallback& onError) {
    Start<Rethrows("Messaging_Ask_0")>(actor, message, onSent, onResponseReceived, onError);
  }
  void Ask(const ActorHandle& actor, const Message& message, const MessageSentCallback& onSent,
           const MessageResponseReceivedCallback& onResponseReceived) {
    Start<Rethrows("Messaging_Ask_1")>(actor, message, onSent, onResponseReceived);
  }
  void Ask(const ActorHandle& actor, const Message& message, const MessageSentCallback& onSent) {
    Start<Rethrows("Messaging_Ask_2")>(actor, message, onSent);
  }
  void Ask(const ActorHandle& actor, const Message& message) { Call<Rethrows("Messaging_Ask_3")>(actor, message); }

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
  void Ask(const ActorHandle& actor, const MessageList& messages) {
    Call<Rethrows("Messaging_Ask_7")>(actor, messages);
  }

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

  void Fetch(const ActorHandle& actor, const Text& cursor, FetchDirection direction, std::uint32_t amount,
             const MessageFetchedCallback& onFetched, const ErrorCallback& onError) {
    Start<Rethrows("Messaging_Fetch_0")>(actor, cursor, direction, amount, onFetched, onError);
  }
  void Fetch(const ActorHandle& actor, const Text& cursor, FetchDirection direction, std::uint32_t amount,
             const MessageFetchedCallback& onFetched) {
    Start<Rethrows("Messaging_Fetch_1")>(actor, cursor, direction, amount, onFetched);
  }
  void Fetch(const ActorHandle& actor, const Text& cursor, FetchDirection direction, std::uint32_t amount) {
    Call<Rethrows("Messaging_Fetch_2")>(actor, cursor, direction, amount);
  }

  void FetchMany(const std::vector<FetchRequest>& requests, const MessagesFetchedCallback& onFetched,
                 const ErrorCallback& onError) {
    Start<Rethrows("Messaging_FetchMany_0")>(requests, onFetched, onError);
  }
  void FetchMany(const std::vector<FetchRequest>& requests, const MessagesFetchedCallback& onFetched) {
    Start<Rethrows("Messaging_FetchMany_1")>(requests, onFetched);
  }
  void FetchMany(const std::vector<FetchRequest>& requests) { Call<Rethrows("Messaging_FetchMany_2")>(requests); }
};

}  // namespace talvora::Zumbra
