// Who leads a type of ship, with what he wears; nobody: an invitation to choose one. Fragment `CrewCommander`.
#pragma once
#include "engine/widgets/label.h"
#include "engine/widgets/picture.h"
#include "ui/framework/gui_grid.h"

namespace PROTO_MEMBER {
struct TMemberEquipSlotInfo;
struct TMemberProp;
}

// One of the places for equipment.
class CellCommanderEquip : public GUIGridCell {
 public:
  void Reload(const Ref<PROTO_MEMBER::TMemberEquipSlotInfo>& slotInfo, int i);

 private:
  Child<Texture> mTexture{this, "texIcon"};
  Child<Sprite> mGround{this, "sprBg"};
};

class CommanderItem : public GUIGridCell {
 public:
  void ReloadDatas(const Ref<PROTO_MEMBER::TMemberProp>& info);
  void SetHighlight(bool active);
  void SetNews(bool hasNews, bool isNeedAdd);   // the second: nobody leads, and somebody could

 private:
  void OnClickItem();

  Child<Texture> mIconTexture{this, "IconTexture"};
  Child<Sprite> mBGQualitySprite{this, "BGQualitySprite"}, mQualitySprite{this, "QualitySprite"};
  Child<Sprite> mCommanderBox{this, "CommanderBox"};
  Child<Label> mCommanderName{this, "CommanderName"}, mLevelValue{this, "LevelValue"};
  Child<Label> mCommanderLabel{this, "CommanderLabel", "ID_Member_Commander"};
  Node mNull{this, "Null"}, mSelectedEffect{this, "SelectedEffect"}, mEffect{this, "Effect"};
  Child<Label> mAddCommander{this, "Null/Label", "ID_Member_AddCommander"};
  GUIGrid<CellCommanderEquip> mEquips{this, "grdCommanderEquips", "cellCommanderEquip"};
  Node mRedPoint{this, "RedPoint"};
  Click mClick{this, ".", &CommanderItem::OnClickItem};
};
