// What the player has learned: a setting that the server keeps, "1|6|23,2800800". Guide 1 is over, guide 23 has come to
// that step. Whoever teaches something asks here whether it was learned already.
#pragma once

enum OnlyForGuide {
  Guide_ArenaGuideEnd = 1,   // the lesson at sea
  Guide_DepotGuideEnd,       // the first tour of the lobby; the server says so itself
  Guide_WeaponGuideEnd,
  Guide_FirstFightEnd,
  Guide_TaskEnd,
  Guide_ShipTreeEnd,
  Guide_ShipSelectEnd,
  Guide_SecondFightEnd,
  NewGuide_SelectShipTypeAndTaskEnd = 12,
  NewGuide_SelectShipTypeAndTaskRewardEnd,
  NewGuide_ShipTaskEnd2 = 17,
  NewGuide_ShipTaskRewardEnd2,
  NewGuide_ShipTaskEnd3 = 20,
  NewGuide_ShipTaskRewardEnd3,
  NewGuide_PveCareerEnd = 23,
};

namespace GuideController {
bool GetGuideAboatByIndex(int index);                // it is over
bool GetGuideEndAboatByIndex(int index, int step);   // or has come to that step
void Finish(OnlyForGuide guide);                     // is told to the server
void FinishGuideForDevelop();                        // all that a newcomer is shown
void SetDepotGuideBeginType();                       // the lobby is there: whoever hasn't had the lesson goes to sea
}
