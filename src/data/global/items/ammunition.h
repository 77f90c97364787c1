// The special ammunition that the player holds.
#pragma once
#include "data/global/store.h"

namespace PROTO_CANNONBALL {
struct TCannonBallData;
}

inline namespace GlobalDatas {
struct Ammunition : Facet {
  using Ball = PROTO_CANNONBALL::TCannonBallData;

  List<Ref<Ball>> mCannonBallList;          // one entry a kind, in order of arrival
  bool StorageCannonBallRedPoint = false;   // better ammunition came since the player last looked

  std::uint32_t GetCannonBallCount(std::uint32_t ballId) const;
  int UpdateCannonBalls(const Ref<Ball>& ball);   // the change; 0 for a new kind
  void AddCannonBalls(const List<Ref<Ball>>& balls);
  void RemoveCannonBall(std::uint32_t ballId);
};
}
