// The server draws and throws the dice; the ball only shakes until it may show them.
#include "events/capsules/CapsuleMachine.h"

#include <map>

#include "core/doors/dialogs.h"
#include "core/doors/toasts.h"
#include "core/sound/ui_sound_player.h"
#include "data/global/activities/activity_entries.h"
#include "data/global/minigames/small_games.h"
#include "data/global/player/money.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "messages/PROTO_GASHAPON.h"
#include "tables/StdCapsule.h"
#include "tables/StdCapsuleAward.h"
#include "tables/StdCapsuleLevel.h"
#include "tables/StdCapsuleSynopsis.h"
#include "tables/StdCapsuleVarWt.h"
#include "ui/cells/prices.h"
#include "ui/common/QuickUI.h"
#include "ui/common/help.h"
#include "ui/framework/objects.h"
#include "ui/framework/touch.h"
#include "ui/lists/ActivityPage.h"

// Draws one capsule machine from its rule rows and from the state last received, and sends the
// player's draws, tries and claims to the server. The buttons only send requests; the answers
// arrive through OnChange, OnTried, OnOffer and OnUnpaid. OnTried starts Shake, and while that
// runs ReloadDatas returns early, so the new level stays hidden until the routine clears mShake
// and redraws. TurnTo must have set mMachine to a row of StdCapsule before Rules is used. OnOffer
// works out the place of the offered prize and keeps it in mPlace until OnTake sends it.
constexpr int kLevels = 7, kKinds = 5;
enum { Tick = 12, Won = 40 };   // of StdUiSound

static Row<StdCapsuleLevel> LevelOf(int machine, int level) {   // the last such row counts
  const auto rows =
      RowsWhere<StdCapsuleLevel>([=](auto& row) { return row.CapsuleID == machine && row.CapsuleLevel == level; });
  // No match gives an empty row, so callers have to test it before they read from it.
  return rows.empty() ? Row<StdCapsuleLevel>() : rows.back();
}
Row<StdCapsuleAward> AwardOf(int machine, int kind, int level) {
  const auto row = LevelOf(machine, level);
  if (!row) return Row<StdCapsuleAward>();
  // A special level has one award whatever the kind. Otherwise each kind has its own column, so
  // kind 3 reads Capsule3Award1.
  return FindMetaData<StdCapsuleAward>(
      row->IfUseSpecial == 1 ? row->CapsuleSpecial : GetProperty(row, Format("Capsule{0}Award1", kind)).Get<int>());
}
static List<CostItem> PrizesOf(const StdCapsuleAward& award) {
  List<CostItem> prizes;
  const Row<StdCapsuleAward> row(&award);
  for (int n = 1; n <= 10; ++n) {
    const int item = GetProperty(row, Format("Reward{0}ID", n)).Get<int>();
    // The first slot without an item ends the list. A prize's index is therefore its slot number
    // less one, which PlaceOf and the marks for taken prizes rely on.
    if (item <= 0) break;
    prizes.push_back({item, GetProperty(row, Format("Reward{0}Num", n)).Get<int>()});
  }
  return prizes;
}
// Some balls hold a few of something, and many of it.
static int PlaceOf(const CostItem& offer, const List<CostItem>& prizes) {
  // Item and count must both match first; only then is the item alone enough. With prizes of item
  // 7 in counts 1 and 10, an offer of ten gives place 1, and an offer of five falls back to place
  // 0.
  const auto isIt = [&](const CostItem& prize) { return prize.itemId == offer.itemId && prize.mCount == offer.mCount; };
  auto found = std::ranges::find_if(prizes, isIt);
  if (found == prizes.end()) found = std::ranges::find(prizes, offer.itemId, &CostItem::itemId);
  return found == prizes.end() ? 0 : int(found - prizes.begin());
}
static Row<StdCapsuleVarWt> BallOf(int machine, int kind) {
  return FirstRow<StdCapsuleVarWt>([=](auto& row) { return row.CapsuleID == machine && row.CapsuleType == kind; });
}
static const Gacha& StateOf(int machine) {
  // Shared by all machines without a record, and static so that the returned reference outlives
  // the call.
  static const Gacha unknown;
  const Gacha* state = Datas<SmallGames>().GachaDic.TryGet(std::uint32_t(machine));
  return state ? *state : unknown;
}

