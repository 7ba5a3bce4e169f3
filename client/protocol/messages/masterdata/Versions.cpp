/*
 * Lists the message structs of Versions.hpp for registration.
 */
#include "client/protocol/messages/masterdata/Versions.hpp"

#include "client/protocol/MessageCodec.hpp"

namespace talvora::XDR {

MessageTypes MasterVersions() {
  // Responses and requests are separate entries, so a new exchange needs both of its types in this
  // list.
  return Register<QueryAssetBundleVersionsResponse, QueryAssetBundleVersionsRequest, QueryMapDataVersionsResponse,
                  QueryMapDataVersionsRequest, QueryMasterDataVersionsResponse, QueryMasterDataVersionsRequest,
                  ValidateMapDataChecksumResponse, ValidateMapDataChecksumRequest, ValidateMasterDataChecksumResponse,
                  ValidateMasterDataChecksumRequest>();
}

}  // namespace talvora::XDR
