/*
 * Runs the daily series of reward videos: it finds the next reward, shows the page for it, plays
 * the video and claims the reward. SetClaims() derives the reward and its start time from the
 * claims so far, and Init() turns them into the visible page. A tap goes through OnClickOk() to
 * the SDK, whose result returns in OnRewardResult() and leads to CompleteVedio() and
 * OnRewardClaimed(). Meanwhile Update() handles the countdown, the change of day and the limit for
 * loading.
 */
#include "client/ui/community/news/UIMovie.hpp"

#include "client/foundation/time/UpdateEventManager.hpp"
#include "client/masterdata/GoodsTexts.hpp"
#include "client/masterdata/tables/PlayerTables.hpp"
#include "client/protocol/messages/community/Notices.hpp"
#include "client/state/Ask.hpp"
#include "client/telemetry/milestones/EventReceiver.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "client/ui/framework/popups/Popups.hpp"
#include "client/ui/home/hud/UIMain.hpp"
#include "client/ui/scenes/Shorthands.hpp"

namespace talvora {
namespace {

constexpr const char* VideoPlacement = "RewardVideo.default";
constexpr std::int64_t SecondsToLoadVideo = 15;

// Used for the offer only; the popup for the received reward takes its sprite straight from
// GetSpriteName().
std::string SpriteOfOffer(const Rewards::Reward& reward) {
  switch (reward.RewardType) {
    case RewardType::Gem:
      return "Common_Ruby_42x38";
    case RewardType::RandomBoxDropTable:
      return "RandomBoxBonusIcon";
    case RewardType::PiggyDropTable:
      return "RandomPiggyBonusIcon";
    case RewardType::RandomGold:
      return "Common_Gold_36";
    default:
      return ExpandMethods::GetSpriteName(reward);
  }
}

}  // namespace

void UIMovie::OnShown() {
  RewardPopup->object().setActive(false);
  if (!ads_) {
    ads_.emplace();
    ads_->SetStateChangedHandler([this](const std::string&, GameAds::State state) { OnChangeVideoState(state); });
    ads_->SetRewardResultHandler([this](const std::string&, GameAds::RewardResult result) { OnRewardResult(result); });
    ads_->AddPlacement(VideoPlacement);
  }
  // Show the page for the claims known so far. The answer to the request below calls Init() again.
  Init();
  ReqestRewardList(true);
}

void UIMovie::OnHidden() {
  // Without the wait sign, a video that becomes ready later doesn't start by itself, because
  // OnChangeVideoState() checks for the sign.
  if (std::exchange(waitSign_, nullptr)) videoState_ = GameAds::State::Failed;
}

void UIMovie::ReqestRewardList(bool sendImmediately) {
  countedOn_ = Timer::GetLocalToday();
  UpdateEventManager::Instance().AddUpdate(Action<>::of<&UIMovie::Update>(this));
  Ask(RewardListRequest(), {.SendImmediately = sendImmediately, .ShowAlert = false})
      .then(*this, [this](const Outcome<RewardListResponse>& answer) {
        // If the request fails, the known claims stay as they are.
        if (answer) CountClaims(answer->Rewards);
      });
}

void UIMovie::CountClaims(const std::vector<Proto_Reward>& claims) {
  std::size_t count = 0;
  std::int32_t lastTime = 0;
  for (const Proto_Reward& claim : claims) {
    const auto row = PlayerRows().GetReward(claim.RewardIndex);
    if (!row || row->Category != PlayerTables::RewardCategory::Cinema) continue;
    ++count;
    // The time of the last matching claim in the list wins, so the pause is counted from that one.
    lastTime = claim.RewardTime;
  }
  SetClaims(count, lastTime);
  Init();
}

// The number of claims is the index of the next row. With 3 rows and 1 claim made at 1000, rows[1]
// is next, and if its End is 600, the video is available from 1600. After 3 claims no row is left,
// so the id and the time are both 0. The first video of a day has no pause.
void UIMovie::SetClaims(std::size_t count, std::int32_t lastTime) {
  const auto& rows = PlayerRows().GetRewardDatas(PlayerTables::RewardCategory::Cinema);
  const auto next = count < rows.size() ? rows[count] : nullptr;
  rewardCount_ = count;
  rewardId_ = next ? next->Id : 0;
  nextMovieTime_ = next && count > 0 ? std::int64_t{lastTime} + next->End : 0;
}

void UIMovie::Init() {
  // Exactly one of the three pages becomes active, because IsOffered() is false when rewardId_ is
  // 0.
  const bool isOver = rewardId_ == 0, isOffered = IsOffered();
  Projector->setBool("IsEnd", isOver);
  PageOffer->setActive(isOffered);
  PageLater->setActive(!isOver && !isOffered);
  PageEnd->setActive(isOver);
  if (isOffered) return ShowOffer();
  waitSign_.reset();
}

void UIMovie::ShowOffer() {
  const auto row = PlayerRows().GetReward(rewardId_);
  const Rewards::Reward* reward = row ? row->RewardItems.Item(0) : nullptr;
  if (!reward) return;
  SetSprite(*ImageOffer, SpriteOfOffer(*reward));
  TextOffer->setText(std::to_string(reward->RewardCount));
}

// Resets the number of claimed rewards when a new day has started.
void UIMovie::ResetOnNewDay() {
  // The exchange stores the new day at once, so the reset runs once per day however often this is
  // called.
  if (const auto today = Timer::GetLocalToday(); std::exchange(countedOn_, today) == today) return;
  SetClaims(0, 0);
  Init();
}

void UIMovie::Update() {
  ResetOnNewDay();
  // Update the badge every frame, because the main display may be created later than this screen.
  if (UIMain* display = UIMain::Find()) display->OnChangeMovieNew(IsOffered());
  if (waitSign_ && Timer::Now() - loadingTime_ >= SecondsToLoadVideo) {
    waitSign_.reset();
    Popups::ShowAlertPopup(Popups::ButtonType::Confirm, TextOf("CINEMA_NETWORK_ERROR"));
    Close();
  }
  // 0 means that no countdown is running. It is set to 0 below when the time has come, so that
  // Init() runs once and not in every frame.
  if (nextMovieTime_ == 0) return;
  TextRemainTime->setText(Timer::GetTimeString(std::max<std::int64_t>(nextMovieTime_ - Timer::Now(), 0), false));
  if (IsTooEarly()) return;
  nextMovieTime_ = 0;
  Init();
}

// Plays the video if it is ready. Otherwise the first tap shows the wait sign, and
// OnChangeVideoState() calls this again when the video is ready. Further taps during the wait
// don't restart the 15 seconds.
void UIMovie::OnClickOk() {
  if (RewardPopup->object().isActiveSelf()) return;
  if (videoState_ == GameAds::State::Ready) {
    waitSign_.reset();
    ads_->Show(VideoPlacement);
  } else if (!waitSign_) {
    loadingTime_ = Timer::Now();
    waitSign_ = UIManager::Instance().ShowWaitSign();
  }
}

void UIMovie::OnChangeVideoState(GameAds::State state) {
  videoState_ = state;
  if (state == GameAds::State::Ready && waitSign_) OnClickOk();
}

// The player also gets the reward if the video fails to play to its end.
void UIMovie::OnRewardResult(GameAds::RewardResult result) {
  if (result == GameAds::RewardResult::RewardCompleted) CompleteVedio();
  if (result != GameAds::RewardResult::RewardFailed) return;
  waitSign_.reset();
  CompleteVedio();
  ShowResultMessage(true);
}

void UIMovie::CompleteVedio() {
  ResetOnNewDay();           // updates don't run while a video plays
  if (!IsOffered()) return;  // the server would refuse, which stops the game
  Actions::ClaimVideoReward(rewardId_).then(*this, [this](const Outcome<Actions::VideoClaim>& claim) {
    if (claim) OnRewardClaimed(*claim);
  });
}

void UIMovie::OnRewardClaimed(const Actions::VideoClaim& claim) {
  // Move on to the next reward locally, without asking for the list again.
  SetClaims(rewardCount_ + 1, claim.Time);
  EventReceiver::Instance().OnAdsReceiveReward();
  const Rewards::Reward* reward = claim.Mailed.Item(0);
  // With no popup to show, the page is updated now. Otherwise OnClickPopupClose() does it, so the
  // page behind the popup doesn't change before then.
  if (!reward || !IsShown()) return Init();
  ShowResultMessage(false);
  SetSprite(*ImageReceived, ExpandMethods::GetSpriteName(*reward));
  TextReceived->setText(std::to_string(reward->RewardCount));
  UIManager::Instance().AnimateIn(*RewardPopup, {.anim = UIAnimationType::PopScale2});
}

void UIMovie::ShowResultMessage(bool hasFailed) {
  TopMessage->setActive(hasFailed);
  BottomMessage->setActive(!hasFailed);
}

void UIMovie::OnClickPopupClose() {
  UIManager::Instance().AnimateOut(*RewardPopup, {.anim = UIAnimationType::PopScale2});
  Init();
}

}  // namespace talvora
