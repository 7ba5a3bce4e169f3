#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "client/masterdata/Rewards.hpp"
#include "engine/ui/widgets/Image.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// Shows what the player got, with a picture for each reward. See Popups::ShowCommonRewardPopup.
class UICommonRewardPopup : public Component {
 public:
  Ref<Object> EffectParent;
  Ref<Image> CongratulationsImage;
  Ref<Object> TitleObject;
  Ref<Text> TitleText;
  // The places for rewards: those beyond them aren't shown. Each has a child "ImageShadow".
  std::vector<Ref<Object>> RewardObjects;
  std::vector<Ref<Image>> RewardImages;
  std::vector<Ref<Text>> RewardCountNumTexts;
  Ref<Text> ContentsText;

  // Without a text of the caller it lists the rewards. The callback runs as soon as the player closes the popup.
  void Init(const Rewards& rewards, std::string_view textContent, bool isShowCount, bool isShowShadow,
            std::function<void()> closeCallback);
  void Init(std::string_view title, const Rewards& rewards, std::function<void()> closeCallback);
  void OnClickClose();
  void OnClickDim() { OnClickClose(); }

  static void Describe(TypeInfo<UICommonRewardPopup>& type);

 private:
  void SetTitle(std::string_view title);
  void ShowReward(std::size_t place, const Rewards::Reward& reward, bool isShowCount, bool isShowShadow);

  std::function<void()> closeCallback_;
  Ref<Object> effect_;
  bool isOpen_ = false;
};

}  // namespace talvora
