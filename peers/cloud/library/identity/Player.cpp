/*
 * Reads and changes the account behind an identity, and gives the game editable copies of the
 * player's data. The changes to an account go through Change, which makes a request, runs the
 * given step and reports its result to one of two callbacks. Nothing about the account is stored
 * in the player itself, so several players with the same identity see the same state.
 */
#include "peers/cloud/library/identity/Player.hpp"

namespace localcloud {

const Account& Player::GetAccount() const {
  // Static, so that the returned reference stays valid when there is no account.
  static const Account nobody;
  const Account* account = Lookup(TheCloud().store.accounts, MyAccountId());
  return account ? *account : nobody;
}

// Rebuilds the map on each call, so the reference shows the links as they were at the last call.
// Only the ids are copied, not the proofs.
const TextsByNumber& Player::Networks() {
  networks_.clear();
  for (const auto& [provider, link] : GetAccount().links) networks_[provider] = link.id;
  return networks_;
}

void Player::Change(Context onSuccess, Context onFailure, std::function<std::optional<Error>()> change) {
  Request([=, this] { Raise(Failure, onFailure, NetworkFailure); },
          [=, this] {
            // An empty result means success. The step runs only in this branch, so a network
            // failure leaves the account as it was.
            const auto error = change();
            error ? Raise(Failure, onFailure, *error) : Raise(Success, onSuccess);
          });
}

void Player::AddNetwork(const Credentials& credentials, Context onSuccess, Context onFailure) {
  // Capturing by value copies the credentials, so the caller's object needn't outlive this call.
  Change(onSuccess, onFailure, [=, this]() -> std::optional<Error> {
    if (!credentials.IsWellFormed()) return InvalidParameters;
    // Must come before the search below, which would also find the player's own account. Adding
    // the same login twice therefore gives DuplicateNetwork, and Conflict means that another
    // account has it.
    if (MyAccount().links.contains(credentials.provider)) return DuplicateNetwork;
    const Link link = credentials.AsLink();
    if (!FindLinkedAccount(credentials.provider, link.id).empty()) return Conflict;
    MyAccount().links[credentials.provider] = link;
    return {};
  });
}

void Player::RemoveNetwork(Int provider, Context onSuccess, Context onFailure) {
  // The number of erased links is 0 or 1, because links are keyed by provider. With 0 there was
  // nothing to remove, which counts as InvalidParameters.
  Change(onSuccess, onFailure,
         [=, this] { return MyAccount().links.erase(provider) ? std::nullopt : std::optional(InvalidParameters); });
}

// Replaces all of the data, not just the changed fields. Player_GetData returns a copy, so edits
// to it reach the account only through this method.
void Player::SetData(const PlayerData& data, Context onSuccess, Context onFailure) {
  Change(onSuccess, onFailure, [=, this] {
    MyAccount().data = data;
    return std::nullopt;
  });
}

namespace {

// Returns false and stores nothing if the key is empty.
bool SetEntry(TextMap& map, const Text& key, const Text& value) {
  if (!key.empty()) map[key] = value;
  return !key.empty();
}

// Replaces the whole map or nothing. Replacing {a, b} with {b, c} drops a, but if the new map
// contains an empty key, the old one stays untouched and the result is false.
bool Replace(TextMap& map, const TextMap& with) {
  if (!with.contains("")) map = with;
  return !with.contains("");
}

}  // namespace

// clang-format off
ENTRY(Player*, new_Player_0, (SharedIdentity* identity), NewService<Player>(IdentityOf(identity)))
ENTRY(Player*, new_Player_1, (Player* other), At(other).Copy())
DELETER(delete_Player)
ENTRY(void, Player_director_connect, (Service* self, Fn a, Fn b), Connect(self, {a, b}))
TEXT_GETTER(Player_GetPlayerId, Player, Id())
ENTRY(char*, Player_GetCustomerId, (Player* self), NewText("customer-of-" + At(self).Id()))
PART_GETTER(Player_GetNetworks, Player, Networks())
GETTER(Bool, Player_IsMigrated, Player, GetAccount().migrated)
ENTRY(PlayerData*, Player_GetData, (Player* self), NewCopy(At(self).GetAccount().data))
ENTRY(void, Player_AddNetwork, (Player* self, Credentials* credentials, Context ok, Context failed),
      At(self).AddNetwork(At(credentials), ok, failed))
ENTRY(void, Player_RemoveNetwork, (Player* self, Int provider, Context ok, Context failed),
      At(self).RemoveNetwork(provider, ok, failed))
ENTRY(void, Player_SetData, (Player* self, PlayerData* data, Context ok, Context failed),
      At(self).SetData(At(data), ok, failed))

ENTRY(PlayerData*, new_PlayerData_0, (), New<PlayerData>())
COPIER(new_PlayerData_1, PlayerData)
DELETER(delete_PlayerData)
PART_GETTER(PlayerData_GetPublic, PlayerData, shared)
PART_GETTER(PlayerData_GetPrivate, PlayerData, own)
ENTRY(Bool, PlayerData_SetPublic_0, (PlayerData* self, TextMap* data), Replace(At(self).shared, At(data)))
ENTRY(Bool, PlayerData_SetPublic_1, (PlayerData* self, Chars key, Chars value), SetEntry(At(self).shared, key, value))
ENTRY(Bool, PlayerData_SetPrivate_0, (PlayerData* self, TextMap* data), Replace(At(self).own, At(data)))
ENTRY(Bool, PlayerData_SetPrivate_1, (PlayerData* self, Chars key, Chars value), SetEntry(At(self).own, key, value))
TEXT_GETTER(PlayerData_GetBirthday, PlayerData, birthday)
ENTRY(void, PlayerData_SetBirthday, (PlayerData* self, Chars date), At(self).birthday = Text(date))
GETTER(Int, PlayerData_GetGender, PlayerData, gender)
ENTRY(void, PlayerData_SetGender, (PlayerData* self, Int gender), At(self).gender = gender)

COPIER(new_OtherPlayer_1, OtherPlayer)
DELETER(delete_OtherPlayer)
TEXT_GETTER(OtherPlayer_GetPlayerId, OtherPlayer, id)
ENTRY(OtherPlayerData*, OtherPlayer_GetData, (OtherPlayer* self), NewCopy(At(self).data))
ENTRY(OtherPlayerData*, new_OtherPlayerData_0, (PlayerData* data), NewCopy(OtherPlayerData{At(data).shared}))
COPIER(new_OtherPlayerData_1, OtherPlayerData)
DELETER(delete_OtherPlayerData)
PART_GETTER(OtherPlayerData_GetPublic, OtherPlayerData, shared)
// clang-format on

}  // namespace localcloud
