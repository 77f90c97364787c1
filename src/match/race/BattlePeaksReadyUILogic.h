// The call to a fight of the race, and the room where its team chooses ships.
#pragma once
#include "handlers/matches/battle_peaks.h"
#include "match/race/race.h"
#include "teams/Chat.h"
#include "ui/cells/ShipFace.h"
#include "ui/cells/VIPItem.h"
#include "ui/framework/screen.h"
#include "ui/lists/TagUI.h"

namespace PROTO_INDIVIDUAL_RACE {
// Declares the dialog that calls the player to a fight, and the room he enters, with its ship
// picker and chat as parts. The room and the chat listen for server news only while shown. News of
// the team refills the room, which passes it on to the picker if that is open. Member cards reach
// the picker through their owner, the room.
struct TMember;
}

class BattlePeaksReadyDialogUILogic : public Screen {   // it goes when the time is over
 public:
  bool IsHidePreUI() const override { return false; }
  void ShowUI(const Any& param) override;
  // News and the passing of time take the same path, so either can change the text or close the
  // dialog.
  void ReloadDatas() override { OnUpdate(); }
  void OnUpdate() override;

 private:
  void OnClickOKButton();
  void OnClickCancelButton();
  Child<Label> mTitleLabel{this, "Title", "ID_TopBattle_title"}, mDescLabel{this, "Description"};
  Click mOKButton{this, "OKButton", &BattlePeaksReadyDialogUILogic::OnClickOKButton,
                  "ID_BattlePeaksReady_YQ_Button_JR"},
      mCancelButton{this, "CancelButton", &BattlePeaksReadyDialogUILogic::OnClickCancelButton,
                    "ID_BattlePeaksReady_YQ_Button_BJ"};
};

class BattlePeaksChat : public Chat {   // nobody speaks live here: its voice button stays hidden
  List<Line> Lines() override;
  bool Say(const std::string& text) override;
  void SendClip(const std::string& clip) override { SendToBattlePeaksVoice(clip); }
  void OnVoice(const PROTO_INDIVIDUAL_RACE::TSM_IRM_TEAM_VOICE& spoken);
  // Clips arrive through this delegate only while the chat is shown, and go to the voice record.
  WhileShown mVoice{this, &BattlePeaksChat::OnVoice, OnDelegateReceiveBattlePeaks_IRM_TEAM_VOICE};
};

class BattlePeaksSelecrShipUILogic : public Screen {   // among the ships of the race
 public:
  void ReloadDatas() override;

 private:
  struct BattlePeaksReadyShipItem : GUIGridCell {
    void OnClickShipButton();
    // Set when the grid is filled, and read at the tap to know which ship was meant.
    RaceShip mShip;
    Slot<ShipFace> mFace{this, "."};
    Node mMark{this, "Mark"};
    Click mTouch{this, ".", &BattlePeaksReadyShipItem::OnClickShipButton};
  };
  // The index isn't needed: ReloadDatas asks the tabs which one is current and filters by that.
  void OnType(int) { ReloadDatas(); }
  Child<Label> mTitle{this, "SelectShipTitle", "ID_Team_SelectShip"};
  TagUI<LabelledTag> mTypes{this, "Kinds", &BattlePeaksSelecrShipUILogic::OnType};
  GUIGrid<BattlePeaksReadyShipItem> mShips{this, "TypeGrid", "SelectItemTemplat"};
  // Only hides the picker; the room around it stays open.
  Click mCloseButton{this, "ShipCloseButton_1", &BattlePeaksSelecrShipUILogic::HideUI};
};

class BattlePeaksReadyUILogic : public Screen {
 public:
  bool IsBaseUI() const override { return true; }
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;
  void OnUpdate() override;
  void OnClose() override;   // his team stays together

 private:
  using TMember = PROTO_INDIVIDUAL_RACE::TMember;
  struct BattlePeaksReadyTeamItem : GUIGridCell {
    void Show(const TMember& member);
    void ShowSkills(const TMember& member);
    void OnClickButton();
    // The button for this shows only on the player's own card, and only while a ship can be
    // chosen.
    void OnClickSelectShip() { Owner<BattlePeaksReadyUILogic>().mShipUI->ShowUI(); }
    // Whether the card is the player's own. Show sets it for each member, and the skills hint and
    // button go by it.
    bool mIsOwn = false;
    Child<Texture> mHeadTexture{this, "HeadTexture"};
    Child<Label> mNameLabel{this, "NameLabel"}, mHint{this, "CanLabel"};
    Child<Sprite> mLadderSprite{this, "LadderSprite"}, mLevel{this, "Level"};
    Slot<VIPItem> mVip{this, "VIPPanel"};
    Slot<ShipFace> mShip{this, "ChuanItem"};
    // The ship's node is the same one that holds her face above, so hiding it takes the face away
    // too.
    Node mFrame{this, "OwnFrame"}, mShipNode{this, "ChuanItem"};
    Click mCanSelectButton{this, "CanSelectButton", &BattlePeaksReadyTeamItem::OnClickSelectShip,
                           "ID_Paint_SelectShip"};
    Click mTianFuButton{this, "TianFuButton", &BattlePeaksReadyTeamItem::OnClickButton};
  };
  // Called on news and on each update, since the countdown runs on between messages.
  void UpdateStateTitle();

  Click mReturn{this, "ReturnButton", &BattlePeaksReadyUILogic::OnClose};
  Child<Label> mReadyTxtBigLabel{this, "ReadyTxtBigLabel"}, mReadyTxtSamllLabel{this, "ReadyTxtSamllLabel"};
  GUIGrid<BattlePeaksReadyTeamItem> mTeam{this, "TeamGrid", "TeamTemplatItem"};
  Slot<BattlePeaksChat> mChat{this, "Chat"};
  Part<BattlePeaksSelecrShipUILogic> mShipUI{this, "SelectShipUI"};
  // Either delegate refills the whole room, so a ship or skills that the server has accepted show
  // up through here.
  WhileShown mNews{this, &BattlePeaksReadyUILogic::ReloadDatas, OnDelegateReceiveBattlePeaks_TEAM_INFO,
                   OnDelegateReceiveBattlePeaks_TEAMROLE_UPDATE};
};
