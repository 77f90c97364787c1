#include "world/gains/SLGWarFightReportUILogic.h"

#include "core/text/dates.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "data/global/worldmap/war_map.h"
#include "data/global/worldmap/war_rallies.h"
#include "data/global/worldmap/war_rules.h"
#include "handlers/worldmap/world_map.h"
#include "messages/PROTO_SOCIAL_SLG_FIGHT.h"
#include "messages/PROTO_SOCIAL_SLG_WAR.h"
#include "tables/StdSLGWarCountry.h"
#include "tables/StdSLGWarMap.h"

const TemplateOf<SLGWarFightReportUILogic> kTemplate{"SLGWarSubUI/SLGWarFightReportFrame"};

constexpr std::uint32_t kPirates = 3, kStorm = 4;   // kinds of fights; pirates leave nothing to tell

SLGWarFightReportUILogic::SLGWarFightReportUILogic()
    : mNews(this, &SLGWarFightReportUILogic::ReloadDatas, OnReceiveSLGWarFightRecordList),
      mAdded(this, &SLGWarFightReportUILogic::ReloadDatas, OnReceiveSLGWarFightRecordAppend),
      mFights(this, &SLGWarFightReportUILogic::ShowFight, OnReceiveSLGWarFightDataAppend) {}

void SLGWarFightReportUILogic::ShowUI(const Any& param) {
  mFight.clear();
  SendSLGWarGetFightRecordList();
  Screen::ShowUI(param);
}
void SLGWarFightReportUILogic::ReloadDatas() {
  mReports.Fill(Datas<WarReports>().SLGWarFightRecords.size());
  ShowFight();
}
void SLGWarFightReportUILogic::ShowItem(Item& item, int row) {
  const auto& reports = Datas<WarReports>().SLGWarFightRecords;
  const Report& report = *reports[reports.size() - 1 - std::size_t(row)];
  item.UpdateReport(report, ToText(report.FightID) == mFight);
}
void SLGWarFightReportUILogic::ShowFight() {
  const auto fight = Datas<WarReports>().GetSLGWarFightData(mFight);
  const auto report = FindBy(Datas<WarReports>().SLGWarFightRecords, &Report::FightID, mFight);
  mLog.SetActive(fight && report);
  if (fight && report) mLog->Show(*fight, ToText(report->Defender->RoleID) == Datas<Player>().RoleId());
}

static std::string NameOfSide(std::uint32_t country, std::uint32_t grid) {
  if (const auto row = GetMetaData<StdSLGWarCountry>(int(country), false)) return Localise(row->des);
  const auto place = GetMetaData<StdSLGWarMap>(int(grid), false);
  return place ? GetSLGMapBuildName(place->Type) + " " + Localise("ID_UtilityLV_1", place->Level) : "";
}
void SLGWarFightReportUILogic::Item::UpdateReport(const Report& report, bool isChosen) {
  mFight = report.FightID;
  const std::string attacker = NameOfSide(report.Attacker->SLGCountryID, 0),
                    defender = NameOfSide(report.Defender->SLGCountryID, report.GridID);
  const bool isOurs = report.Attacker->SLGCountryID == Datas<WarMap>().MyCountryId();
  const bool isStorm = report.FightType == kStorm;
  if (!isOurs && report.FightType == kPirates)
    mDesc->text = Localise("ID_SLGWAR_haidao_FightTip", defender);
  else
    mDesc->text = Localise(isOurs    ? isStorm ? "ID_SLGshapan_qianfankazhanbao" : "ID_SLGWAR_FightTip1"
                           : isStorm ? "ID_SLGshapan_qianfankazhanbao1"
                                     : "ID_SLGWAR_FightTip2",
                           attacker, defender);
  const auto& winner = report.Winner == 2 ? report.Defender : report.Attacker;
  const bool isWon = ToText(winner->RoleID) == Datas<Player>().RoleId();
  mResult->text = (isWon ? "[FFEB04]" : "[FF6050]") + Localise(isWon ? "ID_SLGWAR_FightWin" : "ID_SLGWAR_FightLose");
  mTime->text = ToText(LocalTime(report.time), Localise("ID_SLG_TimeReportString"));
  const Cell cell = SLGWarMapDataIdToPos(int(report.GridID));
  mPos->text = Format("({0},{1})", cell.x, cell.y);
  mChosen.SetActive(isChosen);
}
void SLGWarFightReportUILogic::Item::OnClick() {
  auto& screen = Owner<SLGWarFightReportUILogic>();
  const auto report = FindBy(Datas<WarReports>().SLGWarFightRecords, &Report::FightID, mFight);
  if (!report || report->FightType == kPirates) return;
  screen.mFight = mFight;
  if (!Datas<WarReports>().GetSLGWarFightData(mFight)) SendSLGWarGetFightData(mFight);
  screen.ReloadDatas();
}
