/*
 * Declares the store card, which is filled through Init and then asked by the store for its id,
 * lock and icon during a drag.
 */
#pragma once

#include "client/masterdata/tables/BuildingTables.hpp"
#include "client/state/player/LocalData.hpp"
#include "engine/ui/PointerEvents.hpp"
#include "engine/ui/widgets/Image.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// A card of the building store. A long press shows what the building is for.
class UIStoreBuildingItemElement : public Component, public PointerDownHandler, public PointerUpHandler {
 public:
  // Public because UIStoreBuilding copies its sprite to the picture that follows the finger.
  Ref<Image> ImageIcon;

  void Init(const LocalData::Building& record);
  std::int32_t BuildingId() const { return row_->BuildingId; }
  bool IsLock() const { return isLock_; }  // locked cards can't be dragged

  void onPointerDown(PointerEvent& event) override;
  void onPointerUp(PointerEvent&) override { Release(); }
  // A card that is disabled while pressed may get no pointer-up event, which would leave its icon
  // enlarged and the tooltip open.
  void onDisabled() override { Release(); }

 private:
  void SetItem(bool isNew);
  void SetItemDisable(const std::string& description);
  void SetLock(bool isLock);
  void ShowDescription(const std::string& text, Colour colour);
  void ScaleIcon(float scale);
  void Release();

  Ref<Text> TextName, TextCount, TextPrice, TextDesc;
  Ref<Object> Price, IconPriceGem, IconPriceGold, ImageNew;
  // Set by Init. BuildingId() and onPointerDown dereference it, so a card must be filled before
  // use.
  RowPtr<BuildingRow> row_;
  bool isLock_ = false, isPressed_ = false;

  DESCRIBE(FIELDS(ImageIcon, TextName, TextCount, TextPrice, TextDesc, Price, IconPriceGem, IconPriceGold, ImageNew))
};

}  // namespace talvora
