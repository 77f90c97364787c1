// Cutscenes that present ships. Their templates, TimeLineAssets/…, say how long each takes and what it tells on the
// way.
#pragma once
#include "engine/lang.h"

namespace TimelineSwitcher {
enum shipTimeline { invalid = -1, Singledraw, Tendraws, ShipShow, ShipEnterWater };

void PlayTimeLine(shipTimeline type);   // ends the one before
void StopTimeline();
shipTimeline CurPlayTimeLineType();   // the last one that was begun
bool IsPlaying();
inline Notification<const std::string&> OnSignal;   // "startblack", "endblack", or the number of a text to show
}   // namespace TimelineSwitcher
