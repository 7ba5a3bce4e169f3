// Takes pictures of the popups, messages and first screens, without servers and without a display:
//
//   show_ui CONTENT PICTURES [LANGUAGE] [NAME]
//
// CONTENT is the packed content, LANGUAGE a number from 0 to 4, NAME the one picture that is wanted.
#include <filesystem>
#include <iostream>

#include "client/foundation/AssetManager.hpp"
#include "client/foundation/InstancePoolManager.hpp"
#include "client/foundation/ObjectExtension.hpp"
#include "client/foundation/RegisterFoundationTypes.hpp"
#include "client/foundation/TextManager.hpp"
#include "client/startup/UILoading.hpp"
#include "client/startup/UINickname.hpp"
#include "client/startup/UIPermissionsCheck.hpp"
#include "client/startup/UIPopupGuestLogin.hpp"
#include "client/startup/UISelectPlatform.hpp"
#include "client/startup/UITitle.hpp"
#include "client/ui/framework/InfiniteScroll.hpp"
#include "client/ui/framework/Popups.hpp"
#include "client/ui/framework/RegisterScreens.hpp"
#include "client/ui/framework/RewardFlights.hpp"
#include "client/ui/framework/UIExitPopup.hpp"
#include "client/ui/framework/UIManager.hpp"
#include "client/ui/framework/UINetworkError.hpp"
#include "client/ui/framework/UINotEnough.hpp"
#include "client/ui/framework/UIPopupMessage.hpp"
#include "client/ui/framework/UIToolTip.hpp"
#include "engine/app/App.hpp"
#include "engine/audio/AudioBackend.hpp"
#include "engine/platform/Http.hpp"
#include "engine/platform/Window.hpp"
#include "engine/ui/UiSkin.hpp"
#include "engine/ui/Widgets.hpp"
#include "engine/visual/GlBackend.hpp"

namespace talvora {
namespace {

// Takes one picture at a time in an app that it borrows, so the app has to outlive it. Each
// picture starts from the default screen and ends with a cleared one, which lets the pictures be
// taken in any order or alone.
class Gallery {
 public:
  Gallery(App& app, std::filesystem::path pictures, std::string wanted)
      : app_(app), pictures_(std::move(pictures)), wanted_(std::move(wanted)) {}

  // Shows something over the title, takes its picture after a while, and clears the screen.
  template <class Show>
  void picture(const std::string& name, Show show, float seconds = 1) {
    // An empty name means that all pictures are wanted. For a picture that isn't, `show` never
    // runs, so nothing has to be cleared either.
    if (!wanted_.empty() && wanted_ != name) return;
    UIManager& ui = UIManager::Instance();
    // Needed for each picture, because the cleanup of the one before has removed the default
    // screen too.
    ui.ActivateDefaultUI();
    show(ui);
    // The wait decides which moment of an animation is caught, so callers pass a shorter one for
    // things that soon move on or vanish.
    wait(seconds);
    app_.picture().savePng(pictures_ / (name + ".png"));
    ui.RemoveUIObjectAll();
    // Some pictures put objects straight into a layer, such as the counter, the tooltip buttons
    // and the list. They were not opened as screens, so they are destroyed here by layer. An
    // object put into another layer would need that layer added.
    for (const auto layer : {UIManager::Layer::Main, UIManager::Layer::Popup})
      DestroyChildren(ui.LayerRect(layer).object());
    InstancePoolManager::Instance().DestroyAllFromResources();
    wait(0.1f);
  }
  void wait(float seconds) {
    // Advances by fixed steps instead of the real clock, so a slow computer still catches the same
    // moment of an animation. The time is rounded up to whole steps: 0.17 seconds takes six, since
    // five only reach 0.167.
    for (float passed = 0; passed < seconds; passed += 1 / 30.0f) app_.step(1 / 30.0f);
  }

