#include "peers/server/States.hpp"

#include <algorithm>

namespace talvora {

StoredState& States::Find(const Key& key, const std::function<std::unique_ptr<StoredState>()>& create) {
  Entry& entry = entries_[key];
  entry.used = true;
  if (entry.state) return *entry.state;
  if (!entry.changed) entry.accepted = store_.ReadState(key.first, key.second).value_or(Bytes());
  auto state = create();
  if (!entry.accepted.empty()) state->Load(entry.accepted);
  entry.state = std::move(state);
  return *entry.state;
}

std::vector<std::int64_t> States::Owners(std::string_view name) {
  std::vector<std::int64_t> owners = store_.Owners(name);
  for (const auto& [key, entry] : entries_) {
    const bool unknown = std::ranges::find(owners, key.first) == owners.end();
    if (key.second == name && !entry.accepted.empty() && unknown) owners.push_back(key.first);
  }
  std::erase(owners, 0);
  return owners;
}

void States::Accept() {
  for (auto& [key, entry] : entries_) {
    if (!std::exchange(entry.used, false) || !entry.state) continue;
    Bytes now = entry.state->Save();
    if (now == entry.accepted) continue;
    entry.accepted = std::move(now);
    entry.changed = true;
  }
}

void States::Revert() {
  for (auto& [key, entry] : entries_) {
    if (std::exchange(entry.used, false)) entry.state.reset();
  }
}

void States::Write() {
  for (auto& [key, entry] : entries_) {
    if (entry.changed) store_.WriteState(key.first, key.second, entry.accepted);
  }
  for (auto& [key, entry] : entries_) entry.changed = false;
}

}  // namespace talvora
