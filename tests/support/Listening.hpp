#pragma once

#include <httplib.h>

#include <string>
#include <thread>

namespace talvora {

// Runs an HTTP server on this machine until the object is destroyed.
class Listening {
 public:
  explicit Listening(httplib::Server& server) : server_(server), port(server.bind_to_any_port("127.0.0.1")) {
    server_.set_tcp_nodelay(true);
    thread_ = std::thread([this] { server_.listen_after_bind(); });
    while (!server_.is_running()) std::this_thread::yield();
  }
  ~Listening() {
    server_.stop();
    thread_.join();
  }
  std::string address(const std::string& path = {}) const { return "http://127.0.0.1:" + std::to_string(port) + path; }

 private:
  httplib::Server& server_;
  std::thread thread_;

 public:
  const int port;
};

}  // namespace talvora
