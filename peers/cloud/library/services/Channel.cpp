#include "peers/cloud/library/services/Ads.hpp"

namespace localcloud {

struct ChannelParams {
  std::string locale, push, entryPoint, group, channel, video;
  Int width = 0, height = 0;
  Bool separatePlayer = false;
};

// Simulates the view for videos and web pages. Shows nothing, but reports loading and closing to the game.
class Channel : public Service {
  enum Slot { Audio, Loaded };
  enum AudioAction { Create, Play, Release };
  enum LoadResult { Success, Cancelled, Redirected, Failed, Closed };
  enum class Stage { Shut, Loading, Open };

 public:
  Channel(SharedIdentity identity, std::string clientId)
      : Service(std::move(identity)), clientId(std::move(clientId)) {}

  std::string clientId;
  Context onAudio = 0, onLoaded = 0;

  bool IsOpen() const { return stage_ == Stage::Open; }

  void Open(const ChannelParams* params, Context handler) {
    onLoaded = handler;
    Load(params && !params->channel.empty() ? params->channel : "home", true);
  }

  void LoadUrl(const Text& url) { Load(url, url.starts_with("https://") || url.starts_with("http://")); }

  void Cancel() {
    if (stage_ != Stage::Loading) return;
    stage_ = Stage::Shut;
    RunInNextUpdate([this] { Raise(Loaded, onLoaded, Cancelled); });
  }

  void GoBack() {
    if (!IsOpen()) return;
    stage_ = Stage::Shut;
    RunInNextUpdate([this] {
      PlaySound(Release);
      Raise(Loaded, onLoaded, Closed);
    });
  }

  void HandleAdActions(Ads* ads) {
    if (const auto last = ads_.lock()) static_cast<Ads&>(*last).defaultAction = nullptr;
    ads_.reset();
    if (!ads) return;
    ads_ = ads->weak_from_this();
    ads->defaultAction = [self = weak_from_this(), this] {
      if (const auto alive = self.lock()) Load("home", true);
    };
  }

 private:
  void Load(const std::string& page, bool exists) {
    stage_ = Stage::Loading;
    const auto finish = [=, this, load = ++loads_](bool found) {
      if (load != loads_ || stage_ != Stage::Loading) return;
      stage_ = found ? Stage::Open : Stage::Shut;
      Raise(Loaded, onLoaded, found ? Success : Failed);
      if (!found) return;
      TheCloud().Log("channel " + page);
      PlaySound(Create);
      PlaySound(Play);
    };
    Request([=] { finish(false); }, [=] { finish(exists); });
  }

  void PlaySound(AudioAction action) const { Raise(Audio, onAudio, action, "jingle.ogg", "jingle"); }

  Stage stage_ = Stage::Shut;
  int loads_ = 0;  // identifies the latest load; earlier ones are ignored
  std::weak_ptr<Service> ads_;
};

// clang-format off
ENTRY(char*, DefaultChannelGroupId_get, (), NewText("default"))
ENTRY(ChannelParams*, new_Channel_Params, (), New<ChannelParams>())
DELETER(delete_Channel_Params)
TEXT_FIELD(Channel_Params_Locale, ChannelParams, locale)
FIELD(Int, Channel_Params_Width, ChannelParams, width)
FIELD(Int, Channel_Params_Height, ChannelParams, height)
TEXT_FIELD(Channel_Params_PushNotificationContent, ChannelParams, push)
TEXT_FIELD(Channel_Params_EntryPoint, ChannelParams, entryPoint)
FIELD(Bool, Channel_Params_SeparateVideoplayerActivityOnAndroid, ChannelParams, separatePlayer)
TEXT_FIELD(Channel_Params_GroupId, ChannelParams, group)
TEXT_FIELD(Channel_Params_ChannelId, ChannelParams, channel)
TEXT_FIELD(Channel_Params_VideoId, ChannelParams, video)

ENTRY(Channel*, new_Channel_1, (SharedIdentity* identity, Chars client),
      NewService<Channel>(IdentityOf(identity), Text(client)))
ENTRY(Channel*, new_Channel_2, (SharedIdentity* identity), NewService<Channel>(IdentityOf(identity), ""))
DELETER(delete_Channel)
ENTRY(void, Channel_director_connect, (Service* self, Fn a, Fn b), Connect(self, {a, b}))
ENTRY(void, Channel_SetClientId, (Channel* self, Chars client), At(self).clientId = Text(client))
ENTRY(void, Channel_SetChannelAudioCallback, (Channel* self, Context handler), At(self).onAudio = handler)
ENTRY(void, Channel_SetDefaultAdsActionHandler, (Channel* self, Ads* ads), At(self).HandleAdActions(ads))
ENTRY(void, Channel_OpenChannelView, (Channel* self, ChannelParams* params, Context handler),
      At(self).Open(params, handler))
ENTRY(void, Channel_CancelChannelViewLoading, (Channel* self), At(self).Cancel())
GETTER(Bool, Channel_IsChannelViewOpened, Channel, IsOpen())
ENTRY(void, Channel_NavigateBackChannelView, (Channel* self), At(self).GoBack())
ENTRY(void, Channel_LoadFromUrl_0, (Channel* self, Chars url, Int, Int, Chars, Chars, Chars, Bool, Chars, Chars),
      At(self).LoadUrl(url))
ENTRY(void, Channel_LoadFromUrl_1, (Channel* self, Chars url, Int, Int, Chars, Chars, Chars, Bool, Chars),
      At(self).LoadUrl(url))
ENTRY(void, Channel_LoadFromUrl_2, (Channel* self, Chars url, Int, Int, Chars, Chars, Chars, Bool),
      At(self).LoadUrl(url))
ENTRY(void, Channel_LoadFromUrl_3, (Channel* self, Chars url, Int, Int, Chars, Chars, Chars), At(self).LoadUrl(url))
ENTRY(void, Channel_LoadFromUrl_4, (Channel* self, Chars url, Int, Int, Chars, Chars), At(self).LoadUrl(url))
ENTRY(void, Channel_LoadFromUrl_5, (Channel* self, Chars url, Int, Int, Chars), At(self).LoadUrl(url))
ENTRY(void, Channel_LoadFromUrl_6, (Channel* self, Chars url, Int, Int), At(self).LoadUrl(url))
// clang-format on

}  // namespace localcloud