const StdCapsule& CapsuleMachine::Rules() const { return *GetMetaData<StdCapsule>(mMachine); }
void CapsuleMachine::TurnTo(int machine) {
  // An unknown machine leaves the current one in place, because the exchange is then not reached.
  // The tab goes back to the first only when the machine really changes.
  if (FindMetaData<StdCapsule>(machine) && std::exchange(mMachine, machine) != machine) mBalls.SetCurTagIndex(0);
}
void CapsuleMachine::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  if (mMachine) AskCapsuleMachine(std::uint32_t(mMachine));
}
void CapsuleMachine::HideUI() {   // what was drawn is in the machine all the same
  // Stopped before its routine is dropped. With mShake empty the machine no longer counts as busy,
  // so the next ReloadDatas draws at once.
  if (IsBusy()) mShake->Stop();
  mShake.reset();
  CloseWindow();
  Screen::HideUI();
}
bool CapsuleMachine::CloseWindow() {
  // The frame's OnClose relies on this result: the first press closes the windows, and only a
  // press with none open leaves the screen.
  if (!mOffer->IsVisible() && !mShop->IsVisible()) return false;
  mOffer->HideUI();
  mShop->HideUI();
  return true;
}

void CapsuleMachine::ReloadDatas() {
  // Machine 0 has no rules to read, and a redraw during the shake would give the new level away.
  if (!mMachine || IsBusy()) return;   // it ends with this
  const StdCapsule& rules = Rules();
  const Gacha& state = StateOf(mMachine);
  const int level = int(state.gachaLv);
  mPicture->path = "Gui/Textures/" + rules.BGE;
  mName->text = rules.Name;
  const auto activity = Datas<Activities>().GetActivityEntryByActivityId(std::uint32_t(rules.ActivityID));
  mPeriod->text = activity ? PeriodOf(*activity) : "";

  const bool isHeld = state.gachaID != 0;
  StandsFor(*mRoot, isHeld ? "protection" : "draw");   // their buttons share a place
  // While a ball is held, gachaID is its kind, counted from 1. Otherwise the chosen tab decides,
  // so tab 0 shows kind 1.
  const int kind = isHeld ? int(state.gachaID) : mBalls.CurTagIndex() + 1;
  ShowBalls(kind);
  // The highest level comes first: cell 0 shows level 7 and cell 6 shows level 1.
  mSteps.Fill(kLevels, [&](Step& cell, int i) { cell.Show(rules, kind, kLevels - i, level); });

  mHeld.SetActive(isHeld);
  mRaising.SetActive(isHeld);
  mDrawing.SetActive(!isHeld);
  if (const auto ball = BallOf(mMachine, kind)) mSign->spriteName = ball->BallIcon;
  mLevel->text = Localise("ID_UtilityLV_1", level);
  // With SureUp 10 and appendNum 7, three tries are left. At one or fewer the text without a
  // number is used.
  const int triesLeft = rules.SureUp - int(state.appendNum);
  mSure->text = triesLeft >= 2 ? Localise("ID_StdCapsule_SureUp", triesLeft) : Localise("ID_StdCapsule_SureUp1");
  // With StartCurrencyFree 1, a buycnt of 0 draws for nothing and a buycnt of 1 pays
  // StartCurrency. OnDraw applies the same test.
  const int toDraw = int(state.buycnt) < rules.StartCurrencyFree ? 0 : rules.StartCurrency;
  mDrawPrice->Show(rules.MoneyType, toDraw);
  const bool isKnown = Datas<SmallGames>().GachaDic.Contains(std::uint32_t(mMachine));
  StandsFor(mDraw.Object(), !isKnown ? "" : toDraw ? ToText(toDraw) : kFreeNow);
  const bool isTop = level >= kLevels;
  mRaisePrice->Show(rules.MoneyType, isTop ? -1 : rules.PursueFree);
  // Level 0 and the top level pass -1, which leaves the price blank, and no numbered column is
  // looked up for them.
  mProtectPrice->Show(rules.MoneyType,
                      isTop || !level ? -1 : NumberedColumn(Row<StdCapsule>(&rules), "PursueProtect", level));
  mRaise->isEnabled = mProtect->isEnabled = !isTop && LevelOf(mMachine, level);
  mSure.SetActive(!isTop);
}
void CapsuleMachine::ShowBalls(int kind) {   // one tab for each, unless they all hold the same
  const StdCapsule& rules = Rules();
  const auto first = LevelOf(mMachine, 1);
  // The row of level 1 speaks for the whole machine here, while AwardOf looks at the row of each
  // level.
  const bool isSpecial = first && first->IfUseSpecial == 1;
  const std::string names[] = {ToText(rules.HeadlineName1), ToText(rules.HeadlineName2), ToText(rules.HeadlineName3),
                               ToText(rules.HeadlineName4), ToText(rules.HeadlineName5)};
  mBalls.SetCurTagIndex(isSpecial ? 0 : kind - 1);
  mBalls.Fill(isSpecial ? 1 : kKinds, [&](Ball& tag, int i) {
    if (const auto ball = BallOf(mMachine, isSpecial ? kind : i + 1)) tag.mSign->spriteName = ball->BallIcon;
  });
  // The clamp keeps the index within the five names, even for a kind outside 1 to 5.
  mBallName->text = isSpecial ? ToText(rules.HeadlineName6) : names[std::clamp(kind, 1, kKinds) - 1];
}
void CapsuleMachine::Step::Show(const StdCapsule& machine, int kind, int level, int reached) {
  const auto award = AwardOf(machine.StdCapsuleID, kind, level);
  mLevel->text = Localise("ID_UtilityLV_1", level);
  mReached.SetActive(level == reached);
  const auto prizes = award ? PrizesOf(*award) : List<CostItem>();
  ShowPrizes(mPrizes, prizes);
  const auto& taken = StateOf(machine.StdCapsuleID).taken;
  const bool endsWithAll = award && award->IsReuseItem == 1;
  int owned = 0;
  for (int i = 0; i < mPrizes.Size(); ++i) {
    // A taken prize is recorded as its award's id and its place from 0. If places 0 and 2 of three
    // prizes are taken, the label reads 2/3.
    const bool isTaken = endsWithAll && taken.Contains({std::uint32_t(award->StdCapsuleAwardID), std::uint32_t(i)});
    owned += isTaken;
    mPrizes[i].SetMark(isTaken ? PrizeCell::Mark::Taken : PrizeCell::Mark::None);
  }
  mOwned->text = endsWithAll ? Format("{0}/{1}", owned, mPrizes.Size()) : "";
}
void CapsuleMachine::Price::Show(int currency, int price) {
  mMoney.SetActive(price > 0);
  GameUtil::SetCurrency(&*mMoney, currency);
  // A negative price shows nothing, zero shows the text for free, and the money picture appears
  // only with a positive price.
  mPrice->text = price < 0 ? "" : price == 0 ? Localise("ID_StdCapsule_StartCurrencyFree") : ToText(price);
  NameCurrency(*mPrice, price > 0 ? currency : 0);
}

