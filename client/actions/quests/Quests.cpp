/*
 * Runs quests and missions by their event serial: accepting, deleting, completing, skipping the
 * wait, and claiming rewards. Each action repeats its checks before it changes anything, and
 * refuses while the event reporter is busy. Deleting and completing take time, so they return a
 * reply that a callback resolves, with the wait sign shown until then. The other actions return
 * their verdict at once.
 */
#include "client/actions/quests/Quests.hpp"

#include "client/actions/Costs.hpp"
#include "client/actions/Shorthands.hpp"
#include "client/masterdata/tables/ItemTables.hpp"
#include "client/state/GameState.hpp"
#include "client/state/map/MapState.hpp"
#include "client/state/quests/AchievementState.hpp"
#include "client/state/quests/QuestState.hpp"

namespace talvora::Actions {
namespace {

using Quest = QuestState::Quest;

Verdict AreEventsReported() { return Check(!Game().Reporter().IsBusy(), Reason::WrongState); }

bool IsAtHome() { return Maps().IsMapMyVillage() && Game().IsMyVillage(); }

// Returns only the first item, because the quest board shows only one.
Rewards PresentOf(const Quest& quest) {
  Rewards present;
  if (!quest.RewardItems.Empty())
    present.Add(RewardType::Item, quest.RewardItems.begin()->first, quest.RewardItems.begin()->second);
  return present;
}

// Takes into account that completing the quest removes the required items, which makes room.
Verdict HasRoomForPresents(const Quest& quest) {
  using Sort = ItemSort;
  // Computes the net change of one store. A quest that gives 5 materials and takes 8 changes the
  // material store by -3. Items of another sort, or without a row, don't count.
  const auto growthOf = [&quest](Sort store) {
    const auto countIn = [store](const auto& items) {
      std::int64_t count = 0;
      for (const auto& [itemId, amount] : items)
        if (const auto item = ItemRows().GetItem(itemId); item && item->GetSort() == store) count += amount;
      return count;
    };
    return countIn(quest.RewardItems) - countIn(quest.ItemRequirements);
  };
  // Without reward items the stores can only shrink, so there is nothing to check.
  if (quest.RewardItems.Empty()) return {};
  return AllOf({HasRoom(InventoryType::Material, growthOf(Sort::Material)),
                HasRoom(InventoryType::Product, growthOf(Sort::Product))});
}

Gains GrantQuestRewards(const Quest& quest) {
  // Any type other than WorldQuest is counted as a village quest.
  Count(quest.Type() == QuestState::QuestType::WorldQuest ? ActionTypes::QuestCompleteCount_World
                                                          : ActionTypes::QuestCompleteCount_Village);
  Gains gains;
  Grant(gains, {RewardType::Gold, 0, quest.RewardGold});
  Grant(gains, {RewardType::Exp, 0, quest.RewardExp});
  for (const Rewards::Reward& reward : PresentOf(quest)) Grant(gains, reward);
  return gains;
}

// Creates a reply, and shows the wait sign until it completes.
template <class T>
Reply<T> MakeReplyWithWaitSign() {
  Reply<T> reply;
  Game().Host().ShowWaiting(true);
  // Attached before the caller starts its request, so the sign is hidden even if the reply
  // resolves at once. The caller must resolve the reply, or the sign stays.
  reply.then(Game(), [] { Game().Host().ShowWaiting(false); });
  return reply;
}

}  // namespace

Verdict HasItemsFor(const Quest& quest) {
  // Stops at the first item that is short, so the verdict describes only that one. A quest without
  // requirements passes.
  for (const auto& [itemId, count] : quest.ItemRequirements)
    if (const Verdict verdict = HasItems(itemId, count); !verdict) return verdict;
  return {};
}

Verdict AcceptQuest(std::int32_t serial) {
  const Verdict verdict = AllOf({CanAcceptQuest(serial), AreEventsReported()});
  // The empty callback means that nothing here waits for the outcome. The verdict covers only the
  // checks made beforehand.
  if (verdict) Quests().AcceptQuest(serial, {});
  return LogIfRefused(verdict);
}

Verdict CanDeleteQuest(std::int32_t serial) {
  const auto quest = Quests().GetQuest(serial);
  if (!quest) return {Reason::Unknown};
  // CanCompleteQuest builds on this check, so a condition added here also restricts completing.
  return AllOf({Check(quest->Active() && quest->IsValid() && IsAtHome(), Reason::WrongState), AreEventsReported()});
}

Reply<> DeleteQuest(std::int32_t serial) {
  if (const Verdict verdict = CanDeleteQuest(serial); !verdict) return LogAndRefuse(verdict);
  const Reply<> reply = MakeReplyWithWaitSign<void>();
  Quests().CancelQuest(serial, {Game(), [resolve = reply.resolver()] { resolve(Outcome<>{0}); }});
  return reply;
}

Verdict CanCompleteQuest(std::int32_t serial) {
  if (const Verdict verdict = CanDeleteQuest(serial); !verdict) return verdict;
  const auto quest = Quests().GetQuest(serial);
  // CanDeleteQuest has already refused an unknown serial, so the quest exists here.
  return AllOf({HasItemsFor(*quest), HasRoomForPresents(*quest)});
}

Reply<Gains> CompleteQuest(std::int32_t serial) {
  if (const Verdict verdict = CanCompleteQuest(serial); !verdict) return LogAndRefuse<Gains>(verdict);
  const Reply<Gains> reply = MakeReplyWithWaitSign<Gains>();
  // The quest is looked up now and kept by the callback, because the server's response replaces
  // the events. By then the serial might no longer lead to this quest, whose rewards are still to
  // be granted.
  Quests().CompleteQuest(serial, {Game(), [quest = Quests().GetQuest(serial), resolve = reply.resolver()] {
                                    resolve(Outcome<Gains>{0, GrantQuestRewards(*quest)});
                                  }});
  return reply;
}

Verdict SkipQuestWait(std::int32_t serial) {
  const auto quest = Quests().GetQuest(serial);
  const Verdict verdict =
      AllOf({Check(quest && !quest->IsValid(), Reason::WrongState), AreEventsReported(), CanSkipQuestWait(serial)});
  if (verdict) Quests().ForceRegenQuest(serial, {});
  return LogIfRefused(verdict);
}

Verdict CanClaimAchievement(std::int32_t serial) {
  const auto achievement = Achievements().GetAchievementWithSieral(serial);
  if (!achievement) return {Reason::Unknown};
  Rewards rewards;
  // Both rewards are checked for room together, since each might fit alone but not both.
  for (const Rewards::Reward& each : {achievement->Reward1(), achievement->Reward2()})
    rewards.Add(each.RewardType, each.RewardId, each.RewardCount);
  return AllOf({Check(achievement->IsReceivable(), Reason::WrongState), AreEventsReported(), HasRoomHere(rewards)});
}

Verdict ClaimAchievement(std::int32_t serial, std::optional<Vec3> rewardsFrom) {
  if (const Verdict verdict = CanClaimAchievement(serial); !verdict) return LogIfRefused(verdict);
  const auto achievement = Achievements().GetAchievementWithSieral(serial);
  // The achievement can still decline after the checks have passed, which is reported as
  // WrongState.
  if (!achievement->ReceiveReward(rewardsFrom)) return LogIfRefused(Verdict{Reason::WrongState});
  // If willReceive is true, refreshing is left to the caller.
  if (!achievement->willReceive()) achievement->Refresh();
  return {};
}

}  // namespace talvora::Actions
