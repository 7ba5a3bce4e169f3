#pragma once

#include "client/sdk/cloud/binding/Service.hpp"
#include "client/sdk/cloud/identity/IdentitySessionBase.hpp"
#include "client/sdk/cloud/payment/PaymentRecords.hpp"

namespace talvora::Zumbra {

// The cloud's own store: catalog, purchases, wallet, codes, gifts and rewards. An operation that answers with another
// code than NoError was refused, and none of its handlers runs.
class Payment : public Service<Payment, "Payment">, public PaymentRecords {
 public:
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
  using ProgressCallback = Handler<"Payment.ProgressCallback", void(Info), Life::Repeats>;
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

  static bool IsSupported() { return Native<"Payment_IsSupported", bool>(); }
  static Texts GetProviders() { return SwigTypeExtensions::ToList<Text>(Native<"Payment_GetProviders", StringList>()); }

  // `onProgress` may be empty. It hears of purchases that no call is waiting for, until the next Initialize.
  ErrorCode Initialize(const SuccessCallback& onSuccess, const ErrorCallback& onError,
                       const ProgressCallback& onProgress) {
    const Handle handle = LiveCPtr();
    const Context call =
        contexts_.AddPendingCallback(AsyncCallInfo().AddHandler(onSuccess.Erased()).AddHandler(onError.Erased()));
    const Context progress = contexts_.Hold(onProgress.Erased());
    const ErrorCode status = Native<"Payment_Initialize", ErrorCode>(handle, call, call, progress);
    if (status != ErrorCode::NoError) {
      Contexts::RemovePendingCallback(call);
      Contexts::RemovePendingCallback(progress);
    }
    return status;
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
        Native<Rethrows("Payment_GetCachedCatalog_0"), CatalogProducts>(bundleId, providerId));
  }
  static std::vector<Product> GetCachedCatalog(const Text& bundleId) {
    return SwigTypeExtensions::ToList<Product>(
        Native<Rethrows("Payment_GetCachedCatalog_1"), CatalogProducts>(bundleId));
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

}  // namespace talvora::Zumbra
