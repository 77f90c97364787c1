// The room in which the fleet's team gets ready for the cup: ten captains, the player's three ships, the fleet's place
// in the bracket, and what she says.
#pragma once
#include "guild/raids/DuplicateChat.h"
#include "handlers/guild/guild.h"
#include "handlers/guild/guild_cup.h"
#include "handlers/ships/skills.h"
#include "match/rooms/RoomMemberMenu.h"
#include "teams/TeamVoiceRecordPlay.h"
#include "teams/live_voice.h"
#include "ui/cells/ShipFace.h"
#include "ui/cells/ShipLimitRule.h"
#include "ui/common/widgets/VoicePlayerVolume.h"
#include "ui/framework/screen.h"

namespace PROTO_CW_CUP {
struct TTeamMember;
}

// The cup, the team and the ships live in shared data. The cells keep just an id for their clicks,
// so a reload can redraw the room at any time.
class TerritorialWar2ReadyUILogic : public Screen {
 public:
  void LoadResource() override;
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;
  void OnUpdate() override;
  void OnClose() override;

 private:
  using Member = PROTO_CW_CUP::TTeamMember;
  // One cell serves both a member and a free place: UpdateInfo shows either mMember or mFree,
  // never both.
  struct Tw2MemberItem : GUIGridCell {
    void UpdateInfo(const Ref<Member>& member);   // none: a free place
    void UpdateVoiceInfo();
    void OnClick();
    Node mMember{this, "Member"}, mFree{this, "NotMember"}, mCaptain{this, "Captain"};
    Child<Texture> mHead{this, "HeadIcon"};
    Child<Label> mName{this, "Name"}, mShip{this, "ShipName"}, mReady{this, "Ready"},
        mJoin{this, "NotMember/Label", "ID_TW2ClickAddTeam"};
    Child<Sprite> mType{this, "ShipIcon"}, mLadder{this, "Sports"};
    Child<VoicePlayerVolume> mVoice{this, "PlayerVoice"};
    Click mTouch{this, ".", &Tw2MemberItem::OnClick};
    // The player in this place, as text; empty for a free one. Clicks and voice marks go by it, so
    // it has to be set on every UpdateInfo.
    std::string mRole;
  };
  // The cell's index is the place among the player's cup ships, and mShip is the ship in it.
  // Choosing a ship needs the index; the other ship actions work on mShip or need neither.
  struct Tw2ShipItem : GUIGridCell {
    void UpdateInfo(std::uint32_t ship);
    void ClickPlace();
    void ClickWeapons();
    void ClickCrew();
    void ClickPaints();
    void ClickSkills();
    void ClickSend();
    // mHave is the same node as mFace below, so hiding it for an empty place hides the face too.
    Node mHave{this, "ShipInfo"}, mEmpty{this, "IsNull"}, mKeys{this, "Keys"};
    Slot<ShipFace> mFace{this, "ShipInfo"};
    Child<Label> mChoose{this, "IsNull/Label", "ID_TW2ShipItemIsNull"}, mState{this, "StateLabel"};
    Child<Sprite> mStateGround{this, "StateBG"};
    Click mTouch{this, ".", &Tw2ShipItem::ClickPlace}, mWeapons{this, "WeaponButton", &Tw2ShipItem::ClickWeapons},
        mCrew{this, "MemberButton", &Tw2ShipItem::ClickCrew},
        mPaints{this, "PaintingButton", &Tw2ShipItem::ClickPaints},
        mSkills{this, "ChangeSkillButton", &Tw2ShipItem::ClickSkills},
        mSend{this, "GotoWarButton", &Tw2ShipItem::ClickSend, "ID_GuildBossJoinBattle"};
    // The ship table id, or 0 when the place is empty or its ship wasn't found among the player's
    // own.
    std::uint32_t mShip = 0;
  };
  struct TypeIcon : GUIGridCell {
    Child<Sprite> mIcon{this, "."};
  };
  void ShowTeam();
  void ShowShips();
  void ShowPlace();
  void ShowWarnings();
  void ShowOperations(const std::string& role, const SceneObject& seat);
  // Redraws the voice marks alone and leaves the rest of each cell as it is.
  void OnVoice();
  void OnClip(const PROTO_CLIENT_FLEET::TSM_VOICE& spoken);
  void ClickPlace();
  void ClickMembers();
  void ClickHelp();
  void ClickMap();

