#pragma once

#include "client/actions/village/Piggies.hpp"
#include "client/masterdata/tables/PiggyTables.hpp"
#include "client/ui/framework/core/Screen.hpp"
#include "client/ui/training/common/RepeatedViews.hpp"
#include "engine/ui/widgets/Image.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// Shows one kind of piggy in the sell panel.
class PiggySellSlot : public ScreenPart {
 public:
  // `onStep` receives +1 or -1 when the player taps the plus or minus button.
  void Init(const PiggyTables::Piggy& kind, std::int32_t amount, Action<std::int32_t> onStep);

 private:
  void OnClickPlus() { onStep_(1); }
  void OnClickManus() { onStep_(-1); }

  Ref<Object> piggySellLockObject, piggySellInfoObject;
  Ref<Image> piggyImage;
  Ref<Text> piggyAmountText;
  Action<std::int32_t> onStep_;

  DESCRIBE(FIELDS(piggySellLockObject, piggySellInfoObject, piggyImage, piggyAmountText),
           OPERATIONS(OnClickPlus, OnClickManus))
};

// Lets the player choose how many piggies of each kind to sell. Opens on top of the camp's screen.
class PiggySellPanel : public ScreenPart {
 public:
  Ref<Object> goldStartPosition, goldEndPosition;

  bool IsOpen() const { return isOpen_; }
  void Open(PiggyType type);
  void Close();
  // Sells the chosen piggies and resets the choice. Returns false if nothing was sold.
  bool Sell();

 private:
  void OnHidden() override;
  void ChangeAmount(const PiggyTables::Piggy& kind, std::int32_t step);
  void Refresh();

  Ref<RepeatedViews> Slots;
  Ref<Text> sellGoldText, playerGoldText;
  Ref<Object> piggySellPopupButtonDimImage;

  PiggyType type_{};
  Actions::PiggySale sale_;  // can contain kinds with the amount 0
  bool isOpen_ = false;

  DESCRIBE(FIELDS(goldStartPosition, goldEndPosition, Slots, sellGoldText, playerGoldText,
                  piggySellPopupButtonDimImage))
};

}  // namespace talvora
