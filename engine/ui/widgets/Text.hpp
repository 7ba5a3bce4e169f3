#pragma once

#include "engine/ui/Graphic.hpp"
#include "engine/visual/text/TextLayout.hpp"

namespace talvora {

// A text in its rectangle. Colour tags and the like work unless they are switched off.
class Text : public Graphic {
 public:
  Text();

  const std::string& text() const { return text_; }
  void setText(std::string_view text);

  // Size, weight, outline, wrapping, best fit. The colour stays that of the component.
  TextStyle style() const;
  void setStyle(const TextStyle& style);
  void setFontSize(float size);
  void setAlign(TextAlign align, TextRow row = TextRow::Middle);

  // The size that shows all of the text; `width` limits the lines where the text wraps.
  Vec2 preferredSize(float width = 0) const override;
  // Set into the rectangle as it is now.
  const TextLayout& layout() const;

  void paint(UiPainter& painter) override;
  // A line that is being written may be several times as long as its field.
  Vec2 overflow() const override { return glm::max(Graphic::overflow(), layout_.size() - layoutBox_); }
  bool isMoving() const override { return grows_; }
  static void Describe(TypeInfo<Text>& type);
  void onFieldSet() override;

 private:
  template <auto Member>
  static auto& part(Text& text);  // of the style
  void forget();

  std::string text_;
  TextStyle style_{.align = TextAlign::Centre, .row = TextRow::Middle};  // but for the colour
  float paintedScale_ = 0;
  bool grows_ = false;  // or shrinks
  mutable TextLayout layout_;
  mutable Vec2 layoutBox_{-1};
  mutable Vec2 preferred_{-1};
  mutable float preferredFor_ = -1;
};

}  // namespace talvora
