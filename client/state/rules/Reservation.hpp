#pragma once

#include <algorithm>
#include <cstdint>
#include <functional>
#include <memory>
#include <utility>

namespace talvora {

// A reward that is still flying to the player. It is credited when the reservation is committed, or when its last copy
// is destroyed, so that an interrupted flight loses nothing.
class Reservation {
 public:
  Reservation() = default;
  // `commit` is called with the amount to credit.
  Reservation(std::int64_t amount, std::function<void(std::int64_t)> commit)
      : state_(std::make_shared<State>(amount, std::move(commit))) {}

  // The reserved amount, which is smaller than the reward if there was too little room.
  std::int64_t Amount() const { return state_ ? state_->amount : 0; }
  void Commit() const { Commit(Amount()); }
  // Commits at most `part` of the reward. Returns the committed amount.
  std::int64_t Commit(std::int64_t part) const { return state_ ? state_->Commit(part) : 0; }

 private:
  struct State {
    const std::int64_t amount;
    std::function<void(std::int64_t)> commit;
    std::int64_t left = amount;

    State(std::int64_t amount, std::function<void(std::int64_t)> commit) : amount(amount), commit(std::move(commit)) {}
    ~State() { Commit(left); }
    std::int64_t Commit(std::int64_t part) {
      part = std::min(part, left);
      left -= part;
      if (const auto tell = left > 0 ? commit : std::exchange(commit, nullptr)) tell(part);
      return part;
    }
  };
  std::shared_ptr<State> state_;
};

}  // namespace talvora
