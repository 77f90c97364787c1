// All stages, for those who enter them.
#pragma once
#include "core/stages/depot_stage.h"
#include "core/stages/login_stage.h"
#include "core/stages/naval_stage.h"
#include "core/stages/poker_land_stage.h"
#include "core/stages/slg_stage.h"
#include "stages/arena_stage.h"
#include "stages/guide_stage.h"
#include "stages/update_stage.h"
