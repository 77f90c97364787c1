// What has happened on this voyage: all of it, what it brought the player, and the fights for forts.
#pragma once
#include "handlers/player/role_queries.h"
#include "handlers/worldmap/rich_man.h"
#include "ui/framework/screen.h"
#include "ui/lists/TagUI.h"

namespace PROTO_SOCIAL_RICH_MAN {
struct TlogData;
}

class RichManGameReportUILogic : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void ReloadDatas() override;

 private:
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
  Click mCloseButton{this, "CloseButton", &RichManGameReportUILogic::Close};
  WhileShown mNews{this, &RichManGameReportUILogic::ReloadDatas, OnDelegateReceiveRICH_MAN_REPORT_Success,
                   OnReceiveRichManGameRanking};
};
