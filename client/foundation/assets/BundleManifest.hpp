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
  std::int32_t level = 0;  // 0 for what everyone needs, higher for optional resources
  std::string json;        // the entry as it was read, with members that this version doesn't know
};

// Which bundles there are, on the server or on the device, in their order. It comes from outside: names are checked to
// be plain paths below a folder.
class BundleManifest {
 public:
  // None for a text that is no manifest; the log says why.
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
