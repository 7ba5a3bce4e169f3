#pragma once

#include "client/sdk/platform/bridge/PlatformObject.hpp"
#include "engine/scene/Action.hpp"

namespace talvora {

enum class KIVOMessageContentType : std::int32_t { Text, Image };

// A message between members. The static functions also send packets and push notifications, and store the player's
// consent to them. To receive messages, use KIVOEventListener.
class KIVOMessage : public PlatformObject {
  template <class Signature>
  using Function = kivo::Function<Signature>;
  template <class... Payload>
  using Answer = kivo::Answer<Payload...>;
  static constexpr std::string_view Class = "com.drevik.kivo.deprecated.KivoMessage";

 public:
  using PlatformObject::PlatformObject;

  static constexpr Function<Answer<>(std::int64_t memberNo, std::string message, kivo::Dictionary data)> SendPush{
      {PlatformModule::Util, 8},
      {"onPushNotificationSend", "KIVOSendPushNotificationCB", "Send push notification success",
       "send push notification"}};
  // Fails immediately if the member number or the message is missing.
  static void SendPushNotification(std::int64_t memberNo, const std::string& message, const kivo::Dictionary& data,
                                   kivo::ResultDelegate callback);
  static constexpr Function<Answer<>(bool enable)> SetPushNotification{
      {PlatformModule::Util, 9},
      {"onPushNotificationSet", "KIVOSetPushNotificationCB", "Set push notification success", "set push notification"}};
  static constexpr kivo::Query<bool()> IsEnablePushNotification{{PlatformModule::Util, 8}};

  // The player's consent to advertising notifications by day and at night. With `useResultUI`, the platform shows the
  // player which consent it has stored.
  using OnConsent = Action<const KIVOResult&, bool /*agreedAd*/, bool /*agreedNight*/>;
  static constexpr Answer<bool, bool> onAdPushAgreement{"onAdPushAgreement", "AdPushAgreementCB",
                                                        "AdPushAgreement success", "check the agreement of Ad Push"};
  static constexpr Function<Answer<bool, bool>()> AlertAdPushAgreement{{PlatformModule::Util, 26},
                                                                       onAdPushAgreement};  // asks the player
  static constexpr Function<Answer<bool, bool>(bool agreedAd, bool agreedNight, bool useResultUI)> SetAdPushAgreement{
      {PlatformModule::Util, 27}, onAdPushAgreement};
  static constexpr Function<Answer<bool, bool>()> GetAdPushAgreement{{PlatformModule::Util, 28}, onAdPushAgreement};

  static constexpr Function<Answer<std::vector<KIVOMessage>>(std::int64_t messageNo, std::int32_t count)>
      LoadMessagesFromMessageNo{{PlatformModule::Message, 0},
                                {"onMessageLoad", "KIVOLoadMessagesCB", "Load message success", "load message"}};
  static constexpr Function<Answer<std::int32_t>()> QueryNewMessageCount{
      {PlatformModule::Message, 1},
      {"onNewMessageCountLoad", "KIVOQueryNewMessageCountCB", "Load new message count success. Count : {0}",
       "load new message count"}};
  static constexpr Function<Answer<std::int32_t>()> QueryNewNoticeCount{
      {PlatformModule::Message, 2},
      {"onNewNoticeCountLoad", "KIVOQueryNewNoticeCountCB", "Load new notice count success. Count : {0}",
       "load new notice count"}};
  static constexpr Function<Answer<KIVOMessage>(std::int64_t memberNo, std::string text)> SendTextMessage{
      {PlatformModule::Message, 3},
      {"onMessageSend", "KIVOSendTextMessageCB", "Send text message success", "send text message"}};
  static constexpr Function<Answer<>(std::int64_t memberNo, std::int32_t type, std::vector<std::uint8_t> data)>
      SendPacket{{Class, "kivoSendPacket"}, {"onPacketSend", "KIVOSendPacketCB", "Send packet success", "send packet"}};

  std::int64_t GetMessageNo() const { return Get<std::int64_t>({Class, "getMessageNo"}); }
  std::int64_t GetSenderMemberNo() const { return Get<std::int64_t>({Class, "getSenderMemberNo"}); }
  std::int64_t GetReceiverMemberNo() const { return Get<std::int64_t>({Class, "getReceiverMemberNo"}); }
  KIVOMessageContentType GetContentType() const { return Get<KIVOMessageContentType>({Class, "getContentType"}); }
  std::string GetContent() const { return Get<std::string>({Class, "getContent"}); }
  DateTime GetSendedDate() const { return Get<DateTime>({Class, "getSentDate"}); }
  bool IsSenderAdmin() const { return Get<bool>({Class, "isSenderAdmin"}); }
  bool IsReceiverAdmin() const { return Get<bool>({Class, "isReceiverAdmin"}); }
};

}  // namespace talvora
