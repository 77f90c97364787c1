// Keeps the training maps.
#include "handlers/laboratory/training_maps.h"

#include "core/doors/toasts.h"
#include "core/game_manager.h"
#include "core/timers.h"
#include "data/global/laboratory/training_maps.h"
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_LABORATORY.h"
#include "net/codec/handlers.h"
#include "tables/StdLaboratoryTianfushu.h"
#include "tables/StdLaboratoryTrainingChart.h"
using namespace PROTO_LABORATORY;

// Applies the server's news about training maps to Datas<TrainingMaps>() and sends the player's
// requests. The map units must already be in TrainingMapDic: the handlers look them up and change
// them, but add none. Messages about a talent reach their map through a table row, and the choices
// per ship type are stored in a separate step that ends with a refresh of which ships they belong
// to.
inline namespace NetDataReceiver_Depot {
static Ref<TrainingMapUnit> Map(std::uint32_t id) { return ValueAt(Datas<TrainingMaps>().TrainingMapDic, id); }
// Copies rank and talents into the stored map. False means that the id is unknown and nothing was
// written; callers use that to avoid touching a missing map.
static bool Update(const TTrainingChart& chart) {
  const Ref<TrainingMapUnit> map = Map(chart.ChartID);
  if (!map) return false;
  map->rank = int(chart.Rank);
  map->UpdateTalent(chart.PropInfo);
  return true;
}
static void ReceiveLABORATORY_LIST(const TSM_LABORATORY_LIST& msg) {
  // Only marks maps as owned. A map that the message leaves out keeps the isGet it had.
  for (const auto& chart : msg.TrainingChart)
    if (Update(*chart)) Map(chart->ChartID)->isGet = true;
  OnReceiveTrainingMapList();
}
static void ReceiveLABORATORY_CHART_GET(const TSM_LABORATORY_CHART_GET& msg) {
  const std::uint32_t id = msg.TrainingChart->ChartID;
  // An unknown map ends it here, with neither notification nor toast.
  if (!Update(*msg.TrainingChart)) return;
  Map(id)->isGet = true;
  OnReceiveTrainingMapList();
  // The toast comes later, from a timer, so the lambda captures the id by value and not msg, which
  // may be gone by then. Without a table row there is no toast.
  GameManager::TimeManager().RegisteTime(0.5f, [id] {
    if (const auto row = GetMetaData<StdLaboratoryTrainingChart>(int(id)))
      ShowToast(Localise("ID_NewTrainingMapGet", Localise(row->Name)));
  });
}
static void ReceiveLABORATORY_CHART_BREAK(const TSM_LABORATORY_CHART_BREAK& msg) {
  // The result is ignored on purpose of the flow below: listeners hear of the map even if it is
  // not stored. isGet stays as it was.
  Update(*msg.TrainingChart);
  OnReceiveTrainingMapDecompos(msg.TrainingChart->ChartID);
}
static void ReceiveLABORATORY_CHART_RANK_UP(const TSM_LABORATORY_CHART_RANK_UP& msg) {
  if (const auto map = Map(msg.ChartID)) map->rank = int(msg.Rank);
  OnReceiveTrainingMapRankUp(msg.ChartID);
}
static void ReceiveLABORATORY_CHART_LV_UP(const TSM_LABORATORY_CHART_LV_UP& msg) {
  // The message names a talent, not a map, so the table row supplies the map's id. Without a row
  // there is no notification either; with a row but no stored map, listeners are still told.
  const auto talent = GetMetaData<StdLaboratoryTianfushu>(int(msg.TianfushuStdID));
  if (!talent) return;
  if (const auto map = Map(talent->TrainingChartID)) map->UpdateTalentUnit(msg);
  OnReceiveTrainingMapTalentLevelUp(msg);
}

// The choice for a type of ship
static void ReceiveLABORATORY_INFO(const TSM_LABORATORY_CHART_SELECT_LIST& msg) {
  for (const auto& choice : msg.SelectChart) Datas<TrainingMaps>().UpdateShipTrainingMap(choice);
  // Runs once after the loop, so it sees the complete set: three choices mean three updates and
  // one refresh.
  Datas<TrainingMaps>().UpdateShipTrainingMapBelongShip();
}
static void ReceiveLABORATORY_CHART_SELECT(const TSM_LABORATORY_CHART_SELECT& msg) {
  Datas<TrainingMaps>().UpdateShipTrainingMap(msg.SelectChart);
  Datas<TrainingMaps>().UpdateShipTrainingMapBelongShip();
  // Comes after both updates, so that listeners find the new choice in the store.
  OnReceiveTrainingMapFuncSelect(msg.SelectChart);
}

void SendLABORATORY_INFO() { Send(CM_LABORATORY_CHART_SELECT_LIST); }
void SendLABORATORY_LIST() { Send(CM_LABORATORY_LIST); }
void SendLABORATORY_CHART_LV_UP(std::uint32_t talent, std::uint32_t itemCount) {
  Send(CM_LABORATORY_CHART_LV_UP, {.TianfushuStdID = talent, .ItemCnt = itemCount});
}
void SendLABORATORY_CHART_RANK_UP(std::uint32_t map) { Send(CM_LABORATORY_CHART_RANK_UP, {.ChartID = map}); }
void SendLABORATORY_CHART_BREAK(std::uint32_t map, int type) {
  // The type goes out unsigned: 1 stays 1, while -1 would become 4294967295.
  Send(CM_LABORATORY_CHART_BREAK, {.SelectChartStdID = map, .BreakType = std::uint32_t(type)});
}
void SendLABORATORY_CHART_SELECT(std::uint32_t shipType, const List<std::uint32_t>& maps, std::uint32_t shown) {
  Send(CM_LABORATORY_CHART_SELECT, {.SelectChart = maps, .Type = shipType, .ChartID = shown});
}

const Handlers kTrainingMaps{
    {SM_LABORATORY_LIST, ReceiveLABORATORY_LIST},
    {SM_LABORATORY_CHART_LV_UP, ReceiveLABORATORY_CHART_LV_UP},
    {SM_LABORATORY_CHART_RANK_UP, ReceiveLABORATORY_CHART_RANK_UP},
    {SM_LABORATORY_CHART_BREAK, ReceiveLABORATORY_CHART_BREAK},
    {SM_LABORATORY_CHART_SELECT_LIST, ReceiveLABORATORY_INFO},
    {SM_LABORATORY_CHART_SELECT, ReceiveLABORATORY_CHART_SELECT},
    {SM_LABORATORY_CHART_GET, ReceiveLABORATORY_CHART_GET},
};
}
