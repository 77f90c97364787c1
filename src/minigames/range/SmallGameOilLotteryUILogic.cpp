/*
 * Runs a range on which a cannon spins to the prizes that the server names. Releasing the fire key
 * sends the shot, and the power gathered until then waits in mPower for the list of hits.
 * OnHitItemList plays them through PlayHits, which tells each hit once the cannon has stopped on
 * it; the next list of prizes ends that routine and runs Change, which frees the key and may fire
 * again. Both routines live in mShot, so stopping it ends whichever is playing.
 */
#include "minigames/range/SmallGameOilLotteryUILogic.h"

#include "core/lookups/items.h"
#include "core/lookups/ship_grades.h"
#include "core/random.h"
#include "core/sound/ui_sound_player.h"
#include "data/global/items/storage.h"
#include "data/global/minigames/small_games.h"
#include "data/global/player/money.h"
#include "data/tables/queries.h"
#include "data/tables/variable_ids.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "engine/scene/clock.h"
#include "engine/widgets/layout.h"
#include "engine/widgets/tween.h"
#include "messages/WARSHIP.h"
#include "tables/StdGlobalVariables.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdShootingExpend.h"
#include "tables/StdShootingReward.h"
#include "ui/common/help.h"
#include "ui/common/purchases.h"
#include "ui/framework/objects.h"
using namespace PROTO_SHOOTING;

const TemplateOf<SmallGameOilLotteryUILogic> kTemplate{"OilLotteryFrame"};

constexpr int kAfterBattle = 1;                                                  // it came in place of the report
constexpr int kPage = 10;                                                        // shells
// Degrees, in the order of mPrizes: a hit on mPrizes[2] ends at kAngles[2], -70. Reordering one
// means reordering the other.
constexpr float kAngles[] = {0, -47, -70, -100, -130, -180, 130, 100, 70, 47};   // where the prizes lie

static std::uint32_t HeldShells() {   // items that pay for a shot too
  const auto row = FindMetaData<StdGlobalVariables>(Variable::LuckyRangeShells);
  constexpr const char* kUsually = "40319";
  std::uint32_t held = 0;
  // A missing row or an empty string falls back on kUsually. With two items in the list, 3 of one
  // and 4 of the other give 7.
  for (const std::string& item : Split(row && !row->type_string.empty() ? row->type_string : kUsually, "|"))
    held += std::uint32_t(Datas<Storage>().GetStuffCountByStdID(ParseOrZero(item)));
  return held;
}

static int Price() {   // of the next shot, in oil
  const auto info = Datas<SmallGames>().StInfo;
  // The price goes by pages, rounded up: 0 asks for row 0, 1 to 10 for row 1, 11 for row 2. Before
  // the server's news it is row 0 too, and without a row the price is 20.
  const auto row = FindMetaData<StdShootingExpend>(info ? (int(info->ActivationShootingTimes) + kPage - 1) / kPage : 0);
  return row ? row->Expend : 20;
}
static std::string NameOf(const Row<StdItem_Stuff>& item) {
  return item ? PlayerShipHelper::GetGoodsColor(item->item_quality) + ToText(item->item_name) + "[-]" : "";
}
static bool HasOil() {
  constexpr int kFuel = 0;   // among the ECurrencyTypes
  return GameUtil::GetCurrencyNum(kFuel) >= Price();
}

