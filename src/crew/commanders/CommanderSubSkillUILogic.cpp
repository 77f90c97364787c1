// Describes skills.
#include "crew/commanders/CommanderSubSkillUILogic.h"

#include "data/global/crew/commander_skills.h"
#include "data/global/ships/ASkillProperty.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_MEMBER.h"
#include "tables/StdSkill.h"

// Shows a commander's positive skill and his other skills. Set keeps the commander and his id,
// chooses between his present state and his best one in the popup, and then fills both parts. The
// order counts, since the positive part reads the popup's value. A later choice in the popup
// refills the positive part alone.
const TemplateOf<CommanderSubSkillUILogic> kTemplate{"Commonder/CommanderSubSkillFrame"};

constexpr int kBestStage = 10, kBestLevel = 100;

void CommanderSubSkillUILogic::LoadResource() {
  if (IsInitUI()) return;
  Screen::LoadResource();
  mChooseSkill->items = {Localise("ID_CommanderEquip_25"), Localise("ID_CommanderEquip_26")};
  mChooseSkill->SetQuietly(mChooseSkill->items[0]);
}

void CommanderSubSkillUILogic::Set(const Ref<PROTO_MEMBER::TMemberProp>& member, int stdId) {
  // The choice in the popup outlasts a reload of the same commander. ResetStatus puts the id back
  // to 0, so that the next Set with another id starts afresh.
  const bool isSame = stdId == mPropStdId && bool(member) == bool(mMember);
  mMember = member;
  mPropStdId = stdId;
  // At stage 10 and level 100 both choices would give the same numbers, so the label takes the
  // popup's place.
  const bool isBest = member && int(member->level) == kBestLevel && int(member->stage) == kBestStage;
  mMax.SetActive(isBest || !member);
  mChooseSkill.SetActive(member && !isBest);
  if (!isSame) mChooseSkill->SetQuietly(mChooseSkill->items[member ? 0 : 1]);
  RefleshPositiveSkill();
  RefleshNegtiveSkill();
}

void CommanderSubSkillUILogic::RefleshPositiveSkill() {
  const bool isBest = mChooseSkill->Value() == mChooseSkill->items[1];
  const int stage = isBest ? kBestStage : mMember ? int(mMember->stage) : 0;
  const int level = isBest ? kBestLevel : mMember ? int(mMember->level) : 1;
  const auto skill = CommanderHelper::GetCommanderPoitiveSkill(std::uint32_t(mPropStdId), stage, level);
  const auto row = skill ? GetMetaData<StdSkill>(skill->mSkillId) : Row<StdSkill>();
  mSkillName->text = row ? ToText(row->name) : "";
  mDesc->text = row ? ASkill::GetSkillDesc(row->id, level, stage, 0) : "";
}
void CommanderSubSkillUILogic::RefleshNegtiveSkill() {
  // The popup has no say here: these skills follow his present stage and level, or 1 and 1 when he
  // isn't engaged.
  const int stage = mMember ? int(mMember->stage) : 1, level = mMember ? int(mMember->level) : 1;
  const auto skills = CommanderHelper::GetOtherSkills(std::uint32_t(mPropStdId), stage, level);
  mSkills.Fill(skills.size(), [&](CommanderSkillCell& cell, int i) { cell.ReloadData(skills[i], stage, level); });
}
