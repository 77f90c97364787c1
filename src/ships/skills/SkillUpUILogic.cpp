// Shows a skill's next steps, and asks for them.
#include "ships/skills/SkillUpUILogic.h"

#include "core/device/path_manager.h"
#include "core/doors/dialogs.h"
#include "core/doors/tips.h"
#include "core/doors/toasts.h"
#include "core/lookups/items.h"
#include "core/lookups/ship_grades.h"
#include "core/lookups/ship_names.h"
#include "core/sound/ui_sound_player.h"
#include "data/global/crew/members.h"
#include "data/global/player/feature_unlocks.h"
#include "data/global/player/money.h"
#include "data/global/ships/skill_growth.h"
#include "data/global/ships/skill_runes.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_MEMBER.h"
#include "messages/PROTO_SKILL.h"
#include "ships/runes/RunesSkillUILogic.h"
#include "ships/skills/SkillUILogic.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdMemberProp.h"
#include "tables/StdRunesSkill.h"
#include "tables/StdSkill.h"
#include "ui/cells/commander_pictures.h"
#include "ui/cells/prices.h"
#include "ui/common/jumps/MemberGetApproachUILogic.h"
#include "ui/framework/objects.h"
#include "ui/framework/touch.h"
using namespace SkillLevelUpOrJinJieUtil;

// Draws one skill, learnt or not, and turns the player's presses into requests. Each drawing and
// each press builds a fresh PlayerSkill from mSkillId, so nothing relies on figures from an
// earlier drawing. A press checks the limit where there is one, then the price through CanPay, and
// only then sends; the server's update leads back to ReloadDatas, where Celebrate compares the new
// level and rank with the last ones. Opening sets both to 0, so that the first drawing celebrates
// nothing, and puts out effects left from before.
void SkillUpUILogic::OnOpen(const Any& param) {
  if (const int* id = param.TryGet<int>()) mSkillId = *id;
  mLevel = mRank = 0;
  for (const Node* effects : {mLevelEffects, mRankEffects})
    for (int i = 0; i < 2; ++i) effects[i].SetActive(false);
}

void SkillUpUILogic::ReloadDatas() {
  // An id without a skill leaves the panel as it was; the methods below rely on this check.
  const PlayerSkill skill(mSkillId);
  if (!skill) return;
  Celebrate(skill);
  ShowSkill(skill);
  mSteps.SetActive(bool(skill.data));
  mLearning.SetActive(!skill.data);
  // Whether skill.data exists decides between the two halves: with it the skill is learnt and has
  // steps, without it there is only the price of learning.
  skill.data ? ShowSteps(skill) : ShowLearning(skill);
  ShowCommander(skill);
  ShowRunes(skill);
}

void SkillUpUILogic::ShowSkill(const PlayerSkill& skill) {
  constexpr int kMostStars = 5;
  mTitle->text = Localise(skill.data ? "ID_Skill_UpgradeSkill" : "ID_Skill_LearnSkill");
  mIcon->path = PathManager::GetSkillIconPath(skill.used->icon);
  mIconBG->spriteName = skill.IsActive() ? "技能_种类1" : "技能_种类2";
  mName->text = ToText(skill.used->name);
  mTips->text = skill.About();
  mKind->text = Format("[DE6D47]{0}[-]", skill.Kind());
  mCooldown->text = skill.data ? skill.Cooldown() : "";
  // Seven stars are drawn as five. The lower bound matters too: a negative number cast to size_t
  // would ask for a huge grid.
  mStars.Fill(std::size_t(std::clamp(skill.used->star, 0, kMostStars)), [](GUIGridCell&, int) {});
  mCanLearn.SetActive(!skill.data && !skill.IsLocked());
  mRankSprite.SetActive(bool(skill.data));
  mLevelLabel.SetActive(bool(skill.data));
  mRankSprite->spriteName = GameUtil::GetWeaponRankSprite(skill.Rank(), 1);
  mLevelLabel->text = Format("{0}{1}", Localise("ID_Level"), skill.Level());
}

void SkillUpUILogic::ShowSteps(const PlayerSkill& skill) {
  // At level 10 of 10 the button gives way to the sign of the highest level; rank is judged
  // separately, so one may be finished while the other still rises.
  const bool hasLevel = skill.Level() < skill.own->max_level, hasRank = skill.Rank() < skill.own->max_rank;
  mLevelUp.SetActive(hasLevel);
  mMaxLevel.SetActive(!hasLevel);
  mRankUp.SetActive(hasRank);
  mMaxRank.SetActive(!hasRank);
  mNextLevel->text = ToText(skill.used->lvup_information);
  mNextRank->text = ToText(skill.used->qualityup_information);
  mLevelPrice->Show(CostOfLevel(*skill.own, std::uint32_t(skill.Level())));
  mRankPrice->Show(CostOfRank(*skill.own, std::uint32_t(skill.Rank())));
}

