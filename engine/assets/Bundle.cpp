/*
 * Opening reads only the head and the directory of a bundle file; the bytes of an asset are read
 * later, on demand. Exact names lead through indexByName_ to an entry, while find() goes through
 * indexByFile_ and then compares whole paths. Entries hold loaded objects weakly, so an asset is
 * shared while in use and decoded again afterwards. Both indexes refer to positions in entries_,
 * which must not change after readDirectory().
 */
#include "engine/assets/Bundle.hpp"

#include <algorithm>
#include <utility>

#include "engine/assets/AssetPath.hpp"
#include "engine/assets/BundleFormat.hpp"
#include "engine/assets/ByteReader.hpp"
#include "engine/base/Log.hpp"

namespace talvora {

std::shared_ptr<Bundle> Bundle::open(const std::filesystem::path& file, AssetFinder find) {
  auto bundle = std::make_shared<Bundle>();
  // The fallback captures a plain pointer, because a shared one stored in the bundle's own find_
  // would keep the bundle alive forever.
  bundle->find_ = find ? std::move(find) : [bundle = bundle.get()](std::type_index type, const std::string& path) {
    return bundle->find(talvora::kindOf(type), path);
  };
  try {
    bundle->readDirectory(file);
    return bundle;
  } catch (const std::exception& error) {
    Log::warning("bundle ", file.filename().string(), " doesn't load: ", error.what());
    return nullptr;
  }
}

void Bundle::readDirectory(const std::filesystem::path& file) {
  const std::uint64_t fileSize = std::filesystem::file_size(file);
  stream_ = std::make_shared<std::ifstream>(file, std::ios::binary);
  const std::string head = fileAt(0, std::min<std::uint64_t>(fileSize, BundleFormat::HeadSize))();
  ByteReader headReader(head);
  if (headReader.take(BundleFormat::Mark.size()) != BundleFormat::Mark) throw std::runtime_error("it isn't a bundle");
  const auto count = headReader.read<std::uint32_t>();
  const auto dataStart = headReader.read<std::uint64_t>();
  if (dataStart < head.size() || dataStart > fileSize) throw std::runtime_error("its directory is incomplete");

  const std::string directory = fileAt(head.size(), dataStart - head.size())();
  // Each entry takes at least 19 bytes, so this bounds the count before reserve() allocates memory
  // for it.
  if (count > directory.size() / BundleFormat::EntrySize)
    throw std::runtime_error("it is too short for its number of assets");
  ByteReader reader(directory);
  entries_.reserve(count);
  for (std::uint32_t i = 0; i < count; ++i) {
    Entry entry;
    entry.kind = static_cast<AssetKind>(reader.read<std::uint8_t>());
    entry.name = reader.text();
    entry.offset = reader.read<std::uint64_t>();
    entry.size = reader.read<std::uint64_t>();
    // Subtracting after the offset check avoids the sum of offset and size, which could wrap
    // around and pass.
    if (entry.offset < dataStart || entry.offset > fileSize || entry.size > fileSize - entry.offset)
      throw std::runtime_error("the data of \"" + entry.name + "\" lies outside of it");
    entries_.push_back(std::move(entry));
  }
  // Names are indexed only after all entries are in place, since indexByName_ holds views of them
  // and moving an entry could leave a view dangling.
  for (std::size_t i = 0; i < entries_.size(); ++i) {
    if (!indexByName_.emplace(entries_[i].name, i).second) throw std::runtime_error("two assets have the same name");
    (entries_[i].kind == AssetKind::Scene ? sceneNames_ : assetNames_).push_back(entries_[i].name);
    indexByFile_.emplace(AssetPath::fileName(AssetPath::key(entries_[i].name)), i);
  }
}

Asset Bundle::load(std::string_view name) {
  const auto found = indexByName_.find(name);
  return found == indexByName_.end() ? Asset() : load(entries_[found->second]);
}

Asset Bundle::load(Entry& entry) {
  if (auto object = entry.loaded.lock()) return {entry.type, std::move(object)};
  // A nested request for an entry that is still being decoded gets an empty Asset, which ends the
  // recursion.
  if (std::exchange(entry.loading, true)) return {};

  Asset asset;
  runGuarded("asset " + entry.name,
             [&] { asset = decodeAsset(*this, entry.kind, entry.name, fileAt(entry.offset, entry.size), find_); });
  entry.type = asset.type();
  entry.loaded = asset.object();
  entry.loading = false;
  return asset;
}

Asset Bundle::find(AssetKind kind, std::string_view path) {
  const Entry* found = findEntry(kind, path);
  return found ? load(found->name) : Asset();
}

const Bundle::Entry* Bundle::findEntry(AssetKind kind, std::string_view path) const {
  const std::string wanted = AssetPath::toLower(path);
  // The file name narrows the search: "ui/button" looks up "button", then accepts
  // "assets/ui/button" and rejects "assets/ui/common/button".
  const auto [first, last] = indexByFile_.equal_range(AssetPath::fileName(wanted));
  const Entry* best = nullptr;
  for (auto place = first; place != last; ++place) {
    const Entry& entry = entries_[place->second];
    // The multimap's order doesn't follow the file, so the lowest address in entries_ decides,
    // which is the asset packed first.
    if (entry.kind == kind && AssetPath::endsWith(AssetPath::key(entry.name), wanted) && (!best || &entry < best))
      best = &entry;
  }
  return best;
}

std::optional<std::string> Bundle::read(std::string_view name) {
  const Entry* stored = entry(name);
  if (!stored) return std::nullopt;
  return fileAt(stored->offset, stored->size)();
}

AssetKind Bundle::kindOf(std::string_view name) const {
  const Entry* stored = entry(name);
  return stored ? stored->kind : AssetKind::Any;
}

const Bundle::Entry* Bundle::entry(std::string_view name) const {
  const auto found = indexByName_.find(name);
  return found == indexByName_.end() ? nullptr : &entries_[found->second];
}

AssetFile Bundle::fileAt(std::uint64_t offset, std::uint64_t size) const {
  return [stream = stream_, offset, size] {
    std::string bytes(size, '\0');
    // A failed read leaves error flags on the shared stream, and without clear() later reads would
    // fail too.
    stream->clear();
    stream->seekg(static_cast<std::streamoff>(offset));
    if (!stream->read(bytes.data(), static_cast<std::streamsize>(size))) throw std::runtime_error("it can't be read");
    return bytes;
  };
}

}  // namespace talvora
