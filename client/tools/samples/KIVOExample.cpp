/*
 * Shows a menu of platform samples and the pages behind it. The menu first asks for an example
 * type, then lists the pages. A press changes exampleType_ or page_ and calls Build, which
 * replaces all controls with those of the page or menu. Between builds, onUpdate refreshes the
 * answer text and the marks of chosen buttons.
 */
#include "client/tools/samples/KIVOExample.hpp"

#include "client/sdk/platform/core/KIVOCore.hpp"
#include "client/sdk/platform/util/KIVOUtil.hpp"
#include "engine/app/App.hpp"
#include "engine/ui/Layout.hpp"
#include "engine/ui/widgets/Button.hpp"
#include "engine/ui/widgets/InputField.hpp"

namespace talvora {
namespace {

constexpr float CanvasHeight = 720;

std::string GetSdkInfo() {
  KIVOCore& core = KIVOCore::Instance();
  if (!core.IsCreated()) core.CreateInstance();
  std::string configuration = KIVOExampleUtil::GetDisplayConfiguration();
  // Checked again because the creation can fail; then there are no SDK values to show.
  if (!core.IsCreated()) return configuration;
  return configuration +
         formatText(
             "\n>>>> SDK Info\n[KIVO Engine SDK version] : {0}\n[KIVO Native SDK version] : {1}\n[Game No] : {2}\n"
             "[Game ID] : {3}\n[Game version] : {4}\n",
             KIVOUtil::KIVOEngineSdkVersion, KIVOUtil::KIVONativeSdkVersion(), core.GetGameNo(), core.GetGameID(),
             core.GetGameVersion());
}

}  // namespace

void KIVOExample::OnShown() {
  const Vec2 screen = App::current().screen();
  // Comes before the font sizes and Build, which both read gui_.
  gui_.ApplyResolution(static_cast<int>(screen.x), static_cast<int>(screen.y));
  menuText_ = GetSdkInfo();
  TextHeading->setText(formatText("KIVO Engine SDK {0} Ver.", KIVOUtil::KIVOEngineSdkVersion));
  TextHeading->setFontSize(FontSize(gui_.BoxFontSize));
  TextAnswer->setFontSize(FontSize(gui_.TextAreaFontSize));
  Build();
}

// On a page this returns to the menu, and only from the menu does it close the screen. The example
// type stays chosen.
void KIVOExample::OnClickClose() { page_ ? LoadExample(nullptr) : Close(); }

void KIVOExample::onUpdate() {
  // Read anew at each update, so a result that reaches the page late still appears.
  TextAnswer->setText(page_ ? page_->textString : exampleType_ ? menuText_ : "Select an example");
  for (const auto& mark : marks_) mark();
}

KIVOExample::Groups KIVOExample::Menu() {
  const auto package = [this](const std::string& name, ExampleType type) {
    return SamplePage::Control{name, "KIVO example for " + name, [this, type] {
                                 exampleType_ = type;
                                 Build();
                               }};
  };
  if (!exampleType_)
    return {{package("Vavaz", ExampleType::Vavaz), package("Standard", ExampleType::Standard),
             package("StandardForCN", ExampleType::StandardForCN)}};

  const auto page = [this](const std::string& name, std::function<std::shared_ptr<SamplePage>()> make) {
    // The first press makes the page and stores it under its name; later presses find it there.
    return SamplePage::Control{
        name, name, [this, name, make] { LoadExample(pages_[name] ? pages_[name] : pages_[name] = make()); }};
  };
  // Entries with only a name and label have no OnPress, so AddControl makes their buttons
  // inactive.
  return {{{"Core", "Core"},
           {"Profile", "Profile"},
           page("Ranking", MakeRankingExample),
           page("Purchase", [this] { return MakePurchaseExample(*exampleType_); }),
           page("Util", MakeUtilExample),
           page("Ui", MakeKIVOUiExample),
           {"Social", "Social"}}};
}

void KIVOExample::LoadExample(std::shared_ptr<SamplePage> page) {
  page_ = std::move(page);
  Build();
}

void KIVOExample::Build() {
  // The marks refer to objects that are destroyed below, so onUpdate must not find them any more.
  marks_.clear();
  for (Object* group : Controls->children()) {
    group->setActive(false);
    group->destroy();
  }
  Controls->get<RectTransform>()->setAnchoredPosition({0, 0});
  Groups groups = page_ ? page_->Groups() : Menu();
  // Pages don't bring their own way back, so Build puts this group before theirs.
  if (page_)
    groups.insert(groups.begin(), SamplePage::Group{{"Back", "Back to main", [this] { LoadExample(nullptr); }}});
  for (const SamplePage::Group& group : groups) {
    Object& box = world().clone(*GroupBase, Controls.get());
    for (const SamplePage::Control& control : group) AddControl(box, control);
  }
}

void KIVOExample::AddControl(Object& group, const SamplePage::Control& control) {
  // A control with a Field becomes a text input, and one without becomes a button.
  Object& row = world().clone(control.Field ? *FieldBase : *ButtonBase, &group);
  Text& label = *row.child("Label")->get<Text>();
  label.setText(control.Label);
  if (control.Field) {
    Object& input = *row.child("Input");
    input.name = "Field" + control.Name;
    label.setFontSize(FontSize(gui_.LabelFontSize));
    input.get<InputField>()->setText(*control.Field);
    // Typed text goes straight into the page's own string, which must therefore outlive the input.
    // The listener is added after setText, so filling in the old text doesn't call it.
    input.get<InputField>()->valueChanged.Add(
        {this, [field = control.Field](const std::string& text) { *field = text; }});
    return;
  }
  row.name = "Button" + control.Name;
  label.setFontSize(FontSize(control.IsChosen ? gui_.SelectionGridBoxFontSize : gui_.ButtonFontSize));
  // With a ratio of 10, a button is 720 / 10 = 72 high, and one that can be chosen is 72 / 1.5 =
  // 48.
  row.get<LayoutElement>()->setPreferredSize(
      {-1, CanvasHeight / gui_.ButtonHeightRatio / (control.IsChosen ? 1.5f : 1)});
  Button& button = *row.get<Button>();
  button.setInteractable(control.OnPress != nullptr);
  if (control.OnPress) button.clicked.Add({this, control.OnPress});
  if (control.IsChosen) {
    marks_.push_back([mark = Ref(row.child("Chosen")), isChosen = control.IsChosen] { mark->setActive(isChosen()); });
  }
}

// Converts screen pixels to canvas units: on a screen 1440 pixels high, 20 pixels become 20 * 720
// / 1440 = 10.
float KIVOExample::FontSize(int pixels) const { return pixels * CanvasHeight / App::current().screen().y; }

}  // namespace talvora
