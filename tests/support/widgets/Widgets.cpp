#include "tests/support/widgets/Widgets.hpp"

#include "engine/ui/Canvas.hpp"
#include "engine/ui/UiMask.hpp"
#include "tests/support/widgets/UiSkin.hpp"

namespace talvora::ui {
namespace {

constexpr Vec2 Centre{0.5f, 0.5f};

Image& dressSliced(Object& object, const std::string& sprite, Vec2 size) {
  auto& image = object.add<Image>();
  image.setSprite(UiSkin::current().sprite(sprite));
  image.setType(Image::Type::Sliced);
  image.rect().setSizeDelta(size);
  return image;
}

Image& makeSliced(Object& parent, std::string name, const std::string& sprite, Vec2 size) {
  return dressSliced(makeRect(parent, std::move(name)).object(), sprite, size);
}

// Takes pointers over the whole widget.
void dressInvisible(Object& object, Vec2 size) {
  auto& image = object.add<Image>();
  image.setColour({0, 0, 0, 0});
  image.rect().setSizeDelta(size);
}

template <class Widget, class... Looks>
Widget& make(Object& parent, std::string name, Looks&&... looks) {
  auto& widget = makeRect(parent, std::move(name)).object().add<Widget>();
  dress(widget, std::forward<Looks>(looks)...);
  return widget;
}

// White letters with a dark rim, for coloured ground.
Text& makeCaption(Object& parent, std::string_view text, float size) {
  Text& caption = makeLabel(parent, text, size);
  TextStyle style = caption.style();
  style.align = TextAlign::Centre;
  style.bold = true;
  style.outline = 2;
  style.outlineColour = UiSkin::Ink;
  style.bestFitFrom = UiSkin::SmallSize * 0.7f;
  caption.setStyle(style);
  caption.setColour(UiSkin::Light);
  return caption;
}

std::string spriteOf(ButtonLook look) {
  switch (look) {
    case ButtonLook::Main:
      return "ButtonGreen";
    case ButtonLook::Calm:
      return "ButtonYellow";
    case ButtonLook::Warning:
      return "ButtonRed";
  }
  return {};
}

}  // namespace

Canvas& makeCanvas(World& world, std::string name, int sortingOrder) {
  Object& object = world.create(std::move(name));
  object.layer = Layers::UI;
  auto& canvas = object.add<Canvas>();
  canvas.setSortingOrder(sortingOrder);
  return canvas;
}

Image& makeImage(Object& parent, std::string name, const std::string& sprite, Vec2 size) {
  auto& image = makeRect(parent, std::move(name), size).object().add<Image>();
  if (!sprite.empty()) image.setSprite(UiSkin::current().sprite(sprite));
  if (size == Vec2(0)) image.setNativeSize();
  return image;
}

Text& makeLabel(Object& parent, std::string_view text, float size) {
  auto& label = makeRect(parent, "Label", {240, 40}).object().add<Text>();
  label.setText(text);
  label.setFontSize(size > 0 ? size : UiSkin::TextSize);
  label.setAlign(TextAlign::Left);
  label.setColour(UiSkin::Ink);
  return label;
}

Panel makePanel(Object& parent, std::string_view title, Vec2 size) {
  Image& frame = makeSliced(parent, "Panel", "Panel", size);
  Object& object = frame.object();
  RectTransform& body = makeRect(object, "Body");
  body.stretch(30, 30, 30, 60);

  Image& bar = makeSliced(object, "TitleBar", "PanelTitle", {size.x * 0.6f, 76});
  bar.rect().setAnchor({0.5f, 1});
  bar.rect().setAnchoredPosition(Vec2(0, -8));
  Text& caption = makeCaption(bar.object(), title, UiSkin::TitleSize);
  caption.object().name = "Title";
  caption.rect().stretch(24, 12, 24, 8);

  Image& cross = makeImage(object, "Close", "ButtonClose", {68, 68});
  cross.rect().setAnchor({1, 1});
  cross.rect().setAnchoredPosition(Vec2(-18, -18));
  return {frame, caption, cross.object().add<Button>(), body};
}

void dress(Button& button, std::string_view text, ButtonLook look) {
  Object& object = button.object();
  dressSliced(object, spriteOf(look), {200, 76});
  auto& layout = object.add<HorizontalLayout>();
  layout.setPadding({30, 18, 30, 12});
  layout.setAlign(Centre);
  layout.setExpands(true, true);
  object.add<LayoutElement>().setMinSize({120, 76});
  makeCaption(object, text, UiSkin::TextSize);
}

void dress(Toggle& toggle, std::string_view text) {
  Object& object = toggle.object();
  dressInvisible(object, {280, 56});
  auto& layout = object.add<HorizontalLayout>();
  layout.setSpacing(12);
  layout.setAlign({0, 0.5f});

  Image& box = makeSliced(object, "Box", "Field", {48, 48});
  box.object().add<LayoutElement>().setPreferredSize({48, 48});
  Image& mark = makeImage(box.object(), "Mark", "ButtonCheck", {44, 44});
  makeLabel(object, text).object().add<LayoutElement>().setFlexibleSize({1, -1});
  toggle.setGraphic(&box);
  toggle.setMark(&mark.object());
}

void dress(Slider& slider, float width) {
  Object& object = slider.object();
  dressInvisible(object, {width, 48});
  object.add<LayoutElement>().setPreferredSize({width, 48});
  Image& track = makeSliced(object, "Track", "BarBack", {width, 24});
  track.rect().setAnchors({0, 0.5f}, {1, 0.5f});
  track.rect().setSizeDelta({0, 24});
  RectTransform& area = makeRect(object, "Area");
  area.stretch(20, 0, 20, 0);
  Image& fill = makeSliced(area.object(), "Fill", "BarFill", {24, -32});
  Image& handle = makeImage(area.object(), "Handle", "Handle", {48, 48});
  slider.setGraphic(&handle);
  slider.setParts(&fill.rect(), &handle.rect());
}

void dress(InputField& field, std::string_view placeholder, float width) {
  Object& object = field.object();
  dressSliced(object, "Field", {width, 60});
  object.add<LayoutElement>().setPreferredSize({width, 60});
  RectTransform& area = makeRect(object, "Area");
  area.stretch(18, 6, 18, 6);
  area.object().add<UiMask>();

  const auto makeText = [&](std::string name, Colour colour) -> Text& {
    Text& text = makeLabel(area.object(), "");
    text.object().name = std::move(name);
    TextStyle style = text.style();
    style.wraps = style.tags = false;
    text.setStyle(style);
    text.setColour(colour);
    text.rect().stretch();
    return text;
  };
  Text& hint = makeText("Placeholder", UiSkin::FaintInk);
  hint.setText(placeholder);
  field.setTexts(&makeText("Text", UiSkin::Ink), &hint);
}

void dress(DropDown& dropDown, std::vector<std::string> options, float width) {
  Object& object = dropDown.object();
  dressSliced(object, "Field", {width, 60});
  object.add<LayoutElement>().setPreferredSize({width, 60});
  Text& caption = makeLabel(object, "");
  caption.rect().stretch(18, 4, 60, 4);
  Image& arrow = makeImage(object, "Arrow", "ButtonNext", {46, 46});
  arrow.setTouchable(false);
  arrow.rect().setAnchor({1, 0.5f});
  arrow.rect().setAnchoredPosition(Vec2(-32, 0));
  arrow.object().setLocalRotation(fromEuler({0, 0, -90}));
  Image& row = makeSliced(object, "Option", "Row", {100, 56});
  row.object().add<LayoutElement>().setMinHeight(56);
  makeLabel(row.object(), "").rect().stretch(18, 4, 18, 4);
  dropDown.setParts(&caption, &row.object(), &makeList(object, {width, 100}, 0));
  dropDown.setOptions(std::move(options));
}

void dress(ScrollRect& list, Vec2 size, float spacing) {
  Object& object = list.object();
  dressSliced(object, "Inset", size);
  RectTransform& window = makeRect(object, "Viewport");
  window.stretch(8, 8, 8, 8);
  window.object().add<UiMask>();

  RectTransform& content = makeRect(window.object(), "Content");
  content.setAnchors({0, 1}, {1, 1});
  content.setPivot({0.5f, 1});
  content.setSizeDelta({0, 0});
  auto& column = content.object().add<VerticalLayout>();
  column.setSpacing(spacing);
  column.setExpands(true, false);
  content.object().add<ContentSizeFitter>().setFit(ContentSizeFitter::Fit::None, ContentSizeFitter::Fit::Preferred);
  list.setViewport(&window);
  list.setContent(&content);
  list.setAxes(false, true);
}

Button& makeButton(Object& parent, std::string_view text, ButtonLook look) {
  return make<Button>(parent, "Button", text, look);
}
Toggle& makeToggle(Object& parent, std::string_view text) { return make<Toggle>(parent, "Toggle", text); }
Slider& makeSlider(Object& parent, float width) { return make<Slider>(parent, "Slider", width); }
InputField& makeInputField(Object& parent, std::string_view placeholder, float width) {
  return make<InputField>(parent, "InputField", placeholder, width);
}
DropDown& makeDropDown(Object& parent, std::vector<std::string> options, float width) {
  return make<DropDown>(parent, "DropDown", std::move(options), width);
}
ScrollRect& makeList(Object& parent, Vec2 size, float spacing) {
  return make<ScrollRect>(parent, "List", size, spacing);
}

Row makeRow(Object& parent, std::string_view title, std::string_view detail, const std::string& icon) {
  Image& back = makeSliced(parent, "Row", "Row", {400, 92});
  auto& line = back.object().add<HorizontalLayout>();
  line.setPadding({16, 9, 16, 7});
  line.setSpacing(14);
  line.setAlign({0, 0.5f});
  back.object().add<LayoutElement>().setMinHeight(92);

  Image& picture = makeImage(back.object(), "Icon", icon, {64, 64});
  picture.setPreserveAspect(true);
  picture.object().add<LayoutElement>().setPreferredSize({64, 64});
  picture.object().setActive(!icon.empty());

  RectTransform& texts = makeRect(back.object(), "Texts");
  auto& column = texts.object().add<VerticalLayout>();
  column.setAlign({0, 0.5f});
  column.setExpands(true, false);
  texts.object().add<LayoutElement>().setFlexibleSize({1, -1});
  Text& upper = makeLabel(texts.object(), title);
  upper.object().name = "Title";
  Text& lower = makeLabel(texts.object(), detail, UiSkin::SmallSize);
  lower.object().name = "Detail";
  lower.setColour(UiSkin::FaintInk);

  RectTransform& buttons = makeRect(back.object(), "Buttons");
  auto& place = buttons.object().add<HorizontalLayout>();
  place.setSpacing(8);
  place.setAlign({1, 0.5f});
  return {back, picture, upper, lower, buttons};
}

}  // namespace talvora::ui
