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

// Functions that create plain widgets, for tests without content. Each widget gets a name. The caller or a layout must
// place it.
namespace talvora::ui {

using talvora::makeRect;

// Creates a root canvas that covers the whole screen.
Canvas& makeCanvas(World& world, std::string name);

Image& makeImage(Object& parent, std::string name, Vec2 size);
Text& makeLabel(Object& parent, std::string_view text, float size = 26);
Button& makeButton(Object& parent, std::string_view text);
Toggle& makeToggle(Object& parent, std::string_view text);
Slider& makeSlider(Object& parent, float width);
InputField& makeInputField(Object& parent, std::string_view placeholder);
DropDown& makeDropDown(Object& parent, std::vector<std::string> options);

// Creates a list that scrolls vertically. Add its rows to `content()`, which grows with them.
ScrollRect& makeList(Object& parent, Vec2 size, float spacing = 8);
// Creates a row for a list. Further widgets are placed after its title.
Object& makeRow(Object& parent, std::string_view title);

// These add the usual parts to an existing widget, for types of the game that are derived from these classes.
void dress(Button& button, std::string_view text);
void dress(Toggle& toggle, std::string_view text);
void dress(Slider& slider, float width = 280);
void dress(InputField& field, std::string_view placeholder);
void dress(DropDown& dropDown, std::vector<std::string> options);
void dress(ScrollRect& list, Vec2 size, float spacing = 8);

}  // namespace talvora::ui
