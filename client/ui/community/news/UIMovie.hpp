#pragma once

#include <memory>
#include <optional>

#include "client/actions/social/Claims.hpp"
#include "client/foundation/time/Timer.hpp"
#include "client/sdk/cloud/GameAds.hpp"
#include "client/ui/framework/core/Screen.hpp"
#include "engine/anim/Animator.hpp"
#include "engine/ui/RectTransform.hpp"
#include "engine/ui/widgets/Image.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

struct Proto_Reward;

// Offers rewards for watching videos: a few each day, with a pause after each. Also updates the badge of the screen's
// button on the main display, even while the screen is hidden.
class UIMovie : public Screen<UIMovie, Layer::Sub> {
 public:
  static constexpr std::string_view Path = "UI/Default/";

  void ReqestRewardList(bool sendImmediately);

 private:
  void OnShown() override;
  void OnHidden() override;
  void Update();
  void ResetOnNewDay();

  void CountClaims(const std::vector<Proto_Reward>& claims);
  void SetClaims(std::size_t count, std::int32_t lastTime);
  bool IsTooEarly() const { return nextMovieTime_ > Timer::Now(); }
  bool IsOffered() const { return rewardId_ != 0 && !IsTooEarly(); }
  void Init();
  void ShowOffer();

  void OnClickOk();
  void OnChangeVideoState(GameAds::State state);
  void OnRewardResult(GameAds::RewardResult result);
  void CompleteVedio();
  void OnRewardClaimed(const Actions::VideoClaim& claim);
  void ShowResultMessage(bool hasFailed);
  void OnClickPopupClose();
  void OnClickClose() { Close(); }
  void OnClickDim() { RewardPopup->object().isActiveSelf() ? OnClickPopupClose() : OnClickClose(); }

  Ref<Object> PageOffer, PageLater, PageEnd;
  Ref<Image> ImageOffer, ImageReceived;
  Ref<Text> TextOffer, TextRemainTime, TextReceived;
  Ref<RectTransform> RewardPopup;
  Ref<Object> TopMessage, BottomMessage;
  Ref<Animator> Projector;

  std::int32_t rewardId_ = 0;        // reward for the next video; 0 if none is left today
  std::size_t rewardCount_ = 0;      // rewards claimed today
  std::int64_t nextMovieTime_ = 0;   // Unix seconds; 0 if the next video is available now
  std::chrono::sys_days countedOn_;  // local day of rewardCount_
  std::optional<GameAds> ads_;
  GameAds::State videoState_ = GameAds::State::Failed;
  std::shared_ptr<void> waitSign_;  // shown until the video has loaded
  std::int64_t loadingTime_ = 0;    // when loading started, in Unix seconds

  DESCRIBE(FIELDS(PageOffer, PageLater, PageEnd, ImageOffer, ImageReceived, TextOffer, TextRemainTime, TextReceived,
                  RewardPopup, TopMessage, BottomMessage, Projector),
           OPERATIONS(OnClickOk, OnClickPopupClose, OnClickClose, OnClickDim))
};

}  // namespace talvora
