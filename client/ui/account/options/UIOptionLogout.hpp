#pragma once

#include "client/ui/account/options/OptionScreens.hpp"

namespace talvora {

// Warns a guest that the village will be lost after logging out.
class UIOptionLogout : public OptionPopup<UIOptionLogout> {
 public:
  void Init(Action<> onClickLogout) { onClickLogout_ = std::move(onClickLogout); }

 private:
  void OnClickLogout() { onClickLogout_(); }
  void OnClickClose() { OnClose(); }
  void OnClickDim() { OnClose(); }

  Action<> onClickLogout_;

  DESCRIBE(OPERATIONS(OnClickLogout, OnClickClose, OnClickDim))
};

}  // namespace talvora
