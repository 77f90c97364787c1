// The end of a hand of cards, packs of beans, and beans for who has none left.
#include "../opener.h"
#include "core/doors/card_game.h"
#include "data/global/player/player.h"
#include "messages/PROTO_DDZ_ARENA_BATTLE.h"
#include "minigames/cards/LandBuyTimeCardUILogic.h"
#include "minigames/cards/LandResultUILogic.h"
using namespace PROTO_DDZ_ARENA_BATTLE;

// Makes up the report of a finished hand and opens the result screen on it; the other screens open
// straight from the table with fixed arguments. HandOf builds one player's part, with the same
// multiple of 12 for everyone, and EndHand joins three of them into the report.
static Ref<TPlayerReport> HandOf(const std::string& id, const char* name, ECamp camp, int beans) {
  return New<TPlayerReport>(TPlayerReport{.RoleID = id, .RoleName = name, .Camp = camp, .Multiple = 12, .Bean = beans});
}
static void EndHand() {
  // The first part carries the real player's id and sits in the winning camp, so the player sees a
  // victory. The beans balance: 24000 won against two losses of 12000.
  LandResultUILogic::OpenUI(New<TSCM_DDZ_REPORT_CLASSIC>(
      TSCM_DDZ_REPORT_CLASSIC{.Winer_Camp = ECamp_Dizhu,
                              .Base_Score = 10,
                              .Base_Bean = 200,
                              .Player_Report = {HandOf(Datas<Player>().RoleId(), "晨曦舰长", ECamp_Dizhu, 24000),
                                                HandOf("1", "Lys 9", ECamp_Farmer, -12000),
                                                HandOf("2", "Saltwind 10", ECamp_Farmer, -12000)}}));
}
const Opener kOpeners[] = {
    {"LandClassicLogic", [] { OpenCardTable(11, CardTable::FromHall); }},
    {"LandResultUILogic", EndHand},
    {"PokerGameGiftsBeanUILogic", [] { ShowGivenBeans(3000); }},
    {"LandBuyTimeCardUILogic", [] { Open<LandBuyTimeCardUILogic>(int(LandBuyTimeCardUILogic::Beans)); }},
};
