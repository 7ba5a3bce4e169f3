/*
 * Lends UIDim objects to owners and takes them back. dims_ maps an owner's handle to its dim, and
 * released dims wait in idleDims_ until ShowDim needs one. Touch blockers take the same path, with
 * an owner object made just for the token. The tutorial's dim is separate: it is created once by
 * InstantiateDimForTutorial, which must come before ShowDimForTutorial, and never enters the pool.
 */
#include <algorithm>

#include "client/events/EventActionTarget.hpp"
#include "client/ui/framework/core/UIDim.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "engine/base/Format.hpp"

namespace talvora {
namespace {

constexpr const char* TutorialDimName = "UIDimForTutorial";
constexpr const char* DimName = "UIDIm";  // spelled as in the event scripts

}  // namespace

void UIManager::ShowDim(Object& owner, UIDimType type, Layer layer, const UIFade& fade, bool activate) {
  if (type == UIDimType::None) return;
  // Creates an empty entry for a new owner. An owner that already has a dim keeps it in its
  // present layer, and `layer` is ignored.
  Ref<UIDim>& dim = dims_[owner.handle()];
  if (!dim) {
    // Dims in the pool may have been destroyed in the meantime, so take them until one is alive.
    while (!idleDims_.empty() && !dim) {
      dim = idleDims_.back();
      idleDims_.pop_back();
    }
    if (!dim) dim = UIDim::Make(object());
    dim->object().setParent(&LayerRect(layer).object(), false);
    dim->object().get<EventActionTarget>()->Name = layer == Layer::Tutorial ? TutorialDimName : DimName;
  }
  Object& shown = dim->object();
  world().service<Tweens>().cancel(shown);
  MoveToFront(shown);
  shown.setActive(true);
  dim->Init(owner, type);
  dim->Group().setOpacity(fade.duration > 0 ? 0 : 1);
  // Captures a copy of the Ref, because `dim` refers to an entry of dims_ that may be erased
  // before the fade ends.
  const auto ready = [dim = dim, activate] {
    if (activate) dim->Activate();
  };
  if (fade.duration <= 0) return ready();
  world().service<Tweens>().play(shown, MakeFadeTween(*dim, 0, 1, fade).then(ready));
}

Tween UIManager::MakeFadeTween(UIDim& dim, float from, float to, const UIFade& fade) {
  return Tween::value(from, to, fade.duration,
                      [group = Ref<CanvasGroup>(dim.Group())](float opacity) {
                        if (group) group->setOpacity(opacity);
                      })
      .with(fade.curve)
      .inRealTime();
}

void UIManager::HideDim(Object& owner, const UIFade& fade) {
  const auto found = dims_.find(owner.handle());
  if (found == dims_.end()) return;
  // Copy the Ref before erasing its entry. With the entry gone, the owner can get another dim
  // while this one still fades.
  const Ref<UIDim> dim = found->second;
  dims_.erase(found);
  ReleaseDim(dim, fade);
}

void UIManager::ReleaseDim(Ref<UIDim> dim, const UIFade& fade) {
  if (!dim) return;
  dim->Deactivate();
  dim->object().get<EventActionTarget>()->Name = DimName;
  // A fade-in that is still running would go on changing the opacity and then activate the dim
  // again.
  world().service<Tweens>().cancel(dim->object());
  // The dim joins the pool only after the fade, so no other owner can get it while it is still
  // visible.
  const auto rest = [this, dim] {
    dim->object().setActive(false);
    idleDims_.push_back(dim);
  };
  if (fade.duration <= 0) return rest();
  // Fades from the current opacity: a dim hidden at 0.4 during its fade-in goes from 0.4 to 0
  // without a jump.
  world().service<Tweens>().play(dim->object(), MakeFadeTween(*dim, dim->Group().opacity(), 0, fade).then(rest));
}

// Releases each UIDim whose owner has been destroyed, because it would block the screen forever.
void UIManager::ReleaseOrphanedDims() {
  for (auto entry = dims_.begin(); entry != dims_.end();) {
    if (entry->first.alive()) {
      ++entry;
      continue;
    }
    const Ref<UIDim> dim = entry->second;
    entry = dims_.erase(entry);
    ReleaseDim(dim, {});
  }
}

// The manager's own object is the owner, so there is one such dim at most. Calls aren't counted,
// and one HideDim ends several ShowDim calls.
void UIManager::ShowDim(UIDimType type, Layer layer, const UIFade& fade) {
  ShowDim(object(), type, layer, fade, false);
}

// Names the blocker after the caller's source location, because the log prints this name when a tap is blocked.
std::shared_ptr<void> UIManager::BlockTouches(Layer layer, const std::source_location& by) {
  const std::string_view file = by.file_name();
  // The name is the file name and line, such as "UIMap.cpp:12". Without a slash, rfind returns
  // npos, and adding 1 wraps to 0, which keeps the whole name. IsUIDimActive recognizes blockers
  // by their parent, the manager's object.
  Object& blocker = world().create(formatText("{0}:{1}", file.substr(file.rfind('/') + 1), by.line()), &object());
  ShowDim(blocker, UIDimType::Invisible, layer, {}, false);
  if (layer == Layer::Loading) MoveBehindQuestions(dims_.at(blocker.handle())->object());
  return {this, [ui = Ref(this), blocker = Ref(blocker)](void*) {
            if (!ui || !blocker || ui->world().isBeingDestroyed()) return;
            ui->HideDim(*blocker);
            blocker->destroy();
          }};
}

std::shared_ptr<void> UIManager::BlockInput(const std::source_location& by) {
  std::shared_ptr<void> block = inputBlock_.lock();
  // Callers that overlap share one token, and input is released with the last copy. The blocker
  // keeps the name of the first caller.
  if (!block) inputBlock_ = block = BlockTouches(Layer::Loading, by);
  return block;
}

bool UIManager::IsUIDimActive(const Object& owner) const {
  if (dimForTutorial_ && dimForTutorial_->Owner() == &owner) return dimForTutorial_->object().isActive();
  return dims_.contains(owner.handle());
}

bool UIManager::IsUIDimActive(std::string_view uiName) const {
  if (uiName.empty()) {
    // Counts only dims owned by the manager or by its direct children, which are the touch
    // blockers. Dims of screens don't count.
    return std::ranges::any_of(dims_, [this](const auto& entry) {
      const Object* owner = entry.second ? entry.second->Owner() : nullptr;
      return owner && (owner == &object() || owner->parent() == &object());
    });
  }
  if (uiName == TutorialDimName) return IsDimForTutorialActive();
  const Object* screen = FindUI(uiName);
  return screen && IsUIDimActive(*screen);
}

void UIManager::InstantiateDimForTutorial() {
  if (dimForTutorial_) return;
  dimForTutorial_ = UIDim::Make(LayerRect(Layer::Tutorial).object());
  dimForTutorial_->object().name = TutorialDimName;
  dimForTutorial_->object().get<EventActionTarget>()->Name = TutorialDimName;
}

void UIManager::ShowDimForTutorial(Object& eventSystem, UIDimType dim) {
  if (!dimForTutorial_) return;
  MoveToFront(dimForTutorial_->object());
  dimForTutorial_->object().setActive(true);
  dimForTutorial_->Init(eventSystem, dim);
  dimForTutorial_->Activate();
}

void UIManager::HideDimForTutorial() {
  if (!dimForTutorial_) return;
  dimForTutorial_->Deactivate();
  dimForTutorial_->object().setActive(false);
}

bool UIManager::IsDimForTutorialActive() const { return dimForTutorial_ && dimForTutorial_->object().isActive(); }

}  // namespace talvora
