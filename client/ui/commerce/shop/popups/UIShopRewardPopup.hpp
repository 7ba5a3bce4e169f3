// Two popups that show what the player has bought. Open them with Popups::ShowShopRewardPopup, which chooses the right
// one.
#pragma once

#include "client/ui/commerce/shop/popups/ShopPopupParts.hpp"
#include "client/ui/framework/core/FeatureScreens.hpp"

namespace talvora {

class ShopRewardNotice : public ScreenBase, public IShopRewardPopup {
 public:
  void Init(std::string_view message, const Rewards& rewards, Action<> onClose) override;

 private:
  virtual void SetData(const Rewards& rewards) = 0;
  void OnClickConfirm() { CloseAndAnswer(closed_); }
  void OnClickDim() { OnClickConfirm(); }

  Ref<Text> TextResult;
  Ref<Object> ObjectTextMail;
  Answer<> closed_{*this};

  DESCRIBE(FIELDS(TextResult, ObjectTextMail), OPERATIONS(OnClickConfirm, OnClickDim))
};

// Shows up to three rewards. UIShopRewardsPopup is for longer lists.
class UIShopRewardPopup : public Screen<UIShopRewardPopup, Layer::Popup, ShopRewardNotice> {
  void SetData(const Rewards& rewards) override;

  std::vector<Ref<ShopRewardSlot>> Items;

  DESCRIBE(INHERITS(ShopRewardNotice), FIELDS(Items))
};

// Shows many rewards in a scrolling list.
class UIShopRewardsPopup : public Screen<UIShopRewardsPopup, Layer::Popup, ShopRewardNotice> {
  void SetData(const Rewards& rewards) override { List->SetData(rewards); }

  Ref<ShopRewardList> List;

  DESCRIBE(INHERITS(ShopRewardNotice), FIELDS(List))
};

}  // namespace talvora
