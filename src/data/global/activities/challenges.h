// The day's challenges, of which some are for higher ranks or for owners of a card.
#pragma once

namespace PROTO_SPECIALTASK {
struct stSpecialTask;
}

bool MayDo(const PROTO_SPECIALTASK::stSpecialTask& challenge);
const char* NameOfPrivilege(int category);   // a text's key, by StdDayRestrict.daytaskcategory
