#pragma once

#include "client/sdk/platform/bridge/PlatformRecord.hpp"
#include "engine/scene/Action.hpp"

namespace talvora {

enum class KIVOMessageContentType : std::int32_t { Text, Image };

// A message between members, and all else that reaches a member: pushes, with his consent to them, and packets. What
// arrives is told by KIVOEventListener.
class KIVOMessage : public PlatformRecord {
 public:
  using PlatformRecord::PlatformRecord;
  using OnResult = kivo::ResultDelegate;
  using OnConsent = Action<const KIVOResult&, bool /*agreedAd*/, bool /*agreedNight*/>;
  using OnCount = kivo::Answer<std::int32_t>::Callback;
  static constexpr std::string_view Class = "com.drevik.kivo.deprecated.KivoMessage";

  // Fails at once without a member or a message.
  static void SendPushNotification(std::int64_t memberNo, const std::string& message, const kivo::Dictionary& data,
                                   OnResult callback);
  static void SetPushNotification(bool enable, OnResult callback);
  static bool IsEnablePushNotification();
  // The consent to advertising pushes, and to those at night. With `useResultUI` the platform tells the player what
  // it has stored.
  static void AlertAdPushAgreement(OnConsent callback);  // the platform asks him
  static void SetAdPushAgreement(bool agreedAd, bool agreedNight, bool useResultUI, OnConsent callback);
  static void GetAdPushAgreement(OnConsent callback);

  static void LoadMessagesFromMessageNo(std::int64_t messageNo, std::int32_t count,
                                        kivo::Answer<std::vector<KIVOMessage>>::Callback callback);
  static void QueryNewMessageCount(OnCount callback);
  static void QueryNewNoticeCount(OnCount callback);
  static void SendTextMessage(std::int64_t memberNo, const std::string& text,
                              kivo::Answer<KIVOMessage>::Callback callback);
  static void SendPacket(std::int64_t memberNo, std::int32_t type, const std::vector<std::uint8_t>& data,
                         OnResult callback);

  std::int64_t GetMessageNo() const { return Get<std::int64_t>({Class, "getMessageNo"}); }
  std::int64_t GetSenderMemberNo() const { return Get<std::int64_t>({Class, "getSenderMemberNo"}); }
  std::int64_t GetReceiverMemberNo() const { return Get<std::int64_t>({Class, "getReceiverMemberNo"}); }
  KIVOMessageContentType GetContentType() const { return Get<KIVOMessageContentType>({Class, "getContentType"}); }
  std::string GetContent() const { return Get<std::string>({Class, "getContent"}); }
  DateTime GetSendedDate() const { return Get<DateTime>({Class, "getSentDate"}); }
  bool IsSenderAdmin() const { return Get<bool>({Class, "isSenderAdmin"}); }
  bool IsReceiverAdmin() const { return Get<bool>({Class, "isReceiverAdmin"}); }
};

// What KIVOMessage sends.
namespace MessageFunction {
using kivo::Answer, kivo::Dictionary, kivo::Function, kivo::Module, kivo::Query;

using ConsentAnswer = Answer<bool, bool>;
inline constexpr ConsentAnswer onAdPushAgreement{"onAdPushAgreement", "AdPushAgreementCB", "AdPushAgreement success",
                                                 "check the agreement of Ad Push"};

inline constexpr Function<Answer<>(std::int64_t memberNo, std::string message, Dictionary data)> SendPushNotification{
    {Module::Util, 8},
    {"onPushNotificationSend", "KIVOSendPushNotificationCB", "Send push notification success",
     "send push notification"}};
inline constexpr Function<Answer<>(bool enable)> SetPushNotification{
    {Module::Util, 9},
    {"onPushNotificationSet", "KIVOSetPushNotificationCB", "Set push notification success", "set push notification"}};
inline constexpr Query<bool()> IsEnablePushNotification{{Module::Util, 8}};
inline constexpr Function<ConsentAnswer()> AlertAdPushAgreement{{Module::Util, 26}, onAdPushAgreement};
inline constexpr Function<ConsentAnswer(bool agreedAd, bool agreedNight, bool useResultUI)> SetAdPushAgreement{
    {Module::Util, 27}, onAdPushAgreement};
inline constexpr Function<ConsentAnswer()> GetAdPushAgreement{{Module::Util, 28}, onAdPushAgreement};

inline constexpr Function<Answer<std::vector<KIVOMessage>>(std::int64_t messageNo, std::int32_t count)>
    LoadMessagesFromMessageNo{{Module::Message, 0},
                              {"onMessageLoad", "KIVOLoadMessagesCB", "Load message success", "load message"}};
inline constexpr Function<Answer<std::int32_t>()> QueryNewMessageCount{
    {Module::Message, 1},
    {"onNewMessageCountLoad", "KIVOQueryNewMessageCountCB", "Load new message count success. Count : {0}",
     "load new message count"}};
inline constexpr Function<Answer<std::int32_t>()> QueryNewNoticeCount{
    {Module::Message, 2},
    {"onNewNoticeCountLoad", "KIVOQueryNewNoticeCountCB", "Load new notice count success. Count : {0}",
     "load new notice count"}};
inline constexpr Function<Answer<KIVOMessage>(std::int64_t memberNo, std::string text)> SendTextMessage{
    {Module::Message, 3}, {"onMessageSend", "KIVOSendTextMessageCB", "Send text message success", "send text message"}};
inline constexpr Function<Answer<>(std::int64_t memberNo, std::int32_t type, std::vector<std::uint8_t> data)>
    SendPacket{{KIVOMessage::Class, "kivoSendPacket"},
               {"onPacketSend", "KIVOSendPacketCB", "Send packet success", "send packet"}};

}  // namespace MessageFunction

}  // namespace talvora
