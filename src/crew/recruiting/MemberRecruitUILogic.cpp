// Recruits.
#include "crew/recruiting/MemberRecruitUILogic.h"

#include "core/device/path_manager.h"
#include "core/doors/dialogs.h"
#include "core/doors/toasts.h"
#include "core/lookups/crew_names.h"
#include "core/lookups/items.h"
#include "core/lookups/ship_grades.h"
#include "core/lookups/ship_names.h"
#include "crew/recruiting/MemberRecruitTipsUILogic.h"
#include "data/global/crew/recruiting.h"
#include "data/global/player/money.h"
#include "data/global/records.h"
#include "data/prices/shops.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_MEMBER_RECRUIT.h"
#include "tables/StdMember.h"
#include "tables/StdMemberProp.h"
#include "tables/StdMemberRecruitGlobal.h"
#include "tables/StdMemberRecruitHouse.h"
#include "ui/cells/prices.h"
#include "ui/common/help.h"
#include "ui/framework/objects.h"
#include "ui/framework/touch.h"
using namespace PROTO_MEMBER_RECRUIT;

const TemplateOf<MemberRecruitUILogic> kTemplate{"MemberRecruit/MemberRecruitFrame"};

static Row<StdMemberRecruitHouse> HouseOf(const TRecruitInfo& info) {
  return FindMetaData<StdMemberRecruitHouse>(int(info.RecruitStdID));
}

void MemberRecruitUILogic::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  mNobody.SetActive(false);   // until the server has told
  ShowTab(mShowsAll);
  OnSendToServerMemberRecruitAllInfo();
  OnSendToServerMemberRecruitInfo();
}
int MemberRecruitUILogic::Allowance() const {
  return GetMetaData<StdMemberRecruitGlobal>(1)->AssemblyTimesMax + int(mExtraCnt);
}
void MemberRecruitUILogic::ReloadDatas() {
  const int refreshes = GetMetaData<StdMemberRecruitGlobal>(1)->ResertTimes;
  mCount->text = Format("{0}{1}/{2}", Localise("ID_MemberRecruit_8"), CanRecruitCnt(), Allowance());
  mRefreshCnt->text = Format("{0}{1}/{2}", Localise("ID_MemberRecruit_7"), refreshes - int(mFreshCnt), refreshes);
  const PriceTag price = PriceOfRecruitRefresh(int(mFreshCnt));
  mFreshCostIcon.SetActive(price.money > 0);
  mFreshCostIcon->spriteName = GameUtil::GetNewCurrencyIcon(price.currency);
  mFreshCost->text = price.money ? ToText(price.money) : Localise("ID_Shop_free");
  mChangeTen.SetText(Localise(mIsTen ? "ID_MemberRecruit_ClickTen" : "ID_MemberRecruit_ClickOne"));
  ShowOffers();
  ClickFunBtn(mCurShipType);
}
void MemberRecruitUILogic::ShowTab(bool isAll) {
  mShowsAll = isAll;
  mSingle.SetActive(!isAll);
  mAll.SetActive(isAll);
  mSingleButton->normalSprite = isAll ? "none" : "tabOn";
  mAllButton->normalSprite = isAll ? "tabOn" : "none";
}
void MemberRecruitUILogic::ClickChangeTen() {
  mIsTen = !mIsTen;
  ReloadDatas();
}
void MemberRecruitUILogic::ClickFresh() {
  const auto refreshed = [this] { return mFreshCnt; };   // each costs more than the one before
  ShowDialog(DialogData(WithPrice(Localise("ID_MemberRecruit_12"), PriceOfRecruitRefresh(int(mFreshCnt))),
                        Localise("ID_MemberRecruit_13"), AtPrice(refreshed, {this, OnSendToServerMemberRecruitREFRESH}),
                        Localise("ID_Cancel")));
}
void MemberRecruitUILogic::ClickHelp() { ShowHelp("ID_MemberRecruit_2"); }

// Whom it is about

