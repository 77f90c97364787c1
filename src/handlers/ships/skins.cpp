// Keeps the paintings of the player's ships.
#include "handlers/ships/skins.h"

#include "core/doors/toasts.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/skins.h"
#include "data/global/ships/warships.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "handlers/player/lobby_entry.h"
#include "handlers/send_and_wait.h"
#include "messages/PROTO_SKIN.h"
#include "messages/PROTO_WARSHIP.h"
#include "net/codec/handlers.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdPainting.h"
using namespace PROTO_SKIN;
using namespace PROTO_WARSHIP;

// Keeps the player's paintings in Datas<Skins>() and what each ship wears in Datas<Warships>(),
// and sends the requests about paintings, suits and inlays. Messages come in through kSkins; a
// handler changes the stored state first and, where it raises a notification, does so afterwards,
// since most notifications carry no data and listeners have to read the store. The requests change
// no state here: a new painting, suit or inlay shows up once a message brings it.
inline namespace NetDataReceiver_Depot {
static void OnReceiveHandleSkinListInit() {}   // the list itself follows
static void OnReceiveHandleSkinList(const TSM_SKIN_LIST& msg) {
  // Lasts between messages, so a list sent in parts is emptied once, when HasBegun() is true, and
  // then filled by each part.
  static NewData newData;
  if (newData.HasBegun()) Datas<Skins>().mSkinListDic.Clear();
  // Keyed by skin_std_id, so a painting told twice is held once, with the later data.
  for (const auto& skin : msg.skins) Datas<Skins>().mSkinListDic[skin->skin_std_id] = skin;
}
static void OnReceiveHandleSkinAppend(const TSM_SKIN_APPEND& msg) {
  Datas<Skins>().AppendSkinItem(msg.skin);
  OnReceiveSkinUpdate();
  const auto painting = FindMetaData<StdPainting>(int(msg.skin->skin_std_id));
  // The painting may be null, so it is tested before its item_id2 is read. If either row is
  // missing, the painting is still stored and listeners are told, but no toast appears.
  if (painting && FindMetaData<StdItem_Stuff>(painting->item_id2))
    ShowToast({.mDesc = Localise("ID_Skins_GetSkin", ToText(painting->name)),
               .mMsgType = Positive,
               .mItemToastData = ItemToastData{.itemId = painting->item_id2, .mNumber = 1}});
}
static void OnReceiveHandleSkinUpdate(const TSM_SKIN_UPDATE& msg) {
  Datas<Skins>().UpdateSkinById(msg.skin);
  OnReceiveSkinUpdate();
}
static void OnReceiveHandleSkinDelete(const TSM_SKIN_DELETE& msg) {
  Datas<Skins>().DeleteSkinItem(msg.skin_stdid);
  OnReceiveSkinUpdate();
}
static void OnReceiveHandleSkinCollectList(const TSM_SKIN_COLLECT_LIST& msg) {
  // The list is replaced whole, and its limit with it, before listeners are told, so that they
  // read a list and a limit from the same message.
  Datas<Skins>().SkinCollectList = msg.skin_stdids;
  Datas<Skins>().SkinCollectListMax = int(msg.max_num);
  OnReceiveSkinCollectList();
}
static void OnReceiveHandleSkinpaintingResult(const TSM_PAINTING_RESULT& msg) {
  // No notification is raised, so a reader sees the new value only when it next looks at the
  // store.
  Datas<Skins>().PaintingResult = int(msg.PaintingResult);
}
// Nothing is stored: the message itself goes to the listeners, and one that registers later
// doesn't get it.
static void OnReceiveHandleSkinOpt(const TSM_SKIN_OPT_SUCCESS& msg) { OnReceiveSkinOpt(msg); }
static void OnReceiveHandleSkinError(const TSM_SKIN_ERROR& msg) { ShowErrorMsg(msg.error); }

// What ships wear
static void OnReceiveHandleSkinChange(const TSM_CHANGE_SKIN& msg) {
  // A ship that isn't held is skipped, but OnReceiveSkinUpdate below is raised all the same.
  if (const auto ship = Datas<Warships>().GetWarship(msg.StdWarshipID))
    UpdateSkin(ship, int(msg.SkinType), msg.StdSkinID);
  const auto chosen = Datas<Warships>().SelectPlayerShip();
  // There may be no chosen ship, hence the null test. With ship 30 chosen, a message about ship 12
  // raises only OnReceiveSkinUpdate, while one about ship 30 raises both, this one first.
  if (chosen && chosen->StdWarshipID() == msg.StdWarshipID) OnReceiveSkinChangeUpdate();
  OnReceiveSkinUpdate();
}
static void OnReceiveHandleCancelShowskinlist(const TSM_CANCEL_SHOWSKIN_LIST& msg) {
  if (const auto ship = Datas<Warships>().GetWarship(msg.StdWarshipID)) UpdateChacelShowSkinList(ship, msg.StdSkinID);
}
// Finds the suit record inside a held ship. It gives null when the ship isn't held or its
// NewSkinSuit is null, so both callers test the result before writing through it.
static Ref<TNewSkinSuit> SuitOf(std::uint32_t ship) {
  const auto known = Datas<Warships>().GetWarship(ship);
  return known ? known->Warship->NewSkinSuit : nullptr;
}
static void OnReceiveHandleSkinChangeNewSuit(const TSM_SKIN_CHANGE_NEW_SUIT& msg) {
  if (const auto suit = SuitOf(msg.StdWarshipID)) {
    // The ship's record is filled in place, and all five fields are written together, so the
    // property in force, the offered one, the level and the status come from one message.
    suit->StdNewSuitId = msg.StdNewSuitId;
    suit->StdFreshExtraPropId = msg.StdFreshExtraPropId;
    suit->StdExtraPropId = msg.StdExtraPropId;
    suit->ExtraPropLevel = msg.ExtraPropLevel;
    suit->ExtraPropIdStatus = msg.ExtraPropIdStatus;
  }
  // Raised even when no suit record was found, so listeners can't take it as proof that something
  // changed.
  OnReceiveChangeNewSuit();
}
static void OnReceiveHandleSkinNewSuitProp(const TSM_SKIN_NEW_SUIT_FRESH_PROP& msg) {
  // Only the offered property changes; StdExtraPropId and its level stay. With property 5 in force
  // and 8 offered, the suit holds both 5 and 8 until SM_SKIN_CHANGE_NEW_SUIT sets the fields anew.
  if (const auto suit = SuitOf(msg.StdWarshipID)) suit->StdFreshExtraPropId = msg.StdFreshExtraPropId;
  OnReceiveChangeNewSuit();
}
static void OnReceiveWarShipFreeSkins(const TSM_SKIN_FREE_SKINS& msg) {
  // The ship's list is replaced, not added to, and no notification is raised.
  if (const auto ship = Datas<Warships>().GetWarship(msg.StdWarshipID)) ship->FreeSkins = msg.StdSkinIdList;
}

// Inlays
static void OnReceiveHandleSkinInlayList(const TSM_SKIN_INLAY_LIST& msg) {
  // Unlike the painting list, this one has no NewData step: each message replaces whatever an
  // earlier one brought.
  Datas<Skins>().SkinInlayDataList = msg.skin_inlays;
  OnReceiveSkinInlayList();
}
static void OnReceiveHandleSkinInlayUpdate(const TSM_SKIN_INLAY_UPDATE& msg) {
  Datas<Skins>().UpdateSkinInlayData(msg.skin_inlay);
  OnReceiveSkinInlayUpdate();
}
static void OnReceiveHandleSkinInlayUpdateLV(const TSM_SKIN_INLAY_UPDATE_LV& msg) {
  // Passes the whole message, where the handler above passes an inlay record, so the argument's
  // type picks another overload of UpdateSkinInlayData.
  Datas<Skins>().UpdateSkinInlayData(msg);
  OnReceiveSkinInlayUpdate();
}

void SendToServerBuySkin(std::uint32_t skin, std::uint32_t buyMode, std::uint32_t money, std::uint32_t price) {
  // Currency and price go out as the caller gives them. The named fields here and below must stand
  // in the order in which the message declares them, or the code doesn't compile.
  SendAndWait(CM_SKIN_BUY, {.skin_stdid = skin, .buy_mode = buyMode, .money_type = money, .money_num = price});
}
void SendToServerGiveSkin(std::uint32_t skin, std::uint32_t buyMode, std::uint32_t money, std::uint32_t price,
                          const std::string& role) {
  SendAndWait(CM_SKIN_GIVE,
              {.skin_stdid = skin, .buy_mode = buyMode, .money_type = money, .money_num = price, .role_id = role});
}
void SendToServerChangeShowSkin(std::uint32_t skin, std::uint32_t shown, std::uint32_t money, std::uint32_t price) {
  SendAndWait(CM_CHANGE_SHOW_SKIN, {.skin_stdid = skin, .show_stdid = shown, .money_type = money, .money_num = price});
}
void OnSendToServerChangeSkin(std::uint32_t ship, std::uint32_t skin, std::uint32_t expendType) {
  SendAndWait(CM_CHANGE_SKIN, {.StdWarshipID = ship, .StdSkinID = skin, .ExpendType = expendType});
}
void OnSendToServerDisChangeSkin(std::uint32_t ship, std::uint32_t skin) {
  SendAndWait(CM_DISCHARGE_SKIN, {.StdWarshipID = ship, .StdSkinID = skin});
}
void SendToServerPaintingSet(std::uint32_t setting) { Send(CM_PAINTING_SET, {.PaintingSet = setting}); }
void SendToServerSkinCollect(std::uint32_t skin, bool isCollected) {
  // The flag goes out as a number, 1 for true and 2 for false. A plain cast of the bool would send
  // 0 for false, which is a different value.
  Send(CM_COLLECT_SKIN, {.skin_stdid = skin, .isCollect = isCollected ? 1u : 2u});
}
void SendToServerSkinCollectList() { Send(CM_COLLECT_LIST); }
// The suit requests from here on use Send, and the two suit entries in kSkins have no HideWaiting.
// Whoever turns one of them into SendAndWait has to add HideWaiting to the entry that answers it.
void SendToServerActiveSkinSuit(std::uint32_t ship, std::uint32_t suit) {
  Send(CM_ACTIVATE_SKIN_SUIT, {.StdWarshipID = ship, .StdNewSuitId = suit});
}
void SendToServerDisActiveSkinSuit(std::uint32_t ship) { Send(CM_DISACTIVATE_SKIN_SUIT, {.StdWarshipID = ship}); }
void SendToServerRefreshSkinSuitProp(std::uint32_t ship, std::uint32_t expendType) {
  Send(CM_REFRESH_SKIN_SUIT_PROP, {.StdWarshipID = ship, .ExpendType = expendType});
}
void SendToServerRePlaceSkinSuitProp(std::uint32_t ship) { Send(CM_REPLACE_SKIN_SUIT_PROP, {.StdWarshipID = ship}); }
void SendToServerUpgradeSuitProp(std::uint32_t ship, std::uint32_t expendType) {
  Send(CM_UPGRADE_SKIN_SUIT_PROP, {.StdWarshipID = ship, .ExpendType = expendType});
}
void SendToServerSkinInlayList() { Send(CM_INLAY_LIST); }
void SendToServerSkinInlay(const InlayPlace& place, int type, std::uint32_t money, std::uint32_t price) {
  // The cast doesn't check type, so the caller must pass a number that EInlayType has.
  SendAndWait(CM_INLAY_SKIN, {.skin_stdid = place.skin,   // a second draw would take the place of the first
                              .inlay_type = EInlayType(type),
                              .currency_type = money,
                              .currency_num = price,
                              .StdWarshipID = place.ship,
                              .position = place.position});
}
void SendToServerSkinInlayUpGrade(const InlayPlace& place, std::uint32_t money, std::uint32_t price) {
  Send(CM_INLAY_UPGRADE, {.skin_stdid = place.skin,
                          .currency_type = money,
                          .currency_num = price,
                          .StdWarshipID = place.ship,
                          .position = place.position});
}
void SendToServerSkinInlayProperty(const InlayPlace& place, std::uint32_t property) {
  // Ship, painting and position together name the inlay, and the chosen property travels in the
  // field called id.
  Send(CM_INLAY_SELECT,
       {.skin_stdid = place.skin, .id = property, .StdWarshipID = place.ship, .position = place.position});
}

// HideWaiting belongs on entries that can answer a SendAndWait request, and on the error, so that
// a refusal ends the wait too. The lists, the suit messages, the painting result and
// SM_SKIN_INLAY_UPDATE_LV go without it, so they don't end a wait begun for something else.
const Handlers kSkins{
    {SM_SKIN_LIST_INIT, OnReceiveHandleSkinListInit},
    {SM_SKIN_LIST, OnReceiveHandleSkinList},
    {SM_SKIN_APPEND, OnReceiveHandleSkinAppend, HideWaiting},
    {SM_SKIN_DELETE, OnReceiveHandleSkinDelete, HideWaiting},
    {SM_SKIN_ERROR, OnReceiveHandleSkinError, HideWaiting},
    {SM_SKIN_UPDATE, OnReceiveHandleSkinUpdate, HideWaiting},
    {SM_SKIN_CHANGE_NEW_SUIT, OnReceiveHandleSkinChangeNewSuit},
    {SM_SKIN_NEW_SUIT_FRESH_PROP, OnReceiveHandleSkinNewSuitProp},
    {SM_SKIN_FREE_SKINS, OnReceiveWarShipFreeSkins},
    {SM_SKIN_INLAY_LIST, OnReceiveHandleSkinInlayList},
    {SM_SKIN_INLAY_UPDATE, OnReceiveHandleSkinInlayUpdate, HideWaiting},
    {SM_SKIN_INLAY_UPDATE_LV, OnReceiveHandleSkinInlayUpdateLV},
    {SM_SKIN_COLLECT_LIST, OnReceiveHandleSkinCollectList},
    {SM_PAINTING_RESULT, OnReceiveHandleSkinpaintingResult},
    {SM_SKIN_OPT_SUCCESS, OnReceiveHandleSkinOpt, HideWaiting},
    {SM_CHANGE_SKIN, OnReceiveHandleSkinChange, HideWaiting},
    {SM_CANCEL_SHOWSKIN_LIST, OnReceiveHandleCancelShowskinlist, HideWaiting},
};
}
