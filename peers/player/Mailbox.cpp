/*
 * Stores rewards as mails until they are removed or expire. Every new mail goes through Add, which
 * spreads the reward over MailType, MailValue1 and MailValue2; AttachmentOf puts it together again
 * from these fields. Expired mails stay stored until the next call of GetMails.
 */
#include "peers/player/Mailbox.hpp"

namespace talvora {
namespace {

constexpr std::int32_t NeverExpires = 9'999'999;  // stored in ExpireTime
constexpr std::int64_t LifeSeconds = 30 * 86400;

}  // namespace

Proto_RewardInfo Mailbox::Deliver(Kind kind, const Rewards::Reward& reward, std::int64_t now,
                                  const std::string& sender) {
  Proto_Mail& mail = Add(kind, reward);
  mail.ExpireTime = static_cast<std::int32_t>(now + LifeSeconds);
  mail.Sender = sender;
  Proto_RewardInfo info;
  info.RewardType = mail.MailType;
  info.RewardId = reward.RewardId;
  info.RewardCount = reward.RewardCount;
  return info;
}

std::vector<Proto_RewardInfo> Mailbox::Deliver(const PlayerTables::Reward& row, std::int64_t now) {
  std::vector<Proto_RewardInfo> infos;
  for (const Rewards::Reward& reward : row.RewardItems) infos.push_back(Deliver(Kind{row.MailKind}, reward, now));
  return infos;
}

void Mailbox::StoreOverflow(const Rewards::Reward& reward) { Add(Kind::Bonus, reward).ExpireTime = NeverExpires; }

// Leaves ExpireTime to the caller. The reference is only good until the list of mails changes.
Proto_Mail& Mailbox::Add(Kind kind, const Rewards::Reward& reward) {
  Proto_Mail& mail = mails_.emplace_back();
  // lastId_ is stored with the mails and doesn't go down, so the id of a removed mail isn't given
  // out again.
  mail.MailId = ++lastId_;
  mail.MailKind = static_cast<std::uint8_t>(kind);
  mail.MailType = static_cast<std::uint8_t>(reward.RewardType);
  mail.MailValue1 = reward.RewardId;
  mail.MailValue2 = reward.RewardCount;
  return mail;
}

std::vector<Proto_Mail> Mailbox::GetMails(std::int64_t now) {
  // NeverExpires is smaller than any present-day Unix time, so without the first test these mails
  // would be deleted at once.
  std::erase_if(mails_,
                [&](const Proto_Mail& mail) { return mail.ExpireTime != NeverExpires && mail.ExpireTime <= now; });
  return mails_;
}

void Mailbox::Remove(std::int32_t mailId) {
  std::erase_if(mails_, [&](const Proto_Mail& mail) { return mail.MailId == mailId; });
}

Rewards::Reward Mailbox::AttachmentOf(const Proto_Mail& mail) {
  return {RewardType{mail.MailType}, mail.MailValue1, mail.MailValue2};
}

}  // namespace talvora
