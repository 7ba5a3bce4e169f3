#include "peers/cloud/library/core/Json.hpp"
#include "peers/cloud/library/core/Service.hpp"

namespace localcloud {

struct Purchase {
  enum Status { Succeeded, Failed, Canceled, Pending, Restored, Waiting };
  Int status = Pending;
  std::string transaction, product, receipt, id, voucher;
};

// A store that doesn't charge real money. Without a session, it only sells the products of a JSON catalog.
class Payment : public Service {
  enum Slot { Verified, Success, Progress, PurchaseFailed, Redeemed, Purchased, Failure };
  enum Capability { CanRestore = 1, HasWallet = 4, FirstBackend = 8, SecondBackend = 16, OfflineCatalog = 32 };
  static constexpr Int VerifiedForSeconds = 60;

 public:
  enum Code { NoError, NotInitialized, NotAvailable, InvalidCallback, Running, Canceled, OperationFailed };
  static constexpr Chars LocalProvider = "local";

  Payment(const Text& jsonCatalog, Text provider)
      : provider(provider), capabilities(CanRestore | OfflineCatalog), offline_(FromJson<Products>(jsonCatalog)) {}
  Payment(SharedIdentity identity, Int backend, Text bundle, Text provider, bool hasWallet)
      : Service(std::move(identity)),
        provider(provider),
        capabilities(CanRestore | (hasWallet ? HasWallet : 0) | (backend == 0 ? FirstBackend : SecondBackend)),
        bundle_(bundle) {}

  const std::string provider;
  const Int capabilities;
  bool isInitialized = false, isStealthy = false;  // a stealthy store doesn't report the progress of purchases
  Products catalog, rewards;
  std::vector<Voucher> vouchers;  // as of the last fetch

  static Products GetCachedCatalog(const Text& bundle, const Text& provider) {
    const Products* cached = provider == LocalProvider ? Lookup(TheCloud().store.cachedCatalogs, bundle) : nullptr;
    return cached ? *cached : Products();
  }

  // Calls `onProgress` for each product that the player already owns.
  Code Initialize(Context onSuccess, Context onError, Context onProgress) {
    if (busy_) return Running;
    if (provider != LocalProvider) return NotAvailable;
    RequestExclusively([=, this] { Fail(onError, "The store can't be reached."); },
                       [=, this] {
                         isInitialized = true;
                         Raise(Success, onSuccess, provider);
                         ReportOwned(onProgress);
                       });
    return NoError;
  }

  Code FetchCatalog(Context onSuccess, Context onError) {
    return RequestIfSupported(0, onError, [=, this] {
      catalog = AvailableProducts();
      if (identity_) {
        rewards = TheCloud().samples.rewards;
        TheCloud().store.cachedCatalogs[bundle_] = catalog;
      }
      Raise(Success, onSuccess, provider);
    });
  }

  Code Buy(const Product& wanted, Context onSuccess, Context onError, char** transaction, Context onProgress) {
    if (!isInitialized) return NotInitialized;
    if (busy_) return Running;
    const Purchase pending{.transaction = TheCloud().NewId("transaction"), .product = wanted.id};
    if (transaction) *transaction = NewText(pending.transaction);
    const auto fail = [=, this] {
      Raise(PurchaseFailed, onError, OperationFailed, Purchase{Purchase::Failed, pending.transaction, pending.product});
    };
    RequestExclusively(fail, [=, this] {
      const Product* product = Lookup(AvailableProducts(), &Product::id, pending.product);
      if (!product || OwnedProducts().contains(product->id)) return fail();
      if (!product->consumable) OwnedProducts().insert(product->id);
      const std::string voucher =
          capabilities & HasWallet ? GrantVoucher(MyAccount(), *product, Voucher::Purchase, pending.transaction) : "";
      const Purchase done{Purchase::Succeeded,         pending.transaction,          pending.product,
                          TheCloud().NewId("receipt"), TheCloud().NewId("purchase"), voucher};
      if (!isStealthy) Raise(Progress, onProgress, pending);
      Raise(Purchased, onSuccess, done);
    });
    return NoError;
  }

