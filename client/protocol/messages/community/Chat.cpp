#include "client/protocol/messages/community/Chat.hpp"

#include "client/protocol/MessageCodec.hpp"

namespace talvora::XDR {

MessageTypes CommunityChat() {
  return Register<ChatBanResponse, ChatBanRequest, ChatLoginResponse, ChatLoginRequest, ChatMessage,
                  ChatReportListResponse, ChatReportListRequest, ChatReportResponse, ChatReportRequest,
                  ChatServerInfoResponse, ChatServerInfoRequest, ChatSubscribeResponse, ChatSubscribeRequest,
                  SendChatMessage>();
}

}  // namespace talvora::XDR