  // The phase is set on a reload, but the time beside it at every update, so a new phase shows
  // only after news.
  Child<Label> mCup{this, "Tw2NameLabel"}, mPhase{this, "ReadyTimeTitle"}, mTime{this, "ReadyTimeValue"},
      mGroup{this, "GroupTitle"}, mPair{this, "Pair"}, mTypesTitle{this, "CanUseShipLabel", "ID_TW2CanUseShip"},
      mWarnings{this, "Warnings"};
  // Bound to the room's own OnClose, so the exit button also shuts an open member menu first.
  Click mClose{this, "ExitButton", &TerritorialWar2ReadyUILogic::OnClose},
      mHelp{this, "HelpButton", &TerritorialWar2ReadyUILogic::ClickHelp},
      mMembers{this, "FleetButton", &TerritorialWar2ReadyUILogic::ClickMembers},
      mDraw{this, "ReadGroup", &TerritorialWar2ReadyUILogic::ClickPlace},
      mMap{this, "MapButton", &TerritorialWar2ReadyUILogic::ClickMap, "ID_CupMatchBattleMap"};
  GUIGrid<Tw2MemberItem> mTeam{this, "MemberGrid", "MemberItem"};
  GUIGrid<Tw2ShipItem> mShips{this, "ShipGrid", "ShipItem"};
  GUIGrid<TypeIcon> mTypes{this, "CanUseGrid", "CanUseShipIcon"};
  Slot<ShipLimitRule> mRule{this, "ShipLimit"};
  Slot<DuplicateChat> mChat{this, "Chat"};
  // Not the mark in a member's cell: this one joins the live channel, records the player's clips
  // and takes in those of others.
  Slot<TeamVoiceRecordPlay> mVoice{this, "VoiceButton"};
  // Remembers whose menu it is; ReloadDatas checks that role against the team each time.
  Slot<RoomMemberMenu> mMenu{this, "OperatingPanel"};
  // All of these redraw the whole room. Skill news is among them because each ship shows the skill
  // group now chosen for her type.
  WhileShown mNews{this,
                   &TerritorialWar2ReadyUILogic::ReloadDatas,
                   OnDelegateReceiveCwcubInfoSimple,
                   OnDelegateCwcubStatusUpdate,
                   OnDelegateReceiveCwcubShipInfo,
                   OnDelegateCwcubShipList,
                   OnReceiveSkillUpdate};
  // Team news has to reach the ships as well as the seats, since the send button depends on
  // whether the player is in the team.
  WhileShown mTeamNews{this, &TerritorialWar2ReadyUILogic::ReloadDatas, OnDelegateReceiveCwcubTeamInfo};
  // Volume and channel changes go to OnVoice and not to ReloadDatas, so that talk doesn't rebuild
  // the grids, the ships and the warnings.
  WhileShown mTalk{this, &TerritorialWar2ReadyUILogic::OnVoice, LiveVoice::OnActVolumeIndicationCallback,
                   LiveVoice::OnActUpdateInChannelPlayerState};
  // Lets the binding below name a method of the room, and passes the length on to the voice
  // button.
  void StartClip(int seconds) { mVoice->StartClip(seconds); }
  WhileShown mConsole{this, &TerritorialWar2ReadyUILogic::StartClip, OnRecordClip};
  // Each clip goes to the voice button with its speaker's id.
  WhileShown mClips{this, &TerritorialWar2ReadyUILogic::OnClip, DelegateOnReceiveFleetVoice};
};
