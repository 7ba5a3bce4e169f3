#include "client/sdk/platform/members/KIVOMessage.hpp"
#include "client/sdk/platform/util/KIVOUtil.hpp"
#include "peers/platform/Services.hpp"

namespace talvora::local {
namespace {

// Stored for the device instead of the member, because the terms ask for consent before the first login.
constexpr const char *AdPushKey = "ad push", *NightPushKey = "night push";

std::tuple<bool, bool> PushConsent(LocalPlatform& p) {
  return {p.Device.GetNumber(AdPushKey).value_or(0) != 0, p.Device.GetNumber(NightPushKey).value_or(0) != 0};
}

void SetPushConsent(LocalPlatform& p, bool day, bool night) {
  p.Device.Set(AdPushKey, day);
  p.Device.Set(NightPushKey, day && night);
}

void ServePushConsent(LocalPlatform& p) {
  p.On(KIVOMessage::GetAdPushAgreement, [&p] { return PushConsent(p); }, Access::Anyone);
  p.On(
      KIVOMessage::SetAdPushAgreement,
      [&p](bool day, bool night, bool useResultUI) {
        SetPushConsent(p, day, night);
        const std::string today = NativePluginUtil::DateText(p.Now()).substr(0, 8).insert(6, "-").insert(4, "-");
        if (useResultUI) p.Ask({!day ? "PUSH_OFF" : night ? "PUSH_NIGHT" : "PUSH_DAY", {today}, false}, [](bool) {});
        return PushConsent(p);
      },
      Access::Anyone);
  p.OnLater(
      KIVOMessage::AlertAdPushAgreement,
      [&p](Reply reply) {
        p.Ask({"PUSH"}, [&p, reply](bool yes) {
          SetPushConsent(p, yes, std::get<1>(PushConsent(p)));
          reply.Succeed(MakeMessage(PushConsent(p)));
        });
      },
      Access::Anyone);
}

// Asks the question each time until the member agrees. `column` must be a constant, because it becomes part of the SQL.
template <class Choice>
void AskOnce(LocalPlatform& p, const Reply& reply, const char* subject, const std::string& column, Choice before,
             Choice yes, Choice no) {
  const std::int64_t member = p.Session.MemberNo;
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

void ServeConsents(LocalPlatform& p) {
  using namespace KIVOUtil;
  ServePushConsent(p);
  p.OnLater(
      ShowTermsView,
      [&p](Reply reply, bool showAdPush) {
        if (!p.OnTermsView) return reply.Succeed(MakeMessage(true));
        p.OnTermsView(showAdPush, [&p, reply, showAdPush](LocalPlatform::Consent consent) {
          reply.AnswerWith([&] {
            if (consent.agreed && showAdPush) SetPushConsent(p, consent.allowsAdPush, std::get<1>(PushConsent(p)));
            return MakeMessage(consent.agreed);
          });
        });
      },
      Access::Anyone);
  p.OnLater(
      AlertViewWithQuendaTerms,
      [&p](Reply reply) { p.Ask({"CLOUD_TERMS"}, [reply](bool yes) { reply.Succeed(MakeMessage(yes)); }); },
      Access::Anyone);
  p.OnLater(
      AlertViewWithAgeRequirement,
      [&p](Reply reply) {
        using enum KIVOAgeRequirement;
        AskOnce(p, reply, "AGE", "is_adult", AlreadyAuthenticatedAsAdult, Adult, KidNotPermittedByParents);
      },
      Access::Anyone);
  p.OnLater(
      DodaWebView,
      [&p](Reply reply) {
        using enum KIVODodaResult;
        AskOnce(p, reply, "DODA", "agreed_doda", AlreadyAgreed, Agree, Canceled);
      },
      Access::Anyone);
  p.OnLater(ShowDevicePossessionWebView, [&p](Reply reply) {
    p.Ask({"DEVICE"}, [reply](bool yes) {
      yes ? reply.Succeed() : reply.Fail(KIVO_RESULT_CODE_USER_CANCELED, "The player cancelled");
    });
  });

  p.On(CheckPermissions, [&p](Texts) { return p.Phone->IsGranted(); });
  p.OnLater(
      RequestPermissions,
      [&p](Reply reply, Texts) {
        p.Phone->RequestPermission([&p, reply] {
          reply.AnswerWith([&] {
            return Require(p.Phone->IsGranted(), "The permission was refused", KIVO_RESULT_CODE_USER_CANCELED), "";
          });
        });
      },
      Access::Anyone);
}

}  // namespace talvora::local
