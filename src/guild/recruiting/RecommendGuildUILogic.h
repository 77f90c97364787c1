// Proposes a guild to who has none; once.
#pragma once
#include "ui/common/PopUp.h"

// Declares a pop-up that names one guild with its arms, level and number of members, and offers to
// apply to it. Rejecting and closing send no application; mFleetId links what ReloadDatas showed
// to what OnClickAddButton applies for.
class RecommendGuildUILogic : public PopUp {
 public:
  void ReloadDatas() override;
  void HideUI() override;

 private:
  void OnClickAddButton();
  Child<Texture> mArms{this, "Arms"};
  Child<Label> mGuildName{this, "GuildName"}, mGuildLevel{this, "GuildLevel"}, mGuildNum{this, "GuildNum"},
      mGuildTips{this, "GuildTips", "ID_RecommendAddGuildTips"};
  Click mRejectButton{this, "RejectButton", &RecommendGuildUILogic::Close, "ID_Guild_Reject"};
  Click mAddButton{this, "AddButton", &RecommendGuildUILogic::OnClickAddButton, "ID_RecommendAdd"};
  Click mCloseButton{this, "CloseButton", &RecommendGuildUILogic::OnClose};
  std::string mFleetId;   // empty: none is recommended
};
