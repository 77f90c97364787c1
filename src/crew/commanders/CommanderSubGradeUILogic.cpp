// Weighs orders against luck.
#include "crew/commanders/CommanderSubGradeUILogic.h"

#include "core/doors/tips.h"
#include "core/doors/toasts.h"
#include "core/lookups/items.h"
#include "core/lookups/ship_names.h"
#include "core/sound/ui_sound_player.h"
#include "core/text/colours.h"
#include "crew/commanders/CommanderSkillCell.h"
#include "data/global/crew/commander_promotion.h"
#include "data/global/crew/commander_skills.h"
#include "data/global/items/item_sources.h"
#include "data/global/records.h"
#include "data/global/shops/welfare_tabs.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_MEMBER.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdMemberMarshalStage.h"
#include "tables/StdMemberRank.h"
#include "tables/StdSkill.h"
#include "ui/common/QuickUI.h"
#include "ui/common/jumps/MemberGetApproachUILogic.h"
#include "ui/framework/objects.h"
#include "ui/framework/touch.h"

// Draws a commander's step to the next stage and sends the request for it. Set brings the member,
// and ReloadDatas then fills the ranks, the skills gained, the cost and the task. The cost has two
// forms, orders whose number the player chooses or a fixed set of items for a marshal, and
// ReloadPropItem and OnClickUpgradeRankButton choose between them by the same conditions. The
// chosen extra steps live in mUpgradePropCount until the member or his stage changes.
const TemplateOf<CommanderSubGradeUILogic> kTemplate{"Commonder/CommanderSubGradeFrame"};

void CommanderUpgradeItemCell::ReloadData(int itemId, const std::string& count) {
  const auto item = FindMetaData<StdItem_Stuff>(itemId);
  // An item the tables don't know leaves an empty place: no picture, no stars, no text.
  mIcon.SetActive(bool(item));
  mLevel.SetActive(bool(item));
  mName->text = item ? ToText(item->item_name) : "";
  mNum->text = item ? count : "";
  if (!item) return;
  mIcon->path = GameUtil::GetItemIcon(itemId);
  mBG->spriteName = GameUtil::GoodsFrame(item->item_quality);
  mLevel->spriteName = GameUtil::StarsName(item->warshiporweapon_star);
}

void CommanderSubGradeUILogic::LoadResource() {
  // ShowUI calls this itself, so it may come more than once; a second pass would add the callbacks
  // again.
  if (IsInitUI()) return;
  Screen::LoadResource();
  AddRepreatedCallback(mMinusButton, {this, &CommanderSubGradeUILogic::OnClickMinusButton});
  AddRepreatedCallback(mPlusButton, {this, &CommanderSubGradeUILogic::OnClickPlusButton});
  AddPressCallback(mGlory, {this, &CommanderSubGradeUILogic::OnPressGlory});
  mUpgradeEffect.SetActive(false);
  mAddEffect.SetActive(false);
}

void CommanderSubGradeUILogic::ShowUI(const Any& param) {
  LoadResource();
  // Comes before the page is shown, so that the task drawn from then on counts as newly opened and
  // asks for its list again.
  mTask->Begin();
  TabPage::ShowUI(param);
}
void CommanderSubGradeUILogic::ResetStatus() {
  mUpgradePropCount = 0;
  // Set may reach this before the nodes are loaded; ShowUI then makes up for the missing Begin.
  if (IsInitUI()) mTask->Begin();
}
void CommanderSubGradeUILogic::Set(const Ref<PROTO_MEMBER::TMemberProp>& member) {
  // The key joins the member's id and his stage. Going from "17 3" to "17 4" drops the extra
  // orders, while a renewed record with the same key keeps what the player has chosen.
  const std::string step = member ? Format("{0} {1}", member->obj_id, member->stage) : "";
  if (std::exchange(mStep, step) != step) ResetStatus();
  mMember = member;
  if (IsVisible()) ReloadDatas();
}

static std::string RankOf(int stage) {
  // Rank rows start at 1, so stage 3 reads row 4.
  const auto rank = FindMetaData<StdMemberRank>(stage + 1);
  return rank ? ToText(rank->rank_name) : "";
}
void CommanderSubGradeUILogic::ReloadDatas() {
  if (!mMember) return;
  const int stage = int(mMember->stage);
  // Empty at the highest stage, and also if the next one has no rank row; both are shown as the
  // end of the way.
  const std::string next = IsHighestCommanderStage(*mMember) ? "" : RankOf(stage + 1);
  mCurStage->text = Localise("ID_Commander_CurStage", RankOf(stage));
  mNextStage->text = next.empty() ? Localise("ID_Commander_MaxStage") : Localise("ID_Commander_NextStage", next);
  ReloadUpgradeSkill();
  ReloadPropItem();
  mTask->Show(mMember, mNextStage->text);
}

