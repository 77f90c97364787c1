// What has happened on this voyage: all of it, what it brought the player, and the fights for forts.
#pragma once
#include "handlers/player/role_queries.h"
#include "handlers/worldmap/raids.h"
#include "handlers/worldmap/rich_man.h"
#include "ui/framework/screen.h"
#include "ui/lists/TagUI.h"
#include "world/gains/FightReports.h"

namespace PROTO_SOCIAL_RICH_MAN {
struct TlogData;
}

// The overrides tell the base class how many fights there are, which one stands at an index and
// where its data is found. Showing them is left to the base.
class VoyageFights : public FightReports {   // a page of the reports
 public:
  VoyageFights() : FightReports({"ID_SLGWAR_FightWin", "ID_SLGWAR_FightLose"}) {}

 private:
  int Count() const override;
  Report ReportAt(int index) const override;
  Ref<PROTO_SOCIAL_SLG_FIGHT::TSCM_FIGHT_DATA> FightOf(const std::string& id) const override;
  void AskForFight(const std::string& id) const override { SendGetSLGFight(id); }
  // A fight asked for through AskForFight comes back later, so it is shown from this delegate and
  // not by the caller.
  WhileShown mFights{this, &VoyageFights::ShowFight, OnDelegateReciveSLGPlunderRecordFightData};
};

class RichManGameReportUILogic : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void ReloadDatas() override;

 private:
  // Types has to stay last: it equals 3, the number of real pages, only while each new page is put
  // before it.
  enum RichManReportType { Zhonghe, Shouyi, Daoguan, Types };
  struct Item : GUIGridCell {
    void UpdateItem(const PROTO_SOCIAL_RICH_MAN::TlogData& entry, int page);
    Child<Sprite> mIcon{this, "Icon"};
    Child<Label> mDesc{this, "Desc"}, mTimeValue{this, "TimeValue"}, mReward{this, "RewardCount"};
  };
  void ShowItem(Item& item, int row);
  void OnPage(int page);

  List<Ref<PROTO_SOCIAL_RICH_MAN::TlogData>> mEntries;
  Child<Label> mTitle{this, "Title", "ID_RichManGameReport"};
  TagUI<LabelledTag> mPages{this, "ReportButtonGrid", &RichManGameReportUILogic::OnPage, "ButtonItem"};
  GUIGrid<Item> mItems{this, "ReportGrid", &RichManGameReportUILogic::ShowItem, "ReportItem"};
  Node mList{this, "List"};
  Part<VoyageFights> mFights{this, "Fights"};
  Click mCloseButton{this, "CloseButton", &RichManGameReportUILogic::Close};
  // Rankings count as news here too, because names can arrive with them (the board rewrites its
  // names on the same delegate), and lines written earlier would keep the old ones.
  WhileShown mNews{this, &RichManGameReportUILogic::ReloadDatas, OnDelegateReceiveRICH_MAN_REPORT_Success,
                   OnReceiveRichManGameRanking};
};
