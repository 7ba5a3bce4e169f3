/*
 * Creates or joins a byte connection shared by several players and moves data over it. A caller
 * builds a Flow from an identity session, installs handlers for connection state, incoming data
 * and participant state, and then calls Create or Join, whose outcome arrives in a callback.
 * Installing the handlers first means that early events have a receiver. Join needs a flow id,
 * such as the one that Create's callback delivers. The getters ask the native object again on each
 * call, so nothing is cached here.
 */
#pragma once

#include "client/sdk/cloud/binding/Service.hpp"
#include "client/sdk/cloud/identity/IdentitySessionBase.hpp"
#include "client/sdk/cloud/social/Response.hpp"

namespace talvora::Zumbra {

// A connection over which a group of players exchanges bytes.
class Flow : public Service<Flow, "Flow"> {
 public:
  enum class ConnectionStateType { NotYetConnected, Connecting, Connected, Disconnected };
  // Success is 0 and ErrorOtherReason is 7. Inserting a value in the middle renumbers those after
  // it, which would break the match with the native side's numbers.
  enum class ResultType {
    Success,
    ErrorFlowNotFound,
    ErrorInUse,
    ErrorExpired,
    ErrorForbidden,
    ErrorMultipleJoinAttempts,
    ErrorNetworkFailure,
    ErrorOtherReason
  };
  using Response = ResponseOf<"Flow_Response", ResultType>;

  class Participant : public Proxy<"Flow_Participant", Rethrows("new_Flow_Participant_1")> {
   public:
    static constexpr Name ListName = "FlowParticipants";
    using Proxy::Proxy;
    // Has to be declared, because inheriting the base constructors doesn't bring in a default
    // constructor.
    Participant() : Proxy(New<"new_Flow_Participant_0">()) {}

    ZUMBRA_FIELD(Text, AccountId)
    ZUMBRA_FIELD(ConnectionStateType, ConnectionState)
  };

  using JoinFlowCallback = Handler<"Flow.JoinFlowCallback", void(Response)>;
  using ConnectionStateChangedHandler =
      Handler<"Flow.ConnectionStateChangedHandler", void(ConnectionStateType), Lifetime::Held>;
  using CreateFlowCallback = Handler<"Flow.CreateFlowCallback", void(Response, const Text& flowId)>;
  using DataReceivedHandler = Handler<"Flow.DataReceivedHandler", void(Bytes data), Lifetime::Held>;
  using ParticipantStateChangedHandler =
      Handler<"Flow.ParticipantStateChangedHandler", void(const Participant&), Lifetime::Held>;
  using ReachabilityCallback = Handler<"Flow.ReachabilityCallback", void(bool isReachable)>;  // never used
  using Slots = Director<JoinFlowCallback, ConnectionStateChangedHandler, CreateFlowCallback, DataReceivedHandler,
                         ParticipantStateChangedHandler, ReachabilityCallback>;

  using Service::Service;
  explicit Flow(const IdentitySessionBase& identity) : Service(New<Rethrows("new_Flow")>(), identity.SharedPtr()) {}

  // This handler and the next two are marked Lifetime::Held because they serve repeated events,
  // unlike the Create and Join callbacks, which answer one request.
  void SetConnectionStateChangedHandler(const ConnectionStateChangedHandler& handler) {
    Start<"Flow_SetConnectionStateChangedHandler">(handler);
  }
  void SetDataReceivedHandler(const DataReceivedHandler& handler) { Start<"Flow_SetDataReceivedHandler">(handler); }
  void SetParticipantStateChangedHandler(const ParticipantStateChangedHandler& handler) {
    Start<"Flow_SetParticipantStateChangedHandler">(handler);
  }

  // The lifetime is signed and isn't checked here, so zero or a negative number reaches the native
  // call as it is. The new flow's id comes only through the callback.
  void Create(const Texts& playerAccountIds, std::int64_t timeToLiveInSeconds, const CreateFlowCallback& callback) {
    Start<Rethrows("Flow_Create")>(playerAccountIds, timeToLiveInSeconds, callback);
  }
  void Join(const Text& flowId, const JoinFlowCallback& callback) { Start<Rethrows("Flow_Join")>(flowId, callback); }
  void SetRecipients(const Texts& recipientAccountIds) { Call<Rethrows("Flow_SetRecipients")>(recipientAccountIds); }
  void ClearRecipients() { Call<"Flow_ClearRecipients">(); }
  void Send(const Bytes& data) { Call<Rethrows("Flow_Send")>(data); }

  Text GetFlowId() const { return Call<"Flow_GetFlowId", Text>(); }
  // The vector is a snapshot: it doesn't grow or shrink when players come and go, so call this
  // again after a participant event.
  std::vector<Participant> GetParticipants() const { return Call<"Flow_GetParticipants", std::vector<Participant>>(); }
  ConnectionStateType GetConnectionState() const { return Call<"Flow_GetConnectionState", ConnectionStateType>(); }
};

using FlowParticipants = NativeList<Flow::Participant>;

}  // namespace talvora::Zumbra
