#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "engine/base/Utf8.hpp"

namespace talvora {

struct ChatMessage;

enum class ChatTab : std::int32_t { GENERAL = 0, GUILD = 1 };
enum class ChatType : std::int32_t { NONE = 0, NOTICE = 1, TIP = 2, SYSTEM = 3, GUILD = 4 };

// What the chat shows, and as JSON what travels in its messages.
struct ChatLine {
  ChatType Type = ChatType::NONE;
  std::string Channel, Sender;
  std::int64_t UserId = 0;
  std::string Message;

  // A line of this player.
  static ChatLine CreateMessage(ChatType type, std::string channel, std::string message);
  // None for what is no line, and for a line that pretends: only the server, sender 0, gives notices and tips, and a
  // player speaks as the one whom the server names.
  static std::optional<ChatLine> Read(const ChatMessage& received);
  std::string ToJson() const;

  ChatType Kind() const { return Channel == "ANNOUNCE" ? ChatType::NOTICE : Type; }
  bool IsOfPlayer() const { return Kind() != ChatType::NOTICE && Kind() != ChatType::TIP; }
  // The message in one line, and filtered where a player wrote it. Plain text.
  std::string Shown() const;

  // Whether it isn't too long to be sent.
  static bool Fits(std::string_view text) { return utf16Length(text) <= 140; }
  // Stars the first word of the black list that it holds, wherever that stands.
  static std::string Filter(std::string text);
};

}  // namespace talvora
