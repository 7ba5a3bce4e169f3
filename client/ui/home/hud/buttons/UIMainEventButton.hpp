#pragma once

#include <vector>

#include "client/masterdata/RowPtr.hpp"
#include "client/ui/framework/core/Screen.hpp"
#include "engine/ui/widgets/Image.hpp"

namespace talvora {

struct MainUIControlRow;

// A button of the main display that is defined by a row of `mainuicontrol.txt`.
class UIMainEventButton : public ScreenPart {
 public:
  void Init(RowPtr<MainUIControlRow> row);
  bool IsAvailable() const;

 private:
  void OnClickButton();

  Ref<Image> Icon;
  RowPtr<MainUIControlRow> row_;

  DESCRIBE(FIELDS(Icon), OPERATIONS(OnClickButton))
};

// The event buttons in one place of the main display. `Position` selects their rows in `mainuicontrol.txt`. Hides
// buttons whose conditions aren't met.
class UIMainEventButtons : public ScreenPart {
 private:
  void OnShown() override;
  void OnHidden() override;
  void UpdateUi();

  Ref<Object> Sample;
  int Position = 0;
  std::vector<Ref<UIMainEventButton>> buttons_;

  DESCRIBE(FIELDS(Sample, Position))
};

}  // namespace talvora
