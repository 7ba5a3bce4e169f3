/*
 * Provides the sample page for the platform's own views, web pages and terms. Groups describes the
 * controls, whose presses call the launch methods, and these write their outcome to textString for
 * the screen to show. The chosen view and the field texts are members, so they survive when the
 * controls are built again.
 */
#include "client/sdk/platform/core/KIVOServiceProperties.hpp"
#include "client/sdk/platform/util/KIVOUiLauncher.hpp"
#include "client/sdk/platform/util/KIVOUtil.hpp"
#include "client/tools/samples/SamplePage.hpp"

namespace talvora {
namespace {

struct SampleView {
  const char *Name, *Label, *Action;
};
constexpr SampleView UiViews[]{{"Support", "CS Center", KIVOUiUriAction::SUPPORTS_CSCENTER},
                               {"Faq", "FAQ", KIVOUiUriAction::SUPPORTS_FAQ},
                               {"Notice", "Notice", KIVOUiUriAction::SUPPORTS_NOTICE},
                               {"Event", "QUENDA Event", KIVOUiUriAction::SUPPORTS_QUENDA_EVENT}};

class KIVOUiExample : public SamplePage {
 public:
  std::vector<Group> Groups() override {
    Group views;
    for (const SampleView& view : UiViews) {
      // UiViews has static storage, so the address of an entry stays valid and also identifies the
      // selected view. The null is the Field, which makes this a button.
      views.push_back({view.Name, view.Label, [this, &view] { selectedUiView_ = &view; }, nullptr,
                       [this, &view] { return selectedUiView_ == &view; }});
    }
    views.push_back({"LaunchView", "Launch UI view", [this] { LaunchView(); }});
    return {views,
            {Field("Url", "URL", webUrl_), {"LaunchWeb", "Launch web view", [this] { LaunchWebView(); }}},
            {Field("ShowAdPush", "showAdPush?(Y/N)", showAdPush_),
             {"Terms", "Launch alert view\n ShowTermsView", [this] { ShowTerms(); }}}};
  }

 private:
  void LaunchView() {
    const bool isLaunched = KIVOUiLauncher::Launch(KIVOUiFactory::GetUiUri(selectedUiView_->Action));
    textString = formatText(isLaunched ? "UI view [{0}] is launched." : "Failed to launch UI view [{0}].",
                            selectedUiView_->Action);
  }

  void LaunchWebView() {
    // An empty URL never reaches the launcher and counts as a failure.
    const bool isLaunched = !webUrl_.empty() && KIVOUiLauncher::LaunchWebPage(webUrl_, "KIVO web view");
    textString = isLaunched ? "Web view is launched.\n URL : " + webUrl_ : "Failed to launch web view.";
  }

  void ShowTerms() {
    // The answer arrives through the callback, which writes to this page, so the page has to exist
    // until then.
    KIVOUtil::ShowTermsView(IsYes(showAdPush_), KeepAlive([this](bool isAgree) { Show("Is agree?", isAgree); }));
  }

  // Starts at the first entry, Support, so LaunchView has a view to open before anything is
  // chosen.
  const SampleView* selectedUiView_ = UiViews;
  std::string showAdPush_ = "Y";
  std::string webUrl_ = KIVOServiceProperties::GetWebURL(KIVOServiceProperties::KIVOWebName::MiniBannerUrl);
};

}  // namespace

std::shared_ptr<SamplePage> MakeKIVOUiExample() { return std::make_shared<KIVOUiExample>(); }

}  // namespace talvora
