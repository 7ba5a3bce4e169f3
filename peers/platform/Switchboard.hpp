#pragma once

#include <any>
#include <deque>
#include <map>
#include <memory>
#include <vector>

#include "client/sdk/platform/bridge/PlatformObject.hpp"
#include "engine/platform/MainQueue.hpp"

namespace talvora {

// The result of a platform function, usually an error. A function that throws it fails, and its changes to the database
// are undone.
struct PlatformRefusal {
  std::int32_t Code;
  std::string Reason;
  std::string Payload;  // sent even though the call failed
};

template <class T>
std::string FormatQueryResult(const T& value) {
  if constexpr (std::is_convertible_v<T, std::string>) {
    return value;
  } else if constexpr (std::is_same_v<T, DateTime>) {
    return value == NativePluginUtil::MinimumDate ? "" : NativePluginUtil::FormatDate(value);
  } else {
    std::string text = NativePluginUtil::MakeMessage(value);
    if constexpr (!NativePluginUtil::IsCollection<T>) text.pop_back();
    return text;
  }
}

// A value that the game can read from one of the platform's objects. Identified by a method name or a key.
struct ObjectField {
  using Getter = std::function<std::string(NativePluginUtil::MessageReader& arguments)>;
  struct Name {
    Name(const char* method) : Method(method) {}
    Name(std::int32_t key) : Key(key) {}
    std::string_view Method;
    std::int32_t Key = 0;
  };
  ObjectField(Name name, Getter getter) : Called(name), Ask(std::move(getter)) {}
  template <class T>
    requires(!std::is_convertible_v<T, Getter>)
  ObjectField(Name name, const T& value) : Called(name), Text(FormatQueryResult(value)) {}

  Name Called;
  std::string Text;
  Getter Ask;  // only for getters with arguments
};
using ObjectFields = std::vector<ObjectField>;

// The return type of a platform function whose answer is `T`. The function returns the index of an object instead of
// the object, and several values as a tuple.
template <class T>
struct SentAs {
  using Type = std::conditional_t<std::is_base_of_v<PlatformObject, T>, ObjectIndex, T>;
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

// Implements PlatformBridge for the local platform. Passes each call to its registered function, and sends the answer
// on a later frame.
class Switchboard : public PlatformBridge {
 public:
  explicit Switchboard(MainQueue::Sender queue) : queue_(std::move(queue)) {}

  // Overrides the result of a function's next call. Several outcomes for the same function are used in order.
  struct Outcome {
    std::int32_t code = 0;  // 0 lets the call proceed normally
    std::string message;
    int frames = 1;  // delay before the answer
  };
  template <class Signature>
  void SetNextOutcome(const kivo::Function<Signature>& function, Outcome outcome) {
    outcomes_[function.Entry].push_back(std::move(outcome));
  }

  void Call(PlatformModule module, std::int32_t function, int handle, const std::string& message) override;
  std::string Get(PlatformModule module, std::int32_t query, const std::string& message) override;
  std::string Invoke(std::string_view className, std::string_view method, const std::string& message) override;
  void ReleaseObject(std::int32_t index) override { records_.erase(index); }
  void CallWaitingCallbacks() override;
  std::size_t CountUndeletedObjects() const { return records_.size(); }

 private:
  struct Service;

 public:
  enum class Access { Members, Anyone };

  // Answers a call. Can be stored and used later. Has no effect after the platform is destroyed.
  class Reply {
   public:
    // Answers with the message that `rule` returns, or with the PlatformRefusal that it throws.
    void AnswerWith(const std::function<std::string()>& rule) const;
    void Succeed(const std::string& payload = {}) const;
    void Fail(std::int32_t code, const std::string& reason) const;

   private:
    friend class Switchboard;
    std::weak_ptr<Switchboard*> board_;
    const Service* service_ = nullptr;
    int handle_ = 0, frames_ = 1;
  };

