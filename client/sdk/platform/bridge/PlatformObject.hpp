#pragma once

#include <memory>

#include "client/sdk/platform/bridge/PlatformFunctions.hpp"

namespace talvora {

// An object that the platform keeps for the game, such as a profile. The destructor releases it. Every getter calls the
// platform. After a failed call, the object is null, and its getters return 0, false or an empty value.
class PlatformObject {
 public:
  PlatformObject() = default;
  explicit PlatformObject(ObjectIndex index);
  PlatformObject(PlatformObject&& other) noexcept;
  PlatformObject& operator=(PlatformObject&& other) noexcept;
  ~PlatformObject() { Dispose(); }

  explicit operator bool() const { return index_.Value != ObjectIndex().Value; }
  ObjectIndex Index() const { return index_; }
  // Allows passing an object to functions that take an index.
  operator ObjectIndex() const { return index_; }
  void Dispose();  // releases the object early

 protected:
  template <class Result, class... Arguments>
  Result Get(const PlatformEntry& entry, const Arguments&... arguments) const {
    return *this ? NativePluginUtil::ConvertValue<Result>(Ask(entry, NativePluginUtil::MakeMessage(arguments...)))
                 : Result();
  }

 private:
  std::string Ask(const PlatformEntry& entry, const std::string& arguments) const;

  ObjectIndex index_;
  std::weak_ptr<PlatformBridge> platform_;  // null once the platform has shut down
};

}  // namespace talvora
