#include <openssl/evp.h>

#include "client/sdk/platform/members/KIVOMessage.hpp"
#include "engine/app/App.hpp"
#include "peers/platform/Services.hpp"

namespace talvora::local {
namespace {

constexpr std::size_t LongestMessage = 1000;  // in bytes
constexpr const char *MessageArrives = "onMessageReceive", *PushArrives = "onPushNotificationReceive";

// Checks the database every few frames for messages from other players.
class Postman : public Component {
 public:
  std::weak_ptr<std::function<void()>> Round;

  void onUpdate() override {
    constexpr int framesBetweenRounds = 10;
    const auto round = Round.lock();
    if (round && ++frames_ % framesBetweenRounds == 0) (*round)();
  }

 private:
  unsigned frames_ = 0;
};

ObjectIndex AddMessage(LocalPlatform& p, std::int64_t number) {
  const Row row = p.Db.QueryRows("SELECT sender, receiver, text, time FROM message WHERE no = ?", {number}).at(0);
  const auto isAdmin = [&](const Directory::Value& member) {
    return p.Db.QueryValue("SELECT is_admin FROM member WHERE no = ?", {member}).Flag();
  };
  return p.AddObject({}, {{"getMessageNo", number},
                          {"getSenderMemberNo", row[0].Long()},
                          {"getReceiverMemberNo", row[1].Long()},
                          {"getContentType", KIVOMessageContentType::Text},
                          {"getContent", row[2].Text()},
                          {"getSentDate", row[3].Date()},
                          {"isSenderAdmin", isAdmin(row[0])},
                          {"isReceiverAdmin", isAdmin(row[1])}});
}

// Stores a message in the database, where the member's game will find it.
void SendToMember(LocalPlatform& p, std::int64_t member, const char* handler, const std::string& message) {
  p.Db.Execute("INSERT INTO arrival (member, handler, message) VALUES (?, ?, ?)", {member, handler, message});
}

void ReceiveMessages(LocalPlatform& p) {
  for (const Row& row :
       p.Db.QueryRows("SELECT no, handler, message FROM arrival WHERE member = ? ORDER BY no", {p.Session.MemberNo})) {
    if (!p.Db.Execute("DELETE FROM arrival WHERE no = ?", {row[0]})) continue;
    const bool isMessage = row[1].Text() == MessageArrives;
    p.Event(row[1].Text(), isMessage ? MakeMessage(AddMessage(p, std::stoll(row[2].Text()))) : row[2].Text());
  }
}

std::string EncodeBase64(const std::vector<std::uint8_t>& bytes) {
  std::string text((bytes.size() + 2) / 3 * 4, '\0');
  EVP_EncodeBlock(reinterpret_cast<unsigned char*>(text.data()), bytes.data(), static_cast<int>(bytes.size()));
  return text;
}

}  // namespace

void AddMessageHandlers(LocalPlatform& p) {
  Object& postman = p.Game.world().create("LocalPlatformPostman");
  p.Game.world().keepAcrossScenes(postman);
  postman.add<Postman>().Round = p.Round = std::make_shared<std::function<void()>>([&p] { ReceiveMessages(p); });

  p.On(KIVOMessage::SendTextMessage, [&p](std::int64_t member, std::string text) {
    RequireRecipient(p, member);
    Require(text.size() <= LongestMessage, "The message is too long", KIVO_RESULT_CODE_LONGMSG);
    const std::int64_t number =
        p.Db.QueryValue("INSERT INTO message (sender, receiver, text, time) VALUES (?, ?, ?, ?) RETURNING no",
                        {p.CurrentMember(), member, text, p.Now()})
            .Long();
    SendToMember(p, member, MessageArrives, std::to_string(number));
    return AddMessage(p, number);
  });
  // Returns sent and received messages, and marks the received ones as read.
  p.On(KIVOMessage::LoadMessagesFromMessageNo, [&p](std::int64_t first, std::int32_t count) {
    Records messages;
    for (const std::int64_t number :
         PageOf(p.Db.QueryNumbers("SELECT no FROM message WHERE ? IN (sender, receiver) AND no >= ? ORDER BY no",
                                  {p.CurrentMember(), first}),
                0, count)) {
      p.Db.Execute("UPDATE message SET is_read = 1 WHERE no = ? AND receiver = ?", {number, p.CurrentMember()});
      messages.push_back(AddMessage(p, number));
    }
    return messages;
  });
  // Messages from administrators count as notices.
  const auto unread = [&p](bool isNotice) {
    return [&p, isNotice] {
      return p.Db
          .QueryValue(
              "SELECT count(*) FROM message JOIN member ON member.no = sender WHERE receiver = ? AND NOT is_read AND "
              "is_admin = ?",
              {p.CurrentMember(), isNotice})
          .Int();
    };
  };
  p.On(KIVOMessage::QueryNewMessageCount, unread(false));
  p.On(KIVOMessage::QueryNewNoticeCount, unread(true));

  p.On(KIVOMessage::SendPacket, [&p](std::int64_t member, std::int32_t type, std::vector<std::uint8_t> data) {
    RequireRecipient(p, member);
    SendToMember(p, member, "onPacketReceive",
                 MakeMessage(p.Session.GameNo, type, p.CurrentMember(), EncodeBase64(data)));
  });
  const auto takesPushes = [&p](std::int64_t member) {
    return p.Db.QueryValue("SELECT takes_pushes FROM member WHERE no = ?", {member}).Flag();
  };
  p.On(KIVOMessage::SendPush, [&p, takesPushes](std::int64_t member, std::string message, Dictionary data) {
    RequireRecipient(p, member);
    data["message"] = std::move(message);
    if (takesPushes(member)) SendToMember(p, member, PushArrives, MakeMessage(data));
  });
  p.On(KIVOMessage::SetPushNotification, [&p](bool enable) {
    p.Db.Execute("UPDATE member SET takes_pushes = ? WHERE no = ?", {enable, p.CurrentMember()});
  });
  p.On(KIVOMessage::IsEnablePushNotification, [&p, takesPushes] { return takesPushes(p.CurrentMember()); });
}

}  // namespace talvora::local
