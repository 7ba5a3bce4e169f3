/*
 * Carries out the lines that set a player's own state: progress, currencies, items, animals,
 * carts, cargo, mail and scores. Each handler reads its words strictly in order and changes the
 * record or calls the player's own methods, and Require stops a line that the game's rules do not
 * permit. The order of lines matters: the level comes before piggies and carts, which are checked
 * against it, and a cart must stand on a parking lot before cargo goes aboard.
 */
#include <algorithm>
#include <cmath>

#include "client/masterdata/tables/BuildingTables.hpp"
#include "client/masterdata/tables/CartTables.hpp"
#include "client/masterdata/tables/DungeonTables.hpp"
#include "client/masterdata/tables/MapTables.hpp"
#include "client/masterdata/tables/PiggyTables.hpp"
#include "client/masterdata/tables/PlayerTables.hpp"
#include "client/masterdata/tables/QuestTables.hpp"
#include "client/state/rules/Requirements.hpp"
#include "peers/handlers/account/Account.hpp"
#include "peers/player/Gathering.hpp"
#include "peers/player/Mailbox.hpp"
#include "peers/player/NewbieQuests.hpp"
#include "peers/player/Rankings.hpp"
#include "peers/player/Require.hpp"
#include "peers/population/Lines.hpp"

namespace talvora {
namespace {

// Used where the amount reached is compared with the amount asked for, so that a partial success
// counts as a failure.
constexpr const char* NoRoom = "the player has no room for so many";

// Adds a number to the name if it is already taken.
void SetName(ActingPlayer& player, Words& words) {
  const std::string name = words.Text();
  // Tries "Ann", then "Ann2", then "Ann3". The loop ends with the first name that is accepted, or
  // with a refusal for another reason than a duplicate, which is passed on.
  for (int number = 1;; ++number) {
    try {
      return SetNickname(player.Session, number == 1 ? name : name + std::to_string(number));
    } catch (const Refusal& refusal) {
      if (refusal.Code != NetworkResultCode::DUPLICATE_REQUEST) throw;
    }
  }
}

void SetLevel(ActingPlayer& player, Words& words) {
  // Kept from before the change, because only rewards above the old level are marked. Going from 3
  // to 6 marks the rows that start at 4, 5 and 6; a lower or equal level marks none.
  const std::int32_t before = player.Level();
  player.Record.User.Level = words.ReadNumber(1, PlayerRows().PlayerSettings()->PlayerLevelMax);
  player.Record.User.Exp = 0;
  // Marks the rewards of the new levels as claimed.
  for (const auto& row : PlayerRows().GetRewardDatas(PlayerTables::RewardCategory::LevelUp))
    if (row->Start > before && row->Start <= player.Level())
      player.Record.Rewards.Rewards.emplace_back().RewardIndex = row->Id;
}

// Belongs after a "level" line, since SetLevel puts the experience back to 0.
void GainExp(ActingPlayer& player, Words& words) { player.IncreaseGoods(Currency::Exp, words.ReadNumber()); }

void SetIcon(ActingPlayer& player, Words& words) {
  player.Reward({RewardType::PlayerIcon, words.ReadRowId("playericon"), 1});
}

void EndTutorial(ActingPlayer& player, Words& words) {
  Require(words.SkipIf("over"), "expected \"over\"");
  player.Record.User.EventStart = 1;
  // Removes both kinds of tutorial event and keeps the other events.
  std::erase_if(player.Record.Events.Events.GameEventData, [](const GameEventSystem::GameEvent& event) {
    return event.Type == GameEventSystem::EventTypes::Tutorial ||
           event.Type == GameEventSystem::EventTypes::WorldTutorial;
  });
}

// Sets CurrentCount to minus the target value. Progress is counted from there, so the missions are complete
// immediately.
void CompleteMissions(ActingPlayer& player, Words& words) {
  Require(words.SkipIf("fulfilled"), "expected \"fulfilled\"");
  auto& quests = player.Session.State<StoredNewbieQuests>().Data.Quests;
  // Starts from an empty list, so that a repeated line does not add the same quests twice.
  quests.clear();
  for (const auto& [id, row] : QuestRows().NewbieQuests) {
    Proto_NewbieQuest& quest = quests.emplace_back();
    quest.QuestDay = static_cast<std::int16_t>(row->Day);
    quest.QuestId = id;
    // A target of 5 is stored as -5, so a count of 0 is already 5 above the start.
    quest.CurrentCount = -row->TargetValue;
  }
}

void SetAccountAge(ActingPlayer& player, Words& words) {
  // Days become seconds: 2 days put the creation 172800 seconds before now.
  player.Record.User.CreateTime = player.Session.Now - std::int64_t{words.ReadNumber(0, 3650)} * 86400;
}

template <Currency Kind>
void SetAmount(ActingPlayer& player, Words& words) {
  // The number is the balance to reach, not an amount to add. With 250 held and 100 wanted, the
  // player pays 150; with 40 held, 60 are added.
  const std::int64_t wanted = words.ReadNumber(), held = player.GetGoods(Kind);
  if (wanted < held)
    player.Pay(Kind, held - wanted);
  else
    player.IncreaseGoods(Kind, wanted - held);
  // Reads the balance again, because a limit may have kept part of the increase out.
  Require(player.GetGoods(Kind) == wanted, NoRoom);
}

void SetItems(ActingPlayer& player, Words& words) {
  const std::int32_t id = words.ReadRowId("item"), count = words.ReadNumber();
  // Takes away what the player has, so that the count becomes the new total. A count of 0 just
  // empties the stock.
  player.RemoveItem(id, player.GetItemCount(id));
  Require(player.AddItem(id, count) == count, NoRoom);
}

void CheckPiggyIsUnlocked(const ActingPlayer& player, std::int32_t piggyId) {
  const auto row = PiggyRows().GetPiggy(piggyId);
  // Unlock ids are compared with the number of unlocked kinds, so they act as positions in the
  // unlocking order: with 3 kinds unlocked, ids up to 3 pass and 4 is refused. An unknown piggy is
  // refused too.
  Require(row && row->PiggyUnlockId <= CountUnlockedPiggyKinds(player.Level()),
          "the player's level is too low for this piggy");
}

void SetPiggies(ActingPlayer& player, Words& words) {
  const std::int32_t id = words.ReadRowId("piggydata"), count = words.ReadNumber();
  // Comes before the removal, so that a refused piggy leaves the player's stock as it was.
  CheckPiggyIsUnlocked(player, id);
  player.RemovePiggy(id, player.GetPiggyCount(id));
  Require(player.AddPiggy(id, count) == count, NoRoom);
  if (const auto level = words.ReadOption("level")) {
    // A higher level can need a higher camp than owning the piggy does, so it has a check of its
    // own before it is written.
    Require(Actions::HasCampLevel(BuildingType::PiggyCamp, CampLevelForPiggy(id, *level)));
    player.Piggy(id).Level = *level;
    player.Piggy(id).Exp = 0;
  }
}

// The default of 1 is the level needed to have the bird at all; a line that sets a level checks
// again with that level.
void CheckBirdIsUnlocked(std::int32_t unitId, std::int32_t level = 1) {
  Require(Actions::HasCampLevel(BuildingType::BirdCamp, CampLevelForBird(unitId, level)));
}

void SetBirds(ActingPlayer& player, Words& words) {
  const std::int32_t id = words.ReadRowId("unit"), count = words.ReadNumber();
  CheckBirdIsUnlocked(id);
  player.RemoveUnit(id, player.GetUnitCount(id));
  Require(player.AddUnit(id, count) == count, NoRoom);
  if (const auto level = words.ReadOption("level")) {
    CheckBirdIsUnlocked(id, *level);
    player.Unit(id).Level = *level;
  }
  if (const auto skill = words.ReadOption("skill")) {
    // The skill has its own camp requirement, separate from that of the bird's level.
    Require(Actions::HasCampLevel(BuildingType::BirdCamp, CampLevelForDriverSkill(id, *skill)));
    player.Unit(id).SkillLevel = *skill;
  }
}

// Returns the first cart of this kind, or null. The pointer leads into the player's record, so
// writing through it changes the cart itself.
Proto_Cart* FindCart(ActingPlayer& player, std::int32_t masterId) {
  auto& carts = player.Record.Garage.Carts;
  const auto cart = std::ranges::find(carts, masterId, &Proto_Cart::Master_CartId);
  return cart == carts.end() ? nullptr : &*cart;
}

void ParkOnFreeLot(ActingPlayer& player, Proto_Cart& cart) {
  for (const Proto_Building& lot : player.Record.Village.BuildingList) {
    // A lot is taken as soon as the BuildingUID of some cart equals its unique id. If no lot is
    // free, the loop ends and the cart keeps the BuildingUID it had.
    if (BuildingRows().GetBuildingData(lot.BuildingId)->Type != BuildingType::Parkinglot ||
        std::ranges::count(player.Record.Garage.Carts, lot.UID, &Proto_Cart::BuildingUID) > 0)
      continue;
    cart.BuildingUID = static_cast<std::int16_t>(lot.UID);
    return;
  }
}

void SetCart(ActingPlayer& player, Words& words) {
  const std::int32_t id = words.ReadRowId("cart");
  const auto row = CartRows().GetCart(id);
  Require(row && row->UnlockLevel <= player.Level(), "the player's level is too low");
  // Without "another", a cart of this kind that the player already has is reused, so a second line
  // can change its driver without adding a cart.
  Proto_Cart* cart = words.SkipIf("another") ? nullptr : FindCart(player, id);
  if (words.SkipIf("replaces")) {
    cart = FindCart(player, words.ReadRowId("cart"));
    Require(cart, "the player has no such cart");
    // Changes the kind in place, so the cart keeps its own id, parking lot and driver.
    cart->Master_CartId = static_cast<std::int16_t>(id);
    cart->Type = static_cast<std::int8_t>(static_cast<CartType>(row->CartType));
    // The old load is dropped, as it was stowed in a cart of the other kind.
    std::erase_if(player.Record.Garage.Loadeds, [&](const auto& load) { return load.Game_CartId == cart->CartId; });
  }
  // Reached with null after "another", or when the player has no such cart. Only then is space in
  // the cart lab needed.
  if (!cart) {
    Require(player.GetEmptySpace(InventoryType::CartLab) > 0, "the cart lab is full");
    cart = &player.AddCart(id);
    ParkOnFreeLot(player, *cart);
  }
  if (!words.SkipIf("driver")) return;
  const std::int32_t driver = words.ReadRowId("unit");
  // The driver must be unlocked, but the player's number of such birds is not checked here.
  CheckBirdIsUnlocked(driver);
  cart->Master_DriverId = static_cast<std::int8_t>(driver);
}

void SetCargo(ActingPlayer& player, Words& words) {
  using enum ActingPlayer::LoadedType;
  const Proto_Cart* cart = FindCart(player, words.ReadRowId("cart"));
  // A BuildingUID below 1 means that the cart is on no parking lot, and such a cart is not loaded.
  Require(cart && cart->BuildingUID >= 1, "the player has no such cart on a parking lot");
  auto type = Item;
  std::int32_t id = 0;
  if (words.SkipIf("piggy")) {
    CheckPiggyIsUnlocked(player, id = words.ReadRowId("piggydata"));
    // Baby piggies are a separate type of load, so the type follows from the piggy's row and not
    // from the word in the line.
    type = PiggyRows().GetPiggy(id)->PiggyType == PiggyType::BABY ? BabyPiggy : Piggy;
    player.Piggy(id);
  } else if (words.SkipIf("bird")) {
    CheckBirdIsUnlocked(id = words.ReadRowId("unit"));
    type = Unit;
    player.Unit(id);
  } else {
    Require(words.SkipIf("item"), "expected \"piggy\", \"bird\" or \"item\"");
    id = words.ReadRowId("item");
  }
  const std::int32_t count = words.ReadNumber();
  // Sets the entry for these goods to 0 before loading, so that the result of Load can be compared
  // with the whole count.
  player.SetLoaded(cart->CartId, type, id, 0);
  Require(player.Load(*cart, type, id, count) == count, NoRoom);
}

Rewards::Reward ReadReward(Words& words) {
  // Maps each word to its reward type and to the table in which the id is looked up. Gold and gems
  // have no table, so no id is read for them: "gems 50" gives id 0 and count 50.
  static const std::map<std::string, std::pair<RewardType, const char*>> kinds{
      {"gold", {RewardType::Gold, nullptr}},         {"gems", {RewardType::Gem, nullptr}},
      {"item", {RewardType::Item, "item"}},          {"piggy", {RewardType::Piggy, "piggydata"}},
      {"bird", {RewardType::Unit, "unit"}},          {"cart", {RewardType::Cart, "cart"}},
      {"decoration", {RewardType::Deco, "building"}}};
  const auto kind = kinds.find(words.Text());
  Require(kind != kinds.end(), "unknown kind of reward");
  const auto [type, table] = kind->second;
  // The id stands before the count in the line, so it must be read first.
  const std::int32_t id = table ? words.ReadRowId(table) : 0;
  return {type, id, words.ReadNumber(1)};
}

void PlaceRareFind(ActingPlayer& player, Words& words) {
  const auto layout = MapRows().GetMapObjectComposition(words.ReadRowId("worldmap"));
  Require(layout != nullptr, "there are no resources on this map");
  const auto x = static_cast<float>(words.ReadNumber()), z = static_cast<float>(words.ReadNumber());
  for (const auto& [id, object] : layout->GetMapObjectDictionary()) {
    const Vec3 place = layout->GetMapObjectPosition(id);
    // Skips objects that are no resource, and those more than 1 away on the ground; the height is
    // ignored. For the position 10, 20, an object at 10.6, 20.7 is about 0.92 away and matches,
    // while one at 11, 21 is about 1.41 away and does not.
    if (layout->GetResourceSort(id) == MapResourceSort::None || std::hypot(place.x - x, place.z - z) > 1) continue;
    // The reward is read only once the resource is found, and the first match ends the search.
    return Gathering(player).Hide(id, ReadReward(words), 0);
  }
  // Reached only when no object matched.
  Require(false, "there is no resource at this position");
}

void SendMail(ActingPlayer& player, Words& words) {
  const Rewards::Reward reward = ReadReward(words);
  // The sender also decides the kind of mail: with a name it is a gift, without one a bonus.
  const std::string sender = words.SkipIf("from") ? words.Text() : "";
  // Each round delivers a separate mail with the whole reward, so "times 3" gives three mails.
  // Without the option there is one.
  for (std::int32_t left = words.ReadOption("times").value_or(1); left > 0; --left) {
    player.Session.State<Mailbox>().Deliver(sender.empty() ? Mailbox::Kind::Bonus : Mailbox::Kind::Gift, reward,
                                            player.Session.Now, sender);
  }
}

void MarkDungeonCleared(ActingPlayer& player, Words& words) {
  const auto row = DungeonRows().GetDungeon(words.ReadRowId("dungeon"));
  Require(row != nullptr, "there is no such dungeon");
  Proto_Dungeon& record = player.Record.Dungeons.dungeonlist.emplace_back();
  record.MapId = row->GetId();
  record.Status = 1;
  record.StartTime = player.Session.Now;
  // The waiting time counts from now, as if the dungeon had been finished at this moment.
  record.RegenTime = player.Session.Now + row->GetCoolTime();
}

void AddScore(ActingPlayer& player, Words& words) {
  Rankings::GetCurrent(player.Session).Score(player.Session.MemberId, words.ReadNumber(1), player.Session.Now);
}

}  // namespace

// The table is built on the first call and shared by all later ones. The words for gold, gems,
// stardust and points use the same template, each with its own currency.
const Lines& GoodsCommands() {
  static const Lines lines{{"name", SetName},
                           {"level", SetLevel},
                           {"exp", GainExp},
                           {"icon", SetIcon},
                           {"tutorial", EndTutorial},
                           {"days", SetAccountAge},
                           {"missions", CompleteMissions},
                           {"gold", SetAmount<Currency::Gold>},
                           {"gems", SetAmount<Currency::Gem>},
                           {"stardust", SetAmount<Currency::BottleExp>},
                           {"points", SetAmount<Currency::FriendPoint>},
                           {"item", SetItems},
                           {"piggy", SetPiggies},
                           {"bird", SetBirds},
                           {"cart", SetCart},
                           {"aboard", SetCargo},
                           {"find", PlaceRareFind},
                           {"mail", SendMail},
                           {"cleared", MarkDungeonCleared},
                           {"score", AddScore}};
  return lines;
}

}  // namespace talvora
