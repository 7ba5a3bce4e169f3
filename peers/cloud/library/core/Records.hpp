#pragma once

#include <cstdint>
#include <map>
#include <set>
#include <string>
#include <vector>

namespace localcloud {

// Plain data types that the library returns or stores. Times are milliseconds since 1970.

using Texts = std::vector<std::string>;
using TextMap = std::map<std::string, std::string>;
using Bytes = std::vector<std::uint8_t>;
using TextsByNumber = std::map<std::int32_t, std::string>;

struct Variant {
  enum Type { Null, String, Boolean, Integer, Double };
  std::int32_t type = Null;
  std::string text;
  std::int64_t integer = 0;  // also the value of a Boolean
  double real = 0;
  bool operator==(const Variant&) const = default;
};
using Variants = std::map<std::string, Variant>;

struct PlayerData {
  TextMap shared, own;
  std::string birthday;
  std::int32_t gender = 0;
};

struct OtherPlayerData {
  TextMap shared;
};

struct OtherPlayer {
  std::string id;
  OtherPlayerData data;
};

struct AssetInfo {
  std::string name, hash, url;
  std::int64_t size = 0;
};

struct Response {
  std::int32_t result = 0;
  std::string message;
};

struct Participant {
  std::string account;
  std::int32_t state = 0;
};

struct Score {
  std::string level, account;
  std::int64_t points = 0;
  TextMap properties;
};

struct RankedScore {
  std::int64_t rank = 0;
  Score score;
};

struct Message {
  std::string type, id, cursor, creator, sender, content;
  std::uint64_t timestamp = 0;
  TextMap custom;
};
using Messages = std::vector<Message>;

struct ActorHandle {
  std::string type, id;
};

using PermissionBits = std::map<std::string, std::int32_t>;  // by account
struct Permissions {
  PermissionBits bits;
};

struct ActorInfo {
  std::string owner;
  TextMap relations, properties;
  Permissions permissions;
  std::string metadata;
  std::int32_t messageCount = 0;
};

struct FetchRequest {
  ActorHandle actor;
  std::string cursor;
  std::int32_t direction = 0;
  std::uint32_t amount = 0;
};

struct FetchResponse {
  ActorHandle actor;
  Messages messages;
  std::string error;
};

struct Product {
  std::string id, providerId, token, name, referenceName, description, price, unformattedPrice, currency, country;
  bool consumable = true;
  float referencePrice = 0;
  TextMap providerData, clientData;
};
using Products = std::vector<Product>;

struct Voucher {
  enum Source { Purchase, Reward, Donation, Codes, Other };
  std::string id, product;
  bool consumable = true;
  TextMap clientData;
  std::int32_t source = Other;
  std::string sourceId;
};

// A login at a network such as Facebook. `proof` is only a digest of the password or token.
struct Link {
  std::string id, proof;
};

struct StoredValue {
  std::string text;
  std::int64_t version = 0;
};

struct Account {
  std::set<std::string> refreshTokenDigests;
  std::map<std::int32_t, Link> links;  // by provider
  bool migrated = false;
  PlayerData data;
  Variants attributes;
  std::map<std::string, StoredValue> storage;
  std::map<std::string, Score> scores;  // the best scores, by level
  Messages mail;
  std::vector<Voucher> wallet;
  std::set<std::string> owned;  // products that can be bought only once
  std::set<std::string> pushDevices, testDevices;
};

struct Actor {
  ActorInfo info;
  Messages messages;
  std::int64_t livesUntil = 0, writableUntil = 0;  // 0 means forever
};

// The data that is saved to disk.
struct Store {
  std::int64_t lastNumber = 0;
  std::map<std::string, Account> accounts;
  std::map<std::string, Actor> actors;
  std::set<std::string> usedCodes;
  std::map<std::string, Products> cachedCatalogs;  // by bundle
  std::string restorableAccount;                   // the last account on this device
  bool identityMigrated = false;
};

// Sample data, which the operators of a real cloud would enter.
struct Samples {
  Products catalog, rewards;
  TextMap codes;  // from code to product
  Texts lobbies;
  std::string configuration = "{}";
  std::string assetFolder;
  std::string migratableIdentity;  // the id of the account that Migration offers
};

}  // namespace localcloud
