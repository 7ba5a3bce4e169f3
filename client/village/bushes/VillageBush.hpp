#pragma once

#include "client/masterdata/tables/VillageTables.hpp"
#include "client/village/objects/Staging.hpp"
#include "client/village/objects/VillageObject.hpp"
#include "engine/flow/Routine.hpp"

namespace talvora {

class Renderer;

// A thicket over a part of the village. A tap offers to clear it, which a bird does with a blast.
class VillageBush : public VillageObject {
 public:
  Record<VillageTables::Bush> MasterDataBush;

  void Init(Record<VillageTables::Bush> row);
  std::int32_t UniqueId() const override { return MasterDataBush->BushId; }
  // Opens the offer, and blinks meanwhile.
  void Select();
  void Deselect();
  // For the developers' panels: it is cleared whatever the player can pay. False where its rewards have no room.
  bool CheatUnlock();

  void OnClick(Vec2 position) override;
  void onCreated() override;
  void onDisabled() override;

 private:
  void OnClickMyVillage(Vec2 position) override;
  void SpawnEffect(Vec2 position) const;
  void OfferBushBefore();
  void TellLevel(Vec3 place);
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
