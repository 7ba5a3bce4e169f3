#include "client/sdk/platform/core/KIVOConfiguration.hpp"
#include "client/sdk/platform/store/KIVOPayment.hpp"
#include "engine/base/Format.hpp"
#include "peers/platform/Services.hpp"
#include "peers/platform/tickets/Ticket.hpp"

namespace talvora::local {
namespace {

constexpr std::int64_t MonthlyCents = 100'000;  // recommended limit for 30 days, not enforced

struct Product {
  std::string Id, Type, Title, Description, Item;
  std::int32_t Quantity = 0;
  std::int64_t Cents = 0;
  bool IsPromoted = false;
  std::string Currency;  // depends on the device's country
  double Price = 0;

  std::string PriceText(double factor = 1) const {
    return Currency == "KRW" ? "₩" + formatNumber(Price * factor, "#,0") : "$" + formatNumber(Price, "0.00");
  }
};

std::optional<Product> FindProduct(LocalPlatform& p, const std::string& id) {
  const auto rows = p.Db.QueryRows(
      "SELECT type, title, description, item, quantity, cents, is_promoted, won FROM product WHERE id = ?", {id});
  if (rows.empty()) return std::nullopt;
  const Row& row = rows.front();
  const bool isKorea = p.Country() == "KR";
  return Product{id,
                 row[0].Text(),
                 row[1].Text(),
                 row[2].Text(),
                 row[3].Text(),
                 row[4].Int(),
                 row[5].Long(),
                 row[6].Flag(),
                 isKorea ? "KRW" : "USD",
                 isKorea ? row[7].Real() : row[5].Real() / 100};
}

std::int64_t CentsLeft(LocalPlatform& p) {
  const auto spent = p.Db.QueryValue("SELECT sum(cents) FROM purchase WHERE payer = ? AND time > ?",
                                     {p.CurrentMember(), p.Now() - std::chrono::days(30)});
  return std::max<std::int64_t>(MonthlyCents - spent.Long(), 0);
}

// Adds a purchase. Sequence numbers are at least the current time, so they stay unique even if the database is lost.
// Subscriptions are finished immediately, because there is nothing to deliver.
void AddPurchase(LocalPlatform& p, const Product& product, std::int64_t receiver, const std::string& data,
                 std::int64_t cents) {
  p.Db.Execute(
      "INSERT INTO purchase SELECT max(ifnull(max(sequence), 0) + 1, ?7), ?1, ?2, ?3, ?4, ?5, ?6, ?7, ?8 FROM purchase",
      {receiver, p.CurrentMember(), product.Id, p.Session.Configuration[KIVOConfiguration::KEY_STORE_ID], data, cents,
       p.Now(), product.Type == "subs"});
}

void Sell(LocalPlatform& p, const Reply& reply, const std::string& productId, std::int64_t receiver,
          const std::string& data) {
  const auto product = FindProduct(p, productId);
  Require(product.has_value(), "No such product", KIVO_RESULT_CODE_PAYMENT_PRODUCT_REQUEST_INVALID_IDENTIFIER);
  p.RequireMember(receiver);
  Require(p.Db.IsPersistent(), "Purchases can't be stored", KIVO_RESULT_CODE_PAYMENT_SK_CLIENT_INVALID);
  constexpr double withKoreanTax = 1.1;
  p.Ask({"PAY", {product->Id, product->PriceText(withKoreanTax)}}, [&p, reply, product, receiver, data](bool pays) {
    reply.AnswerWith([&] {
      Require(pays, "The player cancelled", KIVO_RESULT_CODE_PAYMENT_SK_PAYMENT_CANCELLED);
      AddPurchase(p, *product, receiver, data, product->Cents);
      return "";
    });
  });
}

// Returns all undelivered items as one transaction. The transaction's id is the newest item's sequence number.
KIVOItemDelivery GetUndeliveredItems(LocalPlatform& p) {
  KIVOItemDelivery delivery;
  std::vector<PaidItem> paid;
  for (const Row& row : p.Db.QueryRows("SELECT product, sequence, store, payer FROM purchase WHERE member = ? AND NOT "
                                       "is_finished ORDER BY sequence",
                                       {p.CurrentMember()})) {
    delivery.Items.push_back({row[0].Text(), row[1].Long(), 1, row[2].Text(), row[3].Long()});
    paid.push_back({row[1].Long(), row[0].Text()});
  }
  if (paid.empty()) return delivery;
  delivery.TransactionId = paid.back().Sequence;
  delivery.Receipt = IssueReceipt(p.Settings.TicketSecret, p.CurrentMember(), delivery.TransactionId, paid);
  return delivery;
}

ObjectIndex AddProduct(LocalPlatform& p, const Product& product) {
  using Item = KIVOPaymentItemInfo;
  const bool lasts = product.Type == "subs";
  const std::vector<Item> items{{product.Item, product.Title,
                                 lasts ? Item::KIVOItemProvideType::Item : Item::KIVOItemProvideType::Coin,
                                 lasts ? Item::KIVOItemUseType::Forever : Item::KIVOItemUseType::Once,
                                 product.Description, product.Type, product.Quantity}};
  return p.AddObject({}, {{"getProductId", product.Id},
                          {"getProductName", product.Title},
                          {"getProductDescription", product.Description},
                          {"getProductInformation", product.Type},
                          {"getCurrency", product.Currency},
                          {"getPrice", product.Price},
                          {"getValidStartDate", "20000101000000"},
                          {"getValidEndDate", "29991231235959"},
                          {"getItemInfos", items}});
}

void AddCatalogueHandlers(LocalPlatform& p) {
  using namespace KIVOPayment;
  p.On(LoadProductInfos, [&p] {
    Records products;
    for (const Row& row : p.Db.QueryRows("SELECT id FROM product ORDER BY type, cents"))
      products.push_back(AddProduct(p, *FindProduct(p, row[0].Text())));
    return products;
  });
  p.On(
      LoadGoogleIabProductInfos,
      [&p](Texts ids) {
        std::vector<GoogleProductInfo> infos;
        for (const std::string& id : ids) {
          const auto product = FindProduct(p, id);
          if (!product) continue;
          infos.push_back({id, product->Type, product->PriceText(), product->Title, product->Description,
                           product->Currency, std::to_string(std::llround(product->Price * 1e6))});
        }
        return infos;
      },
      Access::Anyone);
  p.On(LoadGoogleSubscriptionInfo, [&p] {
    std::vector<GoogleSubscriptionInfo> infos;
    for (const Row& row :
         p.Db.QueryRows("SELECT sequence, product, time, data FROM purchase JOIN product ON id = product "
                        "WHERE member = ? AND type = 'subs'",
                        {p.CurrentMember()})) {
      const std::string order = std::to_string(row[0].Long());
      const PaidItem paid[]{{row[0].Long(), row[1].Text()}};
      infos.push_back({order, row[1].Text(), row[2].Long() * 1000, 0, row[3].Text(), "order " + order, "true",
                       IssueReceipt(p.Settings.TicketSecret + " subscription", p.CurrentMember(), 0, paid)});
    }
    return infos;
  });
}

}  // namespace

void AddStoreHandlers(LocalPlatform& p) {
  using namespace KIVOPayment;
  AddCatalogueHandlers(p);
  p.OnAsync(Purchase, [&p](Reply reply, std::string id) { Sell(p, reply, id, p.CurrentMember(), ""); });
  p.OnAsync(PurchaseAsGift,
            [&p](Reply reply, std::string id, std::int64_t receiver) { Sell(p, reply, id, receiver, ""); });
  p.OnAsync(PurchaseWithData,
            [&p](Reply reply, std::string id, std::string data) { Sell(p, reply, id, p.CurrentMember(), data); });
  p.On(Redeem, [&p](Texts ids) {
    for (const std::string& id : ids) {
      const auto product = FindProduct(p, id);
      const bool hadIt = p.Db.QueryValue("SELECT 1 FROM purchase WHERE member = ? AND product = ? AND cents = 0",
                                         {p.CurrentMember(), id})
                             .Flag();
      Require(product && product->IsPromoted && !hadIt, "No such promotion", KIVO_RESULT_CODE_PAYMENT_SK_INVALID);
      AddPurchase(p, *product, p.CurrentMember(), "", 0);
    }
  });
  p.On(IsReceivedRedeemBroadcast, [&p] {
    return p.Db
        .QueryValue("SELECT 1 FROM purchase WHERE member = ? AND cents = 0 AND NOT is_finished", {p.CurrentMember()})
        .Flag();
  });
  p.On(RequestAvailableAmount, [&p](std::string) { return CentsLeft(p); });
  p.On(GetPurchaseInfo, [&p] {
    return p.Db
        .QueryValue(
            "SELECT json_object('product', product, 'sequence', sequence, 'data', data) FROM purchase WHERE payer = ? "
            "ORDER BY sequence DESC",
            {p.CurrentMember()})
        .Text();
  });

  p.On(KIVOPayment::RequestItemDelivery, [&p] { return GetUndeliveredItems(p); });
  p.On(FinishItemDelivery, [&p](std::int64_t transactionId, std::vector<std::int64_t> sequences) {
    p.Db.InTransaction([&] {
      for (const std::int64_t sequence : sequences) {
        Require(sequence <= transactionId &&
                    p.Db.Execute("UPDATE purchase SET is_finished = 1 WHERE sequence = ? AND member = ?",
                                 {sequence, p.CurrentMember()}),
                "No such item");
      }
    });
    return true;
  });

  const auto isGambling = std::make_shared<bool>(false);
  p.On(SetGambling, [isGambling](bool value) { *isGambling = value; }, Access::Anyone);
  p.On(IsGambling, [isGambling] { return *isGambling; });
  p.On(ClosePaymentService, [] { return true; });  // there is no connection to close
}

}  // namespace talvora::local
