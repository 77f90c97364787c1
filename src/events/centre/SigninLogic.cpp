// Draws the calendar; a touch signs the day that shines.
#include "events/centre/SigninLogic.h"

#include "core/doors/toasts.h"
#include "core/sound/ui_sound_player.h"
#include "data/global/activities/sign_in.h"
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "engine/widgets/tween.h"
#include "tables/StdMonthsign.h"
using namespace PROTO_SIGN_IN;

// Shows one week of the sign-in calendar and the rewards for days signed in the month, and sends
// the requests to sign or claim. Draw fills both parts from the stored records; each cell then
// keeps its own state, and a touch reads it to choose between a request and a refusal. mKeepsWeek
// decides whether ShowWeek looks for the week anew or stays on the one in mFirst. It stays after a
// signing, so the stamp can play on a day that is still in view.
const TemplateOf<SigninLogic> kTemplate{"ActivityFrameSub/SigninPanel"};
const ActivityPageOf<SigninLogic> kPage{PROTO_ACTIVITY::ID_Signin};

constexpr int kTouched = 18, kStamped = 26;   // StdUiSound
constexpr std::size_t kWeek = 7;

static Ref<TSignInInfo> Calendar() { return Datas<SignIn>().GetSignInDataByIndex(ESignInType_Common); }
static void RefuseFor(int days) {   // until it opens, if each of them is signed
  ShowToast(days == 0   ? Localise("ID_Activity_Signin_Today")
            : days == 1 ? Localise("ID_Task_TomorrowGet")
                        : Localise("ID_Task_SurplusDays", days));
}

// Goes on a week while the seventh day of the present one is signed and more days follow. With 30
// days and the first 7 signed the result is 7; with 28 signed it is 28, and a short week of two is
// shown.
int FirstDayShown(const TSignInInfo& calendar) {
  std::size_t first = 0;
  while (first + kWeek < calendar.Data.size() && calendar.Data[first + kWeek - 1]->bSignIn) first += kWeek;
  return int(first);
}

void SigninLogic::OnOpen(const Any&) {
  if (!IsVisible()) mKeepsWeek = false;   // else it was only told anew
}
void SigninLogic::OnReceiveCalendar() {   // another day
  mKeepsWeek = false;
  ReloadDatas();
}
void SigninLogic::Draw() {
  ShowWeek();
  ShowMonth();
}
void SigninLogic::ShowWeek() {
  const auto calendar = Calendar();
  if (!mKeepsWeek) mFirst = calendar ? FirstDayShown(*calendar) : 0;
  // If today is signed, the next unsigned day opens tomorrow. With days 1 to 3 signed, today's
  // among them, day 4 gets 1 and day 5 gets 2; signed days don't move the count.
  int daysToGo = calendar && calendar->Is_SignIn ? 1 : 0;   // of the first one that isn't signed, also after a miss
  for (std::size_t i = 0; i < kWeek; ++i) {
    const std::size_t place = std::size_t(mFirst) + i;
    const auto day = calendar && place < calendar->Data.size() ? calendar->Data[place] : nullptr;
    mDays[i].SetActive(bool(day));
    if (day) mDays[i]->Show(*day, day->bSignIn ? 0 : daysToGo++);
  }
}
void SigninLogic::ItemButton::Init() {
  NewSimpleItemBase::Init();
  mListsContents = false;
}
void SigninLogic::ItemButton::Show(const TSignInData& day, int daysToGo) {
  mNumber->spriteName = Format("huodong_qiandao{0}", day.CurDay);
  UpdateData(day.id, ToText(day.num));
  mDaysToGo = daysToGo;
  mDone.SetActive(day.bSignIn);
  // At most one day shines, as only the first unsigned one can get 0. OnClickOKButton signs on the
  // strength of this mark.
  mHighlight.SetActive(!day.bSignIn && daysToGo == 0);
}
void SigninLogic::ItemButton::OnClickOKButton() {
  UISoundPlayer::PlayUISound(kTouched);
  if (mDone.IsActive()) return ShowToast(Localise("ID_Activity_Signin_Received"));
  if (!mHighlight.IsActive()) return RefuseFor(mDaysToGo);
  SendToServerHeadSionin();
}
void SigninLogic::OnReceiveUpdateSignin(const TSM_UPDATE_INFO& update) {
  // Must be set before the redraw, or signing the seventh day would turn the page to the next
  // week.
  mKeepsWeek = update.Is_SignIn;
  ReloadDatas();
  // CurDay counts from 1 and mFirst from 0: day 10 in the week that starts at 7 is cell 2. Without
  // data the place is -1 and no stamp plays.
  const int place = update.Data ? update.Data->CurDay - 1 - mFirst : -1;
  if (place >= 0 && place < int(kWeek) && update.Data->bSignIn) mDays[place]->PlayFinishedAnimation();
}
void SigninLogic::ItemButton::PlayFinishedAnimation() {
  mStamp->ResetToBeginning();
  mStamp->PlayForward();
  UISoundPlayer::PlayUISound(kStamped);
}

void SigninLogic::ShowMonth() {
  const auto month = Datas<SignIn>().MonthSignInfo;
  const auto row = month ? FindMetaData<StdMonthsign>(int(month->Cur_Month)) : Row<StdMonthsign>();
  // Counts the rewards up to the first column without a number or an item. It stays 0 without a
  // month or its row, so no cell's Show runs then, and Show can read both unchecked.
  int count = 0;
  while (row && NumberedColumn(row, "num", count + 1) > 0 && NumberedColumn(row, "ItemId", count + 1) > 0) ++count;
  mMonth.Fill(std::size_t(count), [](ItemMonthSign& cell, int i) { cell.Show(i + 1); });
  mCount->text = month ? Localise("ID_SignInTimesInThisMonth") + Localise("ID_SignInTimes", month->MonthSignCount) : "";
}
void SigninLogic::ItemMonthSign::Init() {
  NewSimpleItemBase::Init();
  mListsContents = false;
}
void SigninLogic::ItemMonthSign::Show(int place) {
  const auto& signIn = Datas<SignIn>();
  const auto row = GetMetaData<StdMonthsign>(int(signIn.MonthSignInfo->Cur_Month));
  mSignCount = std::uint32_t(NumberedColumn(row, "SignCount", place));
  UpdateData(std::uint32_t(NumberedColumn(row, "ItemId", place)), ToText(NumberedColumn(row, "num", place)));
  const bool isTaken = signIn.bIsAlreadyReceivedMonthSignIn(mSignCount);
  const bool isDue = !isTaken && signIn.MonthSignInfo->MonthSignCount >= mSignCount;
  mDone.SetActive(isTaken);
  mHighlight.SetActive(isDue);
  mGlow.SetActive(isDue);
  mDays->text = Localise("ID_MonthSignInGet", mSignCount);
}
void SigninLogic::ItemMonthSign::OnClickOKButton() {
  UISoundPlayer::PlayUISound(kTouched);
  if (mDone.IsActive()) return ShowToast(Localise("ID_Activity_Signin_Received"));
  const std::uint32_t signedDays = Datas<SignIn>().MonthSignInfo->MonthSignCount;
  const bool isTodaySigned = Calendar() && Calendar()->Is_SignIn;
  // An unsigned today can still close part of the gap. With 3 days signed of 5, the wait is 1 day
  // if today is open and 2 if it is signed; when only today is missing, it is 0.
  if (signedDays < mSignCount) return RefuseFor(int(mSignCount - signedDays) - !isTodaySigned);
  SendToServerMonthSignInGet(mSignCount);
}
