#pragma once

#include "client/masterdata/MasterData.hpp"
#include "client/protocol/ScriptNodes.hpp"
#include "client/scripts/Interpreter.hpp"
#include "client/state/quests/PlayerScriptHost.hpp"
#include "client/state/quests/QuestState.hpp"
#include "pipeline/events/EventSources.hpp"
#include "tests/client/state/StateTest.hpp"

namespace talvora {

// A player of the sample world, with events that the tests define.
class ScriptTest : public StateTest {
 protected:
  using LiveEventPtr = GameEventSystem::LiveEventPtr;

  // Adds the events to the tables without validating them.
  void design(const std::string& source) {
    ScriptVocabulary vocabulary = sampleWorld().scriptVocabulary();
    auto read = GameEventSystem::readEvents({{"test", source}}, vocabulary);
    EXPECT_EQ(read.Mistakes.report(), "");
    MasterData::Instance().SetGameEventData(std::move(read.Table));
  }
  LiveEventPtr add(std::int32_t eventId) {
    PlayerScriptHost host;
    return GameEventSystem::Interpreter(host, nullptr).AddEvent(eventId);
  }
  GameEventSystem::EventList& events() { return Quests().GetGameEvents(); }
  static std::int64_t local(const LiveEventPtr& event, const std::string& key) {
    return ReadVariable(event->LocalVariables.values, key, std::int64_t{-1});
  }
};

}  // namespace talvora
