#pragma once

#include "client/sdk/platform/bridge/PlatformObject.hpp"

namespace talvora {

enum class KIVOGameMailBoxType : std::int32_t { Outgoing, Incoming };

// Mail between members, stored by the platform. Each game decides what the content and its type mean.
class KIVOGameMail : public PlatformObject {
  template <class... Payload>
  using Answer = kivo::Answer<Payload...>;
  static constexpr std::string_view Class = "com.drevik.kivo.deprecated.KivoGameMail";

 public:
  using PlatformObject::PlatformObject;

  // The callback also receives the number of messages in the box. `updateReadTime` marks the loaded messages as read.
  static constexpr kivo::Function<Answer<std::vector<KIVOGameMail>, std::int32_t>(
      std::int32_t contentType, KIVOGameMailBoxType targetMailBox, DateTime baseDate, std::int32_t pageNo,
      std::int32_t pageSize, bool updateReadTime)>
      LoadGameMails{{PlatformModule::Mail, 0},
                    {"onGameMailsLoad", "KIVOLoadGameMailsForPageCB",
                     "Load game mails success\nLoaded game mail count : {0}", "load game mails"}};
  static constexpr kivo::Function<Answer<std::int32_t>(std::int32_t contentType)> QueryNewGameMailCount{
      {PlatformModule::Mail, 1},
      {"onGameMailCountLoad", "KIVOQueryNewGameMailCountCB",
       "Query new game mail count success\nNew game mail count : {0}", "query new game mail count"}};
  static constexpr kivo::Function<Answer<KIVOGameMail>(std::int64_t memberNo, std::int32_t contentType,
                                                       std::string content)>
      SendGameMail{{PlatformModule::Mail, 2},
                   {"onGameMailSend", "KIVOSendGameMailCB", "Send game mail success", "send game mail"}};
  static constexpr kivo::Function<Answer<>(ObjectIndex, KIVOGameMailBoxType targetMailBox)> RemoveGameMail{
      {Class, "removeGameMail"},
      {"onGameMailRemove", "KIVORemoveGameMailCB", "Remove game mail success", "remove game mail"}};
  static constexpr kivo::Function<Answer<>(ObjectIndex, std::int32_t contentType, std::string content)> ModifyGameMail{
      {Class, "modifyGameMail"},
      {"onGameMailModify", "KIVOModifyGameMailCB", "Modify game mail success", "modify game mail"}};

  std::int64_t GetMailNo() const { return Get<std::int64_t>({Class, "getMailNo"}); }
  std::int64_t GetSenderMemberNo() const { return Get<std::int64_t>({Class, "getSenderMemberNo"}); }
  std::int64_t GetReceiverMemberNo() const { return Get<std::int64_t>({Class, "getReceiverMemberNo"}); }
  bool IsSenderAdmin() const { return Get<bool>({Class, "isSenderAdmin"}); }
  bool IsReceiverAdmin() const { return Get<bool>({Class, "isReceiverAdmin"}); }
  std::int32_t GetContentType() const { return Get<std::int32_t>({Class, "getContentType"}); }
  std::string GetContent() const { return Get<std::string>({Class, "getContent"}); }
  DateTime GetSentDate() const { return Get<DateTime>({Class, "getSentDate"}); }
  DateTime GetReceivedDate() const { return Get<DateTime>({Class, "getReceivedDate"}); }  // MinimumDate if unread
  std::string GetReserved() const { return Get<std::string>({Class, "getReserved"}); }
};

}  // namespace talvora
