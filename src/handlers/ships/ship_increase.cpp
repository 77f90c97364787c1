// Keeps what increases, zoom and test drives change.
#include "handlers/ships/ship_increase.h"

#include "core/doors/toasts.h"
#include "data/global/ships/warship_increase.h"
#include "data/global/ships/warships.h"
#include "handlers/send_and_wait.h"
#include "messages/PROTO_TEST_DRIVE.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/PROTO_WARSHIP_INCREASE.h"
#include "net/codec/handlers.h"
using namespace PROTO_WARSHIP_INCREASE;
using namespace PROTO_WARSHIP;

// Keeps three things up to date: increases in Datas<WarshipIncrease>(), and zoom levels and the
// remaining test drives in Datas<Warships>(). Each handler that brings data stores it first and
// then raises its notification, so listeners can read the store; the error handlers only show a
// message. Requests change nothing on the client until the server answers.
inline namespace NetDataReceiver_Depot {
static void OnReciveWarshipIncreaseInfo(const TSM_WARSHIP_INCREASE_INFO& msg) {
  auto& increases = Datas<WarshipIncrease>();
  increases.WarshipIncreaseInfos[msg.WarshipStdID] = msg;
  // The same message is used twice: kept whole under the ship, and then handed over to set her
  // current properties. Listeners hear of it only after both.
  increases.SetCurIncreseProp(msg.WarshipStdID, msg);
  OnDelegateWarshipIncreaseInfo(msg.WarshipStdID);
}
static void OnReciveWarshipIncrease(const TSM_WARSHIP_INCREASE& msg) {
  Datas<WarshipIncrease>().SetWarshipIncrease(msg.WarshipStdID, msg);
  // Listeners get the whole message here, while the other increase notifications give only the
  // ship.
  OnDelegateWarshipIncrease(msg);
}
static void OnReciveWarshipIncreaseProperty(const TSM_WARSHIP_INCREASE_PROP& msg) {
  Datas<WarshipIncrease>().SetWarshipIncreaseProperty(msg.WarshipStdID, msg);
  OnDelegateWarshipIncreaseProperty(msg.WarshipStdID);
}
static void OnReciveWarshipIncreaseError(const TSM_WARSHIP_INCREASE_ERROR& msg) { ShowErrorMsg(msg.error); }

static void OnReciveWarshipZOOM_WARSHIP(const TSM_ZOOM_WARSHIP& msg) {
  Datas<Warships>().SetZoom(int(msg.StdWarshipID), msg.ZoomLv);
  OnDelegateWarshipZOOM_WARSHIP(msg.StdWarshipID);
}
// Does the same to the store as an ordinary zoom: the level comes from the message, so no level
// for a reset is assumed here. Only the notification differs.
static void OnReciveWarshipZOOM_WARSHIP_RESET(const TSM_ZOOM_WARSHIP_RESET& msg) {
  Datas<Warships>().SetZoom(int(msg.StdWarshipID), msg.ZoomLv);
  OnDelegateWarshipZOOM_WARSHIP_RESET(msg.StdWarshipID);
}

static void OnReceiveTryDriveCount(const PROTO_TEST_DRIVE::TSM_GET_COUNT& msg) {
  // The server's count replaces the old one; nothing is counted down here.
  Datas<Warships>().RemainDryDriveTime = msg.count;
  OnDelegateReceiveTryDriveCount();
}
static void OnReceiveTryDriveError(const PROTO_TEST_DRIVE::TSM_ERROR& msg) { ShowErrorMsg(msg.error); }

// Sends nothing if the store already knows her properties. SendWarshipIncreasePropertys asks in
// either case.
void CheckWarshipIncreaseProps(std::uint32_t ship) {
  if (Datas<WarshipIncrease>().AreWarshipIncreasePropsUnknown(ship)) SendWarshipIncreasePropertys(ship);
}
void SendWarshipIncreasePropertys(std::uint32_t ship) { Send(CM_WARSHIP_INCREASE_PROP, {.WarshipStdID = ship}); }
void SendWarshipIncreaseInfo(std::uint32_t ship) { Send(CM_WARSHIP_INCREASE_INFO, {.WarshipStdID = ship}); }
void SendWarshipDevelop(std::uint32_t ship) { Send(CM_WARSHIP_DEVELOP, {.WarshipStdID = ship}); }
// Three numbers of the same type, so a swapped layer and index would still compile.
void SendWarshipIncrease(std::uint32_t ship, std::uint32_t layer, std::uint32_t index) {
  Send(CM_WARSHIP_INCREASE, {.WarshipStdID = ship, .LayerID = layer, .Index = index});
}
// The two zoom requests wait for their answers, and their entries in the table below carry
// HideWaiting to end that. A new answer to either needs it as well.
void SendZOOM_WARSHIP(std::uint32_t ship) { SendAndWait(CM_ZOOM_WARSHIP, {.StdWarshipID = ship}); }
void SendZOOM_WARSHIP_RESET(std::uint32_t ship) { SendAndWait(CM_ZOOM_WARSHIP_RESET, {.StdWarshipID = ship}); }
void SendToServerTryDriveGetCount() { Send(PROTO_TEST_DRIVE::CM_GET_COUNT); }
// RemainDryDriveTime isn't touched here, even when the drive counts. It changes when the next
// SM_GET_COUNT comes.
void SendToServerTryDriveGoDrive(std::uint32_t ship, bool countsAsDrive) {
  Send(PROTO_TEST_DRIVE::CM_DRIVE, {.ship_std_id = ship, .IsDecDriveCnt = countsAsDrive});
}

const Handlers kShipIncrease{
    {SM_WARSHIP_INCREASE_INFO, OnReciveWarshipIncreaseInfo},
    {SM_WARSHIP_INCREASE, OnReciveWarshipIncrease},
    {SM_WARSHIP_INCREASE_PROP, OnReciveWarshipIncreaseProperty},
    {SM_WARSHIP_INCREASE_ERROR, OnReciveWarshipIncreaseError},
    {SM_ZOOM_WARSHIP, OnReciveWarshipZOOM_WARSHIP, HideWaiting},
    {SM_ZOOM_WARSHIP_RESET, OnReciveWarshipZOOM_WARSHIP_RESET, HideWaiting},
    {PROTO_TEST_DRIVE::SM_GET_COUNT, OnReceiveTryDriveCount},
    {PROTO_TEST_DRIVE::SM_ERROR, OnReceiveTryDriveError},
};
}
