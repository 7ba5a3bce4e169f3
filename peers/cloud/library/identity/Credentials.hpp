#pragma once

#include "peers/cloud/library/core/Service.hpp"

namespace localcloud {

enum Provider { Facebook, GameCenter, Dummy, MorvaleAccount, Google };

// No real network checks credentials: any text of the form "id:secret" is valid. For the network Dummy, the id is
// enough.
struct Credentials {
  Int provider = Dummy;
  std::string text;

  bool IsWellFormed() const { return provider >= Facebook && provider <= Google && !text.empty(); }
  Link AsLink() const;
};

// Returns the account that is linked to this id at the network, or an empty text.
std::string LinkedAccount(Int provider, const std::string& id);

}  // namespace localcloud