 private:
  App& app_;
  std::filesystem::path pictures_;
  std::string wanted_;
};

std::string TextOf(std::string_view key) { return TextManager::Instance().GetText(key); }

// Adds the startup screens to those of the framework, because showStart opens them without the
// game's own startup. A new screen that is to be pictured with ActivateUI belongs in this list.
void registerScreens() {
  RegisterFoundationTypes();
  RegisterFrameworkScreens();
  UIManager::RegisterScreen<UITitleBackground>();
  UIManager::RegisterScreen<UITitle>();
  UIManager::RegisterScreen<UISelectPlatform>();
  UIManager::RegisterScreen<UIPermissionsCheck>();
  UIManager::RegisterScreen<UIPopupGuestLogin>();
  UIManager::RegisterScreen<UINickname>();
  UIManager::RegisterScreen<UILoading>();
}

// Takes the folder by value, so that the coroutine keeps its own copy while it is suspended. The
// caller passes a temporary string, and a reference to it would dangle.
Routine loadBundles(std::string folder) {
  AssetManager& assets = AssetManager::Instance();
  // A file address in place of a server lets the usual bundle loading read from the disk.
  assets.SetBundleServer({"file://" + folder, false});
  co_await assets.LoadBundleInfo();
  // The sprites are loaded from the callback, once the bundles are there. `assets` refers to the
  // single instance and not to a local object, so the callback can still use it after this
  // coroutine has ended.
  assets.LoadBundle([&assets] { assets.LoadSprites(); });
}

void showRewards(Gallery& gallery) {
  gallery.picture(
      "rewards",
      [](UIManager&) {
        Rewards rewards;
        rewards.Append({RewardType::Gold, 0, 1200});
        rewards.Append({RewardType::Gem, 0, 5});
        rewards.Append({RewardType::Exp, 0, 40});
        Popups::ShowCommonRewardPopup(rewards);
      },
      0.6f);
  gallery.picture(
      "flight",
      [](UIManager& ui) {
        Object& layer = ui.LayerRect(UIManager::Layer::Popup).object();
        // The flights need an object to head for, and there is no game screen here to offer one.
        // As a child of the popup layer, it is destroyed together with the rest of that layer.
        Image& counter = ui::makeImage(layer, "Counter", "Coin", {80, 80});
        counter.rect().setAnchoredPosition(Vec2(500, 280));
        RewardFlights& flights = RewardFlights::Instance();
        for (int i = 0; i < 10; ++i)
          flights.ItemUIAction("ITEM_GOLD", "3", layer.position(), 70, RewardFlights::To(counter.object()), {});
      },
      0.9f);
}

// Without the game's tables: just the words and places.
void showShortage(Gallery& gallery) {
  gallery.picture("shortage", [](UIManager& ui) {
    auto* popup = ui.ActivateUI<UINotEnough>({.dim = UIDimType::Full, .anim = UIAnimationType::PopScale2});
    // One index serves three lists, so there must be a picture and an amount for each entry of
    // `Items`. The sprites alternate: entries 0 and 2 show the pig, entry 1 the bird.
    for (std::size_t i = 0; i < popup->Items.size(); ++i) {
      popup->ImageItem[i]->setSprite(UiSkin::current().sprite(i % 2 == 0 ? "Pig" : "Bird"));
      // The tags colour the two parts separately, so the text reads 3/5 in two colours.
      popup->TextAmount[i]->setText("<color=#DF3905>3</color><color=#934E16>/5</color>");
    }
    popup->TextPrice->setText("24");
  });
}

void showPopups(Gallery& gallery) {
  using Popups::ButtonType;
  // Lambdas below capture this by reference. That works because picture() calls them before it
  // returns. If pictures were ever queued, they would need a copy.
  const UIShow AsPopup{.dim = UIDimType::Full, .anim = UIAnimationType::PopScale2};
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
    error->Init(TextOf("NETWORK_ERROR_RESPONSE"));
    error->SetDesc(TextOf("NETWORK_ERROR_DESCRIPTION_SERVER_CHEK"));
    error->SetCode(503);
  });
  gallery.picture("network-retry", [&](UIManager& ui) {
    auto* error = ui.ActivateUI<UINetworkError>(AsPopup);
    // The handler does nothing, since nobody presses a button while the picture is taken.
    error->Init(TextOf("NETWORK_ERROR_DISCONNECTED"), false, std::function<void(bool)>([](bool) {}));
    error->SetDesc(TextOf("NETWORK_ERROR_CONFIRM_RESTART"));
  });
  gallery.picture("network-wait", [](UIManager& ui) { ui.SetActiveUINetwork(true); });
  gallery.picture("question", [&](UIManager& ui) {
    ui.ActivateUI<UIPopupMessage>(AsPopup)->Init(TextOf("LOGIN_PERMISSION_MESSAGE_SETTING"),
                                                 TextOf("LOGIN_PERMISSION_BUTTON_SETTING"),
                                                 TextOf("LOGIN_PERMISSION_BUTTON_CONTINUE"), [](bool) {});
  });
  gallery.picture("exit", [](UIManager&) { UIExitPopup::Show(); });
}

// A button in the middle of each edge, with its tooltip on the side that has no room for it.
void showToolTips(Gallery& gallery) {
  using Pivot = UIToolTip::PositionPivot;
  // The places are pixels of the 1280 by 720 window that run() creates. If its size changes, they
  // have to move along to stay near the edges.
  const std::pair<Pivot, Vec2> edges[] = {
      {Pivot::Top, {900, 680}}, {Pivot::Bottom, {380, 40}}, {Pivot::Left, {60, 360}}, {Pivot::Right, {1220, 200}}};
  for (const auto& [pivot, place] : edges) {
    // The name ends in the number of the enum value, so reordering PositionPivot renames the
    // pictures and changes what NAME must say.
    gallery.picture("tooltip" + std::to_string(static_cast<int>(pivot)), [pivot = pivot, place = place](UIManager& ui) {
      RectTransform& layer = ui.LayerRect(UIManager::Layer::Main);
      Image& button = ui::makeImage(layer.object(), "Button", "ButtonHelp", {72, 72});
      // The button is placed in coordinates of the layer, but the tooltip takes the screen
      // position itself. Both start from `place`, so they stay together.
      button.rect().setAnchoredPosition(layer.fromScreen(place));
      UIToolTip::ShowToolTip("Sheep shears", "A shearer piggy takes them along, and comes home with wool.", 3660,
                             {place, pivot, 44});
    });
  }
}

