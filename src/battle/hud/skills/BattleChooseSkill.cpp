// Shows offers and sends what was taken.
#include "battle/hud/skills/BattleChooseSkill.h"

#include <cmath>

#include "battle/control/controller_manager.h"
#include "battle/hud/skills/BattleSkillButton.h"
#include "battle/ships/PlayerShipController.h"
#include "battle/skills/SkillManager.h"
#include "core/device/path_manager.h"
#include "engine/scene/clock.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "net/codec/handlers.h"
#include "tables/StdSkill.h"
#include "tables/StdWarship.h"
using namespace PROTO_ARENA_SKILL;

void BattleChooseSkill::Show(SkillOffer offer) {
  mOffer = std::move(offer);
  Sort(mOffer.skills, std::less());
  SetRootActive(true);
  mReturnButton.SetActive(mOffer.kind == SkillOffer::OfStage || mOffer.kind == SkillOffer::OfRevival);
  mSkills.Fill(mOffer.skills.size(), [&](ChooseSkillSub& cell, int i) {
    if (mOffer.kind == SkillOffer::OfRevival) return ShowShip(cell, int(mOffer.skills[i]));
    const auto row = GetMetaData<StdSkill>(int(mOffer.skills[i]));
    if (row) cell.mIcon->path = "Skill/" + row->icon, cell.mName->text = row->name;
  });
  ShowClocks();
}

void BattleChooseSkill::ShowShip(ChooseSkillSub& cell, int unit) {
  const auto ship = Battle().GetShipController(unit);
  if (!ship) return;
  cell.mIcon->path = PathManager::GetShipIconPath(ship->ShipData()->id), cell.mName->text = ship->GetPlayerRoleName();
}

void BattleChooseSkill::ShowClocks() {   // of those that the ship has already
  const auto ship = PlayerShipController::GetMainPlayerController();
  for (int i = 0; ship && i < mSkills.Size(); ++i) {
    const auto skill =
        mOffer.kind == SkillOffer::OfStage ? ship->ASkillManager().GetSkillByID(int(mOffer.skills[i])) : nullptr;
    mSkills[i].mCD->fillAmount = skill ? 1 - skill->CD() : 0;
    mSkills[i].mCDTime->text = skill ? BattleSkillButton::CountdownText(skill->Numberator()) : "";
  }
}

void BattleChooseSkill::Update() {
  if (!IsVisible()) return;
  mOffer.seconds -= gClock.delta;
  if (mOffer.seconds <= 0) return Close();
  mTime->text = Format("{0}", int(std::ceil(mOffer.seconds)));
  ShowClocks();
}

void BattleChooseSkill::Choose(int index) {
  constexpr std::uint32_t kTaken = 3;   // type
  const std::uint32_t skill = mOffer.skills[index];
  const float now = float(gClock.seconds);
  switch (mOffer.kind) {
    case SkillOffer::OfSkill:
      Send(CM_SKILL_COLDDOWNGAMBLING,
           {.CltTime = now, .skill_stdid = mOffer.base, .type = kTaken, .skill_stdid_choose = skill});
      break;
    case SkillOffer::OfStage:
      Send(CM_SKILL_SELECT_ID, {.CltTime = now, .skill_stdid = mOffer.base, .select_id = skill});
      break;
    case SkillOffer::OfSummon:
      Send(CM_SKILL_SUMMON_SELECT, {.CltTime = now, .skill_stdid = mOffer.base, .select_id = skill});
      break;
    case SkillOffer::OfWaters:
      Send(CM_SKILL_RAND_SELECT,
           {.CltTime = now, .skill_stdid = mOffer.base, .select_id = skill, .bag_index = mOffer.bag});
      break;
    case SkillOffer::OfRevival:
      Send(CM_SKILL_REVIVE_SELECT, {.CltTime = now, .skill_stdid = mOffer.base, .target_index = skill});
  }
  Close();
}
