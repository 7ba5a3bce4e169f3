#include "client/masterdata/GoodsTexts.hpp"

#include "client/foundation/text/TextManager.hpp"
#include "client/masterdata/MasterDataPlayer.hpp"
#include "client/masterdata/tables/BuildingTables.hpp"
#include "client/masterdata/tables/CartTables.hpp"
#include "client/masterdata/tables/DungeonTables.hpp"
#include "client/masterdata/tables/ItemTables.hpp"
#include "client/masterdata/tables/PiggyTables.hpp"
#include "client/masterdata/tables/PlayerTables.hpp"
#include "client/masterdata/tables/UnitTables.hpp"

namespace talvora {
namespace {

struct CurrencyLook {
  Currency currency;
  RewardType reward;
  const char *textKey, *sprite;
};
constexpr CurrencyLook CurrencyLooks[] = {
    {Currency::Gem, RewardType::Gem, "TERM_CURRENCY_GEM", "ITEM_RUBY"},
    {Currency::Gold, RewardType::Gold, "TERM_CURRENCY_GOLD", "ITEM_GOLD"},
    {Currency::Exp, RewardType::Exp, "TERM_CURRENCY_EXP", "ITEM_EXP"},
    {Currency::BottleExp, RewardType::BottleExp, "TERM_CURRENCY_BOTTLE_EXP", "ITEM_GOLDSTAR"},
    {Currency::FriendPoint, RewardType::FriendPoint, "TERM_CURRENCY_FRIEND_POINT", "ITEM_HEART"},
    {Currency::VipPoint, RewardType::VIPPoint, "TERM_CURRENCY_VIP_POINT", ""},
};

const CurrencyLook* FindCurrencyLook(Currency currency) {
  for (const CurrencyLook& look : CurrencyLooks) {
    if (look.currency == currency) return &look;
  }
  return nullptr;
}

// Reads a text from the row. Returns an empty string if the row is null.
template <class Row, class Field>
std::string TextOrEmpty(const Row& row, Field field) {
  return row ? std::string(std::invoke(field, *row)) : std::string();
}

}  // namespace

std::string ExpandMethods::ConvertString(Currency currency) {
  const CurrencyLook* look = FindCurrencyLook(currency);
  return look ? TextManager::Instance().GetText(look->textKey) : "";
}

std::string ExpandMethods::GetSpriteName(Currency currency) {
  const CurrencyLook* look = FindCurrencyLook(currency);
  return look ? look->sprite : "";
}

Currency ExpandMethods::ConvertCurrency(RewardType type) {
  for (const CurrencyLook& look : CurrencyLooks) {
    if (look.reward == type) return look.currency;
  }
  return Currency::None;
}

std::string ExpandMethods::GetString(RewardType type, std::int32_t id) {
  switch (type) {
    case RewardType::Gem:
    case RewardType::Gold:
    case RewardType::Exp:
    case RewardType::FriendPoint:
      return ConvertString(ConvertCurrency(type));
    case RewardType::Piggy:
    case RewardType::PiggyDropTable:
      return TextOrEmpty(PiggyRows().GetPiggy(id), &PiggyTables::Piggy::Name);
    case RewardType::Item:
      return TextOrEmpty(ItemRows().GetItem(id), &ItemRow::GetName);
    case RewardType::Unit:
      return TextOrEmpty(UnitRows().GetUnit(id), &UnitTables::Unit::GetName);
    case RewardType::Deco:
      return TextManager::Instance().GetText(TextOrEmpty(BuildingRows().GetBuildingData(id), &BuildingRow::Name));
    case RewardType::Cart:
      return TextOrEmpty(CartRows().GetCart(id), &CartRow::Name);
    default:
      return "";
  }
}

std::string ExpandMethods::GetSpriteName(RewardType type, std::int32_t id) {
  switch (type) {
    case RewardType::RandomBoxDropTable:
      return "SHOPITEM_105";
    case RewardType::PiggyDropTable:
      return "Attendance_Icon_PigTicket";
    case RewardType::Piggy:
      return TextOrEmpty(PiggyRows().GetPiggy(id), &PiggyTables::Piggy::AssetPath);
    case RewardType::Item:
    case RewardType::Buff:
      return TextOrEmpty(ItemRows().GetItem(id), &ItemRow::GetResourceName);
    case RewardType::Unit:
      return TextOrEmpty(UnitRows().GetUnitUpgrade(id, CurrentPlayer().GetUnitLevel(id)),
                         &UnitTables::UnitUpgrade::GetResourceName);
    case RewardType::PlayerIcon:
      return TextOrEmpty(PlayerRows().GetPlayerIcon(id), &PlayerTables::PlayerIcon::IconName);
    case RewardType::Deco:
      return TextOrEmpty(BuildingRows().GetBuildingData(id), &BuildingRow::IconName);
    case RewardType::Cart:
      return TextOrEmpty(CartRows().GetCart(id), &CartRow::CartFileName);
    default:
      return GetSpriteName(ConvertCurrency(type));
  }
}

std::string ExpandMethods::GetFriendName(std::int64_t userId, const std::string& userName) {
  if (userName.empty()) return std::to_string(userId);
  const auto npc = DungeonRows().GetNpcFriend(userId);
  return npc ? TextManager::Instance().GetText(npc->Name) : userName;
}

}  // namespace talvora
