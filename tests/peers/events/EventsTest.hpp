/*
 * Provides the base for event tests that compare a running client with the server's stored record.
 * Tests prepare the record with Change or Count, and then Play starts the client from it. Changes
 * made to ann's record after that aren't seen by the client until the next Play.
 * ExpectBothEndsAgree first lets outstanding requests finish and then compares the events,
 * variables, player values, items and history.
 */
#pragma once

#include "client/events/GameEventRunner.hpp"
#include "client/protocol/messages/events/ProtectedScripts.hpp"
#include "client/protocol/messages/events/Quests.hpp"
#include "client/scripts/EventList.hpp"
#include "client/state/GameState.hpp"
#include "client/state/player/HistoryState.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/quests/QuestState.hpp"
#include "client/state/village/InventoryState.hpp"
#include "tests/peers/player/ThreePlayers.hpp"

namespace talvora {

// Ann uses the real client. Ben's requests are created by hand.
class EventsTest : public ThreePlayers {
 protected:
  using ActionTypes = GameEventSystem::ActionTypes;
  using EventTypes = GameEventSystem::EventTypes;
  using GameEvent = GameEventSystem::GameEvent;

  // Adds a new row and doesn't look for an existing one. Use each pair of type and key once per
  // player, because ExpectBothEndsAgree compares the client's count with every single row.
  static void Count(RemotePlayer& player, ActionTypes type, std::int32_t key, std::int64_t count) {
    player.Change([&](PlayerRecord& record) {
      auto& action = record.Events.ActionHistory.Actions.emplace_back();
      action.ActionType = static_cast<std::int32_t>(type);
      action.Param1 = key;
      action.Param2 = count;
    });
  }

  // Starts the game in the village, with the events running.
  void Play() {
    StartGame();
    // Both settings have to come before Settle, which gives the events their first chance to run.
    Game().IsVillage = true;
    GameEventRunner::Instance().SetEnabled(true);
    Settle();
  }
  // Waits until the events have nothing left to do, and all their requests are sent.
  void Settle() {
    // An answer can let a script go on and send something new, so one round isn't enough. Each one
    // advances by a full achievement interval, flushes the lazy requests and waits for the network
    // and the reporter.
    for (int round = 0; round < 3; ++round) {
      game->app->step(GameEventRunner::AchievementInterval);
      game->Network().RequestLazy();
      game->Network().SendRequest();
      game->StepUntil([&] { return game->Network().IsIdle() && !Game().Reporter().IsBusy(); });
    }
    // A failed ASSERT leaves only this method, and the calling test goes on.
    ASSERT_EQ(game->lastError.second, 0) << "the server has refused something";
  }

  void ExpectBothEndsAgree() {
    Settle();
    const auto describe = [](const GameEventSystem::GameEvents& events) {
      std::vector<std::array<std::int64_t, 4>> rows;
      for (const GameEvent& event : events.GameEventData) {
        const auto& locals = event.LocalVariables.values;
        // The last column serves missions and quests alike, as missing variables count as 0: a
        // rewarded mission gives 1 + 0 = 1, and a quest in slot 5 gives 0 + 5 = 5.
        rows.push_back(
            {event.Serial, event.ID, ReadVariable(locals, "AchievementId", std::int64_t{}),
             ReadVariable(locals, "IsRewardReceived", false) + ReadVariable(locals, "Slot", std::int64_t{})});
      }
      return rows;
    };
    PlayerRecord record;
    // Change is used only to copy the record, which stays as it is.
    ann.Change([&](PlayerRecord& stored) { record = stored; });
    const auto& player = Self();
    EXPECT_EQ(describe(Quests().GetGameEvents().ToRecord()), describe(record.Events.Events));
    EXPECT_TRUE(Quests().GetGlobalVariables() == record.Events.GlobalVariables);
    EXPECT_EQ(player.Gold(), record.User.Gold);
    EXPECT_EQ(player.Gem(), record.User.Gem);
    EXPECT_EQ(player.Level(), record.User.Level);
    EXPECT_EQ(player.Exp(), record.User.Exp);
    EXPECT_EQ(player.IsEventStart, record.User.EventStart > 0);
    // The stored rows lead here and in the history loop below: the client must have the same
    // amount for each of them.
    for (const auto* items :
         {&record.Inventory.MaterialList, &record.Inventory.ProductList, &record.Inventory.ItemList})
      for (const auto& item : *items) EXPECT_EQ(Items().GetItemCount(item.Id), item.Amount) << item.Id;
    for (const auto& action : record.Events.ActionHistory.Actions)
      EXPECT_EQ(History().GetActionCount(ActionTypes{action.ActionType}, action.Param1), action.Param2)
          << action.ActionType;
  }
};

}  // namespace talvora
