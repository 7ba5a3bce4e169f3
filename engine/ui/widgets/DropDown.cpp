#include "engine/ui/widgets/DropDown.hpp"

#include <algorithm>

#include "engine/ui/plain/Widgets.hpp"

namespace talvora {
namespace {

constexpr float RowHeight = 56;
constexpr float MostHeight = 350;  // of a list that scrolls; it cuts a row, which tells so
constexpr Colour ChosenColour{1, 0.86f, 0.55f};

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
  value_ = std::max(value_, -1);
  showValue();
}

void DropDown::setOptions(std::vector<std::string> options) {
  options_ = std::move(options);
  value_ = valid(value_);
  showValue();
}

int DropDown::valid(int index) const { return std::clamp(index, -1, std::max(0, int(options_.size()) - 1)); }

void DropDown::setCaption(Text* caption) {
  caption_ = caption;
  showValue();
}

void DropDown::setValue(int index) { change(index, true); }
void DropDown::setValueSilently(int index) { change(index, false); }

void DropDown::change(int index, bool tell) {
  index = valid(index);
  if (index == value_) return;
  value_ = index;
  showValue();
  if (!tell) return;
  runCalls(object(), changeCalls_, value_);
  valueChanged(value_);
}

void DropDown::showValue() {
  if (caption_) caption_->setText(value_ >= 0 && value_ < int(options_.size()) ? options_[value_] : "");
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

  const RectTransform* sample = row_ ? rectOf(*row_) : nullptr;
  const float rows = float(options_.size()) * (sample ? sample->height() : RowHeight);
  const float height = std::min(rows, MostHeight) + 16;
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
    if (auto* back = row.get<Image>(); back && i == value_) back->setColour(ChosenColour);
  }
  if (rows <= MostHeight || value_ < 0) return;
  const float above = rows * (float(value_) + 0.5f) / float(options_.size()) - MostHeight / 2;
  list.setNormalisedPosition({0, 1 - std::clamp(above / (rows - MostHeight), 0.0f, 1.0f)});
}

void DropDown::close() {
  if (!list_) return;
  list_->setActive(false);
  list_->destroy();
  list_ = nullptr;
}

REGISTER_COMPONENT(DropDown);

}  // namespace talvora
