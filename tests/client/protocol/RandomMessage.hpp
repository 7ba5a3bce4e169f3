#pragma once

#include <random>

#include "client/protocol/Registry.hpp"
#include "client/protocol/Serializer.hpp"

namespace talvora::XDR {

// Writes random values for the fields of a message, without using the message's own encoding.
void WriteRandomFields(const MessageType& type, std::mt19937& random, Writer& writer);

// Writes a random tree of script nodes.
void WriteRandomNode(bool isBehavior, std::mt19937& random, Writer& writer, int depth = 0);

}  // namespace talvora::XDR
