#pragma once

#include "client/ui/framework/core/Screen.hpp"
#include "client/ui/kit/GridList.hpp"
#include "engine/flow/Routine.hpp"
#include "engine/ui/widgets/Button.hpp"
#include "engine/ui/widgets/Image.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// Lists the player's carts. Shows their number and the capacity of the cart lab, the building that holds them. Also
// finishes the upgrade of the selected cart when its time is up. The template is UI/Parts/Carts/List.
class UICartList : public ScreenPart {
 public:
  enum class Sort : std::int32_t { CartType, CartLevDec, CartLevAsc };

  // Pass `reset` after carts have been bought or sold, to rebuild the list. Without `onClickExtend`, the button that
  // extends the cart lab is hidden.
  void Init(Action<std::int16_t> onSelectCart, Action<> onClickExtend, bool reset);
  void SortList(Sort sort);
  void Refresh();
  void SetSelected(std::int16_t cartId);  // doesn't call `onSelectCart`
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
  std::ptrdiff_t away_ = 0;  // number of carts on trips

  DESCRIBE(FIELDS(ButtonType, ButtonLevDec, ButtonLevAsc, ButtonExtend, TextCapacity, ImageCapacity, CartListView),
           OPERATIONS(OnClickSort, OnClickExtend))
};

}  // namespace talvora
