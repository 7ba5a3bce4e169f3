/*
 * Fills a popup with the title, text and picture from a bush's table row.
 */
#include "client/ui/home/overlays/UIBushInfo.hpp"

#include "client/foundation/helpers/ImageExtension.hpp"
#include "client/foundation/text/TextManager.hpp"
#include "client/masterdata/tables/VillageTables.hpp"

namespace talvora {

void UIBushInfo::Init(std::int32_t bushId) {
  const auto bush = VillageRows().GetBushData(bushId);
  // An unknown bush leaves the contents as they were.
  if (!bush) return;
  // Hides the whole title object if the row has no title.
  Title->setActive(!bush->PopupTitle.empty());
  TextTitle->setText(TextOf(bush->PopupTitle));
  TextDescription->setText(TextOf(bush->PopupText));
  ImageExtension::ChangeSprite(*ImageDescription, bush->PopupImage, false);
}

}  // namespace talvora
