// The base of the war's pages. Each asks how the war stands, draws itself anew when that changes, and goes when its
// time is over.
#pragma once
#include "handlers/matches/clan_wars.h"
#include "ui/cells/PlayerGoldDimaondUI.h"
#include "ui/framework/screen.h"

class WarPage : public Screen {
 public:
  void ShowUI(const Any& param) override;

 protected:
  explicit WarPage(const char* title, const char* help = nullptr);   // keys
  virtual bool IsOver() const { return false; }
  virtual void GoOn() {}   // opens what comes next
  void Leave();            // for it, with all that lies over this page
  void OnWar();

 private:
  void ClickArea();
  void ClickRewardPreview();
  void ClickGuildReward();
  void ClickMemberScores();
  void ClickHelp();

  Child<Label> mTitle;
  Slot<PlayerGoldDimaondUI> mMoney{this, "RoleCommon"};
  Click mClose{this, "CloseButton", &WarPage::OnClose}, mArea{this, "AreaButton?", &WarPage::ClickArea},
      mRewardPreview{this, "RewardPreviewButton", &WarPage::ClickRewardPreview},
      mGuildReward{this, "GuildRewardButton", &WarPage::ClickGuildReward},
      mMemberScores{this, "GuildMemberScoreButton", &WarPage::ClickMemberScores},
      mHelpButton{this, "HelpButton?", &WarPage::ClickHelp};
  WhileShown mWar{this,
                  &WarPage::OnWar,
                  OnDelegateReceiveClanWarsInfo,
                  OnDelegateOnReceiveClanWarsChangeSign,
                  OnDelegateOnReceiveClanWarsSignUp,
                  OnDelegateOnReceiveClanWarStateUpdate};
  const char* const mHelp;
};
