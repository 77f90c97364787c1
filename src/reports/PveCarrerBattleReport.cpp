// After a defeat the rules may know a ship or some items that would help.
#include "reports/PveCarrerBattleReport.h"

#include <ranges>

#include "core/doors/tips.h"
#include "core/lookups/items.h"
#include "core/lookups/report_fields.h"
#include "core/text/durations.h"
#include "data/global/career/career.h"
#include "data/global/matches/battle_reports.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "engine/view/controls.h"
#include "messages/PROTO_MATCH.h"
#include "tables/StdCampaignAward.h"
#include "tables/StdCampaignCheckPoint.h"
#include "tables/StdFailPush.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdWarship.h"
#include "ui/framework/touch.h"
using namespace PROTO_MATCH;

static const TemplateOf<PveCarrerBattleReport> kTemplate{"BattlePveCarrerReportFrame"};

void PveCarrerBattleReport::ShowFirstPage() {
  mJieSuanButton->Set(true);
  // Called directly so that the pages agree with the toggles, whatever Set itself sets off.
  OnTab();
}
void PveCarrerBattleReport::OnTab() {
  mJieSuan.SetActive(mJieSuanButton->Value());
  mTongJi.SetActive(mTongjiButton->Value());
}

// Tells a defeat by the clock from a defeat by losses: one ship of the player's camp with no death
// recorded is enough. A null own gives false.
static bool IsAnyAfloat(const BattleReports::Report& report, const Ref<TReportPlayer>& own) {   // of the player's fleet
  return own && AnyOf(report.Players, [&](auto& player) {
           return player->Camp == own->Camp && BattleReports::GetReportPlayerField(player, EReportField_Die) == 0;
         });
}
void PveCarrerBattleReport::Fill(const Report& report, const Ref<ReportPlayer>& own) {
  // Set before anything else, as InitRecomend below and OnClose much later both go by this member.
  // Someone without a line of his own counts as not having won.
  mHasWon = own && own->Camp == report.WinCamp;
  mBanner->Show(mHasWon);
  mClearanceTime->text = GameUtil::FormatTimerStringMinuteSecond(report.FightTime);
  mWinOrLost->text = Localise(mHasWon                    ? "ID_BattleReport_WinReward"
                              : IsAnyAfloat(report, own) ? "ID_BattleReport_LostByTime"
                                                         : "ID_BattleReport_WinRewardLose");
  mAgain.SetText(Localise(mHasWon ? "ID_PveCarrer_NextLevel" : "ID_PveCarrer_BattleAgain"));
  mWin.SetActive(mHasWon);
  mLost.SetActive(!mHasWon);
  if (own) InitAward(*own, mHasWon);
  // An onlooker has no camp; -1 stands in for it, so the players are listed on the other side.
  InitReportList(report, own ? int(own->Camp) : -1);
  InitRecomend();
  mTongJi->Show(own);
}

static void Show(GUIGrid<NewReportAwardItem>& cells, const List<Ref<TItem>>& items, bool isOnce) {
  cells.Fill(items.size(), [&](NewReportAwardItem& cell, int i) {
    cell.InitDrop(items[i]->stdId, items[i]->num);
    cell.SetFirstEffect(isOnce);
    cell.PlayEffect();
  });
}
void PveCarrerBattleReport::InitAward(const ReportPlayer& own, bool hasWon) {
  // After a defeat the award grids aren't refilled; Fill has already switched from mWin to mLost.
  if (!hasWon) return;
  Show(mUserAwards, own.PVE_RandItems, false);
  Show(mFirstAwards, own.PVEAwardItems, true);
  // Either sign is enough: the flag with an empty list, or items without the flag.
  mFirstReward.SetActive(own.isFirstPass || !own.PVEAwardItems.empty());
}

// The fleets

void PveCarrerReportHeads::Init() {
  for (const Node* head : {&mHurt, &mHurtHp, &mCure}) AddPressCallback(*head, {this, &PveCarrerReportHeads::OnPress});
}
void PveCarrerReportHeads::OnPress(SceneObject& head, bool isPressed) {
  // The three heads share one handler and are told apart by the address of their scene object.
  // Whatever is neither of the first two is taken for mCure, so a fourth head would need its own
  // case here.
  const char* tip = &head == &*mHurt     ? "ID_DisplayHurtTips"
                    : &head == &*mHurtHp ? "ID_DisplayHurtHpTips"
                                         : "ID_DisplayCureTips";
  isPressed ? ShowBattleTip({Localise(tip), Tip_Left}, &head) : HideBattleTip();
}

