// What makes a team on the world map stronger: its commander, the player's nobility, the country's sciences and
// policies.
#pragma once
#include "data/global/store.h"

struct StdSLGFetterBuff;

inline namespace GlobalDatas {
struct EscortProperty {
  enum PropertyType { Commonder, Feltter, Science, Prolicy, Other };

  PropertyType propertyType = Commonder;
  int country = 0;   // whose ships it helps; -1: all
  int ship = 0;      // their type
  int num = 0;
  int propertyId = 0;   // StdSLGFetterBuff; of sciences and policies: StdSLGEffect
  int addEffect = 0;    // what it adds to
  Row<StdSLGFetterBuff> addEffectBuff = Row<StdSLGFetterBuff>();
  float prencet = 1;   // the share of a commander's bonus that counts at this stage
};

struct EscortBonuses : Facet {
  List<EscortProperty> mCommonderProperty;    // of the commander whose team was shown last
  List<EscortProperty> mEscortShipProperty;   // empty: ships give none yet
};

// A commander of the player at the stage reached; any commander at a given stage; a rank of nobility.
List<EscortProperty> CacluteEscortCommondertProperty(std::uint32_t escortCommonderId);
List<EscortProperty> CacluteEscortCommondertProperty(std::uint32_t commderId, int stage);
List<EscortProperty> CaclutePeerageInfoProperty(std::uint32_t peerageInfoId);
List<EscortProperty> GetScienceAndPolicyProperty();                        // of the player's country
void CacluteEscortCommondertPropertyUpDateList(std::uint32_t commandID);   // the one to be shown
inline const List<EscortProperty>& GetCommonderProperty() { return Datas<EscortBonuses>().mCommonderProperty; }
inline const List<EscortProperty>& GetEscortShipProperty() { return Datas<EscortBonuses>().mEscortShipProperty; }

// What a type of ship gets for one property; none: nothing.
std::optional<EscortProperty> GetCommonderPropertyIdByShip(int shipType, int properId);
std::optional<EscortProperty> GetCommonderPropertyIdByShip(std::uint32_t commderId, int stage, int shipType,
                                                           int properId);
std::optional<EscortProperty> GetPeerageInfoPropertyIdByShip(std::uint32_t peerageInfoId, int shipType, int properId);
}
