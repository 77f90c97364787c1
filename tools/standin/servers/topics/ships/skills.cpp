// Skills of ships: learnt and raised with money, ranked up with materials, and chosen in teams.
#include "data/prices/steps.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SKILL.h"
#include "tables/StdSkill.h"
#include "tools/standin/servers/topics/ships/raises.h"
#include "tools/standin/servers/world/deeds.h"
#include "tools/standin/servers/world/purse.h"

namespace standin::skills {
using namespace PROTO_SKILL;
using namespace PROTO_ERROR;

// Teaches, raises and ranks up the skills kept in SM_SKILL_LIST, and switches the team chosen for
// a type of ship. Requests reach their handlers through kSkills; checks come first, then payment,
// then the change and the message about it. Whether learnt, bought or given, a new skill enters
// the list through AddLearnt. LearnFirstSkills and RaiseSkills serve callers elsewhere, for one
// ship type and team, and take no payment. Show fills the list of what can be learnt at the first
// login.
static void RefuseSkill(Room& room, std::uint32_t error) { room.Send(SM_SKILL_ERROR, {.error = error}); }
static Ref<TSkillData> SkillOf(Room& room, std::uint32_t id) {
  for (const auto& skill : room.Kept(SM_SKILL_LIST).skills)
    if (skill->skill_std_id == id) return skill;
  return nullptr;
}
// CanPay is asked before Pay so that a lack of money is answered with an error of the skills' own.
static bool PayFor(Room& room, int currency, int price) {
  if (!CanPay(room, std::uint32_t(currency), std::uint32_t(price))) {
    RefuseSkill(room, eError_ItemStuffLack);
    return false;
  }
  return Pay(room, std::uint32_t(currency), std::uint32_t(price));
}
// It doesn't look whether the skill is already kept: callers must have made sure of that, or it
// would be listed twice.
static void AddLearnt(Room& room, std::uint32_t id) {
  Did(room, Goal::SKILL_LEVEL);
  room.Kept(SM_SKILL_LIST).skills.push_back(TSkillData{.skill_std_id = id, .skill_rank = 1, .skill_level = 1});
  room.Send(SM_SKILL_APPEND, {.skill = room.Kept(SM_SKILL_LIST).skills.back()});
}

// One request serves for learning and for raising. The captain's own level matters for learning
// only; a skill that he has is bounded by max_level.
static void RaiseLevel(Room& room, const TCM_SKILL_LEVELUP& ask) {
  const auto row = FindMetaData<StdSkill>(int(ask.skill_stdid));
  const auto skill = SkillOf(room, ask.skill_stdid);
  const auto& role = room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo;
  if (!row || row->level_up_expend == 0) return RefuseSkill(room, eError_UnknownSkill);
  if (!skill && (!role || int(role->Level) < row->level_limit)) return RefuseSkill(room, eError_LevelLack);
  if (skill && int(skill->skill_level) >= row->max_level) return RefuseSkill(room, eError_Skill_LevelMax);
  // Learning is priced as level 1, just like the step from 1 to 2, so the first two payments for a
  // skill ask for the same price.
  const PriceTag price = PriceOfSkillLevel(*row, skill ? int(skill->skill_level) : 1);
  if (!price.isKnown || !PayFor(room, price.currency, price.money)) return;
  // AddLearnt counts the deed itself; the raise below has to count its own.
  if (!skill) return AddLearnt(room, ask.skill_stdid);
  room.Send(SM_SKILL_UPDATE_LEVEL, {.skill_stdid = ask.skill_stdid, .skill_level = ++skill->skill_level});
  Did(room, Goal::SKILL_LEVEL);
}

static void RaiseRank(Room& room, const TCM_SKILL_RANKUP& ask) {
  const auto row = FindMetaData<StdSkill>(int(ask.skill_stdid));
  const auto skill = SkillOf(room, ask.skill_stdid);
  if (!row || !skill) return RefuseSkill(room, eError_UnknownSkill);
  if (int(skill->skill_rank) >= row->max_rank) return RefuseSkill(room, eError_Skill_RankMax);
  const PriceTag price = PriceOfSkillRank(*row, int(skill->skill_rank));
  // A price without items is taken to mean that no further rank can be had. This also makes sure
  // that items[0] exists below.
  if (price.items.empty()) return RefuseSkill(room, eError_Skill_RankMax);
  std::uint32_t given = 0;   // one kind of item is needed
  for (const auto& pile : ask.Items) {
    const auto item = ItemOf(room, pile->item_id);
    if (item && int(item->StdItemId) == price.items[0].id && item->Count >= pile->item_num) given += pile->item_num;
  }
  if (given != std::uint32_t(price.items[0].count)) return RefuseSkill(room, eError_ItemStuffLack);
  for (const auto& pile : ask.Items) Take(room, ItemOf(room, pile->item_id), pile->item_num);
  room.Send(SM_SKILL_UPDATE_RANK, {.skill_stdid = ask.skill_stdid, .skill_rank = ++skill->skill_rank});
}

static void Buy(Room& room, const TCM_SKILL_BUY& ask) {
  const auto row = FindMetaData<StdSkill>(int(ask.skill_stdid));
  if (!row || row->buy_value == 0) return RefuseSkill(room, eError_UnknownSkill);
  // This must come before the payment, or he would pay for a skill that he already has.
  if (SkillOf(room, ask.skill_stdid)) return RefuseSkill(room, eError_SkillAlreadyHave);
  if (PayFor(room, row->buy_money, row->buy_value)) AddLearnt(room, ask.skill_stdid);
}

static bool IsOf(const Row<StdSkill>& row, int shipType, int team) {
  // A missing row is simply not a match, so callers can pass on the result of a lookup unchecked.
  // Skills with no level_up_expend never match either.
  return row && row->level_up_expend > 0 && row->apply_warshiptype == shipType && row->skill_team == team;
}
static void ChooseTeam(Room& room, const TCM_SKILL_CHANGE_SKILLTEAM& ask) {
  // Teams are numbered 0 and 1. A ship type that has no entry in the kept list is refused as well,
  // not added.
  if (ask.skill_team_index > 1) return RefuseSkill(room, eError_UnknownSkillTeamIndex);
  for (const auto& team : room.Kept(SM_SEL_SKILLTEAM_LIST).skill_teams)
    if (team->warship_type == ask.warship_type) {
      team->skill_team_index = ask.skill_team_index;
      return room.Send(SM_SKILL_CHANGE_SKILLTEAM, {ask.warship_type, ask.skill_team_index});
    }
  RefuseSkill(room, eError_UnknownSkillTeamIndex);
}

}

