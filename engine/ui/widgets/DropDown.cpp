#include "engine/ui/widgets/DropDown.hpp"

#include <algorithm>

#include "engine/ui/plain/Widgets.hpp"

namespace talvora {
namespace {

constexpr float RowHeight = 56;
constexpr int MostRows = 6;

const RectTransform& rootOf(const RectTransform& rect) {
  const RectTransform* root = &rect;
  while (const RectTransform* above = root->parentRect()) root = above;
  return *root;
}

Object& makePlainRow(Object& parent) {
  Image& row = ui::makeImage(parent, "", "Row", {100, RowHeight});
  row.setType(Image::Type::Sliced);
  row.object().add<LayoutElement>().setMinHeight(RowHeight);
  ui::makeLabel(row.object(), "").rect().stretch(18, 4, 18, 4);
  return row.object();
}

}  // namespace

void DropDown::Describe(TypeInfo<DropDown>& type) {
  type.inherits<Selectable>()
      .field("caption", &DropDown::caption_)
      .field("row", &DropDown::row_)
      .field("options", &DropDown::options_)
      .field("changeCalls", &DropDown::changeCalls_)
      .field("value", &DropDown::value_);
}

void DropDown::onEnabled() {
  Selectable::onEnabled();
  if (row_) row_->setActive(false);
  showValue();
}

void DropDown::onDisabled() {
  close();
  Selectable::onDisabled();
}

void DropDown::onFieldSet() {
  Selectable::onFieldSet();
  value_ = std::max(value_, 0);
  showValue();
}

void DropDown::setOptions(std::vector<std::string> options) {
  options_ = std::move(options);
  value_ = std::clamp(value_, 0, std::max(0, int(options_.size()) - 1));
  showValue();
}

void DropDown::setCaption(Text* caption) {
  caption_ = caption;
  showValue();
}

void DropDown::setRow(Object* row) {
  row_ = row;
  if (row) row->setActive(false);
}

void DropDown::setValue(int index) { change(index, true); }
void DropDown::setValueSilently(int index) { change(index, false); }

void DropDown::change(int index, bool tell) {
  index = std::clamp(index, 0, std::max(0, int(options_.size()) - 1));
  if (index == value_) return;
  value_ = index;
  showValue();
  if (!tell) return;
  runCalls(object(), changeCalls_, value_);
  valueChanged(value_);
}

void DropDown::showValue() {
  if (caption_) caption_->setText(value_ < int(options_.size()) ? options_[value_] : "");
}

void DropDown::onPointerClick(PointerEvent&) {
  if (isInteractable()) isOpen() ? close() : open();
}

// The list lies over everything else, on a sheet that takes the taps beside it.
void DropDown::open() {
  if (isOpen() || options_.empty()) return;
  const RectTransform& root = rootOf(rect());
  auto& sheet = ui::makeImage(root.object(), "DropDownList", "");
  list_ = sheet.object();
  sheet.setColour({0, 0, 0, 0});
  sheet.rect().stretch();
  sheet.object().add<Button>().clicked.Add(Action<>(*this, [this] { close(); }));

  const float height = RowHeight * float(std::min(int(options_.size()), MostRows)) + 16;
  ScrollRect& list = ui::makeList(sheet.object(), {rect().width(), height}, 0);
  const Vec2 below(sheet.rect().object().toLocal(object().toWorld(Vec3(rect().rect().min, 0))));
  const bool fits = below.y - height > sheet.rect().rect().min.y;
  list.rect().setPivot({0, fits ? 1.0f : 0.0f});
  list.rect().setAnchoredPosition(below + Vec2(0, fits ? 0 : rect().height()));

  for (int i = 0; i < int(options_.size()); ++i) {
    Object& row = row_ ? world().clone(*row_, &list.content()->object()) : makePlainRow(list.content()->object());
    row.name = options_[i];
    row.setActive(true);
    if (auto* text = row.getInChildren<Text>()) text->setText(options_[i]);
    row.getOrAdd<Button>().clicked.Add(Action<>(*this, [this, i] {
      close();
      setValue(i);
    }));
  }
}

void DropDown::close() {
  if (!list_) return;
  list_->setActive(false);
  list_->destroy();
  list_ = nullptr;
}

REGISTER_COMPONENT(DropDown);

}  // namespace talvora
