/*
 * Adds the UI's component types to the TypeTable, from left to right.
 */
#include "engine/ui/CanvasGroup.hpp"
#include "engine/ui/UiMask.hpp"
#include "engine/ui/UiSystem.hpp"
#include "engine/ui/plain/Widgets.hpp"
#include "engine/ui/widgets/ModelView.hpp"

namespace talvora {

void registerUiTypes() {
  const auto add = []<class... Types>() { (TypeTable::add<Types>(), ...); };
  // The lambda has no parameters to deduce the types from, so its operator() is called by name
  // with them.
  add.operator()<RectTransform, Canvas, CanvasGroup, UiMask, Image, Text, ModelView, Button, Toggle, ToggleGroup,
                 Slider, InputField, DropDown, Scrollbar, ScrollRect, LayoutElement, HorizontalLayout, VerticalLayout,
                 GridLayout, ContentSizeFitter>();
}

}  // namespace talvora
