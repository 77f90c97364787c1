/*
 * Fills a captain with what he takes to sea. Global Aboard objects put their functions into one
 * shared list, and GoAboard runs them all on the same Boarding, so that they add to the same
 * captain. AboardByPart runs the counted ones on blank captains instead, one for each part, to
 * show what that part brings. The two functions registered here add the skills of the chosen team,
 * learnt or lent, and the skill that some ships have of their own.
 */
#include "tools/standin/servers/topics/matches/aboard.h"

#include "battle/skills/skill_types.h"
#include "core/lookups/match_modes.h"
#include "data/tables/commander_skills.h"
#include "messages/PROTO_MEMBER.h"
#include "messages/PROTO_SKILL.h"
#include "messages/PROTO_WARSHIP.h"
#include "tables/StdSkill.h"
#include "tables/StdWarship.h"
#include "tools/standin/servers/battle/parts/skill_sets.h"
#include "tools/standin/servers/topics/crew/crew.h"
#include "tools/standin/servers/topics/ships/equipment.h"

namespace standin {
struct Source {
  void (*add)(Boarding&);
  int part;
};
// A static inside a function exists as soon as the first Aboard object needs it, whichever file's
// globals come first.
static List<Source>& AllAboard() {
  static List<Source> sources;
  return sources;
}
Aboard::Aboard(void (*add)(Boarding&), int part) { AllAboard().push_back({add, part}); }

static bool HoldsNoPlace(const SeaSkill& skill) {   // on the bar, as long as it comes first
  return skill.Type() == ST_SelectOneFromMultipleSkill || skill.Type() == ST_CircleSkill;
}
void GoAboard(Room& room, int match, SeaCaptain& captain) {
  const auto ship = FindMetaData<StdWarship>(captain.ship);
  if (!ship) return;
  Boarding boarding{room, *ship, match, captain};
  // They run in the order in which they registered, which isn't fixed between files, so no
  // function may count on what another has added.
  for (const auto& [add, part] : AllAboard()) Guard("what a captain takes aboard", [&] { add(boarding); });
  // This has to wait until all have added theirs; it is stable, so the rest keep their order.
  std::ranges::stable_partition(captain.skills, HoldsNoPlace);
}
std::map<int, SeaCaptain> AboardByPart(Room& room, int ship) {
  std::map<int, SeaCaptain> parts;
  const auto row = FindMetaData<StdWarship>(ship);
  for (const auto& [add, part] : AllAboard()) {
    if (!row || !part) continue;
    // Functions with the same part share one captain, so what they add is counted together.
    SeaCaptain& captain = parts[part];
    captain.ship = ship;
    Boarding boarding{room, *row, emMatchMode_Normal, captain};
    Guard("what a captain takes aboard", [&] { add(boarding); });
  }
  return parts;
}

static bool CommandsBothTeams(const PROTO_MEMBER::TMemberProp& commander) {
  const auto art =
      CommanderHelper::GetCommanderPoitiveSkill(commander.std_id, int(commander.stage), int(commander.level));
  return art && ChangesSets({.id = std::uint32_t(art->mSkillId)});
}

// The message counts from 0 and the table from 1: index 1 is team 2. Without a choice it is team
// 1.
static int ChosenTeam(Room& room, int shipType) {   // StdSkill.skill_team
  for (const auto& choice : room.Kept(PROTO_SKILL::SM_SEL_SKILLTEAM_LIST).skill_teams)
    if (int(choice->warship_type) == shipType) return int(choice->skill_team_index) + 1;
  return 1;
}
// Of the team that he chose for this type of ship come what he has learnt, and those that everybody can do a little;
// and a few of the other team; but beginners have enough to do with what they know. A great teacher's captains master
// what they have learnt.
static void AddTeam(Boarding& boarding) {
  constexpr std::uint32_t kTeacher = 15;   // StdMemberProp
  constexpr std::size_t kFired = 5;        // at least, of both teams
  constexpr std::uint32_t kTries = 3;      // of what he hasn't learnt
  const auto commander = CommanderAboard(boarding);
  const bool bringsBoth = commander && CommandsBothTeams(*commander);
  const int team = ChosenTeam(boarding.room, boarding.ship.type);
  const auto isOfTeam = [=](const SeaSkill& skill) { return skill.Rules()->skill_team == team; };
  List<SeaSkill> skills = AllSkills(boarding.ship.id);
  std::ranges::stable_partition(skills, isOfTeam);
  // The chosen team comes first, so the cut falls on the other one: 4 and 3 become 4 and 1. With a
  // commander who brings both, all stay.
  if (!bringsBoth && skills.size() > kFired) skills.resize(kFired);
  if (boarding.captain.isBeginner) skills.clear();
  for (SeaSkill& lent : skills) lent.left = kTries;
  for (const auto& learnt : boarding.room.Kept(PROTO_SKILL::SM_SKILL_LIST).skills) {
    SeaSkill skill{.id = learnt->skill_std_id, .rank = learnt->skill_rank, .level = learnt->skill_level};
    const auto rules = skill.Rules();
    // isOfTeam reads through the rules, so the check for null must come before it.
    if (!rules || rules->apply_warshiptype != boarding.ship.type || (!isOfTeam(skill) && !bringsBoth)) continue;
    // Looked up by the plain id, before the teacher's version replaces it; the other way round,
    // the lent skill would stay beside the mastered one.
    const auto lent = std::ranges::find(skills, skill.id, &SeaSkill::id);
    if (commander && commander->std_id == kTeacher && rules->NewSkill) skill.id = std::uint32_t(rules->NewSkill);
    if (!skill.IsFired()) AddRune(skill, boarding);
    if (lent == skills.end())
      skills.push_back(WithUses(skill));
    else
      *lent = WithUses(skill);
  }
  std::ranges::copy(skills, std::back_inserter(boarding.captain.skills));
}
const Aboard kTeamAboard{AddTeam, PROTO_WARSHIP::EFIGHT_CAPACITY_Skill};

// Ships with a skill of their own: it grows with their rank
static void AddShipsOwn(Boarding& boarding) {
  static const std::map<int, std::uint32_t> kOwn{
      {11011, 70002}, {11012, 70053}, {11013, 70037}, {11014, 70034}, {11015, 70022}, {12011, 70021}, {12012, 70050},
      {12013, 70001}, {12014, 70038}, {12015, 70036}, {12016, 70010}, {13011, 62001}, {13013, 62002}, {13014, 62003},
      {14013, 70003}, {14014, 70011}, {15022, 70004}, {15023, 70052}, {15024, 70054}, {15025, 70040}, {16007, 70048}};
  const auto own = kOwn.find(boarding.ship.id);
  // Rank 0 counts as 1, so the lowest level is 2; rank 3 gives level 6.
  const auto rank = std::uint32_t(std::max(boarding.captain.rank, 1));
  if (own != kOwn.end()) boarding.captain.skills.push_back({.id = own->second, .rank = rank, .level = 2 * rank});
}
// No part is given, so AboardByPart leaves this one out.
const Aboard kShipsOwnAboard{AddShipsOwn};
}
