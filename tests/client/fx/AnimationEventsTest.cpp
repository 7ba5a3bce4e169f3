/*
 * Checks the events that animations send as text such as "key=once;level=3", from parsing to their
 * effect. The handler on a model receives an operation and its text, then creates effects as
 * children of the model, switches an object through the owner, or plays a sound. The tests read
 * the outcome from the children, from what the owner recorded and from the number of logged
 * errors. The last test covers the list that describes the functions and their parameters.
 */
#include "client/foundation/sound/SoundManager.hpp"
#include "client/fx/animevents/AnimationEventHandler.hpp"
#include "client/fx/animevents/AnimatorExtensions.hpp"
#include "client/fx/animevents/EventList.hpp"
#include "client/fx/animevents/StateBehaviours.hpp"
#include "tests/client/fx/FxGame.hpp"
#include "tests/support/main/ExpectedErrors.hpp"

namespace talvora {
namespace {

TEST(ArgParserTest, KeepsBlanksAndLetterCase) {
  ArgParser args;
  // Repeated separators are tolerated, so "key==fx_A" still gives fx_A. Entries with two values or
  // none are dropped, and " blank" keeps its leading blank, so it is a different key from "blank".
  ASSERT_TRUE(args.TryParse("key==fx_A;;a=b=c;empty=; blank=1;level= +7 ;bad=abc;on=TRUE;one=1"));
  EXPECT_EQ(args.GetString("key"), "fx_A");
  for (const char* absent : {"a", "empty", "blank", "Key"}) EXPECT_EQ(args.GetString(absent, "-"), "-") << absent;
  EXPECT_EQ(args.GetInt("level", 1), 7);
  // The default is for absent keys only: a value that is present but unreadable gives 0, and a
  // bool other than "true" in some letter case gives false.
  EXPECT_EQ(args.GetInt("bad", 1), 0);
  EXPECT_EQ(args.GetFloat("bad", 1), 0);
  EXPECT_TRUE(args.GetBool("on", false));
  EXPECT_FALSE(args.GetBool("one", true));
  EXPECT_FALSE(args.TryParse("a=1;a=2"));
  // An empty text is valid and clears the earlier values, so level falls back to its default.
  ASSERT_TRUE(args.TryParse(""));
  EXPECT_EQ(args.GetInt("level", 1), 1);

  for (const char* text : {"(1,2,3)", "1,2,3", "(1, 2.0, 3e0 )", "(1,2,3,x)"})
    EXPECT_EQ(StringToVector3(text), Vec3(1, 2, 3)) << text;
  // An opening bracket needs its closing one, and three finite numbers are required, while a
  // fourth part is ignored above.
  for (const char* text : {"(1,2,3", "1,2", "1,,3", "", "(", "1,2,nan"}) EXPECT_FALSE(StringToVector3(text)) << text;
}

// Plays both the building and the construction. Only the last switch is kept, as "+Flag" for on
// and "-Flag" for off.
struct Owner : Component, IFxBuilding, IFxConstruction {
  std::int32_t Level() const override { return 3; }
  std::int32_t Size() const override { return 2; }
  bool CanPlayEffects() const override { return isOpen; }
  void ActiveObject(std::string_view name, bool isActive) override {
    switched = (isActive ? "+" : "-") + std::string(name);
  }
  bool isOpen = true;
  std::string switched;
};

class AnimationEventsTest : public FxGame {
 protected:
  void SetUp() override {
    // The files have the same names in each folder, but the root object of "once" is named after
    // its folder, so a child's name tells which folder was used.
    for (const std::string folder : {"Common", "Building", "Cart", "Monster"}) {
      addResource(AssetKind::Template, "Effect/" + folder + "/once.template",
                  folder + "\n + Effect\n + Particles loops false duration 0.1 rate 0 burst 3 lifetime 0.5 0.5\n");
      addResource(AssetKind::Template, "Effect/" + folder + "/loop.template", "Loop\n + Particles lifetime 0.5 0.5\n");
    }
    listener_ = Log::addListener([this](LogLevel level, std::string_view) {
      errors += level == LogLevel::Error;
      EXPECT_FALSE(std::current_exception()) << "an error that is logged in a catch block counts as a crash";
    });
    renew();
  }
  void TearDown() override {
    // The listener captures this fixture, so it must be gone before the fixture is.
    Log::removeListener(listener_);
    FxGame::TearDown();
  }
  // Starts again with a model that has no children, so that one case cannot affect the result of
  // the next. The old model stays in the world.
  void renew() {
    model = &world().create("Model");
    handler = &model->add<AnimationEventHandler>();
    owner = &model->add<Owner>();
    handler->SetBuilding(*owner);
    handler->SetBuildingConstruction(*owner);
    errors = 0;
  }
  Particles& particles(std::size_t index) { return *model->children().at(index)->get<Particles>(); }

