#pragma once

#include <memory>
#include <vector>

#include "client/actions/trade/Stand.hpp"
#include "client/ui/commerce/stand/UIStandSlot.hpp"
#include "client/ui/community/people/UIButtonHome.hpp"
#include "client/ui/framework/popups/Popups.hpp"
#include "client/ui/scenes/ways/BuildingScreens.hpp"

namespace talvora {

// An item stand. At their own stand, players offer items and collect the gold; at another player's stand, they buy.
class UIStand : public Screen<UIStand>, public IStandScreen {
 public:
  static constexpr std::string_view Path = "UI/Village/";
  static constexpr ScreenPolicy Policy{.MayBeCovered = false, .HidesOnLeaving = GameArea::Any};
  static UIShow DefaultShow() { return Destinations::SlideInFromAbove(); }

  void OpenStand(std::int64_t userId, const std::string& nickname) override { Open().Init(userId, nickname); }
  void Init(std::int64_t userId, const std::string& nickName);
  std::int64_t GetUserId() const { return userId_; }
  void OnClickSlot(const UIStandSlot& slot);

 private:
  void OnShown() override;
  void OnHidden() override { waitSign_.reset(); }
  bool IsOwn() const;
  void Refresh();
  void ShowTitle();

  Routine RequestGetStandInfo();
  void ResponseGetStandInfo(std::int32_t resultCode);  // called when StandManager has fetched a stand
  void ShowOwnerNotFoundMessage();

  void RequestExpandSlot();
  void RequestRegisterGoods(std::int8_t slotId);
  void RequestCancelGoods(std::int8_t slotId);
  Routine WithdrawOffer(std::int8_t slotId);
  Routine RequestGetSoldGoods(std::int8_t slotId, Vec3 position);
  void RequestBuyGoods(std::int8_t slotId, std::int32_t itemId);
  Routine Buy(StandState::StandSlot confirmed);

  Popups::Callback IfConfirmed(std::function<void()> action);
  bool CheckAndShowRefusal(const Verdict& verdict);  // returns true if allowed
  Routine RefreshAfter(Reply<> reply);

  void OnCompleteNotEnoughInventoryPopup(Popups::ButtonResult result);
  void OnClickOther();
  void OnClickClose();
  void OnClickDim() { OnClickClose(); }

  Ref<Object> Title;
  Ref<Image> TitleOther, ImageVisit;
  Ref<UIProfileImage> ImageOther;
  Ref<Text> TextOther;
  Ref<UIButtonHome> ButtonHome;
  std::vector<Ref<UIStandSlot>> Slots;  // indexed by slot id
  std::int64_t userId_ = 0;
  std::string nickName_;
  bool hasRecord_ = false;          // while false, GetFriendStandSlots() may belong to another stand
  std::shared_ptr<void> waitSign_;  // shown until StandManager has fetched the stand again

  DESCRIBE(FIELDS(Title, TitleOther, ImageVisit, ImageOther, TextOther, ButtonHome, Slots),
           OPERATIONS(OnClickOther, OnClickClose, OnClickDim))
};

}  // namespace talvora
