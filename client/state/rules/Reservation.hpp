#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <utility>

namespace talvora {

// Goods on their way to the player. They are his once this is committed, or when its last copy is destroyed: a flight
// that is cut short loses nothing.
class Reservation {
 public:
  Reservation() = default;
  Reservation(std::int64_t amount, std::function<void()> commit)
      : state_(std::make_shared<State>(State{amount, std::move(commit)})) {}

  // What there was room for.
  std::int64_t Amount() const { return state_ ? state_->amount : 0; }
  void Commit() const {
    if (state_) state_->Commit();
  }

 private:
  struct State {
    std::int64_t amount;
    std::function<void()> commit;

    State(std::int64_t amount, std::function<void()> commit) : amount(amount), commit(std::move(commit)) {}
    State(State&& other) noexcept : amount(other.amount), commit(std::exchange(other.commit, nullptr)) {}
    ~State() { Commit(); }
    void Commit() {
      if (const auto once = std::exchange(commit, nullptr)) once();
    }
  };
  std::shared_ptr<State> state_;
};

}  // namespace talvora
