// Bonuses in words: of star cards, of the world map's fleets; and the score of commanders' equipment.
#pragma once
#include <string>

#include "data/gains/star_cards.h"

struct StdSLGFetterBuff;
struct StdStarCardUpgrade;
namespace PROTO_MEMBER {
struct TMemberEquipInfo;
struct TMemberProp;
}
namespace PROTO_SOCIAL_SLG_WAR {
struct TEffect;
}
namespace PROTO_STARMAP {
struct TStarCardData;
}

namespace GameUtil {
// Star cards
std::string GetStarMapCardSuits(int suitsId);                                  // "Heart"
std::string GetStarMapCardSpecies(int species);                                // the icon of its place
std::string GetStarCardEntriesDes(const PROTO_STARMAP::TStarCardData& data);   // its own line
std::string GetStarCardRedEntriesDes(int propId, int num, int cardLevel = 0,
                                     Row<StdStarCardUpgrade> upgrade = Row<StdStarCardUpgrade>());
List<std::string> GetStarCardRedLines(const PROTO_STARMAP::TStarCardData& data);
std::string GetStarCardProperty(const PROTO_STARMAP::TStarCardData& starMapCard);   // all its lines

// The world map. `pre` multiplies the bonus when it is above 0.
std::string GetSLGShipFltterPropertyName(int propertyType);   // ESLGProp_Fight
std::string GetSLGFltterDesc(Row<StdSLGFetterBuff> stdSLGFetter, int country = 0, float pre = 0);
int GetBuffPorpertyEffectDesc(int effectType, int addValue, float pre);
std::string GetCommderShipPorpertyDesc(Row<StdSLGFetterBuff> first,
                                       Row<StdSLGFetterBuff> second = Row<StdSLGFetterBuff>(), float pre = 0,
                                       float pre2 = 0);
float GetItemAdditionalBuffProperty(int propType, const List<Ref<PROTO_SOCIAL_SLG_WAR::TEffect>>& additional,
                                    float propertyValue);
std::string GetSLGScienceAndPolicyEffectDesc(int effectId);
}

namespace BattleScoreCalculateUtil {
int GetCommanderOneEquipScore(const Ref<PROTO_MEMBER::TMemberEquipInfo>& memberEquipInfo);
int GetOneCommanderEquipScore(const Ref<PROTO_MEMBER::TMemberProp>& memberProp);   // of all that he wears
}
