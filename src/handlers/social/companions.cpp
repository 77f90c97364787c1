// Keeps relations between friends. Messages that end in 2 tell of what the other one did.
#include "handlers/social/companions.h"

#include "core/doors/toasts.h"
#include "core/text/server_time.h"
#include "data/global/records.h"
#include "data/global/social/companions.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "handlers/social/friends.h"
#include "messages/PROTO_COMPANION.h"
#include "messages/PROTO_COMPANION_TASK.h"
#include "net/codec/handlers.h"
using namespace PROTO_COMPANION;
using namespace PROTO_COMPANION_TASK;

// Mirrors the server's view of the player's relations, requests and shared tasks in
// Datas<Companions>(), and sends what the player asks for. Handlers change the dictionaries first
// and then raise the notifications, so listeners read the new state. Senders change no relation
// themselves; that waits for the server's answer. EndPartnershipWhenDue is the one sender driven
// by time, and it remembers its last report between calls.
inline namespace NetDataReceiver_Depot {
static Companions& AllCompanions() { return Datas<Companions>(); }
// Requests and relations share this pair of notifications: a change in either can matter to the
// list and to the red point of the friends.
static void TellCompanions() {
  OnDelegateReceiveCompanionList();
  OnUpdateFriendRedPoint();
}

// Builds the text's key from the relation and the event: ERelationShip_Companion with "Apply"
// gives ID_Friend_Fere_Apply. For any other type kind stays null and nothing is shown.
static void Tell(int type, const char* what, const Text& name) {
  const char* kind = type == PROTO_COMPANION::ERelationShip_Companion2  ? "BestFriend"
                     : type == PROTO_COMPANION::ERelationShip_Companion ? "Fere"
                     : type == ERelationShip_Battle                     ? "Comrade"
                                                                        : nullptr;
  if (kind) ShowToast(Localise(Format("ID_Friend_{0}_{1}", kind, what), ToText(name)));
}

// The whole state comes in several messages; this one goes before them. They only add.
static void OnReciveCompanionListClear() {
  // No notification is raised here; the lists that follow raise it, so no screen is told of the
  // empty state in between.
  AllCompanions().CompanionDict.Clear();
  AllCompanions().CompanionApplyDict.Clear();
  AllCompanions().CompanionApplyDict2.Clear();
}
// A request that is already there keeps its type, so a later package cannot overwrite what an
// earlier message has set.
static void AddNew(Dict<std::string, int>& requests, const List<Ref<ApplyUnit>>& more) {
  for (const auto& request : more)
    if (!requests.Contains(request->friendid)) requests[request->friendid] = int(request->applytype);
}
static void OnReceiveCompanionList(const TSM_COMPANION_LIST& msg) {
  // The flag tells which of the two request lists a package brings. Companions are taken from the
  // package whatever the flag says.
  if (msg.package_flag == EPackageFlag_Apply_List) AddNew(AllCompanions().CompanionApplyDict, msg.apply_list);
  if (msg.package_flag == EPackageFlag_Apply_List2) AddNew(AllCompanions().CompanionApplyDict2, msg.apply_list2);
  for (const auto& companion : msg.companion_list)
    if (!AllCompanions().CompanionDict.Contains(companion->friendid))
      AllCompanions().CompanionDict[companion->friendid] = companion;
  TellCompanions();
}

// Requests
static void OnReceiveCompanionApply(const TSM_COMPANION_APPLY& msg) {
  // The two dictionaries keep the two directions apart. What APPLY puts into CompanionApplyDict2
  // leaves it by CANCEL or REFUSE2; what APPLY2 puts into CompanionApplyDict leaves it by CANCEL2
  // or REFUSE. An accepted request leaves both, in Begin.
  AllCompanions().CompanionApplyDict2[msg.roleid] = int(msg.type);
  Tell(msg.type, "Apply", msg.rolename);
  TellCompanions();
}
static void OnReceiveCompanionApply2(const TSM_COMPANION_APPLY2& msg) {
  AllCompanions().CompanionApplyDict[msg.roleid] = int(msg.type);
  TellCompanions();
}
static void OnReceiveCompanionCancel(const TSM_COMPANION_CANCEL& msg) {
  AllCompanions().CompanionApplyDict2.Remove(msg.roleid);
  Tell(msg.type, "Cancel", msg.rolename);
  TellCompanions();
}
static void OnReceiveCompanionCancel2(const TSM_COMPANION_CANCEL2& msg) {
  AllCompanions().CompanionApplyDict.Remove(msg.roleid);
  TellCompanions();
}
static void OnReceiveCompanionRefuse(const TSM_COMPANION_REFUSE& msg) {
  // A refusal concerns the opposite direction from APPLY and CANCEL, hence the other dictionary.
  AllCompanions().CompanionApplyDict.Remove(msg.roleid);
  Tell(msg.type, "Refuse", msg.rolename);
  TellCompanions();
}
static void OnReceiveCompanionRefuse2(const TSM_COMPANION_REFUSE2& msg) {
  AllCompanions().CompanionApplyDict2.Remove(msg.roleid);
  TellCompanions();
}

// Relations
static void Keep(const Ref<CompanionUnit>& companion) {
  // The whole entry is replaced, or added if the friend had none. Ending a relation goes this way
  // too: the entry stays, with whatever relation type and times the server has sent. Who needs the
  // old values must read them before this call.
  AllCompanions().CompanionDict[companion->friendid] = companion;
  TellCompanions();
}
// For messages that bring a new state of the relation and need no toast.
template <class Message>
static void Change(const Message& msg) {
  Keep(msg.companion);
}
static void Begin(const Ref<CompanionUnit>& companion) {
  // A partner or best friend sets FirstTimePartnerOpen, a comrade does not. It is set before Keep,
  // whose notifications may lead listeners to read it.
  const int type = int(companion->unRelationType);
  if (type == PROTO_COMPANION::ERelationShip_Companion || type == PROTO_COMPANION::ERelationShip_Companion2)
    AllCompanions().FirstTimePartnerOpen = true;
  // Either side may have asked, so both directions are cleared. Removing comes before Keep, which
  // then notifies once for the requests and the relation together.
  AllCompanions().CompanionApplyDict.Remove(companion->friendid);
  AllCompanions().CompanionApplyDict2.Remove(companion->friendid);
  Keep(companion);
}
static void OnReceiveCompanionAccept(const TSM_COMPANION_ACCEPT& msg) {
  Begin(msg.companion);
  Tell(msg.type, "Accept", msg.companion->rolename);
}
static void OnReceiveCompanionAccept2(const TSM_COMPANION_ACCEPT2& msg) { Begin(msg.companion); }
template <class Message>
static void OnReceiveCompanionRelieve(const Message& msg) {
  Keep(msg.companion);
  Tell(msg.type, "Relieve", msg.companion->rolename);
}
static void OnReceiveCompanionCancelRelieve(const TSM_COMPANION_CANCELRELIEVE& msg) {
  Keep(msg.companion);
  Tell(msg.type, "CancelRelieve", msg.companion->rolename);
}
static void OnReceiveCompanionUpdate(const TSM_COMPANION_UPDATE& msg) {
  // Must be read before Keep replaces the entry, or the old and the new level would be the same.
  const Ref<CompanionUnit> before = ValueAt(AllCompanions().CompanionDict, msg.companion->friendid);
  auto& risen = AllCompanions().ComradeLevelUpList;
  const std::string& role = msg.companion->friendid;
  // Only somebody who was already a comrade counts: going from level 3 to 4 puts him on the list,
  // a first entry does not. A role stands there once, however many levels it rises before the list
  // is emptied.
  if (before && before->unRelationType == ERelationShip_Battle && msg.companion->unLevel > before->unLevel &&
      !risen.Contains(role))
    risen.push_back(role);
  Keep(msg.companion);
}

// Intimacy. What is told is the difference, which a gain in between may have eaten up.
static void Pass(const char* key, const Ref<CompanionUnit>& companion, int sign) {
  // Read before Keep, as the difference needs the old value. Without an old entry the change
  // counts as 0 and nothing is shown.
  const Ref<CompanionUnit> before = ValueAt(AllCompanions().CompanionDict, companion->friendid);
  // Both values are widened to signed 64 bits, so a fall comes out negative. The sign turns the
  // expected direction positive: sending takes 100 down to 80, and -1 * (80 - 100) gives 20;
  // receiving takes 50 up to 70 and gives 20 as well.
  const std::int64_t change =
      before ? sign * (std::int64_t(companion->unIntimacy) - std::int64_t(before->unIntimacy)) : 0;
  if (change > 0) ShowToast(Localise(key, change));
  Keep(companion);
}
static void OnReceiveCompanionSendIntimacy(const TSM_COMPANION_SEND_INTIMACY& msg) {
  Pass("ID_Partner_Send_Intimacy", msg.companion, -1);
}
static void OnReceiveCompanionReceiveIntimacy(const TSM_COMPANION_RECV_INTIMACY& msg) {
  Pass("ID_Partner_Receive_Intimacy", msg.companion, 1);
}
static void OnReceiveCompanionLog(const TSM_COMPANION_LOG& msg) {
  AllCompanions().PartnersLogs = msg.logs;
  OnDelegateReceiveCompanionLog();
}
static void OnReceiveCompanionError(const TSM_COMPANION_ERROR& msg) { ShowErrorMsg(msg.error); }

// Reports at most one partnership in a call and repeats the report while the server leaves the
// entry as it is. Reported at 500 on the clock, the same role is not reported again before 510.
void EndPartnershipWhenDue() {
  constexpr double kAgain = 10;   // seconds, for a server whose clock is behind
  for (const auto& [role, companion] : AllCompanions().CompanionDict) {
    const bool isPartner = companion->unRelationType > ERelationShip_Battle;
    // Relations up to ERelationShip_Battle are passed over, so this relies on the order of the
    // enumeration. A relieve_time of 0 means that no end is pending.
    if (!isPartner || !companion->relieve_time || std::int64_t(companion->relieve_time) > CurServerTime()) continue;
    // This returns instead of going on to the next entry. There is room for one role only, so with
    // two partners due each would push the other out, and a report would go out in every frame.
    // The second waits until the first is settled.
    if (AllCompanions().RelievedPartner == role && gClock.seconds < AllCompanions().RelieveAgainAt) return;
    AllCompanions().RelievedPartner = role;
    AllCompanions().RelieveAgainAt = gClock.seconds + kAgain;
    // Leaves the loop at once, with the role and the time already noted for the next frame.
    return SendToServerCompanionRelieve(role, ERelationShip_Battle);
  }
}

// Tasks
static void OnReceiveCompanionTaskList(const TSM_TASK_LIST& msg) {
  // The list is the whole state, so friends who are not in it lose their tasks here.
  AllCompanions().CompanionTaskDict.Clear();
  for (const auto& tasks : msg.tasks) AllCompanions().CompanionTaskDict[tasks->friendid] = tasks;
  OnDelegateReceiveCompanionTaskStatus();
}
static void OnReceiveCompanionTaskStatus(const TSM_TASK_STATUS& msg) {
  // Changes single tasks, matched by taskid, within the set that is kept for this friend. For a
  // friend without a set nothing is stored, but the notification goes out all the same.
  if (const auto known = ValueAt(AllCompanions().CompanionTaskDict, msg.task->friendid))
    for (const auto& task : msg.task->tasks) ReplaceBy(known->tasks, task, &TTaskUint::taskid);
  OnDelegateReceiveCompanionTaskStatus();
}
static void OnReceiveCompanionTaskUpdate(const TSM_TASK_UPDATE& msg) {
  // Unlike a status, an update brings the friend's full set and takes the place of the old one.
  AllCompanions().CompanionTaskDict[msg.tasks->friendid] = msg.tasks;
  OnDelegateReceiveCompanionTaskStatus();
}
static void OnReceiveCompanionTaskRewards() {}   // the goods and the task's state come on their own
static void OnReceiveCompanionTaskError(const TSM_TASK_ERROR& msg) { ShowErrorMsg(msg.error); }

// Callers hand over the relation as a plain int; the cast does not check it against the
// enumeration.
void SendToServerCompanionApply(const std::string& role, int type) {
  Send(CM_COMPANION_APPLY, {.roleid = role, .type = PROTO_COMPANION::ERelationShip(type)});
}
void SendToServerCompanionCancel(const std::string& role) { Send(CM_COMPANION_CANCEL, {.roleid = role}); }
void SendToServerCompanionAccept(const std::string& role, int type) {
  Send(CM_COMPANION_ACCEPT, {.roleid = role, .type = PROTO_COMPANION::ERelationShip(type)});
}
void SendToServerCompanionRefuse(const std::string& role) { Send(CM_COMPANION_REFUSE, {.roleid = role}); }
void SendToServerCompanionRelieve(const std::string& role, int type) {
  Send(CM_COMPANION_RELIEVE, {.roleid = role, .type = PROTO_COMPANION::ERelationShip(type)});
}
void SendToServerCompanionRelieveComp(const std::string& role) { Send(CM_COMPANION_RELIEVE_COMP, {.roleid = role}); }
void SendToServerCompanionCancelRelieve(const std::string& role) { Send(CM_COMPANION_CANCELRELIEVE, {.roleid = role}); }
void SendToServerCompanionSendIntimacy(const std::string& role, std::uint32_t count, const std::string& message) {
  Send(CM_COMPANION_SEND_INTIMACY, {.roleid = role, .value = count, .szContent = message});
}
void SendToServerCompanionReceiveIntimacy(const std::string& role) {
  Send(CM_COMPANION_RECV_INTIMACY, {.roleid = role});
}
void SendToserverCompanionLog() { Send(CM_COMPANION_LOG); }
void SendToServerCompanionTaskReward(const std::string& role, std::uint32_t task) {
  Send(CM_TASK_REWARDS, {.roleid = role, .taskid = task});
}

// Messages without a toast or special steps go straight to Change. Both RELIEVE messages share one
// template, so both show the toast.
const Handlers kCompanions{
    {SM_COMPANION_LIST, OnReceiveCompanionList},
    {SM_COMPANION_LIST_CLEAR, OnReciveCompanionListClear},
    {SM_COMPANION_APPLY, OnReceiveCompanionApply},
    {SM_COMPANION_APPLY2, OnReceiveCompanionApply2},
    {SM_COMPANION_CANCEL, OnReceiveCompanionCancel},
    {SM_COMPANION_CANCEL2, OnReceiveCompanionCancel2},
    {SM_COMPANION_REFUSE, OnReceiveCompanionRefuse},
    {SM_COMPANION_REFUSE2, OnReceiveCompanionRefuse2},
    {SM_COMPANION_ACCEPT, OnReceiveCompanionAccept},
    {SM_COMPANION_ACCEPT2, OnReceiveCompanionAccept2},
    {SM_COMPANION_RELIEVE, OnReceiveCompanionRelieve<TSM_COMPANION_RELIEVE>},
    {SM_COMPANION_RELIEVE2, OnReceiveCompanionRelieve<TSM_COMPANION_RELIEVE2>},
    {SM_COMPANION_RELIEVE_COMP, Change<TSM_COMPANION_RELIEVE_COMP>},
    {SM_COMPANION_RELIEVE_COMP2, Change<TSM_COMPANION_RELIEVE_COMP2>},
    {SM_COMPANION_CANCELRELIEVE, OnReceiveCompanionCancelRelieve},
    {SM_COMPANION_CANCELRELIEVE2, Change<TSM_COMPANION_CANCELRELIEVE2>},
    {SM_COMPANION_UPDATE, OnReceiveCompanionUpdate},
    {SM_COMPANION_SEND_INTIMACY, OnReceiveCompanionSendIntimacy},
    {SM_COMPANION_SEND_INTIMACY2, Change<TSM_COMPANION_SEND_INTIMACY2>},
    {SM_COMPANION_CANCEL_INTIMACY, Change<TSM_COMPANION_CANCEL_INTIMACY>},
    {SM_COMPANION_CANCEL_INTIMACY2, Change<TSM_COMPANION_CANCEL_INTIMACY2>},
    {SM_COMPANION_RECV_INTIMACY, OnReceiveCompanionReceiveIntimacy},
    {SM_COMPANION_LOG, OnReceiveCompanionLog},
    {SM_COMPANION_ERROR, OnReceiveCompanionError},
    {SM_TASK_LIST, OnReceiveCompanionTaskList},
    {SM_TASK_REWARDS, OnReceiveCompanionTaskRewards},
    {SM_TASK_STATUS, OnReceiveCompanionTaskStatus},
    {SM_TASK_UPDATE, OnReceiveCompanionTaskUpdate},
    {SM_TASK_ERROR, OnReceiveCompanionTaskError},
};
}