bool CapsuleMachine::HasMoney(int price) {
  const StdCapsule& rules = Rules();
  // Without a CapsuleJump there is nowhere to lead him, so this returns true even when he has too
  // little, and the request goes out.
  if (price <= 0 || GameUtil::GetCurrencyNum(rules.MoneyType) >= price || rules.CapsuleJump.empty()) return true;
  // Copied, so that the dialog's button still has the text after this method has returned.
  const std::string jump = rules.CapsuleJump;
  ShowDialog(DialogData(
      Localise(rules.unEnoughNotice), Localise("ID_OK"), [jump] { QuickUI::ShowQuickUI(jump); },
      Localise("ID_Cancel")));
  return false;
}
void CapsuleMachine::OnDraw() {
  if (IsBusy()) return;
  const bool isFree = int(StateOf(mMachine).buycnt) < Rules().StartCurrencyFree;
  if (!isFree && !HasMoney(Rules().StartCurrency)) return;
  DrawCapsule(std::uint32_t(mMachine));
}
void CapsuleMachine::Raise(bool isProtected) {
  if (IsBusy()) return;
  const Row<StdCapsule> rules(&Rules());
  const int level = int(StateOf(mMachine).gachaLv);
  // The price depends on the level the ball has now, as it does in ReloadDatas.
  if (isProtected && !HasMoney(NumberedColumn(rules, "PursueProtect", level))) return;
  RaiseCapsule(std::uint32_t(mMachine), isProtected);
}
void CapsuleMachine::OnUnpaid() { HasMoney(Rules().PursueFree); }   // of an unprotected try the server alone says so
void CapsuleMachine::OnChange() {
  ReloadDatas();
  // The shop's purchase counts are in the same record, so an open shop has to follow the change.
  if (mShop->IsVisible()) mShop->ReloadDatas();
}
Routine CapsuleMachine::Shake(int levels) {
  mOffer->HideUI();
  // ReloadDatas is held off during the shake, so a ball that isn't on show yet must be made
  // visible here.
  mHeld.SetActive(true);
  for (int swing = 0; swing < 14; ++swing) {
    // The swings widen from 2 to 8 on either side: -2, 2, -3, 3 and so on. Fourteen of them at
    // 0.05 seconds take about 0.7 seconds, with a tick on every third.
    mHeld->position.x = float(swing % 2 ? 1 : -1) * float(2 + swing / 2);
    if (swing % 3 == 0) UISoundPlayer::PlayUISound(Tick);
    co_await Seconds(0.05f);
  }
  mHeld->position.x = 0;
  Replay(mBurst, levels > 0);
  if (levels > 0) UISoundPlayer::PlayUISound(Won);
  // Must come before ReloadDatas, which would otherwise still find the machine busy and draw
  // nothing.
  mShake.reset();
  ReloadDatas();
  const int level = int(StateOf(mMachine).gachaLv);
  // Without a gain, a level above 0 means the ball was kept, and level 0 means it broke.
  if (levels <= 0)
    ShowToast(
        {.mDesc = level ? Localise("ID_Capsule_Failed", level) : Localise("ID_Capsule_Broken"), .mTime = kToastToRead});
  const auto row = LevelOf(mMachine, level);
  if (levels <= 0 || !row || !row->LevelPopUp) co_return;
  // The top level skips this toast and goes straight to the offer.
  if (level < kLevels) ShowToast(Localise("ID_GachaMachineLevelPopUp", levels), Positive);
  OnAskOffer();
}

