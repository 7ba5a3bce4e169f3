/*
 * Declares the records that describe other players: friends with their buildings and carts, short
 * profiles, ranking entries and ranking rewards. Each record passes its own type and an identifier
 * to XDR::Message and names its members in XDR_FIELDS, in the order of declaration. Some records
 * repeat the fields of a shorter one and add more at the end. They copy these fields rather than
 * inherit them, so a change to one record doesn't reach the other.
 */
#pragma once

#include "client/protocol/Message.hpp"

namespace talvora {

struct Proto_Friend final : XDR::Message<Proto_Friend, 141950522> {
  std::int64_t UserID{};
  std::string Name;
  std::int64_t LastLogin{};  // Unix seconds
  std::int32_t Level{};
  std::int32_t PlayerIcon{};
  std::int32_t FriendShipExp{};
  std::string PortraitURL;
  bool IsCanReceiveFP{};  // true if a friend point can be claimed
  bool IsCanSendGem{};
  // Because 2 is only a request, test for best friends with a comparison to 1, not with a test for
  // nonzero.
  std::int32_t EachOtherStatus{};  // 0 not best friends, 1 best friends, 2 requested by the player
  XDR_FIELDS(UserID, Name, LastLogin, Level, PlayerIcon, FriendShipExp, PortraitURL, IsCanReceiveFP, IsCanSendGem,
             EachOtherStatus)
};

// Has the first five fields of Proto_Friend, in the same order and with the same widths.
struct Proto_FriendBase final : XDR::Message<Proto_FriendBase, 228554266> {
  std::int64_t UserID{};
  std::string Name;
  std::int64_t LastLogin{};  // Unix seconds
  std::int32_t Level{};
  std::int32_t PlayerIcon{};
  XDR_FIELDS(UserID, Name, LastLogin, Level, PlayerIcon)
};

// Matches Proto_Building up to Y. SlotCount and Variable are absent, so this record can't tell
// when a construction ends.
struct Proto_FriendBuilding final : XDR::Message<Proto_FriendBuilding, 3299850> {
  std::uint16_t UID{};
  std::uint16_t BuildingId{};
  std::uint8_t Level{};
  std::uint8_t Status{};
  // For example, 3 is a turn of 270 degrees.
  std::uint8_t Rotate{};  // quarter turns
  std::int8_t X{};        // column on the village grid
  std::int8_t Y{};        // row on the village grid
  XDR_FIELDS(UID, BuildingId, Level, Status, Rotate, X, Y)
};

struct Proto_FriendCart final : XDR::Message<Proto_FriendCart, 148003322> {
  std::uint16_t BuildingUID{};
  std::uint16_t CartID{};
  std::uint8_t DirverID{};
  std::int32_t DriverLevel{};
  XDR_FIELDS(BuildingUID, CartID, DirverID, DriverLevel)
};

// Has the fields of Proto_RewardInfo, followed by the text RewardValue2.
struct Proto_RankRewardInfo final : XDR::Message<Proto_RankRewardInfo, 159657578> {
  std::uint8_t RewardType{};  // a RewardType
  std::int32_t RewardId{};
  std::int32_t RewardCount{};
  // With a RewardCount of 10 and 7 here, 3 went to the mailbox.
  std::int32_t InventoryAddCount{};  // amount added to the inventory; the rest was sent to the mailbox
  std::int64_t RewardValue1{};
  std::string RewardValue2;
  XDR_FIELDS(RewardType, RewardId, RewardCount, InventoryAddCount, RewardValue1, RewardValue2)
};

// Repeats all fields of Proto_Friend in the same order and adds Action.
struct Proto_ThanksFriend final : XDR::Message<Proto_ThanksFriend, 64794922> {
  std::int64_t UserID{};
  std::string Name;
  std::int64_t LastLogin{};  // Unix seconds
  std::int32_t Level{};
  std::int32_t PlayerIcon{};
  std::int32_t FriendShipExp{};
  std::string PortraitURL;
  bool IsCanReceiveFP{};
  bool IsCanSendGem{};
  std::int32_t EachOtherStatus{};  // 0 not best friends, 1 best friends, 2 requested by the player
  // Each action is one bit, so test it with a mask: 5 is 1 + 4, a gem and a friend point.
  std::int32_t Action{};           // the friend's actions: sum of 1 gem, 2 piggy, 4 friend point, 8 stamp
  XDR_FIELDS(UserID, Name, LastLogin, Level, PlayerIcon, FriendShipExp, PortraitURL, IsCanReceiveFP, IsCanSendGem,
             EachOtherStatus, Action)
};

struct Proto_UserBrief final : XDR::Message<Proto_UserBrief, 125726922> {
  std::int64_t UserID{};
  std::string Name;
  std::string ExactName;
  std::string PortraitURL;
  std::int32_t Level{};
  // 32 bits wide, while the friend records use 64 bits for the field of the same name.
  std::int32_t LastLogin{};  // Unix seconds
  std::string GuildID;
  std::int32_t Rank{};
  std::vector<std::string> AppliedGuild;
  double MasterScore{};
  double WeeklyScore{};
  std::vector<std::string> Gems;
  XDR_FIELDS(UserID, Name, ExactName, PortraitURL, Level, LastLogin, GuildID, Rank, AppliedGuild, MasterScore,
             WeeklyScore, Gems)
};

// Repeats the twelve fields of Proto_UserBrief in the same order, and then adds three of its own.
struct Proto_UserBriefEx final : XDR::Message<Proto_UserBriefEx, 19668218> {
  std::int64_t UserID{};
  std::string Name;
  std::string ExactName;
  std::string PortraitURL;
  std::int32_t Level{};
  std::int32_t LastLogin{};  // Unix seconds
  std::string GuildID;
  std::int32_t Rank{};
  std::vector<std::string> AppliedGuild;
  double MasterScore{};
  double WeeklyScore{};
  std::vector<std::string> Gems;
  std::int32_t BottleExp{};
  std::int32_t PlayerIcon{};
  std::int64_t UpdateAt{};
  XDR_FIELDS(UserID, Name, ExactName, PortraitURL, Level, LastLogin, GuildID, Rank, AppliedGuild, MasterScore,
             WeeklyScore, Gems, BottleExp, PlayerIcon, UpdateAt)
};

struct Proto_UserRankInfo final : XDR::Message<Proto_UserRankInfo, 245725546> {
  std::int64_t UserID{};
  std::string Name;
  std::int32_t Level{};
  std::int32_t rank{};
  double MasterScore{};
  double WeeklyScore{};
  std::int32_t PlayerIcon{};
  std::int64_t UpdateAt{};
  XDR_FIELDS(UserID, Name, Level, rank, MasterScore, WeeklyScore, PlayerIcon, UpdateAt)
};

}  // namespace talvora
