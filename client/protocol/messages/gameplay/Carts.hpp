/*
 * Declares the messages about carts. An existing cart is named by a signed 16-bit id, while a
 * purchase gives a 32-bit MasterCartId. Auto play and upgrades are started by one request with a
 * StartTime and finished by another with a CompleteTime; the immediate variants also state a
 * number of gems. Only buying, upgrading and upgrading at once return a full Proto_Cart, so the
 * other responses can't be used to replace the client's copy.
 */
#pragma once

#include "client/protocol/Message.hpp"
#include "client/protocol/messages/records/Carts.hpp"
#include "client/protocol/messages/records/Maps.hpp"
#include "client/protocol/messages/records/Village.hpp"

namespace talvora {

struct AutoPlayCompleteImmediatelyResponse final : XDR::Message<AutoPlayCompleteImmediatelyResponse, 113906122> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  XDR_FIELDS(ResultCode, ErrorMessage)
};

struct AutoPlayCompleteImmediatelyRequest final : XDR::Message<AutoPlayCompleteImmediatelyRequest, 151573562> {
  using Response = AutoPlayCompleteImmediatelyResponse;
  // Ids reach 32767 at most. Being signed, the type also has room for the -1 that
  // ChangeCartRequest uses for no cart.
  std::int16_t Cart_GId{};
  std::int32_t Gem{};
  std::int64_t CompleteTime{};  // Unix seconds
  XDR_FIELDS(Cart_GId, Gem, CompleteTime)
};

struct BuyCartResponse final : XDR::Message<BuyCartResponse, 202000282> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  // The request holds nothing but a MasterCartId, so the details of the new cart have to be taken
  // from this record.
  Proto_Cart cart;
  XDR_FIELDS(ResultCode, ErrorMessage, cart)
};

struct BuyCartRequest final : XDR::Message<BuyCartRequest, 263558186> {
  using Response = BuyCartResponse;
  std::int32_t MasterCartId{};
  XDR_FIELDS(MasterCartId)
};

struct CartLockResponse final : XDR::Message<CartLockResponse, 57201898> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  XDR_FIELDS(ResultCode, ErrorMessage)
};

struct CartLockRequest final : XDR::Message<CartLockRequest, 247157802> {
  using Response = CartLockResponse;
  std::int16_t Cart_GId{};
  // The default is 0, so a request in which this was left out doesn't lock the cart.
  std::int8_t Lock{};  // 1 to lock the cart
  XDR_FIELDS(Cart_GId, Lock)
};

struct ChangeCartResponse final : XDR::Message<ChangeCartResponse, 26799626> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  // 32 bits here but 16 in the request; the value itself has to fit in the smaller type to match.
  std::int32_t ParkIndex{};
  // The old cart isn't named in the response, so a caller that still needs it must keep it from
  // the request.
  std::int16_t NewCartId{};
  XDR_FIELDS(ResultCode, ErrorMessage, ParkIndex, NewCartId)
};

struct ChangeCartRequest final : XDR::Message<ChangeCartRequest, 43815194> {
  using Response = ChangeCartResponse;
  std::int16_t ParkIndex{};
  // The default 0 doesn't mark an empty place; -1 has to be set explicitly.
  std::int16_t OldCartId{};  // -1 if there was no cart
  std::int16_t NewCartId{};
  XDR_FIELDS(ParkIndex, OldCartId, NewCartId)
};

// Contains every field of the request besides the price, the use count and the new resources, so
// it can be read without the request at hand.
struct FunctionUseResponse final : XDR::Message<FunctionUseResponse, 86579482> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::int32_t FunctionId{};
  std::int32_t PriceType{};
  std::int32_t PriceValue{};
  std::int32_t Time{};
  std::int32_t PriceUseCount{};
  std::int32_t LastUseTime{};
  std::vector<Proto_FunctionValue> Values;
  std::vector<Proto_MapResourceInfo> NewRareResources;
  XDR_FIELDS(ResultCode, ErrorMessage, FunctionId, PriceType, PriceValue, Time, PriceUseCount, LastUseTime, Values,
             NewRareResources)
};

struct FunctionUseRequest final : XDR::Message<FunctionUseRequest, 79182522> {
  using Response = FunctionUseResponse;
  std::int32_t FunctionId{};  // 1 sends out all piggies, 2 recalls them
  // The default 0 is a real choice, payment with an item, so a forgotten value isn't recognisable
  // as missing.
  std::int32_t PriceType{};   // 0 paid with an item, 1 the first price, 2 the second price
  std::int32_t Time{};        // Unix seconds
  std::vector<Proto_FunctionValue> Values;
  XDR_FIELDS(FunctionId, PriceType, Time, Values)
};

