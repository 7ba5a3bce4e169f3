#pragma once

#include <memory>
#include <optional>
#include <string>

#include "client/sdk/platform/bridge/KIVOResult.hpp"
#include "client/sdk/platform/core/KIVOAccountTypes.hpp"
#include "client/ui/framework/core/Screen.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// The tab for linking the village to a login provider, such as Facebook, for logging out, and for deleting the account.
// Handles the platform's responses even while hidden. Switching to another player restarts the game.
class UIOptionAccount : public ScreenPart {
 public:
  void UpdateUiAccount();

 private:
  void OnShown() override { UpdateUiAccount(); }
  void OnClickCopyUserId();
  void OnClickGoogle() { OnClickButtonIdp(KIVOMappingType::Google); }
  void OnClickFacebook() { OnClickButtonIdp(KIVOMappingType::Facebook); }
  void OnClickVendro() { OnClickButtonIdp(KIVOMappingType::Vendro); }
  void OnClickButtonIdp(KIVOMappingType mappingType);
  void OnClickTerms();
  void OnClickPrivacy();
  void OnClickSupport();
  void OnClickLogout();
  void OnClickSecession();

  void MappingAccount(KIVOMappingType mappingType);
  bool WasRestarted() const;
  void OnMappingResult(const std::optional<KIVOResult>& result, std::int64_t prevMemberNo);
  void PromptVillageChoice(std::int64_t prevMemberNo);
  // `isMapping` is true if the account was linked to the current village. It is false if the player has chosen the
  // village to which the account was linked before.
  void OnMapping(bool isSuccess, bool isMapping, std::string selectName);
  void MappingSuccess(const std::string& selectName);
  void ChangeAccount(const std::string& selectName);
  std::string ResultText(std::string_view key, const std::string& selectName) const;

  void ShowLogoutConfirm();
  void Logout();
  void OnLogout(bool isSuccess);

  Ref<Text> TextVersion, TextUserId;
  Ref<Object> ButtonGoogle, ButtonFacebook, ButtonVendro;  // each has a child "Text"
  // The login provider that the player wants to link. `stopCount_` is for WasRestarted().
  KIVOMappingType mappingType_{};
  int stopCount_ = 0;
  std::shared_ptr<void> waitSign_;  // while the platform is busy

  DESCRIBE(FIELDS(TextVersion, TextUserId, ButtonGoogle, ButtonFacebook, ButtonVendro),
           OPERATIONS(OnClickCopyUserId, OnClickGoogle, OnClickFacebook, OnClickVendro, OnClickTerms, OnClickPrivacy,
                      OnClickSupport, OnClickLogout, OnClickSecession))
};

}  // namespace talvora
