#pragma once

#include "client/sdk/cloud/binding/Service.hpp"
#include "client/sdk/cloud/identity/IdentitySessionBase.hpp"

namespace talvora::Zumbra {

// The cloud's own store, with its catalog, purchases, wallet, codes, gifts and rewards. If an operation returns
// anything but NoError, it was refused and none of its handlers will run.
class Payment : public Service<Payment, "Payment"> {
 public:
  // The state of a purchase.
  class Info : public Proxy<"Payment_Info", Rethrows("new_Payment_Info")> {
   public:
    enum class PurchaseStatus {
      PurchaseSucceeded,
      PurchaseFailed,
      PurchaseCanceled,
      PurchasePending,
      PurchaseRestored,
      PurchaseWaiting
    };
    using Proxy::Proxy;

    PurchaseStatus GetStatus() const { return Call<"Payment_Info_GetStatus", PurchaseStatus>(); }
    Text GetTransactionId() const { return Call<"Payment_Info_GetTransactionId", Text>(); }
    Text GetProductId() const { return Call<"Payment_Info_GetProductId", Text>(); }
    Text GetReceiptId() const { return Call<"Payment_Info_GetReceiptId", Text>(); }
    Text GetPurchaseId() const { return Call<"Payment_Info_GetPurchaseId", Text>(); }
    Text GetVoucherId() const { return Call<"Payment_Info_GetVoucherId", Text>(); }
    static Text StatusToString(PurchaseStatus status) {
      return CallNative<"Payment_Info_StatusToString", Text>(status);
    }
  };

  class Product : public Proxy<"Payment_Product", Rethrows("new_Payment_Product_0")> {
   public:
    static constexpr Name ListName = "CatalogProducts";
    enum class ProductType { Consumable, Nonconsumable };
    using Proxy::Proxy;
    explicit Product(const Text& productJSON) : Proxy(New<Rethrows("new_Payment_Product_1")>(), productJSON) {}

    ProductType GetProductType() const { return Call<"Payment_Product_GetProductType", ProductType>(); }
    Text GetId() const { return Call<"Payment_Product_GetId", Text>(); }
    Text GetProviderId() const { return Call<"Payment_Product_GetProviderId", Text>(); }
    Text GetToken() const { return Call<"Payment_Product_GetToken", Text>(); }
    Text GetName() const { return Call<"Payment_Product_GetName", Text>(); }
    Text GetReferenceName() const { return Call<"Payment_Product_GetReferenceName", Text>(); }
    Text GetDescription() const { return Call<"Payment_Product_GetDescription", Text>(); }
    Text GetPrice() const { return Call<"Payment_Product_GetPrice", Text>(); }
    Text GetUnformattedPrice() const { return Call<"Payment_Product_GetUnformattedPrice", Text>(); }
    Text GetCurrencyCode() const { return Call<"Payment_Product_GetCurrencyCode", Text>(); }
    Text GetCountryCode() const { return Call<"Payment_Product_GetCountryCode", Text>(); }
    float GetReferencePrice() const { return Call<"Payment_Product_GetReferencePrice", float>(); }
    TextMap GetProviderData() const { return Call<"Payment_Product_GetProviderData", TextMap>(); }
    TextMap GetClientData() const { return Call<"Payment_Product_GetClientData", TextMap>(); }
    Text GetProviderDataString() const { return Call<"Payment_Product_GetProviderDataString", Text>(); }
    Text GetClientDataString() const { return Call<"Payment_Product_GetClientDataString", Text>(); }
    Text ToJson() const { return Call<"Payment_Product_ToJson", Text>(); }
    static Text TypeToString(ProductType type) { return CallNative<"Payment_Product_TypeToString", Text>(type); }