void SmallGameOilLotteryUILogic::LoadResource() {
  if (IsInitUI()) return;
  Screen::LoadResource();
  EventListener::Get(*mFireKey).onPress += {this, &SmallGameOilLotteryUILogic::OnPressCommonFire};
}
// A parameter that is no int leaves mReportWaits as it was. Opening chooses rapid fire and ticks
// the box; ShowUI leaves both choices alone.
void SmallGameOilLotteryUILogic::OnOpen(const Any& param) {
  if (const int* from = param.TryGet<int>()) mReportWaits = *from == kAfterBattle;
  SetLotteryType(true);
  SetCheckMark(true);
}
// Clears what an earlier visit may have left. HideUI can stop a routine before it frees the key,
// so the key is freed here.
void SmallGameOilLotteryUILogic::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  SendToServerShootOpen();
  mIsCharging = mHasFired = false;
  mPower = 0;
  ShowLayout(mReportWaits);
  EnabalButton(true);
}
void SmallGameOilLotteryUILogic::ShowLayout(bool isAfterBattle) {
  mTweenUp.SetActive(!isAfterBattle);
  mTweenLeft.SetActive(!isAfterBattle);
  mRightCloseButton.SetActive(isAfterBattle);
  mReward->position = isAfterBattle ? glm::vec3(-78, 30, 0) : glm::vec3(0);
}
void SmallGameOilLotteryUILogic::HideUI() {
  if (mShot) mShot->Stop();
  // The routine is stopped first, so that it tells nothing more. PlayHits takes a hit out of
  // mUntold before telling it, so what is left here has not been told yet.
  for (const auto& hit : std::exchange(mUntold, {})) TellHit(*hit);   // they are his all the same
  mLog.clear();
  Screen::HideUI();
}
void SmallGameOilLotteryUILogic::OnClose() {
  if (mIsBusy) return;
  Close();
  if (std::exchange(mReportWaits, false)) OpenByName("BattleReportUILogic");
}

void SmallGameOilLotteryUILogic::ReloadDatas() {
  using namespace WARSHIP;
  mMoney->SetAllCurrency({ECurrencyType_SuperDiamond, ECurrencyType_Diamond, ECurrencyType_Gold, 0});
  const auto info = Datas<SmallGames>().StInfo;
  if (!info) return;
  const int active = int(info->ActivationShootingTimes), rest = active % kPage;
  const bool isOver = info->DayShootingTimes_Total <= info->ShootingTimes_Total;
  mBulletNum->text = Format("x{0}", Price());
  mLeftShootCount->text = Format("{0}[5F96C6]{1}", Localise("ID_ShootLeftNum"),
                                 isOver ? 0 : info->DayShootingTimes_Total - info->ShootingTimes_Total);
  mShootItemNum->text = Format("{0}[CCB462]{1}", Localise("ID_ShootItemLeftNum"), HeldShells());
  mPageNum->text = Format("x{0}", (active + kPage - 1) / kPage);
  mBullets.Fill(std::min<std::size_t>(info->DayShootingTimes_Total, kPage), [&](OilBullet& shell, int i) {
    // 23 gives "pd2" to shells 0 to 2, beside "x3". 20 has a rest of 0, which has to mean a full
    // page: all ten get it, beside "x2". 0 gives it to none.
    shell.mState->spriteName = active && (i < rest || !rest) ? "pd2" : "pd1";
  });
  ShowOtherPrizes(int(info->WarShipStar));
}
void SmallGameOilLotteryUILogic::ShowOtherPrizes(int star) {
  const auto row = FindMetaData<StdShootingReward>(star);
  std::string prizes;
  for (const CostItem& item : row ? ItemsIn(*row, "unLvReward", "unLvRewardNum") : List<CostItem>())
    if (const auto stuff = FindMetaData<StdItem_Stuff>(item.itemId))
      prizes += Format("\n{0} x{1}", NameOf(stuff), item.mCount);
  mGetOtherTips->text = prizes.empty() ? "" : "[FFE9A0]" + Localise("ID_OilLotteryGetOtherTips", prizes);
}

// Who else has won

void SmallGameOilLotteryUILogic::OnShootLog(const TSM_SHOOTINGLOG& log) {
  constexpr std::size_t kKept = 100;
  mLog.insert(mLog.end(), log.log.begin(), log.log.end());
  if (mLog.size() > kKept) mLog.erase(mLog.begin(), mLog.end() - kKept);
  mWinners.Fill(mLog.size());
}
void SmallGameOilLotteryUILogic::ShowDetail(OilGotDetailItem& cell, int row) {
  if (std::size_t(row) >= mLog.size()) return;   // of the last visit: it stays until there is news
  // Newest first: with 100 entries, row 0 reads index 99 and row 99 index 0.
  const LogUnit& entry = *mLog[mLog.size() - 1 - std::size_t(row)];
  const auto item = FindMetaData<StdItem_Stuff>(int(entry.item_id));
  cell.mDetail->text = Format("[C8DCF0]{0}[-] [969696]{1}[-]\n[969696]{2}[-]{3} x{4}", entry.owner_name, entry.svr_name,
                              Localise("ID_GetSkinMoney"), NameOf(item), entry.item_count);
}

