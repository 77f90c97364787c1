// Chooses pictures and names, and lets items pop up.
#include "reports/AwardItem.h"

#include "core/doors/toasts.h"
#include "core/lookups/feature_switches.h"
#include "core/lookups/items.h"
#include "core/scenes/scene_objects.h"
#include "core/sound/ui_sound_player.h"
#include "data/global/player/money.h"
#include "data/global/player/player.h"
#include "engine/lang/localise.h"
#include "engine/widgets/controls.h"
#include "engine/widgets/tween.h"
#include "messages/PROTO_MATCH.h"
#include "tables/StdItem_Stuff.h"
#include "ui/common/QuickUI.h"

// Fills the cells of battle reports with items and with amounts. ShowDrops sorts a copy of the
// items and hands it to ShowItems, which fills the grid through InitDrop and may then start
// PlayEffect on its cells; the end of each cell's tween leads to OnLanded. SumsOf and Stacked
// merge entries beforehand and differ only in which items they let merge. BaseAwardItem shows an
// amount by award type or by item, and can put a link in place of the number.
AwardItem::AwardItem()
    : AwardItem({"Icon", "Name", "Count", "StarLevel", "LimitTime", "LimitTime/LimitTimeValue"}, "Sprite") {}
AwardItem::AwardItem(const Nodes& nodes, const char* frame) : ItemCell(nodes), mQuality(this, frame) {
  mMarksOwn = false;
}

void AwardItem::Init() {
  ItemCell::Init();
  // The subscription is made once here, so PlayEffect can restart the tween without adding a
  // second handler.
  if (const auto pop = mRoot->Get<TweenScale>()) pop->onFinished += {this, &AwardItem::OnLanded};
}

// Without a known item the rest of the set-up is skipped, because quality, lock and experience are
// all read from its row.
void AwardItem::InitDrop(std::uint32_t id, std::uint32_t count) {
  SetActive(ShowItem(id, GameUtil::SpiltMoney(count)));
  if (!Item()) return;
  const bool isExperience = GameUtil::ItemIsExpMember(Item());
  mQuality->spriteName = GameUtil::GoodsFrame(Item()->item_quality);
  if (mLockCondition) mLockCondition->SetAlpha(Item()->item_type == EItemType_Condition ? 1 : 0);
  mExpSprite.SetActive(isExperience);
  if (isExperience) mStar.SetActive(false);
}

// Sparkles go off first, and only OnLanded turns them on again, so a cell without a TweenScale
// shows none.
void AwardItem::PlayEffect() {
  constexpr float kFirst = 0.5f, kNext = 0.15f;   // seconds
  mSparkles.SetActive(false);
  const auto pop = mRoot->Get<TweenScale>();
  if (!pop) return;
  // The delay grows with the place in the grid: cell 0 starts after 0.5 s, cell 3 after 0.5 + 3 ×
  // 0.15 = 0.95 s.
  pop->delay = kFirst + kNext * float(Index());
  pop->PlayForward();
  pop->ResetToBeginning();
}
void AwardItem::OnLanded() {
  constexpr int kMostSparkles = 7;
  mSparkles.SetActive(Index() < kMostSparkles);
  UISoundPlayer::PlayClick("ui_card", 0.5f);
}

// An item without a row counts as 0 and so stands among those whose showsort is 0.
static int PlaceOf(const Ref<PROTO_MATCH::TItem>& item) {
  const auto row = FindMetaData<StdItem_Stuff>(int(item->stdId));
  return row ? row->showsort : 0;
}
// A sum stays where its item first appeared, so the order of the input survives. An item that may
// not stack gets an entry each time: with A×2, B×1, A×3 the result is A×5, B×1 if A stacks,
// otherwise all three entries.
static AwardItems AddedUp(const AwardItems& items, bool (*stacks)(std::uint32_t item)) {
  AwardItems sums;
  for (const auto& item : items) {
    const auto same = std::ranges::find_if(sums, [&](auto& one) { return one->stdId == item->stdId; });
    if (same != sums.end() && stacks(item->stdId))
      (*same)->num += item->num;
    else
      sums.push_back(*item);
  }
  return sums;
}
AwardItems SumsOf(const AwardItems& items) {
  return AddedUp(items, [](std::uint32_t) { return true; });
}
AwardItems Stacked(const AwardItems& items) {
  return AddedUp(items, [](std::uint32_t id) {
    // An item without a row never stacks, and a limit of 0 or 1 means the same.
    const auto row = FindMetaData<StdItem_Stuff>(int(id));
    return row && row->stack_limit >= 2;
  });
}

