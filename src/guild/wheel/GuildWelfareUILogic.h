// The guild's wheel: a light runs round twelve prizes and rests on the one that was drawn. One press may use up all
// draws.
#pragma once
#include "engine/scene/routine.h"
#include "guild/log/EventPages.h"
#include "handlers/guild/guild.h"
#include "handlers/player/lobby_entry.h"
#include "handlers/shops/shops.h"
#include "ui/lists/TabPage.h"
#include "ui/lists/UIListManager.h"

namespace PROTO_SHOP {
struct TShopGoods;
struct TShopItem;
}

class GuildWelfareUILogic : public TabPage {
 public:
  GuildWelfareUILogic();
  ~GuildWelfareUILogic() override;
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;
  void HideUI() override;   // nothing more is drawn
  void ReloadDatas() override;

 private:
  static constexpr int kPanels = 12;
  struct ShopItem : GUIGridCell {
    void ReloadDatas(std::uint32_t itemId);
    void SetBackgroundLight(bool isOn) {
      mBackgroundLight.SetActive(isOn);
      mLightPanel.SetActive(false);
    }
    void Flash() { mLightPanel.SetActive(true); }
    Child<Sprite> mStageStar{this, "StageStar"}, mPrizeStage{this, "PrizeStage"};
    Child<Texture> mPrizeIcon{this, "PrizeIcon"};
    Child<Label> mPrizeName{this, "PrizeName"};
    Node mBackgroundLight{this, "BackgroundLight"}, mLightPanel{this, "LightPanel"};
    std::uint32_t mItemId = 0;
  };
  struct WelfareItem : GUIGridCell {
    Child<Label> mLuckDrawVelue{this, "LuckDrawVelue"};
    Node mBackground{this, "Background"};
  };

  Routine LotteryStart();   // one draw, or all that are left
  Routine Roll(int to, bool isSlow);
  int PanelOf(std::uint32_t itemId);   // puts it there, if none shows it
  void Light(int panel);               // -1: none
  bool AskToDraw();                    // false: there is nothing to draw from
  void AskForPool();
  void SetLotteryButtonStatus();
  void End();

  void OnClickStartButton();
  void OnClickOneKeyLotteryButton();
  void OnReceiveShopFleetLotteryReward(const PROTO_SHOP::TSM_SHOP_LOTTERY& answer);
  void OnReceivePool();
  void ShowRecord(WelfareItem& cell, int row);
  void ReadAnew() { mRecords.Begin(); }   // the line had broken
  void AskForMore(int) { mRecords.AskForMore(); }
  void ReLoadRecordItem();   // once the light has told what was won
  void OnReceiveGuildDayRecord(const PROTO_CLIENT_FLEET::TSM_DAY_RECORD& answer);
  void OnReceiveNewRecord(const PROTO_CLIENT_FLEET::TSM_ADD_DAY_RECORD& news);

  Slot<ShopItem> mShopItems[kPanels]{{this, "1_1PrizePanel"}, {this, "1_2PrizePanel"}, {this, "1_3PrizePanel"},
                                     {this, "2_1PrizePanel"}, {this, "2_2PrizePanel"}, {this, "2_3PrizePanel"},
                                     {this, "3_1PrizePanel"}, {this, "3_2PrizePanel"}, {this, "3_3PrizePanel"},
                                     {this, "4_1PrizePanel"}, {this, "4_2PrizePanel"}, {this, "4_3PrizePanel"}};
  Child<Label> mLuckTimeVelue{this, "LuckTimeVelue"}, mStartLabel{this, "StartButton/Label"};
  Click mStartButton{this, "StartButton", &GuildWelfareUILogic::OnClickStartButton};
  Node mStartBurst{this, "YRLA_ui_zhanduijiangli"};
  Click mOneKeyLotteryButton{this, "OneKeyLotteryButton", &GuildWelfareUILogic::OnClickOneKeyLotteryButton};
  UIListManager<WelfareItem> mRows{this, "LuckDrawListGrid", &GuildWelfareUILogic::ShowRecord,
                                   &GuildWelfareUILogic::AskForMore, "LuckDrawListItem"};
  WhileShown mPrizes{this, &GuildWelfareUILogic::OnReceiveShopFleetLotteryReward,
                     NetDataReceiver_Depot::OnReceiveShopFleetLotteryReward};
  WhileShown mPools{this, &GuildWelfareUILogic::OnReceivePool, DelegateOnReceiveHandleShopAllItem};
  WhileShown mCounts{this, &GuildWelfareUILogic::ReloadDatas, OnReceiveShopGuildRed, OnReceiveShopRefresh,
                     OnReceiveGuildDrawItem};   // others draw, too
  WhileShown mOldRecords{this, &GuildWelfareUILogic::OnReceiveGuildDayRecord, DelegateOnReceiveGuildDayRecord};
  WhileShown mLineIsBack{this, &GuildWelfareUILogic::ReadAnew, OnReceiveDepotServerEndNext};
  WhileShown mNewRecords{this, &GuildWelfareUILogic::OnReceiveNewRecord, DelegateOnReceiveGuildAddDayRecord};

  EventPages mRecords;
  List<std::string> mTexts;
  std::optional<Routine> mRun, mRoll;   // the draws; the light
  std::uint32_t mPrize = 0;             // that the light has yet to tell; 0: none has come
  int mShownPool = -1, mLit = -1;       // a shop item; a panel
  bool mIsOnKeyLottery = true;          // one press draws all
};
