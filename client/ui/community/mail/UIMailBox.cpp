/*
 * Runs the mailbox: counts mails for the badges, fetches the mails of a chosen tab, claims them
 * and shows what was received. Answers from the server go into `mails_` and `counts_`, and
 * ShowList draws the current tab from the former. Both claiming paths go through RemoveClaimed,
 * which takes the mail out and queues its message, and ShowClaimed, which redraws and starts the
 * messages. Answers can arrive while the screen is hidden, so the drawing steps check for that.
 */
#include "client/ui/community/mail/UIMailBox.hpp"

#include <algorithm>
#include <numeric>

#include "client/actions/social/Mail.hpp"
#include "client/foundation/sound/SoundClip.hpp"
#include "client/masterdata/tables/CommunityTables.hpp"
#include "client/protocol/transport/NetworkManager.hpp"
#include "client/state/Ask.hpp"
#include "client/state/GameState.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/social/FriendState.hpp"
#include "client/state/village/BuildingState.hpp"
#include "client/ui/community/mail/UIMailElement.hpp"
#include "client/ui/scenes/Shorthands.hpp"

namespace talvora {
namespace {

constexpr std::int32_t MaxMail = 1'000'000;  // per tab; prevents an overflow if the server sends a huge count

}  // namespace

void UIMailBox::OpenForBuilding(std::int32_t) {
  UIShow show = Destinations::SlideInFromAbove();
  show.onComplete = {this, &UIMailBox::OnCompleteActiveAnimation};
  Open(show);
}

void UIMailBox::OnShown() {
  Listen(Tabs->Chosen, &UIMailBox::OnChooseTab);
  const bool isHome = Game().IsMyVillage();
  for (int tab = 0; tab < BoardTab; ++tab) Tabs->Tabs[tab]->object().setActive(isHome);
  // Must be set before a tab is opened, because OnClickBoardTab does nothing while it is 0.
  userId_ = isHome ? Self().MemberId : Friends().FriendTownDecoData().UserId;
  if (!isHome) return OnClickBoardTab();
  RequestMailCount(false);  // sent with the request for the first tab's mails
  // The counts requested above haven't arrived yet, so this choice rests on those from an earlier
  // answer. Without any, it is FriendPoint.
  OnClickTabButton(FirstTabWithMail());
}

void UIMailBox::OnHidden() {
  // Also ends a running WaitReceiveMail, which tests the queue after each wait. `counts_` is kept,
  // because the building's sign still needs it.
  receivedTexts_.clear();
  mailReceiveText->setText("");
  userId_ = 0;
  for (const auto& badge : Badges) badge->setActive(false);
  MailPage->setActive(false);
  Board->object().setActive(false);
}

void UIMailBox::OnClickClose() {
  Board->SetScrolling(false);
  UpdateBuildingSign();
  Close();
  ReturnVillageFocus();
}

void UIMailBox::RequestMailCount(bool sendImmediately) {
  const AskOptions options{.SendImmediately = sendImmediately, .ShowAlert = false};
  Ask(QueryMailCountRequest(), options).then(*this, [this](const auto& answer) {
    if (answer) ShowCounts(answer->Counts);
  });
  Ask(QueryBoardLastTimeRequest(), options).then(*this, [this](const auto& answer) {
    // The board has news if its last change is later than the player's last connection.
    if (answer) ShowBadge(BoardTab, answer->BoardLastTime > Self().LastConnectTime);
  });
}

void UIMailBox::ShowCounts(const std::vector<std::int32_t>& countsByKind) {
  counts_ = {};
  // The answer has no entry for kind 0, so the first number belongs to kind 1. With {4, 0, 2},
  // kind 1 has four mails and kind 3 has two. Several kinds can add up on one tab, which is why
  // `counts_` is reset first.
  for (std::int32_t kind = 0; const std::int32_t count : countsByKind) Count(MailKind{++kind}, count);
  for (int tab = 0; tab < BoardTab; ++tab) ShowBadge(tab, counts_[tab] > 0);
  UpdateBuildingSign();
}

void UIMailBox::Count(MailKind kind, std::int32_t change) {
  const auto tab = static_cast<std::size_t>(CommunityRows().GetMailTab(kind));
  // The inner clamp comes before the addition, so the sum can't overflow. With 999,999 mails and a
  // change of 5,000,000, it adds 1,000,000 and then cuts 1,999,999 back to 1,000,000. The lower
  // limit keeps a removal from an empty count at 0.
  if (tab < counts_.size()) counts_[tab] = std::clamp(counts_[tab] + std::clamp(change, -MaxMail, MaxMail), 0, MaxMail);
}

UIMailBox::MailTab UIMailBox::FirstTabWithMail() const {
  const auto found = std::ranges::find_if(counts_, [](std::int32_t count) { return count > 0; });
  return found == counts_.end() ? MailTab::FriendPoint : MailTab(found - counts_.begin());
}

void UIMailBox::ShowBadge(int tab, bool hasNews) { Badges[tab]->setActive(hasNews && Game().IsMyVillage()); }

// Updates the sign over the mailbox building. Also works during a visit, when the player can still receive mail.
void UIMailBox::UpdateBuildingSign() const {
  if (auto* building = Buildings().GetOwnBuilding(BuildingType::MailBox))
    building->SetProcessCompleteCount(Self().IsEventStart ? std::accumulate(counts_.begin(), counts_.end(), 0) : 0);
}

void UIMailBox::OnChooseTab(int tab) { tab == BoardTab ? OnClickBoardTab() : OnClickTabButton(MailTab{tab}); }

void UIMailBox::OnClickTabButton(MailTab tab) {
  tab_ = tab;
  Tabs->Select(static_cast<int>(tab));
  Board->object().setActive(false);
  MailPage->setActive(true);
  mails_.Clear(tab);
  infiniteContents->Clear();
  EmptyNote->setActive(false);

  // Queues one request for each kind on the tab, and SendRequest below sends them together. The
  // list is redrawn after each answer, so it grows as the kinds arrive.
  for (const auto kind : CommunityRows().GetMailKindList(tab)) {
    MailDataRequest request;
    request.MailKind = static_cast<std::uint8_t>(kind);
    Ask(request, {.IsOnErrorRestart = true, .SendImmediately = false, .ShowWaiting = true})
        .then(*this, [this](const Outcome<MailDataResponse>& answer) {
          if (!answer) return;
          for (const Proto_Mail& mail : answer->MailList) mails_.Add(mail);
          ShowList();
        });
  }
  NetworkManager::Instance().SendRequest();
  PlayClip(SoundClip::EffectBuildingPiggyschoolTap);
}

void UIMailBox::OnClickBoardTab() {
  if (userId_ == 0) return;
  Tabs->Select(BoardTab);
  ShowBadge(BoardTab, false);
  MailPage->setActive(false);
  Board->SetScrolling(false);
  Board->Init(userId_);
}

void UIMailBox::ShowList() {
  // An answer may come after the player has changed to the board or left. Its mails stay in
  // `mails_`, but nothing is drawn.
  if (!MailPage->isActive()) return;
  // Give the rows a copy, because mails may be removed from `mails_` before the list is shown again.
  const auto listed = std::make_shared<const std::vector<Proto_Mail>>(mails_.ListOf(tab_));
  mailCountText->Change("MAIL_COUNT", {listed->size()});
  EmptyNote->setActive(listed->empty());
  ReceiveAllDim->setActive(listed->empty());
  infiniteContents->SetItems(listed->size(), {this, [this, listed](int row, Object& view) {
                                                view.get<UIMailElement>()->Init(
                                                    (*listed)[row], {this, &UIMailBox::RecevieMailCallback});
                                              }});
}

void UIMailBox::RecevieMailCallback(std::int32_t mailId) {
  Actions::ClaimMail(mailId).then(*this, [this](const Outcome<Proto_MailReward>& taken) {
    if (!taken) return ShowList();  // restores the row, which UIMailElement has dimmed
    RemoveClaimed(*taken, 0);
    ShowClaimed();
  });
}

void UIMailBox::OnClickReceiveAll() {
  // Ignores further taps while answers are pending, because a new start would overwrite the
  // counter that they count down.
  if (kindsAwaited_ > 0) return;
  const auto& kinds = CommunityRows().GetMailKindList(tab_);
  kindsAwaited_ = kinds.size();
  for (const auto kind : kinds) {
    Actions::ClaimAllMail(kind).then(*this, [this, kind](const Outcome<std::vector<Proto_MailReward>>& taken) {
      for (const Proto_MailReward& mail : *taken) RemoveClaimed(mail, static_cast<std::uint8_t>(kind));
      OnReceivedAllOfKind();
    });
  }
}

// Runs once for each kind's answer. With two kinds on the Gift tab, the first answer lowers the
// counter to 1 and draws nothing, and the second removes expired mails and draws the result once.
// Other tabs are redrawn after every answer.
void UIMailBox::OnReceivedAllOfKind() {
  const bool isLast = --kindsAwaited_ == 0;
  if (isLast) RemoveExpired();
  if (isLast || tab_ != MailTab::Gift) ShowClaimed();
  if (!isLast || !IsShown()) return;
  // What is still listed wasn't claimed, so look for a mail that doesn't fit into the inventory.
  for (const Proto_Mail& mail : mails_.ListOf(tab_))
    if (!UIMailElement::CheckInventorySpace(mail)) return;  // show one message, even if several mails don't fit
}

void UIMailBox::RemoveExpired() {
  // The predicate may change the counts, because std::erase_if applies it exactly once to each
  // mail.
  std::erase_if(mails_.ListOf(tab_), [this](const Proto_Mail& mail) {
    const bool isOver = UIMailElement::IsExpiring(mail);
    if (isOver) Count(MailKind{mail.MailKind}, -1);
    return isOver;
  });
}

// Removes a claimed mail from the lists, and queues a message about its reward. `kind` is only used if the mail isn't
// in the lists yet.
void UIMailBox::RemoveClaimed(const Proto_MailReward& taken, std::uint8_t kind) {
  std::optional<Proto_Mail> mail = mails_.Remove(taken.MailId);
  // Rebuilds as much of the mail from the reward as the count and the message need.
  if (!mail) {
    mail.emplace().MailKind = kind;
    mail->MailType = taken.RewardInfo.RewardType;
    mail->MailValue1 = taken.RewardInfo.RewardId;
    mail->MailValue2 = taken.RewardInfo.RewardCount;
  }
  Count(MailKind{mail->MailKind}, -1);
  // Texts queued while hidden would otherwise appear when the screen is next opened.
  if (IsShown()) receivedTexts_.push_back(MailLook::Message(*mail));
}

void UIMailBox::ShowClaimed() {
  // While the screen is shown, the sign can wait, because OnClickClose updates it.
  if (!IsShown()) return UpdateBuildingSign();
  ShowList();
  ShowBadge(static_cast<int>(tab_), !mails_.ListOf(tab_).empty());
  if (!receivedTexts_.empty()) start(*this, WaitReceiveMail());
}

Routine UIMailBox::WaitReceiveMail() {
  while (!receivedTexts_.empty()) {
    mailReceiveText->setText(receivedTexts_.front());
    // Removed before the wait, because OnHidden may empty the queue meanwhile, and popping from an
    // empty deque is undefined. Texts added during the wait are shown by the same loop.
    receivedTexts_.pop_front();
    co_await forSeconds(1);
  }
  mailReceiveText->setText("");
}

}  // namespace talvora
