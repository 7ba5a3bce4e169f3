#include "client/tools/animevents/AnimationEventEditor.hpp"
#include "client/tools/animevents/UIAnimationEventEditor.hpp"
#include "client/tools/animevents/UIEventEditorPopup.hpp"
#include "client/tools/gallery/EffectGallery.hpp"
#include "engine/ui/UiDriver.hpp"
#include "tests/client/foundation/TestGame.hpp"
#include "tests/support/Places.hpp"

namespace talvora {
namespace {

constexpr int Restaurant = 7;

class AnimationEventEditorTest : public TestGame {
 protected:
  void configure(AppSettings& settings) override {
    settings.builtInAssets = Places::PackedContent() / "resources.bundle";
  }
  void SetUp() override {
    EffectGallery::LoadContent(app(), Places::PackedContent());
    world().loadScene("AnimationEventEditor");
    frames(3, Frame);
    Editor().OnAnimationEventChange.Add([this](const AnimationEventEditor::Events& now) { events = now; });
  }
  AnimationEventEditor& Editor() { return AnimationEventEditor::Instance(); }

  static constexpr float Frame = 1 / 30.0f;
  AnimationEventEditor::Events events;  // as they were told last
  UiDriver hand{world(), [this] { frames(1, Frame); }};
};

TEST_F(AnimationEventEditorTest, AnEventsTextGoesThroughTheWidgetsAndBack) {
  constexpr const char* Nowhere = ";position=(0,0,0);scale=(0,0,0)";
  const struct {
    std::string function, text, written;
  } cases[]{
      {"PlayFxBuilding", "key=fx_market;level=4;ifOption=Greater;position=0.5, 1,-2.25;rotation=0,90,0",
       "key=fx_market;level=4;ifOption=Greater;position=(0.5,1,-2.25);scale=(0,0,0)"},
      {"PlayFxBuilding", "", "key=fx_BirdCamp_04_active;level=1;ifOption=Equals" + std::string(Nowhere)},
      {"PlayFxBuilding", "key=fx_market;ifOption=equals;position=far",
       "key=fx_market;level=1;ifOption=Greater" + std::string(Nowhere)},
      {"PlayFxCart", "", "key=fx_cart_250_run_01" + std::string(Nowhere)},
      {"PlaySound", "key=EffectWhistle;volumn=0.3;playOnce=TRUE", "key=EffectWhistle;volumn=0.3;playOnce=True"},
      {"ActiveObjectBuilding", "name=Flag;active=1", "name=Flag;level=1;ifOption=Equals;active=False"},
  };
  for (const auto& [function, text, written] : cases) {
    std::string told;
    auto* popup = world().find("Screen")->getInChildren<UIEventEditorPopup>(true);
    popup->Open({0, function, text},
                {popup, [&](const std::string& name, const std::string& now) { told = name + " " + now; }});
    hand.frames(1);
    ASSERT_TRUE(hand.tap("ButtonOk"));
    EXPECT_EQ(told, function + " " + written);
  }
}

TEST_F(AnimationEventEditorTest, AnEventFiresOnceItIsAddedAndNoMoreOnceItIsDeleted) {
  Editor().SetBuilding(Restaurant);
  Editor().SetBuildingLevel(4);
  const auto sparkles = [&] {
    Editor().SetAnimatorState("Process");
    Editor().PlayAnimation();
    frames(30, Frame);
    const Object* sparkle = world().find("Model")->descendant("fx_BirdCamp_04_active");
    const bool isSeen = sparkle && sparkle->isActive();
    Editor().StopAnimation();
    frames(2, Frame);
    return isSeen;
  };
  EXPECT_FALSE(sparkles());
  Editor().AddAnimationEvent(0.5f);
  hand.frames(1);
  hand.tap("DropdownFunction");
  hand.frames(1);
  hand.tap("DropDownList/PlayFxBuilding");
  hand.tap("Parameter_2/InputField");
  hand.key(Key::Backspace);
  ASSERT_TRUE(hand.type("Parameter_2/InputField", "4"));
  hand.tap("ButtonOk");
  ASSERT_FALSE(events.empty());
  EXPECT_TRUE(sparkles());
  // It stays with the clip of that model, whatever has been looked at since.
  Editor().SetCart(0);
  Editor().SetBuilding(Restaurant);
  Editor().SetBuildingLevel(4);
  EXPECT_TRUE(sparkles());
  Editor().DeleteAnimationEvent(static_cast<int>(events.size()) - 1);
  Editor().SetBuildingLevel(4);
  EXPECT_FALSE(sparkles());
}

TEST_F(AnimationEventEditorTest, KeysActOnTheSelectedEventAlone) {
  Editor().SetBuilding(Restaurant);
  Editor().SetAnimatorState("Process");
  Editor().UpdateAnimationEvents(0, 3);
  const auto first = events;
  ASSERT_EQ(first.size(), 2u);
  hand.frames(1);
  hand.key(Key::Delete);
  EXPECT_EQ(events.size(), 2u) << "none is selected";

  hand.tap("Event_1");
  hand.tap("Event_1");
  hand.frames(1);
  hand.key(Key::Delete);
  hand.key(Key::V);
  EXPECT_EQ(events.size(), 2u) << "the popup is open";
  hand.tap("ButtonCancel");
  hand.key(Key::V);
  ASSERT_EQ(events.size(), 3u);
  EXPECT_EQ(events[2].text, first[0].text);
  hand.key(Key::Delete);
  EXPECT_EQ(events.size(), 3u) << "the redraw has ended the selection";
  hand.tap("Event_1");
  hand.key(Key::Delete);
  ASSERT_EQ(events.size(), 2u);
  EXPECT_EQ(events[0].text, first[1].text);
}

TEST_F(AnimationEventEditorTest, AModelWithoutClipsLeavesTheLastTimelineToBeEdited) {
  Editor().SetBuilding(Restaurant);
  Editor().SetAnimatorState("Process");
  Editor().PlayAnimation();
  frames(3, Frame);
  Editor().SetUiEffect(0);
  frames(3, Frame);
  Editor().PlayAnimation();
  Editor().SetAnimatorTime(0.5f);
  Editor().StopAnimation();
  Editor().CopyAnimationEvent(0);
  EXPECT_FALSE(events.empty());
}

TEST(AnimationEventTimes, AreSecondsAndFrames) {
  const std::pair<float, const char*> times[]{{0, "0:00"}, {1.5f, "1:15"}, {0.99f, "0:30"}, {2, "2:00"}};
  for (const auto& [time, text] : times) EXPECT_EQ(AnimationEventEditor::ToTimeString(time), text);
  using Timeline = UIAnimationEventTimeline;
  EXPECT_EQ(Timeline::ToTimeString(40, 30), "1:10");
  EXPECT_EQ(Timeline::GetDotType(20), Timeline::DotType::L);
  EXPECT_EQ(Timeline::GetDotType(15), Timeline::DotType::M);
  EXPECT_EQ(Timeline::GetDotType(14), Timeline::DotType::S);
}

}  // namespace
}  // namespace talvora
