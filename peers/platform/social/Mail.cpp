#include "client/sdk/platform/members/KIVOGameMail.hpp"
#include "peers/platform/Services.hpp"

namespace talvora::local {
namespace {

struct MailOf {
  std::int64_t Number;
};

ObjectIndex AddMail(LocalPlatform& p, std::int64_t number) {
  return p.AddObject(MailOf{number}, [&p, number] {
    const Row row = p.Db.QueryRows(
                            "SELECT sender, receiver, type, content, sent, received, s.is_admin, r.is_admin FROM mail "
                            "JOIN member s ON s.no = sender JOIN member r ON r.no = receiver WHERE mail.no = ?",
                            {number})
                        .at(0);
    return ObjectFields{{"getMailNo", number},
                        {"getSenderMemberNo", row[0].Long()},
                        {"getReceiverMemberNo", row[1].Long()},
                        {"getContentType", row[2].Int()},
                        {"getContent", row[3].Text()},
                        {"getSentDate", row[4].Date()},
                        {"getReceivedDate", row[5].Date()},
                        {"isSenderAdmin", row[6].Flag()},
                        {"isReceiverAdmin", row[7].Flag()},
                        {"getReserved", ""}};
  });
}

}  // namespace

void AddMailHandlers(LocalPlatform& p) {
  using Box = KIVOGameMailBoxType;
  p.On(KIVOGameMail::SendGameMail, [&p](std::int64_t member, std::int32_t type, std::string content) {
    RequireRecipient(p, member);
    return AddMail(
        p,
        p.Db.QueryValue("INSERT INTO mail (sender, receiver, type, content, sent) VALUES (?, ?, ?, ?, ?) RETURNING no",
                        {p.CurrentMember(), member, type, content, p.Now()})
            .Long());
  });
  // Returns mail sent up to the given date, newest first. Page numbers start at 1.
  p.On(KIVOGameMail::LoadGameMails,
       [&p](std::int32_t type, Box box, DateTime until, std::int32_t page, std::int32_t size, bool marksRead) {
         const auto all = p.Db.QueryNumbers(
             "SELECT no FROM mail WHERE iif(?2, receiver = ?1 AND in_inbox, sender = ?1 AND in_outbox) AND type = ?3 "
             "AND sent <= ?4 ORDER BY no DESC",
             {p.CurrentMember(), box == Box::Incoming, type, until});
         Records mails;
         for (const std::int64_t number : PageOf(all, (std::int64_t{page} - 1) * size, size)) {
           if (marksRead)
             p.Db.Execute("UPDATE mail SET received = ifnull(received, ?) WHERE no = ? AND receiver = ?",
                          {p.Now(), number, p.CurrentMember()});
           mails.push_back(AddMail(p, number));
         }
         return std::tuple(mails, static_cast<std::int32_t>(all.size()));
       });
  p.On(KIVOGameMail::QueryNewGameMailCount, [&p](std::int32_t type) {
    return p.Db
        .QueryValue("SELECT count(*) FROM mail WHERE receiver = ? AND in_inbox AND type = ? AND received IS NULL",
                    {p.CurrentMember(), type})
        .Int();
  });
  p.On(KIVOGameMail::RemoveGameMail, [&p](ObjectIndex mail, Box box) {
    const char* sql = box == Box::Incoming ? "UPDATE mail SET in_inbox = 0 WHERE no = ? AND receiver = ? AND in_inbox"
                                           : "UPDATE mail SET in_outbox = 0 WHERE no = ? AND sender = ? AND in_outbox";
    Require(p.Db.Execute(sql, {p.SubjectOf<MailOf>(mail).Number, p.CurrentMember()}),
            "The mail isn't in the member's box", KIVO_RESULT_CODE_DELETEGAMEMAIL);
  });
  // The sender can change a message until it's read. The receiver can change it while it's in the inbox.
  p.On(KIVOGameMail::ModifyGameMail, [&p](ObjectIndex mail, std::int32_t type, std::string content) {
    const bool isHis = p.Db.Execute(
        "UPDATE mail SET type = ?3, content = ?4 WHERE no = ?1 AND ((receiver = ?2 AND in_inbox) OR (sender = ?2 AND "
        "in_outbox AND received IS NULL))",
        {p.SubjectOf<MailOf>(mail).Number, p.CurrentMember(), type, content});
    Require(isHis, "The member can't change this mail", KIVO_RESULT_CODE_MODIFYGAMEMAIL);
  });
}

}  // namespace talvora::local
