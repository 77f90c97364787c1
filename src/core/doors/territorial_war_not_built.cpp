/*
 * The four cup screens defined here share one answer: TellLater names the screen to NOT_BUILT_YET
 * and toasts the player. Nothing opens or changes state.
 */
#include "core/doors/territorial_war.h"
#include "core/doors/toasts.h"
#include "engine/lang.h"
#include "engine/lang/localise.h"

static void TellLater(const char* what) {
  NOT_BUILT_YET(what);
  ShowToast(Localise("ID_ResearchTree_StayTuned"));
}
void OpenCupRecords() { TellLater("earlier cups"); }
void OpenCupRounds() { TellLater("the rounds of the cup"); }
void OpenCupRoom() { TellLater("the cup's preparation room"); }
void OpenCupRewards() { TellLater("the cup's rewards"); }
