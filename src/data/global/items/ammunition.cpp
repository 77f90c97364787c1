// The special ammunition that the player holds.
#include "data/global/items/ammunition.h"

#include "messages/PROTO_CANNONBALL.h"

// Searches a plain list by CannonBallStdID for each request, so a kind that isn't listed counts as
// 0.
std::uint32_t Ammunition::GetCannonBallCount(std::uint32_t ballId) const {
  for (auto& ball : mCannonBallList)
    if (ball->CannonBallStdID == ballId) return ball->CannonBallNum;
  return 0;
}

int Ammunition::UpdateCannonBalls(const Ref<Ball>& ball) {
  const std::uint32_t id = ball->CannonBallStdID, count = ball->CannonBallNum;   // may throw: change nothing before
  // The subtraction is unsigned and wraps, and the cast to int brings the sign back: going from 5
  // to 3 returns -2.
  for (auto& own : mCannonBallList)
    if (own->CannonBallStdID == id) return int(count - std::exchange(own->CannonBallNum, count));
  mCannonBallList.push_back(ball);
  return 0;
}

void Ammunition::AddCannonBalls(const List<Ref<Ball>>& balls) {
  // Appends without looking for entries of the same kind, so the balls must be kinds that aren't
  // listed yet.
  mCannonBallList.insert(mCannonBallList.end(), balls.begin(), balls.end());
}

void Ammunition::RemoveCannonBall(std::uint32_t ballId) {
  std::erase_if(mCannonBallList, [&](auto& ball) { return ball->CannonBallStdID == ballId; });
}
