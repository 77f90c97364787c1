// Chooses who shall hold one of the guild's powers.
#pragma once
#include "guild/GuildDialog.h"
#include "guild/powers/power_choices.h"

namespace PROTO_CLIENT_FLEET {
struct TMember;
}

class GuildAuthorityPowersUILogic : public GuildDialog {
 public:
  void OnOpen(const Any& param) override;   // the power's id
  void ReloadDatas() override;

 private:
  struct GuildAuthortyPowerItem : GUIGridCell {
    void OnClickAdd() { Owner<GuildAuthorityPowersUILogic>().Tick(mRoleId); }
    Click mRow{this, ".", &GuildAuthortyPowerItem::OnClickAdd};
    Child<Label> mLblName{this, "LblName"}, mLblDes{this, "LblDes"};
    Child<Sprite> mTick{this, "BtnAdd"};
    std::string mRoleId;
  };
  void ShowMember(GuildAuthortyPowerItem& cell, int row);
  void ListMembers();
  void Tick(const std::string& roleId);
  int MostHolders() const;
  void OnClickBtnSave();

  Child<Label> mTitleName{this, "TitleName"}, mLblAddMember{this, "LblAddMember"};
  GUIGrid<GuildAuthortyPowerItem> mMembers{this, "AuthorityGrid", &GuildAuthorityPowersUILogic::ShowMember, "Templet"};
  Click mBtnSave{this, "BtnSave", &GuildAuthorityPowersUILogic::OnClickBtnSave,
                 "ID_GuildAuthority_BtnChooseTxt_Choose"};
  Click mCloseButton{this, "CloseButton", &GuildAuthorityPowersUILogic::OnClose};
  int mPowerId = 0;
  PowerChoices::Roles mSelectRoleList;
  List<std::string> mOrder;   // of the members, as it was at the begin: rows don't move under the finger
};
