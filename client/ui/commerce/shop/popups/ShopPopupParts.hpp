// What several popups of the shop have on them.
#pragma once

#include <vector>

#include "client/masterdata/Rewards.hpp"
#include "client/ui/framework/core/Screen.hpp"
#include "engine/flow/Routine.hpp"
#include "engine/ui/widgets/Image.hpp"
#include "engine/ui/widgets/ScrollRect.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// How to cancel a purchase, which has to be told in Korea.
class ShopTerms : public ScreenPart {
 public:
  void Offer(bool applies = true);

 private:
  void OnClickTerm();

  DESCRIBE(OPERATIONS(OnClickTerm))
};

// A reward with its count, and a mark where some of it went to the mail box.
class ShopRewardSlot : public Component {
 public:
  void Show(const Rewards::Reward& reward);

  Ref<Image> ImageIcon;
  Ref<Text> TextCount;
  Ref<Object> ImageBonus;

  DESCRIBE(FIELDS(ImageIcon, TextCount, ImageBonus))
};

// Any number of rewards in a row that scrolls. It is empty again once it is hidden.
class ShopRewardList : public ScreenPart {
 public:
  // A slot for each, in their order.
  const std::vector<Ref<ShopRewardSlot>>& SetData(const Rewards& rewards);

 private:
  void OnHidden() override { Clear(); }
  void Clear();
  Routine RestAtStart();

  Ref<ScrollRect> Scroll;
  Ref<ShopRewardSlot> ObjectItem;  // hidden
  std::vector<Ref<ShopRewardSlot>> items_;

  DESCRIBE(FIELDS(Scroll, ObjectItem))
};

}  // namespace talvora
