// A feast for a breakthrough: what has risen, and what is new. Opened with the obj_id of whom it is about.
#pragma once
#include "engine/widgets/picture.h"
#include "engine/widgets/tween.h"
#include "ui/cells/MemberPropertyItem.h"
#include "ui/framework/screen.h"

class NewMemberBreakTips : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void OnOpen(const Any& param) override;
  void OnClose() override;   // not before it has come

 private:
  struct BreachBufferItem : MemberPropertyItem {
    Node mUp{this, "Up"}, mNew{this, "New"};
    Child<Label> mNewLabel{this, "New/Label", "ID_MemberBreach_NewBuff"};
  };
  void OnCome();

  Child<Sprite> mTitle{this, "BreachTip"};
  Child<Texture> mIcon{this, "IconTexture"};
  Child<Label> mCommon{this, "PropertyLabel1", "ID_MemberBreakThrgoh_CommonParam"},
      mRank{this, "PropertyLabelB", "ID_MemberBreakThrgoh_RankParam"},
      mCloseTip{this, "CloseTip", "ID_MemberBrach_CloseTip"};
  GUIGrid<MemberPropertyItem> mProperties{this, "PropertyGrid", "PropertyItem"};
  GUIGrid<BreachBufferItem> mBuffs{this, "BuffGrid", "BuffItem"};
  Child<TweenScale> mEntry{this, "BreachMemberItem"};
  Node mGlow{this, "Glow"}, mSparks{this, "Sparks"};
  Click mBackground{this, "BGSprite", &NewMemberBreakTips::OnClose};
  bool mIsCanClose = true;   // not while it comes
};
