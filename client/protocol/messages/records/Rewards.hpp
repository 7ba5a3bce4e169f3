#pragma once

#include "client/protocol/Message.hpp"

namespace talvora {

struct Proto_Board final : XDR::Message<Proto_Board, 90978746> {
  std::int64_t UserID{};
  std::string Name;
  std::int32_t Level{};
  std::int32_t PlayerIcon{};
  bool IsCanSendGem{};
  std::int32_t EachOtherStatus{};  // 0 not best friends, 1 best friends, 2 requested by the player
  std::string UID;
  std::string Message;  // the text, or the argument of a notice, such as a cart's table id
  std::int32_t RegTime{};
  std::uint8_t BoardType{};  // 0 written by a player; notices: 1 level-up, 2 cart upgrade, 3 dungeon cleared
  XDR_FIELDS(UserID, Name, Level, PlayerIcon, IsCanSendGem, EachOtherStatus, UID, Message, RegTime, BoardType)
};

struct Proto_ChatReportUser final : XDR::Message<Proto_ChatReportUser, 52382618> {
  std::int64_t UserId{};
  std::int64_t ReportedTime{};  // Unix seconds
  XDR_FIELDS(UserId, ReportedTime)
};

struct Proto_ChatReportedList final : XDR::Message<Proto_ChatReportedList, 164575626> {
  std::vector<Proto_ChatReportUser> users;
  XDR_FIELDS(users)
};

struct Proto_Mail final : XDR::Message<Proto_Mail, 102410058> {
  std::int32_t MailId{};
  std::uint8_t MailKind{};  // 1 friend point, 2 bonus, 3 gift, 4 attendance, 5 ranking, 6 services, 7 auth, 8 level-up
  std::uint8_t MailType{};  // a RewardType
  std::int32_t MailValue1{};  // table id of the attachment
  std::int32_t MailValue2{};  // amount of the attachment
  std::int32_t ExpireTime{};  // Unix seconds; 9999999 never, 0 already expired
  std::string Sender;
  XDR_FIELDS(MailId, MailKind, MailType, MailValue1, MailValue2, ExpireTime, Sender)
};

struct Proto_RewardInfo final : XDR::Message<Proto_RewardInfo, 152156714> {
  std::uint8_t RewardType{};  // a RewardType
  std::int32_t RewardId{};
  std::int32_t RewardCount{};
  std::int32_t InventoryAddCount{};  // amount added to the inventory; the rest was sent to the mailbox
  std::int64_t RewardValue1{};       // end of a buff, or unique id of a decoration or cart
  XDR_FIELDS(RewardType, RewardId, RewardCount, InventoryAddCount, RewardValue1)
};

struct Proto_MailReward final : XDR::Message<Proto_MailReward, 151629210> {
  std::int32_t MailId{};
  Proto_RewardInfo RewardInfo;
  XDR_FIELDS(MailId, RewardInfo)
};

struct Proto_NewbieQuest final : XDR::Message<Proto_NewbieQuest, 252687850> {
  std::int16_t QuestDay{};  // counted from 1
  std::int32_t QuestId{};
  std::int64_t CurrentCount{};
  std::int8_t Received{};  // above 0 if the reward was claimed
  XDR_FIELDS(QuestDay, QuestId, CurrentCount, Received)
};

struct Proto_NewbieQuests final : XDR::Message<Proto_NewbieQuests, 200940682> {
  std::vector<Proto_NewbieQuest> Quests;
  XDR_FIELDS(Quests)
};

struct Proto_Reward final : XDR::Message<Proto_Reward, 249134410> {
  std::int32_t RewardIndex{};  // index of a Master_Reward
  std::int32_t RewardTime{};
  XDR_FIELDS(RewardIndex, RewardTime)
};

}  // namespace talvora
