/*
 * Lays crates over the sea when a diamond battle begins and trades them for skills. Begin picks
 * the places, and Lay enters each crate in mCrates under a fresh unit number and announces it.
 * TellState repeats those still unopened to one captain. Opening a crate takes it out of mCrates
 * first and then settles the skill with Skills, so each crate pays once.
 */
#include "tools/standin/servers/battle/parts/crates.h"

#include "data/tables/queries.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/WARSHIP.h"
#include "tables/StdDiamondBattleSkill.h"
#include "tools/standin/servers/battle/parts/skills.h"
#include "tools/standin/servers/world/chance.h"
using namespace PROTO_ARENA_LOGIC;

namespace standin {
constexpr float kReach = 30;   // units
constexpr std::uint32_t kFirstCrate = 1000;

const Words kCrates{{CM_GET_SKILL_PUBG, &Crates::OnOpened}, {CM_REMOVE_SKILL_PUBG, &Crates::OnThrownAway}};

// Some on each captain's way, others on a grid over the whole sea.
void Crates::Begin() {
  if (mBattle.wishes.mode != WARSHIP::emBattleType_DiamondBattle) return;
  constexpr float kFirst = 60, kGap = 45;
  constexpr int kAside = 4;   // crates along each side of the grid
  // Four crates lie on the bow line of each captain's ship, 60, 105, 150 and 195 units ahead of
  // her.
  for (const SeaCaptain& captain : mBattle.Captains())
    for (int i = 0; i < 4; ++i)
      if (const Ship* ship = mSea.Find(captain.index))   // else he looks on
        Lay(ship->place + (kFirst + kGap * float(i)) * Ahead2(ship->heading));
  // Columns and rows 0 to 3 become -1.5 to 1.5 around the centre, so crates lie at 0.2 and 0.6 of
  // Size() to either side.
  for (int i = 0; i < kAside * kAside; ++i)
    Lay(mSea.waters.Size() * 0.4f * (glm::vec2(i % kAside, i / kAside) - (kAside - 1) / 2.f));
}

TSM_INIT_SKILLBAG Crates::MessageOf(std::uint32_t unit, const Crate& crate) {
  return {.unitindex = unit,
          .type = 1,
          .id = crate.kind,
          .range = kReach * 100,
          .position_x = crate.place.x,
          .position_z = crate.place.y,
          .skill_id = {crate.skill}};
}
void Crates::Lay(glm::vec2 wanted, int level) {
  constexpr std::uint32_t kSeenNearby = 2, kSeenFromAfar = 3;   // kinds: two of the first, one of the other
  const auto skills = RowsWhere<StdDiamondBattleSkill>([=](const auto& row) { return row.Level == level; });
  const std::uint32_t unit = kFirstCrate + mLaid;
  // Kinds alternate while mLaid / 2 moves on only every second crate: numbers 0 and 1 share a
  // skill, 2 and 3 the next. So pairs exist that can be composed.
  mCrates[unit] = {.kind = level > 1 ? kSeenFromAfar : 1 + mLaid % kSeenNearby,
                   .place = mSea.waters.NearestFree(wanted, 5),
                   .skill = std::uint32_t(InTurn(skills, mLaid / 2)->Id)};
  ++mLaid;
  Tell(SM_INIT_SKILLBAG, MessageOf(unit, mCrates[unit]));
}
void Crates::TellState(const SeaCaptain& captain) {
  for (const auto& [unit, crate] : mCrates) mBattle.TellOne(captain, SM_INIT_SKILLBAG, MessageOf(unit, crate));
}

void Crates::OnOpened(Ship& ship, const TCM_GET_SKILL_PUBG& ask) {
  const auto crate = mCrates.find(ask.Index);
  if (crate == mCrates.end() || crate->second.skill != ask.skillid) return;   // another one was faster
  mCrates.erase(crate);
  Tell(SM_SKILLBAG_UPDATE, {.unitindex = ask.Index});
  Skills& skills = mBattle.The<Skills>();
  std::uint32_t skill = ask.skillid;
  // Composing can run on: a skill already aboard is removed and its ComposeSkillId tried in its
  // place, until one comes up that she lacks. If the skill aboard cannot be composed, she keeps it
  // and the crate is spent.
  while (skills.Find(ship, skill)) {
    const auto rule = FindMetaData<StdDiamondBattleSkill>(int(skill));
    if (!rule || !rule->IfCompose) return;
    skills.Remove(ship, skill);
    skill = std::uint32_t(rule->ComposeSkillId);
  }
  skills.Add(ship, {.id = skill});
}
void Crates::OnThrownAway(Ship& ship, const TCM_REMOVE_SKILL_PUBG& ask) {
  if (FindMetaData<StdDiamondBattleSkill>(int(ask.skillid))) mBattle.The<Skills>().Remove(ship, ask.skillid);
}
}
