#include "client/ui/session/StartSteps.hpp"

#include <charconv>

#include "client/sdk/platform/KIVOControlManager.hpp"
#include "client/state/GameData.hpp"
#include "client/ui/account/UIPopupGuestWarning.hpp"
#include "client/ui/account/UITitle.hpp"
#include "client/ui/framework/core/UILoading.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "engine/app/App.hpp"
#include "engine/platform/Preferences.hpp"

namespace talvora {
namespace {

Routine WaitForLoading() {
  while (UILoading::Shown() || UITitle::Shown()) co_await nextFrame();
}

// Outlives a restart of the game.
struct GuestReminder {
  bool WasConsidered = false;
};

// The days count from the first time that this is asked, and from each time that he has put the reminder off.
bool IsGuestReminderDue() {
  constexpr std::uint64_t Pause = 3 * 24 * 60 * 60;
  const bool isGuest = KIVOControlManager::Instance().GetKivoOAuthProviderType() == KIVOOAuthProviderType::Guest;
  if (!isGuest || std::exchange(World::current().service<GuestReminder>().WasConsidered, true)) return false;
  Preferences& preferences = App::current().preferences();
  const std::string stored = preferences.getText(UIPopupGuestWarning::KeyGuestMappingLastTime).value_or("");
  const std::uint64_t now = Timer::GetUnixTime();
  std::uint64_t last = 0;
  if (std::from_chars(stored.data(), stored.data() + stored.size(), last).ec == std::errc{})
    return now >= last && now - last >= Pause;
  preferences.setText(UIPopupGuestWarning::KeyGuestMappingLastTime, std::to_string(now));
  preferences.save();
  return false;
}

Routine RemindGuest() {
  if (!IsGuestReminderDue()) co_return;
  const Future<> isClosed;
  const auto close = isClosed.resolver();
  UIPopupGuestWarning::Open().Init(close, {NoOwner, [close] {
                                             UIManager::Instance().ActivateUI("UIOption", UIShow::AsPopup());
                                             close();
                                           }});
  co_await isClosed;
}

// Between these two belong, in this order: notices, newbie quests, attendance, ranking rewards, the market's result
// and the delivery of purchases.
constexpr StartStep Steps[]{
    {.Show = WaitForLoading},
    {.Whom = StartStep::For::AfterTutorial, .Show = RemindGuest},
};

}  // namespace

std::span<const StartStep> StartSteps() { return Steps; }

}  // namespace talvora
