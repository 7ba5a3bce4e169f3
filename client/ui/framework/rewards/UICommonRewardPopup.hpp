#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "client/masterdata/Rewards.hpp"
#include "client/ui/framework/core/Screen.hpp"
#include "engine/ui/widgets/Image.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// Shows received rewards, with a picture for each. Opened by Popups::ShowCommonRewardPopup.
class UICommonRewardPopup : public Screen<UICommonRewardPopup, Layer::Popup> {
 public:
  Ref<Object> EffectParent;
  Ref<Image> CongratulationsImage;
  Ref<Object> TitleObject;
  Ref<Text> TitleText;
  // Slots for rewards. Rewards beyond the last slot aren't shown. Each slot has a child "ImageShadow".
  std::vector<Ref<Object>> RewardObjects;
  std::vector<Ref<Image>> RewardImages;
  std::vector<Ref<Text>> RewardCountNumTexts;
  Ref<Text> ContentsText;

  // If `textContent` is empty, lists the rewards. The callback runs as soon as the player closes the popup.
  void Init(const Rewards& rewards, std::string_view textContent, bool isShowCount, bool isShowShadow,
            Action<> closeCallback);
  void Init(std::string_view title, const Rewards& rewards, Action<> closeCallback);
  void OnClickClose() { CloseAndAnswer(answer_); }
  void OnClickDim() { OnClickClose(); }
  void OnHidden() override;

 private:
  void SetTitle(std::string_view title);
  void ShowReward(std::size_t place, const Rewards::Reward& reward, bool isShowCount, bool isShowShadow);

  Answer<> answer_{*this};
  Ref<Object> effect_;

  DESCRIBE(FIELDS(TitleObject, TitleText, RewardObjects, RewardImages, RewardCountNumTexts, ContentsText),
           OPTIONAL_FIELDS(EffectParent, CongratulationsImage), OPERATIONS(OnClickClose, OnClickDim))
};

}  // namespace talvora
