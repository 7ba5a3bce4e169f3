/*
 * Maps behaviour names to functions that make them; STATE_BEHAVIOUR fills the table during static
 * initialisation, a repeated name keeps the later function, and an unknown name gives null.
 */
#include "engine/anim/StateBehaviour.hpp"

#include <map>

namespace talvora {
namespace {

std::map<std::string, StateBehaviour::Make, std::less<>>& types() {
  // Built on first use, because registrations may run before this file's own statics exist.
  static std::map<std::string, StateBehaviour::Make, std::less<>> all;
  return all;
}

}  // namespace

StateBehaviour::Make StateBehaviour::find(std::string_view name) {
  const auto found = types().find(name);
  return found == types().end() ? nullptr : found->second;
}

void StateBehaviour::addType(std::string name, Make make) { types().insert_or_assign(std::move(name), make); }

}  // namespace talvora
