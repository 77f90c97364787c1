// Shows the keys that the rules list; battle/hud/DesktopControl.cpp answers to them.
#include "settings/PCWebBattleBtnSetting.h"

#include "data/tables/queries.h"
#include "tables/StdWebSkillKeySetting.h"
#include "ui/gamepad/battle_keys.h"
#include "ui/gamepad/pad_mark.h"

// Lists the keys of battles from the table of rules, with the matching button of a gamepad beside
// each.
const TemplateOf<PCWebBattleBtnSetting> kTemplate{"PCWebSettingPanel"};

void PCWebBattleBtnSetting::ReloadDatas() {
  List<Row<StdWebSkillKeySetting>> keys;
  // Only rows with `show` 1 or 2 are meant for this list. They are collected first, so that the
  // cell's index counts the shown rows and not those of the table.
  for (const auto& row : EveryRow<StdWebSkillKeySetting>())
    if (row->show == 1 || row->show == 2) keys.push_back(row);
  mGrid.Fill(keys.size(), [&](BtnKeyItem& cell, int i) {
    cell.mDes->text = keys[i]->keyDes;
    cell.mKey->text = KeyName(keys[i]->defultKeyCode);
    ShowPadMark(*cell.mPad, PadButtonOf(keys[i]->settingObjectName));
  });
}
