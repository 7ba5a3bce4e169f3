/*
 * Runs the story as one chain of coroutines. StartIntro covers the screen, waits for the music and
 * awaits the scenes in order; Finish covers it again and hands over to the map or to the rest of
 * the first start. The scenes type their lines through ShowLines, ShowText and WaitClick, which
 * learn of a tap through isClick_. A new run or a skip first stops the routines of this component,
 * so that two runs never work on the same widgets.
 */
#include "client/ui/account/intro/Intro.hpp"

#include "client/foundation/GameConst.hpp"
#include "client/foundation/sound/SoundClip.hpp"
#include "client/foundation/sound/SoundManager.hpp"
#include "client/foundation/text/TextManager.hpp"
#include "client/state/map/MapState.hpp"
#include "client/ui/account/intro/UIIntro.hpp"
#include "client/ui/framework/core/UILoading.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "engine/app/App.hpp"
#include "engine/base/Format.hpp"
#include "engine/base/Utf8.hpp"
#include "engine/platform/Preferences.hpp"

namespace talvora {
namespace {

constexpr float SecondsPerLetter = 0.02f, MusicFadeSeconds = 1;
// Both points have the same x, so the arrow only bobs up and down, by 5 units.
constexpr Vec2 ArrowAtRest{274.44f, 3}, ArrowDown{274.44f, -2};
constexpr float ArrowSeconds = 0.3f;

void SetProgressType(UILoading::ProgressType type) {
  if (UILoading* loading = UILoading::Find()) loading->SetProgressType(type);
}

SoundClip MusicOfMap() { return SoundManager::GetMapThema(Maps().GetCurrentMapId()); }

}  // namespace

void Intro::OnShown() {
  SetProgressType(UILoading::ProgressType::Circle);
  OnCompleteHideTitle();
}

void Intro::OnHidden() {
  if (world().isBeingDestroyed()) return;
  SetProgressType(UILoading::ProgressType::Bar);
  AllHide();
}

void Intro::OnCompleteHideTitle() {
  stopRoutines(*this);
  start(*this, StartIntro());
}

// Stopping the routines also ends a FadeOut that is still waiting. Otherwise it would switch the
// image off in the middle of the fade in Finish.
void Intro::OnClickSkip() {
  stopRoutines(*this);
  start(*this, Finish());
}

bool Intro::IsFirstStart() const { return world().activeScene() == "Launcher"; }

Routine Intro::StartIntro() {
  constexpr Routine (Intro::* Scenes[])(){&Intro::Intro_1, &Intro::Intro_2, &Intro::Intro_3, &Intro::Intro_4,
                                          &Intro::Intro_5, &Intro::Intro_6, &Intro::Intro_7};
  constexpr std::int64_t Count = std::size(Scenes);
  // Start with a dark screen, and hide what an interrupted run may have left visible.
  world().service<Tweens>().cancel(ImageFade->object());
  ImageFade->object().setActive(true);
  ImageFade->setOpacity(1);
  ObjectTextBox->setActive(false);
  HideArrow();
  SoundManager::Instance().FadeOutAllBgm(MusicFadeSeconds);
  while (!SoundManager::Instance().IsAdded(SoundClip::BgmMyVillage)) co_await nextFrame();
  // Started but not awaited, so the first scene already runs while the screen clears.
  start(*this, FadeOut());
  // The stored number of the last finished scene, counted from 1, is also the index of the next
  // one: after scene 3, Scenes[3] is Intro_4. The clamp keeps the index between 0 and 6, whatever
  // is stored.
  const std::int64_t completed =
      IsFirstStart() ? App::current().preferences().getInteger(KeyCompletedIntro).value_or(0) : 0;
  for (std::int64_t scene = std::clamp<std::int64_t>(completed, 0, Count - 1); scene < Count; ++scene)
    co_await (this->*Scenes[scene])();
  co_await Finish();
}

Routine Intro::Finish() {
  FadeIn();
  co_await forSeconds(FadeSeconds);
  SoundManager& sound = SoundManager::Instance();
  sound.FadeOutAllBgm(MusicFadeSeconds);
  const SoundClip next = IsFirstStart() ? SoundClip::BgmIslandAmbience : MusicOfMap();
  sound.PlayLoopFadeIn(next, MusicFadeSeconds, 1);
  if (!IsFirstStart()) co_return UIManager::Instance().DeactivateUI<UIIntro>();
  SetProgressType(UILoading::ProgressType::Bar);
  App::current().preferences().setIntegerAndSave(GameConst::KeyIsShowIntro, 1);
  UIManager::Instance().RemoveUIObjectFromBundle(UIIntro::Bundle);
}

Routine Intro::ShowLines(std::string page, int first, int last) {
  for (int line = first; line <= last; ++line) {
    co_await ShowText(TextOf(formatText("{0}_{1:D2}", page, line)));
    co_await WaitClick();
  }
}

std::size_t Intro::NextTypingPosition(std::string_view text, std::size_t position) {
  // Skips a whole tag, so that half a tag is never shown: in "<b>Hi", 0 gives 3. Without a closing
  // '>', the rest of the text counts as the tag.
  if (text[position] == '<') return std::min(text.find('>', position), text.size() - 1) + 1;
  // A UTF-8 character can have several bytes, and substr must not cut it: a three-byte character
  // at 0 gives 3.
  do ++position;
  while (position < text.size() && isContinuationByte(text[position]));
  return position;
}

Routine Intro::ShowText(std::string text) {
  ObjectTextBox->setActive(true);
  isClick_ = false;
  float passed = 0;
  for (std::size_t typed = 0; typed < text.size() && !isClick_;) {
    TextMessage->setText(text.substr(0, typed));
    co_await nextFrame();
    // Left-over time is kept for the next frame: after a first frame of 0.05 seconds, two letters
    // are typed and 0.01 seconds remain.
    for (passed += world().time().delta; passed >= SecondsPerLetter && typed < text.size(); passed -= SecondsPerLetter)
      typed = NextTypingPosition(text, typed);
  }
  TextMessage->setText(text);
  TextArrow->object().setActive(true);
  const auto move = [arrow = TextArrow](Vec2 position) { arrow->setAnchoredPosition(position); };
  world().service<Tweens>().play(TextArrow->object(),
                                 Tween::value(ArrowAtRest, ArrowDown, ArrowSeconds, move).pingPong());
}

Routine Intro::WaitClick() {
  // Forgets the click that cut the typing short, so the player needs another one to leave the
  // line.
  isClick_ = false;
  while (!isClick_) co_await nextFrame();
  HideArrow();
}

void Intro::HideArrow() {
  // Must come first, or the running tween would move the arrow away from its place again.
  world().service<Tweens>().cancel(TextArrow->object());
  TextArrow->setAnchoredPosition(ArrowAtRest);
  TextArrow->object().setActive(false);
}

void Intro::ShowPage(Object& page) {
  AllHide();
  page.setActive(true);
}

void Intro::AllHide() {
  for (Object* page : Pages->children()) page->setActive(false);
}

void Intro::FadeIn() {
  ImageFade->object().setActive(true);
  FadeTo(1);
}

// No FadeIn may start during this wait, because the image is switched off at its end.
Routine Intro::FadeOut() {
  FadeTo(0);
  co_await forSeconds(FadeSeconds);
  ImageFade->object().setActive(false);
}

void Intro::FadeTo(float opacity) {
  Tweens& tweens = world().service<Tweens>();
  tweens.cancel(ImageFade->object());
  // Starts at the current opacity, so a fade that replaces a running one doesn't jump.
  tweens.play(ImageFade->object(), Tween::value(ImageFade->colour().a, opacity, FadeSeconds,
                                                [fade = ImageFade](float now) { fade->setOpacity(now); }));
}

// Must be called while the screen is covered. If the game is closed during a scene of the first
// start, that scene is played again.
void Intro::EndScene(int scene) {
  if (IsFirstStart()) App::current().preferences().setIntegerAndSave(KeyCompletedIntro, scene);
  start(*this, FadeOut());
}

void Intro::ChangeMusic(SoundClip from, SoundClip to) {
  SoundManager::Instance().Stop(from);
  SoundManager::Instance().PlayLoopFadeIn(to, MusicFadeSeconds, 1);
}

}  // namespace talvora
