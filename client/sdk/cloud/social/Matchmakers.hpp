/*
 * Finds other players in two ways, each with its own service built from an identity session. The
 * online matchmaker lists lobbies, waits in one and reports the matched accounts together with a
 * flow id, which is the kind of id that Flow::Join takes. The offline matchmaker stores attributes
 * for the player and then runs a named matching function with arguments to get a list of accounts.
 * Every request in both classes ends in a single callback that carries the result code, so check
 * the code before using the other arguments.
 */
#pragma once

#include "client/sdk/cloud/binding/Service.hpp"
#include "client/sdk/cloud/identity/IdentitySessionBase.hpp"
#include "client/sdk/cloud/social/Response.hpp"

namespace talvora::Zumbra {

// Matches players who wait in a lobby at the same time.
class OnlineMatchmaker : public Service<OnlineMatchmaker, "OnlineMatchmaker"> {
 public:
  // Cancelled is neither Success nor one of the Error values, so code that treats everything but
  // Success as an error also catches it.
  enum class ResultType {
    Success,
    Cancelled,
    ErrorInvalidLobby,
    ErrorTimeoutNoOtherPlayers,
    ErrorTimeoutServerUnreachable,
    ErrorInvalidTimeout,
    ErrorInUse,
    ErrorOtherReason
  };
  using Response = ResponseOf<"OnlineMatchmaker_Response", ResultType>;

  using LeaveLobbyCallback = Handler<"OnlineMatchmaker.LeaveLobbyCallback", void(Response)>;
  using FetchLobbiesCallback = Handler<"OnlineMatchmaker.FetchLobbiesCallback", void(Response, Texts lobbies)>;
  using JoinLobbyCallback =
      Handler<"OnlineMatchmaker.JoinLobbyCallback", void(Response, Texts matchingAccountIds, const Text& flowId)>;
  using Slots = Director<LeaveLobbyCallback, FetchLobbiesCallback, JoinLobbyCallback>;

  using Service::Service;
  explicit OnlineMatchmaker(const IdentitySessionBase& identity)
      : Service(New<Rethrows("new_OnlineMatchmaker")>(), identity.SharedPtr()) {}

  // The timeout is unsigned, so -1 turns into 18446744073709551615 seconds instead of being
  // rejected.
  void JoinLobby(const Text& lobbyId, std::uint64_t lobbyWaitTimeoutInSeconds, const JoinLobbyCallback& callback) {
    Start<Rethrows("OnlineMatchmaker_JoinLobby")>(lobbyId, lobbyWaitTimeoutInSeconds, callback);
  }
  // Takes the lobby id again, so a caller has to keep the one that it passed to JoinLobby.
  void LeaveLobby(const Text& lobbyId, const LeaveLobbyCallback& callback) {
    Start<Rethrows("OnlineMatchmaker_LeaveLobby")>(lobbyId, callback);
  }
  void FetchLobbies(const FetchLobbiesCallback& callback) { Start<"OnlineMatchmaker_FetchLobbies">(callback); }
};

// Finds players by the attributes that they stored, even if they're offline.
class OfflineMatchmaker : public Service<OfflineMatchmaker, "OfflineMatchmaker"> {
 public:
  // Separate from the online ResultType: a network failure is 1 here, while 1 means Cancelled
  // there.
  enum class ResultCode { Success, ErrorNetworkFailure, ErrorOtherReason };
  using MatchUsersCallback = Handler<"OfflineMatchmaker.MatchUsersCallback", void(ResultCode, Texts matchedAccountIds)>;
  using SetAttributesCallback = Handler<"OfflineMatchmaker.SetAttributesCallback", void(ResultCode)>;
  using GetAttributesCallback = Handler<"OfflineMatchmaker.GetAttributesCallback", void(ResultCode, Variants)>;
  using Slots = Director<MatchUsersCallback, SetAttributesCallback, GetAttributesCallback>;

  using Service::Service;
  explicit OfflineMatchmaker(const IdentitySessionBase& identity)
      : Service(New<Rethrows("new_OfflineMatchmaker")>(), identity.SharedPtr()) {}

  void GetAttributes(const GetAttributesCallback& callback) { Start<"OfflineMatchmaker_GetAttributes">(callback); }
  void SetAttributes(const Variants& attributes, const SetAttributesCallback& callback) {
    Start<Rethrows("OfflineMatchmaker_SetAttributes")>(attributes, callback);
  }
  // The limit comes after the callback, unlike in the leaderboard calls, where the callbacks are
  // last.
  void MatchUsers(const Text& matchingFunctionName, const Variants& functionArguments,
                  const MatchUsersCallback& callback, int maxResults) {
    Start<Rethrows("OfflineMatchmaker_MatchUsers_0")>(matchingFunctionName, functionArguments, callback, maxResults);
  }
  // Calls a native overload of its own instead of passing a default to the one above, so the limit
  // that applies isn't set here.
  void MatchUsers(const Text& matchingFunctionName, const Variants& functionArguments,
                  const MatchUsersCallback& callback) {
    Start<Rethrows("OfflineMatchmaker_MatchUsers_1")>(matchingFunctionName, functionArguments, callback);
  }
};

}  // namespace talvora::Zumbra
