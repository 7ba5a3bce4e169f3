#pragma once

#include <string>

// Web pages that the platform shows over the game. Nothing opens before the platform is ready, or for an address that
// is not http(s).
namespace talvora::Utils {

void LaunchWebView(const std::string& uriAction);  // a page of the platform's own, such as "supports.cscenter"
void ShowWebView(const std::string& url);
void ShowTermView();  // how to cancel a purchase

}  // namespace talvora::Utils
