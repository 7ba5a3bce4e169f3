/*
 * Draws one minimap icon and keeps it in step with the game state. Init resets the icon and draws
 * it by sort, except for monsters, which need a group and are drawn by SetMonsterIcon. The drawing
 * methods go through ShowSprite, which clears the name, the exclamation mark and the scale, so
 * those are added after it. Piggy icons poll their own resource in onUpdate, while monster icons
 * rely on the caller to pass their group to UpdateState. Both use state_ to redraw on a change
 * rather than every frame.
 */
#include "client/ui/home/world/minimap/UIMinimapIcon.hpp"

#include <algorithm>
#include <cmath>

#include "client/foundation/helpers/ImageExtension.hpp"
#include "client/foundation/time/Timer.hpp"
#include "client/masterdata/tables/DungeonTables.hpp"
#include "client/masterdata/tables/MonsterTables.hpp"
#include "client/state/map/BattlefieldState.hpp"
#include "client/state/map/ResourceState.hpp"
#include "client/state/quests/QuestState.hpp"
#include "engine/ui/RectTransform.hpp"

namespace talvora {
namespace {

using GroupState = BattlefieldState::MapObjectMonsterGroup::State;
using ResourceStage = ResourceState::MapObjectResource::State;

}  // namespace

void UIMinimapIcon::Init(Sort sort, std::int64_t uniqueId, Vec3 position, Action<Vec3> clickCallback) {
  sort_ = sort;
  state_ = State::Normal;
  uniqueId_ = uniqueId;
  position_ = position;
  clickCallback_ = std::move(clickCallback);
  PlaceName(false);
  // Tests the member, because the parameter has just been moved from.
  IconImage->setTouchable(static_cast<bool>(clickCallback_));
  // Clears the pulse, scale, name and exclamation mark that an earlier use of this pooled icon may
  // have left.
  ShowSprite("", false);
  switch (sort) {
    case Sort::Warp:
      return ShowSprite("Minimap_Icon_Warp", false);
    case Sort::Monster:
      // Stays hidden until SetMonsterIcon shows the image again through ShowSprite.
      return IconImage->object().setActive(false);
    case Sort::Piggy:
      return SetPiggyIcon();
    case Sort::Npc:
      return SetNpcIcon();
    case Sort::Quest:
      return rectOf(IconImage->object())->setSize(Vec2(32));
    case Sort::Cart:
      return ShowSprite("Minimap_Icon_Cart", false);
    case Sort::CartDestination:
      return ShowSprite("Minimap_Icon_Cart_Destination", false);
    case Sort::FriendCart:
      return ShowSprite("Minimap_Icon_Friend_Cart", false);
  }
}

// Shows the sprite, and hides the name and the exclamation mark.
void UIMinimapIcon::ShowSprite(const std::string& sprite, bool pulses) {
  applySizeChange_ = pulses;
  IconImage->object().setActive(true);
  IconImage->object().setLocalScale(Vec3(1));
  ImageExtension::ChangeSprite(*IconImage, sprite, true);
  IconExclamation->setActive(false);
  NameText->object().setActive(false);
}

void UIMinimapIcon::ShowName(const std::string& name, Colour colour) {
  NameText->object().setActive(true);
  NameText->setText(name);
  NameText->setColour(colour);
}

void UIMinimapIcon::PlaceName(bool isAbove) {
  RectTransform& label = *rectOf(NameText->object());
  // The absolute value makes repeated calls harmless: an offset of -20 becomes 20 above and -20
  // below, whichever side the name was on before.
  const float distance = std::abs(label.anchoredPosition().y);
  label.setAnchoredPosition(Vec2(0, isAbove ? distance : -distance));
}

// Treats both names as boxes around their middles, which overlap if they do so on both axes. The
// positions are local, so both icons need the same parent. A hidden name overlaps nothing, and an
// icon never overlaps itself.
bool UIMinimapIcon::OverlapsNameOf(const UIMinimapIcon& other) const {
  if (&other == this || !NameText->object().isActiveSelf() || !other.NameText->object().isActiveSelf()) return false;
  const auto middle = [](const UIMinimapIcon& icon) {
    return Vec2(icon.object().localPosition() + icon.NameText->object().localPosition());
  };
  const Vec2 apart = glm::abs(middle(*this) - middle(other));
  constexpr Vec2 Letters{1, 0.8f};  // letters don't fill the whole line height
  // Doubling the distance avoids halving both sizes. Names 60 and 40 wide whose middles are 45
  // apart overlap horizontally, as 90 < 100.
  return glm::all(glm::lessThan(apart * 2.0f, (NameText->preferredSize() + other.NameText->preferredSize()) * Letters));
}

void UIMinimapIcon::AvoidNameOverlap(const std::vector<UIMinimapIcon*>& icons) {
  const auto isOverAny = [&] { return std::ranges::any_of(icons, [&](auto* icon) { return OverlapsNameOf(*icon); }); };
  if (!isOverAny()) return;
  PlaceName(true);
  // Above is no better, so the name goes back below and the drawing order stays unchanged.
  if (isOverAny()) return PlaceName(false);
  object().setSiblingIndex(static_cast<int>(icons.size()));  // in front of neighbouring icons
}

void UIMinimapIcon::ShowExclamation(Vec2 position) {
  IconExclamation->setActive(true);
  IconExclamation->setLocalPosition(Vec3(position, 0));
}

void UIMinimapIcon::SetNpcIcon() {
  const auto id = static_cast<std::int32_t>(uniqueId_);
  ShowSprite("Minimap_Icon_Npc", false);
  const auto quest = Quests().GetNPCQuest(id);
  // Marks a quest that isn't active yet and whose start time has been reached.
  if (quest && !quest->Active() && quest->ValidAfter() <= Timer::Now()) ShowExclamation({10, 25});
  if (const auto npc = DungeonRows().GetNpc(id)) ShowName(npc->GetName(), {0, 1, 0.66f, 1});
}

void UIMinimapIcon::SetPiggyIcon() {
  const auto* resource = Resources().GetMapObjectResource(uniqueId_);
  if (!resource) return;
  const bool isComplete = resource->GetState() == ResourceStage::Complete;
  // In any other stage the icon and state_ stay as they were.
  if (!isComplete && resource->GetState() != ResourceStage::Collect) return;
  state_ = isComplete ? State::Complete : State::InProgress;
  ShowSprite(isComplete ? "Minimap_Icon_Piggy_Complete" : "Minimap_Icon_Piggy_InProgress", isComplete);
}

void UIMinimapIcon::SetMonsterIcon(const IWorldMap::MonsterGroup& group) {
  const auto* record = Battlefield().GetMapObjectMonsterGroup(uniqueId_);
  const auto row = record ? record->MasterDataMonsterGroup() : nullptr;
  // Without a record or table row, or during DungeonRegen, the icon keeps its present look and
  // state.
  if (!row || record->GetState() == GroupState::DungeonRegen) return;
  if (record->GetState() == GroupState::Regen) {
    state_ = State::Regen;
    // Called for its clearing of the name, mark and pulse. It also activates the image, so hiding
    // must come after it.
    ShowSprite("", false);
    return IconImage->object().setActive(false);
  }
  // Tested before the unit count, so a finished battle shows its reward even while units are still
  // there.
  if (record->GetState() == GroupState::BattleComplete) {
    state_ = State::Complete;
    return ShowSprite("Minimap_Icon_Monster_Reward", true);
  }
  if (group.UnitCount > 0) {
    state_ = State::InProgress;
    // Passing the current flag leaves the pulse as it was, so a boss icon that pulsed goes on
    // pulsing.
    return ShowSprite("Minimap_Icon_Monster_Battle", applySizeChange_);
  }

  state_ = State::Normal;
  using enum MonsterTables::MonsterGroup::Sort;
  if (row->GetSort() != MapFinalBoss && row->GetSort() != MapMiddleBoss) {
    ShowSprite("Minimap_Icon_Monster_Normal", false);
    return ShowName(row->GetName(), {1, 1, 1, 1});
  }
  const bool isFinal = row->GetSort() == MapFinalBoss;
  ShowSprite(isFinal ? "Minimap_Icon_Monster_FinalBoss" : "Minimap_Icon_Monster_MiddleBoss", true);
  ShowExclamation({0, 25});
  ShowName(row->GetName(), isFinal ? Colour{1, 0, 0, 1} : Colour{1, 0.7f, 0.3f, 1});
}

void UIMinimapIcon::UpdateState(const IWorldMap::MonsterGroup& group) {
  const auto* record = Battlefield().GetMapObjectMonsterGroup(uniqueId_);
  if (!record) return;
  // Only a hidden icon whose group is idle again counts as back. SetMonsterIcon then moves state_
  // on from Regen, which ends this condition.
  const bool isBack = state_ == State::Regen && record->GetState() == GroupState::Idle;
  const bool isOver =
      state_ == State::InProgress && (group.UnitCount == 0 || record->GetState() == GroupState::BattleComplete);
  if (isBack || isOver) SetMonsterIcon(group);
}

void UIMinimapIcon::SetPulseScale(float iconScale) {
  // Icons that don't pulse keep the scale of 1 set by ShowSprite, so the caller can pass the same
  // scale to every icon.
  if (applySizeChange_) IconImage->object().setLocalScale({iconScale, iconScale, 1});
}

void UIMinimapIcon::onUpdate() {
  if (sort_ != Sort::Piggy || state_ != State::InProgress) return;
  const auto* resource = Resources().GetMapObjectResource(uniqueId_);
  // SetPiggyIcon sets state_ to Complete, so the check above stops further redraws. If the
  // resource is gone, the icon stays as it is.
  if (resource && resource->GetState() == ResourceStage::Complete) SetPiggyIcon();
}

}  // namespace talvora
