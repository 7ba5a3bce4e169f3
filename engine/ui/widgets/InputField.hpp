#pragma once

#include "engine/platform/Window.hpp"
#include "engine/ui/TemplateCalls.hpp"
#include "engine/ui/widgets/Selectable.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// A text field with one or several lines. A tap starts editing. A tap elsewhere ends it, and so does Enter if the field
// has a single line. The back key restores the old text.
class InputField : public Selectable, public PointerClickHandler, public KeyHandler {
 public:
  enum class Content { Any, WholeNumber, Number, Name };  // a name may contain letters, digits and spaces

  const std::string& text() const { return text_; }
  void setText(std::string_view text);  // notifies the listeners if the text changes
  Signal<const std::string&> valueChanged;
  Signal<const std::string&> editEnded;
  Signal<const std::string&> submitted;  // emitted when the player presses Enter

  void setContent(Content content);
  void setCharacterLimit(int limit) { characterLimit_ = limit; }  // in visible characters; 0 for no limit
  // An additional limit, for example for the length in bytes. Return false to reject the new text.
  std::function<bool(const std::string& text)> fits;
  // Called for each new character, with the text before and after the change. If any of them returns false, the
  // character is skipped.
  std::vector<std::function<bool(const std::string& before, const std::string& after)>> validators;
  // `text` shows the content, `placeholder` is visible while the field is empty.
  void setTexts(Text* text, Text* placeholder);

  bool isEditing() const { return editing_; }
  void beginEdit();
  void endEdit();
  // Inserts text at the caret, as if the player had typed it. Skips characters that the field doesn't accept.
  void insertText(std::string_view text);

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
  void selectAll();
  void press(Key key);
  void change(std::string text, std::size_t caret);
  void show();
  void showCaret();
  bool accepts(std::string_view cluster, std::string_view text, std::size_t caret) const;
  std::size_t before(std::size_t index) const;  // start of the previous character
  std::size_t after(std::size_t index) const;

  Ref<Text> textPart_, placeholder_;
  TemplateCalls changeCalls_, endCalls_;
  std::string text_, textBefore_;
  std::string composing_;  // text that an input method is still composing; shown at the caret
  Content content_ = Content::Any;
  int characterLimit_ = 0;
  bool multiline_ = false;
  bool editing_ = false;
  bool marksAll_ = false;  // if true, beginEdit() selects all text
  bool isAllSelected_ = false;
  std::size_t caret_ = 0;  // index in bytes
  Ref<Object> caretMark_;
  Vec2 caretBox_{0};  // the text's size when the caret was last placed
  float blink_ = 0;
};

}  // namespace talvora
