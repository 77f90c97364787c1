// Those ashore by their posts, with filters beside them. Who is listed, and what a touch does, say the views that
// derive from it.
#pragma once
#include "engine/widgets/label.h"
#include "engine/widgets/picture.h"
#include "handlers/crew/crew.h"
#include "ui/cells/NewMemberItem.h"
#include "ui/framework/screen.h"
#include "ui/lists/GUITable.h"
#include "ui/lists/TreeUIManager.h"

class NewMemberNotServedUIBase : public Screen {
 public:
  bool IsBaseUI() const override { return true; }
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;
  void OnClose() override;

 protected:
  enum E_ToogleType { Star, MemberType, Warship, Max };
  explicit NewMemberNotServedUIBase(int filters) : mFilterCount(filters) {}
  virtual List<Ref<PROTO_MEMBER::TMemberProp>> GetMemberData(int memberType) const = 0;
  virtual bool HasHeadings() const { return true; }   // else all stand together, the least first
  virtual int FewestStars() const { return 1; }       // that the filter offers
  virtual int GetWarshipType() const = 0;             // whose names the posts have; -1: those of any
  virtual bool IsHighLight(const std::string&) const { return false; }
  virtual void OnSelectedMemberItem(const Ref<PROTO_MEMBER::TMemberProp>& member) = 0;
  void RefreshHighLights();
  List<Ref<PROTO_MEMBER::TMemberProp>> Listed() const;   // in their order

  List<int> mLimits[Max];   // values that aren't listed

 private:
  struct ChildItem : GUIGridCell {   // one value of a filter; -1: all of them
    Child<Label> mLabel{this, "MemberTypeLable"};
    Child<Sprite> mStarSprite{this, "StarSprite"};
    Node mMark{this, "Mark"};
    Click mToggle{this, "ToggleButton", &ChildItem::OnClick};
    void OnClick() { Owner<NewMemberNotServedUIBase>().OnToggle(mType, mLimitValue); }
    int mType = 0, mLimitValue = 0;
  };
  struct TreeItem : TreeRow<ChildItem> {
    Child<Label> mParentLabel{this, "ParentLabel"};
  };
  struct MemberCard : NewMemberItem {
    Click mClick{this, ".", &MemberCard::OnClickItem};
    void OnClickItem() { Owner<NewMemberNotServedUIBase>().OnSelectedMemberItem(Member()); }
  };
  struct NotServedItem : GUIGridCell {   // a heading, or a line of people
    Child<Label> mHead{this, "MemberHeadLabel?"};
    GUIGrid<MemberCard> mCards{this, "Cards?", "MemberItem"};
  };
  struct NotServedData {
    std::string head;
    List<Ref<PROTO_MEMBER::TMemberProp>> members;
  };
  void ReloadMemberData();
  void AddLines(const List<Ref<PROTO_MEMBER::TMemberProp>>& members);
  void ShowFilters();
  void ShowFilter(ChildItem& item, int type, int value);
  void OnToggle(int type, int value);
  int KindOf(int row) { return mRows[row].members.empty() ? 0 : 1; }
  void ShowRow(NotServedItem& item, int row);

  TreeUIManager<TreeItem> mTree{this, "TreeGrid", "TreeItem"};
  GUITable<NotServedItem> mTable{this,
                                 "NotServedTable",
                                 {"HeadItem", "LineItem"},
                                 &NewMemberNotServedUIBase::KindOf,
                                 &NewMemberNotServedUIBase::ShowRow};
  Node mEmpty{this, "NobodyAshore"};
  WhileShown mChanges{this,
                      &NewMemberNotServedUIBase::ReloadDatas,
                      OnReceiveMemberGet,
                      OnReceiveMemberReplace,
                      OnReceiveMemberAdd,
                      OnReceiveMemberDelete};
  List<NotServedData> mRows;
  const int mFilterCount;
};
