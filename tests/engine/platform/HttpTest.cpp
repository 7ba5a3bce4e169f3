/*
 * Checks the HTTP client against real servers on this machine. Requests start with http->send(),
 * and their callbacks and results arrive through the queue, so a test sees no answer until it runs
 * that queue; wait() does so until the call has ended. The fixture's server answers the ordinary
 * requests, while the tests for time-outs and certificates set up servers of their own.
 */
#include <arpa/inet.h>
#include <gtest/gtest.h>
#include <httplib.h>
#include <openssl/pem.h>
#include <openssl/x509.h>

#include <thread>

#include "engine/platform/Files.hpp"
#include "engine/platform/Http.hpp"
#include "tests/support/Listening.hpp"
#include "tests/support/TestFolder.hpp"

namespace talvora {
namespace {

using namespace std::chrono_literals;

// The order of the members matters: listening needs the server, and http needs the queue's sender.
// Destruction runs backwards, so http ends before the queue and the server that it uses.
class HttpTest : public testing::Test {
 protected:
  HttpTest() {
    server.Post("/echo", [](const httplib::Request& request, httplib::Response& response) {
      response.status = 201;
      response.set_content(request.get_header_value("SessionID") + "|" + request.body, "text/plain");
    });
    server.Get("/data", [this](const httplib::Request&, httplib::Response& response) {
      response.set_content(data, "application/octet-stream");
    });
    // The client's port identifies the connection: two requests that report the same port came
    // over the same one.
    server.Get("/port", [](const httplib::Request& request, httplib::Response& response) {
      response.set_content(std::to_string(request.remote_port), "text/plain");
    });
    server.Get("/away", [](const httplib::Request&, httplib::Response& response) {
      response.set_redirect("file:///etc/hostname");
    });
  }

  std::string address(const std::string& path) const { return listening.address(path); }

  // The result is a reference into the call, so the call must outlive its use. A temporary call
  // lasts until the end of the full expression, which is enough to read one field.
  const HttpResponse& wait(const HttpCall& call) {
    while (call.running()) {
      queue.waitFor(100ms);
      queue.run();
    }
    return call.response();
  }
  // Returns a copy, because the call ends with this function.
  HttpResponse get(std::string url) {
    const HttpCall call = http->send({.url = std::move(url)});
    return wait(call);
  }

