#pragma once

#include <string>
#include <vector>

#include "client/masterdata/RowPtr.hpp"
#include "client/ui/framework/core/Screen.hpp"
#include "client/ui/training/items/ItemSheet.hpp"

namespace talvora {

class ItemRow;

// Shows an item's recipe, and the products that are made from the item. A tap on a product shows that product's recipe.
class UIItemInfoPopup : public Screen<UIItemInfoPopup, Layer::Sub> {
 public:
  static constexpr std::string_view Path = "UI/Village/";
  static constexpr ScreenPolicy Policy{.HidesOnLeaving = GameArea::Any};

  // If the popup already shows an item, opens the new item beside it.
  void Init(std::int32_t itemId);
  void SetItem(std::int32_t itemId);

  // Add entries from the instance pool. They return to the pool when the popup closes.
  void InstantiateItemImageButton(std::int32_t itemId, Object& parent);
  void InstantiateMapIcon(const std::string& mapIconName, Object& parent);
  void DestroyAllLayoutElement();

 private:
  void OnHidden() override;
  void ShowUses(const ItemRow& item);
  void ShowLastItem();
  Object* AddEntry(std::string_view path, Object& parent);

  void OnClickBack();
  void OnClickQuestionMark();
  void OnClickClose() { Close(); }
  // These buttons only close the popup: production starts in the factory.
  void OnClickManufactureLeft() { Close(); }
  void OnClickManufactrueRight() { Close(); }
  void LuckeyBoxClickCallback();

  Ref<ItemSheet> MainSheet, SubSheet;
  Ref<Object> RecipeArea, GetAreaList;
  Ref<Text> manufactureDiscription;
  std::vector<Ref<Object>> GradeLists;

  std::int32_t itemId_ = 0;
  IdList trail_;  // the items opened beside the first one, newest last; the back button returns through them
  std::vector<Ref<Object>> entries_;

  DESCRIBE(FIELDS(MainSheet, SubSheet, RecipeArea, GetAreaList, manufactureDiscription, GradeLists),
           OPERATIONS(OnClickBack, OnClickQuestionMark, OnClickClose, OnClickManufactureLeft, OnClickManufactrueRight,
                      LuckeyBoxClickCallback))
};

}  // namespace talvora
