#pragma once

#include "client/foundation/Singleton.hpp"

namespace talvora {

// What happens to the player's account, whoever asked for it.
struct KIVOEventListener : Singleton<KIVOEventListener> {
  Signal<> BeforeLogin, AfterLogin;
  Signal<> BeforeLogout, AfterLogout;
  Signal<> BeforeResetAccount, AfterResetAccount;
  Signal<> BeforeMappingToAccount, AfterMappingToAccount;
};

}  // namespace talvora
