/*
 * Declares the Twitter calls as constants that are used like functions. Each joins a signature to
 * a call number in Module::Twitter and to the handler name and kind of its answer. The two
 * screenshot posts wrap such a call in a ScreenShotPost, which saves the picture first and calls
 * the platform only if that worked. The numbers run from 0 to 11 without repeats; a changed number
 * would address a different platform function.
 */
#pragma once

#include "client/sdk/platform/members/ScreenShotPost.hpp"

// The platform's Twitter functions.
namespace talvora::KIVOTwitter {
using kivo::Answer, kivo::Function, kivo::Module, kivo::ScreenShotPost, kivo::Texts;

// Both screenshot posts save under this one name, so they share a single path in the data folder.
inline constexpr const char* ScreenShotFile = "twitterScreenShot.png";

inline constexpr Function<Answer<>(bool force)> Login{{Module::Twitter, 0}, {"onTwitterLogin", "KIVOTwitterLoginCB"}};
inline constexpr Function<Answer<>()> Logout{{Module::Twitter, 1}, {"onTwitterLogout", "KIVOTwitterLogoutCB"}};
inline constexpr Function<Answer<>()> VerifyAuthentication{
    {Module::Twitter, 2}, {"onTwitterAuthenticationVerify", "KIVOTwitterVerifyAuthenticationCB"}};
inline constexpr Function<Answer<>(bool doAuthentication, std::string message)> Feed{
    {Module::Twitter, 3}, {"onTwitterFeed", "KIVOTwitterFeedCB"}};
// The platform call gets no image path, unlike FeedImage, so the file name is an agreement with
// the platform and can't be changed on this side alone.
inline constexpr ScreenShotPost FeedScreenShot{
    ScreenShotFile, {{Module::Twitter, 4}, {"onTwitterScreenShotFeed", "KIVOTwitterFeedScreenShotCB"}}};
inline constexpr Function<Answer<>(bool doAuthentication, std::string message, std::string imagePath)> FeedImage{
    {Module::Twitter, 5}, {"onTwitterImagePathFeed", "KIVOTwitterFeedImageCB"}};
inline constexpr Function<Answer<>(bool doAuthentication, std::string message)> FeedByUI{
    {Module::Twitter, 6}, {"onTwitterFeedbyUi", "KIVOTwitterFeedByUICB"}};
inline constexpr ScreenShotPost FeedScreenShotByUI{
    ScreenShotFile, {{Module::Twitter, 7}, {"onTwitterScreenShotFeedbyUi", "KIVOTwitterFeedScreenShotByUICB"}}};
inline constexpr Function<Answer<>(bool doAuthentication, std::string message, std::string imagePath)> FeedImageByUI{
    {Module::Twitter, 8}, {"onTwitterImagePathFeedbyUi", "KIVOTwitterFeedImageByUICB"}};
inline constexpr Function<Answer<std::string>(std::string idCode)> RequestUserName{
    {Module::Twitter, 9}, {"onTwitterUserNameLoad", "KIVOTwitterRequestUserNameCB"}};
// Takes the id as text but answers with 64-bit numbers, the type that RequestFriendInfos expects.
inline constexpr Function<Answer<std::vector<std::int64_t>>(std::string idCode)> RequestFriendList{
    {Module::Twitter, 10}, {"onTwitterFriendListLoad", "KIVOTwitterRequestFriendListCB"}};
// Returns ids, names and picture URLs. The lists may differ in length.
inline constexpr Function<Answer<std::vector<std::int64_t>, Texts, Texts>(std::vector<std::int64_t> idCodes)>
    RequestFriendInfos{{Module::Twitter, 11}, {"onTwitterFriendInfosLoad", "KIVOTwitterRequestFriendInfosCB"}};

}  // namespace talvora::KIVOTwitter
