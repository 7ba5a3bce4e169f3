/*
 * Fills one inventory entry from a type, an id and a count. Init writes the count and passes the
 * id to the method for that type, which looks up the master data, picks a frame and sets the icon,
 * name and tooltip. An id without master data hides the whole entry.
 */
#include "client/ui/carts/inventory/UICartInventoryElement.hpp"

#include "client/masterdata/tables/ItemTables.hpp"
#include "client/masterdata/tables/MonsterTables.hpp"
#include "client/masterdata/tables/PiggyTables.hpp"
#include "client/masterdata/tables/UnitTables.hpp"
#include "client/ui/carts/common/Shorthands.hpp"
#include "client/ui/scenes/Shorthands.hpp"
#include "client/ui/training/birds/BirdKinds.hpp"
#include "client/ui/training/common/Shorthands.hpp"

namespace talvora {

void UICartInventoryElement::Init(const ElementInfo& info) {
  using enum CartCargo::LoadedType;
  // Crew counts get an x and cargo counts don't: 3 birds read "x3", while 500 of an item read
  // "500". Baby piggies count as cargo here.
  TextCount->setText(formatText(info.Type == Unit || info.Type == Piggy ? "x{0}" : "{0}", info.Count));
  if (info.Type == Item) ShowItem(info.Id);
  if (info.Type == BabyPiggy) ShowBabyPiggy();
  if (info.Type == Piggy) ShowPiggy(info.Id);
  if (info.Type == Unit) ShowBird(info.Id);
}

void UICartInventoryElement::ShowFrame(Frame frame) {
  // Both vectors need an entry for each Frame, in the order of the enum, because at() throws past
  // the end. Goods, for example, reads index 5 and so needs six entries.
  const auto index = static_cast<std::size_t>(frame);
  SetSprite(*ImageBG, SpriteBG.at(index));
  SetOutlineColour(*TextName, ColorName.at(index));
}

void UICartInventoryElement::ShowItem(std::int32_t id) {
  const auto item = ItemRows().GetItem(id);
  if (!item) return object().setActive(false);
  ShowFrame(Frame::Goods);
  SetSprite(*ImageIcon, item->GetResourceName());
  TextName->setText(item->GetName());
  ToolTip->InitAsItem(id, 0, BesideFinger, 0);
}

void UICartInventoryElement::ShowBabyPiggy() {
  ShowFrame(Frame::Goods);
  SetSprite(*ImageIcon, "ITEM_BABYPIGGY");
  TextName->setText(TextOf("BABY_PIGGY"));
  ToolTip->Init(TextOf("BABY_PIGGY"), TextOf("MASTERDATA_PIGGY_DATA_TEXTPOPUP_01"), 0, BesideFinger, 0);
}

void UICartInventoryElement::ShowPiggy(std::int32_t id) {
  const auto piggy = PiggyRows().GetPiggy(id);
  if (!piggy) return object().setActive(false);
  ShowFrame(Frame::Piggy);
  SetSprite(*ImageIcon, piggy->AssetPath);
  TextName->setText(piggy->Name());
  ToolTip->Init(piggy->Name(), TextOf(piggy->TextPopUp), 0, BesideFinger, 0);
}

void UICartInventoryElement::ShowBird(std::int32_t id) {
  using enum FighterRole;
  const auto bird = UnitRows().GetUnit(id);
  const auto row = BirdKinds::LevelRow(id);
  // Both rows are needed: the role and name come from the unit row, the icon and level from the
  // level row.
  if (!bird || !row) return object().setActive(false);
  const auto role = bird->GetRole();
  if (role == ShortDistanceDealer) ShowFrame(Frame::Striker);
  // Two roles share the shooter frame, so there are fewer frames than roles.
  if (role == LongDistanceDealer || role == WideRangeDealer) ShowFrame(Frame::Shooter);
  if (role == Tanker) ShowFrame(Frame::Tanker);
  if (role == Healer) ShowFrame(Frame::Healer);
  SetSprite(*ImageIcon, row->GetResourceName());
  TextName->setText(bird->GetName());
  ToolTip->InitAsUnit(id, static_cast<std::int32_t>(row->GetLevel()), BesideFinger, 0.1f, false, false);
}

}  // namespace talvora
