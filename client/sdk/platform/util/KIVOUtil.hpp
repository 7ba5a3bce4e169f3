/*
 * Declares the calls for dialogs, device information, permissions and account checks. A Query
 * returns its value directly; a Function shows or requests something and reports through its
 * answer. Both use Module::Util but are numbered separately, so Query 21 here and Function 21 in
 * KIVOBip don't clash. KIVOBip takes its Function numbers from the same module, so check both
 * lists before adding one.
 */
#pragma once

#include "client/sdk/platform/bridge/KIVOEnginePlugin.hpp"
#include "client/sdk/platform/bridge/PlatformFunctions.hpp"

namespace talvora {

// One entry of the address book, as GetAddressBookInfos returns it.
struct KIVOAddressBookPersonalInfo {
  std::string Name, PhoneNo;
  KIVO_FIELDS(Name, PhoneNo)
};

// The platform's dialogs, and information about the device.
namespace KIVOUtil {
using kivo::Answer, kivo::BareAnswer, kivo::AnswerFormat, kivo::Function, kivo::Module, kivo::Query, kivo::Texts,
    kivo::onCompleted;

// The answer arrives as a number, so the order matters. LogAgeRequirement keeps a list of names in
// the same order, which must change together with this one.
enum class KIVOAgeRequirement : std::int32_t {
  KidNotPermittedByParents,
  KidPermittedByParents,
  Adult,
  AlreadyAuthenticatedAsAdult
};
// LogDodaResult has a matching list of names; a value that it lacks is logged as a number.
enum class KIVODodaResult : std::int32_t { Agree, Canceled, AlreadyAgreed };
enum class KIVOQuendaAuthType : std::int32_t { Reauth, Payment };

// A constant that is read without a call, while KIVONativeSdkVersion below is a Query and needs
// parentheses.
inline constexpr const char* KIVOEngineSdkVersion = KIVOEnginePlugin::Version;
inline constexpr Query<std::string()> KIVONativeSdkVersion{{Module::Util, 0}};
inline constexpr Query<std::string()> GetUniqueDeviceID{{Module::Util, 1}};
inline constexpr Query<std::string()> GetSystemLanguageCode{{Module::Util, 2}};
inline constexpr Query<std::string()> GetCountryCode{{Module::Util, 3}};
inline constexpr Query<std::string()> GetCarrierName{{Module::Util, 4}};
inline constexpr Query<std::string()> GetCarrierCode{{Module::Util, 5}};
inline constexpr Query<std::string()> GetPeldorUserAuthValidUrl{{Module::Util, 6}};
inline constexpr Query<std::string(std::string certType)> GetQuendaAuthUrl{{Module::Util, 7}};
// Payment gives "TP" and other values give "TR", so a new enumerator would be treated like Reauth
// until it gets its own case.
inline std::string GetQuendaUserAuthValidUrl(KIVOQuendaAuthType certType) {
  return GetQuendaAuthUrl(certType == KIVOQuendaAuthType::Payment ? "TP" : "TR");
}
inline constexpr Query<bool()> IsLaunchedFromPush{{Module::Util, 9}};
// Returns one bool for the whole list, so it doesn't tell which permission a false refers to.
inline constexpr Query<bool(Texts permissions)> CheckPermissions{{Module::Util, 21}};

void LogAgeRequirement(const KIVOAgeRequirement& requirement);
void LogDodaResult(const KIVODodaResult& result);
// The empty braces fill the place of the log text, so that LogAgeRequirement lands in the place of
// the log function.
inline constexpr Function<BareAnswer<KIVOAgeRequirement>()> AlertViewWithAgeRequirement{
    {Module::Util, 2}, {"onAgeRequirementCheck", "KIVOAlertViewWithAgeRequirementCB", {}, LogAgeRequirement}};
inline constexpr Function<BareAnswer<KIVODodaResult>()> DodaWebView{
    {Module::Util, 3}, {"onDodaWebviewCheck", "KIVODodaWebViewCB", {}, LogDodaResult}};
// Has a log text instead of a log function; {0} stands for the player's answer.
inline constexpr Function<BareAnswer<bool>()> AlertViewWithQuendaTerms{
    {Module::Util, 4}, {"onQuendaTermsCheck", "KIVOAlertViewWithQuendaTermsCB", "Is agree? {0}"}};
// Reads a section of the address book, so a long one can be fetched in parts.
// GetAddressBookInfosCount gives the total.
inline constexpr Function<Answer<std::vector<KIVOAddressBookPersonalInfo>>(std::int32_t startIndex, std::int32_t count)>
    GetAddressBookInfos{
        {Module::Util, 5},
        {"onGetAddressBookInfos", "KIVOAddressBookInfosCB", "Read addressbook info success", "read addressbook info"}};
// Return the id of the player's Peldor or Quenda account, and whether that account is valid.
inline constexpr Function<Answer<std::string, bool>()> CheckPeldorUserAuthValid{
    {Module::Util, 6}, {"onPeldorUserAuthValid", "UserAuthValidCB", "Peldor User AuthValid success", "authorize user"}};
// Has the same kind and failure text as the Peldor check. The handler name keeps the two answers
// apart, so it must stay different.
inline constexpr Function<Answer<std::string, bool>()> CheckQuendaUserAuthValid{
    {Module::Util, 7}, {"onQuendaUserAuthValid", "UserAuthValidCB", "Quenda User AuthValid success", "authorize user"}};
// The log texts are left out, and the format differs from the AnswerFormat::Usual that
// RequestItemDelivery names.
inline constexpr Function<Answer<std::string>()> GetMyPhoneNumber{
    {Module::Util, 12}, {.Handler = "onGetMyPhoneNumber", .Kind = "DataDelegate", .Format = AnswerFormat::KeepsHandle}};
inline constexpr Function<Answer<>()> RegisterMyPhoneNumber{{Module::Util, 13}, onCompleted};
inline constexpr Function<Answer<>()> ShowDevicePossessionWebView{{Module::Util, 14}, onCompleted};
// Gives no answer, so the caller can't learn from it whether the message was sent.
inline constexpr Function<void(std::string phoneNumber, std::string inviteMessage)> SendSMSToPhoneNumber{
    {Module::Util, 15}};
inline constexpr Function<Answer<std::int32_t>()> GetAddressBookInfosCount{
    {Module::Util, 16},
    {.Handler = "onGetAddressBookInfosCount", .Kind = "DataDelegate", .Format = AnswerFormat::KeepsHandle}};
inline constexpr Function<Answer<std::string>(std::int64_t memberNo)> GetRegisteredPhoneNumberByMemberNo{
    {Module::Util, 17},
    {.Handler = "onGetRegisteredPhoneNumberByMemberNo", .Kind = "DataDelegate", .Format = AnswerFormat::KeepsHandle}};
// The answer has no values of its own. CheckPermissions takes the same kind of list and returns a
// bool.
inline constexpr Function<Answer<>(Texts permissions)> RequestPermissions{{Module::Util, 29}, onCompleted};
// A bare answer with just a bool. It has neither a log text nor a log function, unlike the other
// dialogs with a BareAnswer.
inline constexpr Function<BareAnswer<bool>(bool showAdPush)> ShowTermsView{{Module::Util, 30},
                                                                           {"onShowTermsView", "ShowTermsViewCB"}};

}  // namespace KIVOUtil

}  // namespace talvora
