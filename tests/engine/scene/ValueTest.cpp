/*
 * Checks how fields registered in a TypeInfo convert a Value to their own type when they are set
 * by name: enum names and numbers, shared assets, and references to objects or components. Letter
 * registers one field of each kind; the test writes them through its type and reads the plain
 * members back.
 */
#include <gtest/gtest.h>

#include "engine/scene/World.hpp"

namespace talvora {
namespace {

enum class Side { Left = 1, Right = 2 };

struct Stamp {
  using CopiedFromAsset = void;
  int number = 0;
};

class Letter : public Component {
 public:
  Side side = Side::Left;
  Stamp stamp;
  std::shared_ptr<const std::string> text;
  Ref<Letter> answer;
  std::vector<Ref<Letter>> copies;
  static void Describe(TypeInfo<Letter>& type) {
    type.field("side", &Letter::side).field("stamp", &Letter::stamp).field("text", &Letter::text);
    type.field("answer", &Letter::answer).field("copies", &Letter::copies);
  }
};

TEST(ValueTest, FieldsAcceptNamesAssetsAndObjects) {
  World world;
  Letter& letter = world.create("letter").add<Letter>();
  Object& other = world.create("other");
  Letter& answer = other.add<Letter>();
  const auto set = [&](const char* field, const Value& value) { letter.type().field(field)->set(letter, value); };

  set("side", "Right");
  EXPECT_EQ(letter.side, Side::Right);
  set("side", 1);
  EXPECT_EQ(letter.side, Side::Left);
  set("stamp", Asset(std::make_shared<Stamp>(Stamp{7})));
  EXPECT_EQ(letter.stamp.number, 7);
  set("text", Asset(std::make_shared<std::string>("dear")));
  EXPECT_EQ(*letter.text, "dear");
  set("text", Asset(std::make_shared<Stamp>()));
  // The asset holds a Stamp instead of a string, so the field becomes null rather than keeping
  // "dear".
  EXPECT_EQ(letter.text, nullptr);
  set("answer", Ref<Object>(other));
  // The value refers to the object, and the field stores the Letter found on it.
  EXPECT_EQ(letter.answer, &answer);
  set("copies", Value::List{Ref<Object>(other), Ref<Component>(letter)});
  EXPECT_EQ(letter.copies, (std::vector<Ref<Letter>>{answer, letter}));
  EXPECT_TRUE(std::holds_alternative<Ref<Component>>(letter.type().field("copies")->defaultElement().data));
}

}  // namespace
}  // namespace talvora
