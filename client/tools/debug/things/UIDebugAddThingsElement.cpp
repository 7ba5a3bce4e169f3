/*
 * Fills one entry of the add-things lists and passes its taps on. Init keeps the type and id,
 * looks up a sprite name and the player's count for them, and writes both to the widgets. A tap
 * hands the whole entry to the UIDebugAddThings screen.
 */
#include "client/tools/debug/things/UIDebugAddThingsElement.hpp"

#include <utility>

#include "client/actions/Shorthands.hpp"
#include "client/foundation/helpers/ImageExtension.hpp"
#include "client/masterdata/tables/CartTables.hpp"
#include "client/masterdata/tables/ItemTables.hpp"
#include "client/masterdata/tables/PiggyTables.hpp"
#include "client/masterdata/tables/UnitTables.hpp"
#include "client/state/map/CartState.hpp"
#include "client/state/village/InventoryState.hpp"
#include "client/state/village/PiggyState.hpp"
#include "client/state/village/UnitState.hpp"
#include "client/tools/debug/things/UIDebugAddThings.hpp"
#include "engine/base/Format.hpp"

namespace talvora {
namespace {

struct Looks {
  std::string Sprite;
  std::int64_t Count = 0;
};

Looks GetIconAndCount(ThingType type, std::int32_t id) {
  switch (type) {
    case ThingType::Bird: {
      auto& birds = Units();
      const auto* bird = birds.GetUnit(id);
      // The look of a bird depends on its level. Without a unit to ask, level 1 picks the row.
      const auto row = UnitRows().GetUnitUpgrade(id, static_cast<std::uint32_t>(bird ? bird->GetLevel() : 1));
      return {row ? row->GetResourceName() : "", birds.GetUnitCount(id)};
    }
    case ThingType::Piggy: {
      const auto row = PiggyRows().GetPiggy(id);
      return {row ? row->AssetPath : "", Piggies().GetPiggyCount(id)};
    }
    case ThingType::Cart: {
      const auto row = CartRows().GetCart(id);
      // Carts have no stored count here, so the ones with this master id are counted.
      return {row ? row->CartFileName : "", std::ssize(Carts().GetCartWithMasterId(id))};
    }
    // Material and the three product types share the item table.
    default: {
      const auto row = ItemRows().GetItem(id);
      return {row ? row->GetResourceName() : "", Items().GetItemCount(id)};
    }
  }
}

}  // namespace

void UIDebugAddThingsElement::Init(ThingType type, std::int32_t id) {
  type_ = type;
  id_ = id;
  object().name = "Thing" + std::to_string(id);  // used by automated play-throughs
  // Max stands for no type, so such an entry keeps its old sprite and text.
  if (type >= ThingType::Max) return;
  const Looks looks = GetIconAndCount(type, id);
  ImageExtension::ChangeSprite(*ImageIcon, looks.Sprite, false);
  TextAmount->setText(formatText("x{0}", looks.Count));
}

void UIDebugAddThingsElement::OnClick() {
  // Without a shown screen the tap does nothing.
  if (auto* panel = UIDebugAddThings::Shown()) panel->OnClickElement(*this);
}

}  // namespace talvora
