// The hall of e-sports rooms, and the window in which a new one is opened.
#pragma once
#include "data/global/esports/rooms.h"
#include "handlers/matches/esports.h"
#include "match/rooms/HallScreen.h"
#include "ui/framework/told_while_shown.h"

// Supplies HallScreen with e-sports rooms: which to list, how a line reads, how to ask for more,
// find one or enter. The rooms themselves live in the shared EsportsRooms data; this screen keeps
// the filtered list and when it last asked. While it is shown, news of the list draws it again,
// and news of the player's own room opens that room. The window for a new room is a part of this
// screen with a choice of its own.
struct StdESports;

class MatchCreateRoom : public Screen {
 public:
  void ReloadDatas() override;

 private:
  struct Mode : GUIGridCell {
    Child<Label> mLabel{this, "Label"};
    // Shown while the chosen kind is of another mode.
    Node mUnselected{this, "Unselected"};
  };
  struct MatchCreateModeItem : GUIGridCell {
    void ClickItem() { Owner<MatchCreateRoom>().ClickModeItem(Index()); }
    Click mTouch{this, ".", &MatchCreateModeItem::ClickItem};
    Child<Texture> mIconTexture{this, "Texture"};
    Child<Label> mModeName{this, "Label"};
    Node mSelected{this, "Selected"};
  };
  void ClickModeItem(int index);
  void ChooseFirst(int mode);   // of ESportsMode
  void OnClickQieCuoModeButton();
  void OnClickYueZhanModeButton();
  void OnClickCreateButton();
  // An id and not a place in mKinds, so it survives when that list is read again. 0 until an open
  // kind is found.
  int mChosen = 0;   // of StdESports
  // A card reports its index in this list, so the list and the grid are filled together in
  // ReloadDatas().
  List<Row<StdESports>> mKinds;

  Child<Label> mTitle{this, "CreateRoomTitle", "ID_RoomCreate_CreateRoom"};
  // These two draw the buttons; the clicks below sit on the same nodes and take the touches.
  Slot<Mode> mOrdinarMode{this, "OrdinarMode"}, mChallengeMode{this, "ChallengeMode"};
  Click mOrdinarModeSelect{this, "OrdinarMode", &MatchCreateRoom::OnClickQieCuoModeButton},
      mChallengeModeSelect{this, "ChallengeMode", &MatchCreateRoom::OnClickYueZhanModeButton};
  GUIGrid<MatchCreateModeItem> mMatchModeList{this, "ModeCreateGrid", "CreateModeItem"};
  Child<Label> mRuleTitle{this, "RuleTitleLabel", "ID_RoomCreate_CreateRule"},
      mRuleDesc{this, "RuleLabel", "ID_RoomCreate_CreateRuleDetail"};
  Child<Label> mPasswordTitle{this, "PasswordTitleLabel", "ID_RoomCreate_Password"},
      mPasswordDesc{this, "PasswordDescLabel", "ID_RoomCreate_PasswordRule"};
  Child<InputField> mPasswordInput{this, "PasswordInput"};
  Click mCreateButton{this, "CreateOkButton", &MatchCreateRoom::OnClickCreateButton, "ID_RoomCreate_Create"};
  Click mCloseButton{this, "CreateRoomCloseButton", &MatchCreateRoom::HideUI};
};

class MatchBattleRoomListMainUILogic : public HallScreen {
 public:
  void ShowUI(const Any& param) override;
  void OnUpdate() override;

 private:
  List<RoomFilter> Filters() const override { return {RoomFilter_Open, RoomFilter_Waiting}; }
  std::size_t ListRooms(const List<RoomFilter>& filters) override;
  // Counts what has arrived, including rooms that the filters hide; mShown has just the visible
  // ones.
  std::size_t Received() const override { return Datas<EsportsRooms>().EsportRoomList.size(); }
  void AskForMore() override;
  Line LineOf(int index) const override;
  bool HasFound() const override { return bool(Datas<EsportsRooms>().found); }
  void Find(std::uint32_t room) override;
  void Enter(std::uint32_t room, const std::string& key) override { SendServerEsprotEnterRoom(room, key); }
  void OnReciveEsportInfoSelf();
  void OnClickCreateBtn() { mCreateRoom->ShowUI(); }

  // Filled by ListRooms(); the index given to LineOf() is a place in it.
  List<Ref<EsportsRooms::stESportsBase>> mShown;
  // Set by AskForMore() for first and later pages alike, so the pause also holds after opening.
  double mAskedAt = 0;   // seconds of the clock
  // Mutable because LineOf() is const and yet has to note that the last line was drawn.
  mutable bool mIsAtEnd = false;

  Click mCreateButton{this, "CreateRoomButton", &MatchBattleRoomListMainUILogic::OnClickCreateBtn,
                      "ID_RoomCreate_CreateRoom"};
  Click mJoinButton{this, "JoinButton", [] { SendServerEsprotQuickRoom(); }, "ID_Room_QuickJoin"};
  Part<MatchCreateRoom> mCreateRoom{this, "CreateRoomPanel"};
  // Tells the server when the hall comes into view and when it goes, by one call for each.
  ToldWhileShown mListening{this, SendToServerIntoEsportListenOn, SendToServerIntoEsportListenOff};
  WhileShown mNews{this, &MatchBattleRoomListMainUILogic::ReloadDatas, OnDelegateReciveEsportRoomListInfo};
  WhileShown mEntered{this, &MatchBattleRoomListMainUILogic::OnReciveEsportInfoSelf, OnDelegateReciveEsportInfo};
};
