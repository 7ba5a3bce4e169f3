#pragma once

#include "client/carts/FriendCart.hpp"
#include "engine/flow/Routine.hpp"

namespace talvora {

// Lets other players' carts visit the map, one after the other. The server chooses the visitors and the times.
class FriendCartVisits : public Component {
 public:
  // Requests a visitor, unless one is already expected or on the map.
  void ReserveSpawnFriendCart(bool sendImmediately);
  // Call when the player's cart and the clouds are ready. Visitors can't appear earlier.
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
