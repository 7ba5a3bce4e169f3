/*
 * Turns one level reward into the picture, name, marks and tooltip of a list entry. The lookup
 * first reduces the different tables to one common look, and Init then writes that look to the
 * widgets. Init sets all of them on each call, so an entry that is reused for another row keeps
 * nothing from its previous reward.
 */
#include "client/ui/home/levelup/UIUserLevelRewardElement.hpp"

#include "client/foundation/helpers/ImageExtension.hpp"
#include "client/foundation/text/TextManager.hpp"
#include "client/masterdata/tables/BuildingTables.hpp"
#include "client/masterdata/tables/CartTables.hpp"
#include "client/masterdata/tables/ItemTables.hpp"

namespace talvora {
namespace {

using RewardKind = UserLevelUpReward::Kind;

struct RewardLook {
  std::string Sprite, Name, Description;
};

// The first three kinds return early, and the building kinds share the lookup at the end. A
// missing table row gives an empty look, so the caller needs no null checks.
RewardLook DescribeReward(const UserLevelUpReward& reward) {
  if (reward.Type == RewardKind::MakeFriend) return {"ITEM_FRIEND", "", TextOf("LEVELUP_REWARD_FRIEND")};
  if (reward.Type == RewardKind::NewCart) {
    const auto cart = CartRows().GetCart(reward.Id);
    return cart ? RewardLook{cart->CartFileName, cart->Name(), TextOf(cart->CartDescription)} : RewardLook{};
  }
  if (reward.Type == RewardKind::NewItem) {
    const auto item = ItemRows().GetItem(reward.Id);
    return item ? RewardLook{item->GetResourceName(), item->GetName(), TextOf(item->GetDescription())} : RewardLook{};
  }
  const auto building = BuildingRows().GetBuildingData(reward.Id);
  if (!building) return {};
  // Only an upgrade has a level to look up, in Value. Without a row for that level, the building's
  // own icon is used.
  const auto upgrade =
      reward.Type == RewardKind::UpgradeBuilding ? BuildingRows().GetBuildingUpgrade(reward.Id, reward.Value) : nullptr;
  return {upgrade ? upgrade->IconName : building->IconName, TextOf(building->Name), TextOf(building->Text)};
}

}  // namespace

void UIUserLevelRewardElement::Init(const UserLevelUpReward& reward) {
  const RewardLook look = DescribeReward(reward);
  const bool isUpgrade = reward.Type == RewardKind::UpgradeBuilding;
  const bool isMore = reward.Type == RewardKind::BuildingLimit || reward.Type == RewardKind::MakeFriend;
  ImageExtension::ChangeSprite(*RewardImage, look.Sprite, false);
  // For upgrades and raised limits, the name appears only in the tooltip, which receives it below
  // in any case.
  RewardName->object().setActive(!isUpgrade && !isMore);
  RewardName->setText(look.Name);
  NewMark->setActive(!isUpgrade && reward.Type != RewardKind::BuildingLimit);
  LevelUpMark->setActive(isUpgrade);
  LimitMark->setActive(isMore);
  LimitText->setText(std::to_string(reward.Value));
  ToolTip->Init(look.Name, look.Description, 0, BesideFinger, 0);
}

}  // namespace talvora
