/*
 * Turns paid store purchases into goods. KIVORequestItemDelivery asks the platform what is
 * undelivered and keeps the answer in held_. SendRequestItemDelivery then sends it to the server,
 * either directly or in a later call. Once the server accepts, the delivery is finished on the
 * platform and the purchase is recorded.
 */
#include "client/ui/commerce/shop/purchase/RequestItemDelivery.hpp"

#include "client/foundation/GameConst.hpp"
#include "client/masterdata/tables/MarketTables.hpp"
#include "client/protocol/messages/gameplay/Shop.hpp"
#include "client/sdk/cloud/SDKTest.hpp"
#include "client/sdk/device/GameSettings.hpp"
#include "client/sdk/platform/KIVOControlManager.hpp"
#include "client/state/Ask.hpp"
#include "client/state/player/HistoryState.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/telemetry/milestones/EventReceiver.hpp"

namespace talvora {
namespace {

std::string PlatformSetting(std::string_view name, const char* usual) {
  const auto& settings = GameSettings::Instance().Platform;
  const auto found = settings.find(name);
  return found == settings.end() ? usual : found->second;
}

// Records purchases in the history. Call only when the server has just granted them, or they would be counted twice.
void RecordPurchases(const std::vector<std::int32_t>& shopIds, const std::string& receipt) {
  const DateTime now = Timer::GetUtcDateTime();
  std::vector<std::string> storeIds;
  for (const std::int32_t id : shopIds) {
    History().AddShopPurchaseInfo(id, now);
    // An id without a row still enters the history, but adds no store id to the report.
    if (const auto item = MarketRows().GetShopItem(id)) storeIds.push_back(item->ProductId);
  }
  // Needed here as well as after payment, because a claim can belong to a purchase from an earlier
  // session.
  if (!Self().IsFirstIAP()) Self().SetIsFirstIAP(true);
  if (!storeIds.empty()) EventReceiver::Instance().OnPurchase(storeIds, receipt);
}

}  // namespace

Reply<Bought> RequestItemDelivery::KIVORequestItemDelivery(bool isProcessServer) {
  // Drops an older delivery, so a failed query can't leave it behind to be claimed.
  Clear();
  isWaitResponse_ = true;
  const Reply<Bought> reply;
  const auto onAnswer = [this, isProcessServer, query = ++query_, resolve = reply.resolver()](
                            const KIVOResult& result, const KIVOItemDelivery& delivery) {
    const Outcome<Bought> failed;
    // If query 2 starts while query 1 is open, the answer to 1 fails its own reply. It leaves
    // isWaitResponse_ set, because 2 is still pending.
    if (query != query_) return resolve(failed);
    isWaitResponse_ = false;
    // In the other test modes held_ stays empty, so the next check fails the reply and nothing is
    // claimed.
    if (result.IsSuccess() && PurchaseTest == PurchaseTestType::PurchaseDeliveryVerify) held_ = delivery;
    if (!HasItemDelivery()) return resolve(failed);
    if (!isProcessServer) return resolve(Outcome<Bought>{0});
    SendRequestItemDelivery(true).then(*this, [resolve](const Outcome<Bought>& claimed) { resolve(claimed); });
  };
  KIVOControlManager::Instance().RequestItemDelivery({this, onAnswer});
  return reply;
}

ItemDeliveryRequest RequestItemDelivery::CreateItemDeliveryRequest() const {
  ItemDeliveryRequest request;
  request.transactionId = held_.TransactionId;
  request.deliveryReceipt = held_.Receipt;
  request.log.clientBundleId = PlatformSetting("purchase-package", GameConst::BundleId);
  request.log.provider = PlatformSetting("purchase-provider", GameConst::ProviderGoogle);
  request.log.appEnv = SDKTest::EncodedAppEnv();
  request.log.userToken = SDKTest::AccessToken();
  // Each item adds one sequence and one log entry, so both lists have the same order.
  for (const KIVOItemDelivery::KIVOItemInfo& item : held_.Items) {
    request.itemDeliverySequences.push_back(item.ItemSequence);
    ProductInfo& info = request.log.infos.emplace_back();
    info.providerProductId = item.ItemId;
    info.referencePrice = MarketRows().GetShopItemPrice(item.ItemId);
  }
  return request;
}

Reply<Bought> RequestItemDelivery::SendRequestItemDelivery(bool sendImmediately) {
  // The request must be built before Clear empties held_. Clearing before the answer means a
  // second call can't send the same delivery again.
  const ItemDeliveryRequest claim = CreateItemDeliveryRequest();
  Clear();
  return Ask(claim, {.SendImmediately = sendImmediately, .ShowAlert = false},
             [claim](const ItemDeliveryResponse& answer) {
               const Bought bought{Rewards(answer.RewardInfos)};
               // Comes only after the server's answer. If the platform were told earlier and the
               // claim then failed, it would no longer report the purchase.
               KIVOControlManager::Instance().FinishItemDelivery(claim.transactionId, claim.itemDeliverySequences);
               Instance().rewards_ = bought.Goods;
               RecordPurchases(answer.shopids, claim.deliveryReceipt);
               return bought;
             });
}

}  // namespace talvora
