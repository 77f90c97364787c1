#include "core/doors/crew.h"
#include "engine/lang.h"

void ShowCommanderInfo(const std::string&, COMMANDER_VIEW_TYPE) { NOT_BUILT_YET("a commander's page"); }
void ShowCommanderList(bool) { NOT_BUILT_YET("the list of commanders"); }
void ShowCommanderBattle(int) { NOT_BUILT_YET("the choice of a commander"); }
