/*
 * Sends rounds of requests with half-plausible values straight to the server and checks after each
 * one that the player has no negative amounts. Mischief walks through the player's records field
 * by field, keeps their plain values as text under the field's name, and draws from this store to
 * fill requests. Learn has to run before Fill, because a draw needs at least one known value.
 */
#include "client/protocol/Fields.hpp"
#include "client/protocol/Registry.hpp"
#include "tests/peers/player/PlayerServerTest.hpp"

namespace talvora {
namespace {

using XDR::Field;
using XDR::FieldKind;

// Fills requests with values that a malicious client could send: values from the player's record, mostly from a field
// with the same name, and extreme ones.
class Mischief {
 public:
  void Learn(XDR::IMessage& record) {
    for (const Field& field : XDR::GetFields(record)) Learn(field, field.Name());
  }
  void Fill(XDR::IMessage& request) {
    for (const Field& field : XDR::GetFields(request)) Fill(field, field.Name());
  }

 private:
  // Elements of a list are stored under the list's name, and a map's keys and values both go under
  // the map's name. Fill uses the same naming, so an id learned from a list can turn up in a
  // request's list of that name.
  void Learn(const Field& field, std::string_view name) {
    const FieldKind kind = field.Type().Kind;
    if (kind == FieldKind::Record) return Learn(field.Record());
    if (kind == FieldKind::Script) return;
    if (kind != FieldKind::List && kind != FieldKind::Map) return known_[std::string(name)].push_back(field.Text());
    for (std::size_t i = 0; i < field.Size(); ++i) {
      Learn(field.Element(i), name);
      if (kind == FieldKind::Map) Learn(field.Key(i), name);
    }
  }

  void Fill(Field field, std::string_view name) {
    const FieldKind kind = field.Type().Kind;
    if (kind == FieldKind::Record) return Fill(field.Record());
    if (kind == FieldKind::Script) return;
    if (kind != FieldKind::List && kind != FieldKind::Map) {
      // SetText refuses text that doesn't fit the field's type, such as a large number for a small
      // field. After five misses the field keeps its default.
      for (int tries = 0; tries < 5 && !field.SetText(Value(name)); ++tries) {
      }
      return;
    }
    // The upper end is excluded, so a list gets 0 to 3 elements.
    for (std::int64_t count = dice_.range(std::int64_t{0}, std::int64_t{4}); count > 0; --count) {
      Fill(field.Append(), name);
      // The key can only be filled once Append has made the entry, which is then the last one.
      if (kind == FieldKind::Map) Fill(field.Key(field.Size() - 1), name);
    }
  }

  // The list must not be empty, because there would be no element to return.
  template <class List>
  const auto& OneOf(const List& list) {
    return *std::next(list.begin(), dice_.range(std::int64_t{0}, std::ssize(list)));
  }
  // About 30% of the values are absurd, 56% come from a field of the same name (80% of the
  // remaining 70%) and 14% from any field. For an unknown name, the whole 70% come from any field.
  std::string Value(std::string_view name) {
    static const std::vector<std::string> absurd{"0",     "-1",     "1",          "-128",        "255",
                                                 "32767", "-32768", "2147483647", "-2147483648", "9223372036854775807"};
    if (dice_.unit() < 0.3f) return OneOf(absurd);
    const auto own = known_.find(name);
    return OneOf(own != known_.end() && dice_.unit() < 0.8f ? own->second : OneOf(known_).second);
  }

  // An entry is only made together with its first value, so no list in here is empty. The
  // transparent comparison allows lookups by string_view.
  std::map<std::string, std::vector<std::string>, std::less<>> known_;
  Random dice_;
};

class HostileRequestsTest : public PlayerServerTest {
 protected:
  // A fixed clock keeps the result independent of the time at which the test is run.
  static PeerSettings AtNoon() {
    PeerSettings settings = Settings();
    settings.Clock = std::make_shared<SetClock>(WallClock::Time(std::chrono::seconds(1'767'754'800)));
    return settings;
  }
  // Has to happen before the first request, which creates the player.
  HostileRequestsTest() : PlayerServerTest(AtNoon()) { peers.PrepareNextPlayer("like grown"); }
};

bool OwesAnything(const PlayerRecord& player) {
  const auto isOwed = [](const auto& held) { return held.Amount < 0; };
  const UserDataResponse& user = player.User;
  return user.Gold < 0 || user.Gem < 0 || user.BottleExp < 0 || user.FriendPoint < 0 ||
         std::ranges::any_of(player.Inventory.MaterialList, isOwed) ||
         std::ranges::any_of(player.Inventory.ProductList, isOwed) ||
         std::ranges::any_of(player.Inventory.ItemList, isOwed) || std::ranges::any_of(player.Units.UnitList, isOwed) ||
         std::ranges::any_of(player.Garage.Loadeds, isOwed) || std::ranges::any_of(player.Piggies.MakeList, isOwed) ||
         std::ranges::any_of(player.Piggies.CollectList, isOwed) ||
         std::ranges::any_of(player.Piggies.BabyList, isOwed);
}

// Sends every kind of request. The server may refuse them, but an error would be logged and fail the test.
TEST_F(HostileRequestsTest, CauseNoErrorsAndNoNegativeAmounts) {
  constexpr int Rounds = 4;
  client.Ask(UserDataRequest());
  Mischief mischief;
  Change([&](PlayerRecord& player) {
    for (XDR::IMessage* part : std::initializer_list<XDR::IMessage*>{
             &player.Village, &player.Garage, &player.Inventory, &player.Piggies, &player.ItemMaking, &player.Units})
      mischief.Learn(*part);
  });
  for (int round = 0; round < Rounds; ++round) {
    for (const XDR::MessageType* type : XDR::AllMessageTypes()) {
      // Only requests have a response type, so this skips answers and plain records.
      if (!type->Response) continue;
      const MessagePtr request = type->Create();
      mischief.Fill(*request);
      peers.Game().Ask(Member, *request);
      bool owes = false;
      // Checking after each request lets the failure message show the one that caused the debt.
      Change([&](PlayerRecord& player) { owes = OwesAnything(player); });
      ASSERT_FALSE(owes) << XDR::ToText(*request);
    }
  }
}

}  // namespace
}  // namespace talvora