void MemberRecruitUILogic::Face::Init() { AddPressCallback(mProp, {this, &Face::ClickProp}); }
bool MemberRecruitUILogic::Face::ShowMember(const House& house) {
  const auto member = house ? FindMetaData<StdMemberProp>(house->MemberId) : Row<StdMemberProp>();
  SetRootActive(bool(member));
  if (!member) return false;
  mHouse = house;
  const auto looks = FindMetaData<StdMember>(member->membericonid);
  mName->text = ToText(member->member_name);
  mMember->path = looks ? PathManager::GetIconHeadPath(looks->icon) : "";
  mShipType->spriteName = PlayerShipHelper::GetNewShipType_D(member->ship_type);
  mWork->text = GameUtil::GetMemberTypeName(member->membertype, member->ship_type);
  mStar->spriteName = GameUtil::StarsName(member->memberstar);
  mGround->spriteName = Format("shipcard/{0}", std::clamp(member->memberstar - 1, 0, 4));
  return true;
}
void MemberRecruitUILogic::Face::ClickProp(SceneObject& button, bool isPressed) {
  if (isPressed) GetUI<MemberRecruitTipsUILogic>().Show(mHouse->MemberId, &button);
}

// The houses on offer

void MemberRecruitUILogic::ShowOffers() {
  mRecruits.Fill(mListInfos.size(), [&](PrefabRecruit& cell, int i) { cell.Set(*mListInfos[i]); });
}
void MemberRecruitUILogic::PrefabRecruit::Set(const Info& info) {
  if (!ShowMember(HouseOf(info))) return;
  StandsFor(*mRoot, mHouse->ID);
  const int most = mHouse->AssembleValueMax, value = std::min(int(info.RecruitValue), most);
  const bool isWon = value >= most || info.IsRecruitSuccess == 1;
  mGetCnt = info.RecruitGetCnt;
  mNeeded = (most - value + mHouse->AssembleValue - 1) / std::max(1, mHouse->AssembleValue);
  mValue->text = Format("{0}/{1}", value, most);
  mBar->Set(most ? float(value) / float(most) : 1);
  mRecruit.SetActive(!isWon);
  mCostRow.SetActive(!isWon);
  mRewarded.SetActive(isWon);
  ReFreshRecruitCost();
}
int MemberRecruitUILogic::PrefabRecruit::Attempts(const RecruitPay& pay) const {
  const auto& screen = Owner<MemberRecruitUILogic>();
  return std::min(pay.Attempts(screen.mIsTen, screen.CanRecruitCnt()), std::max(1, mNeeded));
}
void MemberRecruitUILogic::PrefabRecruit::ReFreshRecruitCost() {
  const auto& screen = Owner<MemberRecruitUILogic>();
  const RecruitPay pay = PayForRecruit(*mHouse, int(screen.mRecruitCnt));
  const bool isMoney = !pay.isFree && pay.way == RecruitPay::Money;
  mFree.SetActive(pay.isFree);
  StandsFor(mRecruit.Object(), pay.isFree ? kFreeNow : ToText(int(pay.way)));
  mItemIcon.SetActive(pay.way != RecruitPay::Money);
  mCostIcon.SetActive(isMoney);
  mItemIcon->path = pay.itemId ? GameUtil::GetItemIcon(pay.itemId) : "";
  mCostIcon->spriteName = GameUtil::GetNewCurrencyIcon(pay.currency);
  mCost->text = pay.isFree ? Localise("ID_MemberRecruit_FreeLeft", pay.freeLeft)
                : isMoney  ? GameUtil::SpiltMoney(std::uint32_t(pay.price * Attempts(pay)))
                           : Localise("ID_MemberRecruit_20", pay.held);
  NameCurrency(*mCost, isMoney ? pay.currency : 0);
  mCost.Object().Get<ShownPrice>()->SetEnabled(isMoney);
}
void MemberRecruitUILogic::PrefabRecruit::ClickRecruit() {
  const auto& screen = Owner<MemberRecruitUILogic>();
  const RecruitPay pay = PayForRecruit(*mHouse, int(screen.mRecruitCnt));
  const bool isChecked = !pay.isFree && pay.way == RecruitPay::Money;
  if (isChecked && screen.CanRecruitCnt() < 1)
    return ShowToast(Localise("ID_eError_MemberRecruit_RecruitCntMax"), Refusal);
  if (isChecked && int(mGetCnt) >= mHouse->RecruitCntMax)
    return ShowToast(Localise("ID_eError_MemberRecruit_RecruitMax"), Refusal);
  const int attempts = Attempts(pay), house = mHouse->ID;
  for (int i = 0; i < attempts; ++i) OnSendToServerMemberRecruit(pay.way, std::uint32_t(house));
}

// All who can be won

