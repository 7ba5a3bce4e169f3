#include "client/ui/framework/core/PlainScreen.hpp"

#include <cctype>

#include "tests/support/widgets/Widgets.hpp"

namespace talvora {

using namespace ui;

namespace {

constexpr Vec2 PanelSize{1000, 650};
constexpr float Spacing = 12, FrameMargin = 16;
constexpr int ListLength = 4;
constexpr int DeepestFrame = 3;  // limit, because components can refer to their own type

// Removes prefixes: "_ButtonBuyGem" and "OnClickBuyGem" both result in "BuyGem".
std::string stemOf(std::string_view name) {
  while (name.starts_with('_') || name.starts_with("m_")) name.remove_prefix(name.starts_with('_') ? 1 : 2);
  for (const std::string_view kind : {"OnClick", "Button", "Btn", "Text", "Label", "Toggle", "Slider", "Input", "UI"}) {
    if (name.starts_with(kind)) name.remove_prefix(kind.size());
    if (name.ends_with(kind)) name.remove_suffix(kind.size());
  }
  return std::string(name);
}

// Turns a name into a label: "BuyGem2" results in "Buy gem 2".
std::string spoken(std::string_view name) {
  std::string text;
  char before = ' ';
  for (const char letter : stemOf(name)) {
    const bool capital = std::isupper(letter) && !std::isupper(before),
               digit = std::isdigit(letter) && !std::isdigit(before);
    if (letter == '_' || ((capital || digit) && !text.empty())) text += ' ';
    if (letter != '_') text += capital && !text.empty() ? char(std::tolower(letter)) : letter;
    before = letter;
  }
  return text;
}

void callOnClick(Button& button, const std::string& operation) {
  button.type().field("clickCalls")->set(button, Value::List{Value(operation)});
}

// Arranges widgets in rows, like words in a text.
class Flow {
 public:
  Flow(Object& column, float width) : column_(column), width_(width) {}

  float width() const { return width_; }
  Object& cell(float width) {
    if (!row_ || used_ + width > width_) {
      row_ = &makeRect(column_, "Line").object();
      auto& layout = row_->add<HorizontalLayout>();
      layout.setSpacing(Spacing);
      layout.setAlign({0, 0.5f});
      used_ = 0;
    }
    used_ += width + Spacing;
    return *row_;
  }
  // The parent of widgets that need a whole row, and of those that don't have a cell yet.
  Object& column() { return column_; }
  void endLine() { row_ = nullptr; }

 private:
  Object& column_;
  Object* row_ = nullptr;
  float width_, used_ = 0;
};

class Builder {
 public:
  explicit Builder(int depth) : depth_(depth) {}

  void fill(Component& owner, Flow& flow) {
    for (const FieldData& field : owner.type().fields) fillField(owner, field, flow);
    for (const OperationData& operation : owner.type().operations) {
      if (operation.name.starts_with("OnClick") && operation.name != "OnClickDim") connect(operation.name, flow);
    }
  }

 private:
  void fillField(Component& owner, const FieldData& field, Flow& flow) {
    const bool objects = *field.type == typeid(std::vector<Ref<Object>>) || *field.type == typeid(Ref<Object>);
    const TypeData* target = field.target();
    if (!objects && (!target || !target->create)) return;
    const auto make = [&](const std::string& name) {
      return objects ? Value(Ref<Object>(makeGroup(flow, name)))
                     : Value(Ref<Component>(makeComponent(*target, flow, name)));
    };
    if (!std::holds_alternative<Value::List>(field.get(owner).data)) return field.set(owner, make(field.name));
    Value::List list;
    for (int i = 1; i <= ListLength; ++i) list.push_back(make(field.name + std::to_string(i)));
    field.set(owner, list);
  }

  // Adds an empty group, which the screen's code can fill.
  Object& makeGroup(Flow& flow, const std::string& name) {
    Object& group = makeRect(flow.column(), name, {flow.width(), 0}).object();
    flow.endLine();
    auto& layout = group.add<VerticalLayout>();
    layout.setSpacing(Spacing);
    layout.setExpands(true, false);
    return group;
  }

