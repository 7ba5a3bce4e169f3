#pragma once

#include <string>
#include <string_view>

#include "engine/scene/World.hpp"
#include "engine/ui/widgets/Button.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// Helpers for objects with a Button or a Text. They do nothing if the object has no such component.
namespace UIExtension {

inline void AddOnClick(const Object& object, Action<> onClick) {
  if (auto* button = object.get<Button>()) button->clicked.Add(std::move(onClick));
}
// Replaces all click handlers that were added by code.
inline void SetOnClick(const Object& object, Action<> onClick) {
  if (auto* button = object.get<Button>()) button->clicked.Clear();
  AddOnClick(object, std::move(onClick));
}
inline void RemoveOnClick(const Object& object, const Action<>& onClick) {
  if (auto* button = object.get<Button>()) button->clicked.Remove(onClick);
}

// Sets the text, unless `text` is empty.
inline void SetText(const Object& object, std::string_view text) {
  auto* label = object.get<Text>();
  if (label && !text.empty()) label->setText(text);
}

// Escapes text written by players, such as names, for use in a text with tags. Inserts an empty pair of tags after each
// "<", which keeps it from starting a tag.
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

// Shows the child "On" and hides the child "Off", or the reverse.
inline void ToggleUI(const Object& object, bool isOn) {
  if (Object* on = object.child("On")) on->setActive(isOn);
  if (Object* off = object.child("Off")) off->setActive(!isOn);
}

}  // namespace UIExtension

}  // namespace talvora
