#pragma once

#include <any>
#include <deque>
#include <map>
#include <memory>
#include <vector>

#include "client/sdk/platform/bridge/PlatformRecord.hpp"
#include "engine/platform/MainQueue.hpp"

namespace talvora {

// How a rule of the platform ended. Thrown by one: what it has written is undone, and the call fails.
struct PlatformRefusal {
  std::int32_t Code;
  std::string Reason;
  std::string Payload;  // where the answer tells something all the same
};

// How a value answers a query.
template <class T>
std::string QueryText(const T& value) {
  if constexpr (std::is_convertible_v<T, std::string>) {
    return value;
  } else if constexpr (std::is_same_v<T, DateTime>) {
    return value == NativePluginUtil::MinimumDate ? "" : NativePluginUtil::DateText(value);
  } else {
    std::string text = NativePluginUtil::MakeMessage(value);
    if constexpr (!NativePluginUtil::IsCollection<T>) text.pop_back();
    return text;
  }
}

// What a getter of a record answers, by its method's name or its key.
struct RecordField {
  using Getter = std::function<std::string(NativePluginUtil::MessageReader& arguments)>;
  struct Name {
    Name(const char* method) : Method(method) {}
    Name(std::int32_t key) : Key(key) {}
    std::string_view Method;
    std::int32_t Key = 0;
  };
  RecordField(Name name, Getter getter) : Called(name), Ask(std::move(getter)) {}
  template <class T>
    requires(!std::is_convertible_v<T, Getter>)
  RecordField(Name name, const T& value) : Called(name), Text(QueryText(value)) {}

  Name Called;
  std::string Text;
  Getter Ask;  // for one with arguments
};
using RecordFields = std::vector<RecordField>;

// What a rule gives for a payload: records cross as their indexes, several values as a tuple.
template <class T>
struct SentAs {
  using Type = std::conditional_t<std::is_base_of_v<PlatformRecord, T>, RecordIndex, T>;
};
template <class T>
struct SentAs<std::vector<T>> {
  using Type = std::vector<typename SentAs<T>::Type>;
};
template <template <class...> class Answer, class... Payload>
  requires std::is_same_v<Answer<Payload...>, kivo::Answer<Payload...>> ||
           std::is_same_v<Answer<Payload...>, kivo::BareAnswer<Payload...>>
struct SentAs<Answer<Payload...>> {
  using All = std::tuple<typename SentAs<Payload>::Type...>;
  using Type = std::conditional_t<sizeof...(Payload) <= 1,
                                  std::tuple_element_t<0, std::tuple<typename SentAs<Payload>::Type..., void>>, All>;
};

// The far end of the bridge: takes each call to the rule that was set for its row, sends the answers on later frames,
// and keeps records until they are released.
class Switchboard : public PlatformBridge {
 public:
  explicit Switchboard(MainQueue::Sender queue) : queue_(std::move(queue)) {}

  // How the next call of a function ends, instead of what would happen. Those given for the same function are used one
  // after another.
  struct Outcome {
    std::int32_t code = 0;  // 0 lets the call do its work
    std::string message;
    int frames = 1;  // until the answer
  };
  template <class Signature>
  void Expect(const kivo::Function<Signature>& row, Outcome outcome) {
    outcomes_[row.Entry].push_back(std::move(outcome));
  }

  void Call(PlatformModule module, std::int32_t function, int handle, const std::string& message) override;
  std::string Get(PlatformModule module, std::int32_t query, const std::string& message) override;
  std::string Invoke(std::string_view className, std::string_view method, const std::string& message) override;
  void ReleaseObject(std::int32_t index) override { records_.erase(index); }
  void CallWaitingCallbacks() override;
  std::size_t KeptObjects() const { return records_.size(); }

 private:
  struct Service;

 public:
  enum class Access { Members, Anyone };

  // The way back to a caller. It may be kept, and does nothing once the platform is gone.
  class Reply {
   public:
    // Runs the rule, which gives the payload as a message or refuses, and answers.
    void Give(const std::function<std::string()>& rule) const;
    void Succeed(const std::string& payload = {}) const;
    void Refuse(std::int32_t code, const std::string& reason) const;

   private:
    friend class Switchboard;
    std::weak_ptr<Switchboard*> board_;
    const Service* service_ = nullptr;
    int handle_ = 0, frames_ = 1;
  };

