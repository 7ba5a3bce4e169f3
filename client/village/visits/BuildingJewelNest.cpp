/*
 * Keeps the nest's jewels, gem items, send button and effects in step with the gem counts in
 * Friends(). OnChangeState picks the view: UpdateReceivedGem for the player's own village,
 * UpdateStateFriend for a friend's. Taps start the routines Collect or Send, which wait for a
 * server action and then redraw through the same two methods. Both routines share dealing_, so a
 * second tap is ignored while one is running. Redrawing switches off the touch and regen effects,
 * so these are started after it.
 */
#include "client/village/visits/BuildingJewelNest.hpp"

#include "client/actions/social/Visits.hpp"
#include "client/foundation/helpers/ObjectExtension.hpp"
#include "client/foundation/text/TextManager.hpp"
#include "client/masterdata/tables/PlayerTables.hpp"
#include "client/state/GameState.hpp"
#include "client/state/player/HistoryState.hpp"
#include "client/state/social/FriendState.hpp"
#include "client/telemetry/milestones/EventReceiver.hpp"
#include "client/ui/framework/popups/Popups.hpp"
#include "client/ui/framework/widgets/UIImageButton.hpp"
#include "client/ui/home/items/UIMapItemBase.hpp"
#include "client/ui/scenes/VillageFollowObject.hpp"
#include "client/ui/scenes/ways/BuildingScreens.hpp"
#include "client/village/objects/AnimatorHashes.hpp"

