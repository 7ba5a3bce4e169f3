#pragma once

#include <string_view>

namespace talvora {

class Object;

// Whatever the player tries and doesn't get leaves a line in the log, at debug level, that tells why:
//   refused: tap on UIMapSelect/ButtonGem: its screen is busy, at 640,360, after 12.40 s
//   refused: StartTrip: WrongState, after 13.10 s
namespace Refusal {

void note(std::string_view deed, std::string_view reason);
void note(const Object& touched, std::string_view reason);

}  // namespace Refusal

}  // namespace talvora
