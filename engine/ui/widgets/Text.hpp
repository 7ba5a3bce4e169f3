#pragma once

#include "engine/ui/Graphic.hpp"
#include "engine/visual/text/TextLayout.hpp"

namespace talvora {

// A text in a rectangle. Supports formatting tags, for example for colours, unless the style turns them off.
class Text : public Graphic {
 public:
  Text();

  const std::string& text() const { return text_; }
  void setText(std::string_view text);

  // The size, weight, outline, wrapping and so on. The component's own colour overrides the style's.
  TextStyle style() const;
  void setStyle(const TextStyle& style);
  void setFontSize(float size);
  void setAlign(TextAlign align, TextRow row = TextRow::Middle);

  // The size that the whole text needs. If the text wraps, `width` is the maximum length of a line.
  Vec2 preferredSize(float width = 0) const override;
  // The text, laid out for the current size of the rectangle.
  const TextLayout& layout() const;

  void paint(UiPainter& painter) override;
  // Includes text outside the rectangle, such as a long line in an InputField.
  Vec2 overflow() const override { return glm::max(Graphic::overflow(), layout_.size() - layoutBox_); }
  bool isAnimated() const override { return grows_; }
  static void Describe(TypeInfo<Text>& type);
  void onFieldSet() override;

 private:
  template <auto Member>
  static auto& part(Text& text);  // a member of the style
  void invalidate();

  std::string text_;
  TextStyle style_{.align = TextAlign::Centre, .row = TextRow::Middle};  // its colour isn't used
  float paintedScale_ = 0;
  bool grows_ = false;  // its scale is changing
  mutable TextLayout layout_;
  mutable Vec2 layoutBox_{-1};
  mutable Vec2 preferred_{-1};
  mutable float preferredFor_ = -1;
};

}  // namespace talvora
