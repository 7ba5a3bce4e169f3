#include "client/ui/session/StartSteps.hpp"

#include "client/actions/social/Claims.hpp"
#include "client/actions/trade/Market.hpp"
#include "client/foundation/text/TextManager.hpp"
#include "client/sdk/platform/KIVOControlManager.hpp"
#include "client/state/GameState.hpp"
#include "client/state/map/MapState.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/quests/NewbieQuestState.hpp"
#include "client/state/trade/MarketManager.hpp"
#include "client/ui/account/UIPopupGuestWarning.hpp"
#include "client/ui/account/UITitle.hpp"
#include "client/ui/account/Urls.hpp"
#include "client/ui/account/options/UIOption.hpp"
#include "client/ui/commerce/market/UIMarketResultPopup.hpp"
#include "client/ui/commerce/shop/purchase/RequestItemDelivery.hpp"
#include "client/ui/community/achievements/UIAttendance.hpp"
#include "client/ui/community/mail/UIMailBox.hpp"
#include "client/ui/community/news/NoticePopupManager.hpp"
#include "client/ui/community/news/UIMovie.hpp"
#include "client/ui/community/ranking/RankingRewardCheck.hpp"
#include "client/ui/framework/core/UILoading.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "client/ui/framework/popups/Popups.hpp"
#include "client/ui/home/quests/UINewbieQuest.hpp"
#include "engine/app/App.hpp"
#include "engine/base/ParseNumber.hpp"
#include "engine/platform/Preferences.hpp"

