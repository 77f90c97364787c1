/*
 * Lets the player pick a sunken ship to be revived by a skill. The skill itself supplies the list
 * of sunken ships, and OnUpdate compares it with the copy on screen, redraws when they differ and
 * closes when nobody is left. A click on a card only stores the target; OnSelect sends it.
 */
#include "battle/hud/panels/BattleSelectReviveSkillUILogic.h"

#include "battle/control/controller_manager.h"
#include "battle/ships/ShipController.h"
#include "battle/skills/choice_skills.h"
#include "data/global/ships/AWarship.h"
#include "engine/scene/clock.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "messages/PROTO_WARSHIP.h"
#include "net/codec/handlers.h"

const TemplateOf<BattleSelectReviveSkillUILogic> kTemplate{"BattleSelectReviveSkill"};

void BattleSelectReviveSkillUILogic::OnOpen(const Any& skill) {
  if (const auto* one = skill.TryGet<Weak<SkillBase>>()) {
    // A skill of another kind gives null here, and OnUpdate then closes the screen.
    mSkill = dynamic_cast<SelectReviveSkill*>(one->Get());
    mTarget = std::nullopt;
  }
}

void BattleSelectReviveSkillUILogic::ReloadDatas() {
  mSunken = mSkill ? mSkill->Sunken() : List<std::uint32_t>();
  // A target who is no longer sunken is dropped, which also takes the select button away until
  // another is chosen.
  if (mTarget && !mSunken.Contains(*mTarget)) mTarget = std::nullopt;
  mSelectBtn.SetActive(mTarget.has_value());
  mShips.Fill(mSunken.size(), [&](SelectRevivePlayer& card, int i) {
    // While nothing is chosen mTarget is empty and equals no index, so no card is marked.
    if (const auto ship = Battle().GetShipController(int(mSunken[i]))) card.Show(*ship, mSunken[i] == mTarget);
  });
}
void BattleSelectReviveSkillUILogic::OnUpdate() {
  if (!mSkill || mSkill->Sunken().empty()) return Close();
  if (mSkill->Sunken() != mSunken) ReloadDatas();
}

void BattleSelectReviveSkillUILogic::SelectRevivePlayer::Show(const ShipController& ship, bool isChosen) {
  const NetPlayerInfo& player = *ship.Player().NetInfo;
  const PROTO_ARENA_LOGIC::TWarship& record = *player.Warship->Warship;
  mFace->Show(*New<AWarship>(
      PROTO_WARSHIP::TWarshipData{
          .StdWarshipID = record.StdWarShipID, .Rank = record.Rank, .Elitewarship = player.Role->Elite},
      false));
  mPlayer->text = ship.GetPlayerRoleName(false);
  mSelect.SetActive(isChosen);
}
void BattleSelectReviveSkillUILogic::SelectPlayer(int index) {
  // The cards were filled in the order of mSunken, so the card's index is also the place in that
  // list.
  mTarget = mSunken[index];
  ReloadDatas();
}
void BattleSelectReviveSkillUILogic::OnSelect() {
  // Closes in any case, but sends only if the skill still exists and a target is chosen.
  if (mSkill && mTarget)
    Send(PROTO_ARENA_SKILL::CM_SKILL_REVIVE_SELECT,
         {.CltTime = float(gClock.seconds), .skill_stdid = std::uint32_t(mSkill->Id()), .target_index = *mTarget});
  Close();
}
