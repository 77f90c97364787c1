// Who did what in the guild, day by day.
#pragma once
#include "guild/GuildDialog.h"
#include "guild/log/EventPages.h"
#include "handlers/player/lobby_entry.h"
#include "ui/cells/VIPItem.h"
#include "ui/lists/UIListManager.h"

// Connects the guild log's list with EventPages. Opening it or regaining the connection starts
// again from the first page, and the list asks for more through AskForMore. Answers and news
// arrive only while the dialog is shown, by way of the WhileShown members.
class GuildDynamicUILogic : public GuildDialog {
 public:
  void ShowUI(const Any& param = nullptr) override;
  void ReloadDatas() override;

 private:
  struct Row {
    std::string text;   // of the event; of the day, when there is none
    // Null marks a heading; DynamicItem chooses its layout by this alone.
    EventPages::Event event;
  };
  struct DynamicItem : GUIGridCell {
    void ReloadDatas(const Row& row);
    Node mBGItem{this, "BGItem"};
    Child<Label> mDataTime{this, "DataTime"}, mDateValue{this, "DateValue"},
        mDynamicTimeTitle{this, "DynamicTimeTitle"};
    Slot<VIPItem> mVIPItem{this, "VIPPanel"};
  };
  void ShowRow(DynamicItem& cell, int row);
  void ReadAnew() { mEvents.Begin(); }   // the line had broken
  // The list's argument is ignored, because EventPages works out the start number from the events
  // it holds.
  void AskForMore(int) { mEvents.AskForMore(); }
  void ReceiveGuildDynamic(const PROTO_CLIENT_FLEET::TSM_DYNAMIC& answer);
  void OnReceiveAddDynamic(const PROTO_CLIENT_FLEET::TSM_ADD_DYNAMIC& news);

  UIListManager<DynamicItem> mDynamics{this, "DynamicGrid", &GuildDynamicUILogic::ShowRow,
                                       &GuildDynamicUILogic::AskForMore, "DynamicListItem"};
  Click mCloseButton{this, "CloseButton", &GuildDynamicUILogic::OnClose};
  WhileShown mAnswers{this, &GuildDynamicUILogic::ReceiveGuildDynamic, DelegateOnReceiveGuildDynamic};
  WhileShown mLineIsBack{this, &GuildDynamicUILogic::ReadAnew, OnReceiveDepotServerEndNext};
  WhileShown mNews{this, &GuildDynamicUILogic::OnReceiveAddDynamic, DelegateOnReceiveAddDynamic};
  EventPages mEvents{[](int start, int count) { OnSendToServerGuildAskDynamic(start, count); }};
  // Rebuilt by each ReloadDatas. ShowRow's index points into this, not into the events, since
  // headings take up rows too.
  List<Row> mRows;
};
