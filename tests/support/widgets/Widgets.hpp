#pragma once

#include <string_view>

#include "engine/ui/Layout.hpp"
#include "engine/ui/MakeRect.hpp"
#include "engine/ui/widgets/Button.hpp"
#include "engine/ui/widgets/DropDown.hpp"
#include "engine/ui/widgets/Image.hpp"
#include "engine/ui/widgets/InputField.hpp"
#include "engine/ui/widgets/ScrollRect.hpp"
#include "engine/ui/widgets/Slider.hpp"
#include "engine/ui/widgets/Text.hpp"
#include "engine/ui/widgets/Toggle.hpp"

// Makers of bare widgets, for tests that have no content. Each gets a name, its place in the parent is up to a layout
// or to the caller.
namespace talvora::ui {

using talvora::makeRect;

// A root canvas for the whole screen.
Canvas& makeCanvas(World& world, std::string name);

Image& makeImage(Object& parent, std::string name, Vec2 size);
Text& makeLabel(Object& parent, std::string_view text, float size = 26);
Button& makeButton(Object& parent, std::string_view text);
Toggle& makeToggle(Object& parent, std::string_view text);
Slider& makeSlider(Object& parent, float width);
InputField& makeInputField(Object& parent, std::string_view placeholder);
DropDown& makeDropDown(Object& parent, std::vector<std::string> options);

// A list that scrolls downwards. Rows go below `content()`, which grows with them.
ScrollRect& makeList(Object& parent, Vec2 size, float spacing = 8);
// A row for it, in which further widgets line up behind the title.
Object& makeRow(Object& parent, std::string_view title);

// Give the same parts to a widget that stands alone on its object, for types of the game that derive from these.
void dress(Button& button, std::string_view text);
void dress(Toggle& toggle, std::string_view text);
void dress(Slider& slider, float width = 280);
void dress(InputField& field, std::string_view placeholder);
void dress(DropDown& dropDown, std::vector<std::string> options);
void dress(ScrollRect& list, Vec2 size, float spacing = 8);

}  // namespace talvora::ui
