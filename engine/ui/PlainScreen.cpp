/*
 * Builds a working screen from a type description alone. makePlainScreen sets up a panel with a
 * scrolling column, adds the screen's component to the root and hands it to PlainLayout. That goes
 * through the component's fields, makes widgets for those that refer to something, and stores the
 * new objects in the fields. Operations come after the fields, because a field's button may
 * already call one of them. A field that refers to another registered component gets a group with
 * that component, filled in the same way by a nested PlainLayout.
 */
#include "engine/ui/PlainScreen.hpp"

#include <cxxabi.h>

#include <cctype>
#include <cstdlib>
#include <set>

#include "engine/ui/Widgets.hpp"

namespace talvora {

namespace {

constexpr int DeepestGroup = 3;  // components inside components, which may refer to each other in a ring
constexpr int ListSamples = 3;   // objects made for a field that holds a list

// "Text" for a field of the type Ref<Text> or std::vector<Ref<Text>>; empty for one that refers to nothing.
std::string referredType(const std::type_info& field) {
  int status = 0;
  char* demangled = abi::__cxa_demangle(field.name(), nullptr, nullptr, &status);
  // If demangling fails, the name stays empty, no "Ref<" is found and the field counts as
  // referring to nothing.
  std::string name = status == 0 ? demangled : "";
  std::free(demangled);
  const std::size_t start = name.find("Ref<");
  if (start == std::string::npos) return {};
  // Takes the text up to the first '>', so a list's allocator argument doesn't matter:
  // "talvora::Text" remains of a vector of Ref<talvora::Text>. Without a colon, rfind returns
  // npos, and npos + 1 is 0, which keeps the whole name.
  name = name.substr(start + 4, name.find('>', start) - start - 4);
  return name.substr(name.rfind(':') + 1);
}

// "ButtonBuyNow" and "_textPrice" give "Buy Now" and "Price".
std::string readable(std::string_view name) {
  // Each prefix is tried once, in this order, so several can go: "_textPrice" loses "_" and then
  // "text". A name that consists only of a prefix, such as "Button", is kept, so the label doesn't
  // become empty.
  for (const std::string_view before : {"_", "m_", "OnClick", "UI", "Button", "button", "Text", "text", "Image",
                                        "image", "Toggle", "toggle", "Slider", "slider", "Input", "input"}) {
    if (name.starts_with(before) && name.size() > before.size()) name.remove_prefix(before.size());
  }
  std::string words;
  for (std::size_t i = 0; i < name.size(); ++i) {
    // Only a capital after a character that isn't one starts a word, which keeps abbreviations
    // together: "BuyVIP" gives "Buy VIP".
    const bool startsWord = std::isupper(static_cast<unsigned char>(name[i])) && i > 0 &&
                            !std::isupper(static_cast<unsigned char>(name[i - 1]));
    if (startsWord) words += ' ';
    words += name[i] == '_' ? ' ' : name[i];
  }
  if (!words.empty()) words[0] = static_cast<char>(std::toupper(static_cast<unsigned char>(words[0])));
  return words;
}

void callOnClick(Button& button, const std::string& operation) {
  button.type().field("clickCalls")->set(button, Value::List{operation});
}

// Makes the widgets for one component. Labels, inputs and groups go into `widgets`, images into
// `pictures` and buttons into `buttons`. Operations passed as `clicks` count as having a button
// already.
class PlainLayout {
 public:
  PlainLayout(Object& widgets, Object& pictures, Object& buttons, std::set<std::string> clicks = {})
      : widgets_(widgets), pictures_(pictures), buttons_(buttons), clicks_(std::move(clicks)) {}

  // The fields must come first: addButton records each operation that a field's button calls, and
  // the second loop skips those. `depth` is 0 for the screen itself and grows by one with each
  // nested component.
  void add(Component& component, int depth) {
    const TypeData& type = component.type();
    for (const FieldData& field : type.fields) {
      const std::string referred = referredType(*field.type);
      if (referred.empty() || !field.converts()) continue;
      // The field's current value shows whether it holds a list, since referredType gives the same
      // name for a single reference and for a list.
      if (std::holds_alternative<Value::List>(field.get(component).data)) {
        Value::List samples;
        for (int i = 0; i < ListSamples; ++i) samples.push_back(make(referred, field.name, type, depth));
        field.set(component, samples);
      } else {
        field.set(component, make(referred, field.name, type, depth));
      }
    }
    for (const OperationData& operation : type.operations) {
      if (operation.name.starts_with("OnClick") && !clicks_.contains(operation.name))
        addButton(operation.name, operation.name);
    }
  }

