/*
 * Builds working widgets without templates. A dress function expects a component that is already
 * on its object, adds the surface, child objects and layout it needs, and connects these parts to
 * it. The make functions first create the object and the component and then dress it. Larger
 * widgets are put together from the smaller ones, such as the drop-down from labels, an image and
 * a list.
 */
#include "tests/support/widgets/Widgets.hpp"

#include "engine/ui/Canvas.hpp"
#include "engine/ui/UiMask.hpp"

namespace talvora::ui {
namespace {

// Makes the whole area of the widget react to touches.
void addSurface(Object& object, Vec2 size) { object.add<Image>().rect().setSizeDelta(size); }

// The widget's type selects the overload of dress, and the details are passed on as its remaining
// arguments.
template <class Widget, class... Details>
Widget& make(Object& parent, std::string name, Details&&... details) {
  auto& widget = makeRect(parent, std::move(name)).object().add<Widget>();
  dress(widget, std::forward<Details>(details)...);
  return widget;
}

}  // namespace

Canvas& makeCanvas(World& world, std::string name) {
  Object& object = world.create(std::move(name));
  object.layer = Layers::UI;
  return object.add<Canvas>();
}

Image& makeImage(Object& parent, std::string name, Vec2 size) {
  return makeRect(parent, std::move(name), size).object().add<Image>();
}

Text& makeLabel(Object& parent, std::string_view text, float size) {
  // This size is only a start: widgets whose label should follow their own size stretch it
  // afterwards.
  auto& label = makeRect(parent, "Label", {240, 40}).object().add<Text>();
  label.setText(text);
  label.setFontSize(size);
  label.setAlign(TextAlign::Left);
  return label;
}

void dress(Button& button, std::string_view text) {
  Object& object = button.object();
  addSurface(object, {200, 76});
  object.add<LayoutElement>().setMinSize({120, 76});
  makeLabel(object, text).rect().stretch(30, 18, 30, 12);
}

void dress(Toggle& toggle, std::string_view text) {
  Object& object = toggle.object();
  // The size is given twice, to the rect itself and to the layout element, which is what a parent
  // with a layout asks.
  addSurface(object, {280, 56});
  object.add<LayoutElement>().setPreferredSize({280, 56});
  Image& box = makeImage(object, "Box", {48, 48});
  makeLabel(object, text);
  toggle.setGraphic(&box);
  // The mark is a child of the box, so it moves with it, and is 4 smaller in both directions.
  toggle.setMark(&makeImage(box.object(), "Mark", {44, 44}).object());
}

void dress(Slider& slider, float width) {
  Object& object = slider.object();
  addSurface(object, {width, 48});
  object.add<LayoutElement>().setPreferredSize({width, 48});
  RectTransform& area = makeRect(object, "Area");
  // Keeps 20 free at both ends, as room for the handle, which is 48 wide.
  area.stretch(20, 0, 20, 0);
  // The negative height is relative to the anchors: on a fill that is anchored to the full height
  // of 48, it leaves 16.
  Image& fill = makeImage(area.object(), "Fill", {24, -32});
  Image& handle = makeImage(area.object(), "Handle", {48, 48});
  slider.setGraphic(&handle);
  slider.setParts(&fill.rect(), &handle.rect());
}

void dress(InputField& field, std::string_view placeholder) {
  Object& object = field.object();
  addSurface(object, {320, 60});
  object.add<LayoutElement>().setPreferredSize({320, 60});
  RectTransform& area = makeRect(object, "Area");
  area.stretch(18, 6, 18, 6);
  // Text doesn't wrap here, so the mask cuts off what is longer than the field.
  area.object().add<UiMask>();

  const auto makeText = [&](std::string name) -> Text& {
    Text& text = makeLabel(area.object(), "");
    // makeLabel calls every text "Label"; separate names let the two be told apart.
    text.object().name = std::move(name);
    TextStyle style = text.style();
    style.wraps = style.tags = false;
    text.setStyle(style);
    text.rect().stretch();
    return text;
  };
  Text& hint = makeText("Placeholder");
  hint.setText(placeholder);
  field.setTexts(&makeText("Text"), &hint);
}

void dress(DropDown& dropDown, std::vector<std::string> options) {
  Object& object = dropDown.object();
  addSurface(object, {280, 60});
  object.add<LayoutElement>().setPreferredSize({280, 60});
  Text& caption = makeLabel(object, "");
  caption.rect().stretch(18, 4, 60, 4);
  Image& row = makeImage(object, "Option", {100, 56});
  row.object().add<LayoutElement>().setMinHeight(56);
  makeLabel(row.object(), "").rect().stretch(18, 4, 18, 4);
  // The parts are connected before the options are set, so the drop-down already has its row and
  // list when the options arrive.
  dropDown.setParts(&caption, &row.object(), &makeList(object, {280, 100}, 0));
  dropDown.setOptions(std::move(options));
}

void dress(ScrollRect& list, Vec2 size, float spacing) {
  Object& object = list.object();
  addSurface(object, size);
  RectTransform& window = makeRect(object, "Viewport");
  window.stretch(8, 8, 8, 8);
  // The mask clips the window's children, so the content has to be created inside it.
  window.object().add<UiMask>();

  RectTransform& content = makeRect(window.object(), "Content");
  // Anchors on the window's upper edge and a pivot at the content's own top make it as wide as the
  // window and let it grow downwards.
  content.setAnchors({0, 1}, {1, 1});
  content.setPivot({0.5f, 1});
  content.setSizeDelta({0, 0});
  auto& column = content.object().add<VerticalLayout>();
  column.setSpacing(spacing);
  // Rows are widened to the full width but keep their own heights.
  column.setExpands(true, false);
  // Takes the height from the column's rows; otherwise it would stay 0. The width is left to the
  // anchors.
  content.object().add<ContentSizeFitter>().setFit(ContentSizeFitter::Fit::None, ContentSizeFitter::Fit::Preferred);
  list.setViewport(&window);
  list.setContent(&content);
  // Scrolls only vertically, since the content is never wider than the window.
  list.setAxes(false, true);
}

Button& makeButton(Object& parent, std::string_view text) { return make<Button>(parent, "Button", text); }
Toggle& makeToggle(Object& parent, std::string_view text) { return make<Toggle>(parent, "Toggle", text); }
Slider& makeSlider(Object& parent, float width) { return make<Slider>(parent, "Slider", width); }
InputField& makeInputField(Object& parent, std::string_view placeholder) {
  return make<InputField>(parent, "InputField", placeholder);
}
DropDown& makeDropDown(Object& parent, std::vector<std::string> options) {
  return make<DropDown>(parent, "DropDown", std::move(options));
}
ScrollRect& makeList(Object& parent, Vec2 size, float spacing) {
  return make<ScrollRect>(parent, "List", size, spacing);
}

Object& makeRow(Object& parent, std::string_view title) {
  Object& row = makeImage(parent, "Row", {400, 92}).object();
  // Places the title first and whatever the caller adds to the returned row after it.
  row.add<HorizontalLayout>();
  row.add<LayoutElement>().setMinHeight(92);
  makeLabel(row, title);
  return row;
}

}  // namespace talvora::ui
