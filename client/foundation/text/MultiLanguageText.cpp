/*
 * Keeps a text widget in the current language: while the component is enabled, a language change
 * leads through RefreshText to Refresh, which looks up TextKey and fills in the stored values.
 */
#include "client/foundation/text/MultiLanguageText.hpp"

#include "client/foundation/text/TextManager.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

void MultiLanguageText::onEnabled() {
  TextManager::Instance().OnChangeLanguage.Add(Action<>::of<&MultiLanguageText::OnChangeLanguage>(this));
  RefreshText();
}

void MultiLanguageText::onDisabled() {
  TextManager::Instance().OnChangeLanguage.Remove(Action<>::of<&MultiLanguageText::OnChangeLanguage>(this));
}

void MultiLanguageText::RefreshText() {
  // Don't show a text with placeholders before their values are known.
  if (TextManager::Instance().IsFormatText(TextKey) && list_.empty()) return;
  Refresh(list_);
}

void MultiLanguageText::Refresh(std::vector<FormatValue> list) {
  Text* widget = object().get<Text>();
  const TextManager& texts = TextManager::Instance();
  if (!widget || !texts.IsTextExist(TextKey)) return;
  // An empty list leaves list_ as it is, so a later RefreshText still fills in the last stored
  // values.
  if (!texts.IsFormatText(TextKey) || list.empty()) return widget->setText(texts.GetText(TextKey));
  list_ = std::move(list);
  widget->setText(formatList(texts.GetText(TextKey), list_));
}

void MultiLanguageText::Change(std::string_view textKey, std::vector<FormatValue> list) {
  // Checked before TextKey changes, so that after a failed call the next language change still
  // refreshes the old text.
  if (!object().get<Text>() || !TextManager::Instance().IsTextExist(textKey)) return;
  TextKey = textKey;
  Refresh(std::move(list));
}

}  // namespace talvora
