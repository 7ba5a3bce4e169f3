#pragma once

#include "client/carts/FriendCart.hpp"
#include "engine/flow/Routine.hpp"

namespace talvora {

// Lets other players' carts visit the map, one at a time. The server decides who visits and when.
class FriendCartVisits : public Component {
 public:
  // Requests the next visitor, unless one is already expected or on the map.
  void ReserveSpawnFriendCart(bool sendImmediately);
  // Lets visitors appear. Call this when the player's cart and the clouds are ready.
  void Open();
  void Free();

  FriendCart* GetCart() const { return cart_.get(); }  // null if there is no visitor

 private:
  void RequestRandomFriendCreate(bool sendImmediately);
  Routine WaitSpawnFriendCart(bool isNew);
  void SpawnFriendCart(bool isNew);

  bool isOpen_ = false;
  Ref<FriendCart> cart_;
};

}  // namespace talvora
