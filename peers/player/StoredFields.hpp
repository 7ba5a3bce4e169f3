#pragma once

#include <string>
#include <tuple>
#include <vector>

#include "client/protocol/Message.hpp"
#include "client/protocol/Serializer.hpp"
#include "client/protocol/transport/Batch.hpp"
#include "peers/server/States.hpp"

namespace talvora {

// A state that is its list of fields:
//
//   struct Mailbox final : StoredFields<Mailbox> {
//     static constexpr const char* Name = "mailbox";
//     auto Fields() { return std::tie(LastId, Mails); }
//   };
//
// A field is a number, a text, a record of the protocol, a struct with Fields() of its own, or a vector of any of them.
template <class Derived>
class StoredFields : public StoredState {
 public:
  Bytes Save() const override {
    XDR::Writer writer;
    Write(writer, static_cast<const Derived&>(*this));
    return BytesOf(writer);
  }
  void Load(std::span<const std::uint8_t> bytes) override {
    XDR::Reader reader(bytes);
    Read(reader, static_cast<Derived&>(*this));
  }

 private:
  template <class Value>
  static void Write(XDR::Writer& writer, const Value& value) {
    if constexpr (XDR::Number<Value>) {
      writer.Write(value);
    } else if constexpr (std::is_same_v<Value, std::string>) {
      writer.WriteString(value);
    } else if constexpr (std::is_base_of_v<XDR::IMessage, Value>) {
      value.SaveFields(writer);
    } else if constexpr (requires { value.size(); }) {
      writer.Write(static_cast<std::int32_t>(value.size()));
      for (const auto& element : value) Write(writer, element);
    } else {
      std::apply([&](const auto&... fields) { (Write(writer, fields), ...); }, const_cast<Value&>(value).Fields());
    }
  }

  template <class Value>
  static void Read(XDR::Reader& reader, Value& value) {
    if constexpr (XDR::Number<Value>) {
      value = reader.Read<Value>();
    } else if constexpr (std::is_same_v<Value, std::string>) {
      value = reader.ReadString();
    } else if constexpr (std::is_base_of_v<XDR::IMessage, Value>) {
      value.LoadFields(reader);
    } else if constexpr (requires { value.size(); }) {
      value.resize(reader.ReadCount(1));
      for (auto& element : value) Read(reader, element);
    } else {
      std::apply([&](auto&... fields) { (Read(reader, fields), ...); }, value.Fields());
    }
  }
};

}  // namespace talvora
