#pragma once

#include "engine/platform/Preferences.hpp"

namespace talvora {

// What the platform keeps on the device: who was signed in, the members of the identities that were used here, the
// player's consents. A guest has nothing else to show, so it matters that preferences are kept twice.
class DeviceAccounts {
 public:
  DeviceAccounts(Files& files, const Path& folder);

  std::optional<std::int64_t> Number(std::string_view key) const;
  std::string Text(std::string_view key) const;
  void Set(std::string_view key, std::int64_t number);
  void Set(std::string_view key, const std::string& text);

  // Whether the file was found damaged at this start or an earlier one, and the player doesn't know yet.
  bool WasDamaged() const { return files_.exists(damaged_); }
  void ForgetDamage();

 private:
  Files& files_;
  Path damaged_;
  Preferences values_;
};

}  // namespace talvora
