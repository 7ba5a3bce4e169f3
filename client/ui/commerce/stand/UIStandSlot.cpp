/*
 * Draws one stand slot, either the player's or one of the visited stand, by hiding the optional
 * parts and then showing those that the slot's state needs. Init picks the path: a sale, an offer,
 * an empty slot or the next slot to buy for the player, and an offer with a possible restriction
 * for a visitor. Without a matching record the slot stays blank. Taps go to the enclosing UIStand,
 * which can read the id kept here.
 */
#include "client/ui/commerce/stand/UIStandSlot.hpp"

#include "client/actions/Costs.hpp"
#include "client/actions/trade/Stand.hpp"
#include "client/foundation/text/TextManager.hpp"
#include "client/masterdata/tables/DungeonTables.hpp"
#include "client/masterdata/tables/ItemTables.hpp"
#include "client/masterdata/tables/MarketTables.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/ui/commerce/stand/UIStand.hpp"
#include "client/ui/framework/core/UIExtension.hpp"
#include "client/ui/scenes/Shorthands.hpp"

namespace talvora {

void UIStandSlot::Init(std::int8_t slotId, Type type) {
  slotId_ = slotId;
  // Hide SoldOut even if it is shown again below, because that restarts the coin's animation.
  for (Object* part : {SoldOut.get(), ImagePlus.get(), TextEmpty.get(), TextAdvertise.get(), &ImageBoxSell->object(),
                       &ImageBoxBuy->object(), &Goods->object(), &TextRistriction->object()})
    part->setActive(false);
  // Removes the tint that ShowNextSlot or ShowRestriction may have left when the row was used
  // before.
  Tint({});

  if (type == Type::Other) {
    if (const Record* slot = Stands().GetFriendStandSlot(slotId)) ShowOtherPlayersSlot(*slot);
  } else if (type == Type::Mine) {
    if (const Record* slot = Stands().GetStandSlot(slotId)) return ShowOwnSlot(*slot);
    // Reached if the player has no record with this id. With a slot count of 6, id 6 shows the
    // price of another slot and id 7 stays blank.
    if (slotId == Self().MaxSlotCount()) ShowNextSlot();
  }
}

void UIStandSlot::ShowOwnSlot(const Record& slot) {
  if (slot.Status == Record::SlotStatus::Sold) return ShowSale(slot);
  ImageBoxSell->object().setActive(true);
  // Sales are handled above, so each status other than Register counts as empty here. contentKey
  // depends on TextEmpty being active in this case.
  if (slot.Status != Record::SlotStatus::Register) return TextEmpty->setActive(true);
  TextAdvertise->setActive(slot.Adverise);
  Goods->Show(slot, true);
}

void UIStandSlot::ShowSale(const Record& slot) {
  // A buyer's id found in this table belongs to a non-player character, whose name comes from the
  // game's texts. Otherwise the nickname was typed by a player, so its tags are escaped.
  const auto character = DungeonRows().GetNpcFriend(slot.Purchaser);
  ImageNative->setActive(character != nullptr);
  ImagePurchaser->object().setActive(!character);
  if (!character) ImagePurchaser->SetUserId(slot.Purchaser);
  TextPurchaser->setText(character ? TextOf(character->Name) : UIExtension::EscapeTags(slot.PurchaserNickName));
  TextSoldPrice->setText(ToMoneyString(Actions::ProceedsOf(slot)));
  SoldOut->setActive(true);
}

void UIStandSlot::ShowNextSlot() {
  const auto row = MarketRows().GetStand();
  // With a SlotMax of 20, id 19 can still be offered and id 20 can't.
  if (!row || slotId_ >= row->SlotMax) return;
  ImageBoxSell->object().setActive(true);
  ImagePlus->setActive(true);
  Tint(ColorTint);
  TextSlotPrice->setText(ToMoneyString(row->SlotAddPrice));
}

void UIStandSlot::ShowOtherPlayersSlot(const Record& slot) {
  if (slot.Status == Record::SlotStatus::NotRegistered) return;
  ImageBoxBuy->object().setActive(true);
  Goods->Show(slot, false);
  // Returns before the level check, so that a sold offer shows one reason and not the level as
  // well.
  if (slot.Status == Record::SlotStatus::Sold) return ShowRestriction(TextOf("STAND_SOLDOUT"), ColorSoldOut);
  const auto item = ItemRows().GetItem(slot.ItemId);
  if (item && !Actions::HasPlayerLevel(item->RequiredPlayerLevel))
    ShowRestriction(formatText(TextOf("STAND_LEVEL_RESTRICTION"), std::int32_t{item->RequiredPlayerLevel}), ColorLevel);
}

void UIStandSlot::ShowRestriction(const std::string& reason, Colour colour) {
  Tint(ColorTint);
  Goods->Dim(ColorTint);
  TextRistriction->object().setActive(true);
  TextRistriction->setText(reason);
  TextRistriction->setColour(colour);
}

void UIStandSlot::Tint(Colour tint) {
  for (const Ref<Image>& image : {ImageBG, ImageBoxSell, ImageBoxBuy}) image->setColour(tint);
}

void UIStandSlot::OnClickSlot() {
  if (auto* stand = object().getInParents<UIStand>()) stand->OnClickSlot(*this);
}

}  // namespace talvora
