#include "client/protocol/messages/masterdata/Maps.hpp"

#include "client/protocol/MessageCodec.hpp"

namespace talvora::XDR {

MessageTypes MasterMaps() {
  return Register<Master_MapObjectPrefab, Master_LightMapInfo, Master_MapObject, Master_Map, MapMasterDataResponse,
                  MapMasterDataRequest, Master_MapResourceObject, Master_MapResourceObjects, ResourceMasterDataResponse,
                  ResourceMasterDataRequest>();
}

}  // namespace talvora::XDR
