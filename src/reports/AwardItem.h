// What the player has won: items that pop up one after the other, and amounts of money and experience.
#pragma once
#include "reports/awards.h"
#include "ui/cells/ItemCell.h"
#include "ui/framework/screen.h"

namespace PROTO_MATCH {
struct TItem;
}

class AwardItem : public ItemCell {   // fragment `ReportLoot`
 public:
  AwardItem();
  void Init() override;
  void InitDrop(std::uint32_t id, std::uint32_t count);   // an unknown item hides the cell
  void PlayEffect();                                      // in its turn; the first seven sparkle

 protected:
  AwardItem(const Nodes& nodes, const char* frame);

 private:
  void OnLanded();
  Child<Sprite> mQuality;
  Child<Sprite> mLockCondition{this, "LockCondition?"};
  Node mExpSprite{this, "ExpSprite?"}, mSparkles{this, "YRLA_ui_jiesuanwupin?"};
};

// Those that weren't there before pop up.
using AwardItems = List<Ref<PROTO_MATCH::TItem>>;
void ShowItems(GUIGrid<AwardItem>& cells, const AwardItems& items);   // as the report lists them
void ShowDrops(GUIGrid<AwardItem>& cells, const AwardItems& items);   // in the order of the storage
AwardItems SumsOf(const AwardItems& items);                           // an entry for each kind
AwardItems Stacked(const AwardItems& items);                          // the same where the rules let them stack

// The same for the career's report, where what is won only once glows.
class NewReportAwardItem : public AwardItem {
 public:
  NewReportAwardItem();
  void SetFirstEffect(bool active);

 private:
  Node mEffect{this, "Effect"};
};

// The player has no card that would give more: he can get one.
class BaseAwardItem : public GUIGridCell {   // fragments `ReportSum` and `ReportPart`
 public:
  enum ReportAwardType {
    Type_AllAward,
    Type_BaseAward,
    Type_MvpAward,
    Type_TeamAward,
    Type_YCardAward,
    Type_FleetAward,
    Type_OtherAward
  };
  void InitPeportAwardItem(int awardType, std::uint32_t count, const std::string& name, ReportAwardType kind);
  void InitAward(int awardType, std::uint32_t count);   // named after its type
  void InitItemAward(std::uint32_t itemId, std::uint32_t count);

 private:
  void OnClickLink();
  void ShowCount(std::uint32_t count, bool isLink);
  Child<Sprite> mAwardType{this, "Icon"};
  Child<Label> mAwardName{this, "Name"}, mAwardCount{this, "Count"};
  Click mLink{this, "link?", &BaseAwardItem::OnClickLink, "ID_BattleReportDianJiJihuo"};
};
