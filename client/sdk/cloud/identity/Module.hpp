#pragma once

#include <functional>

#include "client/sdk/cloud/binding/Containers.hpp"

namespace talvora::Zumbra {

class Version : public Proxy<"Version"> {
 public:
  using Proxy::Proxy;
  Version() : Proxy(New<"new_Version">()) {}

  ZUMBRA_FIELD(std::int32_t, Major)
  ZUMBRA_FIELD(std::int32_t, Minor)
  ZUMBRA_FIELD(std::int32_t, Revision)
  ZUMBRA_FIELD(std::int32_t, Hotfix)
  ZUMBRA_FIELD(Text, String)
};

// The library's global functions.
namespace ZUMBRASDK {

using Logger = std::function<void(const Text& debugInfo)>;

struct Numbers {
  std::int32_t MorvaleSdkMajor, MorvaleSdkMinor, MorvaleSdkRevision, MorvaleSdkHotfix, MorvaleSdkVersion;
};

// Prepares the library on the first call, and returns the SDK's version numbers. The other functions in this namespace
// call SetUp themselves.
const Numbers& SetUp();

// Must be called before any object of the library is created.
void Initialize(const Text& publisherName, const Text& productName);
std::optional<Version> SdkVersion();  // both versions belong to the library and stay valid
std::optional<Version> EngineVersion();
void RemoveSessionRefreshToken();
Text DefaultChannelGroupId();

}  // namespace ZUMBRASDK

// Starts, updates, pauses and stops the library.
class Application : public Proxy<"Application"> {
 public:
  using Proxy::Proxy;
  Application() : Proxy(New<"new_Application">()) {}

  static Text ServerProduction() { return CallNative<"Application_ServerProduction_get", Text>(); }
  static Text ServerStaging() { return CallNative<"Application_ServerStaging_get", Text>(); }
  static Text ServerDevelopment() { return CallNative<"Application_ServerDevelopment_get", Text>(); }
  static void SetRequestTimeout(std::int32_t connectionTimeoutMillis) {
    CallNative<"Application_SetRequestTimeout">(connectionTimeoutMillis);
  }
  static void OverwriteServiceConfiguration(const Text& name, const Text& url, const TextMap& parameters) {
    CallNative<Rethrows("Application_OverwriteServiceConfiguration")>(name, url, parameters);
  }

  static void Initialize(const Text& publisherName, const Text& productName) {
    CallNative<Rethrows("Application_Initialize_0")>(publisherName, productName);
  }
  static void Initialize(const Text& publisherName) { CallNative<Rethrows("Application_Initialize_1")>(publisherName); }
  static void Initialize() { CallNative<"Application_Initialize_2">(); }
  static void InitializeWithPath(const Text& absolutePath) {
    CallNative<Rethrows("Application_InitializeWithPath_0")>(absolutePath);
  }
  static void InitializeWithPath() { CallNative<"Application_InitializeWithPath_1">(); }

  static void Update() { CallNative<"Application_Update">(); }  // call once per frame; runs the handlers
  static void Activate() { CallNative<"Application_Activate">(); }
  static void Suspend() { CallNative<"Application_Suspend">(); }
  static void Destroy() { CallNative<"Application_Destroy">(); }
  static void UrlOpened(const Text& url, const Text& sourceApplication) {
    CallNative<Rethrows("Application_UrlOpened_0")>(url, sourceApplication);
  }
  static void UrlOpened(const Text& url) { CallNative<Rethrows("Application_UrlOpened_1")>(url); }

  static void SetLogger(ZUMBRASDK::Logger logger);
  static void EnableInternalLogger() { CallNative<"Application_EnableInternalLogger">(); }
  static void DisableInternalLogger() { CallNative<"Application_DisableInternalLogger">(); }
};

}  // namespace talvora::Zumbra
