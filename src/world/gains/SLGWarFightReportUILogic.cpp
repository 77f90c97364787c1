/*
 * Supplies the sea war's fights to the general report screen. Opening it sends for the list of
 * records, and both a fresh list and a single added record lead to a reload. ReportAt turns one
 * stored record into the fields of a report, with TextOf and NameOfSide making its sentence. The
 * data of a single fight are asked for apart, by the fight's id, and ShowFight is called when they
 * come in.
 */
#include "world/gains/SLGWarFightReportUILogic.h"

#include "data/global/player/player.h"
#include "data/global/worldmap/war_map.h"
#include "data/global/worldmap/war_rallies.h"
#include "data/global/worldmap/war_rules.h"
#include "engine/lang/localise.h"
#include "handlers/worldmap/world_map.h"
#include "messages/PROTO_SOCIAL_SLG_WAR.h"
#include "tables/StdSLGWarCountry.h"
#include "tables/StdSLGWarMap.h"

const TemplateOf<SLGWarFightReportUILogic> kTemplate{"SLGWarFightReportFrame"};

constexpr std::uint32_t kPirates = 3, kStorm = 4;   // kinds of fights; pirates leave nothing to tell

SLGWarFightReportUILogic::SLGWarFightReportUILogic()
    : FightReports({"ID_SLGWAR_FightWin", "ID_SLGWAR_FightLose"}),
      mNews(this, &SLGWarFightReportUILogic::ReloadDatas, OnReceiveSLGWarFightRecordList,
            OnReceiveSLGWarFightRecordAppend),
      mFights(this, &SLGWarFightReportUILogic::ShowFight, OnReceiveSLGWarFightDataAppend) {}

void SLGWarFightReportUILogic::ShowUI(const Any& param) {
  SendSLGWarGetFightRecordList();
  FightReports::ShowUI(param);
}
int SLGWarFightReportUILogic::Count() const { return int(Datas<WarReports>().SLGWarFightRecords.size()); }
Ref<PROTO_SOCIAL_SLG_FIGHT::TSCM_FIGHT_DATA> SLGWarFightReportUILogic::FightOf(const std::string& id) const {
  return Datas<WarReports>().GetSLGWarFightData(id);
}
void SLGWarFightReportUILogic::AskForFight(const std::string& id) const { SendSLGWarGetFightData(id); }

// The country's row decides the name. Without one the side is called by the building and level of
// the grid, and if the grid has no row either the name is empty.
static std::string NameOfSide(std::uint32_t country, std::uint32_t grid) {
  if (const auto row = FindMetaData<StdSLGWarCountry>(int(country))) return Localise(row->des);
  const auto place = FindMetaData<StdSLGWarMap>(int(grid));
  return place ? GetSLGMapBuildName(place->Type) + " " + Localise("ID_UtilityLV_1", place->Level) : "";
}
static std::string TextOf(const PROTO_SOCIAL_SLG_WAR::TFightRecord& report) {
  const std::string attacker = NameOfSide(report.Attacker->SLGCountryID, 0),
                    defender = NameOfSide(report.Defender->SLGCountryID, report.GridID);
  // Ours means that the attacker is of the player's country; otherwise the text is told from the
  // other side. A storm that we began takes the first storm text, one begun by others the second.
  const bool isOurs = report.Attacker->SLGCountryID == Datas<WarMap>().MyCountryId();
  const bool isStorm = report.FightType == kStorm;
  // Needs only the defender's name, so it leaves before the texts that take both. An attack of
  // ours of this kind goes on to the ordinary attack text.
  if (!isOurs && report.FightType == kPirates) return Localise("ID_SLGWAR_haidao_FightTip", defender);
  return Localise(isOurs    ? isStorm ? "ID_SLGshapan_qianfankazhanbao" : "ID_SLGWAR_FightTip1"
                  : isStorm ? "ID_SLGshapan_qianfankazhanbao1"
                            : "ID_SLGWAR_FightTip2",
                  attacker, defender);
}
SLGWarFightReportUILogic::Report SLGWarFightReportUILogic::ReportAt(int index) const {
  // The index must lie below Count(), as nothing checks it here.
  const auto& report = *Datas<WarReports>().SLGWarFightRecords[std::size_t(index)];
  const std::string self = Datas<Player>().RoleId();
  const Cell cell = SLGWarMapDataIdToPos(int(report.GridID));
  // A Winner of 2 means the defender and any other value the attacker, and that side's role is
  // then compared with the player's. With Winner 2 and the player defending, both isWon and
  // isDefence are true; with Winner 1 and the player attacking, only isWon is.
  return {.fight = ToText(report.FightID),
          .text = TextOf(report),
          .place = Localise("ID_SLGWAR_FightPoint") + Format("({0},{1})", cell.x, cell.y),
          .time = report.time,
          .isWon = ToText((report.Winner == 2 ? report.Defender : report.Attacker)->RoleID) == self,
          .isDefence = ToText(report.Defender->RoleID) == self,
          .hasRounds = report.FightType != kPirates};
}
