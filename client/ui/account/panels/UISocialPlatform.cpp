/*
 * Shows the sign-in popups and passes each answer to the caller. A Show method stores the callback
 * and activates its popup; the matching click handler hides the popup and then calls the callback.
 */
#include "client/ui/account/panels/UISocialPlatform.hpp"

namespace talvora {

void UISocialPlatform::onCreated() {
  constexpr auto OfOtherPhones = static_cast<std::size_t>(Platform::GameCenter);
  // The enum value serves as the index into the buttons. GameCenter is 1, so a list with fewer
  // than two buttons is left alone.
  if (OfOtherPhones < Platforms.size()) Platforms[OfOtherPhones]->setActive(false);
}

void UISocialPlatform::SetShown(const Ref<Object>& popup, bool isShown) {
  // The popups are optional fields, so one of them may not be set.
  if (!popup) return;
  // Hiding a popup leaves the screen itself active.
  if (isShown) object().setActive(true);
  popup->setActive(isShown);
}

void UISocialPlatform::ShowSelectPlatformPopup(Action<KIVOOAuthProviderType> callback) {
  selectPlatformCallback_ = std::move(callback);
  SetShown(SelectPlatformPopup, true);
}

void UISocialPlatform::ShowMappedAccountAlreadyExistPopup(Action<bool> callback) {
  mappedAccountAlreadyExistCallback_ = std::move(callback);
  SetShown(MappedAccountAlreadyExistPopup, true);
}

void UISocialPlatform::ShowMappingSuccessPopup(Action<> callback) {
  mappingSuccessCallback_ = std::move(callback);
  SetShown(MappingSuccessPopup, true);
}

void UISocialPlatform::ShowMappingFailedPopup(Action<> callback) {
  mappingFailedCallback_ = std::move(callback);
  SetShown(MappingFailedPopup, true);
}

void UISocialPlatform::ShowLoginFailedPopup(Action<> callback) {
  loginFailedCallback_ = std::move(callback);
  SetShown(LoginFailedPopup, true);
}

void UISocialPlatform::OnClickPlatform(int platform) {
  HideSelectPlatformPopup();
  const Platform chosen{platform};
  // The exchange empties the field before the call, so the callback can open the same popup again
  // and store a new callback without losing it. Platforms other than GooglePlay and Facebook are
  // reported as Guest.
  std::exchange(selectPlatformCallback_, nullptr)(chosen == Platform::GooglePlay ? KIVOOAuthProviderType::Google
                                                  : chosen == Platform::Facebook ? KIVOOAuthProviderType::Facebook
                                                                                 : KIVOOAuthProviderType::Guest);
}

void UISocialPlatform::OnClickUseServerData(bool useServerData) {
  HideMappedAccountAlreadyExistPopup();
  std::exchange(mappedAccountAlreadyExistCallback_, nullptr)(useServerData);
}

void UISocialPlatform::OnClickMappingSuccess() {
  HideMappingSuccessPopup();
  std::exchange(mappingSuccessCallback_, nullptr)();
}

void UISocialPlatform::OnClickMappingFailed() {
  HideMappingFailedPopup();
  std::exchange(mappingFailedCallback_, nullptr)();
}

void UISocialPlatform::OnClickLoginFailed() {
  HideLoginFailedPopup();
  std::exchange(loginFailedCallback_, nullptr)();
}

}  // namespace talvora
