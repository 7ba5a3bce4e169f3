/*
 * Keeps an index into a list of options, shows that option as the caption and lets the player pick
 * another from a popup. The row and the list are hidden templates: open() clones them onto a
 * full-screen sheet, and close() destroys that sheet with everything on it. The sheet reference
 * doubles as the open state. Changes by code and by the player both pass through change(), which
 * clamps, updates the caption and then notifies.
 */
#include "engine/ui/widgets/DropDown.hpp"

#include <algorithm>

#include "engine/ui/MakeRect.hpp"
#include "engine/ui/widgets/Button.hpp"

namespace talvora {
namespace {

constexpr float MaxHeight = 350;  // maximum height of the list; cuts off a row to show that there are more
constexpr Colour ChosenColour{1, 0.86f, 0.55f};

const RectTransform& rootOf(const RectTransform& rect) {
  const RectTransform* root = &rect;
  while (const RectTransform* above = root->parentRect()) root = above;
  return *root;
}

}  // namespace

void DropDown::Describe(TypeInfo<DropDown>& type) {
  type.inherits<Selectable>()
      .field("caption", &DropDown::caption_)
      .field("row", &DropDown::row_)
      .field("list", &DropDown::list_)
      .field("options", &DropDown::options_)
      .field("changeCalls", &DropDown::changeCalls_)
      .field("value", &DropDown::value_);
}

// Hides the two templates, as only their clones are to be seen. setParts() calls this too, so that
// new parts are hidden at once.
void DropDown::onEnabled() {
  Selectable::onEnabled();
  if (row_) row_->setActive(false);
  if (list_) list_->object().setActive(false);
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
  value_ = clampIndex(value_);
  showValue();
}

// With three options the range is -1 to 2. With none it is -1 to 0, so the default value of 0
// survives until options arrive and then selects the first.
int DropDown::clampIndex(int index) const { return std::clamp(index, -1, std::max(0, int(options_.size()) - 1)); }

void DropDown::setParts(Text* caption, Object* row, ScrollRect* list) {
  caption_ = caption;
  row_ = row;
  list_ = list;
  onEnabled();
}

void DropDown::setValue(int index) { change(index, true); }
void DropDown::setValueSilently(int index) { change(index, false); }

void DropDown::change(int index, bool tell) {
  index = clampIndex(index);
  // Compares after clamping, so an index past the end is no change if the last option is already
  // selected.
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

// Shows the list above everything else. A transparent sheet behind it closes the list if the player taps elsewhere.
void DropDown::open() {
  if (isOpen() || options_.empty() || !row_ || !list_) return;
  RectTransform& sheet = makeRect(rootOf(rect()).object(), "DropDownList");
  sheet_ = sheet.object();
  sheet.stretch();
  sheet_->add<Image>().setColour({0, 0, 0, 0});
  sheet_->add<Button>().clicked.Add(Action<>(*this, [this] { close(); }));

  ScrollRect& list = *world().clone(list_->object(), sheet_.get()).get<ScrollRect>();
  list.object().setActive(true);
  // Ten rows of 50 would need 500, so they are cut to 350 and the list is 366 high.
  const float rows = float(options_.size()) * rectOf(*row_)->height(), height = std::min(rows, MaxHeight) + 16;
  // The lower left corner of the control, in the sheet's coordinates. If the list would reach past
  // the sheet's bottom from there, it gets its pivot at the bottom and opens upwards from the
  // control's top edge.
  const Vec2 below(sheet_->toLocal(object().toWorld(Vec3(rect().rect().min, 0))));
  const bool fits = below.y - height > sheet.rect().min.y;
  list.rect().setSizeDelta({rect().width(), height});
  list.rect().setPivot({0, fits ? 1.0f : 0.0f});
  list.rect().setAnchoredPosition(below + Vec2(0, fits ? 0 : rect().height()));

  for (int i = 0; i < int(options_.size()); ++i) {
    Object& row = world().clone(*row_, &list.content()->object());
    row.name = options_[i];
    row.setActive(true);
    if (auto* text = row.getInChildren<Text>()) text->setText(options_[i]);
    row.getOrAdd<Button>().clicked.Add(Action<>(*this, [this, i] {
      // Closes first, so listeners to the new value find the list already closed.
      close();
      setValue(i);
    }));
    if (auto* back = row.get<Image>(); back && i == value_) back->setColour(ChosenColour);
  }
  if (rows <= MaxHeight || value_ < 0) return;
  // Scrolls the selected row to the middle. With ten rows of 50 and value 5, its centre is at 275,
  // so 100 should be hidden above. Of the 150 that can be scrolled this is 0.67, and as 1 is the
  // top, the position is 0.33.
  const float above = rows * (float(value_) + 0.5f) / float(options_.size()) - MaxHeight / 2;
  list.setNormalisedPosition({0, 1 - std::clamp(above / (rows - MaxHeight), 0.0f, 1.0f)});
}

void DropDown::close() {
  if (!sheet_) return;
  sheet_->setActive(false);
  sheet_->destroy();
  sheet_ = nullptr;
}

REGISTER_COMPONENT(DropDown);

}  // namespace talvora
