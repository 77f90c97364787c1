// Where the ships of others go, and where the server puts one.
#include "battle/handlers/units.h"
#include "battle/ships/RemoteShipController.h"
#include "messages/PROTO_ARENA_LOGIC.h"
using namespace PROTO_ARENA_LOGIC;

// Brings the server's reports of movement to the ships and decides which of them count. Ships
// normally follow the reports through OnRemoteMove. A computer's ship that is allotted to this
// client has Controll set: she obeys SM_AI_MOVE and ignores SM_MOVE until the allotment is
// withdrawn.
inline namespace NetDataReceiver_Arena {
// Fits both messages that report a ship's way. The current place is handed in separately, because
// only one of them brings its own.
static ShipMoveRemoteData ReportOf(const auto& msg, glm::vec3 current) {
  return {.TargetPosition = {msg.position_x, 0, msg.position_z},
          .CurPosition = current,
          .mBodyRotation = msg.Orientation,
          .MoveSpeed = msg.Speed};
}
static void OnReceiveHandleResetPosition(const TSM_RESET_POSITION& msg) {
  Battle().ResetPosition(int(msg.Index), {msg.position_x, 0, msg.position_z}, int(msg.Orientation));
}
// Whether the computer sails somebody's ship
static void OnReceiveHandleAiControl(const TSM_AI_CONTROL& msg) {
  if (const auto ship = Battle().GetNetPlayerShipController(int(msg.RoleIndex)))
    ship->Player().NetInfo->Role->is_ai_control = msg.flag;
}

// The computer's ships that this client is to sail
static void SteerTo(ShipController& ship, glm::vec3 target) {
  // A ship of another class gives a null pointer here and is left where she is.
  if (const auto remote = dynamic_cast<RemoteShipController*>(&ship)) remote->UpdateAutoMoveToTargetPosition(target);
}
static void OnReceiveHanleAiAlloc(const TSM_AI_ALLOC& msg) {
  const auto ship = Battle().GetNetPlayerShipController(int(msg.alloc_index));
  // The index names the client that is to sail, alloc_index the ship. She must already count as
  // sailed by the computer, or the allotment is ignored.
  if (int(msg.index) != Battle().GetMainPlayerIndex() || !ship || !ship->IsAIControl()) return;
  ship->Controll = true;
  SteerTo(*ship, {msg.position_x, 0, msg.position_z});
}
static void OnReceiveHanleAiDeleteAlloc(const TSM_AI_ALLOC_DELETE& msg) {
  const auto ship = Battle().GetNetPlayerShipController(int(msg.alloc_index));
  if (int(msg.index) != Battle().GetMainPlayerIndex() || !ship) return;
  ship->Player().NetInfo->Role->is_ai_control = 0;
  ship->Controll = false;
  // SM_MOVE counts again from here on, and the rest of the old path must not compete with it.
  ship->ClearNavMeshPath();
}

const Handlers kArenaMoves{
    {SM_RESET_POSITION, OnReceiveHandleResetPosition},
    {SM_AI_CONTROL, OnReceiveHandleAiControl},
    {SM_AI_ALLOC, OnReceiveHanleAiAlloc},
    {SM_AI_ALLOC_DELETE, OnReceiveHanleAiDeleteAlloc},
    {SM_FIND_PATH, Nothing},   // ships find their ways themselves
    ToShip(SM_AI_MOVE,
           [](ShipController& ship, const TSM_AI_MOVE& msg) {
             if (!ship.Controll) return;
             // The old course is ended before the new one is set.
             ship.OnStopMove();
             SteerTo(ship, {msg.position_x, 0, msg.position_z});
           }),
    ToShip(SM_MOVE,
           [](ShipController& ship, const TSM_MOVE& msg) {
             // Reports on a ship that this client steers would work against its own steering.
             if (!ship.Controll) ship.OnRemoteMove(ReportOf(msg, {msg.current_x, 0, msg.current_z}));
           }),
    ToShip(SM_SYNC_POSITION,
           [](ShipController& ship, const TSM_SYNC_POSITION& msg) {
             // Counts even for a ship that this client steers. The same point serves as her place
             // and as her target.
             ship.OnRemoteMove(ReportOf(msg, {msg.position_x, 0, msg.position_z}));
           }),
    ToShip(SM_ROTATE,
           [](ShipController& ship, const TSM_ROTATE& msg) { ship.OnRemoteFireRotate(msg.Orientation, msg.Pitch); }),
    ToShip(SM_WARSHIP_ANGLE,
           [](ShipController& ship, const TSM_WARSHIP_ANGLE& msg) {
             ship.OnRemoteWarshipAngle({msg.Position->px, msg.Position->py, msg.Position->pz});
           }),
    ToShip(SM_DIVE, [](ShipController& ship,
                       const TSM_DIVE& msg) { msg.Dive ? ship.ShipDivingDown(true) : ship.ShipDivingUp(true); }),
    ToShip(SM_UPDATE_DIVE_TIME,
           [](ShipController& ship, const TSM_UPDATE_DIVE_TIME& msg) {
             // The message counts in thousandths of what the field holds: 15000 becomes 15.
             ship.Player().mShipDivingTime = float(msg.DiveTime / 1000);
           }),
};
}
