/*
 * Runs the game's servers in this process until SIGINT or SIGTERM arrives. A table maps each
 * option to a function that stores its value, mostly in the PeerSettings from which Peers is then
 * built. main() blocks the two signals, creates Peers, publishes the addresses and waits. With
 * --missing, it prints a list and returns instead of waiting. Wrong options return 2, exceptions
 * are logged and return 1.
 */
#include <csignal>
#include <cstdlib>
#include <fstream>
#include <functional>
#include <iostream>
#include <map>
#include <optional>
#include <random>

#include "engine/base/Log.hpp"
#include "peers/host/LogFile.hpp"
#include "peers/host/Peers.hpp"

namespace {

using namespace talvora;

constexpr const char* Usage = R"(usage: peers [OPTION=VALUE]...

Runs the game's servers until interrupted. Only games on this machine can connect.

  --port=N            port of the game and bundle server; by default any free port
  --chat-port=N       port of the chat server; by default any free port
  --store=FILE        stores the players' data in this file; without it, the data is lost at exit
  --world=FOLDER      sources of the game data; by default content/world
  --bundles=FOLDER    packed content, from which players download bundles
  --secret=TEXT       secret that is shared with the platform, which issues the login tickets
  --test-ticket=TEXT  accepts this login ticket for any member
  --addresses=FILE    also writes the servers' addresses to this file
  --log=FILE          also appends the log to this file, with timestamps. Above 1 MB, the file is renamed to FILE.old
  --developers        lets the debug panels request goods and carts, and run event scripts
  --player=NAME       prepares the next new player like players/NAME.txt in the folder of --world
  --alone             adds no neighbours
  --missing           lists the requests without a handler, and exits
)";

}  // namespace

int main(int count, char** arguments) {
  PeerSettings settings;
  // These defaults must be set before the options are read, since options overwrite them.
  settings.World = "content/world";
  settings.Seed = std::random_device()();
  settings.HasNeighbours = true;
  std::string addressFile, player;
  // Created only by --log. Declared outside the try block, so it outlives Peers and still exists
  // when the handler at the end logs an error.
  std::optional<LogFile> log;
  bool listMissing = false;
  // Returns a function that writes to the given variable later. It keeps a reference, so the
  // variable must live as long as the table.
  const auto port = [](std::uint16_t& target) {
    return [&target](const std::string& value) {
      // atoi() returns 0 for text that isn't a number, which the range check then refuses. An
      // explicit 0 is refused as well: leave the option out to get any free port.
      const int number = std::atoi(value.c_str());
      if (number < 1 || number > 65535) throw std::runtime_error("\"" + value + "\" isn't a port");
      target = static_cast<std::uint16_t>(number);
    };
  };
  const auto text = [](std::string& target) { return [&target](const std::string& value) { target = value; }; };
  const std::map<std::string, std::function<void(const std::string&)>> options{
      {"--port", port(settings.Port)},
      {"--chat-port", port(settings.ChatPort)},
      {"--store", text(settings.Store)},
      {"--world", text(settings.World)},
      {"--bundles", text(settings.Content)},
      {"--secret", text(settings.TicketSecret)},
      {"--test-ticket", text(settings.TestTicket)},
      {"--addresses", text(addressFile)},
      {"--log", [&](const std::string& value) { log.emplace(value); }},
      {"--developers", [&](const std::string&) { settings.ServesDevelopers = true; }},
      {"--player", text(player)},
      {"--alone", [&](const std::string&) { settings.HasNeighbours = false; }},
      {"--missing", [&](const std::string&) { listMissing = true; }}};

  try {
    for (int i = 1; i < count; ++i) {
      const std::string argument = arguments[i];
      const std::size_t equals = argument.find('=');
      const auto option = options.find(argument.substr(0, equals));
      // --help isn't in the table, so it is looked for only here. It returns at once, without
      // reading the options behind it.
      if (option == options.end()) {
        if (argument == "--help") return std::cout << Usage, 0;
        return std::cerr << "invalid option " << argument << "\n\n" << Usage, 2;
      }
      // An option without an equals sign gets an empty value. The switches ignore the value, while
      // --port throws because it reads it as 0.
      option->second(equals == std::string::npos ? "" : argument.substr(equals + 1));
    }

    // Block these signals before any thread starts, so that only sigwait() below receives them.
    sigset_t signals;
    sigemptyset(&signals);
    sigaddset(&signals, SIGINT);
    sigaddset(&signals, SIGTERM);
    // Threads inherit this mask from the thread that starts them. Without it, the signals' default
    // action would end the process before Peers is destroyed.
    pthread_sigmask(SIG_BLOCK, &signals, nullptr);

    Peers peers(settings);
    peers.PostNotices();
    if (!player.empty()) peers.PrepareNextPlayer("like " + player);
    // Comes after Peers is created, because the list is taken from its game server.
    if (listMissing) {
      for (const std::string_view name : peers.Game().RequestsWithoutHandler()) std::cout << name << "\n";
      return 0;
    }
    const std::string addresses = peers.Addresses();
    // Flushed because the process now waits: a program that reads this through a pipe would
    // otherwise not see the addresses.
    std::cout << addresses << std::flush;
    // The temporary stream closes at the end of the statement, so the file is complete before the
    // wait begins.
    if (!addressFile.empty()) std::ofstream(addressFile) << addresses;
    int signal = 0;
    // Blocks until one of the two signals arrives. Leaving the try block then destroys Peers, and
    // the process returns 0.
    sigwait(&signals, &signal);
  } catch (const std::exception& error) {
    Log::error(error.what());
    return 1;
  }
}
