#include "peers/platform/DeviceAccounts.hpp"

namespace talvora {

DeviceAccounts::DeviceAccounts(Files& files, const Path& folder)
    : files_(files),
      damaged_(folder / "platform-accounts.damaged"),
      copies_{Preferences(files, folder / "platform-accounts"), Preferences(files, folder / "platform-accounts.copy")} {
}

std::optional<std::int64_t> DeviceAccounts::Number(std::string_view key) const {
  const auto number = copies_[0].getInteger(key);
  return number ? number : copies_[1].getInteger(key);
}

std::string DeviceAccounts::Text(std::string_view key) const {
  return copies_[0].getText(key).value_or(copies_[1].getText(key).value_or(""));
}

void DeviceAccounts::Set(std::string_view key, std::int64_t number) {
  for (Preferences& copy : copies_) {
    copy.setInteger(key, number);
    copy.save();
  }
}

void DeviceAccounts::Set(std::string_view key, const std::string& text) {
  for (Preferences& copy : copies_) {
    copy.setText(key, text);
    copy.save();
  }
}

// The bytes stay: somebody may yet read a member number out of them.
void DeviceAccounts::ForgetDamage() {
  if (WasDamaged()) files_.move(damaged_, damaged_.string() + ".old");
}

}  // namespace talvora
