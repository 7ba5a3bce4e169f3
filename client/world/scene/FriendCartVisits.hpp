#pragma once

#include "client/carts/FriendCart.hpp"
#include "engine/flow/Routine.hpp"

namespace talvora {

// Lets the carts of other players cross the map, one after the other. The server says who comes, and when.
class FriendCartVisits : public Component {
 public:
  // Asks for a visitor unless one is due or under way.
  void ReserveSpawnFriendCart(bool sendImmediately);
  // The player's cart stands and the clouds are as they should be: from now on a visitor may appear.
  void Open();
  void Free();

  FriendCart* GetCart() const { return cart_.get(); }  // null while nobody crosses

 private:
  void RequestRandomFriendCreate(bool sendImmediately);
  Routine WaitSpawnFriendCart(bool isNew);
  void SpawnFriendCart(bool isNew);

  bool isOpen_ = false;
  Ref<FriendCart> cart_;
};

}  // namespace talvora
