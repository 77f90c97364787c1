// Battles of theme events.
#include "core/doors/jumps.h"
#include "core/text/durations.h"
#include "data/global/activities/activity_entries.h"
#include "data/global/carnival/festival_pve.h"
#include "data/global/guild/bosses.h"
#include "data/global/items/storage.h"
#include "data/global/matches/camp_fight.h"
#include "data/tables/feature_ids.h"
#include "data/tables/queries.h"
#include "data/tables/switch_ids.h"
#include "handlers/matches/camp_fight.h"
#include "messages/PROTO_ITEM.h"
#include "tables/StdCampText.h"
#include "tables/StdGlobalPVE.h"
#include "ui/common/QuickUI.h"
#include "ui/common/lobby_entries.h"
using namespace FunctionPreviewHelper;

// Supplies the buttons for theme battles. The sudden battle hangs on one item in the player's
// storage: SuddenBattleItem finds its id, and from that follow both whether the button is due and
// what time it shows. The camp fight differs from the entries that name a screen, as its click
// calls SendToServerCampBaseData.
static int SuddenBattleItem() {   // 0: the player has none
  constexpr int kSudden = 8;      // PVEType
  // Both conditions must hold in the same row: type 8, and at least one of its OpenItemId in
  // storage. If the player holds several such items, the first matching row decides.
  const auto battle = FirstRow<StdGlobalPVE>([](const StdGlobalPVE& row) {
    return row.PVEType == kSudden && Datas<Storage>().IsItemCountEnough(std::uint32_t(row.OpenItemId), 1);
  });
  return battle ? battle->OpenItemId : 0;
}
static bool IsSuddenBattleDue() { return SuddenBattleItem() > 0; }   // the player holds the item that opens it
// An item with a DueTime of 0 still makes the button due, but gives an empty text here.
static std::string SuddenBattleTime() {
  const auto item = Datas<Storage>().GetStuffCountByStdStdID(std::uint32_t(SuddenBattleItem()));
  return item && item->DueTime ? GameUtil::TimeLeft(std::int64_t(GameUtil::RealtimeDelayTimer(float(item->DueTime))))
                               : "";
}
static void OnClickTriggerGlobalPVEButton() { OpenQuickUI(QuickUI_SocialPVE, "8"); }

// Row 6 of StdCampText can rename the button. A missing row and an empty text both fall back to
// ID_QuickUIJump_30, which is also the title in the button's entry.
static std::string CampFightName() {
  constexpr int kButton = 6;
  const auto row = FindMetaData<StdCampText>(kButton);
  const std::string own = row ? ToText(row->text) : "";
  return own.empty() ? Localise("ID_QuickUIJump_30") : own;
}

// The sudden battle gives 0 as its feature and names no part, so its condition lies in isDue.
const LobbyEntry kEntries[]{
    {"CampFightButton",
     "ID_QuickUIJump_30",
     SendToServerCampBaseData,
     DuiKang,
     {.part = FunctionSwitch::CampBattle,
      .isDue = GetCampFightOpen,
      .hasNews = HasCampFightNews,
      .name = CampFightName}},
    {"WorldBossButton",
     "ID_WorldBossButtonName",
     "WorldBossUILogic",
     FuncitonType::WorldBoss,
     {.part = FunctionSwitch::WorldBoss, .isDue = IsWorldBossDue, .hasNews = HasWorldBossNews}},
    {"FestivaPVEButton", "ID_FestivaPVEButton", "FestivalPVEMainUILogic", FestivaPVE, {.isDue = IsFestivalBattleDue}},
    {"TriggerGlobalPVEButton",
     "ID_TriggerGlobalPVEButton",
     OnClickTriggerGlobalPVEButton,
     0,
     {.isDue = IsSuddenBattleDue, .timeLeft = SuddenBattleTime}},
};
