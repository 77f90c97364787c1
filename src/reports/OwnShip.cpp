// Her picture and her figures.
#include "reports/OwnShip.h"

#include "core/lookups/report_fields.h"
#include "core/text/colours.h"
#include "data/global/matches/battle_reports.h"
#include "data/global/player/money.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/warships.h"
#include "messages/PROTO_MATCH.h"
using namespace PROTO_MATCH;

static void ShowFigure(const Child<Label>& count, const Child<Label>& caption, int value) {
  constexpr Colour4 kNone = ColourOf(140, 140, 140), kSome = ColourOf(218, 236, 236),
                    kCaption = ColourOf(157, 192, 230);
  // Clamped before the cast, because -1 as an unsigned number would read 4294967295.
  count->text = GameUtil::SpiltMoney(std::uint32_t(std::max(value, 0)));
  count->color = value ? kSome : kNone;
  caption->color = value ? kCaption : kNone;
}

void OwnShip::Show(const Ref<TReportPlayer>& own) {
  if (!own) return;
  const std::uint32_t id = own->Warship->StdWarShipID;
  const Ref<AWarship> owned = Datas<Warships>().GetWarship(int(id));
  // The player's own copy of the ship is preferred. If he doesn't have her, a default one is made
  // from the id and rank in the report, so the picture doesn't depend on his fleet.
  const Ref<AWarship> ship = owned ? owned : AWarship::CreateDefaultWarship(id, false, int(own->Warship->Rank));
  if (ship) mShip->Show(*ship, ShipFace::Page);
  mMyName->text = own->RoleName;
  ShowFigure(mKillCount, mKill, BattleReports::GetReportPlayerField(own, EReportField_AtkKill));
  ShowFigure(mHurtCount, mHurt, BattleReports::GetReportPlayerField(own, EReportField_AtkOut));
}

// A null ship blanks both labels, so that a name from an earlier call doesn't stay on the screen.
void OwnShip::Best::Show(const Ref<TSM_ROOM_REPORT_SHIP>& ship) {
  mName->text = ship ? ToText(ship->name) : "";
  mCount->text = ship ? GameUtil::SpiltMoney(ship->value) : "";
}
// Takes nothing from Show: it reads the two records from the shared reports at the time of the
// call, so it has to run again once they change.
void OwnShip::ShowBest() {
  mMaxKill->Show(Datas<BattleReports>().MBattleKillSupplementReport);
  mMaxHurt->Show(Datas<BattleReports>().MBattleHurtSupplementReport);
}
