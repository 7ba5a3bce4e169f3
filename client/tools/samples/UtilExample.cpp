/*
 * Builds a page for log reports, device information, push notifications, advertising consent and
 * permissions. Device information is returned at once and written straight to the text, while the
 * push, consent and permission requests answer later through ShowResult. Setting and getting the
 * consent share the callback made by ShowConsent, so both print the same two flags.
 */
#include "client/sdk/platform/members/KIVOMessage.hpp"
#include "client/sdk/platform/util/KIVOBip.hpp"
#include "client/sdk/platform/util/KIVOUtil.hpp"
#include "client/tools/samples/SamplePage.hpp"

namespace talvora {
namespace {

class UtilExample : public SamplePage {
 public:
  std::vector<Group> Groups() override {
    // The push button treats everything except a capital N as on, even an empty field or a small
    // n.
    return {{{"Indicator", "Report Indicator", [] { KIVOBip::ReportGameLogData("login", {{"level", "3"}}); }}},
            {Field("LogMessage", "Message", logMessage_),
             {"Log", "Report Log", [this] { KIVOBip::ReportLog(KIVOBip::LogLevel::Debug, logMessage_); }}},
            {{"Language", "System Language Code",
              [this] { Show("System Language code", KIVOUtil::GetSystemLanguageCode()); }},
             {"Country", "Country Code", [this] { Show("Country code", KIVOUtil::GetCountryCode()); }},
             {"Carrier", "Carrier Info", [this] { ShowCarrier(); }}},
            {Field("PushOn", "Push notification on/off(Y/N)", pushNoti_),
             {"SetPush", "Set push\n notification",
              [this] { KIVOMessage::SetPushNotification(pushNoti_ != "N", ShowResult()); }}},
            {Field("AgreedAd", "AgreedAd?(Y/N)", agreedAd_),
             Field("AgreedNight", "AgreedNight?(Y/N)", agreedNight_),
             Field("UseResultUI", "UseResultUI?(Y/N)", useResultUI_),
             {"SetConsent", "SetAdPushAgreement",
              [this] {
                // The rule is the reverse of the push field: only Y or y counts as yes, so an
                // empty field means no.
                KIVOMessage::SetAdPushAgreement(IsYes(agreedAd_), IsYes(agreedNight_), IsYes(useResultUI_),
                                                ShowConsent());
              }},
             {"GetConsent", "GetAdPushAgreement", [this] { KIVOMessage::GetAdPushAgreement(ShowConsent()); }}},
            {Field("Permission1", "permission", permissions_[0]),
             Field("Permission2", "permission", permissions_[1]),
             {"CheckPermissions", "CheckPermissions",
              [this] { textString = KIVOUtil::CheckPermissions(permissions_) ? "True" : "False"; }},
             {"RequestPermissions", "RequestPermissions",
              [this] { KIVOUtil::RequestPermissions(permissions_, ShowResult()); }}}};
  }

 private:
  void ShowCarrier() {
    // Show must come first because it replaces the text; Add then appends the code below the name.
    Show("Carrier name", KIVOUtil::GetCarrierName());
    Add("Carrier code", KIVOUtil::GetCarrierCode());
  }

  KIVOMessage::OnConsent ShowConsent() {
    const auto details = [this](bool agreedAd, bool agreedNight) {
      Add("agreedAd", agreedAd);
      Add("agreedNight", agreedNight);
    };
    // ShowResult already keeps the page alive until the answer arrives. The flags are added only
    // after a success; a failure shows just the result header.
    return {NoOwner, ShowResult(details)};
  }

  std::string pushNoti_ = "Y", logMessage_ = "Hello", agreedAd_ = "Y", agreedNight_ = "Y", useResultUI_ = "Y";
  // Groups hands out pointers to both elements, so the vector must keep at least two and must not
  // grow while the controls exist.
  std::vector<std::string> permissions_{"android.permission.READ_SMS", "android.permission.READ_PHONE_STATE"};
};

}  // namespace

std::shared_ptr<SamplePage> MakeUtilExample() { return std::make_shared<UtilExample>(); }

}  // namespace talvora
