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

// A file of assets. It is data from outside: every length and reference in it is checked, and what it names
// must be registered. It never holds code.
class Bundle {
 public:
  // None where the file is missing, cut short or no bundle; the log says why. The finder gives templates what they
  // name; without one they see this bundle only.
  static std::shared_ptr<Bundle> open(const std::filesystem::path& file, AssetFinder find = {});
  Bundle() = default;
  Bundle(const Bundle&) = delete;
  Bundle& operator=(const Bundle&) = delete;

  // The assets in the order in which they were packed. Scenes are listed apart.
  const std::vector<std::string>& assetNames() const { return assetNames_; }
  const std::vector<std::string>& sceneNames() const { return sceneNames_; }
  AssetKind kindOf(std::string_view name) const;  // Any for a name that the bundle doesn't have

  // Loads the asset at once, or shares it while somebody still holds it. Letter case counts in names.
  Asset load(std::string_view name);
  template <class T>
  std::shared_ptr<T> load(std::string_view name) {
    return load(name).as<T>();
  }
  // The first asset of the kind whose path without its extension is `path` or ends with it, in any letter case.
  Asset find(AssetKind kind, std::string_view path);
  bool has(AssetKind kind, std::string_view path) const { return match(kind, path) != nullptr; }
  // The stored bytes as they are; none for a name that the bundle doesn't have.
  std::optional<std::string> read(std::string_view name);

 private:
  struct Entry {
    std::string name;
    AssetKind kind{};
    std::uint64_t offset = 0, size = 0;
    std::type_index type = typeid(void);
    std::weak_ptr<void> loaded;
    bool loading = false;  // a template that contains itself ends here
  };

  void readDirectory(const std::filesystem::path& file);
  const Entry* entry(std::string_view name) const;
  const Entry* match(AssetKind kind, std::string_view path) const;
  Asset load(Entry& entry);
  AssetFile fileAt(std::uint64_t offset, std::uint64_t size) const;

  std::shared_ptr<std::ifstream> stream_;
  std::vector<Entry> entries_;
  std::vector<std::string> assetNames_, sceneNames_;
  std::unordered_map<std::string_view, std::size_t> indexByName_;
  std::unordered_multimap<std::string, std::size_t> indexByFile_;  // lower-case, without folders and extension
  AssetFinder find_;
};

}  // namespace talvora
