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

static int SignedDays(const TSignInInfo& calendar) {
  return int(Where(calendar.Data, [](auto& day) { return day->bSignIn; }).size());
}
int FirstDayShown(const TSignInInfo& calendar) {
  std::size_t signedDays = std::size_t(SignedDays(calendar));
  const bool isFull = signedDays == calendar.Data.size();
  if (signedDays && (calendar.Is_SignIn || isFull)) --signedDays;   // today's stamp stays in view
  return int(signedDays / kWeek * kWeek);
}

void SigninLogic::Draw() { ShowWeek(), ShowMonth(); }
void SigninLogic::ShowWeek() {
  const auto calendar = Calendar();
  const std::size_t first = calendar ? std::size_t(FirstDayShown(*calendar)) : 0;
  for (std::size_t i = 0; i < kWeek; ++i) {
    const auto day = calendar && first + i < calendar->Data.size() ? calendar->Data[first + i] : nullptr;
    mDays[i].SetActive(bool(day));
    if (!day) continue;
    mDays[i]->Show(*day, int(first + i) - SignedDays(*calendar) + calendar->Is_SignIn);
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
  mDone.SetActive(day.bSignIn), mHighlight.SetActive(!day.bSignIn && daysToGo == 0);
}
void SigninLogic::ItemButton::OnClickOKButton() {
  UISoundPlayer::PlayUISound(kTouched);
  if (mDone.IsActive()) return ShowToast(Localise("ID_Activity_Signin_Received"));
  if (!mHighlight.IsActive()) return RefuseFor(mDaysToGo);
  SendToServerHeadSionin();
}
void SigninLogic::OnReceiveUpdateSignin(const TSM_UPDATE_INFO& update) {
  ReloadDatas();
  const auto calendar = Calendar();
  const int place = calendar && update.Data ? update.Data->CurDay - 1 - FirstDayShown(*calendar) : -1;
  if (place >= 0 && place < int(kWeek) && update.Data->bSignIn) mDays[place]->PlayFinishedAnimation();
}
void SigninLogic::ItemButton::PlayFinishedAnimation() {
  mStamp->ResetToBeginning(), mStamp->PlayForward();
  UISoundPlayer::PlayUISound(kStamped);
}

void SigninLogic::ShowMonth() {
  const auto month = Datas<SignIn>().MonthSignInfo;
  const auto row = month ? GetMetaData<StdMonthsign>(int(month->Cur_Month), false) : Row<StdMonthsign>();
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
  mDone.SetActive(isTaken), mHighlight.SetActive(isDue), mGlow.SetActive(isDue);
  mDays->text = Localise("ID_MonthSignInGet", mSignCount);
}
void SigninLogic::ItemMonthSign::OnClickOKButton() {
  UISoundPlayer::PlayUISound(kTouched);
  if (mDone.IsActive()) return ShowToast(Localise("ID_Activity_Signin_Received"));
  const std::uint32_t signedDays = Datas<SignIn>().MonthSignInfo->MonthSignCount;
  const bool isTodaySigned = Calendar() && Calendar()->Is_SignIn;
  if (signedDays < mSignCount) return RefuseFor(int(mSignCount - signedDays) - !isTodaySigned);
  SendToServerMonthSignInGet(mSignCount);
}
