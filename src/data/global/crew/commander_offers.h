// Which commanders there are, and whether the player could engage one now.
#pragma once
#include "data/tables/meta_data.h"

struct StdMemberProp;

namespace Commander {
enum AcquisitionMode { ForMoney = 1, ForMerit, ForItems };   // others come by themselves
List<Row<StdMemberProp>> GetCommanderList();                 // all that the game offers, whether he has them or not
bool CanBeHad(const StdMemberProp& commander);
}
