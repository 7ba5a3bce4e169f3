/*
 * Holds a platform object by index, releases it once and forwards the header's getters to the
 * bridge. A move clears the source's index, so the source's destructor releases nothing.
 */
#include "client/sdk/platform/bridge/PlatformRecord.hpp"

#include <utility>

namespace talvora {

PlatformRecord::PlatformRecord(RecordIndex index) : index_(index), keeper_(KivoNativeBridge::Instance().platform_) {}

PlatformRecord::PlatformRecord(PlatformRecord&& other) noexcept
    : index_(std::exchange(other.index_, {})), keeper_(std::move(other.keeper_)) {}

PlatformRecord& PlatformRecord::operator=(PlatformRecord&& other) noexcept {
  if (this == &other) return *this;
  Dispose();
  index_ = std::exchange(other.index_, {});
  keeper_ = std::move(other.keeper_);
  return *this;
}

void PlatformRecord::Dispose() {
  const auto keeper = keeper_.lock();
  if (*this && keeper) guarded("release of a platform object", [&] { keeper->ReleaseObject(index_.Value); });
  // Cleared even if the platform is gone, so a second Dispose, or the destructor after an early
  // one, does nothing.
  index_ = {};
}

std::string PlatformRecord::Ask(const PlatformEntry& entry, const std::string& arguments) const {
  return KivoNativeBridge::Instance().Get(entry, NativePluginUtil::MakeMessage(index_) + arguments);
}

}  // namespace talvora
