/*
 * Runs the game against a fake server that decrypts each request batch, notes the names of its
 * messages and sends back one response per request. The fixture sets the clock, starts the game,
 * loads sample tables and logs in with the session the server expects. Tests choose the result
 * code through the server pointer and read there what was asked.
 */
#pragma once

#include "client/protocol/Fields.hpp"
#include "client/protocol/Registry.hpp"
#include "client/protocol/messages/gameplay/PlayerData.hpp"
#include "client/protocol/transport/NetworkManager.hpp"
#include "client/state/GameData.hpp"
#include "client/state/player/PlayerState.hpp"
#include "tests/client/state/StateTest.hpp"

namespace talvora {

// Responds to each request with a result code and little else.
class CodeServer : public Http {
 public:
  // Client and server must use the same session and key, since the cipher below is built from
  // both. The fixture passes these constants to the network manager.
  static constexpr const char* Session = "00112233-4455-6677-8899-aabbccddeeff";
  static constexpr const char* Key = "ffeeddcc-bbaa-9988-7766-554433221100";

  // Names of the requests in the order of arrival, across all batches.
  std::vector<std::string> asked;
  std::int32_t code = 0;

  void start(std::shared_ptr<HttpExchange> exchange) override {
    const std::string& body = *exchange->request().body;
    const auto plain = cipher_.Decrypt({reinterpret_cast<const std::uint8_t*>(body.data()), body.size()});
    std::vector<MessagePtr> answers;
    for (const MessagePtr& request : ReadMessages(ReadRequestBatch(*plain).Messages).messages) {
      asked.emplace_back(request->GetName());
      answers.push_back(request->GetMessageType().Response->Create());
      // Writes the result code as text into the first field, so a response type must have its code
      // there.
      XDR::GetFields(*answers.back()).front().SetText(std::to_string(code));
      // Player and village answers get a level and one building, so they are not entirely empty.
      if (auto* player = XDR::As<UserDataResponse>(*answers.back())) player->Level = 1;
      if (auto* village = XDR::As<BuildingDataResponse>(*answers.back())) village->BuildingList.emplace_back();
    }
    const Bytes bytes = *cipher_.Encrypt(WriteResponseBatch(1, answers));
    exchange->finish({HttpState::Finished, 200, std::string(bytes.begin(), bytes.end()), ""});
  }

 private:
  AESEncrypter cipher_{*ParseGuid(Session), *ParseGuid(Key)};
};

// The game with a CodeServer instead of the real server.
class RequestTest : public TestGame {
 protected:
  // Virtual calls from this constructor body reach the configure below, which they would not from
  // a base constructor.
  RequestTest() {
    clock->time = WallClock::Time(std::chrono::seconds(1'700'000'000));
    begin();
    loadSampleTables();
    GameData::Instance().Init();
    Self().MemberId = 42;
    NetworkManager::Instance().Init("http://server", 42);
    NetworkManager::Instance().SetGeneralSessionInfo(CodeServer::Session, CodeServer::Key);
  }
  void configure(AppSettings& settings) override {
    settings.http = [this](MainQueue::Sender) {
      // The caller takes ownership, and the fixture keeps a plain pointer that is valid just as
      // long as that object lives.
      auto made = std::make_unique<CodeServer>();
      server = made.get();
      return made;
    };
  }

  CodeServer* server = nullptr;
};

}  // namespace talvora
