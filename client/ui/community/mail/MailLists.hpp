#pragma once

#include <optional>
#include <vector>

#include "client/masterdata/tables/CommunityTables.hpp"
#include "client/protocol/messages/community/Mail.hpp"

namespace talvora {

// The mails fetched from the server, listed by tab in the order of arrival.
class MailLists {
 public:
  using MailTab = CommunityTables::Mail::MailTab;

  // Adds the mail to its tab, or replaces the listed mail with the same id. Ignores mails without a row in the mail
  // table.
  void Add(const Proto_Mail& mail);
  // Removes the mail from its tab and returns it. Empty if it isn't listed.
  std::optional<Proto_Mail> Remove(std::int32_t mailId);
  void Clear(MailTab tab) { ListOf(tab).clear(); }

  std::vector<Proto_Mail>& ListOf(MailTab tab);

 private:
  std::vector<std::pair<MailTab, std::vector<Proto_Mail>>> tabs_;
};

// A mail's texts and picture. Empty if the mail table has no row for the mail.
namespace MailLook {

RowPtr<CommunityTables::Mail> RowOf(const Proto_Mail& mail);
std::string Title(const Proto_Mail& mail);
std::string Message(const Proto_Mail& mail);
std::string RewardSprite(const Proto_Mail& mail);

}  // namespace MailLook

}  // namespace talvora
