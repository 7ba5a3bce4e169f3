/*
 * Gives each request live state objects and keeps, next to each, the bytes last accepted. Open
 * loads an object from those bytes, AcceptChanges saves it back into them or RevertChanges drops
 * it, and Write passes the changed bytes to the store. The used_ and changed_ sets point into
 * entries_, whose map nodes stay in place while others come and go.
 */
#include "peers/server/States.hpp"

#include <algorithm>

namespace talvora {

std::map<std::string_view, States::Kind>& States::Kinds() {
  static std::map<std::string_view, Kind> kinds;
  return kinds;
}

bool States::CanRead(const std::string& name, const Bytes& data) {
  const auto kind = Kinds().find(name);
  if (kind == Kinds().end() || data.empty()) return true;  // empty data means that the state was deleted
  const std::unique_ptr<StoredState> state = kind->second.create();
  // After a disk error, a block may read as zeros, which many states would load without an error. Accept zeros only if
  // a new state would also be stored as zeros.
  if (std::ranges::count(data, 0) == std::ssize(data)) {
    const Bytes fresh = state->Save();
    // For example, if a fresh state saves as six zeros, four zeros pass and eight don't.
    return data.size() <= fresh.size() && std::ranges::equal(data, std::span(fresh).first(data.size()));
  }
  try {
    state->Load(data);
    return true;
  } catch (const std::exception&) {
    return false;
  }
}

bool States::Has(const Key& key) { return entries_.contains(key) || store_.ReadState(key.first, key.second); }

StoredState& States::Open(const Key& key) {
  Place& place = *entries_.try_emplace(key).first;
  used_.insert(&place);
  Entry& entry = place.second;
  if (entry.state) return *entry.state;
  // While a change waits for Write, the accepted bytes are newer than the stored ones, so reading
  // the store here would lose it.
  if (!changed_.contains(&place)) entry.accepted = store_.ReadState(key.first, key.second).value_or(Bytes());
  auto state = Kinds().at(key.second).create();
  if (!entry.accepted.empty()) state->Load(entry.accepted);
  entry.state = std::move(state);
  return *entry.state;
}

std::vector<std::int64_t> States::FindOwners(std::string_view name) {
  std::vector<std::int64_t> owners = store_.FindOwners(name);
  for (const auto* places : {&changed_, &used_}) {
    for (const Place* place : *places)
      if (place->first.second == name) owners.push_back(place->first.first);
  }
  std::ranges::sort(owners);
  owners.erase(std::unique(owners.begin(), owners.end()), owners.end());
  std::erase(owners, 0);
  return owners;
}

void States::AcceptChanges() {
  for (Place* place : std::exchange(used_, {})) {
    Entry& entry = place->second;
    if (!entry.state) continue;
    Bytes now = entry.state->Save();
    if (now == entry.accepted) continue;
    entry.accepted = std::move(now);
    changed_.insert(place);
  }
  // Runs after the saving above, so that changes the same request made to the deleted states are
  // discarded too.
  for (const std::int64_t owner : std::exchange(leaving_, {})) {
    // Adds entries for stored states that aren't cached, or the loop below would miss them.
    for (const std::string& name : store_.FindStateNames(owner)) entries_.try_emplace({owner, name});
    for (auto place = entries_.lower_bound({owner, ""}); place != entries_.end() && place->first.first == owner;
         ++place) {
      const auto kind = Kinds().find(place->first.second);
      if (kind != Kinds().end() && kind->second.outlivesVillage) continue;
      // The empty bytes mark the deletion, and Write stores them as such.
      place->second = {};
      changed_.insert(&*place);
    }
  }
}

void States::RevertChanges() {
  leaving_.clear();
  for (Place* place : std::exchange(used_, {})) {
    place->second.state.reset();
    // An empty entry in changed_ is a deletion that isn't written yet, so it must stay.
    if (place->second.accepted.empty() && !changed_.contains(place)) entries_.erase(place->first);
  }
}

void States::Write() {
  for (const Place* place : changed_)
    store_.WriteState(place->first.first, place->first.second, place->second.accepted);
  // Reached only if all writes succeeded; after an exception the places remain listed.
  changed_.clear();
}

void States::ClearCache() {
  leaving_.clear();
  used_.clear();
  changed_.clear();
  entries_.clear();
}

}  // namespace talvora
