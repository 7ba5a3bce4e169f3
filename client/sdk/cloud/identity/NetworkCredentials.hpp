#pragma once

#include "client/sdk/cloud/binding/Service.hpp"

namespace talvora::Zumbra {

enum class NetworkProvider {
  ProviderFacebook,
  ProviderGameCenter,
  ProviderDummy,
  ProviderMorvaleAccount,
  ProviderGoogle
};

template <>
inline constexpr Name MapClass<NetworkProvider, Text> = "NetworkProviderDict";
using NetworkProviderDict = NativeMap<NetworkProvider, Text>;

// A login for a network such as Facebook. Used to sign the player in, or to link the network to the account.
class NetworkCredentials : public Proxy<"NetworkCredentials", Rethrows("new_NetworkCredentials_1")> {
 public:
  using Proxy::Proxy;
  NetworkCredentials(NetworkProvider provider, const Text& credentials)
      : Proxy(New<Rethrows("new_NetworkCredentials_0")>(), provider, credentials) {}

  NetworkProvider GetNetworkProvider() const {
    return Call<"NetworkCredentials_GetNetworkProvider", NetworkProvider>();
  }
  Text GetNetworkName() const { return Call<"NetworkCredentials_GetNetworkName", Text>(); }
  Text GetCredentials() const { return Call<"NetworkCredentials_GetCredentials", Text>(); }
};

struct DummyNetworkCredentialsBuilder : Proxy<"DummyNetworkCredentialsBuilder"> {
  DummyNetworkCredentialsBuilder(Handle cPtr, bool cMemoryOwn) : Proxy(cPtr, cMemoryOwn) {}
  static NetworkCredentials Create(const Text& id) {
    return CallNative<Rethrows("DummyNetworkCredentialsBuilder_Create"), NetworkCredentials>(id);
  }
};

struct FacebookNetworkCredentialsBuilder : Proxy<"FacebookNetworkCredentialsBuilder"> {
  FacebookNetworkCredentialsBuilder(Handle cPtr, bool cMemoryOwn) : Proxy(cPtr, cMemoryOwn) {}
  static NetworkCredentials Create(const Text& accessToken) {
    return CallNative<Rethrows("FacebookNetworkCredentialsBuilder_Create"), NetworkCredentials>(accessToken);
  }
};

struct MorvaleAccountNetworkCredentialsBuilder : Proxy<"MorvaleAccountNetworkCredentialsBuilder"> {
  MorvaleAccountNetworkCredentialsBuilder(Handle cPtr, bool cMemoryOwn) : Proxy(cPtr, cMemoryOwn) {}
  static NetworkCredentials Create(const Text& email, const Text& password) {
    return CallNative<Rethrows("MorvaleAccountNetworkCredentialsBuilder_Create"), NetworkCredentials>(email, password);
  }
};

struct GoogleNetworkCredentialsBuilder : Proxy<"GoogleNetworkCredentialsBuilder"> {
  GoogleNetworkCredentialsBuilder(Handle cPtr, bool cMemoryOwn) : Proxy(cPtr, cMemoryOwn) {}
  static NetworkCredentials Create(const Text& appClientId, const Text& appClientSecret, const Text& serverAuthCode,
                                   const Text& redirectUri) {
    return CallNative<Rethrows("GoogleNetworkCredentialsBuilder_Create_0"), NetworkCredentials>(
        appClientId, appClientSecret, serverAuthCode, redirectUri);
  }
  static NetworkCredentials Create(const Text& appClientId, const Text& accessToken) {
    return CallNative<Rethrows("GoogleNetworkCredentialsBuilder_Create_1"), NetworkCredentials>(appClientId,
                                                                                                accessToken);
  }
};

class GameCenterNetworkCredentialsBuilder
    : public Service<GameCenterNetworkCredentialsBuilder, "GameCenterNetworkCredentialsBuilder"> {
 public:
  using AuthenticateSuccessCallback =
      Handler<"GameCenterNetworkCredentialsBuilder.AuthenticateSuccessCallback", void(NetworkCredentials)>;
  using AuthenticateFailureCallback =
      Handler<"GameCenterNetworkCredentialsBuilder.AuthenticateFailureCallback", void(const Text& message)>;
  using Slots = Director<AuthenticateSuccessCallback, AuthenticateFailureCallback>;

  using Service::Service;
  GameCenterNetworkCredentialsBuilder() : Service(New<"new_GameCenterNetworkCredentialsBuilder">()) {}

  static NetworkCredentials Create(const Text& playerId, const Text& bundleId, const Text& salt,
                                   const Text& publicKeyUrl, const Text& signature, std::uint64_t timestamp) {
    return CallNative<Rethrows("GameCenterNetworkCredentialsBuilder_Create"), NetworkCredentials>(
        playerId, bundleId, salt, publicKeyUrl, signature, timestamp);
  }
  void Authenticate(const AuthenticateSuccessCallback& onSuccess, const AuthenticateFailureCallback& onFailure) {
    Start<"GameCenterNetworkCredentialsBuilder_Authenticate">(onSuccess, onFailure);
  }
};

}  // namespace talvora::Zumbra
