#include "client/sdk/platform/members/KIVOGameMail.hpp"

namespace talvora {

void KIVOGameMail::LoadGameMails(std::int32_t contentType, KIVOGameMailBoxType targetMailBox, DateTime baseDate,
                                 std::int32_t pageNo, std::int32_t pageSize, bool updateReadTime, OnPage callback) {
  MailFunction::LoadGameMails(contentType, targetMailBox, baseDate, pageNo, pageSize, updateReadTime,
                              std::move(callback));
}

void KIVOGameMail::QueryNewGameMailCount(std::int32_t contentType, kivo::Answer<std::int32_t>::Callback callback) {
  MailFunction::QueryNewGameMailCount(contentType, std::move(callback));
}

void KIVOGameMail::SendGameMail(std::int64_t memberNo, std::int32_t contentType, const std::string& content,
                                kivo::Answer<KIVOGameMail>::Callback callback) {
  MailFunction::SendGameMail(memberNo, contentType, content, std::move(callback));
}

void KIVOGameMail::RemoveGameMail(KIVOGameMailBoxType targetMailBox, kivo::ResultDelegate callback) const {
  MailFunction::RemoveGameMail(Index(), targetMailBox, std::move(callback));
}

void KIVOGameMail::ModifyGameMail(std::int32_t contentType, const std::string& content,
                                  kivo::ResultDelegate callback) const {
  MailFunction::ModifyGameMail(Index(), contentType, content, std::move(callback));
}

}  // namespace talvora
