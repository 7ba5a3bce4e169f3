#include "client/tools/testscenes/Test_UIMapItem.hpp"

#include "client/masterdata/tables/ItemTables.hpp"

namespace talvora {
namespace {

constexpr std::int32_t CountOfEach = 5;

}  // namespace

// Call Init now, or taps on added rewards would have no effect until OnClickReset is called.
void Test_UIMapItem::onStart() { MapItemBase->Init({}, {this, &Test_UIMapItem::Pop}, true); }

void Test_UIMapItem::OnClickAdd() { MapItemBase->AddItemInfo({RewardType::Gem, 0, CountOfEach}); }

void Test_UIMapItem::OnClickReset() {
  Rewards rewards;
  rewards.Add(RewardType::Gem, 0, CountOfEach);
  rewards.Add(RewardType::Gold, 0, CountOfEach);
  for (const std::int32_t id : {10000, 20011, 20022, 20033, 20044, 20055})
    if (ItemRows().GetItem(id)) rewards.Add(RewardType::Item, id, CountOfEach);
  MapItemBase->Init(rewards, {this, &Test_UIMapItem::Pop}, true);
}

void Test_UIMapItem::Pop(UIMapItem& item) {
  if (UIMapItem* popped = MapItemBase->RemoveItem(&item)) popped->SetState(UIMapItem::State::Pop);
}

}  // namespace talvora
