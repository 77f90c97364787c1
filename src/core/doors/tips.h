// Explanations beside what the player holds down. Cells call ShowTip when they are pressed and HideTip when let go.
#pragma once
#include "engine/scene/scene_object.h"

namespace PROTO_SHOP {
struct TSM_SHOP_ALLITEM;
}

// The side of the pressed object on which it opens; Tip_Auto picks one with room.
enum TipsType : int {
  Tip_Left,
  Tip_Left_Top,
  Tip_Top,
  Tip_Right_Top,
  Tip_Right,
  Tip_Right_Bottom,
  Tip_Bottom,
  Tip_Lift_Bottom,
  Tip_Auto
};

struct TipData {
  TipData() = default;
  explicit TipData(int cfgID);   // all that StdItem_Stuff says of the item

  int mcfgID = 0;
  std::string Tex, Name, Desc, Source;   // Tex: the path of its icon
  int Star = 0;                          // 0: none is shown
  TipsType mType = Tip_Left;
  int mSize = 0;   // of the icon, in units
  bool mIsExpMember = false;
};

void ShowTip(const TipData& data, Weak<SceneObject> owner);   // after 0.3 s, if it is still held
void HideTip(bool byClick = false);   // explanations that lead to the item's sources stay after the press

void ShowBoxContents(const PROTO_SHOP::TSM_SHOP_ALLITEM& box);   // GameUtil::GetTipsBoxItemList asks for them

// A plain text beside what is held.
struct BattleTipData {
  std::string Desc;
  TipsType mType = Tip_Auto;
  int MaxLines = 4;
};
void ShowBattleTip(const BattleTipData& data, Weak<SceneObject> owner);   // after 0.1 s
void HideBattleTip();

// A policy of the world map. Tex and TypeTex are paths of pictures; without one the last stays.
struct PolicyTipData {
  std::string Tex, TypeTex, Name, PolicyDesc1, PolicyDesc2, Desc;
  TipsType mType = Tip_Auto;
};
void ShowPolicyTip(const PolicyTipData& data, Weak<SceneObject> owner);   // after 0.1 s
void HidePolicyTip();
