/*
 * Supplies the raid records to the list that FightReports draws. ShowUI asks for the history,
 * Count and ReportAt turn the stored records into rows, and FightOf and AskForFight look up or
 * request the fight behind a row. News of records redraws the list, while an arriving fight goes
 * to ShowFight.
 */
#include "world/raids/PlunderReportInfoUILogic.h"

#include "data/global/player/player.h"
#include "data/global/worldmap/escorts.h"
#include "engine/lang/localise.h"
#include "handlers/worldmap/raids.h"
#include "messages/PROTO_SOCIAL_SLG_ESCORT.h"
#include "messages/PROTO_SOCIAL_SLG_FIGHT.h"
#include "tables/StdSLGCountry.h"

const TemplateOf<PlunderReportInfoUILogic> kTemplate{"DazuZaVarePlunderReportFrame"};

PlunderReportInfoUILogic::PlunderReportInfoUILogic()
    : FightReports({"ID_SLG_PlunderWin", "ID_SLG_PlunderFailed"}),
      mNews(this, &PlunderReportInfoUILogic::ReloadDatas, OnDelegateReciveSLGPlunderRecord,
            OnDelegateReciveSLGPlunderRecordAdd),
      mFights(this, &PlunderReportInfoUILogic::ShowFight, OnDelegateReciveSLGPlunderRecordFightData) {}

void PlunderReportInfoUILogic::ShowUI(const Any& param) {
  SendGetSLGPlunderHistoryInfo();
  FightReports::ShowUI(param);
}
int PlunderReportInfoUILogic::Count() const { return int(Datas<Escorts>().PlunderReocrdList.size()); }
Ref<PROTO_SOCIAL_SLG_FIGHT::TSCM_FIGHT_DATA> PlunderReportInfoUILogic::FightOf(const std::string& id) const {
  return Datas<Escorts>().GetPlunderFightData(id);
}
void PlunderReportInfoUILogic::AskForFight(const std::string& id) const { SendGetSLGFight(id); }

PlunderReportInfoUILogic::Report PlunderReportInfoUILogic::ReportAt(int index) const {
  // The index must be below Count, and both parties of the record must be there: nothing is
  // checked here.
  const auto& record = *Datas<Escorts>().PlunderReocrdList[std::size_t(index)];
  // If the player is not the raider, he is taken for the one who was raided.
  const bool isAttacker = ToText(record.Plunder->RoleID) == Datas<Player>().RoleId();
  const auto& other = isAttacker ? *record.BePlunder : *record.Plunder;
  const auto country = FindMetaData<StdSLGCountry>(int(other.SLGCountryID));
  // Winner is 1 for the raider and 2 for the raided, so the number to match depends on the
  // player's part: Winner 2 is a win for him if he was raided and a loss if he raided.
  return {.fight = ToText(record.FightID),
          .text = Localise(isAttacker ? "ID_SLG_PlunderReprotTitle1" : "ID_SLG_PlunderReprotTitle2",
                           country ? ToText(country->des) : "", ToText(other.ServerName), ToText(other.RoleName)),
          .time = record.time,
          .isWon = record.Winner == (isAttacker ? 1u : 2u),
          .isDefence = !isAttacker};
}
