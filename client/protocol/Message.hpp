// Every message and record of the protocol is a struct with its fields in wire order. The structs are in
// client/protocol/messages/, with one header for each subject:
//
//   records/     parts of other messages: Players, Guilds, Battles, Village, Carts, Maps, Rewards
//   masterdata/  the master tables and their download messages: Achievements, Buffs, Buildings, Carts, Dungeons,
//                Guilds, Items, Maps, Market, Monsters, Players, Quests, Skills, Tutorials, Units; Versions
//   gameplay/    Login, PlayerData, Buildings, WorldMap, Items, Piggies, Units, Carts, Battles, Dungeons, Market,
//                Stands, Gamble, Shop, Developer
//   community/   Friends, VillageVisits, Boards, FriendDiscovery, FriendCarts, GuildMembers, GuildQueries,
//                GuildMissions, GuildWar, Chat, Mail, Notices, Rankings, NewbieQuests
//   events/      LiveEvents, DesignEvents, EventData, ProtectedScripts, Quests
//
// See also Serializer.hpp (encoding), Registry.hpp (finds a class by identifier) and Fields.hpp (fields by name).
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

  // Encode and decode a message, starting with its identifier. Load throws XDRException if the identifier differs, the
  // input ends early, or a key is repeated. Don't use the message after an exception.
  std::size_t GetLength() const;
  void Save(Writer& writer) const;
  void Load(Reader& reader);

  // Encode and decode only the fields, without the message's identifier. Use these for a record inside a message, or if
  // the identifier has already been read.
  std::size_t GetFieldsLength() const;
  void SaveFields(Writer& writer) const;
  void LoadFields(Reader& reader);

  std::unique_ptr<IMessage> Clone() const;

  // True if both messages have the same class and are encoded as the same bytes. NaN therefore equals NaN.
  friend bool operator==(const IMessage& left, const IMessage& right);

 protected:
  IMessage() = default;
  IMessage(const IMessage&) = default;
  IMessage& operator=(const IMessage&) = default;
};

// Base class of the message `Derived`. A request also names its response: `using Response = ...;`.
template <class Derived, std::int32_t Identifier>
struct Message : IMessage {
  static constexpr std::int32_t nMsgID = Identifier;
  // Defined in Registration.hpp.
  static const MessageType kMessageType;

  const MessageType& GetMessageType() const final { return kMessageType; }
};

// Casts the message to `T`. Null if it has another type.
template <class T>
const T* As(const IMessage& message) {
  return &message.GetMessageType() == &T::kMessageType ? static_cast<const T*>(&message) : nullptr;
}
template <class T>
T* As(IMessage& message) {
  return &message.GetMessageType() == &T::kMessageType ? static_cast<T*>(&message) : nullptr;
}

}  // namespace talvora::XDR

// Lists the fields of a message in wire order. Fields that aren't listed are never sent.
#define XDR_FIELDS(...)                                              \
  static constexpr const char* FieldNames() { return #__VA_ARGS__; } \
  template <class Visitor>                                           \
  auto Visit(Visitor&& visit) const {                                \
    return visit(__VA_ARGS__);                                       \
  }