void ShowItems(GUIGrid<AwardItem>& cells, const AwardItems& items) {
  // The size must be read before Fill changes it. Only the number of items is compared: going from
  // 5 to 6 makes all six pop up, while five others in place of five appear without the effect.
  const bool isNew = cells.Size() != int(items.size());
  cells.Fill(items.size(), [&](AwardItem& cell, int i) { cell.InitDrop(items[i]->stdId, items[i]->num); });
  for (int i = 0; isNew && i < cells.Size(); ++i) cells[i].PlayEffect();
}
void ShowDrops(GUIGrid<AwardItem>& cells, const AwardItems& items) {
  AwardItems sorted = items;
  // The sort is stable, so items with the same showsort keep the order of the report.
  std::ranges::stable_sort(sorted, {}, PlaceOf);
  ShowItems(cells, sorted);
}

NewReportAwardItem::NewReportAwardItem()
    : AwardItem({"ItemIcon", "ItemName", "ItemHaveNumber", "Star", "LimitTime?", "LimitTimeValue?"},
                "QualityBackground") {}
void NewReportAwardItem::SetFirstEffect(bool active) {
  GameUtil::CreateParticle2(mEffect, active ? "YRLA_fx_ui_PveCareerMainFrame_RewardGrid" : "");
}

// Amounts

namespace {
struct AwardLook {
  const char *icon, *name;
};
}
// Icon and name key come from one table, so that both ways of showing an amount by type agree. An
// unlisted type gets empty strings.
static AwardLook LookOf(int awardType) {
  switch (awardType) {
    case AwardType_Experience: return {GameUtil::IsDomesticArea() ? "奖励02" : "奖励06", "ID_Battle_ReportJunGang"};
    case AwardType_Gold: return {"奖励01", "ID_Battle_ReportYinBi"};
    case AwardType_Points: return {"奖励03", "ID_Battle_ReportJiFen"};
    case AwardType_Honour: return {"荣誉代币", "ID_Battle_ReportRongYu"};
    default: return {"", ""};
  }
}

void BaseAwardItem::ShowCount(std::uint32_t count, bool isLink) {
  mAwardCount->text = GameUtil::SpiltMoney(count);
  mAwardCount.SetActive(!isLink);
  mLink.SetActive(isLink);
}

// The icon is shown for Type_AllAward only, whose cells are named after the award type; the other
// kinds use the name passed in.
void BaseAwardItem::InitPeportAwardItem(int awardType, std::uint32_t count, const std::string& name,
                                        ReportAwardType kind) {
  constexpr std::uint32_t kNothing = 99999;   // the card is active, but gave nothing
  mAwardType->spriteName = LookOf(awardType).icon;
  mAwardType.SetActive(kind == Type_AllAward);
  mAwardName->text = kind == Type_AllAward ? Localise(LookOf(awardType).name) : name;   // these stand above the others
  // For Type_YCardAward a count of 0 brings the link, while 99999 of experience shows a plain 0.
  // The link test uses the original count, so turning 99999 into 0 doesn't bring up the link.
  const bool gaveNothing = kind == Type_YCardAward && awardType == AwardType_Experience && count == kNothing;
  ShowCount(gaveNothing ? 0 : count, kind == Type_YCardAward && count == 0);
  SetRootActive(true);
}

void BaseAwardItem::InitAward(int awardType, std::uint32_t count) {
  mAwardName->text = Localise(LookOf(awardType).name);
  mAwardType->spriteName = LookOf(awardType).icon;
  mAwardCount->text = GameUtil::SpiltMoney(count);
  SetRootActive(true);
}

// An unknown item returns before anything is touched, so the cell keeps its former content and
// visibility.
void BaseAwardItem::InitItemAward(std::uint32_t itemId, std::uint32_t count) {
  const auto item = FindMetaData<StdItem_Stuff>(int(itemId));
  if (!item) return;
  constexpr int kMoney = 2;   // currency_type
  mAwardName->text = ToText(item->item_name);
  mAwardType.SetActive(item->currency_type == kMoney);
  if (mAwardType.IsActive()) mAwardType->spriteName = GameUtil::GetCurrencyIcon(item->item_to_xxx_param1);
  ShowCount(count, false);
  SetRootActive(true);
}

void BaseAwardItem::OnClickLink() {
  constexpr int kFirstRanks = 2;   // newcomers aren't led to a shop
  // Ranks 1 and 2 get a toast that names rank 3, the first one let through. From there on the
  // window opens if QuickUI has it; otherwise the click does nothing.
  if (Datas<Player>().MilitaryRank() <= kFirstRanks)
    ShowToast(Localise("ID_ArsenaNeedMilitaryRankLevel", kFirstRanks + 1), Refusal);
  else if (QuickUI::HasQuickUI(QuickUI_ChongZhi))
    QuickUI::ShowQuickUI(QuickUI_ChongZhi);
}
