/*
 * Saves text values in the player's account and guards them against blind overwrites. Reading a
 * key notes its version in seen_; writing compares that with the stored version and passes a
 * mismatch to the game's conflict handler until the two agree. Both hand their work to Request,
 * next to a callback that reports an unreachable cloud.
 */
#include <cstdlib>

#include "peers/cloud/library/core/Service.hpp"

namespace localcloud {

// Each value has a version. A client that would overwrite a version it hasn't read is asked which value to keep.
class Storage : public Service {
  enum Slot { GetFailed, GotByAccount, Conflict, Got, SetFailed, WasSet };
  enum Error { Malformed, NoSuchKey, Unresolved, NetworkFailure = 4 };
  static constexpr int MaxConflicts = 5;

 public:
  enum Scope { RawKeys, ClientWide };
  enum Mode { Raw = 1, Compressed };

  Storage(SharedIdentity identity, Int scope)
      : Service(std::move(identity)), prefix_(scope == ClientWide ? "client/" : "raw/") {}

  void Set(const Text& key, const Text& value, Context onSuccess, Context onFailure, Context onConflict, Int mode) {
    Request([=, this] { Raise(SetFailed, onFailure, key, NetworkFailure); },
            [=, this] {
              if (key.empty() || (mode != Raw && mode != Compressed))
                return Raise(SetFailed, onFailure, key, Malformed);
              const auto kept = ResolveConflicts(key, value, onConflict);
              if (!kept) return Raise(SetFailed, onFailure, key, Unresolved);
              // Resolving has made seen_ equal to the stored version, so the new one is one
              // higher: 3 becomes 4, and a new key gets 1. Updating seen_ too lets this object set
              // the key again without a conflict.
              MyAccount().storage[prefix_ + key] = {*kept, ++seen_[key]};
              Raise(WasSet, onSuccess, key);
            });
  }

  void Get(const Text& key, Context onSuccess, Context onError) {
    Request([=, this] { Raise(GetFailed, onError, key, NetworkFailure); },
            [=, this] {
              const StoredValue stored = GetStored(key);
              if (stored.version == 0) return Raise(GetFailed, onError, key, NoSuchKey);
              seen_[key] = stored.version;
              Raise(Got, onSuccess, key, stored.text);
            });
  }

  // Leaves out accounts that are unknown or lack the key, so success may come with an empty map.
  // It doesn't touch seen_, so a value read this way still counts as unread for Set.
  void GetForAccounts(const Texts& accounts, const Text& key, Context onSuccess, Context onError) {
    Request([=, this] { Raise(GetFailed, onError, key, NetworkFailure); },
            [=, this] {
              TextMap values;
              for (const std::string& id : accounts) {
                const Account* account = Lookup(TheCloud().store.accounts, id);
                if (const auto* stored = account ? Lookup(account->storage, prefix_ + key) : nullptr) {
                  values[id] = stored->text;
                }
              }
              Raise(GotByAccount, onSuccess, key, values);
            });
  }

 private:
  // A missing key gives a default value, whose version 0 means NoSuchKey to Get.
  StoredValue GetStored(const std::string& key) const {
    const StoredValue* stored = Lookup(MyAccount().storage, prefix_ + key);
    return stored ? *stored : StoredValue();
  }

  // If the stored value has changed since the game last read it, asks the game which value to store. Returns nullopt if
  // the conflict can't be resolved.
  std::optional<std::string> ResolveConflicts(const std::string& key, std::string value, Context onConflict) {
    for (int conflicts = 0; conflicts <= MaxConflicts; ++conflicts) {
      const StoredValue remote = GetStored(key);
      if (remote.version == seen_[key]) return value;
      // The result is owned here and released with free. An empty one ends the attempt without
      // touching seen_, so the next Set asks again.
      const std::unique_ptr<char, void (*)(void*)> answer(Raise<char*>(Conflict, onConflict, key, value, remote.text),
                                                          std::free);
      if (!answer || !*answer) break;  // empty if the handler no longer exists
      value = answer.get();
      // Takes the version that the handler was shown rather than a fresh one, so a change made
      // while the handler ran is noticed on the next pass. With 3 seen and 5 stored, the second
      // pass accepts the answer and Set stores it as version 6.
      seen_[key] = remote.version;
    }
    return {};
  }

  std::string prefix_;
  // A key that hasn't been read counts as 0, the same as the version of a missing value, so
  // creating a key raises no conflict.
  std::map<std::string, std::int64_t> seen_;  // the last version read, by key
};

// clang-format off
ENTRY(Storage*, new_Storage_0, (SharedIdentity* identity, Int scope), NewService<Storage>(IdentityOf(identity), scope))
ENTRY(Storage*, new_Storage_1, (SharedIdentity* identity), NewService<Storage>(IdentityOf(identity), Storage::RawKeys))
DELETER(delete_Storage)
ENTRY(void, Storage_director_connect, (Service* self, Fn a, Fn b, Fn c, Fn d, Fn e, Fn f),
      Connect(self, {a, b, c, d, e, f}))
ENTRY(void, Storage_Set_0,
      (Storage* self, Chars key, Chars value, Context ok, Context failed, Context conflict, Int mode),
      At(self).Set(key, value, ok, failed, conflict, mode))
ENTRY(void, Storage_Set_1, (Storage* self, Chars key, Chars value, Context ok, Context failed, Context conflict),
      At(self).Set(key, value, ok, failed, conflict, Storage::Raw))
ENTRY(void, Storage_Get_0, (Storage* self, Chars key, Context ok, Context failed), At(self).Get(key, ok, failed))
ENTRY(void, Storage_Get_1, (Storage* self, Texts* accounts, Chars key, Context ok, Context failed),
      At(self).GetForAccounts(At(accounts), key, ok, failed))
// clang-format on

}  // namespace localcloud
