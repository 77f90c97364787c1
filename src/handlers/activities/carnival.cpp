// Keeps the state of the carnival, and tells what the player has reached.
#include "handlers/activities/carnival.h"

#include "core/doors/toasts.h"
#include "core/game_manager.h"
#include "data/global/carnival/carnival.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_CARNIVAL_PARTY.h"
#include "net/codec/handlers.h"
using namespace PROTO_CARNIVAL_PARTY;

static void TellScreens(MsgCommand command, const Any& body) {
  GameManager::HandleMessage(MsgType_Logic, command, body);
}
static void Tell(const CarnivalNews& news) {
  for (const auto& group : news.risen) {
    ShowToast(Localise("ID_CarnivalInvation_LevelUpdate", group->Level), Positive);
    TellScreens(MsgCmd_Carnival_LevelUp, group->GroupID);
  }
  for (const auto& invitation : news.unlocked) TellScreens(MsgCmd_Carnival_UnLockShow, invitation);
  if (news.hasRewards) TellScreens(MsgCmd_Carnival_RewardShow, Datas<Carnival>().GetCarnivalRewardData());
}

inline namespace NetDataReceiver_Depot {
static void OnReciveCarnivalInvationInfo(const TSM_INVITATION& msg) {
  Tell(Datas<Carnival>().SetCarnivalInfo(msg));
  msg.IsInit ? OnDelegateCarnivalInvationInfo() : OnDelegateCarnivalInvationInfoUpdate();
}

const Handlers kCarnival{{SM_INVITATION, OnReciveCarnivalInvationInfo}};
}
