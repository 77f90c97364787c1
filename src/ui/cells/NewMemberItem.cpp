// Looks up what a card shows of somebody.
#include "ui/cells/NewMemberItem.h"

#include "core/device/path_manager.h"
#include "core/doors/tips.h"
#include "core/lookups/crew_names.h"
#include "core/lookups/items.h"
#include "core/lookups/ship_grades.h"
#include "core/lookups/ship_names.h"
#include "data/tables/meta_data.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_MEMBER.h"
#include "tables/StdMember.h"
#include "tables/StdMemberProp.h"
#include "ui/framework/touch.h"
using PROTO_MEMBER::TMemberProp;

// Fills a card from a crew member's data, and answers a press on it with a tip. MyReloadDatas
// keeps the data in mMember, finds the StdMemberProp row by std_id, and sets every picture and
// text from both. A positive expmember in that row switches the card to its experience look.
// OnPress works from the mMember of the last load, so a press tells about whoever was loaded last.
void NewMemberItem::ReloadDatas(const Ref<TMemberProp>& info) { MyReloadDatas(info, false); }

void NewMemberItem::MyReloadDatas(const Ref<TMemberProp>& info, bool showsName) {
  mMember = info;
  // A null member gives an empty row just as an unknown id does, so one test of the row below
  // covers both, and past it info can be used freely.
  const auto row = info ? GetMetaData<StdMemberProp>(int(info->std_id)) : Row<StdMemberProp>();
  mIsExperience = row && row->expmember > 0;
  mMemberInfoPanel.SetActive(bool(row));
  mExpSprite.SetActive(mIsExperience);
  mExpLabel.SetActive(mIsExperience);
  mStarSprite.SetActive(!mIsExperience);
  // Each load clears the highlight and the red point, so a caller has to set them after loading,
  // not before.
  SetHighLight(false);
  SetNews(false, false);
  if (!row) return;
  const int type = int(info->member_type), ship = int(info->ship_type), stage = int(info->stage);
  const auto looks = GetMetaData<StdMember>(row->membericonid);
  mIconTexture->path = looks ? PathManager::GetIconHeadPath(looks->icon) : "";
  mStarSprite->spriteName = GameUtil::StarsName(row->memberstar);
  mTypeSprite->spriteName = GameUtil::GetMemberTypeSprite(type, ship);
  mTypeSprite.SetActive(!mIsExperience);
  mQualitySprite.SetActive(!mIsExperience);
  // The post's name is written only if the caller did not ask for the person's own and the card is
  // not an experience one.
  mTypeName->text = showsName || mIsExperience ? ToText(row->member_name) : GameUtil::GetMemberTypeName(type, ship);
  mLevelValue->text = Format("{0}{1}", Localise("ID_Level"), info->level);
  mQualitySprite->spriteName = GameUtil::GetWeaponRankSprite(stage, 1);
  // An experience card takes its background from the stars alone: with memberstar 3 it asks for
  // quality 4. Others combine stage, stars and pormote_rank.
  mBGQualitySprite->spriteName =
      mIsExperience ? GameUtil::GetExpMemberQuality(row->memberstar + 1)
                    : PlayerShipHelper::SetShipAndWeaponStage(stage, row->memberstar, int(info->pormote_rank));
  mExpLabel.Set(&Label::text, Localise("Id_ExpMemberDesc"));
}

void NewMemberItem::RegisterOnPress() { AddPressCallback(mRoot, {this, &NewMemberItem::OnPress}); }
void NewMemberItem::OnPress(SceneObject& pressed, bool isPressed) {
  // The same callback comes for press and release; the release takes the tip away before any
  // lookup.
  if (!isPressed) return HideTip();
  const auto row = mMember ? GetMetaData<StdMemberProp>(int(mMember->std_id)) : Row<StdMemberProp>();
  const auto looks = row ? GetMetaData<StdMember>(row->membericonid) : Row<StdMember>();
  if (!looks) return;
  TipData tip;
  tip.Tex = PathManager::GetIconHeadPath(looks->Smallicon);
  tip.Name = Format("[ffff00]{0}[-]", row->member_name);
  tip.Desc = ToText(row->describe);
  tip.Source = row->membersource;
  tip.Star = row->memberstar;
  tip.mType = Tip_Auto;
  tip.mSize = 120;
  ShowTip(tip, &pressed);
}
