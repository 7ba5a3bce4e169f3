#pragma once

#include "client/sdk/platform/members/KIVOProfile.hpp"
#include "engine/visual/Texture.hpp"

namespace talvora {

// The player's own profile. The platform validates changes and reports them to KIVOEventListener.
class KIVOMyProfile : public KIVOProfile {
  template <class Signature>
  using Function = kivo::Function<Signature>;
  using Result = kivo::Answer<>;
  static constexpr std::string_view Class = "com.drevik.kivo.engine.KivoMyProfile";

 public:
  using KIVOProfile::KIVOProfile;

  static constexpr Function<kivo::Answer<KIVOMyProfile>()> LoadMyProfile{
      {Class, "loadMyProfile"},
      {"onMyProfileLoad", "KIVOLoadMyProfileCB", "Load my profile success", "load my profile"}};
  // Downloads the player's picture. If that fails, the texture is null and the result's domain is the error message.
  void LoadMyProfileImage(std::function<void(const KIVOResult&, TexturePtr)> callback) const;

  bool UseAddressBook() const { return Get<bool>({Class, "useAddressBook"}); }
  std::string GetPeldorID() const { return Get<std::string>({Class, "getPeldorID"}); }
  std::string GetPhoneNo() const { return Get<std::string>({Class, "getPhoneNo"}); }

  static constexpr Function<Result(ObjectIndex, std::string nickname)> ReportNickname{
      {Class, "reportNickname"},
      {"onNicknameReport", "KIVOReportNicknameCB", "Report nickname success", "report nickname"},
      "Report nickname"};
  static constexpr Function<Result(ObjectIndex, std::string todayWords)> ReportTodayWords{
      {Class, "reportTodayWords"},
      {"onTodayWordsReport", "KIVOReportTodayWordsCB", "Report today words success", "report today words"},
      "Report today words"};
  static constexpr Function<Result(ObjectIndex, std::int32_t year, std::int32_t month, std::int32_t day)>
      ReportBirthDate{{Class, "reportBirthDate"},
                      {"onMyBirthDataReport", "KIVOReportBirthDateCB", "Report birthdate success", "report birthdate"},
                      "Report birth date"};
  static constexpr Function<Result(ObjectIndex, KIVOGender gender)> ReportGender{
      {Class, "reportGender"},
      {"onMyGenderReport", "KIVOReportGenderCB", "Report gender success", "report gender"},
      "Report gender"};
  static constexpr Function<Result(ObjectIndex)> UploadProfileImage{
      {Class, "uploadProfileImage"},
      {"onProfileImageUpload", "KIVOUploadProfileImageCB", "Upload profile image success", "upload profile image"},
      "Upload profile image"};
  static constexpr Function<Result(ObjectIndex)> DeleteProfileImage{
      {Class, "deleteProfileImage"},
      {"onProfileImageDelete", "KIVODeleteProfileImageCB", "Delete profile image success", "delete profile image"}};
  static constexpr Function<Result(ObjectIndex, bool confirm)> ConfirmToExposeOnline{
      {Class, "confirmToExposeOnline"},
      {"onExposeOnlineConfirm", "KIVOConfirmToExposeOnlineCB", "Confirm to expose online success",
       "confirm to expose online"}};
  static constexpr Function<Result(ObjectIndex, bool confirm)> ConfirmToExposeAge{
      {Class, "confirmToExposeAge"},
      {"onExposeAgeConfirm", "KIVOConfirmToExposeAgeCB", "Confirm to expose age success", "confirm to expose age"}};
  static constexpr Function<Result(ObjectIndex, bool confirm)> ConfirmToExposeGender{
      {Class, "confirmToExposeGender"},
      {"onExposeGenderConfirm", "KIVOConfirmToExposeGenderCB", "Confirm to expose gender success",
       "confirm to expose gender"}};
  static constexpr Function<Result(ObjectIndex, bool confirm)> ConfirmToUseAddressbook{
      {Class, "confirmToUseAddressbook"},
      {"onUseAddressbookConfirm", "KIVOConfirmToUseAddressbookCB", "Confirm to use addressbook success",
       "confirm to use addressbook"}};
  // To change the phone number, the player must enter a code that the platform sends to the new number.
  static constexpr Function<Result(ObjectIndex, std::string phoneNo)> RequestCertificationNo{
      {Class, "loadCertificationNo"},
      {"onCertNoLoad", "KIVORequestCertificationNoCB", "Request cert no success", "request cert no"}};
  static constexpr Function<Result(ObjectIndex, std::int32_t certificationNo)> ReportPhoneNo{
      {Class, "reportPhoneNo"},
      {"onMyPhoneNoReport", "KIVOReportPhoneNoCB", "Report phone no success", "report phone no"}};
  static constexpr Function<Result(ObjectIndex, std::string gameUserData)> ReportGameUserData{
      {Class, "reportGameUserData"},
      {"onMyGameUserDataReport", "KIVOReportGameUserDataCB", "Report game user data success", "report game user data"}};

  // Currently unused, because no function requests these results.
  static constexpr Result onMyIdpIdReport{"onMyIdpIdReport", "KIVOReportIdpIDCB", "Report IDP ID success",
                                          "report IDP ID"};
  static constexpr Result onExposeIdpIdConfirm{"onExposeIdpIdConfirm", "KIVOConfirmToExposeIdpIDCB",
                                               "Confirm to expose IDP ID success", "confirm to expose IDP ID"};
};

}  // namespace talvora
