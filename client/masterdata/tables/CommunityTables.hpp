#pragma once

#include "client/masterdata/RowPtr.hpp"

namespace talvora {

struct Master_BlackListWords;
struct Master_Help;
struct Master_Helps;
struct Master_Mail;
struct Master_Mails;
struct Master_Notice;
struct Master_Notices;

// The icons and texts of each kind of mail, as well as help pages, server notices and forbidden words.
class CommunityTables {
 public:
  class Mail {
   public:
    enum class MailTab : std::int32_t { FriendPoint = 0, Bonus = 1, Gift = 2, Max = 3 };
    enum class MailKind : std::int32_t {
      FriendPoint = 1,
      Bonus = 2,
      Gift = 3,
      Attendance = 4,
      Ranking = 5,
      Services = 6,
      Auth = 7,
      LevelUp = 8,
    };

    explicit Mail(const Master_Mail& row);

    MailTab Tab;
    MailKind Kind;
    RewardType Type;
    std::string ProfileIconName;
    std::string ItemIconName;

    std::string Title() const { return LocalisedText(title_); }
    std::string MessageText() const { return LocalisedText(messageText_); }

   private:
    std::string title_;
    std::string messageText_;
  };

  class Help {
   public:
    explicit Help(const Master_Help& row);

    std::int32_t Id;
    std::int32_t MainCategory;  // starts at 1, like SubCategory
    std::int32_t SubCategory;

    std::string SubCategoryString() const { return LocalisedText(subCategoryString_); }
    std::string Script() const { return LocalisedText(script_); }

   private:
    std::string subCategoryString_;
    std::string script_;
  };

  struct InGameNotice {
    explicit InGameNotice(const Master_Notice& row);

    std::int32_t NoticeId;
    std::uint64_t StartTime, EndTime;  // Unix times
    std::int32_t RepeatTime;           // seconds between two displays
    std::string Notice;

    bool IsActive() const;
    std::string ToString() const;
  };

  void SetMailData(const Master_Mails& table);
  void SetHelpData(const Master_Helps& table);
  // SetInGameNoticeData is called when the server sends its notices, not when the tables are loaded.
  void SetInGameNoticeData(const Master_Notices& notices);
  void SetBlackListWordData(const Master_BlackListWords& table);

  RowPtr<Mail> GetMailData(Mail::MailKind kind, RewardType type) const { return mails_.Get({kind, type}); }
  const std::vector<Mail::MailKind>& GetMailKindList(Mail::MailTab tab) const { return mailKindsByTab_.Get(tab); }
  Mail::MailTab GetMailTab(Mail::MailKind kind) const;

  RowList<Help> GetHelps() const;
  RowPtr<Help> GetHelp(std::int32_t id) const { return helps_.Get(id); }
  IdList GetHelpCategorys() const;
  // Returns the titles of a category's help pages. If the table isn't sorted by SubCategory, some titles are empty.
  std::vector<std::string> GetHelpSubCategoryTexts(std::int32_t mainCategory) const;
  RowPtr<Help> GetHelp(std::int32_t mainCategory, const std::string& subCategory) const;
  // Takes indices into the results of GetHelpCategorys and GetHelpSubCategoryTexts.
  RowPtr<Help> GetHelp(std::int32_t mainCategory, std::int32_t subCategory) const;

  const RowList<InGameNotice>& InGameNotices() const { return notices_; }

  // Returns the first forbidden word in a message, or an empty string.
  std::string CheckChatMessage(const std::string& chatMessage) const;
  // True if the name contains no forbidden word.
  bool CheckNickName(const std::string& nickName) const;

 protected:
  void InitNotices() { notices_.clear(); }

 private:
  OrderedMap<std::pair<Mail::MailKind, RewardType>, RowPtr<Mail>> mails_;
  OrderedMap<Mail::MailTab, std::vector<Mail::MailKind>> mailKindsByTab_;
  OrderedMap<std::int32_t, RowPtr<Help>> helps_;
  OrderedMap<std::int32_t, RowList<Help>> helpsByCategory_;
  RowList<InGameNotice> notices_;
  OrderedSet<std::string> chatWords_;
  // True if the word is only forbidden as the whole name, false if names mustn't contain it at all.
  OrderedMap<std::string, bool> nicknameWords_;
};

const CommunityTables& CommunityRows();

}  // namespace talvora
