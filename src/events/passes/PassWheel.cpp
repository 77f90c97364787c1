// The server draws; the light only runs to where it says.
#include "events/passes/PassWheel.h"

#include "core/device/game_prefs.h"
#include "core/doors/toasts.h"
#include "core/lookups/items.h"
#include "core/sound/ui_sound_player.h"
#include "core/text/dates.h"
#include "core/text/server_time.h"
#include "data/global/activities/activity_entries.h"
#include "data/global/carnival/carnival_rewards.h"
#include "data/global/carnival/carnival_rules.h"
#include "data/global/items/cost.h"
#include "data/global/records.h"
#include "engine/lang/localise.h"
#include "events/passes/PassScreen.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_CARNIVAL_PARTY.h"
#include "tables/StdInvitationAward.h"
#include "tables/StdInvitationGroup.h"
#include "tables/StdInvitationTurntable.h"
#include "tables/StdItem_Stuff.h"
#include "ui/common/rewards/prize_news.h"
#include "ui/framework/touch.h"
using namespace PROTO_CARNIVAL_PARTY;

// Shows the open wheels of a pass and plays a draw on the chosen one. OnDraw checks the price and
// asks the server; OnDrawn finds the prize from the answer and starts Turn, a routine that moves
// the light, tells the prize and ends in Finish. While that routine runs, ReloadDatas, OnUpdate
// and OnDraw return early, so the cells stay as they were until Finish clears mTurn and reloads.
// HideUI cuts a running turn short and takes the same last steps itself.
constexpr const char* kSkips = "CarnivalWheelAniamtion";   // remembered
enum { Tick = 12, Won = 40 };                              // of StdUiSound

List<Row<StdInvitationTurntable>> WheelsOf(int group) {
  return Where(GetCarnivalInviationTurntables(group),
               [](auto& wheel) { return IsCarnivalInvationLotteryOpen(std::uint32_t(wheel->ID)); });
}
// Wheels open and close with time, so the list is built anew at each call. A tag index past its
// end falls back to the first wheel; with no wheel the row is empty, and callers must test it.
Row<StdInvitationTurntable> PassWheel::Chosen() const {
  const auto wheels = WheelsOf(mGroup);
  if (wheels.empty()) return Row<StdInvitationTurntable>();
  return wheels[mWheels.CurTagIndex() < int(wheels.size()) ? mWheels.CurTagIndex() : 0];
}
void PassWheel::ShowPass(int group) {
  const bool isOther = std::exchange(mGroup, group) != group;
  if (isOther) mWheels.SetCurTagIndex(0);
  // The same group on a visible page is just redrawn. A different group, or a page that was
  // hidden, also asks the server again.
  if (IsVisible() && !isOther) return ReloadDatas();
  ShowUI();
  AskForWheel();
}
void PassWheel::OnWheel(int) {
  AskForWheel();
  ReloadDatas();
}
void PassWheel::AskForWheel() {
  if (const auto wheel = Chosen()) SendServerCarnivalListInfo(eLOTTERY, std::uint32_t(wheel->ID));
}
void PassWheel::HideUI() {   // the prize is his all the same
  // A stopped routine doesn't reach its own end, so its last steps are taken here. This comes
  // before the screen hides.
  if (IsTurning()) {
    mTurn->Stop();
    TellPrize();
    Finish();
  }
  Screen::HideUI();
}
void PassWheel::OnUpdate() {
  // The old time is swapped for the new one and compared with it, so the rest runs once per change
  // of server time and not in every frame. During a turn mTimeShown is left alone.
  if (IsTurning() || std::exchange(mTimeShown, CurServerTime()) == CurServerTime()) return;
  // The tags still hold the count from the last fill. When a wheel has opened or closed since, the
  // whole pass page is reloaded, not just this part.
  if (int(WheelsOf(mGroup).size()) != mWheels.Size()) Owner<PassScreen>().ReloadDatas();
}

