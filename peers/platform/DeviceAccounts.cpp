#include "peers/platform/DeviceAccounts.hpp"

namespace talvora {

DeviceAccounts::DeviceAccounts(Files& files, const Path& folder)
    : files_(files), damaged_(folder / "platform-accounts.damaged"), values_(files, folder / "platform-accounts") {}

std::optional<std::int64_t> DeviceAccounts::Number(std::string_view key) const { return values_.getInteger(key); }
std::string DeviceAccounts::Text(std::string_view key) const { return values_.getText(key).value_or(""); }

void DeviceAccounts::Set(std::string_view key, std::int64_t number) {
  values_.setInteger(key, number);
  values_.save();
}

void DeviceAccounts::Set(std::string_view key, const std::string& text) {
  values_.setText(key, text);
  values_.save();
}

// The bytes stay: somebody may yet read a member number out of them.
void DeviceAccounts::ForgetDamage() {
  if (WasDamaged()) files_.move(damaged_, damaged_.string() + ".old");
}

}  // namespace talvora
