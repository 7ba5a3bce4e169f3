// Loads random and damaged messages of every class until the time is up. A message that loads must also save, and load
// again with the same content. A message that doesn't load must throw XDRException. Build it with the sanitizers.
//
//   fuzz_protocol [seconds] [seed]
#include <chrono>
#include <cstdio>
#include <cstdlib>

#include "client/protocol/Fields.hpp"
#include "client/protocol/Message.hpp"
#include "client/protocol/Registry.hpp"
#include "client/protocol/Serializer.hpp"
#include "client/protocol/messages/events/EventData.hpp"
#include "tests/client/protocol/RandomMessage.hpp"

namespace talvora::XDR {
namespace {

using Bytes = std::vector<std::uint8_t>;

template <class List>
auto& Pick(const List& list, std::mt19937& random) {
  return list[random() % std::size(list)];
}

Bytes ToBytes(const Writer& writer) { return {writer.Bytes().begin(), writer.Bytes().end()}; }

Bytes Valid(std::mt19937& random) {
  // Prefers events: few classes contain scripts, but those are the most error-prone.
  const MessageType& type =
      random() % 10 == 0 ? GameEventSystem::GameEvent().GetMessageType() : *Pick(AllMessageTypes(), random);
  Writer writer;
  writer.Write(type.ID);
  WriteRandomFields(type, random, writer);
  return ToBytes(writer);
}

void Damage(Bytes& bytes, std::mt19937& random) {
  static constexpr std::int32_t kCounts[] = {-1, 0, 1, 2, 3, 100, 0x10000, 0x7FFFFFFF, INT32_MIN};
  const std::size_t place = random() % bytes.size();
  switch (random() % 6) {
    case 0:
      bytes[place] ^= 1 << random() % 8;
      return;
    case 1:
      if (place + 4 <= bytes.size()) WriteNumber(&bytes[place], Pick(kCounts, random));
      return;
    case 2:
      bytes.resize(place + 1);
      return;
    case 3:
      bytes.insert(bytes.begin() + place, random() % 16, random());
      return;
    case 4:  // copies a part of the message to another position, which repeats keys and moves counts
    {
      const Bytes piece(bytes.begin() + place, bytes.end());
      bytes.insert(bytes.begin() + random() % bytes.size(), piece.begin(), piece.end());
      return;
    }
    default:  // decodes the bytes as another class
      WriteNumber(bytes.data(), Pick(AllMessageTypes(), random)->ID);
      return;
  }
}

[[noreturn]] void Report(const char* what, const IMessage& message, const Bytes& bytes) {
  std::printf("%s\n%s\n", what, ToText(message).c_str());
  for (const std::uint8_t byte : bytes) std::printf("%02X", byte);
  std::printf("\n");
  std::exit(1);
}

bool TryLoad(const Bytes& bytes) {
  Reader reader(bytes);
  std::unique_ptr<IMessage> message;
  try {
    const MessageType* type = FindMessageType(reader.Read<std::int32_t>());
    if (!type) return false;
    message = type->Create();
    message->LoadFields(reader);
  } catch (const XDRException&) {
    return false;
  }

  Writer writer;
  message->Save(writer);
  if (writer.Bytes().size() != message->GetLength()) Report("The length is wrong", *message, bytes);
  if (!(*message->Clone() == *message)) Report("Saved and loaded again it is another", *message, bytes);
  return true;
}

int Run(int seconds, unsigned seed) {
  std::mt19937 random(seed);
  std::uint64_t tried = 0;
  std::uint64_t loaded = 0;
  const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(seconds);
  while (std::chrono::steady_clock::now() < end) {
    const Bytes valid = Valid(random);
    for (int i = 0; i < 20; ++i, ++tried) {
      Bytes bytes = valid;
      for (int hits = random() % 4; hits >= 0; --hits) Damage(bytes, random);
      loaded += TryLoad(bytes);
    }
  }
  std::printf("%llu messages, %llu of them loaded; seed %u\n", static_cast<unsigned long long>(tried),
              static_cast<unsigned long long>(loaded), seed);
  return 0;
}

}  // namespace
}  // namespace talvora::XDR

int main(int count, char** arguments) {
  const int seconds = count > 1 ? std::atoi(arguments[1]) : 10;
  const unsigned seed = count > 2 ? std::strtoul(arguments[2], nullptr, 10) : std::random_device{}();
  return talvora::XDR::Run(seconds, seed);
}
