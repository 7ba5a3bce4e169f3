/*
 * Builds the local platform from its parts and provides what the modules share: the signed-in
 * member, member lookup, picture and page addresses, questions to the player and the journal. The
 * constructor lets each module register its handlers on the Switchboard base, which later runs
 * them when the game calls. Handlers keep lasting data in Db, which several games can share, and
 * the current login in Session.
 */
#include "peers/platform/LocalPlatform.hpp"

#include "engine/app/App.hpp"
#include "peers/platform/Services.hpp"

namespace talvora {
namespace {

constexpr int JournalLines = 1000;
// The game treats any URL that contains "kivo" as a default picture.
constexpr const char* DefaultPicture = "/portraits/kivo.png";

}  // namespace

LocalPlatform::LocalPlatform(App& app, LocalPlatformSettings settings)
    : Switchboard(app.mainQueue().sender()),
      Phone(std::make_shared<LocalPhone>(app)),
      Game(app),
      Settings(std::move(settings)),
      Db(Settings.DirectoryFile.empty() ? app.folders().data / "platform-directory" : Settings.DirectoryFile),
      Device(app.files(), app.folders().data) {
  using namespace local;
  // Registration comes last, when Settings, Db and Device are already constructed, so a module can
  // use them at once.
  for (const auto serve :
       {AddAccountHandlers, AddProfileHandlers, AddStoreHandlers, AddRankingHandlers, AddGameHandlers,
        AddSocialGraphHandlers, AddRelationHandlers, AddNetworkHandlers, AddMessageHandlers, AddMailHandlers,
        AddConsentHandlers, AddPageHandlers, AddUtilityHandlers, AddChannelHandlers}) {
    serve(*this);
  }
}

LocalPlatform::~LocalPlatform() {
  // CurrentMember throws if nobody is signed in. The playing mark must be cleared here because the
  // directory file outlives this object.
  if (!IsSignedIn()) return;
  runGuarded("the local platform",
             [this] { Db.Execute("UPDATE member SET playing = NULL WHERE no = ?", {CurrentMember()}); });
}

std::int64_t LocalPlatform::CurrentMember() const {
  // Inside a handler, Switchboard turns this exception into a failed answer with the same code.
  local::Require(IsSignedIn(), "Not signed in", KIVO_RESULT_CODE_NOT_LOGIN);
  return Session.MemberNo;
}

DateTime LocalPlatform::Now() const { return std::chrono::floor<std::chrono::seconds>(Game.clock().now()); }

std::string LocalPlatform::Country() const {
  const std::string& language = Game.device().language;
  // The last separator counts, so "zh-Hant-TW" gives "TW".
  const std::size_t separator = language.find_last_of("-_");
  return separator == std::string::npos ? "" : language.substr(separator + 1);
}

bool LocalPlatform::IsMember(std::int64_t memberNo) {
  const Directory::Value isValid = Db.QueryValue("SELECT is_valid FROM member WHERE no = ?", {memberNo});
  if (!isValid.IsNull()) return isValid.Flag();
  // Unknown numbers from 1 to 999,999,999 become members when first asked about, so this check can
  // write to the directory. For example, 42 becomes "Villager 42" with the picture
  // "/portraits/42.png". Higher numbers must already have a row.
  if (memberNo <= 0 || memberNo >= FirstSignedUpMember) return false;
  Db.Execute(
      "INSERT OR IGNORE INTO member (no, nickname, picture) VALUES (?1, 'Villager ' || ?1, '/portraits/' || ?1 || "
      "'.png')",
      {memberNo});
  return true;
}

void LocalPlatform::RequireMember(std::int64_t memberNo) {
  local::Require(IsMember(memberNo), "No such member", KIVO_RESULT_CODE_INVALIDMEMBERNO);
}

std::string LocalPlatform::GetPictureUrl(std::int64_t memberNo, bool isThumbnail) {
  // IsMember runs first, as it may create the row that the query then reads.
  std::string picture =
      IsMember(memberNo) ? Db.QueryValue("SELECT picture FROM member WHERE no = ?", {memberNo}).Text() : "";
  // A picture that doesn't start with a slash is a complete address and is returned unchanged,
  // even for a thumbnail.
  if (!picture.empty() && !picture.starts_with('/')) return picture;
  return WebAddress((picture.empty() ? DefaultPicture : picture) + (isThumbnail ? "?small" : ""));
}

std::string LocalPlatform::WebAddress(const std::string& path) const {
  if (!Settings.PagesUrl.empty()) return Settings.PagesUrl + path;
  return Settings.GameServerUrl.empty() ? "" : Settings.GameServerUrl + "/web" + path;
}

void LocalPlatform::Ask(const Dialog& dialog, std::function<void(bool)> onAnswer) {
  // Without a view, the answer comes before Ask returns. Otherwise it is dropped once the platform
  // is gone, so callbacks may hold a reference to the platform.
  if (!OnDialog) return onAnswer(true);
  OnDialog(dialog, [alive = GetLifetimeToken(), onAnswer = std::move(onAnswer)](bool yes) {
    if (!alive.expired()) onAnswer(yes);
  });
}

void LocalPlatform::AddToJournal(const std::string& kind, const std::string& text) {
  Db.Execute("INSERT INTO journal (kind, text) VALUES (?, ?)", {kind, text});
  // The limit covers all kinds together. After entry 1500, entries up to 500 are deleted. This
  // relies on no being the table's rowid.
  Db.Execute("DELETE FROM journal WHERE no <= last_insert_rowid() - ?", {JournalLines});
}

std::vector<std::string> LocalPlatform::Journal(const std::string& kind) {
  std::vector<std::string> lines;
  for (const Directory::Row& row : Db.QueryRows("SELECT text FROM journal WHERE kind = ? ORDER BY no", {kind})) {
    lines.push_back(row[0].Text());
  }
  return lines;
}

std::string local::ToLine(const Dictionary& values) {
  std::string line;
  for (const auto& [key, value] : values) line += (line.empty() ? "" : " ") + key + "=" + value;
  return line;
}

}  // namespace talvora
