#pragma once

#include <string_view>

namespace talvora {

class Object;

// Logs at debug level why a tap, an action or a request of the player was refused:
//   refused: tap on UIMapSelect/ButtonGem: its screen is busy, at 640,360, after 12.40 s
//   refused: StartTrip: WrongState, after 13.10 s
namespace Refusal {

void log(std::string_view action, std::string_view reason);
void log(const Object& touched, std::string_view reason);

}  // namespace Refusal

}  // namespace talvora
