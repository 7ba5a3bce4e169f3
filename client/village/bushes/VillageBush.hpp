#pragma once

#include "client/masterdata/tables/VillageTables.hpp"
#include "client/village/objects/Staging.hpp"
#include "client/village/objects/VillageObject.hpp"
#include "engine/flow/Routine.hpp"

namespace talvora {

class Renderer;

// A thicket that covers part of the village. A tap opens a prompt to clear it.
class VillageBush : public VillageObject {
 public:
  RowPtr<VillageTables::Bush> MasterDataBush;

  void Init(RowPtr<VillageTables::Bush> row);
  std::int32_t UniqueId() const override { return MasterDataBush->BushId; }
  // Opens the prompt to clear the bush. The bush blinks while the prompt is open.
  void Select();
  void Deselect();
  // Clears the bush without checking the price, for debug panels. Returns false if there is no room for the rewards.
  bool CheatUnlock();

  void OnClick(Vec2 position) override;
  void onCreated() override;
  void onDisabled() override;

 private:
  void OnClickMyVillage(Vec2 position) override;
  void SpawnEffect(Vec2 position) const;
  void PromptForPreviousBush();
  void ShowRequiredLevel(Vec3 place);
  Routine Blink();
  void OnClickUnlock();
  Routine Unlock();

  Ref<Renderer> renderer_;
  Village::FloatingText text_;
  RoutineHandle blinking_;
  bool isProcessUnlock_ = false;

  DESCRIBE()
};

}  // namespace talvora
