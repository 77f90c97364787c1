// What the lobby server says about special ammunition, and what the client asks of it.
#include "handlers/items/cannon_balls.h"

#include "core/doors/toasts.h"
#include "data/global/items/ammunition.h"
#include "data/tables/meta_data.h"
#include "messages/EErrorCode.h"
#include "messages/PROTO_CANNONBALL.h"
#include "net/codec/handlers.h"
#include "tables/StdCannonBall.h"
#include "tables/StdItem_Stuff.h"
using namespace PROTO_CANNONBALL;

// The toast points to the ball's item, so without a row for that item there is no toast. The
// ball's own ID goes along as InsId.
static void ToastGain(const StdCannonBall& ball, int count) {
  if (!GetMetaData<StdItem_Stuff>(ball.ItemID)) return;
  ShowToast(ToastData{
      .mDesc = Localise("ID_Info_GainCannonball", ball.name, count),
      .mMsgType = Positive,
      .mItemToastData = ItemToastData{.itemId = ball.ItemID, .mNumber = count, .InsId = std::uint32_t(ball.ID)}});
}
static void ToastUse(const StdCannonBall& ball, int count) {
  ShowToast(Localise("ID_Info_UseCannonball", ball.name, count));
}

inline namespace NetDataReceiver_Depot {
// Replaces the whole list at once, and fires no notification.
static void OnReceiveCannonBallList(const TSM_CANNONBALL_LIST& msg) {
  Datas<Ammunition>().mCannonBallList = msg.CannonBalls;
}

static void OnReceiveCannonBallUpdate(const TSM_CANNONBALL_CHANGENUM& msg) {
  // Does the update and returns by how much the count changed. It runs before the checks below,
  // because the count must change even when no toast is shown.
  const int change = Datas<Ammunition>().UpdateCannonBalls(msg.CannonBalls);
  const auto ball = GetMetaData<StdCannonBall>(msg.CannonBalls->CannonBallStdID);
  if (ball && !msg.IsEquipCannonball && change > 0) ToastGain(*ball, change);
  // Going from 10 to 7 gives -3, which is told as a use of 3. IsEquipCannonball keeps both toasts
  // back, and a change of zero shows neither.
  if (ball && !msg.IsEquipCannonball && change < 0) ToastUse(*ball, -change);
  OnDelegateOnReceiveCannonBallUpdate(msg);
}

static void OnReceiveCannonBallAppend(const TSM_CANNONBALL_APPEND& msg) {
  auto& ammunition = Datas<Ammunition>();
  // Everything is added before the loop, which is only about toasts and the red point. Skipping an
  // entry there doesn't lose the balls.
  ammunition.AddCannonBalls(msg.CannonBalls);
  for (auto& added : msg.CannonBalls) {
    const auto ball = GetMetaData<StdCannonBall>(added->CannonBallStdID);
    if (!ball || msg.IsEquipCannonball) continue;
    ToastGain(*ball, added->CannonBallNum);
    // A ball of level 3 or higher sets the red point, one of level 2 does not. With |= a point
    // that is already set survives the lesser balls that follow.
    ammunition.StorageCannonBallRedPoint |= ball->level > 2;
  }
  OnDelegateOnReceiveCannonBallAppend(msg);
}

static void OnReceiveCannonBallDelete(const TSM_CANNONBALL_DELETE& msg) {
  auto& ammunition = Datas<Ammunition>();
  // Read before RemoveCannonBall, since the toast needs the number that is about to go. If there
  // were none, no use is told.
  const std::uint32_t count = ammunition.GetCannonBallCount(msg.CannonBallid);
  const auto ball = GetMetaData<StdCannonBall>(msg.CannonBallid);
  if (ball && count != 0 && !msg.IsEquipCannonball) ToastUse(*ball, count);
  ammunition.RemoveCannonBall(msg.CannonBallid);
  OnDelegateOnReceiveCannonBallDelete(msg);
}

// The message about the port's level needs a number for its text, so it is built here from the
// first parameter. Without parameters nothing is shown for it. Every other error goes to
// ShowErrorMsg.
static void OnReceiveCannonBallError(const TSM_CANNONBALL_ERROR& msg) {
  if (msg.error != PROTO_ERROR::eError_CannonBall_NavalPortLv)
    ShowErrorMsg(msg.error);
  else if (!msg.param.empty())
    ShowToast(Localise("ID_eError_CannonBall_NavalPortLv", msg.param[0]));
}

void SendToServerCannonBallRankUp(std::uint32_t ballId, std::uint32_t num) {
  Send(CM_CANNONBALL_REMOULD, {.CannonBallStdID = ballId, .CannonBallNum = num});
}
// All three arguments have the same type, so the compiler won't notice a swap of the ball given
// and the ball wanted.
void SendToServerCannonBallExchange(std::uint32_t source, std::uint32_t target, std::uint32_t count) {
  Send(CM_CANNONBALL_CHANGEPROP, {.CannonBallStdID = source, .CannonBallConvertID = target, .CannonBallNum = count});
}

const Handlers kCannonBalls{
    {SM_CANNONBALL_LIST, OnReceiveCannonBallList},     {SM_CANNONBALL_CHANGENUM, OnReceiveCannonBallUpdate},
    {SM_CANNONBALL_APPEND, OnReceiveCannonBallAppend}, {SM_CANNONBALL_DELETE, OnReceiveCannonBallDelete},
    {SM_CANNONBALL_ERROR, OnReceiveCannonBallError},
};
}
