// Two things to do about another player, beside the row that was touched: see who it is, ask for friendship.
#pragma once
#include "core/doors/tips.h"
#include "ui/framework/screen.h"

class ClickPlayerCheckInfoUILogic : public Screen {
 public:
  struct PlayerCheckInfoData {
    Weak<SceneObject> Owner;   // the row
    std::string RoleId;
    std::uint32_t GroudId = 0;   // of servers; 0: the player's own
    TipsType Type = Tip_Left;
  };
  bool IsHidePreUI() const override { return false; }
  bool IsBaseUI() const override { return true; }
  void OnOpen(const Any& param) override;
  void ReloadDatas() override;

 private:
  void OnCheckDetailsButton();
  void OnApplyForFriendButton();
  Child<Widget> mBGSprite{this, "BGSprite"};
  Click mCheckDetails{this, "CheckDetails", &ClickPlayerCheckInfoUILogic::OnCheckDetailsButton, "ID_Friends_UserInfo"};
  Click mApplyForFriend{this, "ApplyForFriend", &ClickPlayerCheckInfoUILogic::OnApplyForFriendButton,
                        "ID_Rank_ApplyFriend"};
  Click mMaskBoxCollider{this, "MaskBoxCollider", &ClickPlayerCheckInfoUILogic::HideUI};
  PlayerCheckInfoData mData;
};

void ShowClickPlayerCheckInfo(Weak<SceneObject> owner, const std::string& roleId, std::uint32_t groupId);
void HideClickPlayerCheckInfo();
