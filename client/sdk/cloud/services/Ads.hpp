/*
 * Manages ads by placement, a name that the caller picks and passes to almost all the calls. A
 * placement is added with one of the AddPlacement forms, then shown, hidden, queried or tracked
 * under the same name. News comes back through handlers, which also receive the name. Calls that
 * carry a handler go through Start, the others through Call.
 */
#pragma once

#include "client/sdk/cloud/AdStates.hpp"
#include "client/sdk/cloud/binding/Service.hpp"
#include "client/sdk/cloud/identity/IdentitySessionBase.hpp"

namespace talvora::Zumbra {

// Shows ad feeds and videos at named placements. Screens use it through GameAds.
class Ads : public Service<Ads, "Ads"> {
 public:
  using State = AdState;
  using RewardResult = AdRewardResult;
  // Impression is 0 and Click is 1, and TrackEvent passes the value on as it is.
  enum class EventType { Impression, Click };

  using SizeChangedHandler =
      Handler<"Ads.SizeChangedHandler", void(const Text& placement, int width, int height), Lifetime::Held>;
  using ActionInvokedHandler =
      Handler<"Ads.ActionInvokedHandler", bool(const Text& placement, const Text& action), Lifetime::Held>;
  using RendererHandler = Handler<"Ads.RendererHandler",
                                  bool(const Text& placement, const Text& contentType, Bytes content), Lifetime::Kept>;
  using StateChangedHandler = Handler<"Ads.StateChangedHandler", void(const Text& placement, State), Lifetime::Held>;
  using NewContentHandler =
      Handler<"Ads.NewContentHandler", void(const Text& placement, int numberOfNewItems), Lifetime::Held>;
  using RewardResultHandler = Handler<"Ads.RewardResultHandler",
                                      void(const Text& placement, RewardResult, const Text& voucherId), Lifetime::Held>;
  using Slots = Director<SizeChangedHandler, ActionInvokedHandler, RendererHandler, StateChangedHandler,
                         NewContentHandler, RewardResultHandler>;

  using Service::Service;
  // Passes on the session's shared pointer, not the session wrapper itself.
  explicit Ads(const IdentitySessionBase& identity) : Service(New<Rethrows("new_Ads")>(), identity.SharedPtr()) {}

  // Returns nothing, so later changes are seen through the handlers or by asking GetState.
  void StartSession() { Call<"Ads_StartSession">(); }
  void AddPlacement(const Text& placement) { Call<Rethrows("Ads_AddPlacement_0")>(placement); }
  // The renderer belongs to the placement it is added with. It is the one handler type without a
  // setter below, and the only one marked Kept.
  void AddPlacement(const Text& placement, const RendererHandler& rendererHandler) {
    Start<Rethrows("Ads_AddPlacement_1")>(placement, rendererHandler);
  }
  // Takes whole numbers, so 0, 0, 1, 1 is an area one unit wide and high, while the same numbers
  // in AddPlacementNormalized cover the full screen. A fraction such as 0.5 passed here is cut to
  // 0.
  void AddPlacement(const Text& placement, int x, int y, int width, int height) {
    Call<Rethrows("Ads_AddPlacement_2")>(placement, x, y, width, height);
  }
  // Position and size are fractions of the screen.
  void AddPlacementNormalized(const Text& placement, float x, float y, float width, float height) {
    Call<Rethrows("Ads_AddPlacementNormalized")>(placement, x, y, width, height);
  }

  bool Show(const Text& placement) { return Call<Rethrows("Ads_Show"), bool>(placement); }
  void Hide(const Text& placement) { Call<Rethrows("Ads_Hide")>(placement); }
  State GetState(const Text& placement) const { return Call<Rethrows("Ads_GetState"), State>(placement); }
  void HandleClick(const Text& placement) { Call<Rethrows("Ads_HandleClick")>(placement); }

  void TrackEvent(const Text& placement, EventType type) { Call<Rethrows("Ads_TrackEvent_0")>(placement, type); }
  void TrackEvent(const Text& placement, EventType type, const Text& id) {
    Call<Rethrows("Ads_TrackEvent_1")>(placement, type, id);
  }
  // Names no placement, unlike the overload below. Tracking parameters have only the form with a
  // placement.
  void SetTargetingParams(const TextMap& params) { Call<Rethrows("Ads_SetTargetingParams_0")>(params); }
  void SetTargetingParams(const Text& placement, const TextMap& params) {
    Call<Rethrows("Ads_SetTargetingParams_1")>(placement, params);
  }
  void SetTrackingParams(const Text& placement, const TextMap& params) {
    Call<Rethrows("Ads_SetTrackingParams")>(placement, params);
  }

  // Pass an empty handler to remove the previous one.
  void SetStateChangedHandler(const StateChangedHandler& handler) { Start<"Ads_SetStateChangedHandler">(handler); }
  // The setters take no placement. One handler of each type serves them all and tells them apart
  // by its first argument.
  void SetSizeChangedHandler(const SizeChangedHandler& handler) { Start<"Ads_SetSizeChangedHandler">(handler); }
  void SetActionInvokedHandler(const ActionInvokedHandler& handler) { Start<"Ads_SetActionInvokedHandler">(handler); }
  void SetRewardResultHandler(const RewardResultHandler& handler) { Start<"Ads_SetRewardResultHandler">(handler); }
  void SetNewContentHandler(const NewContentHandler& handler) { Start<"Ads_SetNewContentHandler">(handler); }
};

}  // namespace talvora::Zumbra
