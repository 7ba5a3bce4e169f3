/*
 * Keeps an image widget on the current language's sprite: enabling, a language change and Change
 * all end in Refresh, which looks the sprite up by TextImageKey.
 */
#include "client/foundation/text/MultiLanguageTextImage.hpp"

#include "client/foundation/helpers/ImageExtension.hpp"
#include "engine/ui/widgets/Image.hpp"

namespace talvora {

void MultiLanguageTextImage::onEnabled() {
  TextImageManager::Instance().OnChangeLanguage.Add(Action<>::of<&MultiLanguageTextImage::OnChangeLanguage>(this));
  Refresh();
}

void MultiLanguageTextImage::onDisabled() {
  TextImageManager::Instance().OnChangeLanguage.Remove(Action<>::of<&MultiLanguageTextImage::OnChangeLanguage>(this));
}

void MultiLanguageTextImage::Refresh() {
  const TextImageManager& images = TextImageManager::Instance();
  Image* widget = object().get<Image>();
  if (!widget || !images.IsTextImageExist(TextImageKey)) return;
  ImageExtension::ChangeSprite(*widget, images.GetTextImage(TextImageKey), DoSetNativeSize);
}

void MultiLanguageTextImage::Change(TEXTIMAGE textImage) {
  // None and positions past the table give an empty key, which the other overload then rejects, so
  // the current image stays.
  Change(TextImageManager::Instance().GetTextImageKeyFromEnum(textImage));
}

void MultiLanguageTextImage::Change(std::string_view textImageKey) {
  // TextImageKey is left alone on failure, so later refreshes keep working with the old image.
  if (!object().get<Image>() || !TextImageManager::Instance().IsTextImageExist(textImageKey)) return;
  TextImageKey = textImageKey;
  Refresh();
}

}  // namespace talvora
