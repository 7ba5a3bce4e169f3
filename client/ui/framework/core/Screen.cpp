/*
 * Carries screens through being shown, tapped and hidden. Hiding drops the signal connections,
 * calls OnHidden, resets the closing and busy state, delivers outstanding answers and gives pooled
 * objects back. Operations named like clicks first pass AcceptsTap, which reads that same state.
 * Opening, closing and finding go through UIManager, while the settings of each type lie in a
 * registry here.
 */
#include "client/ui/framework/core/Screen.hpp"

#include <algorithm>
#include <stdexcept>
#include <unordered_map>

#include "client/foundation/helpers/Utils.hpp"
#include "client/foundation/pools/InstancePoolManager.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "engine/ui/Refusal.hpp"

namespace talvora {
namespace {

// A local static is constructed on first use, so registration works even during static
// initialization.
std::unordered_map<const TypeData*, ScreenBase::Registration>& Registrations() {
  static std::unordered_map<const TypeData*, ScreenBase::Registration> all;
  return all;
}

}  // namespace

bool ScreenPart::AcceptsTap(const Object& object) {
  const auto* screen = object.getInParents<ScreenBase>();
  // The first obstacle that applies is the one logged. Outside any screen, only a second finger
  // counts.
  const char* obstacle = Utils::IsMultiTouched()    ? "another finger is down"
                         : !screen                  ? nullptr
                         : screen->isClosing_       ? "its screen is closing"
                         : !screen->busy_.expired() ? "its screen is busy"
                                                    : nullptr;
  if (obstacle) Refusal::log(object, obstacle);
  return !obstacle;
}

bool ScreenPart::acceptsCall(std::string_view operation) const {
  return !operation.starts_with("OnClick") || AcceptsTap(object());
}

void ScreenPart::onEnabled() { OnShown(); }

void ScreenPart::onDisabled() {
  // Comes first, so that signals raised by OnHidden no longer reach this part.
  connections_.clear();
  runGuarded(type().name, [this] { OnHidden(); });
  AfterHidden();
}

void ScreenBase::AfterHidden() {
  // Reset before the answers are delivered, because a callback may reopen the screen, which must
  // then accept taps.
  isClosing_ = false;
  busy_.reset();
  // While the world is being destroyed, no callbacks run and nothing returns to the pool.
  if (world().isBeingDestroyed()) return;
  for (AnswerBase* answer : answers_) {
    if (IsShown()) return;  // a callback has reopened the screen, so the others must wait for the player again
    runGuarded(type().name, [answer] { answer->Deliver(); });
  }
  // If the object came from the instance pool, give it back.
  InstancePoolManager* pool = InstancePoolManager::FindInstance();
  if (pool && pool->IsManagedInstance(object()) && !object().isDestroyed()) pool->Return(object());
}

void ScreenBase::Close(const UIHide& hide) {
  if (object().isActiveSelf() && !isClosing_) UIManager::Instance().DeactivateUI(object(), hide);
}

std::shared_ptr<void> ScreenBase::BlockTaps() {
  // Callers share a token that is still held, so taps stay blocked until the last holder releases
  // it. Its bool value is never read.
  std::shared_ptr<void> token = busy_.lock();
  if (!token) busy_ = token = std::make_shared<bool>();
  return token;
}

const ScreenBase::Registration* ScreenBase::FindRegistration(const TypeData& type) {
  const auto found = Registrations().find(&type);
  return found == Registrations().end() ? nullptr : &found->second;
}

// Registering a type again replaces its settings.
void ScreenBase::Register(const TypeData& type, Registration registration) { Registrations()[&type] = registration; }

Component* ScreenBase::Open(const TypeData& type, const UIShow& show) {
  Component* screen = UIManager::Instance().ActivateUI(type, show);
  if (!screen) throw std::logic_error("the template of " + type.name + " doesn't contain that component");
  return screen;
}

Component* ScreenBase::Find(const TypeData& type) {
  const UIManager* ui = UIManager::FindInstance();
  // Null means either that there is no such screen or that no UIManager exists.
  return ui ? ui->FindUI(type) : nullptr;
}

}  // namespace talvora