void MemberRecruitUILogic::ClickFunBtn(int shipType) {
  static constexpr const char* kNames[] = {"ID_Ship_XunYangJian", "ID_Ship_QuZhuJian", "ID_Ship_ZhanLieJian",
                                           "ID_Ship_HangMu",      "ID_Ship_QianTing",  "ID_Ship_Special"};
  mCurShipType = shipType;
  mShipTypes.Fill(std::size(kNames), [&](PrefabFunBtn& tab, int i) {
    tab.mName->text = Localise(kNames[i]);
    tab.mChosen.SetActive(i + 1 == shipType);
  });
  mShownMembers = RecruitsFor(shipType);
  mMembers.Fill(mShownMembers.size());
}
void MemberRecruitUILogic::ShowMember(PrefabMember& cell, int row) {
  const House& house = mShownMembers[std::size_t(row)];
  const auto info = FindBy(mListAllInfo, &Info::RecruitStdID, std::uint32_t(house->ID));
  cell.Set(house, info ? info->RecruitGetCnt : 0);
}
void MemberRecruitUILogic::PrefabMember::Set(const House& house, std::uint32_t got) {
  if (!ShowMember(house)) return;
  const bool canReset = house->Resettable == 1 && int(got) >= house->RecruitCntMax;
  mRecruitCnt.SetActive(!canReset);
  mCostRow.SetActive(canReset);
  mReset.SetActive(canReset);
  mRecruitCnt->text = Format("{0}{1}", Localise("ID_MemberRecruit_14"), house->RecruitCntMax - int(got));
  mCostIcon->spriteName = GameUtil::GetNewCurrencyIcon(house->ResetRecruitCurrencyType);
  mCost->text = ToText(house->ResetRecruitCurrencyNum);
}
void MemberRecruitUILogic::PrefabMember::ClickReSetCnt() {
  const auto reset = [house = std::uint32_t(mHouse->ID)] { OnSendToServerMemberRESETRecruit(house); };
  ShowDialog(DialogData(Localise("ID_MemberRecruit_15", mHouse->ResetRecruitCurrencyNum),
                        Localise("ID_MemberRecruit_18"), {this, reset}, Localise("ID_Cancel")));
}

// Answers

void MemberRecruitUILogic::ReceiveAllInfo(const TSCM_MEMBER_RECRUIT_ALL_INFO& msg) {
  mListAllInfo = msg.RecruitInfo;
  ReloadDatas();
}
void MemberRecruitUILogic::ReceiveInfo(const TSCM_MEMBER_RECRUIT_INFO& msg) {
  mListInfos = Where(msg.RecruitInfo, [](auto& info) { return bool(HouseOf(*info)); });
  Sort(mListInfos, [](auto& a, auto& b) {
    return a->RecruitValue != b->RecruitValue ? a->RecruitValue > b->RecruitValue
                                              : ComesBefore(*HouseOf(*a), *HouseOf(*b));
  });
  mNobody.SetActive(mListInfos.empty());
  mFreshCnt = msg.RefreshCnt;
  mRecruitCnt = msg.RecruitCnt;
  mExtraCnt = msg.ExtraVIPCnt + msg.ExtraUseItemCnt;
  ReloadDatas();
}
void MemberRecruitUILogic::ReceiveRecruit(const TSCM_MEMBER_RECRUIT& msg) {
  if (!msg.RecruitInfo) return;
  const std::uint32_t house = msg.RecruitInfo->RecruitStdID;
  const auto isIt = [=](auto& info) { return info->RecruitStdID == house; };
  mRecruitCnt = msg.RecruitCnt;
  if (const auto known = FindBy(mListAllInfo, &Info::RecruitStdID, house))
    known->RecruitGetCnt = msg.RecruitInfo->RecruitGetCnt;
  else
    mListAllInfo.push_back(msg.RecruitInfo);
  const auto offer = std::find_if(mListInfos.begin(), mListInfos.end(), isIt);
  if (offer != mListInfos.end()) *offer = msg.RecruitInfo;
  ReloadDatas();
  if (offer == mListInfos.end()) return;
  PrefabRecruit& cell = mRecruits[int(offer - mListInfos.begin())];
  Node& sparks = msg.Rate > 1 ? cell.mManySparks : cell.mSparks;
  Replay(sparks);
}
void MemberRecruitUILogic::ReceiveReSet(const TSCM_MEMBER_RESET_RECRUIT& msg) {
  for (const auto* list : {&mListAllInfo, &mListInfos})   // he may be on offer now
    if (const auto known = FindBy(*list, &Info::RecruitStdID, msg.RecruitStdId)) known->RecruitGetCnt = msg.RecruitCnt;
  ReloadDatas();
}
