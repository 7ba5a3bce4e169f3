#pragma once

#include <memory>

#include "client/sdk/platform/bridge/PlatformRows.hpp"

namespace talvora {

// An object that the platform keeps for the game, such as a profile. The destructor releases it. Every getter asks the
// platform. After a failed call the object is null, and its getters return 0, false or an empty value.
class PlatformRecord {
 public:
  PlatformRecord() = default;
  explicit PlatformRecord(RecordIndex index);
  PlatformRecord(PlatformRecord&& other) noexcept;
  PlatformRecord& operator=(PlatformRecord&& other) noexcept;
  ~PlatformRecord() { Dispose(); }

  explicit operator bool() const { return index_.Value != RecordIndex().Value; }
  RecordIndex Index() const { return index_; }
  // Lets an object be passed to functions that take an index.
  operator RecordIndex() const { return index_; }
  void Dispose();  // releases the object early

 protected:
  template <class Result, class... Arguments>
  Result Get(const PlatformEntry& entry, const Arguments&... arguments) const {
    return *this ? NativePluginUtil::ConvertValue<Result>(Ask(entry, NativePluginUtil::MakeMessage(arguments...)))
                 : Result();
  }

 private:
  std::string Ask(const PlatformEntry& entry, const std::string& arguments) const;

  RecordIndex index_;
  std::weak_ptr<PlatformBridge> keeper_;  // null once the platform has shut down
};

}  // namespace talvora