  // Three bytes more than six full fragments, so that a download from byte 3 fills exactly six.
  std::string data = std::string(HttpRequest::FragmentSize * 6, 'a') + "end";
  httplib::Server server;
  const Listening listening{server};
  MainQueue queue;
  std::unique_ptr<Http> http = makeHttp(queue.sender());
};

TEST_F(HttpTest, PostsABodyWithHeaders) {
  int calls = 0;
  // The zero byte shows that the body is sent by its length: 3 bytes of the header, the bar and 3
  // bytes of the body make the 7 that come back.
  const HttpCall call = http->send({.url = address("/echo"),
                                    .headers = {{"SessionID", "abc"}, {"Content-Type", "application/octet-stream"}},
                                    .body = std::string("a\0b", 3),
                                    .onDone = [&](const HttpResponse& response) {
                                      ++calls;
                                      EXPECT_EQ(response.body, std::string("abc|a\0b", 7));
                                    }});
  EXPECT_TRUE(wait(call).successful());
  EXPECT_EQ(call.response().status, 201);
  EXPECT_EQ(calls, 1);
}

TEST_F(HttpTest, ReachesServersOnThisMachineWithoutTheProxy) {
  // A request through this proxy would fail unless something listens on port 9. The variable
  // belongs to the whole process, so it is removed before the result is checked.
  setenv("http_proxy", "http://127.0.0.1:9", 1);
  const HttpResponse response = get(address("/port"));
  unsetenv("http_proxy");
  EXPECT_TRUE(response.successful()) << response.error;
}

TEST_F(HttpTest, StreamsTheRestOfAFileInFragments) {
  std::string received;
  std::size_t fragments = 0;
  std::uint64_t progress = 0, expected = 0;
  // Because of firstByte, the server sends only a part of the data and answers with 206 instead of
  // 200.
  const HttpCall call = http->send({.url = address("/data"),
                                    .firstByte = 3,
                                    .onFragment =
                                        [&](int status, std::string_view bytes) {
                                          EXPECT_EQ(status, 206);
                                          EXPECT_LE(bytes.size(), HttpRequest::FragmentSize);
                                          received += bytes;
                                          ++fragments;
                                        },
                                    .onProgress =
                                        [&](std::uint64_t now, std::uint64_t all) {
                                          progress = now;
                                          expected = all;
                                        }});
  std::this_thread::sleep_for(20ms);  // a slow main thread, so that the download is paused
  EXPECT_TRUE(wait(call).successful());
  EXPECT_EQ(received, data.substr(3));
  EXPECT_EQ(fragments, 6u);
  // Both numbers count only the requested part, without the 3 bytes that were skipped.
  EXPECT_EQ(progress, received.size());
  EXPECT_EQ(expected, received.size());
}

TEST_F(HttpTest, AnErrorPageIsNotStreamed) {
  const HttpCall call = http->send({.url = address("/missing"), .onFragment = [](int, std::string_view) {
                                      FAIL() << "the error page was streamed";
                                    }});
  // Finished means that an answer arrived, even an error, so callers must also ask successful().
  EXPECT_EQ(wait(call).state, HttpState::Finished);
  EXPECT_EQ(call.response().status, 404);
  EXPECT_FALSE(call.response().successful());
}

TEST_F(HttpTest, ReusesItsConnection) { EXPECT_EQ(get(address("/port")).body, get(address("/port")).body); }

TEST_F(HttpTest, AbortedAndDestroyedCallsNeverCallBack) {
  const auto silent = [](const HttpResponse&) { FAIL() << "called back after the request was aborted or destroyed"; };
  HttpCall aborted = http->send({.url = address("/data"), .onDone = silent});
  // This call is a temporary: it is aborted and then destroyed within one statement.
  http->send({.url = address("/data"), .onDone = silent}).abort();
  aborted.abort();
  // Aborting takes effect at once, without a run of the queue.
  EXPECT_EQ(aborted.response().state, HttpState::Aborted);

  HttpCall inside;
  int fragments = 0;
  // The callback destroys its own call while it is running. The data needs at least seven
  // fragments, so the later ones must be dropped.
  inside = http->send({.url = address("/data"), .onDone = silent, .onFragment = [&](int, std::string_view) {
                         ++fragments;
                         inside = {};
                       }});
  // A second whole download gives leftover fragments time to arrive. The loop after it covers the
  // case that the first fragment hasn't come yet.
  wait(http->send({.url = address("/data")}));
  while (inside.running()) wait(http->send({.url = address("/port")}));
  EXPECT_EQ(fragments, 1);

  const HttpCall late = http->send({.url = address("/data"), .onDone = silent});
  http.reset();  // while a request is running
  // Runs whatever the interrupted request left in the queue. The call itself still exists, but its
  // onDone must stay silent.
  queue.run();
}

TEST_F(HttpTest, DistinguishesFailures) {
  // A server that accepts connections, but never answers.
  const int mute = socket(AF_INET, SOCK_STREAM, 0);
  // The port stays 0, so the system chooses a free one, which getsockname reads back.
  sockaddr_in where{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
  socklen_t size = sizeof where;
  ASSERT_EQ(bind(mute, reinterpret_cast<sockaddr*>(&where), size), 0);
  getsockname(mute, reinterpret_cast<sockaddr*>(&where), &size);
  const std::string host = "127.0.0.1:" + std::to_string(ntohs(where.sin_port));

  EXPECT_EQ(get("http://" + host).state, HttpState::Failed);  // not listening yet
  // From here on the system completes connections by itself, although accept is never called.
  // Connecting works, and only the answer is missing.
  listen(mute, 5);
  // The time-outs are long enough to connect on a busy machine.
  EXPECT_EQ(wait(http->send({.url = "http://" + host, .timeout = 1s})).state, HttpState::TimedOut);
  // TCP connects, but the TLS handshake gets no reply, and that still counts as connecting.
  EXPECT_EQ(wait(http->send({.url = "https://" + host, .connectTimeout = 100ms})).state, HttpState::ConnectionTimedOut);
  const auto silence = [](int, std::string_view) {};
  EXPECT_EQ(wait(http->send({.url = "http://" + host, .timeout = 1s, .onFragment = silence})).state,
            HttpState::TimedOut);
  close(mute);

  // A line break in the value would begin a second header, so the request fails instead.
  EXPECT_EQ(wait(http->send({.url = address("/port"), .headers = {{"a", "b\r\nc: d"}}})).state, HttpState::Failed);
  EXPECT_EQ(get("no address").state, HttpState::Failed);
}

TEST_F(HttpTest, ReadsLocalFilesOnlyIfAllowed) {
  const TestFolder folder;
  Files().write(folder.path / "file name", data);
  // The space is encoded, and the query after the question mark isn't part of the file's name.
  const std::string url = "file://" + folder.path.string() + "/file%20name?123";
  // The same address works below with localFiles. Without it, neither a direct request nor a
  // server's redirect may lead to a file.
  EXPECT_EQ(get(url).state, HttpState::Failed);
  EXPECT_EQ(get(address("/away")).state, HttpState::Failed);

  std::string received;
  const HttpCall call = http->send(
      {.url = url, .firstByte = 3, .localFiles = true, .onFragment = [&](int status, std::string_view bytes) {
         // A part of a file is reported with the status that a server would send.
         EXPECT_EQ(status, 206);
         received += bytes;
       }});
  EXPECT_TRUE(wait(call).successful());
  EXPECT_EQ(received, data.substr(3));
  EXPECT_EQ(wait(http->send({.url = "file:///not/there", .localFiles = true})).state, HttpState::Failed);
}

TEST_F(HttpTest, TrustsOnlyKnownCertificates) {
  EVP_PKEY* key = EVP_EC_gen("P-256");
  X509* certificate = X509_new();
  ASN1_INTEGER_set(X509_get_serialNumber(certificate), 1);
  X509_gmtime_adj(X509_getm_notBefore(certificate), -60);
  X509_gmtime_adj(X509_getm_notAfter(certificate), 3600);
  X509_NAME* name = X509_get_subject_name(certificate);
  X509_NAME_add_entry_by_txt(name, "CN", MBSTRING_ASC, reinterpret_cast<const unsigned char*>("localhost"), -1, -1, 0);
  // Issuer and subject are equal and the certificate is signed with its own key, so it can serve
  // as its own authority. Its name must match the host, which is why the address below says
  // localhost.
  X509_set_issuer_name(certificate, name);
  X509_set_pubkey(certificate, key);
  X509_sign(certificate, key, EVP_sha256());
  const TestFolder folder;
  const std::string file = folder.path / "authority.pem";
  FILE* stream = fopen(file.c_str(), "w");
  PEM_write_X509(stream, certificate);
  // Closing writes out the buffer; before that, the file may be incomplete.
  fclose(stream);

  httplib::SSLServer secure(certificate, key);
  secure.Get("/",
             [](const httplib::Request&, httplib::Response& response) { response.set_content("ok", "text/plain"); });
  {
    const Listening listeningToo(secure);
    const std::string url = "https://localhost:" + std::to_string(listeningToo.port) + "/";
    // The default authorities don't know this issuer. The next client is given the file and
    // accepts the same server.
    EXPECT_EQ(get(url).state, HttpState::Failed);
    http = makeHttp(queue.sender(), {.certificateFile = file});
    EXPECT_EQ(get(url).body, "ok");
    http.reset();  // closes the connection, or the server would wait for further requests
  }
  X509_free(certificate);
  EVP_PKEY_free(key);
}

}  // namespace
}  // namespace talvora
