// Fills a person's sheet.
#include "ui/cells/NewMemberRectangleItem.h"

#include "core/device/path_manager.h"
#include "core/lookups/crew_names.h"
#include "core/lookups/ship_grades.h"
#include "core/lookups/ship_names.h"
#include "data/gains/member_properties.h"
#include "data/global/crew/members.h"
#include "data/tables/meta_data.h"
#include "engine/lang/localise.h"
#include "engine/widgets/tween.h"
#include "messages/PROTO_MEMBER.h"
#include "tables/StdMember.h"
#include "tables/StdMemberProp.h"
#include "ui/framework/objects.h"

// Shows one crew member in full: looks, service status, stage, properties and buffs. ReloadDatas
// keeps the member in mMember and then runs the three Refresh methods, which read it from there.
// RefreshProperty and RefreshBuff can also be called alone with another level or rank, but they
// dereference mMember, so a member must have been loaded first.
void NewMemberRectangleItem::ReloadDatas(const Ref<PROTO_MEMBER::TMemberProp>& info) {
  // Compared before mMember is overwritten. Reloading the same obj_id lets a running stage effect
  // go on; another person, or nobody, ends it.
  if (!info || !mMember || info->obj_id != mMember->obj_id) StopUpStageAnimation();
  mMember = info;
  const auto row = info ? GetMetaData<StdMemberProp>(int(info->std_id)) : Row<StdMemberProp>();
  SetRootActive(bool(row));
  if (!row) return;
  const auto looks = GetMetaData<StdMember>(row->membericonid);
  mIconTexture->path = looks ? PathManager::GetIconHeadPath(looks->icon) : "";
  mStarSprite->spriteName = GameUtil::StarsName(row->memberstar);
  mTypeSprite->spriteName = GameUtil::GetMemberTypeSprite(int(info->member_type), int(info->ship_type));
  mNameLabel->text = ToText(row->member_name);
  const bool serves = Datas<Members>().GetMemberIsServiceing(info->obj_id);
  mStatusLabel->text = serves ? Localise("ID_Member_Serviceing") : "";
  RefreshStageUI();
  RefreshProperty(0);
  RefreshBuff(0);
}

void NewMemberRectangleItem::RefreshStageUI() {
  const auto row = GetMetaData<StdMemberProp>(int(mMember->std_id));
  const int stage = int(mMember->stage);
  // Without a row the background is chosen as for one star.
  mBGQualitySprite->spriteName =
      PlayerShipHelper::SetShipAndWeaponStage(stage, row ? row->memberstar : 1, int(mMember->pormote_rank));
  mQualitySprite->spriteName = GameUtil::GetWeaponRankSprite(stage, 1);
}
void NewMemberRectangleItem::RefreshProperty(std::uint32_t level) {
  // A level passed in changes this label only; the property texts below are still made from
  // mMember.
  mLevelValue->text = Format("{0}{1}", Localise("ID_Level"), level ? level : mMember->level);
  MemberPropertyManager::GetPropertyText(*mMember, mPropertyItems, MemberPropertyItem::Style2);
}
void NewMemberRectangleItem::RefreshBuff(std::uint32_t breakThrogh) {
  // With pormote_rank 2, passing 0 shows the highest level and buffs of rank 2, and passing 3
  // shows those of rank 3 while mMember stays as it is.
  const std::uint32_t rank = breakThrogh ? breakThrogh : mMember->pormote_rank;
  mMaxLevel.Set(&Label::text, Localise("ID_MemberMaxLevel", MemberHelp::GetMemberMaxlevel(*mMember, rank)));
  MemberPropertyManager::GetBuffText(*mMember, mBuffItems, MemberPropertyItem::Style2, rank);
}

void NewMemberRectangleItem::PlayAnimation() {
  // The sheet starts a quarter turn about the x axis, edge on, and lies flat after 0.3 seconds.
  TweenRotation::Begin(*GetGameObject(), 0.3f, {0, 0, 0}).from = {90, 0, 0};
}
// Load the person first: a later ReloadDatas with somebody else would hide the effect again.
void NewMemberRectangleItem::PlayUpStageAnimation() { Replay(mStageEffect); }
