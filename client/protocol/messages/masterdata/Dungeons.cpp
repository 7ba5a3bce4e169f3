/*
 * Registers the message types for dungeons, NPCs and NPC friends.
 */
#include "client/protocol/messages/masterdata/Dungeons.hpp"

#include "client/protocol/MessageCodec.hpp"

namespace talvora::XDR {

// The twelve types are registered together, and a new one has to join this list.
MessageTypes MasterDungeons() {
  return Register<Master_Dungeon, Master_Dungeons, DungeonMasterDataResponse, DungeonMasterDataRequest, Master_NPC,
                  Master_NPCFriend, Master_NPCFriends, Master_NPCs, MasterNPCFriendResponse, MasterNPCFriendRequest,
                  NPCMasterDataResponse, NPCMasterDataRequest>();
}

}  // namespace talvora::XDR
