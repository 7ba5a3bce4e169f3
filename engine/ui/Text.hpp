#pragma once

#include "engine/ui/Graphic.hpp"
#include "engine/visual/TextLayout.hpp"

namespace talvora {

// A text in its rectangle. Colour tags and the like work unless they are switched off.
class Text : public Graphic {
 public:
  Text();

  const std::string& text() const { return text_; }
  void setText(std::string_view text);

  // Size, weight, outline, wrapping, best fit. Its colour is that of the component.
  const TextStyle& style() const { return style_; }
  void setStyle(const TextStyle& style);
  void setFontSize(float size);
  void setAlign(TextAlign align, TextRow row = TextRow::Middle);

  // The size that shows all of the text; `width` limits the lines where the text wraps.
  Vec2 preferredSize(float width = 0) const override;
  // Set into the rectangle as it is now.
  const TextLayout& layout() const;

  void paint(UiPainter& painter) override;
  static void Describe(TypeInfo<Text>& type);
  void onFieldSet() override;

 private:
  std::string text_;
  TextStyle style_;
  mutable TextLayout layout_;
  mutable Vec2 layoutBox_{-1};
  mutable Vec2 preferred_{-1};
  mutable float preferredFor_ = -1;
};

}  // namespace talvora
