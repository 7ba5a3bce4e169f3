#pragma once

#include <map>
#include <memory>
#include <set>
#include <stdexcept>
#include <string>
#include <string_view>
#include <utility>

#include "peers/server/Storage.hpp"

namespace talvora {

// Data that the server keeps between requests. Each class needs a name under which it is stored. The name must never
// change: `static constexpr const char* Name = "village";`
class StoredState {
 public:
  // True if the state remains when a player gives up the village and starts again.
  static constexpr bool OutlivesVillage = false;

  virtual ~StoredState() = default;
  virtual Bytes Save() const = 0;
  virtual void Load(std::span<const std::uint8_t> bytes) = 0;  // throws if the bytes don't come from Save
};

// Caches the states of all players. Owner 0 has the states that all players share.
class States {
 public:
  explicit States(Storage& store) : store_(store) {}

  // True if the data can be loaded, or if there is no state with that name. Used by Storage for records without a
  // checksum.
  static bool CanRead(const std::string& name, const Bytes& data);

  // Creates the state if none is stored. The reference is valid until the request is finished.
  template <class State>
  State& Get(std::int64_t owner) {
    if (!HasOwnName<State>) throw std::logic_error(std::string("several stored states are called ") + State::Name);
    return static_cast<State&>(Open({owner, State::Name}));
  }
  // Returns null if the owner has no such state.
  template <class State>
  State* Find(std::int64_t owner) {
    return Has({owner, State::Name}) ? &Get<State>(owner) : nullptr;
  }
  // Returns the players who have this state.
  std::vector<std::int64_t> FindOwners(std::string_view name);

  // Makes the next AcceptChanges() delete the owner's states, except for those whose OutlivesVillage is true.
  void GiveUpVillage(std::int64_t owner) { leaving_.insert(owner); }

  // Call one of these at the end of each request, to keep or undo its changes. Neither writes to the store.
  void AcceptChanges();
  void RevertChanges();
  // Writes all accepted changes to the store.
  void Write();
  // Clears the cache, so that everything is read again. Call after an error.
  void ClearCache();

 private:
  using Key = std::pair<std::int64_t, std::string>;
  struct Entry {
    std::unique_ptr<StoredState> state;
    Bytes accepted;
  };
  struct Kind {
    bool outlivesVillage;
    std::unique_ptr<StoredState> (*create)();
  };
  template <class State>
  static std::unique_ptr<StoredState> New() {
    return std::make_unique<State>();
  }
  // All kinds of state by name. Filled during static initialization, because a store may contain states that no request
  // has used yet.
  static std::map<std::string_view, Kind>& Kinds();
  template <class State>
  static inline const bool HasOwnName{Kinds().emplace(State::Name, Kind{State::OutlivesVillage, New<State>}).second};

  bool Has(const Key& key);
  StoredState& Open(const Key& key);

  Storage& store_;
  std::map<Key, Entry> entries_;
  using Place = std::map<Key, Entry>::value_type;
  std::set<Place*> used_;     // by the current request
  std::set<Place*> changed_;  // accepted, but not written yet
  std::set<std::int64_t> leaving_;
};

}  // namespace talvora
