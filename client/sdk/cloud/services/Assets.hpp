/*
 * Downloads files by name, reads their metadata and removes obsolete ones. Load, LoadMetadata and
 * RemoveObsoleteAssets report through callbacks, while Get and GetChecksum return their answer for
 * a single name. Loading files and loading metadata share one error callback type; removal has its
 * own. The backend for segments, and whether downloads can resume, are chosen when the service is
 * constructed.
 */
#pragma once

#include "client/sdk/cloud/binding/Service.hpp"
#include "client/sdk/cloud/identity/IdentitySessionBase.hpp"

namespace talvora::Zumbra {

// Downloads files from the cloud by name.
class Assets : public Service<Assets, "Assets"> {
 public:
  // The codes are negative and not consecutive, and 0 is neither of them.
  enum class ErrorCode { ErrorAssetNotFound = -1, ErrorOther = -100 };
  enum class SegmentBackend { SegmentBackendSegmentation, SegmentBackendSecondary, SegmentBackendProfiler };

  // Describes one file. Copies are deep: each copy has a native record of its own.
  class Info : public Proxy<"Assets_Info"> {
   public:
    // The same name as the NativeMap alias after the Assets class, so rename them together.
    static constexpr Name MapName = "AssetsInfoDict";
    using Proxy::Proxy;
    Info() : Proxy(New<"new_Assets_Info">()) {}
    // Creates a fresh native record, then copies the four fields one by one, so a change to the
    // copy leaves the original alone. A field added below must be added here too, or copies will
    // lose it.
    Info(const Info& other) : Info() {
      SetName(other.GetName());
      SetHash(other.GetHash());
      SetCdnUrl(other.GetCdnUrl());
      SetSize(other.GetSize());
    }
    // The copy constructor above stops the compiler from supplying these moves, so they are
    // requested by name. Declaring them in turn removes copy assignment: one named Info can't be
    // assigned to another without an explicit copy or move.
    Info(Info&&) = default;
    Info& operator=(Info&&) = default;

    // Each line yields a getter and a setter, here GetName and SetName, which the copy constructor
    // relies on.
    ZUMBRA_FIELD(Text, Name)
    ZUMBRA_FIELD(Text, Hash)
    ZUMBRA_FIELD(Text, CdnUrl)
    ZUMBRA_FIELD(std::int64_t, Size)
    Text ToString() const { return Call<"Assets_Info_ToString", Text>(); }
    // Address and size don't count. Two records with the same name and hash are equal even if one
    // has size 100 and the other 200.
    bool operator==(const Info& other) const { return GetName() == other.GetName() && GetHash() == other.GetHash(); }
  };

  // Carries the options that the third Assets constructor accepts. The numbers in the native names
  // follow the order of declaration, not the count of arguments.
  class AssetsConfiguration : public Proxy<"Assets_AssetsConfiguration"> {
   public:
    using Proxy::Proxy;
    AssetsConfiguration() : Proxy(New<"new_Assets_AssetsConfiguration_0">()) {}
    AssetsConfiguration(SegmentBackend segmentBackend, bool enableResume)
        : Proxy(New<"new_Assets_AssetsConfiguration_1">(), segmentBackend, enableResume) {}
    // Leaves the resume option to the native side. Set EnableResume afterwards if the choice
    // matters.
    explicit AssetsConfiguration(SegmentBackend segmentBackend)
        : Proxy(New<"new_Assets_AssetsConfiguration_2">(), segmentBackend) {}

    ZUMBRA_FIELD(SegmentBackend, SegmentBackend)
    ZUMBRA_FIELD(bool, EnableResume)
  };

  using RemoveObsoleteAssetsFailedCallback =
      Handler<"Assets.RemoveObsoleteAssetsFailedCallback", void(ErrorCode, const Text& message)>;
  using ProgressCallback =
      Handler<"Assets.ProgressCallback",
              void(TextMap downloaded, Texts loading, double totalToDownload, double nowDownloaded), Lifetime::Repeats>;
  using LoadMetadataSuccessCallback = Handler<"Assets.LoadMetadataSuccessCallback", void(std::map<Text, Info>)>;
  using SuccessCallback = Handler<"Assets.SuccessCallback", void(TextMap assets)>;
  using ErrorCallback =
      Handler<"Assets.ErrorCallback", void(Texts assetList, Texts assetsMissing, ErrorCode, const Text& message)>;
  using RemoveObsoleteAssetsCompleteCallback =
      Handler<"Assets.RemoveObsoleteAssetsCompleteCallback", void(Texts removedFiles)>;
  using Slots = Director<RemoveObsoleteAssetsFailedCallback, ProgressCallback, LoadMetadataSuccessCallback,
                         SuccessCallback, ErrorCallback, RemoveObsoleteAssetsCompleteCallback>;

