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

// Something that the server keeps from one request to the next. Its class also has a name that never changes, under
// which it is stored: `static constexpr const char* Name = "village";`
class StoredState {
 public:
  // Of a player's own: whether he keeps it when he gives up his village and begins anew.
  static constexpr bool OutlivesVillage = false;

  virtual ~StoredState() = default;
  virtual Bytes Save() const = 0;
  virtual void Load(std::span<const std::uint8_t> bytes) = 0;  // throws for bytes that it didn't save
};

// The states of all players, and with owner 0 those that all players share. They stay in memory once they are read.
class States {
 public:
  explicit States(Storage& store) : store_(store) {}

  // For a store's records. One of a kind that nobody knows is believed.
  static bool CanRead(const std::string& name, const Bytes& data);

  // A new one where none is stored. The reference holds until the request is answered.
  template <class State>
  State& Get(std::int64_t owner) {
    if (!HasOwnName<State>) throw std::logic_error(std::string("several stored states are called ") + State::Name);
    return static_cast<State&>(Open({owner, State::Name}));
  }
  // Null where there is none: to ask makes nothing.
  template <class State>
  State* Find(std::int64_t owner) {
    return Has({owner, State::Name}) ? &Get<State>(owner) : nullptr;
  }
  // Who has such a state, shared ones left out.
  std::vector<std::int64_t> Owners(std::string_view name);

  // Once the request is accepted, all that he has is as new, but for what outlives a village.
  void GiveUpVillage(std::int64_t owner) { leaving_.insert(owner); }

  // Ends a request: what it changed is kept in memory, or forgotten.
  void Accept();
  void Revert();
  // Stores what was accepted since the last time.
  void Write();
  // Reads everything anew: for when writing has failed.
  void Forget();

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
  // By their names. Filled before the program's main: a store also holds states that nobody has asked for yet.
  static std::map<std::string_view, Kind>& Kinds();
  template <class State>
  static inline const bool HasOwnName{Kinds().emplace(State::Name, Kind{State::OutlivesVillage, New<State>}).second};

  bool Has(const Key& key);
  StoredState& Open(const Key& key);

  Storage& store_;
  std::map<Key, Entry> entries_;
  using Place = std::map<Key, Entry>::value_type;
  std::set<Place*> used_;     // by the request under way
  std::set<Place*> changed_;  // accepted, but not yet stored
  std::set<std::int64_t> leaving_;
};

}  // namespace talvora