// What the next stage brings
void CommanderSubGradeUILogic::ReloadUpgradeSkill() {
  // Skills are looked up as if he had the next stage already, but with his present level.
  const int next = int(mMember->stage) + 1, level = int(mMember->level);
  const auto active = CommanderHelper::GetCommanderPoitiveSkill(mMember->std_id, next, level);
  const auto activeRow = active ? GetMetaData<StdSkill>(active->mSkillId) : Row<StdSkill>();
  mGroup->text = activeRow ? ToText(activeRow->qualityup_information) : "";
  // A step with a logic index of its own replaces skills instead of unlocking one, so the
  // marshal's text takes the place of the search below.
  if (CommanderHelper::GetUpStageLogicIndex(mMember->std_id, next) != 0) {
    const auto marshal = CommanderHelper::GetStdMemberMarshalStage(mMember->std_id);
    mUnlock->text = marshal ? ToText(marshal->AddSkill_desc) : "";
    mUnlockTitle->text = Localise("ID_CommanderReplaceExistingSkills");
    return;
  }
  const auto skill = CommanderHelper::GetNextNegSkillByStage(mMember->std_id, next, level);
  const auto row = skill ? GetMetaData<StdSkill>(skill->mSkillId) : Row<StdSkill>();
  mUnlockTitle->text =
      Localise(skill && skill->mNegativeExchange ? "ID_Commander_UnlockSkill1" : "ID_Commander_UnlockSkill");
  // The name stands alone if the step itself unlocks the skill. For a skill of stage 3 and level
  // 20 and a step to stage 3, level 25 gives just the name, and level 15 adds what UnlockText says
  // is lacking.
  mUnlock->text = !row ? ""
                  : skill->mUnlockStage == next && skill->mUnlockLevel <= level
                      ? ToText(row->name)
                      : Localise("ID_Commander_UnlockSkill_Pre", ToText(row->name), UnlockText(*skill, next, level));
}

// What it takes

bool CommanderSubGradeUILogic::TakesOrders() const {   // without a panel for marshals every step does
  return !mUpStage1 || CommanderHelper::GetUpStageLogicIndex(mMember->std_id, int(mMember->stage) + 1) == 0;
}
// Reads mMember without a test; ReloadDatas and AddSteps have made sure of it.
void CommanderSubGradeUILogic::ReloadPropItem() {
  const MarshalPromotion marshal(*mMember);
  const bool isMarshal = mUpStage1 && marshal;
  mUpStage0.SetActive(TakesOrders());
  mUpStage1.SetActive(isMarshal);
  mGloryTip.SetActive(!HasMemberCard());
  mGlory.SetActive(HasMemberCard());
  const OrdinaryPromotion ordinary(*mMember);
  mUpgradeRankButton->isEnabled = isMarshal || (TakesOrders() && ordinary);
  // Cleared here because neither branch below may run, and the former step's chance would then
  // stay on the page.
  mRate->text = mFail->text = "";
  if (isMarshal)
    ReloadPropItemGrandMarshal(marshal);
  else if (TakesOrders())
    ReloadPropItemOrdinary(ordinary);
}

