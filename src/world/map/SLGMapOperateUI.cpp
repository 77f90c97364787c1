/*
 * Fills the panel for one grid and turns its buttons into orders. ReloadDatas builds it anew from
 * the shared war data, for which mGrid is the key, and news about grids runs it again. The number
 * of teams comes later, as the answer to a request that ShowActions sends. The time of protection
 * is counted afresh in OnUpdate and once more when the player attacks. Most orders close the panel
 * and hand the grid to another screen or to the server.
 */
#include "world/map/SLGMapOperateUI.h"

#include "core/doors/dialogs.h"
#include "core/doors/toasts.h"
#include "core/text/durations.h"
#include "core/text/server_time.h"
#include "data/global/worldmap/war_map.h"
#include "data/global/worldmap/war_rules.h"
#include "data/global/worldmap/war_teams.h"
#include "data/global/worldmap/war_yields.h"
#include "data/tables/queries.h"
#include "engine/scene/clock.h"
#include "engine/widgets/layout.h"
#include "engine/widgets/tween.h"
#include "handlers/worldmap/countries.h"
#include "handlers/worldmap/rallies.h"
#include "handlers/worldmap/world_map.h"
#include "messages/PROTO_SOCIAL_SLG_WAR.h"
#include "tables/StdSLGWarCountry.h"
#include "tables/StdSLGWarMap.h"
#include "world/gains/NationalWarUseItemUILogic.h"
#include "world/gains/SLGWarCubeInfoUILogic.h"
#include "world/map/SLGMapUILogic.h"
using namespace PROTO_SOCIAL_SLG_WAR;

constexpr std::uint32_t kWaters = 2;   // a kind of grid

SLGMapOperateUI::SLGMapOperateUI()
    : mTeamInfo(this, &SLGMapOperateUI::ReceiveSLGMapTeamInfo, OnReceiveSLGMapTeamInfo),
      mGridNews(this, &SLGMapOperateUI::ReloadDatas, OnReceiveSLGGridOccupied, OnReceiveSLGGridInfoUpdate) {}

void SLGMapOperateUI::OnOpen(const Any& param) { mGrid = param.Get<int>(); }
void SLGMapOperateUI::ShowUI(const Any& param) {   // it grows out of the grid, which lies to its left
  Screen::ShowUI(param);
  // Read before the menu is moved, since this laid-out place is where the tween has to end.
  const glm::vec3 place = mMenu->position;
  mMenu->scale = glm::vec3(0.2f);
  mMenu->position = glm::vec3(-180, 0, 0);
  TweenPosition::Begin(*mMenu, 0.2f, place).method = Tweener::Method::EaseOut;
  TweenScale::Begin(*mMenu, 0.2f, glm::vec3(1)).method = Tweener::Method::EaseOut;
}

void SLGMapOperateUI::ReloadDatas() {
  const Cell cell = SLGWarMapDataIdToPos(mGrid);
  mPosLabel->text = Format("({0},{1})", cell.x, cell.y);
  mTeamsCutLabel->text = "";
  mGridNameLabel->text = Localise("ID_SLGWAR_Title003");
  // ShowActions sets no button for a capital or an unknown grid, so whatever an earlier load left
  // visible has to go first. The share button isn't in the list and stays for every grid.
  for (const Click* button : {&mAttackBtn, &mGroupFightBtn, &mStationBtn, &mGroupDefBtn, &mDestroyBtn, &mDetialsBtn})
    button->SetActive(false);
  // Finds a country when the grid belongs to its capital. Such a grid gets the country's name and
  // a note that it is safe, but no actions and no yield.
  const auto country = Datas<WarMap>().GetSLGMapCountryInfoGridId(std::uint32_t(mGrid));
  const std::string yield = country ? "" : YieldText(mGrid);
  mYield->text = yield.empty() ? "" : Localise("ID_SLGWAR_YieldAnHour", yield);
  if (country) mYield->text = Localise("ID_SLGWAR_CapitalIsSafe");
  if (country) {
    if (const auto name = GetMetaData<StdSLGWarCountry>(country->ID)) mGridNameLabel->text = Localise(name->des);
  } else {
    ShowActions();
  }
  // After the buttons are switched, so that the rows close up around the hidden ones.
  mActionGrid->Get<Grid>()->Reposition();
  mOperateGrid->Get<Grid>()->Reposition();
  RefGridTips();
}

void SLGMapOperateUI::ShowActions() {
  const auto grid = Datas<WarMap>().GetMapGridInfo(mGrid);
  // A grid without data yet, or of a kind that nobody can hold, keeps the general title and has no
  // actions; news about grids brings another try.
  if (!grid || !MayBeHeld(int(grid->Type))) return;
  const SLGMapParam rules = GetSLGMapParam();
  const auto row = FindMetaData<StdSLGWarMap>(mGrid);
  mGridNameLabel->text =
      GetSLGMapBuildName(int(grid->Type)) + (row ? " " + Localise("ID_UtilityLV_1", row->Level) : "");
  // The first test matters for a player without a country: his 0 would otherwise equal the 0 of a
  // grid that nobody owns.
  const bool isOurs = grid->CountryID && grid->CountryID == Datas<WarMap>().MyCountryId();
  const bool isHeld = !ToText(grid->MapTeamID).empty();
  if (isHeld && grid->CountryID) SendSLGGetMapWarTeamInfo(grid->MapTeamID);
  mStationBtn.SetActive(isOurs);
  mGroupDefBtn.SetActive(isOurs);
  // Own grids can be fought only where the rules open that. The single attack needs its own rule
  // as well, so a group fight may be offered without it.
  const bool canFight = !isOurs || rules.IsSelfAttackOpen == 1;
  mAttackBtn.SetActive(canFight && rules.IsAttackOpen != 0);
  mGroupFightBtn.SetActive(canFight);
  mDestroyBtn.SetActive(isHeld && !isOurs && grid->Type == kWaters && grid->OccupyTime != 0);
  mDetialsBtn.SetActive(true);
}

