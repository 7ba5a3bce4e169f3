/*
 * Builds a page for trying out the store functions, from buying and product lists to item
 * delivery. Groups binds each text field to a member string, and the buttons call methods that
 * read those strings when pressed. Most answers come back through ShowResult, which replaces the
 * text with the result and, after a success, lets AddCatalogue or AddDelivery append the details.
 * Finishing a delivery depends on an earlier successful delivery request, because that is where
 * the transaction id comes from.
 */
#include "client/sdk/platform/core/KIVOConfiguration.hpp"
#include "client/sdk/platform/store/KIVOPayment.hpp"
#include "client/tools/samples/SamplePage.hpp"

namespace talvora {
namespace {

// Returns the data about the buyer that the Chinese stores require.
std::string PurchaseDataFor(const std::string& market) {
  // The JSON object is still open here; each branch below adds its own fields and the closing
  // brace. For CU the result is {"roleName":"Test role","roleId":"1234"}.
  const std::string role = R"({"roleName":"Test role","roleId":"1234")";
  if (market == "CU" || market == "CI") return role + "}";
  if (market == "CX") return role + R"(,"lv":"10","serverName":"","guildName":"","vip":"","balance":""})";
  if (market == "CA") return role + R"(,"lv":"10","serverName":"Test server","serverId":"01"})";
  return "";
}

class PurchaseExample : public SamplePage {
 public:
  explicit PurchaseExample(ExampleType exampleType) : exampleType_(exampleType) {}

  std::vector<Group> Groups() override {
    // Each inner list is one group: a button or more, preceded by the fields they use. The fields
    // hold pointers to members of this page and the lambdas hold this, so the controls must not
    // outlive the page.
    return {{Field("PurchaseId", "Product ID", purchaseProductId_), {"Buy", "Purchase", [this] { Purchase(); }}},
            {{"Catalogue", "Request\n product info",
              [this] {
                KIVOPayment::LoadProductInfos(ShowResult([this](const auto& products) { AddCatalogue(products); }));
              }}},
            {{"PurchaseInfo", "Get\n purchase info", [this] { ShowPurchaseInfo(); }}},
            {Field("StoreId", "Product ID", storeProductId_),
             {"StoreInfo", "Request Google\n product info", [this] { LoadStoreProduct(); }}},
            {Field("PromotionId", "Product ID", googlePromoProductId_),
             {"Redeem", "Redeem with\n Google Promotion", [this] { Redeem(); }}},
            {{"Delivery", "Request\n item delivery",
              [this] {
                KIVOPayment::RequestItemDelivery(ShowResult([this](const auto& delivery) { AddDelivery(delivery); }));
              }}},
            {Field("Sequence1", "Item sequence 1", itemSeq1_),
             Field("Sequence2", "Item sequence 2", itemSeq2_),
             {"Finish", "Finish\n item delivery", [this] { Finish(); }}}};
  }

  void ShowProducts(const std::vector<GoogleProductInfo>& products) {
    Show("Product count", products.size());
    for (const GoogleProductInfo& product : products) {
      AddProduct(product.mProductId, product.mTitle, product.mDescription, product.mPrice + product.mCurrencyCode);
      Add("Type", product.mType);
      Add("Price amount(micro)", product.mPriceAmountMicro);
      textString += "\n";
    }
  }
  // Same steps for the other product type. The argument type selects the overload, which lets one
  // generic callback in LoadStoreProduct serve both stores.
  void ShowProducts(const std::vector<StoreProductInfo>& products) {
    Show("Product count", products.size());
    for (const StoreProductInfo& product : products) {
      AddProduct(product.mProductIdentifier, product.mlocalizedTitle, product.mlocalizedDescription,
                 product.mPrice + product.mCurrencyCode);
      Add("Price locale", product.mPriceLocale);
      textString += "\n";
    }
  }

 private:
  void Purchase() {
    if (purchaseProductId_.empty()) return;
    // Only this edition sends buyer data. The market is looked up at the moment of purchase.
    if (exampleType_ == ExampleType::StandardForCN)
      KIVOPayment::PurchaseWithData(purchaseProductId_, PurchaseDataFor(KIVOConfiguration::GetMarketCode()),
                                    ShowResult());
    else
      KIVOPayment::Purchase(purchaseProductId_, ShowResult());
  }

  void ShowPurchaseInfo() {
    textString = KIVOPayment::GetPurchaseInfo();
    if (textString.empty()) textString = "Not exit purchase info";
  }

