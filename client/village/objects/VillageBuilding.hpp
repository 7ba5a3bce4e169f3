#pragma once

#include <map>
#include <string>
#include <vector>

#include "client/fx/animevents/FxOwners.hpp"
#include "client/state/rules/VillageGrid.hpp"
#include "client/state/village/BuildingState.hpp"
#include "client/village/objects/VillageObject.hpp"
#include "engine/flow/Routine.hpp"

namespace talvora {

class BuildingShadow;
class UIMapItemBase;

// Base class of all buildings. Shows a building's record and follows its changes. Objects are pooled and reused in
// friends' villages, so Init must reset everything.
class VillageBuilding : public VillageObject, public IFxBuilding {
 public:
  using Building = BuildingState::Building;
  enum class StateActions : std::int32_t { None, Move, MoveEnd, Rotate, Touch };

  BuildingState::BuildingPtr GameDataBuilding;
  std::int32_t DefaultAngle = 0;  // the model's own rotation in degrees
  float UiOpenDelay = 0.3f;       // seconds between a tap and opening the screen, while the camera moves
  Signal<StateActions> OnChangeStateAction;

  virtual void Init(BuildingState::BuildingPtr building);
  std::int32_t UniqueId() const override { return GameDataBuilding->UniqueId; }
  const BuildingRow& Master() const { return *GameDataBuilding->MasterDataBuilding(); }
  bool IsDungeon() const;
  // True while collected items are flying to the player. The building's next job can't finish until they have arrived.
  bool isRemoveItemAllPending() const;

  void SetLevel(std::int32_t level);
  void SetEventHandler();  // passes the building to the handler of the model's animation events
  std::int32_t Level() const override { return level_; }

  Footprint GetFootprint() const;
  bool IsContains(GridPoint point) const;
  void UpdatePosition(Vec3 offset = Vec3(0));  // moves the object to the cells in its record
  void UpdateGameDataPosition();               // stores the object's position in its record
  void UpdateRotate();
  float GetAngle() const;
  void SetColor(Colour color);  // white resets the colour
  // Called when the player starts and stops moving the building.
  virtual void SetMove();
  virtual void SetMoveEnd();

  void PlayFx(const std::string& name);  // plays an effect from "Effect/Village/"
  void ActiveObject(std::string_view objectName, bool isActive) override;
  void SetActiveExclamation(bool active);
  void SetActiveShadow(bool isActive);

  bool IsCanClick() const override;
  void OnClickUnlock();  // call this after the player has accepted the price

  void onCreated() override;
  void onDisabled() override;

 protected:
  // Init resets all fields, then calls one of these functions, and then OnChangeState.
  virtual void InitMyVillage() {}
  virtual void InitFriendVillage() {}
  virtual void SetActiveModel(bool isActive);
  // Also called by Init. After a construction or an upgrade, the state only becomes Normal when the scaffold has
  // fallen.
  virtual void OnChangeState(Building::State state);
  virtual void OnChangeProcessComplete(std::int32_t count);

  void OnClickMyVillage(Vec2 position) override;
  void OnClickFriendVillage(Vec2 position) override;
  // Called when the camera has reached the building. Must open the building's screen, or call ReturnFocus().
  virtual void OnClickMyVillageAnimationEnd(Vec2 /*position*/) {}
  virtual void OnClickFriendVilageAnimationEnd(Vec2 position) { OnClickMyVillageAnimationEnd(position); }
  static void ReturnFocus();  // also shows the main display

  // Connects a listener that is removed when the building returns to the pool.
  template <class... Args>
  void Listen(Signal<Args...>& signal, std::type_identity_t<Action<Args...>> listener) {
    connections_.push_back(signal.connect(std::move(listener)));
  }
  UIMapItemBase& MapItemBase() const;  // throws if the model has no UIMapItemBase

  Ref<Object> Exclamation;
  bool isInit_ = false;              // false while Init is running
  bool isPlayAnimatorTouch_ = true;  // a tap plays the touch animation
  bool isOnClickFocus_ = false;      // a tap moves the camera, and then calls ...AnimationEnd()

 private:
  void OnRecordStateChanged(Building::State state);
  Routine WaitForScaffold();
  void UpdateFromRecord();
  void ShowNormalState();
  void OnChangeProcess(std::int32_t count);
  void SetAnimatorIdleIndex();
  void CreateDisableObject(const std::string& fileName);
  void DestroyDisableObject();
  void Touch(bool bounces, Vec2 position);

  Ref<BuildingShadow> shadow_;
  Ref<UIMapItemBase> mapItemBase_;
  Ref<Object> objectDisable_;
  std::map<std::string, Ref<Object>, std::less<>> fx_, childCaches_;
  std::vector<Connection> connections_;
  std::string resourceName_;  // name of the current model
  RoutineHandle finishing_;
  Colour color_;
  std::int32_t level_ = 0, idleIndex_ = 0;

  DESCRIBE(FIELDS(DefaultAngle, UiOpenDelay))
};

}  // namespace talvora
