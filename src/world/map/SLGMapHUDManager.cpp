/*
 * Lays name plates, markers of marching teams and particle effects over the war's map. When the
 * map moves, Place turns positions on the map into positions on the screen and updates the
 * markers, which are kept by grid id or team id. Names and teams are cleared when the view is too
 * far away, effects are not. PlayParticle reaches the manager through a notification, so its
 * callers need not hold the manager.
 */
#include "world/map/SLGMapHUDManager.h"

#include "core/lookups/player_names.h"
#include "core/scenes/scene_objects.h"
#include "core/text/durations.h"
#include "core/text/server_time.h"
#include "data/global/worldmap/war_map.h"
#include "data/global/worldmap/war_marches.h"
#include "data/global/worldmap/war_rules.h"
#include "engine/scene/clock.h"
#include "messages/PROTO_SOCIAL_SLG_WAR.h"
#include "tables/StdSLGWarCountry.h"
#include "tables/StdSLGWarMap.h"
#include "world/map/SLGMapSubSystem.h"
#include "world/map/WarSea.h"
#include "world/map/war_places.h"
#include "world/orders/ArmyGroupStationedUILogic.h"

static Notification<int, const std::string&> OnPlayParticle;
void SLGMapHUDManager::PlayParticle(int gridId, const std::string& effect) { OnPlayParticle(gridId, effect); }

SLGMapHUDManager::SLGMapHUDManager()
    : mMoves(this, &SLGMapHUDManager::Place, SLGMapSubSystem::OnSLGMapMoved),
      mPlays(this, &SLGMapHUDManager::OnPlay, OnPlayParticle) {}

void SLGMapHUDManager::Place() {
  // PlaceNames and PlaceTeams use the current map without asking again, so they rely on this
  // check.
  const auto map = SLGMapSubSystem::Current();
  if (!map) return;
  constexpr float kNamesEnd = 2.5f;   // farther away they would hide the sea
  const bool hasNames = map->View().GetZoom() <= kNamesEnd;
  hasNames ? PlaceNames() : mGridHUD.Clear();
  hasNames ? PlaceTeams() : mMapTeamHUD.Clear();
  PlaceParticles();
}

// The distance holds for the nearest zoom and shrinks with the map: 120 becomes 60 at twice
// kNearest. A negative one puts the point above.
static glm::vec3 Below(SLGMapManager& view, glm::vec2 point, float way) {   // units of the screen, by the zoom
  return {view.PointToScreen(point) - glm::vec2(0, way * SLGMapManager::kNearest / view.GetZoom()), 0};
}

void SLGMapHUDManager::PlaceNames() {
  SLGMapManager& view = SLGMapSubSystem::Current()->View();
  const SLGMapManager::Range range = view.GetLastConstritPoint();
  const int least = GetSLGMapParam().MapHUDShowLevel;
  const auto show = [&](int grid, float way) {
    const glm::vec3 place = Below(view, CellCenterToPos(SLGWarMapDataIdToPos(grid)), way);
    // There may be no marker for the place, and then there is nothing to fill.
    if (auto* marker = mGridHUD.UpdateHUDPos(grid, place)) marker->UpdateHUD(grid);
  };
  for (int x = range.low.x; x <= range.high.x; ++x)
    for (int y = range.low.y; y <= range.high.y; ++y) {
      const int grid = SLGWarMapPosToDataId({x, y});
      // A capital gets its plate whatever its level and sits lower than other names. Going on at
      // once keeps the second rule from placing it again.
      if (Datas<WarMap>().GetSLGMapCountryInfoGridId(std::uint32_t(grid))) {
        show(grid, 120);
        continue;
      }
      // Other grids need information in WarMap, a type that may be held and a high enough level:
      // with a least level of 3, a place of level 2 stays without a name.
      const auto row = Datas<WarMap>().GetMapGridInfo(grid) ? FindMetaData<StdSLGWarMap>(grid) : Row<StdSLGWarMap>();
      if (row && MayBeHeld(TypeOfPlace(grid)) && row->Level >= least) show(grid, 74);
    }
  mGridHUD.UpdateHUDVisable();
}

static std::string NameOfPlace(int grid) {   // a capital is called by its country
  if (const auto country = Datas<WarMap>().GetSLGMapCountryInfoGridId(std::uint32_t(grid))) {
    const auto row = GetMetaData<StdSLGWarCountry>(country->ID);
    return row ? Localise(row->des) : "";
  }
  const auto row = FindMetaData<StdSLGWarMap>(grid);
  return row ? Format("{0}  [ffcf5c]{1}[-]", GetSLGMapBuildName(TypeOfPlace(grid)), row->Level) : "";
}

