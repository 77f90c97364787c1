// Reads them from the ranks of the rules.
#include "data/global/ships/six_star_skills.h"

#include <ranges>

#include "data/global/ships/AWarship.h"
#include "data/global/ships/keepsake_growth.h"
#include "data/global/ships/keepsakes.h"
#include "data/tables/queries.h"
#include "messages/PROTO_KEEPSAKE.h"
#include "tables/Std6StarWarshipRank.h"
#include "tables/StdKeepsake.h"
#include "tables/StdKeepsakeStar.h"
#include "tables/StdSkill.h"

// Reads a ship's skills from the row of her rank and swaps the one that her active keepsake bans.
// SixStarSkillsAt gives the plain list for a rank; SixStarSkillsOf starts from it and builds a
// second list with the replacement in the same position.
List<Row<Std6StarWarshipRank>> GlobalDatas::SixStarRanksOf(int ship) {
  return SortedBy(&Std6StarWarshipRank::WarshipRank, RowsWhere(&Std6StarWarshipRank::WarshipStdId, ship));
}
// The first entry of a skill wins: a later one with the same id is dropped, even at another level.
// An id that the rules don't know is skipped.
static void Add(List<SixStarSkill>& skills, int id, int level) {
  const auto skill = FindMetaData<StdSkill>(id);
  if (skill && std::ranges::none_of(skills, [id](const SixStarSkill& one) { return one.skill->id == id; }))
    skills.push_back({skill, level});
}

List<SixStarSkill> GlobalDatas::SixStarSkillsAt(int ship, int rank) {
  List<SixStarSkill> skills;
  // A row's id is the ship's times 100 plus the rank: ship 1234 at rank 3 is 123403. Without such
  // a row the list is empty.
  if (const auto row = FindMetaData<Std6StarWarshipRank>(ship * 100 + rank)) {
    Add(skills, row->Skill1, row->Skill1lv);
    Add(skills, row->Skill2, row->Skill2lv);
    Add(skills, row->Skill3, row->Skill3lv);
    Add(skills, row->Skill4, row->Skill4lv);
  }
  return skills;
}

List<SixStarSkill> GlobalDatas::SixStarSkillsOf(const AWarship& ship) {
  const auto own = Datas<Keepsakes>().GetKeepsakeByShipID(ship.StdWarshipID());
  // A keepsake is set only when `own` exists and is active, and the lookup of own->Star below
  // relies on that.
  const auto keepsake = own && own->IsActive ? KeepsakeOfShip(ship.StdWarshipID()) : Row<StdKeepsake>();
  List<SixStarSkill> skills;
  // Rank 0 is read as rank 1, so a ship without a rank still shows the skills of the first row.
  for (const SixStarSkill& one : SixStarSkillsAt(int(ship.StdWarshipID()), int(std::max(1u, ship.Rank())))) {
    if (!keepsake || one.skill->id != keepsake->BanSkillID) {
      Add(skills, one.skill->id, one.level);
      continue;
    }
    // The replacement inherits the level of the banned skill. If there is no step for that star,
    // the banned skill is still left out and nothing takes its place.
    if (const auto star = StepToStar(keepsake->ID, int(own->Star))) Add(skills, star->SkillID, one.level);
  }
  return skills;
}