  Code Restore(Context onSuccess, Context onError, Context onProgress) {
    return RequestIfSupported(CanRestore, onError, [=, this] {
      ReportOwned(onProgress);
      Raise(Success, onSuccess, provider);
    });
  }

  Code FetchWallet(Context onSuccess, Context onError) {
    return RequestIfSupported(HasWallet, onError, [=, this] {
      vouchers = MyAccount().wallet;
      Raise(Success, onSuccess, provider);
    });
  }

  Code Consume(const Voucher& voucher, Context onSuccess, Context onError) {
    return RequestIfSupported(HasWallet, onError, [=, this] {
      const auto usable = [&](const Voucher& each) { return each.id == voucher.id && each.consumable; };
      if (!std::erase_if(MyAccount().wallet, usable))
        return Fail(onError, "The wallet has no such voucher to consume.");
      vouchers = MyAccount().wallet;
      Raise(Success, onSuccess, voucher.id);
    });
  }

  Code VerifyCode(const Text& code, Context onSuccess, Context onError) {
    return FindProductByCode(code, onError,
                             [=, this](const Product& product) { Raise(Success, onSuccess, product.id); });
  }

  Code RedeemCode(const Text& code, Context onSuccess, Context onError) {
    return FindProductByCode(code, onError, [=, this](const Product& product) {
      TheCloud().store.usedCodes.insert(code);
      Raise(Redeemed, onSuccess, code, GrantVoucher(MyAccount(), product, Voucher::Codes, code));
    });
  }

  Code SendGift(const Text& rule, const Text& receiver, Context onSuccess, Context onError) {
    return FindProductByReward(rule, onError, [=, this](const Product& reward) {
      Account* account = receiver == MyAccountId() ? nullptr : Lookup(TheCloud().store.accounts, receiver);
      if (!account) return Fail(onError, "There is no other player with this id.");
      Raise(Success, onSuccess, GrantVoucher(*account, reward, Voucher::Donation, MyAccountId()));
    });
  }

  Code VerifyReward(const Text& rule, Context onSuccess, Context onError) {
    return FindProductByReward(
        rule, onError, [=, this](const Product& reward) { Raise(Verified, onSuccess, reward.id, VerifiedForSeconds); });
  }

  // Only records the reward, because the game grants it itself.
  Code ReportReward(const Text& rule, Context onSuccess, Context onError) {
    return FindProductByReward(rule, onError, [=, this](const Product& reward) {
      TheCloud().Log("reward " + reward.id + " " + MyAccountId());
      Raise(Success, onSuccess, reward.id);
    });
  }

  Code DeliverReward(const Text& rule, Context onSuccess, Context onError) {
    return FindProductByReward(rule, onError, [=, this](const Product& reward) {
      Raise(Success, onSuccess, GrantVoucher(MyAccount(), reward, Voucher::Reward, reward.id));
    });
  }

 private:
  using ProductWork = std::function<void(const Product&)>;

  const Products& AvailableProducts() const { return identity_ ? TheCloud().samples.catalog : offline_; }
  std::set<std::string>& OwnedProducts() { return identity_ ? MyAccount().owned : ownedOffline_; }
  void Fail(Context onError, Chars why) const { Raise(Failure, onError, OperationFailed, why); }

  static std::string GrantVoucher(Account& account, const Product& product, Voucher::Source source,
                                  const std::string& from) {
    account.wallet.push_back(
        {TheCloud().NewId("voucher"), product.id, product.consumable, product.clientData, source, from});
    return account.wallet.back().id;
  }

  void ReportOwned(Context onProgress) {
    for (const std::string& product : std::set(OwnedProducts())) {
      Raise(Progress, onProgress, Purchase{.status = Purchase::Restored, .product = product});
    }
  }