static int DrawnFrom(const StdInvitationTurntable& wheel) {
  return Datas<Carnival>().GetCarnivalLotteryItemCount(std::uint32_t(wheel.invitationGroup), std::uint32_t(wheel.ID));
}
static int PriceOf(const Row<StdInvitationTurntable>& wheel, int drawn) {
  const auto prices = GetPropertyList<std::int32_t>(wheel, "itemNum");
  // The number of prizes already drawn picks the price, and the last price stays for further
  // draws. With prices 1, 2, 5 the first draw costs 1, the third 5, and the fourth again 5. An
  // empty list costs 0.
  return prices.empty() ? 0 : prices[std::min(std::size_t(drawn), prices.size() - 1)];
}
static bool IsWon(const StdInvitationTurntable& wheel, const StdInvitationAward& award) {
  return Datas<Carnival>().IsCarnivalLotteryItemHasGet(std::uint32_t(wheel.invitationGroup), std::uint32_t(wheel.ID),
                                                       std::uint32_t(award.ID));
}

// Five above, five below, one at each side.
static glm::vec3 PlaceOf(int prize) {
  // Clockwise from the upper left: prize 0 is at (-232, 100), 4 at (232, 100), 5 at (232, 0), 6 at
  // (232, -100), 10 at (-232, -100) and 11 at (-232, 0). Turn steps by index, so this order is
  // what makes the light run round.
  constexpr float kAcross = 116, kUp = 100;
  if (prize < 5) return {float(prize - 2) * kAcross, kUp, 0};
  if (prize == 5) return {2 * kAcross, 0, 0};
  return prize < 11 ? glm::vec3(float(8 - prize) * kAcross, -kUp, 0) : glm::vec3(-2 * kAcross, 0, 0);
}
void PassWheel::ReloadDatas() {
  if (IsTurning()) return;   // it ends with this
  const auto wheels = WheelsOf(mGroup);
  mWheels.Fill(wheels.size(), [&](PeaksTaskTagItem& tag, int i) { tag.Show(wheels[i]->name, false); });
  const auto wheel = Chosen();
  StandsFor(mDraw.Object(), wheel ? Format("{0} {1}", wheel->ID, PriceOf(wheel, DrawnFrom(*wheel))) : "");
  if (!wheel) return;
  auto prizes = GetStdInvitationAwards(wheel->awardGroup);
  // Counts the great prize too, so it must come before that one is taken off the list. Once all
  // are won there is nothing left to draw.
  mDraw->isEnabled = AnyOf(prizes, [&](auto& award) { return !IsWon(*wheel, *award); });
  // The last award of the group is the great one. OnDrawn counts places over the full list, which
  // gives it the index just after the ring.
  const auto great = prizes.empty() ? Row<StdInvitationAward>() : prizes.back();
  if (great) {
    prizes.pop_back();
    mGreat->Show(*wheel, *great);
  }
  // Capped because PlaceOf has no further place to give: index 12 would land on top of 11.
  mPrizes.Fill(std::min<std::size_t>(prizes.size(), kPlaces), [&](Prize& cell, int i) {
    cell.GetGameObject()->position = PlaceOf(i);
    cell.Show(*wheel, *prizes[i]);
  });
  mArt->path = "Gui/Textures/" + wheel->pic2;
  const CostItem price{wheel->item, PriceOf(wheel, DrawnFrom(*wheel))};
  mTicket->path = GameUtil::GetItemIcon(wheel->item);
  mPrice->text = Format("×{0}", price.mCount);
  mHave->text = Format("×{0}", price.Held());
  // With nothing saved the default of 1 leaves skipping switched on.
  mSkip->SetQuietly(GamePrefs::GetInt(kSkips, 1) > 0);
  const auto pass = GetStdInvitationGroup(mGroup);
  const auto activity = pass ? Datas<Activities>().GetActivityEntryByActivityId(pass->ActivityID) : nullptr;
  mDates->text = activity ? Localise("ID_CarnivalInvation_LotteryTime") + "\n" +
                                SpanText(activity->StartTime, activity->StopTime, "yyyy.MM.dd HH:mm")
                          : "";
}
void PassWheel::Prize::Show(const StdInvitationTurntable& wheel, const StdInvitationAward& award) {
  mItem->UpdateData(std::uint32_t(award.item), GameUtil::SpiltMoney(std::uint32_t(award.itemNum)));
  mItem->SetMark(IsWon(wheel, award) ? PrizeCell::Mark::Taken : PrizeCell::Mark::None);
  mItem->SetGreat(award.showSign > 0);
  mLight.SetActive(false);
}
void PassWheel::OnSkip() { GamePrefs::SetInt(kSkips, mSkip->Value()); }

