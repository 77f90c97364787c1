// Lists what can be done for the ship.
#include "ships/adviser/AdviserTabInfo.h"

#include "core/lookups/items.h"
#include "core/text/numbers.h"
#include "data/global/records.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/adviser.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_WARSHIP.h"
#include "ships/adviser/AdviserUILogic.h"
#include "tables/StdAdviserStrongContent.h"
#include "tables/StdAdviserStrongTap.h"
#include "tables/StdNPWarshipPromote.h"
#include "ui/common/feature_locks.h"
#include "ui/common/help.h"

// Shows one tab of advice for the adviser's ship, either as a panel of cosmetics or as a list of
// entries. UpdateInfo chooses by the tab's type and hides the rest. ShowEntries gathers the rows
// of the tab, finds the first in which the ship lags behind and fills a cell for each. The cell
// then sets its texts and buttons, its progress and its items, and its buttons read the row it has
// kept.
void AdviserTabInfo::UpdateInfo(const Row<StdAdviserStrongTap>& tab) {
  enum { kPaints = 2, kTitles, kHeadSkins, kEffects };   // TapInfoType; any other: entries
  SetRootActive(bool(tab));
  if (!tab) return;
  const int type = tab->TapInfoType;
  const auto first = FindMetaData<StdAdviserStrongContent>(tab->subtab1);
  // Every panel is told on each change: the one of this type gets the row, the others get none and
  // hide themselves. So nothing of the former tab stays.
  const auto ifType = [&](int one) { return type == one ? first : Row<StdAdviserStrongContent>(); };
  mPaints->UpdateInfo(ifType(kPaints));
  mTitles->UpdateInfo(ifType(kTitles));
  mHeadSkins->UpdateInfo(ifType(kHeadSkins));
  mEffects->UpdateInfo(ifType(kEffects));
  const bool hasEntries = type < kPaints || type > kEffects;
  mEntries.SetActive(hasEntries);
  if (hasEntries) ShowEntries(tab);
}

// Ships that were promoted to six stars have a second entry; those that may be get a tip about it.
enum class Promotion { None, Possible, Done };
static Promotion PromotionOf(const Ref<AWarship>& ship) {
  const int id = ship ? int(ship->StdWarshipID()) : 0;
  // A row under her own id means that she is the promoted form; a row that names her as
  // FormWarship1 means that she can become one.
  if (FindMetaData<StdNPWarshipPromote>(id)) return Promotion::Done;
  return FirstRow(&StdNPWarshipPromote::FormWarship1, id) ? Promotion::Possible : Promotion::None;
}
void AdviserTabInfo::ShowEntries(const Row<StdAdviserStrongTap>& tab) {
  const auto ship = Owner<AdviserUILogic>().Warship();
  const bool isHull = tab->CapacityType == PROTO_WARSHIP::EFIGHT_CAPACITY_Warship;
  const Promotion promotion = isHull ? PromotionOf(ship) : Promotion::Done;
  // A hull's tab has one entry, or two if a promotion is possible or done. Other tabs go by
  // subtabnum, but try at least one column.
  const int most = promotion == Promotion::None ? 1 : isHull ? 2 : std::max(1, tab->subtabnum);
  List<Row<StdAdviserStrongContent>> entries;
  // A column of 0 ends the list, while an id without a row is only passed over: 11, 0, 12 gives at
  // most one entry.
  for (int i = 1; i <= most && NumberedColumn(tab, "subtab", i) > 0; ++i)
    if (const auto entry = FindMetaData<StdAdviserStrongContent>(NumberedColumn(tab, "subtab", i)))
      entries.push_back(entry);
  // Without a ship nothing lags and no entry is recommended.
  const auto lagging = std::ranges::find_if(entries, [&](auto& entry) { return ship && LagsBehind(*ship, *entry); });
  mEntries.Fill(entries.size(), [&](AdviserTabInfoItem& cell, int i) {
    // If promotion is only possible, the second entry appears as a tip. Only the first lagging
    // entry is marked, even if later ones lag too.
    cell.UpdateInfo(entries[i], i == 0 || promotion == Promotion::Done, entries.begin() + i == lagging);
  });
}

void AdviserTabInfo::AdviserTabInfoItem::UpdateInfo(const Row<StdAdviserStrongContent>& content, bool isFull,
                                                    bool isRecommended) {
  mContent = content;
  mInfo.SetActive(isFull);
  mRebuild.SetActive(!isFull);
  mRecommend.SetActive(isRecommended);
  // Both forms get the texts, whichever of them is shown.
  mTitle->text = mTipTitle->text = ToText(content->ButtonDescribe);
  mTarget->text = mTip->text = Localise(content->Target);
  mGetWeapon.SetActive(content->Itemsource);
  mGetRes.SetActive(content->Materialsource);
  mGoTo.SetActive(content->SkipIntensive);
  mGoTo->normalSprite = isRecommended ? "primary" : "secondary";   // what comes next
  // Comes after the buttons are switched on or off, so that they are laid out as they now stand.
  mButtons->Reposition();
  ShowProgress();
  ShowItems();
}
void AdviserTabInfo::AdviserTabInfoItem::ShowProgress() {
  const auto ship = Owner<AdviserUILogic>().Warship();
  const float progress = ship ? GetProgress(*ship, *mContent) : 0;
  // An entry without an aim in its row still gets a bar if the ship has made some progress.
  const bool hasAim = mContent->Progress > 0 || progress > 0;
  mProgress.SetActive(hasAim);
  mProgressText.SetActive(hasAim);
  mProgress->Set(progress);
  // Progress is a fraction: 0.4567 is shown as 45.67.
  mProgressText->text = Format(ToText(mContent->ProgressDes), GameUtil::Round(progress * 100, 2));
}
void AdviserTabInfo::AdviserTabInfoItem::ShowItems() {
  const auto names = GetPropertyList<std::string>(mContent, "Explain"),
             icons = GetPropertyList<std::string>(mContent, "Icon");
  // The clamp keeps a negative ItemNum, or one larger than the list of names, from asking for
  // cells that have no data.
  mItems.Fill(std::size_t(std::clamp(mContent->ItemNum, 0, int(names.size()))), [&](Item& cell, int i) {
    std::string icon = icons[std::size_t(i)];
    std::ranges::replace(icon, '\\', '/');
    // An item without a name is hidden but keeps its place, so the names, icons and qualities stay
    // in step.
    cell.SetRootActive(!names[std::size_t(i)].empty());
    cell.mName->text = Localise(names[std::size_t(i)]);
    // The numbered columns count from 1, the cells from 0.
    cell.mFrame->spriteName = GameUtil::GoodsFrame(NumberedColumn(mContent, "item_quality", i + 1));
    cell.mIcon->path = "Gui/" + icon;
  });
}

void AdviserTabInfo::AdviserTabInfoItem::OnBtnGetWeaponClick() {
  // Things are asked for as one plain list; materials, below, can be split by colour.
  Owner<AdviserUILogic>().OpenGoTo(SourcesOf::Things, mContent->Itemsource);
}
void AdviserTabInfo::AdviserTabInfoItem::OnBtnGetResClick() {
  Owner<AdviserUILogic>().OpenGoTo(SourcesOf::Materials, mContent->Materialsource);
}
void AdviserTabInfo::AdviserTabInfoItem::OnBtnGetGoToClick() {
  FunctionPreviewHelper::ShowFunciton(mContent->SkipIntensive);
}
void AdviserTabInfo::AdviserTabInfoItem::OnBtnHelpClick() { ShowHelp(ToText(mContent->describe)); }