// Fire

void SmallGameOilLotteryUILogic::SetLotteryType(bool isRapid) {
  mIsRapid = isRapid;
  mPower = 0;
  mExchange.SetText(Localise(isRapid ? "ID_OilLottery_ExChangeOne" : "ID_OilLottery_ExChangeFive"));
  mBar1->SetAlpha(isRapid ? 0 : 1);
  mBar2->SetAlpha(isRapid ? 0 : 1);
}
void SmallGameOilLotteryUILogic::SetCheckMark(bool isOn) {
  mIsAutomatic = isOn;
  mTick.SetActive(isOn);
  ShowFireNote();
}
// The one place that sets mIsBusy, so that the key's colour, the guard panel and the note stay in
// step with it.
void SmallGameOilLotteryUILogic::EnabalButton(bool isOn) {
  mIsBusy = !isOn;
  mFire->color = isOn ? Colour4{} : Colour4{0.45f, 0.45f, 0.45f, 1};
  mGuard.SetActive(!isOn);
  ShowFireNote();
}
void SmallGameOilLotteryUILogic::ShowFireNote() {
  mFireNote.SetActive(mIsAutomatic);
  mFireNote->text = Localise(mIsBusy ? "ID_OilLottery_Stop" : "ID_OilLottery_Automatic");
}
void SmallGameOilLotteryUILogic::OnClickHelp() { ShowHelp("ID_DabaIntroduce"); }
void SmallGameOilLotteryUILogic::OnPressCommonFire(SceneObject&, bool isPressed) {
  if (mIsBusy) return;
  if (!HasOil()) {
    if (isPressed) ShowEngeryTipsUI();
    return;
  }
  mIsCharging = isPressed && !mIsRapid;
  if (isPressed) {
    mDirection = 1;
    mSpeed = 0.1f;
    mPower = 0;
  } else
    SendToLottery();
}
void SmallGameOilLotteryUILogic::SendToLottery() {
  // Tells Change that the next prizes follow a shot and not the opening of the screen.
  mHasFired = true;
  SendToServerShoot();
}
// The bar swings up and down, ever faster upwards; whoever lets go at the top gets most turns.
void SmallGameOilLotteryUILogic::OnUpdate() {
  if (mIsCharging) {
    // Speed changes by thirtieths of a second, whatever the frame rate. Upwards, 0.1 grows by 0.03
    // and reaches 1 after 30 steps, a second; the bar is full about 0.45 seconds later. Downwards,
    // 1 falls to 0.2 in 40 steps, so the way back takes longer, about 2.3 seconds.
    const float frames = 30 * gClock.delta;
    mSpeed = std::clamp(mSpeed + (mDirection > 0 ? 0.03f : -0.02f) * frames, mDirection > 0 ? 0.1f : 0.2f, 1.f);
    mPower = std::clamp(mPower + gClock.delta * mSpeed * float(mDirection), 0.f, 1.f);
    if (mPower >= 1) mDirection = -1;
    if (mPower <= 0) {
      mDirection = 1;
      mSpeed = 0.1f;
    }
  }
  mBar2->fillAmount = mPower;
}
// Takes the shot back. With mHasFired left set, the next prizes would pass for the answer to a
// shot and could fire by themselves.
void SmallGameOilLotteryUILogic::OnShootError() {
  mHasFired = false;
  mPower = 0;
  EnabalButton(true);
}

// Hits

