/*
 * Loads mail texts, help pages, server notices and forbidden words, and answers lookups on them.
 * Mail and help each have a main map and an index that is built in the same pass, so each pair
 * must be cleared and refilled together. Help pages can be found by id, by title or by position,
 * and the lookup by position goes through the category and title lists to the lookup by title.
 */
#include "client/masterdata/tables/CommunityTables.hpp"

#include <algorithm>

#include "client/foundation/time/Timer.hpp"
#include "client/masterdata/TableRows.hpp"
#include "client/protocol/messages/masterdata/Achievements.hpp"
#include "client/protocol/messages/masterdata/Quests.hpp"

namespace talvora {

// The braces turn the table's numbers into enums without checking that they match a named value.
CommunityTables::Mail::Mail(const Master_Mail& row)
    : Tab{row.Tab},
      Kind{row.MailKind},
      Type{row.MailType},
      ProfileIconName(row.Icon01),
      ItemIconName(row.Icon02),
      title_(row.Title),
      messageText_(row.Text) {}

CommunityTables::Help::Help(const Master_Help& row)
    : Id(row.Id),
      MainCategory(row.Depth1),
      SubCategory(row.Depth2),
      subCategoryString_(row.Category),
      script_(row.Script) {}

CommunityTables::InGameNotice::InGameNotice(const Master_Notice& row)
    : NoticeId(row.NoticeID),
      StartTime(row.StartTime),
      EndTime(row.EndTime),
      RepeatTime(row.RepeatTime),
      Notice(row.Notice) {}

bool CommunityTables::InGameNotice::IsActive() const {
  const std::uint64_t now = Timer::GetUnixTime();
  // Both ends are excluded: with a start of 100 and an end of 200, the notice is active from 101
  // to 199.
  return now > StartTime && now < EndTime;
}

std::string CommunityTables::InGameNotice::ToString() const {
  return "[InGameNotice] " + std::to_string(NoticeId) + " Notice : " + Notice +
         " StartTime : " + std::to_string(StartTime) + " EndTime : " + std::to_string(EndTime) +
         " RepeatTime : " + std::to_string(RepeatTime);
}

void CommunityTables::SetMailData(const Master_Mails& table) {
  mails_.Clear();
  mailKindsByTab_.Clear();
  for (const Master_Mail& row : table.Data) {
    // The key joins kind and reward type, so one kind can have several rows with different icons
    // and texts.
    const auto mail = AddRow<Rows::First>(mails_, {Mail::MailKind{row.MailKind}, RewardType{row.MailType}}, row);
    if (!mail) continue;
    std::vector<Mail::MailKind>& kinds = mailKindsByTab_[mail->Tab];
    // Without this check, a kind with two reward types would appear twice in its tab.
    if (std::ranges::find(kinds, mail->Kind) == kinds.end()) kinds.push_back(mail->Kind);
  }
}

// Searches the index of SetMailData in the opposite direction, from kind to tab. If several tabs
// list the kind, the first in map order wins. A kind that no tab lists counts as Gift.
CommunityTables::Mail::MailTab CommunityTables::GetMailTab(Mail::MailKind kind) const {
  for (const auto& [tab, kinds] : mailKindsByTab_) {
    if (std::ranges::find(kinds, kind) != kinds.end()) return tab;
  }
  return Mail::MailTab::Gift;
}

void CommunityTables::SetHelpData(const Master_Helps& table) {
  helps_.Clear();
  helpsByCategory_.Clear();
  for (const Master_Help& row : table.Data) {
    if (const auto help = AddRow<Rows::First>(helps_, row.Id, row))
      helpsByCategory_[help->MainCategory].push_back(help);
  }
}

RowList<CommunityTables::Help> CommunityTables::GetHelps() const {
  return FindRows(helps_, [](const Help&) { return true; });
}

IdList CommunityTables::GetHelpCategorys() const {
  IdList categories;
  for (const auto& [category, helps] : helpsByCategory_) categories.push_back(category);
  return categories;
}

std::vector<std::string> CommunityTables::GetHelpSubCategoryTexts(std::int32_t mainCategory) const {
  const RowList<Help>& helps = helpsByCategory_.Get(mainCategory);
  // Several pages can share a subcategory, so the set is used to count the different ones.
  OrderedSet<std::int32_t> subCategories;
  for (const auto& help : helps) subCategories.Add(help->SubCategory);

  std::vector<std::string> texts(subCategories.Size());
  std::size_t filled = 0;
  for (const auto& help : helps) {
    // Takes the title of the first page that has the next number in sequence. For 1, 1, 2, 3 the
    // second 1 is passed over and three titles result. For 2, 1, 3 only the title of 1 is found
    // and two entries stay empty. Each step uses up a different number from the set, so `filled`
    // can't run past the end of `texts`.
    if (help->SubCategory == static_cast<std::int32_t>(filled) + 1) texts[filled++] = help->SubCategoryString();
  }
  return texts;
}

RowPtr<CommunityTables::Help> CommunityTables::GetHelp(std::int32_t mainCategory,
                                                       const std::string& subCategory) const {
  // Compares translated titles, so the caller must pass the title as SubCategoryString returns it.
  // If two pages share a title, the first in the category's list is found.
  return FindFirstRow(helpsByCategory_.Get(mainCategory),
                      [&](const Help& help) { return help.SubCategoryString() == subCategory; });
}

RowPtr<CommunityTables::Help> CommunityTables::GetHelp(std::int32_t mainCategory, std::int32_t subCategory) const {
  const IdList categories = GetHelpCategorys();
  if (mainCategory < 0 || mainCategory >= std::ssize(categories)) return nullptr;
  const std::vector<std::string> texts = GetHelpSubCategoryTexts(categories[mainCategory]);
  if (subCategory < 0 || subCategory >= std::ssize(texts)) return nullptr;
  // The std::string argument selects the overload that searches by title, so this call doesn't
  // recurse.
  return GetHelp(categories[mainCategory], texts[subCategory]);
}

void CommunityTables::SetInGameNoticeData(const Master_Notices& notices) {
  notices_.clear();
  AppendRows(notices_, notices.Data);
}

void CommunityTables::SetBlackListWordData(const Master_BlackListWords& table) {
  for (const Master_BlackListWord& row : table.Data) {
    // Blank cells are skipped because searching for an empty string succeeds at position 0: an
    // empty word would match every message here, and every name in the next list.
    if (!row.BlacklistWords_Chat.empty()) chatWords_.Add(row.BlacklistWords_Chat);
    if (!row.BlacklistWords_Nickname.empty()) nicknameWords_.Add(row.BlacklistWords_Nickname, false);
    if (!row.NoUseWords_Nickname.empty()) nicknameWords_.Add(row.NoUseWords_Nickname, true);
  }
}

std::string CommunityTables::CheckChatMessage(const std::string& chatMessage) const {
  // A word also counts inside a longer one: "art" is found in "party". The result is the first
  // match in the order of the set, not of the message.
  const auto found = std::ranges::find_if(
      chatWords_, [&](const std::string& word) { return chatMessage.find(word) != std::string::npos; });
  return found == chatWords_.end() ? std::string() : *found;
}

bool CommunityTables::CheckNickName(const std::string& nickName) const {
  return std::ranges::none_of(nicknameWords_, [&](const auto& entry) {
    const auto& [word, isWholeName] = entry;
    // A whole-name entry "king" rejects "king" but allows "kingdom". As a normal entry it rejects
    // both.
    return isWholeName ? nickName == word : nickName.find(word) != std::string::npos;
  });
}

}  // namespace talvora
