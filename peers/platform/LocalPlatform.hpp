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
  std::string GameServerUrl;                    // told to the game among the service properties
  std::string DownloadUrl;                      // the game's page in the store; one of the pages if empty
  std::string CollisionsUrl;                    // where the game server hears of collisions; empty if it doesn't
  std::string TicketSecret = "local platform";  // shared with the game server
  std::string AccountName = "player";           // who is signed in at the identity providers on this device
  std::string ProfileImageUrl;                  // of his picture there; a drawn one if empty
  std::string PagesUrl;                         // where pages and portraits are; at the game server if empty
  Path DirectoryFile;                           // games that name the same one know each other; their own if empty
  std::string ConsumerKey = "local key", ConsumerSecret = "local secret";  // the game's, at Facebook
  std::int32_t MateLimit = 100;
};

// The publisher's half of the platform on this machine. Its rules are in the folders below, a source for each module.
//
//   KivoNativeBridge::Instance().Connect(std::make_unique<LocalPlatform>(app, settings));
class LocalPlatform : public Switchboard {
 public:
  LocalPlatform(App& app, LocalPlatformSettings settings);
  ~LocalPlatform() override;

  const std::shared_ptr<LocalPhone> Phone;  // on which it runs
  bool IsLaunchedFromPush = false;
  bool Starts = true;  // whether the platform starts when it is asked to

  // Shows the terms, with the consent to advertising if asked for. Without it the player always agrees.
  struct Consent {
    bool agreed = false, allowsAdPush = false;
  };
  using OnTermsClosed = std::function<void(Consent)>;
  std::function<void(bool showAdPush, OnTermsClosed onClose)> OnTermsView;

  // Shows a web page, and calls `onClose` once when it goes. Without it none opens.
  struct Page {
    std::string action;
    std::map<std::string, std::string> parameters;
    std::string url;
    std::function<void()> onClose;
  };
  std::function<void(Page)> OnWebView;

  // Asks the player, or only tells him. Without it he always says yes.
  struct Dialog {
    std::string subject;              // "PAY" for the texts PLATFORM_PAY_TITLE, _TEXT and _YES
    std::vector<std::string> values;  // to fill in; also keys of texts
    bool hasNo = true;
  };
  std::function<void(const Dialog&, std::function<void(bool yes)> onAnswer)> OnDialog;
  std::function<void(const std::string& entry)> OnGameLog;  // beside the journal

  // What would have left the machine, the oldest first: "log", "sms", "post", "invitation", "role" and the like.
  std::vector<std::string> Journal(const std::string& kind);
  // As if a store's own account system had one, for him who listens to that row.
  template <class Signature>
  void RaiseChannelEvent(const kivo::Function<Signature>& row) {
    if (const auto found = ChannelListeners.find(row.Entry); found != ChannelListeners.end()) found->second.Succeed();
  }

  // All below is for the rules.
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
    std::int64_t MemberNo = 0;  // 0 while nobody is signed in
    std::int32_t GameNo = 0;
    bool HasServiceProperties = false;
    std::map<std::string, std::string> Configuration;
  } Session;
  std::map<PlatformEntry, Reply> ChannelListeners;
  std::vector<HttpCall> Posts;                   // to the game server
  std::shared_ptr<std::function<void()>> Round;  // runs every few frames

  std::int64_t Me() const;  // refuses while nobody is signed in
  DateTime Now() const;
  std::string Country() const;  // "KR"; empty when the device doesn't tell
  // Numbers below those that sign-ins get belong to the game server's own inhabitants, who are members too.
  static constexpr std::int64_t FirstSignedUpMember = 1'000'000'000;
  bool IsMember(std::int64_t memberNo);
  void RequireMember(std::int64_t memberNo);
  std::string PictureOf(std::int64_t memberNo, bool isThumbnail);
  std::string WebAddress(const std::string& path) const;  // empty without a server
  void Ask(const Dialog& dialog, std::function<void(bool yes)> onAnswer);
  void Note(const std::string& kind, const std::string& text);
  std::weak_ptr<const void> Alive() const { return alive_; }  // for views, which may close after the platform has gone

 private:
  bool IsSignedIn() const override { return Session.MemberNo != 0; }
  void InOneStep(const std::function<void()>& rule) override { Db.InOneStep(rule); }

  std::shared_ptr<const bool> alive_ = std::make_shared<const bool>(true);
};

}  // namespace talvora
