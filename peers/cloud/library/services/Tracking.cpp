/*
 * Turns analytics and tracking calls into lines in the cloud's log. A tracker writes one line when
 * it is made and one for each tracked event, using a table of tokens that AppTrack_SetEventTokens
 * replaces as a whole. Sales, custom events and analytics go straight to the log without using the
 * object they are called on.
 */
#include "peers/cloud/library/core/Service.hpp"

namespace localcloud {

// The local analytics and tracking services only log the events that they receive.

struct TrackerParams {
  std::string vendor, publisher, client;
};

struct Tracker {
  TextsByNumber tokens;

  // The parameters may be null, which logs the vendor as "none". They are read only here, so
  // changing them later has no effect on the tracker.
  Tracker(const TrackerParams* params, bool debug) {
    TheCloud().Log("tracker " + (params ? params->vendor : "none") + (debug ? " debug" : ""));
  }
  // An event without a token is logged by its number: 7 gives "track 7".
  void Track(Int event) const {
    const std::string* token = Lookup(tokens, event);
    TheCloud().Log("track " + (token ? *token : std::to_string(event)));
  }
};

// clang-format off
ENTRY(void*, new_Analytics, (SharedIdentity* identity), NewCopy(IdentityOf(identity)))
DELETER(delete_Analytics)
ENTRY(void, Analytics_Log_0, (void*, Chars event, TextMap* details),
      TheCloud().Log("analytics " + Text(event), At(details)))
ENTRY(void, Analytics_Log_1, (void*, Chars event), TheCloud().Log("analytics " + Text(event)))

ENTRY(TrackerParams*, new_AppTrack_Params, (), New<TrackerParams>())
DELETER(delete_AppTrack_Params)
TEXT_FIELD(AppTrack_Params_Vendor, TrackerParams, vendor)
TEXT_FIELD(AppTrack_Params_PublisherId, TrackerParams, publisher)
TEXT_FIELD(AppTrack_Params_ClientId, TrackerParams, client)

// `identity` can't be null, but the session that it refers to can.
ENTRY(Tracker*, new_AppTrack, (SharedIdentity* identity, TrackerParams* params, Bool debug),
      ThrowIfNull(identity), New<Tracker>(params, debug))
DELETER(delete_AppTrack)
ENTRY(void, AppTrack_TrackEvent, (Tracker* self, Int event), At(self).Track(event))
ENTRY(void, AppTrack_TrackSale, (Tracker*, Chars amount, Chars currency),
      TheCloud().Log("track sale " + Text(amount) + " " + Text(currency)))
ENTRY(void, AppTrack_TrackCustomEvent, (Tracker*, Chars token), TheCloud().Log("track " + Text(token)))
ENTRY(void, AppTrack_SetEventTokens, (Tracker* self, TextsByNumber* tokens), At(self).tokens = At(tokens))
// clang-format on

}  // namespace localcloud
