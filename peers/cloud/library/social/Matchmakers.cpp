/*
 * Brings players together in two ways. Online, a player waits in a lobby until another account
 * waits there too; both then get the id of a new flow, which they still have to join themselves.
 * Offline, players store attributes in their accounts, and a search lists the other accounts that
 * have the wanted ones. The online wait lives in the matchmaker object and ends with exactly one
 * answer: a match, a timeout or a cancellation.
 */
#include <cmath>
#include <utility>

#include "peers/cloud/library/social/Flow.hpp"

namespace localcloud {

// Matches two players as soon as both are waiting in the same lobby.
class OnlineMatchmaker : public Service {
  enum Slot { Left, LobbiesFetched, Matched };
  enum Result { Success, Cancelled, InvalidLobby, NoOtherPlayers, Unreachable, InvalidTimeout, InUse };
  static constexpr std::uint64_t FlowSeconds = 3600;

  struct Wait {
    std::string lobby;
    std::int64_t until = 0;
    Context onAnswer = 0;
  };

 public:
  using Service::Service;

  void Join(const Text& lobby, std::uint64_t seconds, Context onAnswer) {
    Request([=, this] { Fail(onAnswer, Unreachable, "The cloud can't be reached."); },
            [=, this] {
              if (!std::ranges::count(TheCloud().samples.lobbies, lobby))
                return Fail(onAnswer, InvalidLobby, "No such lobby.");
              if (seconds == 0) return Fail(onAnswer, InvalidTimeout, "The timeout must be positive.");
              if (wait_) return Fail(onAnswer, InUse, "Already waiting in a lobby.");
              // Must be set before Match, which reads the lobby from it and ends the wait when it
              // succeeds. If nobody is there yet, the first check of the timeout starts a chain
              // that goes on from update to update.
              wait_ = {lobby, TheCloud().TimeAfter(seconds), onAnswer};
              if (!Match()) CheckTimeout(onAnswer);
            });
  }

  void Leave(const Text& lobby, Context onAnswer) {
    Request([=, this] { Raise(Left, onAnswer, Response{Unreachable, "The cloud can't be reached."}); },
            [=, this] {
              if (!wait_ || wait_->lobby != lobby)
                return Raise(Left, onAnswer, Response{InvalidLobby, "Not waiting in this lobby."});
              // Leaving gives two answers: first the pending Join is told that it was cancelled,
              // then the call to Leave succeeds.
              Fail(EndWait(), Cancelled, "The player has left.");
              Raise(Left, onAnswer, Response{});
            });
  }

  void FetchLobbies(Context onAnswer) {
    Request(
        [=, this] { Raise(LobbiesFetched, onAnswer, Response{Unreachable, "The cloud can't be reached."}, Texts()); },
        [=, this] { Raise(LobbiesFetched, onAnswer, Response{}, TheCloud().samples.lobbies); });
  }

 private:
  // Requires a wait. It clears the wait before the caller raises the answer, so a handler can join
  // a lobby again right away.
  Context EndWait() { return std::exchange(wait_, std::nullopt)->onAnswer; }
  // Answers a Join without a partner or a flow.
  void Fail(Context onAnswer, Result result, Chars why) const {
    Raise(Matched, onAnswer, Response{result, why}, Texts(), "");
  }

  bool Match() {
    for (const auto& other : TheCloud().All<OnlineMatchmaker>()) {
      // Skipping the player's own account also skips this object, which is waiting in the same
      // lobby.
      if (!other->wait_ || other->wait_->lobby != wait_->lobby || other->MyAccountId() == MyAccountId()) continue;
      const std::string flow = CreateFlow({MyAccountId(), other->MyAccountId()}, FlowSeconds);
      other->ReportMatch(MyAccountId(), flow);
      ReportMatch(other->MyAccountId(), flow);
      return true;
    }
    return false;
  }

  // Runs the callback in this player's next update, because the other player's game may have made this call.
  void ReportMatch(const std::string& partner, const std::string& flow) {
    // EndWait runs now, while the lambda is being created, and not with the callback. Both players
    // thus leave the lobby at once, and a third who joins before the next update can't be matched
    // with either.
    RunInNextUpdate([=, this, onAnswer = EndWait()] { Raise(Matched, onAnswer, Response{}, Texts{partner}, flow); });
  }

  // Checks again in each update until the wait ends. The comparison stops the chain once the wait
  // is over or belongs to a Join with another callback. After joining at 100 with a timeout of 30,
  // the player gets NoOtherPlayers in the first update at 130 or later.
  void CheckTimeout(Context call) {
    if (!wait_ || wait_->onAnswer != call) return;
    if (TheCloud().Now() >= wait_->until) return Fail(EndWait(), NoOtherPlayers, "No other player joined.");
    RunInNextUpdate([=, this] { CheckTimeout(call); });
  }

