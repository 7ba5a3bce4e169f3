#include "client/ui/account/UITitle.hpp"

#include <algorithm>

#include "client/foundation/helpers/Utils.hpp"
#include "client/ui/account/UISelectPlatform.hpp"
#include "client/ui/account/UISelectServer.hpp"
#include "client/ui/framework/core/FeatureScreens.hpp"
#include "client/ui/framework/core/UILoading.hpp"
#include "client/ui/framework/core/UIManager.hpp"

namespace talvora {
namespace {

constexpr float FadeSeconds = 2;

}  // namespace

void UITitle::OnShown() { TextVersion->setText(Utils::GetVersion()); }

// A restart during the fade needs the title again.
void UITitle::OnHidden() {
  world().service<Tweens>().cancel(object());
  ImageLogo->setOpacity(1);
}

// A question would cover half of it.
void UITitle::onUpdate() {
  const auto& popups = UIManager::Instance().LayerRect(Layer::Popup).object().children();
  ImageLogo->object().setActive(std::ranges::none_of(popups, &Object::isActive));
}

void UITitle::GiveWay(Action<> callback) {
  const auto finish = [callback = std::move(callback)] {
    UIManager::Instance().DeactivateUI<UILoading>();
    callback();
  };
  if (UITitle* title = Find()) return title->Hide({NoOwner, finish});
  finish();
}

void UITitle::Hide(Action<> callback) {
  const auto finish = [this, callback = std::move(callback)] {
    UIManager& ui = UIManager::Instance();
    // They are gone only at the end of this frame, and the main display would show over them.
    object().setActive(false);
    if (const UITitleBackground* picture = UITitleBackground::Find()) picture->object().setActive(false);
    callback();
    ui.RemoveUIObject<UITitle>();
    ui.RemoveUIObject<UITitleBackground>();
    ui.RemoveUIObject<UISelectPlatform>();
    ui.RemoveUIObject<UISelectServer>();
  };
  world().service<Tweens>().play(
      object(), Tween::value(1.0f, 0.0f, FadeSeconds, [this](float opacity) { ImageLogo->setOpacity(opacity); })
                    .with(Ease::InExpo)
                    .then(finish));
}

void UITitleBackground::OnShown() { HideNewsfeedContents(); }

}  // namespace talvora
