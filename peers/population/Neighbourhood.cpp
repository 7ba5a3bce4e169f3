/*
 * Fills the shared store with simulated players in stages. AddNeighbours runs once and creates
 * accounts, levels, carts, earlier points and guilds, then calls UpdateNeighbours, which later
 * runs again in each new hour when it is called. Villages follow separately through SetUpNeighbour
 * and SetUpCharacter, which both replace the owner's record by way of BuildVillage. The Rounds
 * state records which stages are done, while the people, guilds, wares and sayings are read from
 * the constant Who.
 */
#include "peers/population/Neighbourhood.hpp"

#include <algorithm>

#include "client/masterdata/tables/CartTables.hpp"
#include "client/masterdata/tables/DungeonTables.hpp"
#include "client/masterdata/tables/GuildTables.hpp"
#include "client/masterdata/tables/ItemTables.hpp"
#include "client/masterdata/tables/MarketTables.hpp"
#include "peers/handlers/account/Account.hpp"
#include "peers/handlers/community/Neighbour.hpp"
#include "peers/player/Board.hpp"
#include "peers/player/Calendar.hpp"
#include "peers/player/Guilds.hpp"
#include "peers/player/NewPlayer.hpp"
#include "peers/player/OneOf.hpp"
#include "peers/player/Rankings.hpp"
#include "peers/player/Stand.hpp"
#include "peers/population/Preparation.hpp"

namespace talvora {
namespace {

constexpr std::int64_t Hour = 3600, Day = 24 * Hour;

// Shared by the whole server, not kept per player. A LastTime of 0 means that no update has run
// yet, which makes the first one due and gives it the fixed seed.
struct Rounds final : StoredFields<Rounds> {
  static constexpr const char* Name = "neighbours' rounds";

  bool AreNeighboursAdded = false;
  std::int64_t LastTime = 0;  // Unix seconds

