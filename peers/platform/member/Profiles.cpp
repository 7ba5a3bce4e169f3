/*
 * Answers the platform calls that load members' profiles and that change the player's own.
 * AddProfile creates an object whose subject is a ProfileOf, and later calls get the member back
 * from the object's index with p.SubjectOf. Changes go through UpdateOwnProfile, which checks that
 * the profile belongs to the current member before it writes, and most of them then send an event
 * to the game. What a profile reveals depends on whether its member is the one in p.Session.
 */
#include "client/sdk/platform/members/KIVOMyProfile.hpp"
#include "engine/app/App.hpp"
#include "peers/platform/Services.hpp"

namespace talvora::local {
namespace {

// Characters that take several bytes use up the limit faster: 20 characters of three bytes fill a
// nickname.
constexpr std::size_t LongestNickname = 60, LongestWords = 300;  // in bytes

// The subject of a profile object. Copies share HasDetails through the pointer, so when
// LoadDetailedProfile sets it on its copy, the copy in the profile's functions sees it too.
struct ProfileOf {
  std::int64_t Member;
  std::shared_ptr<bool> HasDetails = std::make_shared<bool>(false);
};

// Dates of birth are numbers such as 19991231.
std::int32_t AgeOf(LocalPlatform& p, std::int64_t birthDate) {
  // Subtracting such numbers and dropping the last four digits gives the full years. For the birth
  // date 20000511, 20240510 gives 239999 and thus 23, and a day later 240000 gives 24. A birth
  // date of 0 means that none is set.
  const std::int64_t today = std::stoll(NativePluginUtil::FormatDate(p.Now()).substr(0, 8));
  return birthDate == 0 ? 0 : static_cast<std::int32_t>((today - birthDate) / 10000);
}

ObjectFields DetailFields(LocalPlatform& p, std::int64_t member) {
  const Row row = p.Db.QueryRows(
                          "SELECT is_admin, nickname_changed, birth_date, gender, words, shows_age, shows_gender, "
                          "user_data FROM member WHERE no = ?",
                          {member})
                      .at(0);
  // This is 0 after signing out, so the player's own age and gender are then hidden too, unless
  // they are exposed.
  const std::int64_t me = p.Session.MemberNo;
  const auto tie = [&](std::int64_t from, std::int64_t to) {
    // No tie gives NULL, which is read as 0. The two directions are separate rows and can differ.
    return p.Db.QueryValue("SELECT type FROM tie WHERE member = ? AND other = ?", {from, to}).Int();
  };
  return {
      {"isAdmin", row[0].Flag()},
      {"isNicknameChanged", row[1].Flag()},
      {"getAge", member == me || row[5].Flag() ? AgeOf(p, row[2].Long()) : 0},
      {"getGender", member == me || row[6].Flag() ? row[3].Int() : 0},
      {"getTodayWords", row[4].Text()},
      {"isAgeExposed", row[5].Flag()},
      {"isGenderExposed", row[6].Flag()},
      {"getRelationTypeFromMe", tie(me, member)},
      {"getRelationTypeToMe", tie(member, me)},
      {"getPlayedGameNoList", p.Db.QueryNumbers("SELECT game FROM played WHERE member = ? ORDER BY game", {member})},
      {"getGameUserData", row[7].Text()}};
}

ObjectIndex AddDetails(LocalPlatform& p, std::int64_t member) {
  return p.AddObject({}, [&p, member] { return DetailFields(p, member); });
}

ObjectFields ProfileFields(LocalPlatform& p, const ProfileOf& profile) {
  const std::int64_t member = profile.Member;
  const Row row = p.Db.QueryRows(
                          "SELECT nickname, is_valid, shows_online, last_login, last_game, uses_address_book, phone "
                          "FROM member WHERE no = ?",
                          {member})
                      .at(0);
  // The game may keep a profile after its player has signed out. In that case, the profile only returns public data.
  const bool isOwn = member == p.Session.MemberNo;
  const auto portalId = [&p, member, isOwn](MessageReader&) {
    return isOwn ? p.Db.QueryValue("SELECT id FROM identity WHERE provider = 'PELDOR' AND member = ?", {member}).Text()
                 : "";
  };
  // Gives an empty index until LoadDetailedProfile was called for this profile. After that, each
  // call adds a new details object.
  const auto details = [&p, profile](MessageReader&) {
    return FormatQueryResult(*profile.HasDetails ? AddDetails(p, profile.Member).Value : ObjectIndex().Value);
  };
  return {{"getMemberNo", member},
          {"getNickname", row[0].Text()},
          {"getProfileImageURL",
           [&p, member](MessageReader& arguments) { return p.GetPictureUrl(member, arguments.GetBoolValue()); }},
          {"isValid", row[1].Flag()},
          {"isOnlineExposed", row[2].Flag()},
          {"getLastLoginDate", row[3].Date()},
          {"getRecentPlayedGameNo", row[4].Int()},
          {"useAddressBook", isOwn && row[5].Flag()},
          {"getPhoneNo", isOwn ? row[6].Text() : ""},
          {"getPeldorID", portalId},
          {"getDetailedProfile", details}};
}

ObjectIndex AddProfile(LocalPlatform& p, std::int64_t member) {
  const ProfileOf profile{member};
  return p.AddObject(profile, [&p, profile] { return ProfileFields(p, profile); });
}

void AddOtherProfileHandlers(LocalPlatform& p) {
  p.On(KIVOProfile::LoadProfiles, [&p](MemberNos members) {
    Records profiles;
    for (const std::int64_t member : members) {
      // Unknown members are left out, so the result can be shorter than the request. ProfileFields
      // would throw for a member without a row.
      const bool isKnown = p.IsMember(member) || p.Db.QueryValue("SELECT 1 FROM member WHERE no = ?", {member}).Flag();
      if (isKnown) profiles.push_back(AddProfile(p, member));
    }
    return profiles;
  });
  p.On(KIVOProfile::RequestProfileImageUrls, [&p](MemberNos members, bool isThumbnail) {
    Texts urls;
    for (const std::int64_t member : members) urls.push_back(p.GetPictureUrl(member, isThumbnail));
    return urls;
  });
  p.On(KIVOProfile::QueryCurrentGameNos, [&p](MemberNos members) {
    std::map<std::int64_t, std::int32_t> games;
    for (const std::int64_t member : members) {
      // A member who hides the online state gives no row, and one who isn't playing gives NULL.
      // Both are read as NULL and get no entry.
      const auto game = p.Db.QueryValue("SELECT playing FROM member WHERE no = ? AND shows_online", {member});
      if (!game.IsNull()) games[member] = game.Int();
    }
    return games;
  });
  p.On(KIVOProfile::ImageUrlOf,
       [&p](std::int64_t member, bool isThumbnail) { return p.GetPictureUrl(member, isThumbnail); });
  p.On(KIVOProfile::LoadDetailedProfile, [&p](ObjectIndex index) {
    const auto profile = p.SubjectOf<ProfileOf>(index);
    *profile.HasDetails = true;
    return AddDetails(p, profile.Member);
  });
}

// Changes the player's own profile. `columns` must be a constant, because it becomes part of the SQL. It refers to
// `value` as ?2.
void UpdateOwnProfile(LocalPlatform& p, ObjectIndex index, const char* columns, Directory::Value value) {
  // The update below always writes to the current member's row, so without this check, a call for
  // another member's profile would change the player's own.
  Require(p.SubjectOf<ProfileOf>(index).Member == p.CurrentMember(), "The profile belongs to another member");
  p.Db.Execute(std::string("UPDATE member SET ") + columns + " WHERE no = ?1", {p.CurrentMember(), value});
}

void AddOwnProfileHandlers(LocalPlatform& p) {
  const auto report = [&p](const char* columns, const char* event) {
    // The value's type is open, so that the same code serves texts, flags and enums. The event
    // comes last, so a failed update sends none.
    return [&p, columns, event](ObjectIndex index, const auto& value) {
      UpdateOwnProfile(p, index, columns, value);
      p.Event(event, MakeMessage(value));
    };
  };
  p.On(KIVOMyProfile::LoadMyProfile, [&p] { return AddProfile(p, p.CurrentMember()); });
  p.On(KIVOMyProfile::ReportNickname, [report](ObjectIndex index, std::string nickname) {
    Require(!nickname.empty(), "The nickname is empty", KIVO_RESULT_CODE_INVALIDNICKNAME);
    Require(nickname.size() <= LongestNickname, "The nickname is too long", KIVO_RESULT_CODE_LONGNICKNAME);
    // Once nickname_changed is set, SetCurrentMember no longer replaces the nickname with the id
    // of a newly linked identity.
    report("nickname = ?2, nickname_changed = 1", "onMyProfileNicknameChange")(index, nickname);
  });
  p.On(KIVOMyProfile::ReportTodayWords, [report](ObjectIndex index, std::string words) {
    Require(words.size() <= LongestWords, "The text is too long", KIVO_RESULT_CODE_LONGTODAYWORD);
    report("words = ?2", "onMyProfileTodayWordsChange")(index, words);
  });
  p.On(KIVOMyProfile::ReportGender, [report](ObjectIndex index, KIVOGender gender) {
    // An enum parameter can hold a number that none of its names has, so the range is checked.
    Require(gender >= KIVOGender::Unknown && gender <= KIVOGender::Female, "No such gender",
            KIVO_RESULT_CODE_SETGENDER);
    report("gender = ?2", "onMyProfileGenderChange")(index, gender);
  });
  p.On(KIVOMyProfile::ReportBirthDate,
       [&p](ObjectIndex index, std::int32_t year, std::int32_t month, std::int32_t day) {
         const std::chrono::year_month_day date = std::chrono::year(year) / month / day;
         // The range is checked on the original numbers, because std::chrono stores months and
         // days in narrower types, where a number such as 257 could look valid. date.ok() then
         // rejects days such as February 30, and has to come before the conversion to sys_days.
         const bool isInRange = year >= 1900 && year <= 9999 && month >= 1 && month <= 12 && day >= 1 && day <= 31;
         Require(isInRange && date.ok() && std::chrono::sys_days(date) <= p.Now(), "Not a valid birthday",
                 KIVO_RESULT_CODE_SETBIRTHDATE);
         const std::int32_t birthDate = year * 10000 + month * 100 + day;
         UpdateOwnProfile(p, index, "birth_date = ?2", birthDate);
         // The event carries the age, not the date.
         p.Event("onMyProfileBirthDateChange", MakeMessage(AgeOf(p, birthDate)));
       });
  p.On(KIVOMyProfile::ReportGameUserData, report("user_data = ?2", "onMyProfileGameUserDataChange"));
  p.On(KIVOMyProfile::ConfirmToExposeOnline, report("shows_online = ?2", "onMyProfileExposeOnlineChange"));
  p.On(KIVOMyProfile::ConfirmToExposeAge, report("shows_age = ?2", "onMyProfileExposeAgeChange"));
  p.On(KIVOMyProfile::ConfirmToExposeGender, report("shows_gender = ?2", "onMyProfileExposeGenderChange"));
  p.On(KIVOMyProfile::ConfirmToUseAddressbook, report("uses_address_book = ?2", "onMyProfileUseAddressBookChange"));

  // The event carries no value, unlike those sent by `report`. A picture set here lasts until a
  // sign-in replaces it with a configured one.
  const auto setPicture = [&p](ObjectIndex index, const std::string& picture) {
    UpdateOwnProfile(p, index, "picture = ?2", picture);
    p.Event("onMyProfileImageChange");
  };
  // There is no camera, so each upload draws a new portrait.
  p.On(KIVOMyProfile::UploadProfileImage, [&p, setPicture](ObjectIndex index) {
    const std::int64_t look = p.Game.random().range(std::int64_t{1}, LocalPlatform::FirstSignedUpMember);
    setPicture(index, "/portraits/" + std::to_string(look) + ".png");
  });
  p.On(KIVOMyProfile::DeleteProfileImage, [setPicture](ObjectIndex index) { setPicture(index, ""); });

  p.On(KIVOMyProfile::RequestCertificationNo, [&p](ObjectIndex index, std::string phone) {
    const bool isNumber = !phone.empty() && phone.find_first_not_of("+-0123456789") == std::string::npos;
    Require(isNumber, "Not a phone number", KIVO_RESULT_CODE_INVALIDPHONENO);
    // Starting at 100,000 avoids leading zeros, which would be lost because ReportPhoneNo receives
    // the code as a number.
    const std::int64_t number = p.Game.random().range(std::int64_t{100'000}, std::int64_t{1'000'000});
    // The number is kept apart from `phone` until the code is confirmed. A new request overwrites
    // both values, so the earlier code no longer applies.
    UpdateOwnProfile(p, index, "asked_phone = ?2", phone);
    UpdateOwnProfile(p, index, "certification = ?2", number);
    p.AddToJournal("sms", phone + " " + std::to_string(number));
  });
  p.On(KIVOMyProfile::ReportPhoneNo, [&p, report](ObjectIndex index, std::int32_t number) {
    // Finds a row only if the code is the one last stored for this player. The update below sets
    // it to NULL, which equals no number in SQL, so a code works only once.
    const auto phone = p.Db.QueryValue("SELECT asked_phone FROM member WHERE no = ? AND certification = ?",
                                       {p.CurrentMember(), number});
    Require(!phone.IsNull(), "The code is wrong", KIVO_RESULT_CODE_CHECKPHONENO);
    report("phone = ?2, certification = NULL", "onMyProfilePhoneNoChange")(index, phone.Text());
  });
}

}  // namespace

void AddProfileHandlers(LocalPlatform& platform) {
  AddOtherProfileHandlers(platform);
  AddOwnProfileHandlers(platform);
}

}  // namespace talvora::local
