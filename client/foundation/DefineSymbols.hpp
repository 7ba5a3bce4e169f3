// The game doesn't read these.
#pragma once

// The switches of special builds. This one has none of them: what differs between its runs is in GameSettings.
namespace talvora::DefineSymbols {

// Editions.
constexpr bool Debug = false, Real = false, AlphaKR = false, RealQuenda = false, China = false, Cbt = false,
               AndroidVariant = false;

// Servers.
constexpr bool ServerKIVO = false, ServerMorvale = false, ServerTestBalance = false, ServerDev = false,
               ServerQa = false;
constexpr bool BundleCDNReal = false, BundleCDNRcr = false, BundleCDNLQA = false, BundleQA = false, BundleDev = false;

// The developers' tools.
constexpr bool DisableUiDebug = false, DisableUiFps = false, DisableUiDebugAddButton = false, DisableCheat = false,
               DisableReporter = false, DisableFileLogger = false, EnableLog = false;

// Features.
constexpr bool ActiveTutorial = false, EnableInapp = false, NoGPGS = false, CustomerSupport = false;

// Of the HTTP client.
constexpr bool DisableCookies = false, DisableCaching = false, DisableServerSentEvents = false,
               DisableWebSockets = false, DisableHubMessaging = false, DisableSocketMessaging = false,
               DisableAlternateTls = false, DisableFormEncoding = false;

}  // namespace talvora::DefineSymbols
