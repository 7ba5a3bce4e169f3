/*
 * Drives the animation event editor in its own scene, through direct calls as well as through taps
 * and keys, and checks the events it publishes and the effects the model shows. SetUp() loads the
 * packed content and the scene, then subscribes to OnAnimationEventChange, so the member events
 * holds the list from the latest change. Time moves only when a test runs frames or the simulated
 * user acts, so effects and redraws need frames before they can be checked. The formatting test at
 * the end needs no scene.
 */
#include "apps/playthrough/player/InputSimulator.hpp"
#include "client/tools/animevents/AnimationEventEditor.hpp"
#include "client/tools/animevents/UIAnimationEventEditor.hpp"
#include "client/tools/animevents/UIEventEditorPopup.hpp"
#include "engine/ui/RectTransform.hpp"
#include "tests/client/foundation/TestGame.hpp"
#include "tests/support/TestPaths.hpp"
#include "tests/support/packed/PackedContent.hpp"

namespace talvora {
namespace {

// Positions in the editor's list of buildings, which SetBuilding() takes, so they depend on the
// order of that list.
constexpr int Restaurant = 7, RunningWheel = 25;

class AnimationEventEditorTest : public TestGame {
 protected:
  void configure(AppSettings& settings) override {
    settings.builtInAssets = TestPaths::PackedContent() / "resources.bundle";
  }
  void SetUp() override {
    // The content has to be there before the scene that uses it. The three frames let the scene
    // start before the subscription, so changes made during the start are not in events.
    LoadPackedContent(app());
    world().loadScene("AnimationEventEditor");
    frames(3, Frame);
    Editor().OnAnimationEventChange.Add([this](const AnimationEventEditor::Events& now) { events = now; });
  }
  AnimationEventEditor& Editor() { return AnimationEventEditor::Instance(); }

