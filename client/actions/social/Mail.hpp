// Taking what the mail box holds. The rewards are his on the reply, which names them with their mails. A failure
// stops the game: the server may have handed over what the client never heard of.
#pragma once

#include <vector>

#include "client/masterdata/Rewards.hpp"
#include "client/masterdata/tables/CommunityTables.hpp"
#include "client/protocol/messages/community/Mail.hpp"
#include "client/state/Reply.hpp"
#include "client/state/rules/Verdict.hpp"

namespace talvora::Actions {

Verdict CanTakeMail(const Rewards::Reward& attachment);
Reply<Proto_MailReward> TakeMail(std::int32_t mailId);
// Those that there is no room for stay.
Reply<std::vector<Proto_MailReward>> TakeAllMail(CommunityTables::Mail::MailKind kind);

}  // namespace talvora::Actions
