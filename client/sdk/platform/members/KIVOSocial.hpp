#pragma once

#include "client/sdk/platform/bridge/PlatformObject.hpp"

namespace talvora {

// A friend of the player at an identity provider such as Facebook.
class SocialFriendProfile : public PlatformObject {
 public:
  using PlatformObject::PlatformObject;

  std::string GetSocialId() const { return Get<std::string>({PlatformModule::Social, 0}); }
  std::string GetSocialNickname() const { return Get<std::string>({PlatformModule::Social, 1}); }
  std::string GetSocialPhotoUrl() const { return Get<std::string>({PlatformModule::Social, 2}); }
};

// The platform's social graph. To load a page, pass the index of its first entry and the number of entries.
namespace KIVOSocial {
using kivo::Answer, kivo::Function, kivo::MemberNos, kivo::Module, kivo::Texts;

enum class GlobalIdp : std::int32_t { Facebook, GooglePlus, AppleGameCenter };

// Convert between ids at identity providers and member numbers. Unknown ids are left out.
inline constexpr Function<Answer<std::map<std::string, std::int64_t>>(Texts idpIds)> QueryKIVOMemberNos{
    {Module::Social, 0}, {"onKIVOMemberNosLoad", "KIVOQueryKIVOMemberNosCB"}};
inline constexpr Function<Answer<std::map<std::int64_t, std::string>>(MemberNos)> QueryIdpIds{
    {Module::Social, 1}, {"onIdpIdsLoad", "KIVOQueryIdpIdsCB"}};
inline constexpr Function<Answer<std::vector<SocialFriendProfile>>(GlobalIdp, std::int32_t index, std::int32_t count)>
    LoadFriends{{Module::Social, 2},
                {"onIdpFriendsLoad", "KIVOLoadFriendsCB", "Load friends success\nFriends count : {0}", "load friends"}};

inline constexpr Function<Answer<MemberNos>(MemberNos)> FollowMembers{{Module::OlderSocial, 0},
                                                                      {"onMembersFollow", "KIVOFollowMembersCB"}};
inline constexpr Function<Answer<MemberNos>(MemberNos)> BlockMembers{{Module::OlderSocial, 1},
                                                                     {"onMembersBlock", "KIVOBlockMembersCB"}};
inline constexpr Function<Answer<>(MemberNos)> UnfollowMembers{{Module::OlderSocial, 2},
                                                               {"onMembersUnfollow", "KIVOUnfollowMembersCB"}};
inline constexpr Function<Answer<>(MemberNos)> UnblockMembers{{Module::OlderSocial, 3},
                                                              {"onMembersUnblock", "KIVOUnblockMembersCB"}};
inline constexpr Function<Answer<std::int32_t>()> QueryFollowingMemberCount{
    {Module::OlderSocial, 4}, {"onFollowingMemberCountLoad", "KIVOQueryFollowingMemberCountCB"}};
inline constexpr Function<Answer<std::int32_t>()> QueryBlockingMemberCount{
    {Module::OlderSocial, 5}, {"onBlockingMemberCountLoad", "KIVOQueryBlockingMemberCountCB"}};
inline constexpr Function<Answer<MemberNos>(std::int32_t index, std::int32_t count)> QueryFollowingMembers{
    {Module::OlderSocial, 6}, {"onFollowingMembersLoad", "KIVOQueryFollowingMembersCB"}};
inline constexpr Function<Answer<MemberNos>(std::int32_t index, std::int32_t count)> QueryBlockingMembers{
    {Module::OlderSocial, 7}, {"onBlockingMembersLoad", "KIVOQueryBlockingMembersCB"}};
inline constexpr Function<Answer<MemberNos>(std::int32_t index, std::int32_t count)> QueryFollowers{
    {Module::OlderSocial, 8}, {"onFollowersLoad", "KIVOQueryFollowersCB"}};
inline constexpr Function<Answer<MemberNos>(std::int32_t gameNo, std::int32_t index, std::int32_t count)>
    QueryMembersRecommended{{Module::OlderSocial, 9}, {"onRecommendedMembersLoad", "KIVOQueryMembersRecommendedCB"}};
inline constexpr Function<Answer<MemberNos>(std::string nickname, std::int32_t index, std::int32_t count)>
    QueryMembersWithNickname{{Module::OlderSocial, 10},
                             {"onMembersWithNicknameLoad", "KIVOQueryMembersWithNicknameCB"}};
inline constexpr Function<Answer<MemberNos>(std::int32_t gameNo, std::int32_t index, std::int32_t count)>
    QueryMembersPlayedGame{{Module::OlderSocial, 11}, {"onMembersPlayedGameLoad", "KIVOQueryMembersPlayedGameCB"}};
inline constexpr Function<Answer<MemberNos>(std::int32_t gameNo, std::int32_t index, std::int32_t count)>
    QueryFollowingMembersPlayedGame{{Module::OlderSocial, 12},
                                    {"onFollowingMembersPlayedGameLoad", "KIVOQueryFollowingMembersPlayedGameCB"}};
inline constexpr Function<Answer<>(std::string senderPhoneNo, std::string receiverPhoneNo, std::string receiverName)>
    SendRecommendingSMS{{Module::OlderSocial, 13}, {"onRecommendingSmsSend", "KIVOSendRecommendingSMSCB"}};
inline constexpr Function<Answer<>(std::string senderEmail, std::string receiverEmail)> SendRecommendingEmail{
    {Module::OlderSocial, 14}, {"onRecommendingEmailSend", "KIVOSendRecommendingEmailCB"}};

// The platform defines this answer, but no function that requests it. The two lists may differ in length.
inline constexpr Answer<MemberNos, Texts> onFollowingMemberIdsLoad{"onFollowingMemberIdsLoad",
                                                                   "KIVOQueryFollowingMemberIDsCB"};
using KIVOQueryMembersWithPhoneNoCB = Answer<std::map<std::string, std::int64_t>>::Callback;

}  // namespace KIVOSocial

}  // namespace talvora
