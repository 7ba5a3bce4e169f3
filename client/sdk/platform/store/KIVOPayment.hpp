/*
 * Describes the store's products and the calls for buying them. A purchase runs in steps: Purchase
 * or one of its variants takes the payment, RequestItemDelivery answers with a KIVOItemDelivery,
 * the game adds the items, and FinishItemDelivery closes the transaction. A Function delivers its
 * result later through a callback, while a Query returns it to the caller. The two kinds are
 * numbered separately within Module::Payment, so Function 0 and Query 0 are different calls.
 */
#pragma once

#include "client/sdk/platform/bridge/PlatformObject.hpp"
#include "client/sdk/platform/store/KIVOItemDelivery.hpp"

namespace talvora {

// An item that belongs to a product of the platform's catalogue.
struct KIVOPaymentItemInfo {
  // The enumerators count from 0, so their order defines the numbers: Coin is 0 and Item is 1.
  // Inserting one in the middle would shift those after it.
  enum class KIVOItemProvideType : std::int32_t { Coin, Item };
  enum class KIVOItemUseType : std::int32_t { Once, Forever };

  std::string ItemID, ItemName;
  // The empty braces give 0, so an item that hasn't been filled in reads as Coin and Once.
  KIVOItemProvideType ItemProvideType{};
  KIVOItemUseType ItemUseType{};
  std::string ItemDescription, ItemInfomation;
  std::int32_t ItemQuantity = 0;
  // Lists the members in the order of their declaration. A new member that is left out here stays
  // unknown to the macro.
  KIVO_FIELDS(ItemID, ItemName, ItemProvideType, ItemUseType, ItemDescription, ItemInfomation, ItemQuantity)
};

// Holds no product fields of its own. Each getter passes the platform's class name and a method
// name to the inherited Get, which fetches the value as the requested type. The method names are
// plain text, so the compiler can't notice a misspelled one. The dates are handed on as text,
// without parsing.
class KIVOPaymentProductInfo : public PlatformObject {
 public:
  using PlatformObject::PlatformObject;

  std::string GetProductID() const { return Get<std::string>({Class, "getProductId"}); }
  std::string GetProductName() const { return Get<std::string>({Class, "getProductName"}); }
  std::string GetProductDescription() const { return Get<std::string>({Class, "getProductDescription"}); }
  std::string GetProductInformation() const { return Get<std::string>({Class, "getProductInformation"}); }
  std::string GetCurrency() const { return Get<std::string>({Class, "getCurrency"}); }
  double GetPrice() const { return Get<double>({Class, "getPrice"}); }
  std::string GetValidStartDate() const { return Get<std::string>({Class, "getValidStartDate"}); }
  std::string GetValidEndDate() const { return Get<std::string>({Class, "getValidEndDate"}); }
  std::vector<KIVOPaymentItemInfo> GetItemInfoList() const {
    return Get<std::vector<KIVOPaymentItemInfo>>({Class, "getItemInfos"});
  }

