/*
 * Fills a mailbox row from one mail, keeps its remaining time current and passes a tap on the
 * receive button to the callback. Init() stores the mail and the callback, and ShowRemainingTime()
 * then refreshes the text every frame. Both ends meet in Dim: once it is active, the time is no
 * longer updated and a tap no longer claims the mail.
 */
#include "client/ui/community/mail/UIMailElement.hpp"

#include "client/actions/social/Mail.hpp"
#include "client/foundation/sound/SoundClip.hpp"
#include "client/ui/community/Shorthands.hpp"
#include "client/ui/community/mail/MailLists.hpp"
#include "client/ui/scenes/ways/Shortages.hpp"

namespace talvora {
namespace {

constexpr std::int32_t NoExpiry = 9999999;
constexpr std::int64_t SecondsToReachServer = 5;
constexpr Colour HurryRed{252 / 255.0f, 70 / 255.0f, 34 / 255.0f}, CalmBrown{98 / 255.0f, 53 / 255.0f, 18 / 255.0f};

bool NeverExpires(const Proto_Mail& mail) { return mail.ExpireTime == NoExpiry; }

TimeSpan TimeLeftOf(const Proto_Mail& mail) {
  // A negative time becomes 0, because the unsigned cast would turn it into a time far in the
  // future.
  return Timer::GetRemainTimeSpan(static_cast<std::uint64_t>(std::max(mail.ExpireTime, 0)));
}

}  // namespace

void UIMailElement::Init(const Proto_Mail& mail, Action<std::int32_t> onReceive) {
  mail_ = mail;
  onReceive_ = std::move(onReceive);
  const auto row = MailLook::RowOf(mail);
  if (!row) return;
  SetSprite(*ItemIconImage, MailLook::RewardSprite(mail));
  if (row->ProfileIconName.size() >= 2) SetSprite(*playerIconImage, row->ProfileIconName);
  itemCountText->setText(std::to_string(mail.MailValue2));
  titleText->setText(MailLook::Title(mail));
  contentsText->setText(MailLook::Message(mail));
  remainTimeText->setText(TextOf(NeverExpires(mail_) ? "UNLIMITED" : "EXPIRATION"));
  remainTimeText->setColour(CalmBrown);
  Dim->setActive(mail.ExpireTime == 0);
  ShowRemainingTime();
}

bool UIMailElement::IsExpiring(const Proto_Mail& mail) {
  return !NeverExpires(mail) && TimeLeftOf(mail).TotalSeconds <= SecondsToReachServer;
}

void UIMailElement::ShowRemainingTime() {
  if (!onReceive_ || NeverExpires(mail_) || Dim->isActiveSelf()) return;
  const TimeSpan left = TimeLeftOf(mail_);
  // Within the last hour the text counts minutes down to 2. With 59:59 left it shows 59 in red,
  // but with 1:59 left it goes back to DaysAndHours() in brown.
  const bool countsMinutes = left.TotalSeconds < TimeSpan::Hour && left.Minutes() >= 2;
  remainTimeText->setColour(countsMinutes ? HurryRed : CalmBrown);
  remainTimeText->setText(IsExpiring(mail_) ? TextOf("EXPIRATION")
                          : countsMinutes   ? formatText(TextOf("MAIL_REMAIN_MINUTE"), left.Minutes())
                                            : DaysAndHours(left));
  Dim->setActive(IsExpiring(mail_));
}

bool UIMailElement::CheckInventorySpace(const Proto_Mail& mail) {
  const auto type = static_cast<RewardType>(mail.MailType);
  if (Actions::CanClaimMail({type, mail.MailValue1, mail.MailValue2})) return true;
  Shortages::Instance().ShowNotReceiveMail(type, mail.MailValue1);
  return false;
}

void UIMailElement::OnClickReceive() {
  if (!CheckInventorySpace(mail_)) return;
  PlayClip(SoundClip::EffectUiButtonReaction);
  if (IsExpiring(mail_) || Dim->isActiveSelf()) return;
  // Dim the row before the callback runs, so that a second tap stops at the check above.
  Dim->setActive(true);
  Action<std::int32_t>{onReceive_}(mail_.MailId);  // call a copy, because Init() may replace onReceive_
}

}  // namespace talvora
