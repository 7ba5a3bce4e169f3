/*
 * Answers the platform calls for start-up, sign-in and sign-out, and for linking, transferring and
 * deleting accounts. FindMember resolves an identity, which is a provider and an id, to a member
 * number. Sign-in, linking and a guest's change of number then meet in SetCurrentMember, which
 * updates the database, the device's storage and p.Session together. A member number of 0 means
 * that nobody is signed in, or that an identity's account was deleted. Initialize has to set the
 * game's number before a sign-in, because the sign-in stores it.
 */
#include "client/sdk/platform/core/KIVOConfiguration.hpp"
#include "client/sdk/platform/core/KIVOServiceProperties.hpp"
#include "engine/app/App.hpp"
#include "engine/base/EnumNames.hpp"
#include "peers/platform/LocalFacebook.hpp"
#include "peers/platform/Services.hpp"
#include "peers/platform/tickets/Ticket.hpp"

namespace talvora::local {
namespace {

using Identity = LocalPlatform::Identity;
using Provider = KIVOOAuthProviderType;

constexpr const char *SessionKey = "session", *GuestKey = "guest";
// Becomes part of the secret both when a ticket is issued and when it is checked, so a ticket from
// AccountOf doesn't pass as a transfer key.
constexpr const char* TransferPurpose = " transfer";

// Returns a key such as "GOOGLE player".
std::string KeyOf(const Identity& identity) { return NameOf(identity.Provider) + " " + identity.Id; }

// Searches the platform's database, which several games can share, then this device's accounts. Returns nullopt if the
// identity is unknown, and 0 if the member's account was deleted.
std::optional<std::int64_t> FindMember(LocalPlatform& p, const Identity& identity) {
  // The database takes precedence over the device. A stored 0 isn't NULL, so a deleted account is
  // returned as 0, and an older number on the device isn't consulted.
  const auto member = p.Db.QueryValue("SELECT member FROM identity WHERE provider = ? AND id = ?",
                                      {NameOf(identity.Provider), identity.Id});
  return member.IsNull() ? p.Device.GetNumber(KeyOf(identity)) : member.Long();
}

void LinkIdentity(LocalPlatform& p, const Identity& identity, std::int64_t memberNo) {
  p.Db.Execute("INSERT OR REPLACE INTO identity VALUES (?, ?, ?)", {NameOf(identity.Provider), identity.Id, memberNo});
  p.Device.Set(KeyOf(identity), memberNo);
}

// Like LinkIdentity, but also remembers a guest's id on this device. Don't call it for identities of other devices.
void LinkOwnIdentity(LocalPlatform& p, const Identity& identity, std::int64_t memberNo) {
  LinkIdentity(p, identity, memberNo);
  if (identity.Provider == Provider::Guest) p.Device.Set(GuestKey, identity.Id);
}

// Guests are identified by the device's id. This id changes if the game's preferences are lost, so the guest's earlier
// id is tried first.
Identity IdentityAt(LocalPlatform& p, Provider provider) {
  if (provider != Provider::Guest) return {provider, p.Settings.AccountName};
  const Identity earlier{provider, p.Device.GetText(GuestKey)};
  // This tests whether there is a result, not its number. A deleted guest account gives 0, which
  // counts as found, so the earlier id is kept.
  return FindMember(p, earlier) ? earlier : Identity{provider, p.Game.device().id};
}

// Only Facebook supports signing in with a token.
Identity IdentityByToken(LocalPlatform& p, const std::string& provider, Dictionary datas) {
  const bool isKnown = provider == AuthTypes::Facebook &&
                       datas[LoginParams::AccessToken] == LocalFacebook::TokenOf(p.Settings.AccountName);
  return isKnown ? IdentityAt(p, Provider::Facebook) : Identity();
}

// Reverses KeyOf by splitting at the first blank, so an id may contain blanks: "GOOGLE my player"
// gives the id "my player". After SignOut, the text has no blank, which gives an empty identity.
Identity RememberedIdentity(LocalPlatform& p) {
  const std::string key = p.Device.GetText(SessionKey);
  const std::size_t blank = key.find(' ');
  return blank == std::string::npos ? Identity() : Identity{FindProvider(key.substr(0, blank)), key.substr(blank + 1)};
}

// Draws from a large range, so that members of different databases are unlikely to get the same number.
std::int64_t NewMemberNo(LocalPlatform& p) {
  for (;;) {
    const auto memberNo =
        p.Game.random().range(LocalPlatform::FirstSignedUpMember, std::int64_t{1'000'000'000'000'000});
    if (p.Db.QueryValue("SELECT 1 FROM member WHERE no = ?", {memberNo}).IsNull()) return memberNo;
  }
}

std::string TicketOf(LocalPlatform& p, const char* purpose = "") {
  return IssueTicket(p.Settings.TicketSecret + purpose, p.CurrentMember());
}

KIVOCore::Account AccountOf(LocalPlatform& p) {
  const auto name = EnumNames<Provider>[static_cast<std::size_t>(p.Session.As.Provider)];
  return {enumFromName<KIVOLoginType>(name).value_or(KIVOLoginType::Unknown), p.CurrentMember(), TicketOf(p)};
}

void SignOut(LocalPlatform& p) {
  // Has to come before the session is cleared, because it needs the member number.
  p.Db.Execute("UPDATE member SET playing = NULL WHERE no = ?", {p.Session.MemberNo});
  p.Session.As = {};
  p.Session.MemberNo = 0;
  p.Device.Set(SessionKey, "");
}

// Links the identity to the member and makes that member the current player.
void SetCurrentMember(LocalPlatform& p, const Identity& identity, std::int64_t memberNo) {
  const std::string portrait = "/portraits/" + std::to_string(memberNo) + ".png";
  // The former member stops playing first. If it is the same member, the update of `playing` below
  // sets the game again, so the order matters.
  p.Db.Execute("UPDATE member SET playing = NULL WHERE no = ?", {p.Session.MemberNo});
  p.Db.Execute("INSERT OR IGNORE INTO member (no, nickname) VALUES (?, 'Guest')", {memberNo});
  p.Db.Execute("UPDATE member SET last_login = ?2, last_game = ?3, playing = ?3 WHERE no = ?1",
               {memberNo, p.Now(), p.Session.GameNo});
  // The first sign-in to a game stores ?3 as both the first and the last date. Later ones only
  // move the last date.
  p.Db.Execute("INSERT INTO played VALUES (?1, ?2, ?3, ?3) ON CONFLICT DO UPDATE SET last = ?3",
               {memberNo, p.Session.GameNo, p.Now()});
  // Has to run before LinkOwnIdentity, after which the two numbers would be equal. So the id
  // becomes the nickname only when the identity is new to this member, and a nickname that the
  // player changed is kept.
  if (identity.Provider != Provider::Guest && FindMember(p, identity) != memberNo) {
    p.Db.Execute("UPDATE member SET nickname = iif(nickname_changed, nickname, ?2), picture = ?3 WHERE no = ?1",
                 {memberNo, identity.Id, portrait});
  }
  // Comes after the portrait, so that a configured picture wins.
  if (identity.Provider != Provider::Guest && !p.Settings.ProfileImageUrl.empty()) {
    p.Db.Execute("UPDATE member SET picture = ?2 WHERE no = ?1", {memberNo, p.Settings.ProfileImageUrl});
  }
  LinkOwnIdentity(p, identity, memberNo);
  p.Device.Set(SessionKey, KeyOf(identity));
  p.Session.As = identity;
  p.Session.MemberNo = memberNo;
}

// Sends the events onBefore... and onAfter... around the answer. `change` is the end of their names, such as "Login".
void AnswerBetweenEvents(LocalPlatform& p, const std::string& change, const Reply& reply,
                         const std::function<std::string()>& rule) {
  p.Event("onBefore" + change);
  reply.AnswerWith(rule);
  p.Event("onAfter" + change);
}

void SignIn(LocalPlatform& p, const Reply& reply, const Identity& identity) {
  const bool isGuest = identity.Provider == Provider::Guest;
  // Copies the reply and the identity, so it can still run after SignIn has returned.
  const auto signIn = [&p, reply, identity, isGuest](bool isWanted) {
    AnswerBetweenEvents(p, "Login", reply, [&] {
      Require(isWanted, "The player declined a new account", KIVO_RESULT_CODE_USER_CANCELED);
      Require(!NameOf(identity.Provider).empty(), "No account to sign in with", KIVO_RESULT_CODE_LOGIN_FAIL);
      // An unknown identity and a deleted account both become 0 here, so both get a new member
      // number.
      const std::int64_t known = FindMember(p, identity).value_or(0);
      SetCurrentMember(p, identity, known != 0 ? known : NewMemberNo(p));
      if (isGuest) p.Device.AcknowledgeDamage();
      return MakeMessage(true, AccountOf(p));
    });
  };
  // Signing in would give this guest a new, empty account, so the player is asked first. A 0 from
  // FindMember counts as found, so a deleted account causes no question.
  const bool isLost = isGuest && p.Device.WasDamaged() && !FindMember(p, identity);
  isLost ? p.Ask({"GUEST_LOST"}, signIn) : signIn(true);
}

void DeleteAccount(LocalPlatform& p) {
  for (const Row& row : p.Db.QueryRows("SELECT provider, id FROM identity WHERE member = ?", {p.CurrentMember()})) {
    // LinkOwnIdentity would be wrong here: the list may contain a guest of another device, whose
    // id would then replace this device's own under GuestKey.
    LinkIdentity(p, {FindProvider(row[0].Text()), row[1].Text()}, 0);
  }
  // REPLACE writes a whole new row, so the other columns return to their defaults. The row has to
  // stay, because NewMemberNo and TransferAccount look for it.
  p.Db.Execute("INSERT OR REPLACE INTO member (no, is_valid) VALUES (?, 0)", {p.CurrentMember()});
  // These rows name two members, so they are removed whichever side the player is on.
  for (const char* table : {"tie", "relation"}) {
    p.Db.Execute(std::string("DELETE FROM ") + table + " WHERE ?1 IN (member, other)", {p.CurrentMember()});
  }
  for (const char* table : {"played", "score", "achieved", "arrival", "network_session"}) {
    p.Db.Execute(std::string("DELETE FROM ") + table + " WHERE member = ?", {p.CurrentMember()});
  }
  SignOut(p);
}

// Links the identity to the player, and answers the platform call. Pass nullopt if the call has no parameter
// `overwrites`. Otherwise, the answer also contains the identity's previous owner.
void AnswerMapping(LocalPlatform& p, const Reply& reply, const Identity& identity, std::optional<bool> overwrites) {
  AnswerBetweenEvents(p, "MappingToAccount", reply, [&] {
    Require(identity.Provider != Provider::None, "No such account");
    // The owner has to be read before SetCurrentMember, which links the identity to the player and
    // so replaces it.
    const std::int64_t owner = FindMember(p, identity).value_or(0);
    const std::string before = overwrites ? MakeMessage(owner) : "";
    // A missing value isn't equal to true, so another member's identity is refused just as with
    // false. The player's own identity passes.
    if (owner != 0 && owner != p.CurrentMember() && overwrites != true) {
      throw PlatformRefusal{KIVO_RESULT_CODE_ALREADY_MAPPED_ACCOUNT_TO_SNO, "The account belongs to another member",
                            before + MakeMessage(AccountOf(p))};
    }
    SetCurrentMember(p, identity, p.CurrentMember());
    p.Event("onMyProfileIdpIdChange");
    p.Event("onMyProfileAllPropertiesChange");
    return before + MakeMessage(AccountOf(p));
  });
}

// Calls AnswerMapping. If the identity stays with another member, tells the game server first, because the server would
// otherwise refuse to send that member's data to the game.
void RequestMapping(LocalPlatform& p, const Reply& reply, const Identity& identity, std::optional<bool> overwrites) {
  const std::int64_t owner = FindMember(p, identity).value_or(0);
  if (owner == 0 || owner == p.CurrentMember() || overwrites == true || p.Settings.CollisionsUrl.empty())
    return AnswerMapping(p, reply, identity, overwrites);
  std::erase_if(p.Posts, [](const HttpCall& post) { return !post.running(); });
  // The response isn't examined, so the mapping is answered whatever the server says.
  // AnswerMapping looks up the owner again, so a change during the wait counts.
  p.Posts.push_back(
      p.Game.http().send({.url = p.Settings.CollisionsUrl,
                          .body = IssueCollisionNotice(p.Settings.TicketSecret, {p.CurrentMember(), owner}),
                          .onDone = [&p, reply, identity, overwrites](const HttpResponse&) {
                            AnswerMapping(p, reply, identity, overwrites);
                          }}));
}

void AddSessionHandlers(LocalPlatform& p) {
  using namespace CoreFunction;
  p.OnAsync(
      LoginAutomatically,
      [&p](Reply reply, bool useManualLogin) {
        const Identity remembered = RememberedIdentity(p);
        // A remembered player signs in without a question. If there is none and manual login isn't
        // wanted, SignIn gets the empty identity and answers the call.
        if (!useManualLogin || remembered.Provider != Provider::None) return SignIn(p, reply, remembered);
        p.Ask({"GUEST"},
              [&p, reply](bool yes) { SignIn(p, reply, yes ? IdentityAt(p, Provider::Guest) : Identity()); });
      },
      Access::Anyone);
  p.OnAsync(Login, [&p](Reply reply, Provider provider) { SignIn(p, reply, IdentityAt(p, provider)); }, Access::Anyone);
  p.OnAsync(
      LoginWithData,
      [&p](Reply reply, std::string provider, Dictionary datas) {
        SignIn(p, reply, IdentityByToken(p, provider, std::move(datas)));
      },
      Access::Anyone);
  // The comma operator calls SignOut, which returns nothing, and then yields the empty text that
  // the rule has to return.
  p.OnAsync(
      Logout, [&p](Reply reply) { AnswerBetweenEvents(p, "Logout", reply, [&] { return SignOut(p), ""; }); },
      Access::Anyone);
  // Only clears `playing`. The game's number stays in last_game, from which Resume restores it.
  p.On(Suspend, [&p] { p.Db.Execute("UPDATE member SET playing = NULL WHERE no = ?", {p.CurrentMember()}); });
  p.On(
      Resume, [&p] { p.Db.Execute("UPDATE member SET playing = last_game WHERE no = ?", {p.Session.MemberNo}); },
      Access::Anyone);
  p.On(GetState, [&p] { return p.Session.MemberNo == 0 ? KIVOState::Offline : KIVOState::Online; });
  p.On(GetOAuthAccessToken,
       [&p] { return p.Session.As.Provider == Provider::Facebook ? LocalFacebook::TokenOf(p.Session.As.Id) : ""; });
  p.On(LoadShortTermTicket, [&p] { return TicketOf(p, " short"); });
  p.On(RequestServerUTC, [&p] { return p.Now(); }, Access::Anyone);
}

void AddAccountChangeHandlers(LocalPlatform& p) {
  using namespace CoreFunction;
  const auto at = [&p](KIVOMappingType type) { return IdentityAt(p, FindProvider(NameOf(type))); };
  p.OnAsync(ResetAccount,
            [&p](Reply reply) { AnswerBetweenEvents(p, "ResetAccount", reply, [&] { return DeleteAccount(p), ""; }); });
  p.On(WithdrawAccount, [&p] { DeleteAccount(p); });
  // Empty braces mean no value, not false, so this call and the next one leave the previous owner
  // out of the answer.
  p.OnAsync(MapChosenAccount, [&p, at](Reply reply) { RequestMapping(p, reply, at(KIVOMappingType::Google), {}); });
  p.OnAsync(MapFreeAccount, [&p, at](Reply reply, KIVOMappingType type) { RequestMapping(p, reply, at(type), {}); });
  p.OnAsync(MapAccount, [&p, at](Reply reply, KIVOMappingType type, bool overwrite) {
    RequestMapping(p, reply, at(type), overwrite);
  });
  p.OnAsync(MapAccountWithData, [&p](Reply reply, std::string provider, bool overwrite, Dictionary datas) {
    RequestMapping(p, reply, IdentityByToken(p, provider, std::move(datas)), overwrite);
  });
  p.On(ChangeGuestMemberNo, [&p] {
    Require(p.Session.As.Provider == Provider::Guest, "The player isn't a guest", KIVO_RESULT_CODE_INVALID_USING_API);
    // Has to be read before SetCurrentMember changes the current member.
    const std::int64_t former = p.CurrentMember();
    SetCurrentMember(p, Identity(p.Session.As), NewMemberNo(p));
    p.Db.Execute("UPDATE purchase SET member = ? WHERE member = ? AND NOT is_finished", {p.CurrentMember(), former});
    return std::tuple(p.CurrentMember(), TicketOf(p));
  });
  p.On(LoadTransferKey, [&p] { return std::to_string(p.CurrentMember()) + "-" + TicketOf(p, TransferPurpose); });
  p.On(
      TransferAccount,
      [&p](std::string key) {
        // strtoll stops at the hyphen, so "123-abc" gives member 123 and the ticket "abc". Without
        // a hyphen, npos + 1 wraps to 0, and the whole key is checked as the ticket.
        const std::int64_t memberNo = std::strtoll(key.c_str(), nullptr, 10);
        const bool isValid =
            CheckTicket(p.Settings.TicketSecret + TransferPurpose, memberNo, key.substr(key.find('-') + 1));
        Require(isValid, "Unknown transfer key", KIVO_RESULT_CODE_LOGIN_FAIL);
        // A member without a row in this database gives NULL, which Flag reads as false, so it
        // doesn't count as withdrawn.
        const bool hasWithdrawn = p.Db.QueryValue("SELECT NOT is_valid FROM member WHERE no = ?", {memberNo}).Flag();
        Require(!hasWithdrawn, "The member has deleted the account", KIVO_RESULT_CODE_CANNOT_FOUND_ACCOUNT);
        // Only changes the link, not the session. The next guest sign-in on this device finds
        // memberNo through it.
        LinkOwnIdentity(p, IdentityAt(p, Provider::Guest), memberNo);
      },
      Access::Anyone);
}

void AddStartHandlers(LocalPlatform& p) {
  using namespace KIVOServiceProperties;
  const auto configure = [&p](const char* key) {
    return [&p, key](std::string value) { p.Session.Configuration[key] = std::move(value); };
  };
  p.On(KIVOConfiguration::SendLaunchingZone, configure("zone"), Access::Anyone);
  p.On(KIVOConfiguration::SendLogLevel, configure("log level"), Access::Anyone);
  p.On(KIVOConfiguration::SetMarketCode, configure("market"), Access::Anyone);
  p.On(
      KIVOConfiguration::SetConfigurationInfo,
      [&p](std::string key, std::string value) { p.Session.Configuration[key] = std::move(value); }, Access::Anyone);
  p.On(KIVOConfiguration::GetMarketCode, [&p] { return p.Session.Configuration["market"]; });
  p.On(CoreFunction::Initialize, [&p](std::int32_t gameNo, std::string, std::string, std::string) {
    p.Session.GameNo = gameNo;
    return p.Starts;
  });

  p.On(LoadServiceProperties, [&p] { p.Session.HasServiceProperties = true; }, Access::Anyone);
  p.On(HasKIVOServiceProperties, [&p] { return p.Session.HasServiceProperties; });
  p.On(GetLaunchingState, [] { return KIVOLaunchingState::Ok; });
  // Before LoadServiceProperties was called, and for servers other than the game server, the
  // answer is empty.
  p.On(GetServerAddress, [&p](KIVOServerName server) {
    return p.Session.HasServiceProperties && server == KIVOServerName::GameServer ? p.Settings.GameServerUrl : "";
  });
}

}  // namespace

void AddAccountHandlers(LocalPlatform& platform) {
  AddStartHandlers(platform);
  AddSessionHandlers(platform);
  AddAccountChangeHandlers(platform);
}

}  // namespace talvora::local
