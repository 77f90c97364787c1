// Steps of ships and of what is aboard: the next rank, the next level, another property.
#pragma once
#include "data/prices/price_tag.h"

struct StdAmendParts;
struct StdAmendPartsPlan;
struct StdExtraPart;
struct StdKeepsake;
struct StdNPWarshipPromote;
struct StdSkill;
struct StdSpecialDevice;
struct StdWarship;
struct StdWeapon;
struct StdWeaponChange;
struct StdWeaponSuit;

// Parts go by EWarshipPartIndex. `rank` and `level` are those from which it rises.
PriceTag PriceOfRank(const StdWarship& ship, int rank);            // 0: the ship herself
PriceTag PriceOfPromotion(const StdNPWarshipPromote& promotion);   // of the shipyard, to six stars
PriceTag PriceOfPart(const StdWarship& ship, int part, int rank);
PriceTag PriceOfRemould(const StdWarship& ship, const StdAmendPartsPlan& plan);
PriceTag PriceOfTraining(const StdWarship& ship, const StdAmendParts& part, int level);
PriceTag PriceOfExtraPart(const StdExtraPart& part, int rank);
PriceTag PriceOfWeapon(const StdWeapon& weapon, int rank, int level,
                       bool isAboard);   // scaled aboard, but not when many steps are paid at once
PriceTag PriceOfSkillLevel(const StdSkill& skill, int level);   // learning her costs as much as level 1
PriceTag PriceOfSkillRank(const StdSkill& skill, int rank);
PriceTag PriceOfDevice(const StdSpecialDevice& device, int rank, bool isRank);   // all levels of a rank cost the same

// New properties, and those of another one
PriceTag PriceOfRefit(const StdWeaponChange& rules, int locks);
PriceTag PriceOfTransfer(const StdWeaponChange& rules);
PriceTag PriceOfSuitRoll(const StdWeaponSuit& suit);
PriceTag PriceOfPartRoll(int consume, int locks);     // consume: StdExtraPartConsume
PriceTag InsteadOfPartRoll(int consume, int locks);   // where he lacks the material

PriceTag PriceOfKeepsakeLevel(int kind, int level);   // ten cost the same; the last of ten costs what the next ten do
PriceTag PriceOfKeepsakeRank(int kind, int rank);
PriceTag PriceOfKeepsakeStar(int kind, int star);
PriceTag PriceOfInheriting(const StdKeepsake& kind);

// The rows as they stand; none: there is no next step.
namespace ShipResearchUtil {
Row<StdExpend> GetWarshipStdExpend(const StdWarship& ship, std::uint32_t rank);
Row<StdExpend> GetPromotionStdExpend(const StdNPWarshipPromote& promotion);
Row<StdExpend> GetWarshipPartStdExpend(const StdWarship& ship, int partIndex, std::uint32_t partRank);
Row<StdExpend> GetWarshipSubPartStdExpend(const StdExtraPart& subPart, std::uint32_t partRank);
Row<StdExpend> GetWarshipWeaponRankupStdExpend(const StdWeapon& weapon, std::uint32_t weaponRank);
Row<StdExpend> GetWarshipWeaponLevelupStdExpend(const StdWeapon& weapon, std::uint32_t weaponRank);   // of each level
}
namespace SkillLevelUpOrJinJieUtil {
enum Step { LevelUp = 1, RankUp = 2 };
Row<StdExpend> GetSkillLevelUpStdExpend(int series, int step, std::uint32_t from);
}
