#pragma once

#include <optional>
#include <vector>

#include "client/ui/framework/core/Screen.hpp"
#include "client/ui/home/hud/IMainWorldPanel.hpp"
#include "client/ui/home/hud/panels/SlideGroup.hpp"
#include "engine/ui/widgets/Image.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// Shows how full the cart is with birds, piggies or items.
class UIMainCartLoad : public Component {
 public:
  Ref<Object> DropPosition;  // cargo flies to this object, which doesn't slide

  void SetCount(std::int64_t count, std::int64_t capacity);
  // Shows birds and piggies together in one gauge.
  void SetCrew(std::int64_t birds, std::int64_t piggies, std::int64_t capacity);

 private:
  Ref<Text> CountText, UnitCountText, PiggyCountText;
  Ref<Image> GaugeImage, UnitGaugeImage;
  std::optional<std::pair<std::int64_t, std::int64_t>> shownCount_, shownCrew_;

  DESCRIBE(FIELDS(DropPosition, CountText, GaugeImage), OPTIONAL_FIELDS(UnitCountText, PiggyCountText, UnitGaugeImage))
};

// The main display's panel on a world map. Shows the cart's location and cargo, and has the buttons for the cart's
// functions.
class UIMainWorld : public ScreenPart, public IMainWorldPanel {
 public:
  void Show() override;
  void Hide() override;
  void ShowMinimapButton() override { ButtonMinimap->setActive(true); }
  void HideMinimapButton() override { ButtonMinimap->setActive(false); }
  Object* DropPosition(Cargo cargo) const override;

  void onUpdate() override;

 private:
  void OnShown() override;
  void UpdateUiTextWorldMap();

  void OnClickMail();
  void OnClickMinimap();
  void OnClickBoard();
  void OnClickPiggyOut();
  void OnClickWhistle();
  void OnClickMoveWorld();

  Ref<Text> TextWorldMap;
  Ref<Object> ButtonMail, ButtonMinimap, ButtonPiggyOut, ButtonWhistle;
  Ref<UIMainCartLoad> UnitPiggy, Unit, Piggy, Item;
  std::vector<Ref<SlideGroup>> Slides;  // all parts that hide while the cart drives; the minimap's button doesn't

  DESCRIBE(FIELDS(TextWorldMap, ButtonMail, ButtonMinimap, ButtonPiggyOut, ButtonWhistle, UnitPiggy, Unit, Piggy, Item,
                  Slides),
           OPERATIONS(OnClickMail, OnClickMinimap, OnClickBoard, OnClickPiggyOut, OnClickWhistle, OnClickMoveWorld))
};

}  // namespace talvora
