#include "client/ui/home/hud/buttons/UIMainEvent.hpp"

#include "client/foundation/sound/SoundClip.hpp"
#include "client/foundation/sound/SoundManager.hpp"
#include "client/masterdata/tables/ScreenTables.hpp"
#include "client/state/player/HistoryState.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/ui/framework/core/GameControl.hpp"
#include "engine/flow/Tween.hpp"
#include "engine/scene/World.hpp"

namespace talvora {
namespace {

constexpr std::int32_t ListPosition = 1;
constexpr Vec3 FoldedScale{0.3f};
constexpr float FoldingSeconds = 0.2f;

}  // namespace

// Closes the list when the game stops, or it would still be open after a restart.
void UIMainEvent::onCreated() {
  GameControl::Instance().Stopping.Add({this, [this] {
                                          world().service<Tweens>().cancel(*EventList);
                                          Fold->SetBackButton(false);
                                          EventList->setActive(false);
                                        }});
}

void UIMainEvent::OnShown() {
  Listen(Self().OnChangeLevel, &UIMainEvent::UpdateUi);
  Listen(History().OnChangeBuyHistory, &UIMainEvent::UpdateUi);
  UpdateUi();
}

// Button `i` displays the event with the priority i + 1. Whether the button is visible depends on the event at index
// `i` of the list, which may be a different one.
void UIMainEvent::UpdateUi() {
  ButtonEventList->setActive(ScreenRows().IsPositionMainUiControlActive(ListPosition));
  for (int i = 0; i < std::ssize(ListButtons); ++i) {
    ListButtons[i]->object().setActive(ScreenRows().IsPositionMainUiControlActive(ListPosition, i));
    ListButtons[i]->Init(ScreenRows().GetMainUiControlPosition1(i + 1));
  }
}

void UIMainEvent::OnClickButtonEventList() {
  SoundManager::Instance().PlayOnce(SoundClip::EffectUiButtonReaction);
  Tweens& tweens = world().service<Tweens>();
  Object& list = *EventList;
  tweens.cancel(list);
  const bool folds = Fold->IsBackButton;
  Fold->SetBackButton(!folds);
  if (folds) {
    tweens.play(list, Tween::scaleTo(list, FoldedScale, FoldingSeconds).with(Ease::InCubic).then([&list] {
      list.setActive(false);
    }));
    return;
  }
  list.setActive(true);
  list.setLocalScale(FoldedScale);
  tweens.play(list, Tween::scaleTo(list, Vec3(1), FoldingSeconds).with(Ease::OutCubic));
}

}  // namespace talvora
