#pragma once

#include <string>
#include <vector>

#include "client/masterdata/tables/CommunityTables.hpp"
#include "client/masterdata/tables/PlayerTables.hpp"
#include "client/protocol/messages/records/Rewards.hpp"
#include "peers/server/StoredFields.hpp"

namespace talvora {

// A player's mails, each with a reward. Mail ids are only unique within a mailbox.
class Mailbox final : public StoredFields<Mailbox> {
 public:
  static constexpr const char* Name = "mailbox";
  using Kind = CommunityTables::Mail::MailKind;

  // Adds a mail that expires after 30 days. Returns a description of the reward for the client.
  Proto_RewardInfo Deliver(Kind kind, const Rewards::Reward& reward, std::int64_t now, const std::string& sender = "");
  // Adds a mail for each reward of a table row.
  std::vector<Proto_RewardInfo> Deliver(const PlayerTables::Reward& row, std::int64_t now);
  // Adds a mail with a reward for which there was no room. It never expires.
  void StoreOverflow(const Rewards::Reward& reward);

  // Deletes expired mails and returns the others, the oldest first.
  std::vector<Proto_Mail> GetMails(std::int64_t now);
  void Remove(std::int32_t mailId);

  static Rewards::Reward AttachmentOf(const Proto_Mail& mail);

  auto Fields() { return std::tie(lastId_, mails_); }

 private:
  Proto_Mail& Add(Kind kind, const Rewards::Reward& reward);

  std::int32_t lastId_ = 0;
  std::vector<Proto_Mail> mails_;
};

}  // namespace talvora
