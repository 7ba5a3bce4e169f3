#pragma once

#include "client/sdk/platform/core/KIVOCore.hpp"
#include "engine/platform/Http.hpp"
#include "peers/platform/DeviceAccounts.hpp"
#include "peers/platform/LocalPhone.hpp"
#include "peers/platform/Switchboard.hpp"
#include "peers/platform/directory/Directory.hpp"

namespace talvora {

class App;

struct LocalPlatformSettings {
  std::string GameServerUrl;                    // passed to the game with the service properties
  std::string DownloadUrl;                      // the game's page in the store; if empty, a local page
  std::string CollisionsUrl;                    // told when a player links another member's account; may be empty
  std::string TicketSecret = "local platform";  // shared with the game server
  std::string AccountName = "player";           // the player's name at Google, Facebook and so on
  std::string ProfileImageUrl;                  // the player's picture at the provider; if empty, a drawn one
  std::string PagesUrl;                         // the host of pages and portraits; if empty, the game server
  Path DirectoryFile;                           // games with the same file share their members; may be empty
  std::string ConsumerKey = "local key", ConsumerSecret = "local secret";  // for Facebook
  std::int32_t MateLimit = 100;
};

// Stands in for the native side of the publisher's platform. Each module is implemented in its own source file, in the
// folders beside this file.
//
//   KivoNativeBridge::Instance().Connect(std::make_unique<LocalPlatform>(app, settings));
class LocalPlatform : public Switchboard {
 public:
  LocalPlatform(App& app, LocalPlatformSettings settings);
  ~LocalPlatform() override;

  const std::shared_ptr<LocalPhone> Phone;  // the phone that the platform runs on
  bool IsLaunchedFromPush = false;
  bool Starts = true;  // if false, the platform fails to start

  // OnTermsView shows the terms of use. If `showAdPush` is true, it also asks for consent to advertising. If
  // OnTermsView is empty, the player always agrees.
  struct Consent {
    bool agreed = false, allowsAdPush = false;
  };
  using OnTermsClosed = std::function<void(Consent)>;
  std::function<void(bool showAdPush, OnTermsClosed onClose)> OnTermsView;

  // A web page that OnWebView must show. Call `onClose` once when the page closes. If OnWebView is empty, no pages
  // open.
  struct Page {
    std::string action;
    std::map<std::string, std::string> parameters;
    std::string url;
    std::function<void()> onClose;
  };
  std::function<void(Page)> OnWebView;

  // A question or notice that OnDialog must show. If OnDialog is empty, the answer is always yes.
  struct Dialog {
    std::string subject;              // "PAY" shows the translations PLATFORM_PAY_TITLE, _TEXT and _YES
    std::vector<std::string> values;  // inserted into the message; translation keys are translated first
    bool hasNo = true;
  };
  std::function<void(const Dialog&, std::function<void(bool yes)> onAnswer)> OnDialog;
  std::function<void(const std::string& entry)> OnGameLog;  // called for each game log entry

  // Returns what a real platform would have sent or logged, oldest first. Kinds include "log", "sms", "post",
  // "invitation" and "role".
  std::vector<std::string> Journal(const std::string& kind);
  // Simulates an event of an app store's own account system, such as a change of account.
  template <class Signature>
  void RaiseChannelEvent(const kivo::Function<Signature>& function) {
    if (const auto found = ChannelListeners.find(function.Entry); found != ChannelListeners.end())
      found->second.Succeed();
  }

  // Everything below is for the files that implement the platform's functions, such as member/Store.cpp.
  App& Game;
  const LocalPlatformSettings Settings;
  Directory Db;
  DeviceAccounts Device;

  struct Identity {
    KIVOOAuthProviderType Provider = KIVOOAuthProviderType::None;
    std::string Id;
  };
  struct {
    Identity As;
    std::int64_t MemberNo = 0;  // 0 if nobody is signed in
    std::int32_t GameNo = 0;
    bool HasServiceProperties = false;
    std::map<std::string, std::string> Configuration;
  } Session;
  std::map<PlatformEntry, Reply> ChannelListeners;
  std::vector<HttpCall> Posts;                   // pending posts to the game server
  std::shared_ptr<std::function<void()>> Round;  // checks for new messages every few frames

  std::int64_t CurrentMember() const;  // throws if nobody is signed in
  DateTime Now() const;
  std::string Country() const;  // for example "KR"; empty if unknown
  // Lower member numbers belong to the game server's computer-controlled players, who are also members.
  static constexpr std::int64_t FirstSignedUpMember = 1'000'000'000;
  bool IsMember(std::int64_t memberNo);
  void RequireMember(std::int64_t memberNo);
  std::string GetPictureUrl(std::int64_t memberNo, bool isThumbnail);
  std::string WebAddress(const std::string& path) const;  // empty if there is no server
  void Ask(const Dialog& dialog, std::function<void(bool yes)> onAnswer);
  void AddToJournal(const std::string& kind, const std::string& text);
  std::weak_ptr<const void> GetLifetimeToken() const {
    return alive_;
  }  // lets views check whether the platform still exists

 private:
  bool IsSignedIn() const override { return Session.MemberNo != 0; }
  void InTransaction(const std::function<void()>& rule) override { Db.InTransaction(rule); }

  std::shared_ptr<const bool> alive_ = std::make_shared<const bool>(true);
};

}  // namespace talvora
