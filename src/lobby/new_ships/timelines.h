// Cutscenes that present ships. Their templates, TimeLineAssets/…, say how long each takes and what it tells on the
// way.
#pragma once
#include "engine/lang.h"

namespace TimelineSwitcher {
enum shipTimeline { invalid = -1, Singledraw, Tendraws, ShipShow, ShipEnterWater };

// Ends the one before. The first ship is the one at the quay; draws show up to ten in a row.
void PlayTimeLine(shipTimeline type, const List<int>& ships);
void StopTimeline();
shipTimeline CurPlayTimeLineType();   // the last one that was begun
bool IsPlaying();
inline Notification<const std::string&> OnSignal;   // "startblack", "endblack", or the number of a text to show
}   // namespace TimelineSwitcher
