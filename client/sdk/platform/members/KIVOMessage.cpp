#include "client/sdk/platform/members/KIVOMessage.hpp"

namespace talvora {

void KIVOMessage::SendPushNotification(std::int64_t memberNo, const std::string& message, const kivo::Dictionary& data,
                                       OnResult callback) {
  if (memberNo > 0 && !message.empty())
    return MessageFunction::SendPushNotification(memberNo, message, data, std::move(callback));
  if (!callback) return;
  callback({KIVO_RESULT_CODE_INVALID_PARAMETER, "Failed to send push notification. Invalid parameter.", 0,
            KIVOResultDomain::KIVO_RESULT_DOMAIN_KIVOSERVICE});
}

void KIVOMessage::SetPushNotification(bool enable, OnResult callback) {
  MessageFunction::SetPushNotification(enable, std::move(callback));
}

bool KIVOMessage::IsEnablePushNotification() { return MessageFunction::IsEnablePushNotification(); }

void KIVOMessage::AlertAdPushAgreement(OnConsent callback) {
  MessageFunction::AlertAdPushAgreement(std::move(callback));
}

void KIVOMessage::SetAdPushAgreement(bool agreedAd, bool agreedNight, bool useResultUI, OnConsent callback) {
  MessageFunction::SetAdPushAgreement(agreedAd, agreedNight, useResultUI, std::move(callback));
}

void KIVOMessage::GetAdPushAgreement(OnConsent callback) { MessageFunction::GetAdPushAgreement(std::move(callback)); }

void KIVOMessage::LoadMessagesFromMessageNo(std::int64_t messageNo, std::int32_t count,
                                            kivo::Answer<std::vector<KIVOMessage>>::Callback callback) {
  MessageFunction::LoadMessagesFromMessageNo(messageNo, count, std::move(callback));
}

void KIVOMessage::QueryNewMessageCount(OnCount callback) { MessageFunction::QueryNewMessageCount(std::move(callback)); }
void KIVOMessage::QueryNewNoticeCount(OnCount callback) { MessageFunction::QueryNewNoticeCount(std::move(callback)); }

void KIVOMessage::SendTextMessage(std::int64_t memberNo, const std::string& text,
                                  kivo::Answer<KIVOMessage>::Callback callback) {
  MessageFunction::SendTextMessage(memberNo, text, std::move(callback));
}

void KIVOMessage::SendPacket(std::int64_t memberNo, std::int32_t type, const std::vector<std::uint8_t>& data,
                             OnResult callback) {
  MessageFunction::SendPacket(memberNo, type, data, std::move(callback));
}

}  // namespace talvora
