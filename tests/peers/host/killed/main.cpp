// Plays a fixed script against the local servers. The test kills this program at random moments. After a restart, it
// continues from the server's state.
#include <fcntl.h>
#include <unistd.h>

#include <algorithm>
#include <cstdlib>
#include <fstream>
#include <iostream>

#include "client/protocol/messages/community/Friends.hpp"
#include "tests/peers/host/GameClient.hpp"
#include "tests/peers/host/Script.hpp"

namespace {

using namespace talvora;

// Records the player's own actions. Each line is written at once, so a killed process leaves only complete lines.
class Journal {
 public:
  // O_CREAT makes the file before the stream reads it, so on a first run the loop finds no number
  // and last stays 0. Otherwise last ends up as the number on the final line.
  explicit Journal(const std::filesystem::path& file) : file_(open(file.c_str(), O_RDWR | O_CREAT | O_APPEND, 0600)) {
    std::ifstream lines(file);
    for (std::int64_t step; lines >> step;) last = step;
  }
  void Note(std::int64_t step) {
    const std::string line = std::to_string(step) + "\n";
    if (write(file_, line.data(), line.size()) != static_cast<ssize_t>(line.size())) std::abort();
  }
  std::int64_t last = 0;

 private:
  int file_;
};

AddFriendRequest RequestFor(std::int64_t step) {
  AddFriendRequest request;
  request.UserID = step;
  return request;
}

int Play(const std::string& url, const std::filesystem::path& home, std::int64_t steps) {
  GameClient client(url, Script::Member, home, PeerSettings().TicketSecret);
  client.Network().AskRetry = [](Error, RetryQuestion question) { question.Answer(true); };
  while (client.LogIn() != 0) {
  }

  const AccountInfoResponse state = client.Ask(AccountInfoRequest());
  if (state.ResultCode != 0) throw std::runtime_error("the server doesn't tell its state");
  const std::int64_t last = state.Gold;
  Journal journal(home / "journal");
  // A deferred step is noted after it has been stored, so a journal ahead of the server means that
  // a stored request was lost. A step that waits is noted before it is sent, so there a lead
  // proves nothing: with 3 in the journal and 2 on the server, the kill may have come before the
  // sending.
  if (journal.last > last && Script::IsDeferred(journal.last)) {
    std::cerr << "step " << journal.last << " was stored, but never arrived\n";
    return Script::Lost;
  }

  NetworkManager& network = client.Network();
  // Either side can be ahead. With 5 on the server and 4 in the journal, step 5 was appended but
  // not yet noted, and the loop resumes at 6.
  for (std::int64_t step = std::max(last, journal.last) + 1; step <= steps; ++step) {
    if (Script::IsDeferred(step)) {
      network.AppendLazyRequest(RequestFor(step));
      journal.Note(step);
    } else {
      journal.Note(step);
      client.Ask(RequestFor(step));
    }
    client.app->step(0.02f);
  }
  // Deferred steps may still be queued after the loop, so the exit waits until the network is
  // idle.
  network.RequestLazy();
  client.StepUntil([&] { return network.IsIdle(); });
  return Script::Finished;
}

}  // namespace

int main(int, char** arguments) {
  try {
    return Play(arguments[1], arguments[2], std::stoll(arguments[3]));
  } catch (const std::exception& error) {
    std::cerr << error.what() << "\n";
    return 1;
  }
}
