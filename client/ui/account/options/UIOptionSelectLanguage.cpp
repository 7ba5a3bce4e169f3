/*
 * Lets the player pick a language in two steps: a tap only moves the highlight, and OK applies the
 * choice. The pending choice is reset to the current language at each showing, so closing the
 * popup without OK discards it.
 */
#include "client/ui/account/options/UIOptionSelectLanguage.hpp"

#include "client/ui/framework/core/UIExtension.hpp"

namespace talvora {

void UIOptionSelectLanguage::OnShown() {
  selectLanguage_ = TextManager::Instance().CurrentLanguage();
  UpdateLanguageButtons();
}

void UIOptionSelectLanguage::UpdateLanguageButtons() {
  std::int32_t index = 0;
  for (const Ref<Image>& item : LanguageItems) {
    const TextManager::Language language{index++};
    item->object().setActive(language < TextManager::Language::Max);
    // Surplus items are skipped after being hidden, because no language belongs to their index.
    if (language >= TextManager::Language::Max) continue;
    UIExtension::SetText(*item->object().child("Text"), TextOf(TextManager::LanguageKey(language)));
    item->setSprite(language == selectLanguage_ ? SpriteLanguageSelect_On : SpriteLanguageSelect_Off);
  }
}

void UIOptionSelectLanguage::OnClickLanguage(int selectIndex) {
  PlayButtonSound();
  selectLanguage_ = TextManager::Language{selectIndex};
  UpdateLanguageButtons();
}

void UIOptionSelectLanguage::OnClickOk() {
  PlayButtonSound();
  TextManager& texts = TextManager::Instance();
  // Confirming the current language just closes the popup.
  if (selectLanguage_ != texts.CurrentLanguage()) texts.ChangeLanguage(selectLanguage_);
  OnClose();
}

}  // namespace talvora
