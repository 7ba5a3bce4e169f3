#include "client/protocol/ScriptValues.hpp"

#include <memory>
#include <type_traits>

#include "client/protocol/Serializer.hpp"

namespace talvora::GameEventSystem {
namespace {

void SaveValue(XDR::Writer&, std::monostate) {}
void SaveValue(XDR::Writer& writer, const std::string& text) { writer.WriteString(text); }
template <XDR::Number T>
void SaveValue(XDR::Writer& writer, T number) {
  writer.Write(number);
}
template <class T>
void SaveValue(XDR::Writer& writer, const std::vector<T>& values) {
  writer.Write(static_cast<std::int32_t>(values.size()));
  for (const T& value : values) SaveValue(writer, value);
}

void LoadValue(XDR::Reader&, std::monostate&) {}
void LoadValue(XDR::Reader& reader, std::string& text) { text = reader.ReadString(); }
template <XDR::Number T>
void LoadValue(XDR::Reader& reader, T& number) {
  number = reader.Read<T>();
}
template <class T>
void LoadValue(XDR::Reader& reader, std::vector<T>& values) {
  constexpr std::size_t smallest = std::is_same_v<T, std::string> ? sizeof(std::int32_t) : sizeof(T);
  values.clear();
  for (std::size_t left = reader.ReadCount(smallest); left > 0; --left) {
    T value{};
    LoadValue(reader, value);
    values.push_back(std::move(value));
  }
}

template <std::size_t Index = 0>
ScriptValue EmptyValue(std::size_t index) {
  if constexpr (Index < std::variant_size_v<ScriptValue>)
    return index == Index ? ScriptValue(std::in_place_index<Index>) : EmptyValue<Index + 1>(index);
  else
    return {};
}

}  // namespace

void Constant::Save(XDR::Writer& writer) const {
  std::visit([&](const auto& value) { SaveValue(writer, value); }, value_);
}

void Constant::Load(XDR::Reader& reader) {
  std::visit([&](auto& value) { LoadValue(reader, value); }, value_);
}

NodePointer MakeConstant(std::int32_t classType) {
  const auto index = static_cast<std::size_t>(classType);
  return index < std::variant_size_v<ScriptValue> ? std::make_shared<Constant>(EmptyValue(index)) : nullptr;
}

ScriptValue ReadVariable(const VariableMap& variables, const std::string& key) {
  const Variable* variable = variables.Find(key);
  const auto* node = variable ? dynamic_cast<const IEvaluable*>(variable->Value.get()) : nullptr;
  return node ? node->Evaluate() : ScriptValue{};
}

void WriteVariable(VariableMap& variables, const std::string& key, ScriptValue value) {
  variables[key] = {key, std::make_shared<Constant>(std::move(value))};
}

}  // namespace talvora::GameEventSystem
