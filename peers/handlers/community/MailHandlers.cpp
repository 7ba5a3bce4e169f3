/*
 * Answers the mailbox requests: counting, listing, opening one mail and opening a whole kind at
 * once. The handlers start from MailsOf(), which hands out a copy of the player's mails as of the
 * session's time. The two receiving handlers check for room first and then go through Open(),
 * which takes the mail out of the mailbox and grants its attachment.
 */
#include <algorithm>

#include "client/protocol/messages/community/Mail.hpp"
#include "client/state/rules/checks/Room.hpp"
#include "peers/handlers/PlayerActions.hpp"
#include "peers/player/Mailbox.hpp"
#include "peers/player/PlayerHandlers.hpp"
#include "peers/player/Require.hpp"

namespace talvora {
namespace {

// Returns the list by value, so a handler can remove mails from the mailbox while it walks through
// the result.
std::vector<Proto_Mail> MailsOf(ActingPlayer& player) {
  return player.Session.State<Mailbox>().GetMails(player.Session.Now);
}

std::vector<Proto_Mail> MailsOf(ActingPlayer& player, std::uint8_t kind) {
  std::vector<Proto_Mail> mails = MailsOf(player);
  std::erase_if(mails, [&](const Proto_Mail& mail) { return mail.MailKind != kind; });
  return mails;
}

// Doesn't check for room, so callers must do that first. The mail must come from a copied list
// such as MailsOf() returns, because it is still read after its removal from the mailbox.
Proto_MailReward Open(ActingPlayer& player, const Proto_Mail& mail) {
  player.Session.State<Mailbox>().Remove(mail.MailId);
  Proto_MailReward reward;
  reward.MailId = mail.MailId;
  reward.RewardInfo = player.Reward(Mailbox::AttachmentOf(mail));
  return reward;
}

void Count(ActingPlayer& player, const QueryMailCountRequest&, QueryMailCountResponse& answer) {
  // One slot per mail kind. Kinds start at 1, so kind 1 is counted in slot 0. A kind of 0 would
  // wrap around in the subtraction below and make at() throw.
  answer.Counts.resize(static_cast<std::size_t>(Mailbox::Kind::LevelUp));
  for (const Proto_Mail& mail : MailsOf(player)) ++answer.Counts.at(mail.MailKind - 1u);
}

void Receive(ActingPlayer& player, const MailReceiveRequest& request, MailReceiveResponse& answer) {
  const std::vector<Proto_Mail> mails = MailsOf(player);
  const auto mail = std::ranges::find(mails, request.MailId, &Proto_Mail::MailId);
  if (mail == mails.end()) throw Refusal(NetworkResultCode::MISSING_OBJECT, "the player has no such mail");
  // Must come before Open(), which removes the mail before it grants the reward.
  Require(Actions::HasRoomFor(Mailbox::AttachmentOf(*mail)));
  answer.Reward = Open(player, *mail);
  // Open() has counted the gems or gold as acquired. Undo this, because the client only counts them when the player
  // opens all mail at once.
  const Rewards::Reward taken = Mailbox::AttachmentOf(*mail);
  if (taken.RewardType != RewardType::Gem && taken.RewardType != RewardType::Gold) return;
  const Currency currency = taken.RewardType == RewardType::Gem ? Currency::Gem : Currency::Gold;
  // For a mail with 50 gems, this counts -50 and cancels the 50 that were counted before.
  player.Count(ActingPlayer::ActionTypes::MONEY_ACQUIRED, static_cast<std::int32_t>(currency), -taken.RewardCount);
}

// Leaves mail in the mailbox if there is no room for its reward.
void ReceiveAll(ActingPlayer& player, const MailAllReceiveRequest& request, MailAllReceiveResponse& answer) {
  // Room is checked again for each mail, after the earlier rewards have been granted. A mail that
  // doesn't fit is skipped, and the loop goes on, so a later mail can still be opened.
  for (const Proto_Mail& mail : MailsOf(player, request.MailKind))
    if (Actions::HasRoomFor(Mailbox::AttachmentOf(mail))) answer.Rewards.push_back(Open(player, mail));
}

}  // namespace

void AddMailHandlers(PlayerHandlers& handlers) {
  handlers.On<QueryMailCountRequest>(Count);
  handlers.On<MailDataRequest>([](ActingPlayer& player, const MailDataRequest& request, MailDataResponse& answer) {
    answer.MailList = MailsOf(player, request.MailKind);
  });
  handlers.On<MailReceiveRequest>(Receive);
  handlers.On<MailAllReceiveRequest>(ReceiveAll);
}

}  // namespace talvora
