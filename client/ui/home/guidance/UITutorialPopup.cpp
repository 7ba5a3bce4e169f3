/*
 * Builds text and sprite keys from the page's number, so the order of the values in Contents
 * decides which page appears.
 */
#include "client/ui/home/guidance/UITutorialPopup.hpp"

#include "client/foundation/helpers/ImageExtension.hpp"
#include "client/foundation/text/TextManager.hpp"

namespace talvora {

void UITutorialPopup::Init(Contents contents) {
  if (contents < Contents::ParkingLot || contents >= Contents::Max) return Close(UIHide{});
  const std::string page = std::to_string(static_cast<std::int32_t>(contents));
  TextTitle->setText(TextOf("LESSON_" + page));
  for (std::size_t i = 0; i < StepImages.size(); ++i) {
    const std::string step = page + "_" + std::to_string(i + 1);
    ImageExtension::ChangeSprite(*StepImages[i], "Lesson_" + step, false);
    // StepTexts needs at least as many entries as StepImages, or `at` throws.
    StepTexts.at(i)->setText(TextOf("LESSON_" + step));
  }
}

}  // namespace talvora
