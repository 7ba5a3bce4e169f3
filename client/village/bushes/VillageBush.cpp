/*
 * Handles a bush in the player's village from the first tap to its clearing. A tap either selects
 * the bush, which makes it blink and opens the prompt with the price, or explains what has to come
 * first. Confirming the prompt leads through a check to the Unlock routine, which plays the blast
 * while the action runs and then updates the grid, the boxes and the rewards. BushKeeper holds the
 * selected bush and the one being cleared, so that other objects can see them.
 */
#include "client/village/bushes/VillageBush.hpp"

#include <cmath>

#include "client/actions/Costs.hpp"
#include "client/actions/village/Bushes.hpp"
#include "client/foundation/assets/AssetManager.hpp"
#include "client/foundation/components/SpawnObject.hpp"
#include "client/foundation/pools/InstanceUtils.hpp"
#include "client/foundation/sound/SoundClip.hpp"
#include "client/foundation/sound/SoundManager.hpp"
#include "client/foundation/text/TextManager.hpp"
#include "client/foundation/time/Scheduler.hpp"
#include "client/telemetry/milestones/EventReceiver.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "client/ui/framework/popups/Popups.hpp"
#include "client/ui/home/overlays/UIBushInfo.hpp"
#include "client/ui/home/overlays/UIUnlockBush.hpp"
#include "client/ui/scenes/RewardFlights.hpp"
#include "client/ui/scenes/ways/Shortages.hpp"
#include "client/village/bushes/BushKeeper.hpp"
#include "client/village/map/Map.hpp"
#include "engine/base/Format.hpp"
#include "engine/visual/renderers/Renderer.hpp"

