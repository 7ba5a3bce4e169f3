#include "client/sdk/platform/members/KIVOMyProfile.hpp"

#include "client/foundation/SceneSingleton.hpp"
#include "client/foundation/assets/WebPicture.hpp"
#include "client/sdk/platform/bridge/KIVOLog.hpp"
#include "engine/flow/Routine.hpp"

namespace talvora {
namespace {

// Downloads outlive the profile that asked for them.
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

void KIVOMyProfile::LoadMyProfile(kivo::Answer<KIVOMyProfile>::Callback callback) {
  MyProfileFunction::LoadMyProfile(std::move(callback));
}

void KIVOMyProfile::LoadMyProfileImage(std::function<void(const KIVOResult&, TexturePtr)> callback) const {
  KIVOLog::Info("Load own profile image");
  ProfileImageLoader& loader = ProfileImageLoader::Instance();
  start(loader, loader.RequestProfileImage(GetProfileImageURL(false), std::move(callback)));
}

void KIVOMyProfile::ReportNickname(const std::string& nickname, OnReport callback) const {
  KIVOLog::Info("Report nickname");
  MyProfileFunction::ReportNickname(Index(), nickname, std::move(callback));
}

void KIVOMyProfile::ReportTodayWords(const std::string& todayWords, OnReport callback) const {
  KIVOLog::Info("Report today words");
  MyProfileFunction::ReportTodayWords(Index(), todayWords, std::move(callback));
}

void KIVOMyProfile::ReportBirthDate(std::int32_t year, std::int32_t month, std::int32_t day, OnReport callback) const {
  KIVOLog::Info("Report birth date");
  MyProfileFunction::ReportBirthDate(Index(), year, month, day, std::move(callback));
}

void KIVOMyProfile::ReportGender(KIVOGender gender, OnReport callback) const {
  KIVOLog::Info("Report gender");
  MyProfileFunction::ReportGender(Index(), gender, std::move(callback));
}

void KIVOMyProfile::UploadProfileImage(OnReport callback) const {
  KIVOLog::Info("Upload profile image");
  MyProfileFunction::UploadProfileImage(Index(), std::move(callback));
}

void KIVOMyProfile::DeleteProfileImage(OnReport callback) const {
  MyProfileFunction::DeleteProfileImage(Index(), std::move(callback));
}

void KIVOMyProfile::ConfirmToExposeOnline(bool confirm, OnReport callback) const {
  MyProfileFunction::ConfirmToExposeOnline(Index(), confirm, std::move(callback));
}

void KIVOMyProfile::ConfirmToExposeAge(bool confirm, OnReport callback) const {
  MyProfileFunction::ConfirmToExposeAge(Index(), confirm, std::move(callback));
}

void KIVOMyProfile::ConfirmToExposeGender(bool confirm, OnReport callback) const {
  MyProfileFunction::ConfirmToExposeGender(Index(), confirm, std::move(callback));
}

void KIVOMyProfile::ConfirmToUseAddressbook(bool confirm, OnReport callback) const {
  MyProfileFunction::ConfirmToUseAddressbook(Index(), confirm, std::move(callback));
}

void KIVOMyProfile::RequestCertificationNo(const std::string& phoneNo, OnReport callback) const {
  MyProfileFunction::RequestCertificationNo(Index(), phoneNo, std::move(callback));
}

void KIVOMyProfile::ReportPhoneNo(std::int32_t certificationNo, OnReport callback) const {
  MyProfileFunction::ReportPhoneNo(Index(), certificationNo, std::move(callback));
}

void KIVOMyProfile::ReportGameUserData(const std::string& gameUserData, OnReport callback) const {
  MyProfileFunction::ReportGameUserData(Index(), gameUserData, std::move(callback));
}

}  // namespace talvora
