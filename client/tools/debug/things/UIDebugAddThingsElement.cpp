#include "client/tools/debug/things/UIDebugAddThingsElement.hpp"

#include <utility>

#include "client/actions/Shorthands.hpp"
#include "client/foundation/helpers/ImageExtension.hpp"
#include "client/tools/debug/things/UIDebugAddThings.hpp"
#include "engine/base/Format.hpp"

namespace talvora {
namespace {

using Actions::Data;
using Actions::Tables;

struct Looks {
  std::string Sprite;
  std::int64_t Count = 0;
};

Looks LooksOf(ThingType type, std::int32_t id) {
  switch (type) {
    case ThingType::Bird: {
      auto& birds = Data().GetUnitManager();
      const auto* bird = birds.GetUnit(id);
      const auto row = Tables().GetUnitUpgrade(id, static_cast<std::uint32_t>(bird ? bird->GetLevel() : 1));
      return {row ? row->GetResourceName() : "", birds.GetUnitCount(id)};
    }
    case ThingType::Piggy: {
      const auto row = Tables().GetPiggy(id);
      return {row ? row->AssetPath : "", Data().GetPiggyManager().GetPiggyCount(id)};
    }
    case ThingType::Cart: {
      const auto row = Tables().GetCart(id);
      return {row ? row->CartFileName : "", std::ssize(Data().GetCartWithMasterId(id))};
    }
    default: {
      const auto row = Tables().GetItem(id);
      return {row ? row->GetResourceName() : "", Data().GetItemManager().GetItemCount(id)};
    }
  }
}

}  // namespace

void UIDebugAddThingsElement::Init(ThingType type, std::int32_t id) {
  type_ = type;
  id_ = id;
  object().name = "Thing" + std::to_string(id);  // by which scripts find it
  if (type >= ThingType::Max) return;
  const Looks looks = LooksOf(type, id);
  ImageExtension::ChangeSprite(*ImageIcon, looks.Sprite, false);
  TextAmount->setText(formatText("x{0}", looks.Count));
}

void UIDebugAddThingsElement::OnClick() {
  if (auto* panel = UIDebugAddThings::Shown()) panel->OnClickElement(*this);
}

}  // namespace talvora
