#include <gtest/gtest.h>

#include "client/protocol/Fields.hpp"
#include "client/protocol/Message.hpp"
#include "tests/client/protocol/RandomMessage.hpp"

namespace talvora::XDR {
namespace {

TEST(MessageTest, EveryClassSurvivesTheWireByteForByte) {
  ASSERT_EQ(AllMessageTypes().size(), 752u);
  std::mt19937 random(1);
  for (const MessageType* type : AllMessageTypes()) {
    for (int round = 0; round < 20; ++round) {
      Writer sent;
      sent.Write(type->ID);
      WriteRandomFields(*type, random, sent);

      const auto message = type->Create();
      Reader reader(sent.Bytes());
      message->Load(reader);
      EXPECT_TRUE(reader.AtEnd()) << type->ClassName;
      EXPECT_EQ(message->GetLength(), sent.Bytes().size()) << type->ClassName;

      Writer again;
      message->Save(again);
      ASSERT_EQ(again.Text(), sent.Text()) << ToText(*message);
    }
  }
}

}  // namespace
}  // namespace talvora::XDR
