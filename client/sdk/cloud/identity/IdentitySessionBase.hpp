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

// The native session lives as long as one of these two kinds of shared reference to it does.
class IdentitySessionBaseSharedPtr
    : public Proxy<"IdentitySessionBaseSharedPtr", "", "SwigTools_FreeIdentitySharedPtr"> {
 public:
  explicit IdentitySessionBaseSharedPtr(Handle cPtr = nullptr, bool isOwner = true) : Proxy(cPtr, isOwner) {}
};

// A copy is one more reference to the same session.
class SessionSharedPtr
    : public Proxy<"SessionSharedPtr", "SwigTools_CopySessionSharedPtr", "SwigTools_FreeSessionSharedPtr"> {
 public:
  explicit SessionSharedPtr(Handle cPtr = nullptr, bool isOwner = false) : Proxy(cPtr, isOwner) {}
};

// Makes and converts those references. There is none where the library gives a null handle.
namespace SwigTools {

std::optional<IdentitySessionBaseSharedPtr> MakeIdentitySharedPtr(Handle identitySession);
std::optional<SessionSharedPtr> MakeSessionSharedPtr(Handle session);  // not its owner: the session stays for good
std::optional<SessionSharedPtr> CopySessionSharedPtr(const SessionSharedPtr& session);
std::optional<IdentitySessionBaseSharedPtr> DowncastSessionSharedPtr(const SessionSharedPtr& session);
Handle GetSessionPtr(const SessionSharedPtr& session);
Handle GetIdentitySessionBasePtr(const IdentitySessionBaseSharedPtr& identitySession);
// Also for a holder that is not the owner. It is disposed afterwards.
void FreeIdentitySharedPtr(IdentitySessionBaseSharedPtr& holder);
void FreeSessionSharedPtr(SessionSharedPtr& holder);

// What a service for which a session is optional gets in its place.
Handle NoSession();

}  // namespace SwigTools

// Says who plays. Every service is made from one.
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
  virtual IdentitySessionParameters GetParams() const;  // a view

  void SetProfileField(const Text& key, const Variant& data);
  void SetProfileFields(const Variants& data);
  void ClearProfileFields();
  Text GetProfileFieldsAsJson() const;

  Handle CPtr() const { return part_.CPtr(); }
  // What services are made with. Throws once the session is disposed.
  const IdentitySessionBaseSharedPtr& SharedPtr() const { return *Share(); }
  // The same for one who needs the native session beyond the life of this proxy.
  const std::shared_ptr<IdentitySessionBaseSharedPtr>& Share() const;

 protected:
  IdentitySessionBase(IdentitySessionBaseSharedPtr identitySessionPtr, const char* className);

 private:
  std::shared_ptr<IdentitySessionBaseSharedPtr> sharedPtr;
  NativeObject part_;
};

}  // namespace talvora::Zumbra
