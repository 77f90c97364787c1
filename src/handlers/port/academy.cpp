// Results wait in the store until the player has seen them, one after the other.
#include "handlers/port/academy.h"

#include "core/doors/toasts.h"
#include "data/global/crew/members.h"
#include "data/global/port/port_works.h"
#include "messages/PROTO_NP_MILITARY_ACADEMY.h"
#include "net/codec/handlers.h"
#include "tables/StdMemberProp.h"
using namespace PROTO_NP_MILITARY_ACADEMY;

// Collects what the academy reports in Datas<Academy>() and sends the player's orders to it.
// RecruitInfo is overwritten by each message, while results of recruiting and training are
// appended to two separate queues. Both kinds of result raise the same notification, which carries
// nothing, so a listener has to look into both queues. Nothing here takes results out again.
inline namespace NetDataReceiver_Depot {
static void OnReceiveAcademyRecruitInfo(const TSM_UPDATE_RECRUIT_INFO& msg) {
  Datas<Academy>().RecruitInfo = msg;
  OnDelegateReceiveAcademyRecruitInfo();
}
static bool IsKnownCommander(const TSM_RECRUIT_RESULT& msg) {   // told before he joins
  // Only the first member is looked up. A result without members gives an empty row, so the answer
  // is false and the result is queued like others.
  const auto who =
      msg.Members.empty() ? Row<StdMemberProp>() : FindMetaData<StdMemberProp>(int(msg.Members[0]->member_id));
  return who && who->membertype == int(Members::kCommander) && Datas<Members>().HasCommander(who->memberid);
}
static void OnReceiveAcademyRecruitResult(const TSM_RECRUIT_RESULT& msg) {
  // The result of a commander who is already in Datas<Members>() is not queued, yet the
  // notification is still raised. Listeners must therefore cope with an empty queue.
  if (!IsKnownCommander(msg)) Datas<Academy>().RecruitResultQueue.push_back(msg);
  OnDelegateReceiveAcademyRecruitResult();
}
static void OnReceiveAcademyTrainResult(const TSM_TRAIN_RESULT& msg) {
  Datas<Academy>().TrainResultQueue.push_back(msg);
  OnDelegateReceiveAcademyRecruitResult();
}
static void OnReceiveAcademyError(const TSM_ERROR& msg) { ForceErrorMsg(msg.error_code); }

// Both parameters are plain ints, so the compiler won't notice if a caller swaps them: the type of
// member comes first.
void SendToServerAcademyRecruit(int memberType, int warshipType) {
  Send(CM_RECRUIT, {.WarshipType = std::uint32_t(warshipType), .MemberType = std::uint32_t(memberType)});
}
void SendToServerAcademyCancelRecruit(const std::string& workId) { Send(CM_CANCEL_RECRUIT, {.WorkId = workId}); }
void SendToServerAcademyRecruitMember(const std::string& workId) { Send(CM_GET_RECRUIT_MEMBER, {.WorkId = workId}); }
void SendToServerAcademyTrain(const std::string& memberObjId) { Send(CM_TRAIN_MEMBER, {.MemberObjId = memberObjId}); }
void SendToServerAcademyCancelTrain(const std::string& workId) { Send(CM_CANCEL_TRAIN, {.WorkId = workId}); }
void SendToServerAcademyTrainExp(const std::string& workId) { Send(CM_GET_TRAIN_EXP, {.WorkId = workId}); }
void SendToServerAcademyOutMember(const List<std::string>& memberObjIds) {
  TCM_RETIRE_MEMBER ask;
  // Copies the ids into the message one by one. An empty list isn't held back; the request then
  // goes out without ids.
  for (const std::string& id : memberObjIds) ask.member_obj_ids.push_back(id);
  Send(CM_RETIRE_MEMBER, ask);
}

const Handlers kAcademy{{SM_UPDATE_RECRUIT_INFO, OnReceiveAcademyRecruitInfo},
                        {SM_RECRUIT_RESULT, OnReceiveAcademyRecruitResult},
                        {SM_TRAIN_RESULT, OnReceiveAcademyTrainResult},
                        {SM_ERROR, OnReceiveAcademyError}};
}
