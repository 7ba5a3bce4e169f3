/*
 * Buys, restores, redeems and gives away products in stores that OpenStore() sets up with a small
 * sample catalog. A purchase, code, gift or reward becomes a voucher in the wallet, which a store
 * sees after fetching it. Heard() gives the callbacks' notes since its last call, so a bare call
 * drops those of opening a store.
 */
#include "client/sdk/cloud/payment/Payment.hpp"
#include "tests/client/sdk/cloud/TestCloud.hpp"

namespace talvora::Zumbra {
namespace {

class PaymentTest : public TestCloud {
 protected:
  using Code = Payment::ErrorCode;

  std::unique_ptr<Payment> OpenStore(const Session& session) {
    cloud().SetSamples(
        R"({"catalog": [{"id": "gems", "clientData": {"count": "50"}}, {"id": "hat", "consumable": false}],
                           "rewards": [{"id": "flower"}], "codes": {"WELCOME": "gems"}})");
    auto store = std::make_unique<Payment>(session, Payment::CatalogBackend::QuillonBackend, "bundle");
    // Before Initialize(), the call is refused and must not leave a callback waiting.
    EXPECT_EQ(store->FetchCatalog(), Code::ErrorNotInitialized);
    EXPECT_TRUE(store->PendingCallbacks().empty());
    store->Initialize(Says("open"), Says("failed"), Says("owned"));
    // Lets the initialization finish, because the catalog can't be fetched before that.
    Application::Update();
    store->FetchCatalog();
    return store;
  }
};

TEST_F(PaymentTest, PurchaseGivesAVoucherThatIsConsumedOnce) {
  const auto store = OpenStore(*mia);
  EXPECT_EQ(Heard(), "open local");
  EXPECT_EQ(store->GetCapabilities(), 13);
  const Payment::Product gems = Payment::GetCachedCatalog("bundle").at(0);
  // Both start with a value to show that the calls overwrite them: the first gets the purchase's
  // ID, the refused one is emptied.
  Text transaction = "old", refused = "old";
  std::optional<Payment::Info> bought;
  const auto keep = [&](Payment::Info info) { bought = std::move(info); };
  EXPECT_EQ(store->PurchaseProduct(gems, keep, Says("failed"), transaction, Says("progress")), Code::NoError);
  // The first purchase is still running, and a store accepts only one at a time.
  EXPECT_EQ(store->PurchaseProduct(gems, keep, Says("failed"), refused), Code::ErrorOperationRunning);
  EXPECT_EQ(refused, std::nullopt);
  store->FetchWallet();
  EXPECT_EQ(Heard(), "progress gems:pending");
  EXPECT_EQ(bought.value().GetTransactionId(), transaction);

  const Payment::Voucher voucher = store->GetVouchers().at(0);
  EXPECT_EQ(voucher.GetId(), bought->GetVoucherId());
  EXPECT_EQ(Spelled(voucher.GetClientData()), "[count=50]");
  // Without callbacks, this call notes nothing. The voucher is gone afterwards, so the next call
  // is the one that fails.
  store->ConsumeVoucher(voucher);
  store->ConsumeVoucher(voucher, Says("consumed"), Says("failed"));
  EXPECT_EQ(Heard(), "failed 6 The wallet has no such voucher to consume.");
  EXPECT_TRUE(store->PendingCallbacks().empty());
}

TEST_F(PaymentTest, PermanentProductsAreRestoredAndNotSoldAgain) {
  const auto store = OpenStore(*mia);
  Heard();
  // The hat isn't consumable, so the first purchase makes it a lasting possession and the second
  // is refused.
  for (const char* expected : {"bought hat:succeeded", "failed 6 hat:failed"}) {
    store->PurchaseProduct(store->GetCatalog().at(1), Says("bought"), Says("failed"));
    EXPECT_EQ(Heard(), expected);
  }
  store->RestorePurchases(Says("done"), Says("failed"), Says("restored"));
  EXPECT_EQ(Heard(), "restored hat:restored; done local");
  const auto later = OpenStore(*mia);
  // A store opened later reports the hat by itself through the callback for owned products.
  EXPECT_EQ(Heard(), "open local; owned hat:restored");
}

TEST_F(PaymentTest, CodesGiftsAndRewardsFillTheWallet) {
  const auto mias = OpenStore(*mia), toms = OpenStore(*tom);
  Heard();
  const auto redeemed = [&](const Text& code, const Text&) { Say(code); };
  // Looking up a code doesn't use it up, so Tom can still redeem it. Mia comes second and is
  // refused.
  toms->VerifyCode("WELCOME", Says("gives"), Says("failed"));
  toms->RedeemCode("WELCOME", redeemed, Says("failed"));
  mias->RedeemCode("WELCOME", redeemed, Says("failed"));
  mias->SendGift("flower", tom->GetAccountId());
  toms->VerifyReward("flower", Says("verified"), Says("failed"));
  toms->ReportReward("flower", Says("reported"));
  toms->DeliverReward("flower");
  toms->FetchWallet();
  EXPECT_EQ(Heard(), "gives gems; WELCOME; failed 6 The code is unknown or used.; verified flower 60; reported flower");
  for (const Payment::Voucher& each : toms->GetVouchers()) Say(each.GetProductId(), each.GetSourceType());
  // The gems come from the code and the two flowers from Mia's gift and the reward, which the
  // source types tell apart.
  EXPECT_EQ(Heard(), "gems 3; flower 2; flower 1");
}

TEST_F(PaymentTest, RefusedCallsAndInvalidCatalogsLeaveNothingBehind) {
  Payment unknown("[]", "elsewhere");
  // A refused call must also let go of its three callbacks, or they would still be counted here.
  EXPECT_EQ(unknown.Initialize(Says("open"), Says("failed"), Says("owned")), Code::ErrorMethodNotAvailable);
  EXPECT_EQ(Contexts::CountAll(), 0u);
  EXPECT_EQ(Thrown([] { Payment{Text("no JSON")}; }).first, ErrorKind::Argument);

  Payment::Product product(Text(R"({"id": "gems", "currency": "EUR"})"));
  product.SetProviderInfo("Gems", "1 €", "Shiny", "1.00");
  const Payment::Product again(product.ToJson());
  // The currency comes from the JSON and the other texts from the provider, and all of them have
  // to survive being written and read again.
  Say(again.GetName(), again.GetPrice(), again.GetDescription(), again.GetUnformattedPrice(), again.GetCurrencyCode());
  EXPECT_EQ(Heard(), "Gems 1 € Shiny 1.00 EUR");
}

}  // namespace
}  // namespace talvora::Zumbra
