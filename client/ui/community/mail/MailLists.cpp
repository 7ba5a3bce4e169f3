/*
 * Sorts fetched mails into lists by tab, and derives their texts and pictures from the mail table.
 * The row found by a mail's kind and type decides both its tab and its wording. Attachments with a
 * lookup type take their name and picture from the goods' own data instead.
 */
#include "client/ui/community/mail/MailLists.hpp"

#include <algorithm>

#include "client/masterdata/GoodsTexts.hpp"
#include "client/ui/community/Shorthands.hpp"
#include "engine/base/Format.hpp"

namespace talvora {
namespace {

// Returns the type for looking up the attachment's name and picture. Empty for goods such as gold, whose picture is in
// the mail table.
std::optional<RewardType> LookupTypeOf(const Proto_Mail& mail) {
  using enum RewardType;
  const auto type = static_cast<RewardType>(mail.MailType);
  // A drop table is presented as a Piggy, so both share one lookup.
  if (type == PiggyDropTable) return Piggy;
  if (type == Piggy || type == Item || type == Unit || type == Deco || type == Cart) return type;
  return std::nullopt;
}

}  // namespace

void MailLists::Add(const Proto_Mail& mail) {
  const auto row = MailLook::RowOf(mail);
  if (!row) return;
  std::vector<Proto_Mail>& list = ListOf(row->Tab);
  // A mail that is fetched again keeps its place in the list.
  if (const auto known = std::ranges::find(list, mail.MailId, &Proto_Mail::MailId); known != list.end())
    *known = mail;
  else
    list.push_back(mail);
}

std::optional<Proto_Mail> MailLists::Remove(std::int32_t mailId) {
  for (auto& [tab, list] : tabs_) {
    const auto found = std::ranges::find(list, mailId, &Proto_Mail::MailId);
    if (found == list.end()) continue;
    // Taken out before the erase, which destroys the element and invalidates the iterator.
    Proto_Mail mail = std::move(*found);
    list.erase(found);
    return mail;
  }
  return std::nullopt;
}

// Creates the tab's list on first use. That can move the other lists, so don't keep a returned
// reference across a call for a new tab.
std::vector<Proto_Mail>& MailLists::ListOf(MailTab tab) {
  for (auto& [each, list] : tabs_)
    if (each == tab) return list;
  return tabs_.emplace_back(tab, std::vector<Proto_Mail>()).second;
}

RowPtr<CommunityTables::Mail> MailLook::RowOf(const Proto_Mail& mail) {
  return CommunityRows().GetMailData(static_cast<CommunityTables::Mail::MailKind>(mail.MailKind),
                                     static_cast<RewardType>(mail.MailType));
}

std::string MailLook::Title(const Proto_Mail& mail) {
  const auto row = RowOf(mail);
  if (!row) return "";
  return row->Type == RewardType::FriendPoint ? formatText(row->Title(), EscapeTags(mail.Sender)) : row->Title();
}

std::string MailLook::Message(const Proto_Mail& mail) {
  const auto row = RowOf(mail);
  if (!row) return "";
  // With a lookup type, the text's argument 0 is the attachment's name and 1 is the count.
  // Otherwise argument 0 is the count itself.
  if (const auto type = LookupTypeOf(mail))
    return formatText(row->MessageText(), ExpandMethods::GetString(*type, mail.MailValue1), mail.MailValue2);
  return formatText(row->MessageText(), mail.MailValue2);
}

std::string MailLook::RewardSprite(const Proto_Mail& mail) {
  const auto row = RowOf(mail);
  if (!row) return "";
  const auto type = LookupTypeOf(mail);
  return type ? ExpandMethods::GetSpriteName(*type, mail.MailValue1) : row->ItemIconName;
}

}  // namespace talvora
