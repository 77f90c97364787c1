// Paintings of ships: bought, worn, collected, and set with inlays.
#pragma once
#include "engine/lang.h"

namespace PROTO_SKIN {
struct TSM_SKIN_OPT_SUCCESS;
struct TSkinInlayData;
}

inline namespace NetDataReceiver_Depot {
// The state is in Datas<Skins>() and in the ships; these say what has changed.
inline Notification<> OnReceiveSkinUpdate, OnReceiveSkinChangeUpdate;   // Change: what the chosen ship wears
inline Notification<> OnReceiveChangeNewSuit;
inline Notification<> OnReceiveSkinInlayList, OnReceiveSkinCollectList;
inline Notification<> OnReceiveSkinInlayUpdate;
inline Notification<const PROTO_SKIN::TSM_SKIN_OPT_SUCCESS&> OnReceiveSkinOpt;

void SendToServerBuySkin(std::uint32_t skin, std::uint32_t buyMode, std::uint32_t money, std::uint32_t price);
void SendToServerGiveSkin(std::uint32_t skin, std::uint32_t buyMode, std::uint32_t money, std::uint32_t price,
                          const std::string& role);
void SendToServerChangeShowSkin(std::uint32_t skin, std::uint32_t shown, std::uint32_t money, std::uint32_t price);
void OnSendToServerChangeSkin(std::uint32_t ship, std::uint32_t skin, std::uint32_t expendType);   // puts it on
void OnSendToServerDisChangeSkin(std::uint32_t ship, std::uint32_t skin);
void SendToServerPaintingSet(std::uint32_t setting);
void SendToServerSkinCollect(std::uint32_t skin, bool isCollected);
void SendToServerSkinCollectList();

// Suits: paintings that give more together
void SendToServerActiveSkinSuit(std::uint32_t ship, std::uint32_t suit);
void SendToServerDisActiveSkinSuit(std::uint32_t ship);
void SendToServerRefreshSkinSuitProp(std::uint32_t ship, std::uint32_t expendType);   // offers another property
void SendToServerRePlaceSkinSuitProp(std::uint32_t ship);                             // takes the offer
void SendToServerUpgradeSuitProp(std::uint32_t ship, std::uint32_t expendType);

struct InlayPlace {
  std::uint32_t ship, skin, position;
};
void SendToServerSkinInlayList();
void SendToServerSkinInlay(const InlayPlace& place, int type, std::uint32_t money, std::uint32_t price);   // EInlayType
void SendToServerSkinInlayUpGrade(const InlayPlace& place, std::uint32_t money, std::uint32_t price);
void SendToServerSkinInlayProperty(const InlayPlace& place, std::uint32_t property);
}
