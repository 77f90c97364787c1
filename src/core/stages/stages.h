// All stages, for those who enter them.
#pragma once
#include "core/stages/depot_stage.h"
#include "core/stages/login_stage.h"
#include "core/stages/other_stages.h"
