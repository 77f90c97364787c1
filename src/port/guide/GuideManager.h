// The harbour master explains the port one thing at a time, as its main tasks come to it. What he has explained is kept
// on this device, and never told again.
#pragma once

enum NpGuide {
  NpGuide_NavalPortEnter,
  NpGuide_NavalPortInto,
  NpGuide_NavalPortFirstTask,
  NpGuide_ShipyardUnlock,
  NpGuide_MessageEnter,
  NpGuide_MaterialBuildingUnlock,
  NpGuide_AssemblyBuilding,
  NpGuide_VisitGuide,
  NpGuide_ArsenalUnlock,
  NpGuide_MoneyBuildingUnlock,
  NpGuide_MilitarySchoolUnlock,   // with it the guide is over
};

namespace GuideManager {
bool GetGuideEndAboatByIndex(NpGuide stage);   // it was explained, or is no longer needed
void SaveCurrentGuide(NpGuide stage);
void ReFreshGuideNaval();   // the port's tasks may have changed: what they have left behind needs no words any more
void OnEnterBuilding();     // the player does, by whichever way
}
