/*
 * Keeps the card of a map or the village current. Init loads the map's row and sets up the
 * resource slots. From then on, onUpdate works out whether the card is locked, has a cart on a
 * trip or can be tapped, and refreshes the slots in use. The slots and the trip panel remember
 * what they last displayed, and rewrite texts and pictures only when that changes.
 */
#include "client/ui/home/world/select/UIMapWorldElement.hpp"

#include <algorithm>
#include <cmath>
#include <glm/trigonometric.hpp>

#include "client/foundation/helpers/ImageExtension.hpp"
#include "client/foundation/time/Timer.hpp"
#include "client/masterdata/tables/CartTables.hpp"
#include "client/masterdata/tables/MapTables.hpp"
#include "client/masterdata/tables/PiggyTables.hpp"
#include "client/state/map/CartState.hpp"
#include "client/state/map/MapState.hpp"
#include "client/state/map/ResourceState.hpp"
#include "client/state/rules/checks/Carts.hpp"
#include "client/state/rules/checks/Map.hpp"
#include "client/ui/home/world/ResourceSprites.hpp"

namespace talvora {
namespace {

// A full pulse takes 360 / 180 = 2 seconds, and the scale moves between 0.9 and 1.1.
constexpr float SlotPulseDegreesPerSecond = 180, SlotPulseDepth = 0.1f;

}  // namespace

void UIMapResourceSlot::Init(MapResourceSort sort) {
  sort_ = sort;
  // An empty value differs from any counts, so the next Refresh fills in everything, even if all
  // counts are 0.
  shown_.reset();
  pulseDegrees_ = 0;
  ImageExtension::ChangeSprite(*ResourceIcon, ResourceSpriteOf(sort), false);
  for (Object* part : {Dim.get(), Piggy.get(), &ResourceCount->object()}) part->setActive(false);
}

UIMapResourceSlot::Counts UIMapResourceSlot::Count(std::int32_t mapId) const {
  using State = ResourceState::MapObjectResource::State;
  Counts counts;
  // Starts with every place the layout has for this resource. Each record that isn't Ready then
  // takes one away: 8 places with 2 such records leave 6. A place without a record counts as free.
  if (const auto layout = MapRows().GetMapObjectComposition(mapId))
    counts.Free = static_cast<std::int32_t>(layout->GetResourceUniqudIdHashSet(sort_).Size());
  if (auto* records = Resources().GetMapResourceInfoManager().GetMapResources(mapId, sort_)) {
    for (auto& [id, record] : *records) {
      // Brings the status up to the present time, so it has to come before the status is read.
      record.UpdateState(Timer::GetUnixTime());
      // The floor of 0 matters when there are more such records than places, or no layout at all.
      if (record.Status != State::Ready) counts.Free = std::max(0, counts.Free - 1);
      if (record.Status == State::Complete) counts.HasFinished = true;
    }
  }
  const auto resource = MapRows().GetMapObjectResource(mapId, sort_);
  // Workers are counted by kind of piggy, which is found through the resource's item group. If
  // either row is missing, the count stays 0.
  if (const auto piggy = resource ? PiggyRows().GetPiggyByItemGroupId(resource->GetItemGroupId()) : nullptr)
    counts.Working = Resources().GetMapPiggyInfoManager().GetMapWorkingPiggyCount(mapId, piggy->Id);
  return counts;
}

void UIMapResourceSlot::Refresh(std::int32_t mapId) {
  const Counts counts = Count(mapId);
  // The angle wraps at 360, for example from 350 plus 15 to 5, so it doesn't grow and lose
  // precision.
  if (counts.HasFinished)
    pulseDegrees_ = std::fmod(pulseDegrees_ + world().time().delta * SlotPulseDegreesPerSecond, 360.0f);
  const float scale = counts.HasFinished ? 1 + SlotPulseDepth * std::cos(glm::radians(pulseDegrees_)) : 1;
  if (scale != PiggyIcon->object().localScale().x) PiggyIcon->object().setLocalScale({scale, scale, 1});
  // The pulse above has to move on with each call, so this return comes after it. What follows
  // depends on the counts alone.
  if (std::exchange(shown_, counts) == counts) return;

  ResourceCount->object().setActive(true);
  ResourceCount->setText(std::to_string(counts.Free));
  Dim->setActive(counts.Free == 0);
  Piggy->setActive(counts.Working > 0);
  PiggyCount->setText(std::to_string(counts.Working));
  ImageExtension::ChangeSprite(*PiggyIcon, PiggySpriteOf(sort_, counts.HasFinished), false);
}

void UIMapWorldElement::Init(std::int32_t mapId) {
  mapId_ = mapId;
  row_ = MapRows().GetMap(mapId);
  if (!row_) return object().setActive(false);
  // 0 also makes the next trip shown load its cart's picture again.
  shownSeconds_ = 0;
  TextName->setText(row_->GetName());
  ImageExtension::ChangeSprite(*ImageBG, "WorldPortal_Map_" + row_->GetResourceName(), false);
  CurrentMapMark->setActive(mapId == Maps().GetCurrentMapId());
  TextLockDescription->Refresh({row_->GetOpenLevel()});
  const bool isHome = mapId == MapRows().GetMapMyVillageId();
  for (int slot = 0; slot < std::ssize(Slots); ++slot) {
    // The village shows no resources, and slots beyond the map's number of resources are hidden.
    const bool isUsed = !isHome && slot < row_->GetAvailableResourceCount();
    Slots[slot]->object().setActive(isUsed);
    if (isUsed) Slots[slot]->Init(row_->GetAvailableResource(slot));
  }
  onUpdate();
}

void UIMapWorldElement::SetListIndex(int index) {
  MapEventActionTarget->Name = "UIMapSelectElement" + (index > 0 ? std::to_string(index) : "");
}

bool UIMapWorldElement::IsLocked() const {
  // A town never counts as locked. This reads row_, so callers have to make sure it is set.
  return row_->GetSort() != MapRow::Sort::Town && !Actions::CanEnterMap(mapId_);
}

void UIMapWorldElement::onUpdate() {
  if (!row_) return;
  const bool isLocked = IsLocked(), isOnTrip = !isLocked && RefreshAutoPlayInfo();
  LockPanel->setActive(isLocked);
  MapAutoPlayPanel->setActive(isOnTrip);
  ButtonClick->setInteractable(!isLocked && !isOnTrip && !CurrentMapMark->isActiveSelf(),
                               isLocked   ? "the map is locked"
                               : isOnTrip ? "a cart is on a trip there"
                                          : "the player is there");
  for (const Ref<UIMapResourceSlot>& slot : Slots) {
    // On a locked map the slots keep the bare picture from Init, without counts.
    if (!isLocked && slot->object().isActiveSelf()) slot->Refresh(mapId_);
  }
}

bool UIMapWorldElement::RefreshAutoPlayInfo() {
  const CartState::Cart* cart = Carts().GetCartAtMap(mapId_);
  const std::int64_t now = Timer::Now();
  const bool isAway = cart && cart->Status() == CartState::Cart::CartStatus::AutoPlay;
  // A trip whose time has run out gives 0 and is treated as no trip.
  const std::int64_t seconds = isAway ? std::max<std::int64_t>(0, cart->GetAutoPlayRemainTime(now)) : 0;
  const std::int64_t before = std::exchange(shownSeconds_, seconds);
  // Past this line seconds is above 0, which means that cart isn't null.
  if (seconds == 0 || seconds == before) return seconds > 0;

  // The picture is loaded only when a trip first appears; later updates change just the time, the
  // button and the price.
  if (const auto row = before == 0 ? CartRows().GetCart(cart->CartMasterId) : nullptr)
    ImageExtension::ChangeSprite(*MapAutoPlayCartImage, row->CartFileName, false);
  MapAutoPlayRemainTimeNumText->setText(RemainTimeText(seconds));
  MapAutoPlayButton->setActive(Actions::CanEndTripsEarlyOn(mapId_));
  MapAutoPlayGemText->setText(formatNumber(cart->GetAutoplayCompleteImmediatelyPrice(now), "#,0"));
  return true;
}

}  // namespace talvora
