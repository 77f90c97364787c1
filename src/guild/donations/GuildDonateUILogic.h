// What members give to their guild, for its level or one of its sciences, and who gave today.
#pragma once
#include "guild/donations/DonationCard.h"
#include "guild/home/GuildExpBar.h"
#include "guild/log/EventPages.h"
#include "handlers/guild/guild.h"
#include "handlers/items/items.h"
#include "handlers/player/currencies.h"
#include "handlers/player/lobby_entry.h"
#include "ui/lists/TabPage.h"
#include "ui/lists/UIListManager.h"

// Two parts that refresh apart from each other. ReloadDatas fills the upper one, the target's
// level, its bar and the cards, from the guild's data. The lower one goes from mRecords through
// ShowRecords into mTexts, and ShowRecord copies a line of these into each cell.
class GuildDonateUILogic : public TabPage {
 public:
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;

 private:
  struct ToDayDonateRecordItem : GUIGridCell {
    Child<Label> mDateValue{this, "DateValue"};
    Node mBackground{this, "Background"};
  };
  void ReloadGuildLevelInfo();
  void ReloadGuildScienceInfo(int science);
  void ShowRecord(ToDayDonateRecordItem& cell, int row);
  void ReadAnew() { mRecords.Begin(); }   // the line had broken
  // The list's number is not used, as mRecords keeps track of how far it has read.
  void AskForMore(int) { mRecords.AskForMore(); }
  void ShowRecords();
  void RefreshUI(ERefreshUI what, const Any& detail);
  void OnReceiveGuildLevelUp() { mExp->ShowLevelUp(); }
  void OnReceiveGuildDayRecord(const PROTO_CLIENT_FLEET::TSM_DAY_RECORD& answer);
  void OnReceiveNewRecord(const PROTO_CLIENT_FLEET::TSM_ADD_DAY_RECORD& news);
  void ShowChangeTypeDialog();

  Child<Label> mDonateNameLabel{this, "LeveLabel"}, mDonateNameValue{this, "LeveValue"},
      mExpValue{this, "DonateExpValue"}, mEffectLabel{this, "NumberLabel", "ID_GuildDonate_Effect"},
      mEffectValue{this, "NumberValue"};
  Slot<GuildExpBar> mExp{this, "Exp"};
  Click mChangeDonateTypeButton{this, "ChangeDonateTypeButton", &GuildDonateUILogic::ShowChangeTypeDialog,
                                "ID_Guild_ChangeType"};
  // Has no method to fill a card, unlike mRows below; ReloadDatas hands one over with each Fill.
  GUIGrid<GuildScienceDonateItem> mDonateItems{this, "DonateItemGrid", "DonateItem"};
  UIListManager<ToDayDonateRecordItem> mRows{this, "DynamicGrid", &GuildDonateUILogic::ShowRecord,
                                             &GuildDonateUILogic::AskForMore, "DynamicListItem"};
  WhileShown mNews{this, &GuildDonateUILogic::RefreshUI, DelegateOnReceiveGuildRefreshUI};
  // Storage and currencies are among these because the cards show what the player holds and limit
  // his count by it.
  WhileShown mChanges{this,
                      &GuildDonateUILogic::ReloadDatas,
                      DelegateOnReceiveGuildDonateChange,
                      DelegateOnReceiveGuildUpdateScience,
                      DelegateOnReceiveGuildUpdateShareItem,
                      OnReceiveStorageUpdate,
                      OnDelegateReceiveUpdateCurrencyInfo};
  WhileShown mLevelUps{this, &GuildDonateUILogic::OnReceiveGuildLevelUp, DelegateOnReceiveGuildLevelUp};
  WhileShown mAnswers{this, &GuildDonateUILogic::OnReceiveGuildDayRecord, DelegateOnReceiveGuildDayRecord};
  // ReadAnew does not redraw; the lines change when the next answer or new record calls
  // ShowRecords.
  WhileShown mLineIsBack{this, &GuildDonateUILogic::ReadAnew, OnReceiveDepotServerEndNext};
  WhileShown mNewRecords{this, &GuildDonateUILogic::OnReceiveNewRecord, DelegateOnReceiveGuildAddDayRecord};
  EventPages mRecords;
  // The index is the row in the list. It is rebuilt as a whole by ShowRecords and can be shorter
  // than mRecords, because records that cannot be put into words are left out.
  List<std::string> mTexts;

 public:
  GuildDonateUILogic();
};
