#pragma once

// Compile-time switches of special builds. All are off in this build, and no code reads them. GameSettings contains the
// options that can be changed at run time.
namespace talvora::DefineSymbols {

// Editions of the game
constexpr bool Debug = false, Real = false, AlphaKR = false, RealQuenda = false, China = false, Cbt = false,
               AndroidVariant = false;

// Servers
constexpr bool ServerKIVO = false, ServerMorvale = false, ServerTestBalance = false, ServerDev = false,
               ServerQa = false;
constexpr bool BundleCDNReal = false, BundleCDNRcr = false, BundleCDNLQA = false, BundleQA = false, BundleDev = false;

// Developer tools
constexpr bool DisableUiDebug = false, DisableUiFps = false, DisableUiDebugAddButton = false, DisableCheat = false,
               DisableReporter = false, DisableFileLogger = false, EnableLog = false;

// Features
constexpr bool ActiveTutorial = false, EnableInapp = false, NoGPGS = false, CustomerSupport = false;

// HTTP client
constexpr bool DisableCookies = false, DisableCaching = false, DisableServerSentEvents = false,
               DisableWebSockets = false, DisableHubMessaging = false, DisableSocketMessaging = false,
               DisableAlternateTls = false, DisableFormEncoding = false;

}  // namespace talvora::DefineSymbols
