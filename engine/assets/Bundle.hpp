#pragma once

#include <filesystem>
#include <fstream>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/assets/AssetDecoder.hpp"

namespace talvora {

// A file of assets. It may come from a server, so all lengths and references in it are checked.
class Bundle {
 public:
  // Returns null and logs the reason if the file is missing, incomplete or not a bundle. Templates use `find` to get
  // the assets that they refer to; without it, they only find those in this bundle.
  static std::shared_ptr<Bundle> open(const std::filesystem::path& file, AssetFinder find = {});
  Bundle() = default;
  Bundle(const Bundle&) = delete;
  Bundle& operator=(const Bundle&) = delete;

  // The names are in the order in which they were packed.
  const std::vector<std::string>& assetNames() const { return assetNames_; }
  const std::vector<std::string>& sceneNames() const { return sceneNames_; }
  AssetKind kindOf(std::string_view name) const;  // Any if the bundle doesn't contain it

  // Loads the asset, or returns the loaded object if it's still in use. Names are case-sensitive.
  Asset load(std::string_view name);
  template <class T>
  std::shared_ptr<T> load(std::string_view name) {
    return load(name).as<T>();
  }
  // Returns the first asset of the kind whose path is `path` or ends with it, without extension and ignoring case.
  Asset find(AssetKind kind, std::string_view path);
  bool has(AssetKind kind, std::string_view path) const { return findEntry(kind, path) != nullptr; }
  // Returns the stored bytes, or nothing if the bundle doesn't contain the asset.
  std::optional<std::string> read(std::string_view name);

 private:
  struct Entry {
    std::string name;
    AssetKind kind{};
    std::uint64_t offset = 0, size = 0;
    std::type_index type = typeid(void);
    std::weak_ptr<void> loaded;
    bool loading = false;  // detects templates that contain themselves
  };

  void readDirectory(const std::filesystem::path& file);
  const Entry* entry(std::string_view name) const;
  const Entry* findEntry(AssetKind kind, std::string_view path) const;
  Asset load(Entry& entry);
  AssetFile fileAt(std::uint64_t offset, std::uint64_t size) const;

  std::shared_ptr<std::ifstream> stream_;
  std::vector<Entry> entries_;
  std::vector<std::string> assetNames_, sceneNames_;
  std::unordered_map<std::string_view, std::size_t> indexByName_;
  std::unordered_multimap<std::string, std::size_t> indexByFile_;  // by lower-case file name
  AssetFinder find_;
};

}  // namespace talvora