void showList(Gallery& gallery) {
  gallery.picture(
      "list",
      [](UIManager& ui) {
        const auto original = AssetManager::Instance().LoadAsset<Template>("UI/Parts/List");
        Object& view = original->instantiate(&ui.LayerRect(UIManager::Layer::Main).object());
        auto* list = view.getInChildren<InfiniteScroll>();
        // Row 0 becomes "Neighbour 1" at "Level 50" with a pig. Levels fall to 1 at row 49 and
        // start again at 50 with row 50.
        list->SetItems(10000, [](int row, Object& item) {
          item.child("Texts/Title")->get<Text>()->setText("Neighbour " + std::to_string(row + 1));
          item.child("Texts/Detail")->get<Text>()->setText("Level " + std::to_string(50 - row % 50));
          item.child("Slot/Icon")->get<Image>()->setSprite(UiSkin::current().sprite(row % 3 == 0 ? "Pig" : "Bird"));
          item.child("Buttons/Button/Label")->get<Text>()->setText("Visit");
        });
        // Inserting a row right before the short wait catches the list six steps after the
        // insertion, instead of at rest.
        list->InsertItem(1);
      },
      0.17f);
}

void showStart(Gallery& gallery) {
  const UIShow AsPopup{.dim = UIDimType::Full, .anim = UIAnimationType::PopScale2};
  // Shows nothing of its own, because the default screen that picture() activates is already the
  // title.
  gallery.picture("title", [](UIManager&) {});
  gallery.picture("permissions", [](UIManager& ui) { ui.ActivateUI<UIPermissionsCheck>(); });
  gallery.picture("guest", [&](UIManager& ui) { ui.ActivateUI<UIPopupGuestLogin>(AsPopup); });
  gallery.picture("nickname", [&](UIManager& ui) { ui.ActivateUI<UINickname>(AsPopup); });
  gallery.picture("loading", [](UIManager& ui) {
    // The screen is created inactive, filled, and activated last, so it already has its progress
    // when it appears. The delegate returns a constant, which holds the progress at 0.4 however
    // long the wait is.
    auto* loading = ui.InstantiateUI<UILoading>(false, UILoading::Path);
    loading->Init(0, 1, true);
    loading->AddDelegate([] { return 0.4f; });
    ui.ActivateUI<UILoading>();
  });
  gallery.picture("platforms", [](UIManager& ui) { ui.InstantiateUI<UISelectPlatform>(true, UISelectPlatform::Path); });
}

// Sets up the app, loads bundles and texts, and then takes the pictures. Returns 2 if the content
// or picture folder isn't given. The order matters: screens are registered before anything is
// shown, and texts are loaded before the pictures look them up.
int run(int count, char** arguments) {
  if (count < 3) {
    std::cerr << "usage: show_ui CONTENT PICTURES [LANGUAGE] [NAME]\n";
    return 2;
  }
  // The path becomes part of a file address later, and such an address needs an absolute path. In
  // a relative one, the first folder would be read as the name of a host.
  const auto content = std::filesystem::absolute(arguments[1]);
  // Even without a display to show it on, drawing with OpenGL needs a context, which comes with a
  // window. It is declared before the app so that it is destroyed after it.
  const Window window({.width = 1280, .height = 720, .hidden = true});
  AppSettings settings;
  settings.folders = Folders::below(std::filesystem::temp_directory_path() / "talvora-show-ui");
  settings.builtInAssets = content / "resources.bundle";
  settings.network = std::make_shared<SetNetwork>(true);
  settings.draw = std::make_unique<GlBackend>();
  App app(std::move(settings));
  registerScreens();
  // This only starts the loading. The loop below steps the app until the assets are done, since
  // the coroutine advances with the frames.
  start(AssetManager::Instance(), loadBundles((content / "bundles").string()));
  Gallery gallery(app, arguments[2], count > 4 ? arguments[4] : "");
  while (!AssetManager::Instance().isDone) gallery.wait(0.1f);
  TextManager& texts = TextManager::Instance();
  // Without LANGUAGE, number 1 is used. The arguments go by position, so asking for a single
  // picture by NAME means giving LANGUAGE as well.
  texts.Init(static_cast<TextManager::Language>(count > 3 ? std::stoi(arguments[3]) : 1));
  texts.LoadText("DefaultText/DefaultText");
  texts.LoadText("Data/Text");
  showPopups(gallery);
  showRewards(gallery);
  showShortage(gallery);
  showToolTips(gallery);
  showList(gallery);
  showStart(gallery);
  return 0;
}

}  // namespace
}  // namespace talvora

int main(int count, char** arguments) { return talvora::run(count, arguments); }
