#pragma once

#include <functional>
#include <string_view>

#include "client/sdk/platform/KIVOControlManager.hpp"
#include "engine/ui/widgets/Button.hpp"

namespace talvora {

// Lets a new player choose how to sign in.
class UISelectPlatform : public Component {
 public:
  static constexpr std::string_view Path = "UI/Launcher/";
  Ref<Button> ButtonGuest, ButtonGoogle, ButtonFacebook, ButtonVendro;

  using OnSelect = std::function<void(KIVOOAuthProviderType)>;
  void Show(OnSelect onSelect);

  void OnClickGuest() { Select(KIVOOAuthProviderType::Guest); }
  void OnClickGoogle() { Select(KIVOOAuthProviderType::Google); }
  void OnClickFacebook() { Select(KIVOOAuthProviderType::Facebook); }
  void OnClickVendro() { Select(KIVOOAuthProviderType::Vendro); }

  void onCreated() override;
  static void Describe(TypeInfo<UISelectPlatform>& type);

 private:
  void Select(KIVOOAuthProviderType provider);
  OnSelect onSelect_;
};

}  // namespace talvora
