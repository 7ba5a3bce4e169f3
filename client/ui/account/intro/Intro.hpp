#pragma once

#include <string>

#include "client/foundation/sound/SoundClip.hpp"
#include "client/ui/account/intro/IntroPage.hpp"
#include "client/ui/framework/core/Screen.hpp"
#include "engine/flow/Routine.hpp"
#include "engine/ui/widgets/Image.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// Plays the opening story in seven scenes. On the first start, it runs during the download, and continues after the
// last finished scene if the game was closed. A replay always starts with the first scene and stores nothing.
// IntroScenes.cpp contains the scenes.
class Intro : public ScreenPart {
 public:
  static constexpr const char* KeyCompletedIntro = "CompletedIntro";

  // Returns the position after the next character or the next tag, for typing out a text.
  static std::size_t NextTypingPosition(std::string_view text, std::size_t position);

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

  // Shows lines `first` to `last` of a page. The text keys are "INTRO_02_PAGE_01_01" and so on for "INTRO_02_PAGE_01".
  Routine ShowLines(std::string page, int first, int last);
  Routine ShowText(std::string text);
  Routine WaitClick();
  void HideArrow();
  void ShowPage(Object& page);
  void AllHide();
  void FadeIn();
  Routine FadeOut();
  void FadeTo(float opacity);
  void EndScene(int scene);  // stores the progress and fades in the next scene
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
