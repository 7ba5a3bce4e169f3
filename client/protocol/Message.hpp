// Every message and record of the protocol is a struct with its fields in wire order. They live in
// client/protocol/messages/, one header for each subject:
//
//   records/     what other messages carry: Players, Guilds, Battles, Village, Carts, Maps, Rewards
//   masterdata/  the design tables with their download messages: Achievements, Buffs, Buildings, Carts, Dungeons,
//                Guilds, Items, Maps, Market, Monsters, Players, Quests, Skills, Tutorials, Units; Versions
//   gameplay/    Login, PlayerData, Buildings, WorldMap, Items, Piggies, Units, Carts, Battles, Dungeons, Market,
//                Stands, Gamble, Shop, Developer
//   community/   Friends, VillageVisits, Boards, FriendDiscovery, FriendCarts, GuildMembers, GuildQueries,
//                GuildMissions, GuildWar, Chat, Mail, Notices, Rankings, NewbieQuests
//   events/      LiveEvents, DesignEvents, EventData, ProtectedScripts, Quests
//
// Related headers: Serializer.hpp (bytes), Registry.hpp (identifier to class), Fields.hpp (fields by name).
#pragma once

#include <cstddef>
#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace talvora::XDR {

class Reader;
class Writer;
struct MessageType;

class IMessage {
 public:
  virtual ~IMessage() = default;
  virtual const MessageType& GetMessageType() const = 0;

  std::int32_t GetID() const;
  std::string_view GetName() const;

  // A message at top level starts with its identifier. Load throws XDRException for another identifier, and for
  // input that ends early or repeats a key; the fields are then unusable.
  std::size_t GetLength() const;
  void Save(Writer& writer) const;
  void Load(Reader& reader);

  // The same without the identifier: for a record inside something else, and for a reader that has already used
  // the identifier to find the class.
  std::size_t GetFieldsLength() const;
  void SaveFields(Writer& writer) const;
  void LoadFields(Reader& reader);

  std::unique_ptr<IMessage> Clone() const;

  // Same class, same bytes: two fields that are both not-a-number count as equal.
  friend bool operator==(const IMessage& left, const IMessage& right);

 protected:
  IMessage() = default;
  IMessage(const IMessage&) = default;
  IMessage& operator=(const IMessage&) = default;
};

// Base of the message `Derived`. A request also names its answer: `using Response = ...;`.
template <class Derived, std::int32_t Identifier>
struct Message : IMessage {
  static constexpr std::int32_t nMsgID = Identifier;
  // Defined where the message is registered, which keeps its making out of everybody's headers.
  static const MessageType kMessageType;

  const MessageType& GetMessageType() const final { return kMessageType; }
};

// The message as a `T`, or null when it is something else.
template <class T>
const T* As(const IMessage& message) {
  return &message.GetMessageType() == &T::kMessageType ? static_cast<const T*>(&message) : nullptr;
}
template <class T>
T* As(IMessage& message) {
  return &message.GetMessageType() == &T::kMessageType ? static_cast<T*>(&message) : nullptr;
}

}  // namespace talvora::XDR

// Lists the fields of a message in wire order; everything else is made from this list. A field that isn't in it never
// travels.
#define XDR_FIELDS(...)                                              \
  static constexpr const char* FieldNames() { return #__VA_ARGS__; } \
  template <class Visitor>                                           \
  auto Visit(Visitor&& visit) const {                                \
    return visit(__VA_ARGS__);                                       \
  }
