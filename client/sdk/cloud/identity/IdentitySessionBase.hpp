#pragma once

#include <memory>

#include "client/sdk/cloud/identity/Variant.hpp"

namespace talvora::Zumbra {

class IdentitySessionParameters : public Proxy<"IdentitySessionParameters"> {
 public:
  using Proxy::Proxy;
  IdentitySessionParameters() : Proxy(New<"new_IdentitySessionParameters">()) {}
  IdentitySessionParameters(const IdentitySessionParameters& other);
  IdentitySessionParameters(IdentitySessionParameters&&) = default;
  IdentitySessionParameters& operator=(IdentitySessionParameters&&) = default;

  ZUMBRA_FIELD(Text, ServerUrl)
  ZUMBRA_FIELD(Text, ClientId)
  ZUMBRA_FIELD(Text, ClientVersion)
  ZUMBRA_FIELD(Text, ClientSecret)
  ZUMBRA_FIELD(Text, Locale)
  ZUMBRA_FIELD(Text, DistributionChannel)
  ZUMBRA_FIELD(Text, Definition)
  ZUMBRA_FIELD(Text, BuildId)
};

// A shared pointer to a native session. The session is deleted when its last shared pointer is released.
class IdentitySessionBaseSharedPtr
    : public Proxy<"IdentitySessionBaseSharedPtr", "", "SwigTools_FreeIdentitySharedPtr"> {
 public:
  explicit IdentitySessionBaseSharedPtr(Handle cPtr = nullptr, bool isOwner = true) : Proxy(cPtr, isOwner) {}
};

// Like IdentitySessionBaseSharedPtr, but typed as the derived class Session. A copy refers to the same session.
class SessionSharedPtr
    : public Proxy<"SessionSharedPtr", "SwigTools_CopySessionSharedPtr", "SwigTools_FreeSessionSharedPtr"> {
 public:
  explicit SessionSharedPtr(Handle cPtr = nullptr, bool isOwner = false) : Proxy(cPtr, isOwner) {}
};

// Creates and converts shared pointers to sessions. The functions return nullopt if the library returns a null handle.
namespace SwigTools {

std::optional<IdentitySessionBaseSharedPtr> MakeIdentitySharedPtr(Handle identitySession);
// The result's destructor doesn't release the session. To release it, call FreeSessionSharedPtr.
std::optional<SessionSharedPtr> MakeSessionSharedPtr(Handle session);
std::optional<SessionSharedPtr> CopySessionSharedPtr(const SessionSharedPtr& session);
std::optional<IdentitySessionBaseSharedPtr> DowncastSessionSharedPtr(const SessionSharedPtr& session);
Handle GetSessionPtr(const SessionSharedPtr& session);
Handle GetIdentitySessionBasePtr(const IdentitySessionBaseSharedPtr& identitySession);
// Delete the native shared pointer, even if `holder` doesn't own it. Don't use `holder` afterwards.
void FreeIdentitySharedPtr(IdentitySessionBaseSharedPtr& holder);
void FreeSessionSharedPtr(SessionSharedPtr& holder);

// Returns an empty session reference, for services that work without a session.
Handle GetEmptySession();

}  // namespace SwigTools

// Identifies the player to the cloud's services.
class IdentitySessionBase {
 public:
  explicit IdentitySessionBase(Handle cPtr);
  explicit IdentitySessionBase(IdentitySessionBaseSharedPtr identitySessionPtr)
      : IdentitySessionBase(std::move(identitySessionPtr), "IdentitySessionBase") {}
  virtual ~IdentitySessionBase() = default;
  virtual void Dispose();

  virtual Text GetAccountId() const;
  virtual Text GetSharedAccountId() const;
  virtual Text GetAccessTokenString() const;
  virtual IdentitySessionParameters GetParams() const;  // valid while this session exists

  void SetProfileField(const Text& key, const Variant& data);
  void SetProfileFields(const Variants& data);
  void ClearProfileFields();
  Text GetProfileFieldsAsJson() const;

  Handle CPtr() const { return part_.CPtr(); }
  // Returns the reference to pass to a service's constructor. Throws if the session is disposed.
  const IdentitySessionBaseSharedPtr& SharedPtr() const { return *Share(); }
  // Like SharedPtr, but keeps the native session alive after this object is destroyed.
  const std::shared_ptr<IdentitySessionBaseSharedPtr>& Share() const;

 protected:
  IdentitySessionBase(IdentitySessionBaseSharedPtr identitySessionPtr, const char* className);

 private:
  std::shared_ptr<IdentitySessionBaseSharedPtr> sharedPtr;
  NativeObject part_;
};

}  // namespace talvora::Zumbra
