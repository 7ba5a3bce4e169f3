#include "client/sdk/platform/KIVOCallbackManager.hpp"

#include <cstdio>
#include <stdexcept>
#include <tuple>
#include <unordered_map>

#include "client/sdk/platform/KIVOControlManager.hpp"
#include "client/sdk/platform/KIVOCore.hpp"
#include "client/sdk/platform/KIVOEventListener.hpp"
#include "client/sdk/platform/KIVOItemDelivery.hpp"
#include "client/sdk/platform/KIVOLog.hpp"
#include "client/sdk/platform/KivoNativeBridge.hpp"
#include "engine/app/App.hpp"

namespace talvora::KIVOCallbackManager {
namespace {

using NativePluginUtil::MessageReader;

KIVOResult ExtractKIVOResult(MessageReader& message) {
  std::string domain = message.GetStringValue();
  const std::int32_t code = message.GetIntValue();
  const std::int32_t detailCode = message.GetIntValue();
  return {code, message.GetStringValue(), detailCode, std::move(domain)};
}

template <class Value>
void Take(MessageReader& message, Value& value) {
  message.Get(value);
}

void Take(MessageReader& message, KIVOCore::Account& account) {
  account.loginType = static_cast<KIVOLoginType>(message.GetIntValue());
  message.Get(account.memberNo);
  message.Get(account.ticket);
}

void Take(MessageReader& message, KIVOItemDelivery& delivery) {
  message.Get(delivery.TransactionId);
  delivery.Items.resize(message.GetCount());
  for (KIVOItemDelivery::KIVOItemInfo& item : delivery.Items) {
    message.Get(item.ItemId);
    message.Get(item.ItemSequence);
    message.Get(item.Quantity);
    message.Get(item.StoreId);
    message.Get(item.SentMemberNo);
  }
  message.Get(delivery.Receipt);
}

KIVOResult BrokenAnswer(const std::exception& error) {
  KIVOLog::Error(std::string("Broken answer: ") + error.what());
  return {KIVOResult::UnknownError, "broken answer"};
}

template <class... Values>
struct Answer {
  std::tuple<Values...> values;
  KIVOResult result;
};

// Whoever waits hears of a broken answer as of any other failure.
template <class... Values>
Answer<Values...> Read(MessageReader& message) {
  try {
    Answer<Values...> answer;
    std::apply([&](Values&... values) { (Take(message, values), ...); }, answer.values);
    answer.result = ExtractKIVOResult(message);
    return answer;
  } catch (const std::exception& error) {
    return {.result = BrokenAnswer(error)};
  }
}

// The handle is free before the callback runs, so that it is even if that one fails.
template <class... Arguments, class... Values>
void Finish(int handle, const std::function<void(Arguments...)>& callback, const Values&... values) {
  if (!callback) return;
  KIVOCallbackHandler::Instance().UnregisterCallback(handle);
  callback(values...);
}

template <class... Values>
void FinishResult(int handle, const KIVOResult& result, const Values&... values) {
  using Callback = std::function<void(const KIVOResult&, Values...)>;
  Finish(handle, KIVOCallbackHandler::Instance().GetCallback<Callback>(handle), result, values...);
}

void OnLogin(MessageReader& message) {
  const int handle = message.GetIntValue();
  const auto [values, result] = Read<bool, KIVOCore::Account>(message);
  KIVOLog::DebugResult(result, "Login", "login");
  if (!result.IsSuccess()) return FinishResult(handle, result);

  KIVOCore& core = KIVOCore::Instance();
  core.IsLoggedIn = true;
  core.account = std::get<1>(values);
  const auto finish = [handle, result = result] {
    KivoNativeBridge::Instance().CallWaitingCallbacks();
    FinishResult(handle, result);
  };
  // The platform may need a moment to come online. One frame is all that it gets.
  if (core.GetState() == KIVOState::Online) return finish();
  App::current().mainQueue().sender().post([finish] { guarded("platform answer", finish); });
}

template <bool EndsLogin>
void OnResult(MessageReader& message, const char* done, const char* toDo) {
  const int handle = message.GetIntValue();
  const KIVOResult result = Read<>(message).result;
  KIVOLog::DebugResult(result, done, toDo);
  if (EndsLogin && result.IsSuccess()) KIVOCore::Instance().SetLoggedOut();
  FinishResult(handle, result);
}

void OnData(MessageReader& message, const char* done, const char* toDo) {
  const int handle = message.GetIntValue();
  const auto [values, result] = Read<std::string>(message);
  KIVOLog::DebugResult(result, done, toDo);
  FinishResult(handle, result, std::get<0>(values));
}

void OnAccountMapping(MessageReader& message) {
  const int handle = message.GetIntValue();
  const auto [values, result] = Read<KIVOCore::Account>(message);
  KIVOLog::DebugResult(result, "Mapping to account", "map to account");
  if (result.IsSuccess()) KIVOCore::Instance().account = std::get<0>(values);
  FinishResult(handle, result);
}

void OnAccountRemapping(MessageReader& message) {
  const int handle = message.GetIntValue();
  const auto [values, result] = Read<std::int64_t, KIVOCore::Account>(message);
  KIVOLog::DebugResult(result, "Mapping to account", "map to account");
  const auto& [prevMemberNo, account] = values;
  if (result.IsSuccess()) KIVOCore::Instance().account = account;
  FinishResult(handle, result, prevMemberNo);
}

void OnGuestMemberNoChange(MessageReader& message) {
  const int handle = message.GetIntValue();
  const auto [values, result] = Read<std::int64_t, std::string>(message);
  KIVOLog::DebugResult(result, "Change Guest member no", "change Guest member no");
  if (result.IsSuccess()) {
    auto& account = KIVOCore::Instance().account;
    std::tie(account.memberNo, account.ticket) = values;
  }
  FinishResult(handle, result);
}

// "20241231235959", in UTC.
std::int64_t ParseTime(const std::string& text) {
  int year = 0;
  unsigned month = 0, day = 0;
  int hour = 0, minute = 0, second = 0, length = 0;
  std::sscanf(text.c_str(), "%4d%2u%2u%2d%2d%2d%n", &year, &month, &day, &hour, &minute, &second, &length);
  const std::chrono::year_month_day date{std::chrono::year(year), std::chrono::month(month), std::chrono::day(day)};
  if (length != 14 || text.size() != 14 || !date.ok()) throw std::invalid_argument("not a time");
  const auto time = std::chrono::sys_days(date) + std::chrono::hours(hour) + std::chrono::minutes(minute) +
                    std::chrono::seconds(second);
  return std::chrono::duration_cast<std::chrono::seconds>(time.time_since_epoch()).count();
}

void OnServerUtcReceive(MessageReader& message) {
  const int handle = message.GetIntValue();
  KIVOResult result = Read<>(message).result;
  std::int64_t time = 0;
  try {
    if (result.IsSuccess()) time = ParseTime(message.GetStringValue());
  } catch (const std::invalid_argument& error) {
    result = BrokenAnswer(error);
  }
  KIVOLog::DebugResult(result, "Request server time", "request server time");
  FinishResult(handle, result, time);
}

// Without a screen of its own a failed answer counts as a no.
void OnShowTermsView(MessageReader& message) {
  const int handle = message.GetIntValue();
  Finish(handle, KIVOCallbackHandler::Instance().GetCallback<std::function<void(bool)>>(handle),
         message.GetBoolValue());
}

void OnMyProfileLoad(MessageReader& message) {
  const int handle = message.GetIntValue();
  const auto [values, result] = Read<std::int32_t>(message);
  KIVOLog::DebugResult(result, "Load my profile", "load my profile");
  FinishResult(handle, result, std::get<0>(values));
}

void OnItemDeliveryRequest(MessageReader& message) {
  const int handle = message.GetIntValue();
  const auto [values, result] = Read<KIVOItemDelivery>(message);
  KIVOLog::DebugResult(result, "Request item delivery", "request item delivery");
  Finish(handle, KIVOCallbackHandler::Instance().GetCallback<KIVOControlManager::OnItemDelivery>(handle), result,
         std::get<0>(values));
}

template <bool IsLastCall>
void OnCall(MessageReader& message) {
  const int handle = message.GetIntValue();
  KIVOCallbackHandler& callbacks = KIVOCallbackHandler::Instance();
  const auto simple = callbacks.GetCallback<std::function<void()>>(handle);
  const auto detailed = callbacks.GetCallback<KIVOCore::ResultDelegate>(handle);
  if (IsLastCall) callbacks.UnregisterCallback(handle);
  if (message.IsEmpty()) return simple ? simple() : void();
  const KIVOResult result = Read<>(message).result;
  if (detailed) detailed(result);
}

template <Signal<> KIVOEventListener::*Event>
void OnEvent(MessageReader&) {
  (KIVOEventListener::Instance().*Event)();
}

using Handler = void (*)(MessageReader& message);
const std::unordered_map<std::string_view, Handler> Handlers{
    {"onCompleted", OnCall<true>},
    {"OnEventCall", OnCall<false>},
    {"onLogin", OnLogin},
    {"onLogout", [](MessageReader& message) { OnResult<true>(message, "Logout", "logout"); }},
    {"onAccountReset", [](MessageReader& message) { OnResult<true>(message, "Reset account", "reset account"); }},
    {"onAccountWithdraw",
     [](MessageReader& message) { OnResult<true>(message, "Withdraw account", "withdraw account"); }},
    {"onSuspend", [](MessageReader& message) { OnResult<false>(message, "Suspend", "suspend"); }},
    {"onServicePropertiesLoad",
     [](MessageReader& message) { OnResult<false>(message, "Load service properties", "load service properties"); }},
    {"onShortTermTicketLoad",
     [](MessageReader& message) { OnData(message, "Load short-term ticket", "load short-term ticket"); }},
    {"onTransferKey", [](MessageReader& message) { OnData(message, "Transfer key", "transfer key"); }},
    {"onAccountMapping", OnAccountMapping},
    {"onAccountRemapping", OnAccountRemapping},
    {"onGuestMemberNoChange", OnGuestMemberNoChange},
    {"onServerUtcReceive", OnServerUtcReceive},
    {"onShowTermsView", OnShowTermsView},
    {"onMyProfileLoad", OnMyProfileLoad},
    {"onItemDeliveryRequest", OnItemDeliveryRequest},
    {"onBeforeLogin", OnEvent<&KIVOEventListener::BeforeLogin>},
    {"onAfterLogin", OnEvent<&KIVOEventListener::AfterLogin>},
    {"onBeforeLogout", OnEvent<&KIVOEventListener::BeforeLogout>},
    {"onAfterLogout", OnEvent<&KIVOEventListener::AfterLogout>},
    {"onBeforeResetAccount", OnEvent<&KIVOEventListener::BeforeResetAccount>},
    {"onAfterResetAccount", OnEvent<&KIVOEventListener::AfterResetAccount>},
    {"onBeforeMappingToAccount", OnEvent<&KIVOEventListener::BeforeMappingToAccount>},
    {"onAfterMappingToAccount", OnEvent<&KIVOEventListener::AfterMappingToAccount>},
};

}  // namespace

void Receive(const std::string& handler, const std::string& message) {
  const auto found = Handlers.find(handler);
  if (found == Handlers.end()) return KIVOLog::Error("An answer of an unknown kind");
  guarded("platform answer", [&] {
    MessageReader reader(message);
    found->second(reader);
  });
}

}  // namespace talvora::KIVOCallbackManager
