/*
 * Compares the function names that the binding declares with those that the library really
 * exports, in both directions. Names that the binding declares but doesn't call are gathered from
 * UncalledEntries and from the Slots of each service, and the library must not have them. The
 * remaining names of ZUMBRASDKPINVOKE::EntryNames must all be found, apart from those of the local
 * cloud itself. The template instantiations matter because a name is listed only if the function
 * that uses it is instantiated.
 */
#include "client/sdk/cloud/UncalledEntries.hpp"
#include "client/sdk/cloud/identity/IdentityToSessionMigration.hpp"
#include "client/sdk/cloud/services/Analytics.hpp"
#include "client/sdk/cloud/services/AppConfiguration.hpp"
#include "client/sdk/cloud/services/AppTrack.hpp"
#include "client/sdk/cloud/services/Assets.hpp"
#include "client/sdk/cloud/services/Channel.hpp"
#include "client/sdk/cloud/services/NetworkTime.hpp"
#include "client/sdk/cloud/services/PushNotifications.hpp"
#include "client/sdk/cloud/services/Storage.hpp"
#include "client/sdk/cloud/services/TestDevice.hpp"
#include "client/sdk/cloud/social/Flow.hpp"
#include "client/sdk/cloud/social/Leaderboard.hpp"
#include "client/sdk/cloud/social/Mailbox.hpp"
#include "client/sdk/cloud/social/Matchmakers.hpp"
#include "client/sdk/cloud/social/Messaging.hpp"
#include "tests/client/sdk/cloud/TestCloud.hpp"

namespace talvora::Zumbra {

// Only instantiated functions are listed, so instantiate all members of these templates.
template class NativeMap<Text, Text>;
template class NativeMap<Text, Variant>;
template class NativeMap<Text, Assets::Info>;
template class NativeMap<Text, OtherPlayer>;
template class NativeMap<Text, std::int32_t>;
template class NativeMap<AppTrack::Event, Text>;
template class NativeMap<NetworkProvider, Text>;
template class NativeList<Text>;
template class NativeList<std::uint8_t>;
template class NativeList<Flow::Participant>;
template class NativeList<Leaderboard::Score>;
template class NativeList<Leaderboard::Result>;
template class NativeList<Message>;
template class NativeList<Messaging::FetchRequest>;
template class NativeList<Messaging::FetchResponse>;
template class NativeList<Payment::Voucher>;
template class NativeList<Payment::Product>;

namespace {

using Names = std::set<std::string_view>;

// Instantiates the copy constructors too.
template <class... Proxies>
void NameCopies() {
  // The lambda is never called, so no proxy is made or copied. Compiling its body is enough to
  // instantiate each copy constructor.
  [[maybe_unused]] const auto never = [](const Proxies&... each) { (Proxies(each), ...); };
}

template <class... Entries>
void AddNames(Names& names, EntryTable<Entries...>) {
  // The set keeps views, so the names must outlive it. A name that appears twice is kept once.
  names.insert({Entries::EntryName...});
}

template <class... Handlers>
void AddNames(Names& names, Director<Handlers...>) {
  // Each handler adds two names, one for its default call and one for its explicit default call.
  names.insert({Handlers::NativeDefault::EntryName..., Handlers::ExplicitNativeDefault::EntryName...});
}

template <class... Services>
Names UncalledNames() {
  Names names;
  // The table is passed only for its type, from which the overload deduces the pack of entries.
  // The Slots of the services below work the same way.
  AddNames(names, UncalledEntries());
  (AddNames(names, typename Services::Slots()), ...);
  return names;
}

using EntriesTest = TestCloud;

// The binding and the library spell all names independently, so a typo on either side shows here.
TEST_F(EntriesTest, LibraryExportsExactlyTheDeclaredFunctions) {
  NameCopies<StringDict, VariantDict, AssetsInfoDict, OtherPlayerDict, MessagingActorPermissionsDict, EventTokensDict,
             NetworkProviderDict, StringList, ByteList, FlowParticipants, LeaderboardScores, LeaderboardResults,
             Messages, MessagingFetchRequests, MessagingFetchResponses, WalletVouchers, CatalogProducts, PlayerData,
             OtherPlayerData, Messaging::ActorHandle, Messaging::ActorPermissions, Messaging::ActorInfo,
             Messaging::FetchRequest>();
  const Names uncalled =
      UncalledNames<Ads, AppConfiguration, Assets, Channel, Flow, GameCenterNetworkCredentialsBuilder,
                    IdentityToSessionMigration, Leaderboard, Mailbox, Messaging, NetworkTime, OfflineMatchmaker,
                    OnlineMatchmaker, Payment, Player, PushNotifications, Session, Storage, TestDevice>();
  // The loop can't notice a name that vanished from the tables, but the count can. When entries
  // are added or removed, this number must change with them.
  EXPECT_EQ(uncalled.size(), 182u);
  // A view needn't end with a null character, so each name is copied to a string before the
  // lookup.
  for (const std::string_view name : uncalled)
    EXPECT_FALSE(ZUMBRASDKPINVOKE::FindFunction(std::string(name).c_str())) << name;

  Names called;
  for (const std::string_view name : ZUMBRASDKPINVOKE::EntryNames()) {
    // Uncalled names are listed too, and were checked above. Without this filter they would be
    // expected both to exist and not to exist.
    if (!name.starts_with("LocalCloud_") && !uncalled.contains(name)) called.insert(name);
  }
  EXPECT_EQ(called.size(), 922u);
  for (const std::string_view name : called)
    EXPECT_TRUE(ZUMBRASDKPINVOKE::FindFunction(std::string(name).c_str())) << name;
}

}  // namespace
}  // namespace talvora::Zumbra
