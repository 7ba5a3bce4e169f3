/*
 * Collects the message types of five groups into one registry and answers lookups by identifier or
 * class name. The registry is built at the first lookup and stays unchanged afterwards, so the
 * span of all types remains valid while the program runs. If building it throws, the next lookup
 * tries again.
 */
#include "client/protocol/Registry.hpp"

#include <algorithm>
#include <stdexcept>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

namespace talvora::XDR {

// These functions are defined in the subfolders of messages/.
MessageTypes RecordMessages();
MessageTypes MasterDataMessages();
MessageTypes GameplayMessages();
MessageTypes CommunityMessages();
MessageTypes EventMessages();

namespace {

struct Registry {
  std::vector<const MessageType*> all;
  std::unordered_map<std::int32_t, const MessageType*> byIdentifier;
  std::unordered_map<std::string_view, const MessageType*> byClassName;

  Registry() {
    for (const MessageTypes& types :
         {RecordMessages(), MasterDataMessages(), GameplayMessages(), CommunityMessages(), EventMessages()}) {
      all.insert(all.end(), types.begin(), types.end());
    }
    std::ranges::sort(all, {}, &MessageType::ID);
    for (const MessageType* type : all) {
      // On a clash, emplace keeps the earlier type and returns it, so the error can name both
      // classes.
      const auto [known, isNew] = byIdentifier.emplace(type->ID, type);
      if (!isNew)
        throw std::logic_error(std::string(type->ClassName) + " and " + std::string(known->second->ClassName) +
                               " have the same identifier " + std::to_string(type->ID));
      // A repeated class name is no error: the type with the lower identifier stays, because the
      // types are already sorted. The keys are views, so the text of ClassName must outlive the
      // map.
      byClassName.emplace(type->ClassName, type);
    }
  }
};

const Registry& GetRegistry() {
  static const Registry registry;
  return registry;
}

template <class Key>
const MessageType* Find(const std::unordered_map<Key, const MessageType*>& types, Key key) {
  const auto found = types.find(key);
  return found == types.end() ? nullptr : found->second;
}

}  // namespace

const MessageType* FindMessageType(std::int32_t identifier) { return Find(GetRegistry().byIdentifier, identifier); }

const MessageType* FindMessageType(std::string_view className) { return Find(GetRegistry().byClassName, className); }

MessageTypes AllMessageTypes() { return GetRegistry().all; }

}  // namespace talvora::XDR
