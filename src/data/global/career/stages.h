// What may be done with a stage of the career, and who sails there: its point on the chart, its panel, its buttons and
// its requests ask the same. `GetShipAddDatas` has its line-up.
#pragma once
#include "core/lookups/career_stages.h"
#include "data/global/store.h"

struct StdCampaignCheckPoint;
namespace PROTO_MYCAREER {
struct TWarshipInfo;
}

inline namespace GlobalDatas {
struct StageState {
  bool isUnlocked = false, isPassed = false;
  int fightsLeft = 0;   // once it is passed; normal stages are fought once
};
StageState StateOf(const StdCampaignCheckPoint& stage);

constexpr int kLimitedTypes = 6;                                         // EWarShipType, from 1 on
int MostShipsOfType(const StdCampaignCheckPoint& stage, int type);       // that it takes; 0: none
int PlacesToFill(const StdCampaignCheckPoint& stage);                    // the place for assistance stays free
Dict<int, int> TypesInLineUp(const Row<StdCampaignCheckPoint>& stage);   // the player's ships

struct Sortie {                 // as the server is asked for it
  std::uint32_t mainShip = 0;   // 0: nobody leads
  List<Ref<PROTO_MYCAREER::TWarshipInfo>> others;
};
Sortie SortieFor(const Row<StdCampaignCheckPoint>& stage);

// What keeps the player from it, as the key of a text; empty: nothing does.
std::string ObstacleToBattle(const Row<StdCampaignCheckPoint>& stage);
std::string ObstacleToAnotherFight(const StdCampaignCheckPoint& stage);   // it was won as often as it may be
}
