/*
 * Answers three calls of the battle's screen with a not-built notice; closing the rolls does
 * nothing.
 */
#include "core/doors/battle.h"
#include "engine/lang.h"

void ShowRollRewards(bool isOpen) {
  if (isOpen) NOT_BUILT_YET("the players' rolls for a reward");
}
void ShowWinRate(std::uint32_t) { NOT_BUILT_YET("the chance to win"); }
void PlayPveCamera(int) { NOT_BUILT_YET("shots of the battle's camera"); }
