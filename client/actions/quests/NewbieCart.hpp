// The cart for all missions of the first days.
#pragma once

#include "client/actions/Verdict.hpp"

namespace talvora::Actions {

Verdict CanReceiveNewbieCart();
Reply<std::int16_t> ReceiveNewbieCart();  // the cart's id

}  // namespace talvora::Actions
