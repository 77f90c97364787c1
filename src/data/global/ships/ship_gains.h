// Everything that makes a ship strong, source by source, as her panels list it or add it up.
#pragma once
#include "engine/lang.h"

class AProperty;
class AWarship;
struct PropDetail;
struct StdShipCollect;

struct ShipGain {
  enum Source {
    Own,
    Remould,
    ExtraPart,
    Paint,
    Crew,
    CommanderSkin,
    Title,
    HeadSkin,
    Zoom,
    Honour,
    Increase,
    Collection
  };
  Source source = Own;
  int property = 0;   // of StdPropShow
  float value = 0;    // as shown
  std::string unit{};
  bool isRate = false;                // a percentage of her own figure
  Row<StdShipCollect> collection{};   // says in words what it gives, as do new suits of paints
  std::string words{};
};

// `own` is what her panel shows of herself: her properties as they are, or at her highest rank. Another player's ship
// has only what he showed with her.
List<ShipGain> GetShipGains(const AWarship& ship, const AProperty& own);
// One for each property and unit, her own figures with all rates that count for them. What is said in words comes last.
List<ShipGain> AddUpShipGains(const List<ShipGain>& gains);

float ShownValueOf(const PropDetail& property);   // the base value with its ratio
List<Ref<PropDetail>> InOrderOfDisplay(const AProperty& properties);
