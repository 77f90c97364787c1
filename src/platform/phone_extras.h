// What some makers' phones can do beside: they are told what runs.
#pragma once
#include "core/stages/stage.h"

void TellPhone(StageType stage);
