// Takes pictures of the popups, messages and first screens, without servers and without a display:
//
//   show_ui CONTENT PICTURES [LANGUAGE] [NAME]
//
// CONTENT is the packed content, LANGUAGE a number from 0 to 4, NAME the one picture that is wanted. The last
// one, "tour", comes of tapping through a screen and its popups; the program fails where that gets stuck.
#include <filesystem>
#include <iostream>

#include "client/foundation/assets/AssetManager.hpp"
#include "client/foundation/helpers/ObjectExtension.hpp"
#include "client/foundation/pools/InstancePoolManager.hpp"
#include "client/foundation/text/TextManager.hpp"
#include "client/masterdata/MasterData.hpp"
#include "client/state/GameData.hpp"
#include "client/ui/account/UINickname.hpp"
#include "client/ui/account/UIPermissionsCheck.hpp"
#include "client/ui/account/UIPopupGuestLogin.hpp"
#include "client/ui/account/UISelectPlatform.hpp"
#include "client/ui/account/UITitle.hpp"
#include "client/ui/account/panels/UIReviewPopup.hpp"
#include "client/ui/account/panels/UISplash.hpp"
#include "client/ui/framework/core/UILoading.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "client/ui/framework/popups/Popups.hpp"
#include "client/ui/framework/popups/UIExitPopup.hpp"
#include "client/ui/framework/popups/UINetworkError.hpp"
#include "client/ui/framework/popups/UIPopupMessage.hpp"
#include "client/ui/framework/rewards/RewardFlights.hpp"
#include "client/ui/framework/widgets/InfiniteScroll.hpp"
#include "client/ui/framework/widgets/UIToolTipController.hpp"
#include "client/ui/scenes/ways/UINotEnough.hpp"
#include "engine/app/App.hpp"
#include "engine/audio/AudioBackend.hpp"
#include "engine/platform/Http.hpp"
#include "engine/platform/Window.hpp"
#include "engine/ui/UiDriver.hpp"
#include "engine/ui/plain/UiSkin.hpp"
#include "engine/ui/plain/Widgets.hpp"
#include "engine/visual/gl/GlBackend.hpp"
#include "peers/platform/views/UIAdViews.hpp"
#include "pipeline/world/SampleWorld.hpp"

namespace talvora {
namespace {

// Timber + 1 serves as an item id too, so the row after Timber has to exist in the tables as well.
constexpr std::int32_t Timber = 10000, WoodenSpoon = 20001, Goose = 1;  // of the sample world

// Takes every picture in the same way: put something on the screen, let frames pass, save, and
// clear up. It holds the app only by reference, so the app has to outlive it.
class Gallery {
 public:
  // An empty name stands for all pictures.
  Gallery(App& app, std::filesystem::path pictures, std::string wanted)
      : app_(app), pictures_(std::move(pictures)), wanted_(std::move(wanted)) {}

  // Shows something over the title, takes its picture after a while, and clears the screen.
  template <class Show>
  void picture(const std::string& name, Show show, float seconds = 1) {
    // The check comes before anything is shown, so a picture that isn't wanted costs no frames and
    // its function never runs.
    if (!wanted_.empty() && wanted_ != name) return;
    UIManager& ui = UIManager::Instance();
    ui.ActivateDefaultUI();
    show(ui);
    // The waiting time picks the moment of an animation that the picture catches. With 0 no frame
    // is added, and the picture is that of the last frame that the function itself ran.
    wait(seconds);
    app_.picture().savePng(pictures_ / (name + ".png"));
    // Some functions put bare objects straight into a layer, such as the counter of "flight" or
    // the buttons of the tooltips. Clearing the children of both layers removes those too;
    // otherwise they would turn up in the pictures that follow.
    ui.RemoveUIObjectAll();
    for (const auto layer : {UIManager::Layer::Main, UIManager::Layer::Popup})
      DestroyChildren(ui.LayerRect(layer).object());
    InstancePoolManager::Instance().DestroyAllFromResources();
    // Lets about three frames run on the emptied screen before the next picture begins.
    wait(0.1f);
  }
  // Counts time in frames of a thirtieth of a second, not by the clock, and rounds up to whole
  // frames. For 0.15 it runs five, because only 0.133 have passed after four. For 0 it runs none.
  void wait(float seconds) {
    for (float passed = 0; passed < seconds; passed += 1 / 30.0f) app_.step(1 / 30.0f);
  }
  // Gives a driver whose gestures move the app on by the same frame length as wait(). Its function
  // refers to this gallery, so the driver must not be kept longer than the gallery.
  UiDriver driver() {
    return {app_.world(), [this] { app_.step(1 / 30.0f); }};
  }

