/*
 * Checks how script nodes and variables are encoded, both against fixed bytes and by loading and
 * saving random trees. It also covers repeated variable names, defaults for missing or differently
 * typed variables, and input that must fail with an exception.
 */
#include <gtest/gtest.h>

#include "client/protocol/ScriptNodes.hpp"
#include "client/protocol/Serializer.hpp"
#include "client/protocol/messages/events/LiveEvents.hpp"
#include "tests/client/protocol/RandomMessage.hpp"

namespace talvora::GameEventSystem {
namespace {

std::string HexOf(const NodePointer& node) {
  XDR::Writer writer;
  SaveNode(writer, node);
  std::string hex;
  for (const std::uint8_t byte : writer.Bytes()) hex += {"0123456789ABCDEF"[byte / 16], "0123456789ABCDEF"[byte % 16]};
  return hex;
}

TEST(ScriptFieldsTest, NodesAreEncodedAsTheServersExpect) {
  const NodePointer five = MakeConstant(std::int64_t{5}), yes = MakeConstant(true);
  ScriptNode repeat(BehaviorNodeType::REPEAT), check(BehaviorNodeType::CHECK);
  // The order of these assignments doesn't matter for the bytes. The kind of node decides the
  // order of its operands, so the child of repeat comes before its value.
  repeat.Children = {MakeNode(ScriptNode(BehaviorNodeType::IDLE))};
  repeat.Values = {five};
  check.Numbers = {3};
  check.Flag = true;
  check.Values = {yes, MakeConstant({})};
  // A node starts with its type in four bytes. The list {1, -1} has type 6, the count 2 and two
  // eight-byte numbers. A repeat is type 0x18, followed by its IDLE child, 0x0F, and the constant
  // 5 as type 2 and eight bytes. The child has no count before it, whereas the arguments of
  // FUNCTION do.
  const std::pair<NodePointer, std::string> cases[] = {
      {MakeConstant(LongList{1, -1}),
       "00000006"
       "00000002"
       "0000000000000001"
       "FFFFFFFFFFFFFFFF"},
      {MakeConstant(std::vector{true, false}),
       "00000005"
       "00000002"
       "0100"},
      {MakeConstant(1.5),
       "00000003"
       "3FF8000000000000"},
      {MakeValue(EvaluableType::GLOBAL_VARIABLE, {}, {MakeConstant(std::string("C"))}),
       "0000000A"
       "00000004"
       "0000000143"},
      {MakeValue(EvaluableType::FUNCTION, {29}, {yes}),
       "0000000D"
       "0000001D"
       "00000001"
       "0000000101"},
      {MakeNode(repeat),
       "00000018"
       "0000000F"
       "00000002"
       "0000000000000005"},
      {MakeNode(check),
       "00000002"
       "00000003"
       "01"
       "0000000101"
       "00000000"},
  };
  for (const auto& [node, hex] : cases) EXPECT_EQ(HexOf(node), hex);
}

TEST(ScriptFieldsTest, EveryKindOfNodeSavesTheBytesItWasLoadedFrom) {
  // A new kind of node has to be added to these numbers.
  EXPECT_EQ(BehaviorKinds().size(), 33u);
  EXPECT_EQ(ValueKinds().size(), 17u);
  std::mt19937 random(1);
  for (int round = 0; round < 1000; ++round) {
    XDR::Writer written, saved;
    XDR::WriteRandomNode(true, random, written);
    XDR::Reader reader(written.Bytes());
    SaveNode(saved, LoadBehavior(reader));
    ASSERT_EQ(saved.Text(), written.Text());
  }
}

TEST(ScriptFieldsTest, TheLastVariableWithAKeyIsUsed) {
  XDR::Writer writer;
  writer.Write(std::int32_t{3});
  for (const auto& [key, value] : {std::pair("a", 1), std::pair("b", 2), std::pair("a", 3)}) {
    writer.WriteString(key);
    // The key is written twice, once as the key of the map and once as part of the variable.
    Variable{key, MakeConstant(std::int64_t{value})}.Save(writer);
  }
  Variables variables;
  XDR::Reader reader(writer.Bytes());
  variables.LoadFields(reader);
  // Unlike the maps of other messages, this one accepts a repeated key. The later value 3 replaces
  // 1, and "a" stays in first place.
  ASSERT_EQ(variables.values.size(), 2u);
  EXPECT_EQ(variables.values.begin()->first, "a");
  EXPECT_EQ(ReadVariable(variables.values, "a", std::int64_t{}), 3);
}

TEST(ScriptFieldsTest, UnknownAndTooDeeplyNestedNodesFail) {
  XDR::Writer unknown;
  // There are 33 kinds of behavior, so counting from 0 this is the first number without one.
  unknown.Write(std::int32_t{33});
  XDR::Reader unknownReader(unknown.Bytes());
  EXPECT_THROW(LoadBehavior(unknownReader), XDR::XDRException);

  XDR::Writer negative;
  negative.Write(EvaluableType::LONG_ARRAY);
  // A count of -1 is an error for an array in a script, although a map in a message takes it as
  // empty.
  negative.Write(std::int32_t{-1});
  XDR::Reader negativeReader(negative.Bytes());
  EXPECT_THROW(LoadEvaluable(negativeReader), XDR::XDRException);

  // Sequences with a single child each, nested up to the end of the input.
  XDR::Writer nested;
  // This makes 800,000 bytes. Loading has to give up with an exception before the recursion
  // exhausts the stack.
  for (int level = 0; level < 100'000; ++level) {
    nested.Write(BehaviorNodeType::SEQUENCE);
    nested.Write(std::int32_t{1});
  }
  XDR::Reader nestedReader(nested.Bytes());
  EXPECT_THROW(LoadBehavior(nestedReader), XDR::XDRException);
}

TEST(ScriptValuesTest, ConstantsAreEncodedWithTheirType) {
  const ScriptValue values[] = {
      {},
      true,
      std::int64_t{-5},
      1.5,
      std::string("abc"),
      std::vector<bool>{true, false},
      std::vector<std::int64_t>{1, -1},
      std::vector<double>{0.5},
      std::vector<std::string>{"", "x"},
  };
  // The variables are named after their index in values, so "2" is the integer -5 and "3" is the
  // number 1.5.
  Variables sent, received;
  for (std::size_t i = 0; i < std::size(values); ++i) WriteVariable(sent.values, std::to_string(i), values[i]);
  XDR::Writer writer;
  sent.Save(writer);
  XDR::Reader reader(writer.Bytes());
  received.Load(reader);
  EXPECT_TRUE(reader.AtEnd());
  for (std::size_t i = 0; i < std::size(values); ++i)
    EXPECT_EQ(ReadVariable(received.values, std::to_string(i)), values[i]) << i;
  EXPECT_EQ(ReadVariable(received.values, "2", std::int64_t{}), -5);
  // The default is returned instead of converting 1.5 to an integer.
  EXPECT_EQ(ReadVariable(received.values, "3", std::int64_t{7}), 7) << "the stored value has a different type";
  EXPECT_EQ(ReadVariable(received.values, "none", true), true);
}

}  // namespace
}  // namespace talvora::GameEventSystem
