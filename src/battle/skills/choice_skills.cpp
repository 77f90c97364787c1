// When there is something to choose, and how the choice is opened.
#include "battle/skills/choice_skills.h"

#include "battle/control/controller_manager.h"
#include "battle/hud/panels/BattleSelectReviveSkillUILogic.h"
#include "battle/ships/ShipController.h"
#include "battle/skills/SkillManager.h"
#include "battle/surroundings/GrassAreas.h"
#include "data/global/matches/arena.h"
#include "engine/scene/clock.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "net/codec/handlers.h"
#include "tables/StdSkill.h"
using namespace PROTO_ARENA_SKILL;

// Layers

void StageSelectOneFromMultipleSkill::StageSelectSkillInfo(const TSM_SKILL_SELECT_INFO& info) {
  // Must come first: RecoverProgress reads the layers and times that the next lines overwrite.
  mLastProgress = RecoverProgress();
  SkillLayer = info.skill_layer;
  SkillLayerMax = info.skill_layer_max;
  mTimes = info.recover_layer_times;
  mPassed = float(info.recover_last_time / 1000);
  mNews = gClock.seconds;
}
float StageSelectOneFromMultipleSkill::RecoverProgress() const {   // time counts from the first layer on
  if (SkillLayerMax == 0) return 0;
  if (SkillLayer >= SkillLayerMax) return 1;
  // Without a time for each layer nothing can be worked out, so the last progress stays, or 0 if
  // the list doesn't even reach the current layer. Past this line mTimes[SkillLayer] is in range.
  if (mTimes.size() != SkillLayerMax) return SkillLayer < mTimes.size() ? mLastProgress : 0;
  float before = 0;
  for (std::uint32_t i = 0; i < SkillLayer; ++i) before += float(mTimes[i] / 1000);
  // Say the layers take 10, 20 and 30 seconds, one is full, and 20 seconds have passed in all.
  // Less the first 10 that leaves 10 of 20, so part is 0.5 and the result (1 + 0.5) / 3 = 0.5.
  const float seconds = float(mTimes[SkillLayer] / 1000), passed = mPassed + float(gClock.seconds - mNews) - before;
  const float part = seconds > 0 ? std::clamp(passed / seconds, 0.f, 1.f) : 0;
  return (float(SkillLayer) + part) / float(SkillLayerMax);
}

// Summoning

void SelectSummonSkill::SetSummonSkillInfo(const TSM_SKILL_SUMMON_INFO& info) {
  // Until the first report Allowed refuses. After that only a status of 1 closes the skill.
  mIsKnown = true;
  mHasChosen = info.status == 1;
}
void SelectSummonSkill::Fire() {
  ApplyServerSkillEffect();
  Send(CM_SKILL_SUMMON_LIST, {float(gClock.seconds), std::uint32_t(Id())});
}

// Saving

void SelectReviveSkill::Init(Row<StdSkill> info, ActorController& owner, int count) {
  CycleSkill::Init(info, owner, count);
  // The table holds hundredths of a unit, so 5000 means 50. SetSelectReviveSkill can replace this
  // range later.
  mRange = info->propid4_par1 / 100;
}
bool SelectReviveSkill::InMyArea(const ShipController& ship) const {
  // A ship exactly at the range is out, and a range of 0 reaches nobody.
  return glm::distance(Owner()->GetPosition(), ship.GetDectectionPostion()) < mRange;
}
void SelectReviveSkill::UpdateSkill() {
  CycleSkill::UpdateSkill();
  // Built anew at each update, so friends who have been raised or are out of reach drop off.
  // Whoever holds the reference from Sunken sees it change.
  mSunken.clear();
  for (auto& ship : Battle().GetAllShips())
    if (ship->IsTeam() && ship->IsDie() && InMyArea(*ship)) mSunken.push_back(std::uint32_t(ship->RemoteIndex));
}
bool SelectReviveSkill::Allowed() const { return !mSunken.empty() && OwnerShip()->InBatteryRange(); }
bool SelectReviveSkill::OnTriggerSkill(bool) {   // the server starts its clock when somebody has been chosen
  if (!IsAngerFull()) return false;
  if (CanEvoSkill && OpenSkillEvo) {
    OnFireEvolutionSkill();
    return false;
  }
  if (IsRemote() || !CanTrigger()) return false;
  // Only the panel opens here and nothing is sent. It gets a weak handle, which doesn't keep the
  // skill alive.
  Open<BattleSelectReviveSkillUILogic>(Weak<SkillBase>(this));
  return true;
}

namespace {
// Some waters offer skills: the server is told when she enters or leaves them.
class SelectOneFromMultipleSkill : public SkillBase {
 public:
  void UpdateSkill() override {
    constexpr int kAtStart = 18;   // Skill_Source: offered when the fight begins
    UpdateClocks();
    // Returns before mZone is touched, so a zone that she enters before she is ready is still
    // reported at the first update after.
    if (!Owner()->IsMainActor() || !Owner()->IsReady() || Datas<Arena>().GameWatch || Skill_Source() == kAtStart)
      return;
    const GrassAreas::Zone zone = GrassAreas::Here().ZoneAt(Owner()->GetPosition());
    // Stores the new zone and compares it with the old one in one step, so each change sends one
    // message. Going straight from zone 3 into zone 5 sends a single message, about 5.
    if (std::exchange(mZone, zone.unit) != zone.unit)
      Send(CM_SKILL_RAND_REQUEST_INFO, {.CltTime = float(gClock.seconds),
                                        .skill_stdid = std::uint32_t(Id()),
                                        .skill_param = zone.skill,
                                        .bag_index = zone.unit});
  }

 private:
  std::uint32_t mZone = 0;   // that the server knows of
};
}   // namespace

// The class for waters is local to these lines, so the rest of the game gets it through this entry
// and knows it as a SkillBase.
const SkillKind kWaters{ST_SelectOneFromMultipleSkill, &NewSkill<SelectOneFromMultipleSkill>},
    kStages{ST_StageSelectOneFromMultipleSkill, &NewSkill<StageSelectOneFromMultipleSkill>},
    kSummons{ST_SelectSummonSkill, &NewSkill<SelectSummonSkill>},
    kRevival{ST_SelectReviveSkill, &NewSkill<SelectReviveSkill>};
