// The board game on the world map.
#pragma once
#include "engine/lang.h"

namespace PROTO_SOCIAL_RICH_MAN {
// Declares the notifications and requests through which screens follow and play the board game.
// The message types are only named, which is enough for references; whoever reads their members
// has to include the message header. A request returns nothing, so its outcome is learned from the
// notifications and the store.
struct TSCM_RICH_FIGHT_DATA;
struct TSCM_RICH_MAN_ROOM_REPORT;
struct TSCM_RICH_MAN_USE_ITEM;
}

inline namespace NetDataReceiver_Depot {
// The state is in Datas<RichMan>(); these say what has changed.
inline Notification<> OnDelegateReceiveRICH_MAN_ROOM_INFO_Success;
// The stored board is already empty when this is raised, so the report itself is the only source
// for the last game.
inline Notification<const PROTO_SOCIAL_RICH_MAN::TSCM_RICH_MAN_ROOM_REPORT&>
    OnDelegateReceiveRICH_MAN_ROOM_REPORT_Success;                                       // the player has left
inline Notification<std::uint32_t> OnDelegateReceiveRICH_MAN_THROW_DICESuccess;          // what was thrown
inline Notification<std::uint32_t> OnDelegateReceiveRICH_MAN_UPDATA_GRID_INFO_Success;   // the square
// For one message just one of the two is raised: the first if the role was not yet on the board,
// the second if it was.
inline Notification<const std::string&> OnDelegateReceiveRichManCreatePlayerSuccess,
    OnDelegateReceiveRICH_MAN_UPDATA_PLAYER_INFO_Success;   // the player's role
inline Notification<const PROTO_SOCIAL_RICH_MAN::TSCM_RICH_MAN_USE_ITEM&> OnDelegateReceiveRichManUSE_ITEMSuccess;
inline Notification<const PROTO_SOCIAL_RICH_MAN::TSCM_RICH_FIGHT_DATA&> OnDelegateReceiveRICH_FIGHT_DATA_Success;
inline Notification<> OnDelegateReceiveRichManCARD_ITEM_UPDATASuccess, OnDelegateReceiveRICH_DICE_RECOVER_Success;
inline Notification<> OnDelegateReceiveRICH_MAN_REPORT_Success;
// Raised for the period ranking alone; the overall one changes in the store without notice.
inline Notification<> OnDelegateReceiveRICH_MAN_Period_DICE_RAIN_Success;   // ranks

void OnSendToServerRICH_MAN_ROOM_ENTER(const std::string& role);
void OnSendToServerRICH_MAN_ROOM_REPORT();
void OnSendToServerRICH_MAN_THROW_DICE();
void OnSendToServerRICH_MAN_DICE_RECOVER();
void OnSendToServerRICH_MAN_BUY_DICE(std::uint32_t count);
// The parameters are passed on in the order given, and what they mean depends on the item.
void OnSendToServerRICH_MAN_USE_ITEM(std::uint32_t item, std::uint32_t count, const List<std::string>& parameters);

void OnSendToServerRICH_MAN_BUY_GRID(std::uint32_t grid);
void OnSendToServerRICH_MAN_GRID_GIVE_UP(std::uint32_t grid);
void OnSendToServerRICH_MAN_GRID_DUE(std::uint32_t grid);   // its time has run out
void OnSendToServerRICH_MAN_OCCUPY_AREAN(std::uint32_t arena, std::uint32_t camp);
// The change is cast without a check, so it has to be a valid value of the enum.
void OnSendToServerRICH_MAN_AREAN(std::uint32_t arena, std::uint32_t camp, int change);   // EAreanChangeType

void OnSendToServerRICH_MAN_GRID_SHOP(std::uint32_t goods, std::uint32_t count);
void OnSendToServerRICH_MAN_DICE_RAIN(int ranking, std::uint32_t first, std::uint32_t last);   // ERankType
}
