// Who leads a team, and what he gives her ships. Where the player may change it, a touch chooses another one. Fragment
// `TeamCommander`.
#pragma once
#include "engine/widgets/picture.h"
#include "world/teams/EscortPropertyItem.h"

namespace PROTO_MEMBER {
struct TMemberProp;
}

class EscortCommanderItem : public GUIGridCell {
 public:
  void ReloadDatas(std::uint32_t commander, std::uint32_t stage = 0);   // 0: nobody. The player's own has his own stage
  void ReloadDatas(const Ref<PROTO_MEMBER::TMemberProp>& member);

 private:
  void OnClickItem();
  void ClickRemove();
  void ShowPicture(const PROTO_MEMBER::TMemberProp& member);

  Child<Texture> mIconTexture{this, "IconTexture"};
  Child<Sprite> mBGQualitySprite{this, "BGQualitySprite"}, mQualitySprite{this, "QualitySprite"};
  Child<Label> mCommanderLabel{this, "CommanderLabel", "ID_Member_Commander"}, mCommanderName{this, "CommanderName"},
      mLevelValue{this, "LevelValue"}, mAddCommander{this, "Null/Label"};
  Node mNull{this, "Null"}, mShown{this, "Shown"}, mPlus{this, "Null/Plus"};
  GUIGrid<EscortPropertyItem> mBonuses{this, "CommonderGrid", "CommonderPropertyItem"};
  Click mTouch{this, ".", &EscortCommanderItem::OnClickItem, nullptr, "SLGClick"};
  Click mRemove{this, "Remove", &EscortCommanderItem::ClickRemove, nullptr, "SLGClick"};
};
