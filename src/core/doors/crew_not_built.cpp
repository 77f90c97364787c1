/*
 * Answers requests for crew screens with a toast for the player and a not-built notice that names
 * the screen.
 */
#include "core/doors/crew.h"
#include "core/doors/toasts.h"
#include "engine/lang/localise.h"

// The toast is the same for all; only the notice tells them apart.
static void Say(const char* what) {
  ShowToast(Localise("ID_ResearchTree_StayTuned"));
  NOT_BUILT_YET(what);
}

void ShowCommanderInfo(const std::string&, COMMANDER_VIEW_TYPE) { Say("a commander's page"); }
void ShowCommanderList(bool) { Say("the list of commanders"); }
void ShowCommanderBattle(int) { Say("the choice of a commander"); }
void ShowMemberBreach(const std::string&) { Say("breaking through the highest level"); }
