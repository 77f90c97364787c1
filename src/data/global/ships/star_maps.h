// Star maps, which make the ships that wear them stronger, and the cards that are laid into their places.
#pragma once
#include "data/global/store.h"

namespace PROTO_STARMAP {
struct TSM_STARMAP_STARCARD_LOCK;
struct TStarCardData;
struct TStarCardLotteryInfo;
struct TStarMapData;
}

inline namespace GlobalDatas {
struct StarMaps : Facet {
  using Card = PROTO_STARMAP::TStarCardData;
  using Map = PROTO_STARMAP::TStarMapData;
  using Lottery = PROTO_STARMAP::TStarCardLotteryInfo;

  Dict<std::uint32_t, Ref<Map>> StarMapInfo;      // by StarMapStdID
  Dict<std::string, Ref<Card>> StarMapCardInfo;   // all cards, by StarCardSId
  List<std::string> NewCardSign;                  // cards that the player hasn't looked at
  Dict<int, Ref<Lottery>> StarMapPrayInfo;        // by ELotteryWay
  std::uint32_t StarCardLotteryCount = 0;         // draws that count for a red card

  Ref<Lottery> GetStarCardLotteryInfo(int lotterWay);   // made when it isn't there
  std::uint32_t GetStarMapCardLotteryCount(int way) const;

  Ref<Map> GetStarMapData(std::uint32_t mapId) const;
  void UpdateStarMapInfo(const Ref<Map>& mapInfo);
  void UpdateStarMapLevel(std::uint32_t mapId, std::uint32_t level);
  std::uint32_t GetWarshipWearStarMapID(std::uint32_t warshipId) const;   // 0: none

  // A map's own list of cards follows what the server has confirmed.
  void InlayStarMapInfoCard(std::uint32_t mapId, std::uint32_t slotId);
  void RemoveStarMapInfoCard(std::uint32_t mapId, std::uint32_t slotId);
  void UpdateStarMapInfoLock(const PROTO_STARMAP::TSM_STARMAP_STARCARD_LOCK& data);
  bool CheckStarCardInlayInfoByStarMap(std::uint32_t mapId, const std::string& cardId) const;
  bool CheckStarMapAllegationInlayInfoByStarMap(std::uint32_t mapId,
                                                std::uint32_t slotId) const;   // the place is taken

  void UpdateStarMapCardInfo(const Ref<Card>& cardData);
  void DeleteStarMapCardInfo(const std::string& cardSId) { StarMapCardInfo.Remove(cardSId); }
  void UpdateStarMapCardRedentries(const List<Ref<Card>>& cardDatas);
  void UpdateNewCardSign(const std::string& starCardSId);
  Ref<Card> GetStarMapCardInfo(std::uint32_t mapId, std::uint32_t starSlotId) const;
  // Free cards that fit a map: speciesId of the card, and its suits.
  List<Ref<Card>> GetStarMapCards(std::uint32_t mapId, std::uint32_t cardType, const List<int>& cardSuit) const;
};

std::string GetStarCardInlayMainIcon(int type);   // by type of map; empty: there is none
}

// For the lobby's button, and whoever else asks
std::string StarMapName();
