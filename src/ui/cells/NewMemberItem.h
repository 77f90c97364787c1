// Somebody of the crew on a card: face, post, stars, stage and level. Fragment `CrewCard`. Derive from it, and declare
// a `Click` on "." for what a touch does.
#pragma once
#include "engine/widgets/label.h"
#include "engine/widgets/picture.h"
#include "ui/framework/gui_grid.h"

namespace PROTO_MEMBER {
struct TMemberProp;
}

class NewMemberItem : public GUIGridCell {
 public:
  void ReloadDatas(const Ref<PROTO_MEMBER::TMemberProp>& info);                            // none: it shows nobody
  void MyReloadDatas(const Ref<PROTO_MEMBER::TMemberProp>& info, bool isShowMemberName);   // in place of his post
  void RegisterOnPress();   // once: held, it tells who he is
  void SetHighLight(bool isShown) { mHighlight.SetActive(isShown); }
  void SetNews(bool isCanReplace, bool isCanStage) { mRedPoint.SetActive(isCanReplace || isCanStage); }
  const Ref<PROTO_MEMBER::TMemberProp>& Member() const { return mMember; }
  bool ISexperience() const { return mIsExperience; }   // only there to be fed to others

 private:
  void OnPress(SceneObject& pressed, bool isPressed);

  Ref<PROTO_MEMBER::TMemberProp> mMember;
  bool mIsExperience = false;
  Node mMemberInfoPanel{this, "MemberInfoPanel"}, mHighlight{this, "Highlight"}, mRedPoint{this, "RedPoint"};
  Node mExpSprite{this, "ExpSprite?"};
  Child<Sprite> mStarSprite{this, "StarLVSprite"}, mTypeSprite{this, "TypeSprite"};
  Child<Sprite> mQualitySprite{this, "QualitySprite"}, mBGQualitySprite{this, "BGQualitySprite"};
  Child<Texture> mIconTexture{this, "IconTexture"};
  Child<Label> mTypeName{this, "TypeName"}, mLevelValue{this, "LevelValue"}, mExpLabel{this, "ExpL?"};
};
