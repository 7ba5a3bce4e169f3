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
  return ToOptional(CallNative<"SwigTools_MakeIdentitySharedPtr", IdentitySessionBaseSharedPtr>(identitySession));
}

std::optional<SessionSharedPtr> MakeSessionSharedPtr(Handle session) {
  return ToOptional(CallNative<"SwigTools_MakeSessionSharedPtr", View<SessionSharedPtr>>(session));
}

std::optional<SessionSharedPtr> CopySessionSharedPtr(const SessionSharedPtr& session) {
  return ToOptional(SessionSharedPtr(session));
}

std::optional<IdentitySessionBaseSharedPtr> DowncastSessionSharedPtr(const SessionSharedPtr& session) {
  return ToOptional(CallNative<"SwigTools_DowncastSessionSharedPtr", IdentitySessionBaseSharedPtr>(session));
}

Handle GetSessionPtr(const SessionSharedPtr& session) { return CallNative<"SwigTools_GetSessionPtr", Handle>(session); }

Handle GetIdentitySessionBasePtr(const IdentitySessionBaseSharedPtr& identitySession) {
  return CallNative<"SwigTools_GetIdentitySessionBasePtr", Handle>(identitySession);
}

void FreeIdentitySharedPtr(IdentitySessionBaseSharedPtr& holder) {
  if (!holder.IsOwner()) CallNative<"SwigTools_FreeIdentitySharedPtr">(holder);
  holder.Dispose();
}

void FreeSessionSharedPtr(SessionSharedPtr& holder) {
  if (!holder.IsOwner()) CallNative<"SwigTools_FreeSessionSharedPtr">(holder);
  holder.Dispose();
}

Handle GetEmptySession() {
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
  return CallNative<"IdentitySessionBase_GetAccountId", Text>(part_.RequireCPtr());
}

Text IdentitySessionBase::GetSharedAccountId() const {
  return CallNative<"IdentitySessionBase_GetSharedAccountId", Text>(part_.RequireCPtr());
}

Text IdentitySessionBase::GetAccessTokenString() const {
  return CallNative<"IdentitySessionBase_GetAccessTokenString", Text>(part_.RequireCPtr());
}

IdentitySessionParameters IdentitySessionBase::GetParams() const {
  return CallNative<"IdentitySessionBase_GetParams", View<IdentitySessionParameters>>(part_.RequireCPtr());
}

void IdentitySessionBase::SetProfileField(const Text& key, const Variant& data) {
  CallNative<Rethrows("IdentitySessionBase_SetProfileField")>(part_.RequireCPtr(), key, data);
}

void IdentitySessionBase::SetProfileFields(const Variants& data) {
  CallNative<Rethrows("IdentitySessionBase_SetProfileFields")>(part_.RequireCPtr(), data);
}

void IdentitySessionBase::ClearProfileFields() {
  CallNative<"IdentitySessionBase_ClearProfileFields">(part_.RequireCPtr());
}

Text IdentitySessionBase::GetProfileFieldsAsJson() const {
  return CallNative<"IdentitySessionBase_GetProfileFieldsAsJson", Text>(part_.RequireCPtr());
}

}  // namespace talvora::Zumbra
