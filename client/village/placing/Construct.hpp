#pragma once

#include "client/actions/village/Buildings.hpp"
#include "client/foundation/helpers/TVDirection.hpp"
#include "client/state/village/BuildingState.hpp"
#include "client/ui/home/overlays/UIBuildButtons.hpp"
#include "client/village/objects/VillageBuilding.hpp"
#include "client/village/placing/TerrainGrid.hpp"
#include "engine/input/Gestures.hpp"

namespace talvora::Village {

// Places, moves, turns and stores the buildings of the player's own village under his finger, and shows what comes of
// finishing, waking and upgrading them. What is paid and reported is in client/actions.
class Construct : public Component {
 public:
  using Building = BuildingState::Building;
  enum class State { Idle, Construction, Move };

  Colour ColorNotBuild;  // of a building where it may not stand
  Ref<TerrainGrid> Grid;

  State CurrentState() const { return currentState_; }
  VillageBuilding* SelectBuilding() const { return selected_.get(); }  // that is held, placed or moved
  bool IsStartMove() const { return isStartMove_; }                    // a finger carries it
  bool IsOnSelected(Vec2 screenPoint) const;

  // A building of that row of the table appears under the only finger, which carries it from then on.
  void StartConstruct(std::int32_t masterId);
  // The buttons beside it.
  void Confirm();
  void Cancel();
  void RotateBuilding();
  void SaveInventory();

  // These tell the player what he lacks.
  void CompleteConstruct(Building& building);
  bool EnableBuilding(std::int32_t uniqueId);
  Verdict UpgradeBuilding(std::int32_t uniqueId, Actions::Missing missing);

  void OnFingerDown(const Finger& finger);  // on the building that is being placed
  void OnFingerHeldDown(const Finger& finger);
  void OnFingerTap(const Finger& finger);
  void OnFingerUp(const Finger& finger);
  void OnSoloDrag();
  void EndTouch() { isSkipOnFingerTap_ = false; }  // a long press on a button has no tap to swallow

  void onUpdate() override;
  void onDisabled() override;

 private:
  Building& Record() const { return *selected_->GameDataBuilding; }
  bool IsFree() const;
  void SetIdle();
  bool CreateBuildingPrepare(std::int32_t masterId, GridPoint corner);
  void ShowPlace() const;
  void ShowButtons(bool canConfirm, bool canCancel);
  void OnBuildButtonsClick(UIBuildButtons::ActionType action);
  void ConstructDone();
  void EndMove();

  void OnBuildingHeldDownComplete();
  void OnFingerUpConstruct(const Finger& finger);
  Vec3 GripOf(const Finger& finger) const;
  void MoveVillageBuilding(Vec3 position);
  void SetEdgeMove(Vec2 point);

  void LinkBuilding();
  TVDirection FindLinkDir() const;

  State currentState_ = State::Idle;
  Ref<VillageBuilding> selected_;
  Actions::Spot movedFrom_;
  bool isStartMove_ = false;
  Vec3 grip_{0};  // from where the finger would hold the building to where it has taken it
  bool isSkipOnFingerTap_ = false;
  Vec2 edgeMove_{0};  // towards the edges of the screen that the finger is near
  // The piece before this one, while a road or a wall is being laid.
  std::optional<GridPoint> linkPrevPosition_;

  DESCRIBE(FIELDS(ColorNotBuild, Grid))
};

}  // namespace talvora::Village
