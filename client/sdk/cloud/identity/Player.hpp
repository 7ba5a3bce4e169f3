#pragma once

#include "client/sdk/cloud/identity/IdentitySessionBase.hpp"
#include "client/sdk/cloud/identity/NetworkCredentials.hpp"

namespace talvora::Zumbra {

// The player's data in the cloud. Call Player::SetData to save changes.
class PlayerData : public Proxy<"PlayerData", Rethrows("new_PlayerData_1")> {
 public:
  enum class Gender { GenderUnknown, GenderMale, GenderFemale };

  using Proxy::Proxy;
  PlayerData() : Proxy(New<"new_PlayerData_0">()) {}

  TextMap GetPublic() const { return Call<"PlayerData_GetPublic", TextMap>(); }
  bool SetPublic(const TextMap& data) { return Call<Rethrows("PlayerData_SetPublic_0"), bool>(data); }
  bool SetPublic(const Text& key, const Text& value) {
    return Call<Rethrows("PlayerData_SetPublic_1"), bool>(key, value);
  }
  TextMap GetPrivate() const { return Call<"PlayerData_GetPrivate", TextMap>(); }
  bool SetPrivate(const TextMap& data) { return Call<Rethrows("PlayerData_SetPrivate_0"), bool>(data); }
  bool SetPrivate(const Text& key, const Text& value) {
    return Call<Rethrows("PlayerData_SetPrivate_1"), bool>(key, value);
  }
  Text GetBirthday() const { return Call<"PlayerData_GetBirthday", Text>(); }
  void SetBirthday(const Text& date) { Call<Rethrows("PlayerData_SetBirthday")>(date); }
  Gender GetGender() const { return Call<"PlayerData_GetGender", Gender>(); }
  void SetGender(Gender gender) { Call<"PlayerData_SetGender">(gender); }
};

// The part of a player's data that other players can see.
class OtherPlayerData : public Proxy<"OtherPlayerData", Rethrows("new_OtherPlayerData_1")> {
 public:
  using Proxy::Proxy;
  explicit OtherPlayerData(const PlayerData& data) : Proxy(New<Rethrows("new_OtherPlayerData_0")>(), data) {}

  TextMap GetPublic() const { return Call<"OtherPlayerData_GetPublic", TextMap>(); }
};

class OtherPlayer : public Proxy<"OtherPlayer", Rethrows("new_OtherPlayer_1")> {
 public:
  static constexpr Name MapName = "OtherPlayerDict";
  using Proxy::Proxy;

  Text GetPlayerId() const { return Call<"OtherPlayer_GetPlayerId", Text>(); }
  OtherPlayerData GetData() const { return Call<"OtherPlayer_GetData", OtherPlayerData>(); }
  bool operator==(const OtherPlayer& other) const { return GetPlayerId() == other.GetPlayerId(); }
};

using OtherPlayerDict = NativeMap<Text, OtherPlayer>;

class Player : public Service<Player, "Player"> {
 public:
  enum class ErrorCode {
    ErrorInvalidParameters,
    ErrorConflict,
    ErrorDuplicateNetwork,
    ErrorNetworkFailure,
    ErrorInvalidAccessToken,
    ErrorOtherReason
  };
  using FailureCallback = Handler<"Player.FailureCallback", void(ErrorCode)>;
  using SuccessCallback = Handler<"Player.SuccessCallback", void()>;
  using Slots = Director<FailureCallback, SuccessCallback>;

  Player(const IdentitySessionBase& identity, Handle cPtr, bool cMemoryOwn)
      : Service(cPtr, cMemoryOwn), identitySession(identity.Share()) {}
  explicit Player(const IdentitySessionBase& identity)
      : Service(New<Rethrows("new_Player_0")>(), identity.SharedPtr()), identitySession(identity.Share()) {}
  Player(const Player& other)
      : Service(New<Rethrows("new_Player_1")>(), other.CPtr()), identitySession(other.identitySession) {}
  ~Player() { DisposeQuietly(); }  // deletes the native player before releasing its session

  Text GetPlayerId() const { return Call<"Player_GetPlayerId", Text>(); }
  Text GetCustomerId() const { return Call<"Player_GetCustomerId", Text>(); }
  bool IsMigrated() const { return Call<"Player_IsMigrated", bool>(); }

  using Networks = std::map<NetworkProvider, Text>;
  Networks GetNetworks() const { return Call<"Player_GetNetworks", Networks>(); }
  void AddNetwork(const NetworkCredentials& credentials, const SuccessCallback& onSuccess,
                  const FailureCallback& onFailure) {
    Start<Rethrows("Player_AddNetwork")>(credentials, onSuccess, onFailure);
  }
  void RemoveNetwork(NetworkProvider network, const SuccessCallback& onSuccess, const FailureCallback& onFailure) {
    Start<"Player_RemoveNetwork">(network, onSuccess, onFailure);
  }

  PlayerData GetData() const { return Call<"Player_GetData", PlayerData>(); }
  void SetData(const PlayerData& data, const SuccessCallback& onSuccess, const FailureCallback& onFailure) {
    Start<Rethrows("Player_SetData")>(data, onSuccess, onFailure);
  }

 private:
  // Keeps the native session alive, because it may own the native player.
  std::shared_ptr<IdentitySessionBaseSharedPtr> identitySession;
};

}  // namespace talvora::Zumbra
