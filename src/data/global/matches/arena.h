// The battle that the player is in.
#pragma once
#include "data/global/store.h"

namespace PROTO_ARENA_LOADING {
struct TSM_LOADING_INFO;
}

inline namespace GlobalDatas {
struct Arena : Facet {
  Ref<PROTO_ARENA_LOADING::TSM_LOADING_INFO> ArenaLoadingInfo;   // none outside of a battle
};
}
