#pragma once

#include "client/foundation/text/MultiLanguageText.hpp"
#include "client/ui/framework/core/FeatureScreens.hpp"
#include "client/ui/framework/core/Screen.hpp"
#include "client/ui/home/world/popups/RewardStrip.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// Lists what recalled piggies have brought back, or the contents of a chest. Open it with
// Popups::ShowMinimapWhistleRewardPopup.
class UIMinimapWhistleRewardPopup : public ScreenPart, public IWhistleRewardPopup {
 public:
  void Init(const Rewards& rewards, bool sendedMailBox, Action<> callback) override;

 private:
  void OnClickConfirm();

  Ref<RewardStrip> Slots;
  Ref<Text> WhistleResultText;
  Ref<MultiLanguageText> SendedToMailBoxText;
  Action<> callback_;

  DESCRIBE(FIELDS(Slots, WhistleResultText, SendedToMailBoxText), OPERATIONS(OnClickConfirm))
};

}  // namespace talvora
