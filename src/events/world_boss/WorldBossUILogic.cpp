/*
 * Shows the state of the world boss and lets the player buy boosts and go to battle. Most of it is
 * drawn from the shared WorldBossInfo, which may be empty, and from tables: ReloadDatas fills
 * boosts, life and skills, while OnUpdate keeps the opening hours current and asks for the boss's
 * life at intervals. ShowUI resets what an earlier visit left behind before it asks for fresh
 * data. Both the battle and the boosts pass through MayFight, which tells the player why he is
 * refused.
 */
#include "events/world_boss/WorldBossUILogic.h"

#include "art/posters.h"
#include "core/device/path_manager.h"
#include "core/doors/toasts.h"
#include "core/lookups/items.h"
#include "core/text/calendar.h"
#include "core/text/colours.h"
#include "core/text/server_time.h"
#include "data/global/guild/bosses.h"
#include "data/global/records.h"
#include "data/global/ships/ASkillProperty.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "engine/scene/clock.h"
#include "engine/widgets/tween.h"
#include "messages/PROTO_WORLDBOSS.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdSkill.h"
#include "tables/StdWarship.h"
#include "tables/StdWorldBoss.h"
#include "tables/StdWorldBossEncourage.h"
#include "tables/StdWorldBossSkill.h"
#include "tables/StdWorldBossType.h"
#include "ui/cells/prices.h"
#include "ui/cells/ship_pictures.h"
#include "ui/common/six_star_tips.h"
#include "ui/framework/touch.h"

const TemplateOf<WorldBossUILogic> kTemplate{"WorldBossFrame"};

static const auto& Info() { return Datas<WorldBoss>().WorldBossInfo; }   // none before the servers have told
// Empty while there is no info, and also if the table does not know the type.
static Row<StdWorldBossType> BossNow() {
  return Info() ? FindMetaData<StdWorldBossType>(int(Info()->stdbossType_id)) : Row<StdWorldBossType>();
}
static bool MayFight() {   // says why not
  // Without any info this lets the player pass, so a caller that needs the info tests it itself,
  // as OnClickAddButton does. If both battles and life are at 0, the message is about the battles.
  if (!Info() || (Info()->times && Info()->hpvalue)) return true;
  ShowToast(Localise(Info()->times ? "ID_WorldBossNotHaveHp" : "ID_WorldBossNotHaveBattleTimes"), Refusal);
  return false;
}

void WorldBossUILogic::ShowWorldBossUI() { Open<WorldBossUILogic>(); }
void WorldBossUILogic::OnOpen(const Any&) { mRanking->Forget(); }
void WorldBossUILogic::ShowUI(const Any& param) {
  // From 0 no value can be a drop, so the first drawing after this does not make the picture
  // shudder.
  mShownThousandths = 0;
  Screen::ShowUI(param);
  for (int i = 0; i < mBoosts.Size(); ++i) mBoosts[i].mInspireInfo.SetActive(true);   // a touch has hidden it
  mRanking->ShowRanks();
  SendServerWorldBossInfo();
}
void WorldBossUILogic::OnUpdate() {
  constexpr float kPause = 5;
  // The timer starts at 0, so the first question goes out as soon as any time has passed, and then
  // one about every five seconds.
  if ((mUpdateTime -= gClock.delta) < 0) {
    mUpdateTime = kPause;
    SendServerWorldBossHp();
  }
  ShowHours();
}