void SLGMapHUDManager::WidgetGridHUDItem::UpdateHUD(int gridId) {
  const auto country = Datas<WarMap>().GetSLGMapCountryInfoGridId(std::uint32_t(gridId));
  const auto grid = Datas<WarMap>().GetMapGridInfo(gridId);
  // A capital belongs to its own country, any other grid to its holder. 0 means nobody and hides
  // the flag.
  const std::uint32_t owner = country ? country->ID : grid ? grid->CountryID : 0;
  mFlag.SetActive(owner != 0);
  mFlag->spriteName = FlagOfCountry(int(owner), owner == Datas<WarMap>().MyCountryId());
  mLabel->text = NameOfPlace(gridId);
  // Comes last, since it measures the text and the flag just set.
  Fit();
}

// The plate is as wide as what stands on it.
void SLGMapHUDManager::WidgetGridHUDItem::Fit() {
  // A third of the flag's width is the gap to the text. With a flag of 30, a text of 90 and a
  // plate 24 high, the plate becomes 154 wide, the text stands at 20 and the flag at -50, which
  // centres both together. Without a flag the text stands at 0.
  const float flag = mFlag.IsActive() ? mFlag->width + mFlag->width / 3 : 0, text = mLabel->PrintedSize().x;
  mBg->width = flag + text + mBg->height;
  mLabel->Object().position.x = flag / 2;
  mFlag->Object().position.x = (mFlag->width - flag - text) / 2;
}

void SLGMapHUDManager::PlaceTeams() {
  SLGMapManager& view = SLGMapSubSystem::Current()->View();
  const List<std::string> teams = SLGMapSubSystem::Current()->MoveLines();
  for (const std::string& team : teams) {
    const auto march = Datas<WarMarches>().GetMapMoveTeam(team);
    if (!march) continue;
    if (auto* marker = mMapTeamHUD.UpdateHUDPos(team, Below(view, PlaceOfMarch(*march), 64))) marker->UpdateHUD(team);
  }
  // Teams that no longer have a line on the map lose their markers here; the loop above only adds
  // and moves.
  mMapTeamHUD.KeepOnly([&](const std::string& team) { return teams.Contains(team); });
}

void SLGMapHUDManager::WidgetMapTeamHUDItem::UpdateHUD(const std::string& team) {
  // Kept for ClickDetials, which looks the march up anew because it may have ended since.
  mMapTeam = team;
  const auto march = Datas<WarMarches>().GetMapMoveTeam(team);
  if (!march) return;
  // A march of others is labelled with its name and offers details; the rest show where they are
  // going.
  const bool isOthers = GetMapMoveTeamType(*march) == MarchOwner::Others;
  const Cell goal = SLGWarMapDataIdToPos(int(march->TargetGridID));
  mLabel->text = isOthers ? Localise("ID_SLGWAR_MovingOtherTeam", march->Name)
                          : Format("{0} ({1},{2})", NameOfPlace(int(march->TargetGridID)), goal.x, goal.y);
  mDetials.SetActive(isOthers);
  // A march may still be listed after its time of arrival, so the time left stops at 0.
  mTime->text = Localise("ID_SLGWAR_MovingTeamArrive",
                         GameUtil::TimeLeft(std::max<std::int64_t>(march->ArriveTime - CurServerTime(), 0)));
  mHeadIcon->path = GameUtil::SmallHeadIcon(int(march->HeadSkinID));
}
void SLGMapHUDManager::WidgetMapTeamHUDItem::ClickDetials() {
  if (const auto march = Datas<WarMarches>().GetMapMoveTeam(mMapTeam))
    ArmyGroupStationedUILogic::ShowMapTeam(int(march->TargetGridID), mMapTeam);
}

void SLGMapHUDManager::OnPlay(int gridId, const std::string& effect) {
  if (!mPlayParticleList.Contains(gridId)) mPlayParticleList.push_back(gridId);
  // The marker has to be placed before the effect can hang on it. A grid out of view is dropped
  // from the list here, so its effect isn't played later.
  PlaceParticles();
  auto* marker = mParticleHUD.GetHudItem(gridId);
  if (!marker) return;   // out of view
  marker->mPlayTime = gClock.seconds;
  GameUtil::CreateParticle(marker->GetGameObject(), effect);
}
void SLGMapHUDManager::PlaceParticles() {
  constexpr double kLength = 5;   // seconds
  SLGMapManager& view = SLGMapSubSystem::Current()->View();
  std::erase_if(mPlayParticleList, [&](int grid) {
    const auto* marker = mParticleHUD.GetHudItem(grid);
    // A marker whose time is still 0 has only just been placed and isn't over: OnPlay sets the
    // time after this has run.
    const bool isOver = marker && marker->mPlayTime > 0 && gClock.seconds - marker->mPlayTime > kLength;
    const glm::vec3 place = Below(view, CellCenterToPos(SLGWarMapDataIdToPos(grid)), -40);
    // An effect that is over isn't placed again. It leaves the list together with its marker, as
    // does one for which no marker can be had.
    if (!isOver && mParticleHUD.UpdateHUDPos(grid, place)) return false;
    mParticleHUD.Remove(grid);
    return true;
  });
}
