#include "engine/ui/widgets/Text.hpp"

#include "engine/visual/UiPainter.hpp"

namespace talvora {
namespace {

// That of the canvas, which a text has too when it is not scaled itself.
float scaleAtRest(const Object& text) {
  float scale = 1;
  for (const Object* object = &text; object; object = object->parent()) {
    if (const RectTransform* rect = rectOf(*object); rect && rect->canvas) scale = object->scale().y;
  }
  return scale;
}

}  // namespace

Text::Text() {
  touchable_ = false;
  TextStyle start;
  start.align = TextAlign::Centre;
  start.row = TextRow::Middle;
  colour_ = start.colour;
  apply(start);
}

void Text::Describe(TypeInfo<Text>& type) {
  type.inherits<Graphic>()
      .field("text", &Text::text_)
      .field("fontSize", &Text::fontSize_)
      .field("bestFitFrom", &Text::bestFitFrom_)
      .field("lineSpacing", &Text::lineSpacing_)
      .field("bold", &Text::bold_)
      .field("wraps", &Text::wraps_)
      .field("tags", &Text::tags_)
      .field("align", &Text::align_)
      .field("row", &Text::row_)
      .field("outline", &Text::outline_)
      .field("outlineColour", &Text::outlineColour_)
      .field("shadow", &Text::shadow_)
      .field("shadowColour", &Text::shadowColour_);
}

void Text::forget() {
  layoutBox_ = preferred_ = Vec2(-1);
  preferredFor_ = -1;
}

void Text::onFieldSet() {
  forget();
  changed();
}

void Text::setText(std::string_view text) {
  if (text == text_) return;
  text_ = text;
  onFieldSet();
}

TextStyle Text::style() const {
  return {.size = fontSize_,
          .colour = shownColour().withAlpha(1),
          .bold = bold_,
          .align = align_,
          .row = row_,
          .wraps = wraps_,
          .tags = tags_,
          .bestFitFrom = bestFitFrom_,
          .lineSpacing = lineSpacing_,
          .outline = outline_,
          .outlineColour = outlineColour_,
          .shadow = shadow_,
          .shadowColour = shadowColour_};
}

void Text::apply(const TextStyle& style) {
  fontSize_ = style.size;
  bold_ = style.bold;
  align_ = style.align;
  row_ = style.row;
  wraps_ = style.wraps;
  tags_ = style.tags;
  bestFitFrom_ = style.bestFitFrom;
  lineSpacing_ = style.lineSpacing;
  outline_ = style.outline;
  outlineColour_ = style.outlineColour;
  shadow_ = style.shadow;
  shadowColour_ = style.shadowColour;
}

void Text::setStyle(const TextStyle& style) {
  apply(style);
  onFieldSet();
}

void Text::setFontSize(float size) {
  fontSize_ = size;
  onFieldSet();
}

void Text::setAlign(TextAlign align, TextRow row) {
  align_ = align;
  row_ = row;
  onFieldSet();
}

Vec2 Text::preferredSize(float width) const {
  const float limit = wraps_ ? width : 0;
  if (preferredFor_ != limit) {
    preferred_ = TextLayout::measure(text_, style(), limit);
    preferredFor_ = limit;
  }
  return preferred_;
}

const TextLayout& Text::layout() const {
  const Vec2 box = rect().size();
  if (box != layoutBox_ || !(layout_.style().colour == shownColour().withAlpha(1))) {
    layout_ = TextLayout(text_, style(), box);
    layoutBox_ = box;
  }
  return layout_;
}

void Text::paint(UiPainter& painter) {
  const float scale = object().scale().y, before = std::exchange(paintedScale_, scale);
  grows_ = before > 0 && scale > 0 && scale != before;
  if (text_.empty()) return;
  // Letters take long to draw. On its way to another size, a popup's show the ones that it has at rest.
  const float detail = grows_ ? scaleAtRest(object()) / scale : 1;
  painter.drawText(layout(), rect().rect().min, shownColour().a, detail);
}

REGISTER_COMPONENT(Text);

}  // namespace talvora
