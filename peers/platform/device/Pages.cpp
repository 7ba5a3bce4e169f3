#include "client/sdk/platform/core/KIVOServiceProperties.hpp"
#include "client/sdk/platform/util/KIVOUiLauncher.hpp"
#include "client/sdk/platform/util/KIVOUtil.hpp"
#include "client/sdk/platform/util/KIVOWebClient.hpp"
#include "peers/platform/Services.hpp"

namespace talvora::local {
namespace {

using Page = LocalPlatform::Page;
using KeptPage = std::shared_ptr<Page>;

// The game's tables use this host for local pages, because their real address isn't known in advance.
constexpr std::string_view PortalInTables = "http://portal.talvora.test";

// Must have the same order as KIVOWebName.
constexpr const char* NamedPages[]{"/supports.terms.privacy",
                                   "/supports.terms.use",
                                   "/supports.terms.use",
                                   "/download",
                                   "/certification",
                                   "/supports.faq",
                                   "/supports.terms.punish",
                                   "/news",
                                   "/supports.cscenter",
                                   "/download",
                                   "",
                                   "/supports.quenda.event",
                                   "/supports.terms.privacy"};

// Takes a copy, because operator[] adds an empty address if the page has none.
std::string AddressOf(LocalPlatform& p, Page page) {
  if (page.action != KIVOUiUriAction::WEBVIEW) return p.WebAddress("/" + page.action);
  const std::string& url = page.parameters[KIVOUiUriParameterKey::WEB_URL];
  return url.starts_with(PortalInTables) ? p.WebAddress(url.substr(PortalInTables.size())) : url;
}

// Works on a copy, so the stored page keeps no url or onClose and can be launched again. Returns
// false without sending events if there is no web view, or if a WEBVIEW page's address isn't http
// or https.
bool Show(LocalPlatform& p, Page page) {
  page.url = AddressOf(p, page);
  const bool isWeb = page.url.starts_with("http://") || page.url.starts_with("https://");
  if (!p.OnWebView || (!isWeb && page.action == KIVOUiUriAction::WEBVIEW)) return false;
  page.onClose = [&p, alive = p.GetLifetimeToken()] {
    // The page can outlive the platform, so the token must be checked before p is used.
    if (alive.expired()) return;
    p.Event("onUiHide");
    p.Event("onUiClose");
  };
  p.OnWebView(std::move(page));
  p.Event("onUiShow");  // sent last, because opening this page may close another one, which sends onUiClose
  return true;
}

// Returns the script that answers a web page's request, or nullopt if the request is unknown.
std::optional<std::string> ScriptFor(LocalPlatform& p, const std::string& url) {
  if (url == "kivo://memberNo") return "onMemberNo(" + std::to_string(p.Session.MemberNo) + ")";
  if (url == "kivo://gameNo") return "onGameNo(" + std::to_string(p.Session.GameNo) + ")";
  return std::nullopt;
}

}  // namespace

void AddPageHandlers(LocalPlatform& p) {
  p.On(UiFunction::GetUiUri, [&p](std::string action) {
    // Before there is a member or service properties, the game gets a default index and no object
    // is added.
    if (p.Session.MemberNo == 0 && !p.Session.HasServiceProperties) return ObjectIndex();
    const auto page = std::make_shared<Page>(Page{std::move(action)});
    const auto has = [page](MessageReader& key) {
      return FormatQueryResult(page->parameters.contains(key.GetStringValue()));
    };
    // Looks in a temporary copy, so that asking for a missing key doesn't add it to the page,
    // where the getter above would then find it.
    const auto value = [page](MessageReader& key) { return Dictionary(page->parameters)[key.GetStringValue()]; };
    // The action is formatted once, now. The other two run whenever the game asks, so they see the
    // current parameters.
    return p.AddObject(page, {{3, page->action}, {4, has}, {5, value}}, PlatformModule::Ui);
  });
  p.On(
      UiFunction::SetParameter,
      [&p](ObjectIndex index, std::string key, std::string value) {
        p.SubjectOf<KeptPage>(index)->parameters[key] = std::move(value);
      },
      Access::Anyone);
  p.On(UiFunction::Launch, [&p](ObjectIndex index) { return Show(p, *p.SubjectOf<KeptPage>(index)); });

  p.On(KIVOServiceProperties::GetWebURL, [&p](KIVOServiceProperties::KIVOWebName name) {
    if (name == KIVOServiceProperties::KIVOWebName::DownloadUrl && !p.Settings.DownloadUrl.empty())
      return p.Settings.DownloadUrl;
    const auto number = static_cast<std::size_t>(name);
    // The table covers 0 to 12. A negative number becomes huge in the conversion, so this one
    // comparison rejects it too, with an empty string.
    return number < std::size(NamedPages) ? p.WebAddress(NamedPages[number]) : "";
  });
  p.On(KIVOUtil::GetPeldorUserAuthValidUrl, [&p] { return p.WebAddress("/certification"); });
  p.On(KIVOUtil::GetQuendaAuthUrl, [&p](std::string type) { return p.WebAddress("/certification?type=" + type); });

  p.On(KIVOWebClient::IsSupportedURI, [&p](std::string url) { return ScriptFor(p, url).has_value(); });
  p.On(KIVOWebClient::Process, [&p](std::string url) {
    const auto script = ScriptFor(p, url);
    Require(script.has_value(), "No such request", KIVO_RESULT_CODE_NOT_SUPPORTED_FUNCTION);
    return *script;
  });
}

}  // namespace talvora::local
