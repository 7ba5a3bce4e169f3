#include "client/sdk/platform/members/KIVOFacebook.hpp"
#include "client/sdk/platform/members/KIVOTwitter.hpp"
#include "engine/app/App.hpp"
#include "peers/platform/LocalFacebook.hpp"
#include "peers/platform/Services.hpp"

namespace talvora::local {
namespace {

// Stands in for Facebook or Twitter. Stores whether the member is signed in there, and writes posts to the journal.
struct SocialNetwork {
  LocalPlatform& p;
  const char* Name;

  bool IsSignedIn() const {
    return p.Db.QueryValue("SELECT 1 FROM network_session WHERE member = ? AND provider = ?", {p.CurrentMember(), Name})
        .Flag();
  }
  void RequireSignIn() const { Require(IsSignedIn(), "Not signed in at the network", KIVO_RESULT_CODE_NOT_LOGIN); }
  void SignIn() const {
    p.Db.Execute("INSERT OR IGNORE INTO network_session VALUES (?, ?)", {p.CurrentMember(), Name});
  }

  void AddLoginHandlers(const auto& login, const auto& logout, const auto& verify, const auto& userName) const {
    p.On(login, [*this](bool) { SignIn(); });
    p.On(logout, [*this] {
      p.Db.Execute("DELETE FROM network_session WHERE member = ? AND provider = ?", {p.CurrentMember(), Name});
    });
    p.On(verify, [*this] { RequireSignIn(); });
    // Returns the player's own account name if the id is empty.
    p.On(userName, [*this](std::string id) {
      RequireSignIn();
      const auto name = p.Db.QueryValue(
          "SELECT nickname FROM identity JOIN member ON no = member WHERE provider = ? AND ? IN (id, CAST(no AS TEXT))",
          {Name, id});
      Require(id.empty() || !name.IsNull(), "No member has this id");
      return id.empty() ? p.Settings.AccountName : name.Text();
    });
  }

  // If `isByUi` is true, asks the player for confirmation first.
  void Post(const Reply& reply, bool isByUi, bool signsIn, const std::string& text,
            const std::optional<Path>& picture = {}) const {
    const auto post = [*this, reply, signsIn, text, picture](bool isWanted) {
      reply.AnswerWith([&] {
        Require(isWanted, "The player cancelled", KIVO_RESULT_CODE_USER_CANCELED);
        signsIn ? SignIn() : RequireSignIn();
        Require(!picture || p.Game.files().size(*picture), "No such picture", KIVO_RESULT_CODE_NOT_FOUND_FILE);
        p.AddToJournal("post", Name + (" " + text) + (picture ? " [" + picture->filename().string() + "]" : ""));
        return "";
      });
    };
    isByUi ? p.Ask({"POST", {text}}, post) : post(true);
  }

  void AddPictureHandlers(bool isByUi, const kivo::ScreenShotPost& screenShot, const auto& image) const {
    p.OnAsync(screenShot.PlatformCall,
              [*this, isByUi, file = screenShot.File](Reply reply, bool signsIn, std::string text) {
                Post(reply, isByUi, signsIn, text, p.Game.folders().data / file);
              });
    p.OnAsync(image, [*this, isByUi](Reply reply, bool signsIn, std::string text, std::string path) {
      Post(reply, isByUi, signsIn, text, path);
    });
  }
};

void AddFacebookHandlers(const SocialNetwork network) {
  using namespace KIVOFacebook;
  using Text = std::string;
  LocalPlatform& p = network.p;
  network.AddLoginHandlers(Login, Logout, VerifyAuthentication, RequestUserName);
  network.AddPictureHandlers(false, UploadScreenShot, UploadImage);
  network.AddPictureHandlers(true, UploadScreenShotByUI, UploadImageByUI);
  for (const bool isByUi : {false, true}) {
    p.OnAsync(isByUi ? FeedByUI : Feed, [network, isByUi](Reply reply, bool signsIn, Text text, Text image, Text name,
                                                          Text link, Text caption, Text description) {
      for (const Text& part : {image, name, link, caption, description}) text += part.empty() ? "" : " | " + part;
      network.Post(reply, isByUi, signsIn, text);
    });
  }
  p.On(QueryKIVOMemberNos, [&p, network](Texts ids) {
    network.RequireSignIn();
    Records profiles;
    for (const Text& id : ids) {
      const std::int64_t member =
          p.Db.QueryValue("SELECT member FROM identity WHERE provider = ? AND id = ?", {network.Name, id}).Long();
      const bool isFollowed =
          p.Db.QueryValue("SELECT 1 FROM tie WHERE member = ? AND other = ? AND type = 1", {p.CurrentMember(), member})
              .Flag();
      if (member != 0)
        profiles.push_back(p.AddObject({}, {{0, id}, {1, member}, {2, isFollowed}}, PlatformModule::Facebook));
    }
    return profiles;
  });
  p.On(SendAppRequestTo, [&p, network](Texts ids) {
    network.RequireSignIn();
    for (const Text& id : ids) p.AddToJournal("invitation", network.Name + (" " + id));
  });
  p.On(GetOAuthInfo, [&p, network] {
    if (p.Session.MemberNo == 0 || !network.IsSignedIn()) return ObjectIndex();
    return p.AddObject(
        {},
        [&p, network] {
          const bool hasToken = network.IsSignedIn();
          return ObjectFields{{4, AuthTypes::Facebook},
                              {5, p.Settings.ConsumerKey},
                              {6, p.Settings.ConsumerSecret},
                              {7, hasToken},
                              {8, hasToken ? LocalFacebook::TokenOf(p.Settings.AccountName) : ""}};
        },
        PlatformModule::Facebook);
  });
}

// The simulated Twitter uses member numbers as ids, and all its users are friends.
void AddTwitterHandlers(const SocialNetwork network) {
  using namespace KIVOTwitter;
  LocalPlatform& p = network.p;
  network.AddLoginHandlers(Login, Logout, VerifyAuthentication, RequestUserName);
  network.AddPictureHandlers(false, FeedScreenShot, FeedImage);
  network.AddPictureHandlers(true, FeedScreenShotByUI, FeedImageByUI);
  for (const bool isByUi : {false, true}) {
    p.OnAsync(isByUi ? FeedByUI : Feed, [network, isByUi](Reply reply, bool signsIn, std::string text) {
      network.Post(reply, isByUi, signsIn, text);
    });
  }
  p.On(RequestFriendList, [&p, network](std::string id) {
    network.RequireSignIn();
    return p.Db.QueryNumbers(
        "SELECT member FROM identity WHERE provider = ?1 AND member != 0 AND ?2 NOT IN (id, CAST(member AS TEXT)) "
        "ORDER BY member",
        {network.Name, id.empty() ? p.Settings.AccountName : id});
  });
  p.On(RequestFriendInfos, [&p, network](MemberNos ids) {
    network.RequireSignIn();
    MemberNos known;
    Texts names, pictures;
    for (const std::int64_t id : ids) {
      const auto name =
          p.Db.QueryValue("SELECT id FROM identity WHERE provider = ? AND member = ?", {network.Name, id});
      if (name.IsNull()) continue;
      known.push_back(id);
      names.push_back(name.Text());
      pictures.push_back(p.GetPictureUrl(id, true));
    }
    return std::tuple(known, names, pictures);
  });
}

}  // namespace

void AddNetworkHandlers(LocalPlatform& platform) {
  AddFacebookHandlers({platform, "FACEBOOK"});
  AddTwitterHandlers({platform, "TWITTER"});
}

}  // namespace talvora::local
