#include <gtest/gtest.h>

#include "client/ui/framework/Popups.hpp"
#include "client/ui/framework/UICommonMessage.hpp"
#include "client/ui/framework/UIManager.hpp"
#include "tests/client/ui/framework/UiFixture.hpp"

namespace talvora {
namespace {

using Popups::ButtonResult;
using Popups::ButtonType;

class PopupsTest : public UiFixture {
 protected:
  Popups::Callback Note() {
    return [this](ButtonResult result) {
      answers += result == ButtonResult::Confirm ? "confirm " : "cancel ";
      wasOpen = Popups::IsCommonPopupActive();
    };
  }
  std::string answers;
  bool wasOpen = false;
};

TEST_F(PopupsTest, TheFirstAnswerCountsAndComesWhenThePopupIsGone) {
  Popups::ShowCommonPopup(ButtonType::ConfirmCancel, "Sell the barn?", Note());
  Frames(0.5f);
  driver.tap("ConfirmButton");
  driver.tap("CancelButton");
  EXPECT_EQ(answers, "");
  Frames(0.5f);
  EXPECT_EQ(answers, "confirm ");
  EXPECT_TRUE(wasOpen);
  EXPECT_FALSE(Popups::IsCommonPopupActive());
}

TEST_F(PopupsTest, ATapBesideItTakesTheSafeButton) {
  Popups::ShowCommonPopup(ButtonType::Confirm, "Sold.", Note());
  Popups::ShowCommonPopup(ButtonType::ConfirmCancel, "Sell the mill?", Note());
  Frames(0.5f);
  driver.tapAt({5, 5});
  Frames(0.5f);
  driver.key(Key::Escape);
  Frames(0.5f);
  EXPECT_EQ(answers, "cancel confirm ");
}

TEST_F(PopupsTest, AReusedPopupForgetsPriceAndContents) {
  UICommonPopup* popup = Popups::ShowCurrencyUseConfirmPopup(ButtonType::ConfirmCancel, "Buy?", Currency::Gold, 1234);
  ASSERT_TRUE(popup);
  EXPECT_EQ(popup->CurrencyText->text(), "1,234");
  popup->SetCurrency(Currency::Exp, 1234);
  EXPECT_EQ(popup->CurrencyText->text(), "1234");
  popup->AddContent(app.world().create("Picture"));
  Frames(0.5f);
  popup->OnClickCancel();
  Frames(0.5f);
  Popups::ShowCommonPopup(ButtonType::Confirm, "Hello");
  Frames(0.1f);
  EXPECT_EQ(app.world().findFirst<UICommonPopup>(), popup);
  EXPECT_FALSE(popup->CurrencyObject->isActive());
  EXPECT_TRUE(popup->AdditionalContents->object().children().empty());
}

TEST_F(PopupsTest, APopupDestroyedByARestartDoesntCountAsOpen) {
  Popups::ShowCommonPopup(ButtonType::Confirm, "Hello");
  app.world().findFirst<UICommonPopup>()->object().destroy();
  Frames(0.1f);
  EXPECT_FALSE(Popups::IsCommonPopupActive());
  EXPECT_FALSE(ui.CheckUIs());
}

TEST_F(PopupsTest, ANewAlertReplacesTheOldOneWhereOtherMessagesWait) {
  Popups::ShowAlertMessage("The barn is full.");
  Frames(1.4f);
  Popups::ShowAlertMessage("The cart is full.");
  Frames(1.4f);
  const auto* alert = ui.FindUI<UICommonMessage>();
  EXPECT_EQ(alert->MessageText->text(), "The cart is full.");
  EXPECT_FLOAT_EQ(alert->MessageObject->opacity(), 1);
  Frames(0.8f);
  EXPECT_FALSE(alert->MessageObject->object().isActive());

  Popups::ShowCommonMessage02("First");
  Popups::ShowCommonMessage02("Second");
  EXPECT_EQ(ui.FindUI<UICommonMessage02>()->TextMessage->text(), "First");
  Frames(3.1f);
  EXPECT_FALSE(ui.IsUiActive<UICommonMessage02>());
}

}  // namespace
}  // namespace talvora
