// Claiming rewards from the mailbox. The rewards have been credited when the reply completes. If a request fails, the
// game stops, because the server may have granted rewards that the client doesn't know about.
#pragma once

#include <vector>

#include "client/masterdata/Rewards.hpp"
#include "client/masterdata/tables/CommunityTables.hpp"
#include "client/protocol/messages/community/Mail.hpp"
#include "client/state/Reply.hpp"
#include "client/state/rules/Verdict.hpp"

namespace talvora::Actions {

Verdict CanClaimMail(const Rewards::Reward& attachment);
Reply<Proto_MailReward> ClaimMail(std::int32_t mailId);
// Mails stay in the box if there is no room for their rewards.
Reply<std::vector<Proto_MailReward>> ClaimAllMail(CommunityTables::Mail::MailKind kind);

}  // namespace talvora::Actions
