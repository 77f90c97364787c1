// Ships that aren't the player's, as shops and draws show them.
#include "core/doors/ships.h"
#include "../opener.h"
#include "data/tables/meta_data.h"
#include "engine/lang/localise.h"
#include "lobby/new_ships/GetWarShipUILogic.h"
#include "lobby/new_ships/ObtainWarShipUILogic.h"
#include "ships/paints/restyle.h"
#include "tables/StdPainting.h"
#include "tables/StdWarship.h"
#include "ui/common/six_star_tips.h"

// Shows ships, a restyled paint and the tips for a six-star ship's skill and parts. The data is
// passed in the calls, either as fixed ids and texts or as rows of the tables, so the player needs
// to own none of it and no store is changed here.
static void ShowAny() {
  constexpr std::uint32_t kShip = 11018, kRank = 10;
  ShipResearchMax::ShipMax(kShip, kRank);
}
static void ShowSkill() {
  ShowSixStarShipSkillTip({"Flag signals", "Reporting range +0.94 km, skill cooldown reduction +3.75%.",
                           Localise("ID_SixStar_SkillUnlockLv", 4)},
                          nullptr);
}
static void ShowPart() {
  // Each line pairs a text with the name of its icon. The figure sits between a colour code in
  // brackets and the closing [-].
  ShowSixStarShipPartTip({.Title = "Special hull",
                          .Desc = {{"Hull strength     [ADD8E6]2106[-]", "icon_属性"},
                                   {"Armour     [ADD8E6]11.4 mm[-]", "icon_属性-改良"}}},
                         nullptr);
}
static void Reveal() {
  // Two ships, so that the reveal has more than one to go through.
  ObtainWarShipUILogic::Ships ships{{.ShipId = 11018}, {.ShipId = 12018}};
  ObtainWarShipUILogic::Show(ships, ObtainWarShipUILogic::Nomal, {}, false);
}
static void ShowRestyled() {
  // The first painting of the table, which must not be empty; it serves as both entries of the
  // pair below.
  const int paint = (*GetMetaDataMap<StdPainting>().begin()).first;
  // InitUI is called on the screen that Open returns, so the paints arrive after the opening.
  Open<PaintFantasticUILogic>().InitUI({paint, paint});
}
const Opener kOpeners[] = {{"GetWarShipUILogic", [] { Open<GetWarShipUILogic>(GetMetaData<StdWarship>(11018)); }},
                           {"NewGetWarShipUILogic", [] { Open<NewGetWarShipUILogic>(GetMetaData<StdWarship>(11018)); }},
                           {"ObtainWarShipUILogic", Reveal},
                           {"ShipResearchBaseUILogic", ShowAny},
                           {"PaintFantasticUILogic", ShowRestyled},
                           {"ShipUpgradeSkillTipsUILogic", ShowSkill},
                           {"ShipUpgradePartTipsUILogic", ShowPart}};
