#pragma once

#include <string>

// Web pages that the platform shows over the game. Does nothing if the platform isn't ready, or if the address isn't
// http(s).
namespace talvora::Utils {

void LaunchWebView(const std::string& uriAction);  // a page of the platform, such as "supports.cscenter"
void ShowWebView(const std::string& url);
void ShowTermView();  // explains how to cancel a purchase

}  // namespace talvora::Utils