// A locked skill is bought for its own price, an unlocked one costs the step from level 1.
// ShowLearning, OnLearn and Buy all ask here, so the price shown is the price checked.
static Cost CostOfLearning(const PlayerSkill& skill) {
  return skill.IsLocked() ? Cost(skill.own->buy_money, skill.own->buy_value) : CostOfLevel(*skill.own, 1);
}
void SkillUpUILogic::ShowLearning(const PlayerSkill& skill) {
  constexpr int kFiveStars = 5;
  // An unlocked skill gets the common text; a locked one with a limit of 5 gets the ordinary text,
  // with 6 the one for six stars.
  mLearnDesc->text = Localise(!skill.IsLocked()                     ? "ID_Skill_CommonTips"
                              : skill.own->level_limit > kFiveStars ? "ID_Skill_SpecialLearnTips6Star"
                                                                    : "ID_Skill_SpecialLearnTips",
                              skill.own->level_limit);
  mLearnPrice->Show(CostOfLearning(skill));
}

// He who masters it
void SkillUpUILogic::ShowCommander(const PlayerSkill& skill) {
  mCommander.SetActive(skill.isMastered);
  if (!skill.isMastered) return;
  // Types count from 1 in the skill's row but from 0 in this call: type 1 asks for 0.
  const auto commander = Datas<Members>().GetServiceCommonder(std::uint32_t(skill.own->apply_warshiptype - 1));
  const auto row = FindMetaData<StdMemberProp>(int(commander->std_id));
  // Without a row the commander is drawn with no stars and an empty name.
  const int stage = int(commander->stage), stars = row ? row->memberstar : 0;
  CommanderHelper::SetStdMemberSkin(*mCommanderIcon, commander->obj_id, CommanderHelper::CrewCell);
  mCommanderFrame->spriteName = PlayerShipHelper::SetShipAndWeaponStage(stage, stars, int(commander->pormote_rank));
  mCommanderType->spriteName = GameUtil::GetUIShipType(skill.own->apply_warshiptype, 0);
  mCommanderRank.SetActive(stage != 0);
  mCommanderRank->spriteName = GameUtil::GetWeaponRankSprite(stage, stars);
  mCommanderName->text = row ? ToText(row->member_name) : "";
}

void SkillUpUILogic::ShowRunes(const PlayerSkill& skill) {
  const auto runes = GetRunesSkill(mSkillId);
  const bool isOpen =
      runes && runes->IfOpen == 1 && FunctionPreviewHelper::GetIsFunctionVisible(FunctionPreviewHelper::SeeRunesSkill);
  mSeeRunesButton.SetActive(isOpen);
  // Looking at runes needs only the open feature, while using them needs a complete skill as well.
  mRunesButton.SetActive(isOpen && skill.IsComplete());
  mRunesButton.SetText(Localise(skill.slot ? "ID_jinengfuwenjinru" : "ID_jinengfuwentishi"));
  mRunesGlow.SetActive(!skill.slot);
}

// With a slot the runes' screen opens at once. Without one the server is asked first, and its
// answer goes on in OnSlotOpened.
void SkillUpUILogic::OnClickRunes() {
  const auto runes = GetRunesSkill(mSkillId);
  if (PlayerSkill(mSkillId).slot)
    Open<RunesSkillUILogic>(mSkillId);
  else if (runes)
    SendSkillRunesOpen(std::uint32_t(runes->id));
}
void SkillUpUILogic::OnSlotOpened(std::uint32_t opened) {
  const auto runes = GetRunesSkill(mSkillId);
  // The answer carries the id of the runes' row, not of the skill, so the two are compared through
  // GetRunesSkill; answers about other skills are ignored.
  if (!runes || std::uint32_t(runes->id) != opened) return;
  ReloadDatas();
  Replay(mSlotOpened);
  // The wait of half a second lets the effect be seen before the next screen covers it.
  RegisteAndStartTimer(0.5f, {this, [this] { Open<RunesSkillUILogic>(mSkillId); }});
}
void SkillUpUILogic::ClickSeeRunesSkill() {
  Close();
  Owner<SkillUILogic>().ShowSkillRunesUI(mSkillId);
}

void SkillUpUILogic::Celebrate(const PlayerSkill& skill) {
  constexpr int kRisen = 55;   // in StdUiSound
  const int level = skill.data ? skill.Level() : 0, rank = skill.data ? skill.Rank() : 0;
  // A remembered 0 means a first drawing or a skill not yet learnt, so going from 0 to 1 is no
  // rise, but level 3 to 4 is. If both rise at once, the rank's effects win.
  const bool isHigherRank = mRank > 0 && rank > mRank, isHigherLevel = mLevel > 0 && level > mLevel;
  // Stored before the early return, so that the next update is compared with this drawing even
  // when nothing rose.
  mLevel = level;
  mRank = rank;
  if (!isHigherRank && !isHigherLevel) return;
  const Node* effects = isHigherRank ? mRankEffects : mLevelEffects;
  for (int i = 0; i < 2; ++i) Replay(effects[i]);
  UISoundPlayer::PlayUISound(kRisen);
}

// Steps

