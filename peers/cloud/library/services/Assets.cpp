#include <filesystem>

#include "peers/cloud/library/core/Digests.hpp"
#include "peers/cloud/library/core/Service.hpp"

namespace localcloud {

struct AssetsConfiguration {
  Int backend = 0;
  Bool resumes = false;
};

// Offers the files in `Samples::assetFolder`. Downloaded files are copied to the cloud's own folder.
class Assets : public Service {
  enum Slot { RemoveFailed, Progress, MetadataLoaded, Loaded, LoadFailed, Removed };
  enum Error { NotFound = -1, Other = -100 };

 public:
  using Service::Service;

  // These functions return an empty string if the file hasn't been downloaded.
  static std::string PathOf(const std::string& name) {
    return Read(CacheFolder(), name) ? CacheFolder() + "/" + name : "";
  }
  static std::string ChecksumOf(const std::string& name) {
    const auto bytes = Read(CacheFolder(), name);
    return bytes ? Digest(*bytes) : "";
  }

  void Load(const Texts& names, Context onSuccess, Context onError, Context onProgress) {
    FetchFiles(names, onError, [=, this](const Files& files) {
      double total = 0, done = 0;
      for (const auto& [name, bytes] : files) total += bytes.size();
      TextMap paths;
      Texts loading = names;
      for (const auto& [name, bytes] : files) {
        if (CacheFolder().empty() || !WriteFile(CacheFolder() + "/" + name, bytes)) {
          return Raise(LoadFailed, onError, names, loading, Other, "The asset can't be stored.");
        }
        paths[name] = PathOf(name);
        std::erase(loading, name);
        Raise(Progress, onProgress, paths, loading, total, done += bytes.size());
      }
      Raise(Loaded, onSuccess, paths);
    });
  }

  void LoadMetadata(const Texts& names, Context onSuccess, Context onError) {
    FetchFiles(names, onError, [=, this](const Files& files) {
      std::map<std::string, AssetInfo> infos;
      for (const auto& [name, bytes] : files)
        infos[name] = {name, Digest(bytes), "local://assets/" + name, std::ssize(bytes)};
      Raise(MetadataLoaded, onSuccess, infos);
    });
  }

  void RemoveObsolete(Context onComplete, Context onError) {
    Request([=, this] { Raise(RemoveFailed, onError, Other, "The asset list can't be reached."); },
            [=, this] {
              Texts removed;
              std::error_code stays;
              for (const std::string& name : Names(CacheFolder())) {
                if (!Read(SourceFolder(), name) && std::filesystem::remove(CacheFolder() + "/" + name, stays))
                  removed.push_back(name);
              }
              Raise(Removed, onComplete, removed);
            });
  }

  static Texts GetOfferedNames() { return Names(SourceFolder()); }

 private:
  using Files = TextMap;  // from name to bytes

  static std::string SourceFolder() { return TheCloud().samples.assetFolder; }
  static std::string CacheFolder() { return TheCloud().Folder().empty() ? "" : TheCloud().Folder() + "/assets"; }

  // Refuses names with a slash, because they could refer to files outside the folder.
  static std::optional<std::string> Read(const std::string& folder, const std::string& name) {
    if (folder.empty() || name.find('/') != std::string::npos) return {};
    return ReadFile(folder + "/" + name);
  }

  static Texts Names(const std::string& folder) {
    Texts names;
    std::error_code missing;
    for (const auto& file : std::filesystem::directory_iterator(folder, missing)) {
      if (file.is_regular_file(missing)) names.push_back(file.path().filename());
    }
    std::ranges::sort(names);
    return names;
  }

