#pragma once

#include "client/sdk/platform/bridge/PlatformRecord.hpp"

namespace talvora {

enum class KIVOGender : std::int32_t { Unknown, Male, Female };
enum class KIVORelationType : std::int32_t { None, Follow, Block };
enum class KIVOPunishmentType : std::int32_t { TodayWords, ProfileImage };

class KIVODetailedProfile : public PlatformRecord {
 public:
  using PlatformRecord::PlatformRecord;

  bool IsAdmin() const { return Get<bool>({Class, "isAdmin"}); }
  bool IsNicknameChanged() const { return Get<bool>({Class, "isNicknameChanged"}); }
  std::int32_t GetAge() const { return Get<std::int32_t>({Class, "getAge"}); }
  KIVOGender GetGender() const { return Get<KIVOGender>({Class, "getGender"}); }
  std::string GetTodayWords() const { return Get<std::string>({Class, "getTodayWords"}); }
  bool IsAgeExposed() const { return Get<bool>({Class, "isAgeExposed"}); }
  bool IsGenderExposed() const { return Get<bool>({Class, "isGenderExposed"}); }
  KIVORelationType GetRelationTypeFromMe() const { return Get<KIVORelationType>({Class, "getRelationTypeFromMe"}); }
  KIVORelationType GetRelationTypeToMe() const { return Get<KIVORelationType>({Class, "getRelationTypeToMe"}); }
  std::vector<std::int32_t> GetPlayedGameNoList() const {
    return Get<std::vector<std::int32_t>>({Class, "getPlayedGameNoList"});
  }
  std::string GetGameUserData() const { return Get<std::string>({Class, "getGameUserData"}); }
  // The platform tells of no punishments.
  std::int32_t GetPunishmentCount(KIVOPunishmentType) const { return 0; }
  DateTime GetPunishmentEndDate(KIVOPunishmentType) const { return NativePluginUtil::MinimumDate; }

 private:
  static constexpr std::string_view Class = "com.drevik.kivo.engine.KivoDetailedProfile";
};

// What everybody may know of a member.
class KIVOProfile : public PlatformRecord {
 public:
  using PlatformRecord::PlatformRecord;
  static constexpr std::string_view Class = "com.drevik.kivo.engine.KivoProfile";

  static void LoadProfiles(const kivo::MemberNos& memberNos, kivo::Answer<std::vector<KIVOProfile>>::Callback callback);
  static void RequestProfileImageUrls(const kivo::MemberNos& memberNos, bool isThumbnail,
                                      kivo::Answer<kivo::Texts>::Callback callback);
  // What those of them who are online play now.
  static void QueryCurrentGameNos(const kivo::MemberNos& memberNos,
                                  kivo::Answer<std::map<std::int64_t, std::int32_t>>::Callback callback);
  static std::string GetProfileImageURL(std::int64_t memberNo, bool isThumbnail);

  std::int64_t GetMemberNo() const { return Get<std::int64_t>({Class, "getMemberNo"}); }
  std::string GetNickname() const { return Get<std::string>({Class, "getNickname"}); }
  std::string GetProfileImageURL(bool isThumbnail) const {
    return Get<std::string>({Class, "getProfileImageURL"}, isThumbnail);
  }
  bool IsValid() const { return Get<bool>({Class, "isValid"}); }
  bool IsOnlineExposed() const { return Get<bool>({Class, "isOnlineExposed"}); }
  DateTime GetLastLoginDate() const { return Get<DateTime>({Class, "getLastLoginDate"}); }
  std::int32_t GetRecentPlayedGameNo() const { return Get<std::int32_t>({Class, "getRecentPlayedGameNo"}); }
  KIVODetailedProfile GetDetailedProfile() const;  // none until it was loaded
  void LoadDetailedProfile(kivo::Answer<KIVODetailedProfile>::Callback callback) const;
};

// What KIVOProfile sends.
namespace ProfileFunction {
using kivo::Answer, kivo::Function, kivo::MemberNos, kivo::Query, kivo::Texts;

inline constexpr Function<Answer<std::vector<KIVOProfile>>(MemberNos)> LoadProfiles{
    {KIVOProfile::Class, "kivoLoadProfiles"},
    {"onProfilesLoad", "KIVOLoadProfilesCB", "Load profile success\nProfile count : {0}", "load profile"}};
inline constexpr Function<Answer<Texts>(MemberNos, bool isThumbnail)> RequestProfileImageUrls{
    {KIVOProfile::Class, "kivoLoadProfileImageUrls"},
    {"onProfileImageUrlsLoad", "KIVORequestProileImageUrlsCB", "Load profile img URL success\nURL count : {0}",
     "load profile img URL"}};
inline constexpr Function<Answer<std::map<std::int64_t, std::int32_t>>(MemberNos)> QueryCurrentGameNos{
    {KIVOProfile::Class, "kivoLoadCurrentGameNos"},
    {"onCurrentGameNosLoad", "KIVOQueryCurrentGameNosCB", "Load current game nos success\nCurrent game no count : {0}",
     "load current game nos"}};
inline constexpr Function<Answer<KIVODetailedProfile>(RecordIndex)> LoadDetailedProfile{
    {KIVOProfile::Class, "loadDetailedProfile"},
    {"onDetailedProfileLoad", "KIVOLoadDetailedProfileCB", "Load detail profile success", "load detail profile"}};
inline constexpr Query<std::string(std::int64_t memberNo, bool isThumbnail)> GetProfileImageURL{
    {KIVOProfile::Class, "kivoGetProfileImageUrl2"}};
inline constexpr Query<std::int32_t(RecordIndex)> GetDetailedProfile{{KIVOProfile::Class, "getDetailedProfile"}};

}  // namespace ProfileFunction

}  // namespace talvora
