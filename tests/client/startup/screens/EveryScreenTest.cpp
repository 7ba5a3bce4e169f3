/*
 * Checks the client's screens as a whole, so a new screen is covered as soon as its type is
 * registered. AllScreens() filters the type table down to registered screens, and both the policy
 * lists and the test in the running game loop over its result. The name check works from the text
 * of the client's source files instead and compares the names found there with the type table and
 * a list of exceptions. The last test loads the template of a screen, checks its bindings, calls
 * and text keys, then opens the screen and closes it again.
 */
#include <fstream>
#include <iterator>
#include <set>
#include <sstream>

#include "client/foundation/text/MultiLanguageText.hpp"
#include "client/foundation/text/TextManager.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "tests/support/TestPaths.hpp"
#include "tests/support/game/GameFixture.hpp"

namespace talvora {
namespace {

// Looks for the operation on the object's own components, then climbs through the parents until
// one has it. At the root there is no parent left and the answer is false.
bool IsReceived(const Object& from, std::string_view operation) {
  const auto knows = [&](const auto& component) { return component->type().operation(operation) != nullptr; };
  return std::ranges::any_of(from.components(), knows) || (from.parent() && IsReceived(*from.parent(), operation));
}

void CheckCalls(const Component& widget) {
  // Calls are found by convention: a field whose name ends in "Calls" is read as a list of
  // strings. A field named otherwise is passed over without a failure.
  for (const FieldData& field : widget.type().fields) {
    if (!field.name.ends_with("Calls")) continue;
    // The operation is the part before the first space, so "Open 3" is looked up as "Open".
    // Without a space, find() returns npos and substr() keeps the whole string.
    for (const std::string& call : ValueTraits<std::vector<std::string>>::from(field.get(widget)))
      EXPECT_TRUE(IsReceived(widget.object(), call.substr(0, call.find(' ')))) << "no component receives " << call;
  }
}

void CheckTemplate(const Object& root) {
  EXPECT_EQ(root.unboundFields(), std::vector<std::string>());
  for (const Component* component : root.getAllInChildren<Component>(true)) CheckCalls(*component);
  for (const MultiLanguageText* text : root.getAllInChildren<MultiLanguageText>(true))
    EXPECT_TRUE(text->TextKey.empty() || TextManager::Instance().IsTextExist(text->TextKey)) << text->TextKey;
}

std::vector<const TypeData*> AllScreens() {
  std::vector<const TypeData*> types = TypeTable::all();
  std::erase_if(types, [](const TypeData* type) { return !ScreenBase::FindRegistration(*type); });
  return types;
}

// Returns the strings in the client's sources that look like names of screens, such as "UIShop".
std::set<std::string> ScreensNamedByText() {
  constexpr const char* Letters = "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789";
  std::set<std::string> names;
  for (const auto& file : std::filesystem::recursive_directory_iterator(TestPaths::Sources() / "client")) {
    if (file.path().extension() != ".cpp" && file.path().extension() != ".hpp") continue;
    std::ifstream source(file.path());
    // Splitting at quotes turns Open("UIShop") into three pieces, of which "UIShop" passes. Code
    // between two strings is tested as well, but spaces or punctuation rule it out, as the slash
    // does for "UIShop/Close". The length test drops a bare "UI".
    for (std::string text; std::getline(source, text, '"');)
      if (text.size() > 2 && text.starts_with("UI") && text.find_first_not_of(Letters) == text.npos) names.insert(text);
  }
  return names;
}

// A misspelt name would silently open nothing.
TEST(ScreenNamesTest, EachNameIsATypeOrAListedException) {
  const auto list = TestPaths::Sources() / "tests/client/startup/screens/names-without-type.txt";
  // Starts with all the names found; listed exceptions are struck off below, and whatever is left
  // must be a type.
  std::set<std::string> unlisted = ScreensNamedByText();
  std::ifstream lines(list);
  for (std::string name; std::getline(lines, name);) {
    if (name.empty() || name.starts_with('#')) continue;
    EXPECT_FALSE(UIManager::FindScreenType(name)) << name << " has a type now: remove it from " << list;
    // erase() returns how many names it removed, so 0 fails here. That happens for a name the
    // sources no longer contain and also for one listed twice.
    EXPECT_TRUE(unlisted.erase(name)) << "the client no longer mentions " << name << ": remove it from " << list;
  }
  for (const std::string& name : unlisted)
    EXPECT_TRUE(TypeTable::find(name)) << "there is no screen " << name << ": see " << list;
}

// Leaves the difference in both directions in one set. With "A B" planned and the condition true
// for B and C, B is erased, C is inserted and A remains, so the failure prints A and C. The
// condition is tested first, so a listed screen that does not meet it is never erased.
void ExpectOnly(const std::string& planned, bool (*areSo)(const ScreenPolicy&)) {
  std::istringstream words(planned);
  std::set<std::string> differing(std::istream_iterator<std::string>(words), {});
  for (const TypeData* type : AllScreens())
    if (areSo(ScreenBase::FindRegistration(*type)->policy) && !differing.erase(type->name))
      differing.insert(type->name);
  EXPECT_EQ(differing, std::set<std::string>()) << "the policies of these screens differ from the expected list";
}

TEST(ScreenNamesTest, EachScreenHasTheExpectedPolicy) {
  // The names are split at white space and adjacent literals are joined without any, so a literal
  // followed by another must end in a space. Otherwise two names would merge into one unknown
  // name.
  ExpectOnly(
      "UIAchievement UIAttendance UIBattleResult UIBattleResultBoss UIBattleResultDungeon UIBirdTrainingCamp "
      "UIButtonClickThrough UICartBuyBase UICartCatalog UICartChange UICartPrepare UICartUpgrade UIChat UIClickMe "
      "UIDialogue UIDragMe UIFriend UIGarage UIGuild UIInventory UIItemFactory UIMailBox UIMapSelect UIMarket "
      "UIMarketResultPopup UIPiggyTrainingCamp UIQuestList UIRanking UIShop UIStand UIStandMarket "
      "UITutorialGuideMessage UITutorialPopup UIUnlockBush UIUserLevelUp",
      [](const ScreenPolicy& policy) { return !policy.MayBeCovered; });
  ExpectOnly(
      "UIAttendance UICartPrepare UIChat UICommonMessage UICommonMessage02 UIExitPopup UIFriend UIGuild UIHelp "
      "UIItemInfoPopup UIMailBox UIMain UIMapSelect UIMarket UIMinimap UIPopupFriendsReceiveGem UIRanking UIShop "
      "UIStand UIUserLevelUp",
      [](const ScreenPolicy& policy) { return policy.HidesOnLeaving & GameArea::Village; });
  // HidesOnLeaving is a set of areas, so a screen can stand in several of these lists: UIShop is
  // in all three, while UIMarket is missing from this one.
  ExpectOnly(
      "UIAttendance UIBattleController UIBattleResult UIBattleResultBoss UIBattleResultDungeon UICartDirection "
      "UICartPrepare UIChat UICommonMessage UICommonMessage02 UICommonMessage03 UIExitPopup UIFriend UIGuild "
      "UIHelp UIItemInfoPopup UIMailBox UIMain UIMapSelect UIMinimap UIRanking UIShop UIStand UIUserLevelUp",
      [](const ScreenPolicy& policy) { return policy.HidesOnLeaving & GameArea::Map; });
  ExpectOnly(
      "UIAttendance UIBuildTime UIFriend UIFriendFriend UIGuild UIHelp UIItemInfoPopup UIMailBox UIMapSelect "
      "UIMarket UIPopupFriendsReceiveGem UIRanking UIShop UIStand UIStarBottleBar UIUserLevelUp",
      [](const ScreenPolicy& policy) { return policy.HidesOnLeaving & GameArea::Home; });
}

using EveryScreenTest = GameFixture;

TEST_F(EveryScreenTest, HasASoundTemplateAndCanBeShownAndHidden) {
  // The names of the developers' servers look like text keys.
  for (const char* server : {"TEST_", "DEV_"}) simulation.GetErrorChecker().AllowKey(server);
  Enter();
  UIManager& ui = UIManager::Instance();
  // The exceptions test expects this lookup to fail for its names, which a lookup that finds
  // nothing would also satisfy. Here it has to succeed.
  ASSERT_TRUE(UIManager::FindScreenType("UINickname"));
  EXPECT_FALSE(ui.IsAnythingOpen());  // except for the main display
  for (const TypeData* type : AllScreens()) {
    SCOPED_TRACE(type->name);
    // The two parts are joined as they are, so any separator must already be in the registered
    // path.
    const std::string path = std::string(ScreenBase::FindRegistration(*type)->path) + type->name;
    const auto original = AssetManager::Instance().LoadAsset<Template>(path);
    if (!original) {
      ADD_FAILURE() << "there is no template " << path;
      // A missing template is reported without stopping the loop, so one run covers the remaining
      // screens too.
      continue;
    }
    CheckTemplate(original->root());

    // Screens that were already up after Enter() are left open; the others are closed again, so
    // they do not pile up under the screens tested next.
    const bool wasShown = ui.IsUiActive(*type);
    ui.ActivateUI(*type, {});
    EXPECT_TRUE(ui.IsUiActive(*type));
    // Lets the game run briefly with the screen open, so that faults after the opening itself can
    // show up too.
    Wait(0.1);
    if (!wasShown) ui.DeactivateUI(*type, {});
  }
}

}  // namespace
}  // namespace talvora
