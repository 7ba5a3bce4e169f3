#include "client/sdk/platform/members/KIVOMessage.hpp"

namespace talvora {

void KIVOMessage::SendPushNotification(std::int64_t memberNo, const std::string& message, const kivo::Dictionary& data,
                                       kivo::ResultDelegate callback) {
  if (memberNo > 0 && !message.empty())
    SendPush(memberNo, message, data, std::move(callback));
  else if (callback)
    callback({KIVO_RESULT_CODE_INVALID_PARAMETER, "Failed to send push notification. Invalid parameter.", 0,
              KIVOResultDomain::KIVO_RESULT_DOMAIN_KIVOSERVICE});
}

}  // namespace talvora
