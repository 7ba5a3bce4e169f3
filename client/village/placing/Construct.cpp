/*
 * Carries one building at a time through placing or moving: a finger or button event changes the
 * building's record, UpdatePlacement redraws from that record, and an Actions call decides whether
 * the result stands. currentState_ and selected_ are shared by all steps. SetIdle ends each
 * session and clears both, so whatever still needs the building must run before it. Roads and
 * walls don't stop after one tile: LinkBuilding prepares the next one and stays in Construction.
 * Finishing, unlocking and upgrading work on existing buildings.
 */
#include "client/village/placing/Construct.hpp"

#include "client/foundation/GameLayers.hpp"
#include "client/foundation/helpers/ObjectExtension.hpp"
#include "client/foundation/sound/SoundClip.hpp"
#include "client/foundation/sound/SoundManager.hpp"
#include "client/masterdata/tables/BuildingTables.hpp"
#include "client/state/GameState.hpp"
#include "client/telemetry/milestones/EventReceiver.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "client/ui/home/overlays/UIBuildTime.hpp"
#include "client/ui/scenes/RewardFlights.hpp"
#include "client/ui/scenes/ways/Shortages.hpp"
#include "client/village/input/CameraController.hpp"
#include "client/village/input/MyVillageInput.hpp"
#include "client/village/map/Map.hpp"
#include "client/village/map/Overlays.hpp"
#include "engine/physics/Collider.hpp"
#include "engine/physics/Physics.hpp"

