#include <gtest/gtest.h>

#include "client/protocol/ScriptFields.hpp"
#include "client/protocol/ScriptValues.hpp"
#include "client/protocol/Serializer.hpp"
#include "client/protocol/messages/events/LiveEvents.hpp"
#include "tests/client/protocol/ScriptNodes.hpp"

namespace talvora::GameEventSystem {
namespace {

class ScriptFieldsTest : public testing::Test {
 protected:
  void SetUp() override { UseSampleNodes(); }
};

TEST_F(ScriptFieldsTest, EventsCarryTheirScriptsAndVariables) {
  const auto group = std::make_shared<SampleNode>(SampleNode::kGroup);
  group->children.push_back(std::make_shared<SampleNode>(SampleNode::kLeaf, 5));
  GameEvents events;
  events.GameEventData.resize(2);
  events.GameEventData[1].Serial = 9;
  events.GameEventData[1].LocalVariables.values["Done"] = {"Done", std::make_shared<SampleNode>(SampleNode::kLeaf, 1)};
  events.GameEventData[1].PrivateScripts["Main"].Root = group;

  XDR::Writer writer;
  events.Save(writer);
  EXPECT_EQ(writer.Bytes().size(), events.GetLength());

  GameEvents loaded;
  XDR::Reader reader(writer.Bytes());
  loaded.Load(reader);
  EXPECT_TRUE(reader.AtEnd());
  EXPECT_TRUE(loaded == events);
  const auto& root = dynamic_cast<SampleNode&>(*loaded.GameEventData[1].PrivateScripts["Main"].Root);
  EXPECT_EQ(dynamic_cast<SampleNode&>(*root.children.at(0)).value, 5);
}

TEST_F(ScriptFieldsTest, OfTwoVariablesWithOneKeyTheLaterCounts) {
  XDR::Writer writer;
  writer.Write(std::int32_t{3});
  for (const auto& [key, value] : {std::pair("a", 1), std::pair("b", 2), std::pair("a", 3)}) {
    writer.WriteString(key);
    Variable{key, std::make_shared<SampleNode>(SampleNode::kLeaf, value)}.Save(writer);
  }
  Variables variables;
  XDR::Reader reader(writer.Bytes());
  variables.LoadFields(reader);
  ASSERT_EQ(variables.values.size(), 2u);
  EXPECT_EQ(variables.values.begin()->first, "a");
  EXPECT_EQ(dynamic_cast<SampleNode&>(*variables.values["a"].Value).value, 3);
}

TEST_F(ScriptFieldsTest, UnknownNodesAndEndlessNestingFail) {
  XDR::Writer unknown;
  unknown.Write(std::int32_t{99});
  XDR::Reader unknownReader(unknown.Bytes());
  EXPECT_THROW(LoadBehavior(unknownReader), XDR::XDRException);

  // Groups with one child each, down to the end of the input.
  XDR::Writer nested;
  for (int level = 0; level < 100'000; ++level) {
    nested.Write(SampleNode::kGroup);
    nested.Write(std::int32_t{1});
  }
  XDR::Reader nestedReader(nested.Bytes());
  EXPECT_THROW(LoadBehavior(nestedReader), XDR::XDRException);

  // The failure above must not count against the next tree.
  XDR::Writer leaf;
  SaveNode(leaf, std::make_shared<SampleNode>(SampleNode::kLeaf));
  XDR::Reader leafReader(leaf.Bytes());
  EXPECT_NO_THROW(LoadBehavior(leafReader));
}

TEST(ScriptValuesTest, ConstantsTravelWithTheirType) {
  SetEvaluableFactory(MakeConstant);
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
  EXPECT_EQ(ReadVariable(received.values, "3", std::int64_t{7}), 7) << "of another type";
  EXPECT_EQ(ReadVariable(received.values, "none", true), true);
}

}  // namespace
}  // namespace talvora::GameEventSystem