  Object* model = nullptr;
  AnimationEventHandler* handler = nullptr;
  Owner* owner = nullptr;
  int errors = 0;

 private:
  int listener_ = 0;
};

TEST_F(AnimationEventsTest, AnEventRunsIsSkippedOrFails) {
  ExpectLoggedError("the animation event");
  // The result is the name of the created child, the recorded switch, "failed" for a logged error,
  // or empty if the event was skipped. The owner has level 3, so Greater fails against 3 but holds
  // against "abc", which is read as 0. An unknown number such as 9 skips the event, while an
  // unknown word is an error.
  const struct {
    const char *operation, *text, *result;
  } cases[] = {
      {"PlayFx", "key=once", "Common"},
      {"PlayFxCart", "key=once;scale=x", "Cart"},
      {"PlayFxMonster", "key=once", "Monster"},
      {"PlayFx", "", ""},
      {"PlayFx", "key=once;key=once", "failed"},
      {"PlayFx", "position=1,2", "failed"},
      {"PlayFx", "key=../Cart/once", "failed"},
      {"PlayFxBuilding", "key=once", ""},
      {"PlayFxBuilding", "key=once;level=3", "Building"},
      {"PlayFxBuilding", "key=once;level=3;ifOption=Greater", ""},
      {"PlayFxBuilding", "key=once;level=abc;ifOption=Greater", "Building"},
      {"PlayFxBuilding", "key=once;level=4;ifOption=1", "Building"},
      {"PlayFxBuilding", "key=once;ifOption=NotEqual", "Building"},
      {"PlayFxBuilding", "key=once;level=3;ifOption=9", ""},
      {"PlayFxBuilding", "key=once;level=3;ifOption=equals", "failed"},
      {"PlayFxBuildingConstruction", "key=once", ""},
      {"PlayFxBuildingConstruction", "key=once;size=2", "Building"},
      {"ActiveObjectBuilding", "name=Flag;level=3", "+Flag"},
      {"ActiveObjectBuilding", "name=Flag;level=3;ifOption=Less", "-Flag"},
      {"ActiveObjectBuilding", "name=Flag;active=false", "+Flag"},
      {"ActiveObjectBuilding", "name=Flag;ifOption=9", ""},
      {"PlaySound", "key=EffectWhistle", ""},
      {"PlaySound", "key=228", ""},
      {"PlaySound", "key=effectwhistle", "failed"},
      {"PlaySound", "key=9000", "failed"},
      {"PlaySound", "", "failed"},
  };
  for (const auto& test : cases) {
    renew();
    // ActiveObjectBuilding does not skip on a false condition but switches the opposite way:
    // "Less" than 3 is false for level 3 and gives "-Flag", and active=false without a matching
    // level gives "+Flag".
    model->send(test.operation, test.text);
    // A case that logged an error and still created a child would read "failedCommon" and not
    // match.
    std::string result = owner->switched + (errors > 0 ? "failed" : "");
    for (const Object* child : model->children()) result += child->name;
    EXPECT_EQ(result, test.result) << test.operation << " " << test.text;
  }
}

TEST_F(AnimationEventsTest, AClosedDungeonAndADestroyedOwnerPlayNothing) {
  owner->isOpen = false;
  // The level matches, so only CanPlayEffects can prevent the effect.
  handler->PlayFxBuilding("key=once;level=3");
  EXPECT_TRUE(model->children().empty());
  owner->destroy();
  // Lets the destruction take effect. The handler was given this owner for both roles and must
  // notice that it is gone.
  frames(1);
  handler->PlayFxBuildingConstruction("key=once;size=2");
  EXPECT_TRUE(model->children().empty());
}

TEST_F(AnimationEventsTest, AnEffectIsCreatedOncePerPositionAndRestarted) {
  handler->PlayFx("key=once;position=-0.01,0.01,0.01");
  frames(10);
  EXPECT_FALSE(particles(0).object().isActive());
  // This counts as the same position as -0.01, so the finished child is moved and reused, while
  // 0.1 below gets a child of its own.
  handler->PlayFx("key=once;position=0.04,0.04,0.04");
  frames(1);
  handler->PlayFx("key=once;position=0.04,0.04,0.04");
  frames(1);
  ASSERT_EQ(model->children().size(), 1u);
  // One burst has 3 particles, so 6 would mean that the second call had added to the first instead
  // of restarting it.
  EXPECT_EQ(particles(0).count(), 3u);
  EXPECT_EQ(model->children()[0]->localPosition(), Vec3(0.04f));

  handler->PlayFx("key=once;position=0.1,0,0");
  ASSERT_EQ(model->children().size(), 2u);
  // The handler must not reuse a destroyed child, so the next call replaces it and the count is 2
  // again.
  model->children()[1]->destroy();
  frames(1);
  handler->PlayFx("key=once;position=0.1,0,0");
  EXPECT_EQ(model->children().size(), 2u);
}

TEST_F(AnimationEventsTest, LoopingEffectsEndWithTheirState) {
  handler->PlayFx("key=loop");
  handler->PlayFx("key=once");
  frames(3);
  handler->OnChangeAnimatorState();
  // A change of state ends the emission but lets living particles fade, unlike DeactiveLoopFx,
  // which hides the loop at once.
  EXPECT_TRUE(!particles(0).isPlaying() && particles(0).isAlive());
  handler->PlayFx("key=loop");
  EXPECT_TRUE(particles(0).isPlaying());
  handler->DeactiveLoopFx();
  EXPECT_FALSE(particles(0).object().isActive());
  EXPECT_TRUE(particles(1).object().isActive());

  const Ref<Object> loop = model->children()[0], once = model->children()[1];
  // Switching the model off ends both effects. The loop is destroyed and created anew by the next
  // call, while the other object is kept and reused.
  model->setActive(false);
  model->setActive(true);
  EXPECT_FALSE(once->isActive());
  handler->PlayFx("key=loop");
  handler->PlayFx("key=once");
  frames(1);
  EXPECT_FALSE(loop);
  EXPECT_TRUE(once->isActive());
  EXPECT_EQ(model->children().size(), 2u);
}

TEST_F(AnimationEventsTest, ASoundPlaysOncePerStateAndASenderReportsItsEndOnce) {
  // A missing sound logs an error each time it is played.
  ExpectLoggedError("is unknown");
  Animator& animator = model->add<Animator>();
  animator.setController(Controller::fromText(
      "state Move 1 loop\n + CartStateChange\n + AnimatorStateSender\n event 0 PlaySound key=X playOnce=true"));
  std::string diary;
  auto& sender = *animator.behaviour<AnimatorStateSender>();
  sender.OnStateEnterSend.Add([&] { diary += "enter "; });
  sender.OnStateExitSend.Add([&] { diary += "exit "; });
  sender.OnStateEnd.push_back([&] {
    diary += "end ";
    // Adds to the list while its callbacks are being run. The new one must run later, and each
    // must run once, so the diary has a single "end" and a single "next".
    sender.OnStateEnd.push_back([&] { diary += "next "; });
  });
  frames(35);
  // The state has looped by now, yet playOnce allows one attempt for each entry, and the error
  // count shows the attempts. Entering the state again allows a second.
  EXPECT_EQ(errors, 1);
  animator.play("Move");
  frames(35);
  EXPECT_EQ(errors, 2);
  EXPECT_EQ(diary, "enter end next exit enter ");
  EXPECT_TRUE(AnimatorExtensions::HasClip(&animator, "Move"));
}

TEST(EventListTest, OffersItsFunctionsAndParametersInOrder) {
  using namespace EventList;
  const Events& events = Events::Instance();
  EXPECT_EQ(events.FunctionNames(),
            (std::vector<std::string>{"PlayFx", "PlayFxBuilding", "PlayFxBuildingConstruction", "PlayFxCart",
                                      "PlayFxMonster", "ActiveObject", "ActiveObjectBuilding", "PlaySound"}));
  std::string keys;
  for (const Parameter& parameter : events.TryGetFunction("PlayFxBuilding")->Parameters) keys += parameter.Key + " ";
  EXPECT_EQ(keys, "key level ifOption position scale ");
  EXPECT_EQ(events.TryGetFunction("PlaySound")->Parameters[0].ValueType, ValueKind::Sound);
  EXPECT_FALSE(events.TryGetFunction("Nothing"));
  EXPECT_EQ(Type::FxBuilding::Names().size(), 130u);
  EXPECT_EQ(Type::Sound::Names().front(), "None");

  Events own;
  own.AddParameter({"level", "", ValueKind::Integer, 1});
  // The unknown key is left out, but the repeated one is kept. Its default 5.0f is not an integer,
  // so that parameter ends up without a default.
  own.AddFunction("F", {Events::ToPair("level", 5), "unknown", Events::ToPair("level", 5.0f)});
  const ParameterSet& set = own.TryGetFunction("F")->Parameters;
  ASSERT_EQ(set.size(), 2u);
  EXPECT_EQ(std::get<int>(*set[0].DefaultValue), 5);
  EXPECT_FALSE(set[1].DefaultValue);
}

}  // namespace
}  // namespace talvora
