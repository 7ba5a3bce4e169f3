#pragma once

#include <memory>

#include "client/sdk/platform/bridge/PlatformRows.hpp"

namespace talvora {

// Something that the other half keeps for as long as this lives, such as a profile. Every getter asks it anew. A
// failed answer brings a record that is none, and whose getters give 0, false or nothing.
class PlatformRecord {
 public:
  PlatformRecord() = default;
  explicit PlatformRecord(RecordIndex index);
  PlatformRecord(PlatformRecord&& other) noexcept;
  PlatformRecord& operator=(PlatformRecord&& other) noexcept;
  ~PlatformRecord() { Dispose(); }

  explicit operator bool() const { return index_.Value != RecordIndex().Value; }
  RecordIndex Index() const { return index_; }
  // Calls that concern a record take its index.
  operator RecordIndex() const { return index_; }
  void Dispose();  // before its time

 protected:
  template <class Result, class... Arguments>
  Result Get(const PlatformEntry& entry, const Arguments&... arguments) const {
    return *this ? NativePluginUtil::ConvertValue<Result>(Ask(entry, NativePluginUtil::MakeMessage(arguments...)))
                 : Result();
  }

 private:
  std::string Ask(const PlatformEntry& entry, const std::string& arguments) const;

  RecordIndex index_;
  std::weak_ptr<PlatformBridge> keeper_;  // which may end first, with the game
};

}  // namespace talvora
