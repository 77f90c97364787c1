// Keeps convoys and the records of those who plundered them.
#include "data/global/worldmap/escorts.h"

#include "core/text/calendar.h"
#include "core/text/server_time.h"
#include "data/global/records.h"
#include "messages/PROTO_SOCIAL_SLG_ESCORT.h"
#include "messages/PROTO_SOCIAL_SLG_FIGHT.h"
#include "tables/StdSLGEscortParam.h"
using namespace PROTO_SOCIAL_SLG_ESCORT;
using PROTO_SOCIAL_SLG_FIGHT::TSCM_FIGHT_DATA;

// Holds the convoy lists and plunder records in the shared Escorts store, and answers yes-or-no
// questions about them for other screens. Records and fight data are both filed under the fight's
// id, so one id leads from a plunder's record to the fight itself. The free functions at the end
// read the store through Datas: IsEscorting and HasWorldMapNews look for different statuses in the
// same EscrotIngList, and IsEscortTime weighs the day's counts against row 1 of the escort rules
// and the server's clock.
void Escorts::UpdateEscortingList(const Ref<TEscort>& escort) { PutBy(EscrotIngList, escort, &TEscort::EscortId); }
void Escorts::UpdateSLGPlunderList(const TSCM_ESCORT_IDENTIFY& identify) {
  // Only ShowInfos is taken over; news of a convoy that isn't listed is dropped.
  if (const auto convoy = FindBy(PlunderList, &TPlunder::EscortId, identify.EscortId))
    convoy->ShowInfos = identify.ShowInfos;
}

void Escorts::AddPlunderRecordList(const std::string& fightId, const Ref<TPlunderRecord>& plunder) {
  // A known fight gets its new record in the old one's place, so the order stays and no fight is
  // listed twice.
  for (auto& record : PlunderReocrdList)
    if (ToText(record->FightID) == fightId) return void(record = plunder);
  PlunderReocrdList.push_back(plunder);
}
Ref<TPlunderRecord> Escorts::GetPlunderRecord(const std::string& fightId) const {
  return FindBy(PlunderReocrdList, &TPlunderRecord::FightID, fightId);
}
void Escorts::AddPlunderFightData(const std::string& fightId, const Ref<TSCM_FIGHT_DATA>& data) {
  mPlunderFightDatas[fightId] = data;
}
Ref<TSCM_FIGHT_DATA> Escorts::GetPlunderFightData(const std::string& fightId) const {
  return ValueAt(mPlunderFightDatas, fightId);
}

constexpr std::uint32_t kOrdinary = 5;
// Strictly above kOrdinary: level 5 doesn't count, level 6 does. An empty list gives false.
bool Escorts::IsHasHightCargoLevel() const {
  return std::any_of(EscortList.begin(), EscortList.end(), [](auto& cargo) { return cargo->CargoLevel > kOrdinary; });
}

bool IsEscorting() {
  return AnyOf(Datas<Escorts>().EscrotIngList,
               [](auto& escort) { return escort->Status == PROTO_SOCIAL_SLG_ESCORT::EEscorting; });
}
bool IsEscortTime() {
  const auto rules = GetMetaData<StdSLGEscortParam>(1);
  const auto today = Datas<Escorts>().EscortInfo;
  // Until the server has sent the day's counts, the answer is no.
  if (!rules || !today) return false;
  // A window that lacks its opening or closing time counts as shut.
  const auto isNow = [](const auto& open, const auto& close) {
    return !open.empty() && !close.empty() && GameUtil::TheTimeSpan(-1, open, close, CurServerTime());
  };
  return (isNow(rules->DailyOpenTimes1, rules->DailyCloseTimes1) ||
          isNow(rules->DailyOpenTimes2, rules->DailyCloseTimes2)) &&
         int(today->EscortNumToday) < rules->DailyEscortTimes && int(today->PlunderNumToday) < rules->DailyPlunderTimes;
}
bool HasWorldMapNews() {
  return AnyOf(Datas<Escorts>().EscrotIngList,
               [](auto& escort) { return escort->Status == PROTO_SOCIAL_SLG_ESCORT::EEscortComplete; });
}
