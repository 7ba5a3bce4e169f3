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

// One of the tables that the game server publishes. Server and client work from the same list of them.
struct MasterTable {
  std::string_view Name;  // "item"
  const XDR::MessageType* Request;
  const XDR::MessageType* Response;
  const XDR::MessageType* List;  // the record with all rows, whose identifier stands for the table in checksums

  std::unique_ptr<XDR::IMessage> (*MakeRequest)();
  std::unique_ptr<XDR::IMessage> (*MakeResponse)(const XDR::IMessage& list);
  XDR::IMessage& (*ListOf)(XDR::IMessage& response);

  // Puts the rows into the game's tables; some are moved out of the list. Throws MasterDataError with the table's name.
  void Load(MasterData& data, XDR::IMessage& list) const;
  void (*LoadRows)(MasterData& data, XDR::IMessage& list);
};

// In the order in which they are loaded.
std::span<const MasterTable> MasterTables();

// Null for none.
const MasterTable* FindMasterTable(std::string_view name);
const MasterTable* FindMasterTableByRequest(std::int32_t requestIdentifier);

}  // namespace talvora
