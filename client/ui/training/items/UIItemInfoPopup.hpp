#pragma once

#include <string>
#include <vector>

#include "client/masterdata/Record.hpp"
#include "client/ui/framework/core/Screen.hpp"
#include "client/ui/training/items/ItemSheet.hpp"

namespace talvora {

class ItemRow;

// What an item is made of and what is made of it. Beside it the player walks through other items' recipes, and back.
class UIItemInfoPopup : public Screen<UIItemInfoPopup, Layer::Sub> {
 public:
  static constexpr std::string_view Path = "UI/Village/";
  static constexpr Manners Manner{.LeavesWith = Place::Any};

  // Beside the item that is shown already, if there is one.
  void Init(std::int32_t itemId);
  void SetItem(std::int32_t itemId);

  // Entries of its lists, from the instance pool. They go back when it closes.
  void InstantiateItemImageButton(std::int32_t itemId, Object& parent);
  void InstantiateMapIcon(const std::string& mapIconName, Object& parent);
  void DestroyAllLayoutElement();

 private:
  void OnHidden() override;
  void ShowUses(const ItemRow& item);
  void ShowEndOfTrail();
  Object* AddEntry(std::string_view path, Object& parent);

  void OnClickBack();
  void OnClickQuestionMark();
  void OnClickClose() { Close(); }
  // Production starts in the factory only.
  void OnClickManufactureLeft() { Close(); }
  void OnClickManufactrueRight() { Close(); }
  void LuckeyBoxClickCallback();

  Ref<ItemSheet> MainSheet, SubSheet;
  Ref<Object> RecipeArea, GetAreaList;
  Ref<Text> manufactureDiscription;
  std::vector<Ref<Object>> GradeLists;

  std::int32_t itemId_ = 0;
  IdList trail_;  // what was opened beside it, the newest last
  std::vector<Ref<Object>> entries_;

  DESCRIBE(FIELDS(MainSheet, SubSheet, RecipeArea, GetAreaList, manufactureDiscription, GradeLists),
           OPERATIONS(OnClickBack, OnClickQuestionMark, OnClickClose, OnClickManufactureLeft, OnClickManufactrueRight,
                      LuckeyBoxClickCallback))
};

}  // namespace talvora
