/*
 * Reports game events and sales through a native tracker, with or without an identity session.
 * Listed events are sent by their enum value, and SetEventTokens supplies the text tokens for
 * them; TrackCustomEvent takes a token directly.
 */
#pragma once

#include "client/sdk/cloud/identity/IdentitySessionBase.hpp"

namespace talvora::Zumbra {

// Sale is 0 and PlayerProgress1 is 3, so progress step n has the value n + 2, up to 12 for step
// 10. Add new events at the end to keep these numbers.
enum class AppTrackEvent {
  Sale,
  Signup,
  TutorialPassed,
  PlayerProgress1,
  PlayerProgress2,
  PlayerProgress3,
  PlayerProgress4,
  PlayerProgress5,
  PlayerProgress6,
  PlayerProgress7,
  PlayerProgress8,
  PlayerProgress9,
  PlayerProgress10
};

// Names the native class for a map from events to text. The specialization must come before the
// first use of such a map, which is why the enum stands outside AppTrack.
template <>
inline constexpr Name MapClass<AppTrackEvent, Text> = "EventTokensDict";
using EventTokensDict = NativeMap<AppTrackEvent, Text>;

// Reports events and sales to an attribution service.
class AppTrack : public Proxy<"AppTrack"> {
 public:
  using Event = AppTrackEvent;

  class Params : public Proxy<"AppTrack_Params"> {
   public:
    using Proxy::Proxy;
    Params() : Proxy(New<"new_AppTrack_Params">()) {}

    ZUMBRA_FIELD(Text, Vendor)
    ZUMBRA_FIELD(Text, PublisherId)
    ZUMBRA_FIELD(Text, ClientId)
  };

  using Proxy::Proxy;
  // `identity` and `params` may be null.
  AppTrack(const IdentitySessionBase* identity, const Params* params, bool debugMode)
      : Proxy(New<Rethrows("new_AppTrack")>(), identity ? identity->SharedPtr().CPtr() : SwigTools::GetEmptySession(),
              getCPtr(params), debugMode) {}

  void TrackEvent(Event event) { Call<"AppTrack_TrackEvent">(event); }
  // The amount is text, so the caller does the formatting.
  void TrackSale(const Text& amount, const Text& currency) { Call<Rethrows("AppTrack_TrackSale")>(amount, currency); }
  void TrackCustomEvent(const Text& eventToken) { Call<Rethrows("AppTrack_TrackCustomEvent")>(eventToken); }
  void SetEventTokens(const std::map<Event, Text>& eventTokens) {
    Call<Rethrows("AppTrack_SetEventTokens")>(eventTokens);
  }
};

}  // namespace talvora::Zumbra
