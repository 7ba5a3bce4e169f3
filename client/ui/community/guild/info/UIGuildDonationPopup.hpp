#pragma once

#include "client/actions/social/Guild.hpp"
#include "client/ui/community/guild/common/GuildPart.hpp"
#include "engine/ui/widgets/Slider.hpp"

namespace talvora {

// Asks how much gold the player wants to donate to the guild.
class UIGuildDonationPopup : public GuildPopup {
 public:
  void Init(Action<std::int32_t> onClickConfirm);

 private:
  void SetAmount(std::int64_t amount);

  void OnValueChanged();
  void OnClickMinus();
  void OnClickPlus() { SetAmount(std::int64_t{amount_} + range_.Unit - amount_ % range_.Unit); }
  void OnClickMax() { SetAmount(range_.Max); }

  Actions::DonationRange range_;
  std::int32_t amount_ = 0;  // stored here, because the slider's float would round large amounts

  Ref<Text> TextTotalGuildStar, TextDonationGuildStar, TextContributionPoint;
  Ref<Button> ButtonMinus, ButtonPlus, ButtonMax;
  Ref<Slider> AmountSlider;

  DESCRIBE(INHERITS(GuildPopup),
           FIELDS(TextTotalGuildStar, TextDonationGuildStar, TextContributionPoint, ButtonMinus, ButtonPlus, ButtonMax,
                  AmountSlider),
           OPERATIONS(OnValueChanged, OnClickMinus, OnClickPlus, OnClickMax))
};

}  // namespace talvora
