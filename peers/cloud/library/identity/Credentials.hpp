#pragma once

#include "peers/cloud/library/core/Service.hpp"

namespace localcloud {

enum Provider { Facebook, GameCenter, Dummy, MorvaleAccount, Google };

// No network can be asked here, so its word has the form "id:secret". On the dummy network the id is enough.
struct Credentials {
  Int provider = Dummy;
  std::string text;

  bool IsWellFormed() const { return provider >= Facebook && provider <= Google && !text.empty(); }
  Link AsLink() const;
};

// The account that this id of that network is linked to; empty if there is none.
std::string LinkedAccount(Int provider, const std::string& id);

}  // namespace localcloud
