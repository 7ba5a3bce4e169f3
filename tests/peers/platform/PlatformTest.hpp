#pragma once

#include "client/sdk/platform/KIVOControlManager.hpp"
#include "client/sdk/platform/core/KIVOEventListener.hpp"
#include "peers/platform/LocalPlatform.hpp"
#include "tests/client/foundation/TestGame.hpp"

namespace talvora {

// Members use the same directory one after the other, with a restart in between. This proves that data is stored.
class PlatformTest : public TestGame {
 protected:
  using MemberNos = kivo::MemberNos;
  static constexpr std::int32_t Done = KIVO_RESULT_CODE_SUCCESS;

  void SetUp() override { clock->time = WallClock::Time(std::chrono::seconds(1'700'000'000)); }  // 14 November 2023
  void configure(AppSettings& settings) override {
    settings.seed = ++starts_;
    settings.folders = Folders::below(folder.path / phone);
  }

  void Start(LocalPlatformSettings settings = {}) {
    settings.PagesUrl = "http://127.0.0.1:1";
    auto made = std::make_unique<LocalPlatform>(begin(), std::move(settings));
    platform = made.get();
    KivoNativeBridge::Instance().Connect(std::move(made));
    Game().Init();
  }
  std::int64_t SignIn(KIVOOAuthProviderType provider) {
    Game().Login(provider, {});
    frames(3);
    return Game().GetMemberNo();
  }
  std::int64_t As(const char* name) {
    Start({.AccountName = name, .MateLimit = 2});
    return SignIn(KIVOOAuthProviderType::Facebook);
  }
  static KIVOControlManager& Game() { return KIVOControlManager::Instance(); }

  // Returns the result code of a call.
  template <class Call, class... Arguments>
  std::int32_t Code(const Call& call, const Arguments&... arguments) {
    std::int32_t code = -1;
    std::invoke(call, arguments..., [&](const KIVOResult& result, auto&&...) { code = result.GetCode(); });
    frames(1);
    return code;
  }
  // Returns the payload of a call that must succeed.
  template <class... Payload, class Call, class... Arguments>
  auto Get(const Call& call, const Arguments&... arguments) {
    std::tuple<Payload...> payload;
    std::int32_t code = -1;
    std::invoke(call, arguments..., [&](const KIVOResult& result, Payload... values) {
      code = result.GetCode();
      payload = {std::move(values)...};
    });
    frames(1);
    EXPECT_EQ(code, Done);
    if constexpr (sizeof...(Payload) == 1)
      return std::get<0>(std::move(payload));
    else
      return payload;
  }

  LocalPlatform* platform = nullptr;
  std::string phone = "first";  // the device for the next start

 private:
  int starts_ = 0;
};

}  // namespace talvora
