/*
 * Gives typed access to three native payment records: how a purchase stands, a product in the
 * catalogue, and a voucher in the wallet. A getter forwards to the native function named in its
 * template argument and converts the answer to the type given beside it, so the classes here
 * declare no data members of their own. The purchase record has getters only, while products and
 * vouchers can also be built from values, and a product's provider details can be written later.
 * The two aliases at the end are the list types for products and vouchers.
 */
#pragma once

#include "client/sdk/cloud/binding/Containers.hpp"

namespace talvora::Zumbra {

// The records of Payment, which callers name through it: Payment::Product.
struct PaymentRecords {
  // How a purchase stands.
  class Info : public Proxy<"Payment_Info", Rethrows("new_Payment_Info")> {
   public:
    // The values have no explicit numbers, so they count from 0 for PurchaseSucceeded to 5 for
    // PurchaseWaiting. GetStatus takes a native result as this type, so moving or inserting a
    // value changes what a returned number means.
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
    // Needs no purchase record: it is static and goes through Native with the status as its only
    // argument, while the getters go through Call on an object.
    static Text StatusToString(PurchaseStatus status) { return Native<"Payment_Info_StatusToString", Text>(status); }
  };

  // Overloads of one native function have separate names that differ in the number at the end. The
  // base class is given constructor 0, and the JSON constructor below asks for constructor 1.
  class Product : public Proxy<"Payment_Product", Rethrows("new_Payment_Product_0")> {
   public:
    // The same name as the NativeList alias at the end of the file. Keep the two alike when
    // renaming either.
    static constexpr Name ListName = "CatalogProducts";
    enum class ProductType { Consumable, Nonconsumable };
    using Proxy::Proxy;
    // The native constructor goes to the base first, then its argument. It is explicit, so a Text
    // is never turned into a product unnoticed where a product is expected.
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
    // The one price here that comes as a number; the others are Text and must be parsed before any
    // sum. A float can't hold a value such as 0.99 exactly, so don't compare it for equality.
    float GetReferencePrice() const { return Call<"Payment_Product_GetReferencePrice", float>(); }
    // Provider data and client data can each be had as a map or as one string. Each form has its
    // own native call, and neither is worked out from the other here.
    TextMap GetProviderData() const { return Call<"Payment_Product_GetProviderData", TextMap>(); }
    TextMap GetClientData() const { return Call<"Payment_Product_GetClientData", TextMap>(); }
    Text GetProviderDataString() const { return Call<"Payment_Product_GetProviderDataString", Text>(); }
    Text GetClientDataString() const { return Call<"Payment_Product_GetClientDataString", Text>(); }
    Text ToJson() const { return Call<"Payment_Product_ToJson", Text>(); }
    static Text TypeToString(ProductType type) { return Native<"Payment_Product_TypeToString", Text>(type); }

    // Every parameter is a Text, so the compiler can't notice two that are swapped. Mind that the
    // price comes second, before the description. The shorter overloads drop values from the end:
    // first the country code, then the currency code, then the unformatted price. Each has its own
    // native function, so what a dropped value becomes is decided there and not by a default here.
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

  // A claim to a product, in the wallet until it is consumed.
  class Voucher : public Proxy<"Payment_Voucher", Rethrows("new_Payment_Voucher_0")> {
   public:
    static constexpr Name ListName = "WalletVouchers";
    // Counts from 0 for Purchase to 4 for Other. The values go both ways, into the constructor and
    // out of GetSourceType, so their order must stay as it is.
    enum class SourceType { Purchase, Reward, Donation, Codes, Other };
    using Proxy::Proxy;
    // The voucher's own id comes first and the product's id second. Both are Text, so a swapped
    // pair still compiles. Client data goes in as a string, though GetClientData can also read it
    // as a map.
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
    static Text TypeToString(SourceType type) { return Native<"Payment_Voucher_TypeToString", Text>(type); }
  };
};

using CatalogProducts = NativeList<PaymentRecords::Product>;
using WalletVouchers = NativeList<PaymentRecords::Voucher>;

}  // namespace talvora::Zumbra
