// What some makers' phones can do beside: they are told what runs.
#pragma once
#include "core/stages/stage.h"

void GreetPhone();   // when the client starts
void TellPhone(StageType stage);
void FollowGame();   // each frame
