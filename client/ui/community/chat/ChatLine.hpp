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

// A line of the chat. Sent to the chat server as JSON.
struct ChatLine {
  ChatType Type = ChatType::NONE;
  std::string Channel, Sender;
  std::int64_t UserId = 0;
  std::string Message;

  // Creates a line with the player as the sender.
  static ChatLine CreateMessage(ChatType type, std::string channel, std::string message);
  // Empty if the message isn't a valid line, or if its sender is forged: only the server, whose id is 0, may send
  // notices and tips, and a player's line must contain that player's id.
  static std::optional<ChatLine> Read(const ChatMessage& received);
  std::string ToJson() const;

  ChatType Kind() const { return Channel == "ANNOUNCE" ? ChatType::NOTICE : Type; }
  bool IsFromPlayer() const { return Kind() != ChatType::NOTICE && Kind() != ChatType::TIP; }
  // Returns the message without line breaks. If a player wrote it, replaces bad words with stars. Doesn't escape tags.
  std::string Shown() const;

  static bool IsShortEnough(std::string_view text) { return utf16Length(text) <= 140; }
  // Finds the first blacklisted word in the text, and replaces all its occurrences with stars.
  static std::string Filter(std::string text);
};

}  // namespace talvora
