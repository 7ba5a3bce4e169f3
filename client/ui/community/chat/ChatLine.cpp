#include "client/ui/community/chat/ChatLine.hpp"

#include <algorithm>

#include "client/masterdata/GoodsTexts.hpp"
#include "client/masterdata/tables/CommunityTables.hpp"
#include "client/protocol/messages/community/Chat.hpp"
#include "client/state/player/PlayerState.hpp"
#include "engine/base/Utf8.hpp"
#include "engine/json/Json.hpp"

namespace talvora {

ChatLine ChatLine::CreateMessage(ChatType type, std::string channel, std::string message) {
  const PlayerState::Player& player = Self();
  return {type, std::move(channel), player.Nickname, player.MemberId, std::move(message)};
}

std::optional<ChatLine> ChatLine::Read(const ChatMessage& received) {
  auto json = parseJson(received.Message).value_or(nullptr);
  if (!json.is_object() || !json["Type"].is_number_integer() || !json["UserId"].is_number_integer() ||
      !json["Channel"].is_string() || !json["Sender"].is_string() || !json["Message"].is_string()) {
    return std::nullopt;
  }
  const std::string name = received.SenderName.empty() ? json["Sender"].get<std::string>() : received.SenderName;
  const ChatLine line{ChatType{json["Type"].get<std::int32_t>()}, json["Channel"].get<std::string>(),
                      ExpandMethods::GetFriendName(received.SenderID, name), json["UserId"].get<std::int64_t>(),
                      json["Message"].get<std::string>()};
  if (received.SenderID != (line.IsOfPlayer() ? line.UserId : 0)) return std::nullopt;
  return line;
}

std::string ChatLine::ToJson() const {
  const nlohmann::ordered_json json{{"Type", static_cast<std::int32_t>(Type)},
                                    {"Channel", Channel},
                                    {"Sender", Sender},
                                    {"UserId", UserId},
                                    {"Message", Message}};
  return json.dump(-1, ' ', false, nlohmann::ordered_json::error_handler_t::replace);
}

std::string ChatLine::Shown() const {
  std::string text = IsOfPlayer() ? Filter(Message) : Message;
  std::ranges::replace(text, '\n', ' ');
  return text;
}

std::string_view ChatLine::Cut(std::string_view text, std::size_t units) {
  std::size_t used = 0;
  for (std::size_t at = 0; at < text.size(); ++at) {
    used += utf16Units(text[at]);
    if (used > units) return text.substr(0, at);
  }
  return text;
}

std::string ChatLine::Filter(std::string text) {
  const std::string word = CommunityRows().CheckChatMessage(text);
  if (word.empty()) return text;
  std::string stars;
  for (const char byte : word) stars.append(utf16Units(byte), '*');
  for (std::size_t at = text.find(word); at != std::string::npos; at = text.find(word, at + stars.size()))
    text.replace(at, word.size(), stars);
  return text;
}

}  // namespace talvora
