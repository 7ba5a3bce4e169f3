#pragma once

#include <iterator>
#include <map>

#include "client/foundation/time/Timer.hpp"
#include "client/protocol/Fields.hpp"
#include "client/state/rules/checks/Costs.hpp"
#include "tests/peers/player/CommunityServerTest.hpp"

namespace talvora::Actions {

// Tries each action in many random states of a player. The server must grant what the client allows, and refuse what
// the client doesn't allow.
class SameVerdictTest : public CommunityServerTest {
 protected:
  static constexpr std::int32_t TreeFeller = 11;

  void SetUp() override;

  void EnterState(bool isShuffled);
  // These are in separate source files, one for each subject.
  void ShuffleVillage(PlayerRecord& player);
  void TryVillage();
  void TryCamps();
  void ShuffleCarts(PlayerRecord& player);
  void TryCarts();
  void TryMap();
  void TryDungeon();
  void ShuffleTrade(PlayerRecord& player);
  void TryTrade();
  void ShuffleCommunity(PlayerRecord& player);
  void TryCommunity();
  void TryQuests();

  // Compares the client's verdict with the server's. Tests each verdict of a request at most four times per player, to
  // save time.
  template <class Request>
  void Try(const Verdict& verdict, const Request& request) {
    if (++tries_[std::string(request.GetName())][verdict.Why] > 4 * (self_ - Dan)) return;
    const std::int32_t code = ResultCodeOf(*peers.Game().DryRun(self_, request));
    EXPECT_EQ(bool(verdict), code == 0) << XDR::ToText(request) << "\nthe client's reason is "
                                        << static_cast<int>(verdict.Why) << ", the server's code " << code;
  }
  template <class Request, class Fill>
  void Try(const Verdict& verdict, Fill fill) {
    Request request;
    fill(request);
    Try(verdict, request);
  }

  std::int32_t Below(std::int64_t count) { return static_cast<std::int32_t>(dice_.range(std::int64_t{0}, count)); }
  bool Perhaps() { return Below(2) == 0; }
  template <class List>
  auto AnyOf(const List& list) {
    return *std::next(list.begin(), Below(std::distance(list.begin(), list.end())));
  }
  // Tries to find a random element for which `can` returns true. Otherwise, returns any element.
  template <class List, class Can>
  auto AnyOf(const List& list, Can can) {
    auto one = AnyOf(list);
    for (int glances = 50; glances > 0 && !can(one); --glances) one = AnyOf(list);
    return one;
  }
  template <class Table>
  std::int32_t AnyKey(const Table& table) {
    return std::next(table.begin(), Below(std::distance(table.begin(), table.end())))->first;
  }

  std::int64_t self_ = Dan;                             // the current player; each one gets the next id
  std::map<std::string, std::map<Reason, int>> tries_;  // tries by request and reason

 private:
  Random dice_{7};
};

}  // namespace talvora::Actions
