/*
 * Registers component types and describes the fields and operations that can be reached by name.
 * TypeTable::add() calls addType() and then fills the returned TypeData through TypeInfo, whose
 * calls end in addField(), addOperation() and inherit(). One map owns the TypeData objects and the
 * other looks them up by name. Entries are not removed, so pointers to a TypeData stay valid.
 */
#include "engine/scene/TypeTable.hpp"

#include <cxxabi.h>

#include <algorithm>
#include <cstdlib>
#include <map>
#include <stdexcept>
#include <typeindex>

namespace talvora {
namespace {

// Created on first use, because types register during static initialisation, when a global map in
// this file may not exist yet.
std::map<std::type_index, std::unique_ptr<TypeData>>& types() {
  static std::map<std::type_index, std::unique_ptr<TypeData>> all;
  return all;
}

// The keys are views of TypeData::name, so a registered type's name must not change.
std::map<std::string_view, const TypeData*>& typesByName() {
  static std::map<std::string_view, const TypeData*> all;
  return all;
}

// Returns the class's name without namespaces and enclosing classes.
std::string unqualifiedName(const std::type_info& id) {
  int status = 0;
  char* demangled = abi::__cxa_demangle(id.name(), nullptr, nullptr, &status);
  std::string name = status == 0 ? demangled : id.name();
  std::free(demangled);
  // Cutting at '<' keeps the search out of template arguments: "a::Box<b::C>" gives "Box<b::C>",
  // not "C>".
  const std::size_t colon = name.substr(0, name.find('<')).rfind("::");
  return colon == std::string::npos ? name : name.substr(colon + 2);
}

// Searches from the back, so a field listed after inherits() hides the inherited one of the same
// name.
template <class List>
auto findByName(const List& list, std::string_view name) {
  const auto found = std::find_if(list.rbegin(), list.rend(), [&](const auto& entry) { return entry.name == name; });
  return found == list.rend() ? nullptr : &*found;
}

bool hasNullReference(const Value& value) {
  if (const auto* list = std::get_if<Value::List>(&value.data)) return std::ranges::any_of(*list, hasNullReference);
  if (const auto* object = std::get_if<Ref<Object>>(&value.data)) return !*object;
  const auto* component = std::get_if<Ref<Component>>(&value.data);
  return component && !*component;
}

}  // namespace

// A field that can't be read counts as bound, and so does an empty list.
bool FieldData::isBound(const Component& component) const {
  return !isAccessible() || !hasNullReference(get(component));
}

const FieldData* TypeData::field(std::string_view fieldName) const { return findByName(fields, fieldName); }
const OperationData* TypeData::operation(std::string_view operationName) const {
  return findByName(operations, operationName);
}

// The reference is valid only until the next field is added, because the vector may move its
// elements.
FieldData& TypeData::addField(std::string_view fieldName, const std::type_info& type, bool required) {
  FieldData& field = fields.emplace_back();
  field.name = fieldName;
  field.type = &type;
  field.required = required;
  return field;
}

OperationData& TypeData::addOperation(std::string_view operationName) {
  OperationData& operation = operations.emplace_back();
  operation.name = operationName;
  return operation;
}

void TypeData::inherit(const TypeData& base) {
  fields.insert(fields.end(), base.fields.begin(), base.fields.end());
  operations.insert(operations.end(), base.operations.begin(), base.operations.end());
}

TypeData& TypeTable::addType(const std::type_info& id) {
  if (const auto known = types().find(id); known != types().end()) return *known->second;
  auto data = std::make_unique<TypeData>();
  data->id = &id;
  data->name = unqualifiedName(id);
  // Templates use these names, so they must be unique.
  if (find(data->name)) throw std::logic_error("two types are called " + data->name);
  typesByName()[data->name] = data.get();
  return *(types()[id] = std::move(data));
}

const TypeData* TypeTable::find(std::string_view name) {
  const auto found = typesByName().find(name);
  return found == typesByName().end() ? nullptr : found->second;
}

std::vector<const TypeData*> TypeTable::all() {
  std::vector<const TypeData*> list;
  for (const auto& [name, data] : typesByName()) list.push_back(data);
  return list;
}

}  // namespace talvora
