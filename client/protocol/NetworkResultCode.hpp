/*
 * Defines the result codes as one list macro, from which the enumeration here and the switch in
 * GetName are both generated. Each user defines CODE to say what an entry turns into, expands the
 * list, and undefines CODE again, so that the next user can give it another meaning. A code added
 * to the list therefore gets its enumerator and its name together, and the two can't drift apart.
 */
#pragma once

#include <cstdint>
#include <string_view>

namespace talvora {

// The names and the values must each be unique: a repeated name would declare the same enumerator
// twice, a repeated value would give GetName two equal case labels, and neither compiles. The
// order of the entries has no effect, and gaps such as the one between 11 and 16 are allowed. Each
// line but the last needs its backslash, and a // comment inside the list would swallow the
// entries after it, because the lines are joined first.
#define NETWORK_RESULT_CODES(CODE)              \
  CODE(NOT_DEFINED, 65535)                      \
  CODE(SYSTEM_ERROR, 1)                         \
  CODE(FAILED_TO_INIT_COMPONENT, 2)             \
  CODE(INVALID_VERSION, 3)                      \
  CODE(INVALID_ANNOTATION, 4)                   \
  CODE(INVALID_ANNOTATION_PARAMETER, 5)         \
  CODE(INVALID_PARAMETER_COUNT, 6)              \
  CODE(MISSING_ANNOTATION_PARAMETER, 7)         \
  CODE(DUPLICATE_MESSAGE_HANDLER, 8)            \
  CODE(XDR_PROTOCOL_REGISTRATION_ERROR, 9)      \
  CODE(JSON_PROTOCOL_REGISTRATION_ERROR, 10)    \
  CODE(FAILED_TO_INIT_MASTER_DATA, 11)          \
  CODE(CIPHER_NOT_AVAILABLE, 16)                \
  CODE(UNSPECIFIED_DB_ERROR, 32)                \
  CODE(DB_SCRIPT_ERROR, 33)                     \
  CODE(INVALID_RESULT_FROM_DB, 35)              \
  CODE(FAILED_TO_PROCESS_RESULT_FROM_DB, 36)    \
  CODE(INVALID_DATA_TYPE, 37)                   \
  CODE(INVALID_NUMBER_OF_FIELDS, 38)            \
  CODE(UNKNOWN_FIELD, 39)                       \
  CODE(INVALID_MASTER_DATA, 40)                 \
  CODE(XDR_DECODE_ERROR, 256)                   \
  CODE(XDR_ENCODE_ERROR, 257)                   \
  CODE(JSON_SERIALIZATION_ERROR, 258)           \
  CODE(JSON_DESERIALIZATION_ERROR, 259)         \
  CODE(CRYPTO_ERROR, 260)                       \
  CODE(GONE, 261)                               \
  CODE(NOT_FOUND, 4096)                         \
  CODE(WRITE_OUT_OF_SEQUENCE, 4097)             \
  CODE(TOO_MANY_REQUEST, 4098)                  \
  CODE(DATA_OUT_OF_RANGE, 4099)                 \
  CODE(DATA_FIELD_LOCKED, 4100)                 \
  CODE(CLIENT_VERSION_MISMATCH, 4101)           \
  CODE(FIELD_MISSING, 4102)                     \
  CODE(PARAMETER_OUT_OF_RANGE, 8192)            \
  CODE(DUPLICATE_REQUEST, 8193)                 \
  CODE(EXPIRED, 8194)                           \
  CODE(UNAUTHORIZED, 8195)                      \
  CODE(FORBIDDEN, 8196)                         \
  CODE(NOT_A_MEMBER, 8197)                      \
  CODE(NOT_A_FRIEND, 8198)                      \
  CODE(CLIENT_CLOCK_NOT_IN_SYNC, 8199)          \
  CODE(UPGRADE_REQUIRED, 8200)                  \
  CODE(DATA_INTEGRITY, 8201)                    \
  CODE(INVALID_PARAMETER, 8202)                 \
  CODE(REQUEST_OUT_OF_SEQUENCE, 8203)           \
  CODE(INVALID_HTTP_HEADER, 8204)               \
  CODE(INVALID_TOKEN, 8205)                     \
  CODE(MISSING_MASTER_DATA, 8206)               \
  CODE(MISSING_OBJECT, 8207)                    \
  CODE(NOT_ENOUGH_MONEY, 8208)                  \
  CODE(NOT_ENOUGH_NUMBER_OF_OBJECTS, 8209)      \
  CODE(INVALID_OBJECT_STATE, 8210)              \
  CODE(INVALID_OBJECT_TYPE, 8211)               \
  CODE(METHOD_NOT_ALLOWED, 8212)                \
  CODE(INVENTORY_FULL, 8213)                    \
  CODE(NOT_COMPLETE_YET, 8214)                  \
  CODE(MIN_REQUIREMENT_NOT_MET, 8215)           \
  CODE(MAX_REACHED, 8216)                       \
  CODE(OBJECT_LOCKED, 8217)                     \
  CODE(BAN_CHANNEL_SELECTED, 8224)              \
  CODE(CHANNEL_FULLED, 8225)                    \
  CODE(CANNOT_MOVE_GUILD_CHANNEL, 8226)         \
  CODE(CHATSERVER_LOGIN_FAIL, 8227)             \
  CODE(DUNGEON_ENTER_FAIL_BY_COOLDOWN, 8228)    \
  CODE(RANKING_HAVE_NO_FRIEND, 8229)            \
  CODE(NOT_ENOUGH_GAMEBLE_COUNT, 8230)          \
  CODE(RANKING_HAVE_NO_REGISTERED_MEMBER, 8231) \
  CODE(DRIVER_SKILL_COOLTIME, 8232)             \
  CODE(GAMBLE_NOT_ENOUGH_GEM, 8233)             \
  CODE(INVALID_RANKING_REWARD_REQUEST, 8240)    \
  CODE(INVALID_RANKING_PERIOD, 8241)            \
  CODE(RANKING_REWARD_EMPTY, 8242)              \
  CODE(RANKING_REWARD_ALREADY_RECEIVE, 8243)    \
  CODE(CHATSERVER_INVALID_CHANNEL, 8244)        \
  CODE(RANKING_SCORE_DATA_EMPTY, 8245)          \
  CODE(KICKED, 8256)

// The values of ResultCode in the server's responses. Success is 0, which has no name here.
enum class NetworkResultCode : std::int32_t {
// For example, CODE(GONE, 261) becomes GONE = 261 here, and a case that returns "GONE" in GetName.
// Because the underlying type is fixed, any 32-bit number can be cast to the enumeration, even one
// that isn't in the list; GetName then matches no case and returns an empty view.
#define CODE(NAME, VALUE) NAME = VALUE,
  NETWORK_RESULT_CODES(CODE)
#undef CODE
};

// Returns the name as spelled above, or an empty string for an unknown code.
std::string_view GetName(NetworkResultCode code);

}  // namespace talvora