namespace talvora {
namespace {

Routine WaitForLoading() {
  while (UILoading::Shown() || UITitle::Shown()) co_await nextFrame();
}

// Fetches the market's current prices, at which the client sells the remaining goods when the market's time is up.
std::optional<Future<bool>> FetchMarket() {
  Actions::FetchMarket(false);
  return std::nullopt;
}

std::optional<Future<bool>> RequestMarketResult() {
  if (!Maps().IsMapMyVillage() || !Markets().IsMarketRewardExist()) return std::nullopt;
  return Actions::FetchMarketResult(false).map([](const Outcome<>& settled) { return bool(settled); });
}

Routine ShowMarketResult() {
  UIMarketResultPopup::Open().Init(false, {});
  while (UIMarketResultPopup::Shown()) co_await nextFrame();
}

// Credits the goods now, because ShowPurchases may never be called. Returns false if an earlier request has already
// claimed the goods.
std::optional<Future<bool>> ClaimPurchases() {
  RequestItemDelivery& deliveries = RequestItemDelivery::Instance();
  if (!deliveries.HasItemDelivery()) return std::nullopt;
  return deliveries.SendRequestItemDelivery(false).map([](const Outcome<Bought>& delivered) {
    delivered->Token.Commit();
    return delivered->Goods.Count() > 0;
  });
}

Routine ShowPurchases() {
  const Future<> isClosed;
  Popups::ShowShopRewardPopup(TextOf("SHOP_POPUP_MESSAGE_RECEIVE_PREVITEM"),
                              RequestItemDelivery::Instance().RewardItems(), isClosed.resolver());
  co_await isClosed;
}

// Ensures that guests are reminded to link an account at most once until the app is closed.
struct GuestReminder {
  bool WasConsidered = false;
};

// True for a guest if three days have passed since the first call, or since the player last closed the reminder.
bool IsGuestReminderDue() {
  constexpr std::uint64_t Pause = 3 * 24 * 60 * 60;
  const bool isGuest = KIVOControlManager::Instance().GetKivoOAuthProviderType() == KIVOOAuthProviderType::Guest;
  if (!isGuest || std::exchange(World::current().service<GuestReminder>().WasConsidered, true)) return false;
  Preferences& preferences = App::current().preferences();
  const std::string stored = preferences.getText(UIPopupGuestWarning::KeyGuestMappingLastTime).value_or("");
  const std::uint64_t now = Timer::GetUnixTime();
  if (const auto last = parseNumber<std::uint64_t>(stored)) return now >= *last && now - *last >= Pause;
  preferences.setTextAndSave(UIPopupGuestWarning::KeyGuestMappingLastTime, std::to_string(now));
  return false;
}

Routine RemindGuest() {
  if (!IsGuestReminderDue()) co_return;
  const Future<> isClosed;
  const auto close = isClosed.resolver();
  UIPopupGuestWarning::Open().Init(close, {NoOwner, [close] { UIOption::Open().Init(UIOption::Tab::Account, close); }});
  co_await isClosed;
}

// True if the newbie quests were last updated before today. False if they were never updated on this device.
bool IsDayAfterLastNewbieQuests() {
  const DateTime last = NewbieQuestState::GetLastNewbieQuestUpdateTime();
  return last > DateTime() && last < Timer::GetLocalToday();
}

std::optional<Future<bool>> RequestNewbieQuests() {
  if (NewbieQuestState::IsNewbieQuestFinished() || Self().NewbieQuestRewardReceived) return std::nullopt;
  if (!NewbieQuests().GetNewbieQuestWithDay(NewbieQuests().GetNewbieQuestCurrentDay()).empty()) return std::nullopt;
  const bool isNewDay = IsDayAfterLastNewbieQuests();  // read first, because the response updates the date
  return NewbieQuests().RequestNewbieQuestList(false).map([isNewDay](const auto& list) { return list && isNewDay; });
}

Routine ShowNewbieQuests() {
  UINewbieQuest::Open().Init(false);
  while (UINewbieQuest::Shown()) co_await nextFrame();
}

std::optional<Future<bool>> RequestNotices() {
  NoticePopupManager& notices = NoticePopupManager::Instance();
  if (Game().IsReviewMode || notices.ShownNoticePopup) return std::nullopt;
  return notices.Requestnotice(Urls::GetUrl(Urls::UrlType::PopupNotice));
}

Routine ShowNotices() { return NoticePopupManager::Instance().ActiveNoticePopup(); }

// Daily attendance starts when the newbie quests are finished.
std::optional<Future<bool>> Attend() {
  const bool isNewbie = !NewbieQuestState::IsNewbieQuestFinished() && !Self().NewbieQuestRewardReceived;
  if (isNewbie || Actions::HasAttendedToday()) return std::nullopt;
  return Actions::Attend(false).map([](const Outcome<>& attended) { return bool(attended); });
}

Routine ShowAttendance() {
  UIAttendance::Open();
  while (UIAttendance::Shown()) co_await nextFrame();
}

template <bool PlayerState::Player::* WasAsked, Future<bool> (*Claim)(bool)>
std::optional<Future<bool>> ClaimPrize() {
  if (Self().*WasAsked) return std::nullopt;
  return Claim(false);
}

Routine ShowPrizes() { return RankingRewardCheck::Instance().ShowRewardPopup(); }

// Updates the badges for mail and videos, but doesn't wait for the responses. Must be the last step, because earlier
// steps may result in new mail.
std::optional<Future<bool>> RequestBadges() {
  if (auto* mailBox = UIMailBox::Find()) mailBox->RequestMailCount(false);
  if (auto* movie = UIMovie::Find()) movie->ReqestRewardList(false);
  return std::nullopt;
}

constexpr StartStep Steps[]{
    {.Show = WaitForLoading},
    {.Whom = StartStep::For::AfterTutorial, .Request = RequestNotices, .Show = ShowNotices},
    {.Whom = StartStep::For::AfterTutorial, .Request = RequestNewbieQuests, .Show = ShowNewbieQuests},
    {.Whom = StartStep::For::AfterTutorial, .Request = Attend, .Show = ShowAttendance},
    {.Whom = StartStep::For::AfterTutorial,
     .Request = ClaimPrize<&PlayerState::Player::IsRewardMasterDay, RankingRewardCheck::RequestGetMasterReward>,
     .Show = ShowPrizes},
    {.Whom = StartStep::For::AfterTutorial,
     .Request = ClaimPrize<&PlayerState::Player::IsRewardWeekly, RankingRewardCheck::RequestGetWeeklyReward>,
     .Show = ShowPrizes},
    {.Whom = StartStep::For::AfterTutorial,
     .Request = ClaimPrize<&PlayerState::Player::IsRewardWeeklyDay, RankingRewardCheck::RequestGetDailyReward>},
    {.Whom = StartStep::For::AfterTutorial, .Request = RequestMarketResult, .Show = ShowMarketResult},
    {.Request = ClaimPurchases, .Show = ShowPurchases},
    {.Whom = StartStep::For::AfterTutorial, .Show = RemindGuest},
    {.Request = FetchMarket},
    {.Request = RequestBadges},
};

}  // namespace

std::span<const StartStep> StartSteps() { return Steps; }

}  // namespace talvora