// Each figure is raised on its own, so the result may belong to no single ship: {500, 80, 0}
// raised by {300, 120, 10} becomes {500, 120, 10}.
void PveCarrerReportItem::Figures::Raise(const Figures& other) {
  hurt = std::max(hurt, other.hurt);
  beHurt = std::max(beHurt, other.beHurt);
  addHP = std::max(addHP, other.addHP);
}
PveCarrerReportItem::Figures PveCarrerReportItem::FiguresOf(const Ref<TReportPlayer>& player) {
  const auto field = [&](int id) { return BattleReports::GetReportPlayerField(player, id); };
  return {field(EReportField_AtkOut), field(EReportField_DecHP), field(EReportField_AddHP)};
}
// Converts before dividing, so 300 of 500 gives 0.6 and not 0. A highest figure of 0, as when
// nobody mended anything, gives an empty bar in place of a division by zero.
static float Share(int part, int most) { return most > 0 ? float(part) / float(most) : 0; }
void PveCarrerReportItem::InitReport(const Ref<TReportPlayer>& player, const Figures& most, bool isEnemy) {
  const auto ship = FindMetaData<StdWarship>(int(player->Warship->StdWarShipID));
  const Figures own = FiguresOf(player);
  mSelf.SetActive(player->RoleID == Datas<Player>().RoleId());
  // An enemy line shows the role name, run through Localise; a line of the player's side shows the
  // ship's name, or an error text if her table row is missing.
  mShip->text = isEnemy ? Localise(player->RoleName.Get())   // as it stood over her
                : ship  ? ToText(ship->name)
                        : Localise("ID_Data_Exception");
  using view::GroupedNumber;
  mDamage->text = GroupedNumber(own.hurt);
  mDecHp->text = GroupedNumber(own.beHurt);
  mAddHp->text = GroupedNumber(own.addHP);
  mDamageBar->Set(Share(own.hurt, most.hurt));
  mDecHpBar->Set(Share(own.beHurt, most.beHurt));
  mAddHpBar->Set(Share(own.addHP, most.addHP));
}
void PveCarrerBattleReport::InitReportList(const Report& report, int camp) {
  // The highest figures must be complete before the first row is drawn, which is why the players
  // are gathered in one pass and shown in another. They span both sides, so bars can be compared
  // across the two lists.
  PveCarrerReportItem::Figures most;
  List<Ref<TReportPlayer>> sides[2];
  for (const auto& player : std::views::reverse(report.Players)) {
    most.Raise(PveCarrerReportItem::FiguresOf(player));
    // The comparison serves as the index: 0 for the same camp, 1 for another.
    sides[int(player->Camp) != camp].push_back(player);
  }
  for (const int side : {0, 1})
    (side ? mOtherShips : mOwnShips).Fill(sides[side].size(), [&](PveCarrerReportItem& row, int i) {
      row.InitReport(sides[side][i], most, side == 1);
    });
}

// After a defeat

void PveCarrerBattleReport::InitRecomend() {
  constexpr int kStages = 4;   // pushBasis
  // After a victory the id is 0, so no stage and no push row are found, and the code below empties
  // the grid and hides the ship.
  const int stageId = mHasWon ? 0 : Datas<Career>().EndBattleId;
  const auto stage = stageId ? GetMetaData<StdCampaignCheckPoint>(stageId) : Row<StdCampaignCheckPoint>();
  const auto push = stage ? FirstRow<StdFailPush>([&](const StdFailPush& row) {
    return row.isFailure >= 1 && row.pushBasis == kStages && row.pushBasisValue == stage->serialNumber;
  })
                          : Row<StdFailPush>();
  List<Ref<TItem>> items;
  Row<StdItem_Stuff> ship;
  // A warship among the awards goes to the separate ship cell, the rest into the grid. Should
  // there be several warships, the last one is shown.
  for (const auto& award : push ? GetCampaignAwardList(push->itemGroup) : List<Row<StdCampaignAward>>()) {
    const auto item = GetMetaData<StdItem_Stuff>(award->item);
    if (item && item->item_type == EItemType_Warship)
      ship = item;
    else
      items.push_back(TItem{std::uint32_t(award->item), std::uint32_t(award->itemNum)});
  }
  // Filled before the early return, so that recommendations from a previous call vanish even when
  // there is no ship.
  Show(mRecomends, items, false);
  mRecomendShip.SetActive(bool(ship));
  mShipDesc.SetActive(bool(ship));
  // A ship can only come from the awards of push, so past this point push is set and its text can
  // be read.
  if (!ship) return;
  mRecomendShip->SetData(ship->item_to_xxx_param1, ship->item_to_xxx_param2);
  mShipDesc->text = ToText(push->des);
}

// The career's chart will show the next stage of the same level.
void PveCarrerBattleReport::OnClose() {
  auto& career = Datas<Career>();
  // Null after a defeat: the loop then changes nothing, yet the cache of unlocked stages is still
  // emptied by the exchange.
  const auto fought = mHasWon ? GetMetaData<StdCampaignCheckPoint>(career.EndBattleId) : Row<StdCampaignCheckPoint>();
  for (const int id : std::exchange(career.UnLockMapCache, {})) {
    // The first fitting stage changes EndBattleId, and this comparison then fails for the rest.
    // With stage 12 fought at level 1 and 12, 30 (level 2), 13 and 14 (both level 1) unlocked, 12
    // and 30 are passed over, 13 is taken and 14 ignored.
    const auto next = fought && career.EndBattleId == fought->id ? GetMetaData<StdCampaignCheckPoint>(id)
                                                                 : Row<StdCampaignCheckPoint>();
    if (next && next->id != fought->id && next->difficultyLevel == fought->difficultyLevel) career.EndBattleId = id;
  }
  ReportScreen::OnClose();
}
void PveCarrerBattleReport::OnClickAgainButton() {   // news of the lobby wait until he leaves the chart
  // Comes first because it may move EndBattleId on to the next stage, which has to happen before
  // the chart opens. The same handler serves victory and defeat; only the button's caption
  // differs.
  OnClose();
  SendServerPVECareerAreanUnLock();
  OpenByName("PveCareerMainUI");
}
