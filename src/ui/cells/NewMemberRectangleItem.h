// Somebody of the crew with all that he gives to his ship. Fragment `CrewSheet`.
#pragma once
#include "engine/widgets/picture.h"
#include "ui/cells/MemberPropertyItem.h"

class NewMemberRectangleItem : public GUIGridCell {
 public:
  void ReloadDatas(const Ref<PROTO_MEMBER::TMemberProp>& info);
  void RefreshProperty(std::uint32_t level);     // 0: his own. Others change only the number
  void RefreshBuff(std::uint32_t breakThrogh);   // 0: as many as he has
  void PlayAnimation();                          // it turns over
  void PlayUpStageAnimation();
  void StopUpStageAnimation() { mStageEffect.SetActive(false); }
  const Ref<PROTO_MEMBER::TMemberProp>& Member() const { return mMember; }

 private:
  void RefreshStageUI();

  Ref<PROTO_MEMBER::TMemberProp> mMember;
  Child<Sprite> mStarSprite{this, "StarLVSprite"}, mTypeSprite{this, "TypeSprite"};
  Child<Sprite> mQualitySprite{this, "QualitySprite"}, mBGQualitySprite{this, "BGQualitySprite"};
  Child<Texture> mIconTexture{this, "IconTexture"};
  Child<Label> mNameLabel{this, "NameLabel"}, mLevelValue{this, "LevelValue"}, mMaxLevel{this, "MaxLevel?"};
  Child<Label> mStatusLabel{this, "StatusLabel"};
  Child<Label> mGroupeProperty{this, "PropertyLabel1", "ID_Commander_GroupeProperty"};
  GUIGrid<MemberPropertyItem> mPropertyItems{this, "PropertyGrid", "PropertyItem"};
  GUIGrid<MemberPropertyItem> mBuffItems{this, "BuffGrid", "BuffItem"};
  Node mStageEffect{this, "StageEffect?"};
};
