/*
 * Answers the game's requests for the player's consent and permissions. Push choices are kept in
 * p.Device, while AskUntilAgreed keeps its answers in a column of the member's row. Where the
 * player has to decide, the handler passes its Reply into a callback and returns, and the callback
 * stores the choice before it answers.
 */
#include "client/sdk/platform/members/KIVOMessage.hpp"
#include "client/sdk/platform/util/KIVOUtil.hpp"
#include "peers/platform/Services.hpp"

namespace talvora::local {
namespace {

// Stored for the device instead of the member, because the terms ask for consent before the first login.
constexpr const char *AdPushKey = "ad push", *NightPushKey = "night push";

std::tuple<bool, bool> GetPushConsent(LocalPlatform& p) {
  return {p.Device.GetNumber(AdPushKey).value_or(0) != 0, p.Device.GetNumber(NightPushKey).value_or(0) != 0};
}

void SetPushConsent(LocalPlatform& p, bool day, bool night) {
  p.Device.Set(AdPushKey, day);
  // Night messages need consent by day too: day false with night true stores false for both.
  // Callers therefore answer with GetPushConsent instead of their arguments.
  p.Device.Set(NightPushKey, day && night);
}

void AddPushConsentHandlers(LocalPlatform& p) {
  p.On(KIVOMessage::GetAdPushAgreement, [&p] { return GetPushConsent(p); }, Access::Anyone);
  p.On(
      KIVOMessage::SetAdPushAgreement,
      [&p](bool day, bool night, bool useResultUI) {
        SetPushConsent(p, day, night);
        // The later dash goes in first, so that it doesn't shift the earlier position: 20240315
        // becomes 202403-15, then 2024-03-15.
        const std::string today = NativePluginUtil::FormatDate(p.Now()).substr(0, 8).insert(6, "-").insert(4, "-");
        // This only informs the player. The answer is ignored, and the function returns without
        // waiting for it.
        if (useResultUI) p.Ask({!day ? "PUSH_OFF" : night ? "PUSH_NIGHT" : "PUSH_DAY", {today}, false}, [](bool) {});
        return GetPushConsent(p);
      },
      Access::Anyone);
  p.OnAsync(
      KIVOMessage::AlertAdPushAgreement,
      [&p](Reply reply) {
        p.Ask({"PUSH"}, [&p, reply](bool yes) {
          // The question covers only the day consent. The night consent is carried over, but a
          // refusal clears it too.
          SetPushConsent(p, yes, std::get<1>(GetPushConsent(p)));
          reply.Succeed(MakeMessage(GetPushConsent(p)));
        });
      },
      Access::Anyone);
}

// Asks the player a question, unless the player has agreed before. `column` must be a constant, because it becomes part
// of the SQL.
template <class Choice>
void AskUntilAgreed(LocalPlatform& p, const Reply& reply, const char* subject, const std::string& column, Choice before,
                    Choice yes, Choice no) {
  // Read now and captured, so that the answer is stored for the member who was asked, even if the
  // session changes meanwhile.
  const std::int64_t member = p.Session.MemberNo;
  // Only agreement is final. After a refusal the column holds 0, and the next call asks again.
  if (p.Db.QueryValue("SELECT " + column + " FROM member WHERE no = ?", {member}).Flag())
    return reply.Succeed(MakeMessage(before));
  p.Ask({subject}, [=, &p](bool agrees) {
    reply.AnswerWith([&] {
      p.Db.Execute("UPDATE member SET " + column + " = ? WHERE no = ?", {agrees, member});
      return MakeMessage(agrees ? yes : no);
    });
  });
}

}  // namespace

void AddConsentHandlers(LocalPlatform& p) {
  using namespace KIVOUtil;
  AddPushConsentHandlers(p);
  p.OnAsync(
      ShowTermsView,
      [&p](Reply reply, bool showAdPush) {
        // Without a terms view the terms count as accepted, and the push consent stays as it was.
        if (!p.OnTermsView) return reply.Succeed(MakeMessage(true));
        p.OnTermsView(showAdPush, [&p, reply, showAdPush](LocalPlatform::Consent consent) {
          reply.AnswerWith([&] {
            if (consent.agreed && showAdPush) SetPushConsent(p, consent.allowsAdPush, std::get<1>(GetPushConsent(p)));
            return MakeMessage(consent.agreed);
          });
        });
      },
      Access::Anyone);
  p.OnAsync(
      AlertViewWithQuendaTerms,
      [&p](Reply reply) { p.Ask({"CLOUD_TERMS"}, [reply](bool yes) { reply.Succeed(MakeMessage(yes)); }); },
      Access::Anyone);
  p.OnAsync(
      AlertViewWithAgeRequirement,
      [&p](Reply reply) {
        using enum KIVOAgeRequirement;
        AskUntilAgreed(p, reply, "AGE", "is_adult", AlreadyAuthenticatedAsAdult, Adult, KidNotPermittedByParents);
      },
      Access::Anyone);
  p.OnAsync(
      DodaWebView,
      [&p](Reply reply) {
        using enum KIVODodaResult;
        AskUntilAgreed(p, reply, "DODA", "agreed_doda", AlreadyAgreed, Agree, Canceled);
      },
      Access::Anyone);
  p.OnAsync(ShowDevicePossessionWebView, [&p](Reply reply) {
    p.Ask({"DEVICE"}, [reply](bool yes) {
      yes ? reply.Succeed() : reply.Fail(KIVO_RESULT_CODE_USER_CANCELED, "The player cancelled");
    });
  });

  p.On(CheckPermissions, [&p](Texts) { return p.Phone->IsPermissionGranted(); });
  p.OnAsync(
      RequestPermissions,
      [&p](Reply reply, Texts) {
        p.Phone->RequestPermission([&p, reply] {
          reply.AnswerWith([&] {
            // Require throws if the permission is missing, so the empty answer after the comma is
            // reached only when it was granted.
            return Require(p.Phone->IsPermissionGranted(), "The permission was refused",
                           KIVO_RESULT_CODE_USER_CANCELED),
                   "";
          });
        });
      },
      Access::Anyone);
}

}  // namespace talvora::local
