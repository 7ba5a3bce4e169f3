/*
 * Builds and runs the cover behind a screen, which catches taps and can darken the background.
 * Make creates all variants as children once, and Init then selects one for an owner and leaves it
 * inactive until Activate is called. Taps go through OnClick to the owner, and onLateUpdate
 * adjusts the darkness of the Full type each frame.
 */
#include "client/ui/framework/core/UIDim.hpp"

#include <algorithm>

#include "client/events/EventActionTarget.hpp"
#include "client/ui/framework/core/Screen.hpp"
#include "engine/app/App.hpp"
#include "engine/assets/Assets.hpp"
#include "engine/ui/MakeRect.hpp"
#include "engine/ui/Refusal.hpp"
#include "engine/ui/UiMask.hpp"
#include "engine/ui/widgets/Button.hpp"
#include "engine/ui/widgets/Image.hpp"

namespace talvora {
namespace {

constexpr Colour Dark{0.09f, 0.05f, 0.03f};
constexpr float DarkeningPerSecond = 2;
constexpr float HoleSize = 420, BeyondScreen = 4000;

}  // namespace

UIDim& UIDim::Make(Object& parent) {
  Object& object = makeRect(parent, "UIDim").object();
  object.setActive(false);
  object.get<RectTransform>()->stretch();
  auto& dim = object.add<UIDim>();
  dim.group_ = object.add<CanvasGroup>();
  dim.shade_ = object.add<Shade>();

  // A transparent image catches taps. Event scripts need a button and an EventActionTarget on the same object.
  object.add<Image>().setColour({0, 0, 0, 0});
  object.add<Button>().clicked.Add({&dim, &UIDim::OnClick});
  object.add<EventActionTarget>();

  Image& full = makeRect(object, "Full").object().add<Image>();
  full.rect().stretch();
  full.setTouchable(false);
  dim.full_ = full;

  Image& hole = makeRect(object, "CenterHole", {HoleSize, HoleSize}).object().add<Image>();
  if (const auto sprite = App::current().assets().find<Sprite>("DimHole")) hole.setSprite(*sprite);
  hole.setTouchable(false);
  // The mask cuts the sprite's shape out of the much larger "Around" image, so everything but the
  // centre is dark.
  auto& mask = hole.object().add<UiMask>();
  mask.setHole(true);
  mask.setShowsImage(false);
  Image& around = makeRect(hole.object(), "Around", {BeyondScreen, BeyondScreen}).object().add<Image>();
  around.setColour(Dark.withAlpha(Darkness));
  around.setTouchable(false);
  dim.centerHole_ = hole.object();
  return dim;
}

void UIDim::Init(Object& owner, UIDimType type) {
  owner_ = owner;
  type_ = type;
  Deactivate();
  // With Invisible, both children stay hidden, and the transparent image on the parent still
  // catches taps.
  full_->object().setActive(type == UIDimType::Full || type == UIDimType::BlackOut);
  full_->setColour(type == UIDimType::BlackOut ? Colour{0, 0, 0} : Dark.withAlpha(Darkness));
  centerHole_->setActive(type == UIDimType::CenterHole);
}

void UIDim::Activate() {
  active_ = true;
  // Only a Full dim takes part in Shade, which onLateUpdate asks whether this one is covered.
  shade_->setEnabled(type_ == UIDimType::Full);
}

void UIDim::Deactivate() {
  active_ = false;
  shade_->setEnabled(false);
}

void UIDim::onLateUpdate() {
  if (type_ != UIDimType::Full) return;
  const float goal = Shade::IsCovered(object()) ? DarknessBehind : Darkness, now = full_->colour().a;
  const float step = world().time().unscaledDelta * DarkeningPerSecond;
  // Limits the change per frame, yet lands exactly on the goal, so the comparison ends the fade.
  // Going from 0.6 to 0.25 at 2 per second takes 0.175 seconds.
  if (now != goal) full_->setColour(Dark.withAlpha(now + std::clamp(goal - now, -step, step)));
}

void UIDim::OnClick() {
  // A tap counts only if the dim is active and a component of the owner has an OnClickDim
  // operation. Otherwise it is logged and goes no further.
  const auto hears = [](const auto& component) { return component->type().operation("OnClickDim") != nullptr; };
  if (!owner_ || !active_ || std::ranges::none_of(owner_->components(), hears))
    return Refusal::log(object(), "it blocks taps for " + (owner_ ? owner_->name : "a destroyed object"));
  if (ScreenPart::AcceptsTap(*owner_)) owner_->send("OnClickDim");
}

}  // namespace talvora
