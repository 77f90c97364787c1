// Describes a recruit.
#include "crew/recruiting/MemberRecruitTipsUILogic.h"

#include "core/lookups/crew_names.h"
#include "core/lookups/ship_grades.h"
#include "core/lookups/ship_names.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_MEMBER.h"
#include "tables/StdMemberProp.h"

const TemplateOf<MemberRecruitTipsUILogic> kTemplate{"MemberRecruit/MemberRecruitTipsFrame"};

void MemberRecruitTipsUILogic::Show(int member, Weak<SceneObject> owner) {
  mMember = member;
  ShowAfter(0.1f, owner, Tip_Auto);
}
void MemberRecruitTipsUILogic::ReloadDatas() {
  const auto row = FindMetaData<StdMemberProp>(mMember);
  if (!row) return;
  mName->text = Format("[D2B987]{0}[-]", row->member_name);
  mWork->text = GameUtil::GetMemberTypeName(row->membertype, row->ship_type);
  mStar->spriteName = GameUtil::StarsName(row->memberstar);
  mShipType->spriteName = PlayerShipHelper::GetNewShipType_D(row->ship_type);
  mWorkSprite->spriteName = GameUtil::GetMemberTypeSprite(row->membertype, row->ship_type);
  mBuffTitle->text = Localise("ID_Member_StageLabel") + ":";
  const PROTO_MEMBER::TMemberProp best{
      .std_id = std::uint32_t(mMember),
      .member_type = std::uint32_t(row->membertype),
      .ship_type = std::uint32_t(row->ship_type),
      .level = std::uint32_t(std::max({row->max_level, row->limit_maxlevel1, row->limit_maxlevel2})),
      .stage = std::uint32_t(row->max_stage)};
  MemberPropertyManager::GetPropertyText(best, mProperties, MemberPropertyItem::Style1);
  MemberPropertyManager::GetBuffText(best, mBuffs, MemberPropertyItem::Style1, 0);
}
