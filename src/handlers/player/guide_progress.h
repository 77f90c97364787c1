// How far the player is in the tutorial. The lobby server remembers it too, for the player's other devices.
#pragma once
#include "engine/lang/list.h"

namespace LocalDeviceDataManager {
void StartGuideProcess(int guideProcess);
void CompletedGuideProcess(int guideProcess);
void CompletedGuideID(const List<int>& stepIds);
}
