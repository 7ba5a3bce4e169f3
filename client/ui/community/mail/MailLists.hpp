#pragma once

#include <optional>
#include <vector>

#include "client/masterdata/tables/CommunityTables.hpp"
#include "client/protocol/messages/community/Mail.hpp"

namespace talvora {

// The mail that the server has listed, by tab and in the order of its arrival.
class MailLists {
 public:
  using MailTab = CommunityTables::Mail::MailTab;

  // Under the tab of its row in the mail table; without a row it is left out. A known one is replaced where it stands.
  void Add(const Proto_Mail& mail);
  // From whichever tab holds it.
  std::optional<Proto_Mail> Remove(std::int32_t mailId);
  void Clear(MailTab tab) { Of(tab).clear(); }

  std::vector<Proto_Mail>& Of(MailTab tab);

 private:
  std::vector<std::pair<MailTab, std::vector<Proto_Mail>>> tabs_;
};

// What a mail looks like. Its texts and sprite are empty without a row in the mail table.
namespace MailLook {

Record<CommunityTables::Mail> RowOf(const Proto_Mail& mail);
std::string Title(const Proto_Mail& mail);
std::string Message(const Proto_Mail& mail);
std::string RewardSprite(const Proto_Mail& mail);

}  // namespace MailLook

}  // namespace talvora
