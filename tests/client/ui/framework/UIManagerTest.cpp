/*
 * Tests the manager that shows and hides screens, together with the dims behind them, the blocks
 * on touches and input, and the wait sign. Most tests use UIShed, which counts the taps on its
 * dim, and let frames pass to reach the middle or the end of an animation. Many check overlapping
 * uses: a screen shown again while closing, an object destroyed during its animation, or several
 * tokens held at once.
 */
#include "client/events/EventActionTarget.hpp"
#include "client/foundation/sound/SoundManager.hpp"
#include "client/masterdata/MasterData.hpp"
#include "client/protocol/messages/masterdata/Tutorials.hpp"
#include "client/state/GameData.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/ui/framework/core/GameControl.hpp"
#include "client/ui/framework/core/UIDim.hpp"
#include "client/ui/framework/popups/UIExitPopup.hpp"
#include "client/ui/framework/popups/UINetwork.hpp"
#include "client/ui/framework/widgets/Shade.hpp"
#include "engine/ui/CanvasGroup.hpp"
#include "tests/client/ui/framework/UiFixture.hpp"
#include "tests/support/widgets/Widgets.hpp"

namespace talvora {
namespace {

class UIShed : public Screen<UIShed, Layer::Popup> {
 public:
  Ref<Text> TextTitle;
  int dimTaps = 0;
  // Listed as an operation, so that a dim can call it by name on the object it belongs to.
  void OnClickDim() { ++dimTaps; }
  DESCRIBE(FIELDS(TextTitle), OPERATIONS(OnClickDim))
};

using UIManagerTest = UiFixture;

TEST_F(UIManagerTest, AScreenSlidesInOverItsDimAndReceivesTapsOnIt) {
  int completed = 0;
  UIShed* shed = ui.ActivateUI<UIShed>(
      {.dim = UIDimType::Full, .anim = UIAnimationType::SlideDown, .onComplete = [&] { ++completed; }});
  ASSERT_TRUE(shed);
  Object& screen = shed->object();
  // The screen starts above the canvas and ends at 0. As the last child of its layer it is drawn
  // over the dim.
  EXPECT_GT(rectOf(screen)->anchoredPosition().y, ui.GetCanvasHeight());
  EXPECT_EQ(screen.parent()->children().back(), &screen);
  user.tap({5, 5});  // ignored, because the dim is still fading in
  EXPECT_EQ(shed->dimTaps, 0);
  Frames(0.6f);
  EXPECT_EQ(completed, 1);
  EXPECT_FLOAT_EQ(rectOf(screen)->anchoredPosition().y, 0);
  user.tap({5, 5});
  EXPECT_EQ(shed->dimTaps, 1);

  ui.DeactivateUI<UIShed>({.anim = UIAnimationType::PopScale});
  EXPECT_FALSE(ui.IsUIDimActive(screen));
  Frames(0.05f);
  // The closing has already begun to change the scale. Showing the screen again must restore it
  // and keep the old animation from hiding the same object later.
  ui.ActivateUI<UIShed>({.dim = UIDimType::Invisible});  // shown again while it is closing
  Frames(0.5f);
  EXPECT_EQ(screen.localScale(), Vec3(1));
  EXPECT_TRUE(ui.IsUiActive<UIShed>());
  EXPECT_EQ(ui.FindUI<UIShed>(), shed);
}

TEST_F(UIManagerTest, AScreenIsInAnimationUntilTheLatestMarkIsReleased) {
  const auto& target = ui.InstantiateUI<UIShed>(true)->object().add<EventActionTarget>();
  UIAnimationMark kept;
  ui.DeactivateUI<UIShed>({.anim = UIAnimationType::PopScale});
  // The completion callback receives the mark. Keeping a copy prolongs the state past the end of
  // the animation, for work that follows it.
  ui.ActivateUI<UIShed>({.anim = UIAnimationType::SlideUp, .onComplete = [&](UIAnimationMark mark) { kept = mark; }});
  Frames(0.6f);
  EXPECT_TRUE(target.IsSet(EventActionTarget::InAnimation));
  kept.reset();
  EXPECT_FALSE(target.IsSet(EventActionTarget::InAnimation));
}

TEST_F(UIManagerTest, TheFadeOfAHiddenDimDoesntActivateItsNextUse) {
  UIShed* shed = ui.ActivateUI<UIShed>({.dim = UIDimType::Full, .anim = UIAnimationType::SlideUp});
  ui.HideDim(shed->object());
  // Shown again at once, now with false as its last argument. If the end of the first fade still
  // took effect, the tap after 0.6 seconds would be counted.
  ui.ShowDim(shed->object(), UIDimType::Full, UIManager::Layer::Loading, {}, false);
  Frames(0.6f);
  user.tap({5, 5});
  EXPECT_EQ(shed->dimTaps, 0);
}

TEST_F(UIManagerTest, ATitleFadesWhileAnotherScreensDimCoversIt) {
  Object& title = ui::makeRect(ui.ActivateUI<UIShed>({.dim = UIDimType::Full})->object(), "Title").object();
  const auto& group = title.add<CanvasGroup>();
  title.add<FadesUnderShade>();
  Object& popup = app.world().create("Popup");
  Frames(0.5f);
  // The dim of the title's own screen lies behind it and doesn't count. Only the popup's dim,
  // which covers the title, makes it fade, and hiding that dim brings it back.
  EXPECT_FLOAT_EQ(group.opacity(), 1);
  ui.ShowDim(popup, UIDimType::Full, UIManager::Layer::Popup);
  Frames(0.5f);
  EXPECT_FLOAT_EQ(group.opacity(), 0);
  ui.HideDim(popup);
  Frames(0.5f);
  EXPECT_FLOAT_EQ(group.opacity(), 1);
}

TEST_F(UIManagerTest, TapsOnTheTutorialsDimReachTheEventSystem) {
  auto& eventSystem = app.world().create("Events").add<UIShed>();
  ui.InstantiateDimForTutorial();
  // The owner is an object outside the canvas. The dim must still send it the tap, and also record
  // the click on its own target.
  ui.ShowDimForTutorial(eventSystem.object(), UIDimType::CenterHole);
  EXPECT_TRUE(ui.CheckUIs());
  user.tap({5, 5});
  EXPECT_EQ(eventSystem.dimTaps, 1);
  EXPECT_TRUE(
      ui.FindObjectInCanvas("UIDimForTutorial")->get<EventActionTarget>()->IsSet(EventActionTarget::ClickOccurred));
  ui.DeactivateAll();
  EXPECT_FALSE(ui.IsUIDimActive("UIDimForTutorial"));
}

TEST_F(UIManagerTest, ADestroyedScreenLeavesNoDimAndItsOldBundleDoesntRemoveTheNewOne) {
  Template original(app.world(), "UIShed");
  original.root().add<RectTransform>();
  original.root().add<UIShed>();
  const auto bring = [&](std::string_view bundle) {
    Object& copy = original.instantiate();
    copy.name = "UIShed";
    return ui.AddUIObjectAsChild(copy, bundle);
  };
  EXPECT_TRUE(bring("ui/world"));
  // Refused, because a screen of this name is already there.
  EXPECT_FALSE(bring("ui/village"));
  ui.ActivateUI<UIShed>({.dim = UIDimType::Full});
  ui.FindUI<UIShed>()->object().destroy();
  Frames(0.05f);
  // Nobody hid the dim of the destroyed screen, so it has to go by itself. A dim left behind would
  // swallow all taps, and the message names it.
  for (UIDim* dim : app.world().findAll<UIDim>()) ADD_FAILURE() << dim->object().name << " still blocks the screen";
  EXPECT_FALSE(ui.IsUiActive<UIShed>());

  EXPECT_TRUE(bring("ui/village"));
  // The screen now belongs to the second bundle. Its first entry must have been dropped, or
  // removing the old bundle would take the new copy along.
  ui.RemoveUIObjectFromBundle("ui/world");
  EXPECT_TRUE(ui.FindUI<UIShed>());
  EXPECT_TRUE(ui.CheckUILoaded("ui/village"));
}

TEST_F(UIManagerTest, TheCallbackOfADestroyedScreenMayCloseOthers) {
  const auto panel = [&](const char* name) -> Object& {
    return ui::makeRect(ui.LayerRect(UIManager::Layer::Popup).object(), name).object();
  };
  Object &dying = panel("Dying"), &first = panel("First"), &second = panel("Second"), &third = panel("Third");
  const UIHide slowly{.anim = UIAnimationType::SlideUp};
  const Future<> gone;
  ui.DeactivateUI(dying, {.anim = UIAnimationType::SlideUp, .onComplete = gone.resolver()});
  // The closing of the destroyed panel still completes, and its callback starts three more. The
  // manager has to accept new closings while it is finishing an old one, and each must run to its
  // end.
  gone.then(ui, [&] {
    for (Object* other : {&first, &second, &third}) ui.DeactivateUI(*other, slowly);
  });
  dying.destroy();
  Frames(0.05f);
  ui.DeactivateUI(panel("Fourth"), {});
  EXPECT_FALSE(gone.running());
  Frames(1);
  for (const Object* other : {&first, &second, &third}) EXPECT_FALSE(other->isActive()) << other->name;
}

TEST_F(UIManagerTest, TouchesStayBlockedUntilTheLastTokenIsReleased) {
  // The tokens block different layers, and releasing one must not lift the other's block.
  auto first = ui.BlockTouches(), second = ui.BlockTouches(UIManager::Layer::Sub);
  first.reset();
  EXPECT_TRUE(ui.IsPointOnUI({5, 5}));
  EXPECT_TRUE(ui.IsUIDimActive(""));
  second.reset();
  EXPECT_FALSE(ui.IsPointOnUI({5, 5}));
  EXPECT_FALSE(ui.IsUIDimActive(""));
}

TEST_F(UIManagerTest, LevelRulesAreAppliedToEachShownScreenAndAtALevelUp) {
  Master_UIControls rules;
  // Refers to the element inside rules.Data, so it has to be filled in before the rules are handed
  // over.
  Master_UIControl& rule = rules.Data.emplace_back();
  rule.Key = "Hay", rule.Type = 1, rule.PlayerLevel = 2;
  MasterData::Instance().SetUIControlData(rules);
  GameData::Instance().Init();
  Self().SetLevel(1);
  Object& screen = app.world().create("UIShed");
  screen.add<RectTransform>();
  screen.add<UIShed>();
  Object& hay = app.world().create("Hay", &screen);
  // The rule finds its object by this name, not by the name of the object itself.
  hay.add<EventActionTarget>().Name = "Hay";
  ASSERT_TRUE(ui.AddUIObjectAsChild(screen, "ui/village"));

  // The rules, the game data and level 1 are in place before this call, which applies them: level
  // 2 is needed, so the object is hidden. After the level-up it appears without the screen being
  // shown again.
  ui.ActivateUI(screen, {});
  EXPECT_FALSE(hay.isActive());
  Self().SetLevel(2);
  PlayerRecords().OnLevelUp(2);
  EXPECT_TRUE(hay.isActive());
}

TEST_F(UIManagerTest, InstantiateFillsASlotOnceAndThenReusesIt) {
  Ref<Object> slot;
  ui.InstantiateUI(slot, TypeTable::add<UIShed>(), false);
  ASSERT_TRUE(slot && !slot->isActive());
  ui.UnregisterUIObject<UIShed>();
  // The slot is already filled, so its object is just activated. Nothing new is created or
  // registered, and FindUI still finds nothing.
  ui.InstantiateUI(slot, "UIShed", true);
  EXPECT_TRUE(slot->isActive());
  EXPECT_FALSE(ui.FindUI<UIShed>());
}

TEST_F(UIManagerTest, WhileLockedTheBackKeyWaitsForTheExitPopupsAnimations) {
  for (const char* name : {"EffectUiSmallPopupOpen", "EffectUiSmallPopupClose"})
    SoundManager::Instance().AddClip(std::make_shared<Sound>(name, Sound::Samples(2)), 1, false);
  BackButtonManager::Instance().IsBackButtonLock = true;
  for (const bool isShown : {true, false}) {
    user.key(Key::Escape);
    // Comes during the animation started by the first key and must be ignored. Otherwise the popup
    // would turn round at once, and more than one sound of each kind would be heard.
    user.key(Key::Escape);
    EXPECT_FALSE(UIExitPopup::Find()->IsAnimationCompleted());
    Frames(0.5f);
    EXPECT_EQ(ui.IsUiActive<UIExitPopup>(), isShown);
  }
  EXPECT_EQ(heard, "EffectUiSmallPopupOpen EffectUiSmallPopupClose ");
}

TEST_F(UIManagerTest, ABannerMayCoverAScreenThatCountsAsOpen) {
  EXPECT_FALSE(ui.IsAnythingOpen());
  ui.ActivateUI<UIShed>();
  EXPECT_TRUE(ui.IsAnythingOpen());
  // The two questions differ: a screen shown with default options counts as open, but CheckUIs
  // doesn't report it.
  EXPECT_FALSE(ui.CheckUIs());
}

TEST_F(UIManagerTest, OnlyScreensAreFoundByName) {
  // A widget type isn't a screen, and a name with a path in it is refused too.
  EXPECT_FALSE(ui.ActivateUI("Image"));
  EXPECT_FALSE(ui.ActivateUI("../UIShed"));
  EXPECT_TRUE(ui.ActivateUI("UIShed"));
}

TEST_F(UIManagerTest, TheWaitSignStaysUntilTheLastTokenIsReleased) {
  ui.SetActiveUINetwork(true);
  ui.SetActiveUINetwork(true);
  ui.SetActiveUINetwork(false);
  EXPECT_TRUE(ui.IsUiActive("UINetwork"));
  ui.SetActiveUINetwork(false);
  EXPECT_FALSE(ui.IsUiActive("UINetwork"));
  // One release too many. The count must stay at 0 instead of falling to -1, or the next request
  // would only bring it back to 0 and show no sign.
  ui.SetActiveUINetwork(false);
  ui.SetActiveUINetwork(true);
  EXPECT_TRUE(ui.IsUiActive("UINetwork"));
}

TEST_F(UIManagerTest, ATokenOfAStoppedGameDoesntHideTheNextGamesWaitSign) {
  auto late = ui.ShowWaitSign();
  GameControl::Instance().Stop();
  ui.InitUINetwork();
  const auto sign = ui.ShowWaitSign();
  // This token was given out before the stop. It must not be counted against the sign of the new
  // game.
  late.reset();
  EXPECT_TRUE(ui.IsUiActive("UINetwork"));
}

TEST_F(UIManagerTest, InputIsBlockedUntilTheLastTokenIsReleased) {
  const auto first = ui.BlockInput();
  // The second token is released at once, and the first still blocks.
  ui.BlockInput().reset();
  EXPECT_TRUE(ui.IsInputBlocked());
}

TEST_F(UIManagerTest, TheWaitSignAppearsAfterADelayAndStaysForTheNextRequest) {
  ui.SetActiveUINetwork(true);
  const CanvasGroup& sign = *ui.FindUI<UINetwork>()->Sign;
  Frames(0.2f);
  EXPECT_EQ(sign.opacity(), 0);
  for (int requests = 0; requests < 2; ++requests) {
    // Released and requested again in the same frame. The delay goes on from the first request, so
    // the sign is visible 0.2 + 0.3 = 0.5 seconds after it, and in the second round it doesn't
    // vanish.
    ui.SetActiveUINetwork(false);
    ui.SetActiveUINetwork(true);
    Frames(0.3f);
    EXPECT_EQ(sign.opacity(), 1);
  }
  ui.SetActiveUINetwork(false);
  // A pause of 0.1 seconds ends the sign for good, and the next request waits through the delay
  // again.
  Frames(0.1f);
  ui.SetActiveUINetwork(true);
  EXPECT_EQ(sign.opacity(), 0);
}

}  // namespace
}  // namespace talvora
