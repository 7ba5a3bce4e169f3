#pragma once

#include "peers/cloud/library/core/Service.hpp"

namespace localcloud {

enum Provider { Facebook, GameCenter, Dummy, MorvaleAccount, Google };

// A player's login at a network. Any string of the form "id:secret" is valid, because no real network checks it. The
// network Dummy only needs the id.
struct Credentials {
  Int provider = Dummy;
  std::string text;

  bool IsWellFormed() const { return provider >= Facebook && provider <= Google && !text.empty(); }
  Link AsLink() const;
};

// Returns the account that is linked to this id at the network, or an empty string.
std::string FindLinkedAccount(Int provider, const std::string& id);

}  // namespace localcloud
