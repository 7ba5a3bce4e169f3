#include "peers/cloud/library/core/Json.hpp"

#include <nlohmann/json.hpp>

#include "peers/cloud/library/core/Export.hpp"

namespace localcloud {

#define JSON_FIELDS NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT
JSON_FIELDS(Variant, type, text, integer, real)
JSON_FIELDS(PlayerData, shared, own, birthday, gender)
JSON_FIELDS(Score, level, account, points, properties)
JSON_FIELDS(Message, type, id, cursor, creator, sender, content, timestamp, custom)
JSON_FIELDS(Permissions, bits)
JSON_FIELDS(ActorInfo, owner, relations, properties, permissions, metadata)
JSON_FIELDS(Actor, info, messages, livesUntil, writableUntil)
JSON_FIELDS(Product, id, providerId, token, name, referenceName, description, price, unformattedPrice, currency,
            country, consumable, referencePrice, providerData, clientData)
JSON_FIELDS(Voucher, id, product, consumable, clientData, source, sourceId)
JSON_FIELDS(Link, id, proof)
JSON_FIELDS(StoredValue, text, version)
JSON_FIELDS(Account, refreshTokenDigests, links, migrated, data, attributes, storage, scores, mail, wallet, owned,
            pushDevices, testDevices)
JSON_FIELDS(Store, lastNumber, accounts, actors, usedCodes, cachedCatalogs, restorableAccount, identityMigrated)
JSON_FIELDS(Samples, catalog, rewards, codes, lobbies, configuration, assetFolder, migratableIdentity)
#undef JSON_FIELDS

namespace {

constexpr int DeepestJson = 32;

std::string Dump(const nlohmann::json& json) {
  return json.dump(-1, ' ', false, nlohmann::json::error_handler_t::replace);
}

nlohmann::json Parse(const std::string& text) {
  return nlohmann::json::parse(text, [](int depth, auto, auto&) {
    if (depth > DeepestJson) throw Refusal(Refusal::Argument, "The JSON is nested too deeply.", "json");
    return true;
  });
}

}  // namespace

template <class T>
T FromJson(const std::string& text) {
  try {
    return Parse(text).get<T>();
  } catch (const nlohmann::json::exception&) {
    throw Refusal(Refusal::Argument, "The JSON has an unexpected format.", "json");
  }
}

template <class T>
std::string ToJson(const T& value) {
  return Dump(value);
}

std::string ToPlainJson(const Variants& values) {
  auto json = nlohmann::json::object();
  for (const auto& [key, value] : values) {
    const nlohmann::json byType[]{nullptr, value.text, value.integer != 0, value.integer, value.real};
    json[key] = byType[value.type];
  }
  return Dump(json);
}

template Store FromJson(const std::string&);
template Samples FromJson(const std::string&);
template Product FromJson(const std::string&);
template Products FromJson(const std::string&);
template Score FromJson(const std::string&);
template TextMap FromJson(const std::string&);
template std::string ToJson(const Store&);
template std::string ToJson(const Product&);
template std::string ToJson(const Score&);
template std::string ToJson(const TextMap&);

}  // namespace localcloud
