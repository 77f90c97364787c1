/*
 * Picks the loading screen for the coming battle and fills it. ShowBattleLoadingScreen decides by
 * the arena's loading info, and PutLoadingScreen is handed a new screen object. Its ReloadDatas
 * then writes the texts and pictures, for which the diamond and festival screens read the same
 * loading info again, so it must still be set. The festival screen also passes news of the
 * players' progress on to its rows.
 */
#include "battle/hud/loading_screens.h"

#include "battle/hud/NewBattleLoadingInfo.h"
#include "battle/hud/loading_sides.h"
#include "core/doors/login.h"
#include "core/text/StringMessageLoc.h"
#include "data/global/matches/arena.h"
#include "data/tables/meta_data.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "handlers/matches/arena.h"
#include "login/LoadingProgress.h"
#include "messages/PROTO_ARENA_LOADING.h"
#include "messages/PROTO_BATTLE_MANAGER.h"
#include "messages/WARSHIP.h"
#include "tables/StdFestivalPVE.h"
#include "tables/StdFestivalPVEDetail.h"
using namespace PROTO_ARENA_LOADING;

namespace {
struct DiamondBattleLoadingUILogic : LoadingProgress {   // all against all
  void ReloadDatas() override {
    LoadingProgress::ReloadDatas();
    mMapTitle->text = Localise(Datas<Arena>().ArenaLoadingInfo->map_name.Get());
  }
  Child<Label> mMapTitle{this, "MapTitle"};
};

struct ZmobieBattleLoadingUILogic : LoadingProgress {   // among ghosts
  void ReloadDatas() override {
    LoadingProgress::ReloadDatas();
    // Cleared after the base has run, so that no hint set there stays.
    mHitLabel->text = "";   // what is to be known stands above
    const int language = StringMessageLoc::LangType;
    // Two languages have a picture of their own; every other one gets "loading_2e".
    mMap->path = language == Language_SimpleChinese ? "Gui/Textures/loading_2"
                 : language == Language_OldChinese  ? "Gui/Textures/loading_2f"
                                                    : "Gui/Textures/loading_2e";
  }
  Child<Texture> mMap{this, "Map1"};
};

class FestivalPVEBattleLoadingUILogic : public LoadingScreen {   // the own fleet, and who is ready
 public:
  void ReloadDatas() override;

 private:
  // Each row is handed the whole message; nothing is sorted out by player here.
  void OnUpdateArenaPlayerInfo(const TSM_LOADING_SYN& progress) {
    for (int i = 0; i < mPlayers.Size(); ++i) mPlayers[i].UpdatePlayerInfo(progress);
  }
  GUIGrid<NewLoadingInfoItem> mPlayers{this, "grdLeftPlayer", "LeftPlayerItem"};
  Child<Label> mTitle{this, "lblTitle"};
  Child<Sprite> mPlayerListBg{this, "sprPlayerListBg"};
  Child<Texture> mPicture{this, "texBG"};
  // Declared last, so it is built after mPlayers and destroyed before it: the handler has its rows
  // for as long as it exists.
  WhileShown mProgress{this, &FestivalPVEBattleLoadingUILogic::OnUpdateArenaPlayerInfo,
                       OnDelegateReveiveLoadingInfoSYN};
};
}   // namespace

// The battle knows only its map: the detail row with that LogicMapID leads by PVEType to the
// festival. Without a detail row the result is empty, which ReloadDatas allows for.
static Row<StdFestivalPVE> FestivalOf(const TSM_LOADING_INFO& battle) {
  const auto detail = FirstRow<StdFestivalPVEDetail>(
      [&](const StdFestivalPVEDetail& row) { return row.LogicMapID == int(battle.map_id); });
  return detail ? FindMetaData<StdFestivalPVE>(detail->PVEType) : Row<StdFestivalPVE>();
}

void FestivalPVEBattleLoadingUILogic::ReloadDatas() {
  constexpr int kRow = 47, kRim = 40;   // pixels
  const TSM_LOADING_INFO& battle = *Datas<Arena>().ArenaLoadingInfo;
  const LoadingSides::Players team = SidesOf(battle).team;
  mPlayers.Fill(team.size(), [&](NewLoadingInfoItem& row, int i) { row.Show(team[i], true, i); });
  // The background grows with the list: five players give 47 * 5 + 40 = 275 pixels.
  mPlayerListBg->height = kRow * int(team.size()) + kRim;
  const auto festival = FestivalOf(battle);
  // The players are listed by now, so a festival that the tables lack costs only the title and the
  // picture.
  if (!festival) return;
  mTitle->text = festival->Name;
  mPicture->path = Format("Gui/Textures/FestivalMain/{0}", festival->LoadingResource);
}

// The first match wins, so a festival battle whose map_type is that of the zombies gets their
// screen. Without loading info kind is 0, and map_type isn't read.
void ShowBattleLoadingScreen() {
  const auto battle = Datas<Arena>().ArenaLoadingInfo;
  const std::uint32_t kind = battle ? battle->BattleManagerBattleType : 0;
  if (kind == PROTO_BATTLE_MANAGER::EMatch_Type_DiamondBattle)
    PutLoadingScreen("DiamondBattleLoadingUI", std::make_unique<DiamondBattleLoadingUILogic>());
  else if (battle && battle->map_type == WARSHIP::emBattleType_Zombie)
    PutLoadingScreen("ZombieBattleLoading", std::make_unique<ZmobieBattleLoadingUILogic>());
  else if (kind == PROTO_BATTLE_MANAGER::EMatch_Type_Festival_PVE)
    PutLoadingScreen("FestivalPVEBattleLoadingFrame", std::make_unique<FestivalPVEBattleLoadingUILogic>());
  else
    ShowLoadingScreen();
}
