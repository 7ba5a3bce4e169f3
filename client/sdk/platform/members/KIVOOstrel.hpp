#pragma once

#include "client/sdk/platform/bridge/PlatformFunctions.hpp"

// The platform's friends ("mates"), friend requests ("proposals"), blocked members and followers. A successful call may
// still have failed for some members, so check each KIVOOstrelRelationResult.
namespace talvora::KIVOOstrel {
using kivo::Answer, kivo::Function, kivo::MemberNos, kivo::Module;

enum class ProposedType : std::int32_t { FromMe, ToMe };
enum class FollowingType : std::int32_t { Follower, Followee, MutualFollow };
enum class SocialPointType : std::int32_t { Add, Update };
enum class RelationCode : std::int32_t { Mate, MateProposed, MateProposalBlock, MateBlock, None };
enum class RelationResultType : std::int32_t {
  Success,
  SystemError,
  AlreadyAccepted,
  AlreadyRequested,
  AlreadyBlocked,
  AlreadyMate,
  NoMate
};

struct KIVOOstrelRelationResult {
  std::int64_t MemberNo = 0, OpponentMemberNo = 0;
  RelationResultType Result{};
  KIVO_FIELDS(MemberNo, OpponentMemberNo, Result)
};

struct KIVOOstrelRelationInfo {
  std::string GroudId;
  std::int64_t MemberNo = 0, OpponentMemberNo = 0;
  RelationCode Code{};
  std::int64_t SocialPoint = 0;
  std::string ExtraData, RegDate;
  KIVO_FIELDS(GroudId, MemberNo, OpponentMemberNo, Code, SocialPoint, ExtraData, RegDate)
};

using Outcomes = Answer<std::vector<KIVOOstrelRelationResult>>;
using Relations = Answer<std::vector<KIVOOstrelRelationInfo>>;

inline constexpr Function<Outcomes(MemberNos)> ProposeMates{
    {Module::Ostrel, 0}, {"onMatesPropose", "KIVOOstrelRelationResultCB", "Propose mates success", "propose mates"}};
inline constexpr Function<Outcomes(MemberNos)> AcceptMates{
    {Module::Ostrel, 1}, {"onMatesAccept", "KIVOOstrelRelationResultCB", "Accept mates success", "accept mates"}};
inline constexpr Function<Outcomes(MemberNos)> RejectMates{
    {Module::Ostrel, 2}, {"onMatesReject", "KIVOOstrelRelationResultCB", "Reject mates success", "reject mates"}};
inline constexpr Function<Outcomes(MemberNos)> DismissMates{
    {Module::Ostrel, 3}, {"onMatesDismiss", "KIVOOstrelRelationResultCB", "Dismiss mates success", "dismiss mates"}};
inline constexpr Function<Outcomes(MemberNos)> DeleteMatesProposal{
    {Module::Ostrel, 4},
    {"onMatesProposalDelete", "KIVOOstrelRelationResultCB", "Delete mates proposal success", "delete mates proposal"}};
inline constexpr Function<Outcomes(MemberNos)> BlockMates{
    {Module::Ostrel, 5}, {"onMatesBlock", "KIVOOstrelRelationResultCB", "Block mates success", "block mates"}};
inline constexpr Function<Answer<std::int64_t>(ProposedType)> QueryProposedMatesCount{
    {Module::Ostrel, 6},
    {"onProposedMatesCountLoad", "KIVOOstrelMatesCountCB",
     "Query proposed mates count success\nProposed mates count : {0}", "query proposed mates count"}};
inline constexpr Function<Answer<MemberNos>(ProposedType, std::int64_t index, std::int64_t count)> QueryProposedMates{
    {Module::Ostrel, 7},
    {"onProposedMatesLoad", "KIVOOstrelMatesCB", "Query proposed mates success\nMember no count : {0}",
     "query proposed mates"}};
inline constexpr Function<Answer<std::int64_t>()> QueryOstrelMatesCount{
    {Module::Ostrel, 8},
    {"onOstrelMatesCountLoad", "KIVOOstrelMatesCountCB", "Query ostrel mates count success\nOstrel mates count : {0}",
     "query ostrel mates count"}};
inline constexpr Function<Answer<MemberNos>(std::int64_t index, std::int64_t count)> QueryOstrelMates{
    {Module::Ostrel, 9},
    {"onOstrelMatesLoad", "KIVOOstrelMatesCB", "Query ostrel mates success\nMember no count : {0}",
     "query ostrel mates"}};
inline constexpr Function<Answer<std::int64_t>()> QueryOstrelBlockingMembersCount{
    {Module::Ostrel, 10},
    {"onOstrelBlockingMembersCountLoad", "KIVOOstrelMatesCountCB",
     "Query ostrel blocking members count success\nOstrel blocking members count : {0}",
     "query ostrel blocking members count"}};
inline constexpr Function<Answer<MemberNos>(std::int64_t index, std::int64_t count)> QueryOstrelBlockingMembers{
    {Module::Ostrel, 11},
    {"onOstrelBlockingMembersLoad", "KIVOOstrelMatesCB", "Query ostrel blocking members success\nMember no count : {0}",
     "query ostrel blocking members"}};
inline constexpr Function<Relations(MemberNos)> QueryRelations{
    {Module::Ostrel, 12},
    {"onOstrelRelationsLoad", "KIVOOstrelRelationsCB", "Query relations success\nRelation info count : {0}",
     "query relations"}};
inline constexpr Function<Answer<>(SocialPointType, std::int64_t memberNo, std::int64_t socialPoint)>
    RequestSetSocialPoint{{Module::Ostrel, 13},
                          {"onSocialPointSet", "KIVOOstrelCB", "Set social point success", "set social point"}};
inline constexpr Function<Answer<std::int64_t>(std::int64_t memberNo)> QuerySocialPoint{
    {Module::Ostrel, 14},
    {"onSocialPointLoad", "KIVOOstrelQuerySocialPointCB", "Query social point success", "query social point"}};
inline constexpr Function<Answer<>(std::int64_t memberNo, std::string extraData)> RequestSetExtraData{
    {Module::Ostrel, 15}, {"onOstrelExtraDataSet", "KIVOOstrelCB", "Set extra data success", "set extra data"}};
inline constexpr Function<Answer<std::string>(std::int64_t memberNo)> QueryExtraData{
    {Module::Ostrel, 16},
    {"onOstrelExtraDataLoad", "KIVOOstrelQueryExtraDataCB", "Query extra data success", "query extra data"}};
inline constexpr Function<Relations(MemberNos)> QueryRelationsAll{
    {Module::Ostrel, 17},
    {"onOstrelRelationsAllLoad", "KIVOOstrelRelationsCB", "Query relation all success\nRelation info count : {0}",
     "query relation all"}};
inline constexpr Function<Outcomes(MemberNos)> RequestSetFollowers{
    {Module::Ostrel, 18},
    {"onOstrelFollowersSet", "KIVOOstrelRelationResultCB", "Set followers success", "set followers"}};
inline constexpr Function<Outcomes(MemberNos)> DismissFollowers{
    {Module::Ostrel, 19},
    {"onOstrelFollowersDismiss", "KIVOOstrelRelationResultCB", "Dismiss followers success", "dismiss followers"}};
inline constexpr Function<Answer<std::int64_t>(FollowingType)> QueryFollowingCount{
    {Module::Ostrel, 20},
    {"onOstrelFollowingCountLoad", "KIVOOstrelMatesCountCB", "Query following count success\nFollowing count : {0}",
     "query following count"}};
inline constexpr Function<Answer<MemberNos>(FollowingType, std::int64_t index, std::int64_t count)> QueryFollowingList{
    {Module::Ostrel, 21},
    {"onOstrelFollowingListLoad", "KIVOOstrelMatesCB", "Query following list success\nMember no count : {0}",
     "query following list"}};
inline constexpr Function<Answer<std::int64_t>()> QueryMatesLimitCount{
    {Module::Ostrel, 22},
    {"onMatesLimitCountLoad", "KIVOOstrelMatesCountCB", "Query mates limit count success\nMates limit count : {0}",
     "query mates limit count"}};
inline constexpr Function<Outcomes(MemberNos)> BlockProposalMates{
    {Module::Ostrel, 23},
    {"onProposalMatesBlock", "KIVOOstrelRelationResultCB", "Block proposal mates success", "block proposal mates"}};
inline constexpr Function<Outcomes(MemberNos)> CancelBlockMates{
    {Module::Ostrel, 24},
    {"onBlockMatesCancel", "KIVOOstrelRelationResultCB", "Cancel block mates success", "cancel block mates"}};
inline constexpr Function<Answer<>(MemberNos)> RequestAutoAddMates{
    {Module::Ostrel, 25}, {"onAutoAddMates", "KIVOOstrelCB", "Auto add mates success", "add mates automatically"}};

}  // namespace talvora::KIVOOstrel
