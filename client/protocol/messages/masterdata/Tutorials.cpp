/*
 * Lists the message structs of Tutorials.hpp for registration.
 */
#include "client/protocol/messages/masterdata/Tutorials.hpp"

#include "client/protocol/MessageCodec.hpp"

namespace talvora::XDR {

MessageTypes MasterTutorials() {
  // The types are template arguments, so a new struct in the header joins the result once it is
  // named here.
  return Register<Master_Tutorial, Master_Tutorials, Master_UIControl, Master_UIControls, Master_UnlockData,
                  Master_UnlockDatas, Master_WorldMap, Master_WorldMaps, MasterTutorialResponse, MasterTutorialRequest,
                  MasterUIControlResponse, MasterUIControlRequest, UnlockDataMasterDataResponse,
                  UnlockDataMasterDataRequest, WorldMapMasterDataResponse, WorldMapMasterDataRequest>();
}

}  // namespace talvora::XDR
