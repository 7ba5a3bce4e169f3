// Screens in which characters speak and offer quests.
#include "client/protocol/ScriptValues.hpp"
#include "client/protocol/messages/events/LiveEvents.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/quests/QuestState.hpp"
#include "client/ui/home/quests/UIDialogue.hpp"
#include "client/ui/home/quests/UINpcQuestInfo.hpp"
#include "client/ui/home/quests/UIQuestList.hpp"
#include "tests/support/game/GameFixture.hpp"

namespace talvora {
namespace {

constexpr std::int32_t Truffle = 1001, Hazel = 1003, Brook = 1004, Linden = 1005;

using CharactersTest = GameFixture;

// The second line is opened from inside the callback that ends the first, so ending a line must
// not close what its own callback has just shown. Truffle's line appears on the left and Hazel's
// answer on the right, although both pass NpcOpposite.
TEST_F(CharactersTest, ALineShownByTheCallbackRemainsAndChangesSides) {
  using enum UIDialogue::Direction;
  Enter();
  int ended = 0;
  const auto answer = [&ended] {
    UIDialogue::Open().Init(NpcOpposite, Hazel, NpcFace{77}, "Hello, <NAME>. <NAME>!", {NoOwner, [&ended] { ++ended; }},
                            true);
  };
  UIDialogue::Open().Init(NpcOpposite, Truffle, NpcFace::Sad, std::string(200, 'a'), {NoOwner, answer}, true);
  // With 200 letters to show, the first tap leaves the line open; the second one ends it and runs
  // the callback.
  Tap("UIDialogue");
  EXPECT_TRUE(IsShown("UIDialogue/Left"));
  EXPECT_TRUE(UIDialogue::Shown()->object().descendant("Npc")->get<Image>()->sprite());
  Tap("UIDialogue");
  const std::string& name = Self().Nickname;
  Until("Hello, " + name + ". " + name + "!");
  EXPECT_TRUE(IsShown("UIDialogue/Right"));
  Tap("UIDialogue");
  EXPECT_FALSE(IsShown("UIDialogue"));
  EXPECT_EQ(ended, 1);
}

TEST_F(CharactersTest, TheBoardHoldsTwoQuestsAndClosingItAlwaysUnlocksTheScripts) {
  Enter();
  const auto isLocked = [&] {
    return GameEventSystem::ReadVariable(Quests().GetGlobalVariables().values, "BlockUpdate", false);
  };
  int accepted = 0;
  // Three offers are opened and tapped in turn, but the callback counts 2 and the board is still
  // open after the loop. The lock is read before each tap, while an offer is showing.
  for (const std::int32_t npcId : {Hazel, Brook, Linden}) {
    UINpcQuestInfo::Open().Init(Quests().GetNPCQuest(npcId)->Serial(), {NoOwner, [&accepted] { ++accepted; }});
    EXPECT_TRUE(isLocked());
    Tap("UINpcQuestInfo/ButtonAccept");
  }
  EXPECT_EQ(accepted, 2);
  ASSERT_TRUE(UINpcQuestInfo::Shown());
  // Closing without accepting has to clear BlockUpdate too, or it would stay set with no board
  // left to release it.
  UINpcQuestInfo::Shown()->Close({});
  EXPECT_FALSE(isLocked());

  // Shows the list as on a map.
  UIQuestList::Open().Init(false);
  Until("UIQuestInfo");
  Tap("UIQuestList/Quest6/Open");
  Until("UIQuestInfo/AtHome");
  EXPECT_EQ(UIQuestList::Shown()->GetSelectedQuestSerial(), Quests().GetNPCQuest(Brook)->Serial());
  EXPECT_FALSE(IsShown("UIQuestInfo/ButtonComplete"));
  Agree();
}

}  // namespace
}  // namespace talvora
