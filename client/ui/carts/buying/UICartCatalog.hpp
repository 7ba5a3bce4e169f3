#pragma once

#include "client/foundation/sound/SoundClip.hpp"
#include "client/masterdata/RowPtr.hpp"
#include "client/ui/framework/core/Screen.hpp"
#include "client/ui/kit/GridList.hpp"
#include "engine/ui/widgets/Image.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

class CartRow;

// A cart in the catalog. Shows whether it is locked, owned or available.
class UICartCatalogElement : public ScreenPart {
 public:
  void Init(RowPtr<CartRow> row);  // null for an empty cell

 private:
  void OnClickCart();

  Ref<Object> ImageEmpty, ImageBG, ImageLock, ImageArrow;
  Ref<Image> ImageCart;
  Ref<Text> TextName, TextLevel;
  Colour ColorDontHave;
  RowPtr<CartRow> row_;

  DESCRIBE(FIELDS(ImageEmpty, ImageBG, ImageLock, ImageArrow, ImageCart, TextName, TextLevel, ColorDontHave),
           OPERATIONS(OnClickCart))
};

// Shows all carts in the game: a column for each type, a row for each grade.
class UICartCatalog : public Screen<UICartCatalog> {
 public:
  static constexpr ScreenPolicy Policy{.MayBeCovered = false};
  static UIShow DefaultShow() {
    return {.dim = UIDimType::Full, .anim = UIAnimationType::SlideDown, .sound = SoundClip::EffectMinimapOpen};
  }

 private:
  void OnShown() override;
  void OnClickType(int type);
  void OnClickClose();
  void OnClickDim() { OnClickClose(); }

  Ref<GridList> Catalog;
  std::vector<Ref<Object>> ImageTypLock;  // one for each column

  DESCRIBE(FIELDS(Catalog, ImageTypLock), OPERATIONS(OnClickType, OnClickClose, OnClickDim))
};

}  // namespace talvora
