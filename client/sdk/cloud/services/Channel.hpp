/*
 * Opens a view for videos and pages, steps back in it and can cancel its loading. There are two
 * ways in: OpenChannelView takes a Params record and a handler for the load result, while
 * LoadFromUrl takes an address with separate arguments and no handler. Audio requests reach the
 * game through a callback, and an Ads object can be set as the default for ad actions.
 */
#pragma once

#include "client/sdk/cloud/services/Ads.hpp"

namespace talvora::Zumbra {

// Shows videos and pages in a view that the library draws.
class Channel : public Service<Channel, "Channel"> {
 public:
  // Tells the audio handler what to do with the sound, which is given by filename and id.
  enum class AudioAction { Create, Play, Release };
  // Success is 0. Cancelled, Redirected and Closed are separate from Failed, so a handler
  // shouldn't treat every value other than Success as an error.
  enum class LoadResult { Success, Cancelled, Redirected, Failed, Closed };

  // Holds the options for OpenChannelView. Create it empty, then set the fields that are needed.
  class Params : public Proxy<"Channel_Params"> {
   public:
    using Proxy::Proxy;
    Params() : Proxy(New<"new_Channel_Params">()) {}

    ZUMBRA_FIELD(Text, Locale)
    ZUMBRA_FIELD(std::int32_t, Width)
    ZUMBRA_FIELD(std::int32_t, Height)
    ZUMBRA_FIELD(Text, PushNotificationContent)
    ZUMBRA_FIELD(Text, EntryPoint)
    ZUMBRA_FIELD(bool, SeparateVideoplayerActivityOnAndroid)
    ZUMBRA_FIELD(Text, GroupId)
    ZUMBRA_FIELD(Text, ChannelId)
    ZUMBRA_FIELD(Text, VideoId)
  };

  using ChannelAudioHandler =
      Handler<"Channel.ChannelAudioHandler", void(AudioAction, const Text& filename, const Text& id), Lifetime::Held>;
  using ChannelLoadedHandler = Handler<"Channel.ChannelLoadedHandler", void(LoadResult), Lifetime::Held>;
  using Slots = Director<ChannelAudioHandler, ChannelLoadedHandler>;

  using Service::Service;
  // The client id can be given here or later through SetClientId. The native constructor names are
  // numbered from 1, not 0, so don't renumber them to match the other services.
  Channel(const IdentitySessionBase& identity, const Text& clientId)
      : Service(New<Rethrows("new_Channel_1")>(), identity.SharedPtr(), clientId) {}
  explicit Channel(const IdentitySessionBase& identity)
      : Service(New<Rethrows("new_Channel_2")>(), identity.SharedPtr()) {}

  void SetClientId(const Text& clientId) { Call<Rethrows("Channel_SetClientId")>(clientId); }
  void SetChannelAudioCallback(const ChannelAudioHandler& audioHandler) {
    Start<"Channel_SetChannelAudioCallback">(audioHandler);
  }
  // `ads` may be null. The caller must keep it alive.
  void SetDefaultAdsActionHandler(const Ads* ads) { Call<"Channel_SetDefaultAdsActionHandler">(getCPtr(ads)); }

  // `params` may be null. `loadedHandler` replaces the previous handler, even if it's empty.
  void OpenChannelView(const Params* params, const ChannelLoadedHandler& loadedHandler) {
    Start<"Channel_OpenChannelView">(getCPtr(params), loadedHandler);
  }
  void CancelChannelViewLoading() { Call<"Channel_CancelChannelViewLoading">(); }
  // Asks the native side on each call and keeps no flag here, so two calls in a row may differ.
  bool IsChannelViewOpened() const { return Call<"Channel_IsChannelViewOpened", bool>(); }
  // Returns nothing. Ask IsChannelViewOpened afterwards to learn whether the view is still open.
  void NavigateBackChannelView() { Call<"Channel_NavigateBackChannelView">(); }

  // The overloads with fewer parameters use the library's defaults.
  void LoadFromUrl(const Text& url, int width, int height, const Text& locale, const Text& pushNotificationContent,
                   const Text& entryPoint, bool separateVideoplayer, const Text& clientId, const Text& referrerAppUrl) {
    // The number in the native name is nine minus the count of arguments: all nine use
    // LoadFromUrl_0, and the shortest form with three uses LoadFromUrl_6. Keep number and argument
    // list in step, as each name stands for a different native function.
    Call<Rethrows("Channel_LoadFromUrl_0")>(url, width, height, locale, pushNotificationContent, entryPoint,
                                            separateVideoplayer, clientId, referrerAppUrl);
  }
  // Arguments can be left out only from the end. A caller who wants to give a client id must also
  // give the seven arguments before it.
  void LoadFromUrl(const Text& url, int width, int height, const Text& locale, const Text& pushNotificationContent,
                   const Text& entryPoint, bool separateVideoplayer, const Text& clientId) {
    Call<Rethrows("Channel_LoadFromUrl_1")>(url, width, height, locale, pushNotificationContent, entryPoint,
                                            separateVideoplayer, clientId);
  }
  // A string literal converts to bool, so a client id passed as the seventh argument would select
  // this overload and count as true. It belongs in eighth place.
  void LoadFromUrl(const Text& url, int width, int height, const Text& locale, const Text& pushNotificationContent,
                   const Text& entryPoint, bool separateVideoplayer) {
    Call<Rethrows("Channel_LoadFromUrl_2")>(url, width, height, locale, pushNotificationContent, entryPoint,
                                            separateVideoplayer);
  }
  void LoadFromUrl(const Text& url, int width, int height, const Text& locale, const Text& pushNotificationContent,
                   const Text& entryPoint) {
    Call<Rethrows("Channel_LoadFromUrl_3")>(url, width, height, locale, pushNotificationContent, entryPoint);
  }
  void LoadFromUrl(const Text& url, int width, int height, const Text& locale, const Text& pushNotificationContent) {
    Call<Rethrows("Channel_LoadFromUrl_4")>(url, width, height, locale, pushNotificationContent);
  }
  void LoadFromUrl(const Text& url, int width, int height, const Text& locale) {
    Call<Rethrows("Channel_LoadFromUrl_5")>(url, width, height, locale);
  }
  // The least a caller can give: an address and a size in whole numbers.
  void LoadFromUrl(const Text& url, int width, int height) {
    Call<Rethrows("Channel_LoadFromUrl_6")>(url, width, height);
  }
};

}  // namespace talvora::Zumbra
