// Buildings that produce items or birds.
#pragma once

#include "client/actions/Gains.hpp"
#include "client/village/kinds/BuildingWithScreen.hpp"

namespace talvora {

// Finished products float above the building. A tap collects them, or opens the building's screen if there are none.
class BuildingProducer : public BuildingWithScreen {
 protected:
  BuildingProducer(std::string_view screenName, RewardType product)
      : BuildingWithScreen(screenName), product_(product) {}

  virtual Rewards GetFinishedProducts() const = 0;  // oldest first
  virtual ActionResult Collect() = 0;
  // Calls `listener` with the amount and id whenever a product is finished.
  virtual void SetSlotListener(Action<std::int32_t, std::int32_t> listener) = 0;

  bool OpenScreen() override { return GetFinishedProducts().Count() == 0 && BuildingWithScreen::OpenScreen(); }

 public:
  void onDisabled() override;

 private:
  void InitMyVillage() override;
  void OnChangeState(Building::State state) override;
  void OnClickMyVillage(Vec2 position) override;
  void OnSlotProgressComplete(std::int32_t amount, std::int32_t id);
  void OnClickItem();

  RewardType product_;
  bool hasSlotListener_ = false;
};

class BuildingFactory : public BuildingProducer {
 public:
  BuildingFactory() : BuildingProducer("UIItemFactory", RewardType::Item) {}

 private:
  Rewards GetFinishedProducts() const override;
  ActionResult Collect() override;
  void SetSlotListener(Action<std::int32_t, std::int32_t> listener) override;
  void OnClickMyVillageAnimationEnd(Vec2 position) override;

  DESCRIBE()
};

class BuildingBirdCamp : public BuildingProducer {
 public:
  BuildingBirdCamp() : BuildingProducer("UIBirdTrainingCamp", RewardType::Unit) {}

 private:
  Rewards GetFinishedProducts() const override;
  ActionResult Collect() override;
  void SetSlotListener(Action<std::int32_t, std::int32_t> listener) override;

  DESCRIBE()
};

}  // namespace talvora
