#pragma once

#include <string>
#include <tuple>
#include <vector>

#include "client/protocol/Message.hpp"
#include "client/protocol/Serializer.hpp"
#include "client/protocol/transport/Batch.hpp"
#include "peers/server/States.hpp"

namespace talvora {

// A state that is stored as a list of its fields:
//
//   struct Mailbox final : StoredFields<Mailbox> {
//     static constexpr const char* Name = "mailbox";
//     auto Fields() { return std::tie(LastId, Mails); }
//   };
//
// A field can be a number, a string, a record of the protocol, a pair, a struct with its own Fields(), or a container
// of these. Add new fields at the end, because existing stores don't have them.
template <class Derived>
class StoredFields : public StoredState {
 public:
  Bytes Save() const override {
    XDR::Writer writer;
    Write(writer, static_cast<const Derived&>(*this));
    return CopyBytes(writer);
  }
  void Load(std::span<const std::uint8_t> bytes) override {
    XDR::Reader reader(bytes);
    const auto read = [&reader](auto&& field) {
      if (!reader.AtEnd()) Read(reader, field);
    };
    std::apply([&](auto&&... fields) { (read(fields), ...); }, static_cast<Derived&>(*this).Fields());
  }

 protected:
  // Wraps a container that is the last field. It is stored without a count, because its elements end where the data
  // ends.
  template <class Container>
  struct Rest {
    Container& All;
  };

 private:
  template <class Value>
  static void Write(XDR::Writer& writer, const Value& value) {
    if constexpr (XDR::Number<Value>) {
      writer.Write(value);
    } else if constexpr (std::is_same_v<Value, std::string>) {
      writer.WriteString(value);
    } else if constexpr (std::is_base_of_v<XDR::IMessage, Value>) {
      value.SaveFields(writer);
    } else if constexpr (requires { value.All; }) {
      for (const auto& element : value.All) Write(writer, element);
    } else if constexpr (requires { value.size(); }) {
      writer.Write(static_cast<std::int32_t>(value.size()));
      for (const auto& element : value) Write(writer, element);
    } else if constexpr (requires { value.first; }) {
      Write(writer, value.first);
      Write(writer, value.second);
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
    } else if constexpr (requires { value.All; }) {
      while (!reader.AtEnd()) ReadElement(reader, value.All);
    } else if constexpr (requires { value.size(); }) {
      value.clear();
      for (std::size_t left = reader.ReadCount(1); left > 0; --left) ReadElement(reader, value);
    } else if constexpr (requires { value.first; }) {
      Read(reader, value.first);
      Read(reader, value.second);
    } else {
      std::apply([&](auto&... fields) { (Read(reader, fields), ...); }, value.Fields());
    }
  }

  template <class Container>
  static void ReadElement(XDR::Reader& reader, Container& container) {
    if constexpr (requires { typename Container::key_type; }) {
      typename Container::key_type key{};
      Read(reader, key);
      if constexpr (requires { typename Container::mapped_type; })
        Read(reader, container[key]);
      else
        container.insert(key);
    } else {
      Read(reader, container.emplace_back());
    }
  }
};

}  // namespace talvora