struct LoadPassengerResponse final : XDR::Message<LoadPassengerResponse, 214795578> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  // Names the cart but not its passengers; to show who was loaded, keep the Passengers list of the
  // request.
  std::int16_t Cart_GId{};
  XDR_FIELDS(ResultCode, ErrorMessage, Cart_GId)
};

struct LoadPassengerRequest final : XDR::Message<LoadPassengerRequest, 153806698> {
  using Response = LoadPassengerResponse;
  std::int16_t Cart_GId{};
  std::vector<Proto_CartLoaded> Passengers;
  XDR_FIELDS(Cart_GId, Passengers)
};

struct SellCartResponse final : XDR::Message<SellCartResponse, 44147290> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  // Comes without a cart id, so the caller has to know from its own request which cart the price
  // belongs to.
  std::int32_t SellPrice{};
  XDR_FIELDS(ResultCode, ErrorMessage, SellPrice)
};

struct SellCartRequest final : XDR::Message<SellCartRequest, 81633386> {
  using Response = SellCartResponse;
  std::int16_t Cart_Gid{};
  XDR_FIELDS(Cart_Gid)
};

struct StartAutoPlayResponse final : XDR::Message<StartAutoPlayResponse, 181653002> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::int16_t Cart_Gid{};
  // A length and not a moment: 3600 here is one hour, while 3600 in AutoPlayCompleteTime would be
  // one hour after the start of Unix time.
  std::int64_t AutoPlayTime{};          // seconds
  std::int64_t AutoPlayCompleteTime{};  // Unix seconds
  std::int32_t Gem{};
  std::int8_t CartStatus{};
  // Harvests and Units have the same element type, so swapping the two lists compiles without
  // complaint.
  std::vector<Proto_CartLoaded> Harvests;
  std::vector<Proto_CartLoaded> Units;
  XDR_FIELDS(ResultCode, ErrorMessage, Cart_Gid, AutoPlayTime, AutoPlayCompleteTime, Gem, CartStatus, Harvests, Units)
};

struct StartAutoPlayRequest final : XDR::Message<StartAutoPlayRequest, 6124346> {
  using Response = StartAutoPlayResponse;
  std::int16_t Cart_GId{};
  std::int32_t mapIndex{};
  std::int64_t StartTime{};  // Unix seconds
  XDR_FIELDS(Cart_GId, mapIndex, StartTime)
};

struct UpgradeCartImmediatlyResponse final : XDR::Message<UpgradeCartImmediatlyResponse, 194322570> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  Proto_Cart cart;
  XDR_FIELDS(ResultCode, ErrorMessage, cart)
};

struct UpgradeCartImmediatlyRequest final : XDR::Message<UpgradeCartImmediatlyRequest, 217569978> {
  using Response = UpgradeCartImmediatlyResponse;
  std::int16_t Cart_GId{};
  // Called UsedGem, where AutoPlayCompleteImmediatelyRequest says Gem, so shared code can't use
  // one member name for both.
  std::int32_t UsedGem{};
  std::int64_t CompleteTime{};  // Unix seconds
  XDR_FIELDS(Cart_GId, UsedGem, CompleteTime)
};

// Has the layout of BuyCartResponse and UpgradeCartImmediatlyResponse, so one routine can store
// the cart from all three.
struct UpgradeCartResponse final : XDR::Message<UpgradeCartResponse, 5247258> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  Proto_Cart cart;
  XDR_FIELDS(ResultCode, ErrorMessage, cart)
};

struct UpgradeCartRequest final : XDR::Message<UpgradeCartRequest, 19857898> {
  using Response = UpgradeCartResponse;
  std::int16_t Cart_GId{};
  // With no materials missing there is nothing to pay and the default 0 is right.
  std::int32_t Gem{};        // price of the missing materials
  std::int64_t StartTime{};  // Unix seconds
  XDR_FIELDS(Cart_GId, Gem, StartTime)
};

// Brings no Proto_Cart, unlike the response that started the upgrade, so the finished state of the
// cart can't be read from here.
struct UpgradeCompleteResponse final : XDR::Message<UpgradeCompleteResponse, 9071946> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  XDR_FIELDS(ResultCode, ErrorMessage)
};

struct UpgradeCompleteRequest final : XDR::Message<UpgradeCompleteRequest, 109878794> {
  using Response = UpgradeCompleteResponse;
  std::int16_t Cart_GId{};
  std::int64_t CompleteTime{};  // Unix seconds
  XDR_FIELDS(Cart_GId, CompleteTime)
};

}  // namespace talvora