namespace talvora {
namespace {

RowPtr<PlayerTables::SocialAction> GetGemRules() {
  return PlayerRows().GetSocialActionData(PlayerTables::SocialAction::ActionType::Gem);
}

// Without a gem rule the capacity is 0. Then no jewel is shown, and GetRefusalKey reports a full
// nest, because 0 >= 0.
std::int32_t GetNestCapacity() { return GetGemRules() ? GetGemRules()->ReceiveLimitDaily : 0; }

// A full nest is reported first, even if the player has already sent gems today.
const char* GetRefusalKey() {
  if (Friends().FriendTownDecoData().TodayRecvCount >= GetNestCapacity()) return "MESSAGE_FRIEND_JEWELNEST_FULL";
  return Friends().FriendReceiveGem().GetSendCount() != 0 ? "MESSAGE_FRIEND_JEWELNEST_SENDALREADY"
                                                          : "MESSAGE_FRIEND_JEWELNEST_SENDALL";
}

}  // namespace

void BuildingJewelNest::InitMyVillage() {
  BuildingWithScreen::InitMyVillage();
  // A change during a running deal is skipped, because Collect calls UpdateReceivedGem itself
  // after its reply.
  Listen(Friends().FriendReceiveGem().OnChange, {this, [this] {
                                                   if (!dealing_.running()) UpdateReceivedGem();
                                                 }});
}

void BuildingJewelNest::InitFriendVillage() {
  Listen(Friends().OnChangeFriends, {this, &BuildingJewelNest::OnChangeFriends});
  Listen(Game().OnNewDay, {this, &BuildingJewelNest::OnNewDay});
}

void BuildingJewelNest::OnChangeState(Building::State state) {
  VillageBuilding::OnChangeState(state);
  Game().IsMyVillage() ? UpdateReceivedGem() : UpdateStateFriend();
}

void BuildingJewelNest::onDisabled() {
  text_.Destroy();
  // The button is a separate object that only follows the nest, so it must be hidden along with
  // it.
  SetButtonFriendRuby(false);
  VillageBuilding::onDisabled();
}

// Jewels below receiveCount are shown, up to the capacity, and those from acceptCount on glow.
// With 5 received and 2 accepted, jewels 0 to 4 appear and 2 to 4 glow. Every child effect other
// than "ParticleIdle" is switched off.
void BuildingJewelNest::UpdateJewels(std::int32_t receiveCount, std::int32_t acceptCount) {
  for (std::int32_t index = 0; index < std::ssize(Jewels); ++index) {
    Object& jewel = *Jewels[static_cast<std::size_t>(index)];
    for (Object* effect : jewel.children()) effect->setActive(effect->name == "ParticleIdle" && index >= acceptCount);
    jewel.setActive(index < std::min(receiveCount, GetNestCapacity()));
  }
}

// An index without a jewel is ignored. Send passes -1 if the count is 0, and a count can exceed
// the number of jewels.
void BuildingJewelNest::PlayJewelEffect(std::int32_t index, std::string_view effect) {
  if (index < 0 || index >= std::ssize(Jewels)) return;
  if (Object* particles = Jewels[static_cast<std::size_t>(index)]->child(effect)) particles->setActive(true);
}

void BuildingJewelNest::UpdateReceivedGem() {
  const auto& gifts = Friends().FriendReceiveGem();
  UpdateJewels(static_cast<std::int32_t>(gifts.Friends.size()), gifts.TodayRecvCount);
  Rewards gems;
  // The amount is gifts times gems per gift: 3 gifts of 2 gems give 6. With nothing to collect,
  // Init gets empty rewards.
  if (gifts.GetReceiveCount() > 0 && GetGemRules())
    gems.Add(RewardType::Gem, 0, gifts.GetReceiveCount() * GetGemRules()->RewardOtherCountBF);
  const auto collect = [this](UIMapItem&) {
    if (!dealing_.running()) dealing_ = start(*this, Collect());
  };
  MapItemBase().Init(gems, {this, collect}, true);
}

void BuildingJewelNest::OnClickMyVillage(Vec2 position) {
  VillageBuilding::OnClickMyVillage(position);
  if (GameDataBuilding->Status == Building::State::Normal) MapItemBase().OnClickAuto();
}

bool BuildingJewelNest::OpenGivers(bool isFocus) {
  auto* screen = Destinations::Find<IGemGiversScreen>(ScreenName);
  if (screen) screen->OpenGivers(isFocus);
  return screen != nullptr;
}

// Collects the waiting gems and redraws the nest. Once nothing is left to collect, it plays the
// effect on the newly taken jewels and opens the list of givers.
Routine BuildingJewelNest::Collect() {
  const auto& gifts = Friends().FriendReceiveGem();
  // Copied before waiting, because gifts is a reference and its count can change with the reply.
  const std::int32_t takenBefore = gifts.TodayRecvCount;
  animatorMain_->setTrigger(Village::AnimatorHashes::TriggerTouch);
  const auto reply = Actions::CollectGems();
  const auto gems = co_await reply;
  if (gems) MapItemBase().RemoveItemAll(*gems);
  UpdateReceivedGem();  // shows the gems again if collecting failed
  if (Actions::CanCollectGems()) co_return;
  // With 2 taken before and 5 now, jewels 2, 3 and 4 play the effect.
  for (std::int32_t index = takenBefore; index < gifts.TodayRecvCount; ++index) PlayJewelEffect(index, "ParticleTouch");
  OpenGivers(false);
}

// Called when the player and the village's owner may have become friends, or stopped being friends.
void BuildingJewelNest::OnChangeFriends() {
  auto& town = Friends().FriendTownDecoData();
  const auto host = Friends().GetFriend(town.UserId);
  // A host who is no longer found among the friends can't receive a gem, so the button disappears.
  town.IsReceive = host && host->IsCanSendGem;
  town.IsEachOtherFriend = Friends().IsFriendEachOther(town.UserId);
  UpdateStateFriend();
}

// Fetches the village again, because the daily limits for gems and piggies have been reset.
void BuildingJewelNest::OnNewDay() {
  Actions::Visit(Friends().FriendTownDecoData().UserId).then(*this, [this] {
    // By the time the reply arrives, the nest may be disabled or the player may be back home,
    // where the friend's view would be wrong.
    if (isActiveAndEnabled() && !Game().IsMyVillage()) UpdateStateFriend();
  });
}

void BuildingJewelNest::UpdateStateFriend() {
  const auto& town = Friends().FriendTownDecoData();
  const bool isAwake = GameDataBuilding->Status == Building::State::Normal;
  isPlayAnimatorTouch_ = !town.IsReceive;
  SetButtonFriendRuby(isAwake && town.IsReceive);
  // An accept count of 0 makes every visible jewel glow for the visitor. Outside the Normal state
  // no jewels are shown.
  UpdateJewels(isAwake ? town.TodayRecvCount : 0, 0);
}

void BuildingJewelNest::SetButtonFriendRuby(bool isShown) {
  if (!isShown) {
    // Emptying button_ first makes repeated hiding harmless, as later calls find no button.
    if (const Ref<Object> button = std::exchange(button_, {})) button->setActive(false);
    return;
  }
  UIImageButton& button = UIImageButton::Open();
  button.Init("Main_RubyFriend", {this, &BuildingJewelNest::OnClickSend});
  button_ = button.object();
  button_->getOrAdd<VillageFollowObject>().SetFollowObject(&object(), GetLinkTopPosition(object(), true), false);
}

void BuildingJewelNest::OnClickFriendVillage(Vec2 position) {
  VillageBuilding::OnClickFriendVillage(position);
  // Visitors who aren't friends of the owner get no message at all.
  if (Actions::CanSendGem())
    OnClickSend();
  else if (Friends().IsFriend(Friends().FriendTownDecoData().UserId))
    text_.Show(TextOf(GetRefusalKey()), object());
}

void BuildingJewelNest::OnClickSend() {
  if (!dealing_.running()) dealing_ = start(*this, Send());
}

Routine BuildingJewelNest::Send() {
  // Read before sending, because afterwards the count could already include this gem.
  const bool isFirstGift = History().GetActionCount(GameEventSystem::ActionTypes::GemSendCount, -1) == 0;
  const auto reply = Actions::SendGem();
  const auto sent = co_await reply;
  if (!sent) co_return;
  if (isFirstGift) EventReceiver::Instance().OnCompleteFirstGemSend();
  UpdateStateFriend();
  // Play the animation after the popup has closed, because the popup covers the nest.
  const auto showGem = [this, index = Friends().FriendTownDecoData().TodayRecvCount - 1](Popups::ButtonResult) {
    PlayJewelEffect(index, "ParticleRegen");
    animatorMain_->setTrigger(Village::AnimatorHashes::TriggerTouch);
  };
  Popups::ShowAlertPopup(Popups::ButtonType::Confirm, TextOf("SOCIAL_FRIEND_SEND_GEM_COMPLETE"), {this, showGem});
}

}  // namespace talvora
