/*
 * Connects players through rooms that are kept in the cloud and found by id. Creating a flow makes
 * a room with a fixed list of participants and enters it at once; joining first checks that list.
 * From then on, objects with the same id that are connected find each other directly to pass on
 * data and changes of state. What they send each other waits for the receiver's next update, so
 * that its handlers don't run inside the sender's call.
 */
#include "peers/cloud/library/social/Flow.hpp"

namespace localcloud {

// One player's end of a flow, which is a connection between several players. Data goes to all other connected players,
// or only to `recipients` if they are set.
class Flow : public Service {
  enum Slot { Joined, ConnectionChanged, Created, DataReceived, ParticipantChanged };
  enum Result { Success, NotFound, InUse, Expired, Forbidden, MultipleJoins, NetworkFailure, OtherReason };

 public:
  enum State { NotYetConnected, Connecting, Connected, Disconnected };

  using Service::Service;

  Context onConnection = 0, onData = 0, onParticipant = 0;
  std::string id;
  State state = NotYetConnected;
  std::optional<Texts> recipients;

  // Opens a connection that `accounts` and this player can join. This player joins immediately.
  void Create(Texts accounts, std::int64_t seconds, Context onAnswer) {
    Request([=, this] { Raise(Created, onAnswer, Response{NetworkFailure, "The cloud can't be reached."}, ""); },
            [=, this]() mutable {
              if (state == Connected) return Raise(Created, onAnswer, Response{InUse, "Already in a flow."}, "");
              // CreateFlow takes the seconds as unsigned, so -1 would become an enormous lifetime
              // if it got that far.
              if (seconds <= 0) return Raise(Created, onAnswer, Response{OtherReason, "No time to live."}, "");
              // The creator must be in the room, because SetConnectionState dereferences the
              // participant it looks up there. If the caller has listed the creator already,
              // CreateFlow drops the duplicate.
              accounts.push_back(MyAccountId());
              // Comes before the answer, because it sets the id that the answer reports. The
              // handler for connection changes hears of it only in the next update, after the
              // answer.
              Enter(CreateFlow(accounts, seconds));
              Raise(Created, onAnswer, Response{}, id);
            });
  }

  void Join(const Text& flowId, Context onAnswer) {
    Request([=, this] { Raise(Joined, onAnswer, Response{NetworkFailure, "The cloud can't be reached."}); },
            [=, this] {
              const Response response = CheckJoin(flowId);
              if (response.result == Success) Enter(flowId);
              Raise(Joined, onAnswer, response);
            });
  }

  void Send(const Bytes& data) const {
    if (state != Connected) throw Refusal(Refusal::InvalidOperation, "The flow isn't connected.");
    for (const auto& other : OtherConnections()) {
      // Recipients that are set but empty exclude everyone, unlike recipients that aren't set.
      if (recipients && std::ranges::count(*recipients, other->MyAccountId()) == 0) continue;
      other->RunInNextUpdate([other = other.get(), data] { other->Raise(DataReceived, other->onData, data); });
    }
  }

  // Does nothing unless connected, so it can be called repeatedly. delete_Flow calls it first, so
  // that the other players learn of the departure. The id stays, and with it access to the list of
  // participants.
  void Leave() {
    if (state == Connected) SetConnectionState(Disconnected);
  }

  // Returns a reference, so the empty list has to be static to outlive the call.
  const std::vector<Participant>& Participants() const {
    static const std::vector<Participant> nobody;
    const FlowRoom* room = Lookup(TheCloud().flows, id);
    return room ? room->participants : nobody;
  }

 private:
  // The order decides which error is reported when several apply. A flow is over at the very
  // second it expires. A participant who has left may join again, but one who is connected through
  // another object may not.
  Response CheckJoin(const std::string& flowId) const {
    const FlowRoom* room = Lookup(TheCloud().flows, flowId);
    if (state == Connected) return {InUse, "Already in a flow."};
    if (!room) return {NotFound, "There is no such flow."};
    if (room->expires <= TheCloud().Now()) return {Expired, "The flow is over."};
    const Participant* me = Lookup(room->participants, &Participant::account, MyAccountId());
    if (!me) return {Forbidden, "The player may not join this flow."};
    if (me->state == Connected) return {MultipleJoins, "The player has joined already."};
    return {};
  }

