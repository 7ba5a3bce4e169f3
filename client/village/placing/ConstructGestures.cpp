// Handles the touches that move a building.
#include "client/foundation/GameConst.hpp"
#include "client/masterdata/tables/BuildingTables.hpp"
#include "client/state/village/BuildingState.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "client/village/input/CameraController.hpp"
#include "client/village/input/MyVillageInput.hpp"
#include "client/village/map/Map.hpp"
#include "client/village/map/Overlays.hpp"
#include "client/village/placing/Construct.hpp"

namespace talvora::Village {
namespace {

// Distance in pixels between the finger and the building, so that the finger doesn't hide it.
constexpr Vec2 AboveFinger{0, GameConst::Village::BuildingTouchOffset};
constexpr float EdgeMargin = GameConst::Village::ScreenEdgeBorder;
constexpr float EdgeSpeed = GameConst::Village::ScreenEdgeMoveSpeed;

// The finger drags the corner of the building that is nearest to the camera. Returns the vector from there to the
// building's centre.
Vec3 OffsetToCentre(const Footprint& cells) { return Vec3(-cells.Width, 0, cells.Height) * (Ground::CellSize / 2.0f); }

bool IsMovable(const VillageBuilding& building) {
  using enum BuildingState::Building::State;
  const auto status = building.GameDataBuilding->Status;
  return building.Master().IsMove && (status == Normal || status == Setup || status == Upgrading);
}

}  // namespace

void Construct::OnFingerHeldDown(const Finger& finger) {
  if (currentState_ != State::Idle) return;
  Map& map = Map::Instance();
  // Check the colliders first, because a building's roof can cover other cells on the screen.
  auto* building = dynamic_cast<VillageBuilding*>(map.GetVillageObject(finger.position, true));
  if (!building) building = map.GetVillageBuilding(finger.position);
  if (!building || !IsMovable(*building)) return;
  selected_ = building;
  map.Input->SetBuildingFinger(finger);
  Overlays::ShowHoldBar(*building, {this, &Construct::OnBuildingHeldDownComplete});
}

void Construct::OnBuildingHeldDownComplete() {
  Map& map = Map::Instance();
  const std::vector<Finger>& fingers = Gestures::current().fingers();
  if (currentState_ != State::Idle) return;
  const bool isHeld = selected_ && fingers.size() == 1;  // two fingers zoom instead
  if (!isHeld || map.GetPlacedBuilding(selected_->UniqueId()) != selected_.get()) return SetIdle();
  movedFrom_ = Actions::Spot::Of(Record());
  map.RemoveVillageObject(*selected_);
  map.Grid().RemoveBuilding(Record());
  currentState_ = State::Move;
  isStartMove_ = true;
  selected_->SetMove();
  UpdatePlacement();
  map.RefreshBuildings(selected_->Master().Type);

  // Move the camera until the building is under the finger, or the building would jump at the start of the drag.
  map.MapCamera->SetLookAtPosition(map.MapCamera->LookAt + GetGripOffset(fingers.front()), true);
}

// Returns the offset from the finger to the middle of the building's central cell. The building's exact centre can lie
// between two cells, where the smallest movement would shift the building.
Vec3 Construct::GetGripOffset(const Finger& finger) const {
  const Footprint cells = selected_->GetFootprint();
  const GridPoint cell{cells.X + cells.Width / 2, cells.Z + cells.Height / 2};
  const Vec3 middle = (Vec3(cell.X, 0, cell.Z) + Vec3(0.5f, 0, 0.5f)) * float{Ground::CellSize};
  Vec3 grip = middle - OffsetToCentre(cells) - Ground::ScreenToTerrainPoint(finger.position + AboveFinger);
  grip.y = 0;
  return grip;
}

void Construct::OnFingerDown(const Finger& finger) {
  isStartMove_ = true;
  grip_ = GetGripOffset(finger);
  UIManager::Instance().DeactivateUI<UIBuildButtons>();
}

void Construct::OnSoloDrag() {
  const std::vector<Finger>& fingers = Gestures::current().fingers();
  if (!isStartMove_ || fingers.empty()) return;
  const Vec2 point = fingers.front().position + AboveFinger;
  MoveVillageBuilding(Ground::ScreenToTerrainPoint(point) + grip_);
  SetEdgeMove(point);
}

void Construct::MoveVillageBuilding(Vec3 position) {
  selected_->object().setPosition(position + OffsetToCentre(selected_->GetFootprint()));
  selected_->UpdateGameDataPosition();
  UpdatePlacement();
}

void Construct::SetEdgeMove(Vec2 point) {
  const Vec2 screen = world().service<Viewport>().size;
  const auto towards = [](float at, float size) { return at > size - EdgeMargin ? 1 : at < EdgeMargin ? -1 : 0; };
  edgeMove_ = Vec2(towards(point.x, screen.x), towards(point.y, screen.y));
}

void Construct::onUpdate() {
  if (edgeMove_ == Vec2(0)) return;
  Map::Instance().MapCamera->MoveCameraAngle(Vec3(edgeMove_.x, 0, edgeMove_.y) * (EdgeSpeed * world().time().delta));
  OnSoloDrag();
}

void Construct::OnFingerUp(const Finger& finger) {
  edgeMove_ = Vec2(0);
  if (currentState_ == State::Idle) {
    Overlays::HideHoldBar();
    selected_ = nullptr;
  } else if (std::exchange(isStartMove_, false)) {
    currentState_ == State::Move ? ShowButtons(AreCellsFree(), !AreCellsFree()) : OnFingerUpConstruct(finger);
  }
}

// Builds the building where it is dropped. After an interrupted drag, and for the next tile of a road or wall, the
// player must confirm first.
void Construct::OnFingerUpConstruct(const Finger& finger) {
  if (!AreCellsFree()) return ShowButtons(false, true);
  const bool waits = linkPrevPosition_ || finger.canceled;
  if (waits && Actions::CanGetBuilding(Record().BuildingId)) return ShowButtons(true, true);
  ConstructDone();
}

void Construct::OnFingerTap(const Finger& finger) {
  if (std::exchange(isSkipOnFingerTap_, false) || currentState_ == State::Idle) return;
  // Cancelling a construction doesn't use up the tap, so the object under the finger receives it, too.
  if (currentState_ == State::Construction) return Cancel();
  if (IsOnSelectedBuilding(finger.position)) return;
  Map::Instance().Input->IsFingerTapSkip = true;
  AreCellsFree() ? Confirm() : Cancel();
}

}  // namespace talvora::Village
