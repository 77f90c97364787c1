// Packs that help in the career, each on offer for a while.
#pragma once
#include <string>

#include "engine/lang/ref.h"

namespace PROTO_MYCAREER_PACK {
struct TPack;
}

inline namespace GlobalDatas {
Ref<PROTO_MYCAREER_PACK::TPack> RunningCareerPack();   // none: all are bought or over
std::string CareerPackTime();
}
