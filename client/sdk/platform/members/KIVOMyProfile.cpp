#include "client/sdk/platform/members/KIVOMyProfile.hpp"

#include "client/foundation/SceneSingleton.hpp"
#include "client/foundation/assets/WebPicture.hpp"
#include "client/sdk/platform/bridge/KIVOLog.hpp"
#include "engine/flow/Routine.hpp"

namespace talvora {
namespace {

// Downloads the player's picture. A separate object, because the download may finish after the profile is destroyed.
class ProfileImageLoader : public SceneSingleton<ProfileImageLoader> {
 public:
  Routine RequestProfileImage(std::string url, std::function<void(const KIVOResult&, TexturePtr)> callback) {
    const std::shared_ptr<HttpCall> call = WebPicture::Request(url);
    co_await *call;
    const HttpResponse& response = call->response();
    const TexturePtr texture = response.successful() ? WebPicture::Decode(response.body) : nullptr;
    const std::string error = response.error.empty() ? "no picture" : response.error;
    if (callback)
      callback(texture ? KIVOResult() : KIVOResult(-1, "Failed to response profile image", -1, error), texture);
  }
};

}  // namespace

void KIVOMyProfile::LoadMyProfileImage(std::function<void(const KIVOResult&, TexturePtr)> callback) const {
  KIVOLog::Info("Load own profile image");
  ProfileImageLoader& loader = ProfileImageLoader::Instance();
  start(loader, loader.RequestProfileImage(GetProfileImageURL(false), std::move(callback)));
}

}  // namespace talvora
