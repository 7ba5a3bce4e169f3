/*
 * Edits a text with keys, composed input and pointer clicks, between beginEdit() and endEdit().
 * Typed characters go through insertText(), which filters them one by one, and accepted edits
 * reach change(), which stores, shows and reports the text. show() rebuilds the visible text from
 * the stored text and the composition, and showCaret() then places the caret or the selection.
 * Positions are byte indices into the text and must lie on cluster boundaries. The selection is
 * either the whole text or nothing.
 */
#include "engine/ui/widgets/InputField.hpp"

#include <cctype>
#include <cmath>

#include "engine/ui/UiSystem.hpp"
#include "engine/ui/widgets/Image.hpp"
#include "engine/visual/text/Clusters.hpp"

namespace talvora {
namespace {

constexpr float BlinkSeconds = 0.5f;
constexpr float CaretWidth = 2;
constexpr float MarkedShare = 0.3f;  // alpha of the selection

}  // namespace

void InputField::Describe(TypeInfo<InputField>& type) {
  type.inherits<Selectable>()
      .field("textPart", &InputField::textPart_)
      .field("placeholder", &InputField::placeholder_)
      .field("changeCalls", &InputField::changeCalls_)
      .field("endCalls", &InputField::endCalls_)
      .field("caretMark", &InputField::caretMark_)
      .field("text", &InputField::text_)
      .field("content", &InputField::content_)
      .field("characterLimit", &InputField::characterLimit_)
      .field("multiline", &InputField::multiline_)
      .field("marksAll", &InputField::marksAll_);
}

void InputField::onEnabled() {
  Selectable::onEnabled();
  show();
}

// Ends the edit first, so a pending composition is still inserted and the listeners hear of the
// end.
void InputField::onDisabled() {
  endEdit();
  Selectable::onDisabled();
}

void InputField::onFieldSet() {
  Selectable::onFieldSet();
  // The text may have been replaced by a shorter one. show() inserts the composition at the caret,
  // and std::string::insert throws if that is past the end.
  caret_ = std::min(caret_, text_.size());
  show();
}

void InputField::setContent(Content content) {
  content_ = content;
  show();
}

void InputField::setTexts(Text* text, Text* placeholder) {
  textPart_ = text;
  placeholder_ = placeholder;
  show();
}

// Text set by code skips the filters, validators and limits that apply to typing.
void InputField::setText(std::string_view text) { change(std::string(text), text.size()); }

// Moves the caret and clears the selection even if the text is the same. Listeners are called
// last, so they see the finished state, and only if the text differs.
void InputField::change(std::string text, std::size_t caret) {
  isAllSelected_ = false;
  caret_ = caret;
  const bool differs = text != text_;
  text_ = std::move(text);
  show();
  if (!differs) return;
  runCalls(object(), changeCalls_, text_);
  valueChanged(text_);
}

void InputField::beginEdit() {
  if (editing_ || !isInteractable()) return;
  editing_ = true;
  isAllSelected_ = marksAll_;
  // Escape restores this.
  textBefore_ = text_;
  caret_ = text_.size();
  ui().select(&object());
  show();
}

void InputField::endEdit() {
  // Clearing the flag first makes a second call return at once, such as when a listener disables
  // the field.
  if (!std::exchange(editing_, false)) return;
  // The composition is emptied before its text is inserted, or show() would draw it twice.
  insertText(std::exchange(composing_, ""));
  show();
  runCalls(object(), endCalls_, text_);
  editEnded(text_);
}

std::size_t InputField::after(std::size_t index) const {
  return index + firstCluster(std::string_view(text_).substr(index)).size();
}

// Walks from the start, as clusters are found forwards. In "né", which has bytes of 1 + 2, index 3
// leads to 1. Index 0 stays 0.
std::size_t InputField::before(std::size_t index) const {
  std::size_t at = 0;
  while (at < index && after(at) < index) at = after(at);
  return at;
}

// Judges a whole cluster by its first byte. The text and the caret are those left after removing a
// selection, so a minus sign can replace a selected "-5". Bytes from 0x80 begin letters outside
// ASCII in UTF-8, which names accept unchecked.
bool InputField::accepts(std::string_view cluster, std::string_view text, std::size_t caret) const {
  const auto letter = static_cast<unsigned char>(cluster.front());
  const bool digit = letter >= '0' && letter <= '9';
  const bool sign = letter == '-' && caret == 0 && !text.starts_with('-');
  if (letter < ' ') return letter == '\n' && multiline_;
  switch (content_) {
    case Content::WholeNumber:
      return digit || sign;
    case Content::Number:
      return digit || sign || (letter == '.' && text.find('.') == text.npos);
    case Content::Name:
      return letter >= 0x80 || digit || std::isalpha(letter) || letter == ' ';
    default:
      return true;
  }
}

// Inserts one character at a time, so "12a3" in a whole number field becomes "123" and reports
// three changes. A rejected character is skipped, but reaching a limit drops the rest too.
void InputField::insertText(std::string_view text) {
  const std::string letters = normaliseUnicode(text);  // so that a character is accepted or rejected as a whole
  for (std::string_view rest = letters; !rest.empty();) {
    const std::string_view cluster = firstCluster(rest);
    rest.remove_prefix(cluster.size());
    // A selected text counts as already gone. It is really replaced once a character is accepted,
    // as change() then clears the selection. If all are rejected, it stays.
    const std::string before = isAllSelected_ ? "" : text_;
    const std::size_t caret = isAllSelected_ ? 0 : caret_;
    if (!accepts(cluster, before, caret)) continue;
    // An accent may arrive separately from its letter, so combine them here.
    std::string changed = normaliseUnicode(before.substr(0, caret).append(cluster));
    const std::size_t caretAfter = changed.size();
    changed += before.substr(caret);
    if (!std::ranges::all_of(validators, [&](const auto& allows) { return allows(before, changed); })) continue;
    if (characterLimit_ > 0 && countClusters(changed) > std::size_t(characterLimit_)) return;
    if (fits && !fits(changed)) return;
    change(std::move(changed), caretAfter);
  }
}

void InputField::onKeys(const std::vector<WindowEvent>& keys) {
  for (const WindowEvent& event : keys) {
    // Checked for each event, because Enter or Escape may end the edit in the middle of the batch.
    if (!editing_) return;
    if (event.kind == WindowEvent::Kind::Composing) {
      // A composition replaces the selected text, so that is deleted as soon as the composition
      // has letters.
      if (isAllSelected_ && !event.text.empty()) press(Key::Delete);
      composing_ = event.text;
      show();
    }
    if (event.kind == WindowEvent::Kind::Text) {
      composing_.clear();
      insertText(event.text);
    }
    if (event.kind != WindowEvent::Kind::KeyDown) continue;
    if (event.control && event.key == Key::A)
      selectAll();
    else
      press(event.key);
  }
}

void InputField::selectAll() {
  isAllSelected_ = !text_.empty();
  caret_ = text_.size();
  show();
}

void InputField::press(Key key) {
  const auto erase = [this](std::size_t from, std::size_t to) {
    std::string changed = text_;
    changed.erase(from, to - from);
    change(std::move(changed), from);
  };
  // Only keys that move the caret clear the selection. Other keys may produce a character, which replaces the selected
  // text.
  const auto moveTo = [this](std::size_t caret) {
    isAllSelected_ = false;
    caret_ = caret;
    show();
  };
  if (isAllSelected_ && (key == Key::Backspace || key == Key::Delete)) return change("", 0);
  switch (key) {
    case Key::Backspace:
      return erase(before(caret_), caret_);
    case Key::Delete:
      return erase(caret_, after(caret_));
    case Key::Left:
      return moveTo(before(caret_));
    case Key::Right:
      return moveTo(after(caret_));
    case Key::Home:
      return moveTo(0);
    case Key::End:
      return moveTo(text_.size());
    case Key::Escape:
      change(textBefore_, textBefore_.size());
      return endEdit();
    case Key::Enter:
      if (multiline_) return insertText("\n");
      // Listeners therefore get editEnded before submitted.
      endEdit();
      return submitted(text_);
    default:
      return;
  }
}

void InputField::onPointerClick(PointerEvent& event) {
  const bool opens = !editing_;
  beginEdit();
  // If the click that opens the field selects everything, the caret stays at the end. Later clicks
  // place it, except during a composition, whose letters are in the layout but not in the stored
  // text.
  if (!textPart_ || !editing_ || (opens && isAllSelected_) || !composing_.empty()) return;
  isAllSelected_ = false;
  const Rect box = textPart_->rect().rect();
  caret_ = std::min(textPart_->layout().indexAt(textPart_->rect().fromScreen(event.position) - box.min), text_.size());
  show();
}

Rect InputField::caret() const {
  // Until the mark has been created, the whole field stands in for it.
  const RectTransform& mark = caretMark_ ? *rectOf(*caretMark_) : rect();
  const Vec2 min = mark.toScreen(mark.rect().min);
  return {min, mark.toScreen(mark.rect().max()) - min};
}

void InputField::onUpdate() {
  if (!editing_) return;
  // Selecting anything else ends the edit, at the next update.
  if (ui().selected() != &object()) return endEdit();
  // Place the caret again if the text's rectangle has a new size, such as after the first layout.
  if (textPart_ && textPart_->rect().size() != caretBox_) showCaret();
  blink_ += world().time().unscaledDelta;
  // Visible for the first half of each second: at 1.2 the remainder is 0.2, so it shows, and at
  // 1.7 it is hidden. A selection doesn't blink.
  if (caretMark_) caretMark_->setActive(isAllSelected_ || std::fmod(blink_, 2 * BlinkSeconds) < BlinkSeconds);
}

void InputField::show() {
  if (placeholder_) placeholder_->object().setActive(text_.empty() && !editing_);
  if (textPart_) {
    TextStyle style = textPart_->style();
    if (style.wraps != multiline_) {
      style.wraps = multiline_;
      style.row = multiline_ ? TextRow::Top : TextRow::Middle;
      textPart_->setStyle(style);
    }
    // The composition goes into a copy, as it isn't part of the value until it is inserted.
    std::string shown = text_;
    shown.insert(caret_, composing_);
    textPart_->setText(shown);
    showCaret();
  }
}

// Needs textPart_, which both callers check.
void InputField::showCaret() {
  if (!editing_) {
    if (caretMark_) caretMark_->setActive(false);
    textPart_->rect().setAnchoredPosition(Vec2(0));
    return;
  }
  if (!caretMark_) {
    // As a child of the text, the mark moves along when the text is scrolled.
    caretMark_ = world().create("Caret", &textPart_->object());
    auto& mark = caretMark_->add<Image>();
    mark.setTouchable(false);
    mark.rect().setAnchor({0, 0});
    mark.rect().setPivot({0.5f, 0.2f});  // extends below the baseline
  }
  blink_ = 0;
  caretBox_ = textPart_->rect().size();
  caretMark_->setActive(true);
  const TextLayout& letters = textPart_->layout();
  // For a selection the mark spans from the start to the caret, which is at the end. If these are
  // at 0 and 120, it is 122 wide with its centre at 60.
  const Vec2 at = letters.caretPosition(caret_ + composing_.size()),
             from = isAllSelected_ ? letters.caretPosition(0) : at;
  Colour colour = textPart_->colour();
  if (isAllSelected_) colour.a *= MarkedShare;
  caretMark_->get<Image>()->setColour(colour);
  rectOf(*caretMark_)->setSizeDelta({at.x - from.x + CaretWidth, textPart_->style().size * 1.2f});
  rectOf(*caretMark_)->setAnchoredPosition((at + from) / 2.0f);
  // If a single line is too long for the field, scrolls it to keep the caret visible.
  const float room = textPart_->rect().width() - CaretWidth;
  // With a width of 200 there is room for 198. A caret at 250 shifts the text by -52, which puts
  // the caret at 198. One at 100 needs no shift, and min() keeps the text from moving right.
  textPart_->rect().setAnchoredPosition(Vec2(multiline_ ? 0.0f : std::min(0.0f, room - at.x), 0));
}

REGISTER_COMPONENT(InputField);

}  // namespace talvora
