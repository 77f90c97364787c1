// Counts down, and tells the battle's server.
#include "laboratory/maps/TrainingMapSelectUILogic.h"

#include "core/text/numbers.h"
#include "data/global/laboratory/training_maps.h"
#include "data/global/matches/arena.h"
#include "data/global/records.h"
#include "data/global/ships/ASkillProperty.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "engine/scene/routine.h"
#include "laboratory/maps/TrainingMapUILogic.h"
#include "messages/PROTO_ARENA_LOADING.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "net/codec/handlers.h"
#include "tables/StdLaboratoryFormula.h"
#include "tables/StdLaboratoryTrainingChart.h"
using namespace PROTO_ARENA_LOGIC;

// Lets the player choose a training map for the battle, or chooses for him when the time runs out.
// The server's list reaches OnReceiveLaboratoryChartList, which answers at once if no map can be
// shown, or else starts a routine that opens the frame when the battle's screen is there. OnOpen
// keeps a filtered and sorted list, whose indexes the cells and Choose share. The server's answer
// to the choice closes the frame.
const TemplateOf<TrainingMapSelectUILogic> kTemplate{"BattleLab/TrainingMapSelectFrame"};

static void OnSendToLaboratoryChartSelect(std::uint32_t map) { Send(CM_LABORATORY_CHART_SELECT, {.ChartID = map}); }
// A map without a row in the tables can't be drawn. OnOpen filters by this, so Init can count on
// finding its row.
static bool IsKnown(const Ref<TLaboratoryChartList>& map) {
  return bool(FindMetaData<StdLaboratoryTrainingChart>(int(map->ChartID)));
}

void TrainingMapSelectUILogic::OnOpen(const Any& offer) {
  const auto& list = offer.Get<Ref<TSM_LABORATORY_CHART_LIST>>();
  mMaps = Where(list->LabChartList, IsKnown);
  Sort(mMaps, [](auto& a, auto& b) { return a->UnitIndex < b->UnitIndex; });
  constexpr std::uint32_t kSecond = 1000;
  // Milliseconds become whole seconds and the rest is dropped: 15500 gives 15.
  mWaitTime = int(list->WaitTime / kSecond);
  mPassed = 0;
  mTime->text = "";
}
void TrainingMapSelectUILogic::ReloadDatas() {
  mItems.Fill(mMaps.size(), [&](TrainingMapItem& cell, int i) { cell.Init(*mMaps[i]); });
}
void TrainingMapSelectUILogic::TrainingMapItem::Init(const TLaboratoryChartList& map) {
  const auto row = GetMetaData<StdLaboratoryTrainingChart>(int(map.ChartID));
  mName->text = Localise(row->Name);
  mRank->text = Localise("ID_TrainingMapRank", map.ChartRank);
  mPicture->path = PictureOf(*row);
  mAbout->text = Localise(row->Introduction);
  mEffect->text = ASkill::GetSkillDesc(row->SkillId, 1, int(map.ChartRank), 0);
  mBooks->text = Localise("ID_TrainingMapBattleBooks", map.ManualCnt);
  // With 5 lights and a ManualCnt of 3, lights 0 to 2 get the first sprite, 3 and 4 the second.
  mLights.Fill(std::size_t(GetGemstonePosLuckNum(map.ChartID, int(map.ChartRank))), [&](Light& light, int i) {
    light.mSprite->spriteName = i < int(map.ManualCnt) ? "zz_dian01" : "zz_dian02";
  });
}

void TrainingMapSelectUILogic::OnUpdate() {
  if (mMaps.empty()) return;
  mPassed += gClock.delta;
  if (mPassed >= 1) {
    mPassed = 0;
    // Shows the number, then lowers it: from 3 the text reads 3, 2, 1, a second apart. When the 1
    // appears the count is already 0, so the map with the lowest UnitIndex is sent in that same
    // update.
    mTime->text = Localise("ID_TrainingMapBattleTime", mWaitTime--);
  }
  if (mWaitTime > 0) return;
  Choose(0);
  Close();
}
// Only sends. Until the server answers, the frame stays open and the countdown goes on.
void TrainingMapSelectUILogic::Choose(int index) { OnSendToLaboratoryChartSelect(mMaps[index]->ChartID); }

// The battle's server

static bool IsChoiceOfMode(int battle) {
  constexpr int kModes = 8;   // in which players choose a chart
  const auto row = GetMetaData<StdLaboratoryFormula>(kModes);
  // EffectiveMode lists battle types with a bar between them: 3|5 holds 3 and 5, but not 35.
  return row && GameUtil::StringToIntList('|', row->EffectiveMode).Contains(battle);
}
// The offer is taken by value, so the routine still has it after the handler has returned. If the
// loading info goes away during the wait, the offer is dropped.
static Routine ShowOnceHeIsAtSea(Ref<TSM_LABORATORY_CHART_LIST> offer) {
  co_await Until([] { return !Datas<Arena>().ArenaLoadingInfo || IsOpenByName("BattleUILogic"); });
  if (Datas<Arena>().ArenaLoadingInfo) Open<TrainingMapSelectUILogic>(offer);
}
static void OnReceiveLaboratoryChartList(const TSM_LABORATORY_CHART_LIST& msg) {
  const auto battle = Datas<Arena>().ArenaLoadingInfo;
  if (!battle || !IsChoiceOfMode(int(battle->BattleManagerBattleType))) return;
  const auto& maps = msg.LabChartList;
  if (maps.empty()) return OnSendToLaboratoryChartSelect(msg.LaboratoryLocalShowChartID);
  if (std::ranges::none_of(maps, IsKnown)) return OnSendToLaboratoryChartSelect(maps[0]->ChartID);   // none to show
  ShowOnceHeIsAtSea(msg);
}
static void OnReceiveLaboratoryChartSelect(const TSM_LABORATORY_CHART_SELECT&) {
  // The frame may not be open, as when the handler above answered without asking the player.
  if (IsOpenByName("TrainingMapSelectUILogic")) GetUI<TrainingMapSelectUILogic>().Close();
}
const Handlers kChoice{{SM_LABORATORY_CHART_LIST, OnReceiveLaboratoryChartList},
                       {SM_LABORATORY_CHART_SELECT, OnReceiveLaboratoryChartSelect}};
