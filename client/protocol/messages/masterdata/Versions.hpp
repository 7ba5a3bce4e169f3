/*
 * Lets a client compare its stored data with the current versions. Three queries take no input and
 * return a checksum together with a map of versions, for asset bundles, maps and master data. Two
 * validations work the other way: the request sends a map of checksums, and the reply carries a
 * result and the ids found invalid.
 */
#pragma once

#include "client/protocol/Map.hpp"
#include "client/protocol/Message.hpp"

namespace talvora {

struct QueryAssetBundleVersionsResponse final : XDR::Message<QueryAssetBundleVersionsResponse, 106196634> {
  std::string AssetBundleVersionsChecksum;
  XDR::Map<std::string, std::string> AssetBundleVersions;
  XDR_FIELDS(AssetBundleVersionsChecksum, AssetBundleVersions)
};

struct QueryAssetBundleVersionsRequest final : XDR::Message<QueryAssetBundleVersionsRequest, 207886650> {
  using Response = QueryAssetBundleVersionsResponse;
  // The empty list is deliberate: the request has no members, and its type alone says what is
  // asked.
  XDR_FIELDS()
};

struct QueryMapDataVersionsResponse final : XDR::Message<QueryMapDataVersionsResponse, 136137626> {
  std::string MapDataVersionsChecksum;
  // Keyed by an integer, while the other two version maps here are keyed by strings.
  XDR::Map<std::int32_t, std::string> MapDataVersions;
  XDR_FIELDS(MapDataVersionsChecksum, MapDataVersions)
};

struct QueryMapDataVersionsRequest final : XDR::Message<QueryMapDataVersionsRequest, 72175930> {
  using Response = QueryMapDataVersionsResponse;
  XDR_FIELDS()
};

struct QueryMasterDataVersionsResponse final : XDR::Message<QueryMasterDataVersionsResponse, 221905418> {
  std::string MasterDataVersionsChecksum;
  XDR::Map<std::string, std::string> MasterDataVersions;
  XDR_FIELDS(MasterDataVersionsChecksum, MasterDataVersions)
};

struct QueryMasterDataVersionsRequest final : XDR::Message<QueryMasterDataVersionsRequest, 232588954> {
  using Response = QueryMasterDataVersionsResponse;
  XDR_FIELDS()
};

struct ValidateMapDataChecksumResponse final : XDR::Message<ValidateMapDataChecksumResponse, 81651946> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  // Has the same type as the keys of the request's Checksums, so an id from here can be matched
  // with the entry that was sent.
  std::vector<std::int32_t> InvalidMaps;
  XDR_FIELDS(ResultCode, ErrorMessage, InvalidMaps)
};

struct ValidateMapDataChecksumRequest final : XDR::Message<ValidateMapDataChecksumRequest, 201682922> {
  using Response = ValidateMapDataChecksumResponse;
  XDR::Map<std::int32_t, std::string> Checksums;
  XDR_FIELDS(Checksums)
};

struct ValidateMasterDataChecksumResponse final : XDR::Message<ValidateMasterDataChecksumResponse, 168268666> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::vector<std::int32_t> InvalidResources;
  XDR_FIELDS(ResultCode, ErrorMessage, InvalidResources)
};

struct ValidateMasterDataChecksumRequest final : XDR::Message<ValidateMasterDataChecksumRequest, 111870906> {
  using Response = ValidateMasterDataChecksumResponse;
  // Keys are integers here but strings in MasterDataVersions, so a key from that map cannot be
  // used directly.
  XDR::Map<std::int32_t, std::string> Checksums;
  XDR_FIELDS(Checksums)
};

}  // namespace talvora
