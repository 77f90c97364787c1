// What raiders find out about a convoy: who leads it, how strong it is, and what helps it.
#pragma once
#include "engine/lang.h"

namespace PROTO_SOCIAL_SLG_ESCORT {
struct TShowInfo;
}

std::string TextOfConvoyInfos(const List<Ref<PROTO_SOCIAL_SLG_ESCORT::TShowInfo>>& infos);   // a line for each
