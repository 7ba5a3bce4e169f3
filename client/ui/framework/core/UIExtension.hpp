#pragma once

#include <string>
#include <string_view>

#include "engine/scene/World.hpp"
#include "engine/ui/widgets/Button.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// What screens do to their widgets again and again. Each takes the widget of the object, if it has one.
namespace UIExtension {

inline void AddOnClick(const Object& object, Action<> onClick) {
  if (auto* button = object.get<Button>()) button->clicked.Add(std::move(onClick));
}
// In place of all others that were added by code.
inline void SetOnClick(const Object& object, Action<> onClick) {
  if (auto* button = object.get<Button>()) button->clicked.Clear();
  AddOnClick(object, std::move(onClick));
}
inline void RemoveOnClick(const Object& object, const Action<>& onClick) {
  if (auto* button = object.get<Button>()) button->clicked.Remove(onClick);
}

// An empty text leaves the old one.
inline void SetText(const Object& object, std::string_view text) {
  auto* label = object.get<Text>();
  if (label && !text.empty()) label->setText(text);
}

// What a player wrote, such as his name, made fit for a text with tags: it reads as it was written and changes nothing
// around it. An empty pair of tags after each "<" keeps that from beginning one.
inline std::string EscapeTags(std::string_view text) {
  std::string escaped;
  for (const char letter : text) {
    escaped += letter;
    if (letter == '<') escaped += "<b></b>";
  }
  return escaped;
}

inline void SetTextColor(const Object& object, Colour colour) {
  if (auto* label = object.get<Text>()) label->setColour(colour);
}

// Shows the child "On" or the child "Off".
inline void ToggleUI(const Object& object, bool isOn) {
  if (Object* on = object.child("On")) on->setActive(isOn);
  if (Object* off = object.child("Off")) off->setActive(!isOn);
}

}  // namespace UIExtension

}  // namespace talvora
