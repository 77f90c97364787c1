// Diamonds for gold, once or ten times in a row; with luck a time brings a multiple.
#include "core/doors/toasts.h"
#include "core/sound/ui_sound_player.h"
#include "core/text/enumeration.h"
#include "data/global/player/daily_gains.h"
#include "data/global/player/lock_function.h"
#include "data/global/player/money.h"
#include "data/global/player/player.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "handlers/activities/war_fund.h"
#include "messages/PROTO_SUPPLIES.h"
#include "ui/framework/touch.h"
#include "ui/lists/ActivityPage.h"
using PROTO_SUPPLIES::TSM_MULTIPLE;

// Exchanges diamonds for gold and lists the results one below the other. A press on mRaise sends
// one request or up to ten, depending on mIsTen, which the other button switches. Results gather
// in mComing, and OnUpdate moves them one at a time into mGains, so a burst of answers appears as
// a steady run of lines. Draw handles the price, the gold and the remaining count, and runs again
// when new info arrives.
class RaiseWarFundLogic : public ActivityPage {
 public:   // what comes while the page is hidden is listed when it shows again
  RaiseWarFundLogic() { OnDelegateReceiveRaiseMultiple += {this, &RaiseWarFundLogic::OnReceiveRaiseMultiple}; }

 private:
  struct RaiseItem : GUIGridCell {
    void Show(const TSM_MULTIPLE& gain);
    Child<Label> mUse{this, "UseLabel", "ID_UseItem"}, mGet{this, "RaiseGetLabel", "ID_Activity_RaiseGet"};
    Child<Label> mDiamonds{this, "ItemDiamondNum"}, mGold{this, "ItemGoldNum"}, mMultiple{this, "MultipleLabel"};
    Node mCrit{this, "MultiplePanel"};
  };
  void Draw() override;
  void OnUpdate() override;
  void OnClickRaiseButton();
  void OnClickRaiseTenButton();
  void OnReceiveRaiseMultiple(const TSM_MULTIPLE& gain) { mComing.push_back(gain); }

  Child<Label> mWhat{this, "RaiseWarFundLabel", "ID_Activity_RaiseWarFundLabel"};
  Child<Label> mDiamondNum{this, "DiamondNum"}, mGoldNum{this, "GoldNum"}, mSurplus{this, "SurplusNumLabel"};
  Node mDearer{this, "DearerLabel"};   // the price is that of the next one only
  GUIGrid<RaiseItem> mLines{this, "Lines", "Item"};
  Click mRaise{this, "RaiseButton", &RaiseWarFundLogic::OnClickRaiseButton, nullptr, ""};
  Click mMode{this, "RaiseTenButton", &RaiseWarFundLogic::OnClickRaiseTenButton, nullptr, ""};
  WhileShown mInfo{this, &RaiseWarFundLogic::ReloadDatas, OnDelegateReceiveRaiseInfo};
  // Each result passes from mComing to mGains once; only mGains is drawn.
  List<Ref<TSM_MULTIPLE>> mGains, mComing;   // shown, the latest first; and those that wait for their turn
  double mNextLineAt = 0;                    // of gClock
  bool mIsTen = false;
};
const TemplateOf<RaiseWarFundLogic> kTemplate{"ActivityFrameSub/RaiseWarFundPanel"};
const ActivityPageOf<RaiseWarFundLogic> kPage{PROTO_ACTIVITY::ID_RaiseWarFund};

void RaiseWarFundLogic::Draw() {
  mRaise.SetText(Localise(mIsTen ? "ID_Activity_RaiseTen" : "ID_Activity_Raise"));
  // The switch names the mode it leads to, not the present one: 1 while ten is on, 10 otherwise.
  mMode.SetText(Localise("ID_Activity_ChangeRaise", mIsTen ? 1 : 10));
  mDearer.SetActive(mIsTen);
  const auto& info = Datas<DailyGains>().RaiseWarFundInfo;
  // A count of 0 is left blank instead of being shown as a number.
  const auto number = [](std::uint32_t count) { return count ? GameUtil::SpiltMoney(count) : ""; };
  mDiamondNum->text = info ? number(info->NextCostDiamond) : "";
  mGoldNum->text = info ? number(info->NextReapGold) : "";
  StandsFor(mRaise.Object(), mDiamondNum->text);
  mSurplus->text = !info             ? ""
                   : info->RaiseFull ? Localise("ID_Activity_RaiseFull")
                                     : Labelled(Localise("ID_Activity_Raise_SurplusNum"),
                                                Format("{0} / {1}", info->RaisedCount, info->MaxRaiseCount));
}
void RaiseWarFundLogic::OnUpdate() {
  constexpr double kBetweenLines = 0.2;   // seconds
  constexpr std::size_t kMost = 30;
  constexpr int kLine = 19;   // StdUiSound
  // At most one line comes per call and per 0.2 seconds, so ten results that arrive together take
  // at least 1.8 seconds from first to last.
  if (mComing.empty() || gClock.seconds < mNextLineAt) return;
  mNextLineAt = gClock.seconds + kBetweenLines;
  mGains.insert(mGains.begin(), mComing[0]);
  mComing.erase(mComing.begin());
  // Cuts off the oldest lines beyond 30. The minimum matters: resizing a shorter list to 30 would
  // add entries without a result, which the Fill below would then read.
  mGains.resize(std::min(mGains.size(), kMost));
  UISoundPlayer::PlayUISound(kLine);
  mLines.Fill(mGains.size(), [this](RaiseItem& line, int i) { line.Show(*mGains[std::size_t(i)]); });
}
void RaiseWarFundLogic::RaiseItem::Show(const TSM_MULTIPLE& gain) {
  mDiamonds->text = GameUtil::SpiltMoney(gain.Diamond);
  mGold->text = GameUtil::SpiltMoney(gain.Gold);
  // A multiple of 1 is an ordinary result and gets no mark.
  mCrit.SetActive(gain.Multiple > 1);
  mMultiple->text = Format("{0} x{1}", Localise("ID_BattleCrit"), gain.Multiple);
}

void RaiseWarFundLogic::OnClickRaiseButton() {
  constexpr int kRaise = 20;
  UISoundPlayer::PlayUISound(kRaise);
  const auto& info = Datas<DailyGains>().RaiseWarFundInfo;
  if (!info) return;
  if (info->RaiseFull) return ShowToast(Localise("ID_RaiseWarFund_RaiseFull"));
  // The counts are unsigned, so the smaller one is subtracted: 12 raised of 10 gives 0 instead of
  // wrapping to a huge number.
  const std::uint32_t left = info->MaxRaiseCount - std::min(info->RaisedCount, info->MaxRaiseCount);
  // Each time is a request of its own. In ten mode with 47 of 50 used, three are sent; in single
  // mode it is one.
  for (std::uint32_t i = 0; i < (mIsTen ? std::min(left, 10u) : 1u); ++i) SendToServerRaiseWarFund();
}
void RaiseWarFundLogic::OnClickRaiseTenButton() {
  constexpr int kSwitch = 21;
  constexpr auto kTenTimes = LockedFunc(1);
  UISoundPlayer::PlayUISound(kSwitch);
  const int needed = LockFunction::GetLockdFunVIPLevel(kTenTimes);
  // The level is checked before the switch in either direction, so a refusal leaves mIsTen as it
  // was.
  if (Datas<Player>().PlayerVIPLevel < needed) return ShowToast(Localise("ID_Activity_TenVIPError", needed), Refusal);
  mIsTen = !mIsTen;
  // Both button texts and the note on the price depend on mIsTen, so they are drawn again at once.
  ReloadDatas();
}
