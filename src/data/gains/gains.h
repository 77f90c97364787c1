// Everything that makes a ship strong, source by source: her page lists it, and a server gives it to her at sea. Each
// source is read from what the captain has of it.
#pragma once
#include <functional>

#include "data/tables/meta_data.h"
#include "engine/lang.h"

class AProperty;
struct PropDetail;
struct StdAmendPartsProp;
struct StdPaintingSuitNew;
struct StdShipCollect;
struct StdWarship;
namespace PROTO_EXTRAPART {
struct ExtraPartUnit;
}
namespace PROTO_MEMBER {
struct TMemberEquipInfo;
struct TMemberProp;
}
namespace PROTO_PLAYERSHARE {
struct TExtraPartUnit;
}
namespace PROTO_SKIN {
struct TInlayProp;
}
namespace PROTO_WARSHIP {
struct TNewSkinSuit;
}
namespace PROTO_WARSHIP_INCREASE {
struct TIncreaseProp;
}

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
    Collection,
    Unlisted   // on her page: training and equipment, which count at sea
  };
  Source source = Own;
  int property = 0;   // of StdPropShow
  float value = 0;    // as shown
  std::string unit{};
  bool isRate = false;                // a percentage of her own figure
  Row<StdShipCollect> collection{};   // says in words what it gives
  std::string words{};
};

struct ShipGains : List<ShipGain> {
  void AddOwn(const AProperty& own);
  void AddRemoulds(const StdWarship& ship, int rank, const List<Row<StdAmendPartsProp>>& plans);   // by hull part
  void AddExtraPart(const PROTO_EXTRAPART::ExtraPartUnit& part);
  void AddExtraPart(const PROTO_PLAYERSHARE::TExtraPartUnit& part);
  void AddPaint(std::uint32_t paint);
  void AddInlay(const PROTO_SKIN::TInlayProp& inlay);
  // Three pieces or more of the chosen suit count in place of classic ones.
  void AddSuits(const List<std::uint32_t>& paints, const Ref<PROTO_WARSHIP::TNewSkinSuit>& chosen,
                const std::function<bool(int paint)>& isOwned);
  void AddCrew(const List<Ref<PROTO_MEMBER::TMemberProp>>& crew,
               const List<Ref<PROTO_MEMBER::TMemberEquipInfo>>& equipment);   // that their commander wears
  void AddCommanderSkin(int skin);
  void AddTitle(const StdWarship& ship, int title);
  void AddHeadSkin(int skin);
  void AddLeaps(int ship, int level);
  void AddHonours(const List<int>& honours);   // of StdMedalHonor
  void AddIncrease(int ship, const PROTO_WARSHIP_INCREASE::TIncreaseProp& increase);
  void AddCollection(const Row<StdShipCollect>& collection);
  void AddStored(ShipGain::Source source, int property, float value);   // not converted yet

 private:
  void Add(ShipGain::Source source, int property, float value, const std::string& unit = "");
  void AddHundredths(ShipGain::Source source, int property, float value);
  void AddSet(ShipGain::Source source, int set);   // of StdFightProp
  void AddProperty(ShipGain::Source source, const PropDetail& property);
  void AddEquipment(const PROTO_MEMBER::TMemberEquipInfo& piece);
  template <class Part>
  void AddRolls(const Part& part);
  template <class T>
  void AddColumns(ShipGain::Source source, const Row<T>& row, const std::string& ids, const std::string& values,
                  const std::string& units);
};

// One for each property and unit, her own figures with all rates that count for them. What is said in words comes last.
List<ShipGain> AddUpShipGains(const List<ShipGain>& gains);

float ShownValueOf(const PropDetail& property);   // the base value with its ratio
List<Ref<PropDetail>> InOrderOfDisplay(const AProperty& properties);
