// What the player hears of his pass: new levels, a track that opened, prizes that came. A touch closes each.
#pragma once
#include "data/global/carnival/carnival.h"

void ShowNewPassLevels(int group, int before);   // the level that he had
void ShowOpenTrack(const PROTO_CARNIVAL_PARTY::TInvitation& track);
void ShowPassPrizes(const List<CarnivalBigSignData>& prizes);