 private:
  App& app_;
  std::filesystem::path pictures_;
  std::string wanted_;
};

// Gives the text in the chosen language, which works only after run() has loaded the texts.
std::string TextOf(std::string_view key) { return TextManager::Instance().GetText(key); }

// Takes the folder by value, so that the routine keeps its own copy: the caller's string is a
// temporary, gone as soon as the starting statement ends.
Routine loadBundles(std::string folder) {
  AssetManager& assets = AssetManager::Instance();
  assets.SetBundleServer({"file://" + folder, false});
  // The list of bundles has to be there before the bundles can be asked for, and the sprites are
  // loaded only when the bundles report back. Until then run() keeps the frames going.
  co_await assets.LoadBundleInfo();
  assets.LoadBundle([&assets] { assets.LoadSprites(); });
}

void showRewards(Gallery& gallery) {
  gallery.picture(
      "rewards",
      [](UIManager&) {
        // The three kinds without an item leave the id at 0 and use only the amount.
        Rewards rewards;
        rewards.Append({RewardType::Gold, 0, 1200});
        rewards.Append({RewardType::Gem, 0, 5});
        rewards.Append({RewardType::Exp, 0, 40});
        Popups::ShowCommonRewardPopup(rewards);
      },
      0.6f);
  gallery.picture("rewards-many", [](UIManager&) {
    Rewards rewards;
    for (const std::int32_t item : {Timber, Timber + 1, WoodenSpoon}) rewards.Append({RewardType::Item, item, 12});
    rewards.Append({RewardType::Gold, 0, 1250000});
    rewards.Append({RewardType::FriendPoint, 0, 3});
    rewards.Append({RewardType::Exp, 0, 40});
    // Item 0 is the Timber that was appended first: of its 12 pieces, 2 count as added to the
    // inventory, which leaves 10 for the mail.
    rewards.Item(0)->InventoryAddCount = 2;  // the rest is in the mail box
    Popups::ShowCommonRewardPopup(rewards);
  });
  gallery.picture(
      "flight",
      [](UIManager& ui) {
        // The counter is a plain image in the popup layer that serves as the target. It goes away
        // when picture() clears that layer.
        Object& layer = ui.LayerRect(UIManager::Layer::Popup).object();
        Image& counter = ui::makeImage(layer, "Counter", "Coin", {80, 80});
        counter.rect().setAnchoredPosition(Vec2(500, 280));
        RewardFlights& flights = RewardFlights::Instance();
        // All ten flights start from the same point, the position of the layer, and head for the
        // counter.
        for (int i = 0; i < 10; ++i)
          flights.ItemUIAction("ITEM_GOLD", "3", layer.position(), 70, RewardFlights::To(counter.object()), {});
      },
      0.9f);
}

void showShortage(Gallery& gallery) {
  gallery.picture("shortage", [](UIManager& ui) {
    ui.ActivateUI<UINotEnough>(UIShow::AsPopup())->Init({{Timber, 2}, {Timber + 1, 14}, {WoodenSpoon, 1}}, {});
  });
}

void showPopups(Gallery& gallery) {
  using Popups::ButtonType;
  // The functions below may capture this local by reference, because picture() calls them before
  // it returns and doesn't keep them.
  const UIShow AsPopup = UIShow::AsPopup();
  gallery.picture("popup", [](UIManager&) {
    Popups::ShowCommonPopup(ButtonType::ConfirmCancel, "Full barn",
                            TextOf("COMMON_POPUP_NOT_ENOUGH_INVENTORY_MATERIAL"));
  });
  gallery.picture("popup-price", [](UIManager&) {
    Popups::ShowCurrencyUseConfirmPopup(ButtonType::ConfirmCancel, "Finish the bakery now?", Currency::Gem, 1234);
  });
  gallery.picture("popup-extended", [](UIManager&) {
    Popups::ShowExtendResultPopup("There is more room in your barn now!", "150", "200");
  });
  gallery.picture("message",
                  [](UIManager&) { Popups::ShowAlertMessage(TextOf("COMMON_POPUP_NOT_ENOUGH_COLLECT_SHEEP_PIGGY")); });
  gallery.picture("message2", [](UIManager&) { Popups::ShowCommonMessage02(TextOf("COPY_CLIPBOARD")); });
  gallery.picture(
      "message3",
      [](UIManager&) {
        Popups::ShowCommonMessage03("Your cart is here!", {250, -150, 0});
      },
      0.5f);
  gallery.picture("network-error", [&](UIManager& ui) {
    auto* error = ui.ActivateUI<UINetworkError>(AsPopup);
    error->Init(TextOf("NETWORK_ERROR_RESPONSE"), false);
    error->SetRestart(true);
    error->SetDesc(TextOf("NETWORK_ERROR_DESCRIPTION_SERVER_CHEK"));
    error->SetCode(503);
  });
  // Unlike the picture before, this one hands Init() a function for the answer. It does nothing,
  // as nobody answers here.
  gallery.picture("network-retry", [&](UIManager& ui) {
    auto* error = ui.ActivateUI<UINetworkError>(AsPopup);
    error->Init(TextOf("NETWORK_ERROR_DISCONNECTED"), false, Action<bool>([](bool) {}));
    error->SetDesc(TextOf("NETWORK_ERROR_CONFIRM_RESTART"));
  });
  gallery.picture("network-wait", [](UIManager& ui) { ui.SetActiveUINetwork(true); });
  gallery.picture("question", [&](UIManager& ui) {
    ui.ActivateUI<UIPopupMessage>(AsPopup)->Init(TextOf("LOGIN_PERMISSION_MESSAGE_SETTING"),
                                                 TextOf("LOGIN_PERMISSION_BUTTON_SETTING"),
                                                 TextOf("LOGIN_PERMISSION_BUTTON_CONTINUE"), [](bool) {});
  });
  gallery.picture("exit", [](UIManager&) { UIExitPopup::Show(); });
  gallery.picture("review", [](UIManager&) { UIReviewPopup::Open(); });
  gallery.picture("splash", [](UIManager&) { UISplash::Open(); });
}

// A button in the middle of each edge, with its tooltip on the side that has no room for it.
void showToolTips(Gallery& gallery) {
  using Pivot = UIToolTip::PositionPivot;
  // The places are points on the screen of 1280 by 720, with y counted upwards. The Top button at
  // 680 has 40 left above it, and the Right one at 1220 has 60 left beside it.
  const std::pair<Pivot, Vec2> edges[] = {
      {Pivot::Top, {900, 680}}, {Pivot::Bottom, {380, 40}}, {Pivot::Left, {60, 360}}, {Pivot::Right, {1220, 200}}};
  for (const auto& [pivot, place] : edges) {
    // The name ends in the number of the pivot, so a new order of the enum renames the files and
    // the NAME to ask for. The bindings are copied into the function under their own names.
    gallery.picture("tooltip" + std::to_string(static_cast<int>(pivot)), [pivot = pivot, place = place](UIManager& ui) {
      RectTransform& layer = ui.LayerRect(UIManager::Layer::Main);
      Image& button = ui::makeImage(layer.object(), "Button", "ButtonHelp", {72, 72});
      // The button needs a position within its layer, while the tooltip is given the point on the
      // screen. Converting the same place for the button keeps the two together.
      button.rect().setAnchoredPosition(layer.fromScreen(place));
      UIToolTip::ShowToolTip("Sheep shears", "A shearer piggy takes them along, and comes home with wool.", 3660,
                             {place, pivot, 44});
    });
  }
  gallery.picture("tooltip-item", [](UIManager&) { UIToolTip::ShowItemToolTip(WoodenSpoon, 0, {{640, 200}}); });
  gallery.picture("tooltip-bird", [](UIManager&) { UIToolTip::ShowUnitToolTip(Goose, 1, {{640, 200}}, true, false); });
}

// A full screen with a list of 10,000 rows.
InfiniteScroll& openNeighbours(UIManager& ui, const UIShow& show) {
  // Puts a copy of a template under the parent. The packed content must be loaded by now, and has
  // to contain these paths and the child names that are used below.
  const auto part = [](const char* path, Object& parent) -> Object& {
    return AssetManager::Instance().LoadAsset<Template>(path)->instantiate(&parent);
  };
  RectTransform& screen = ui::makeRect(ui.LayerRect(UIManager::Layer::Main).object(), "Neighbours");
  screen.stretch();
  Object& frame = part("UI/Parts/ScreenFrame", screen.object());
  frame.child("Title/Label")->get<Text>()->setText("Neighbours");
  Object& view = part("UI/Parts/List", *frame.child("Body"));
  rectOf(view)->stretch();
  auto& list = *view.getInChildren<InfiniteScroll>();
  // Fills all four parts on each call, so nothing of an earlier row stays in an item. Row 0
  // becomes "Neighbour 1", "Level 50" with a pig; row 49 is at level 1, and row 50 at level 50
  // again. The tour looks rows up by their title.
  list.SetItems(10000, [](int row, Object& item) {
    item.child("Texts/Title")->get<Text>()->setText("Neighbour " + std::to_string(row + 1));
    item.child("Texts/Detail")->get<Text>()->setText("Level " + std::to_string(50 - row % 50));
    item.child("Slot/Icon")->get<Image>()->setSprite(UiSkin::current().sprite(row % 3 == 0 ? "Pig" : "Bird"));
    item.child("Buttons/Button/Label")->get<Text>()->setText("Visit");
  });
  ui.ActivateUI(screen.object(), show);
  // The list belongs to the screen, so the reference is good only until picture() clears the
  // layer.
  return list;
}

void showList(Gallery& gallery) {
  gallery.picture("screen", [](UIManager& ui) { openNeighbours(ui, {.dim = UIDimType::Full}); });
  gallery.picture(
      "list", [](UIManager& ui) { openNeighbours(ui, {.dim = UIDimType::Full}).InsertItem(1); }, 0.15f);
}

// A player scrolls the list, pays for a visit, is told of an error, gets his reward, and asks what a picture means.
bool takeTour(Gallery& gallery, UIManager& ui) {
  using Popups::ButtonResult;
  // The handlers below are written from the last to the first. A tap on the row's button asks for
  // the price, a confirmed price leads to the network error, its answer to the reward, and the
  // reward's end to the message.
  InfiniteScroll& list = openNeighbours(ui, {.dim = UIDimType::Full, .anim = UIAnimationType::SlideDown});
  const auto reward = [] {
    Rewards rewards;
    rewards.Append({RewardType::FriendPoint, 0, 3});
    Popups::ShowCommonRewardPopup(rewards, "", true, true, [] { Popups::ShowAlertMessage("Come back tomorrow!"); });
  };
  // Only Confirm leads on; with another answer the chain ends here. The handlers hold each other
  // by value, since the button keeps them after this function has returned.
  const auto answered = [reward](ButtonResult result) {
    if (result == ButtonResult::Confirm) ShowUiNetworkError(TextOf("NETWORK_ERROR_NORESPONSE"), 504, reward);
  };
  UiDriver player = gallery.driver();
  // Lets the screen slide in before it is touched.
  gallery.wait(0.6f);
  if (!player.drag("Viewport", {0, 300})) return false;
  // The list needs time to come to rest, because the row is picked by the current item number and
  // then tapped where it stands.
  gallery.wait(3);
  // Titles count from 1 and rows from 0: with a current item of 4 this finds "Neighbour 7", which
  // is row 6.
  const Object* row = player.find("Neighbour " + std::to_string(list.CurrentItemNo() + 3));
  // A number below 2 means that the drag hardly moved the list, which counts as stuck.
  if (list.CurrentItemNo() < 2 || !row) return false;
  // The title was found at "Texts/Title", so the item of the whole row is two levels up.
  row = row->parent()->parent();
  row->child("Buttons/Button")->get<Button>()->clicked.Add({NoOwner, [answered] {
                                                              Popups::ShowCurrencyUseConfirmPopup(
                                                                  Popups::ButtonType::ConfirmCancel, "Bring a gift?",
                                                                  Currency::Gold, 50, {NoOwner, answered});
                                                            }});
  // The slot has to accept touches, or the press below wouldn't reach the tooltip controller that
  // is added to it.
  Object& icon = *row->child("Slot");
  icon.get<Image>()->setTouchable(true);
  icon.add<UIToolTipController>().Init("Has helped you three times.",
                                       {.Pivot = UIToolTip::PositionPivot::Right, .Space = 50}, 0.2f);

  // Each row has a button of the same name, so this one is tapped by its place and not by its
  // name.
  player.tapAt(player.centre(*row->child("Buttons/Button")));
  // These are the buttons of the price popup, the network error and the reward, in the order in
  // which they open. The wait gives each one time to appear, and a button that can't be tapped
  // ends the tour.
  for (const char* button : {"Confirm", "ButtonConfirm", "Collect"}) {
    gallery.wait(0.8f);
    if (!player.tap(button)) return false;
  }
  gallery.wait(0.4f);
  // The icon is pressed and not tapped, and no release follows, since the tooltip has to be up for
  // the check and for the picture.
  player.press(player.centre(icon));
  gallery.wait(0.6f);
  // The tour has arrived when the tooltip is up, no common popup is left over, and the message
  // that follows the reward can still be found.
  const bool arrived = ui.IsUiActive<UIToolTip>() && !Popups::IsCommonPopupActive();
  return arrived && player.find("Come back tomorrow!");
}

void showStart(Gallery& gallery) {
  const UIShow AsPopup = UIShow::AsPopup();
  // Shows nothing of its own, so the picture is what picture() itself puts up at its start.
  gallery.picture("title", [](UIManager&) {});
  gallery.picture("permissions", [](UIManager& ui) { ui.ActivateUI<UIPermissionsCheck>(); });
  gallery.picture("guest", [&](UIManager& ui) { ui.ActivateUI<UIPopupGuestLogin>(AsPopup); });
  gallery.picture("nickname", [&](UIManager& ui) { ui.ActivateUI<UINickname>(AsPopup); });
  gallery.picture("loading", [](UIManager& ui) {
    // The loading screen is set up first and activated last. Its delegate reports 0.4 on each
    // call, so the progress stands still for the picture.
    auto* loading = ui.InstantiateUI<UILoading>(false, UILoading::Path);
    loading->Init(0, 1, true);
    loading->AddDelegate([] { return 0.4f; });
    ui.ActivateUI<UILoading>();
  });
  gallery.picture("platforms", [](UIManager& ui) { ui.InstantiateUI<UISelectPlatform>(true, UISelectPlatform::Path); });
}

void showAds(Gallery& gallery) {
  gallery.picture("feed", [](UIManager&) {
    PresentPlacement({"NewsFeed.liveops", true, false, 0.171f, 0.171f, 0.65f, 0.75f});
  });
  const auto showVideo = [](UIManager&) { PresentPlacement({"", true, true}); };  // nameless: no cloud hears its end
  // Both pictures start the same video afresh and differ only in how long they wait.
  gallery.picture("video", showVideo, 2);
  gallery.picture("video-end", showVideo, 6);
}

int run(int count, char** arguments) {
  // The count includes the program's own name, so 3 means that both folders are given.
  if (count < 3) {
    std::cerr << "usage: show_ui CONTENT PICTURES [LANGUAGE] [NAME]\n";
    return 2;
  }
  const auto content = std::filesystem::absolute(arguments[1]);
  // Declared before the app, so that it is destroyed after the app and the backend that the app
  // takes over.
  const Window window({.width = 1280, .height = 720, .hidden = true});
  AppSettings settings;
  settings.folders = Folders::below(std::filesystem::temp_directory_path() / "talvora-show-ui");
  settings.builtInAssets = content / "resources.bundle";
  settings.network = std::make_shared<SetNetwork>(true);
  settings.draw = std::make_unique<GlBackend>();
  App app(std::move(settings));
  start(AssetManager::Instance(), loadBundles((content / "bundles").string()));
  // Arguments go by their place, so a NAME can only follow a LANGUAGE.
  Gallery gallery(app, arguments[2], count > 4 ? arguments[4] : "");
  while (!AssetManager::Instance().isDone) gallery.wait(0.1f);
  TextManager& texts = TextManager::Instance();
  // Language 1 is the default. The number is cast without a check of its range, and std::stoi
  // throws for a word.
  texts.Init(static_cast<TextManager::Language>(count > 3 ? std::stoi(arguments[3]) : 1));
  texts.LoadText("DefaultText/DefaultText");
  texts.LoadText("Data/Text");
  // This path is relative to the working directory and doesn't depend on CONTENT, so the program
  // has to be started where it exists.
  const SampleWorld world = SampleWorld::load("content/world");
  MasterData::Instance().Load([&world](std::string_view name) { return world.table(name); });
  GameData::Instance().Init();
  GameData::Instance().GetItemManager().AddItem(Timber, 1, 0, false);
  showPopups(gallery);
  showRewards(gallery);
  showShortage(gallery);
  showToolTips(gallery);
  showList(gallery);
  showStart(gallery);
  showAds(gallery);
  bool isStuck = false;
  // The tour runs its own frames, so no more are added. The picture is saved even if the tour gets
  // stuck, and then shows where. If NAME leaves the tour out, isStuck stays false and the program
  // returns 0.
  gallery.picture(
      "tour", [&](UIManager& ui) { isStuck = !takeTour(gallery, ui); }, 0);
  if (isStuck) std::cerr << "the tour got stuck\n";
  return isStuck ? 1 : 0;
}

}  // namespace
}  // namespace talvora

int main(int count, char** arguments) { return talvora::run(count, arguments); }
