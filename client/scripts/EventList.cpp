/*
 * Keeps the live events in a vector in the order of their arrival, with indexes that find them by
 * serial, id and type. Add and the removals update the serial indexes at once, but after Overwrite
 * these describe the old list until Init has run. Removal during iteration has two steps:
 * MarkForRemoval only collects serials, and RemoveMarked later removes those events.
 */
#include "client/scripts/EventList.hpp"

#include <algorithm>
#include <utility>

namespace talvora::GameEventSystem {

std::vector<LiveEventPtr> EventList::Overwrite(const GameEvents& events) {
  std::vector<LiveEventPtr> all, fresh;
  for (const GameEvent& event : events.GameEventData) {
    const LiveEventPtr held = GetGameEventData(event);
    // A new event goes into both lists as the same shared object, so changes to a returned event
    // also show in the list.
    all.push_back(held ? held : fresh.emplace_back(std::make_shared<LiveEvent>(event)));
  }
  // Replaced only after the loop, because GetGameEventData searches the old list for events to
  // keep.
  events_ = std::move(all);
  return fresh;
}

void EventList::Init() {
  bySerial_.clear();
  serialsById_.Clear();
  serialsByType_.Clear();
  idsByType_.Clear();
  for (const LiveEventPtr& event : events_) {
    Index(event);
    idsByType_[event->Type].Add(event->ID);
  }
}

void EventList::Index(const LiveEventPtr& event) {
  bySerial_[event->Serial] = event;
  serialsById_[event->ID].insert(event->Serial);
  serialsByType_[event->Type].insert(event->Serial);
}

GameEvents EventList::ToRecord() const {
  GameEvents record;
  for (const LiveEventPtr& event : events_) record.GameEventData.push_back(*event);
  return record;
}

LiveEventPtr EventList::Get(std::int32_t serial) const {
  const auto found = bySerial_.find(serial);
  return found == bySerial_.end() ? nullptr : found->second;
}

LiveEventPtr EventList::GetGameEventData(const GameEvent& event) const {
  const auto found = std::ranges::find_if(
      events_, [&](const LiveEventPtr& each) { return each->Serial == event.Serial && each->ID == event.ID; });
  return found == events_.end() ? nullptr : *found;
}

LongList EventList::GetEventIDs() const {
  LongList ids;
  for (const auto& [id, serials] : serialsById_) ids.push_back(id);
  return ids;
}

LongList EventList::GetEventIDsByType(EventTypes type) const {
  const OrderedSet<std::int32_t>& ids = idsByType_.Get(type);
  return {ids.begin(), ids.end()};
}

// Falls back to the highest serial plus one if the counter is missing, isn't an integer or is
// already in use. With live serials 3, 7 and 9 and a counter of 7, it returns 10 and stores 11.
// The check relies on the serial index, so call Init first after Overwrite.
std::int32_t EventList::GenerateSerial() {
  const ScriptValue counter = ReadVariable(Globals.values, "Counter");
  const auto* next = std::get_if<std::int64_t>(&counter);
  auto serial = static_cast<std::int32_t>(next ? *next : 0);
  if (!next || bySerial_.contains(serial))
    serial = bySerial_.empty() ? 1 : static_cast<std::int32_t>(std::int64_t{bySerial_.rbegin()->first} + 1);
  WriteVariable(Globals.values, "Counter", std::int64_t{serial} + 1);
  return serial;
}

void EventList::Add(LiveEventPtr event) { Index(events_.emplace_back(std::move(event))); }

void EventList::RemoveBySerial(std::int32_t serial) {
  const LiveEventPtr event = Get(serial);
  if (!event) return;
  bySerial_.erase(serial);
  // This can leave an empty set under the id. HasEvent therefore tests for an empty set, while
  // GetEventIDs still lists the id.
  serialsById_[event->ID].erase(serial);
  serialsByType_[event->Type].erase(serial);
  std::erase(events_, event);
}

void EventList::RemoveByID(std::int32_t id) {
  // Iterates over a copy, because RemoveBySerial erases from the set that is being read.
  for (const std::int32_t serial : Serials(GetEventSerialsByID(id))) RemoveBySerial(serial);
  // Rebuilds the index without the id, so that GetEventIDs stops listing it.
  OrderedMap<std::int32_t, Serials> others;
  for (const auto& [other, serials] : serialsById_)
    if (other != id) others.Add(other, serials);
  serialsById_ = std::move(others);
}

void EventList::MarkForRemoval(std::int32_t id) {
  const Serials& serials = GetEventSerialsByID(id);
  marked_.insert(serials.begin(), serials.end());
}

EventList::Serials EventList::RemoveMarked() {
  // A marked event may already be gone. RemoveBySerial ignores its serial, but the result still
  // includes it.
  for (const std::int32_t serial : marked_) RemoveBySerial(serial);
  return std::exchange(marked_, {});
}

}  // namespace talvora::GameEventSystem
