/*
 * Converts chat lines to and from the JSON text carried inside a chat message, and prepares them
 * for display. Read() rejects malformed lines and those whose claimed author doesn't match the
 * message's sender. Filtering happens only in Shown(), so Message keeps the text as received.
 */
#include "client/ui/community/chat/ChatLine.hpp"

#include <algorithm>

#include "client/masterdata/GoodsTexts.hpp"
#include "client/masterdata/tables/CommunityTables.hpp"
#include "client/protocol/messages/community/Chat.hpp"
#include "client/state/player/PlayerState.hpp"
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
  // The name delivered with the message wins over the one written inside the JSON.
  const std::string name = received.SenderName.empty() ? json["Sender"].get<std::string>() : received.SenderName;
  ChatLine line{ChatType{json["Type"].get<std::int32_t>()}, json["Channel"].get<std::string>(),
                ExpandMethods::GetFriendName(received.SenderID, name), json["UserId"].get<std::int64_t>(),
                json["Message"].get<std::string>()};
  // A player's line must carry its sender's id, and other lines need sender 0. UserId 8 from
  // sender 7 is dropped.
  if (received.SenderID != (line.IsFromPlayer() ? line.UserId : 0)) return std::nullopt;
  return line;
}

std::string ChatLine::ToJson() const {
  const nlohmann::ordered_json json{{"Type", static_cast<std::int32_t>(Type)},
                                    {"Channel", Channel},
                                    {"Sender", Sender},
                                    {"UserId", UserId},
                                    {"Message", Message}};
  // Replaces invalid UTF-8, which would otherwise make dump() throw.
  return json.dump(-1, ' ', false, nlohmann::ordered_json::error_handler_t::replace);
}

std::string ChatLine::Shown() const {
  std::string text = IsFromPlayer() ? Filter(Message) : Message;
  std::ranges::replace(text, '\n', ' ');
  return text;
}

std::string ChatLine::Filter(std::string text) {
  const std::string word = CommunityRows().CheckChatMessage(text);
  if (word.empty()) return text;
  const std::string stars(utf16Length(word), '*');
  // Continues behind the inserted stars, not behind the word's old length: two Hangul syllables
  // take 6 bytes but become 2 stars.
  for (std::size_t at = text.find(word); at != std::string::npos; at = text.find(word, at + stars.size()))
    text.replace(at, word.size(), stars);
  return text;
}

}  // namespace talvora