    void SetProviderInfo(const Text& name, const Text& localizedPrice, const Text& description,
                         const Text& unformattedPrice, const Text& currencyCode, const Text& countryCode) {
      Call<Rethrows("Payment_Product_SetProviderInfo_0")>(name, localizedPrice, description, unformattedPrice,
                                                          currencyCode, countryCode);
    }
    void SetProviderInfo(const Text& name, const Text& localizedPrice, const Text& description,
                         const Text& unformattedPrice, const Text& currencyCode) {
      Call<Rethrows("Payment_Product_SetProviderInfo_1")>(name, localizedPrice, description, unformattedPrice,
                                                          currencyCode);
    }
    void SetProviderInfo(const Text& name, const Text& localizedPrice, const Text& description,
                         const Text& unformattedPrice) {
      Call<Rethrows("Payment_Product_SetProviderInfo_2")>(name, localizedPrice, description, unformattedPrice);
    }
    void SetProviderInfo(const Text& name, const Text& localizedPrice, const Text& description) {
      Call<Rethrows("Payment_Product_SetProviderInfo_3")>(name, localizedPrice, description);
    }
  };

  // Entitles the player to a product. Stays in the wallet until it's consumed.
  class Voucher : public Proxy<"Payment_Voucher", Rethrows("new_Payment_Voucher_0")> {
   public:
    static constexpr Name ListName = "WalletVouchers";
    enum class SourceType { Purchase, Reward, Donation, Codes, Other };
    using Proxy::Proxy;
    Voucher(const Text& id, const Text& productId, bool isConsumable, const Text& clientDataString,
            SourceType sourceType, const Text& sourceId)
        : Proxy(New<Rethrows("new_Payment_Voucher_1")>(), id, productId, isConsumable, clientDataString, sourceType,
                sourceId) {}

    bool IsConsumable() const { return Call<"Payment_Voucher_IsConsumable", bool>(); }
    Text GetId() const { return Call<"Payment_Voucher_GetId", Text>(); }
    Text GetProductId() const { return Call<"Payment_Voucher_GetProductId", Text>(); }
    Text GetSourceId() const { return Call<"Payment_Voucher_GetSourceId", Text>(); }
    Text GetClientDataString() const { return Call<"Payment_Voucher_GetClientDataString", Text>(); }
    TextMap GetClientData() const { return Call<"Payment_Voucher_GetClientData", TextMap>(); }
    SourceType GetSourceType() const { return Call<"Payment_Voucher_GetSourceType", SourceType>(); }
    static Text TypeToString(SourceType type) { return CallNative<"Payment_Voucher_TypeToString", Text>(type); }
  };

  enum class CatalogBackend { QuillonBackend, MarbrookcatalogBackend };
  enum PaymentCapabilities : std::int32_t {
    CapabilityFlagRestore = 1,
    CapabilityFlagRestoreInteractive = 2,
    CapabilityFlagWallet = 4,
    CapabilityFlagQuillon = 8,
    CapabilityFlagMarbrookcatalog = 16,
    CapabilityFlagOfflinecatalog = 32
  };
  enum class ErrorCode {
    NoError,
    ErrorNotInitialized,
    ErrorMethodNotAvailable,
    ErrorInvalidCallback,
    ErrorOperationRunning,
    ErrorOperationCanceled,
    ErrorOperationFailed
  };

  using VerifySuccessCallback = Handler<"Payment.VerifySuccessCallback", void(const Text& productId, int timeout)>;
  using SuccessCallback = Handler<"Payment.SuccessCallback", void(const Text& providerName)>;
  using ProgressCallback = Handler<"Payment.ProgressCallback", void(Info), Lifetime::Repeats>;
  using PurchaseErrorCallback = Handler<"Payment.PurchaseErrorCallback", void(ErrorCode, Info)>;
  using RedeemSuccessCallback = Handler<"Payment.RedeemSuccessCallback", void(const Text& code, const Text& voucherId)>;
  using PurchaseSuccessCallback = Handler<"Payment.PurchaseSuccessCallback", void(Info)>;
  using ErrorCallback = Handler<"Payment.ErrorCallback", void(ErrorCode, const Text& errorMessage)>;
  using Slots = Director<VerifySuccessCallback, SuccessCallback, ProgressCallback, PurchaseErrorCallback,
                         RedeemSuccessCallback, PurchaseSuccessCallback, ErrorCallback>;

