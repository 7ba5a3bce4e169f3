#pragma once

#include "engine/platform/Window.hpp"
#include "engine/ui/TemplateCalls.hpp"
#include "engine/ui/widgets/Selectable.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// A line or a block of text that the player writes. A tap opens it for writing; a tap elsewhere, Enter in a field of
// one line, or the back key closes it, the last of them with the text as it was.
class InputField : public Selectable, public PointerClickHandler, public KeyHandler {
 public:
  enum class Content { Any, WholeNumber, Number, Name };  // a name: letters, digits and spaces

  const std::string& text() const { return text_; }
  void setText(std::string_view text);  // tells the listeners where it is a change
  Signal<const std::string&> valueChanged;
  Signal<const std::string&> editEnded;
  Signal<const std::string&> submitted;  // by Enter

  void setContent(Content content);
  void setCharacterLimit(int limit) { characterLimit_ = limit; }  // letters as a reader counts them; 0 for none
  // Whether a text is short enough, where not letters count. Writing stops before the first letter that is too much.
  std::function<bool(const std::string& text)> fits;
  // Each is asked about a letter that is to be added, with the text before and after, and may refuse it.
  std::vector<std::function<bool(const std::string& before, const std::string& after)>> validators;
  // The first shows the text, the second is there as long as it is empty.
  void setTexts(Text* text, Text* placeholder);

  bool isEditing() const { return editing_; }
  void beginEdit();
  void endEdit();
  // Writes at the caret, as typing does; what the content or the limit forbids is left out.
  void write(std::string_view text);

  void onPointerClick(PointerEvent& event) override;
  static void Describe(TypeInfo<InputField>& type);
  void onEnabled() override;
  void onDisabled() override;
  void onFieldSet() override;
  void onUpdate() override;
  bool wantsKeys() const override { return editing_; }
  Rect caret() const override;
  void onKeys(const std::vector<WindowEvent>& keys) override;

 private:
  void markAll();
  void press(Key key);
  void change(std::string text, std::size_t caret);
  void show();
  void showCaret();
  bool accepts(std::string_view cluster, std::string_view text, std::size_t caret) const;
  std::size_t before(std::size_t index) const;  // where the letter before begins
  std::size_t after(std::size_t index) const;

  Ref<Text> textPart_, placeholder_;
  TemplateCalls changeCalls_, endCalls_;
  std::string text_, textBefore_;
  std::string composing_;  // shown at the caret, but not yet a part of the text
  Content content_ = Content::Any;
  int characterLimit_ = 0;
  bool multiline_ = false;
  bool editing_ = false;
  bool marksAll_ = false;  // a tap that opens the field marks its text
  bool marked_ = false;    // the next letter takes the text's place
  std::size_t caret_ = 0;  // in bytes
  Ref<Object> caretMark_;
  Vec2 caretBox_{0};  // the size of the text's part when the caret was placed
  float blink_ = 0;
};

}  // namespace talvora
