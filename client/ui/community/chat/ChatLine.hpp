#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace talvora {

struct ChatMessage;

enum class ChatTab : std::int32_t { GENERAL = 0, GUILD = 1 };
enum class ChatType : std::int32_t { NONE = 0, NOTICE = 1, TIP = 2, SYSTEM = 3, GUILD = 4 };

// What the chat shows, and as JSON what travels in its messages.
struct ChatLine {
  static constexpr std::size_t MostUnits = 140;  // of UTF-16, in a line that is sent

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

  // Never inside a surrogate pair.
  static std::string_view Cut(std::string_view text, std::size_t units = MostUnits);
  // Stars the first word of the black list that it holds, wherever that stands.
  static std::string Filter(std::string text);
};

}  // namespace talvora
