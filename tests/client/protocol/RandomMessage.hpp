#pragma once

#include <random>

#include "client/protocol/Registry.hpp"
#include "client/protocol/Serializer.hpp"

namespace talvora::XDR {

/// Writes random fields of that class the way the wire format has them, without using the class's own codec.
void WriteRandomFields(const MessageType& type, std::mt19937& random, Writer& writer);

/// A tree of a script or a value, of any of their kinds of nodes.
void WriteRandomNode(bool isBehavior, std::mt19937& random, Writer& writer, int depth = 0);

}  // namespace talvora::XDR