 private:
  static constexpr std::string_view Class = "com.drevik.kivo.engine.KivoProductInfo";
};

// A product of Apple's store. It has its own ISO currency code but no amount in millionths, so
// InAppItems has to read the numeric price from mPrice.
struct StoreProductInfo {
  std::string mProductIdentifier, mPriceLocale, mPrice, mlocalizedDescription, mlocalizedTitle, mCurrencyCode,
      mCurrencyIsoCode;
  KIVO_FIELDS(mProductIdentifier, mPriceLocale, mPrice, mlocalizedDescription, mlocalizedTitle, mCurrencyCode,
              mCurrencyIsoCode)
};

// A product of Google's store. It carries the amount in millionths as text, which InAppItems
// prefers to mPrice for the numeric price.
struct GoogleProductInfo {
  std::string mProductId, mType, mPrice, mTitle, mDescription, mCurrencyCode, mPriceAmountMicro;
  KIVO_FIELDS(mProductId, mType, mPrice, mTitle, mDescription, mCurrencyCode, mPriceAmountMicro)
};

// A subscription as the store reports it. autoRenewing is text here, not a bool, so a test for
// "not empty" doesn't tell whether it is on.
struct GoogleSubscriptionInfo {
  std::string orderId, sku;
  std::int64_t purchaseTime = 0;
  std::int32_t purchaseState = 0;
  std::string developerPayload, token, autoRenewing, signature;
  KIVO_FIELDS(orderId, sku, purchaseTime, purchaseState, developerPayload, token, autoRenewing, signature)
};

// The device's store. Purchase only takes the payment. Call RequestItemDelivery to receive the items, and
// FinishItemDelivery after adding them.
namespace KIVOPayment {
using kivo::Answer, kivo::BareAnswer, kivo::AnswerFormat, kivo::Function, kivo::Module, kivo::Query, kivo::Texts,
    kivo::onCompleted;

// Shared by the three purchase functions, so they report to the same handler. The answer carries
// no values, which means that the product id must be remembered by the caller if it matters.
inline constexpr Answer<> onPurchase{"onPurchase", "KIVOPurchaseCB", "Purchase success", "purchase"};
inline constexpr Function<Answer<>(std::string productId)> Purchase{{Module::Payment, 0}, onPurchase};
inline constexpr Function<Answer<>(std::string productId, std::int64_t receiverMemberNo)> PurchaseAsGift{
    {Module::Payment, 1}, onPurchase};
inline constexpr Function<Answer<>(std::string productId, std::string data)> PurchaseWithData{{Module::Payment, 2},
                                                                                              onPurchase};
inline constexpr Function<Answer<std::vector<KIVOPaymentProductInfo>>()> LoadProductInfos{
    {Module::Payment, 3},
    {"onProductInfosLoad", "KIVOProductInfosCB", "Request product infos success\nProduct infos count : {0}",
     "request product infos"}};
// Returns an empty list on failure.
inline constexpr Function<BareAnswer<std::vector<GoogleProductInfo>>(Texts productIds)> LoadGoogleIabProductInfos{
    {Module::Payment, 4}, {"onGoogleProductInfosLoad", "KIVOGoogleProductInfoCB", "Google product count : {0}"}};
// Has no answer description of its own but uses the general onCompleted.
inline constexpr Function<Answer<>(Texts productIds)> Redeem{{Module::Payment, 5}, onCompleted};
void LogItemDelivery(const KIVOItemDelivery& delivery);
// Success alone doesn't mean that there is something to hand out: a TransactionId of 0 stands for
// no delivery.
inline constexpr Function<Answer<KIVOItemDelivery>()> RequestItemDelivery{
    {Module::Payment, 6},
    {"onItemDeliveryRequest", "KIVORequestItemDeliveryCB", "Request item delivery success", "request item delivery",
     AnswerFormat::Usual, LogItemDelivery}};
inline constexpr Function<BareAnswer<std::vector<GoogleSubscriptionInfo>>()> LoadGoogleSubscriptionInfo{
    {Module::Payment, 7},
    {"onGoogleSubscriptionInfoLoad", "KIVOGoogleSubscriptionInfoCB", "Google Subscription count : {0}"}};
// The designated initializers leave out the two log texts between Kind and Format. They must
// follow the order in which Answer declares its members.
inline constexpr Function<Answer<std::int64_t>(std::string itemGroup)> RequestAvailableAmount{
    {Module::Payment, 8},
    {.Handler = "onAvailableAmountLoad", .Kind = "DataDelegate", .Format = AnswerFormat::KeepsHandle}};
// The void signature means that there is no answer to wait for. IsGambling reads the setting.
inline constexpr Function<void(bool isGambling)> SetGambling{{Module::Payment, 9}};

inline constexpr Query<std::string()> GetPurchaseInfo{{Module::Payment, 0}};
inline constexpr Query<bool()> IsReceivedRedeemBroadcast{{Module::Payment, 1}};
// Although it is a Query, it performs an action; the kind only says that the result is returned
// directly.
inline constexpr Query<bool()> ClosePaymentService{{Module::Payment, 2}};
// Takes the TransactionId of a KIVOItemDelivery and the ItemSequence of its items, not their
// ItemId. Call it after the items are added: a delivery that is finished first would be lost if
// adding them failed.
inline constexpr Query<bool(std::int64_t transactionId, std::vector<std::int64_t> itemSeqList)> FinishItemDelivery{
    {Module::Payment, 3}};
inline constexpr Query<bool()> IsGambling{{Module::Payment, 4}};

// Answers from Apple's store, and the functions that request them. On Android, these functions do nothing.
using MemberNosAnswer = Answer<std::map<std::string, std::int64_t>>;
inline constexpr BareAnswer<std::vector<StoreProductInfo>> onAppleProductInfosLoad{
    "onAppleProductInfosLoad", "KIVOStoreProductInfoCB", "Apple store product count : {0}"};
inline constexpr Answer<Texts> onSubscriptionTransactions{
    .Handler = "onSubscriptionTransactions", .Kind = "DataDelegate", .Format = AnswerFormat::KeepsHandle};
inline constexpr Answer<Texts> onSubscriptionNotification{"onSubscriptionNotification", "DataDelegate"};
inline constexpr MemberNosAnswer onMemberNOsForSubscription{"onMemberNOsForSubscription", "DataDelegate"};
inline constexpr MemberNosAnswer onMemberNOsForSubscriptionTransactionIDs{"onMemberNOsForSubscriptionTransactionIDs",
                                                                          "DataDelegate"};
// The callbacks of these five functions are neither called nor kept, so code that waits for one of
// them would wait forever.
inline void LoadStoreProductInfos(const Texts&, const BareAnswer<std::vector<StoreProductInfo>>::Callback&) {}
inline void SubscriptionTransactions(const Answer<Texts>::Callback&) {}
inline void SetSubscriptionNotification(const Answer<Texts>::Callback&) {}
inline void RequestMemberNOsForSubscription(const MemberNosAnswer::Callback&) {}
inline void RequestMemberNOsForSubscriptionTransactionIDs(const Texts&, const MemberNosAnswer::Callback&) {}

}  // namespace KIVOPayment

}  // namespace talvora
