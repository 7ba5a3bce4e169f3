/*
 * Converts the list of bundles between JSON text and entries in memory. Parse checks the text as a
 * whole, passes each member through ReadEntry and stores the result with Set. The helpers report a
 * bad name, hash or size by throwing, and Parse turns that into a log message and nullopt, so one
 * bad entry rejects the whole list. ToText rebuilds the text from the JSON kept in each entry.
 */
#include "client/foundation/assets/BundleManifest.hpp"

#include <algorithm>
#include <cctype>
#include <stdexcept>

#include "engine/assets/AssetPath.hpp"
#include "engine/base/Log.hpp"
#include "engine/json/Json.hpp"
#include "engine/platform/Files.hpp"

namespace talvora {
namespace {

constexpr std::string_view ByteOrderMark = "\xEF\xBB\xBF";
constexpr std::size_t MaxManifestSize = 1 << 20;                 // bytes, enough for some ten thousand bundles
// A manifest of at most 2^20 bytes holds fewer than 2^20 entries, so their sizes add up to less
// than 2^60.
constexpr std::uint64_t MaxBundleSize = std::uint64_t{1} << 40;  // bytes; keeps the sum of all sizes within 64 bits

// True for a relative path that doesn't overwrite the manifests, which are in the same folder.
bool IsBundleName(const std::string& name) {
  // Compares in lower case, so that "AssetBundles.json" is refused too; on some file systems it
  // would be the same file.
  const std::string lower = AssetPath::toLower(name);
  return pathBelow("root", name) && lower != "assetbundles.json" && lower != "assetbundlestmp.json";
}

std::string ReadHash(const nlohmann::ordered_json& value) {
  std::string hash = value.get<std::string>();
  // Takes an unsigned char because isxdigit is undefined for negative values, which a plain char
  // can have.
  const auto isDigit = [](unsigned char c) { return std::isxdigit(c) != 0; };
  if (hash.size() != 32 || !std::ranges::all_of(hash, isDigit))
    throw std::runtime_error("\"" + hash + "\" isn't a hash");
  // BundleHashOf produces lower-case digits, so hashes must have the same form to be compared as
  // strings.
  std::ranges::transform(hash, hash.begin(), [](unsigned char c) { return std::tolower(c); });
  return hash;
}

BundleEntry ReadEntry(const std::string& name, const nlohmann::ordered_json& value) {
  if (!IsBundleName(name)) throw std::runtime_error("\"" + name + "\" isn't a valid bundle name");
  const auto& size = value.at("size");
  // The type is checked first, which refuses negative numbers, fractions and strings before the
  // comparison.
  if (!size.is_number_unsigned() || size > MaxBundleSize)
    throw std::runtime_error("invalid bundle size: " + size.dump());
  return {name, ReadHash(value.at("hash")), size, value.at("additional"), value.dump()};
}

}  // namespace

std::optional<BundleManifest> BundleManifest::Parse(std::string_view text) {
  if (text.starts_with(ByteOrderMark)) text.remove_prefix(ByteOrderMark.size());
  try {
    if (text.size() > MaxManifestSize) throw std::runtime_error("it is too long");
    // Text that can't be parsed becomes null here and fails the object check below.
    const auto json = parseJson(text).value_or(nullptr);
    if (!json.is_object()) throw std::runtime_error("it isn't a JSON object");
    BundleManifest manifest;
    for (const auto& [name, value] : json.items()) manifest.Set(ReadEntry(name, value));
    return manifest;
  } catch (const std::exception& error) {
    Log::error("the list of bundles can't be read: ", error.what());
    return std::nullopt;
  }
}

std::string BundleManifest::ToText() const {
  auto json = nlohmann::ordered_json::object();
  // Only the name and the stored JSON are written. A change to an entry's hash, size or level
  // alone doesn't reach the text, and the stored JSON must be valid or parse throws.
  for (const BundleEntry& entry : entries_) json[entry.name] = nlohmann::ordered_json::parse(entry.json);
  return std::string(ByteOrderMark) + json.dump();
}

// The pointer refers into the vector, so a later Set or Remove can invalidate it.
const BundleEntry* BundleManifest::Find(std::string_view name) const {
  const auto found = std::ranges::find(entries_, name, &BundleEntry::name);
  return found == entries_.end() ? nullptr : &*found;
}

// Keeps names unique: an entry with a known name is replaced in its place, a new one goes to the
// end.
void BundleManifest::Set(BundleEntry entry) {
  const auto found = std::ranges::find(entries_, entry.name, &BundleEntry::name);
  if (found == entries_.end())
    entries_.push_back(std::move(entry));
  else
    *found = std::move(entry);
}

void BundleManifest::Remove(std::string_view name) {
  std::erase_if(entries_, [name](const BundleEntry& entry) { return entry.name == name; });
}

}  // namespace talvora