void PassWheel::OnDraw() {
  const auto wheel = Chosen();
  if (!wheel || IsTurning()) return;
  const CostItem price{wheel->item, PriceOf(wheel, DrawnFrom(*wheel))};
  if (!price.IsInStore()) return ShowMessageError("ID_CarnivalInvation_LotteryNumLimit");
  // Comes before the request, so that it is in force when the answer arrives. TellPrize follows on
  // each way out: in Turn, in HideUI, and in OnDrawn when no turn starts.
  AwaitPrize();
  if (!mSkip->Value()) HoldToasts(this, [this] { return IsTurning(); });
  SendServerGetCarnivalLottery(std::uint32_t(wheel->ID));
}
// Looks for the chosen wheel in the answer and takes the first prize listed for it; the index of
// that prize among the awards is the place to stop at. If nothing matches, the prize is told at
// once, without a turn.
void PassWheel::OnDrawn(const TSM_LOTTERY& drawn) {
  const auto wheel = Chosen();
  for (const auto& group : drawn.LotteryGroups) {
    if (!wheel || int(group->LotteryId) != wheel->ID || group->LotteryList.empty()) continue;
    const auto prizes = GetStdInvitationAwards(wheel->awardGroup);
    for (int place = 0; place < int(prizes.size()); ++place)
      if (prizes[place]->ID == int(group->LotteryList[0]->Id)) return void(mTurn = Turn(place));
  }
  TellPrize();
  Finish();
}

// Ticks past each prize, slower and slower. The great one has no place round the wheel: the light jumps to it.
Routine PassWheel::Turn(int place) {
  const int places = mPrizes.Size();
  const bool isGreat = place >= places;
  HoldToasts(this, [this] { return IsTurning(); });   // once more: the answer may have come late
  // Two full rounds and then on to the place. With 12 places, the light at 10 and the prize at 3,
  // that is 24 + (3 - 10 + 12) % 12 = 29 steps. For the great prize it runs to place 0 first. With
  // no places the divisor is 1 and there are no steps, so the loop's own modulo isn't reached.
  const int steps = 2 * places + ((isGreat ? 0 : place) - mLight + places) % std::max(places, 1);
  // The toggle is read at each step, so switching it on in mid-turn ends the run and the light
  // goes straight to the prize.
  for (int step = 1; step <= steps && !mSkip->Value(); ++step) {
    Light((mLight + 1) % places);
    UISoundPlayer::PlayUISound(Tick);
    const int left = steps - step;
    // Even pace until eight steps are left, then slower: 0.095 seconds with 8 left, 0.455 with
    // none.
    co_await Seconds(left > 8 ? 0.05f : 0.05f + 0.045f * float(9 - left));
  }
  Light(place);
  UISoundPlayer::PlayUISound(Won);
  // IsTurning still holds during the pause that follows, so the toasts are let go here, before the
  // prize is told.
  SetPauseToast(false);
  TellPrize();
  co_await Seconds(mSkip->Value() ? 0.2f : 1.2f);
  // The next turn counts its steps from here. The great prize isn't on the ring, so after it the
  // light starts from 0.
  mLight = isGreat ? 0 : place;
  mTurn.reset();
  Finish();
}
void PassWheel::Light(int place) {
  mLight = place;
  for (int i = 0; i < mPrizes.Size(); ++i) mPrizes[i].mLight.SetActive(i == place);
  mGreat->mLight.SetActive(place >= mPrizes.Size());
}
void PassWheel::Finish() {
  // Must come before the reload, which returns at once while a turn is running.
  mTurn.reset();
  ReloadDatas();
}
