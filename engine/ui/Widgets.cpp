/*
 * Builds ready-made UI controls as small trees of objects and returns the part that the caller
 * goes on to use. Everything but a canvas passes through makeRect(), which creates the child
 * object. makeImage() and makeLabel() add a graphic to it, and the larger functions nest those and
 * add layouts and a control component. Sprites are looked up by name in UiSkin::current(). Where a
 * control needs its parts, they are created first and then handed over as pointers.
 */
#include "engine/ui/Widgets.hpp"

#include "engine/ui/Canvas.hpp"
#include "engine/ui/UiMask.hpp"
#include "engine/ui/UiSkin.hpp"

namespace talvora::ui {
namespace {

constexpr Vec2 Centre{0.5f, 0.5f};

// Sliced drawing stretches all but the sprite's borders, so one small sprite serves for frames of
// any size.
Image& makeSliced(Object& parent, std::string name, const std::string& sprite, Vec2 size) {
  Image& image = makeImage(parent, std::move(name), sprite, size);
  image.setType(Image::Type::Sliced);
  return image;
}

// White letters with a dark rim, for coloured ground.
Text& makeCaption(Object& parent, std::string_view text, float size) {
  Text& caption = makeLabel(parent, text, size);
  // Changes a copy of the current style, so that the font size chosen by makeLabel() is kept.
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

// The result is empty for a value outside the enumeration. makeImage() then sets no sprite and the
// button is a plain rectangle.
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

// The child takes over the parent's layer, so a whole control ends up on the layer of the object
// it is built under.
RectTransform& makeRect(Object& parent, std::string name, Vec2 size) {
  Object& object = parent.world().create(std::move(name), &parent);
  object.layer = parent.layer;
  auto& rect = object.add<RectTransform>();
  rect.setSizeDelta(size);
  return rect;
}

// Creates the object without a parent, so there is no layer to inherit and it must be set here.
// Controls built under the canvas copy it through makeRect().
Canvas& makeCanvas(World& world, std::string name, int sortingOrder) {
  Object& object = world.create(std::move(name));
  object.layer = Layers::UI;
  auto& canvas = object.add<Canvas>();
  canvas.setSortingOrder(sortingOrder);
  return canvas;
}

// An empty sprite name leaves the image a plain colour. A size of zero means the sprite's own
// size, so the sprite must be set before setNativeSize(), which does nothing without one.
Image& makeImage(Object& parent, std::string name, const std::string& sprite, Vec2 size) {
  auto& image = makeRect(parent, std::move(name), size).object().add<Image>();
  if (!sprite.empty()) image.setSprite(UiSkin::current().sprite(sprite));
  if (size == Vec2(0)) image.setNativeSize();
  return image;
}

// A size of zero or less selects UiSkin::TextSize.
Text& makeLabel(Object& parent, std::string_view text, float size) {
  auto& label = makeRect(parent, "Label", {240, 40}).object().add<Text>();
  label.setText(text);
  label.setFontSize(size > 0 ? size : UiSkin::TextSize);
  label.setAlign(TextAlign::Left);
  label.setColour(UiSkin::Ink);
  return label;
}

// Returns the body as the place for the caller's content. The cross gets a Button, but nothing is
// connected to it here: the caller decides what closing means.
Panel makePanel(Object& parent, std::string_view title, Vec2 size) {
  Image& frame = makeSliced(parent, "Panel", "Panel", size);
  Object& object = frame.object();
  RectTransform& body = makeRect(object, "Body");
  body.stretch(30, 30, 30, 60);

  Image& bar = makeSliced(object, "TitleBar", "PanelTitle", {size.x * 0.6f, 76});
  // Anchored to the middle of the panel's top edge, so the bar stays there if the panel is resized
  // later. Its width doesn't follow, as it was computed from the initial size.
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

// The layout places the caption within the padding. At a height of 76, the vertical padding of 18
// + 12 leaves 46 for the text. The LayoutElement keeps a surrounding layout from making the button
// smaller than 120 x 76.
Button& makeButton(Object& parent, std::string_view text, ButtonLook look) {
  Image& image = makeSliced(parent, "Button", spriteOf(look), {200, 76});
  auto& layout = image.object().add<HorizontalLayout>();
  layout.setPadding({30, 18, 30, 12});
  layout.setAlign(Centre);
  layout.setExpands(true, true);
  image.object().add<LayoutElement>().setMinSize({120, 76});
  makeCaption(image.object(), text, UiSkin::TextSize);
  return image.object().add<Button>();
}

Toggle& makeToggle(Object& parent, std::string_view text) {
  Image& whole = makeImage(parent, "Toggle", "", {280, 56});
  // An image with an alpha of 0 isn't painted, but still blocks pointers, since its hit alpha is
  // negative by default. So a tap between the box and the label also reaches the toggle.
  whole.setColour({0, 0, 0, 0});
  auto& layout = whole.object().add<HorizontalLayout>();
  layout.setSpacing(12);
  layout.setAlign({0, 0.5f});

  Image& box = makeSliced(whole.object(), "Box", "Field", {48, 48});
  box.object().add<LayoutElement>().setPreferredSize({48, 48});
  Image& mark = makeImage(box.object(), "Mark", "ButtonCheck", {44, 44});
  // The box asks for a fixed 48 x 48, while the label is flexible in width and takes what is left.
  makeLabel(whole.object(), text).object().add<LayoutElement>().setFlexibleSize({1, -1});

  auto& toggle = whole.object().add<Toggle>();
  toggle.setGraphic(&box);
  toggle.setMark(&mark.object());
  return toggle;
}

Slider& makeSlider(Object& parent, float width) {
  Image& whole = makeImage(parent, "Slider", "", {width, 48});
  whole.setColour({0, 0, 0, 0});
  whole.object().add<LayoutElement>().setPreferredSize({width, 48});
  Image& track = makeSliced(whole.object(), "Track", "BarBack", {width, 24});
  // The anchors span the slider's width, so the size delta is reset below: its x is now a
  // difference from that width, and 0 makes the track exactly as wide as the slider.
  track.rect().setAnchors({0, 0.5f}, {1, 0.5f});
  track.rect().setSizeDelta({0, 24});
  RectTransform& area = makeRect(whole.object(), "Area");
  area.stretch(20, 0, 20, 0);
  // The negative height counts from the height of the area once the fill's anchors span it: 48 -
  // 32 = 16, which leaves 4 above and below within the track of 24.
  Image& fill = makeSliced(area.object(), "Fill", "BarFill", {24, -32});
  Image& handle = makeImage(area.object(), "Handle", "Handle", {48, 48});

  auto& slider = whole.object().add<Slider>();
  slider.setGraphic(&handle);
  slider.setParts(&fill.rect(), &handle.rect());
  return slider;
}

InputField& makeInputField(Object& parent, std::string_view placeholder, float width) {
  Image& frame = makeSliced(parent, "InputField", "Field", {width, 60});
  frame.object().add<LayoutElement>().setPreferredSize({width, 60});
  RectTransform& area = makeRect(frame.object(), "Area");
  area.stretch(18, 6, 18, 6);
  // The mask sits on the area and not on the text, because InputField::showCaret() moves the text
  // itself sideways when a line is too long.
  area.object().add<UiMask>();

  // Makes the typed text and the hint alike, so that the hint stands exactly where the typing will
  // appear.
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
  auto& field = frame.object().add<InputField>();
  // setTexts() calls show(), which fills in the text and switches the hint on or off, so both
  // texts must exist by now.
  field.setTexts(&makeText("Text", UiSkin::Ink), &hint);
  return field;
}

DropDown& makeDropDown(Object& parent, std::vector<std::string> options, float width) {
  Image& frame = makeSliced(parent, "DropDown", "Field", {width, 60});
  frame.object().add<LayoutElement>().setPreferredSize({width, 60});
  Text& caption = makeLabel(frame.object(), "");
  // With a centred pivot, the arrow reaches 32 + 23 = 55 inwards from the right edge. The inset of
  // 60 keeps the caption clear of it.
  caption.rect().stretch(18, 4, 60, 4);
  Image& arrow = makeImage(frame.object(), "Arrow", "ButtonNext", {46, 46});
  // Lets taps on the arrow through to the frame, which carries the control.
  arrow.setTouchable(false);
  arrow.rect().setAnchor({1, 0.5f});
  arrow.rect().setAnchoredPosition(Vec2(-32, 0));
  arrow.object().setLocalRotation(fromEuler({0, 0, -90}));

  auto& dropDown = frame.object().add<DropDown>();
  dropDown.setCaption(&caption);
  dropDown.setOptions(std::move(options));
  return dropDown;
}

// Returns the fill and not the track, so that the caller can use setFillAmount() directly. To move
// or resize the whole bar, use the fill's parent.
Image& makeProgressBar(Object& parent, float width) {
  Image& track = makeSliced(parent, "ProgressBar", "BarBack", {width, 24});
  track.object().add<LayoutElement>().setPreferredSize({width, 24});
  Image& fill = makeImage(track.object(), "Fill", "BarFill", {width, 16});
  fill.rect().stretch(4, 4, 4, 4);
  fill.setFill(Fill::FromLeft, 1);
  return fill;
}

ScrollRect& makeList(Object& parent, Vec2 size, float spacing) {
  Image& frame = makeSliced(parent, "List", "Inset", size);
  RectTransform& window = makeRect(frame.object(), "Viewport");
  window.stretch(8, 8, 8, 8);
  window.object().add<UiMask>();

  RectTransform& content = makeRect(window.object(), "Content");
  // The content hangs from the top edge of the viewport and has its pivot there, so it grows
  // downwards as rows are added. The fitter sets its height from the column, while the width
  // follows the viewport.
  content.setAnchors({0, 1}, {1, 1});
  content.setPivot({0.5f, 1});
  content.setSizeDelta({0, 0});
  auto& column = content.object().add<VerticalLayout>();
  column.setSpacing(spacing);
  column.setExpands(true, false);
  content.object().add<ContentSizeFitter>().setFit(ContentSizeFitter::Fit::None, ContentSizeFitter::Fit::Preferred);

  auto& list = frame.object().add<ScrollRect>();
  list.setViewport(&window);
  list.setContent(&content);
  list.setAxes(false, true);
  return list;
}

Row makeRow(Object& parent, std::string_view title, std::string_view detail, const std::string& icon) {
  Image& back = makeSliced(parent, "Row", "Row", {400, 92});
  auto& line = back.object().add<HorizontalLayout>();
  // The vertical padding of 9 + 7 leaves 76 of the minimum height of 92, exactly the height of a
  // button from makeButton().
  line.setPadding({16, 9, 16, 7});
  line.setSpacing(14);
  line.setAlign({0, 0.5f});
  back.object().add<LayoutElement>().setMinHeight(92);

  Image& picture = makeImage(back.object(), "Icon", icon, {64, 64});
  picture.setPreserveAspect(true);
  picture.object().add<LayoutElement>().setPreferredSize({64, 64});
  // Without an icon the image still exists and is returned, but is inactive. Whoever sets a sprite
  // later must also activate it.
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

  // Starts empty. The caller adds buttons to it, and they line up at the right end of the row.
  RectTransform& buttons = makeRect(back.object(), "Buttons");
  auto& place = buttons.object().add<HorizontalLayout>();
  place.setSpacing(8);
  place.setAlign({1, 0.5f});
  return {back, picture, upper, lower, buttons};
}

}  // namespace talvora::ui
