#pragma once

#include "client/sdk/platform/bridge/PlatformObject.hpp"

namespace talvora {

enum class KIVOGender : std::int32_t { Unknown, Male, Female };
enum class KIVORelationType : std::int32_t { None, Follow, Block };
enum class KIVOPunishmentType : std::int32_t { TodayWords, ProfileImage };

class KIVODetailedProfile : public PlatformObject {
 public:
  using PlatformObject::PlatformObject;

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
  // The platform doesn't report punishments.
  std::int32_t GetPunishmentCount(KIVOPunishmentType) const { return 0; }
  DateTime GetPunishmentEndDate(KIVOPunishmentType) const { return NativePluginUtil::MinimumDate; }

 private:
  static constexpr std::string_view Class = "com.drevik.kivo.engine.KivoDetailedProfile";
};

// A member's public profile.
class KIVOProfile : public PlatformObject {
  static constexpr std::string_view Class = "com.drevik.kivo.engine.KivoProfile";

 public:
  using PlatformObject::PlatformObject;

  static constexpr kivo::Function<kivo::Answer<std::vector<KIVOProfile>>(kivo::MemberNos)> LoadProfiles{
      {Class, "kivoLoadProfiles"},
      {"onProfilesLoad", "KIVOLoadProfilesCB", "Load profile success\nProfile count : {0}", "load profile"},
      "Load profiles"};
  static constexpr kivo::Function<kivo::Answer<kivo::Texts>(kivo::MemberNos, bool isThumbnail)> RequestProfileImageUrls{
      {Class, "kivoLoadProfileImageUrls"},
      {"onProfileImageUrlsLoad", "KIVORequestProileImageUrlsCB", "Load profile img URL success\nURL count : {0}",
       "load profile img URL"}};
  // Returns the games that online members are playing, by member number.
  static constexpr kivo::Function<kivo::Answer<std::map<std::int64_t, std::int32_t>>(kivo::MemberNos)>
      QueryCurrentGameNos{{Class, "kivoLoadCurrentGameNos"},
                          {"onCurrentGameNosLoad", "KIVOQueryCurrentGameNosCB",
                           "Load current game nos success\nCurrent game no count : {0}", "load current game nos"}};
  static constexpr kivo::Query<std::string(std::int64_t memberNo, bool isThumbnail)> ImageUrlOf{
      {Class, "kivoGetProfileImageUrl2"}};
  static std::string GetProfileImageURL(std::int64_t memberNo, bool isThumbnail) {
    return ImageUrlOf(memberNo, isThumbnail);
  }

  std::int64_t GetMemberNo() const { return Get<std::int64_t>({Class, "getMemberNo"}); }
  std::string GetNickname() const { return Get<std::string>({Class, "getNickname"}); }
  std::string GetProfileImageURL(bool isThumbnail) const {
    return Get<std::string>({Class, "getProfileImageURL"}, isThumbnail);
  }
  bool IsValid() const { return Get<bool>({Class, "isValid"}); }
  bool IsOnlineExposed() const { return Get<bool>({Class, "isOnlineExposed"}); }
  DateTime GetLastLoginDate() const { return Get<DateTime>({Class, "getLastLoginDate"}); }
  std::int32_t GetRecentPlayedGameNo() const { return Get<std::int32_t>({Class, "getRecentPlayedGameNo"}); }
  // Null until LoadDetailedProfile succeeds.
  KIVODetailedProfile GetDetailedProfile() const { return Get<KIVODetailedProfile>({Class, "getDetailedProfile"}); }
  static constexpr kivo::Function<kivo::Answer<KIVODetailedProfile>(ObjectIndex)> LoadDetailedProfile{
      {Class, "loadDetailedProfile"},
      {"onDetailedProfileLoad", "KIVOLoadDetailedProfileCB", "Load detail profile success", "load detail profile"},
      "Load detail profile"};
};

}  // namespace talvora
