/*
 * Declares a screen that holds five popups, each with a callback of its own, so that a question
 * and its answer stay paired. Callers use the Show methods and get the result through the
 * callback, after the popup has been hidden.
 */
#pragma once

#include <vector>

#include "client/sdk/platform/core/KIVOAccountTypes.hpp"
#include "client/ui/framework/core/Screen.hpp"

namespace talvora {

// Lets the player choose how to sign in, for example with Facebook, and shows the result.
class UISocialPlatform : public Screen<UISocialPlatform, Layer::Popup> {
 public:
  // The values are both the argument of OnClickPlatform and the index into Platforms, so the
  // buttons must keep this order. Max is 4, the number of platforms, and Min shares the value 0
  // with GooglePlay.
  enum class Platform { GooglePlay, GameCenter, Facebook, Guest, Max, Min = GooglePlay };
  static constexpr std::string_view Path = "UI/Launcher/";
  static UIShow DefaultShow() { return {}; }

  // Showing a popup again before it is answered replaces its callback, and the earlier one is
  // never called.
  void ShowSelectPlatformPopup(Action<KIVOOAuthProviderType> callback);
  void ShowMappedAccountAlreadyExistPopup(Action<bool /*useServerData*/> callback);
  void ShowMappingSuccessPopup(Action<> callback);
  void ShowMappingFailedPopup(Action<> callback);
  void ShowLoginFailedPopup(Action<> callback);

  // The Hide methods don't call or clear the callback; only a click does that.
  void HideSelectPlatformPopup() { SetShown(SelectPlatformPopup, false); }
  void HideMappedAccountAlreadyExistPopup() { SetShown(MappedAccountAlreadyExistPopup, false); }
  void HideMappingSuccessPopup() { SetShown(MappingSuccessPopup, false); }
  void HideMappingFailedPopup() { SetShown(MappingFailedPopup, false); }
  void HideLoginFailedPopup() { SetShown(LoginFailedPopup, false); }

  void onCreated() override;

 private:
  void SetShown(const Ref<Object>& popup, bool isShown);
  void OnClickPlatform(int platform);
  void OnClickUseServerData(bool useServerData);
  void OnClickMappingSuccess();
  void OnClickMappingFailed();
  void OnClickLoginFailed();

  Ref<Object> SelectPlatformPopup, MappedAccountAlreadyExistPopup, MappingSuccessPopup, MappingFailedPopup,
      LoginFailedPopup;
  std::vector<Ref<Object>> Platforms;  // the buttons, one per platform
  Action<KIVOOAuthProviderType> selectPlatformCallback_;
  Action<bool> mappedAccountAlreadyExistCallback_;
  Action<> mappingSuccessCallback_, mappingFailedCallback_, loginFailedCallback_;

  DESCRIBE(FIELDS(Platforms),
           OPTIONAL_FIELDS(SelectPlatformPopup, MappedAccountAlreadyExistPopup, MappingSuccessPopup, MappingFailedPopup,
                           LoginFailedPopup),
           OPERATIONS(OnClickPlatform, OnClickUseServerData, OnClickMappingSuccess, OnClickMappingFailed,
                      OnClickLoginFailed))
};

}  // namespace talvora
