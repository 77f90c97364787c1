// What those who serve on a type of ship give to her together: crew, and their commander by his skin and what he wears.
#pragma once
#include "data/gains/member_properties.h"

namespace MemberHelp {
List<MemberProperty> GetGroupProperty(int type);   // from 0; what has the same name and unit is one line
}
