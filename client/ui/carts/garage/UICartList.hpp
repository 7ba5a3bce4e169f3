#pragma once

#include "client/ui/framework/core/Screen.hpp"
#include "client/ui/kit/GridList.hpp"
#include "engine/flow/Routine.hpp"
#include "engine/ui/widgets/Button.hpp"
#include "engine/ui/widgets/Image.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// All of the player's carts, below the room that the cart lab has for them. A selected cart whose upgrade has run out
// leaves the workshop here. The template is UI/Parts/Carts/List.
class UICartList : public ScreenPart {
 public:
  enum class Sort : std::int32_t { CartType, CartLevDec, CartLevAsc };

  // Only a reset takes in carts that were bought or sold. Without `onClickExtend` there is no button for that.
  void Init(Action<std::int16_t> onSelectCart, Action<> onClickExtend, bool reset);
  void SortList(Sort sort);
  void Refresh();
  void SetSelected(std::int16_t cartId);  // tells nobody
  Routine RequestGetAllCartList();

  void onUpdate() override;

 private:
  void OnClickSort(int sort);
  void OnClickExtend() { onClickExtend_(); }
  void OnSelectCart(std::int16_t cartId);
  void FillCell(int index, Object& cell);

  Ref<Object> ButtonType, ButtonLevDec, ButtonLevAsc;
  Ref<Button> ButtonExtend;
  Ref<Text> TextCapacity;
  Ref<Image> ImageCapacity;
  Ref<GridList> CartListView;

  Action<std::int16_t> onSelectCart_;
  Action<> onClickExtend_;
  std::vector<std::int16_t> carts_;
  Sort sort_ = Sort::CartType;
  std::int16_t selected_ = 0;
  std::ptrdiff_t away_ = 0;  // carts on trips

  DESCRIBE(FIELDS(ButtonType, ButtonLevDec, ButtonLevAsc, ButtonExtend, TextCapacity, ImageCapacity, CartListView),
           OPERATIONS(OnClickSort, OnClickExtend))
};

}  // namespace talvora