  // Asks both stores for the product. Only the store of this platform responds.
  void LoadStoreProduct() {
    if (storeProductId_.empty()) return;
    // These answers carry products but no KIVOResult, so KeepAlive is used directly instead of
    // ShowResult.
    const auto show = KeepAlive([this](const auto& products) { ShowProducts(products); });
    KIVOPayment::LoadGoogleIabProductInfos({storeProductId_}, show);
    KIVOPayment::LoadStoreProductInfos({storeProductId_}, show);
  }

  void Redeem() {
    if (!googlePromoProductId_.empty()) KIVOPayment::Redeem({googlePromoProductId_}, ShowResult());
  }

  void Finish() {
    // Zero means that no delivery has been received yet, so there is nothing to finish.
    if (deliveryTxId_ == 0) return;
    std::vector<std::int64_t> sequences;
    for (const std::string& field : {itemSeq1_, itemSeq2_}) {
      // An empty field is skipped, while an invalid one cancels the whole call after Read has
      // shown the error. With 12 and an empty field the list is {12}; with 12 and x nothing is
      // sent, not even the 12.
      if (!field.empty() && !Read(field, sequences.emplace_back())) return;
    }
    if (!sequences.empty()) KIVOPayment::FinishItemDelivery(deliveryTxId_, sequences);
  }

  void AddProduct(const std::string& id, const std::string& title, const std::string& description,
                  const std::string& price) {
    Add("Product ID", id);
    Add("Title", title);
    Add("Desc.", description);
    Add("Price", price);
  }

  // Runs after ShowResult has written the result header, so it only appends. Passing true to Add
  // indents the items with a tab below their product.
  void AddCatalogue(const std::vector<KIVOPaymentProductInfo>& products) {
    using Item = KIVOPaymentItemInfo;
    Add("Total count", products.size());
    for (const KIVOPaymentProductInfo& product : products) {
      Add("ID", product.GetProductID());
      Add("Name", product.GetProductName());
      Add("Info", product.GetProductInformation());
      Add("Description", product.GetProductDescription());
      Add("Price", product.GetPrice());
      Add("Currency", product.GetCurrency());
      Add("Valid date", formatText("{0} ~ {1}", product.GetValidStartDate(), product.GetValidEndDate()));
      for (const Item& item : product.GetItemInfoList()) {
        Add("Item ID", item.ItemID, true);
        Add("Item name", item.ItemName, true);
        Add("Item info", item.ItemInfomation, true);
        Add("Item desc", item.ItemDescription, true);
        // Any type other than Coin is shown as ITEM, and further down any use type other than Once
        // is shown as FOREVER.
        Add("Provide type",
            item.ItemProvideType == Item::KIVOItemProvideType::Coin ? "KIVO_ITEMPROVIDETYPE_COIN"
                                                                    : "KIVO_ITEMPROVIDETYPE_ITEM",
            true);
        Add("Item quantity", item.ItemQuantity, true);
        Add("Item use type",
            item.ItemUseType == Item::KIVOItemUseType::Once ? "KIVO_ITEMUSETYPE_ONCE" : "KIVO_ITEMUSETYPE_FOREVER",
            true);
      }
      textString += "\n";
    }
  }

  void AddDelivery(const KIVOItemDelivery& delivery) {
    // Kept for Finish. A failed request doesn't reach this method, so the id of the previous
    // delivery then remains.
    deliveryTxId_ = delivery.TransactionId;
    Add("Delivery transaction ID", delivery.TransactionId);
    Add("Total count", delivery.Items.size());
    Add("Receipt", delivery.Receipt.empty() ? "" : "********");  // hidden like a password
    for (const KIVOItemDelivery::KIVOItemInfo& item : delivery.Items) {
      Add("Item ID", item.ItemId);
      Add("Item Seq", item.ItemSequence);
      Add("Quantity", item.Quantity);
      Add("Sent member No", item.SentMemberNo);
      Add("Store ID", item.StoreId);
      textString += "\n";
    }
  }

  const ExampleType exampleType_;
  // These defaults aren't empty, so the checks for empty fields pass before anything is typed, and
  // the buttons then send the text product_id itself.
  std::string purchaseProductId_ = "product_id", storeProductId_ = "product_id", googlePromoProductId_ = "product_id";
  std::int64_t deliveryTxId_ = 0;  // id of the last delivery
  std::string itemSeq1_, itemSeq2_;
};

}  // namespace

// The page must be owned by a shared_ptr, because its callbacks are made with shared_from_this,
// which throws without one.
std::shared_ptr<SamplePage> MakePurchaseExample(ExampleType exampleType) {
  return std::make_shared<PurchaseExample>(exampleType);
}

}  // namespace talvora
