#pragma once

#include "client/sdk/platform/bridge/PlatformObject.hpp"
#include "client/sdk/platform/members/ScreenShotPost.hpp"

namespace talvora {

class KIVOFacebookProfile : public PlatformObject {
 public:
  using PlatformObject::PlatformObject;

  std::string GetFacebookId() const { return Get<std::string>({PlatformModule::Facebook, 0}); }
  std::int64_t GetMemberNo() const { return Get<std::int64_t>({PlatformModule::Facebook, 1}); }
  bool IsMyFriend() const { return Get<bool>({PlatformModule::Facebook, 2}); }
};

// OAuth credentials of the game and the player. Don't store or log them.
class KIVOOAuth20 : public PlatformObject {
 public:
  using PlatformObject::PlatformObject;

  std::string GetServiceProvider() const { return Get<std::string>({PlatformModule::Facebook, 4}); }
  std::string GetConsumerKey() const { return Get<std::string>({PlatformModule::Facebook, 5}); }
  std::string GetConsumerSecret() const { return Get<std::string>({PlatformModule::Facebook, 6}); }
  bool HasAccessToken() const { return Get<bool>({PlatformModule::Facebook, 7}); }
  std::string GetAccessToken() const { return Get<std::string>({PlatformModule::Facebook, 8}); }
};

// The platform's Facebook functions. The game signs in with FacebookSession instead.
namespace KIVOFacebook {
using kivo::Answer, kivo::AnswerFormat, kivo::Function, kivo::Module, kivo::Query, kivo::ResultDelegate,
    kivo::ScreenShotPost, kivo::Texts;

inline constexpr const char* ScreenShotFile = "facebookScreenShot.png";

inline constexpr Function<Answer<>(bool force)> Login{{Module::Facebook, 0},
                                                      {"onFBLogin", "KIVOFacebookLoginCB", "Login success", "login"}};
inline constexpr Function<Answer<>()> Logout{{Module::Facebook, 1},
                                             {"onFBLogout", "KIVOFacebookLogoutCB", "Logout success", "logout"}};
inline constexpr Function<Answer<>()> VerifyAuthentication{
    {Module::Facebook, 2},
    {"onFBAuthenticationVerify", "KIVOFacebookVerifyAuthenticationCB", "Verify authentication success",
     "verify authentication"}};
inline constexpr Function<Answer<>(bool doAuthentication, std::string message, std::string imageURL, std::string name,
                                   std::string link, std::string captionLink, std::string descriptionLink)>
    Feed{{Module::Facebook, 3}, {"onFBFeed", "KIVOFacebookFeedCB", "Feed success", "feed"}};
inline constexpr ScreenShotPost UploadScreenShot{
    ScreenShotFile,
    {{Module::Facebook, 4},
     {"onFBScreenShotUpload", "KIVOFacebookUploadScreenShotCB", "Upload screenshot success", "upload screenshot"}}};
inline constexpr Function<Answer<>(bool doAuthentication, std::string message, std::string imagePath)> UploadImage{
    {Module::Facebook, 5},
    {"onFBImagePathUpload", "KIVOFacebookUploadImageCB", "Upload image success", "upload image"}};
inline constexpr Function<Answer<>(bool doAuthentication, std::string message, std::string imageURL, std::string name,
                                   std::string link, std::string captionLink, std::string descriptionLink)>
    FeedByUI{{Module::Facebook, 6}, {"onFBFeedbyUi", "KIVOFacebookFeedByUICB", "Feed by UI success", "feed by UI"}};
inline constexpr ScreenShotPost UploadScreenShotByUI{ScreenShotFile,
                                                     {{Module::Facebook, 7},
                                                      {"onFBScreenShotbyUiUpload", "KIVOFacebookUploadScreenShotByUICB",
                                                       "Upload screenshot by UI success", "upload screenshot by UI"}}};
inline constexpr Function<Answer<>(bool doAuthentication, std::string message, std::string imagePath)> UploadImageByUI{
    {Module::Facebook, 8},
    {"onFBImagePathbyUiUpload", "KIVOFacebookUploadImageByUICB", "Upload image by UI success", "upload image by UI"}};
inline constexpr Function<Answer<std::string>(std::string idCode)> RequestUserName{
    {Module::Facebook, 9},
    {"onFBUserNameLoad", "KIVOFacebookRequestUserNameCB", "Request user name success\nUser name : {0}",
     "request user name"}};
void LogProfiles(const std::vector<KIVOFacebookProfile>& profiles);
inline constexpr Function<Answer<std::vector<KIVOFacebookProfile>>(Texts fbIds)> QueryKIVOMemberNos{
    {Module::Facebook, 10},
    {"onFBMemberNosLoad", "KIVOFacebookQueryKIVOMemberNosCB", "Query KIVO member no success", "query KIVO member no",
     AnswerFormat::Usual, LogProfiles}};
inline constexpr Function<Answer<>(Texts fbIds)> SendAppRequestTo{
    {Module::Facebook, 11},
    {"onFBAppRequestSend", "KIVOFacebookSendAppRequestCB", "Send AppRequest success", "send AppRequest"}};
// Ignores `message`, because the platform writes the text of the invitation itself.
inline void SendAppRequest(const Texts& fbIds, const std::string& /*message*/, ResultDelegate callback) {
  SendAppRequestTo(fbIds, std::move(callback));
}
inline constexpr Query<KIVOOAuth20()> GetOAuthInfo{{Module::Facebook, 3}};

}  // namespace KIVOFacebook

}  // namespace talvora
