/*
 * Collects the message types for boards, chat reports, mail, rewards and beginner quests into one
 * list through Register.
 */
#include "client/protocol/messages/records/Rewards.hpp"

#include "client/protocol/MessageCodec.hpp"

namespace talvora::XDR {

MessageTypes RecordRewards() {
  return Register<Proto_Board, Proto_ChatReportUser, Proto_ChatReportedList, Proto_Mail, Proto_RewardInfo,
                  Proto_MailReward, Proto_NewbieQuest, Proto_NewbieQuests, Proto_Reward>();
}

}  // namespace talvora::XDR