void CommanderSubGradeUILogic::ReloadPropItemOrdinary(const OrdinaryPromotion& promotion) {
  const int steps = mUpgradePropCount;
  mUpgradeItem->ReloadData(promotion.Item(), ToText(CostItem{promotion.Item()}.Held()));
  mFail->text = "";
  const bool isThere = bool(promotion);
  for (const NodeMember* node :
       std::initializer_list<const NodeMember*>{&mCountTitle, &mCount, &mMinusButton, &mPlusButton})
    node->SetActive(isThere);
  const std::string count = isThere ? ToText(promotion.Count(steps)) : "";
  // HasItems is asked only if there is a promotion, and so is Count above.
  const bool isEnough = isThere && promotion.HasItems(steps);
  mCount->text = isEnough ? count : Marked(false, count);
  // The card's bonus is a share of the rate, not points on top: a rate of 40 with a card bonus of
  // 25 is passed on as 40 and 10.
  if (isEnough)
    return ShowRate(float(promotion.Rate(steps)), float(promotion.Rate(steps)) * MemberCardBonus() / 100,
                    promotion.Consolation(steps));
  mRate->text = Localise(isThere ? "ID_Commander_NoEnouthUpgradeItem" : "ID_Commander_MaxStage");
}
void CommanderSubGradeUILogic::ReloadPropItemGrandMarshal(const MarshalPromotion& promotion) {
  const auto items = promotion.Items();
  mMarshalItems.Fill(items.size(), [&](CommanderUpgradeItemCell& cell, int i) {
    cell.ReloadData(items[i].itemId, HeldOfNeeded(items[i]));
  });
  // The value is kept in hundredths and the bar takes a fraction: 45 is written as 45% and sets
  // the bar to 0.45.
  const float progress = float(mMember->stage_exp_value) / 100;
  mMarshalBar->Set(progress);
  mMarshalValue->text = Format("{0}%", mMember->stage_exp_value);
  mFail->text = "";
  // A single lacking item is enough to show the warning instead of the chance.
  if (AnyOf(items, [](auto& item) { return !item.IsInStore(); }))
    mRate->text = Localise("ID_Commander_NoEnouthUpgradeItem");
  else
    ShowRate(promotion.Rate(), promotion.CardBonus(), promotion.Consolation());
}
void CommanderSubGradeUILogic::ShowRate(float rate, float bonus, int consolation) {
  // The bonus is mentioned only to those who have the card; the rate is shown either way.
  mRate->text = HasMemberCard() ? Localise("ID_StdWarship_UpgradeSucRate", rate, bonus)
                                : Localise("ID_Commander_UpgradeSucRate", rate);
  mFail->text = consolation >= 1 ? Localise("ID_Commander_UpgradeFailTip", consolation) : "";
  // The next step may be the first that can fail: then he is asked.
  StandsFor(mUpgradeRankButton.Object(), Format("{0} {1}", rate < 100 ? "risky" : "sure", mStep));
}

void CommanderSubGradeUILogic::AddSteps(int steps) {
  // The new total is tested before it is stored, so a refused step changes neither the number nor
  // the page. Both buttons and their repeating callbacks come through here, which makes this the
  // one place that keeps the count within what is offered.
  if (!mMember || !OrdinaryPromotion(*mMember).IsOffered(mUpgradePropCount + steps)) return;
  mUpgradePropCount += steps;
  ReloadPropItem();
  Flash(mAddEffect, 0.5f);
}

static void SayLacking(int itemId) {
  const auto item = FindMetaData<StdItem_Stuff>(itemId);
  if (item) ShowToast(Localise("ID_Commander_NoEnoughStageItem", ToText(item->item_name)), Refusal);
}
void CommanderSubGradeUILogic::OnClickUpgradeRankButton() {
  if (!mMember) return;
  // A marshal's step names no item and no count, hence the two zeros. The items are still checked
  // first, and the first one lacking is the one the player is told about.
  if (const MarshalPromotion marshal(*mMember); mUpStage1 && marshal) {
    for (const CostItem& item : marshal.Items())
      if (!item.IsInStore()) return SayLacking(item.itemId);
    return SendToServerCommanderRankUp(mMember->obj_id, 0, 0);
  }
  const OrdinaryPromotion promotion(*mMember);
  // The same conditions by which ReloadPropItem enables the button.
  if (!promotion || !TakesOrders()) return;
  const int orders = promotion.Count(mUpgradePropCount);
  if (promotion.HasItems(mUpgradePropCount))
    return SendToServerCommanderRankUp(mMember->obj_id, std::uint32_t(promotion.Item()), std::uint32_t(orders));
  constexpr int kMoreOrders = 8;   // of Stdshopskip
  // Too few orders lead to the places where more can be had; only if there are none does a message
  // have to do.
  const auto ways = GetSkipData(kMoreOrders, MaterialType::Other);
  ways.empty() ? SayLacking(promotion.Item()) : MemberGetApproachUILogic::ShowSkipShopUI(ways);
}

void CommanderSubGradeUILogic::OnRisen() {
  ReloadDatas();
  UISoundPlayer::PlayUISound("ui_upgrade");
  Flash(mUpgradeEffect, 2);
}
Routine CommanderSubGradeUILogic::Flash(const Node& effect, float seconds) {
  // The object is fetched before the wait, so that nothing after it uses the reference, which the
  // caller need not keep alive that long.
  SceneObject* const shown = &effect.Object();
  Replay(shown);
  co_await Seconds(seconds);
  shown->SetActive(false);
}

// The member's card
void CommanderSubGradeUILogic::OnClickGoButton() { OpenByName("WelfareCardUILogic", WelfarePage{NEWWELFARE1}); }
void CommanderSubGradeUILogic::OnPressGlory(SceneObject& pressed, bool isPressed) {
  isPressed ? ShowBattleTip({Localise("ID_StdCardReward_CommanderActivation"), Tip_Left}, &pressed) : HideBattleTip();
}
