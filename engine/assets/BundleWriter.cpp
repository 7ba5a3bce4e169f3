/*
 * Collects named assets in memory and lays them out as head, directory and data, the form that
 * Bundle reads. The names are checked as assets are added, so toBytes() can rely on them. It
 * computes the offsets from the sizes alone, before any data is appended, and save() writes the
 * result at once.
 */
#include "engine/assets/BundleWriter.hpp"

#include <algorithm>
#include <fstream>

#include "engine/assets/BundleFormat.hpp"
#include "engine/assets/ByteReader.hpp"

namespace talvora {

void BundleWriter::add(AssetKind kind, std::string name, std::string bytes) {
  if (name.empty() || name.size() > BundleFormat::LongestName)
    throw std::invalid_argument("an asset's name is empty or too long: \"" + name + "\"");
  if (std::ranges::any_of(items_, [&](const Item& item) { return item.name == name; }))
    throw std::invalid_argument("two assets are named \"" + name + "\"");
  items_.push_back({kind, std::move(name), std::move(bytes)});
}

std::string BundleWriter::toBytes() const {
  // One asset named "a.txt" gives a dataStart of 20 + 19 + 5 = 44. The data must follow in the
  // order in which the offsets are counted.
  std::uint64_t offset = BundleFormat::HeadSize;
  for (const Item& item : items_) offset += BundleFormat::EntrySize + item.name.size();
  const std::uint64_t dataStart = offset;

  ByteWriter out;
  out.raw(BundleFormat::Mark).write(static_cast<std::uint32_t>(items_.size())).write(dataStart);
  for (const Item& item : items_) {
    out.write(static_cast<std::uint8_t>(item.kind)).text(item.name).write(offset);
    out.write(static_cast<std::uint64_t>(item.bytes.size()));
    offset += item.bytes.size();
  }
  for (const Item& item : items_) out.raw(item.bytes);
  return out.bytes();
}

void BundleWriter::save(const std::filesystem::path& file) const {
  std::ofstream stream(file, std::ios::binary | std::ios::trunc);
  stream << toBytes();
  // Closing flushes the buffer, so that a late write error shows up in the check.
  stream.close();
  if (!stream) throw std::runtime_error("can't write " + file.string());
}

}  // namespace talvora
