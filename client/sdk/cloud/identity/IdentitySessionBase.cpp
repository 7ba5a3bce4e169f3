#include "client/sdk/cloud/identity/IdentitySessionBase.hpp"

namespace talvora::Zumbra {

IdentitySessionParameters::IdentitySessionParameters(const IdentitySessionParameters& other)
    : IdentitySessionParameters() {
  SetServerUrl(other.GetServerUrl());
  SetClientId(other.GetClientId());
  SetClientVersion(other.GetClientVersion());
  SetClientSecret(other.GetClientSecret());
  SetLocale(other.GetLocale());
  SetDistributionChannel(other.GetDistributionChannel());
  SetDefinition(other.GetDefinition());
  SetBuildId(other.GetBuildId());
}

namespace SwigTools {

std::optional<IdentitySessionBaseSharedPtr> MakeIdentitySharedPtr(Handle identitySession) {
  return NulloptIfNull(Native<"SwigTools_MakeIdentitySharedPtr", IdentitySessionBaseSharedPtr>(identitySession));
}

std::optional<SessionSharedPtr> MakeSessionSharedPtr(Handle session) {
  return NulloptIfNull(Native<"SwigTools_MakeSessionSharedPtr", View<SessionSharedPtr>>(session));
}

std::optional<SessionSharedPtr> CopySessionSharedPtr(const SessionSharedPtr& session) {
  return NulloptIfNull(SessionSharedPtr(session));
}

std::optional<IdentitySessionBaseSharedPtr> DowncastSessionSharedPtr(const SessionSharedPtr& session) {
  return NulloptIfNull(Native<"SwigTools_DowncastSessionSharedPtr", IdentitySessionBaseSharedPtr>(session));
}

Handle GetSessionPtr(const SessionSharedPtr& session) { return Native<"SwigTools_GetSessionPtr", Handle>(session); }

Handle GetIdentitySessionBasePtr(const IdentitySessionBaseSharedPtr& identitySession) {
  return Native<"SwigTools_GetIdentitySessionBasePtr", Handle>(identitySession);
}

void FreeIdentitySharedPtr(IdentitySessionBaseSharedPtr& holder) {
  if (!holder.IsOwner()) Native<"SwigTools_FreeIdentitySharedPtr">(holder);
  holder.Dispose();
}

void FreeSessionSharedPtr(SessionSharedPtr& holder) {
  if (!holder.IsOwner()) Native<"SwigTools_FreeSessionSharedPtr">(holder);
  holder.Dispose();
}

Handle NoSession() {
  const auto holder = MakeSessionSharedPtr(nullptr);
  if (!holder) throw Error(ErrorKind::NullReference, "The library made no session reference.");
  return holder->CPtr();
}

}  // namespace SwigTools

IdentitySessionBase::IdentitySessionBase(Handle cPtr)
    : IdentitySessionBase(SwigTools::MakeIdentitySharedPtr(cPtr).value_or(IdentitySessionBaseSharedPtr())) {}

IdentitySessionBase::IdentitySessionBase(IdentitySessionBaseSharedPtr identitySessionPtr, const char* className)
    : sharedPtr(std::make_shared<IdentitySessionBaseSharedPtr>(std::move(identitySessionPtr))),
      part_(className, nullptr, SwigTools::GetIdentitySessionBasePtr(*sharedPtr), false) {}

void IdentitySessionBase::Dispose() {
  part_.Dispose();
  sharedPtr.reset();
}

const std::shared_ptr<IdentitySessionBaseSharedPtr>& IdentitySessionBase::Share() const {
  if (!sharedPtr) throw Error(ErrorKind::NullReference, "The session has no shared pointer.");
  return sharedPtr;
}

Text IdentitySessionBase::GetAccountId() const {
  return Native<"IdentitySessionBase_GetAccountId", Text>(part_.LiveCPtr());
}

Text IdentitySessionBase::GetSharedAccountId() const {
  return Native<"IdentitySessionBase_GetSharedAccountId", Text>(part_.LiveCPtr());
}

Text IdentitySessionBase::GetAccessTokenString() const {
  return Native<"IdentitySessionBase_GetAccessTokenString", Text>(part_.LiveCPtr());
}

IdentitySessionParameters IdentitySessionBase::GetParams() const {
  return Native<"IdentitySessionBase_GetParams", View<IdentitySessionParameters>>(part_.LiveCPtr());
}

void IdentitySessionBase::SetProfileField(const Text& key, const Variant& data) {
  Native<Rethrows("IdentitySessionBase_SetProfileField")>(part_.LiveCPtr(), key, data);
}

void IdentitySessionBase::SetProfileFields(const Variants& data) {
  Native<Rethrows("IdentitySessionBase_SetProfileFields")>(part_.LiveCPtr(), data);
}

void IdentitySessionBase::ClearProfileFields() { Native<"IdentitySessionBase_ClearProfileFields">(part_.LiveCPtr()); }

Text IdentitySessionBase::GetProfileFieldsAsJson() const {
  return Native<"IdentitySessionBase_GetProfileFieldsAsJson", Text>(part_.LiveCPtr());
}

}  // namespace talvora::Zumbra
