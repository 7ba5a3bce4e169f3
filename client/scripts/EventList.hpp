#pragma once

#include <cstdint>
#include <map>
#include <set>
#include <vector>

#include "client/masterdata/OrderedMap.hpp"
#include "client/protocol/ScriptValues.hpp"
#include "client/scripts/LiveEvent.hpp"

namespace talvora::GameEventSystem {

// A player's live events in the order in which they were added, and their global variables.
class EventList {
 public:
  using Serials = std::set<std::int32_t>;

  Variables Globals;
  // Set when a script adds an event that only the server can create. The client must then wait for the server's new
  // list.
  bool IsServerNeeded = false;

  // Replaces the list with the server's. Events with the same id and serial keep their local state. Returns the new
  // events. Call Init afterwards.
  std::vector<LiveEventPtr> Overwrite(const GameEvents& events);
  // Rebuilds the indexes by serial, id and type.
  void Init();
  GameEvents ToRecord() const;

  const std::vector<LiveEventPtr>& All() const { return events_; }
  // Return null if not found.
  LiveEventPtr Get(std::int32_t serial) const;
  LiveEventPtr GetGameEventData(const GameEvent& event) const;  // with the same id and serial
  bool HasEvent(std::int32_t id) const { return !GetEventSerialsByID(id).empty(); }
  const Serials& GetEventSerialsByID(std::int32_t id) const { return serialsById_.Get(id); }
  const Serials& GetEventSerialsByType(EventTypes type) const { return serialsByType_.Get(type); }
  // These can return outdated ids. GetEventIDs may include removed events, and the result of GetEventIDsByType only
  // changes when Init is called. Scripts may rely on this.
  LongList GetEventIDs() const;
  LongList GetEventIDsByType(EventTypes type) const;

  // Returns the global variable "Counter" and increments it. Client and server must generate the same serials.
  std::int32_t GenerateSerial();
  void Add(LiveEventPtr event);
  void RemoveBySerial(std::int32_t serial);
  void RemoveByID(std::int32_t id);

  // Scripts remove events while the list is iterated. Marked events therefore stay in the list until RemoveMarked,
  // which returns their serials.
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
