#include "client/protocol/messages/community/Mail.hpp"

#include "client/protocol/MessageCodec.hpp"

namespace talvora::XDR {

MessageTypes CommunityMail() {
  return Register<MailAllReceiveResponse, MailAllReceiveRequest, MailDataResponse, MailDataRequest, MailReceiveResponse,
                  MailReceiveRequest, QueryMailCountResponse, QueryMailCountRequest>();
}

}  // namespace talvora::XDR