  // Registers a function whose return value is the answer.
  template <class Answer, class... Arguments>
  void On(const kivo::Function<Answer(Arguments...)>& function,
          std::type_identity_t<std::function<typename SentAs<Answer>::Type(Arguments...)>> rule,
          Access access = Access::Members) {
    Add(function, access, [rule = std::move(rule)](MessageReader& message, const Reply& reply) {
      reply.AnswerWith([&] {
        if constexpr (std::is_void_v<typename SentAs<Answer>::Type>)
          return std::apply(rule, message.Get<std::tuple<Arguments...>>()), std::string();
        else
          return NativePluginUtil::MakeMessage(std::apply(rule, message.Get<std::tuple<Arguments...>>()));
      });
    });
  }
  // Registers a function that answers later or repeatedly through `Reply`, for example after the player has made a
  // choice.
  template <class Answer, class... Arguments>
  void OnAsync(const kivo::Function<Answer(Arguments...)>& function,
               std::type_identity_t<std::function<void(Reply, Arguments...)>> rule, Access access = Access::Members) {
    Add(function, access, [rule = std::move(rule)](MessageReader& message, const Reply& reply) {
      std::apply(rule, std::tuple_cat(std::tuple(reply), message.Get<std::tuple<Arguments...>>()));
    });
  }
  // Registers a query. Queries don't require a login. If the function throws a PlatformRefusal, the result is an empty
  // string.
  template <class Result, class... Arguments>
  void On(const kivo::Query<Result(Arguments...)>& function,
          std::type_identity_t<std::function<typename SentAs<Result>::Type(Arguments...)>> rule) {
    queries_[function.Entry] = [rule = std::move(rule)](MessageReader& message) {
      return FormatQueryResult(std::apply(rule, message.Get<std::tuple<Arguments...>>()));
    };
  }

  // Sends an event to the game.
  void Event(std::string handler, std::string message = {}) { Send(1, {std::move(handler), std::move(message)}); }

  // Adds an object that the game can read, and returns its index. SubjectOf(index) returns `subject`. Pass a function
  // as `fields` if the values can change. `module` is only needed if the fields are identified by keys instead of
  // method names.
  ObjectIndex AddObject(std::any subject, std::function<ObjectFields()> fields, PlatformModule module = {});
  ObjectIndex AddObject(std::any subject, ObjectFields fields, PlatformModule module = {});
  template <class T>
  T SubjectOf(ObjectIndex index) const {
    const auto found = records_.find(index.Value);
    if (const T* subject = found == records_.end() ? nullptr : std::any_cast<T>(&found->second.subject))
      return *subject;
    throw PlatformRefusal{KIVO_RESULT_CODE_INVALID_PARAMETER, "No such object"};
  }

 protected:
  virtual bool IsSignedIn() const = 0;
  virtual void InTransaction(const std::function<void()>& rule) = 0;

 private:
  using MessageReader = NativePluginUtil::MessageReader;
  using Serve = std::function<void(MessageReader&, const Reply&)>;
  struct Service {
    Access access;
    Serve serve;
    std::string_view handler;  // empty if the function has no answer
    std::string refusedPayload;
    bool hasResult = false, isResultFirst = false;
  };
  struct Record {
    std::any subject;
    std::function<ObjectFields()> fields;
    PlatformModule module;
  };
  struct Message {
    std::string handler, text;
    bool signsIn = false;
  };

  template <class Answer, class... Arguments>
  void Add(const kivo::Function<Answer(Arguments...)>& function, Access access, Serve serve) {
    Service& service = services_[function.Entry] = {access, std::move(serve)};
    if constexpr (!std::is_void_v<Answer>) {
      service.handler = function.AnsweredBy.Handler;
      service.refusedPayload = NativePluginUtil::MakeMessage(typename SentAs<Answer>::All());
      if constexpr (requires { function.AnsweredBy.Format; }) {
        service.hasResult = true;
        service.isResultFirst = function.AnsweredBy.Format == kivo::AnswerFormat::ResultFirst;
      } else if (!service.refusedPayload.empty()) {
        service.refusedPayload = "-1$";  // -1 can't mean that the player agreed, but 0 can
      }
    }
  }
  void Dispatch(const PlatformEntry& entry, int handle, const std::string& message);
  std::string Ask(const PlatformEntry& entry, const std::string& message);
  static PlatformRefusal RunAndCatch(const std::function<std::string()>& rule);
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