// Goes from the boss's skill table to the general one. Ids missing in either are left out, so the
// result can be shorter than ids.
static List<Row<StdSkill>> SkillsOf(const List<std::uint32_t>& ids) {
  List<Row<StdSkill>> skills;
  for (const std::uint32_t id : ids)
    if (const auto row = FindMetaData<StdWorldBossSkill>(int(id)))
      if (const auto skill = FindMetaData<StdSkill>(row->skillsLibrary)) skills.push_back(skill);
  return skills;
}
void WorldBossUILogic::ReloadDatas() {
  const auto boosts = EveryRow<StdWorldBossEncourage>();
  mBoosts.Fill(boosts.size(), [&](WBInspireSkillItem& cell, int i) { cell.Show(boosts[std::size_t(i)]); });
  // The boosts above come from a table and appear even without info; all that follows needs it.
  if (!Info()) return;
  ShowPoints();
  mBattleTimes->text = Localise("ID_WorldBossBattleTimes", Info()->times);

  enum SkillType { Fixed = 1, Random };
  // Indexed by SkillType, so list 0 stays empty.
  List<Row<StdSkill>> skills[3];
  for (const auto& boss : Info()->boss_skill)
    if (boss->skill_type == Fixed || boss->skill_type == Random)
      for (const auto& skill : SkillsOf(boss->skill_id)) skills[boss->skill_type].push_back(skill);
  for (auto& list : skills) Sort(list, [](auto& a, auto& b) { return a->id > b->id; });
  const std::size_t fixed = skills[Fixed].size();
  // Fixed skills come first, then random ones: with 2 fixed and 3 random, cells 0 and 1 are fixed,
  // and cell 2 takes random skill 0.
  mBossSkills.Fill(fixed + skills[Random].size(), [&](WBSkillItem& cell, int i) {
    const bool isRandom = std::size_t(i) >= fixed;
    cell.Show(isRandom ? skills[Random][std::size_t(i) - fixed] : skills[Fixed][std::size_t(i)], isRandom);
  });
  // Sorted in a local copy by the ids of the boss's table, before SkillsOf turns them into general
  // skills.
  auto own = Info()->player_skill;
  Sort(own, std::less());
  const auto ownSkills = SkillsOf(own);
  mMySkills.Fill(ownSkills.size(), [&](WBSkillItem& cell, int i) { cell.Show(ownSkills[std::size_t(i)], false); });
}

void WorldBossUILogic::ShowPicture(const StdWorldBossType& boss) {   // its own, or that of its ship
  const std::string own = Format("boss_{0}", boss.id);
  const auto ship = FindMetaData<StdWarship>(boss.shipId);
  // The ship's picture is used only if the boss has no poster and the ship is known; otherwise the
  // path is the boss's own.
  if (ship && !view::HasPoster(own))
    SetShipPicture(*ship, *mPicture);
  else
    mPicture->path = "Gui/Textures/" + own;
}
void WorldBossUILogic::ShowPoints() {
  const auto boss = BossNow();
  if (!boss) return;
  mBossName->text = boss->bossName;
  ShowPicture(*boss);
  // Kept between 0 and 1, and 0 if the table gives no full life to divide by. For example, 30 of
  // 120 is 0.25, shown as "25.00%" in yellow.
  const double part = boss->Hp >= 1 ? std::min(double(Info()->hpvalue) / double(boss->Hp), 1.) : 0;
  mBossHP->text = Format("{0:0.00}%", part * 100);
  mBossHP->color = part > 0.5 ? ColourOf(0, 255, 0) : part > 0.2 ? ColourOf(255, 235, 4) : ColourOf(255, 0, 0);
  mHpValue->Set(float(part));
  mHpEnd.SetActive(part > 0);
  // Measured from the middle of the bar: at a width of 400, a part of 0.25 puts the end at -100.
  mHpEnd->position.x = (float(part) - 0.5f) * float(mHpValue.Object().Get<Widget>()->width);

  const int thousandths = int(part * 1000);
  // Whole thousandths are compared, so a fall from 50.04% to 50.01% goes unnoticed, both being
  // 500. The new value is stored in any case, so a rise is remembered too.
  if (thousandths < std::exchange(mShownThousandths, thousandths)) {   // it shudders
    constexpr float kTime = 0.35f;
    SceneObject& picture = mPicture->Object();
    // Enlarged at once, then brought back to its normal size by the tween.
    picture.scale = glm::vec3(1.04f);
    TweenScale::Begin(picture, kTime, glm::vec3(1)).method = Tweener::Method::BounceOut;
  }
}