std::int64_t SLGMapOperateUI::ProtectedFor() const {
  const auto grid = Datas<WarMap>().GetMapGridInfo(mGrid);
  // Taken at 1000 with 600 seconds of protection, a grid has 400 left at 1200. Without data the
  // end is 0, which counts as unprotected.
  const std::int64_t end = grid ? grid->OccupyTime + std::int64_t(GetSLGMapParam().MapGridProctedTime) : 0;
  return std::max<std::int64_t>(end - CurServerTime(), 0);
}
void SLGMapOperateUI::RefGridTips() {
  const std::int64_t left = ProtectedFor();
  mTips.SetActive(left > 0);
  if (left > 0) mTipsLabel->text = Localise("ID_SLGWar_GridProtectedTime") + GameUtil::TimeLeft(left);
}
void SLGMapOperateUI::OnUpdate() {
  mRefTime -= gClock.delta;
  if (mRefTime > 0) return;
  // Five times a second is enough for a countdown in seconds, and spares building the text in
  // every frame.
  mRefTime = 0.2f;
  RefGridTips();
}
void SLGMapOperateUI::ReceiveSLGMapTeamInfo(const TSCM_SLGWAR_MAPTEAM_INFO& info) {
  const auto grid = Datas<WarMap>().GetMapGridInfo(mGrid);
  for (const auto& team : info.SLGWarMapTeams)
    if (grid && ToText(grid->MapTeamID) == ToText(team->MapTeamID))
      mTeamsCutLabel->text = Localise("ID_SLG_chakandikuai", team->SLGWarTeams.size());
}

bool SLGMapOperateUI::IsFree() {
  // Asked at the moment of the click, because the attack buttons stay visible during protection.
  // Stationing and defence don't pass through here.
  if (ProtectedFor() == 0) return true;
  ShowMessageError("ID_SLGWar_GridProtectedTimeTip");
  return false;
}
void SLGMapOperateUI::Order(ArmyGroupStationedUILogic::UILogicType type) {
  SLGMapUILogic::HideOperate();
  ArmyGroupStationedUILogic::Show(mGrid, type);
}
void SLGMapOperateUI::StationGrid() { Order(ArmyGroupStationedUILogic::BeStationed); }
void SLGMapOperateUI::AttackToGrid() {
  if (IsFree()) Order(ArmyGroupStationedUILogic::Attack);
}
void SLGMapOperateUI::ClickGroupFight() {
  if (IsFree()) Order(ArmyGroupStationedUILogic::Fight);
}

void SLGMapOperateUI::ClickGroupDef() {
  constexpr int kCountry = 0, kFleet = 1;
  const Cell cell = SLGWarMapDataIdToPos(mGrid);
  // The dialog only picks between country and fleet; the request goes out later, from Defend, and
  // nothing is sent if the player picks neither.
  ShowNewDialog(DialogData(Localise("ID_StdSLGWarfangshoujijie001", cell.x, cell.y),
                           Localise("ID_SLGWAR_SendTeamGroupCounty"), {this, [this] { Defend(kCountry); }},
                           Localise("ID_SLGWAR_SendTeamGroupFleet"), {this, [this] { Defend(kFleet); }},
                           Localise("ID_SLGWAR_SendTeamGroupDef")));
  SLGMapUILogic::HideOperate();
}
void SLGMapOperateUI::Defend(int type) {
  constexpr std::uint32_t kDefence = 1;
  // A player without any team of his own sends nothing.
  if (!Datas<WarTeams>().RoleWarTeam.empty())
    SendSLGStartFightGroup(std::uint32_t(mGrid), std::uint32_t(type), {}, kDefence);
}

void SLGMapOperateUI::ClickDestroyBtn() {
  NationalWarUseItemUILogic::ShowForGrid(NationalWarUseItemUILogic::Demolish, std::uint32_t(mGrid));
}
void SLGMapOperateUI::ClickDetials() {
  SLGMapUILogic::HideOperate();
  Open<SLGWarCubeInfoUILogic>(mGrid);
}
void SLGMapOperateUI::ClickShare() {
  constexpr double kPause = 300;
  // One pause for all grids, not one for each: after a share, the next has to wait until more than
  // 300 seconds have passed.
  if (gClock.seconds - mShareTime <= kPause) return ShowMessageError("ID_SLGWar_ShareGridTip");
  mShareTime = gClock.seconds;
  const Cell cell = SLGWarMapDataIdToPos(mGrid);
  SendToServerSLGCountryChat(Localise("ID_SLGWar_ShareGrid", ToText(mGrid), cell.x, cell.y));
  SLGMapUILogic::HideOperate();
}
