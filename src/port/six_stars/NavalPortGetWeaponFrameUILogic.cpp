/*
 * Plays a fanfare and shows one weapon, found by its id among the player's data, in three views:
 * summary, figures and shells.
 */
#include "port/six_stars/NavalPortGetWeaponFrameUILogic.h"

#include "core/lookups/feature_switches.h"
#include "core/sound/ui_sound_player.h"
#include "data/global/ships/AWeapon.h"
#include "data/global/ships/weapons.h"
#include "data/tables/switch_ids.h"

const TemplateOf<NavalPortGetWeaponFrameUILogic> kTemplate{"NavalPortGetWeaponFrame"};

void NavalPortGetWeaponFrameUILogic::OnOpen(const Any& param) {
  constexpr int kFanfare = 96;   // of StdUiSound
  UISoundPlayer::PlayUISound(kFanfare);
  const auto* id = param.TryGet<int>();
  // Without an id, or with one that isn't found, the fanfare has played but the views stay
  // unfilled.
  const auto weapon = id ? Datas<Weapons>().GetWeapon(*id) : nullptr;
  if (!weapon) return;
  mSummary->Show(*weapon);
  mFigures->Show(*weapon);
  mShells->Show(*weapon);
  // The switch hides the shells' whole root, after it was filled.
  if (!GameUtil::IsFunctionActive(FunctionSwitch::SpecialAmmunition)) mShells->SetRootActive(false);
}
