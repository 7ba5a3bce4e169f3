#include "client/ui/account/UITitle.hpp"

#include "client/foundation/helpers/Utils.hpp"
#include "client/ui/account/UISelectPlatform.hpp"
#include "client/ui/account/UISelectServer.hpp"
#include "client/ui/framework/core/UIManager.hpp"

namespace talvora {
namespace {

constexpr float FadeSeconds = 2;

}  // namespace

void UITitle::onEnabled() {
  if (TextVersion) TextVersion->setText(Utils::GetVersion());
}

// A restart during the fade needs the title again.
void UITitle::onDisabled() {
  world().service<Tweens>().cancel(object());
  if (ImageLogo) ImageLogo->setOpacity(1);
}

void UITitle::Hide(std::function<void()> callback) {
  const auto finish = [callback = std::move(callback)] {
    if (callback) callback();
    UIManager& ui = UIManager::Instance();
    ui.RemoveUIObject<UITitle>();
    ui.RemoveUIObject<UITitleBackground>();
    ui.RemoveUIObject<UISelectPlatform>();
    ui.RemoveUIObject<UISelectServer>();
  };
  world().service<Tweens>().play(object(), Tween::value(1.0f, 0.0f, FadeSeconds,
                                                        [this](float opacity) {
                                                          if (ImageLogo) ImageLogo->setOpacity(opacity);
                                                        })
                                               .with(Ease::InExpo)
                                               .then(finish));
}

void UITitle::Describe(TypeInfo<UITitle>& type) {
  type.field("ImageLogo", &UITitle::ImageLogo).field("TextVersion", &UITitle::TextVersion);
}

void UITitleBackground::Describe(TypeInfo<UITitleBackground>& type) {
  type.field("ImageBg", &UITitleBackground::ImageBg);
}

}  // namespace talvora
