/*
 * Drives the icons above map objects: picks a name and sprite for the kind and state, shows them,
 * and counts down to the next state. Init stores the state, then decides on the treasure box, then
 * looks up the style, and each step relies on the one before. While a timer runs, onUpdate
 * refreshes the gauge and text, and when it ends, calls Init again with the following state. A
 * ready resource is also watched, because it can turn into a treasure box while it is displayed.
 */
#include "client/ui/home/markers/UIMapIcon.hpp"

#include <algorithm>

#include "client/foundation/helpers/ImageExtension.hpp"
#include "client/foundation/time/Timer.hpp"
#include "client/masterdata/tables/DungeonTables.hpp"
#include "client/masterdata/tables/PlayerTables.hpp"
#include "client/masterdata/tables/UnitTables.hpp"
#include "client/state/map/ResourceState.hpp"
#include "client/state/social/FriendState.hpp"
#include "engine/base/Format.hpp"

namespace talvora {
namespace {

using IconSort = UIMapIcon::Sort;
using IconState = UIMapIcon::State;

// Indexed by State, and only as far as Regen. FindIconStyle rejects later states before it reads
// this.
constexpr const char* StateNames[]{"READY", "INPROGRESS", "COMPLETE", "REGEN"};

// Indexed by the resource kind, minus 1.
constexpr struct {
  // Name becomes part of the object's name and Symbol part of the sprite's, so FARM has its own
  // name but the picture of Wood.
  const char *Name, *Symbol;
} ResourceLooks[]{{"WOOD", "Wood"},   {"MINERAL", "Mineral"}, {"FISH", "Fish"}, {"SHEEP", "Sheep"},
                  {"PARTS", "Parts"}, {"MANA", "Mana"},       {"FARM", "Wood"}};

// These two are placeholders, not sprites. SpriteOfSymbol replaces them with names that are known
// only at run time.
constexpr const char* TreasureBox = "<treasure box>";
constexpr const char* DriverPortrait = "<driver>";
// Looks for everything except resources. A pair of sort and state without a row has no look. The
// quest names end in an underscore because FindIconStyle appends the name of the NPC.
constexpr struct OtherLook {
  IconSort Sort;
  IconState State;
  const char *Name, *Symbol;
} OtherLooks[]{
    {IconSort::Battle, IconState::Ready, "MAP_ICON_BATTLE_READY", "Map_Icon_Battle_Action"},
    {IconSort::Battle, IconState::InProgress, "MAP_ICON_BATTLE_INPROGRESS", "Map_Icon_Battle_Action"},
    {IconSort::Battle, IconState::Complete, "MAP_ICON_BATTLE_COMPLETE", TreasureBox},
    {IconSort::Battle, IconState::Regen, "MAP_ICON_BATTLE_REGEN", "Map_Icon_Battle_Action"},
    {IconSort::Quest, IconState::Ready, "MAP_ICON_QUEST_READY_", "Map_Icon_Quest_Exclmation_Blue"},
    {IconSort::Quest, IconState::InProgress, "MAP_ICON_QUEST_INPROGRESS_", "Map_Icon_Event_Chat"},
    {IconSort::Quest, IconState::Complete, "MAP_ICON_QUEST_COMPLETE_", "Map_Icon_Quest_Done_Blue"},
    {IconSort::Quest, IconState::Regen, "MAP_ICON_QUEST_REGEN_", ""},
    {IconSort::DailyQuest, IconState::Ready, "MAP_ICON_DAILY_QUEST_READY", "Map_Icon_Quest_Exclmation_Blue"},
    {IconSort::DailyQuest, IconState::InProgress, "MAP_ICON_DAILY_QUEST_INPROGRESS", "Map_Icon_Quest_Question_Blue"},
    {IconSort::DailyQuest, IconState::Complete, "MAP_ICON_DAILY_QUEST_COMPLETE", "Map_Icon_Quest_Done_Blue"},
    {IconSort::Event, IconState::Chat, "MAP_ICON_EVENT_CHAT", "Map_Icon_Event_Chat"},
    {IconSort::Warp, IconState::Ready, "MAP_ICON_WARP_READY", "Map_Icon_Warp"},
    {IconSort::FriendCart, IconState::Heart, "MAP_ICON_FRIEND_CART_HEART", "Map_Icon_Heart"},
    {IconSort::FriendCart, IconState::AddFriend, "MAP_ICON_FRIEND_CART_ADD_FRIEND", "Map_Icon_Friend"},
    {IconSort::FriendCart, IconState::AddFriendComplete, "MAP_ICON_FRIEND_CART_COMPLETE", "Map_Icon_Friend"},
    {IconSort::FriendCart, IconState::Portrait, "MAP_ICON_FRIEND_CART_PORTRAIT", DriverPortrait},
};

// An unknown driver gives an empty name, for which Show hides the picture.
std::string SpriteOfSymbol(std::string_view symbol) {
  if (symbol == TreasureBox) return PlayerRows().PlayerSettings()->TreasureBoxFileName;
  if (symbol != DriverPortrait) return std::string(symbol);
  const FriendState::FriendCart& cart = Friends().GetFriendCart();
  const auto driver = UnitRows().GetUnitUpgrade(cart.DriverUnitId, static_cast<std::uint32_t>(+cart.DriverUnitLevel));
  return driver ? driver->GetDriverResourceName() : "";
}

// Rounds down to a whole unit: 7199 seconds give "1h", 3599 give "59m" and 59 give "59s".
std::string FormatInLargestUnit(std::uint64_t seconds) {
  if (seconds >= 3600) return formatText("{0}h", seconds / 3600);
  return seconds >= 60 ? formatText("{0}m", seconds / 60) : formatText("{0}s", seconds);
}

}  // namespace

// Returns false if the resource doesn't exist. The fields have changed by then, but the widgets
// and the motion haven't.
bool UIMapIcon::Init(std::int32_t id, std::int64_t uniqueId, Sort sort, State state, std::uint64_t startUnixTime,
                     std::uint64_t completeUnixTime, Action<> clickCallback, Motion motion) {
  id_ = id;
  uniqueId_ = uniqueId;
  sort_ = sort;
  state_ = state;
  period_ = {startUnixTime, completeUnixTime};
  clickCallback_ = std::move(clickCallback);
  if (sort == Sort::Resource && !Resources().GetMapObjectResource(uniqueId)) return false;

  // Must come before FindIconStyle, which reads the result.
  isTreasureBox_ = HasTreasureBox();
  // Without a look, the widgets stay as they were.
  if (const auto look = FindIconStyle()) Show(*look);
  PlayMotion(motion);
  return true;
}

// A rare resource shows the box only if work on it began after the rarity applied. If the rarity
// applies from 500 and the current state began at 450, there is no box, even at 600. A ready
// resource hasn't been started, so the current time counts instead, and at 600 it shows the box.
bool UIMapIcon::HasTreasureBox() const {
  const auto* resource = sort_ == Sort::Resource ? Resources().GetMapObjectResource(uniqueId_) : nullptr;
  if (!resource || !resource->IsRare() || state_ >= State::Regen) return false;
  const std::uint64_t workStart = state_ == State::Ready ? Timer::GetUnixTime() : resource->GetStateStartTime();
  return workStart >= resource->GetRareApplyTime();
}

std::optional<UIMapIcon::Look> UIMapIcon::FindIconStyle() const {
  if (sort_ == Sort::Resource) {
    // The kinds start at 1, so 7 is the last valid id for the seven rows of ResourceLooks.
    if (state_ > State::Regen || id_ < 1 || id_ > std::ssize(ResourceLooks)) return std::nullopt;
    const char* stateName = StateNames[static_cast<int>(state_)];
    if (isTreasureBox_) return Look{formatText("MAP_ICON_RANDOM_BOX_{0}", stateName), SpriteOfSymbol(TreasureBox)};
    const auto& kind = ResourceLooks[id_ - 1];
    // Kind 2 in the Ready state gives "MAP_ICON_MINERAL_READY" with
    // "Map_Icon_Resource_Mineral_Action". From Complete on, the sprite has no "_Action".
    return Look{formatText("MAP_ICON_{0}_{1}", kind.Name, stateName),
                formatText("Map_Icon_Resource_{0}{1}", kind.Symbol, state_ < State::Complete ? "_Action" : "")};
  }
  const auto* row = std::ranges::find_if(
      OtherLooks, [this](const OtherLook& look) { return look.Sort == sort_ && look.State == state_; });
  if (row == std::end(OtherLooks)) return std::nullopt;
  // For a quest, id_ is the id of an NPC. If it is unknown, the name simply ends after the
  // underscore.
  const auto npc = sort_ == Sort::Quest ? DungeonRows().GetNpc(id_) : nullptr;
  return Look{row->Name + (npc ? npc->GetResourceName() : ""), SpriteOfSymbol(row->Symbol)};
}

void UIMapIcon::Show(const Look& look) {
  const bool isGathering = sort_ == Sort::Resource && state_ == State::InProgress;
  const bool isGathered = sort_ == Sort::Resource && state_ == State::Complete;
  // A quest in Regen has no picture of its own. It keeps full opacity and shows the cover and
  // gauge instead.
  const bool isAwaitingQuest = sort_ == Sort::Quest && state_ == State::Regen;

  Target->Name = Target->object().name = look.Name;  // the automated play-throughs search by the object's name
  IconCanvasGroup->setOpacity(state_ == State::Regen && !isAwaitingQuest ? 0.7f : 1);
  IconBackImage->object().setActive(sort_ != Sort::DailyQuest);
  ImageExtension::ChangeSprite(*IconBackImage, isGathered ? "Map_Icon_Collect_Complete" : "Map_Icon_Collect_Default",
                               false);
  IconImage->object().setActive(!look.Symbol.empty());
  IconImage->setColour({1, 1, 1, state_ == State::AddFriendComplete ? 0.4f : 1});
  ImageExtension::ChangeSprite(*IconImage, look.Symbol, false);

  IconCoverImage->object().setActive(isGathering || isAwaitingQuest);
  ProgressGauge->setActive(isGathering || isAwaitingQuest);
  // Starts empty. For states with a timer, onUpdate sets the real progress.
  ProgressGaugeImage->setFillAmount(0);
  RemainTimeNumText->object().setActive(isGathering);
  RegenTimeNumText->object().setActive(state_ == State::Regen);
  ShowCountdown();
}

void UIMapIcon::ShowCountdown() {
  // Remembers what the text shows, so that onUpdate formats it again only when the second changes.
  shownSeconds_ = period_.RemainingSeconds();
  if (state_ == State::Regen) RegenTimeNumText->setText(FormatInLargestUnit(shownSeconds_));
  // 125 seconds give "02 : 05". Minutes don't carry over into hours, so 3725 seconds give "62 :
  // 05".
  if (state_ == State::InProgress)
    RemainTimeNumText->setText(formatText("{0:D2} : {1:D2}", shownSeconds_ / 60, shownSeconds_ % 60));
}

// Quests in progress don't end by time. With a timer, an empty period would have 0 seconds left,
// and onUpdate would complete them at once.
bool UIMapIcon::HasTimer() const {
  return state_ == State::Regen || (state_ == State::InProgress && sort_ != Sort::Quest && sort_ != Sort::DailyQuest);
}

void UIMapIcon::onUpdate() {
  if (HasTimer()) {
    const std::uint64_t remaining = period_.RemainingSeconds();
    // The gauge moves independently of the text, which changes at most once a second.
    ProgressGaugeImage->setFillAmount(period_.Progress());
    if (remaining != shownSeconds_) ShowCountdown();
    if (remaining > 0) return;
    const State next = state_ == State::Regen ? State::Ready : State::Complete;
    // The next state has no timer, so its period is empty and this branch isn't entered again.
    // Init takes the callback by value, so it moves from a copy and not from the member it
    // assigns.
    Init(id_, uniqueId_, sort_, next, 0, 0, clickCallback_, Motion::Stop);
  } else if (state_ == State::Ready && !isTreasureBox_ && HasTreasureBox()) {
    // Set first, because FindIconStyle reads it. It also keeps this branch from running on every
    // update.
    isTreasureBox_ = true;
    if (const auto look = FindIconStyle()) Show(*look);
  }
}

void UIMapIcon::onLateUpdate() {
  ScaleWithDistance();
  // Keeps friend cart icons last among the children, above the other markers. The order is changed
  // only if another marker has been added behind the icon.
  const Object* canvas = object().parent();
  if (sort_ == Sort::FriendCart && canvas && canvas->children().back() != &object())
    object().setSiblingIndex(static_cast<int>(canvas->children().size()));
}

void UIMapIcon::OnClick() {
  const Action<> callback = clickCallback_;  // the callback may return this icon to the pool
  callback();
}

void UIMapIcon::OnHidden() {
  // The base class cancels the bounce, which would otherwise keep running on an icon in the pool.
  MapBadge::OnHidden();
  Target->Name.clear();
}

}  // namespace talvora
