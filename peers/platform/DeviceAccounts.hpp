#pragma once

#include "engine/platform/Preferences.hpp"

namespace talvora {

// The platform's data on this device: the last login, the member numbers of all accounts used here, and the player's
// consents. Guests can lose their account without this file, so Preferences keeps a backup.
class DeviceAccounts {
 public:
  DeviceAccounts(Files& files, const Path& folder);

  std::optional<std::int64_t> GetNumber(std::string_view key) const;
  std::string GetText(std::string_view key) const;
  void Set(std::string_view key, std::int64_t number);
  void Set(std::string_view key, const std::string& text);

  // True if the accounts file was damaged, and the player hasn't been told yet.
  bool WasDamaged() const { return files_.exists(damaged_); }
  void AcknowledgeDamage();

 private:
  Files& files_;
  Path damaged_;
  Preferences values_;
};

}  // namespace talvora
