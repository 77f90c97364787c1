// Compares the level with the one before.
#include "lobby/level_up/NavalPortsLevelUpUILogic.h"

#include "core/doors/publisher.h"
#include "core/lookups/feature_switches.h"
#include "core/lookups/ship_names.h"
#include "core/sound/ui_sound_player.h"
#include "data/global/player/lobby_state.h"
#include "data/global/player/player.h"
#include "data/global/player/port_levels.h"
#include "messages/PROTO_ROLE.h"
#include "tables/StdRoleInfo.h"

// Shows what a new port level brings by comparing its StdRoleInfo row with that of an earlier
// level: the limit of stamina, the fuel, and the ship type that it opens. ShowUI plays the fanfare
// and reports the step to the publisher, and ReloadDatas fills the labels, or leaves them alone
// without a player or a row.
static const TemplateOf<NavalPortsLevelUpUILogic> kTemplate{"NavalPortsLeveUpFrame"};

void NavalPortsLevelUpUILogic::ShowUI(const Any& param) {
  constexpr int kFirstLevels = 5, kFanfare = 81;   // those that publishers count; of StdUiSound
  Screen::ShowUI(param);
  UISoundPlayer::PlayUISound(kFanfare);
  Publisher::TrackStep("harbor upgrade");
  if (const auto role = Datas<Player>().PlayerInfo; role && role->Level >= 1 && role->Level <= kFirstLevels)
    Publisher::TrackStep(Format("lv{0}", role->Level));
}

// A type of 0 means that the level opens none.
static bool IsTold(int shipType) {   // some editions abroad have no carriers
  constexpr int kCarriers = 15;      // of StdFunctionSwitch
  return shipType != 0 &&
         (shipType != Ship_Type_HangMu || GameUtil::IsDomesticArea() || GameUtil::IsFunctionActive(kCarriers));
}
void NavalPortsLevelUpUILogic::ReloadDatas() {
  const auto role = Datas<Player>().PlayerInfo;
  const auto level = role ? GetMetaData<StdRoleInfo>(role->Level) : Row<StdRoleInfo>();
  if (!level) return;
  // A remembered level of 0 counts as none, and the level just below is taken. The min keeps at
  // least one level between them: at level 7, a told 4 compares with 4, but a told 7 with 6. At
  // level 1 this gives 0, which may have no row.
  const int told = Datas<LobbyState>().PortLevelBefore,
            from = told ? std::min(told, level->level - 1) : level->level - 1;
  const auto before = GetMetaData<StdRoleInfo>(from);
  mReasonLabel->text = Localise(Datas<Player>().MMilitaryRankLevelUp ? "ID_NavalPortsLevelUp_RankFollows"
                                                                     : "ID_NavalPortsLevelUp_Reason");
  mStarGrid->spriteName = Format("stars/{0}", level->level);
  mLockOilTopValue->text = before ? Format("{0}→{1}", before->stamina_max, level->stamina_max) : "";
  mLockOilBackValue->text = Format("+{0}", FuelOfPortLevels(from, level->level));
  mLockShip.SetActive(IsTold(level->open_shiptype));
  mShipSign->spriteName = PlayerShipHelper::GetNewShipType_D(level->open_shiptype);
  mShipNameLabel->text = GameUtil::GetShipTypeNameLong(level->open_shiptype);
}