  static constexpr float Frame = 1 / 30.0f;
  AnimationEventEditor::Events events;  // from the last OnAnimationEventChange
  InputSimulator user{world(), [this] { frames(1, Frame); }, Frame};
};

TEST_F(AnimationEventEditorTest, TheWidgetsPreserveAnEventsParameters) {
  constexpr const char* Nowhere = ";position=(0,0,0);scale=(0,0,0)";
  // The popup writes back what its widgets hold, not the text it was given. In the first case the
  // spaces go, the rotation is dropped and a scale is added. A missing ifOption becomes Equals but
  // an unknown one, such as the lower-case "equals", becomes Greater; "far" is no position and
  // becomes zero; "TRUE" is read as true, but "1" is not.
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
    // Fresh in each round, so a popup that never answers leaves an empty string and fails, instead
    // of passing with the answer of the case before.
    std::string told;
    auto* popup = world().find("Screen")->getInChildren<UIEventEditorPopup>(true);
    popup->Open({0, function, text},
                {popup, [&](const std::string& name, const std::string& now) { told = name + " " + now; }});
    user.tap("ButtonOk");
    EXPECT_EQ(told, function + " " + written);
  }
}

TEST_F(AnimationEventEditorTest, TwoWidgetsEditALevelCondition) {
  using namespace EventList;
  const Parameter parameter("ifLevel", "", ValueKind::IfLevel, Type::IfLevel("Equals,1"));
  auto& row = *world().find("Screen")->getInChildren<UIEventParameter>(true);
  // A value without both parts, such as "" or "3", falls back to the parameter's default Equals,1.
  // "Never,2" has both, so the 2 is kept and just the unknown word is replaced by Greater.
  const std::pair<const char*, const char*> cases[]{
      {"Less,3", "Less,3"}, {"", "Equals,1"}, {"3", "Equals,1"}, {"Never,2", "Greater,2"}};
  for (const auto& [value, written] : cases) {
    row.SetData(parameter, value);
    EXPECT_EQ(row.GetValue(), written) << value;
  }
}

TEST_F(AnimationEventEditorTest, AnEventFiresUntilItIsDeleted) {
  Editor().SetBuilding(Restaurant);
  Editor().SetBuildingLevel(4);
  // Plays the state for 30 frames, which is one second, and tells whether the effect is visible.
  // The result is taken before StopAnimation(), and the two frames after it let the effect go, so
  // that one look can't be mistaken for the next.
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
  user.tap("DropdownFunction");
  user.tap("DropDownList/PlayFxBuilding");
  // A new effect event applies to level 1 with Equals, and the building was set to level 4, so the
  // effect would stay hidden without this change.
  user.tap("Parameter_2/InputField");
  user.type("4");
  user.tap("ButtonOk");
  ASSERT_FALSE(events.empty());
  EXPECT_TRUE(sparkles());
  // The model keeps the changed event after other models were shown.
  Editor().SetCart(0);
  Editor().SetBuilding(Restaurant);
  Editor().SetBuildingLevel(4);
  EXPECT_TRUE(sparkles());
  // The added event is the last in the list.
  Editor().DeleteAnimationEvent(static_cast<int>(events.size()) - 1);
  EXPECT_FALSE(sparkles());
}

TEST_F(AnimationEventEditorTest, ALoopingEffectEndsWhenItsEventIsDeleted) {
  Editor().SetBuilding(RunningWheel);
  // Unlike sparkles above, this doesn't stop the animation between looks, so the second look finds
  // the effect gone only if the deletion ended the one already running.
  const auto glitters = [&] {
    Editor().PlayAnimation();
    frames(5, Frame);
    const Object* glitter = world().find("Model")->descendant("fx_deco_building_12017_idle5");
    return glitter && glitter->isActive();
  };
  EXPECT_TRUE(glitters());
  Editor().DeleteAnimationEvent(0);
  EXPECT_FALSE(glitters());
}

TEST_F(AnimationEventEditorTest, EveryEntryOfTheListsShowsAnAnimatedModel) {
  // Walks through one drop-down list and places each entry with the given setter. An ASSERT in
  // here leaves the lambda, not the test, so the remaining lists are still checked.
  const auto placesAll = [&](const char* list, void (AnimationEventEditor::*place)(int)) {
    const DropDown& names = *world().find("Screen/Models")->descendant(list)->getInChildren<DropDown>();
    ASSERT_FALSE(names.options().empty());
    for (int i = 0; i < static_cast<int>(names.options().size()); ++i) {
      (Editor().*place)(i);
      Editor().PlayAnimation();
      frames(2, 0.5f);
      const auto& placed = world().find("Model")->children();
      // Exactly one child also means that the model placed before was removed.
      ASSERT_EQ(placed.size(), 1u) << names.options()[i];
      const auto* animator = placed.front()->getInChildren<Animator>();
      EXPECT_TRUE(animator && animator->object().get<AnimationEventHandler>())
          << names.options()[i] << " has no events";
    }
  };
  placesAll("Buildings", &AnimationEventEditor::SetBuilding);
  placesAll("Items", &AnimationEventEditor::SetItem);
  placesAll("Carts", &AnimationEventEditor::SetCart);
  placesAll("Monsters", &AnimationEventEditor::SetMonsters);
  placesAll("UiEffects", &AnimationEventEditor::SetUiEffect);
}

TEST_F(AnimationEventEditorTest, SelectingAClipDoesNotChangeTheState) {
  Editor().SetBuilding(Restaurant);
  Editor().SetAnimatorState("Idle");
  const auto& controller = *world().find("Model")->getInChildren<Animator>()->controller();
  const int process = controller.stateIndex("Process");
  Editor().SetBuildingAnimation(process);
  // There is no clip 99, so the selection must stay on Process; the deletion below then shows
  // which clip is being edited.
  Editor().SetBuildingAnimation(99);
  Editor().DeleteAnimationEvent(0);
  // Equal counts show that the event was taken from the clip of Process itself, although the
  // animator is still in Idle.
  EXPECT_EQ(controller.states()[process].clip->events.size(), events.size());
  frames(2, Frame);
  EXPECT_TRUE(world().find("Model")->getInChildren<Animator>()->currentState().is("Idle"));

  auto& screen = *world().find("Screen")->get<UIAnimationEventEditor>();
  screen.SetAnimationClips({controller.states()[process].clip});
  EXPECT_EQ(world().find("Screen/Timeline/Animation")->get<DropDown>()->options(), std::vector<std::string>{"Process"});
}

TEST_F(AnimationEventEditorTest, KeysAffectOnlyTheSelectedEvent) {
  Editor().SetBuilding(Restaurant);
  Editor().SetAnimatorState("Process");
  Editor().UpdateAnimationEvents(0, 3);
  // A copy, because events is replaced at the next change.
  const auto first = events;
  ASSERT_EQ(first.size(), 2u);
  frames(1, Frame);
  user.key(Key::Delete);
  EXPECT_EQ(events.size(), 2u) << "no event is selected";

  user.tap("Event_1");
  // The second tap on the same event opens its popup. While that is open, Delete and V belong to
  // the popup and must not touch the timeline.
  user.tap("Event_1");
  frames(1, Frame);
  user.key(Key::Delete);
  user.key(Key::V);
  EXPECT_EQ(events.size(), 2u) << "the popup is open";
  user.tap("ButtonCancel");
  // V copies the selected event to the end of the list. The objects are numbered from 1, so
  // Event_1 is events[0], and the copy has its text.
  user.key(Key::V);
  ASSERT_EQ(events.size(), 3u);
  EXPECT_EQ(events[2].text, first[0].text);
  user.key(Key::Delete);
  EXPECT_EQ(events.size(), 3u) << "the redraw has ended the selection";
  user.tap("Event_1");
  user.key(Key::Delete);
  ASSERT_EQ(events.size(), 2u);
  // With the first event deleted, the former second one has moved up to index 0.
  EXPECT_EQ(events[0].text, first[1].text);
}

TEST_F(AnimationEventEditorTest, DeletingADraggedEventDoesNotMoveTheOthers) {
  Editor().SetBuilding(Restaurant);
  Editor().SetAnimatorState("Process");
  Editor().UpdateAnimationEvents(0, 3);
  ASSERT_EQ(events.size(), 2u);
  const float other = events[1].time;
  frames(1, Frame);
  const RectTransform& item = *rectOf(*world().find("Screen/Timeline/Events/Event_1"));
  const Vec2 point = item.toScreen(Vec2(0));
  user.press(point);
  user.move(point + Vec2(60, 0));
  // The button is still held while the event disappears. The remaining event takes over index 0,
  // so a drag that went on by index would move it with the next step.
  user.key(Key::Delete);
  user.move(point + Vec2(120, 0));
  user.release();
  ASSERT_EQ(events.size(), 1u);
  EXPECT_EQ(events[0].time, other);
}

TEST_F(AnimationEventEditorTest, EventsCannotBeDraggedBeyondTheLastFrame) {
  auto& timeline = *world().find("Screen/Timeline")->get<UIAnimationEventTimeline>();
  // The last position is the last whole frame at 30 per second: 0.42 s is 12.6 frames, so 12. As a
  // float 2.1 is slightly too small, and times 30 it lands just under 63, so cutting off the
  // fraction alone would lose a frame.
  for (const auto& [length, last] : {std::pair(0.42f, 12), {2.1f, 63}, {1.0f, 30}}) {
    timeline.ChangeAnimation({.name = "Short", .length = length}, {});
    EXPECT_FLOAT_EQ(timeline.GetTimeFromPos(timeline.TimelineWidth()), static_cast<float>(last) / 30);
  }
}

TEST_F(AnimationEventEditorTest, TheTimelineCanBeEditedAfterItsModelIsGone) {
  Editor().SetBuilding(Restaurant);
  Editor().SetAnimatorState("Process");
  Editor().PlayAnimation();
  frames(3, Frame);
  // Removes the model behind the editor's back. Playing, seeking and stopping must then do no
  // harm, and the event list must still be editable.
  world().find("Model")->children().front()->destroy();
  frames(3, Frame);
  Editor().PlayAnimation();
  Editor().SetAnimatorTime(0.5f);
  Editor().StopAnimation();
  Editor().CopyAnimationEvent(0);
  EXPECT_FALSE(events.empty());
}

TEST(AnimationEventTimes, AreFormattedAsSecondsAndFrames) {
  // The part after the colon counts frames at 30 per second: 1.5 s is 1:15. The frames are rounded
  // within their second, so 0.99 s is 29.7 frames and reads 0:30, not 1:00.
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
