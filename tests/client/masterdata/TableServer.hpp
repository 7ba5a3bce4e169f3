/*
 * Answers a client's encrypted request batches inside the test process, with tables, map layouts,
 * versions and checksums taken from the sample world. A started exchange waits in a list until
 * answerAll takes it out, decrypts its batch, builds a response for each request and finishes the
 * exchange. Along the way it records the request names and the client's checksums for the test,
 * which can also mark copies as outdated, lose a request or alter a response.
 */
#pragma once

#include <algorithm>
#include <functional>
#include <map>
#include <set>
#include <string>
#include <vector>

#include "client/masterdata/MasterTable.hpp"
#include "client/masterdata/checksum/Checksum.hpp"
#include "client/protocol/Registry.hpp"
#include "client/protocol/messages/masterdata/Maps.hpp"
#include "client/protocol/messages/masterdata/Versions.hpp"
#include "client/protocol/transport/Batch.hpp"
#include "engine/platform/Http.hpp"
#include "pipeline/world/SampleWorld.hpp"

namespace talvora {

// A game server in the same process that publishes the sample tables. It responds when the test calls answerAll.
class TableServer : public Http {
 public:
  // The client under test has to be given this session and key, because cipher_ is built from them
  // and must decrypt what the client sends.
  static constexpr const char* Session = "00112233-4455-6677-8899-aabbccddeeff";
  static constexpr const char* Key = "ffeeddcc-bbaa-9988-7766-554433221100";

  // Computes the checksums once, so that several servers can share them. It refers to the world,
  // and the servers refer to it, so the world must live longest and the servers shortest.
  struct Content {
    explicit Content(const SampleWorld& world) : world(world) {
      for (const std::string& name : world.tableNames()) {
        // Keyed by the ID of the table's List type, which is also how refused looks up the
        // checksums that a client sends.
        checksums[FindMasterTable(name)->List->ID] = ComputeChecksum(*world.table(name));
      }
      for (const int id : world.layoutIds()) layoutChecksums[id] = ComputeChecksum(*world.layout(id));
    }
    const SampleWorld& world;
    std::map<std::int32_t, std::string> checksums, layoutChecksums;
  };

  explicit TableServer(const Content& content) : content_(content) {}

  std::vector<std::string> asked;  // class names of the requests, in order
  VersionChecksums versions;       // from the last request
  std::set<std::int32_t> stale;    // tables and maps whose cached copies are outdated
  // Returns true for requests that never get a response.
  std::function<bool(const XDR::IMessage&)> loses = [](const XDR::IMessage&) { return false; };
  // Changes a response before it is sent.
  std::function<void(XDR::IMessage&)> alters = [](XDR::IMessage&) {};

  std::size_t count(std::string_view request) const { return std::ranges::count(asked, request); }
  // Counts the requests that fetch a table or a layout, but not those for versions or checksums.
  std::size_t downloads() const {
    return std::ranges::count_if(asked, [](const std::string& name) {
      return name == "MapMasterDataRequest" || FindMasterTableByRequest(XDR::FindMessageType(name)->ID);
    });
  }
  std::size_t waiting() const { return waiting_.size(); }

  // Responds to all requests that have arrived.
  void answerAll(bool latestFirst = false) {
    // Empties the list first. A request that arrives while the loop runs goes into the new list
    // and waits for the next call, instead of changing the vector under the loop.
    auto exchanges = std::exchange(waiting_, {});
    if (latestFirst) std::ranges::reverse(exchanges);
    for (const auto& exchange : exchanges) answer(*exchange);
  }

 protected:
  void start(std::shared_ptr<HttpExchange> exchange) override { waiting_.push_back(std::move(exchange)); }

 private:
  void answer(HttpExchange& exchange) {
    const std::string& body = *exchange.request().body;
    const auto plain = cipher_.Decrypt({reinterpret_cast<const std::uint8_t*>(body.data()), body.size()});
    const RequestBatch batch = ReadRequestBatch(*plain);
    // Replaced by each batch, even if one of its requests is then lost.
    versions = batch.Checksums;
    std::vector<MessagePtr> answers;
    for (const MessagePtr& request : ReadMessages(batch.Messages).messages) {
      asked.emplace_back(request->GetName());
      // Losing one request fails the whole exchange. Its name is still recorded, but the requests
      // after it in the batch are not.
      if (loses(*request)) return exchange.finish({HttpState::Failed, 0, "", "lost"});
      alters(*answers.emplace_back(answerTo(*request)));
    }
    // The transaction ID is 1 in each response.
    const Bytes bytes = *cipher_.Encrypt(WriteResponseBatch(1, answers));
    exchange.finish({HttpState::Finished, 200, std::string(bytes.begin(), bytes.end()), ""});
  }

  MessagePtr answerTo(const XDR::IMessage& request) const {
    if (const MasterTable* table = FindMasterTableByRequest(request.GetID())) {
      return table->MakeResponse(*content_.world.table(table->Name));
    }
    if (const auto* layout = XDR::As<MapMasterDataRequest>(request)) {
      auto answer = std::make_unique<MapMasterDataResponse>();
      answer->MapIndex = layout->MapIndex;
      answer->Data = *content_.world.layout(layout->MapIndex);
      return answer;
    }
    if (const auto* validation = XDR::As<ValidateMasterDataChecksumRequest>(request)) {
      auto answer = std::make_unique<ValidateMasterDataChecksumResponse>();
      answer->InvalidResources = refused(validation->Checksums, content_.checksums);
      return answer;
    }
    if (const auto* validation = XDR::As<ValidateMapDataChecksumRequest>(request)) {
      auto answer = std::make_unique<ValidateMapDataChecksumResponse>();
      answer->InvalidMaps = refused(validation->Checksums, content_.layoutChecksums);
      return answer;
    }
    if (XDR::As<QueryMasterDataVersionsRequest>(request)) {
      auto answer = std::make_unique<QueryMasterDataVersionsResponse>();
      for (const std::string& name : content_.world.tableNames()) answer->MasterDataVersions[name] = "1";
      answer->MasterDataVersions["guildwar"] = "1";  // unknown to the client
      return answer;
    }
    // A request that matched nothing above gets the map versions.
    auto answer = std::make_unique<QueryMapDataVersionsResponse>();
    for (const auto& [id, checksum] : content_.layoutChecksums) answer->MapDataVersions[id] = "1";
    answer->MapDataVersions[12345] = "1";
    return answer;
  }

  // Returns the IDs whose checksum differs from the server's or that the test marked as stale. The
  // server needs a checksum for each ID that the client sends, because at throws for an unknown
  // one.
  std::vector<std::int32_t> refused(const XDR::Map<std::int32_t, std::string>& theirs,
                                    const std::map<std::int32_t, std::string>& ours) const {
    std::vector<std::int32_t> ids;
    for (const auto& [id, checksum] : theirs) {
      if (stale.contains(id) || ours.at(id) != checksum) ids.push_back(id);
    }
    return ids;
  }

  const Content& content_;
  AESEncrypter cipher_{*ParseGuid(Session), *ParseGuid(Key)};
  std::vector<std::shared_ptr<HttpExchange>> waiting_;
};

}  // namespace talvora
