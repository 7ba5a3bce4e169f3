/*
 * Runs the gamble screen by switching between a start page, a game page and a result page, with
 * popups for too little gold and for no tries left. A game begins in OnClickChallenge or
 * OnClickGemStart, waits for ChooseSide, and then the SelectButton routine awaits the result and
 * hands it to ShowResult. selectGamble_ keeps the chosen side until the bars are drawn, and
 * boughtGame_ is filled only by a game paid for with gems. InitGambleStart must run before a new
 * choice, because a side that is still set makes ChooseSide ignore the tap.
 */
#include "client/ui/commerce/gamble/UIGamble.hpp"

#include <algorithm>

#include "client/actions/Shorthands.hpp"
#include "client/foundation/helpers/ExpandMethods.hpp"
#include "client/foundation/helpers/ImageExtension.hpp"
#include "client/foundation/text/TextManager.hpp"
#include "client/masterdata/tables/FunctionTables.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/ui/scenes/ways/Shortages.hpp"
#include "engine/app/App.hpp"

namespace talvora {
namespace {

using ExpandMethods::ToMoneyString;

constexpr Colour TriesLeft{1, 1, 1}, LossRed{1, 0, 0}, WinBlue{0, 0.77f, 1};
// A streak of 3 wins fills 0.6 of the gauge, and 5 wins fill it.
constexpr float SuspenseSeconds = 1, GaugePerWin = 0.2f;
constexpr std::int32_t StreakWithBonus = 3;

void SetAllActive(const std::vector<Ref<Object>>& objects, bool isActive) {
  for (const Ref<Object>& object : objects) object->setActive(isActive);
}

}  // namespace

void UIGamble::OnShown() {
  // Redraws only while the start page is showing. InitStartPage also drops boughtGame_ and
  // switches the page, so running it during a game would throw the player out of that game.
  const auto refresh = [this] {
    if (StartPage->isActive()) InitStartPage();
  };
  InitStartPage();
  Listen(Self().OnChangeLevel, refresh);  // changes the stake
  Actions::EnterGamble().then(*this, refresh);
}

void UIGamble::onUpdate() {
  const std::int32_t tries = Self().GetGambleCount();
  if (tries > 0) GemPopup->setActive(false);  // a free try is available again
  if (const auto row = FunctionRows().GetGamble(0))
    GreetingText->setText(tries < 1 ? row->GambleCountZeroText() : row->GambleNormalText());
  challengeCountText->setText(std::to_string(tries));
  challengeCountText->setColour(tries == 0 ? LossRed : TriesLeft);
  const bool isCharging = tries < Self().GetGambleCountMax();
  chargeTimeText->object().setActive(isCharging);
  if (!isCharging) return;
  // For example, 125000 ms are 125 seconds, which are shown as (02:05).
  const std::int64_t seconds = Self().GetGambleCountRemainChargeMillisecondTime() / 1000;
  chargeTimeText->setText(formatText("({0:D2}:{1:D2})", seconds / 60 % 60, seconds % 60));
}

void UIGamble::ShowPage(const Object& page) {
  // The popups and dims are in this list too, so a page switch also closes the popups and clears
  // the previous choice's dim.
  for (const Ref<Object>& each : {StartPage, GamblePage, ResultPage, GoldPopup, GemPopup, SunDim, MoonDim})
    each->setActive(each.get() == &page);
  ButtonClose->setInteractable(&page != GamblePage.get());
}

void UIGamble::InitStartPage() {
  // A reply left over from a failed gem game would otherwise be used as the result of the next
  // game.
  boughtGame_.reset();
  goldStarText->setText(ToMoneyString(Self().Gold()));
  challengePriceText->setText(ToMoneyString(Actions::GambleStake()));
  if (const auto row = FunctionRows().GetGamble(0)) GamblingText->setText(row->GamblingText());
  ShowStreak();
  ShowPage(*StartPage);
}

void UIGamble::InitGambleStart() {
  selectGamble_ = Gamble::None;
  // SelectButton hides the buttons of the side that wasn't chosen, so both sides must be brought
  // back for a new game.
  SetAllActive(SunButtons, true);
  SetAllActive(MoonButtons, true);
  ShowPage(*GamblePage);
}

void UIGamble::OnClickChallenge() {
  // A second tap on the button must not start another game while one is running.
  if (GamblePage->isActive()) return;
  const Verdict started = Actions::StartGamble();
  if (started) return InitGambleStart();
  if (started.Why == Verdict::Reason::Goods) {
    goldStarPopupText->setText(ToMoneyString(Actions::MaxGambleLoss()));
    GoldPopup->setActive(true);
  } else if (const auto row = FunctionRows().GetGamble(0)) {
    const std::int32_t price = row->PriceCount;
    GemPopup->setActive(true);
    gemPopupText->Change("NOT_ENOUGH_GAMBLE_COUNT", {price});
    gemPopupCountText->setText(std::to_string(price));
  }
}

void UIGamble::OnClickGemStart() {
  if (GamblePage->isActive()) return;
  if (Shortages::Instance().Tell(Actions::CanPlayGambleForGems())) return;
  // The page opens before the reply arrives, so the player can already choose a side. If the
  // request fails, InitStartPage takes the player back.
  InitGambleStart();
  boughtGame_ = Actions::PlayGambleForGems();
  // Works on a copy of the reply, so that the one in boughtGame_ stays there for SelectButton to
  // await.
  Reply<ProcessGambleResponse>(*boughtGame_).then(*this, [this](const Outcome<ProcessGambleResponse>& played) {
    if (!played) InitStartPage();
  });
}

void UIGamble::ChooseSide(Gamble side) {
  if (HasChosen() || !GamblePage->isActive()) return;
  selectGamble_ = side;
  (side == Gamble::SELECT_SUN ? MoonDim : SunDim)->setActive(true);
  start(*this, SelectButton());
}

Routine UIGamble::SelectButton() {
  // Held by the routine, so taps stay blocked through the pause and the wait for the reply.
  const auto busy = BlockTaps();
  // Taken out before the first wait, so InitStartPage can't clear it in the meantime.
  const auto bought = std::exchange(boughtGame_, std::nullopt);
  co_await forSeconds(SuspenseSeconds);
  SetAllActive(selectGamble_ == Gamble::SELECT_SUN ? MoonButtons : SunButtons, false);
  // A normal game is requested only now, after the choice. A gem game was requested when the
  // player paid.
  const auto reply = bought ? *bought : Actions::PlayGamble();
  const auto played = co_await reply;
  if (played)
    ShowResult(*played);
  else
    selectGamble_ = Gamble::None;  // the try isn't spent, so the player can choose again
}

void UIGamble::ShowResult(const ProcessGambleResponse& played) {
  ShowPage(*ResultPage);
  ShowGold(played.goldstar);
  winningCountText->setText(formatText(TextOf("WINNING_BONUS2"), played.SuccessiveCount));
  WinningBonus->setActive(played.SuccessiveCount >= StreakWithBonus);
  moreChallengePriceText->setText(ToMoneyString(Actions::GambleStake()));
  ShowStreak();
  ShowBars(played.SolutionCount);
}

void UIGamble::ShowGold(std::int32_t change) {
  if (change == 0) return;
  const bool isWon = change > 0;
  resultGoldStarText->setText((isWon ? "+" : "") + ToMoneyString(change));
  resultGoldStarText->setColour(isWon ? WinBlue : LossRed);
  ImageExtension::ChangeSprite(*resultImage, isWon ? "Gamble_Win" : "Gamble_Lose", false);
  GoldStar->setInteger("win2", isWon ? 1 : 2);
}

// Shows the side that the player has chosen, sun or moon, on `hits` random bars. The other bars show the opposite side.
void UIGamble::ShowBars(std::int32_t hits) {
  const auto bars = static_cast<std::int64_t>(std::min(gambleBarImage.size(), selectMarkImage.size()));
  for (std::int64_t i = 0; i < bars; ++i) {
    // Draws one of the bars that are left and counts it as a hit if it falls among the hits still
    // to be placed, so exactly `hits` bars match. With 3 bars and 2 hits, the first bar matches
    // with a chance of 2 in 3. If it misses, both remaining draws are below 2, and so both match.
    const bool isHit = App::current().random().range(std::int64_t{0}, bars - i) < hits;
    hits -= isHit;
    // With the moon chosen, a miss gives false == false, so that bar shows the sun.
    const bool isSun = isHit == (selectGamble_ == Gamble::SELECT_SUN);
    ImageExtension::ChangeSprite(*gambleBarImage[i], isSun ? "Gamble_Sun" : "Gamble_Moon", false);
    ImageExtension::ChangeSprite(*selectMarkImage[i], isHit ? "Gamble_O" : "Gamble_X", false);
  }
}

void UIGamble::ShowStreak() {
  victoriesGaugeImage->setFillAmount(static_cast<float>(Self().GetGambleSuccessiveCount()) * GaugePerWin);
}

// The player can't leave during a game. The back key calls this function even while the close button is disabled.
void UIGamble::OnClickClose() {
  if (ButtonClose->isInteractable()) Close({});
}

}  // namespace talvora
