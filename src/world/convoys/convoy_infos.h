// What raiders find out about a convoy: who leads it, how strong it is, and what helps it. Its owner reads it, too.
#pragma once
#include "engine/lang.h"

namespace PROTO_SOCIAL_SLG_ESCORT {
struct TShowInfo;
}

enum class ConvoyReader { Raider, Owner };   // sciences: a raider is told their effects, the owner their levels
std::string TextOfConvoyInfos(const List<Ref<PROTO_SOCIAL_SLG_ESCORT::TShowInfo>>& infos,
                              ConvoyReader reader);   // a line for each