  // The id must be set first, because SetConnectionState uses it to find both the room and the
  // other connections.
  void Enter(const std::string& flowId) {
    id = flowId;
    SetConnectionState(Connected);
    RunInNextUpdate([this] { Raise(ConnectionChanged, onConnection, Connected); });
  }

  // Updates the player's entry in the room, then tells the others. This relies on the player being
  // a participant, which Create and CheckJoin ensure before Enter runs.
  void SetConnectionState(State now) {
    state = now;
    const Participant me{MyAccountId(), now};
    if (FlowRoom* room = Lookup(TheCloud().flows, id))
      *Lookup(room->participants, &Participant::account, MyAccountId()) = me;
    for (const auto& other : OtherConnections()) {
      other->RunInNextUpdate([other = other.get(), me] { other->Raise(ParticipantChanged, other->onParticipant, me); });
    }
  }

  // Compares objects rather than accounts, and leaves out this one.
  std::vector<std::shared_ptr<Flow>> OtherConnections() const {
    auto all = TheCloud().All<Flow>();
    std::erase_if(
        all, [this](const auto& each) { return each.get() == this || each->id != id || each->state != Connected; });
    return all;
  }
};

std::string CreateFlow(const Texts& accounts, std::uint64_t seconds) {
  const std::string id = TheCloud().NewId("flow");
  FlowRoom& room = TheCloud().flows[id];
  room.expires = TheCloud().TimeAfter(seconds);
  // The set removes duplicates and sorts: b, a, b gives the participants a and b. One entry per
  // account matters, because a change of state updates a single entry.
  for (const std::string& account : std::set(accounts.begin(), accounts.end())) room.participants.push_back({account});
  return id;
}

// clang-format off
ENTRY(Response*, new_Flow_Response, (), New<Response>())
DELETER(delete_Flow_Response)
TEXT_FIELD(Flow_Response_Message, Response, message)
FIELD(Int, Flow_Response_Result, Response, result)

ENTRY(Participant*, new_Flow_Participant_0, (), New<Participant>())
COPIER(new_Flow_Participant_1, Participant)
DELETER(delete_Flow_Participant)
TEXT_FIELD(Flow_Participant_AccountId, Participant, account)
FIELD(Int, Flow_Participant_ConnectionState, Participant, state)

ENTRY(Flow*, new_Flow, (SharedIdentity* identity), NewService<Flow>(IdentityOf(identity)))
ENTRY(void, delete_Flow, (Flow* self), At(self).Leave(), Delete(self))
ENTRY(void, Flow_director_connect, (Service* self, Fn a, Fn b, Fn c, Fn d, Fn e, Fn f),
      Connect(self, {a, b, c, d, e, f}))
ENTRY(void, Flow_SetConnectionStateChangedHandler, (Flow* self, Context handler), At(self).onConnection = handler)
ENTRY(void, Flow_SetDataReceivedHandler, (Flow* self, Context handler), At(self).onData = handler)
ENTRY(void, Flow_SetParticipantStateChangedHandler, (Flow* self, Context handler), At(self).onParticipant = handler)
ENTRY(void, Flow_Create, (Flow* self, Texts* accounts, std::int64_t seconds, Context done),
      At(self).Create(At(accounts), seconds, done))
ENTRY(void, Flow_Join, (Flow* self, Chars id, Context done), At(self).Join(id, done))
ENTRY(void, Flow_SetRecipients, (Flow* self, Texts* accounts), At(self).recipients = At(accounts))
ENTRY(void, Flow_ClearRecipients, (Flow* self), At(self).recipients.reset())
ENTRY(void, Flow_Send, (Flow* self, Bytes* data), At(self).Send(At(data)))
TEXT_GETTER(Flow_GetFlowId, Flow, id)
PART_GETTER(Flow_GetParticipants, Flow, Participants())
GETTER(Int, Flow_GetConnectionState, Flow, state)
// clang-format on

}  // namespace localcloud
