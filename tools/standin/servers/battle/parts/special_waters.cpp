// Reeds, in which torpedoes end, and waters that give a skill to whoever can hear them: he chooses one of three.
#include "battle/skills/skill_types.h"
#include "data/tables/queries.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "messages/WARSHIP.h"
#include "tables/StdSkill.h"
#include "tools/standin/servers/battle/parts/skills.h"
using namespace PROTO_ARENA_LOGIC;
using namespace PROTO_ARENA_SKILL;

namespace standin {
// Lays round waters on the map once and tells captains of them one by one. From then on they work
// in two ways. At each step, judged torpedoes whose computed place lies in a water that gives
// nothing are removed. A ship that asks near a giving water gets an offer of up to three skills,
// kept in her visit, and her choice counts only if it is in that offer. Messages name a water by
// its position in the list, so the list must keep its order once captains know it.
constexpr float kWaterReach = 35;    // units
constexpr double kGivesAgain = 30;   // seconds, to the same ship
// Water i is unit 9300 + i, so 9302 is the third one; Offer subtracts this number again to find
// it.
constexpr std::uint32_t kFirstWater = 9300;

namespace {
class SpecialWaters : public Part {
 public:
  using Part::Part;
  void TellState(const SeaCaptain& captain) override;
  void Step(float) override;
  void Offer(Ship& ship, SeaSkill& skill, const TCM_SKILL_RAND_REQUEST_INFO& ask);
  void Choose(Ship& ship, SeaSkill& skill, const TCM_SKILL_RAND_SELECT& ask);

 private:
  struct Area {
    Circle place;
    bool gives = false;   // else torpedoes end there
  };
  struct Visit {
    double until = 0;   // nothing more is offered
    // What Choose will accept; emptied by a choice, so that one offer gives one skill.
    List<std::uint32_t> offered;
  };
  void Lay();
  List<Area> mAreas;
  bool mAreLaid = false;
  std::map<std::uint32_t, Visit> mVisits;   // by ship
};
const SkillRows kSpecialWaters{{ST_SelectOneFromMultipleSkill, OnPress()}};
const SkillWords kWaterWords{{CM_SKILL_RAND_REQUEST_INFO, &SpecialWaters::Offer},
                             {CM_SKILL_RAND_SELECT, &SpecialWaters::Choose}};
}

// Elsewhere than in battles of all against all only for those who can use them.
void SpecialWaters::Lay() {
  // Set even if no water comes of it, so that later calls don't look again. Whoever gets the skill
  // after this brings no waters.
  mAreLaid = true;
  const bool isRoyale = mBattle.wishes.mode == WARSHIP::emBattleType_DiamondBattle;
  bool hasGuests = isRoyale;
  mBattle.The<Skills>().ForEach(ST_SelectOneFromMultipleSkill, [&](Ship&, SeaSkill&) { hasGuests = true; });
  // x and z are fractions of the map's size: on one 1000 units wide, -0.45 asks for x = -450.
  // NearestFree then settles where the water really lies.
  const auto add = [&](float x, float z, bool gives) {
    mAreas.push_back(
        {{mSea.waters.NearestFree(glm::vec2(x, z) * mSea.waters.Size(), kWaterReach), kWaterReach}, gives});
  };
  if (hasGuests) {
    add(-0.45f, 0, true);
    add(0.45f, 0, true);
  }
  // With these, such a battle has three waters that give and three that end torpedoes; elsewhere
  // there are two that give, or none.
  if (isRoyale) {
    add(0, 0.5f, true);
    add(-0.3f, -0.45f, false);
    add(0.3f, 0.4f, false);
    add(0.1f, -0.1f, false);
  }
}
void SpecialWaters::TellState(const SeaCaptain& captain) {
  constexpr std::uint32_t kKelp = 1, kGifts = 12;   // StdBattleCircleEffects
  if (!mAreLaid) Lay();
  for (std::size_t i = 0; i < mAreas.size(); ++i) {
    const Area& area = mAreas[i];
    // The range goes out in hundredths of a unit, 35 becoming 3500, while the position stays in
    // units.
    mBattle.TellOne(captain, SM_INIT_GRASS,
                    {.unitindex = kFirstWater + std::uint32_t(i),
                     .range = area.place.radius * 100,
                     .position_x = area.place.centre.x,
                     .position_z = area.place.centre.y,
                     .type = area.gives ? kGifts : kKelp,
                     .skillparam = area.gives,
                     .use_type = !area.gives});
  }
}

// Captains' clients end their own.
void SpecialWaters::Step(float) {
  // The place is worked out from the shot, not stored: at speed 10, a torpedo fired 4 seconds ago
  // is 40 units along its straight way.
  const auto ends = [&](const Shell& shell) {
    // The tiny offset keeps normalize from dividing by zero when aim and start are the same point.
    const glm::vec2 way = glm::normalize(shell.aim - shell.from + glm::vec2(0, 1e-3f)),
                    place = shell.from + way * (shell.speed * float(mSea.now - shell.fired));
    return std::ranges::any_of(mAreas, [&](const Area& area) { return !area.gives && area.place.Holds(place); });
  };
  if (!mAreas.empty())
    std::erase_if(mSea.shells, [&](const auto& shell) {
      // The cheap tests come first, so that the place is worked out for judged torpedoes alone.
      return shell.second.isJudged && shell.second.kind == kTorpedo && ends(shell.second);
    });
}

void SpecialWaters::Offer(Ship& ship, SeaSkill& skill, const TCM_SKILL_RAND_REQUEST_INFO& ask) {
  constexpr int kFound = ESkillSource_Festival;
  constexpr float kLate = 10;   // units that she may have sailed since
  // The number is unsigned: an index below 9300 wraps round to a huge one, and the single size
  // test below refuses it too.
  const std::size_t number = ask.bag_index - kFirstWater;
  Visit& visit = mVisits[ship.index];
  if (number >= mAreas.size() || !mAreas[number].gives || mSea.now < visit.until) return;
  const Circle& place = mAreas[number].place;
  // She is accepted up to 45 units from the centre, 35 + 10.
  if (!Circle{place.centre, place.radius + kLate}.Holds(ship.place)) return;
  // Replaces the whole visit: an older offer that she left unanswered is dropped, and the pause
  // runs from this offer, not from the choice. It holds for all waters alike, not just this one.
  visit = {.until = mSea.now + kGivesAgain};
  for (const auto& gift : RowsWhere(&StdSkill::Skill_Source, kFound)) visit.offered.push_back(std::uint32_t(gift->id));
  // Shuffling before the cut gives three at random without drawing one twice. If the table has
  // only two such rows, both are offered.
  std::shuffle(visit.offered.begin(), visit.offered.end(), mSea.random);
  visit.offered.resize(std::min<std::size_t>(visit.offered.size(), 3));
  Tell(SM_SKILL_RAND_REQUEST_INFO, {.time = Now(),
                                    .skill_stdid = skill.id,
                                    .unitindex = ship.index,
                                    .skill_ids = visit.offered,
                                    .bag_index = ask.bag_index});
}
// Ids outside her last offer are ignored, and so is a second answer. The offer has no time limit
// of its own: it stands until she chooses or a new one replaces it.
void SpecialWaters::Choose(Ship& ship, SeaSkill&, const TCM_SKILL_RAND_SELECT& ask) {
  Visit& visit = mVisits[ship.index];
  if (!visit.offered.Contains(ask.select_id)) return;
  visit.offered.clear();
  mBattle.The<Skills>().Add(ship, {.id = ask.select_id, .left = 1});
}
}
