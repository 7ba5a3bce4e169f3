#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace talvora {

struct BundleEntry {
  std::string name;
  std::string hash;        // 32 lower-case hexadecimal digits
  std::uint64_t size = 0;  // bytes
  std::int32_t level = 0;  // 0 if always needed, higher for optional resources
  std::string json;        // the original entry, to preserve members that this version doesn't use
};

// The list of bundles on the server or on the device. Names must be plain relative paths, so that a manipulated list
// can't overwrite other files.
class BundleManifest {
 public:
  // Logs an error and returns nullopt if the text isn't a valid manifest.
  static std::optional<BundleManifest> Parse(std::string_view text);
  std::string ToText() const;

  const std::vector<BundleEntry>& Entries() const { return entries_; }
  const BundleEntry* Find(std::string_view name) const;
  void Set(BundleEntry entry);
  void Remove(std::string_view name);

 private:
  std::vector<BundleEntry> entries_;
};

}  // namespace talvora
