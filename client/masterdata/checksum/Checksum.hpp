#pragma once

#include <cstdint>
#include <map>
#include <string>

namespace talvora {

namespace XDR {
class IMessage;
}

// Checksums by which client and server tell whether they have the same data: a MD5 digest written like a GUID.

// Of a table's list record or of a map's layout (Master_Map).
std::string ComputeChecksum(const XDR::IMessage& record);

// Of all tables or all layouts: their checksums by list identifier or map index.
std::string ComputeVersionChecksum(const std::map<std::int32_t, std::string>& checksums);

}  // namespace talvora
