#pragma once

#include "peers/platform/LocalPlatform.hpp"

// The modules of the local platform. Each function registers the implementation of one module.
namespace talvora::local {

using Access = Switchboard::Access;
using Reply = Switchboard::Reply;
using Row = Directory::Row;
using Records = std::vector<ObjectIndex>;
using kivo::Dictionary;
using kivo::MemberNos;
using kivo::Texts;
using NativePluginUtil::MakeMessage;
using NativePluginUtil::MessageReader;

void AddAccountHandlers(LocalPlatform& platform);
void AddProfileHandlers(LocalPlatform& platform);
void AddStoreHandlers(LocalPlatform& platform);
void AddRankingHandlers(LocalPlatform& platform);
void AddGameHandlers(LocalPlatform& platform);

void AddSocialGraphHandlers(LocalPlatform& platform);
void AddRelationHandlers(LocalPlatform& platform);
void AddNetworkHandlers(LocalPlatform& platform);
void AddMessageHandlers(LocalPlatform& platform);
void AddMailHandlers(LocalPlatform& platform);

void AddConsentHandlers(LocalPlatform& platform);
void AddPageHandlers(LocalPlatform& platform);
void AddUtilityHandlers(LocalPlatform& platform);
void AddChannelHandlers(LocalPlatform& platform);

inline void Require(bool holds, const char* reason, std::int32_t code = KIVO_RESULT_CODE_INVALID_PARAMETER) {
  if (!holds) throw PlatformRefusal{code, reason};
}

// Returns up to `count` entries, starting at `index`. Indexes start at 0.
template <class T>
std::vector<T> PageOf(const std::vector<T>& all, std::int64_t index, std::int64_t count) {
  Require(index >= 0 && count >= 0, "Invalid index or count");
  const std::int64_t first = std::min<std::int64_t>(index, std::ssize(all));
  return {all.begin() + first, all.begin() + first + std::min<std::int64_t>(count, std::ssize(all) - first)};
}

// True if `member` has blocked `other`, be it in KIVOSocial or in KIVOOstrel, which store separate blocks.
bool HasBlocked(LocalPlatform& platform, std::int64_t member, std::int64_t other);
// Throws if there is no such member, or if the member has blocked the player.
void RequireRecipient(LocalPlatform& platform, std::int64_t member);

// Joins the names and values in one line, such as "level=3 map=1".
std::string ToLine(const Dictionary& values);

}  // namespace talvora::local
