// For the sources of the shop's screens.
#pragma once

#include "client/actions/Shorthands.hpp"
#include "client/foundation/helpers/ExpandMethods.hpp"
#include "client/foundation/helpers/ImageExtension.hpp"
#include "client/foundation/sound/SoundManager.hpp"
#include "client/foundation/text/TextManager.hpp"
#include "client/masterdata/GoodsTexts.hpp"
#include "client/ui/framework/popups/Popups.hpp"
#include "engine/base/Format.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {
inline namespace Shopping {

using Actions::Data;
using Actions::Self;
using Actions::Tables;
using ExpandMethods::ToMoneyString;
using ShopItem = MarketTables::ShopItem;

inline void Chime(SoundClip clip) { SoundManager::Instance().PlayOnce(clip); }
inline void Alert(std::string_view message) { Popups::ShowAlertPopup(Popups::ButtonType::Confirm, message); }

// Hidden where it is empty.
inline void ShowLine(Text& line, std::string_view text) {
  line.object().setActive(!text.empty());
  line.setText(text);
}
inline void ShowItemPicture(Image& image, std::int32_t itemId) {
  if (const auto item = Tables().GetItem(itemId)) ImageExtension::ChangeSprite(image, item->GetResourceName(), false);
}

}  // namespace Shopping
}  // namespace talvora
