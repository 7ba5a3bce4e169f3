/*
 * Maps each sign-in button to a provider type and passes it to the one callback that Show has
 * stored.
 */
#pragma once

#include <string_view>

#include "client/sdk/platform/KIVOControlManager.hpp"
#include "client/ui/framework/core/Screen.hpp"
#include "engine/ui/widgets/Button.hpp"

namespace talvora {

// Lets a new player choose how to sign in.
class UISelectPlatform : public Screen<UISelectPlatform, Layer::Sub> {
 public:
  static constexpr std::string_view Path = "UI/Launcher/";
  Ref<Button> ButtonGuest, ButtonGoogle, ButtonFacebook, ButtonVendro;

  using OnSelect = Action<KIVOOAuthProviderType>;
  // Must run before a button is tapped, because the click handlers call the stored callback
  // without testing it.
  void Show(OnSelect onSelect);

  // The handlers neither close the screen nor clear the callback, so a later tap can report
  // another choice. UITitle::Hide removes the screen.
  void OnClickGuest() { onSelect_(KIVOOAuthProviderType::Guest); }
  void OnClickGoogle() { onSelect_(KIVOOAuthProviderType::Google); }
  void OnClickFacebook() { onSelect_(KIVOOAuthProviderType::Facebook); }
  void OnClickVendro() { onSelect_(KIVOOAuthProviderType::Vendro); }

  void onCreated() override;

 private:
  OnSelect onSelect_;

  DESCRIBE(FIELDS(ButtonGuest, ButtonGoogle, ButtonFacebook, ButtonVendro),
           OPERATIONS(OnClickGuest, OnClickGoogle, OnClickFacebook, OnClickVendro))
};

}  // namespace talvora
