#include "client/sdk/platform/members/KIVOProfile.hpp"

#include "client/sdk/platform/bridge/KIVOLog.hpp"

namespace talvora {

void KIVOProfile::LoadProfiles(const kivo::MemberNos& memberNos,
                               kivo::Answer<std::vector<KIVOProfile>>::Callback callback) {
  KIVOLog::Info("Load profiles");
  ProfileFunction::LoadProfiles(memberNos, std::move(callback));
}

void KIVOProfile::RequestProfileImageUrls(const kivo::MemberNos& memberNos, bool isThumbnail,
                                          kivo::Answer<kivo::Texts>::Callback callback) {
  ProfileFunction::RequestProfileImageUrls(memberNos, isThumbnail, std::move(callback));
}

void KIVOProfile::QueryCurrentGameNos(const kivo::MemberNos& memberNos,
                                      kivo::Answer<std::map<std::int64_t, std::int32_t>>::Callback callback) {
  ProfileFunction::QueryCurrentGameNos(memberNos, std::move(callback));
}

std::string KIVOProfile::GetProfileImageURL(std::int64_t memberNo, bool isThumbnail) {
  return ProfileFunction::GetProfileImageURL(memberNo, isThumbnail);
}

KIVODetailedProfile KIVOProfile::GetDetailedProfile() const {
  const std::int32_t index = *this ? ProfileFunction::GetDetailedProfile(Index()) : -1;
  return index < 0 ? KIVODetailedProfile() : KIVODetailedProfile(RecordIndex{index});
}

void KIVOProfile::LoadDetailedProfile(kivo::Answer<KIVODetailedProfile>::Callback callback) const {
  KIVOLog::Info("Load detail profile");
  ProfileFunction::LoadDetailedProfile(Index(), std::move(callback));
}

}  // namespace talvora