void standin::LearnFirstSkills(Room& room, int shipType, int team) {
  using namespace skills;
  // A single skill of this type and team is enough to stop, so repeated calls don't give the first
  // ones again, nor fill up a partial set.
  for (const auto& skill : room.Kept(SM_SKILL_LIST).skills)
    if (IsOf(FindMetaData<StdSkill>(int(skill->skill_std_id)), shipType, team)) return;
  for (const auto [id, row] : GetMetaDataMap<StdSkill>())
    if (IsOf(row, shipType, team) && row->star == 1) AddLearnt(room, std::uint32_t(id));
}
void standin::RaiseSkills(Room& room, int shipType, int team) {
  using namespace skills;
  for (const auto& skill : room.Kept(SM_SKILL_LIST).skills) {
    const auto row = FindMetaData<StdSkill>(int(skill->skill_std_id));
    // Skills at their highest level are passed over without a message; the others go up by one.
    if (IsOf(row, shipType, team) && int(skill->skill_level) < row->max_level)
      room.Send(SM_SKILL_UPDATE_LEVEL, {.skill_stdid = skill->skill_std_id, .skill_level = ++skill->skill_level});
  }
}

namespace standin::skills {
// All that ships' crews can learn; their master forms come by themselves.
static void Show(Room& room) {
  constexpr int kMasterForms = 100'000;
  constexpr std::uint32_t kOld = 17;   // the first ones aren't taught any more, and clients skip them
  auto& shown = room.Kept(SM_SKILL_LIST_SHOW).skill_stdid;
  if (!shown.empty()) return;   // the scenario says which
  for (std::uint32_t id = 1; id <= kOld; ++id) shown.push_back(id);
  for (const auto [id, row] : GetMetaDataMap<StdSkill>())
    if (row->level_up_expend > 0 && id < kMasterForms) shown.push_back(std::uint32_t(id));
}
const Events kSchool{{FirstLogin, Show}};

const Answers kSkills{{CM_SKILL_LEVELUP, RaiseLevel},
                      {CM_SKILL_RANKUP, RaiseRank},
                      {CM_SKILL_BUY, Buy},
                      {CM_SKILL_CHANGE_SKILLTEAM, ChooseTeam}};
}
