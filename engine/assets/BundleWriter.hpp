#pragma once

#include <cstdint>
#include <filesystem>
#include <string>
#include <vector>

#include "engine/assets/AssetKind.hpp"

namespace talvora {

// Writes assets to a bundle file, in the order in which they are added.
class BundleWriter {
 public:
  // Throws std::invalid_argument if the name is empty, too long or already used.
  void add(AssetKind kind, std::string name, std::string bytes);
  std::string toBytes() const;
  void save(const std::filesystem::path& file) const;

 private:
  struct Item {
    AssetKind kind;
    std::string name, bytes;
  };
  std::vector<Item> items_;
};

}  // namespace talvora
