// The rules say how each looks.
#include "battle/hud/chart/DiamondBattleMapItemLogic.h"

#include "battle/hud/chart/BattleMapController.h"
#include "core/text/colours.h"
#include "data/global/matches/arena.h"
#include "tables/StdBattleCircleEffects.h"
#include "tables/StdDiamondBattleSkillPackge.h"

// Turns what happens in a battle-royale into marks on the sea chart. Each function looks up the
// look in the rules where there is one, then shows, resizes or hides a mark through
// BattleMapController. Nothing is remembered here, so callers must use the same number for a thing
// from its first showing to its removal.
constexpr Colour4 kGrey{0.79f, 0.79f, 0.79f, 1}, kGold{0.96f, 0.61f, 0, 1}, kGreen{0.25f, 0.78f, 0.32f, 1};
static BattleMapController& Map() { return BattleMapController::MapInstance(); }

inline namespace DiamondBattleMapItemLogic {
void UpdateSkillPackages(int unit, int packageID, glm::vec3 place, bool isShown) {
  const auto row = GetMetaData<StdDiamondBattleSkillPackge>(packageID);
  // A package without a row in the rules is hidden as well, since its colour can't be known.
  if (!row || !isShown) return Map().HideMark(ChartMark::SkillPackage, unit);
  const Colour4 colour = row->Type == 1 ? kGrey : row->Type == 2 ? kGold : kGreen;
  Map().ShowMark(ChartMark::SkillPackage, unit, {.place = place, .colour = colour});
}
void UpdateDiamondBattleAir(int unit, glm::vec3 place, float heading, bool flies) {
  flies ? Map().ShowMark(ChartMark::SupplyAircraft, unit, {.place = place, .heading = heading})
        : Map().HideMark(ChartMark::SupplyAircraft, unit);
}

// Both circles have the number 0, as a new ring takes the place of the last one.
void UpdateDrugCricle(const RoyaleRing* ring) {
  if (!ring) {
    Map().HideMark(ChartMark::SafeCircle, 0);
    return Map().HideMark(ChartMark::PoisonCircle, 0);
  }
  Map().ShowMark(ChartMark::SafeCircle, 0, {.place = ring->mSafeRing, .radius = ring->mSafeRange});
  Map().ShowMark(ChartMark::PoisonCircle, 0, {.place = ring->mDrugRing, .radius = ring->mDrugRange});
}

void UpdateFogArean(const RoyaleArea& area, bool add) {
  const auto row = GetMetaData<StdBattleCircleEffects>(area.ParticleType);
  // Removing needs a known ParticleType too, not only adding.
  if (!row) return;
  if (!add) return Map().HideMark(ChartMark::Area, area.UintIndex);
  // Sides matter only where Is_Camp is 1; with other values everybody sees the colour in
  // SmallMapMyColor.
  const bool isEnemys = row->Is_Camp == 1 && area.Camp != Datas<Arena>().GetMyLoadingCamp();
  // An area that the map shouldn't show gets a fully transparent sprite, but still has its mark,
  // with its radius and effect.
  const Colour4 colour = row->IsMapShow
                             ? GameUtil::StringToColor(isEnemys ? row->SmallMapEnemyColor : row->SmallMapMyColor, '|')
                             : Colour4{1, 1, 1, 0};
  Map().ShowMark(ChartMark::Area, area.UintIndex,
                 {.place = area.Postion,
                  .radius = area.Range,
                  .colour = colour,
                  .sprite = row->SmallMapIcon,
                  .effect = row->MiniMapEffect});
}
// Only the radius is passed on, so place and colour needn't be known here.
void UpdateFogAreanRange(int unit, float range) { Map().ResizeMark(ChartMark::Area, unit, range); }
}
