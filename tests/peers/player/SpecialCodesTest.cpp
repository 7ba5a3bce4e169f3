/*
 * Checks that result codes with a special meaning to the game get from the server to the code that
 * sent the request. The table pairs requests with codes, and the test makes the server answer each
 * request with its code through an injected fault. It then looks at what the callback heard and
 * whether the client stopped. The player's record must be the same at the end as at the start.
 */
#include "client/protocol/Registry.hpp"
#include "client/protocol/messages/community/FriendCarts.hpp"
#include "client/protocol/messages/community/FriendDiscovery.hpp"
#include "client/protocol/messages/community/Friends.hpp"
#include "client/protocol/messages/community/GuildMissions.hpp"
#include "client/protocol/messages/community/VillageVisits.hpp"
#include "client/protocol/messages/gameplay/Dungeons.hpp"
#include "client/protocol/messages/gameplay/Stands.hpp"
#include "tests/peers/player/PlayerServerTest.hpp"

namespace talvora {
namespace {

using enum NetworkResultCode;

// These codes are made from plain numbers and named here by their meaning in this test.
constexpr NetworkResultCode NoGuild{400}, NoSuchUser{410};
constexpr NetworkResultCode SessionEnded{401}, TooOld{426};

// One row of the table. The constructor is a template, so that requests of different types fit
// into one list behind the common message interface.
struct SpecialCode {
  template <class Request>
  SpecialCode(Request request, NetworkResultCode code, const char* meaning)
      : Message(std::make_shared<Request>(request)), Code(static_cast<int>(code)), Meaning(meaning) {}

