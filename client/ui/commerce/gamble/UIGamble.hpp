#pragma once

#include <optional>
#include <vector>

#include "client/actions/trade/Gamble.hpp"
#include "client/foundation/text/MultiLanguageText.hpp"
#include "client/ui/framework/core/Screen.hpp"
#include "engine/anim/Animator.hpp"
#include "engine/flow/Routine.hpp"
#include "engine/ui/widgets/Button.hpp"
#include "engine/ui/widgets/Image.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// A game of chance: the player picks the sun or the moon, and wins or loses gold depending on how many of the three
// bars show the chosen side.
class UIGamble : public Screen<UIGamble> {
 public:
  enum class Gamble : std::int32_t { None = 0, SELECT_SUN = 1, SELECT_MOON = 2 };

  static constexpr std::string_view Path = "UI/Default/";

  // Only the player's first choice in a game counts.
  void OnClickSun() { ChooseSide(Gamble::SELECT_SUN); }
  void OnClickMoon() { ChooseSide(Gamble::SELECT_MOON); }
  bool HasChosen() const { return selectGamble_ != Gamble::None; }

  void onUpdate() override;

 private:
  void OnShown() override;
  void ShowPage(const Object& page);
  void InitStartPage();
  void InitGambleStart();
  void ChooseSide(Gamble side);
  Routine SelectButton();
  void ShowResult(const ProcessGambleResponse& played);
  void ShowGold(std::int32_t change);
  void ShowBars(std::int32_t hits);
  void ShowStreak();

  void OnClickChallenge();
  void OnClickMoreChallenge() { OnClickChallenge(); }
  void OnClickQuitChallenge() { InitStartPage(); }
  void OnClickOk() { InitStartPage(); }
  void OnClickGemStart();
  void OnClickCancle() { GemPopup->setActive(false); }
  void OnClickExplainRule() {}  // the start page already shows the rules
  void OnClickClose();

  Ref<Object> StartPage, GamblePage, ResultPage, GoldPopup, GemPopup;
  Ref<Button> ButtonClose;
  Ref<Text> goldStarText, challengeCountText, chargeTimeText, challengePriceText, GreetingText, GamblingText;
  Ref<Image> victoriesGaugeImage;
  Ref<Object> SunDim, MoonDim;
  std::vector<Ref<Object>> SunButtons, MoonButtons;  // on both the gamble page and the result page
  std::vector<Ref<Image>> selectMarkImage, gambleBarImage;
  Ref<Image> resultImage;
  Ref<Text> resultGoldStarText, winningCountText, moreChallengePriceText;
  Ref<Object> WinningBonus;
  Ref<Animator> GoldStar;
  Ref<Text> goldStarPopupText, gemPopupCountText;
  Ref<MultiLanguageText> gemPopupText;

  Gamble selectGamble_ = Gamble::None;
  // If the player pays gems for a game, the server plays it immediately. The result is stored here until the player has
  // chosen a side.
  std::optional<Reply<ProcessGambleResponse>> boughtGame_;

  DESCRIBE(FIELDS(StartPage, GamblePage, ResultPage, GoldPopup, GemPopup, ButtonClose, goldStarText, challengeCountText,
                  chargeTimeText, challengePriceText, GreetingText, GamblingText, victoriesGaugeImage, SunDim, MoonDim,
                  SunButtons, MoonButtons, selectMarkImage, gambleBarImage, resultImage, resultGoldStarText,
                  winningCountText, moreChallengePriceText, WinningBonus, GoldStar, goldStarPopupText,
                  gemPopupCountText, gemPopupText),
           OPERATIONS(OnClickChallenge, OnClickMoreChallenge, OnClickSun, OnClickMoon, OnClickQuitChallenge, OnClickOk,
                      OnClickGemStart, OnClickCancle, OnClickExplainRule, OnClickClose))
};

}  // namespace talvora
