/*
 * Sends events by name, with or without a map of parameters, on behalf of an identity session. Log
 * returns nothing, so a caller has no result to check.
 */
#pragma once

#include "client/sdk/cloud/identity/IdentitySessionBase.hpp"

namespace talvora::Zumbra {

// Logs named events for the cloud's statistics.
class Analytics : public Proxy<"Analytics"> {
 public:
  using Proxy::Proxy;
  explicit Analytics(const IdentitySessionBase& identity)
      : Proxy(New<Rethrows("new_Analytics")>(), identity.SharedPtr()) {}

  // Parameter values are text, so format numbers before adding them.
  void Log(const Text& eventname, const TextMap& parameters) {
    Call<Rethrows("Analytics_Log_0")>(eventname, parameters);
  }
  void Log(const Text& eventname) { Call<Rethrows("Analytics_Log_1")>(eventname); }
};

}  // namespace talvora::Zumbra
