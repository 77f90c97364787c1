// Marks what the last rank has brought.
#include "ships/keepsakes/ExclusiveRankSubUILogic.h"

#include "core/doors/toasts.h"
#include "data/global/ships/keepsake_growth.h"
#include "data/global/ships/property_texts.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_KEEPSAKE.h"
#include "tables/StdKeepsake.h"
#include "tables/StdKeepsakeProp.h"
#include "tables/StdPropShow.h"
using PROTO_KEEPSAKE::TKeepsake, PROTO_KEEPSAKE::TSubProp;

// Draws the rank with its price and properties, and marks what the last step brought. Changed
// remembers the record before the step in mBefore, and Draw compares each line with it until
// ShowUI clears it. OnUp sends the request after checking the rank and the level, and OnPropertys
// lists from the tables what the kind can have.
const TemplateOf<ExclusiveRankSubUILogic> kTemplate{"Exclusive/ExclusiveRankSubFrame"};

void ExclusiveRankSubUILogic::ShowUI(const Any& param) {
  // Cleared before the base runs, so that the marks of an earlier visit aren't drawn again.
  mBefore = nullptr;
  KeepsakeStep::ShowUI(param);
  if (!IsShowUIRestored()) ClosePropertys();
  CloseSuccess();
}

static bool CanGainRank(const TKeepsake& keepsake) {
  const auto kind = KindOf(keepsake);
  return kind && int(keepsake.Rank) < kind->MaxRank;
}

// A rank that brings a new property is about that one alone.
static Gain GainAtRank(const TSubProp& property, const TKeepsake& before, const TKeepsake& now) {
  const Gain gain = GainOf(property, before);
  // From 2 properties to 3, a Raised one is turned into None and the New one stays; from 3 to 3,
  // Raised stays.
  return gain == Gain::Raised && now.SubPropS.size() != before.SubPropS.size() ? Gain::None : gain;
}

void ExclusiveRankSubUILogic::Draw(const TKeepsake& keepsake) {
  const bool canRise = CanGainRank(keepsake);
  ShowRank(sprRankCur, keepsake.Rank);
  // At the top rank 0 is passed, as there is no next one.
  ShowRank(sprRankNext, canRise ? keepsake.Rank + 1 : 0);
  lblRankInfoUpTitle1.SetActive(canRise);
  lblRankInfoMaxRankTips.SetActive(!canRise);
  const auto properties = InOrder(keepsake, Ids::Down);
  grdRankProp.Fill(properties.size(), [&](GrownLine& line, int i) {
    line.Show(*properties[i], mBefore ? GainAtRank(*properties[i], *mBefore, keepsake) : Gain::None);
  });
  goCost.SetActive(canRise);
  btnUp.SetActive(canRise);
  List<CostItem> bill;
  // At the top rank no cost is worked out, and the bill is empty.
  if (canRise) AddMoneyLast(bill, CostOfRank(keepsake));
  ShowBill(bill);
}

// With several gains the last one of the list is celebrated.
void ExclusiveRankSubUILogic::Changed(const TKeepsake& before, const TKeepsake& now) {
  mBefore = before;
  for (const auto& property : InOrder(now, Ids::Down)) {
    const Gain gain = GainAtRank(*property, before, now);
    if (gain == Gain::None) continue;
    lblPropTitle.SetActive(gain == Gain::New);
    mGain->Show(*property, gain, SameIn(before, *property));
    // Later gains overwrite mGain, but a panel that is already open isn't opened again.
    if (!prefabPnlUpSuccess.IsActive()) ShowSuccess(prefabPnlUpSuccess);
  }
}

void ExclusiveRankSubUILogic::OnUp() {
  const TKeepsake& keepsake = Shown();
  if (!CanGainRank(keepsake)) return;
  const int needed = LevelForNextRank(keepsake);
  // With 20 needed, level 18 gets a toast naming 20 and nothing is sent; level 20 passes.
  if (int(keepsake.Level) < needed) return ShowToast(Localise("ID_ExclusiveKeepsakeRank_PleaseUpto", needed));
  SendServerKeepSakeRankUp(keepsake.KeepsakeID);
}

// All that it may get; never what its main property is.
void ExclusiveRankSubUILogic::OnPropertys() {
  const auto kind = KindOf(Shown());
  const auto main = FindMetaData<StdKeepsakeProp>(int(Shown().MainProp));
  auto rows = kind ? RowsWhere(&StdKeepsakeProp::PropLibraryID, kind->SubPropLibrary) : List<Row<StdKeepsakeProp>>();
  // Compared by PropID, not by row, so any other row of the same property goes too.
  std::erase_if(rows, [&](auto& row) { return main && row->PropID == main->PropID; });
  Sort(rows, [](auto& a, auto& b) { return a->RareProp > b->RareProp; });
  grdProperty.Fill(rows.size(), [&](RankPropertyItem& cell, int i) { cell.UpdateInfo(*rows[i]); });
  prefabPnlPropertys.SetActive(true);
  grdProperty.ShowFromStart();
}
void ExclusiveRankSubUILogic::RankPropertyItem::UpdateInfo(const StdKeepsakeProp& property) {
  const auto show = FindMetaData<StdPropShow>(property.PropID);
  const auto text = [&](float value) {
    return Format("{0}{1}", GameUtil::PropShownValue(property.PropID, value), GameUtil::PropUnit(property.PropID));
  };
  ShowRarity(Row<StdKeepsakeProp>(&property));
  // StageMin1 and StageMax3 are given as the range. Without a StdPropShow row all three texts are
  // empty.
  lblRankPropName->text = show ? ToText(show->Name) : "";
  lblPerpertyValue1->text = show ? text(property.StageMin1) : "";
  lblRankPropValue->text = show ? text(property.StageMax3) : "";
}
