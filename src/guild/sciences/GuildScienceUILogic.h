// All sciences that a guild can have, and how far it is with them.
#pragma once
#include "data/global/guild/science.h"
#include "handlers/guild/guild.h"
#include "ui/lists/TabPage.h"

// Declares a guild tab with a grid of sciences, each cell with its own button to the screen where
// that science is brought on. The whole grid is drawn again when a science or the guild changes
// while the tab is shown; a cell keeps nothing between redraws but the id its button needs.
class GuildScienceUILogic : public TabPage {
 public:
  void ReloadDatas() override;

 private:
  struct GuildScienceItem : GUIGridCell {
    void UpdateInfo(const ScienceState& science);
    void OnClickUpButton();
    Child<Texture> mIcon{this, "Icon"};
    Child<Label> mNameLabel{this, "NameLabel"}, mLevelLabel{this, "LevelLabel"}, mDescLabel{this, "DescLabel"},
        mEffectLabel{this, "EffectLabel"}, mFinisLabel{this, "FinisLabel", "ID_Guild_Science_Finished"};
    Node mFinished{this, "Finished"};
    Click mUpButton{this, "UpButton", &GuildScienceItem::OnClickUpButton};
    int mScienceId = 0;
  };
  GUIGrid<GuildScienceItem> mSciences{this, "ScienceGrid", "ScienceItem"};
  WhileShown mChanges{this, &GuildScienceUILogic::ReloadDatas, DelegateOnReceiveGuildUpdateScience,
                      DelegateOnReceiveGuildRefreshUI};
};
