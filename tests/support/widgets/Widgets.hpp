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

// Makers of widgets in one readable look, for tests that have no content. Each gets a name, its place in the parent is
// up to a layout or to the caller.
namespace talvora::ui {

using talvora::makeRect;

// A root canvas for the whole screen.
Canvas& makeCanvas(World& world, std::string name, int sortingOrder = 0);

// A sheet of paper with a wooden title bar; put the content below `body`.
struct Panel {
  Image& frame;
  Text& title;
  Button& close;
  RectTransform& body;
};
Panel makePanel(Object& parent, std::string_view title, Vec2 size);

Image& makeImage(Object& parent, std::string name, const std::string& sprite, Vec2 size = {0, 0});
Text& makeLabel(Object& parent, std::string_view text, float size = 0);
enum class ButtonLook { Main, Calm, Warning };
Button& makeButton(Object& parent, std::string_view text, ButtonLook look = ButtonLook::Main);
Toggle& makeToggle(Object& parent, std::string_view text);
Slider& makeSlider(Object& parent, float width = 280);
InputField& makeInputField(Object& parent, std::string_view placeholder, float width = 320);
DropDown& makeDropDown(Object& parent, std::vector<std::string> options, float width = 280);

// A list that scrolls downwards. Rows go below `content()`, which grows with them.
ScrollRect& makeList(Object& parent, Vec2 size, float spacing = 8);
// A row for it, with a picture, two lines of text and room for buttons on the right.
struct Row {
  Image& back;
  Image& icon;
  Text& title;
  Text& detail;
  RectTransform& buttons;
};
Row makeRow(Object& parent, std::string_view title, std::string_view detail, const std::string& icon = {});

// Give the same looks to a widget that stands alone on its object, for types of the game that derive from these.
void dress(Button& button, std::string_view text, ButtonLook look = ButtonLook::Main);
void dress(Toggle& toggle, std::string_view text);
void dress(Slider& slider, float width = 280);
void dress(InputField& field, std::string_view placeholder, float width = 320);
void dress(DropDown& dropDown, std::vector<std::string> options, float width = 280);
void dress(ScrollRect& list, Vec2 size, float spacing = 8);

}  // namespace talvora::ui