  std::optional<Wait> wait_;
};

// Finds players by their attributes. The only supported function is "equal": all given attributes must match.
class OfflineMatchmaker : public Service {
  enum Slot { Matched, WereSet, Got };
  enum Result { Success, NetworkFailure, OtherReason };

 public:
  static constexpr Int UsualLimit = 20;
  using Service::Service;

  void Get(Context onAnswer) {
    Request([=, this] { Raise(Got, onAnswer, NetworkFailure, Variants()); },
            [=, this] { Raise(Got, onAnswer, Success, MyAccount().attributes); });
  }

  void Set(const Variants& attributes, Context onAnswer) {
    Request([=, this] { Raise(WereSet, onAnswer, NetworkFailure); },
            [=, this] {
              // Refuses infinity and NaN, because JSON can't represent them and the saved store would be unreadable.
              const auto isFinite = [](const auto& each) { return std::isfinite(each.second.real); };
              if (!std::ranges::all_of(attributes, isFinite)) return Raise(WereSet, onAnswer, OtherReason);
              // Replaces all attributes rather than merging: setting only a after a and b removes
              // b.
              MyAccount().attributes = attributes;
              Raise(WereSet, onAnswer, Success);
            });
  }

  void Match(const Text& function, const Variants& wanted, Context onAnswer, Int limit) {
    Request([=, this] { Raise(Matched, onAnswer, NetworkFailure, Texts()); },
            [=, this] {
              Texts found;
              if (function != "equal") return Raise(Matched, onAnswer, OtherReason, found);
              // Takes the first matches in the order of the accounts, so the limit doesn't favor
              // better ones. A limit of zero or less finds nobody but still succeeds.
              for (const auto& [id, account] : TheCloud().store.accounts) {
                if (id != MyAccountId() && std::ssize(found) < limit && HasAll(account.attributes, wanted))
                  found.push_back(id);
              }
              Raise(Matched, onAnswer, Success, found);
            });
  }

 private:
  // Additional attributes don't matter: wanting level 3 accepts an account with level 3 and a
  // region, but not one with level 4 or no level. If nothing is wanted, every account matches.
  static bool HasAll(const Variants& attributes, const Variants& wanted) {
    return std::ranges::all_of(wanted, [&](const auto& each) {
      const Variant* value = Lookup(attributes, each.first);
      return value && *value == each.second;
    });
  }
};

// clang-format off
ENTRY(Response*, new_OnlineMatchmaker_Response, (), New<Response>())
DELETER(delete_OnlineMatchmaker_Response)
TEXT_FIELD(OnlineMatchmaker_Response_Message, Response, message)
FIELD(Int, OnlineMatchmaker_Response_Result, Response, result)

ENTRY(void*, new_OnlineMatchmaker, (SharedIdentity* identity), NewService<OnlineMatchmaker>(IdentityOf(identity)))
DELETER(delete_OnlineMatchmaker)
ENTRY(void, OnlineMatchmaker_director_connect, (Service* self, Fn a, Fn b, Fn c), Connect(self, {a, b, c}))
ENTRY(void, OnlineMatchmaker_JoinLobby, (OnlineMatchmaker* self, Chars lobby, std::uint64_t seconds, Context done),
      At(self).Join(lobby, seconds, done))
ENTRY(void, OnlineMatchmaker_LeaveLobby, (OnlineMatchmaker* self, Chars lobby, Context done),
      At(self).Leave(lobby, done))
ENTRY(void, OnlineMatchmaker_FetchLobbies, (OnlineMatchmaker* self, Context done), At(self).FetchLobbies(done))

ENTRY(void*, new_OfflineMatchmaker, (SharedIdentity* identity), NewService<OfflineMatchmaker>(IdentityOf(identity)))
DELETER(delete_OfflineMatchmaker)
ENTRY(void, OfflineMatchmaker_director_connect, (Service* self, Fn a, Fn b, Fn c), Connect(self, {a, b, c}))
ENTRY(void, OfflineMatchmaker_GetAttributes, (OfflineMatchmaker* self, Context done), At(self).Get(done))
ENTRY(void, OfflineMatchmaker_SetAttributes, (OfflineMatchmaker* self, Variants* attributes, Context done),
      At(self).Set(At(attributes), done))
ENTRY(void, OfflineMatchmaker_MatchUsers_0,
      (OfflineMatchmaker* self, Chars function, Variants* wanted, Context done, Int limit),
      At(self).Match(function, At(wanted), done, limit))
ENTRY(void, OfflineMatchmaker_MatchUsers_1, (OfflineMatchmaker* self, Chars function, Variants* wanted, Context done),
      At(self).Match(function, At(wanted), done, OfflineMatchmaker::UsualLimit))
// clang-format on

}  // namespace localcloud
