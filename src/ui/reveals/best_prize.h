// The prize that the rules show off for a lottery, alive and as large as the stage.
#pragma once
#include "engine/scene/scene_object.h"

struct StdLotteryCore;

bool ShowBestPrize(const StdLotteryCore& lottery, SceneObject& stage);   // false: they name none of these things
