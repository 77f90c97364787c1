// Keeps the crew.
#include "handlers/crew/crew.h"

#include "core/doors/lobby.h"
#include "core/doors/toasts.h"
#include "core/doors/waiting.h"
#include "core/lookups/items.h"
#include "data/global/crew/members.h"
#include "data/global/player/player.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "handlers/send_and_wait.h"
#include "messages/PROTO_MEMBER.h"
#include "net/codec/handlers.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdMemberProp.h"
#include "ui/common/rewards.h"
using namespace PROTO_MEMBER;

// Server answers about the crew are written to Datas<Members>(), Datas<MemberGroups>(),
// Datas<MemberSkins>() and Datas<MemberEducation>(), and many then raise a Notification so that
// screens read the state afresh. The requests change nothing locally; the state moves when the
// answer arrives through kCrew. The crew comes whole or in pages, and both ways end in KeepAll.
// Service and change answers move a member between the serving and the free list of his ship_type
// and keep the groups in step, so lists and groups must be altered together.
inline namespace NetDataReceiver_Depot {
// Entries of current are dereferenced unchecked, so none may be null. Current groups are added one
// at a time to those already there, while the ship groups are handed over as one list.
static void KeepGroups(const List<Ref<TGroupInfo>>& current, const List<Ref<TShipGroup>>& groups) {
  for (const auto& group : current) Datas<MemberGroups>().AddCurGroup(*group);
  Datas<MemberGroups>().AddMemberShipGroup(groups);
}
// Before the lobby, members only wait: the first question sorts them in.
static void KeepAll(List<Ref<TMemberProp>> members) {
  if (!Datas<Player>().HaveArriveDepotSence) return Datas<Members>().ClearMemberData(members);
  // The list was taken by value, so sorting it leaves the message untouched. It is sorted before
  // the loop so that members are added in sorted order.
  MemberSort(members);
  for (const auto& member : members) Datas<Members>().AddMemberProp(member);
}
// Empties members and both kinds of group together, so no group is left naming a member who is
// gone. No Notification is raised here.
static void OnReceiveHandleReceiveMemberListClear() {
  Datas<Members>().ClearMemberData();
  Datas<MemberGroups>().mCurUserGroup.Clear();
  Datas<MemberGroups>().ClearMemberShipGroup();
}
// Groups are stored before members, and listeners are told last, when both are in place.
static void OnReceiveHandleReceiveMemberGet(const TSM_MEMBER_GET& msg) {
  KeepGroups(msg.groups_id, msg.groups);
  KeepAll(msg.members);
  OnReceiveMemberGet();
}
static void OnReceiveHandleReceiveMemberGet2(const TSM_MEMBER_GET_2& msg) {
  KeepGroups(msg.groups_id, msg.groups);
  Datas<Members>().SortAnew();   // they may have come first
  OnReceiveMemberGet();
}
static void OnReceiveHandleReceiveMemberList(const TSM_MEMBER_LIST& msg) {   // one page of several
  // Static, because the pages gather here from one message to the next.
  static List<Ref<TMemberProp>> pages;
  // The first page starts afresh and drops whatever an unfinished list left behind.
  if (msg.index == 1) pages.clear();
  pages.insert(pages.end(), msg.members.begin(), msg.members.end());
  // Completion is judged by the index alone, so pages must come in order. With group_num 3, pages
  // 1 and 2 are stored and return here, and page 3 goes on; a list with group_num 1 starts and
  // finishes in one call.
  if (msg.index != msg.group_num) return;
  // The old crew is cleared only now, so it stays readable while pages are still coming in.
  Datas<Members>().ClearMemberData();
  // The exchange hands over the gathered pages and leaves the static list empty, so it holds on to
  // no members afterwards.
  KeepAll(std::exchange(pages, {}));
  OnReceiveMemberGet();
  // Done here and not in the table, where the wait would end with the first page.
  HideWaitingUI();
}

static void OnReceivehandleReceiveAdd(const TSM_MEMBER_ADD& msg) {
  for (const auto& member : msg.members) {
    const auto row = FindMetaData<StdMemberProp>(int(member->std_id));
    // The toast needs both the member's row and the row of the item that stands for him. If either
    // is missing the toast is skipped, but the member is still added below.
    if (row && FindMetaData<StdItem_Stuff>(row->itemid))
      ShowToast({.mDesc = Localise("ID_Member_AddTip", std::string(row->member_name)),
                 .mMsgType = Positive,
                 .mItemToastData = ItemToastData{.itemId = row->itemid, .mNumber = 1}});
    Datas<Members>().AddMemberProp(member);
  }
  // A second pass, so that all newcomers are in before any free list is sorted. TryGet gives a
  // pointer that is null when there is no list for that ship_type.
  for (const auto& member : msg.members)
    if (auto* free = Datas<Members>().mMemberList_NoService.TryGet(member->ship_type)) MemberSort(*free);
  OnReceiveMemberAdd(msg);
}
static void OnReceivehandleMemberDelete(const TSM_MEMBER_DELETE& msg) {
  for (const Text& id : msg.obj_id) {
    // Looked up before anything is removed, because the free list is found by the member's
    // ship_type. Ids that are not known are skipped, yet listeners still get the whole message,
    // those ids included.
    const auto member = Datas<Members>().GetMemberProp(ToText(id));
    if (!member) continue;
    Datas<Members>().RemoveMemberList_NoService(member->ship_type, ToText(id));
    Datas<Members>().RemoveMemberProp(ToText(id));
  }
  OnReceiveMemberDelete(msg);
}
static void OnReceiveHandleReceiveMemberGetRepeatedCommander(const TSM_MEMBER_COMMANDER_GET_REPEATED& msg) {
  // Captures msg by value, so the callback has its own copy and does not depend on the reference
  // this handler was given.
  WhenAshore([msg] { ShowChangeGood(msg); });
}
static void OnReceiveHandleReceiveMemberCommanderCanBuyList(const TSM_MEMBER_CANBUY_COMMANDER& msg) {
  Datas<Members>().ResetCommanderCanBuyList(msg.std_id);
}

// What they can do
static void OnReceivehandleReceiveLevelUp(const TSM_MEMBER_LEVEL_UP& msg) {
  // The level is stored first, and what the setter returns goes straight to the listeners.
  OnReceiveLevelUp(Datas<Members>().SetMemberPropLevel(ToText(msg.obj_id), msg.level_now, msg.level_exp_now));
}
static void OnReceivehandleReceiveStageUp(const TSM_MEMBER_STAGE_UP& msg) {
  const auto known = Datas<Members>().GetMemberProp(ToText(msg.obj_id));
  // Worked out before the setter below overwrites the stage. Any difference counts: stage 2
  // becoming 3 plays the effect, while stage 2 with only new experience does not. A member who is
  // not known gives false.
  const bool isHigher = known && known->stage != msg.stage_now;
  OnReceiveStageUp(
      Datas<Members>().SetMemberPropStage(ToText(msg.obj_id), msg.stage_now, msg.fail_cnt, msg.stage_exp_value));
  if (isHigher) OnReceiveStageUpEffect();
}
static void OnReceiveHandleReceiveMemberCommanderStageUpFail(const TSM_MEMBER_STAGE_UP_FAIL& msg) {
  ShowToast(Localise("ID_Commander_UpgradeFailTip1", msg.exp));
}
static void OnReciveMemeberBreach(const TSM_MEMBER_PORMOTE& msg) {
  Datas<Members>().SetMemberBreakThrogh(ToText(msg.MemberSID), msg.PormoteRank);
  OnReceiveServerMemeberBreakThrogh();
}

// Where they serve
static void OnReceivehandleReceiveService(const TSM_MEMBER_SERVICE& msg) {
  const std::string id = ToText(msg.obj_id);
  const auto member = Datas<Members>().GetMemberProp(id);
  // For an unknown id nothing is changed and nobody is notified.
  if (!member) return;
  Datas<Members>().RemoveMemberList_NoService(member->ship_type, id);
  Datas<MemberGroups>().AddSingleMemberShipGroup(msg.ship_type, id);
  // This call takes ship_type less one, so 1 becomes 0, whereas the removal above takes ship_type
  // as it is. Keep the two apart when changing either.
  Datas<Members>().AddMemberPropList(member->ship_type - 1, true, member);
  OnReceiveMemberReplace();
}
// Despite their names, old_obj_id is who comes, and new_obj_id who goes.
static void OnReceivehandleReceiveChange(const TSM_MEMBER_CHANGE& msg) {
  Members& crew = Datas<Members>();
  const std::string comes = ToText(msg.old_obj_id), goes = ToText(msg.new_obj_id);
  // Both are fetched before any list changes. Either may be missing, and the other is then still
  // moved.
  const auto incoming = crew.GetMemberProp(comes), outgoing = crew.GetMemberProp(goes);
  if (incoming) {
    crew.RemoveMemberList_NoService(incoming->ship_type, comes);
    crew.AddMemberList_Service(incoming->ship_type, incoming);
  }
  // A member can serve in several groups, so he becomes free only when this was the last. The
  // count must be read before UpdateMemberShipGroup takes him out: 1 means just this group and he
  // is freed, 2 means he stays on the serving list.
  if (outgoing && Datas<MemberGroups>().GetMemberShipGroup(goes) <= 1) {   // serves nowhere else
    crew.RemoveMemberList_Service(outgoing->ship_type, goes);
    crew.AddMemberList_NoService(outgoing->ship_type, outgoing);
  }
  // Runs even if one of the two is not known, so the groups follow the server in any case.
  Datas<MemberGroups>().UpdateMemberShipGroup(msg.ship_type, comes, goes);
  OnReceiveMemberReplace();
}
// Shared by the two sleep messages, which differ in type but both carry an obj_id.
static void Relieve(const Text& member) {
  Datas<Members>().SleepCommonderProp(ToText(member));
  OnReceiveMemberSleep();
}
static void OnReceivehandleReceiveSleep(const TSM_MEMBER_SLEEP& msg) { Relieve(msg.obj_id); }
static void OnReceiveHandleReceiveMemberSleepCommander(const TSM_MEMBER_SLEEP_COMMANDER& msg) { Relieve(msg.obj_id); }
static void OnReceivehandleReceiveGroupChange() {}   // there is one group for each type
static void OnReceivehandleReceiveHandBookGet() {}   // the handbook has its own messages
static void OnReceivehandleMemberError(const TSM_MEMBER_ERROR& msg) {
  ShowErrorMsg(msg.error);
  OnReceiveMemberRefusal();
}

// Fills in the skins without a Notification; the two handlers after it do raise
// OnReceiveMemberSkin.
static void OnReceiveHandleReceiveMEMBER_SKIN_INFO(const TSM_MEMBER_SKIN_INFO& msg) {
  Datas<MemberSkins>().InitMemberSkin(msg);
}
static void OnReceiveHandleReceiveMEMBER_SKIN_UPDEATE(const TSM_MEMBER_SKIN_UPDEATE& msg) {
  for (const std::uint32_t skin : msg.Skin) Datas<MemberSkins>().AddMemberSkin(skin);
  OnReceiveMemberSkin();
}
static void OnReceiveHandleReceiveMEMBER_SKIN(const TSM_MEMBER_SKIN& msg) {
  Datas<MemberSkins>().UpdateMemberSkin(ToText(msg.MemberID), msg.SkinStdID);
  OnReceiveMemberSkin();
}
// The three education handlers store what they get and raise no Notification.
static void OnReceiveHandleReceiveMEMBER_EDUCATION_INFO(const TSM_MEMBER_EDUCATION_INFO& msg) {
  Datas<MemberEducation>().InitMemberEducation(msg);
}
static void OnReceiveHandleReceiveMEMBER_EDUCATION(const TSM_MEMBER_EDUCATION& msg) {
  Datas<MemberEducation>().UpdateMemberEducation(ToText(msg.MemberID), msg.SlotID, msg.EducationSkillList);
}
static void OnReceiveHandleReceiveMEMBER_EDUCATION_SELECT(const TSM_MEMBER_EDUCATION_SELECT& msg) {
  Datas<MemberEducation>().UpdateMemberEducationSelect(ToText(msg.MemberID), msg.SlotID, msg.SkillID);
}

// Wraps one kind of item and its count for the commander requests, whose messages hold a single
// Ref and not a list.
static Ref<MEMBER_EXPEND_ITEM> Item(std::uint32_t id, std::uint32_t count) {
  return MEMBER_EXPEND_ITEM{.std_id = id, .count = count};
}
void SendToServerMemberGet() { SendAndWait(CM_MEMBER_GET); }
void SendToServerMemberLevelUp(const std::string& member, const List<std::string>& food,
                               const List<Ref<MEMBER_EXPEND_ITEM>>& items) {
  // food is copied through its iterators because the message field is built as a container of its
  // own; an empty list is sent as an empty field.
  SendAndWait(CM_MEMBER_LEVEL_UP, {.obj_id = member, .food = {food.begin(), food.end()}, .food_instead = items});
}
void SendToServerMemberLevelUpByItems(const std::string& member, std::uint32_t item, std::uint32_t count) {
  Send(CM_MEMBER_LEVEL_UP_ITEM, {.MemberID = member, .ItemID = item, .ItemNum = count});
}
void SendToServerMemberStageUp(const std::string& member, const List<std::string>& food,
                               const Ref<MEMBER_EXPEND_ITEM>& item) {
  SendAndWait(CM_MEMBER_STAGE_UP, {.obj_id = member, .food_id = {food.begin(), food.end()}, .food_instead = item});
}
void OnSendToServerMemeberBreach(const std::string& member, std::uint32_t rank) {
  Send(CM_MEMBER_PORMOTE, {.PormoteRank = rank, .MemberSID = member});
}
// Members go the same way as commanders, with 0 for the ship type, so a change to the commander
// request reaches both.
void SendToServerMemberService(const std::string& member, std::uint32_t group) {
  SendToServerCommanderService(member, 0, group);
}
void SendToServerMemberChange(const std::string& newMember, const std::string& oldMember, std::uint32_t group) {
  SendToServerCommanderChange(newMember, oldMember, 0, group);
}
void SendToServerCommanderLevelUp(const std::string& member, std::uint32_t item, std::uint32_t count) {
  Send(CM_MEMBER_LEVEL_UP_COMMANDER, {.obj_id = member, .expItem = Item(item, count)});
}
void SendToServerCommanderRankUp(const std::string& member, std::uint32_t item, std::uint32_t count) {
  Send(CM_MEMBER_RANK_UP, {.obj_id = member, .food = Item(item, count)});
}
void SendToServerCommanderService(const std::string& member, std::uint32_t shipType, std::uint32_t group) {
  SendAndWait(CM_MEMBER_SERVICE, {.obj_id = member, .group_id = group, .ship_type = shipType});
}
void SendToServerCommanderChange(const std::string& newMember, const std::string& oldMember, std::uint32_t shipType,
                                 std::uint32_t group) {
  // Here new_obj_id carries newMember, while OnReceivehandleReceiveChange takes the one who comes
  // from old_obj_id. Do not carry the meaning of the answer's fields over to the request. The two
  // ids are both strings, so swapped arguments would compile unnoticed.
  SendAndWait(CM_MEMBER_CHANGE,
              {.new_obj_id = newMember, .old_obj_id = oldMember, .group_id = group, .ship_type = shipType});
}
void SendToServerMemberCommanderBuy(std::uint32_t commander) { Send(CM_MEMBER_COMMANDER_BUY, {.std_id = commander}); }
void SendToServerMemberTaskGet(const std::string& member) { Send(CM_MEMBER_TASKGET, {.obj_id = member}); }
void SendToServerTaskStageUp(const std::string& member) { Send(CM_MEMBER_TASKSTAGE_UP, {.obj_id = member}); }
void SendToServerSKIN(const std::string& member, std::uint32_t skin) {
  Send(CM_MEMBER_SKIN, {.MemberID = member, .SkinStdID = skin});
}

// Rows with HideWaiting belong to answers that may end a wait begun by SendAndWait. SM_MEMBER_LIST
// goes without, since its handler hides the wait itself after the last page.
const Handlers kCrew{
    {SM_MEMBER_GET, OnReceiveHandleReceiveMemberGet, HideWaiting},
    {SM_MEMBER_LEVEL_UP, OnReceivehandleReceiveLevelUp, HideWaiting},
    {SM_MEMBER_STAGE_UP, OnReceivehandleReceiveStageUp, HideWaiting},
    {SM_MEMBER_SERVICE, OnReceivehandleReceiveService, HideWaiting},
    {SM_MEMBER_SLEEP, OnReceivehandleReceiveSleep, HideWaiting},
    {SM_MEMBER_CHANGE, OnReceivehandleReceiveChange, HideWaiting},
    {SM_MEMBER_GROUP_CHANGE, OnReceivehandleReceiveGroupChange},
    {SM_MEMBER_HANDBOOK_GET, OnReceivehandleReceiveHandBookGet},
    {SM_MEMBER_ADD, OnReceivehandleReceiveAdd},
    {SM_MEMBER_ERROR, OnReceivehandleMemberError, HideWaiting},
    {SM_MEMBER_DELETE, OnReceivehandleMemberDelete},
    {SM_MEMBER_LIST, OnReceiveHandleReceiveMemberList},
    {SM_MEMBER_GET_2, OnReceiveHandleReceiveMemberGet2},
    {SM_MEMBER_COMMANDER_GET_REPEATED, OnReceiveHandleReceiveMemberGetRepeatedCommander},
    {SM_MEMBER_SLEEP_COMMANDER, OnReceiveHandleReceiveMemberSleepCommander, HideWaiting},
    {SM_MEMBER_CANBUY_COMMANDER, OnReceiveHandleReceiveMemberCommanderCanBuyList, HideWaiting},
    {SM_MEMBER_STAGE_UP_FAIL, OnReceiveHandleReceiveMemberCommanderStageUpFail},
    {SM_MEMBER_PORMOTE, OnReciveMemeberBreach},
    {SM_MEMBER_GET_INIT, OnReceiveHandleReceiveMemberListClear},
    {SM_MEMBER_SKIN_INFO, OnReceiveHandleReceiveMEMBER_SKIN_INFO},
    {SM_MEMBER_SKIN_UPDEATE, OnReceiveHandleReceiveMEMBER_SKIN_UPDEATE},
    {SM_MEMBER_SKIN, OnReceiveHandleReceiveMEMBER_SKIN},
    {SM_MEMBER_EDUCATION_INFO, OnReceiveHandleReceiveMEMBER_EDUCATION_INFO},
    {SM_MEMBER_EDUCATION, OnReceiveHandleReceiveMEMBER_EDUCATION},
    {SM_MEMBER_EDUCATION_SELECT, OnReceiveHandleReceiveMEMBER_EDUCATION_SELECT},
};
}
