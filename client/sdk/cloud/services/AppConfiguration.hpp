/*
 * Asks for the settings with Fetch and answers through one of two callbacks: the JSON text, or an
 * error code with a message. Fetch itself returns nothing, so code that needs the settings must
 * continue from the success callback.
 */
#pragma once

#include "client/sdk/cloud/binding/Service.hpp"
#include "client/sdk/cloud/identity/IdentitySessionBase.hpp"

namespace talvora::Zumbra {

// Fetches the game's settings from the cloud, as a JSON document.
class AppConfiguration : public Service<AppConfiguration, "AppConfiguration"> {
 public:
  // ErrorSignatureMismatch is 0, so a zero code is still an error.
  enum class ErrorCode { ErrorSignatureMismatch, ErrorOther };
  using SuccessCallback = Handler<"AppConfiguration.SuccessCallback", void(const Text& json)>;
  using ErrorCallback = Handler<"AppConfiguration.ErrorCallback", void(ErrorCode, const Text& message)>;
  using Slots = Director<SuccessCallback, ErrorCallback>;

  using Service::Service;
  explicit AppConfiguration(const IdentitySessionBase& identity)
      : Service(New<Rethrows("new_AppConfiguration")>(), identity.SharedPtr()) {}

  void Fetch(const SuccessCallback& onSuccess, const ErrorCallback& onError) {
    Start<"AppConfiguration_Fetch">(onSuccess, onError);
  }
};

}  // namespace talvora::Zumbra
