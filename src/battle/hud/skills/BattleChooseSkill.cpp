// Shows offers and sends what was taken.
#include "battle/hud/skills/BattleChooseSkill.h"

#include "battle/hud/skills/BattleSkillButton.h"
#include "battle/ships/PlayerShipController.h"
#include "battle/skills/SkillManager.h"
#include "core/text/durations.h"
#include "engine/lang/rounding.h"
#include "engine/scene/clock.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "net/codec/handlers.h"
#include "tables/StdSkill.h"
using namespace PROTO_ARENA_SKILL;

// Carries one offer from opening to answer. Show takes the offer over and fills one cell for each
// skill, Update counts its seconds down and closes the panel at zero without sending, and Choose
// sends the skill taken and closes. A cell's index is also the index into mOffer.skills, so
// sorting has to come before the grid is filled.
void BattleChooseSkill::Show(SkillOffer offer) {
  mOffer = std::move(offer);
  Sort(mOffer.skills, std::less());
  SetRootActive(true);
  // Only this kind can be sent away by hand; the button just closes the panel and sends nothing.
  mReturnButton.SetActive(mOffer.kind == SkillOffer::OfStage);
  mSkills.Fill(mOffer.skills.size(), [&](ChooseSkillSub& cell, int i) {
    const auto row = GetMetaData<StdSkill>(int(mOffer.skills[i]));
    if (row) {
      cell.mIcon->path = "Skill/" + row->icon;
      cell.mName->text = row->name;
    }
  });
  ShowClocks();
}

void BattleChooseSkill::ShowClocks() {   // of those that the ship has already
  const auto ship = PlayerShipController::GetMainPlayerController();
  for (int i = 0; ship && i < mSkills.Size(); ++i) {
    const auto skill =
        mOffer.kind == SkillOffer::OfStage ? ship->ASkillManager().GetSkillByID(int(mOffer.skills[i])) : nullptr;
    // The sprite covers what is still to wait: a CD() of 0.25 fills three quarters. Skills that
    // the ship lacks get an empty clock.
    mSkills[i].mCD->fillAmount = skill ? 1 - skill->CD() : 0;
    mSkills[i].mCDTime->text = skill ? BattleSkillButton::CountdownText(skill->Numberator()) : "";
  }
}

void BattleChooseSkill::Update() {
  // A closed panel must stop here, or its old offer would go on counting.
  if (!IsVisible()) return;
  mOffer.seconds -= gClock.delta;
  if (mOffer.seconds <= 0) return Close();
  mTime->text = GameUtil::FormatTimerString(WholePart(mOffer.seconds));
  ShowClocks();
}

void BattleChooseSkill::Choose(int index) {
  constexpr std::uint32_t kTaken = 3;   // type
  const std::uint32_t skill = mOffer.skills[index];
  const float now = float(gClock.seconds);
  // Each kind of offer has its own message, but all of them name the offering skill in
  // skill_stdid.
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
  }
  Close();
}