  static void DefaultSuccessCallback(const Text&) {}
  static void DefaultErrorCallback(ErrorCode, const Text&) {}
  static void DefaultProgressCallback(Info) {}

  using Service::Service;
  Payment(const Text& jsonCatalog, const Text& providerName)
      : Service(New<Rethrows("new_Payment_0")>(), jsonCatalog, providerName) {}
  explicit Payment(const Text& jsonCatalog) : Service(New<Rethrows("new_Payment_1")>(), jsonCatalog) {}
  Payment(const IdentitySessionBase& identity, CatalogBackend backend, const Text& bundleId, const Text& providerName,
          bool isWalletEnabled)
      : Service(New<Rethrows("new_Payment_2")>(), identity.SharedPtr(), backend, bundleId, providerName,
                isWalletEnabled) {}
  Payment(const IdentitySessionBase& identity, CatalogBackend backend, const Text& bundleId, const Text& providerName)
      : Service(New<Rethrows("new_Payment_3")>(), identity.SharedPtr(), backend, bundleId, providerName) {}
  Payment(const IdentitySessionBase& identity, CatalogBackend backend, const Text& bundleId)
      : Service(New<Rethrows("new_Payment_4")>(), identity.SharedPtr(), backend, bundleId) {}
  Payment(const IdentitySessionBase& identity, CatalogBackend backend)
      : Service(New<Rethrows("new_Payment_5")>(), identity.SharedPtr(), backend) {}

  static bool IsSupported() { return CallNative<"Payment_IsSupported", bool>(); }
  static Texts GetProviders() {
    return SwigTypeExtensions::ToList<Text>(CallNative<"Payment_GetProviders", StringList>());
  }

  // `onProgress` reports purchases that no other call is waiting for, such as those of earlier sessions. It may be
  // empty.
  ErrorCode Initialize(const SuccessCallback& onSuccess, const ErrorCallback& onError,
                       const ProgressCallback& onProgress) {
    return Start<"Payment_Initialize", ErrorCode>(onSuccess, onError, Held{onProgress});
  }
  bool IsInitialized() const { return Call<"Payment_IsInitialized", bool>(); }
  bool IsEnabled() const { return Call<"Payment_IsEnabled", bool>(); }
  PaymentCapabilities GetCapabilities() const { return Call<"Payment_GetCapabilities", PaymentCapabilities>(); }
  Text GetProviderName() const { return Call<"Payment_GetProviderName", Text>(); }
  void SetStealthMode() { Call<"Payment_SetStealthMode">(); }

  ErrorCode FetchCatalog(const SuccessCallback& onSuccess = DefaultSuccessCallback,
                         const ErrorCallback& onError = DefaultErrorCallback) {
    return Start<"Payment_FetchCatalog_0", ErrorCode>(onSuccess, onError);
  }
  std::vector<Product> GetCatalog() const { return Call<"Payment_GetCatalog", std::vector<Product>>(); }
  std::vector<Product> GetRewards() const { return Call<"Payment_GetRewards", std::vector<Product>>(); }
  static std::vector<Product> GetCachedCatalog(const Text& bundleId, const Text& providerId) {
    return SwigTypeExtensions::ToList<Product>(
        CallNative<Rethrows("Payment_GetCachedCatalog_0"), NativeList<Product>>(bundleId, providerId));
  }
  static std::vector<Product> GetCachedCatalog(const Text& bundleId) {
    return SwigTypeExtensions::ToList<Product>(
        CallNative<Rethrows("Payment_GetCachedCatalog_1"), NativeList<Product>>(bundleId));
  }