bool SkillUpUILogic::CanPay(const Cost& cost) {
  enum { kMaterials = 4, kMoney = 5 };   // in Stdshopskip
  if (cost.CanPay()) return true;
  // Both held buttons stop, or a finger still down would go on asking and be refused again and
  // again.
  mLevelUp.Stop();
  mRankUp.Stop();
  // When money and materials are both lacking, money is named first. A toast appears only if no
  // ways to get the missing thing are found.
  const bool isMoney = !cost.HasMoney();
  const auto ways = GetSkipData(isMoney ? kMoney : kMaterials, isMoney ? MaterialType::Silver : MaterialType::Other);
  if (!ways.empty())
    MemberGetApproachUILogic::ShowSkipShopUI(ways);
  else if (isMoney)
    ShowToast(Localise("ID_Skill_MoneyLackToUp", GameUtil::GetCurrencyText(cost.currency)));
  else
    ShowToast(Localise("ID_Skill_MaterialLackToUp"), Refusal);
  return false;
}

void SkillUpUILogic::OnLevelUp() {
  const PlayerSkill skill(mSkillId);
  // Checked on every call, because a held button calls repeatedly and an update may have brought
  // the highest level meanwhile.
  if (!skill.data || skill.Level() >= skill.own->max_level) return;
  const Cost cost = CostOfLevel(*skill.own, std::uint32_t(skill.Level()));
  if (CanPay(cost)) SendToServerSkillLevelUp({}, std::uint32_t(mSkillId));
}
void SkillUpUILogic::OnRankUp() {
  const PlayerSkill skill(mSkillId);
  if (!skill.data || skill.Rank() >= skill.own->max_rank) return;
  const Cost cost = CostOfRank(*skill.own, std::uint32_t(skill.Rank()));
  // A rank without a cost sends nothing and tells nothing. Unlike a level's request, this one
  // lists the items to spend.
  if (cost && CanPay(cost)) SendToServerSkillRankUp(cost.Piles<PROTO_SKILL::TExpendItem>(), std::uint32_t(mSkillId));
}

void SkillUpUILogic::OnLearn() {
  constexpr int kFiveStars = 5;
  const PlayerSkill skill(mSkillId);
  if (!skill || skill.data) return;
  // An unlocked skill is learnt with the same request that raises a level. A locked one is bought,
  // and only after the player agrees in the dialog.
  if (!skill.IsLocked()) {
    const Cost cost = CostOfLearning(skill);
    if (CanPay(cost)) SendToServerSkillLevelUp({}, std::uint32_t(mSkillId));
    return;
  }
  const char* question = skill.own->level_limit > kFiveStars ? "ID_Skill_LearnByMoney6Star" : "ID_Skill_LearnByMoney";
  ShowDialog(DialogData(Localise(question, GameUtil::GetCurrencyText(skill.own->buy_money)), Localise("ID_OK"),
                        {this, &SkillUpUILogic::Buy}, Localise("ID_Cancel")));
}
void SkillUpUILogic::Buy() {
  // The dialog may have stood open for a while, so the skill is read and the money checked once
  // more.
  const PlayerSkill skill(mSkillId);
  if (CanPay(CostOfLearning(skill)))
    SendToServerSkillBuy({.skill_stdid = std::uint32_t(mSkillId),
                          .money_type = std::uint32_t(skill.own->buy_money),
                          .money_num = std::uint32_t(skill.own->buy_value)});
}

// A price: the icon of what is paid, its name and how much of it

void SkillUpUILogic::SkillPrice::Init() { AddPressCallback(mRoot, {this, &SkillPrice::OnPress}); }
// Items come before money, and only the first item is shown: 3 held of 5 needed reads "3/5". The
// cell hides for an empty cost, or for money without a currency.
void SkillUpUILogic::SkillPrice::Show(const Cost& cost) {
  const bool isItem = !cost.items.empty();
  SetRootActive(bool(cost) && (isItem || cost.currency != 0));
  mItemId = isItem ? cost.items[0].itemId : GameUtil::GetCurrencyItemID(cost.currency);
  const auto item = FindMetaData<StdItem_Stuff>(mItemId);
  // Quality 1 frames money, and also an item whose row is not found.
  mFrame->spriteName = GameUtil::GoodsFrame(isItem && item ? item->item_quality : 1);
  mIcon->path = GameUtil::GetItemIcon(mItemId);
  mName->text = isItem ? (item ? ToText(item->item_name) : "") : GameUtil::GetCurrencyText(cost.currency);
  mCount->text = isItem ? Format("[{0}]{1}/{2}[-]", cost.items[0].IsInStore() ? "00ff00" : "ff0000",
                                 cost.items[0].Held(), cost.items[0].mCount)
                        : Format("[{0}]{1}[-]", cost.HasMoney() ? "ffffff" : "ff0000",
                                 GameUtil::SpiltMoney(std::uint32_t(cost.money)));
  NameCurrency(*mCount, isItem ? 0 : cost.currency);
  // The same cell can show a sum now and an item later, so this is set both ways each time.
  mCount.Object().Get<ShownPrice>()->SetEnabled(!isItem);
}
void SkillUpUILogic::SkillPrice::OnPress(SceneObject& pressed, bool isPressed) {
  // Letting go hides the tip, and so does a press on a cell without an item id.
  if (!isPressed || !mItemId) return HideTip();
  ShowTip(TipData(mItemId), &pressed);
}
