#pragma once

#include "engine/ui/Selectable.hpp"
#include "engine/ui/Text.hpp"
#include "engine/ui/UiCall.hpp"

namespace talvora {

// A line or a block of text that the player writes. A tap opens it for writing; a tap elsewhere, Enter in a field of
// one line, or the back key closes it.
class InputField : public Selectable, public PointerClickHandler, public DragHandler {
 public:
  enum class Content { Any, WholeNumber, Number, Name, Password };  // a name: letters, digits and spaces

  const std::string& text() const { return text_; }
  void setText(std::string_view text);  // tells the listeners where it is a change
  Signal<const std::string&> valueChanged;
  Signal<const std::string&> editEnded;  // also when the player gave up
  Signal<const std::string&> submitted;  // by Enter

  void setContent(Content content);
  void setCharacterLimit(int limit);  // letters as a reader counts them; 0 for none
  void setMultiline(bool multiline);
  void setTexts(Text* text, Text* placeholder);

  bool isEditing() const { return editing_; }
  void beginEdit();
  void endEdit();
  // Writes at the caret, as typing does; what the content or the limit forbids is left out.
  void type(std::string_view text);

  void onPointerDown(PointerEvent& event) override;
  void onPointerClick(PointerEvent& event) override;
  void onDrag(PointerEvent& event) override;
  static void Describe(TypeInfo<InputField>& type);
  void onEnabled() override;
  void onDisabled() override;
  void onFieldSet() override;
  void onUpdate() override;

 private:
  void press(const WindowEvent& key);
  void eraseSelection();
  void moveCaret(std::size_t to, bool select);
  void change(std::string text, std::size_t caret);
  void show();
  bool accepts(std::string_view cluster) const;
  std::size_t caretAt(Vec2 screenPoint) const;

  Ref<Text> textPart_, placeholder_;
  std::vector<UiCall> changeCalls_, endCalls_;
  std::string text_;
  Content content_ = Content::Any;
  int characterLimit_ = 0;
  bool multiline_ = false;
  bool editing_ = false;
  std::size_t caret_ = 0, anchor_ = 0;  // bytes; what lies between them is selected
  Ref<Object> caretMark_;
};

}  // namespace talvora
