#pragma once

#include <memory>
#include <string>

struct UCollator;

namespace talvora {

// Sorts names by the rules of the player's language, for example "anna", "Émile", "Zoe".
class NameOrder {
 public:
  NameOrder();
  bool operator()(const std::string& left, const std::string& right) const;

 private:
  std::shared_ptr<UCollator> rules_;
};

}  // namespace talvora
