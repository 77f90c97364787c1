// Exclusive equipment, of a ship that has some.
#include "../opener.h"
#include "ships/keepsakes/ExclusiveRefineUILogic.h"
#include "ships/keepsakes/ExclusiveUILogic.h"

const Opener kOpeners[] = {
    {"ExclusiveUILogic", [] { Open<ExclusiveUILogic>(13013u); }},
    {"ExclusiveRefineUILogic", [] { Open<ExclusiveRefineUILogic>(std::string("porthole-1")); }},
};
