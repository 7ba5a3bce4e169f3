#pragma once

#include "client/sdk/platform/members/KIVOProfile.hpp"
#include "engine/visual/Texture.hpp"

namespace talvora {

// The player's own profile. The platform checks what is reported, and tells KIVOEventListener of each change.
class KIVOMyProfile : public KIVOProfile {
 public:
  using KIVOProfile::KIVOProfile;
  using OnReport = kivo::ResultDelegate;
  static constexpr std::string_view Class = "com.drevik.kivo.engine.KivoMyProfile";

  static void LoadMyProfile(kivo::Answer<KIVOMyProfile>::Callback callback);
  // From the web. After a failure there is no texture, and the result's domain tells why.
  void LoadMyProfileImage(std::function<void(const KIVOResult&, TexturePtr)> callback) const;

  bool UseAddressBook() const { return Get<bool>({Class, "useAddressBook"}); }
  std::string GetPeldorID() const { return Get<std::string>({Class, "getPeldorID"}); }
  std::string GetPhoneNo() const { return Get<std::string>({Class, "getPhoneNo"}); }

  void ReportNickname(const std::string& nickname, OnReport callback) const;
  void ReportTodayWords(const std::string& todayWords, OnReport callback) const;
  void ReportBirthDate(std::int32_t year, std::int32_t month, std::int32_t day, OnReport callback) const;
  void ReportGender(KIVOGender gender, OnReport callback) const;
  void UploadProfileImage(OnReport callback) const;
  void DeleteProfileImage(OnReport callback) const;
  void ConfirmToExposeOnline(bool confirm, OnReport callback) const;
  void ConfirmToExposeAge(bool confirm, OnReport callback) const;
  void ConfirmToExposeGender(bool confirm, OnReport callback) const;
  void ConfirmToUseAddressbook(bool confirm, OnReport callback) const;
  // A phone number takes two steps: the platform sends a number to it, and the player types that in.
  void RequestCertificationNo(const std::string& phoneNo, OnReport callback) const;
  void ReportPhoneNo(std::int32_t certificationNo, OnReport callback) const;
  void ReportGameUserData(const std::string& gameUserData, OnReport callback) const;
};

// What KIVOMyProfile sends.
namespace MyProfileFunction {
using kivo::Answer, kivo::Function;

inline constexpr Function<Answer<KIVOMyProfile>()> LoadMyProfile{
    {KIVOMyProfile::Class, "loadMyProfile"},
    {"onMyProfileLoad", "KIVOLoadMyProfileCB", "Load my profile success", "load my profile"}};
inline constexpr Function<Answer<>(RecordIndex, std::string nickname)> ReportNickname{
    {KIVOMyProfile::Class, "reportNickname"},
    {"onNicknameReport", "KIVOReportNicknameCB", "Report nickname success", "report nickname"}};
inline constexpr Function<Answer<>(RecordIndex, std::string todayWords)> ReportTodayWords{
    {KIVOMyProfile::Class, "reportTodayWords"},
    {"onTodayWordsReport", "KIVOReportTodayWordsCB", "Report today words success", "report today words"}};
inline constexpr Function<Answer<>(RecordIndex, std::int32_t year, std::int32_t month, std::int32_t day)>
    ReportBirthDate{{KIVOMyProfile::Class, "reportBirthDate"},
                    {"onMyBirthDataReport", "KIVOReportBirthDateCB", "Report birthdate success", "report birthdate"}};
inline constexpr Function<Answer<>(RecordIndex, KIVOGender gender)> ReportGender{
    {KIVOMyProfile::Class, "reportGender"},
    {"onMyGenderReport", "KIVOReportGenderCB", "Report gender success", "report gender"}};
inline constexpr Function<Answer<>(RecordIndex)> UploadProfileImage{
    {KIVOMyProfile::Class, "uploadProfileImage"},
    {"onProfileImageUpload", "KIVOUploadProfileImageCB", "Upload profile image success", "upload profile image"}};
inline constexpr Function<Answer<>(RecordIndex)> DeleteProfileImage{
    {KIVOMyProfile::Class, "deleteProfileImage"},
    {"onProfileImageDelete", "KIVODeleteProfileImageCB", "Delete profile image success", "delete profile image"}};
inline constexpr Function<Answer<>(RecordIndex, bool confirm)> ConfirmToExposeOnline{
    {KIVOMyProfile::Class, "confirmToExposeOnline"},
    {"onExposeOnlineConfirm", "KIVOConfirmToExposeOnlineCB", "Confirm to expose online success",
     "confirm to expose online"}};
inline constexpr Function<Answer<>(RecordIndex, bool confirm)> ConfirmToExposeAge{
    {KIVOMyProfile::Class, "confirmToExposeAge"},
    {"onExposeAgeConfirm", "KIVOConfirmToExposeAgeCB", "Confirm to expose age success", "confirm to expose age"}};
inline constexpr Function<Answer<>(RecordIndex, bool confirm)> ConfirmToExposeGender{
    {KIVOMyProfile::Class, "confirmToExposeGender"},
    {"onExposeGenderConfirm", "KIVOConfirmToExposeGenderCB", "Confirm to expose gender success",
     "confirm to expose gender"}};
inline constexpr Function<Answer<>(RecordIndex, bool confirm)> ConfirmToUseAddressbook{
    {KIVOMyProfile::Class, "confirmToUseAddressbook"},
    {"onUseAddressbookConfirm", "KIVOConfirmToUseAddressbookCB", "Confirm to use addressbook success",
     "confirm to use addressbook"}};
inline constexpr Function<Answer<>(RecordIndex, std::string phoneNo)> RequestCertificationNo{
    {KIVOMyProfile::Class, "loadCertificationNo"},
    {"onCertNoLoad", "KIVORequestCertificationNoCB", "Request cert no success", "request cert no"}};
inline constexpr Function<Answer<>(RecordIndex, std::int32_t certificationNo)> ReportPhoneNo{
    {KIVOMyProfile::Class, "reportPhoneNo"},
    {"onMyPhoneNoReport", "KIVOReportPhoneNoCB", "Report phone no success", "report phone no"}};
inline constexpr Function<Answer<>(RecordIndex, std::string gameUserData)> ReportGameUserData{
    {KIVOMyProfile::Class, "reportGameUserData"},
    {"onMyGameUserDataReport", "KIVOReportGameUserDataCB", "Report game user data success", "report game user data"}};

// Understood, though nothing asks for them.
inline constexpr Answer<> onMyIdpIdReport{"onMyIdpIdReport", "KIVOReportIdpIDCB", "Report IDP ID success",
                                          "report IDP ID"};
inline constexpr Answer<> onExposeIdpIdConfirm{"onExposeIdpIdConfirm", "KIVOConfirmToExposeIdpIDCB",
                                               "Confirm to expose IDP ID success", "confirm to expose IDP ID"};

}  // namespace MyProfileFunction

}  // namespace talvora
