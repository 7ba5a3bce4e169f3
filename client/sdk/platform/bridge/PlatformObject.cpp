/*
 * Ties the lifetime of an object kept by the platform to a C++ owner: the index names the object,
 * and a weak reference shows whether the platform still runs.
 */
#include "client/sdk/platform/bridge/PlatformObject.hpp"

#include <utility>

namespace talvora {

PlatformObject::PlatformObject(ObjectIndex index) : index_(index), platform_(KivoNativeBridge::Instance().platform_) {}

PlatformObject::PlatformObject(PlatformObject&& other) noexcept
    : index_(std::exchange(other.index_, {})), platform_(std::move(other.platform_)) {}

// Releases the current object before taking over the other one. Without the self-check, Dispose
// would release the object being kept.
PlatformObject& PlatformObject::operator=(PlatformObject&& other) noexcept {
  if (this == &other) return *this;
  Dispose();
  index_ = std::exchange(other.index_, {});
  platform_ = std::move(other.platform_);
  return *this;
}

void PlatformObject::Dispose() {
  const auto platform = platform_.lock();
  if (*this && platform) runGuarded("release of a platform object", [&] { platform->ReleaseObject(index_.Value); });
  index_ = {};
}

// Puts the object's index ahead of the getter's own arguments.
std::string PlatformObject::Ask(const PlatformEntry& entry, const std::string& arguments) const {
  return KivoNativeBridge::Instance().Get(entry, NativePluginUtil::MakeMessage(index_) + arguments);
}

}  // namespace talvora
