/*
 * Lets the player choose a course, then unlocks it or opens its lessons. A touch on a cell sets
 * mType through SetCurSelectShipItem, and ReloadDatas redraws the cells, the tips and the price
 * from the tables and the NoviceGuidance data. The button's caption and its action both rest on
 * LeadsToLessons, so they agree. Unlocking is only asked of the server; the screen changes when
 * its news arrives.
 */
#include "tasks/courses/GuideSelectShipUILogic.h"

#include "core/device/path_manager.h"
#include "core/doors/toasts.h"
#include "core/lookups/ship_names.h"
#include "core/text/calendar.h"
#include "core/text/server_time.h"
#include "data/global/activities/beginners.h"
#include "data/global/player/money.h"
#include "data/global/player/player.h"
#include "data/global/player/whole_datas.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_NOVICE_GUIDANCE.h"
#include "messages/PROTO_ROLE.h"
#include "tables/StdNoviceGuidance.h"
#include "tables/StdNoviceGuidancePurchase.h"
#include "tasks/courses/GuideTaskUILogic.h"

const TemplateOf<GuideSelectShipUILogic> kTemplate{"GuideSelectShipFrame"};

void GuideSelectShipUILogic::OnOpen(const Any&) { mType = 0; }
void GuideSelectShipUILogic::ShowUI(const Any& param) {
  // Asked before the screen is drawn, so the first drawing uses what is already known and later
  // news draws it again.
  OnSendToServerGuidanceWarShipInfo();
  Screen::ShowUI(param);
}

// Prices go by how many courses are unlocked, not by which: with two unlocked, row 3 is the next
// price. Past the last row there is none.
static Row<StdNoviceGuidancePurchase> NextPrice() {
  return FindMetaData<StdNoviceGuidancePurchase>(int(Datas<NoviceGuidance>().GetGuidanceWarshipInfUnlockCount()) + 1);
}
static bool LeadsToLessons(int type) {   // also where no more courses are sold
  return Datas<NoviceGuidance>().IsUnlocked(type) || !NextPrice();
}

static int BegunType() {   // 0: the server hasn't told yet, or there is none
  int type = 0;
  // The last match in the table wins: if the first and third rows are both open and unlocked, the
  // third is chosen.
  for (const auto& row : EveryRow<StdNoviceGuidance>())
    if (row->IsOpen && Datas<NoviceGuidance>().IsUnlocked(row->type)) type = row->type;
  return type;
}

void GuideSelectShipUILogic::ReloadDatas() {
  // Fills only an empty choice, so it can't override a touch. While BegunType finds nothing, the
  // next reload tries again.
  if (!mType && !Datas<WholeDatas>().GuideFinish) mType = BegunType();   // a newcomer goes on there
  const auto rows = SortedBy(&StdNoviceGuidance::GuidanceOrder, EveryRow<StdNoviceGuidance>());
  mShips.Fill(rows.size(), [&](ShipItem& cell, int i) { cell.UpdateInfo(rows[i], rows[i]->type == mType); });
  mTips.SetActive(!mType);
  mSelect.SetActive(mType);
  // No choice counts as unlocked here, which keeps the cost hidden.
  ShowPrice(NextPrice(), !mType || LeadsToLessons(mType));
}
void GuideSelectShipUILogic::SetCurSelectShipItem(int type) {
  mType = type;
  ReloadDatas();
}

void GuideSelectShipUILogic::ShowPrice(const Row<StdNoviceGuidancePurchase>& price, bool isUnlocked) {
  const auto role = Datas<Player>().PlayerInfo;
  const int days = role ? GameUtil::DelayDayTimer(role->CreateTime, CurServerTime()) : 0;
  // A price with no currency or an amount of zero shows no cost, though the course may still have
  // to be unlocked.
  const bool costs = !isUnlocked && price && price->GuidanceCurrency && price->GuidanceCurrencyNum;
  const bool hasBegun = Datas<NoviceGuidance>().GetGuidanceWarshipInfUnlockCount() > 0;
  mSelect.SetText(Localise(isUnlocked ? "ID_Guide_btnSelect_Goto" : "ID_Guide_btnSelect_Unlock"));
  mCostIcon.SetActive(costs);
  mCost.SetActive(costs);
  // UnlockLevel is compared with days since the role was made, not with a level. At 3 the tip
  // shows for days 0 and 1 and goes at day 2, as 2 < 3 - 1 is false. It needs a chosen course and
  // at least one already unlocked.
  mCostTips.SetActive(mType && price && hasBegun && days < price->UnlockLevel - 1);
  mCostTips->text = Localise("ID_Guide_FreeTomorrow");
  if (!costs) return;
  mCostIcon->spriteName = GameUtil::GetCurrencyIcon(price->GuidanceCurrency);
  mCost->text = Format("x{0}", price->GuidanceCurrencyNum);
}
// Nothing is marked as unlocked here. The button keeps its caption until the server's news reloads
// the screen.
void GuideSelectShipUILogic::OnbtnSelectClick() {
  if (LeadsToLessons(mType))
    Open<GuideTaskUILogic>(mType);
  else
    OnSendToServerGuidanceUnlockWarShip(mType);
}

void GuideSelectShipUILogic::ShipItem::UpdateInfo(const Row<StdNoviceGuidance>& row, bool isSelected) {
  mRow = row;
  const bool isUnlocked = Datas<NoviceGuidance>().IsUnlocked(row->type);
  mType->spriteName = GameUtil::GetGuideUIShipType(row->type);
  mName->text = GameUtil::GetShipTypeNameLong(row->type);
  mFirstLine->text = ToText(row->GuidanceNotice1);
  mSecondLine->text = ToText(row->GuidanceNotice2);
  mPicture->path = PathManager::GetNewGuideSelectShipTypeIconPath(row->GuidanceResourcesB);
  mSelected.SetActive(isSelected);
  // The lock and the mask are independent: the lock tells what this player has unlocked, the mask
  // whether the table offers the course at all.
  mLock.SetActive(!isUnlocked);
  mUnlock.SetActive(isUnlocked);
  mMask.SetActive(!row->IsOpen);
}
void GuideSelectShipUILogic::ShipItem::OnClick() {
  // A course that isn't offered can't be chosen, and the former choice stays.
  if (mRow->IsOpen)
    Owner<GuideSelectShipUILogic>().SetCurSelectShipItem(mRow->type);
  else
    ShowToast(Localise("ID_Guide_ShipSelect_NotOpen"));
}
