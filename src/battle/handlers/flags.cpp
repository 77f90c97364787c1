// Zones of the sea that both sides fight over, and what lies there to be picked up.
#include "battle/handlers/units.h"
#include "battle/hud/chart/BattleMapController.h"
#include "battle/hud/chart/ChartMarks.h"
#include "core/game_manager.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_ARENA_SKILL.h"
using namespace PROTO_ARENA_LOGIC;
using namespace PROTO_ARENA_SKILL;

// Passes the server's news of contested zones to Battle() and then on to listeners as events.
// Zones come in two kinds, plain and with stages, which take the same steps with different
// messages. Items to be picked up do not go through Battle() but straight to the chart, as marks.
inline namespace NetDataReceiver_Arena {
static void OnReceiveHandleInitArenaFlag(const TSM_INIT_FLAG& msg) {
  Battle().InitArenaFlag(msg);
  // The opening state goes in as an update, by the same way as later changes, but without an
  // event. The zone has to be set up first.
  Battle().UpdateArenaFlag(TSM_FLAG_UPDATE{
      .UnitIndex = msg.UnitIndex, .suspended = msg.suspended, .CampID = msg.CampID, .progress = msg.progress});
}
static void OnReceiveHandleInitArenaFlagMultistage(const TSM_INIT_FLAG_MULTISTAGE& msg) {
  Battle().InitArenaFlagMultistage(msg);
  // Designated initialisers must follow the order in which the struct declares its fields, so
  // CampID comes last here.
  Battle().UpdateArenaFlag(TSM_FLAG_UPDATE_MULTISTAGE{.UnitIndex = msg.UnitIndex,
                                                      .suspended = msg.suspended,
                                                      .progress = msg.progress,
                                                      .stage = msg.stage,
                                                      .CampID = msg.CampID});
}
// One body for both kinds of zone: the table below chooses the event and the message type.
template <MsgCommand event, class Update>
static void OnReceiveHandleUpdateArenaFlag(const Update& msg) {
  Battle().UpdateArenaFlag(msg);
  Tell(event, New<Update>(msg));
}
static void OnReceiveHandleFlagBelong(const TSM_FLAG_BELONG& msg) {
  Battle().UpdateFlagBelong(msg);
  Tell(MsgCmd_UpdateFlagBelong, New<TSM_FLAG_BELONG>(msg));
}
static void UpdateCollectItem(ShipController& ship, const TSM_SKILL_COLLECT& msg) {
  if (!ship.IsTeam() || !msg.Position) return;
  BattleMapController& chart = BattleMapController::MapInstance();
  // The index is the key of the mark, so the item is hidden under the number it was shown with.
  // Any flag other than 1 hides it.
  if (msg.flag == 1)
    chart.ShowMark(ChartMark::Collect, int(msg.collect_index),
                   {.place = {msg.Position->px, msg.Position->py, msg.Position->pz}});
  else
    chart.HideMark(ChartMark::Collect, int(msg.collect_index));
}

const Handlers kArenaFlags{
    {SM_INIT_FLAG, OnReceiveHandleInitArenaFlag},
    {SM_FLAG_UPDATE, OnReceiveHandleUpdateArenaFlag<MsgCmd_UpdateDieFlag, TSM_FLAG_UPDATE>},
    {SM_FLAG_BELONG, OnReceiveHandleFlagBelong},
    {SM_INIT_FLAG_MULTISTAGE, OnReceiveHandleInitArenaFlagMultistage},
    {SM_FLAG_UPDATE_MULTISTAGE,
     OnReceiveHandleUpdateArenaFlag<MsgCmd_UpdateFlagMultistage, TSM_FLAG_UPDATE_MULTISTAGE>},
    ToShip<&UpdateCollectItem>(SM_SKILL_COLLECT),
};
}