  // Shared, because rows are copied when the list is turned into a vector. The test sends a clone
  // and leaves this message as it is.
  std::shared_ptr<XDR::IMessage> Message;
  // Kept as a number, the form in which the fault takes it and the callback reports it.
  int Code;
  // Shown by SCOPED_TRACE if a check fails. It isn't copied, so it has to be a string literal or
  // outlive the row.
  const char* Meaning;
};

// All result codes that the game handles specially, each with a request that can return it.
std::vector<SpecialCode> SpecialCodes() {
  // The requests keep their default values, since the injected fault sets the result and not their
  // content. A request appears once for each of its codes.
  return {
      {NicknameSetUpRequest(), PARAMETER_OUT_OF_RANGE, "a name that isn't allowed"},
      {NicknameSetUpRequest(), DUPLICATE_REQUEST, "a name that is taken"},
      {OpenDungeonDropBoxRequest(), INVENTORY_FULL, "no room for the chest's contents"},
      {GetStandInfoRequest(), NoSuchUser, "the stand's owner has deleted their progress"},
      {BuyGoodsRequest(), INVALID_OBJECT_STATE, "the offer is sold"},
      {BuyGoodsRequest(), MISSING_OBJECT, "the offer was withdrawn"},
      {CancelGoodsRequest(), INVALID_OBJECT_STATE, "the offer was sold before it was withdrawn"},
      {AddFriendRequest(), MAX_REACHED, "too many friends"},
      {AddFriendRequest(), OBJECT_LOCKED, "the player has deleted their progress"},
      {AddFriendRequest(), DUPLICATE_REQUEST, "already a friend"},
      {RemoveFriendRequest(), MAX_REACHED, "too many friends removed today"},
      {EachOtherFriendRequest(), DUPLICATE_REQUEST, "already asked"},
      {EachOtherFriendRequest(), MAX_REACHED, "the other player has too many friends"},
      {EachOtherFriendCancelRequest(), INVALID_PARAMETER, "already accepted"},
      {EachOtherFriendCancelRequest(), INVALID_OBJECT_STATE, "already withdrawn"},
      {EachOtherFriendAcceptRequest(), INVALID_PARAMETER, "the other player has withdrawn the request"},
      {EachOtherFriendAcceptRequest(), MAX_REACHED, "too many friends to accept another"},
      {EachOtherFriendDenyRequest(), INVALID_OBJECT_STATE, "nothing left to decline"},
      {GetFriendPointRequest(), TOO_MANY_REQUEST, "the friend has had enough points"},
      {GetFriendPointRequest(), METHOD_NOT_ALLOWED, "already given today"},
      {GetFriendPointRequest(), MAX_REACHED, "no gifts left today"},
      {RandomFriendGetFriendPointRequest(), TOO_MANY_REQUEST, "the driver has had enough points"},
      {RandomFriendGetFriendPointRequest(), METHOD_NOT_ALLOWED, "already given today"},
      {RandomFriendGetFriendPointRequest(), MAX_REACHED, "no gifts left today"},
      {FriendTownDecoDataRequest(), OBJECT_LOCKED, "the host has deleted their progress"},
      {TownSendGemRequest(), TOO_MANY_REQUEST, "no gems left today"},
      {TownSendGemRequest(), DUPLICATE_REQUEST, "a gem was sent today"},
      {TownSendGemRequest(), NOT_A_FRIEND, "gems can only be given to friends"},
      {TownSendGemRequest(), MAX_REACHED, "the nest is full"},
      {TownRecvGemRequest(), MIN_REQUIREMENT_NOT_MET, "the nest is empty"},
      {TownPiggyCaptureRequest(), REQUEST_OUT_OF_SEQUENCE, "the piggy can't be caught"},
      {GetFriendRankingInfoRequest(), RANKING_HAVE_NO_FRIEND, "a ranking without friends"},
      {RefreshGuildMissionProgressRequest(), NoGuild, "the mission screen closes"},
      // The next two codes stop the game after any request.
      {UserDataRequest(), SessionEnded, "the player has to sign in again"},
      {UserDataRequest(), TooOld, "the player has to update the game"},
  };
}

TEST_F(PlayerServerTest, EachSpecialResultCodeReachesTheCaller) {
  // Sent before the snapshot, so that anything this first request changes in the record is already
  // part of it.
  client.Ask(UserDataRequest());
  Bytes before;
  // Change is used only to read here: the callback saves the record's bytes and modifies nothing.
  Change([&](PlayerRecord& player) { before = player.Save(); });

  for (const auto& [request, code, meaning] : SpecialCodes()) {
    SCOPED_TRACE(meaning);
    const XDR::MessageType& type = request->GetMessageType();
    // The fault is tied to the request's class name, so that other messages sent by the client
    // don't use it up.
    peers.Game().Faults.Add({.What = Fault::Kind::Result, .Value = code, .Request = std::string(type.ClassName)});
    std::vector<int> heard;
    bool isSettled = false;
    // The results are gathered in a list instead of a single variable, so a callback that runs
    // twice, or not at all, is noticed too. An answer of the proper response type is expected even
    // with an error code.
    client.Network().Request(request->Clone(), NetworkManager::RequestCallback([&](int result, XDR::IMessage* answer) {
                               heard.push_back(result);
                               EXPECT_TRUE(answer && &answer->GetMessageType() == type.Response);
                             }),
                             false, true, [&] { isSettled = true; });
    // The callbacks refer to local variables of this round, so the request must be settled before
    // the round ends.
    client.StepUntil([&] { return isSettled; });
    EXPECT_EQ(heard, std::vector{code});

    const bool stops = NetworkResultCode{code} == SessionEnded || NetworkResultCode{code} == TooOld;
    // Reads the error and clears it in one step, so that it can't be mistaken for the next row's.
    // Codes that only the caller handles must leave it at 0.
    EXPECT_EQ(std::exchange(client.lastError, {}).second, stops ? code : 0);
    // The client has stopped, and needs a new login before it can send the next row's request.
    if (stops) {
      ASSERT_EQ(client.LogIn(), 0);
    }
  }
  // None of the forced results, nor the logins after them, may have left a trace in the player's
  // record.
  Change([&](PlayerRecord& player) { EXPECT_EQ(player.Save(), before); });
}

}  // namespace
}  // namespace talvora
