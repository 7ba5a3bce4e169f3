// Parts that several popups of the shop share.
#pragma once

#include <vector>

#include "client/masterdata/Rewards.hpp"
#include "client/ui/framework/core/Screen.hpp"
#include "engine/flow/Routine.hpp"
#include "engine/ui/widgets/Image.hpp"
#include "engine/ui/widgets/ScrollRect.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// The button that opens the terms for cancelling a purchase. Required in Korea, and hidden elsewhere.
class ShopTerms : public ScreenPart {
 public:
  void ShowIfRequired(bool applies = true);

 private:
  void OnClickTerm();

  DESCRIBE(OPERATIONS(OnClickTerm))
};

// A reward with its count. Shows a badge if part of the reward was sent by mail.
class ShopRewardSlot : public Component {
 public:
  void Show(const Rewards::Reward& reward);

  Ref<Image> ImageIcon;
  Ref<Text> TextCount;
  Ref<Object> ImageBonus;

  DESCRIBE(FIELDS(ImageIcon, TextCount, ImageBonus))
};

// A scrolling row of rewards. It is cleared when hidden.
class ShopRewardList : public ScreenPart {
 public:
  // Returns the slots in the order of `rewards`.
  const std::vector<Ref<ShopRewardSlot>>& SetData(const Rewards& rewards);

 private:
  void OnHidden() override { Clear(); }
  void Clear();
  Routine DisableScrollingBriefly();

  Ref<ScrollRect> Scroll;
  Ref<ShopRewardSlot> ObjectItem;  // hidden; cloned for each reward
  std::vector<Ref<ShopRewardSlot>> items_;

  DESCRIBE(FIELDS(Scroll, ObjectItem))
};

}  // namespace talvora
