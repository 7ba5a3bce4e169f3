// Popups that ask the player to confirm the price of one of the cart's paid functions, such as the boost. The caller
// passes the price, and callbacks for both answers:
//   PooledPopups::Open<UIMainCartBoostPopup>(SoundClip::Default)->Init(price, {this, &X::Boost}, {});
#pragma once

#include <optional>
#include <span>

#include "client/foundation/text/MultiLanguageText.hpp"
#include "client/masterdata/Rewards.hpp"
#include "client/state/rules/FunctionPrice.hpp"
#include "client/ui/framework/core/Screen.hpp"
#include "client/ui/home/world/popups/RewardStrip.hpp"
#include "engine/ui/widgets/Image.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// The base class of popups that ask the player to confirm a price. If the price is in tickets, shows when they expire,
// and cancels when the player has none left.
class FunctionPricePopup : public ScreenBase {
 public:
  using Confirm = Action<FunctionPrice>;

  void onUpdate() override;

 protected:
  struct Cost {
    std::string Name;
    std::int32_t Count = 0;
  };
  // Shows and returns the price of a paid function, such as the cart's boost. If the tables have no such function,
  // closes the popup and returns nullopt.
  std::optional<Cost> ShowPrice(FunctionId function, FunctionPrice priceType, Confirm confirm, Action<> cancel);

 private:
  std::int64_t TicketCount() const;
  void ShowTimeLeft();
  void OnClickConfirm() { CloseAndAnswer(answer_, true); }
  void OnClickCancel() { CloseAndAnswer(answer_, false); }

  Ref<Image> GoodsImage;
  Ref<Text> GoodsCountNumText;
  Ref<MultiLanguageText> TicketTotalCountNumText, ItemDisappearAlertText;

  Answer<bool> answer_{*this, false};
  std::optional<std::int32_t> ticketId_;  // set only if the price is in tickets
  std::int64_t disappearTime_ = 0;        // Unix seconds
  std::int64_t shownMinutes_ = 0;

  DESCRIBE(FIELDS(GoodsImage, GoodsCountNumText, TicketTotalCountNumText, ItemDisappearAlertText),
           OPERATIONS(OnClickConfirm, OnClickCancel))
};

class UIMainCartBoostPopup : public Screen<UIMainCartBoostPopup, Layer::Popup, FunctionPricePopup> {
 public:
  void Init(FunctionPrice priceType, Confirm confirm, Action<> cancel);

 private:
  Ref<MultiLanguageText> Description;

  DESCRIBE(INHERITS(FunctionPricePopup), FIELDS(Description))
};

class UIMainSpawnAllPiggiesPopup : public Screen<UIMainSpawnAllPiggiesPopup, Layer::Popup, FunctionPricePopup> {
 public:
  // `piggiesCount` is the number of piggies to send out, indexed by resource kind. Index 0 isn't used.
  void Init(FunctionPrice priceType, std::span<const std::int32_t> piggiesCount, Confirm confirm, Action<> cancel);

 private:
  Ref<MultiLanguageText> UseCheckText;
  Ref<RewardStrip> Piggies;

  DESCRIBE(INHERITS(FunctionPricePopup), FIELDS(UseCheckText, Piggies))
};

class UIMinimapWhistlePopup : public Screen<UIMinimapWhistlePopup, Layer::Popup, FunctionPricePopup> {
 public:
  // `piggyCount` and `reward` are what the whistle would bring back to the cart.
  void Init(FunctionPrice priceType, std::int32_t piggyCount, const Rewards& reward, Confirm confirm, Action<> cancel);

 private:
  Ref<MultiLanguageText> Description, UseCheckText;
  Ref<RewardStrip> Items;

  DESCRIBE(INHERITS(FunctionPricePopup), FIELDS(Description, UseCheckText, Items))
};

}  // namespace talvora
