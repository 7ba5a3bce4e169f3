/*
 * Wraps objects of the native cloud library: the records declare no data members of their own, and
 * their constructors and accessors go through Proxy to native functions chosen by name. To fetch
 * messages, an ActorHandle goes into a FetchRequest together with a cursor, a direction and an
 * amount. The FetchResponse carries an ActorHandle again, next to the messages and an error text.
 * ActorInfo bundles an ActorPermissions with an actor's other data. The strings are the link to
 * the library, so they must match its names exactly.
 */
#pragma once

#include "client/sdk/cloud/social/Message.hpp"

namespace talvora::Zumbra {

// The records of Messaging, which callers name through it: Messaging::ActorHandle.
struct MessagingRecords {
  // FetchForward is 0 and FetchBackward is 1. The value is handed to the native constructor and
  // read back, so the order of the two matters.
  enum class FetchDirection { FetchForward, FetchBackward };

  class ActorHandle : public Proxy<"Messaging_ActorHandle", Rethrows("new_Messaging_ActorHandle_3")> {
   public:
    using Proxy::Proxy;
    ActorHandle() : Proxy(New<"new_Messaging_ActorHandle_0">()) {}
    // Both arguments are Text, so swapping type and id still compiles.
    ActorHandle(const Text& type, const Text& id) : Proxy(New<Rethrows("new_Messaging_ActorHandle_1")>(), type, id) {}
    // Without explicit, a bare Text would convert to an ActorHandle where one is expected, such as
    // the first argument of FetchRequest.
    explicit ActorHandle(const Text& type) : Proxy(New<Rethrows("new_Messaging_ActorHandle_2")>(), type) {}

    Text GetActorType() const { return Call<"Messaging_ActorHandle_GetActorType", Text>(); }
    Text GetId() const { return Call<"Messaging_ActorHandle_GetId", Text>(); }
    void SetId(const Text& id) { Call<Rethrows("Messaging_ActorHandle_SetId")>(id); }
  };

  class ActorPermissions : public Proxy<"Messaging_ActorPermissions", Rethrows("new_Messaging_ActorPermissions_1")> {
   public:
    // Because the enum is unscoped, Read | Write gives the plain integer 3, which SetPermission
    // accepts. To test a value from GetPermissions, mask it: 3 & Write is 2, so that account may
    // write.
    enum Permission : std::int32_t { Read = 1, Write = 2 };  // bits
    using ByAccount = std::map<Text, std::int32_t>;

    using Proxy::Proxy;
    ActorPermissions() : Proxy(New<"new_Messaging_ActorPermissions_0">()) {}

    void SetPermission(const Text& accountId, std::int32_t permissions) {
      Call<Rethrows("Messaging_ActorPermissions_SetPermission")>(accountId, permissions);
    }
    void RemovePermission(const Text& accountId) {
      Call<Rethrows("Messaging_ActorPermissions_RemovePermission")>(accountId);
    }
    ByAccount GetPermissions() const { return Call<"Messaging_ActorPermissions_GetPermissions", ByAccount>(); }
  };

  class ActorInfo : public Proxy<"Messaging_ActorInfo", Rethrows("new_Messaging_ActorInfo_2")> {
   public:
    using Proxy::Proxy;
    ActorInfo() : Proxy(New<"new_Messaging_ActorInfo_0">()) {}
    // relations and properties have the same type, so the compiler doesn't notice if they are
    // swapped. The class adds no setters, so different values need a new ActorInfo built from all
    // six.
    ActorInfo(const Text& ownerAccountId, const TextMap& relations, const TextMap& properties,
              const ActorPermissions& permissions, const Text& metadata, std::int32_t messageCount)
        : Proxy(New<Rethrows("new_Messaging_ActorInfo_1")>(), ownerAccountId, relations, properties, permissions,
                metadata, messageCount) {}

    Text GetOwnerAccountId() const { return Call<"Messaging_ActorInfo_GetOwnerAccountId", Text>(); }
    TextMap GetRelations() const { return Call<"Messaging_ActorInfo_GetRelations", TextMap>(); }
    TextMap GetProperties() const { return Call<"Messaging_ActorInfo_GetProperties", TextMap>(); }
    ActorPermissions GetPermissions() const {
      return Call<"Messaging_ActorInfo_GetPermissions", View<ActorPermissions>>();
    }
    Text GetMetadata() const { return Call<"Messaging_ActorInfo_GetMetadata", Text>(); }
    std::int32_t GetMessageCount() const { return Call<"Messaging_ActorInfo_GetMessageCount", std::int32_t>(); }
  };

  class FetchRequest : public Proxy<"Messaging_FetchRequest", Rethrows("new_Messaging_FetchRequest_1")> {
   public:
    static constexpr Name ListName = "MessagingFetchRequests";
    using Proxy::Proxy;
    // Declaring this constructor leaves the class without a default one. amount is unsigned, so an
    // argument of -1 would arrive as 4294967295.
    FetchRequest(const ActorHandle& actorHandle, const Text& cursor, FetchDirection direction, std::uint32_t amount)
        : Proxy(New<Rethrows("new_Messaging_FetchRequest_0")>(), actorHandle, cursor, direction, amount) {}

    ActorHandle GetActorHandle() const { return Call<"Messaging_FetchRequest_GetActorHandle", View<ActorHandle>>(); }
    Text GetCursor() const { return Call<"Messaging_FetchRequest_GetCursor", Text>(); }
    FetchDirection GetDirection() const { return Call<"Messaging_FetchRequest_GetDirection", FetchDirection>(); }
    std::uint32_t GetAmount() const { return Call<"Messaging_FetchRequest_GetAmount", std::uint32_t>(); }
  };

  class FetchResponse : public Proxy<"Messaging_FetchResponse", Rethrows("new_Messaging_FetchResponse_1")> {
   public:
    // Repeats the name of the NativeList alias for this record at the end of the namespace. Keep
    // the two equal.
    static constexpr Name ListName = "MessagingFetchResponses";
    using Proxy::Proxy;
    FetchResponse(const ActorHandle& actorHandle, const MessageList& messages, const Text& errorMessage)
        : Proxy(New<Rethrows("new_Messaging_FetchResponse_0")>(), actorHandle, messages, errorMessage) {}

    ActorHandle GetActorHandle() const { return Call<"Messaging_FetchResponse_GetActorHandle", View<ActorHandle>>(); }
    MessageList GetMessages() const { return Call<"Messaging_FetchResponse_GetMessages", MessageList>(); }
    Text GetErrorMessage() const { return Call<"Messaging_FetchResponse_GetErrorMessage", Text>(); }
  };
};

using MessagingFetchRequests = NativeList<MessagingRecords::FetchRequest>;
using MessagingFetchResponses = NativeList<MessagingRecords::FetchResponse>;

}  // namespace talvora::Zumbra
