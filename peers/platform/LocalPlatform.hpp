#pragma once

#include <deque>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "client/sdk/platform/KIVOItemDelivery.hpp"
#include "client/sdk/platform/PlatformBridge.hpp"
#include "engine/platform/Preferences.hpp"
#include "peers/platform/LocalPhone.hpp"

namespace talvora {

class App;

struct LocalPlatformSettings {
  std::string GameServerUrl;                    // told to the game among the service properties
  std::string DownloadUrl;                      // the game's page in the store
  std::string TicketSecret = "local platform";  // shared with the game server
  std::string AccountName = "player";           // who is signed in at Google, Facebook and Vendro on this device
  std::string ProfileImageUrl;                  // of his picture there
};

// The publisher's half of the platform on this machine. It keeps its accounts beside the game's files: an identity has
// the same member number at every start, and a guest is the device.
//
//   KivoNativeBridge::Instance().Connect(std::make_unique<LocalPlatform>(app, settings));
class LocalPlatform : public PlatformBridge {
 public:
  LocalPlatform(App& app, LocalPlatformSettings settings);

  const std::shared_ptr<LocalPhone> Phone;  // on which it runs

  // Shows the terms, with the consent to advertising if asked for. Without it the player always agrees.
  struct Consent {
    bool agreed = false, allowsAdPush = false;
  };
  using OnTermsClosed = std::function<void(Consent)>;
  std::function<void(bool showAdPush, OnTermsClosed onClose)> OnTermsView;

  // Shows one of the platform's web pages. Without it none opens.
  struct Page {
    std::string action;
    std::map<std::string, std::string> parameters;
  };
  std::function<void(Page)> OnWebView;

  // How the next call of a function ends, instead of what would happen. Those given for the same function are used one
  // after another.
  struct Outcome {
    std::int32_t code = 0;  // 0 lets the call do its work
    std::string message;
    int frames = 1;  // until the answer
  };
  void Expect(CoreFunction function, Outcome outcome);
  void Expect(UtilFunction function, Outcome outcome);
  void Expect(PaymentFunction function, Outcome outcome);
  KIVOItemDelivery Undelivered;  // what the player has paid for
  bool Starts = true;            // whether the platform starts when it is asked to

  void Call(PlatformModule module, std::int32_t function, int handle, const std::string& message) override;
  std::string Get(PlatformModule module, std::int32_t query, const std::string& message) override;
  void ReleaseObject(std::int32_t index) override;
  void CallWaitingCallbacks() override;
  std::size_t KeptObjects() const { return profiles_.size() + pages_.size(); }

 private:
  struct Request;
  struct Message {
    std::string handler, text;
    bool signsIn = false;
  };

  Outcome TakeOutcome(PlatformModule module, std::int32_t function);
  void CallCore(Request& request, CoreFunction function);
  void RequestPermissions(Request& request);
  void ShowTermsView(Request& request);
  void LoadMyProfile(Request& request);
  std::string GetCore(CoreQuery query, std::int32_t argument) const;
  std::string GetUtil(UtilQuery query) const;
  std::string GetProfile(ProfileQuery query, std::int32_t index) const;
  std::string GetUi(UiQuery query, const std::string& message);
  void SetPageParameter(Request& request);
  void SignIn(Request& request, const std::string& identity);
  void Remember(const std::string& identity);  // as the one who is signed in
  void SignOut();
  void MapAccount(Request& request, CoreFunction function);
  void TransferAccount(Request& request);

  std::string IdentityOf(std::int32_t provider) const;
  std::string IdentityOf(const std::string& provider, std::map<std::string, std::string> datas) const;
  std::int64_t MemberOf(const std::string& identity) const;  // 0 for none
  void SetMember(const std::string& identity, std::int64_t memberNo);
  std::int64_t NewMember();
  void ForgetMember(std::int64_t memberNo);                 // with all identities that are tied to it
  std::string Ticket(std::string_view purpose = {}) const;  // of the signed-in player
  std::string AccountValues() const;
  std::string UndeliveredValues() const;

  void Answer(const Request& request, std::string handler, const std::string& values = {},
              const std::string& valuesBehindResult = {});
  void Event(std::string handler) { Send(1, {std::move(handler), {}}); }
  void Send(int frames, Message message);

  App& app_;
  LocalPlatformSettings settings_;
  Preferences accounts_;
  std::map<std::pair<PlatformModule, std::int32_t>, std::deque<Outcome>> outcomes_;
  std::string identity_;  // of the signed-in player
  std::string marketCode_;
  bool hasServiceProperties_ = false;
  std::map<std::int32_t, std::int64_t> profiles_;  // their members, by index
  std::map<std::int32_t, Page> pages_;
  std::int32_t nextIndex_ = 0;
  bool holdsBack_ = false;
  std::vector<Message> waiting_;
  std::shared_ptr<const bool> alive_ = std::make_shared<const bool>(true);
};

}  // namespace talvora