int SmallGameOilLotteryUILogic::PlaceOf(std::uint32_t item) const {
  for (int i = 0; i < int(std::size(mPrizes)); ++i)
    if (mPrizes[i]->Item() && mPrizes[i]->Item()->id == int(item)) return i;
  return -1;
}
void SmallGameOilLotteryUILogic::OilLotteryItem::SetGetFinish(int times) {
  mHits = times;
  mSelected.SetActive(times > 0);
  mGetFinish.SetActive(times > 0);
  mFinish->text = Localise("ID_GetSkinMoney") + (times > 1 ? Format("×{0}", times) : "");
  if (times) Replay(mGetParticle);
}
void SmallGameOilLotteryUILogic::OnHitItemList(const TSM_HITITEMLIST& hits) {
  EnabalButton(false);
  mUntold = hits.items;
  mShot = PlayHits(hits.items);
}
Routine SmallGameOilLotteryUILogic::PlayHits(List<Ref<HitItem>> hits) {
  constexpr float kSpin = 4, kSnap = 0.16f;   // seconds
  const float power = std::round(mPower * 100) / 100;
  for (const auto& hit : hits) {
    const int place = PlaceOf(hit->id);
    // A power of 0.57 adds int(5.7), 5 turns. The spin lasts 4 seconds whatever the sum, so more
    // power means faster, not longer.
    const int turns = mIsRapid ? 0 : RandomRange(2, 6) + int(power * 10);
    // Whole turns come off the prize's angle, so the cannon still ends on it: 3 turns to place 2
    // give -70 - 1080 = -1150. An item that no slot shows has place -1: the cannon goes to the
    // first angle, no prize is marked, and the hit is told all the same.
    const float from = mAngle, to = kAngles[std::max(place, 0)] - 360.f * float(turns);
    const float seconds = mIsRapid ? kSnap : kSpin;
    const double begin = gClock.seconds;
    for (float part = 0, passed = from; part < 1;) {   // slower and slower, a tick for each prize
      co_await NextFrame();
      part = std::min(float(gClock.seconds - begin) / seconds, 1.f);
      // Half the time covers 1 - 0.125 = 0.875 of the way.
      mAngle = from + (to - from) * (1 - std::pow(1 - part, 3.f));
      mPao->SetAngles({0, 0, mAngle});
      // 36 degrees are a tenth of the circle; a frame that covers more still ticks once.
      if (std::abs(mAngle - passed) >= 36 && !mIsRapid) {
        passed = mAngle;
        UISoundPlayer::PlayClick("range_tick", 0.7f);
      }
    }
    // Back within -180 to 180, so that turns don't pile up from shot to shot: -1150 becomes -70.
    mAngle = std::remainder(to, 360.f);
    constexpr int kHit = 82;   // StdUiSound
    UISoundPlayer::PlayUISound(kHit);
    UISoundPlayer::PlayClick("range_shot", 1);
    if (place >= 0) mPrizes[place]->SetGetFinish(mPrizes[place]->mHits + 1);
    mSmoke->ResetToBeginning();
    mSmoke->Play();
    Replay(mBlast);
    mBarrel->position = {0, -26, 0};
    TweenPosition::Begin(*mBarrel, 0.25f, glm::vec3(0));
    // Off the list before it is told, or HideUI could tell it a second time.
    std::erase(mUntold, hit);
    TellHit(*hit);
    if (place >= 0) {
      SceneObject& prize = mPrizes[place].Object();
      TweenValue::Begin(prize).Scale(prize, glm::vec3(1.3f), 0.08f).Scale(prize, glm::vec3(1), 0.18f);
    }
    co_await Seconds(0.35f);
    if (place >= 0) mPrizes[place]->mSelected.SetActive(false);
  }
  mPower = 0;
  // Sent once all hits are told. If no prizes follow within the five seconds, the routine frees
  // the key itself, so a late answer doesn't lock the screen.
  SendToServerShootEffectEnd();
  co_await Seconds(5);   // the next prizes end this wait
  EnabalButton(true);
}

void SmallGameOilLotteryUILogic::OnShootItemList(const TSM_SHOOTINGITEMLIST& prizes) {
  // Ends the wait in PlayHits, which would otherwise free the key in the middle of Change.
  if (mShot) mShot->Stop();
  mUntold.clear();
  mShot = Change(prizes.items);
}
Routine SmallGameOilLotteryUILogic::Change(List<Ref<ShootingItem>> prizes) {
  const bool hasFired = std::exchange(mHasFired, false);
  if (hasFired) co_await Seconds(1);
  for (std::size_t i = 0; i < std::min(prizes.size(), std::size(mPrizes)); ++i) {
    mPrizes[i]->UpdateData(prizes[i]->id, ToText(prizes[i]->num));
    mPrizes[i]->SetGetFinish(0);
  }
  EnabalButton(true);
  // The box is read only now, so unticking it during the shot ends the series. Without hasFired,
  // opening the screen would fire a shot. mIsRapid is not asked: a slow shot repeats as well.
  if (hasFired && mIsAutomatic && HasOil()) SendToLottery();
}
