#include "client/sdk/platform/KIVOMyProfile.hpp"

#include "client/sdk/platform/KivoNativeBridge.hpp"

namespace talvora {

void KIVOMyProfile::LoadMyProfile(std::function<void(const KIVOResult&, const KIVOMyProfile*)> callback) {
  const std::function answer = [callback = std::move(callback)](const KIVOResult& result, std::int32_t index) {
    if (!result.IsSuccess()) return callback(result, nullptr);
    const KIVOMyProfile profile(index);
    callback(result, &profile);
  };
  KivoNativeBridge::Instance().ProfileCall(ProfileFunction::LoadMyProfile, answer);
}

KIVOMyProfile::~KIVOMyProfile() { KivoNativeBridge::Instance().ReleaseObject(index_); }

std::int64_t KIVOMyProfile::GetMemberNo() const {
  return KivoNativeBridge::Instance().ProfileGet<std::int64_t>(ProfileQuery::MemberNo, index_);
}

std::string KIVOMyProfile::GetProfileImageURL(bool isThumbnail) const {
  return KivoNativeBridge::Instance().ProfileGet<std::string>(ProfileQuery::ImageUrl, index_, isThumbnail);
}

}  // namespace talvora
