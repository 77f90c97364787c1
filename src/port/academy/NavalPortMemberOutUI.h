// Who may leave the crew, and what he leaves behind. Up to twenty go at a time.
#pragma once
#include "crew/NewMemberNotServedUIBase.h"
#include "engine/widgets/controls.h"
#include "ui/cells/TaskItemContentItem.h"
#include "ui/lists/TagUI.h"

// The base lists the members; this class decides who is in the list, who is highlighted and what a
// touch does, and keeps the choice.
class NavalPortMemberOutUI : public NewMemberNotServedUIBase {
 public:
  NavalPortMemberOutUI() : NewMemberNotServedUIBase(Warship) {}
  bool IsHidePreUI() const override { return false; }
  void OnOpen(const Any& param) override;
  // Also clears the choice of members who may no longer go, so it is called before a dismissal as
  // well as for drawing.
  void ReloadDatas() override;
  void OnClose() override { Close(); }

 private:
  List<Ref<PROTO_MEMBER::TMemberProp>> GetMemberData(int memberType) const override;
  bool HasHeadings() const override { return false; }
  int FewestStars() const override;
  // The first tab becomes -1, for all types; the others are already the type's number.
  int GetWarshipType() const override { return mTabs.CurTagIndex() ? mTabs.CurTagIndex() : -1; }
  bool IsHighLight(const std::string& objId) const override { return mSelected.Contains(objId); }
  void OnSelectedMemberItem(const Ref<PROTO_MEMBER::TMemberProp>& member) override;
  void OnClickTag(int tab);
  void OnClickAllSelectedToggle();
  void OnClickOutButton();
  // Redraws the items, the count, the toggle and the button from mSelected, so it has to follow
  // each change of the choice.
  void ShowChoice();

  Node mAshore{this, "Ashore"};
  TagUI<LabelledTag> mTabs{this, "TagGrid", &NavalPortMemberOutUI::OnClickTag, "TagButton"};
  GUIGrid<TaskItemContentItem> mGetItems{this, "GetItemGrid", "ContentItem"};
  Child<Label> mTitle{this, "ProductionTitle", "ID_NavalPort_AcademyOut"},
      mGetTip{this, "GetTipLabel", "ID_NavalPort_AcademyOutGetTip"}, mSelectedMemberValue{this, "SelectedMemberValue"},
      mAll{this, "AllSelectedLabel", "ID_Team_SelectAll"};
  Child<Toggle> mAllSelectedToggle{this, "AllSelectedToggle", &NavalPortMemberOutUI::OnClickAllSelectedToggle};
  Click mOutButton{this, "OutButton", &NavalPortMemberOutUI::OnClickOutButton, "ID_NavalPort_AcademyOut"};
  Click mCloseButton{this, "TrainCloseButton", &NavalPortMemberOutUI::Close};
  // Ids rather than members, so each use looks the member up afresh. Holds no id twice and at most
  // twenty.
  List<std::string> mSelected;   // obj_ids
};