namespace talvora::Village {
namespace {

constexpr Vec3 RewardOffset{0, 8, 0}, BelowBuilding{0, -18, 0};

void FlyRewards(const Gains& gains, const BuildingState::Building& from) {
  const Vec3 position = Map::Instance().Grid().GetBuildingCenterPosition(from.GetFootprint());
  RewardFlights::Instance().FlyFromWorld(gains, position + RewardOffset);
}

// The comparisons count as 0 or 1, so Right of (4, 7) is (5, 7) and Down is (4, 6). None would
// give the building's own cell.
GridPoint NeighbourCellOf(const BuildingState::Building& building, TVDirection way) {
  return {building.X + (way == TVDirection::Right) - (way == TVDirection::Left),
          building.Y + (way == TVDirection::Up) - (way == TVDirection::Down)};
}

}  // namespace

// Needs a selected building, because Record() dereferences selected_.
bool Construct::AreCellsFree() const { return Map::Instance().Grid().IsBuildingBuild(Record()); }

bool Construct::IsOnSelectedBuilding(Vec2 screenPoint) const {
  if (!selected_) return false;
  // The cell test comes first. It misses touches on parts of the model that cover other cells on
  // the screen, which the ray test then catches.
  if (selected_->IsContains(Ground::ScreenToGridPoint(screenPoint))) return true;
  // The building is drawn in front of everything else, so ignore objects that cover it.
  return std::ranges::any_of(
      world().service<Physics>().raycastAll(Camera::main(world())->ray(screenPoint)),
      [this](const RayHit& hit) { return hit.collider->object().isChildOf(selected_->object()); });
}

void Construct::SetIdle() {
  // In these two states the building has no place on the map, so its object is handed back. This
  // must happen before selected_ is cleared.
  if (selected_ && (Record().Status == Building::State::Inventory || Record().Status == Building::State::Prepare))
    Map::Instance().ReturnBuilding(*selected_);
  selected_ = nullptr;
  currentState_ = State::Idle;
  isStartMove_ = false;
  grip_ = Vec3(0);
  edgeMove_ = Vec2(0);
  linkPrevPosition_.reset();
  Grid->Clear();
  UIManager::Instance().DeactivateUI<UIBuildButtons>();
}

// Restores the building's old position if the scene ends during a move.
void Construct::onDisabled() {
  if (currentState_ == State::Move && selected_) movedFrom_.ApplyTo(Record());
}

void Construct::StartConstruct(std::int32_t masterId) {
  const std::vector<Finger>& fingers = Gestures::current().fingers();
  if (fingers.size() != 1 || !Game().IsMyVillage()) return;
  // Ends the current session first: a moved building returns to its old spot, and an unplaced one
  // is handed back. The checks above come earlier, so a refused call leaves that session alone.
  Cancel();
  const GridPoint corner = Ground::ScreenToGridPointBuilding(fingers[0].position, masterId, Building::Rotate::Rotate0);
  if (!CreateBuildingPrepare(masterId, corner)) return;
  currentState_ = State::Construction;
  isStartMove_ = true;
  Map::Instance().Input->SetBuildingFinger(fingers[0]);
  const BuildingType type = selected_->Master().Type;
  if (type == BuildingType::Parkinglot && Buildings().GetBuildingCountWithBuildingType(type) == 1)
    EventReceiver::Instance().OnSecondParkinglotBuild();
}

bool Construct::CreateBuildingPrepare(std::int32_t masterId, GridPoint corner) {
  auto record =
      Buildings().CreateBuilding(masterId, 1, Building::State::Prepare, Building::Rotate::Rotate0, corner.X, corner.Z);
  selected_ = record ? Map::Instance().CreateVillageBuilding(std::move(record)) : nullptr;
  // Both a refused record and a missing object end up here. SetIdle then also ends a running chain
  // of road or wall tiles.
  if (!selected_) {
    SetIdle();
    return false;
  }
  selected_->object().setLayerRecursively(GameLayers::Fx);  // draws the building in front of everything
  UpdatePlacement();
  return true;
}

// Takes cells, height, colour and grid from the record, so callers must change the record before
// calling this.
void Construct::UpdatePlacement() const {
  const Ground& ground = Map::Instance().Grid();
  const float height = ground.GetTerrainHeight(selected_->GetFootprint());
  selected_->UpdatePosition();
  SetPositionY(selected_->object(), height);
  selected_->SetColor(AreCellsFree() ? Colour{} : ColorNotBuild);
  Grid->UpdatePosition(ground, selected_->GetFootprint(), height);
}

void Construct::ShowButtons(bool canConfirm, bool canCancel) {
  UIManager::Instance().DeactivateUI<UIBuildTime>();  // it would cover the buttons
  UIBuildButtons& buttons = UIBuildButtons::Open();
  buttons.Init(selected_->object(), BelowBuilding, {this, &Construct::OnBuildButtonsClick});
  buttons.ButtonOk->setActive(canConfirm);
  buttons.ButtonCancel->setActive(canCancel);
  buttons.ButtonRotate->setActive(selected_->Master().IsRotation);
  buttons.ButtonInventory->setActive(currentState_ == State::Move && Actions::CanMoveToInventory(Record()));
}

void Construct::OnBuildButtonsClick(UIBuildButtons::ActionType action) {
  using Type = UIBuildButtons::ActionType;
  // The touch that pressed the button can also arrive at OnFingerTap, which would cancel a
  // construction or confirm a move. The flag makes it ignore that tap.
  isSkipOnFingerTap_ = true;
  if (action == Type::Ok) Confirm();
  if (action == Type::Cancel) Cancel();
  if (action == Type::Rotate) RotateBuilding();
  if (action == Type::Inventory) SaveInventory();
}

void Construct::Confirm() {
  if (currentState_ == State::Construction) return ConstructDone();
  if (currentState_ != State::Move) return;
  if (!Shortages::Instance().Tell(Actions::ConfirmMove(Record(), movedFrom_)))
    SoundManager::Instance().PlayOnce(SoundClip::EffectUiBuildInstall);
  // Runs even if the move was refused, because the building was taken off the map when the move
  // began and must be put back.
  EndMove();
}

void Construct::Cancel() {
  if (currentState_ != State::Move) return SetIdle();
  // The record must hold the old spot again before EndMove puts the building back on the map.
  movedFrom_.ApplyTo(Record());
  EndMove();
}

// Reverses what OnBuildingHeldDownComplete did at the start of a move. SetIdle comes last because
// the other steps need selected_.
void Construct::EndMove() {
  Map& map = Map::Instance();
  map.PlaceBuilding(*selected_);
  selected_->UpdateRotate();
  selected_->SetColor({});
  selected_->SetMoveEnd();
  map.RefreshBuildings(selected_->Master().Type);
  SetIdle();
}

void Construct::RotateBuilding() {
  if (currentState_ == State::Idle) return;
  Record().RotateBuilding();
  selected_->UpdateRotate();
  UpdatePlacement();
  // Offers one choice: confirm if the turned building fits, cancel if it doesn't.
  ShowButtons(AreCellsFree(), !AreCellsFree());
}

void Construct::SaveInventory() {
  // If storing is refused, the message is shown and the move goes on.
  if (currentState_ == State::Move && !Shortages::Instance().Tell(Actions::MoveToInventory(Record()))) SetIdle();
}

void Construct::ConstructDone() {
  const ActionResult done = Actions::Place(selected_->GameDataBuilding);
  // Keeps the session open with only the cancel button, so the player can still drag the building
  // to other cells.
  if (done.Why == Verdict::Reason::CellsTaken) return ShowButtons(false, true);
  if (!done) {
    Shortages::Instance().Tell(done);
    return SetIdle();
  }
  Map& map = Map::Instance();
  // Undoes the layer set in CreateBuildingPrepare, so that the placed building is no longer drawn
  // in front of everything.
  selected_->object().setLayerRecursively(Layers::Default);
  selected_->SetColor({});
  map.PlaceBuilding(*selected_);
  map.RefreshBuildings(selected_->Master().Type);
  if (Record().Status == Building::State::Normal)
    SoundManager::Instance().PlayOnce(SoundClip::EffectUiBuildInstall);
  else
    Overlays::ShowUiBuildTime(*selected_);
  FlyRewards(done.Gained, Record());
  selected_->Master().IsDecoLink() ? LinkBuilding() : SetIdle();
}

void Construct::LinkBuilding() {
  const Building& laid = Record();
  const TVDirection direction = FindLinkDir();
  const bool mayLayMore = !laid.MasterDataBuilding()->IsBuildLimit() && Actions::CanGetBuilding(laid.BuildingId);
  if (direction == TVDirection::None || !mayLayMore) return SetIdle();
  // False for the first tile of a chain, so the camera only follows from the second tile on.
  const bool isUnderWay = std::exchange(linkPrevPosition_, GridPoint{laid.X, laid.Y}).has_value();
  // Read this before CreateBuildingPrepare, which replaces selected_ with the new tile.
  const Vec3 from = selected_->object().position();
  isStartMove_ = false;
  if (!CreateBuildingPrepare(laid.BuildingId, NeighbourCellOf(laid, direction))) return;
  // Move the camera by one tile, so that the confirm button stays under the player's finger.
  CameraController& view = *Map::Instance().MapCamera;
  if (isUnderWay) view.SetLookAtPosition(view.LookAt + selected_->object().position() - from, false);
  ShowButtons(AreCellsFree(), true);
}

// Returns the direction for the next tile of a road or wall. Prefers the direction of the last tile.
TVDirection Construct::FindLinkDir() const {
  using enum TVDirection;
  const Building& laid = Record();
  TVDirection onward = Right;
  if (linkPrevPosition_) {
    const std::int32_t dx = laid.X - linkPrevPosition_->X, dz = laid.Y - linkPrevPosition_->Z;
    // The longer axis wins, and a tie goes to Up or Down. From (4, 7) to (5, 7), dx is 1 and dz is
    // 0, so the chain goes on to the Right.
    onward = std::abs(dx) > std::abs(dz) ? (dx >= 1 ? Right : Left) : (dz >= 1 ? Up : Down);
  }
  // If Right is blocked at (5, 7), this tries Left (4, 7), Up (5, 8) and Down (5, 6). Trying the
  // onward direction twice changes nothing.
  for (const TVDirection direction : {onward, Right, Left, Up, Down})
    if (const auto [x, z] = NeighbourCellOf(laid, direction); Map::Instance().Grid().IsBuild(x, z)) return direction;
  return None;
}

void Construct::CompleteConstruct(Building& building) {
  // Compares addresses, so only this very record matches. Cancelling first puts a building that is
  // being moved back on its old cells before it is finished.
  if (selected_ && &Record() == &building) Cancel();
  const ActionResult done = Actions::Finish(building);
  if (done) return FlyRewards(done.Gained, building);
  Shortages::Instance().Tell(done);
}

bool Construct::EnableBuilding(std::int32_t uniqueId) {
  Building* building = Buildings().GetOwnBuilding(uniqueId);
  if (!building) return false;
  // Tell returns true when it had a refusal to report, so false here means an unknown id or a
  // refused unlock.
  if (Shortages::Instance().Tell(Actions::Enable(*building))) return false;
  if (building->MasterDataBuilding()->Type == BuildingType::StarBottle)
    EventReceiver::Instance().OnCompleteUnlockStarBottle();
  return true;
}

Verdict Construct::UpgradeBuilding(std::int32_t uniqueId, Actions::Missing missing) {
  Building* building = Buildings().GetOwnBuilding(uniqueId);
  // An unknown id returns without a message, while a refused upgrade shows one and also returns
  // its reason to the caller.
  if (!building) return {Verdict::Reason::Unknown};
  ActionResult done = Actions::Upgrade(*building, missing);
  if (!done) {
    Shortages::Instance().Tell(done);
    return done;
  }
  FlyRewards(done.Gained, *building);
  Map::Instance().RefreshBuilding(uniqueId);
  return done;
}

}  // namespace talvora::Village
