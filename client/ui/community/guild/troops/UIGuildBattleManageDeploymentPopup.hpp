#pragma once

#include "client/ui/community/guild/troops/GuildBirds.hpp"
#include "client/ui/kit/TabStrip.hpp"

namespace talvora {

class UIGuildBattleManageDriverElement : public GuildPart {
 public:
  void Init(std::int32_t driverId, Action<std::int32_t> callbackClick);

 private:
  void OnClick();

  std::int32_t driverId_ = 0;
  Action<std::int32_t> callbackClick_;

  Ref<Image> ImageDriver;
  Ref<Text> TextName, TextLevel;

  DESCRIBE(FIELDS(ImageDriver, TextName, TextLevel), OPERATIONS(OnClick))
};

// The tab for choosing which bird is the driver.
class UIGuildBattleManageDriver : public GuildPart {
 public:
  void Init();
  void SetDriver(std::int32_t driverId);

 private:
  void OnClickConfirm() {}

  Ref<GuildDriverSheet> Driver;
  Ref<InfiniteScroll> DriverList;

  DESCRIBE(FIELDS(Driver, DriverList), OPERATIONS(OnClickConfirm))
};

class UIGuildBattleManageUnitDeployedElement : public GuildBirdElement {
  DESCRIBE(INHERITS(GuildBirdElement))
};

// The tab for choosing up to ten birds. Selected birds always fill the first slots.
class UIGuildBattleManageUnit : public GuildPart {
 public:
  static constexpr std::size_t MaxUnitCount = 10;

  void Init();
  void SetUnit(std::int32_t unitId);
  void ResetUnit(std::int32_t unitId, std::size_t index);

 private:
  void UpdateDeployInfo();
  void OnClickConfirm() {}

  std::vector<std::int32_t> selectedUnits_;  // one for each filled slot
  GuildBirdSelection selection_;

  Ref<InfiniteScroll> UnitList;
  Ref<Object> DeployedUnits;

  DESCRIBE(FIELDS(UnitList, DeployedUnits), OPERATIONS(OnClickConfirm))
};

// Chooses the troops that defend an area. The selection isn't sent to the server, and is lost when the tab changes.
class UIGuildBattleManageDeploymentPopup : public GuildPopup {
 public:
  enum class State : std::int32_t { Driver = 0, Unit = 1, Max = 2 };

  void Init(std::uint32_t areaId);
  void SetState(State state);

 private:
  void OnShown() override {
    Listen(Tabs->Chosen, [this](int state) { OnClickTab(state); });
  }
  void OnClickTab(int state) { SetState(State{state}); }
  void OnClickClose() override;

  std::uint32_t areaId_ = 0;

  Ref<TabStrip> Tabs;
  Ref<UIGuildBattleManageDriver> Driver;
  Ref<UIGuildBattleManageUnit> Bird;

  DESCRIBE(INHERITS(GuildPopup), FIELDS(Tabs, Driver, Bird))
};

}  // namespace talvora
