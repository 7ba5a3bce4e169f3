#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string_view>

namespace talvora {

class MasterData;
namespace XDR {
class IMessage;
struct MessageType;
}  // namespace XDR

// Describes a table that the game server publishes. Server and client share this list.
struct MasterTable {
  std::string_view Name;  // such as "item"
  const XDR::MessageType* Request;
  const XDR::MessageType* Response;
  const XDR::MessageType* List;  // the message with all rows; its ID identifies the table in checksums

  std::unique_ptr<XDR::IMessage> (*MakeRequest)();
  std::unique_ptr<XDR::IMessage> (*MakeResponse)(const XDR::IMessage& list);
  XDR::IMessage& (*ListOf)(XDR::IMessage& response);

  // Loads the rows into `data`. Don't use `list` afterwards, because rows are moved out of it. Throws MasterDataError
  // with the table's name.
  void Load(MasterData& data, XDR::IMessage& list) const;
  void (*LoadRows)(MasterData& data, XDR::IMessage& list);
};

// Returns all tables, in the order in which they must be loaded.
std::span<const MasterTable> MasterTables();

// Null if not found.
const MasterTable* FindMasterTable(std::string_view name);
const MasterTable* FindMasterTableByRequest(std::int32_t requestIdentifier);

}  // namespace talvora
