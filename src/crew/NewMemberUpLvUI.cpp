// Shows somebody, and one of two ways for him to rise.
#include "crew/NewMemberUpLvUI.h"

#include "crew/NewMemberBreakTips.h"
#include "crew/NewMemberMainUILogic.h"
#include "data/global/crew/growth.h"
#include "data/global/crew/member_news.h"
#include "data/tables/meta_data.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_MEMBER.h"
#include "tables/StdBreakthroughPlan.h"
#include "tables/StdMemberProp.h"
#include "ui/framework/objects.h"
using PROTO_MEMBER::TMemberProp;

// Runs the training screen for one member, kept as mMemberId and looked up in the store when
// needed. OnOpen gathers the neighbours for the arrows, ShowMember chooses between levels and
// ranks by setting mIsUpStage, and ReloadDatas fills the card and ends in ShowPanel, which shows
// the panel that fits. A rise reloads the same way and also sets mHasRisen, which HideUI uses up.
static Row<StdMemberProp> RowOf(const TMemberProp& member) { return GetMetaData<StdMemberProp>(int(member.std_id)); }
// Both must be reached: a plan with PreGrade 40 and PreOrder 3 refuses level 40 at stage 2.
// Without a plan there is no breakthrough.
static bool CanBreakThrough(const TMemberProp& member) {
  const auto plan = FindMetaData<StdBreakthroughPlan>(int(member.std_id));
  return plan && int(member.level) >= plan->PreGrade && int(member.stage) >= plan->PreOrder;
}
static bool IsHighestStage(const TMemberProp& member) { return int(member.stage) >= RowOf(member)->max_stage; }

void NewMemberUpLvUI::OnClose() { Owner<NewMemberMainUILogic>().BackUI(); }
Ref<TMemberProp> NewMemberUpLvUI::GetCurUpLvStageMember() const { return Datas<Members>().GetMemberProp(mMemberId); }

void NewMemberUpLvUI::OnOpen(const Any& param) {
  const auto* id = param.TryGet<std::string>();
  const auto member = id ? Datas<Members>().GetMemberProp(*id) : nullptr;
  if (!member) return;
  mNeighbours.clear();
  const bool serves = Datas<Members>().GetMemberIsServiceing(*id);
  for (const auto& other : Datas<Members>().GetMemberPropList(member->ship_type - 1, serves))
    if (const auto row = RowOf(*other); row && row->expmember < 1) mNeighbours.push_back(other->obj_id);
  mUpLvPanel->ChooseFood();
  ShowMember(*id);
}
void NewMemberUpLvUI::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  mEffect.SetActive(false);
}
void NewMemberUpLvUI::HideUI() {
  const auto member = GetCurUpLvStageMember();
  // The flag is cleared whether or not the other tests hold, so an old rise can't move the
  // selection later.
  if (std::exchange(mHasRisen, false) && member && Datas<Members>().GetMemberIsServiceing(mMemberId))
    Owner<NewMemberMainUILogic>().SelectPost(member->member_type);
  Screen::HideUI();
}

void NewMemberUpLvUI::ShowMember(const std::string& objId) {
  mMemberId = objId;
  const auto member = GetCurUpLvStageMember();
  // Opens on ranks only if levels are full and a rank or a breakthrough is still to be gained,
  // else on levels. The button may overrule this until the next ShowMember, as ReloadDatas leaves
  // it alone.
  mIsUpStage =
      member && MemberHelp::GrowthOf(*member).IsFull() && (!IsHighestStage(*member) || CanBreakThrough(*member));
  mUpLvPanel->Begin();
  ReloadDatas();
}
void NewMemberUpLvUI::SwitchUpLvMember(int step) {
  // Past either end nothing happens: with three neighbours, a step on from index 2 gives 3, which
  // isn't below the size.
  const auto place = std::find(mNeighbours.begin(), mNeighbours.end(), mMemberId) - mNeighbours.begin() + step;
  if (place >= 0 && place < std::ptrdiff_t(mNeighbours.size())) ShowMember(mNeighbours[std::size_t(place)]);
}

void NewMemberUpLvUI::ReloadDatas() {
  // Members can leave the store while this is open, so their ids are dropped before the ends of
  // the list decide which arrows show.
  std::erase_if(mNeighbours, [](auto& id) { return !Datas<Members>().GetMemberProp(id); });
  const auto member = GetCurUpLvStageMember();
  if (!member || !RowOf(*member)) return;
  mMemberItem->ReloadDatas(member);
  mDescriptionValue->text = ToText(RowOf(*member)->describe);
  mUpButton.SetActive(!mNeighbours.empty() && mNeighbours.front() != mMemberId);
  mNextButton.SetActive(!mNeighbours.empty() && mNeighbours.back() != mMemberId);
  ShowPanel();
}

bool NewMemberUpLvUI::IsBreach() const { return mIsUpStage && CanBreakThrough(*GetCurUpLvStageMember()); }
void NewMemberUpLvUI::ShowPanel() {
  const TMemberProp& member = *GetCurUpLvStageMember();
  // At most one of the three panels is shown, and none when isFull, where the sign takes their
  // place. A breakthrough outranks the highest stage: somebody at stage 5 of 5 who can break
  // through isn't full in the rank view.
  const bool isFull = !IsBreach() && (mIsUpStage ? IsHighestStage(member) : MemberHelp::GrowthOf(member).IsFull());
  mMaxSign.SetActive(isFull);
  ShowTips(!isFull && !IsBreach());
  mMaxSign->text = Localise(mIsUpStage ? "ID_Member_StageFull2" : "ID_Member_StageFull");
  !isFull && !mIsUpStage ? mUpLvPanel->ShowUI() : mUpLvPanel->HideUI();
  !isFull&& mIsUpStage && !IsBreach() ? mUpStagePanel->ShowUI() : mUpStagePanel->HideUI();
  IsBreach() ? mBreachUI->ShowUI() : mBreachUI->HideUI();
  mTips->text = Format("{0}\n{1}", Localise(mIsUpStage ? "ID_Member_UpStateTips" : "ID_Member_UpLvTips"),
                       Localise("ID_Member_UpTips"));
  const char* other = mIsUpStage ? "ID_LevelUp" : CanBreakThrough(member) ? "ID_MemberBreach_BtnText" : "ID_RankUp";
  mSwitchUpLvButton.SetText(Localise(other));
  mSwitchRedPoint.SetActive(!mIsUpStage && MemberHelp::GetIsCanUpStage(member));
}
void NewMemberUpLvUI::OnClickSwitchUpLvButton() {
  const auto member = GetCurUpLvStageMember();
  if (!member) return;
  mIsUpStage = !mIsUpStage;
  ShowPanel();
}

void NewMemberUpLvUI::OnReceiveStageUp() {
  ReloadDatas();
  mMemberItem->PlayUpStageAnimation();
  mUpStagePanel->PlayAnimation();
  PlayEffect();
}
void NewMemberUpLvUI::OnReceiveBreakThrogh() {
  const bool wasHis = IsBreach();
  mHasRisen = true;
  ReloadDatas();
  if (wasHis) Open<NewMemberBreakTips>(mMemberId);
}
void NewMemberUpLvUI::PlayEffect() {
  mHasRisen = true;
  Replay(mEffect);
}
