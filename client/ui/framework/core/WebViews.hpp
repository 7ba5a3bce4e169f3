#pragma once

#include <string>

// Show web pages over the game. Nothing happens if the platform isn't ready, or if the address doesn't start with
// http:// or https://.
namespace talvora::Utils {

void LaunchWebView(const std::string& uriAction);  // a page of the platform, such as "supports.cscenter"
void ShowWebView(const std::string& url);
void ShowTermView();  // explains how to cancel a purchase

}  // namespace talvora::Utils
