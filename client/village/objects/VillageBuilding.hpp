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

// Shows a building's record, and follows it. Each kind of building derives from it. Objects come from a pool and pass
// between the player's records and those of his friends: Init makes one as new.
class VillageBuilding : public VillageObject, public IFxBuilding {
 public:
  using Building = BuildingState::Building;
  enum class StateActions : std::int32_t { None, Move, MoveEnd, Rotate, Touch };

  BuildingState::BuildingPtr GameDataBuilding;
  std::int32_t DefaultAngle = 0;  // degrees by which the model is built askew
  float UiOpenDelay = 0.3f;       // seconds from a focusing tap to its screen
  Signal<StateActions> OnChangeStateAction;

  virtual void Init(BuildingState::BuildingPtr building);
  std::int32_t UniqueId() const override { return GameDataBuilding->UniqueId; }
  const BuildingRow& Master() const { return *GameDataBuilding->MasterDataBuilding(); }
  bool IsDungeon() const;
  // Its goods are on their way to the player: no job may finish meanwhile.
  bool isRemoveItemAllPending() const;

  void SetLevel(std::int32_t level);
  void SetEventHandler();  // the events of its clips ask it for the level from now on
  std::int32_t Level() const override { return level_; }

  Footprint Cells() const;
  bool IsContains(GridPoint point) const;
  void UpdatePosition(Vec3 offset = Vec3(0));  // onto its cells
  void UpdateGameDataPosition();               // the record onto the cells under it
  void UpdateRotate();
  float GetAngle() const;
  void SetColor(Colour color);  // white for none
  // It is lifted, and put down.
  virtual void SetMove();
  virtual void SetMoveEnd();

  void PlayFx(const std::string& name);  // of "Effect/Village/"
  void ActiveObject(std::string_view objectName, bool isActive) override;
  void SetActiveExclamation(bool active);
  void SetActiveShadow(bool isActive);

  bool IsCanClick() const override;
  void OnClickUnlock();  // the player has agreed to the price of waking it

  void onCreated() override;
  void onDisabled() override;

 protected:
  // Init calls one of them, before it shows the state. Both flags below are back at their defaults by then.
  virtual void InitMyVillage() {}
  virtual void InitFriendVillage() {}
  virtual void SetActiveModel(bool isActive);
  // Also once from Init. After a construction or an upgrade, Normal is told when the scaffold has fallen.
  virtual void OnChangeState(Building::State state);
  virtual void OnChangeProcessComplete(std::int32_t count);

  void OnClickMyVillage(Vec2 position) override;
  void OnClickFriendVillage(Vec2 position) override;
  // The end of a focusing tap: opens the building's screen, or else returns the focus.
  virtual void OnClickMyVillageAnimationEnd(Vec2 /*position*/) {}
  virtual void OnClickFriendVilageAnimationEnd(Vec2 position) { OnClickMyVillageAnimationEnd(position); }
  static void ReturnFocus();  // with the main display

  // Until it goes back to the pool.
  template <class... Args>
  void Listen(Signal<Args...>& signal, std::type_identity_t<Action<Args...>> listener) {
    connections_.push_back(signal.connect(std::move(listener)));
  }
  UIMapItemBase& MapItemBase() const;  // throws unless the model has the style "yielding"

  Ref<Object> Exclamation;
  bool isInit_ = false;              // false while Init runs
  bool isPlayAnimatorTouch_ = true;  // a tap makes it bounce
  bool isOnClickFocus_ = false;      // a tap brings the camera, and then one of the two ends above

 private:
  void OnRecordState(Building::State state);
  Routine WaitForScaffold();
  void ShowRecord();
  void ShowNormal();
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
  std::string resourceName_;  // of the model that it is
  RoutineHandle finishing_;
  Colour color_;
  std::int32_t level_ = 0, idleIndex_ = 0;

  DESCRIBE(FIELDS(DefaultAngle, UiOpenDelay))
};

}  // namespace talvora
