// Who is to be fed to somebody: up to six, handed back to the training.
#pragma once
#include "crew/NewMemberNotServedUIBase.h"

class NewMemberChooseUI : public NewMemberNotServedUIBase {
 public:
  NewMemberChooseUI();
  void Choose(const std::string& eater, const List<std::string>& chosen);   // before it is shown
  void ReloadDatas() override;

 private:
  List<Ref<PROTO_MEMBER::TMemberProp>> GetMemberData(int memberType) const override;
  int GetWarshipType() const override { return -1; }
  bool IsHighLight(const std::string& objId) const override { return mCurSelectedMember.Contains(objId); }
  void OnSelectedMemberItem(const Ref<PROTO_MEMBER::TMemberProp>& member) override;
  void ShowChoice();
  void OnClickOKButton();

  Child<Label> mSelectedMemberValue{this, "SelectedMemberValue"}, mGetUpLVExpValue{this, "GetUpLVExpValue"};
  Click mOKButton{this, "OKButton", &NewMemberChooseUI::OnClickOKButton, "ID_OK"};
  std::string mCurUseObjId;
  List<std::string> mCurSelectedMember;
};