  Component& makeComponent(const TypeData& type, Flow& flow, const std::string& name) {
    if (type.id == &typeid(RectTransform)) return *makeGroup(flow, name).get<RectTransform>();
    // The kind of widget is only known after the component is created.
    RectTransform& rect = makeRect(flow.column(), name);
    Component& made = rect.object().add(type);
    const auto settle = [&](float width) { rect.object().setParent(&flow.cell(width), false); };
    if (auto* button = dynamic_cast<Button*>(&made)) {
      dress(*button, spoken(name));
      buttons_.emplace_back(stemOf(name), button);
      settle(190);
    } else if (auto* toggle = dynamic_cast<Toggle*>(&made)) {
      dress(*toggle, spoken(name));
      settle(280);
    } else if (auto* slider = dynamic_cast<Slider*>(&made)) {
      dress(*slider);
      settle(280);
    } else if (auto* input = dynamic_cast<InputField*>(&made)) {
      dress(*input, spoken(name));
      settle(320);
    } else if (auto* dropDown = dynamic_cast<DropDown*>(&made)) {
      dress(*dropDown, {});
      settle(280);
    } else if (auto* list = dynamic_cast<ScrollRect*>(&made)) {
      dress(*list, {flow.width(), 280});
      rect.object().add<LayoutElement>().setMinSize({flow.width(), 280});
      flow.endLine();
    } else if (dynamic_cast<Text*>(&made)) {
      rect.object().add<LayoutElement>().setMinSize({220, 56});
      settle(220);
    } else if (dynamic_cast<Image*>(&made)) {
      rect.object().add<LayoutElement>().setPreferredSize({72, 72});
      settle(72);
    } else if (!dynamic_cast<UiComponent*>(&made) && !made.type().fields.empty() && depth_ < DeepestFrame) {
      frame(made, flow.width());
      flow.endLine();
    }
    return made;
  }

  void frame(Component& part, float width) {
    Object& object = part.object();
    auto& layout = object.add<VerticalLayout>();
    layout.setPadding({FrameMargin, FrameMargin, FrameMargin, FrameMargin});
    layout.setSpacing(Spacing);
    layout.setExpands(true, false);
    Flow inside(object, width - FrameMargin * 2);
    Builder(depth_ + 1).fill(part, inside);
  }

  void connect(const std::string& operation, Flow& flow) {
    const std::string stem = stemOf(operation);
    Button* button = nullptr;
    for (const auto& [name, known] : buttons_) {
      if (name == stem) button = known;
    }
    if (!button) {
      button = &makeButton(flow.cell(190), spoken(operation));
      button->object().name = operation;
    }
    callOnClick(*button, operation);
  }

  int depth_;
  std::vector<std::pair<std::string, Button*>> buttons_;
};

// Creates a plain layout for a screen without a template, so that tests can open and use it. Adds a widget for each
// described field that refers to an object or a component, with the field's name. Fields that are lists get four
// widgets. Components of the game are created in the same way, inside a frame.
//
// Each described operation that begins with "OnClick" is called by the button whose field has the matching name
// ("ButtonBuy" for "OnClickBuy"), or by a new button. So only describe operations that the screen's code doesn't
// connect itself.
void makePlainScreen(Object& root, const TypeData& screen) {
  root.layer = Layers::UI;
  root.getOrAdd<RectTransform>().stretch();
  Component& component = root.add(screen);

  ScrollRect& list = makeList(root, PanelSize, Spacing);
  Flow flow(list.content()->object(), PanelSize.x - 20);
  Builder(0).fill(component, flow);
}

// Registers makePlainScreen in all programs that link this file.
[[maybe_unused]] const bool isGiven = (MakePlainScreen = makePlainScreen, true);

}  // namespace
}  // namespace talvora
