#pragma once

#include <vector>

#include "client/foundation/text/TextManager.hpp"
#include "client/ui/account/options/OptionScreens.hpp"
#include "engine/ui/widgets/Image.hpp"

namespace talvora {

// Changes the language while the game is running.
class UIOptionSelectLanguage : public OptionPopup<UIOptionSelectLanguage> {
 private:
  void OnShown() override;
  void UpdateLanguageButtons();
  void OnClickLanguage(int selectIndex);
  void OnClickOk();
  void OnClickDim() { OnClose(); }

  std::vector<Ref<Image>> LanguageItems;  // one per TextManager::Language, in that order; the rest are hidden
  Sprite SpriteLanguageSelect_On, SpriteLanguageSelect_Off;
  TextManager::Language selectLanguage_{};

  DESCRIBE(FIELDS(LanguageItems, SpriteLanguageSelect_On, SpriteLanguageSelect_Off),
           OPERATIONS(OnClickLanguage, OnClickOk, OnClickDim))
};

}  // namespace talvora
