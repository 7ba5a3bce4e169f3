/*
 * Slides the portrait to its resting place while it fades in. Show restarts the entrance, and
 * OnHidden ends it in the final state, so a portrait closed halfway isn't left displaced or
 * transparent.
 */
#include "client/ui/home/quests/UIQuestNpc.hpp"

#include "engine/scene/World.hpp"
#include "engine/ui/RectTransform.hpp"

namespace talvora {
namespace {

constexpr float EntranceWay = 50, EntranceSeconds = 0.3f;

}  // namespace

void UIQuestNpc::onCreated() { initialAnchoredPosition_ = Vec2(NpcImage->rect().anchoredPosition()); }

void UIQuestNpc::Show() {
  entering_.cancel();
  // Sets the starting position at once, so the portrait isn't visible at its resting place before
  // the first step.
  OnTweenUpdate(0);
  entering_ = world().service<Tweens>().play(object(), Tween::value(0.0f, 1.0f, EntranceSeconds, [this](float value) {
                                                         OnTweenUpdate(value);
                                                       }).with(Ease::InSine));
}

void UIQuestNpc::OnHidden() {
  entering_.cancel();
  if (!world().isBeingDestroyed() && NpcImage) OnTweenUpdate(1);
}

// At 0.4, for example, the portrait is 30 units from its place and has an opacity of 0.4.
void UIQuestNpc::OnTweenUpdate(float value) {
  NpcImage->rect().setAnchoredPosition(initialAnchoredPosition_ + Vec2((1 - value) * EntranceWay, 0));
  NpcImage->setOpacity(value);
}

}  // namespace talvora
