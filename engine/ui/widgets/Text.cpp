/*
 * Holds a string and its style, and lays them out when the result is asked for. Setters clear the
 * cached sizes through onFieldSet(), and the next layout() or preferredSize() computes them again.
 * The colour comes from the component, and its opacity goes to the painter separately, so fading
 * doesn't need a new layout.
 */
#include "engine/ui/widgets/Text.hpp"

#include "engine/visual/UiPainter.hpp"

namespace talvora {
namespace {

// Returns the scale that the text has while no animation is scaling it, which is the scale of its canvas.
float unanimatedScale(const Object& text) {
  // The loop goes on to the root, so the outermost canvas decides. Without a canvas the result is
  // 1.
  float scale = 1;
  for (const Object* object = &text; object; object = object->parent()) {
    if (const RectTransform* rect = rectOf(*object); rect && rect->canvas) scale = object->scale().y;
  }
  return scale;
}

}  // namespace

Text::Text() {
  touchable_ = false;
  colour_ = style_.colour;
}

// Lets Describe() register a member of the nested style like a field of Text. The return type is
// deduced, so the definition must come before its use.
template <auto Member>
auto& Text::part(Text& text) {
  return text.style_.*Member;
}

void Text::Describe(TypeInfo<Text>& type) {
  type.inherits<Graphic>()
      .field("text", &Text::text_)
      .field("fontSize", &part<&TextStyle::size>)
      .field("bestFitFrom", &part<&TextStyle::bestFitFrom>)
      .field("lineSpacing", &part<&TextStyle::lineSpacing>)
      .field("bold", &part<&TextStyle::bold>)
      .field("wraps", &part<&TextStyle::wraps>)
      .field("tags", &part<&TextStyle::tags>)
      .field("align", &part<&TextStyle::align>)
      .field("row", &part<&TextStyle::row>)
      .field("outline", &part<&TextStyle::outline>)
      .field("outlineColour", &part<&TextStyle::outlineColour>)
      .field("shadow", &part<&TextStyle::shadow>)
      .field("shadowColour", &part<&TextStyle::shadowColour>);
}

void Text::invalidate() {
  layoutBox_ = preferred_ = Vec2(-1);
  preferredFor_ = -1;
}

void Text::onFieldSet() {
  invalidate();
  markChanged();
}

void Text::setText(std::string_view text) {
  if (text == text_) return;
  text_ = text;
  onFieldSet();
}

TextStyle Text::style() const {
  TextStyle style = style_;
  style.colour = tintedColour().withAlpha(1);
  return style;
}

void Text::setStyle(const TextStyle& style) {
  style_ = style;
  onFieldSet();
}

void Text::setFontSize(float size) {
  style_.size = size;
  onFieldSet();
}

void Text::setAlign(TextAlign align, TextRow row) {
  style_.align = align;
  style_.row = row;
  onFieldSet();
}

Vec2 Text::preferredSize(float width) const {
  // Without wrapping, the width doesn't matter, so one measurement serves for any width.
  const float limit = style_.wraps ? width : 0;
  if (preferredFor_ != limit) {
    preferred_ = TextLayout::measure(text_, style(), limit);
    preferredFor_ = limit;
  }
  return preferred_;
}

const TextLayout& Text::layout() const {
  const Vec2 box = rect().size();
  // The layout contains the opaque colour, so a new tint rebuilds it even if the box is the same.
  if (box != layoutBox_ || !(layout_.style().colour == tintedColour().withAlpha(1))) {
    layout_ = TextLayout(text_, style(), box);
    layoutBox_ = box;
  }
  return layout_;
}

void Text::paint(UiPainter& painter) {
  const float scale = object().scale().y, before = std::exchange(paintedScale_, scale);
  // Needs two positive scales, so the first paint doesn't count as an animation. Shrinking counts
  // as well as growing.
  grows_ = before > 0 && scale > 0 && scale != before;
  if (text_.empty()) return;
  // Drawing letters at a new size is slow. While a popup opens or closes, use the letters of its final size.
  const float detail = grows_ ? unanimatedScale(object()) / scale : 1;
  // If the final scale is 1 and the current one is 0.25, `detail` is 4.
  painter.drawText(layout(), rect().rect().min, tintedColour().a, detail);
}

REGISTER_COMPONENT(Text);

}  // namespace talvora
