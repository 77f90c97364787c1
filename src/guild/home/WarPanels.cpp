// What the war asks of the guild at the moment; its screens stand elsewhere.
#include "guild/home/WarPanels.h"

#include "core/doors/territorial_war.h"
#include "core/lookups/feature_switches.h"
#include "core/text/dates.h"
#include "core/text/durations.h"
#include "core/text/server_time.h"
#include "data/global/guild/clan_war_cup.h"
#include "data/global/guild/guild.h"
#include "data/global/matches/clan_war.h"
#include "data/tables/meta_data.h"
#include "data/tables/switch_ids.h"
#include "engine/lang/localise.h"
#include "guild/cup/cup_rules.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "messages/PROTO_CW_CUP.h"
#include "messages/PROTO_FLEET_CLANWARS.h"
#include "tables/StdClanWarsArea.h"
#include "tables/StdCwCupCompetition.h"
#include "tables/StdCwCupGlobal.h"
#include "ui/common/six_star_tips.h"
#include "ui/framework/touch.h"
using namespace PROTO_CW_CUP;
using namespace PROTO_FLEET_CLANWARS;

// Fills the two war panels of the guild page from the data held for the area war and the cup. Each
// RefreshTerritorialInfo rebuilds its whole panel, while ShowTimeLeft renews only the clock and
// can be called by itself. Both tolerate absent data. Times that have passed are held at zero,
// which also covers an absent war or cup, whose end counts as 0.
static std::string TimeUntil(std::int64_t end) {
  return GameUtil::FormatTimerStringClock1(std::max<std::int64_t>(end - CurServerTime(), 0));
}
static std::string OwnGuild() {
  const auto guild = Datas<Guild>().GuildInfo;
  return guild ? ToText(guild->fleetid) : "";
}
// The final Show status is left out here, though ShowCupButtons still offers the switch to the cup
// during it. Changing one range doesn't change the other.
bool IsCupOn() {
  const auto cup = Datas<ClanWarCup>().CwcubInfoSimple;
  return cup && cup->tatus >= ECwCStatus_SeedLoad && cup->tatus < ECwCStatus_Show;
}

// The war

GuildTerritorialWar1Panel::GuildTerritorialWar1Panel()
    : mTerritorialWarButton(this, "TerritoriaWarButton", OpenTerritorialWar),
      mTW2BattleInfoButton(this, "TW2BattleInfoButton", OpenCupRecords, "ID_TW2BattleOldInfoButtonText") {}

// Gives the key of the main button's caption. From sign to calculate, an area already held comes
// before the signup: a guild that holds one reads the award caption even if it has signed up as
// well. An unlisted state gives an empty key.
static const char* CaptionOf(const TSM_CLANWARS_INFO& war) {
  const bool holdsOne = Datas<ClanWar>().IsClanWarsOccupyGuild();
  switch (war.state) {
    case EClanWarsState_Null: return "ID_CurSeason_DidNotOpen";
    case EClanWarsState_ShowBefore: return "ID_Button_Enroll";
    case EClanWarsState_sign:
    case EClanWarsState_ready:
    case EClanWarsState_calculate:
      return holdsOne ? "ID_Button_TerrioTrial_Award" : war.signup ? "ID_Button_TerrioTrial_Ready" : "ID_Button_Enroll";
    case EClanWarsState_battle:
    case EClanWarsState_balance: return "ID_Button_TerrioTrial_Battle";
    case EClanWarsState_ShowAfter: return "ID_Button_TerrioTrial_Report";
    case EClanWarsState_Stop: return holdsOne ? "ID_Button_TerrioTrial_Award" : "ID_Button_TerrioTrial_Stop";
    default: return "";
  }
}
void GuildTerritorialWar1Panel::RefreshTerritorialInfo() {
  ShowCupButtons();
  ShowTimeLeft();
  const auto war = Datas<ClanWar>().ClanWarsInfo;
  // There is nothing to count down to without a war or in the Null state, so the clock is hidden.
  mRemainTime.SetActive(war && war->state != EClanWarsState_Null);
  mTerritorialWarButton.SetText(Localise(war ? CaptionOf(*war) : "ID_CurSeason_DidNotOpen"));
  // This is a copy, so sorting it by id leaves the order in the shared war data alone.
  List<Ref<TArea>> areas = war ? war->area : List<Ref<TArea>>();
  Sort(areas, [](const auto& a, const auto& b) { return a->areaid < b->areaid; });
  mAreas.Fill(areas.size(), [&](AreaMapItem& cell, int i) {
    // The area id counts as the guild's own only together with signup. Cells exist only when there
    // are areas, so war can't be null here.
    cell.UpdateData(*areas[i], war->signup && areas[i]->areaid == war->areaid);
  });
}
void GuildTerritorialWar1Panel::ShowTimeLeft() {
  const auto war = Datas<ClanWar>().ClanWarsInfo;
  mRemainTime->text = TimeUntil(war ? war->endtime : 0);
}
// Tells whether there is a finished cup to look back on. With a first cup of 3, a present cup of 2
// gives false, 4 gives true, and 3 gives true only once IsCupOver says so. Without the rules row
// the first cup is taken to be 1.
static bool HasOldCups(const TSM_CWCUB_INFO_SIMPLE& cup) {
  const auto rules = FindMetaData<StdCwCupCompetition>(1);
  const std::int64_t first = rules ? rules->FirstCupMatchId : 1;
  if (!GameUtil::IsFunctionActive(FunctionSwitch::FormerCups) || std::int64_t(cup.stdid) < first) return false;
  const auto now = FindMetaData<StdCwCupGlobal>(cup.stdid);
  return std::int64_t(cup.stdid) > first || (now && IsCupOver(*now));
}
void GuildTerritorialWar1Panel::ShowCupButtons() {
  const auto cup = Datas<ClanWarCup>().CwcubInfoSimple;
  mTerritoriaWar2Button.SetActive(cup && cup->tatus >= ECwCStatus_SeedLoad && cup->tatus <= ECwCStatus_Show);
  mTW2BattleInfoButton.SetActive(cup && HasOldCups(*cup));
}
// An area missing from the table keeps its cell, with an empty name and no icon.
void GuildTerritorialWar1Panel::AreaMapItem::UpdateData(const TArea& area, bool isOwn) {
  const auto row = FindMetaData<StdClanWarsArea>(area.areaid);
  mNameLabel->text = row ? ToText(row->AreaName) : "";
  mAreaSprite->spriteName = !row ? "" : isOwn ? row->areaIcon : row->areaIcon1;
  // Either an owner's id or a name is enough to make the area count as taken.
  const bool isFree = area.ownerfleetid.Get().empty() && area.ownerfleetname.Get().empty();
  const Colour4 colour = area.isopen ? Colour4() : Colour4{0.5f, 0.5f, 0.5f, 1};
  mSelectSprite.SetActive(isOwn);
  mAreaSprite->color = mStateSprite->color = mAreaStateLabel->color = colour;
  mStateSprite->spriteName = area.isopen && !isFree ? "占领" : "未占领";
  // Being closed outranks ownership: a closed area shows the lock text and the unoccupied sprite
  // even if it has an owner.
  mAreaStateLabel->text = !area.isopen ? Localise("ID_TerritorialWar_Area_lock")
                          : isFree     ? Localise("ID_TerritorialWar_Area_unhold")
                                       : ToText(area.ownerfleetname);
}