  // Sends a request. Initialize and Buy are refused until it's finished.
  void RequestExclusively(Work onNetworkFailure, Work work) {
    busy_ = true;
    const auto freeing = [this](Work then) {
      return [=, this] {
        busy_ = false;
        then();
      };
    };
    Request(freeing(std::move(onNetworkFailure)), freeing(std::move(work)));
  }

  Code RequestIfSupported(Int needs, Context onError, Work work) {
    if (!isInitialized) return NotInitialized;
    if ((capabilities & needs) != needs) return NotAvailable;
    Request([=, this] { Fail(onError, "The store can't be reached."); }, std::move(work));
    return NoError;
  }

  Code FindProductByCode(const std::string& code, Context onError, ProductWork work) {
    return RequestIfSupported(HasWallet, onError, [=, this] {
      const std::string* id =
          TheCloud().store.usedCodes.contains(code) ? nullptr : Lookup(TheCloud().samples.codes, code);
      const Product* product = id ? Lookup(AvailableProducts(), &Product::id, *id) : nullptr;
      product ? work(*product) : Fail(onError, "The code is unknown or used.");
    });
  }

  Code FindProductByReward(const std::string& rule, Context onError, ProductWork work) {
    return RequestIfSupported(HasWallet, onError, [=, this] {
      const Product* reward = Lookup(TheCloud().samples.rewards, &Product::id, rule);
      reward ? work(*reward) : Fail(onError, "There is no such reward.");
    });
  }

