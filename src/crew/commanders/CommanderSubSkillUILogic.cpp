// Describes skills.
#include "crew/commanders/CommanderSubSkillUILogic.h"

#include "data/gains/member_properties.h"
#include "data/global/crew/commander_skills.h"
#include "data/global/ships/ASkillProperty.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_MEMBER.h"
#include "tables/StdMemberProp.h"
#include "tables/StdSkill.h"

const TemplateOf<CommanderSubSkillUILogic> kTemplate{"Commonder/CommanderSubSkillFrame"};

void CommanderSubSkillUILogic::LoadResource() {
  if (IsInitUI()) return;
  Screen::LoadResource();
  mChooseSkill->items = {Localise("ID_CommanderEquip_25"), Localise("ID_CommanderEquip_26")};
  mChooseSkill->Set(mChooseSkill->items[0], false);
}

// As good as his rules let him become, but for the skill of grand marshals: only they are shown it.
void CommanderSubSkillUILogic::FindBest() {
  constexpr int kBelowGrandMarshal = 10;
  const auto row = GetMetaData<StdMemberProp>(mPropStdId);
  mBestStage = row ? std::min(row->max_stage, kBelowGrandMarshal) : 0;
  mBestLevel = row ? row->max_level : 1;
  if (!mMember) return;
  mBestStage = std::max(mBestStage, int(mMember->stage));
  mBestLevel = std::max(MemberHelp::GetMemberMaxlevel(*mMember), int(mMember->level));
}
void CommanderSubSkillUILogic::Set(const Ref<PROTO_MEMBER::TMemberProp>& member, int stdId) {
  const bool isSame = stdId == mPropStdId && bool(member) == bool(mMember);
  mMember = member;
  mPropStdId = stdId;
  FindBest();
  const bool isBest = member && int(member->level) == mBestLevel && int(member->stage) == mBestStage;
  mMax.SetActive(isBest || !member);
  mChooseSkill.SetActive(member && !isBest);
  if (!isSame) mChooseSkill->Set(mChooseSkill->items[member ? 0 : 1], false);
  RefleshPositiveSkill();
  RefleshNegtiveSkill();
}

void CommanderSubSkillUILogic::RefleshPositiveSkill() {
  const bool isBest = mChooseSkill->Value() == mChooseSkill->items[1];
  const int stage = isBest ? mBestStage : mMember ? int(mMember->stage) : 0;
  const int level = isBest ? mBestLevel : mMember ? int(mMember->level) : 1;
  const auto skill = CommanderHelper::GetCommanderPoitiveSkill(std::uint32_t(mPropStdId), stage, level);
  const auto row = skill ? GetMetaData<StdSkill>(skill->mSkillId) : Row<StdSkill>();
  mSkillName->text = row ? ToText(row->name) : "";
  mDesc->text = row ? ASkill::GetSkillDesc(row->id, level, stage, 0) : "";
}
void CommanderSubSkillUILogic::RefleshNegtiveSkill() {
  const int stage = mMember ? int(mMember->stage) : 1, level = mMember ? int(mMember->level) : 1;
  const auto skills = CommanderHelper::GetOtherSkills(std::uint32_t(mPropStdId), stage, level);
  mSkills.Fill(skills.size(), [&](CommanderSkillCell& cell, int i) { cell.ReloadData(skills[i], stage, level); });
}
