// Training maps: each has a rank and a tree of talents, and each type of ship has chosen one.
#pragma once
#include "data/global/store.h"

struct StdLaboratoryTianfushu;
struct StdLaboratoryTianfushuFloor;
struct StdLaboratoryTrainingChart;
struct StdLaboratoryUpLv;
namespace PROTO_LABORATORY {
struct TChartPropInfo;
struct TLaboratorySelectChart;
struct TSM_LABORATORY_CHART_LV_UP;
}

inline namespace GlobalDatas {
// One line of a cost, a refund or an effect.
struct TalentPro {
  enum { Skill, Property, Item, Currency, Passive };

  int type = Skill, id = 0, value = 0;
  bool active = true;   // learnt
  int mode = 0;         // of a property; 2: the value is in hundredths of a per cent
};

struct TalentUnit {
  int id = 0, level = 0;   // 0: not learnt
  int belong = 0;          // its map

  Row<StdLaboratoryTianfushu> GetTalentCfg() const;
  Row<StdLaboratoryTianfushuFloor> GetTalentPosCfg() const;
  List<TalentPro> GetTalentPros() const;
  Row<StdLaboratoryUpLv> NextLevel() const;   // what it costs; at the highest one, that one's row
  bool isCanUpLevel() const;                  // the player can pay; the map says whether it is unlocked
};

struct TrainingMapUnit {
  int id = 0, rank = 1;
  int shipType = 0;   // 0: of use to all
  List<Ref<TalentUnit>> talentList;
  bool isGet = false;   // the player has it
  int belong = 0;       // the type of ship that it is tied to; 0: none

  Row<StdLaboratoryTrainingChart> GetCfg() const;
  bool IsMaxLevel() const;
  bool IsCanUpTrainingMap() const { return GetRankUpObstacle().empty(); }
  std::string GetRankUpObstacle() const;   // in the player's words; empty: it can rise
  int RankUpRow() const;                   // in StdLaboratoryUpRank: what its next rank costs
  int GetTalentNum() const;                // points spent on talents
  Ref<TalentUnit> GetTalentUnit(int talentID) const;
  bool TalentIsUnlock(int talentID) const;
  void UpdateTalent(const List<Ref<PROTO_LABORATORY::TChartPropInfo>>& talents);
  void UpdateTalentUnit(const PROTO_LABORATORY::TSM_LABORATORY_CHART_LV_UP& msg);

  enum CostType { RankUp = 1, TalentUp, Purchase };
  static List<TalentPro> GetTrainingMapItems(int type, int cid);   // what it costs
  List<TalentPro> GetTalentSkillAndPro(int type) const;            // 0 properties, 1 skills, 2 passive skills
  TalentPro Skill() const;                                         // its own, or the one that a talent makes of it
  List<TalentPro> GetDeComposeItems(bool needMoney) const;         // what comes back; more, when that is paid for
};

struct TrainingMaps : Facet {
  // The choice, by type of ship.
  Dict<std::uint32_t, Ref<PROTO_LABORATORY::TLaboratorySelectChart>> ShipTrainingMapDic;
  Dict<std::uint32_t, Ref<TrainingMapUnit>> TrainingMapDic;   // all that there are, by id

  TrainingMaps();
  void UpdateShipTrainingMap(const Ref<PROTO_LABORATORY::TLaboratorySelectChart>& sdata);
  void UpdateShipTrainingMapBelongShip();
  Ref<PROTO_LABORATORY::TLaboratorySelectChart> GetTLaboratorySelectChart(std::uint32_t id) const;
  std::uint32_t GetTrainingMapBelongShipType(std::uint32_t chartID) const;   // 0: none
  List<Ref<TrainingMapUnit>> GetTrainingMapListByShipType(int shipType) const;
  float GetShipTrainingMapProgress(std::uint32_t shipType) const;   // of the chosen one, about 0 to 1
  int GetTacticalManualMaxSlotNum(std::uint32_t shipType) const;
  int GetSelectTrainingMapScale(std::uint32_t chartId) const;   // a score
  bool IsShowShipTrainingMapRedpoint() const;

 private:
  Ref<TrainingMapUnit> Selected(std::uint32_t shipType) const;
};
}

// Slots for books that a map has: which of its ranks opens one, and how many are open at a rank.
constexpr int kNeverOpens = 999;
int GetSlotUnlockRank(int slot, std::uint32_t map);
int GetGemstonePosLuckNum(std::uint32_t map, int rank);
enum LaboratoryRule {   // of StdLaboratoryFormula
  MapsForBattle = 1,
  MostBooks,
  BookSlots,
  MostLayouts,   // saved sets of books, for each type of ship
  CanSaveLayouts = 6,
  TakesApartForMoney = 12,
  AllTalents   // of a map that is complete
};
int LaboratoryFormula(LaboratoryRule rule, int otherwise = 0);   // as a whole number

bool CanImprove(const TrainingMapUnit& map);   // its rank or a talent can rise now

// For the lobby's button, and whoever else asks
bool IsBattleLabDue();
bool HasBattleLabNews();
