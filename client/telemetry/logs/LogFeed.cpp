/*
 * Turns lines of the engine's log into a kind, a text and a stack trace for a listener, which is
 * called directly or through the game's main queue. LogErrorAs leaves the kind in a thread-local
 * variable while it logs, and KindOf reads it there during the same call.
 */
#include "client/telemetry/logs/LogFeed.hpp"

#include <cxxabi.h>
#include <execinfo.h>

#include <array>
#include <cstdlib>
#include <optional>
#include <thread>
#include <unordered_map>

#include "engine/app/App.hpp"
#include "engine/base/Log.hpp"

namespace talvora {
namespace {

template <class T>
using Malloced = std::unique_ptr<T, decltype(&std::free)>;

// Kept per thread, so naming a kind here can't relabel an error that another thread logs at the
// same time.
thread_local std::optional<LogKind> namedKind;
thread_local bool isDelivering = false;  // prevents a listener from receiving its own log messages

LogKind KindOf(LogLevel level) {
  // A named kind wins over the guess: LogErrorAs with Error inside a catch block stays Error,
  // while a plain error logged there becomes Exception.
  if (level == LogLevel::Error)
    return namedKind.value_or(std::current_exception() ? LogKind::Exception : LogKind::Error);
  return level == LogLevel::Warning ? LogKind::Warning : LogKind::Log;
}

// Returns the program and function at an address. Omits the program's folder, which may contain the player's name.
std::string DescribeAddress(void* address) {
  const Malloced<char*> symbols(backtrace_symbols(&address, 1), std::free);
  if (!symbols) return "?";
  std::string_view text = *symbols;
  // Cuts the trailing address, then the folder: "/data/app/talvora(+0x1a2b) [0x7f10]" becomes
  // "talvora(+0x1a2b)". If either mark is missing, that cut leaves the text whole.
  text = text.substr(0, text.rfind(" ["));
  return std::string(text.substr(text.rfind('/') + 1));
}

}  // namespace

std::string_view NameOf(LogKind kind) {
  // Must keep the order of LogKind, whose value is the index.
  constexpr std::array Names{"Error", "Assert", "Warning", "Log", "Exception"};
  return Names.at(static_cast<std::size_t>(kind));
}

void LogErrorAs(LogKind kind, std::string_view text) {
  namedKind = kind;
  Log::error(text);
  namedKind.reset();
}

std::string CurrentStackTrace() {
  thread_local std::unordered_map<void*, std::string> places;  // cached, because the lookup is slow and errors repeat
  std::array<void*, 32> addresses;
  const int count = backtrace(addresses.data(), addresses.size());
  std::string trace;
  // Starts at 1 to leave out this function's own frame.
  for (int i = 1; i < count; ++i) {
    std::string& place = places[addresses[i]];
    if (place.empty()) place = DescribeAddress(addresses[i]);
    if (!trace.empty()) trace += '\n';
    trace += place;
  }
  return trace;
}

std::string TypeNameOf(const std::type_info& type) {
  // The demangler returns memory that must be freed, or null on failure, in which case the raw
  // name is used.
  const Malloced<char> name(abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr), std::free);
  return name ? name.get() : type.name();
}

// Skips messages from other games and servers, because tests run several of them in one process.
LogFeed::LogFeed(Delivery delivery, Listener listener)
    : listener_(std::make_shared<const Listener>(std::move(listener))) {
  App& app = App::current();
  // Remembers the constructing thread as the main one, so a feed must be created on the game's
  // main thread.
  id_ = Log::addListener([this, delivery, &app, main = std::this_thread::get_id()](LogLevel level,
                                                                                   std::string_view line) {
    const bool isMain = std::this_thread::get_id() == main;
    if (isDelivering || (isMain ? &App::current() != &app : !app.usesThreads())) return;
    const LogKind kind = KindOf(level);
    // The text is copied and the stack taken now, because neither would be available when a queued
    // delivery runs.
    auto deliver = [listener = listener_.get(), kind, condition = std::string(line),
                    stack = kind == LogKind::Log ? "" : CurrentStackTrace()] { (*listener)(condition, stack, kind); };
    // Messages from other threads are queued even with AtOnce, which keeps the listener on the
    // main thread.
    if (!isMain || delivery == Delivery::NextFrame) return app.mainQueue().sender().post(listener_, std::move(deliver));
    isDelivering = true;
    runGuarded("log feed", deliver);
    isDelivering = false;
  });
}

LogFeed::~LogFeed() { Log::removeListener(id_); }

}  // namespace talvora
