#pragma once

#include "client/state/quests/AchievementState.hpp"
#include "client/ui/framework/widgets/InfiniteScrollEx.hpp"
#include "engine/ui/widgets/Button.hpp"
#include "engine/ui/widgets/Image.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// A row of UIAchievement. Stores the achievement's serial instead of a pointer, because all records are replaced when
// the live events change.
class UIAchievementElement : public InfiniteScrollEx::Item {
 public:
  Ref<Button> ButtonAchievement;

  void OnUpdate(int index, const InfiniteScrollEx::ItemInfo& info) override;
  std::int32_t GetSerial() const { return serial_; }
  int GetIndex() const { return index_; }

  // Plays the animation of a claimed reward, then updates the record and calls `onComplete` with its serial.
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
  Ref<Object> Item1, Item2;  // with the children "Icon" and "Count"
  std::int32_t serial_ = 0;
  int index_ = 0;

  DESCRIBE(FIELDS(ButtonAchievement, ImageAchieve, ImageProgress, ImageClear, ImageAchievementDim, ImageNew, ImageCheck,
                  ImageRewardDim, TextTitle, TextDesc, TextProgress, TextReward, Item1, Item2),
           OPERATIONS(OnClickClaim))
};

}  // namespace talvora