 private:
  // What a field of this type can refer to; none for a component that nobody has registered.
  Value make(const std::string& type, const std::string& field, const TypeData& owner, int depth) {
    Object* made = nullptr;
    if (type == "Button") {
      // The field's label without its spaces leads to the operation: "ButtonBuyNow" gives "Buy
      // Now" and then "OnClickBuyNow". If the owner has no such operation, the button is still
      // made, but calls nothing.
      const std::string operation = "OnClick" + compact(readable(field));
      made = &addButton(field, owner.operation(operation) ? operation : "").object();
    } else if (type == "Image" || type == "Graphic") {
      Image& picture = ui::makeImage(pictures_, field, "Circle", {72, 72});
      picture.setColour({1, 1, 1, 0.45f});
      made = &picture.object();
    } else if (type == "Text") {
      made = &ui::makeLabel(widgets_, readable(field)).object();
    } else if (type == "Toggle") {
      made = &ui::makeToggle(widgets_, readable(field)).object();
    } else if (type == "Slider") {
      made = &ui::makeSlider(widgets_).object();
    } else if (type == "InputField") {
      made = &ui::makeInputField(widgets_, readable(field)).object();
    } else if (type == "DropDown") {
      made = &ui::makeDropDown(widgets_, {readable(field)}).object();
    } else if (type == "ScrollRect") {
      made = &ui::makeList(widgets_, {400, 260}).object();
      made->add<LayoutElement>().setPreferredSize({400, 260});
    } else {
      made = makeGroup(type, field, depth);
    }
    // An empty value means that nothing could be made for the type.
    if (!made) return {};
    made->name = field;
    return Ref<Object>(made);
  }

  // An object of the screen's own, or a component of the game with widgets of its own.
  Object* makeGroup(const std::string& type, const std::string& field, int depth) {
    const TypeData* component = TypeTable::find(type);
    const bool plain = type == "Object" || type == "RectTransform";
    // Types that aren't registered or can't be created give null. So do components at the depth
    // limit, which ends a ring of types that refer to each other: groups are made at depths 0, 1
    // and 2, but not at 3. Plain objects have no fields to fill, so the limit doesn't concern
    // them.
    if (!plain && (!component || !component->create || depth == DeepestGroup)) return nullptr;
    Object& group = ui::makeRect(widgets_, field, {400, 0}).object();
    auto& column = group.add<VerticalLayout>();
    column.setSpacing(8);
    column.setExpands(true, false);
    if (plain) return &group;
    // The nested layout puts its widgets into the group but shares the screen's grids for pictures
    // and buttons. It starts with no recorded clicks, because its operations belong to another
    // component, even if their names are the same.
    PlainLayout inner(group, pictures_, buttons_);
    inner.add(group.add(*component), depth + 1);
    return &group;
  }

  Button& addButton(const std::string& name, const std::string& operation) {
    Button& button = ui::makeButton(buttons_, readable(name));
    button.object().name = name;
    if (!operation.empty()) {
      callOnClick(button, operation);
      // Keeps add from making a second button for this operation.
      clicks_.insert(operation);
    }
    return button;
  }

  static std::string compact(std::string text) {
    std::erase(text, ' ');
    return text;
  }

  Object &widgets_, &pictures_, &buttons_;
  std::set<std::string> clicks_;  // operations that have their button
};

Object& makeGrid(Object& parent, std::string name, Vec2 cell) {
  Object& grid = ui::makeRect(parent, std::move(name), {400, 0}).object();
  auto& layout = grid.add<GridLayout>();
  layout.setCellSize(cell);
  layout.setSpacing({12, 12});
  return grid;
}

}  // namespace

Component& makePlainScreen(Object& root, const TypeData& screen) {
  // Must come before any child is made, because makeRect copies the parent's layer.
  root.layer = Layers::UI;
  root.getOrAdd<RectTransform>().stretch();
  const ui::Panel panel = ui::makePanel(root, readable(screen.name), {980, 640});
  ScrollRect& list = ui::makeList(panel.body.object(), {0, 0}, 10);
  list.rect().stretch();
  Object& content = list.content()->object();
  content.get<VerticalLayout>()->setPadding({14, 12, 14, 12});
  // The column shows its children in the order in which they are made here: pictures, widgets,
  // buttons.
  Object& pictures = makeGrid(content, "Pictures", {72, 72});
  Object& widgets = ui::makeRect(content, "Widgets", {400, 0}).object();
  widgets.add<VerticalLayout>().setSpacing(8);
  Object& buttons = makeGrid(content, "Buttons", {270, 76});

  Component& component = root.add(screen);
  // The panel's own close button calls this operation. It is passed to PlainLayout as already
  // served, so it gets no second button among the others.
  const std::string close = screen.operation("OnClickClose") ? "OnClickClose" : "OnClickDim";
  callOnClick(panel.close, close);
  PlainLayout(widgets, pictures, buttons, {close}).add(component, 0);
  return component;
}

}  // namespace talvora