  // A rule that takes the row's arguments and gives its payload.
  template <class Answer, class... Arguments>
  void On(const kivo::Function<Answer(Arguments...)>& row,
          std::type_identity_t<std::function<typename SentAs<Answer>::Type(Arguments...)>> rule,
          Access access = Access::Members) {
    Add(row, access, [rule = std::move(rule)](MessageReader& message, const Reply& reply) {
      reply.Give([&] {
        if constexpr (std::is_void_v<typename SentAs<Answer>::Type>)
          return std::apply(rule, message.Get<std::tuple<Arguments...>>()), std::string();
        else
          return NativePluginUtil::MakeMessage(std::apply(rule, message.Get<std::tuple<Arguments...>>()));
      });
    });
  }
  // One that answers by itself: when the player has chosen, or at each event.
  template <class Answer, class... Arguments>
  void OnLater(const kivo::Function<Answer(Arguments...)>& row,
               std::type_identity_t<std::function<void(Reply, Arguments...)>> rule, Access access = Access::Members) {
    Add(row, access, [rule = std::move(rule)](MessageReader& message, const Reply& reply) {
      std::apply(rule, std::tuple_cat(std::tuple(reply), message.Get<std::tuple<Arguments...>>()));
    });
  }
  // Anyone may ask a query; a refusal answers with an empty text.
  template <class Result, class... Arguments>
  void On(const kivo::Query<Result(Arguments...)>& row,
          std::type_identity_t<std::function<typename SentAs<Result>::Type(Arguments...)>> rule) {
    queries_[row.Entry] = [rule = std::move(rule)](MessageReader& message) {
      return QueryText(std::apply(rule, message.Get<std::tuple<Arguments...>>()));
    };
  }

  // Tells the game something that it hasn't asked for.
  void Event(std::string handler, std::string message = {}) { Send(1, {std::move(handler), std::move(message)}); }

  // `subject` is what the record stands for. Fields that are given as a function are made anew for each getter; those
  // with keys belong to `module`.
  RecordIndex Keep(std::any subject, std::function<RecordFields()> fields, PlatformModule module = {});
  RecordIndex Keep(std::any subject, RecordFields fields, PlatformModule module = {});
  template <class T>
  T SubjectOf(RecordIndex index) const {
    const auto found = records_.find(index.Value);
    if (const T* subject = found == records_.end() ? nullptr : std::any_cast<T>(&found->second.subject))
      return *subject;
    throw PlatformRefusal{KIVO_RESULT_CODE_INVALID_PARAMETER, "No such record"};
  }

 protected:
  virtual bool IsSignedIn() const = 0;
  virtual void InOneStep(const std::function<void()>& rule) = 0;

 private:
  using MessageReader = NativePluginUtil::MessageReader;
  using Serve = std::function<void(MessageReader&, const Reply&)>;
  struct Service {
    Access access;
    Serve serve;
    std::string_view handler;  // empty where nothing is answered
    std::string refusedPayload;
    bool hasResult = false, isResultFirst = false;
  };
  struct Record {
    std::any subject;
    std::function<RecordFields()> fields;
    PlatformModule module;
  };
  struct Message {
    std::string handler, text;
    bool signsIn = false;
  };

  template <class Answer, class... Arguments>
  void Add(const kivo::Function<Answer(Arguments...)>& row, Access access, Serve serve) {
    Service& service = services_[row.Entry] = {access, std::move(serve)};
    if constexpr (!std::is_void_v<Answer>) {
      service.handler = row.AnsweredBy.Handler;
      service.refusedPayload = NativePluginUtil::MakeMessage(typename SentAs<Answer>::All());
      if constexpr (requires { row.AnsweredBy.Shape; }) {
        service.hasResult = true;
        service.isResultFirst = row.AnsweredBy.Shape == kivo::Frame::ResultFirst;
      } else if (!service.refusedPayload.empty()) {
        service.refusedPayload = "-1$";  // no list, no yes and no choice, whereas a 0 may mean that he agrees
      }
    }
  }
  void Dispatch(const PlatformEntry& entry, int handle, const std::string& message);
  std::string Ask(const PlatformEntry& entry, const std::string& message);
  static PlatformRefusal Try(const std::function<std::string()>& rule);
  void Finish(const Reply& reply, const PlatformRefusal& ending);
  void Send(int frames, Message message);

  MainQueue::Sender queue_;
  std::map<PlatformEntry, Service> services_;
  std::map<PlatformEntry, std::function<std::string(MessageReader&)>> queries_;
  std::map<PlatformEntry, std::deque<Outcome>> outcomes_;
  std::map<std::int32_t, Record> records_;
  std::int32_t nextIndex_ = 0;
  bool holdsBack_ = false;
  std::vector<Message> waiting_;
  std::shared_ptr<Switchboard*> self_ = std::make_shared<Switchboard*>(this);
};

}  // namespace talvora
