#pragma once

#include <random>

#include "client/protocol/Registry.hpp"
#include "client/protocol/Serializer.hpp"

namespace talvora::XDR {

/// Writes random fields of that class the way the wire format has them, without using the class's own codec.
void WriteRandomFields(const MessageType& type, std::mt19937& random, Writer& writer);

}  // namespace talvora::XDR
