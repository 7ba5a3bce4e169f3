#include "peers/platform/DeviceAccounts.hpp"

namespace talvora {

DeviceAccounts::DeviceAccounts(Files& files, const Path& folder)
    : files_(files), damaged_(folder / "platform-accounts.damaged"), values_(files, folder / "platform-accounts") {}

std::optional<std::int64_t> DeviceAccounts::GetNumber(std::string_view key) const { return values_.getInteger(key); }
std::string DeviceAccounts::GetText(std::string_view key) const { return values_.getText(key).value_or(""); }

void DeviceAccounts::Set(std::string_view key, std::int64_t number) {
  values_.setInteger(key, number);
  values_.save();
}

void DeviceAccounts::Set(std::string_view key, const std::string& text) {
  values_.setText(key, text);
  values_.save();
}

// Keeps the damaged file, in case a member number can still be recovered from it.
void DeviceAccounts::AcknowledgeDamage() {
  if (WasDamaged()) files_.move(damaged_, damaged_.string() + ".old");
}

}  // namespace talvora
