#include "client/sdk/cloud/binding/Contexts.hpp"

#include <algorithm>
#include <map>
#include <mutex>

#include "client/sdk/cloud/binding/Error.hpp"
#include "engine/base/Log.hpp"

namespace talvora::Zumbra {
namespace {

struct Pinned {
  const Contexts* owner;
  const HandlerKind* held;  // null for an asynchronous call
  AsyncCallInfo call;
};

// All contexts of the process, because a callback receives nothing but its context. Records are destroyed outside the
// lock: a handler may own other proxies, whose destructors need the lock too.
class PinTable {
 public:
  using Record = std::shared_ptr<const Pinned>;

  Context Pin(Pinned pinned) {
    const std::scoped_lock lock(lock_);
    const Context context{++last_};
    records_[context] = std::make_shared<Pinned>(std::move(pinned));
    return context;
  }

  Record Find(Context context) {
    const std::scoped_lock lock(lock_);
    const auto found = records_.find(context);
    return found == records_.end() ? nullptr : found->second;
  }

  Record Take(Context context) {
    const std::scoped_lock lock(lock_);
    const auto node = records_.extract(context);
    return node ? node.mapped() : nullptr;
  }

  template <class Test>
  std::vector<Context> Select(Test test) {
    const std::scoped_lock lock(lock_);
    std::vector<Context> contexts;
    for (const auto& [context, record] : records_) {
      if (test(*record)) contexts.push_back(context);
    }
    return contexts;
  }

  template <class Test>
  void Release(Test test) {
    for (const Context context : Select(test)) Take(context);
  }

 private:
  std::mutex lock_;
  std::uintptr_t last_ = 0;
  std::map<Context, Record> records_;
} pins;

bool RunPinned(Context context, const HandlerKind& kind, Contexts::Runner run, void* data) {
  // Keeps the handler alive while it runs, even if it disposes its own proxy.
  const PinTable::Record record = pins.Find(context);
  if (!record) return false;
  if (record->held && record->held != &kind) {
    throw Error(ErrorKind::InvalidCast, std::string("The handler is a ") + record->held->name);
  }
  const AnyHandler& handler = record->call.GetHandler(kind);
  const bool ends = kind.life == Life::Ends || kind.life == Life::Response ||
                    (kind.life == Life::Notice && !record->call.AwaitsResponse());
  if (ends && !pins.Take(context)) return false;
  run(handler.function.get(), data);
  if (kind.life == Life::EndsUnlessThrown) pins.Take(context);
  return true;
}

}  // namespace

AsyncCallInfo& AsyncCallInfo::AddHandler(AnyHandler handler) {
  if (!handler.function) throw Error(ErrorKind::Argument, "handler should be a delegate");
  handlers_.push_back(std::move(handler));
  return *this;
}

const AnyHandler& AsyncCallInfo::GetHandler(const HandlerKind& kind) const {
  const auto found = std::ranges::find(handlers_, &kind, &AnyHandler::kind);
  if (found != handlers_.end()) return *found;
  throw Error(ErrorKind::General,
              std::string("AsyncCallInfo - handler for type 'Zumbra.") + kind.name + "' not found.");
}

bool AsyncCallInfo::AwaitsResponse() const {
  return std::ranges::any_of(handlers_, [](const AnyHandler& each) { return each.kind->life == Life::Response; });
}

Context Contexts::AddPendingCallback(AsyncCallInfo call) { return pins.Pin({this, nullptr, std::move(call)}); }

void Contexts::RemovePendingCallback(Context context) { pins.Take(context); }

Context Contexts::Hold(AnyHandler handler) {
  const HandlerKind* kind = handler.kind;
  if (kind->life != Life::Kept) {
    pins.Release([&](const Pinned& each) { return each.owner == this && each.held == kind; });
  }
  if (!handler.function) return Context::None;
  return pins.Pin({this, kind, AsyncCallInfo().AddHandler(std::move(handler))});
}

void Contexts::ReleaseAll() {
  pins.Release([this](const Pinned& each) { return each.owner == this; });
}

std::vector<Context> Contexts::PendingCallbacks() const {
  return pins.Select([this](const Pinned& each) { return each.owner == this && !each.held; });
}

std::size_t Contexts::CountAll() {
  return pins.Select([](const Pinned&) { return true; }).size();
}

bool Contexts::Deliver(Context context, const HandlerKind& kind, Runner run, void* data) noexcept {
  bool resolved = true;
  guarded(kind.name, [&] { resolved = RunPinned(context, kind, run, data); });
  if (!resolved) Log::warning("[Zumbra.", kind.service, "] Ignoring callback from previously disposed object instance");
  return resolved;
}

}  // namespace talvora::Zumbra