// Seconds since midnight: "12:30" is 12 * 3600 + 30 * 60 = 45000. The unit shrinks from hours to
// minutes to seconds, so missing seconds count as 0.
static int SecondsOf(const std::string& time) {   // "12:30" or "12:30:00"
  int seconds = 0, unit = 3600;
  for (const auto& part : Split(time, ":")) {
    seconds += ParseOrZero<int>(part) * unit;
    unit /= 60;
  }
  return seconds;
}
void WorldBossUILogic::ShowHours() {
  constexpr Colour4 kSoon = ColourOf(90, 255, 228), kNow = ColourOf(255, 230, 90), kOver = ColourOf(156, 156, 156);
  const auto hours = FindMetaData<StdWorldBoss>(1);
  if (!hours) return;
  const int now = LocalTime(CurServerTime()).SecondOfDay();
  // The first period that is not yet over decides, so the earlier one must come first. With 12:00
  // to 12:30 and 19:00 to 19:30, at 13:00 the first is skipped and 19:00 is announced. The second
  // of the end itself still belongs to the period.
  for (const auto& [begin, end] : {std::pair(&hours->BossStartTime1, &hours->BossEndTime1),
                                   std::pair(&hours->BossStartTime2, &hours->BossEndTime2)}) {
    if (now > SecondsOf(*end)) continue;
    const bool isOn = now >= SecondsOf(*begin);
    mBossTime->text = Localise(isOn ? "ID_WorldBossEndTime" : "ID_WorldBossNextOpenTime", isOn ? *end : *begin);
    mBossTime->color = isOn ? kNow : kSoon;
    return;
  }
  mBossTime->text = Localise("ID_WorldBossTodayAlreadyEnd");
  mBossTime->color = kOver;
}

void WorldBossUILogic::OnClickHelpButton() { OpenByName("WorldBossHelpSubLogic"); }
void WorldBossUILogic::OnClickStartBattleButton() {
  if (MayFight()) PushUIBase(&*mShips);
}

// Skills

void WorldBossUILogic::WBSkillItem::Init() { AddPressCallback(mRoot, {this, &WBSkillItem::OnPress}); }
// The row must not be empty, since its icon is read at once; SkillsOf passes on only skills it has
// found.
void WorldBossUILogic::WBSkillItem::Show(Row<StdSkill> skill, bool isRandom) {
  mStdSkill = skill;
  mTexIcon->path = PathManager::GetSkillIconPath(skill->icon);
  mIsRandom.SetActive(isRandom);
}
void WorldBossUILogic::WBSkillItem::OnPress(SceneObject& pressed, bool isPressed) {
  // Only the press opens the tip; letting go does nothing here.
  if (isPressed && mStdSkill)
    ShowSixStarShipSkillTip(
        {.Title = mStdSkill->name, .Desc = ASkill::GetSkillDesc(mStdSkill->id, 1, 1, 0), .mType = Tip_Auto}, &pressed);
}

// Boosts

void WorldBossUILogic::WBInspireSkillItem::Show(Row<StdWorldBossEncourage> row) {
  constexpr int kHundredths = 2;   // attrtype
  mStdSkill = row;
  mTexIcon->path = PathManager::GetSkillIconPath(row->icon);
  mDesc->text = row->describe;
  // Null if he has not bought this boost or there is no info; the value then counts as 0.
  const auto bought =
      Info() ? FindBy(Info()->encourage_info, &PROTO_WORLDBOSS::TEncourageInfo::encourage_id, std::uint32_t(row->id))
             : nullptr;
  const int value = bought ? int(bought->encourage_value) : 0;
  mValue->text =
      Format(std::string(row->valueDesc), row->attrtype == kHundredths ? ToText(value / 100.) : ToText(value));
  const float full = float(row->lines * row->number);
  mBar->Set(full > 0 ? float(value) / full : 0);
  mNextValue->fillAmount = full > 0 ? float(value + row->lines) / full : 0;
  ShowPrice();
}
void WorldBossUILogic::WBInspireSkillItem::ShowPrice() {
  // An item comes before money: currency is shown only if no item is found. With neither, the
  // icons and the number are hidden.
  const auto item = mStdSkill->itemNumber > 0 ? FindMetaData<StdItem_Stuff>(mStdSkill->itemId) : Row<StdItem_Stuff>();
  const bool isMoney = !item && mStdSkill->currencytype > 0 && mStdSkill->currencyNunber > 0;
  mItemIcon.SetActive(bool(item));
  mCurrencyIcon.SetActive(isMoney);
  mCurrencyNum.SetActive(item || isMoney);
  if (item) {
    mItemIcon->path = GameUtil::GetItemTexture2DPath(*item);
    mCurrencyNum->text = ToText(mStdSkill->itemNumber);
  }
  // The leading :: calls the free function; without it the name would find this method, which
  // takes no arguments.
  if (isMoney) ::ShowPrice(Cost(mStdSkill->currencytype, mStdSkill->currencyNunber), *mCurrencyNum, *mCurrencyIcon);
}
void WorldBossUILogic::WBInspireSkillItem::OnClickAddButton() {
  if (Info() && MayFight()) SendServerWorldBossEncourage(std::uint32_t(mStdSkill->id), 1);
}
