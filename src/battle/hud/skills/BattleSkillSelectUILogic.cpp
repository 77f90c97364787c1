/*
 * Shows one card for each skill id in the offer and sends back the one the player takes. OnOpen
 * keeps the offer and clears the mark, ReloadDatas fills the cards from it, a touch on a card only
 * moves the mark and refills them, and the card's own button sends the choice and closes the
 * screen.
 */
#include "battle/hud/skills/BattleSkillSelectUILogic.h"

#include "data/global/ships/ASkillProperty.h"
#include "engine/scene/clock.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "net/codec/handlers.h"
#include "tables/StdSkill.h"
using namespace PROTO_ARENA_SKILL;

const TemplateOf<BattleSkillSelectUILogic> kTemplate{"BattleSkillSelect"};

void BattleSkillSelectUILogic::OnOpen(const Any& offer) {
  if (const auto* one = offer.TryGet<Ref<TSM_SKILL_RAND_REQUEST_INFO>>()) mSkillInfo = *one;
  mMarked = -1;
}
void BattleSkillSelectUILogic::ReloadDatas() {
  const List<std::uint32_t> skills = mSkillInfo ? mSkillInfo->skill_ids : List<std::uint32_t>();
  mSkills.Fill(skills.size(), [&](BSkillSelectItem& card, int i) {
    card.Show(skills[std::size_t(i)]);
    card.mSkillSelect.SetActive(i == mMarked);
  });
}
// An id without a row in the table still gets a card, with the bare number as its description, but
// no button, so it can't be taken. Select won't mark it either.
void BattleSkillSelectUILogic::BSkillSelectItem::Show(std::uint32_t skill) {
  const auto row = FindMetaData<StdSkill>(int(skill));
  mSkillIcon->path = row ? "Skill/" + row->icon : "";
  mSkillName->text = row ? std::string(row->name) : Localise("ID_Data_Error");
  mSkillDes->text = row ? ASkill::GetSkillDesc(row->id, 1, 1, 0) : std::to_string(skill);
  mSelectBtn.SetActive(bool(row));
}

void BattleSkillSelectUILogic::Select(int index) {
  if (!FindMetaData<StdSkill>(int(mSkillInfo->skill_ids[std::size_t(index)]))) return;
  mMarked = index;
  ReloadDatas();
}
void BattleSkillSelectUILogic::OnSelectAndSend(int index) {
  Send(CM_SKILL_RAND_SELECT, {.CltTime = float(gClock.seconds),
                              .skill_stdid = mSkillInfo->skill_stdid,
                              .select_id = mSkillInfo->skill_ids[std::size_t(index)],
                              .bag_index = mSkillInfo->bag_index});
  Close();
}
