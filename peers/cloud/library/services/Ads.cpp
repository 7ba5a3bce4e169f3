/*
 * Simulates ad placements, which are loaded, shown and hidden by name. Add starts a load, a loaded
 * placement can be shown, and SetState is the one place that changes its state, tells the game and
 * calls the presenter. Videos take an extra path: EndVideo hides them, reports a reward and loads
 * them again, because each load is good for one showing. Other ads stay loaded after they are
 * hidden.
 */
#include "peers/cloud/library/services/Ads.hpp"

#include <utility>

#include "peers/cloud/library/core/Json.hpp"

namespace localcloud {

namespace {

constexpr Int ItemsOfAFeed = 3;

bool IsVideo(const std::string& placement) { return placement.starts_with("RewardVideo"); }

void DeleteAds(Ads* ads) {
  // Hide the ads while the service still exists, so that the presenter removes those on screen.
  At(ads).HideAll();
  Delete(ads);
}

void EndVideos(const Text& placement, Ads::Reward reward) {
  for (const auto& ads : TheCloud().All<Ads>()) {
    // Ads that belong to another device keep running, even if their placement has the same name.
    if (ads->device == TheCloud().Device()) ads->EndVideo(placement, reward);
  }
}

void LogAdEvent(const Text& placement, Int type, const Text& id) {
  // Type 0 is an impression and every other number counts as a click.
  TheCloud().Log((type == 0 ? "ad impression " : "ad click ") + placement + (id.empty() ? "" : " " + id));
}

}  // namespace

void Ads::Add(const Text& name, Placement placement) {
  // Adding a known name again changes its position or renderer but keeps its progress, so a
  // visible ad stays visible and a loaded one isn't loaded twice.
  if (const Placement* known = Lookup(placements_, name)) {
    placement.state = known->state;
    placement.loaded = known->loaded;
  }
  placements_[name] = placement;
  if (!placement.loaded) Load(name);
}

void Ads::Load(const std::string& name) {
  Request([=, this] { SetState(name, Failed); },
          [=, this] {
            // Several loads can be pending for one name, for example after two calls to Add. The
            // first sets the flag, and the others stop here without a second event.
            if (std::exchange(placements_[name].loaded, true)) return;
            SetState(name, Ready);
            if (!IsVideo(name)) Raise(NewContent, onNewContent, name, ItemsOfAFeed);
          });
}

void Ads::SetState(const std::string& name, State state) {
  Placement& placement = placements_[name];
  // The exchange stores the new state and returns the old one. Going from Ready to Hidden raises
  // an event but ends at the check below, because nothing on screen changes.
  const bool wasShown = std::exchange(placement.state, state) == Shown, shown = state == Shown;
  RunInNextUpdate([=, this] { Raise(StateChanged, onState, name, state); });
  if (shown == wasShown) return;
  TheCloud().Log((shown ? "ad shown " : "ad hidden ") + name);
  // A placement with its own renderer is drawn by the game, so the presenter must stay out of it.
  const Presenter present = placement.renderer ? nullptr : TheCloud().presenter;
  if (present) present(name.c_str(), shown, IsVideo(name), placement.x, placement.y, placement.width, placement.height);
}

bool Ads::Show(const Text& name) {
  const Placement* found = Lookup(placements_, name);
  if (!found || !found->loaded) return false;
  if (found->state == Shown) return true;
  const auto alive = shared_from_this();  // keeps this service alive if the renderer deletes it
  // A copy, because the renderer may call back and change or remove what `found` points to.
  const Placement placement = *found;
  const std::string content = ToJson(TextMap{{"placement", name}});
  // The renderer can refuse the content. The placement then counts as Failed but stays loaded, so
  // the game can try Show again.
  if (placement.renderer &&
      !Raise<Bool>(Render, placement.renderer, name, "application/json", Bytes(content.begin(), content.end()))) {
    SetState(name, Failed);
    return false;
  }
  SetState(name, Shown);
  if (placement.pixelsWide > 0) {
    RunInNextUpdate([=, this] { Raise(SizeChanged, onSize, name, placement.pixelsWide, placement.pixelsHigh); });
  }
  return true;
}

void Ads::Hide(const Text& name) {
  if (StateOf(name) != Shown) return;
  // Hiding a video ends it early, so the game still gets a reward event, with Canceled and no
  // voucher.
  IsVideo(name) ? EndVideo(name, Canceled) : SetState(name, Hidden);
}

void Ads::HideAll() {
  for (const auto& [name, placement] : placements_) {
    // Bypasses EndVideo, so videos are hidden without a reward event or a new load.
    if (placement.state == Shown) SetState(name, Hidden);
  }
}

Ads::State Ads::StateOf(const Text& name) const {
  const Placement* placement = Lookup(placements_, name);
  // An unknown name counts as Failed, which also makes Hide, Click and EndVideo ignore it.
  return placement ? placement->state : Failed;
}

void Ads::Click(const Text& name) {
  if (StateOf(name) != Shown) return;
  RunInNextUpdate([=, this] {
    // The default action runs only if the game's handler returns false.
    if (!Raise<Bool>(ActionInvoked, onAction, name, "open-channel") && defaultAction) defaultAction();
  });
}

void Ads::EndVideo(const Text& name, Reward reward) {
  if (!IsVideo(name) || StateOf(name) != Shown) return;
  // Clear the flag before loading again, because Load does nothing for a placement that is marked
  // as loaded. It also keeps Show from repeating the video until the new load is done.
  placements_[name].loaded = false;
  SetState(name, Hidden);
  // Only a completed video uses up a voucher id. Otherwise the voucher is empty.
  const std::string voucher = reward == Completed ? TheCloud().NewId("voucher") : "";
  RunInNextUpdate([=, this] { Raise(RewardResult, onReward, name, reward, voucher); });
  Load(name);
}

// clang-format off
ENTRY(Ads*, new_Ads, (SharedIdentity* identity), NewService<Ads>(IdentityOf(identity)))
ENTRY(void, delete_Ads, (Ads* self), DeleteAds(self))
ENTRY(void, Ads_director_connect, (Service* self, Fn a, Fn b, Fn c, Fn d, Fn e, Fn f),
      Connect(self, {a, b, c, d, e, f}))
ENTRY(void, Ads_StartSession, (Ads*), TheCloud().Log("ad session"))
ENTRY(void, Ads_AddPlacement_0, (Ads* self, Chars name), At(self).Add(name, {}))
ENTRY(void, Ads_AddPlacement_1, (Ads* self, Chars name, Context renderer), At(self).Add(name, {.renderer = renderer}))
ENTRY(void, Ads_AddPlacement_2, (Ads* self, Chars name, Int, Int, Int width, Int height),
      At(self).Add(name, {.pixelsWide = width, .pixelsHigh = height}))
ENTRY(void, Ads_AddPlacementNormalized, (Ads* self, Chars name, float x, float y, float width, float height),
      At(self).Add(name, {x, y, width, height}))
ENTRY(Bool, Ads_Show, (Ads* self, Chars name), At(self).Show(name))
ENTRY(void, Ads_Hide, (Ads* self, Chars name), At(self).Hide(name))
ENTRY(Int, Ads_GetState, (Ads* self, Chars name), At(self).StateOf(name))
ENTRY(void, Ads_HandleClick, (Ads* self, Chars name), At(self).Click(name))
ENTRY(void, Ads_TrackEvent_0, (Ads*, Chars name, Int type), LogAdEvent(name, type, ""))
ENTRY(void, Ads_TrackEvent_1, (Ads*, Chars name, Int type, Chars id), LogAdEvent(name, type, id))
ENTRY(void, Ads_SetTargetingParams_0, (Ads*, TextMap* params), TheCloud().Log("ad targeting", At(params)))
ENTRY(void, Ads_SetTargetingParams_1, (Ads*, Chars name, TextMap* params),
      TheCloud().Log("ad targeting " + Text(name), At(params)))
ENTRY(void, Ads_SetTrackingParams, (Ads*, Chars name, TextMap* params),
      TheCloud().Log("ad tracking " + Text(name), At(params)))
ENTRY(void, Ads_SetStateChangedHandler, (Ads* self, Context handler), At(self).onState = handler)
ENTRY(void, Ads_SetSizeChangedHandler, (Ads* self, Context handler), At(self).onSize = handler)
ENTRY(void, Ads_SetActionInvokedHandler, (Ads* self, Context handler), At(self).onAction = handler)
ENTRY(void, Ads_SetRewardResultHandler, (Ads* self, Context handler), At(self).onReward = handler)
ENTRY(void, Ads_SetNewContentHandler, (Ads* self, Context handler), At(self).onNewContent = handler)

// Called by the game's video view.
ENTRY(void, LocalCloud_EndVideo, (Chars name, Ads::Reward reward), EndVideos(name, reward))
// clang-format on

}  // namespace localcloud