namespace talvora {
namespace {

constexpr const char* BlastPath = "Character/Bird/Bush_Blast";
constexpr float BlinkSeconds = 0.7f, BlinkGlow = 1.5f;

// Returns the cells where a creature appears when its bush is cleared. The boxes that the bush leaves behind must be
// placed elsewhere.
std::vector<GridPoint> CellsReservedForCreature(const Village::Ground& grid) {
  // Rows 33 to 35 and columns 67 to 69 give nine cells, converted from array indices to the points
  // that buildings use.
  std::vector<GridPoint> cells;
  for (int row = 33; row <= 35; ++row)
    for (int column = 67; column <= 69; ++column) cells.push_back(grid.ArrayToBuildingPoint({column, row}));
  return cells;
}

}  // namespace

// A bush without a mesh child has no renderer. It can still be selected and cleared, but it
// doesn't blink.
void VillageBush::onCreated() {
  VillageObject::onCreated();
  if (const Object* mesh = object().child("Mesh")) renderer_ = mesh->get<Renderer>();
}

// Also runs when Unlock hides the bush, so neither the tint nor the floating text outlasts it.
void VillageBush::onDisabled() {
  Deselect();
  text_.Destroy();
}

void VillageBush::Init(RowPtr<VillageTables::Bush> row) {
  ObjectType = Type::Bush;
  MasterDataBush = std::move(row);
  isProcessUnlock_ = false;
}

void VillageBush::OnClick(Vec2 position) {
  VillageObject::OnClick(position);
  SpawnEffect(position);
}

void VillageBush::SpawnEffect(Vec2 position) const {
  Village::Map& map = Village::Map::Instance();
  const GridPoint cell = Village::Ground::ScreenToGridPoint(position);
  const VillageObject* hit = map.GetVillageObject(position, true);
  // The effect appears only if the tap falls on a cell of the grid and the object found there is a
  // bush.
  if (!map.Grid().GetCell(cell.X, cell.Z) || !hit || hit->ObjectType != Type::Bush) return;
  InstanceUtils::SpawnParticle("Effect/Village/fx_Bush_click", &map.object(),
                               map.Grid().GetCellPosition(cell) + Vec3(0, 10, 0), true);
  SoundManager::Instance().PlayOnce(SoundClip::EffectMyvilBushReaction);
}

void VillageBush::OnClickMyVillage(Vec2 position) {
  using UnlockResult = VillageTables::Bush::UnlockResult;
  // Ignores taps while the bush is being cleared.
  if (isProcessUnlock_) return;
  const UnlockResult result = MasterDataBush->CheckUnlock();
  if (result == UnlockResult::None) return Select();
  Village::BushKeeper& keeper = Village::BushKeeper::Instance();
  keeper.SelectBush = this;
  keeper.HideUiUnlockBush();
  result == UnlockResult::Before ? PromptForPreviousBush()
                                 : ShowRequiredLevel(Village::Ground::ScreenToTerrainPoint(position));
}

// The other bush is looked up only when the player answers. Confirming selects it, which opens its
// own prompt, and moves the camera there.
void VillageBush::PromptForPreviousBush() {
  const auto goThere = [this](Popups::ButtonResult answer) {
    VillageBush* next = Village::BushKeeper::Find(MasterDataBush->GetUnlockBefore());
    if (answer != Popups::ButtonResult::Confirm || !next) return;
    next->Select();
    Village::Map::Instance().SetLookAtPosition(next->object().position(), true, {});
  };
  Popups::ShowCommonPopup(Popups::ButtonType::ConfirmCancel, TextOf("VILLAGE_BUSH_UNLOCK_MESSAGE_BEFORE_CONFIRM"),
                          {this, goThere});
}

// Shows the message at the tapped position, because the centre of a large bush may be off the screen.
void VillageBush::ShowRequiredLevel(Vec3 place) {
  if (!MasterDataBush->PopupText.empty()) {
    UIBushInfo::Open(UIShow::AsPopup()).Init(UniqueId());
    Village::Map::Instance().SetLookAtPosition(object().localPosition() + Vec3(20, 0, 20), true, {});
  }
  // The text is placed relative to the bush. A tap at x = 120 on a bush at x = 100 gives an offset
  // of 20, and a call with the bush's own position gives none.
  text_.Show(formatText(TextOf("MYVILLAGE_BUSH_UNLOCK_LEVEL"), MasterDataBush->BushUnlockLevel), object(),
             place - object().position());
}

void VillageBush::Select() {
  // This bush is stored first and the previous one is deselected afterwards. Selecting the same
  // bush twice leaves its blinking alone.
  const Ref<VillageBush> before = std::exchange(Village::BushKeeper::Instance().SelectBush, this);
  if (before && before.get() != this) before->Deselect();
  UIUnlockBush::Open().Init("MYVILLAGE_BUSH_UNLOCK_MESSAGE", MasterDataBush->BushUnlockResources,
                            MasterDataBush->BushUnlockPrice, UniqueId(), {this, &VillageBush::OnClickUnlock},
                            {this, &VillageBush::Deselect});
  // A blink that is already running goes on, so the glow doesn't jump back to its start.
  if (!blinking_.running()) blinking_ = start(*this, Blink());
}

void VillageBush::Deselect() {
  // The routine is stopped before the tint is cleared, because otherwise it would tint the mesh
  // again in the next frame.
  blinking_.stop();
  if (renderer_) renderer_->clearTint();
}

Routine VillageBush::Blink() {
  for (float time = 0; renderer_; time += world().time().delta) {
    // Rises and falls evenly between 0 and 1. At 0 s the light is 1, at 0.35 s it is 1.25, at 0.7
    // s it peaks at 1.5, and at 1.4 s it is back at 1.
    const float glow = 1 - std::abs(std::fmod(time / BlinkSeconds, 2.0f) - 1);
    const float light = std::lerp(1.0f, BlinkGlow, glow);
    renderer_->setTint({light, light, light, 1});
    co_await nextFrame();
  }
}

void VillageBush::OnClickUnlock() {
  // The blinking ends whether or not the bush can be cleared.
  Deselect();
  if (isProcessUnlock_) return;
  const Verdict verdict = Actions::CanClearBush(UniqueId());
  if (verdict)
    start(*this, Unlock());
  else if (verdict.Why == Verdict::Reason::PlayerLevel)
    ShowRequiredLevel(object().position());
  else
    Shortages::Instance().Tell(verdict);
}

// Checks only that there is room for the rewards and skips the other conditions. True means that
// clearing has started, not that it has succeeded.
bool VillageBush::CheatUnlock() {
  const Verdict room = Actions::HasRoomFor(MasterDataBush->RewardItems);
  if (room)
    start(*this, Unlock());
  else
    Shortages::Instance().Tell(room);
  return static_cast<bool>(room);
}

// Clears the bush without checking any conditions, so callers must do that first. The flag and
// UnlockBush are set before the first wait, which keeps a second tap from starting the routine
// again.
Routine VillageBush::Unlock() {
  Village::Map& map = Village::Map::Instance();
  Village::BushKeeper& keeper = Village::BushKeeper::Instance();
  const Vec3 place = object().position();
  const Ref<SpawnObject> creature = object().get<SpawnObject>();
  isProcessUnlock_ = true;
  keeper.UnlockBush = this;
  auto blocked = UIManager::Instance().BlockTouches();
  map.SetLookAtPosition(place, true, {});

  // The action starts before the blast, so that its reply can arrive while the animation plays.
  // The cells for the creature are reserved only if this bush has one.
  const auto reply = Actions::ClearBushUnchecked(
      UniqueId(), creature ? CellsReservedForCreature(map.Grid()) : std::vector<GridPoint>());
  const Ref<Object> blast =
      AssetManager::Instance().Instantiate(BlastPath, &map.object(), place, fromEuler({0, 180, 0}), false);
  const Future<> hasBlasted = Village::WaitForStateEnd(blast ? blast->getInChildren<Animator>() : nullptr);
  co_await hasBlasted;
  // The sign appears only if the blast has ended and the reply is still on its way.
  auto waitSign = reply.running() ? UIManager::Instance().ShowWaitSign() : nullptr;
  const auto cleared = co_await reply;
  waitSign.reset();
  blocked.reset();
  keeper.UnlockBush = {};
  // The blast stays for another 0.6 seconds, whether the action succeeded or not.
  Scheduler::CallWaitForSeconds(0.6f, {blast, [blast] { blast->destroy(); }});
  if (!cleared) {
    // The bush stays in place and can be tapped again. After a success the flag remains set until
    // Init.
    isProcessUnlock_ = false;
    co_return;
  }

  EventReceiver::Instance().OnCompleteFirstBushUnlock();
  // The bush gives up its cells before the boxes are marked in the same grid.
  map.Grid().RemoveBush(UniqueId());
  for (const std::int32_t box : cleared->Boxes) Village::BushKeeper::CreateObjectBushItemBox(box);
  RewardFlights::Instance().FlyFromWorld(cleared->Gained, place);
  InstanceUtils::SpawnParticle("Effect/Village/fx_Bush_leaves", &map.object(), place, true);
  if (creature) creature->SpawnObjectPath();
  // The object is hidden and not destroyed, because CreateObjects shows all the bushes again
  // before it hides the cleared ones. This is the last step, since hiding also triggers
  // onDisabled.
  object().setActive(false);
}

}  // namespace talvora