  ErrorCode PurchaseProduct(const Product& product, const PurchaseSuccessCallback& onSuccess,
                            const PurchaseErrorCallback& onError,
                            const ProgressCallback& onProgress = DefaultProgressCallback) {
    return Start<Rethrows("Payment_PurchaseProduct_0"), ErrorCode>(product, onSuccess, onError, onProgress);
  }
  ErrorCode PurchaseProduct(const Product& product, const PurchaseSuccessCallback& onSuccess,
                            const PurchaseErrorCallback& onError, Text& transactionId,
                            const ProgressCallback& onProgress = DefaultProgressCallback) {
    return Start<Rethrows("Payment_PurchaseProduct_2"), ErrorCode>(product, onSuccess, onError, TextOut{transactionId},
                                                                   onProgress);
  }
  ErrorCode RestorePurchases(const SuccessCallback& onSuccess = DefaultSuccessCallback,
                             const ErrorCallback& onError = DefaultErrorCallback,
                             const ProgressCallback& onProgress = DefaultProgressCallback) {
    return Start<"Payment_RestorePurchases_0", ErrorCode>(onSuccess, onError, onProgress);
  }

  ErrorCode FetchWallet(const SuccessCallback& onSuccess = DefaultSuccessCallback,
                        const ErrorCallback& onError = DefaultErrorCallback) {
    return Start<"Payment_FetchWallet_0", ErrorCode>(onSuccess, onError);
  }
  std::vector<Voucher> GetVouchers() const { return Call<"Payment_GetVouchers", std::vector<Voucher>>(); }
  ErrorCode ConsumeVoucher(const Voucher& voucher, const SuccessCallback& onSuccess = DefaultSuccessCallback,
                           const ErrorCallback& onError = DefaultErrorCallback) {
    return Start<Rethrows("Payment_ConsumeVoucher_0"), ErrorCode>(voucher, onSuccess, onError);
  }

  ErrorCode RedeemCode(const Text& code, const RedeemSuccessCallback& onSuccess, const ErrorCallback& onError) {
    return Start<Rethrows("Payment_RedeemCode"), ErrorCode>(code, onSuccess, onError);
  }
  ErrorCode VerifyCode(const Text& code, const SuccessCallback& onSuccess, const ErrorCallback& onError) {
    return Start<Rethrows("Payment_VerifyCode"), ErrorCode>(code, onSuccess, onError);
  }
  ErrorCode SendGift(const Text& rewardRuleId, const Text& targetAccountId,
                     const SuccessCallback& onSuccess = DefaultSuccessCallback,
                     const ErrorCallback& onError = DefaultErrorCallback) {
    return Start<Rethrows("Payment_SendGift_0"), ErrorCode>(rewardRuleId, targetAccountId, onSuccess, onError);
  }
  ErrorCode VerifyReward(const Text& rewardRuleId, const VerifySuccessCallback& onSuccess,
                         const ErrorCallback& onError) {
    return Start<Rethrows("Payment_VerifyReward"), ErrorCode>(rewardRuleId, onSuccess, onError);
  }
  ErrorCode ReportReward(const Text& rewardRuleId, const SuccessCallback& onSuccess = DefaultSuccessCallback,
                         const ErrorCallback& onError = DefaultErrorCallback) {
    return Start<Rethrows("Payment_ReportReward_0"), ErrorCode>(rewardRuleId, onSuccess, onError);
  }
  ErrorCode DeliverReward(const Text& rewardRuleId, const SuccessCallback& onSuccess = DefaultSuccessCallback,
                          const ErrorCallback& onError = DefaultErrorCallback) {
    return Start<Rethrows("Payment_DeliverReward_0"), ErrorCode>(rewardRuleId, onSuccess, onError);
  }
};

using CatalogProducts = NativeList<Payment::Product>;
using WalletVouchers = NativeList<Payment::Voucher>;

}  // namespace talvora::Zumbra
