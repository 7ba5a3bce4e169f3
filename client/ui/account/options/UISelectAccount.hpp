#pragma once

#include <memory>
#include <optional>
#include <string>

#include "client/sdk/platform/bridge/KIVOResult.hpp"
#include "client/sdk/platform/core/KIVOAccountTypes.hpp"
#include "client/ui/account/options/AccountDialogs.hpp"
#include "client/ui/account/options/OptionScreens.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

struct AccountInfoResponse;

// Shows one of the two villages between which the player can choose.
class UISelectAccountInfo : public Component {
 public:
  void SetInfo(const std::string& userName, std::int32_t level, std::int64_t gold, std::int64_t gem);
  const std::string& UserName() const { return TextName->text(); }
  void Select() { ObjectSelect->setActive(true); }
  void SetDelete() { ObjectDelete->setActive(true); }

 private:
  Ref<Text> TextName, TextLevel, TextGold, TextGem;
  Ref<Object> ObjectSelect, ObjectDelete;

  DESCRIBE(FIELDS(TextName, TextLevel, TextGold, TextGem, ObjectSelect, ObjectDelete))
};

// Opens when the player links an account that already belongs to another village. Lets the player choose one of the two
// villages. Closing the popup changes nothing.
class UISelectAccount : public OptionPopup<UISelectAccount> {
 public:
  enum class Mode { Select, ConfirmSafe, ConfirmOverwrite };
  using OnMapping = Action<bool /*isSuccess*/, bool /*isMapping*/, std::string /*selectName*/>;

  void Init(const AccountInfoResponse& saved, KIVOMappingType mappingType, OnMapping onMapping);

 private:
  void SetMode(Mode mode);
  void OnClickSelectOverwrite();
  void OnClickSelectSaved();
  void OnClickConfirmSafeOk() { onMapping_(true, false, userNameSelect_); }
  void OnClickConfirmOverwriteOk();
  void OnClickClose() { OnClose(); }
  void OnClickDim() { OnClose(); }
  void OnMappingResult(const std::optional<KIVOResult>& result, std::int64_t prevMemberNo);

  Ref<RectTransform> RectBackground;
  Ref<Object> ObjectSelect, ObjectConfirmSafe, ObjectConfirmOverwrite;
  Ref<UISelectAccountInfo> AccountInfoNow, AccountInfoSaved;
  Ref<Text> TextConfirmSafe, TextConfirmOverwrite;
  Ref<InputField> InputOverwrite;

  KIVOMappingType mappingType_{};
  std::string userNameSelect_;
  AccountDialogs::TypedNumber randomNumber_;
  bool isDeleteGuestAccount_ = false;
  OnMapping onMapping_;
  std::shared_ptr<void> waitSign_;  // while the platform is busy

  DESCRIBE(FIELDS(RectBackground, ObjectSelect, ObjectConfirmSafe, ObjectConfirmOverwrite, AccountInfoNow,
                  AccountInfoSaved, TextConfirmSafe, TextConfirmOverwrite, InputOverwrite),
           OPERATIONS(OnClickSelectOverwrite, OnClickSelectSaved, OnClickConfirmSafeOk, OnClickConfirmOverwriteOk,
                      OnClickClose, OnClickDim))
};

}  // namespace talvora
