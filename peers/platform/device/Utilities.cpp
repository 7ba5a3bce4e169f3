/*
 * Answers the game's questions about the device, the address book, phone numbers and linked
 * accounts, and records its log reports. Device facts come from the game's DeviceFacts or are
 * fixed values, contacts and accounts are read from the database at each call, and reports go to
 * the journal. AddUtilityHandlers registers everything, and the handlers keep a reference to the
 * platform.
 */
#include "client/sdk/platform/util/KIVOBip.hpp"
#include "client/sdk/platform/util/KIVOUtil.hpp"
#include "engine/app/App.hpp"
#include "peers/platform/Services.hpp"

namespace talvora::local {
namespace {

// Used both as the phone's own number and as the one that registration stores, so the two agree.
constexpr const char* ThisPhoneNumber = "555-0199";

void AddDeviceFactHandlers(LocalPlatform& p) {
  using namespace KIVOUtil;
  // The handlers keep this reference and read it when called, so the facts must outlive them.
  const DeviceFacts& device = p.Game.device();
  p.On(KIVONativeSdkVersion, [] { return "local"; });
  p.On(GetUniqueDeviceID, [&device] { return device.id; });
  // "en-US" and "en_US" both give "en". Without a separator the search returns npos, and the whole
  // code is kept.
  p.On(GetSystemLanguageCode, [&device] { return device.language.substr(0, device.language.find_first_of("-_")); });
  p.On(GetCountryCode, [&p] { return p.Country(); });
  p.On(GetCarrierName, [] { return "Loopback"; });
  p.On(GetCarrierCode, [] { return "00101"; });
  p.On(IsLaunchedFromPush, [&p] { return p.IsLaunchedFromPush; });
}

void AddPhoneNumberHandlers(LocalPlatform& p) {
  using namespace KIVOUtil;
  // Checks the member's consent at each call, so withdrawing it takes effect at once for both the
  // list and the count.
  const auto contacts = [&p] {
    Require(p.Db.QueryValue("SELECT uses_address_book FROM member WHERE no = ?", {p.CurrentMember()}).Flag(),
            "The player hasn't allowed access to the address book", KIVO_RESULT_CODE_UPDATEALLOWEDPHONEBOOK);
    std::vector<KIVOAddressBookPersonalInfo> all;
    for (const Row& row : p.Db.QueryRows("SELECT name, phone FROM contact ORDER BY name"))
      all.push_back({row[0].Text(), row[1].Text()});
    return all;
  };
  // Both handlers copy the lambda, because the local variable is gone by the time they run.
  p.On(GetAddressBookInfos,
       [contacts](std::int32_t index, std::int32_t count) { return PageOf(contacts(), index, count); });
  p.On(GetAddressBookInfosCount, [contacts] { return static_cast<std::int32_t>(contacts().size()); });
  p.On(GetMyPhoneNumber, [] { return ThisPhoneNumber; }, Access::Anyone);
  p.On(RegisterMyPhoneNumber, [&p] {
    p.Db.Execute("UPDATE member SET phone = ? WHERE no = ?", {ThisPhoneNumber, p.CurrentMember()});
    p.Event("onMyProfilePhoneNoChange", MakeMessage(ThisPhoneNumber));
  });
  p.On(GetRegisteredPhoneNumberByMemberNo, [&p](std::int64_t member) {
    // Without this check, a number that has no row would look like a member without a phone, since
    // both give empty text.
    p.RequireMember(member);
    return p.Db.QueryValue("SELECT phone FROM member WHERE no = ?", {member}).Text();
  });
  p.On(
      SendSMSToPhoneNumber, [&p](std::string number, std::string text) { p.AddToJournal("sms", number + " " + text); },
      Access::Anyone);
}

void AddLogHandlers(LocalPlatform& p) {
  using namespace KIVOBip;
  p.On(ReportGameLogData, [&p](std::string type, Dictionary data) {
    const std::string entry = type + " " + ToLine(data);
    p.AddToJournal("game log", entry);
    // The listener is optional and gets the same text as the journal, without the kind.
    if (p.OnGameLog) p.OnGameLog(entry);
  });
  p.On(
      SendLog, [&p](std::string level, std::string text) { p.AddToJournal("log", level + " " + text); },
      Access::Anyone);
  p.On(ReportGameMetaInfo,
       [&p](std::string type, Dictionary data) { p.AddToJournal("meta", type + " " + ToLine(data)); });
  p.On(ReportInflowStep, [&p](std::int32_t step) { p.AddToJournal("inflow", std::to_string(step)); }, Access::Anyone);
  p.On(ReportConnectedInfo, [&p] { p.AddToJournal("connected", std::to_string(p.CurrentMember())); });
}

}  // namespace

void AddUtilityHandlers(LocalPlatform& p) {
  AddDeviceFactHandlers(p);
  AddPhoneNumberHandlers(p);
  AddLogHandlers(p);
  // Makes a handler for one provider. It answers with the account's id and whether there is one,
  // so a member without such an account gets an empty id and false.
  const auto accountAt = [&p](const char* provider) {
    return [&p, provider] {
      const auto id =
          p.Db.QueryValue("SELECT id FROM identity WHERE provider = ? AND member = ?", {provider, p.CurrentMember()});
      return std::tuple(id.Text(), !id.IsNull());
    };
  };
  p.On(KIVOUtil::CheckPeldorUserAuthValid, accountAt("PELDOR"));
  p.On(KIVOUtil::CheckQuendaUserAuthValid, accountAt("QUENDA"));
}

}  // namespace talvora::local
