// Star cards and the maps that they are laid into, in the rules' terms: kinds, order, sums, and what levels and prayers
// cost. Screens and tests ask here.
#pragma once
#include "data/global/ships/star_maps.h"
#include "data/tables/meta_data.h"

struct StdStarAtlas;
struct StdStarAtlasLevelUp;
struct StdStarAtlasProgram;

struct StarCard {                                 // what a card's record stands for; 0 where the rules don't know it
  enum Kind { Main = 1, Auxiliary, Scattered };   // also of places
  enum Quality { Green = 1, Blue, Orange, Red };
  enum Suit { Heart = 1, Spade, Diamond, Club };

  StarCard() = default;
  explicit StarCard(const PROTO_STARMAP::TStarCardData& card);
  bool IsSenior() const { return quality > Blue; }   // the player is asked before he gives it up
  std::string Picture() const;                       // its name below Gui/Icons/StarMap
  std::string Name() const;                          // "The Lighthouse", "Wind", "Scattered"

  int kind = 0, quality = 0, suit = 0, level = 0;
  int map = 0;       // of a main card: the one that it belongs to
  int element = 0;   // of an auxiliary one: what the maps share that it suits
};

using StarCards = List<Ref<PROTO_STARMAP::TStarCardData>>;

std::string StarElementName(int element);     // "Fire"
StarCards SortedStarCards(StarCards cards);   // the highest level first, then quality, then suit
StarCards AllStarCards();                     // new ones first, then free ones, then those in maps
bool AreSameForMerging(const PROTO_STARMAP::TStarCardData& one, const PROTO_STARMAP::TStarCardData& other);

struct MergeStep {   // what the next level of a card takes; no cards: it has none
  int cards = 0, currency = 0, money = 0;
};
MergeStep NextMerge(const PROTO_STARMAP::TStarCardData& card);

// Maps

List<Row<StdStarAtlas>> EveryStarMap();                                // in the order of their numbers
List<Row<StdStarAtlasProgram>> PlacesOfStarMap(std::uint32_t mapId);   // the same
// What the map's own list has there. None: the place is free.
Ref<PROTO_STARMAP::TStarCardData> CardInPlace(std::uint32_t mapId, std::uint32_t place);
struct InlaidCard {
  std::uint32_t place;   // of StdStarAtlasProgram
  Ref<PROTO_STARMAP::TStarCardData> card;
};
// The best free cards of a kind for the places of a map that are still empty.
List<InlaidCard> PlanInlay(std::uint32_t mapId, int kind, const List<int>& suits);

struct StarMapGain {
  int kind, property;   // of the cards that give it; of StdPropShow
  float value;          // as it is shown
  int suit = 0;         // of the first card that gives it; 0: a red line does
};
List<StarMapGain> GainsOfStarCards(const StarCards& cards);   // sums
List<StarMapGain> GainsOfStarMap(std::uint32_t mapId);
int CountOfSuit(std::uint32_t mapId, int suit);

List<Row<StdStarAtlasLevelUp>> LevelsOfStarMap(std::uint32_t mapId);   // from level 1 on
struct Refund {
  int item;   // or a currency
  float count;
};
List<Refund> RefundOfStarMap(std::uint32_t mapId);   // when it goes back to level 1

// Prayers

struct Prayer {               // the next draw of one way
  explicit Prayer(int way);   // ELotteryWay
  bool IsUsedUp() const { return made >= limit; }

  bool isKnown = false;          // false: the rules have no price for it
  int currency = 0, price = 0;   // without a ticket
  int toPay = 0;
  std::uint32_t made = 0, limit = 0;
  bool takesTicket = false;
  std::uint32_t ticket = 0;   // the best one, of StdItem_Stuff; 0: the player has none
  int ticketTenths = 0;       // of the price that it leaves
};
