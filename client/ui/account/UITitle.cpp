/*
 * Shows the logo and version over a background picture, and fades both out when the map is ready.
 * FadeOutOverMap closes the loading screen and starts Hide, which runs the picture's short fade
 * and the logo's longer one side by side. The end of the logo's fade runs the callback and removes
 * the launcher's screens. Both screens restore their opacity when hidden, so that they can be
 * shown again.
 */
#include "client/ui/account/UITitle.hpp"

#include <algorithm>
#include <array>

#include "client/foundation/helpers/Utils.hpp"
#include "client/ui/account/UISelectPlatform.hpp"
#include "client/ui/account/UISelectServer.hpp"
#include "client/ui/framework/core/FeatureScreens.hpp"
#include "client/ui/framework/core/UIDim.hpp"
#include "client/ui/framework/core/UILoading.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "engine/ui/CanvasGroup.hpp"

namespace talvora {
namespace {

constexpr float FadeSeconds = 2, PictureFadeSeconds = 0.4f;

// True if a popup, an error message or the exit question is open.
bool IsQuestionOpen() {
  using enum Layer;
  // On the popup layer, any active screen counts as a question. On the other layers, a screen
  // counts only if it has a full dim, so a loading screen without one leaves the logo visible.
  const auto isOpen = [](Layer layer, const Object& screen) {
    const auto* dim = screen.get<UIDim>();
    return screen.isActive() && (layer == Popup || (dim && dim->type() == UIDimType::Full));
  };
  return std::ranges::any_of(std::array{Popup, Loading, Debug}, [&](Layer layer) {
    const auto& screens = UIManager::Instance().LayerRect(layer).object().children();
    return std::ranges::any_of(screens, [&](const Object* screen) { return isOpen(layer, *screen); });
  });
}

}  // namespace

void UITitle::OnShown() { TextVersion->setText(Utils::GetVersion()); }

// Makes the title visible again, in case the game restarts during the fade.
void UITitle::OnHidden() {
  // Cancel before resetting the opacity, or the running fade would lower it again.
  world().service<Tweens>().cancel(object());
  ImageLogo->setOpacity(1);
}

// Hides the logo while a question is open, because the question would cover half of it.
void UITitle::onLateUpdate() { ImageLogo->object().setActive(!IsQuestionOpen()); }

// The callback runs in either case: after the fade if there is a title, otherwise at once.
void UITitle::FadeOutOverMap(Action<> callback) {
  UIManager::Instance().DeactivateUI<UILoading>();
  if (UITitle* title = Find()) return title->Hide(std::move(callback));
  callback();
}

void UITitle::Hide(Action<> callback) {
  // The callback runs while the launcher's screens still exist. Removing them includes this title,
  // so the code after that must not use `this`; it only uses `ui`.
  const auto finish = [callback = std::move(callback)] {
    callback();
    UIManager& ui = UIManager::Instance();
    ui.RemoveUIObject<UITitle>();
    ui.RemoveUIObject<UITitleBackground>();
    ui.RemoveUIObject<UISelectPlatform>();
    ui.RemoveUIObject<UISelectServer>();
  };
  if (UITitleBackground* picture = UITitleBackground::Find()) picture->Clear();
  // The curve starts slowly: with the usual exponential formula, the logo still has an opacity of
  // about 0.97 after 1 of the 2 seconds. The picture is gone after 0.4 seconds, so the logo then
  // stands over the map.
  world().service<Tweens>().play(
      object(), Tween::value(1.0f, 0.0f, FadeSeconds, [this](float opacity) { ImageLogo->setOpacity(opacity); })
                    .with(Ease::InExpo)
                    .then(finish));
}

void UITitleBackground::OnShown() { HideNewsfeedContents(); }

// Clear leaves the group at opacity 0, so without this reset the picture would be invisible the
// next time.
void UITitleBackground::OnHidden() {
  world().service<Tweens>().cancel(object());
  object().getOrAdd<CanvasGroup>().setOpacity(1);
}

void UITitleBackground::Clear() {
  const auto fade = [group = Ref(object().getOrAdd<CanvasGroup>())](float opacity) { group->setOpacity(opacity); };
  world().service<Tweens>().play(object(), Tween::value(1.0f, 0.0f, PictureFadeSeconds, fade));
}

}  // namespace talvora
