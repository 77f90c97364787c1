/*
 * Drops the invitation it is given and reports itself not built.
 */
#include "core/doors/match.h"

void ShowBattlePeaksReadyDialog(Ref<PROTO_INDIVIDUAL_RACE::TSM_IR_FIGHT_INVITE>) {
  NOT_BUILT_YET("the call to a fight of the tournament");
}