  std::string bundle_;
  Products offline_;
  std::set<std::string> ownedOffline_;
  bool busy_ = false;
};

namespace {

char* NewEnumName(Int value, const Texts& names) {
  return NewText(value >= 0 && value < std::ssize(names) ? names[value] : "unknown");
}

// Sets the product's fields in the order below. Fields without a value in `texts` stay unchanged.
void SetProviderInfo(Product& product, std::initializer_list<Text> texts) {
  std::string* fields[]{&product.name,     &product.price,  &product.description, &product.unformattedPrice,
                        &product.currency, &product.country};
  for (auto field = fields; const Text& text : texts) **field++ = text;
}

Voucher* NewVoucher(const Text& id, const Text& product, bool consumable, const Text& data, Int source,
                    const Text& from) {
  return NewCopy(Voucher{id, product, consumable, data.empty() ? TextMap() : FromJson<TextMap>(data), source, from});
}

}  // namespace

// clang-format off
ENTRY(Payment*, new_Payment_0, (Chars catalog, Chars provider), NewService<Payment>(catalog, provider))
ENTRY(Payment*, new_Payment_1, (Chars catalog), NewService<Payment>(catalog, Payment::LocalProvider))
ENTRY(Payment*, new_Payment_2, (SharedIdentity* identity, Int backend, Chars bundle, Chars provider, Bool wallet),
      NewService<Payment>(IdentityOf(identity), backend, bundle, provider, wallet))
ENTRY(Payment*, new_Payment_3, (SharedIdentity* identity, Int backend, Chars bundle, Chars provider),
      NewService<Payment>(IdentityOf(identity), backend, bundle, provider, true))
ENTRY(Payment*, new_Payment_4, (SharedIdentity* identity, Int backend, Chars bundle),
      NewService<Payment>(IdentityOf(identity), backend, bundle, Payment::LocalProvider, true))
ENTRY(Payment*, new_Payment_5, (SharedIdentity* identity, Int backend),
      NewService<Payment>(IdentityOf(identity), backend, "", Payment::LocalProvider, true))
DELETER(delete_Payment)
ENTRY(void, Payment_director_connect, (Service* self, Fn a, Fn b, Fn c, Fn d, Fn e, Fn f, Fn g),
      Connect(self, {a, b, c, d, e, f, g}))
ENTRY(Bool, Payment_IsSupported, (), true)
ENTRY(Texts*, Payment_GetProviders, (), NewCopy(Texts{Payment::LocalProvider}))
ENTRY(Products*, Payment_GetCachedCatalog_0, (Chars bundle, Chars provider), NewCopy(Payment::GetCachedCatalog(bundle, provider)))
ENTRY(Products*, Payment_GetCachedCatalog_1, (Chars bundle), NewCopy(Payment::GetCachedCatalog(bundle, Payment::LocalProvider)))
GETTER(Bool, Payment_IsInitialized, Payment, isInitialized)
GETTER(Bool, Payment_IsEnabled, Payment, provider == Payment::LocalProvider)
GETTER(Int, Payment_GetCapabilities, Payment, capabilities)
TEXT_GETTER(Payment_GetProviderName, Payment, provider)
PART_GETTER(Payment_GetCatalog, Payment, catalog)
PART_GETTER(Payment_GetRewards, Payment, rewards)
PART_GETTER(Payment_GetVouchers, Payment, vouchers)
ENTRY(void, Payment_SetStealthMode, (Payment* self), At(self).isStealthy = true)
ENTRY(Int, Payment_Initialize, (Payment* self, Context ok, Context failed, Context progress),
      At(self).Initialize(ok, failed, progress))
ENTRY(Int, Payment_FetchCatalog_0, (Payment* self, Context ok, Context failed), At(self).FetchCatalog(ok, failed))
ENTRY(Int, Payment_PurchaseProduct_0, (Payment* self, Product* product, Context ok, Context failed, Context progress),
      At(self).Buy(At(product), ok, failed, nullptr, progress))
ENTRY(Int, Payment_PurchaseProduct_2,
      (Payment* self, Product* product, Context ok, Context failed, char** id, Context progress),
      At(self).Buy(At(product), ok, failed, id, progress))
ENTRY(Int, Payment_RestorePurchases_0, (Payment* self, Context ok, Context failed, Context progress),
      At(self).Restore(ok, failed, progress))
ENTRY(Int, Payment_FetchWallet_0, (Payment* self, Context ok, Context failed), At(self).FetchWallet(ok, failed))
ENTRY(Int, Payment_ConsumeVoucher_0, (Payment* self, Voucher* voucher, Context ok, Context failed),
      At(self).Consume(At(voucher), ok, failed))
ENTRY(Int, Payment_RedeemCode, (Payment* self, Chars code, Context ok, Context failed),
      At(self).RedeemCode(code, ok, failed))
ENTRY(Int, Payment_VerifyCode, (Payment* self, Chars code, Context ok, Context failed),
      At(self).VerifyCode(code, ok, failed))
ENTRY(Int, Payment_SendGift_0, (Payment* self, Chars rule, Chars to, Context ok, Context failed),
      At(self).SendGift(rule, to, ok, failed))
ENTRY(Int, Payment_VerifyReward, (Payment* self, Chars rule, Context ok, Context failed),
      At(self).VerifyReward(rule, ok, failed))
ENTRY(Int, Payment_ReportReward_0, (Payment* self, Chars rule, Context ok, Context failed),
      At(self).ReportReward(rule, ok, failed))
ENTRY(Int, Payment_DeliverReward_0, (Payment* self, Chars rule, Context ok, Context failed),
      At(self).DeliverReward(rule, ok, failed))

COPIER(new_Payment_Info, Purchase)
DELETER(delete_Payment_Info)
GETTER(Int, Payment_Info_GetStatus, Purchase, status)
TEXT_GETTER(Payment_Info_GetTransactionId, Purchase, transaction)
TEXT_GETTER(Payment_Info_GetProductId, Purchase, product)
TEXT_GETTER(Payment_Info_GetReceiptId, Purchase, receipt)
TEXT_GETTER(Payment_Info_GetPurchaseId, Purchase, id)
TEXT_GETTER(Payment_Info_GetVoucherId, Purchase, voucher)
ENTRY(char*, Payment_Info_StatusToString, (Int status),
      NewEnumName(status, {"succeeded", "failed", "canceled", "pending", "restored", "waiting"}))

COPIER(new_Payment_Product_0, Product)
ENTRY(Product*, new_Payment_Product_1, (Chars json), NewCopy(FromJson<Product>(Text(json))))
DELETER(delete_Payment_Product)
TEXT_GETTER(Payment_Product_GetId, Product, id)
TEXT_GETTER(Payment_Product_GetProviderId, Product, providerId)
GETTER(Int, Payment_Product_GetProductType, Product, consumable ? 0 : 1)
TEXT_GETTER(Payment_Product_GetToken, Product, token)
TEXT_GETTER(Payment_Product_GetName, Product, name)
TEXT_GETTER(Payment_Product_GetReferenceName, Product, referenceName)
TEXT_GETTER(Payment_Product_GetDescription, Product, description)
TEXT_GETTER(Payment_Product_GetPrice, Product, price)
TEXT_GETTER(Payment_Product_GetUnformattedPrice, Product, unformattedPrice)
TEXT_GETTER(Payment_Product_GetCurrencyCode, Product, currency)
TEXT_GETTER(Payment_Product_GetCountryCode, Product, country)
GETTER(float, Payment_Product_GetReferencePrice, Product, referencePrice)
PART_GETTER(Payment_Product_GetProviderData, Product, providerData)
PART_GETTER(Payment_Product_GetClientData, Product, clientData)
ENTRY(char*, Payment_Product_GetProviderDataString, (Product* self), NewText(ToJson(At(self).providerData)))
ENTRY(char*, Payment_Product_GetClientDataString, (Product* self), NewText(ToJson(At(self).clientData)))
ENTRY(char*, Payment_Product_ToJson, (Product* self), NewText(ToJson(At(self))))
ENTRY(char*, Payment_Product_TypeToString, (Int type), NewEnumName(type, {"consumable", "nonconsumable"}))
ENTRY(void, Payment_Product_SetProviderInfo_0, (Product* self, Chars a, Chars b, Chars c, Chars d, Chars e, Chars f),
      SetProviderInfo(At(self), {a, b, c, d, e, f}))
ENTRY(void, Payment_Product_SetProviderInfo_1, (Product* self, Chars a, Chars b, Chars c, Chars d, Chars e),
      SetProviderInfo(At(self), {a, b, c, d, e}))
ENTRY(void, Payment_Product_SetProviderInfo_2, (Product* self, Chars a, Chars b, Chars c, Chars d),
      SetProviderInfo(At(self), {a, b, c, d}))
ENTRY(void, Payment_Product_SetProviderInfo_3, (Product* self, Chars a, Chars b, Chars c),
      SetProviderInfo(At(self), {a, b, c}))

COPIER(new_Payment_Voucher_0, Voucher)
ENTRY(Voucher*, new_Payment_Voucher_1, (Chars id, Chars product, Bool consumable, Chars data, Int source, Chars from),
      NewVoucher(id, product, consumable, data, source, from))
DELETER(delete_Payment_Voucher)
GETTER(Bool, Payment_Voucher_IsConsumable, Voucher, consumable)
TEXT_GETTER(Payment_Voucher_GetId, Voucher, id)
TEXT_GETTER(Payment_Voucher_GetProductId, Voucher, product)
PART_GETTER(Payment_Voucher_GetClientData, Voucher, clientData)
ENTRY(char*, Payment_Voucher_GetClientDataString, (Voucher* self), NewText(ToJson(At(self).clientData)))
GETTER(Int, Payment_Voucher_GetSourceType, Voucher, source)
TEXT_GETTER(Payment_Voucher_GetSourceId, Voucher, sourceId)
ENTRY(char*, Payment_Voucher_TypeToString, (Int source),
      NewEnumName(source, {"purchase", "reward", "donation", "codes", "other"}))
// clang-format on

}  // namespace localcloud
