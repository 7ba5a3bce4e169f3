/*
 * Opens and closes whole groups of screens for the title, the village and the map, and answers
 * whether anything is open. Opening uses fixed lists of names, while leaving an area asks each
 * screen's registered policy whether it hides there. A new screen therefore needs the right policy
 * to disappear, even if a list here opens it.
 */
#include <algorithm>
#include <ranges>
#include <span>

#include "client/ui/framework/core/UIManager.hpp"
#include "client/ui/framework/popups/PooledPopups.hpp"

namespace talvora {
namespace {

// Screens are listed by name, because their classes are in higher-level folders.
using ScreenSet = std::span<const std::string_view>;

constexpr std::string_view Title[]{"UITitleBackground", "UITitle"};
constexpr std::string_view ShownInMyVillage[]{"UIMain", "UIMarket", "UICommonMessage"};
constexpr std::string_view ShownOnMap[]{"UIMain", "UIBattleController", "UICommonMessage"};

// Opens the screens in the order of the list.
void Show(UIManager& ui, ScreenSet screens) {
  for (const std::string_view screen : screens) ui.ActivateUI(screen);
}

}  // namespace

void UIManager::ActivateDefaultUI() {
  InstantiateDimForTutorial();
  Show(*this, Title);
}

void UIManager::ActivateUIsForMyVillage() { Show(*this, ShownInMyVillage); }
void UIManager::DeactivateUIsForMyVillage() { HideScreensOnLeaving(GameArea::Village); }
void UIManager::DeactivateUiForFriendVillage() { HideScreensOnLeaving(GameArea::Home); }
void UIManager::ActivateUIsForMap() { Show(*this, ShownOnMap); }
void UIManager::DeactivateUIsForMap() { HideScreensOnLeaving(GameArea::Map); }
void UIManager::ShowBackground() {
  if (Object* main = ActivateUI("UIMain")) main->setSiblingIndex(0);  // behind screens that are already open
}
void UIManager::HideBackground(bool hideMain) {
  if (hideMain) DeactivateUI("UIMain");
}

void UIManager::HideScreensOnLeaving(GameArea place) {
  // Go from front to back, because closing a screen may show one behind it, which must then be hidden, too.
  std::vector<Ref<Object>> screens;
  // Collect the children first, because closing screens may change the layers' lists. The
  // references also reveal screens destroyed meanwhile.
  for (const RectTransform* layer : layers_) {
    for (Object* child : layer->object().children()) screens.emplace_back(child);
  }
  for (const Ref<Object>& object : screens | std::views::reverse) {
    const auto* screen = object ? object->get<ScreenBase>() : nullptr;
    const ScreenBase::Registration* registration = screen ? ScreenBase::FindRegistration(screen->type()) : nullptr;
    // HidesOnLeaving is a set of bits, so one screen can hide on leaving several areas. Objects
    // without a registered screen are skipped.
    if (registration && registration->policy.HidesOnLeaving & place) DeactivateUI(*object, {});
  }
}

void UIManager::DeactivateAll() {
  for (const TypeData* type : ScreensInOrder()) DeactivateUI(*type, {});
  HideDimForTutorial();
}

// True if a screen is shown that may not be covered, or if the tutorial's dim or a pooled popup is
// open. Every type in screens_ must be registered, as the result is not checked for null.
bool UIManager::CheckUIs() const {
  const auto minds = [this](const auto& entry) {
    return !ScreenBase::FindRegistration(*entry.first)->policy.MayBeCovered && IsUiActive(*entry.first);
  };
  return std::ranges::any_of(screens_, minds) || IsDimForTutorialActive() || PooledPopups::IsAnyOpen();
}

bool UIManager::IsAnythingOpen() const {
  const auto isOpen = [this](const auto& entry) {
    const ScreenBase::Registration& registration = *ScreenBase::FindRegistration(*entry.first);
    // Screens on the World and Loading layers, and those that are part of the display, do not
    // count as open.
    const bool isAside = registration.layer == Layer::World || registration.layer == Layer::Loading ||
                         registration.policy.IsPartOfDisplay;
    return !isAside && IsUiActive(*entry.first);
  };
  return std::ranges::any_of(screens_, isOpen) || PooledPopups::IsAnyOpen();
}

}  // namespace talvora
