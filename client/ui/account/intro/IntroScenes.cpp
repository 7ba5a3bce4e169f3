// The pictures, texts and sounds of each scene of the opening story.
#include "client/foundation/sound/SoundClip.hpp"
#include "client/foundation/sound/SoundManager.hpp"
#include "client/ui/account/intro/Intro.hpp"

namespace talvora {
namespace {

// Amber is the text colour of the islanders.
constexpr Colour Amber{226 / 255.0f, 107 / 255.0f, 10 / 255.0f}, DarkGrey{50 / 255.0f, 50 / 255.0f, 50 / 255.0f};
constexpr float Full = 1;

void PlaySound(SoundClip clip, float volume = SoundManager::KeepVolume) {
  SoundManager::Instance().PlayOnce(clip, volume);
}

}  // namespace

// Scenes 1 to 6 end alike: FadeIn covers the picture, a wait lets it finish, and EndScene uncovers
// the screen for the next scene. Without the wait, the player would see the page change.
Routine Intro::Intro_1() {
  ShowPage(*Intro01_1);
  TextMessage->setColour(DarkGrey);  // may still be amber if an earlier run was skipped
  // There is no track to stop here, because StartIntro has faded out all music.
  ChangeMusic(SoundClip::None, SoundClip::BgmMyVillage);
  co_await ShowLines("INTRO_01_PAGE_01", 1, 2);
  ShowPage(Intro01_2->object());
  // Must start before ShowLines, which doesn't return until the player has clicked through the
  // lines.
  PlaySound(SoundClip::LeadBird_1_1_sad);
  co_await ShowLines("INTRO_01_PAGE_02", 1, 1);
  ObjectTextBox->setActive(false);
  PlaySound(SoundClip::pig_1_1_happy);
  Intro01_2->Active();
  PlaySound(SoundClip::Pig_1_1_move);
  co_await forSeconds(1);
  FadeIn();
  co_await forSeconds(FadeSeconds);
  EndScene(1);
}

Routine Intro::Intro_2() {
  ShowPage(*Intro02_1);
  co_await ShowLines("INTRO_02_PAGE_01", 1, 5);
  ObjectTextBox->setActive(false);
  PlaySound(SoundClip::Pig_1_1_move);
  ShowPage(*Intro02_2);
  co_await forSeconds(1.5f);
  FadeIn();
  co_await forSeconds(FadeSeconds);
  EndScene(2);
}

Routine Intro::Intro_3() {
  ShowPage(*Intro03_1);
  co_await ShowLines("INTRO_03_PAGE_01", 1, 2);
  PlaySound(SoundClip::LeadBird_3_1);
  ShowPage(Intro03_2->object());
  PlaySound(SoundClip::LeadBird_3_2);
  co_await ShowLines("INTRO_03_PAGE_02", 1, 2);
  ObjectTextBox->setActive(false);
  Intro03_2->Active();
  PlaySound(SoundClip::bounce_3_2);
  co_await forSeconds(1);
  FadeIn();
  co_await forSeconds(FadeSeconds);
  // Changed while the screen is covered, so the new track starts together with the picture of
  // scene 4.
  ChangeMusic(SoundClip::BgmMyVillage, SoundClip::BgmDungeon_01);
  EndScene(3);
}

Routine Intro::Intro_4() {
  ShowPage(*Intro04_1);
  PlaySound(SoundClip::statue_4_1, Full);
  co_await ShowLines("INTRO_04_PAGE_01", 1, 2);
  ShowPage(Intro04_2->object());
  // The particles are already visible while the player reads. The actors wait for Active, after
  // the last click.
  Intro04_2->SetParticles(true);
  co_await ShowLines("INTRO_04_PAGE_02", 1, 3);
  ObjectTextBox->setActive(false);
  Intro04_2->Active();
  PlaySound(SoundClip::LeadBird_4_2, Full);
  PlaySound(SoundClip::Pig_4_2, Full);
  co_await forSeconds(1);
  Intro04_2->SetParticles(false);
  FadeIn();
  // The screen is covered after 0.5 seconds and stays so for 2 more, with the old music still
  // playing.
  co_await forSeconds(2.5f);
  ChangeMusic(SoundClip::BgmDungeon_01, SoundClip::BgmValley);
  // Starts before the screen clears, so the sound leads into the picture of scene 5.
  PlaySound(SoundClip::gate_5_1, Full);
  EndScene(4);
}

Routine Intro::Intro_5() {
  ShowPage(Intro05_1->object());
  co_await ShowLines("INTRO_05_PAGE_01", 1, 3);
  ObjectTextBox->setActive(false);
  Intro05_1->Active();
  co_await forSeconds(2);
  FadeIn();
  co_await forSeconds(FadeSeconds);
  EndScene(5);
}

Routine Intro::Intro_6() {
  ShowPage(*Intro06_1);
  co_await ShowLines("INTRO_06_PAGE_01", 1, 2);
  ShowPage(*Intro06_2);
  PlaySound(SoundClip::Bush_6_2, Full);
  co_await forSeconds(0.3f);
  PlaySound(SoundClip::native_6_2, Full);
  TextMessage->setColour(Amber);
  co_await ShowLines("INTRO_06_PAGE_02", 1, 1);
  TextMessage->setColour(DarkGrey);
  co_await ShowLines("INTRO_06_PAGE_02", 2, 2);
  ObjectTextBox->setActive(false);
  co_await forSeconds(1);
  FadeIn();
  co_await forSeconds(FadeSeconds);
  ChangeMusic(SoundClip::BgmValley, SoundClip::BgmSky);
  EndScene(6);
}

// Has no EndScene, because Finish covers the screen after it. The stored progress therefore stays
// at 6, and a first start that is interrupted here plays this scene again.
Routine Intro::Intro_7() {
  const std::string page = "INTRO_07_PAGE_01";
  ShowPage(Intro07_1->object());
  Intro07_1->SetParticles(false);
  TextMessage->setColour(Amber);
  co_await ShowLines(page, 1, 2);
  TextMessage->setColour(DarkGrey);
  co_await ShowLines(page, 3, 3);
  TextMessage->setColour(Amber);
  co_await ShowLines(page, 4, 4);
  Intro07_1->Active();
  PlaySound(SoundClip::Cart_7, Full);
  co_await ShowLines(page, 5, 6);
  TextMessage->setColour(DarkGrey);
  co_await ShowLines(page, 7, 8);
  ObjectTextBox->setActive(false);
  co_await forSeconds(2);
  Intro07_1->SetParticles(false);
}

}  // namespace talvora
