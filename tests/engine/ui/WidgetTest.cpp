/*
 * Checks the widgets by using them as a player does: the simulated user taps, drags and types, and
 * the tests compare values, reported events and what is painted. Layout happens in a frame, so
 * most tests run one, or wait, after a change before they read positions. Text that the simulated
 * user doesn't cover, such as unfinished input or keys with modifiers, is pushed as window events
 * and takes effect in the next frame.
 */
#include "engine/ui/widgets/ModelView.hpp"
#include "engine/visual/Frame.hpp"
#include "engine/visual/renderers/MeshRenderer.hpp"
#include "tests/engine/ui/CanvasFixture.hpp"
#include "tests/support/main/ExpectedErrors.hpp"

namespace talvora {
namespace {

using WidgetTest = CanvasFixture;

// Throws while the canvas is being painted, to show that the error is logged and that the element
// after it is still drawn.
class BrokenImage : public Image {
 public:
  void paint(UiPainter&) override { throw std::runtime_error("broken on purpose"); }
};

TEST_F(WidgetTest, AnElementThatFailsToPaintDoesNotAffectOthers) {
  ExpectLoggedError("broken on purpose");
  ui::makeRect(canvas, "broken").object().add<BrokenImage>();
  auto& view = ui::makeRect(canvas, "view").object().add<ModelView>();
  Object& box = world.create("box");
  box.add<MeshRenderer>().mesh = std::make_shared<Mesh>(Mesh::box({1, 1, 1}));
  view.setModel(&box);
  frame();
  const auto meshes = [&] {
    Frame picture;
    system.paint(picture);
    return picture.views.at(0).meshes.size();
  };
  EXPECT_EQ(meshes(), 1u);
  // The view looks at its model through a child named "Eye". Destroying it must not leave the view
  // empty for good.
  view.object().child("Eye")->destroy();
  frame();
  EXPECT_EQ(meshes(), 1u) << "the view creates a new eye";
}

TEST_F(WidgetTest, AGrowingTextUsesTheLettersOfItsFinalSize) {
  Text& text = ui::makeLabel(canvas, "W", 40);
  text.setStyle({.size = 40, .outline = 0, .shadow = Vec2(0)});
  // The texture position of the first vertex tells which rendering of the letter is in use;
  // another size has another place in the texture.
  const auto letter = [&](float scale) {  // its position in the texture of letters
    text.object().setLocalScale(Vec3(scale));
    frame();
    Frame picture;
    system.paint(picture);
    return picture.views.at(0).vertices.at(0).uv;
  };
  const Vec2 atRest = letter(1);
  EXPECT_EQ(letter(0.3f), atRest);
  // The scale has just changed again, so the text still counts as moving and keeps the large
  // letters. Only the next frame at the same scale renders new ones.
  EXPECT_EQ(letter(0.5f), atRest);
  EXPECT_NE(letter(0.5f), atRest) << "text that stays small is rendered again at its new size";
  EXPECT_EQ(letter(1), atRest);
}

TEST_F(WidgetTest, AListLaysOutItsRowsAndScrollsElastically) {
  ScrollRect& list = ui::makeList(canvas, {400, 416}, 0);
  int clicks = 0;
  for (int i = 0; i < 10; ++i) {
    Object& row = ui::makeRow(list.content()->object(), "Row " + std::to_string(i));
    ui::makeButton(row, "Buy " + std::to_string(i)).clicked.Add([&] { ++clicks; });
  }
  user.wait(0.04);
  EXPECT_EQ(list.content()->height(), 920);
  EXPECT_NEAR(list.normalisedPosition().y, 1, 1e-3);
  EXPECT_FALSE(user.screenReader().findTapPoint(*user.screenReader().find("Buy 9")));  // outside the viewport

  user.drag(user.waitForTapPoint("Buy 2"), {0, 200}, 0.08);  // scrolls, and cancels the press of the button
  EXPECT_EQ(clicks, 0);
  // Lets the list come to rest. The content is 920 - 416 = 504 units higher than the list, so the
  // drag of 200 alone takes the position from 1 to about 0.6.
  user.wait(4);
  EXPECT_LT(list.normalisedPosition().y, 0.7f);

  list.setNormalisedPosition({0, 0});
  user.tap("Buy 9");
  EXPECT_EQ(clicks, 1);

  user.drag(user.waitForTapPoint("Row 9"), {0, 150}, 0.08);  // drags beyond the end, from where the list springs back
  // Below 0 means that the content has been pulled past its end, which is allowed only during the
  // drag and the return.
  EXPECT_LT(list.normalisedPosition().y, -0.01f);
  user.wait(4);
  EXPECT_NEAR(list.normalisedPosition().y, 0, 1e-3);
}

TEST_F(WidgetTest, AListThatClosesWhileDraggedKeepsItsPosition) {
  ScrollRect& list = ui::makeList(canvas, {400, 416}, 0);
  for (int i = 0; i < 10; ++i) ui::makeRow(list.content()->object(), "Row");
  user.wait(0.04);
  const Vec2 finger = *user.screenReader().centreOf(list.object());
  user.press(finger);
  user.move(finger + Vec2(0, 100));
  // A closing animation shrinks the list under the finger. Converting the finger's position into
  // units of the list with a scale near or at zero could yield huge or undefined numbers, which
  // would stay in the content's position.
  for (const float scale : {0.5f, 1e-4f, 1e-20f, 0.0f}) {
    list.object().setLocalScale(Vec3(scale));
    user.move(finger + Vec2(0, 200 * scale));
  }
  list.object().setLocalScale(Vec3(1));
  user.release();
  user.wait(4);
  // Ten such rows can scroll by about 504 units, so 600 leaves some margin. The comparison also
  // fails if the position is not a number.
  EXPECT_LT(std::abs(list.content()->anchoredPosition().y), 600);
}

TEST_F(WidgetTest, LayoutsFitTheirContentAndItsChanges) {
  RectTransform& box = ui::makeRect(canvas, "box", {10, 10});
  auto& column = box.object().add<VerticalLayout>();
  column.setPadding({5, 5, 5, 5});
  column.setSpacing(10);
  box.object().add<ContentSizeFitter>().setFit(ContentSizeFitter::Fit::Preferred, ContentSizeFitter::Fit::Preferred);
  Text& first = ui::makeLabel(box.object(), "short", 20);
  Text& second = ui::makeLabel(box.object(), "a longer line", 20);
  box.layoutNow();
  // The width is that of the longest line plus the padding of 5 on both sides. The height adds the
  // padding of 10 and one gap of 10 to the two lines.
  EXPECT_NEAR(box.width(), second.preferredSize().x + 10, 0.01f);
  EXPECT_NEAR(box.height(), first.preferredSize().y * 2 + 20, 0.01f);
  EXPECT_NEAR(first.rect().anchoredPosition().x - first.rect().width() / 2, 5, 0.01f);
  second.object().setActive(false);
  frame();
  // An inactive child no longer counts, so the box shrinks to the short line.
  EXPECT_NEAR(box.width(), first.preferredSize().x + 10, 0.01f);

  RectTransform& cells = ui::makeRect(canvas, "cells", {330, 100});
  auto& grid = cells.object().add<GridLayout>();
  grid.setSpacing({10, 10});
  for (int i = 0; i < 4; ++i) ui::makeRect(cells.object(), std::to_string(i));
  frame();
  // Three cells of 100 with two gaps of 10 need 320 of the 330 units, so the fourth wraps. Cell 2
  // is centred at 2 * 110 + 50 = 270; cell 3 is back at 50, one row lower at -(110 + 50) = -160.
  EXPECT_EQ(rectOf(*cells.object().child("2"))->anchoredPosition(), Vec3(270, -50, 0));
  EXPECT_EQ(rectOf(*cells.object().child("3"))->anchoredPosition(), Vec3(50, -160, 0));
}

TEST_F(WidgetTest, RemainingSpaceIsSharedByFlexibleChildren) {
  RectTransform& line = ui::makeRect(canvas, "line", {300, 50});
  line.object().add<HorizontalLayout>();
  auto& fixed = ui::makeRect(line.object(), "fixed").object().add<LayoutElement>();
  fixed.setPreferredSize({100, 50});
  fixed.setMinSize({60, 0});
  auto& growing = ui::makeRect(line.object(), "growing").object().add<LayoutElement>();
  growing.setFlexibleSize({1, 1});
  frame();
  // The fixed child takes its preferred 100, and the only flexible one gets the other 200.
  EXPECT_EQ(growing.rect().size(), Vec2(200, 50));
  line.setWidth(80);
  frame();
  // With too little space the fixed child shrinks below its preferred 100, but not to its minimum
  // of 60, since nobody else needs any of the 80.
  EXPECT_EQ(fixed.rect().width(), 80);
}

TEST_F(WidgetTest, SlidersReportOnlyRealChanges) {
  Slider& slider = ui::makeSlider(canvas, 340);
  slider.setRange(0, 10, true);
  std::string story;
  slider.valueChanged.Add([&](float value) { story += std::to_string(int(value)) + " "; });
  // The slider already stands at 0, so this reports nothing.
  slider.setValue(0);
  slider.setValue(5);
  slider.setValueSilently(4);
  EXPECT_EQ(rectOf(*slider.object().descendant("Fill"))->anchorMin().x, 0);
  user.drag(user.waitForTapPoint("Handle"), {300, 0}, 0.6);
  // The first 5 comes from setValue. The silent change to 4 is missing from the story, but the
  // drag starts there and therefore reports 5 once more, then each whole number up to 10.
  EXPECT_EQ(story, "5 5 6 7 8 9 10 ");
  user.drag(user.waitForTapPoint("Handle"), {3, 0}, 0.06);
  EXPECT_EQ(story, "5 5 6 7 8 9 10 ");
}

TEST_F(WidgetTest, AGroupKeepsOneToggleOn) {
  auto& group = canvas.add<ToggleGroup>();
  std::string story;
  for (const char* name : {"One", "Two"}) {
    Toggle& toggle = ui::makeToggle(canvas, name);
    toggle.object().name = name;
    toggle.rect().setAnchoredPosition(Vec2(0, name[0] == 'O' ? 100 : -100));
    toggle.setGroup(&group);
    toggle.valueChanged.Add([&story, name](bool on) { story += std::string(name) + (on ? "+ " : "- "); });
  }
  frame();
  user.tap("One");
  user.tap("One");
  user.tap("Two");
  // The second tap on "One" switches it off, which this group allows, so "Two" has nothing to
  // switch off and no second "One-" appears.
  EXPECT_EQ(story, "One+ One- Two+ ");
  EXPECT_EQ(group.on()->object().name, "Two");
}

TEST_F(WidgetTest, TheFieldOpenedLastGetsTheText) {
  InputField& first = ui::makeInputField(canvas, "Name");
  InputField& second = ui::makeInputField(canvas, "Greeting");
  first.beginEdit();
  second.beginEdit();
  frame();
  // Only one field is edited at a time: opening the second closes the first.
  EXPECT_FALSE(first.isEditing());
  EXPECT_TRUE(system.isEditingText());
  input.push({.kind = WindowEvent::Kind::Text, .text = "hi"});
  frame();
  EXPECT_EQ(second.text(), "hi");
}

TEST_F(WidgetTest, AFieldShowsUnfinishedTextAndKeepsItWhenClosed) {
  InputField& field = ui::makeInputField(canvas, "Name");
  user.tap("InputField");
  user.type("ab");
  // Puts the caret between the letters, so the unfinished text has to appear in the middle.
  user.key(Key::Left);
  const auto compose = [&](std::string letters) {
    input.push({.kind = WindowEvent::Kind::Composing, .text = std::move(letters)});
    frame();
    return field.object().getInChildren<Text>()->text();
  };
  const float before = system.caret()->min.x;
  EXPECT_EQ(compose("가"), "a가b");
  EXPECT_GT(system.caret()->min.x, before + 5);
  // Unfinished letters are shown and move the caret, but text() doesn't contain them yet.
  // Composing an empty string takes them away again.
  EXPECT_EQ(field.text(), "ab");
  EXPECT_EQ(compose(""), "ab");
  compose("간");
  user.tap("InputField");  // doesn't move the unfinished text
  // Tapping elsewhere closes the field, and the letter still being composed becomes part of the
  // text.
  user.tap({5, 5});
  EXPECT_EQ(field.text(), "a간b");
}

TEST_F(WidgetTest, AFieldShowsTheEndOfALongLine) {
  ui::makeInputField(canvas, "Message");
  user.tap("InputField");
  const auto painted = [&] {
    Frame picture;
    system.paint(picture);
    return picture.views.back().vertices.size();
  };
  const std::size_t empty = painted();
  user.type(std::string(500, 'm'));
  // If the long line had moved out of the field altogether, there would be no more vertices than
  // in the empty field.
  EXPECT_GT(painted(), empty);
}

TEST_F(WidgetTest, TheFirstAcceptedLetterReplacesTheSelection) {
  InputField& field = ui::makeInputField(canvas, "Speed");
  // With this setting, opening the field selects its whole text.
  field.type().field("marksAll")->set(field, Value(true));
  field.setContent(InputField::Content::Number);
  field.setText("-2.5");
  user.tap("InputField");
  // A number field rejects the letter, and a rejected letter must not delete the selected text.
  user.type("x");
  EXPECT_EQ(field.text(), "-2.5");
  field.insertText("-1.5");
  EXPECT_EQ(field.text(), "-1.5");
  user.key(Key::Enter);
  user.tap("InputField");
  // The field was opened again and everything is selected, so one key press removes it all.
  user.key(Key::Backspace);
  EXPECT_EQ(field.text(), "");

  // A keyboard sends the key before the character.
  field.insertText("12");
  input.push({.kind = WindowEvent::Kind::KeyDown, .key = Key::A, .control = true});
  // The key press alone must not drop the selection made with Control and A; otherwise the
  // character that follows would be added to "12" instead of replacing it.
  input.push({.kind = WindowEvent::Kind::KeyDown, .key = Key::Digit7});
  input.push({.kind = WindowEvent::Kind::Text, .text = "7"});
  frame();
  EXPECT_EQ(field.text(), "7");
}

TEST_F(WidgetTest, AFieldAcceptsOnlyItsKindOfContent) {
  InputField& field = ui::makeInputField(canvas, "Your name");
  field.setContent(InputField::Content::Name);
  field.setCharacterLimit(5);
  std::string submitted;
  field.submitted.Add([&](const std::string& text) { submitted = text; });
  user.tap("InputField");
  user.type("Mi*a-12345");
  // The star and the hyphen are rejected and don't count towards the limit, so the digits 1 and 2
  // still fit into the five characters.
  EXPECT_EQ(field.text(), "Mia12");
  user.key(Key::Left);
  // The caret is before the 2, so this deletes the 1.
  user.key(Key::Backspace);
  EXPECT_TRUE(system.isEditingText());
  user.key(Key::Enter);
  EXPECT_EQ(submitted, "Mia2");
  EXPECT_FALSE(system.isEditingText());

  user.tap("InputField");
  user.type("x");
  input.push({.kind = WindowEvent::Kind::KeyDown, .key = Key::Escape});
  // Escape discards the "x" typed since the field was opened and closes it. The field also uses up
  // the key.
  frame();
  EXPECT_FALSE(input.pressed(Key::Escape)) << "other objects would handle the back key, too";
  EXPECT_EQ(field.text(), "Mia2");
  EXPECT_FALSE(field.isEditing());
}

TEST_F(WidgetTest, AFieldCountsVisibleCharacters) {
  InputField& field = ui::makeInputField(canvas, "Your name");
  field.setCharacterLimit(3);
  user.tap("InputField");
  // The two Thai marks join the letter before the caret and make no new visible character, so they
  // fit although three are there already. The "x" would be a fourth and is rejected.
  for (const char* piece : {"ห", "ม", "!", "ู", "่", "x"}) {
    user.type(piece);
    if (*piece == '!') user.key(Key::Left);  // the accents are added to the letter before it
  }
  EXPECT_EQ(field.text(), "หมู่!");
  field.setText("");
  // The pieces combine into three visible characters: the first three form one syllable, the next
  // two a second one, and the accent joins the "e".
  for (const char* piece : {"\u1112", "\u1161", "\u11AB", "\u1100", "\u1173\u11AF", "e", "\u0301"}) user.type(piece);
  EXPECT_EQ(field.text(), "한글é");
  // If a letter is rejected, none of its parts are added to the previous one.
  field.setText("");
  // A Korean syllable takes 3 bytes in UTF-8, so the validator accepts one and rejects the second.
  // The final consonant of the rejected syllable must not end up on the first, which would turn 하
  // into 한.
  field.validators = {[](auto&, const std::string& text) { return text.size() <= 3; }};
  user.type("\u1112\u1161\u1109\u1161\u11AB");
  EXPECT_EQ(field.text(), "하");
}

TEST_F(WidgetTest, ADropDownListsItsOptionsAboveEverything) {
  DropDown& languages = ui::makeDropDown(canvas, {"English", "한국어", "ไทย"});
  // Created later, this button is drawn over the drop-down itself; the open list must still be
  // above it and receive the tap.
  ui::makeButton(canvas, "Above").rect().setAnchoredPosition(Vec2(0, -100));
  int chosen = -1;
  languages.valueChanged.Add([&](int index) { chosen = index; });
  user.tap("DropDown");
  user.tap("한국어");
  EXPECT_EQ(chosen, 1);
  EXPECT_FALSE(languages.isOpen());
  user.tap("DropDown");
  // A tap outside closes the list without choosing anything.
  user.tap({5, 5});
  EXPECT_FALSE(languages.isOpen());
}

TEST_F(WidgetTest, ALongDropDownOpensAtItsSelectedOption) {
  std::vector<std::string> names;
  for (int i = 0; i < 40; ++i) names.push_back("Entry " + std::to_string(i));
  DropDown& list = ui::makeDropDown(canvas, names);
  list.setValue(30);
  user.tap("DropDown");
  // The tap doesn't scroll by itself, so the entry can be hit only if the list opens near the
  // selected entry 30.
  user.tap("DropDownList/Entry 31");
  EXPECT_EQ(list.value(), 31);
  // An index of -1 means that nothing is selected: the label is empty, and the list opens at its
  // beginning.
  list.setValueSilently(-1);
  EXPECT_EQ(list.object().getInChildren<Text>()->text(), "");
  user.tap("DropDown");
  user.tap("DropDownList/Entry 0");
  EXPECT_EQ(list.value(), 0);
}

}  // namespace
}  // namespace talvora
