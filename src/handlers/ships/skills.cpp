// Keeps the skills of the player's ships.
#include "handlers/ships/skills.h"

#include "core/doors/toasts.h"
#include "data/global/ships/ship_skills.h"
#include "handlers/player/lobby_entry.h"
#include "handlers/send_and_wait.h"
#include "messages/PROTO_SKILL.h"
#include "net/codec/handlers.h"
using namespace PROTO_SKILL;

// Keeps Datas<ShipSkills>() in step with the server's skill messages and sends the player's skill
// requests. A message comes in through kSkills, its handler changes the store, and where
// OnReceiveSkillUpdate follows it is raised last, so that a listener reading the store finds the
// new state. The handlers of the lists raise nothing. The requests leave the store alone and only
// pass on what the caller gives.
inline namespace NetDataReceiver_Depot {
static void OnReceiveHandleSkillShowList(const TSM_SKILL_LIST_SHOW& msg) {
  constexpr std::size_t kOld = 17;   // the first ones aren't taught any more
  // Counts from 17 within each message: a list of 20 ids adds those at 17, 18 and 19, and one of
  // 17 or fewer adds nothing.
  for (std::size_t i = kOld; i < msg.skill_stdid.size(); ++i) Datas<ShipSkills>().AddSkillShowItem(msg.skill_stdid[i]);
}
static void OnReceiveHandleSkillList(const TSM_SKILL_LIST& msg) {
  // Static, so it lasts from one message to the next: only a message for which HasBegun() is true
  // empties the list, and the others add to what is there.
  static NewData newData;
  if (newData.HasBegun()) Datas<ShipSkills>().mSkillList.clear();
  for (const auto& skill : msg.skills) Datas<ShipSkills>().AddSkillItem(skill);
}
static void OnReceiveHandleSkillAppend(const TSM_SKILL_APPEND& msg) {
  Datas<ShipSkills>().AddSkillItem(msg.skill);
  OnReceiveSkillUpdate(msg.skill);
}
static void OnReceiveHandleSkillDelete(const TSM_SKILL_DELETE& msg) {
  Datas<ShipSkills>().DeleteSkillItem(msg.skill_stdid);
  // Listeners get null here, so they must test the skill before reading it.
  OnReceiveSkillUpdate(nullptr);
}
static void OnReceiveHandleUpdateSkillRank(const TSM_SKILL_UPDATE_RANK& msg) {
  // Despite its name this returns the held skill, or null if there is none; then nothing changes
  // and no listener is told.
  const auto skill = Datas<ShipSkills>().IsNotHaveSkill(msg.skill_stdid);
  if (!skill) return;
  skill->skill_rank = msg.skill_rank;
  OnReceiveSkillUpdate(skill);
}
static void OnReceiveHandleUpdateSkillLevel(const TSM_SKILL_UPDATE_LEVEL& msg) {
  const auto skill = Datas<ShipSkills>().IsNotHaveSkill(msg.skill_stdid);
  if (!skill) return;
  skill->skill_level = msg.skill_level;
  OnReceiveSkillUpdate(skill);
}

static void OnReceiveHandleSkillTeamList(const TSM_SEL_SKILLTEAM_LIST& msg) {
  Datas<ShipSkills>().mSkillTeamList = msg.skill_teams;
}
static void OnReceiveHandleChangeSkillTeam(const TSM_SKILL_CHANGE_SKILLTEAM& msg) {
  Datas<ShipSkills>().UpdateTeamList(msg.warship_type, msg.skill_team_index);
  OnReceiveSkillUpdate(nullptr);
}
static void OnReceiveHandleSkillError(const TSM_SKILL_ERROR& msg) { ShowErrorMsg(msg.error); }

void SendToServerSkillRankUp(const List<Ref<PROTO_SKILL::TExpendItem>>& items, std::uint32_t skill) {
  SendAndWait(CM_SKILL_RANKUP, {.skill_stdid = skill, .Items = items});
}
void SendToServerSkillLevelUp(const List<Ref<PROTO_SKILL::TExpendItem>>& items, std::uint32_t skill) {
  SendAndWait(CM_SKILL_LEVELUP, {.skill_stdid = skill, .Items = items});
}
void SendToServerSkillChangeSkillTeam(std::uint32_t team, std::uint32_t shipType) {
  Send(CM_SKILL_CHANGE_SKILLTEAM, {.warship_type = shipType, .skill_team_index = team});
}
void SendToServerSkillBuy(const TCM_SKILL_BUY& skill) { SendAndWait(CM_SKILL_BUY, skill); }

// The error entry has HideWaiting too, so that a refused rank up, level up or purchase also ends
// the wait begun by SendAndWait.
const Handlers kSkills{
    {SM_SKILL_LIST_SHOW, OnReceiveHandleSkillShowList},
    {SM_SKILL_LIST, OnReceiveHandleSkillList},
    {SM_SEL_SKILLTEAM_LIST, OnReceiveHandleSkillTeamList},
    {SM_SKILL_APPEND, OnReceiveHandleSkillAppend, HideWaiting},
    {SM_SKILL_DELETE, OnReceiveHandleSkillDelete, HideWaiting},
    {SM_SKILL_UPDATE_RANK, OnReceiveHandleUpdateSkillRank, HideWaiting},
    {SM_SKILL_UPDATE_LEVEL, OnReceiveHandleUpdateSkillLevel, HideWaiting},
    {SM_SKILL_CHANGE_SKILLTEAM, OnReceiveHandleChangeSkillTeam, HideWaiting},
    {SM_SKILL_ERROR, OnReceiveHandleSkillError, HideWaiting},
};
}
