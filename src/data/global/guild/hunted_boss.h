// The beast that the guild hunts now.
#pragma once
#include "data/tables/meta_data.h"

struct StdFleetBossRandom;

Row<StdFleetBossRandom> HuntedBoss();   // none: the server hasn't told
int HuntedLayer();                      // 0: it hasn't
