#pragma once

#include "client/masterdata/Currency.hpp"
#include "client/masterdata/RowKinds.hpp"
#include "client/masterdata/RowPtr.hpp"

namespace talvora {

struct Master_Function;
struct Master_Functions;
struct Master_Gamble;
struct Master_Gambles;

// The special functions that the player pays for, such as recalling all piggies, and the rules of the "sun and moon"
// game.
class FunctionTables {
 public:
  // A special function, such as recalling all piggies. It costs an item, PriceValue01 or PriceValue02. PriceValue01 can
  // only be paid PriceCount times a day.
  class Function {
   public:
    explicit Function(const Master_Function& row);

    Masked<std::int32_t> Id;
    Masked<std::int32_t> Value01;
    Masked<std::int32_t> Value02;
    Masked<std::int32_t> BuffId;
    Masked<std::int32_t> ItemId;
    Masked<std::int32_t> ItemCount;
    Masked<std::int32_t> PriceValue01;
    Masked<std::int32_t> PriceCount;
    Masked<std::int32_t> PriceValue02;
    Currency PriceType01;
    Currency PriceType02;

    std::string Description() const { return LocalisedText(description_); }

   private:
    std::string description_;
  };

  class Gamble {
   public:
    explicit Gamble(const Master_Gamble& row);

    Masked<std::int32_t> GambleCountMax;
    Masked<std::int32_t> GambleCountChargeTime;
    Masked<std::int32_t> ChoiceTime;
    Masked<std::int32_t> PriceCount;
    Currency PriceType;

    std::string GambleNormalText() const { return LocalisedText(gambleNormalText_); }
    std::string GambleCountZeroText() const { return LocalisedText(gambleCountZeroText_); }
    std::string GamblingText() const { return LocalisedText(gamblingText_); }

   private:
    std::string gambleNormalText_;
    std::string gambleCountZeroText_;
    std::string gamblingText_;
  };

  void SetFunctionData(const Master_Functions& table);
  void SetGambleData(const Master_Gambles& table);

  // Function 1 sends out all piggies, 2 recalls them (the whistle), and 3 makes the cart faster for a while (the
  // boost).
  RowPtr<Function> GetFunction(std::int32_t id) const { return functions_.Get(id); }
  RowPtr<Function> GetFunction(BuffType buffType) const;
  const RowList<Gamble>& GetGambleList() const { return gambles_; }
  RowPtr<Gamble> GetGamble(std::int32_t index) const;

 protected:
  void InitGambles() { gambles_.clear(); }

 private:
  OrderedMap<std::int32_t, RowPtr<Function>> functions_;
  RowList<Gamble> gambles_;
};

const FunctionTables& FunctionRows();

}  // namespace talvora
