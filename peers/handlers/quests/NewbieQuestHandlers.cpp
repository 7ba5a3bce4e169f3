#include <algorithm>

#include "client/masterdata/tables/PlayerTables.hpp"
#include "client/masterdata/tables/QuestTables.hpp"
#include "client/protocol/messages/community/NewbieQuests.hpp"
#include "client/scripts/values/Quantities.hpp"
#include "client/state/rules/checks/Quests.hpp"
#include "peers/events/RecordScriptHost.hpp"
#include "peers/handlers/PlayerActions.hpp"
#include "peers/player/Calendar.hpp"
#include "peers/player/NewbieQuests.hpp"
#include "peers/player/PlayerHandlers.hpp"
#include "peers/player/Require.hpp"

namespace talvora {
namespace {

using Quest = QuestTables::NewbieQuest;

std::vector<Proto_NewbieQuest>& NewbieQuestsOf(ActingPlayer& player) {
  return player.Session.State<StoredNewbieQuests>().Data.Quests;
}

std::int64_t Progress(ActingPlayer& player, const Quest& quest) {
  RecordScriptHost host(player);
  GameEventSystem::Evaluator evaluator(host, nullptr);
  return ReadProgress(evaluator, quest.TargetType, quest.TargetId);
}

// If true, only actions after the quest's start count. Quests of the first day count from the beginning, since the
// player has been working on them already. Possessions always count, because the player may not be able to build a
// second kitchen. Removed bushes always count, because their number is limited.
bool CountsFromQuestStart(const Quest& row) {
  const GameDataType type{std::int32_t{row.TargetType}};
  const bool runsOut = type == GameDataType::BUSHREMOVECOUNT || type == GameDataType::CLOUDREMOVECOUNT;
  return row.Day > 1 && !runsOut && GameEventSystem::CountsActions(type);
}

// Also starts the quests that have become available since the last request.
void ListNewbieQuests(ActingPlayer& player, const GetNewbieQuestListRequest&, GetNewbieQuestListResponse& answer) {
  auto& quests = NewbieQuestsOf(player);
  const std::int32_t today = DayOf(player.Session.Now) - DayOf(player.Record.User.CreateTime) + 1;
  for (const auto& [id, row] : QuestRows().NewbieQuests) {
    const bool hasBegun = row->Day <= today && Actions::NewbieSecondsLeft() > 0;
    if (!hasBegun || std::ranges::count(quests, id, &Proto_NewbieQuest::QuestId) > 0) continue;
    Proto_NewbieQuest& quest = quests.emplace_back();
    quest.QuestDay = static_cast<std::int16_t>(row->Day);
    quest.QuestId = id;
    quest.CurrentCount = CountsFromQuestStart(*row) ? Progress(player, *row) : 0;
  }
  answer.mylist = quests;
}

void Claim(ActingPlayer& player, const GetNewbieRewardRequest& request, GetNewbieRewardResponse& answer) {
  auto& quests = NewbieQuestsOf(player);
  const auto quest = std::ranges::find(quests, request.questId, &Proto_NewbieQuest::QuestId);
  const auto row = QuestRows().GetNewbieQuest(request.questId);
  if (quest == quests.end() || quest->QuestDay != request.day || !row) {
    throw Refusal(NetworkResultCode::MISSING_OBJECT, "the player has no such quest");
  }
  // Claims may arrive days late. Check them as of the player's last known action, or they would be refused as expired.
  player.ResolveActionTime(player.Record.LastActionTime);
  Require(Actions::CanClaimNewbieQuest(row->Id, Progress(player, *row) - quest->CurrentCount, quest->Received > 0));
  quest->Received = 1;
  answer.reward = player.RewardAtLocation({row->RewardType, row->RewardId, row->RewardCount});
}

void ReceiveNewbieCart(ActingPlayer& player, const GetNewbieQuestCompleteRequest&,
                       GetNewbieQuestCompleteResponse& answer) {
  UserDataResponse& user = player.Record.User;
  Require(Actions::CanReceiveNewbieCart(std::ranges::count(NewbieQuestsOf(player), 1, &Proto_NewbieQuest::Received),
                                        user.NewbieQuestRewardReceived > 0));
  user.NewbieQuestRewardReceived = 1;
  answer.cart = player.AddCart(PlayerRows().PlayerSettings()->NewbieQuestCartId);
}

}  // namespace

void AddNewbieQuestHandlers(PlayerHandlers& handlers) {
  handlers.On<GetNewbieQuestListRequest>(ListNewbieQuests);
  handlers.On<GetNewbieRewardRequest>(Claim);
  handlers.On<GetNewbieQuestCompleteRequest>(ReceiveNewbieCart);
}

}  // namespace talvora
