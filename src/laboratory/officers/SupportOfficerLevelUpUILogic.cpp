// Compares two levels.
#include "laboratory/officers/SupportOfficerLevelUpUILogic.h"

#include "core/sound/ui_sound_player.h"
#include "data/global/crew/officer_sheet.h"
#include "data/global/player/money.h"
#include "data/global/ships/property_texts.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "handlers/crew/support_officers.h"
#include "messages/PROTO_SUPPORT_OFFICER.h"
#include "tables/StdSupportOfficer.h"
#include "tables/StdSupportOfficerLvUP.h"
using PROTO_SUPPORT_OFFICER::TSM_SUPPORT_OFFICER_INFO;

// ShowUI takes the officer and one of his properties, and ReloadDatas sets the value at his level
// beside the one at the next level, or at the highest in the preview. Costs, stock and the button
// to rise are there only while he can rise and the preview is off. OnLevelUp just sends the
// request; the new level is drawn when ReceiveINFO hears of it, and Celebrate adds sound and
// effect.
const TemplateOf<SupportOfficerLevelUpUILogic> kTemplate{"SupportOfficer/SupportOfficerLevelUpFrame"};

void SupportOfficerLevelUpUILogic::ShowUI(const Any& param) {
  if (const auto* property = param.TryGet<OfficerProperty>()) mProperty = *property;
  // A fresh opening starts without the preview, while a restored screen keeps it.
  if (!IsShowUIRestored()) mIsPreview = false;
  Screen::ShowUI(param);
  mEffect.SetActive(false);
}

// Reads the item and the money for one level. An id of 0 or less means no such cost, so the list
// has two entries at most and may be empty.
static Amounts CostOf(const Row<StdSupportOfficerLvUP>& property, int level) {
  Amounts costs;
  for (const auto& [kind, count] : {std::pair("ItemId_", "ItemNum_"), std::pair("MoneyType_", "MoneyTypeNum_")})
    if (const int id = NumberedColumn(property, kind, level); id > 0)
      costs.push_back({id, NumberedColumn(property, count, level)});
  return costs;
}
void SupportOfficerLevelUpUILogic::ReloadDatas() {
  const auto& [officer, row] = mProperty;
  if (!row) return;
  const auto textAt = [&](int level) {
    return GameUtil::GetPropShow(GameUtil::AsShown, row->PropID, ValueAtLevel(row, level));
  };
  const auto own = Datas<SupportOfficers>().GetSupportOfficerProp(officer, row->ID);
  // A property without data counts as level 0.
  const int highest = HighestLevel(row), now = own ? int(own->proplv) : 0;
  // With 10 as the highest, level 4 is compared with 5 and level 10 with itself; the preview takes
  // 10 in each case.
  const int next = mIsPreview ? highest : std::min(now + 1, highest);
  const bool canRise = !mIsPreview && now < highest;
  mLevel->text = Localise("ID_SupportOfficer_LvCur", now);
  mHighest->text = Localise("ID_SupportOfficer_LvNext", highest);
  mNow->text = textAt(now);
  mNext->text = textAt(next);
  mNextTitle->text = Localise(canRise ? "ID_SupportOfficer_Next" : "ID_SupportOfficer_MaxDesc");
  mPreviewButton.SetText(Localise(mIsPreview ? "ID_SupportOfficer_PreviewReturn" : "ID_SupportOfficer_LevelPreview"));
  mPreviewButton.SetActive(now < highest);
  mHighest.SetActive(canRise);
  mUp.SetActive(canRise);
  mStock.SetActive(canRise);
  // For an officer who isn't owned the button can be seen but not pressed.
  mUp->isEnabled = bool(Datas<SupportOfficers>().GetSupportOfficerData(officer->ID));
  // The cost is read at the level to be reached: from 4 to 5 it is that of 5.
  const Amounts costs = canRise ? CostOf(row, next) : Amounts();
  mCosts.Fill(costs.size(), [&](AmountCell& cell, int i) { cell.ShowCost(costs[i]); });
  // One cell for each cost, in the same order, with what the player holds of it.
  mHeld.Fill(costs.size(), [&](AmountCell& cell, int i) {
    cell.ShowGain({costs[i].id, GameUtil::GetCurrencyOrItemNum(costs[i].id)});
  });
}
void SupportOfficerLevelUpUILogic::OnPreview() {
  mIsPreview = !mIsPreview;
  ReloadDatas();
}
void SupportOfficerLevelUpUILogic::OnLevelUp() {
  const auto& [officer, row] = mProperty;
  const auto own = Datas<SupportOfficers>().GetSupportOfficerProp(officer, row->ID);
  SendToServerSUPPORT_OFFICER_LV_UP(std::uint32_t(mProperty.officer->ID), std::uint32_t(mProperty.property->ID));
}

void SupportOfficerLevelUpUILogic::ReceiveINFO(const TSM_SUPPORT_OFFICER_INFO& msg) {
  // News of another officer must neither redraw nor celebrate here.
  if (int(msg.SuOfficerData->SuOfficerStdid) != mProperty.officer->ID) return;
  ReloadDatas();
  Celebrate();
}
// The caller doesn't wait: ReceiveINFO goes on at the co_await, and the effect is hidden half a
// second later.
Routine SupportOfficerLevelUpUILogic::Celebrate() {
  UISoundPlayer::PlayUISound("ui_upgrade");
  mEffect.SetActive(true);
  co_await Seconds(0.5f);
  mEffect.SetActive(false);
}
