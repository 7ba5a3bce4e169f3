#pragma once

#include <string>

#include "client/foundation/sound/SoundClip.hpp"
#include "client/ui/account/intro/IntroPage.hpp"
#include "client/ui/framework/core/Screen.hpp"
#include "engine/flow/Routine.hpp"
#include "engine/ui/widgets/Image.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// Tells the opening story, in seven scenes. At the first start it covers the download, and goes on after the last scene
// that an earlier start has finished. A replay begins at the beginning and stores nothing. IntroScenes.cpp is the
// script.
class Intro : public ScreenPart {
 public:
  static constexpr const char* KeyCompletedIntro = "CompletedIntro";

  // Where the next step of typing ends: after one character, or after a whole tag.
  static std::size_t AfterStep(std::string_view text, std::size_t position);

 private:
  static constexpr float FadeSeconds = 0.5f;

  void OnShown() override;
  void OnHidden() override;
  void OnCompleteHideTitle();
  void OnClickNext() { isClick_ = true; }
  void OnClickSkip();

  Routine StartIntro();
  Routine Intro_1();
  Routine Intro_2();
  Routine Intro_3();
  Routine Intro_4();
  Routine Intro_5();
  Routine Intro_6();
  Routine Intro_7();
  Routine Finish();

  // Lines `first` to `last` of a page: "INTRO_02_PAGE_01" has "INTRO_02_PAGE_01_01" and so on.
  Routine Say(std::string page, int first, int last);
  Routine ShowText(std::string text);
  Routine WaitClick();
  void HideArrow();
  void TurnTo(Object& page);
  void AllHide();
  void FadeIn();
  Routine FadeOut();
  void FadeTo(float opacity);
  void EndScene(int scene);  // behind the fade, which then clears
  void ChangeMusic(SoundClip from, SoundClip to);
  bool IsFirstStart() const;

  Ref<Object> ObjectTextBox, Pages;
  Ref<Text> TextMessage;
  Ref<RectTransform> TextArrow;
  Ref<Image> ImageFade;
  Ref<Object> Intro01_1, Intro02_1, Intro02_2, Intro03_1, Intro04_1, Intro06_1, Intro06_2;
  Ref<IntroPage> Intro01_2, Intro03_2, Intro04_2, Intro05_1, Intro07_1;
  bool isClick_ = false;

  DESCRIBE(FIELDS(ObjectTextBox, Pages, TextMessage, TextArrow, ImageFade, Intro01_1, Intro01_2, Intro02_1, Intro02_2,
                  Intro03_1, Intro03_2, Intro04_1, Intro04_2, Intro05_1, Intro06_1, Intro06_2, Intro07_1),
           OPERATIONS(OnCompleteHideTitle, OnClickNext, OnClickSkip))
};

}  // namespace talvora