  void FetchFiles(const Texts& names, Context onError, std::function<void(const Files&)> then) {
    Request([=, this] { Raise(LoadFailed, onError, names, names, Other, "The assets can't be reached."); },
            [=, this] {
              Files files;
              Texts missing;
              for (const std::string& name : names) {
                if (auto bytes = Read(SourceFolder(), name))
                  files[name] = std::move(*bytes);
                else
                  missing.push_back(name);
              }
              missing.empty() ? then(files) : Raise(LoadFailed, onError, names, missing, NotFound, "No such asset.");
            });
  }
};

// clang-format off
ENTRY(AssetInfo*, new_Assets_Info, (), New<AssetInfo>())
DELETER(delete_Assets_Info)
TEXT_FIELD(Assets_Info_Name, AssetInfo, name)
TEXT_FIELD(Assets_Info_Hash, AssetInfo, hash)
TEXT_FIELD(Assets_Info_CdnUrl, AssetInfo, url)
FIELD(std::int64_t, Assets_Info_Size, AssetInfo, size)
TEXT_GETTER(Assets_Info_ToString, AssetInfo, name + " (" + std::to_string(At(self).size) + " bytes)")

ENTRY(void*, new_Assets_AssetsConfiguration_0, (), New<AssetsConfiguration>())
ENTRY(void*, new_Assets_AssetsConfiguration_1, (Int backend, Bool resumes),
      NewCopy(AssetsConfiguration{backend, resumes}))
ENTRY(void*, new_Assets_AssetsConfiguration_2, (Int backend), NewCopy(AssetsConfiguration{backend}))
DELETER(delete_Assets_AssetsConfiguration)
FIELD(Int, Assets_AssetsConfiguration_SegmentBackend, AssetsConfiguration, backend)
FIELD(Bool, Assets_AssetsConfiguration_EnableResume, AssetsConfiguration, resumes)

ENTRY(Assets*, new_Assets_0, (SharedIdentity* identity, Int), NewService<Assets>(IdentityOf(identity)))
ENTRY(Assets*, new_Assets_1, (SharedIdentity* identity), NewService<Assets>(IdentityOf(identity)))
ENTRY(Assets*, new_Assets_2, (SharedIdentity* identity, AssetsConfiguration* configuration),
      ThrowIfNull(configuration), NewService<Assets>(IdentityOf(identity)))
DELETER(delete_Assets)
ENTRY(void, Assets_director_connect, (Service* self, Fn a, Fn b, Fn c, Fn d, Fn e, Fn f),
      Connect(self, {a, b, c, d, e, f}))
ENTRY(char*, Assets_Get, (Assets*, Chars name), NewText(Assets::PathOf(Text(name))))
ENTRY(char*, Assets_GetChecksum, (Assets*, Chars name), NewText(Assets::ChecksumOf(Text(name))))
ENTRY(void, Assets_Load_0, (Assets* self, Texts* names, Context ok, Context failed, Context progress),
      At(self).Load(At(names), ok, failed, progress))
ENTRY(void, Assets_Load_1, (Assets* self, Texts* names, Context ok, Context failed),
      At(self).Load(At(names), ok, failed, 0))
ENTRY(void, Assets_Load_2, (Assets* self, Texts* names, Int, Context ok, Context failed, Context progress),
      At(self).Load(At(names), ok, failed, progress))
ENTRY(void, Assets_Load_3, (Assets* self, Texts* names, Int, Context ok, Context failed),
      At(self).Load(At(names), ok, failed, 0))
ENTRY(void, Assets_LoadMetadata_0, (Assets* self, Texts* names, Context ok, Context failed),
      At(self).LoadMetadata(At(names), ok, failed))
ENTRY(void, Assets_LoadMetadata_1, (Assets* self, Context ok, Context failed),
      At(self).LoadMetadata(Assets::GetOfferedNames(), ok, failed))
ENTRY(void, Assets_RemoveObsoleteAssets_0, (Assets* self, Context ok, Context failed),
      At(self).RemoveObsolete(ok, failed))
ENTRY(void, Assets_RemoveObsoleteAssets_1, (Assets* self, Context ok), At(self).RemoveObsolete(ok, 0))
ENTRY(void, Assets_RemoveObsoleteAssets_2, (Assets* self), At(self).RemoveObsolete(0, 0))
// clang-format on

}  // namespace localcloud
