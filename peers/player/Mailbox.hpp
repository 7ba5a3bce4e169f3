#pragma once

#include <string>
#include <vector>

#include "client/masterdata/tables/CommunityTables.hpp"
#include "client/masterdata/tables/PlayerTables.hpp"
#include "client/protocol/messages/records/Rewards.hpp"
#include "peers/server/StoredFields.hpp"

namespace talvora {

// The mails of one player, each with something for him. Their ids mean nothing in another mailbox.
class Mailbox final : public StoredFields<Mailbox> {
 public:
  static constexpr const char* Name = "mailbox";
  using Kind = CommunityTables::Mail::MailKind;

  // A mail that expires after thirty days. The result says that all of it went to the mailbox.
  Proto_RewardInfo Deliver(Kind kind, const Rewards::Reward& reward, std::int64_t now, const std::string& sender = "");
  // A mail for each reward of the row, of the kind that it names.
  std::vector<Proto_RewardInfo> Deliver(const PlayerTables::Reward& row, std::int64_t now);
  // What is his already, but found no room: it never expires.
  void Keep(const Rewards::Reward& reward);

  // The oldest first; those that have expired are gone.
  std::vector<Proto_Mail> Waiting(std::int64_t now);
  void Remove(std::int32_t mailId);

  static Rewards::Reward AttachmentOf(const Proto_Mail& mail);

  auto Fields() { return std::tie(lastId_, mails_); }

 private:
  Proto_Mail& Add(Kind kind, const Rewards::Reward& reward);

  std::int32_t lastId_ = 0;
  std::vector<Proto_Mail> mails_;
};

}  // namespace talvora
