// Measures batches per second over loopback, with the client's transport and with OpenSSL and libcurl directly. Both
// send the same bytes to the same server, so the difference is the transport's own cost.
#include <benchmark/benchmark.h>
#include <curl/curl.h>

#include "client/protocol/messages/community/Friends.hpp"
#include "tests/peers/host/GameClient.hpp"

namespace talvora {
namespace {

AddFriendRequest Request() {
  AddFriendRequest request;
  request.UserID = 7;
  return request;
}

// Does nothing and leaves the response as it is, so that the server's own work hardly counts.
void HandleFriendRequests(Peers& peers) {
  peers.Game().Handle<AddFriendRequest>([](Session&, const AddFriendRequest&, AddFriendResponse&) {});
}

void SendWithTransport(benchmark::State& state, std::unique_ptr<Files> files) {
  Peers peers;
  HandleFriendRequests(peers);
  GameClient client(peers, 42, std::move(files));
  if (client.LogIn() != 0) return state.SkipWithError("no login");
  for (auto _ : state) client.Ask(Request());
  state.SetItemsProcessed(state.iterations());
}

// libcurl may call this several times for one answer, so it appends. The unnamed size is always 1,
// so `count` is in bytes; returning another number would abort the transfer.
std::size_t Collect(char* data, std::size_t, std::size_t count, void* body) {
  static_cast<std::string*>(body)->append(data, count);
  return count;
}

void SendWithCurl(benchmark::State& state) {
  Peers peers;
  HandleFriendRequests(peers);
  Logins::Session session;
  // Opens a session on the server directly, without a login request. The player, 42, must be the
  // one in the URL below.
  peers.Game().RunAs(42, [&](Session& player) { session = player.State<Logins>().Open(); });
  const AESEncrypter cipher(*ParseGuid(session.Id), *ParseGuid(session.Key));
  std::vector<MessagePtr> messages;
  messages.push_back(std::make_unique<AddFriendRequest>(Request()));
  // The message is written once, before the measurement; each round writes only the batch around
  // it and encrypts that.
  RequestBatch batch{0, {}, WriteMessages(messages)};

  const std::unique_ptr<CURL, decltype(&curl_easy_cleanup)> curl(curl_easy_init(), curl_easy_cleanup);
  curl_slist* list = curl_slist_append(nullptr, ("SessionID: " + session.Id).c_str());
  list = curl_slist_append(list, "Content-Type: application/octet-stream");
  // libcurl doesn't copy the list, so it must live until the last transfer.
  const std::unique_ptr<curl_slist, decltype(&curl_slist_free_all)> headers(list, curl_slist_free_all);
  std::string answer;
  curl_easy_setopt(curl.get(), CURLOPT_URL, (peers.GameUrl() + "/v1.1/42").c_str());
  curl_easy_setopt(curl.get(), CURLOPT_HTTPHEADER, headers.get());
  curl_easy_setopt(curl.get(), CURLOPT_WRITEFUNCTION, Collect);
  curl_easy_setopt(curl.get(), CURLOPT_WRITEDATA, &answer);
  for (auto _ : state) {
    // Gives each batch its own number, starting with 1.
    ++batch.TransactionId;
    const Bytes body = cipher.Encrypt(WriteRequestBatch(batch)).value();
    // `Collect` only appends, so the previous answer must go first.
    answer.clear();
    // libcurl keeps only the pointer, so `body` must live until the transfer ends. The size is set
    // explicitly, because encrypted bytes can contain zeros, at which libcurl would otherwise
    // stop.
    curl_easy_setopt(curl.get(), CURLOPT_POSTFIELDS, body.data());
    curl_easy_setopt(curl.get(), CURLOPT_POSTFIELDSIZE, static_cast<long>(body.size()));
    if (curl_easy_perform(curl.get()) != CURLE_OK) return state.SkipWithError("no answer");
    benchmark::DoNotOptimize(cipher.Decrypt({reinterpret_cast<const std::uint8_t*>(answer.data()), answer.size()}));
  }
  state.SetItemsProcessed(state.iterations());
}

void SendWithoutDisk(benchmark::State& state) { SendWithTransport(state, std::make_unique<QuickFiles>()); }
// Uses real files, as the game does: some writes wait for the disk.
void SendWithDisk(benchmark::State& state) { SendWithTransport(state, std::make_unique<Files>()); }

// Measures a deferred request, including the file that stores it until the answer arrives.
void SendDeferredWithDisk(benchmark::State& state) {
  Peers peers;
  HandleFriendRequests(peers);
  GameClient client(peers, 42, std::make_unique<Files>());
  if (client.LogIn() != 0) return state.SkipWithError("no login");
  for (auto _ : state) {
    client.Network().AppendLazyRequest(Request());
    client.Network().RequestLazy();
    // Waits until the network is idle, so that a round covers its request completely and the next
    // one can't share a batch with it.
    client.StepUntil([&] { return client.Network().IsIdle(); });
  }
  state.SetItemsProcessed(state.iterations());
}

// Real time counts, because waiting for the server and the disk uses no CPU time on this thread.
BENCHMARK(SendWithCurl)->UseRealTime();
BENCHMARK(SendWithoutDisk)->UseRealTime();
BENCHMARK(SendWithDisk)->UseRealTime();
BENCHMARK(SendDeferredWithDisk)->UseRealTime();

}  // namespace
}  // namespace talvora
