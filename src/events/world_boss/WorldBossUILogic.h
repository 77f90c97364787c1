// The boss that a whole server fights, at noon and in the evening: what is left of it, its skills, boosts against it,
// and who has hurt it most.
#pragma once
#include "core/doors/tips.h"
#include "events/world_boss/WorldBossRankUISubLogic.h"
#include "events/world_boss/WorldBossSelectShipUILogic.h"
#include "handlers/guild/world_boss.h"
#include "ui/cells/PlayerGoldDimaondUI.h"

// Holds together the boss's picture and life, two grids of skills, the boosts, the ranking and the
// page for choosing ships. While it is shown, mChanges runs ReloadDatas on OnWorldBossChange, and
// OnUpdate keeps the hours and the regular question for the boss's life going. OnOpen makes the
// ranking start over, and ShowUI prepares each showing. The cells keep the table row they were
// last given, because touches come later than the drawing.
struct StdSkill;
struct StdWorldBossEncourage;
struct StdWorldBossType;

class WorldBossUILogic : public Screen {
 public:
  static void ShowWorldBossUI();
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;
  void OnUpdate() override;

 private:
  struct WBSkillItem : GUIGridCell {
    void Init() override;
    void Show(Row<StdSkill> skill, bool isRandom);
    void OnPress(SceneObject& pressed, bool isPressed);
    Child<Texture> mTexIcon{this, "TexIcon"};
    Node mIsRandom{this, "IsRandom"};
    // Kept for OnPress, which builds the tip from it only when the cell is touched.
    Row<StdSkill> mStdSkill;
  };
  struct WBInspireSkillItem : GUIGridCell {
    void Show(Row<StdWorldBossEncourage> row);
    // Reads mStdSkill, so Show has to store the row first.
    void ShowPrice();
    void OnClickAddButton();
    // Each touch turns the details on or off; ShowUI turns them on again for all boosts.
    void OnClickBG() { mInspireInfo.SetActive(!mInspireInfo.IsActive()); }
    Child<Texture> mTexIcon{this, "TexIcon"}, mItemIcon{this, "ItemIcon"};
    Child<Sprite> mCurrencyIcon{this, "CurrencyIcon"}, mNextValue{this, "SliderNextValue"};
    Child<Label> mCurrencyNum{this, "CurrencyNum"}, mDesc{this, "SkillDesc"}, mValue{this, "SkillDesc1"};
    Child<ProgressBar> mBar{this, "SliderValue"};
    Node mInspireInfo{this, "InspireInfo"};
    Click mTouch{this, "SprItemBG", &WBInspireSkillItem::OnClickBG};
    Click mAdd{this, "AddButton", &WBInspireSkillItem::OnClickAddButton};
    // The button sends the id of this row, so it always buys the boost that the cell shows.
    Row<StdWorldBossEncourage> mStdSkill;
  };
  void ShowPoints();
  void ShowPicture(const StdWorldBossType& boss);
  void ShowHours();
  void OnClickHelpButton();
  void OnClickStartBattleButton();

  // The last value drawn, such as 437 for 43.7%; ShowPoints compares the new one with it.
  int mShownThousandths = 0;   // of its life
  float mUpdateTime = 0;       // seconds until the servers are asked for its life

  Slot<PlayerGoldDimaondUI> mPlayerGoldDiamond{this, "RoleCommon"};
  Child<Label> mTitle{this, "Title", "ID_WorldBossTitle"},
      mPrizeTitle{this, "PartakeAwardTitle", "ID_WorldBossPartakeAwardTitle"},
      mPrizeDesc{this, "PartakeAwardDesc", "ID_WorldBossPartakeAwardDesc"},
      mMySkillTitle{this, "MySkillTitle", "ID_WorldBossMySkillTitle"};
  Child<Texture> mPicture{this, "BossShipTextureF"};
  Child<Label> mBossName{this, "BossName"}, mBossTime{this, "BossTime"}, mBossHP{this, "BossHPLabel"},
      mBattleTimes{this, "BattleTimes"};
  Child<ProgressBar> mHpValue{this, "BossHpValue"};
  // Placed by ShowPoints where the filled part of the bar ends, and hidden when no life is left.
  Node mHpEnd{this, "BossHpValue/Foreground1"};
  GUIGrid<WBSkillItem> mBossSkills{this, "BossSkillGrid", "BossSkillItem"}, mMySkills{this, "SkillGrid", "SkillItem"};
  GUIGrid<WBInspireSkillItem> mBoosts{this, "InspireSkillGrid", "InspireItem"};
  Slot<WorldBossRankUISubLogic> mRanking{this, "WBossRankSub"};
  Click mClose{this, "CloseButton", &WorldBossUILogic::OnClose};
  Click mHelp{this, "HelpButton", &WorldBossUILogic::OnClickHelpButton};
  Click mStart{this, "StartBattleButton", &WorldBossUILogic::OnClickStartBattleButton, "ID_WorldBossStarBattle"};
  Page<WorldBossSelectShipUILogic> mShips{this, "Center"};
  WhileShown mChanges{this, &WorldBossUILogic::ReloadDatas, OnWorldBossChange};
};
