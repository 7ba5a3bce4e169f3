/*
 * Leads the player from the choice between two villages to a confirmation. Init fills both cards
 * and starts in Select; a choice marks the cards, stores the chosen name and switches to a confirm
 * mode. Keeping the current village sends a mapping request to the platform, while taking the
 * saved one only reports the choice through onMapping_, with isMapping false.
 */
#include "client/ui/account/options/UISelectAccount.hpp"

#include "client/foundation/helpers/ExpandMethods.hpp"
#include "client/foundation/text/TextManager.hpp"
#include "client/protocol/messages/gameplay/Login.hpp"
#include "client/sdk/platform/KIVOControlManager.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/ui/framework/core/UIExtension.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "engine/base/Format.hpp"
#include "engine/ui/Refusal.hpp"

namespace talvora {
namespace {

struct ModeLayout {
  float Height, CardsY;
};
// Indexed by Mode, so the rows must keep the order of that enum. ConfirmOverwrite has the value 2
// and gets a height of 618 with the cards at 108.
constexpr ModeLayout LayoutOfMode[]{{594, -39}, {594, -16}, {618, 108}};

}  // namespace

void UISelectAccountInfo::SetInfo(const std::string& userName, std::int32_t level, std::int64_t gold,
                                  std::int64_t gem) {
  TextName->setText(userName);
  TextLevel->setText(formatText("Lv.{0}", level));
  TextGold->setText(ExpandMethods::ToMoneyString(gold));
  TextGem->setText(ExpandMethods::ToMoneyString(gem));
  // Clears the marks of an earlier choice, as Init can fill the same cards again.
  ObjectSelect->setActive(false);
  ObjectDelete->setActive(false);
}

void UISelectAccount::Init(const AccountInfoResponse& saved, KIVOMappingType mappingType, OnMapping onMapping) {
  mappingType_ = mappingType;
  onMapping_ = std::move(onMapping);
  // A value left over from an earlier use would make OnClickConfirmOverwriteOk skip the platform
  // request.
  isDeleteGuestAccount_ = false;
  const PlayerState::Player& player = Self();
  AccountInfoNow->SetInfo(player.Nickname, player.Level(), player.Gold(), player.Gem());
  AccountInfoSaved->SetInfo(saved.NickName, saved.Level, saved.Gold, saved.Gem);
  SetMode(Mode::Select);
}

void UISelectAccount::SetMode(Mode mode) {
  ObjectSelect->setActive(mode == Mode::Select);
  ObjectConfirmSafe->setActive(mode == Mode::ConfirmSafe);
  ObjectConfirmOverwrite->setActive(mode == Mode::ConfirmOverwrite);
  const ModeLayout& layout = LayoutOfMode[static_cast<std::size_t>(mode)];
  RectBackground->setSize({RectBackground->width(), layout.Height});
  for (const Ref<UISelectAccountInfo>& card : {AccountInfoNow, AccountInfoSaved}) {
    RectTransform& rect = *rectOf(card->object());
    rect.setAnchoredPosition(Vec2(rect.anchoredPosition().x, layout.CardsY));
  }
  // A name may contain characters that the text would read as tags.
  const std::string name = UIExtension::EscapeTags(userNameSelect_);
  if (mode == Mode::ConfirmSafe)
    TextConfirmSafe->setText(formatText(TextOf("OPTION_ACCOUNT_MESSAGE_SELECT_SAFE"), name));
  if (mode == Mode::ConfirmOverwrite) {
    // Each entry into this mode draws a number, and OnClickConfirmOverwriteOk compares the input
    // with it through the same randomNumber_.
    TextConfirmOverwrite->setText(formatText(TextOf("OPTION_ACCOUNT_MESSAGE_SELECT_OVERWRITE"), name,
                                             randomNumber_.DrawRandomNumber(*InputOverwrite)));
  }
}

void UISelectAccount::OnClickSelectOverwrite() {
  AccountInfoNow->Select();
  AccountInfoSaved->SetDelete();
  userNameSelect_ = AccountInfoNow->UserName();
  SetMode(Mode::ConfirmOverwrite);
}

// A guest who switches to the saved village loses the current one, so the player must confirm by typing a number.
void UISelectAccount::OnClickSelectSaved() {
  AccountInfoSaved->Select();
  userNameSelect_ = AccountInfoSaved->UserName();
  isDeleteGuestAccount_ = KIVOControlManager::Instance().GetKivoOAuthProviderType() == KIVOOAuthProviderType::Guest;
  if (isDeleteGuestAccount_) AccountInfoNow->SetDelete();
  SetMode(isDeleteGuestAccount_ ? Mode::ConfirmOverwrite : Mode::ConfirmSafe);
}

void UISelectAccount::OnClickConfirmOverwriteOk() {
  if (!randomNumber_.IsTypedInto(*InputOverwrite)) return Refusal::log(object(), "the number isn't typed");
  // Two choices lead to this mode. If a guest takes the saved village, there is nothing to map, so
  // the choice is reported at once; if the current village is kept, the platform must first move
  // the account to it.
  if (isDeleteGuestAccount_) return onMapping_(true, false, userNameSelect_);
  waitSign_ = UIManager::Instance().ShowWaitSign();
  KIVOControlManager::Instance().RequestMappingToAccount(mappingType_, true, {this, &UISelectAccount::OnMappingResult});
}

// A missing result counts as a failure. The popup closes either way, and a failure is reported
// with both flags false and an empty name.
void UISelectAccount::OnMappingResult(const std::optional<KIVOResult>& result, std::int64_t) {
  waitSign_.reset();
  OnClose();
  const bool isSuccess = result && result->IsSuccess();
  onMapping_(isSuccess, isSuccess, isSuccess ? userNameSelect_ : "");
}

}  // namespace talvora
