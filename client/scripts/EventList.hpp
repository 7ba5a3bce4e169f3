#pragma once

#include <cstdint>
#include <map>
#include <set>
#include <vector>

#include "client/masterdata/OrderedMap.hpp"
#include "client/protocol/ScriptValues.hpp"
#include "client/scripts/LiveEvent.hpp"

namespace talvora::GameEventSystem {

// A player's live events, in the order in which they came, and the variables that they share.
class EventList {
 public:
  using Serials = std::set<std::int32_t>;

  Variables Globals;
  // A script has added an event that only the server knows: its answer to the next completion must be waited for.
  bool IsServerNeeded = false;

  // Takes the server's list. Events that are held under the same id and serial stay as they are, with all that has
  // changed in them here. Returns the others. Init must follow.
  std::vector<LiveEventPtr> Overwrite(const GameEvents& events);
  // Makes the indexes anew.
  void Init();
  GameEvents ToRecord() const;

  const std::vector<LiveEventPtr>& All() const { return events_; }
  // Both null for none.
  LiveEventPtr Get(std::int32_t serial) const;
  LiveEventPtr GetGameEventData(const GameEvent& event) const;  // of the same id and serial
  bool HasEvent(std::int32_t id) const { return !GetEventSerialsByID(id).empty(); }
  const Serials& GetEventSerialsByID(std::int32_t id) const { return serialsById_.Get(id); }
  const Serials& GetEventSerialsByType(EventTypes type) const { return serialsByType_.Get(type); }
  // Scripts may count on these being behind: the first has the ids of removed events until the next Init, and the
  // second changes only then.
  LongList GetEventIDs() const;
  LongList GetEventIDsByType(EventTypes type) const;

  // The next one by the global "Counter", which moves on. Both ends count alike.
  std::int32_t TakeSerial();
  void Add(LiveEventPtr event);
  void RemoveBySerial(std::int32_t serial);
  void RemoveByID(std::int32_t id);

  // Scripts remove events while the list is gone through, so these stay until RemoveMarked, which returns their
  // serials.
  void MarkForRemoval(std::int32_t id);
  bool IsMarked(std::int32_t serial) const { return marked_.contains(serial); }
  Serials RemoveMarked();

 private:
  void Index(const LiveEventPtr& event);

  std::vector<LiveEventPtr> events_;
  std::map<std::int32_t, LiveEventPtr> bySerial_;
  OrderedMap<std::int32_t, Serials> serialsById_;
  OrderedMap<EventTypes, Serials> serialsByType_;
  OrderedMap<EventTypes, OrderedSet<std::int32_t>> idsByType_;
  Serials marked_;
};

}  // namespace talvora::GameEventSystem