// The cup

GuildTerritorialWar2Panel::GuildTerritorialWar2Panel()
    : mTw2RewardButton(this, "Tw2RewardButton", OpenCupRewards),
      mTW2BattleInfoButton(this, "TW2BattleInfoButton", OpenCupRounds, "ID_TW2BattleInfoButtonText"),
      mTW2BattleEnterButton(this, "TW2BattleEnterButton", OpenCupRoom, "ID_TW2BattleEnterButtonText") {}

void GuildTerritorialWar2Panel::RefreshTerritorialInfo() {
  const auto cup = Datas<ClanWarCup>().CwcubInfoSimple;
  ShowTimeLeft();
  mStatus->text = CupStatus();
  // Switched off before the early return and on again only by a matching team, so the button can't
  // linger from an earlier refresh.
  mTW2BattleEnterButton.SetActive(false);
  if (!cup) return;
  mStartTime.SetActive(cup->battlebegintime != 0);
  mStartTime->text = Localise("ID_Tw2StarTime", ToText(LocalTime(cup->battlebegintime), "yyyy - MM - dd"));
  List<Ref<TFleetInfoSimple>> teams;   // those still in it first
  // Two passes keep the given order within each group: if A is out and B and C are not, the list
  // becomes B, C, A.
  for (const bool isOut : {false, true})
    for (const auto& team : cup->fleetinfosimple)
      if (team->blose == isOut) teams.push_back(team);
  mTeams.Fill(teams.size(), [&](GuildTW2TeamItem& cell, int i) { cell.UpdateInfo(*teams[i]); });
  // Only a guild that is still in the cup may enter; its own team among the losers doesn't bring
  // the button back.
  for (const auto& team : teams)
    if (!team->blose && team->fleetid.Get() == OwnGuild()) mTW2BattleEnterButton.SetActive(true);
}
void GuildTerritorialWar2Panel::ShowTimeLeft() {
  const auto cup = Datas<ClanWarCup>().CwcubInfoSimple;
  mRemainTime->text = TimeUntil(cup ? cup->endtime : 0);
}
void GuildTerritorialWar2Panel::GuildTW2TeamItem::UpdateInfo(const TFleetInfoSimple& team) {
  mNameLabel->text = team.fleetname;
  // The name's colour marks the own guild and the background marks defeat, so the own guild stays
  // recognisable after it has lost.
  mNameLabel->color = team.fleetid.Get() == OwnGuild() ? Colour4{1, 0.69f, 0, 1} : Colour4();
  mBg->color = team.blose ? Colour4{0.5f, 0.5f, 0.5f, 1} : Colour4();
}

void CupChampionBuff::Init() { AddPressCallback(mRoot, {this, &CupChampionBuff::OnPress}); }
void CupChampionBuff::OnPress(SceneObject& pressed, bool isPressed) {
  // The callback also reports the release, which must not open the tip a second time.
  if (!isPressed) return;
  ShowSixStarShipSkillTip({Localise("ID_CubMatchBuffName"), Localise("ID_CubMatchBuffDesc"), "", Tip_Bottom}, &pressed);
}
