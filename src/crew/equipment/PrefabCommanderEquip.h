// All about one piece of equipment, or about a kind of it as it is at its best. Fragment `WornPiece`.
#pragma once
#include "engine/widgets/label.h"
#include "engine/widgets/layout.h"
#include "engine/widgets/picture.h"
#include "ui/framework/gui_grid.h"

// Declares a cell that shows one piece of equipment or one kind, the small cells it is built from,
// and free functions that work out its texts. The two public Reflesh overloads are the way in; the
// private Show methods each fill one part of the cell. The table rows and the message are only
// declared here, so a source file that reads their fields has to include their headers.
struct StdMemberCEquipItem;
struct StdMemberCEquipLib;
namespace PROTO_MEMBER {
struct TMemberEquipInfo;
}

// What a piece adds at a star.
class PrefabEquipProp : public GUIGridCell {
 public:
  // The star selects the value; the name is the same at any star.
  void Reflesh(const StdMemberCEquipLib& property, int star);

 private:
  Child<Label> mProp{this, "lblProp"}, mValue{this, "lblPropValue"};
};
List<Row<StdMemberCEquipLib>> PropertiesOf(const PROTO_MEMBER::TMemberEquipInfo& piece, int star);   // up to that star
void ShowEquipStars(Sprite& stars, const StdMemberCEquipItem& kind, int star);   // of all that it can have
std::string EquipSkillText(const StdMemberCEquipItem& kind, int star);           // "-": none
std::string EquipPropText(const StdMemberCEquipLib& property, int star);         // its value

// One line of text, used for wearers, limits and ways alike.
struct EquipLine : GUIGridCell {
  Child<Label> mText{this, "."};
};
// Holds just the lit part of a star; PrefabStarUpItem derives from it to add a flash.
struct EquipStar : GUIGridCell {
  Node mStar{this, "sprStar"};
};

class PrefabCommanderEquip : public GUIGridCell {
 public:
  void Reflesh(const Ref<PROTO_MEMBER::TMemberEquipInfo>& piece);   // none: nothing is there
  // An empty row shows goNotHave, as a missing piece does.
  void Reflesh(const Row<StdMemberCEquipItem>& kind);

 private:
  void Begin(const std::string& piece);
  void ShowHead(const StdMemberCEquipItem& kind, int star);
  void ShowProperties(const List<Row<StdMemberCEquipLib>>& properties, int star);
  void ShowWearers(const List<std::string>& names);
  void ShowWays(const List<std::string>& ways);

  // Both overloads of Reflesh set the two together, so that exactly one is active.
  Node mHave{this, "goHave"}, mNotHave{this, "goNotHave"};
  Child<Label> mNoHave{this, "lblNoHave", "ID_CommanderEquip_20"};
  Child<Texture> mIcon{this, "texEquipItem"};
  Child<Label> mName{this, "lblEquipName"}, mTypeTitle{this, "lblSuitTypeTitle", "ID_CommanderEquip_6"},
      mType{this, "lblSuitType"}, mStarTitle{this, "lblSuitStarTitle", "ID_CommanderEquip_10"};
  GUIGrid<EquipStar> mStars{this, "grdStar", "cellStar"};
  // Needs a Reposition after its sections change, or they keep their former places.
  Child<Table> mInfo{this, "tblEquipInfo"};
  Child<Label> mPropTitle{this, "lblEquipPropTitle", "ID_CommanderEquip_11"};
  GUIGrid<PrefabEquipProp> mProperties{this, "listGrdEquipProp"};
  Child<Label> mSkillTitle{this, "lblEquipSkillTitle", "ID_Skill"}, mSkill{this, "lblEquipSkill"};
  Child<Label> mWornTitle{this, "lblEquipedTitle", "ID_CommanderEquip_EquipedTitle"};
  GUIGrid<EquipLine> mWearers{this, "grdEquiped", "lblEquiped"};
  Child<Label> mLimitTitle{this, "lblSuitLimitTitle", "ID_CommanderEquip_9"};
  GUIGrid<EquipLine> mLimits{this, "grdSuitLimit", "lblSuitLimit"};
  Child<Label> mWayTitle{this, "lblEquipGetWayTitle", "ID_NEWHEAD_ICON_GETWAY"};
  GUIGrid<EquipLine> mWays{this, "grdGetWay", "cellGetWay"};
  Child<Label> mDescTitle{this, "lblEquipDescTitle", "ID_JianJie"}, mDesc{this, "lblEquipDesc"};
  // Compared in Begin to tell a refresh of the same piece from a change to another.
  std::string mPiece;   // that is shown; of the book: its kind
};
