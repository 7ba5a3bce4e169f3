#include "client/masterdata/tables/FunctionTables.hpp"
#include "client/protocol/messages/gameplay/Gamble.hpp"
#include "client/state/rules/Production.hpp"
#include "client/state/rules/checks/Trade.hpp"
#include "peers/handlers/PlayerActions.hpp"
#include "peers/player/PlayerHandlers.hpp"
#include "peers/player/Require.hpp"
#include "peers/player/StoredMessage.hpp"

namespace talvora {
namespace {

// Number of games that are paid for, but not played yet.
struct OpenGames final : StoredMessage<EnterGambleResponse> {
  static constexpr const char* Name = "open games";
};

RowPtr<FunctionTables::Gamble> GambleSettings() { return RequireRow(FunctionRows().GetGamble(0)); }

// Refunds a paid gamble if the client was closed before it was played.
void EnterGamble(ActingPlayer& player, const EnterGambleRequest&, EnterGambleResponse& answer) {
  const std::int32_t unplayed = std::exchange(player.Session.State<OpenGames>().Data.remainCount, 0);
  GambleTries tries = player.GetGambleTries(player.Session.Now);
  tries.Count = std::min(tries.Count + unplayed, std::max(tries.Count, std::int32_t{GambleSettings()->GambleCountMax}));
  player.SetGambleTries(tries);
  answer.remainCount = tries.Count;
}

void StartGamble(ActingPlayer& player, const ChallengeGambleRequest&, ChallengeGambleResponse&) {
  Require(Actions::CanStartGamble());
  const auto row = GambleSettings();
  GambleTries tries = player.GetGambleTries(player.Session.Now + ActingPlayer::LongestChallengeDelay);
  tries.Use(player.Session.Now, row->GambleCountMax, row->GambleCountChargeTime);
  player.SetGambleTries(tries);
  player.Session.State<OpenGames>().Data.remainCount = 1;
}

// Draws three symbols and counts those that match the player's. Two matches win the stake, and three win twice the
// stake. One match loses the stake, and none loses twice the stake. From the third win in a row, there is a bonus.
void Play(ActingPlayer& player, ProcessGambleResponse& answer) {
  constexpr std::int32_t Symbols = 3, MaxStreak = 5, StreakWithBonus = 3;
  const auto price = static_cast<std::int32_t>(Actions::GambleStake());
  for (std::int32_t i = 0; i < Symbols; ++i)
    answer.SolutionCount += static_cast<std::int32_t>(player.Dice.range(std::int64_t{0}, std::int64_t{2}));

  std::int32_t& streak = player.Record.User.GambleSuccessiveCount;
  if (answer.SolutionCount >= 2) {
    streak = std::min(streak + 1, MaxStreak);
    answer.goldstar = price * (answer.SolutionCount - 1 + std::max(streak - StreakWithBonus + 1, 0));
    player.IncreaseGoods(Currency::Gold, answer.goldstar);
  } else {
    streak = 0;
    const std::int64_t lost =
        std::min(player.GetGoods(Currency::Gold), std::int64_t{price} * (2 - answer.SolutionCount));
    player.Pay(Currency::Gold, lost);
    answer.goldstar = static_cast<std::int32_t>(-lost);
  }
  answer.SuccessiveCount = streak;
}

void PlayGamble(ActingPlayer& player, const ProcessGambleRequest&, ProcessGambleResponse& answer) {
  std::int32_t& open = player.Session.State<OpenGames>().Data.remainCount;
  if (open < 1) throw Refusal(NetworkResultCode::NOT_ENOUGH_GAMEBLE_COUNT);
  --open;
  Play(player, answer);
}

void PlayGambleForGems(ActingPlayer& player, const ProcessGambleByGemRequest&, ProcessGambleResponse& answer) {
  Require(Actions::CanPlayGambleForGems());
  const auto row = GambleSettings();
  player.Pay(row->PriceType, row->PriceCount);
  Play(player, answer);
}

}  // namespace

void AddGambleHandlers(PlayerHandlers& handlers) {
  handlers.On<EnterGambleRequest>(EnterGamble);
  handlers.On<ChallengeGambleRequest>(StartGamble);
  handlers.On<ProcessGambleByGemRequest>(PlayGambleForGems);
  handlers.On<ProcessGambleRequest>(PlayGamble);
}

}  // namespace talvora
