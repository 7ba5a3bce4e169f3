// Popups that let the player confirm the price of a paid function of the cart. Whoever opens one chooses the price, and
// acts on the answer:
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

// Shows the price. For tickets it also counts down to midnight, when they are gone, and cancels once he has none.
class FunctionPricePopup : public ScreenBase {
 public:
  using Confirm = Action<FunctionPrice>;

  void onUpdate() override;

 protected:
  struct Cost {
    std::string Name;
    std::int32_t Count = 0;
  };
  // None where the function has no row: the popup then closes, and tells nobody.
  std::optional<Cost> Offer(FunctionId function, FunctionPrice priceType, Confirm confirm, Action<> cancel);

 private:
  std::int64_t TicketCount() const;
  void ShowTimeLeft();
  void OnClickConfirm() { CloseAndAnswer(answer_, true); }
  void OnClickCancel() { CloseAndAnswer(answer_, false); }

  Ref<Image> GoodsImage;
  Ref<Text> GoodsCountNumText;
  Ref<MultiLanguageText> TicketTotalCountNumText, ItemDisappearAlertText;

  Answer<bool> answer_{*this, false};
  std::optional<std::int32_t> ticketId_;  // while tickets are the price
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
  // How many would go out, by the kind of resource: the first count stands for none.
  void Init(FunctionPrice priceType, std::span<const std::int32_t> piggiesCount, Confirm confirm, Action<> cancel);

 private:
  Ref<MultiLanguageText> UseCheckText;
  Ref<RewardStrip> Piggies;

  DESCRIBE(INHERITS(FunctionPricePopup), FIELDS(UseCheckText, Piggies))
};

class UIMinimapWhistlePopup : public Screen<UIMinimapWhistlePopup, Layer::Popup, FunctionPricePopup> {
 public:
  // So many piggies would come back, with these items.
  void Init(FunctionPrice priceType, std::int32_t piggyCount, const Rewards& reward, Confirm confirm, Action<> cancel);

 private:
  Ref<MultiLanguageText> Description, UseCheckText;
  Ref<RewardStrip> Items;

  DESCRIBE(INHERITS(FunctionPricePopup), FIELDS(Description, UseCheckText, Items))
};

}  // namespace talvora
