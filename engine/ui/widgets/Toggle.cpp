/*
 * Switches between on and off, shows the state through two marks, and lets the toggles of a group
 * replace each other. A toggle joins its group's list when it is enabled and leaves it when it is
 * disabled. Clicks and setters lead to change(), which stores the state and updates the marks
 * before it turns off the others and tells the listeners.
 */
#include "engine/ui/widgets/Toggle.hpp"

namespace talvora {

void ToggleGroup::Describe(TypeInfo<ToggleGroup>& type) { type.field("allowsNone", &ToggleGroup::allowsNone_); }

Toggle* ToggleGroup::on() const {
  for (const Ref<Toggle>& toggle : toggles_) {
    if (toggle && toggle->isOn()) return toggle.get();
  }
  return nullptr;
}

void Toggle::Describe(TypeInfo<Toggle>& type) {
  type.inherits<Selectable>()
      .field("markOn", &Toggle::markOn_)
      .field("markOff", &Toggle::markOff_)
      .field("group", &Toggle::group_)
      .field("changeCalls", &Toggle::changeCalls_)
      .field("isOn", &Toggle::isOn_);
}

void Toggle::onEnabled() {
  Selectable::onEnabled();
  setGroup(group_.get());
  updateMark();
}

void Toggle::onDisabled() {
  Selectable::onDisabled();
  if (group_) std::erase(group_->toggles_, Ref<Toggle>(this));
}

void Toggle::onFieldSet() {
  Selectable::onFieldSet();
  updateMark();
}

void Toggle::setGroup(ToggleGroup* group) {
  if (group_) std::erase(group_->toggles_, Ref<Toggle>(this));
  group_ = group;
  if (!group || !isActiveAndEnabled()) return;
  // This toggle must not be in the list yet, or on() could return the toggle itself. If another is
  // already on, the newcomer gives way silently.
  if (isOn_ && group->on()) change(false, false);
  group->toggles_.emplace_back(this);
}

void Toggle::setMark(Object* on, Object* off) {
  markOn_ = on;
  markOff_ = off;
  updateMark();
}

void Toggle::updateMark() {
  if (markOn_) markOn_->setActive(isOn_);
  if (markOff_) markOff_->setActive(!isOn_);
}

void Toggle::setOn(bool on) { change(on, true); }
void Toggle::setOnSilently(bool on) { change(on, false); }

void Toggle::change(bool on, bool tell) {
  if (on == isOn_) return;
  isOn_ = on;
  updateMark();
  if (on && group_) {
    // Uses a copy because listeners may change the group's list. If B replaces A, A's listeners
    // are called first, when B is already on.
    for (const Ref<Toggle>& other : std::vector<Ref<Toggle>>(group_->toggles_)) {
      if (other && other.get() != this) other->change(false, tell);
    }
  }
  if (!tell) return;
  runCalls(object(), changeCalls_, isOn_);
  valueChanged(isOn_);
}

void Toggle::onPointerClick(PointerEvent&) {
  if (!isInteractable()) return;
  if (isOn_ && group_ && !group_->allowsAllOff()) return;
  setOn(!isOn_);
}

REGISTER_COMPONENT(Toggle);
REGISTER_COMPONENT(ToggleGroup);

}  // namespace talvora
