#pragma once

#include "client/actions/village/Buildings.hpp"
#include "client/foundation/helpers/TVDirection.hpp"
#include "client/state/village/BuildingState.hpp"
#include "client/ui/home/overlays/UIBuildButtons.hpp"
#include "client/village/objects/VillageBuilding.hpp"
#include "client/village/placing/TerrainGrid.hpp"
#include "engine/input/Gestures.hpp"

namespace talvora::Village {

// Lets the player place, move, rotate and store buildings in the player's own village, and shows the result when a
// building is finished, unlocked or upgraded. client/actions handles payments and requests.
class Construct : public Component {
 public:
  using Building = BuildingState::Building;
  enum class State { Idle, Construction, Move };

  Colour ColorNotBuild;  // colour of a building whose cells aren't free
  Ref<TerrainGrid> Grid;

  State CurrentState() const { return currentState_; }
  // The building that is being pressed, placed or moved.
  VillageBuilding* SelectBuilding() const { return selected_.get(); }
  bool IsStartMove() const { return isStartMove_; }  // true while a finger drags the building
  bool IsOnSelectedBuilding(Vec2 screenPoint) const;

  // Creates a new building under the finger and starts dragging it. Does nothing unless exactly one finger touches the
  // screen. `masterId` is the id in the table of buildings.
  void StartConstruct(std::int32_t masterId);
  // Called by the buttons below the building.
  void Confirm();
  void Cancel();
  void RotateBuilding();
  void SaveInventory();

  // Complete, unlock or upgrade a building. Show a message if something is missing, such as gold or items.
  void CompleteConstruct(Building& building);
  bool EnableBuilding(std::int32_t uniqueId);
  Verdict UpgradeBuilding(std::int32_t uniqueId, Actions::Missing missing);

  void OnFingerDown(const Finger& finger);  // call this if the finger touches the selected building
  void OnFingerHeldDown(const Finger& finger);
  void OnFingerTap(const Finger& finger);
  void OnFingerUp(const Finger& finger);
  void OnSoloDrag();
  // Resets the flag here, too, because a long press on a button doesn't call OnFingerTap.
  void OnAllFingersUp() { isSkipOnFingerTap_ = false; }

  void onUpdate() override;
  void onDisabled() override;

 private:
  Building& Record() const { return *selected_->GameDataBuilding; }
  bool AreCellsFree() const;
  void SetIdle();
  bool CreateBuildingPrepare(std::int32_t masterId, GridPoint corner);
  void UpdatePlacement() const;
  void ShowButtons(bool canConfirm, bool canCancel);
  void OnBuildButtonsClick(UIBuildButtons::ActionType action);
  void ConstructDone();
  void EndMove();

  void OnBuildingHeldDownComplete();
  void OnFingerUpConstruct(const Finger& finger);
  Vec3 GetGripOffset(const Finger& finger) const;
  void MoveVillageBuilding(Vec3 position);
  void SetEdgeMove(Vec2 point);

  void LinkBuilding();
  TVDirection FindLinkDir() const;

  State currentState_ = State::Idle;
  Ref<VillageBuilding> selected_;
  Actions::Spot movedFrom_;
  bool isStartMove_ = false;
  Vec3 grip_{0};  // vector from the finger to the building while dragging
  bool isSkipOnFingerTap_ = false;
  Vec2 edgeMove_{0};  // direction of scrolling while the finger is near the edge of the screen
  // Position of the previous tile while the player is building a road or a wall.
  std::optional<GridPoint> linkPrevPosition_;

  DESCRIBE(FIELDS(ColorNotBuild, Grid))
};

}  // namespace talvora::Village
