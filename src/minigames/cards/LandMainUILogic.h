// The card game's hall: its rooms, and who may play where.
#pragma once
#include "handlers/items/items.h"
#include "handlers/minigames/card_lobby.h"
#include "minigames/cards/CardPurses.h"
#include "minigames/cards/PrefabLevelItem.h"

// The player's own face, framed in gold once he has a rank.
class CardFace : public GUIGridCell {
 public:
  void Show();

 private:
  Child<Texture> mHeadIcon{this, "txtHeadIcon"};
  Node mGoldFrame{this, "sprBorderJin"}, mSilverFrame{this, "sprBorderYin"};
};

// ReloadDatas builds the rooms from the table, and the server's messages then write numbers into
// the cells that are already there. A message for a room that isn't in the grid is passed over.
class LandMainUILogic : public Screen {
 public:
  void ShowUI(const Any& param = nullptr) override;
  void ReloadDatas() override;

 private:
  // Adds only the click that leads to a table; the look comes from the level cell, which the card
  // table uses too.
  struct Room : PrefabLevelItem {
    void OnClick() override;
  };
  // The result points into mRooms and may be null. Use it at once and don't keep it, as
  // ReloadDatas fills the grid again.
  Room* RoomOfQueue(std::uint32_t matchQueue);
  void ReceiveArenaInfo(const PROTO_SOCIAL_DDZ::TSCM_DDZ_MATCH_QUEUE_LIST& queues);
  void ReceiveArenaSuccessInfo(const PROTO_SOCIAL_DDZ::TSCM_DDZ_WIN_STREAK& streaks);
  void UpdateBeanCount();
  void OnClickHelpButton();

  Child<Label> mLblTitle{this, "lblTitle", "ID_DDZ_userDescribe_001"};
  Slot<CardPurses> mMoney{this, "Money"};
  // The face and the button mBtnHeadIcon are bound to the same scene object, so a click on the
  // face opens the player's info.
  Slot<CardFace> mFace{this, "btnHeadIcon"};
  GUIGrid<Room> mRooms{this, "grdLevels", "prefabLevelItem"};
  Click mCloseButton{this, "CloseButton", &LandMainUILogic::Close};
  Click mBtnHelp{this, "btnHelp", &LandMainUILogic::OnClickHelpButton};
  Click mBtnHeadIcon{this, "btnHeadIcon", [] { OpenByName("LandInfoUILogic"); }};
  Click mBtnExchange{this, "btnExchange", [] { OpenByName("LandExchangeUILogic"); }, "ID_DDZ_userDescribe_010"};
  WhileShown mPlayers{this, &LandMainUILogic::ReceiveArenaInfo, OnDelegateReceiveDDZArenaInfo};
  WhileShown mStreaks{this, &LandMainUILogic::ReceiveArenaSuccessInfo, OnDelegateReceiveDDZArenaSuccessInfo};
  // Unlike mItems below, which only redraws, this one may also ask for free beans.
  WhileShown mBeans{this, &LandMainUILogic::UpdateBeanCount, OnDelegateReceiveDDZRoleInfo};
  WhileShown mItems{this, &LandMainUILogic::ReloadDatas, OnReceiveDDZChange};
};

void AskForFreeBeans();   // when the player has hardly any left
void AskForCardTasks();   // what each room promises
