/*
 * Tests the shared popups, the alert messages and the custom question. Most tests show a popup
 * with the callback from Note, answer it by a tap, a key or a direct call, let the closing
 * animation run, and then check answers. They also check that popups are reused without traces of
 * their last use, and which sounds they play.
 */
#include <gtest/gtest.h>

#include "client/foundation/sound/SoundManager.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "client/ui/framework/popups/Popups.hpp"
#include "client/ui/framework/popups/UICommonMessage.hpp"
#include "client/ui/framework/popups/UIPopupMessage.hpp"
#include "tests/client/ui/framework/UiFixture.hpp"

namespace talvora {
namespace {

using Popups::ButtonResult;
using Popups::ButtonType;

class PopupsTest : public UiFixture {
 protected:
  // Also records whether the popup still counts as active at the moment of the callback.
  Popups::Callback Note() {
    return [this](ButtonResult result) {
      answers += result == ButtonResult::Confirm ? "confirm " : "cancel ";
      wasOpen = Popups::IsCommonPopupActive();
    };
  }
  std::string answers;
  bool wasOpen = false;
};

TEST_F(PopupsTest, TheFirstAnswerIsReportedWhenThePopupHasClosed) {
  Popups::ShowCommonPopup(ButtonType::ConfirmCancel, "Sell the barn?", Note());
  Frames(0.5f);
  // The position is taken while the popup is open, because the second tap has to land where the
  // button was after the first tap has begun the closing.
  const Vec2 cancel = user.waitForTapPoint("CancelButton");
  user.tap("ConfirmButton");
  user.tap(cancel);
  // The answer is fixed by the first tap but reported only after the closing animation. At that
  // moment the popup still counts as active, and just afterwards it doesn't.
  EXPECT_EQ(answers, "");
  Frames(0.5f);
  EXPECT_EQ(answers, "confirm ");
  EXPECT_TRUE(wasOpen);
  EXPECT_FALSE(Popups::IsCommonPopupActive());
}

TEST_F(PopupsTest, APopupClosedByOthersCallsBackAndReturnsToThePool) {
  Popups::ShowCommonPopup(ButtonType::ConfirmCancel, "Sell the barn?", Note());
  const auto* popup = app.world().findFirst<UICommonPopup>();
  // Closing without an animation calls back at once. As no button was clicked, the answer is
  // cancel.
  ui.DeactivateUI(popup->object(), {});
  EXPECT_EQ(answers, "cancel ");
  EXPECT_FALSE(Popups::IsCommonPopupActive());
  Popups::ShowCommonPopup(ButtonType::Confirm, "Hello");
  EXPECT_EQ(app.world().findFirst<UICommonPopup>(), popup);
}

TEST_F(PopupsTest, ATapBesideThePopupClicksTheSafeButton) {
  Popups::ShowCommonPopup(ButtonType::Confirm, "Sold.", Note());
  Popups::ShowCommonPopup(ButtonType::ConfirmCancel, "Sell the mill?", Note());
  Frames(0.5f);
  // The second popup is on top. A tap beside it clicks its cancel button, and the back key then
  // clicks the only button of the first popup, which is confirm.
  user.tap({5, 5});
  Frames(0.5f);
  user.key(Key::Escape);
  Frames(0.5f);
  EXPECT_EQ(answers, "cancel confirm ");
}

TEST_F(PopupsTest, AReusedPopupHasNoOldPriceOrContents) {
  UICommonPopup* popup = Popups::ShowCurrencyUseConfirmPopup(ButtonType::ConfirmCancel, "Buy?", Currency::Gold, 1234);
  ASSERT_TRUE(popup);
  EXPECT_EQ(popup->CurrencyText->text(), "1,234");
  // Gold is written with a thousands separator, Exp without one.
  popup->SetCurrency(Currency::Exp, 1234);
  EXPECT_EQ(popup->CurrencyText->text(), "1234");
  popup->AddContent(app.world().create("Picture"));
  Frames(0.5f);
  popup->OnClickCancel();
  Frames(0.5f);
  Popups::ShowCommonPopup(ButtonType::Confirm, "Hello");
  Frames(0.1f);
  // The same object is used again, so the price and the added picture of its last use must be
  // gone.
  EXPECT_EQ(app.world().findFirst<UICommonPopup>(), popup);
  EXPECT_FALSE(popup->CurrencyObject->isActive());
  EXPECT_TRUE(popup->AdditionalContents->object().children().empty());
}

TEST_F(PopupsTest, APopupDestroyedByARestartDoesntCountAsOpen) {
  Popups::ShowCommonPopup(ButtonType::Confirm, "Hello");
  // Destroyed without being closed, so nothing reports the end of the popup. The answer has to
  // depend on whether the object still exists.
  app.world().findFirst<UICommonPopup>()->object().destroy();
  Frames(0.1f);
  EXPECT_FALSE(Popups::IsCommonPopupActive());
  EXPECT_FALSE(ui.CheckUIs());
}

TEST_F(PopupsTest, ANewAlertReplacesTheOldOneButOtherMessagesDont) {
  Popups::ShowAlertMessage("The barn is full.");
  Frames(1.4f);
  Popups::ShowAlertMessage("The cart is full.");
  Frames(1.4f);
  const auto* alert = ui.FindUI<UICommonMessage>();
  EXPECT_EQ(alert->MessageText->text(), "The cart is full.");
  // It is now 2.8 seconds since the first alert and 1.4 since the second. An alert is gone after
  // 2.2 seconds, so the first one's timer would have hidden the text by now if it were still
  // running.
  EXPECT_FLOAT_EQ(alert->MessageObject->opacity(), 1);
  Frames(0.8f);
  EXPECT_FALSE(alert->MessageObject->object().isActive());

  Popups::ShowCommonMessage02("First");
  // Ignored while the first message is shown, unlike a second alert.
  Popups::ShowCommonMessage02("Second");
  EXPECT_EQ(ui.FindUI<UICommonMessage02>()->TextMessage->text(), "First");
  Frames(3.1f);
  EXPECT_FALSE(ui.IsUiActive<UICommonMessage02>());
}

TEST_F(PopupsTest, AnAlertHiddenByAChangeOfMapDoesntReappear) {
  Popups::ShowAlertMessage("The cart is full.");
  ui.DeactivateUIsForMap();
  ui.ActivateUIsForMap();
  // Showing the screens of the map again brings back the screen but not its expired message.
  EXPECT_FALSE(ui.FindUI<UICommonMessage>()->MessageObject->object().isActive());
}

TEST_F(PopupsTest, APriceInGemsHasItsOwnSounds) {
  for (const char* name :
       {"EffectUiDiaUse", "EffectUiDiaUseConfirm", "EffectUiSmallPopupOpen", "EffectUiSmallPopupClose"})
    SoundManager::Instance().AddClip(std::make_shared<Sound>(name, Sound::Samples(2)), 1, false);
  // Gems change the opening sound, and the closing sound only on confirm. Cancelling a price in
  // gems sounds like closing any other popup.
  const std::tuple<Currency, const char*, const char*> cases[] = {
      {Currency::Gem, "ConfirmButton", "EffectUiDiaUse EffectUiDiaUseConfirm "},
      {Currency::Gem, "CancelButton", "EffectUiDiaUse EffectUiSmallPopupClose "},
      {Currency::Gold, "ConfirmButton", "EffectUiSmallPopupOpen EffectUiSmallPopupClose "}};
  for (const auto& [currency, button, sounds] : cases) {
    Popups::ShowCurrencyUseConfirmPopup(ButtonType::ConfirmCancel, "Buy?", currency, 5);
    Frames(0.5f);
    user.tap(button);
    Frames(0.5f);
    // Takes the sounds heard in this round and empties the record for the next.
    EXPECT_EQ(std::exchange(heard, ""), sounds);
  }
}

TEST_F(PopupsTest, ACustomQuestionAnswersImmediatelyAndClosesWithoutACallback) {
  auto* popup = ui.ActivateUI<UIPopupMessage>(UIShow::AsPopup());
  popup->Init("Go on?", "Yes", "No", [this](bool ok) { answers += ok ? "ok " : "no "; });
  popup->OnClickOk();
  // The first click has already answered, so this one must do nothing, even though no frame has
  // passed.
  popup->OnClickCancel();
  EXPECT_EQ(answers, "ok ");
  // The popup is shown again while it is closing, now with an empty callback. Calling that would
  // throw, so the click must just close the popup.
  ui.ActivateUI<UIPopupMessage>(UIShow::AsPopup())->Init("Go on?", "Yes", "No", {});
  popup->OnClickOk();
  Frames(0.5f);
  EXPECT_FALSE(ui.IsUiActive<UIPopupMessage>());
}

}  // namespace
}  // namespace talvora
