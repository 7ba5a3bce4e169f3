#pragma once

#include "client/state/quests/AchievementState.hpp"
#include "client/ui/framework/widgets/InfiniteScrollEx.hpp"
#include "engine/ui/widgets/Button.hpp"
#include "engine/ui/widgets/Image.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// A row of UIAchievement. It knows its achievement by the serial: the records are made anew when the events change.
class UIAchievementElement : public InfiniteScrollEx::Item {
 public:
  Ref<Button> ButtonAchievement;

  void OnUpdate(int index, const InfiniteScrollEx::ItemInfo& info) override;
  std::int32_t GetSerial() const { return serial_; }
  int GetIndex() const { return index_; }

  // Celebrates a claim. Afterwards the record is read anew, and `onComplete` gets its serial.
  void Clear(Action<std::int32_t> onComplete);

 private:
  using Achievement = AchievementState::Achievement;

  void RefreshInfo(const Achievement& achievement);
  void RefreshButton(const Achievement& achievement);
  void SetStampOpacity(float opacity);
  void OnClickClaim();

  Ref<Image> ImageAchieve, ImageProgress, ImageClear, ImageAchievementDim;
  Ref<Object> ImageNew, ImageCheck, ImageRewardDim;
  Ref<Text> TextTitle, TextDesc, TextProgress, TextReward;
  Ref<Object> Item1, Item2;  // each with an "Icon" and a "Count"
  std::int32_t serial_ = 0;
  int index_ = 0;

  DESCRIBE(FIELDS(ButtonAchievement, ImageAchieve, ImageProgress, ImageClear, ImageAchievementDim, ImageNew, ImageCheck,
                  ImageRewardDim, TextTitle, TextDesc, TextProgress, TextReward, Item1, Item2),
           OPERATIONS(OnClickClaim))
};

}  // namespace talvora
