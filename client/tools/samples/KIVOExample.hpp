#pragma once

#include <map>

#include "client/tools/samples/KIVOGUI.hpp"
#include "client/tools/samples/SamplePage.hpp"
#include "client/ui/framework/core/Screen.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// Samples of the platform's functions, for developers: a menu and its pages. Each page has its controls on the left,
// and shows the results on the right.
class KIVOExample : public Screen<KIVOExample, Layer::Popup> {
 public:
  static UIShow DefaultShow() { return {.dim = UIDimType::Full}; }

  void onUpdate() override;

 private:
  using Groups = std::vector<SamplePage::Group>;

  void OnShown() override;
  void OnClickClose();
  Groups Menu();
  void LoadExample(std::shared_ptr<SamplePage> page);  // null opens the menu
  void Build();
  void AddControl(Object& group, const SamplePage::Control& control);
  float FontSize(int pixels) const;

  Ref<Text> TextHeading, TextAnswer;
  Ref<Object> Controls, GroupBase, ButtonBase, FieldBase;

  KIVOGUI gui_;
  std::optional<ExampleType> exampleType_;
  std::map<std::string, std::shared_ptr<SamplePage>> pages_;  // kept, so that the fields' contents aren't lost
  std::shared_ptr<SamplePage> page_;
  std::string menuText_;
  std::vector<std::function<void()>> marks_;  // functions that mark the selected buttons

  DESCRIBE(FIELDS(TextHeading, TextAnswer, Controls, GroupBase, ButtonBase, FieldBase), OPERATIONS(OnClickClose))
};

}  // namespace talvora
