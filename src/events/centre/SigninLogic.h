// The daily roll call: a week of the calendar, and what many days of a month bring besides.
#pragma once
#include "engine/widgets/tween.h"
#include "handlers/activities/sign_in.h"
#include "messages/PROTO_SIGN_IN.h"
#include "ui/cells/SimpleItemBase.h"
#include "ui/lists/ActivityPage.h"

class SigninLogic : public ActivityPage {
 public:
  void OnOpen(const Any& param) override;

 private:
  struct ItemButton : NewSimpleItemBase {   // a day
    void Init() override;
    void Show(const PROTO_SIGN_IN::TSignInData& day, int daysToGo);
    void PlayFinishedAnimation();
    void OnClickOKButton();
    Child<Sprite> mNumber{this, "DaysSprite"};
    Node mDone{this, "MaskPanel"}, mHighlight{this, "HighlightPanel"};
    Child<TweenScale> mStamp{this, "Stamp"};
    Child<Label> mDoneLabel{this, "MaskPanel/Label", "ID_Task_StatusFinished"};
    Click mOKButton{this, ".", &ItemButton::OnClickOKButton, nullptr, ""};
    int mDaysToGo = 0;   // until it opens
  };
  struct ItemMonthSign : NewSimpleItemBase {   // so many days of the month
    void Init() override;
    void Show(int place);
    void OnClickOKButton();
    Node mDone{this, "MaskPanel"}, mHighlight{this, "HighlightPanel"}, mGlow{this, "goPar"};
    Child<Label> mDays{this, "DaysLabel"}, mDoneLabel{this, "MaskPanel/Label", "ID_Task_StatusFinished"};
    Click mOKButton{this, ".", &ItemMonthSign::OnClickOKButton, nullptr, ""};
    std::uint32_t mSignCount = 0;
  };
  void Ask() override { SendToServerAskSignginData(); }
  void Draw() override;
  void ShowWeek();
  void ShowMonth();
  void OnReceiveCalendar();
  void OnReceiveUpdateSignin(const PROTO_SIGN_IN::TSM_UPDATE_INFO& update);

  int mFirst = 0;            // day in view, from 0
  bool mKeepsWeek = false;   // today's stamp is still looked at
  Child<Label> mExplain{this, "ExplainLabel", "ID_Activity_Signin_Explain"}, mCount{this, "NumLabel"};
  Slot<ItemButton> mDays[7]{{this, "Item1"}, {this, "Item2"}, {this, "Item3"}, {this, "Item4"},
                            {this, "Item5"}, {this, "Item6"}, {this, "Item7"}};
  GUIGrid<ItemMonthSign> mMonth{this, "Rewards", "ItemMonth"};
  WhileShown mSigned{this, &SigninLogic::OnReceiveUpdateSignin, NetDataReceiver_Depot::OnReceiveUpdateSignin};
  WhileShown mCalendar{this, &SigninLogic::OnReceiveCalendar, OnReceiveSigninInfo};
  WhileShown mMonthChanges{this, &SigninLogic::ReloadDatas, OnReceiveUpdateMonthSign};
};
int FirstDayShown(const PROTO_SIGN_IN::TSignInInfo& calendar);   // from 0; behind each week whose last day is signed