  using Service::Service;
  Assets(const IdentitySessionBase& identity, SegmentBackend segmentBackend)
      : Service(New<Rethrows("new_Assets_0")>(), identity.SharedPtr(), segmentBackend) {}
  explicit Assets(const IdentitySessionBase& identity)
      : Service(New<Rethrows("new_Assets_1")>(), identity.SharedPtr()) {}
  // The way to choose the resume option, which the other two constructors can't pass.
  Assets(const IdentitySessionBase& identity, const AssetsConfiguration& configuration)
      : Service(New<Rethrows("new_Assets_2")>(), identity.SharedPtr(), configuration) {}

  // Has no error callback, so unlike Load it can't report an ErrorCode.
  Text Get(const Text& assetName) const { return Call<Rethrows("Assets_Get"), Text>(assetName); }
  Text GetChecksum(const Text& assetName) const { return Call<Rethrows("Assets_GetChecksum"), Text>(assetName); }

  // The progress callback is the only one here marked Repeats. It gets the total first and the
  // amount so far second: with 200 and 50, a quarter is done. Check for a total of 0 before
  // dividing.
  void Load(const Texts& assetList, const SuccessCallback& onSuccess, const ErrorCallback& onError,
            const ProgressCallback& onProgress) {
    Start<Rethrows("Assets_Load_0")>(assetList, onSuccess, onError, onProgress);
  }
  void Load(const Texts& assetList, const SuccessCallback& onSuccess, const ErrorCallback& onError) {
    Start<Rethrows("Assets_Load_1")>(assetList, onSuccess, onError);
  }
  // The timeout is in milliseconds, so 5000 means five seconds. It stands before the callbacks,
  // right after the list.
  void Load(const Texts& assetList, int timeoutMs, const SuccessCallback& onSuccess, const ErrorCallback& onError,
            const ProgressCallback& onProgress) {
    Start<Rethrows("Assets_Load_2")>(assetList, timeoutMs, onSuccess, onError, onProgress);
  }
  void Load(const Texts& assetList, int timeoutMs, const SuccessCallback& onSuccess, const ErrorCallback& onError) {
    Start<Rethrows("Assets_Load_3")>(assetList, timeoutMs, onSuccess, onError);
  }

  void LoadMetadata(const Texts& assetList, const LoadMetadataSuccessCallback& onSuccess,
                    const ErrorCallback& onError) {
    Start<Rethrows("Assets_LoadMetadata_0")>(assetList, onSuccess, onError);
  }
  // Takes no list, so which assets are covered is up to the native function.
  void LoadMetadata(const LoadMetadataSuccessCallback& onSuccess, const ErrorCallback& onError) {
    Start<"Assets_LoadMetadata_1">(onSuccess, onError);
  }

  void RemoveObsoleteAssets(const RemoveObsoleteAssetsCompleteCallback& onComplete,
                            const RemoveObsoleteAssetsFailedCallback& onError) {
    Start<"Assets_RemoveObsoleteAssets_0">(onComplete, onError);
  }
  // Without an error callback a failure goes unreported. Use the form above if the caller must
  // know.
  void RemoveObsoleteAssets(const RemoveObsoleteAssetsCompleteCallback& onComplete) {
    Start<"Assets_RemoveObsoleteAssets_1">(onComplete);
  }
  // Uses Call instead of Start, as there is no handler to pass. The caller hears neither of
  // success nor of failure.
  void RemoveObsoleteAssets() { Call<"Assets_RemoveObsoleteAssets_2">(); }
};

using AssetsInfoDict = NativeMap<Text, Assets::Info>;

}  // namespace talvora::Zumbra
