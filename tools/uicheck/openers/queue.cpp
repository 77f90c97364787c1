// A search with an offer of each kind, and a step up the ladder.
#include "../opener.h"
#include "core/text/server_time.h"
#include "data/global/matches/team.h"
#include "data/global/ships/warships.h"
#include "data/tables/queries.h"
#include "match/queue/GameEasyMatchUILogic.h"
#include "match/queue/GamePushMatchUILogic.h"
#include "match/royale/DiamondBattleUILogic.h"
#include "match/seasons/LadderRankUpFrameUILogic.h"
#include "messages/PROTO_LADDER.h"
#include "messages/PROTO_MATCH.h"
#include "tables/StdDiamondBattle.h"
using namespace PROTO_MATCH;

// Sets up a match search in progress and opens the screens that go with it, along with two screens
// that need no search. Search writes the shared MatchSearch store and must run before Open; a
// later call replaces the earlier search, so the two search openers don't mix their offers.
static void Search(std::uint32_t mode, ERecommendType offer) {
  const auto ship = std::uint32_t(Datas<Warships>().SelectPlayerShipID());
  Datas<MatchSearch>().MMatchEnter = true;
  // The offer is written twice, here and inside Recomm_Main, and the two must agree. Only the
  // first of the three items is given an end, 3500 past the server's time; the other two set just
  // their first field.
  Datas<MatchSearch>().MatchEnterData =
      TSM_ROOM_MATCH_ENTER{.can_Cancel = true,
                           .Mode = mode,
                           .Recomm_Type = offer,
                           .RecommItem = {TRecommendItem{1, true, std::int32_t(CurServerTime()) + 3500},
                                          TRecommendItem{2}, TRecommendItem{3}},
                           .Recomm_Main = TRecommendMain{.Recomm_Type = offer,
                                                         .Warship_StdId = 13013,
                                                         .Warship_Rank = 4,
                                                         .currency_type = 1,
                                                         .currency_count = 30,
                                                         .skin_id = 1},
                           .selectWarshipId = ship};
}

const Opener kOpeners[] = {
    {"GamePushMatchUILogic",
     [] {
       Search(1, ERecommendType_ChangeWarship);
       Open<GamePushMatchUILogic>();
     }},
    {"GameEasyMatchUILogic",
     [] {
       // Even with ERecommendType_Not, Search fills Recomm_Main with a ship and a price.
       Search(6, ERecommendType_Not);
       Open<GameEasyMatchUILogic>();
     }},
    {"DiamondBattleUILogic", [] { Open<DiamondBattleUILogic>(int(EveryRow<StdDiamondBattle>()[0]->Id)); }},
    {"LadderRankUpFrameUILogic",
     [] {
       using PROTO_LADDER::TSM_LADDER_RANK_UP;
       // The scores rise along with the rank, from 1480 at 3 to 1620 at 4.
       Open<LadderRankUpFrameUILogic>(Ref<TSM_LADDER_RANK_UP>(TSM_LADDER_RANK_UP{
           .oldRank = 3, .newRank = 4, .ladderType = 1, .oldRankScore = 1480, .newRankScore = 1620}));
     }},
};
