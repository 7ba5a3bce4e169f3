#pragma once

#include <cstdint>
#include <map>
#include <string>

namespace talvora {

namespace XDR {
class IMessage;
}

// The client and the server compare these checksums to find outdated data. Each is an MD5 digest in the form of a GUID.

// `record` is the message with a table's rows, or a map's layout (Master_Map).
std::string ComputeChecksum(const XDR::IMessage& record);

// Combines the checksums of all tables, or of all maps, in the order of their ids.
std::string ComputeVersionChecksum(const std::map<std::int32_t, std::string>& checksums);

}  // namespace talvora
