/*
 * Builds function and gamble rows from the master data and answers lookups on them. Each setter
 * empties its container before filling it, so a new table replaces the old one. Functions are
 * keyed by id, while gambles are found by their position in the list.
 */
#include "client/masterdata/tables/FunctionTables.hpp"

#include "client/masterdata/TableRows.hpp"
#include "client/protocol/messages/masterdata/Items.hpp"

namespace talvora {

FunctionTables::Function::Function(const Master_Function& row)
    : Id(row.Id),
      Value01(row.Value01),
      Value02(row.Value02),
      BuffId(row.BuffId),
      ItemId(row.ItemId),
      ItemCount(row.ItemCount),
      PriceValue01(row.Price01),
      PriceCount(row.PriceCount),
      PriceValue02(row.Price02),
      PriceType01{row.PriceType01},
      PriceType02{row.PriceType02},
      description_(row.Text) {}

FunctionTables::Gamble::Gamble(const Master_Gamble& row)
    : GambleCountMax(row.Count),
      GambleCountChargeTime(row.ChargeTime),
      ChoiceTime(row.ChoiceTime),
      PriceCount(row.Price),
      PriceType{row.PriceType},
      gambleNormalText_(row.Text01),
      gambleCountZeroText_(row.Text02),
      gamblingText_(row.Text03) {}

void FunctionTables::SetFunctionData(const Master_Functions& table) {
  functions_.Clear();
  for (const Master_Function& row : table.Data) AddRow<Rows::Unique>(functions_, row.Id, row);
}

void FunctionTables::SetGambleData(const Master_Gambles& table) {
  gambles_.clear();
  AppendRows(gambles_, table.Data);
}

// Searches with a predicate, because functions_ is keyed by Id and not by buff. BuffId holds a
// plain number, hence the cast.
RowPtr<FunctionTables::Function> FunctionTables::GetFunction(BuffType buffType) const {
  return FindFirstRow(functions_,
                      [&](const Function& function) { return function.BuffId == static_cast<std::int32_t>(buffType); });
}

// An index outside the list gives null: with 3 gambles, 0 to 2 are valid, while -1 and 3 give
// null.
RowPtr<FunctionTables::Gamble> FunctionTables::GetGamble(std::int32_t index) const {
  return index >= 0 && index < std::ssize(gambles_) ? gambles_[index] : nullptr;
}

}  // namespace talvora