  auto Fields() { return std::tie(AreNeighboursAdded, LastTime); }
};

// Returns the best cart for the neighbour's level, either of the neighbour's favourite type or a standard one.
std::int32_t CartOf(const Census::Person& person) {
  using Type = CartType;
  // The favourite type follows from the id, so it never changes: id 7 gives 1 + 7 % 3 = 2. Grades
  // are tried from the highest down, so the first unlocked cart is the best. The standard type is
  // reached only if no cart of the favourite type is unlocked.
  for (const Type type : {Type{static_cast<std::int32_t>(1 + person.Id % 3)}, Type::Standard}) {
    for (std::int32_t grade = CartRows().GetMaxCartLevel(); grade >= 1; --grade) {
      const auto cart = CartRows().GetCart(type, grade);
      if (cart && cart->UnlockLevel <= person.Level) return cart->Id;
    }
  }
  return CartRows().GetFirstCart()->Id;
}

std::int32_t IconOf(const Census::Person& person) {
  constexpr std::int64_t FreeIcons = 10;
  // The remainder is taken before 1 is added, so icons run from 1 to 10: id 3 gives 21 % 10 + 1 =
  // 2. As 7 and 10 share no factor, ten consecutive ids get ten different icons.
  return static_cast<std::int32_t>(1 + person.Id * 7 % FreeIcons);
}

// Returns a low score, so that a beginner can overtake half of the neighbours within a week.
std::int64_t DailyScore(const Census::Person& person, Random& dice) {
  // The upper bound of the range is excluded and the division drops fractions. Level 5 draws from
  // 0 to 15 and returns 1 to 16; level 10 returns 1 to 54.
  return 1 + dice.range(std::int64_t{0}, std::int64_t{4 + person.Level * person.Level / 2});
}

}  // namespace

void Neighbourhood::AddNeighbours(Session& session) const {
  // Reads the old flag and sets it in one step, so a second call returns here.
  if (std::exchange(session.SharedState<Rounds>().AreNeighboursAdded, true)) return;
  Random dice;
  Rankings& rankings = Rankings::GetCurrent(session);
  for (const Census::Person& person : Who.People) {
    Session own = session.ForMember(person.Id);
    Account& account = own.State<Account>();
    account.Nickname = person.Name;
    // Higher levels get older accounts, at three days per level: level 20 joined 60 days ago.
    account.Created = session.Now - 3 * Day * person.Level;
    ActingPlayer neighbour(own, own.State<PlayerRecord>(), dice);
    neighbour.Record.User.MemberNo = person.Id;
    neighbour.Record.User.Level = person.Level;
    neighbour.Record.User.PlayerIcon = IconOf(person);
    neighbour.AddCart(CartOf(person));
    // Two daily scores times the level stand in for earlier play. At level 10 this gives 20 to
    // 1080 points.
    rankings.AddEarlierPoints(person.Id, person.Level * (DailyScore(person, dice) + DailyScore(person, dice)));
  }
  CreateGuilds(session);
  // No update has run in a new store, so this stocks the stands and gives the first daily scores
  // at once.
  UpdateNeighbours(session);
}

// Leaves every fourth neighbour without a guild, so that the player's own guild can find members.
void Neighbourhood::CreateGuilds(Session& session) const {
  const std::int64_t leastLevel = GuildRows().GetGuildCreation()->GetRequiredPlayerLevel();
  std::vector<const Census::Person*> willing;
  for (const Census::Person& person : Who.People)
    if (person.Level >= leastLevel && person.Id % 4 != 0) willing.push_back(&person);
  // The highest levels come first and so become masters. The stable sort keeps people of equal
  // level in their listed order, which makes the guilds the same in every new game.
  std::ranges::stable_sort(willing, std::greater(), &Census::Person::Level);

  GuildRegister& guilds = session.SharedState<GuildRegister>();
  // The position carries on from one guild to the next, so nobody joins two. If the guilds need
  // more people than are willing, at() throws.
  for (std::size_t next = 0; const Census::Club& club : Who.Guilds) {
    Guild& guild = guilds.Create(willing.at(next++)->Id);
    guild.Name = club.Name;
    guild.Description = club.Description;
    guild.Notice = club.Notice;
    guild.IsOpen = club.IsOpen;
    guild.Level = club.Level;
    guild.Exp = static_cast<std::int64_t>(guild.GetLevelRow()->GetLevelUpExp()) / 3;
    guild.Stars = guild.RoomForStars() / 2;
    while (std::ssize(guild.Members) < club.Members) guilds.AddMember(guild, willing.at(next++)->Id);
  }
}

bool Neighbourhood::AreNeighboursAdded(Session& session) { return session.SharedState<Rounds>().AreNeighboursAdded; }

bool Neighbourhood::IsUpdateDue(Session& session) {
  // Compares clock hours, not elapsed time. After an update at 7199 seconds the next is due at
  // 7200, but after one at 3600 it is due only at 7200 as well.
  return session.SharedState<Rounds>().LastTime / Hour < session.Now / Hour;
}

void Neighbourhood::UpdateNeighbours(Session& session) const {
  if (!IsUpdateDue(session)) return;
  // Stores the new time before the work starts and keeps the old one, which decides below whether
  // a new day has begun and which seed is used.
  const std::int64_t before = std::exchange(session.SharedState<Rounds>().LastTime, session.Now);
  const bool isNewDay = before == 0 || DayOf(before) < DayOf(session.Now);
  // Use a fixed seed the first time, so that every new game starts with the same offers and scores.
  Random dice(static_cast<std::uint64_t>(before == 0 ? 0 : session.Now / Hour));
  Rankings& rankings = Rankings::GetCurrent(session);
  for (const Census::Person& person : Who.People) {
    if (person.HasStand) RestockStand(session, person, dice);
    if (!isNewDay) continue;
    // Ids divisible by 5 may have been away for almost 6 days, the others for less than 10 hours.
    // The shortest absence is one minute.
    const std::int64_t absence = dice.range(std::int64_t{60}, person.Id % 5 == 0 ? 6 * Day : 10 * Hour);
    std::int64_t& lastLogin = session.StateOf<Account>(person.Id).LastLogin;
    // Never moves a login back, since Habits::Send may have set a later one.
    lastLogin = std::max(lastLogin, session.Now - absence);
    rankings.Score(person.Id, DailyScore(person, dice), lastLogin);
  }
}

void Neighbourhood::RestockStand(Session& session, const Census::Person& person, Random& dice) const {
  constexpr std::int8_t Offers = 3;
  std::vector<std::int32_t> wares = Who.Wares;
  // Filters a copy, as the list in Who is shared by all neighbours. Nobody sells goods above their
  // own level.
  std::erase_if(wares, [&](std::int32_t id) { return ItemRows().GetItem(id)->RequiredPlayerLevel > person.Level; });
  for (std::int8_t slotId = 0; slotId < Offers; ++slotId) {
    Proto_Slot& slot = session.StateOf<Stand>(person.Id).Data.Slots[slotId];
    const bool isOnOffer = Stand::SlotStatus{slot.Status} == Stand::SlotStatus::Register;
    // An unsold offer stays until its advertising time is over. Sold, empty and outdated slots are
    // refilled.
    if (isOnOffer && session.Now - slot.RegisterTime < MarketRows().GetStand()->AdvertiseTime) continue;
    const std::int32_t itemId = PickRandom(wares, dice);
    const auto item = ItemRows().GetItem(itemId);
    const bool isMaterial = item->GetSort() == ItemSort::Material;
    // Clears everything first, so that nothing of the previous offer or its sale remains.
    slot = {};
    slot.SlotId = slotId;
    slot.Status = ToNumber(Stand::SlotStatus::Register);
    slot.RegisterTime = session.Now;
    slot.Seller = person.Id;
    slot.SellerNickName = person.Name;
    slot.ItemId = static_cast<std::int16_t>(itemId);
    // The upper bound is excluded, so materials come in amounts of 1 to 10 and other goods in 1 to
    // 3.
    slot.Amount = static_cast<std::int16_t>(dice.range(std::int64_t{1}, std::int64_t{isMaterial ? 11 : 4}));
    slot.Price = slot.Amount * item->GetStandPriceMax();  // the highest price, so that players can't resell at a profit
    slot.IsAdvertise = slotId == 0;
  }
}

void Neighbourhood::BuildVillage(ActingPlayer& owner, const Census::Person& likeness, std::int32_t level,
                                 const Preparation& preparation) const {
  // Discards the whole record, including level, carts and icon, so callers must set anything of
  // their own afterwards. The level may differ from that of the likeness, which supplies just the
  // plan and the cart.
  owner.Record = PlayerRecord();
  SetUpNewPlayer(owner, world_);
  preparation.Apply(owner, "level " + std::to_string(level) + "\ntutorial over\nopen all\nvillage " + likeness.Plan +
                               "\ngrow all\ncart " + std::to_string(CartOf(likeness)));
}

void Neighbourhood::SetUpCharacter(ActingPlayer& character, const Preparation& preparation) const {
  if (!character.Record.IsNew()) return;
  const std::int32_t level = DungeonRows().GetNpcFriend(character.Session.MemberId)->Level;
  const auto distance = [level](const Census::Person& person) { return std::abs(person.Level - level); };
  // Picks the person with the smallest difference in level, the first one if several are equal:
  // for level 12, people at 10 and 14 tie. There must be at least one person.
  BuildVillage(character, *std::ranges::min_element(Who.People, {}, distance), level, preparation);
}

void Neighbourhood::SetUpNeighbour(ActingPlayer& neighbour, std::int64_t guest, const Preparation& preparation) const {
  constexpr int Friends = 4, Posts = 2;
  const Census::Person* person = Who.Find(neighbour.Session.MemberId);
  // A village with buildings has been set up before, so later visits change nothing.
  if (!person || !neighbour.Record.Village.BuildingList.empty()) return;
  BuildVillage(neighbour, *person, person->Level, preparation);
  // BuildVillage has replaced the record, so the icon from AddNeighbours must be set again.
  neighbour.Record.User.PlayerIcon = IconOf(*person);

  Session reader = neighbour.Session.ForMember(guest);
  Board& board = neighbour.Session.State<Board>();
  // Seeding with the id gives a neighbour the same draws in every game.
  Random dice(static_cast<std::uint64_t>(person->Id));
  for (int count = 0; count < Friends; ++count) {
    const std::int64_t other = PickRandom(Who.People, dice).Id;
    // Drawing oneself uses up the round, so there may be fewer than four friends. Only the first
    // two rounds can post.
    if (other == person->Id) continue;
    FriendshipsOf(neighbour).MakeMutual(person->Id, other);
    if (count >= Posts) continue;
    Session session = neighbour.Session.ForMember(other);
    ActingPlayer writer(session, session.State<PlayerRecord>(), dice);
    board.Post(writer, Board::PostType::Normal, ChooseSaying("post", reader, dice, board.LastMessage()));
  }
}

std::string Neighbourhood::ChooseSaying(const std::string& occasion, Session& listener, Random& dice,
                                        std::string_view last) const {
  const std::vector<Census::Saying>& sayings = Who.Sayings.at(occasion);
  const std::size_t language = listener.State<Account>().Language();
  const auto drawn = static_cast<std::size_t>(dice.range(std::int64_t{0}, std::ssize(sayings)));
  // If the drawn text equals the last one, the next is taken, wrapping at the end: with 5 sayings,
  // index 4 moves to 0. A single saying is repeated. One number is drawn either way, so the
  // listener's language doesn't shift later draws.
  return sayings[sayings[drawn][language] == last ? (drawn + 1) % sayings.size() : drawn][language];
}

}  // namespace talvora
