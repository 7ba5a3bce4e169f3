/*
 * Fetches a screen's URI, sets its parameters and launches it. A null URI may pass through these
 * steps: SetParameter ignores it and Launch returns false, so LaunchWebPage needs no check of its
 * own.
 */
#include "client/sdk/platform/util/KIVOUiLauncher.hpp"

#include "client/sdk/platform/bridge/KIVOLog.hpp"

namespace talvora {

void KIVOUiUri::SetParameter(const std::string& key, const std::string& val) {
  if (*this) UiFunction::SetParameter(Index(), key, val);
}

KIVOUiUri KIVOUiFactory::GetUiUri(const std::string& action) {
  KIVOUiUri uri = UiFunction::GetUiUri(action);
  if (!uri) KIVOLog::Error("Login or LoadServiceProperties must be called.");
  return uri;
}

// The null test comes first, so Index() is never read from a null URI here.
bool KIVOUiLauncher::Launch(const KIVOUiUri& uiUri) { return uiUri && UiFunction::Launch(uiUri.Index()); }

bool KIVOUiLauncher::LaunchWebPage(const std::string& url, const std::string& title) {
  KIVOUiUri uri = KIVOUiFactory::GetUiUri(KIVOUiUriAction::WEBVIEW);
  if (!title.empty()) uri.SetParameter(KIVOUiUriParameterKey::TITLE, title);
  uri.SetParameter(KIVOUiUriParameterKey::WEB_URL, url);
  return Launch(uri);
}

}  // namespace talvora
