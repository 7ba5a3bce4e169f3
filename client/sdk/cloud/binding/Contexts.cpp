#include "client/sdk/cloud/binding/Contexts.hpp"

#include <algorithm>
#include <map>
#include <mutex>

#include "client/sdk/cloud/binding/Error.hpp"
#include "engine/base/Log.hpp"

namespace talvora::Zumbra {
namespace {

struct ContextInfo {
  const Contexts* owner;
  const HandlerKind* held;  // the kind of a Held or Kept handler; null for an asynchronous call
  AsyncCallInfo call;
};

// Maps each context to its handlers, for the whole process. Handlers are destroyed after the lock is released, because
// their destructors may call this class again.
class ContextTable {
 public:
  using Record = std::shared_ptr<const ContextInfo>;

  Context Add(ContextInfo info) {
    const std::scoped_lock lock(lock_);
    const Context context{++last_};
    records_[context] = std::make_shared<ContextInfo>(std::move(info));
    return context;
  }

  Record Find(Context context) {
    const std::scoped_lock lock(lock_);
    const auto found = records_.find(context);
    return found == records_.end() ? nullptr : found->second;
  }

  Record Remove(Context context) {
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
    for (const Context context : Select(test)) Remove(context);
  }

 private:
  std::mutex lock_;
  std::uintptr_t last_ = 0;
  std::map<Context, Record> records_;
} contextTable;

bool RunHandlerOrThrow(Context context, const HandlerKind& kind, Contexts::Runner run, void* data) {
  // Keeps the handler alive while it runs, even if the handler disposes its own proxy.
  const ContextTable::Record record = contextTable.Find(context);
  if (!record) return false;
  if (record->held && record->held != &kind) {
    throw Error(ErrorKind::InvalidCast, std::string("The handler is a ") + record->held->name);
  }
  const AnyHandler& handler = record->call.GetHandler(kind);
  const bool ends = kind.life == Lifetime::Ends || kind.life == Lifetime::Response ||
                    (kind.life == Lifetime::Notice && !record->call.HasResponseHandler());
  if (ends && !contextTable.Remove(context)) return false;
  run(handler.function.get(), data);
  if (kind.life == Lifetime::EndsUnlessThrown) contextTable.Remove(context);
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

bool AsyncCallInfo::HasResponseHandler() const {
  return std::ranges::any_of(handlers_, [](const AnyHandler& each) { return each.kind->life == Lifetime::Response; });
}

Context Contexts::AddPendingCallback(AsyncCallInfo call) { return contextTable.Add({this, nullptr, std::move(call)}); }

void Contexts::RemovePendingCallback(Context context) { contextTable.Remove(context); }

Context Contexts::StoreHandler(AnyHandler handler) {
  const HandlerKind* kind = handler.kind;
  if (kind->life != Lifetime::Kept) {
    contextTable.Release([&](const ContextInfo& each) { return each.owner == this && each.held == kind; });
  }
  if (!handler.function) return Context::None;
  return contextTable.Add({this, kind, AsyncCallInfo().AddHandler(std::move(handler))});
}

void Contexts::ReleaseAll() {
  contextTable.Release([this](const ContextInfo& each) { return each.owner == this; });
}

std::vector<Context> Contexts::PendingCallbacks() const {
  return contextTable.Select([this](const ContextInfo& each) { return each.owner == this && !each.held; });
}

std::size_t Contexts::CountAll() {
  return contextTable.Select([](const ContextInfo&) { return true; }).size();
}

bool Contexts::RunHandler(Context context, const HandlerKind& kind, Runner run, void* data) noexcept {
  bool resolved = true;
  runGuarded(kind.name, [&] { resolved = RunHandlerOrThrow(context, kind, run, data); });
  if (!resolved) Log::warning("[Zumbra.", kind.service, "] Ignoring callback from previously disposed object instance");
  return resolved;
}

}  // namespace talvora::Zumbra