// Its prize, or else fragments
void CapsuleMachine::OnOffer() {
  const Gacha& state = StateOf(mMachine);
  const auto level = LevelOf(mMachine, int(state.gachaLv));
  if (!state.gachaID || !state.awardInfo) return;
  const auto award = AwardOf(mMachine, int(state.gachaID), int(state.gachaLv));
  CostItem offer{int(state.awardInfo->ItemID), int(state.awardInfo->Count)};
  // Stays 0 for currency, so that OnTake can't send a place left from an earlier offer.
  mPlace = 0;
  if (!level)   // it broke: a consolation
    offer = {GameUtil::GetCurrencyItemID(Rules().FailedMoneyType), Rules().Num};
  else if (!offer.itemId)
    offer = {GameUtil::GetCurrencyItemID(level->MoneyType), level->AwardReuse};
  else if (award)
    mPlace = PlaceOf(offer, PrizesOf(*award));
  mOffer->ShowUI();
  mOffer->mItem->UpdateData(std::uint32_t(offer.itemId), GameUtil::SpiltMoney(std::uint32_t(offer.mCount)));
  // The tip is for a real item from an award whose prizes are marked as taken, not for fragments
  // or a consolation.
  mOffer->mTip.SetActive(state.awardInfo->ItemID && award && award->IsReuseItem == 1);
}
void CapsuleMachine::OnTake() {
  mOffer->HideUI();
  TakeCapsuleOffer(std::uint32_t(mMachine), std::uint32_t(mPlace));
}
void CapsuleMachine::OnHelp() {
  // The map also sorts, so the pages come out in order of number however the rows stand in the
  // table.
  std::map<int, Row<StdCapsuleSynopsis>> pages;   // by number; the last row with it counts
  for (const auto& page : RowsWhere(&StdCapsuleSynopsis::CapsuleID, mMachine))
    pages[ParseOrZero(page->CapsuleSynopsis)] = page;
  std::string text;
  for (const auto& [number, page] : pages)
    text += (text.empty() ? "" : "\n\n") + Format("[ffcf5c]{0}[-]\n{1}", ToText(page->Name), Localise(page->Synopsis));
  ShowHelp(text, ToText(Rules().Name));
}
