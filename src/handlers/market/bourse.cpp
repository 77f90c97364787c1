// Keeps the market's state, and takes away what the player has put on sale.
#include "handlers/market/bourse.h"

#include "core/doors/toasts.h"
#include "data/global/crew/commander_equips.h"
#include "data/global/items/extra_parts.h"
#include "data/global/laboratory/tactical_books.h"
#include "data/global/market/BourseGoodsInfo.h"
#include "data/global/market/bourse.h"
#include "data/global/pets/pets.h"
#include "data/global/ships/keepsakes.h"
#include "data/global/ships/skill_runes.h"
#include "data/global/ships/special_devices.h"
#include "data/global/ships/weapons.h"
#include "data/tables/market.h"
#include "data/tables/meta_data.h"
#include "messages/PROTO_BOURSE.h"
#include "net/codec/handlers.h"
#include "tables/StdItem_Stuff.h"
using namespace PROTO_BOURSE;

// Keeps the market's state in Datas<Bourse>() and sends the player's orders to the server.
// Incoming messages are stored first and then announced, except for results, which are passed on
// unstored, and the cooldown lists, which are stored without a notification. Putting goods on sale
// takes nothing from the player here; one-of-a-kind items leave their own stores only when the
// server's removal message arrives.
inline namespace NetDataReceiver_Depot {
static Bourse& Market() { return Datas<Bourse>(); }

static void OnReceiveBourseInfo(const TSCM_BOURSE_INFO& msg) {
  Market().BourseInfo = msg;
  OnDelegateReceiveourseBourseInfo();
}
static void OnReceiveBourseResult(const TSCM_BOURSE_RESULT& msg) { OnDelegateReceiveourseBourseResult(msg); }
static void OnReceiveBourseGatewayURL(const TSCM_GET_GATEWAY_URL& msg) {
  Market().BourseGateWayURL = msg.GETGOODSLISTURL;
  OnDelegateReceiveourseBourseGatewayURL();
}

// Makes std::string copies of a message's texts, as the calls on the store take those.
static List<std::string> Texts(const auto& texts) { return {texts.begin(), texts.end()}; }
static void OnReceiveBourseFollowGoods(const TSCM_GOODS_FOLLOW_LIST& msg) {
  // This message is the whole list, so the old one goes first: with A and B stored, a message of B
  // and C leaves B and C. The append message below skips this step and would keep A.
  Market().BourseInterestGoodsListClear();
  Market().BourseInterestGoodsAppend(Texts(msg.GoodsNos));
  OnDelegateReceiveourseBourseFollowGoods();
}
static void OnReceiveBourseFollowGoodsAdd(const TSCM_GOODS_FOLLOW_APPEND& msg) {
  Market().BourseInterestGoodsAppend(Texts(msg.GoodsNos));
  OnDelegateReceiveourseBourseFollowGoods();
}
static void OnReceiveBourseFollowGoodsRemove(const TSCM_GOODS_FOLLOW_REMOVE& msg) {
  Market().BourseInterestGoodsRemove(Texts(msg.GoodsNos));
  // Goods numbers and goods details are held in two lists. Both must drop the entry, or details
  // would remain for goods that are no longer followed.
  Market().BourseInterestGoodsInfoList.Remove(Texts(msg.GoodsNos));
  OnDelegateReceiveourseBourseFollowGoods();
}

// The kind decides which store is meant and which id counts: weapons, pets and devices go by uid,
// the others by sid. A kind without a case removes nothing.
static void TakeAway(int type, const std::string& sid, std::uint32_t uid) {   // of StdItem_Stuff
  switch (type) {
    case GoodsKind::Weapon: return Datas<Weapons>().RemoveWeapon(int(uid));
    case GoodsKind::ExtraPart: return Datas<ExtraParts>().DelExtraPart(sid);
    // The cast to void drops the result of Remove, so that this case can be returned from a void
    // function like the others.
    case GoodsKind::Pet: return void(Datas<Pets>().PokemonDataDic.Remove(uid));
    case GoodsKind::Device: return Datas<SpecialDevices>().RemoveSpecialDevice({uid});
    case GoodsKind::Keepsake: return void(Datas<Keepsakes>().KeepsakeList.Remove(sid));
    case GoodsKind::Rune: return void(Datas<SkillRunes>().RunesInfos.Remove(sid));
    case GoodsKind::OfficerGear: return void(Datas<CommanderEquips>().DicAllCommanderEquip.Remove(sid));
    case GoodsKind::Book: return Datas<TacticalBooks>().RemoveTactical(sid);
  }
}
static void OnReceiveBourseRemoveOnShelfGoods(const TSCM_ON_SHELF_GOODS_REMOVE& msg) {
  const auto item = FindMetaData<StdItem_Stuff>(int(msg.ItemStdID));
  // IsItemTo marks single items with an id of their own. For a weapon with UID 7 this ends in
  // RemoveWeapon(7); without the flag, or with an unknown item, no store is touched, yet listeners
  // are told.
  if (item && msg.IsItemTo) TakeAway(item->item_type, ToText(msg.SID), msg.UID);
  OnDelegateReceiveourseBourseRemoveOnShelfGoods();
}

static void OnReceiveBourseSHELF_CD_GOODS(const TSCM_ON_SHELF_CD_GOODS& msg) {
  // Replaces the whole list, while the append message adds to it.
  Market().BourseShelfCDGoodsList = msg.GoodsCDs;
}
static void OnReceiveBourseSHELF_CD_GOODS_APPEND(const TSCM_ON_SHELF_CD_GOODS_APPEND& msg) {
  // A message without an entry is ignored.
  if (msg.GoodsCDs) Market().BourseShelfCDGoodsListAppend(msg.GoodsCDs);
}
static void OnReceiveBourseOrderError(const TSCM_ERROR& msg) { ShowErrorMsg(msg.error); }

void SendToServerBourseGatewayURL() { Send(CSM_GET_GATEWAY_URL); }
void SendToServerBourseShelfCDGoods() { Send(CSM_ON_SHELF_CD_GOODS); }
void SendToServerBourseInfo() { Send(CSM_BOURSE_INFO); }
void SendToServerBourseFollowGoodsList() { Send(CSM_GOODS_FOLLOW_LIST); }
// isOneOfAKind travels as IsItemTo, the flag that the removal message also carries. Both sid and
// uid are sent, since the kind of item decides which of them identifies it.
void SendToServerBourseOnShelfGoods(const ShelfOrder& order) {
  Send(CSM_ON_SHELF_GOODS, {.Type = order.type,
                            .Price = order.price,
                            .IsItemTo = order.isOneOfAKind,
                            .Num = order.count,
                            .SID = order.sid,
                            .UID = order.uid,
                            .StdID = order.item});
}
void SendToServerBourseOffShelfGoods(const std::string& goodsNo) { Send(CSM_OFF_SHELF_GOODS, {.GoodsNo = goodsNo}); }
void SendToServerBourseBuyGoods(const std::string& goodsNo) { Send(CSM_BUY_GOODS, {.GoodsNo = goodsNo}); }
void SendToServerBourseAUCTIONGoods(const std::string& goodsNo, std::uint32_t price) {
  Send(CSM_AUCTION_GOODS, {.GoodsNo = goodsNo, .Price = price});
}
// The followed list is not changed here; it waits for the append message, which names the goods by
// number. Unfollowing works the same way with the remove message.
void SendToServerBourseFollowGoods(const List<std::string>& jsonDatas) {
  Send(CSM_GOODS_FOLLOW, {.GMDPDTOData = {jsonDatas.begin(), jsonDatas.end()}});
}
void SendToServerBourseDisFollowGoods(const List<std::string>& jsonDatas) {
  Send(CSM_GOODS_DISFOLLOW, {.GMDPDTOData = {jsonDatas.begin(), jsonDatas.end()}});
}

// The handlers are static and are reached through these rows, so a new message needs one too.
const Handlers kBourse{{SCM_BOURSE_INFO, OnReceiveBourseInfo},
                       {SCM_BOURSE_RESULT, OnReceiveBourseResult},
                       {SCM_GET_GATEWAY_URL, OnReceiveBourseGatewayURL},
                       {SCM_GOODS_FOLLOW_LIST, OnReceiveBourseFollowGoods},
                       {SCM_GOODS_FOLLOW_APPEND, OnReceiveBourseFollowGoodsAdd},
                       {SCM_GOODS_FOLLOW_REMOVE, OnReceiveBourseFollowGoodsRemove},
                       {SCM_ON_SHELF_GOODS_REMOVE, OnReceiveBourseRemoveOnShelfGoods},
                       {SCM_ON_SHELF_CD_GOODS, OnReceiveBourseSHELF_CD_GOODS},
                       {SCM_ON_SHELF_CD_GOODS_APPEND, OnReceiveBourseSHELF_CD_GOODS_APPEND},
                       {SCM_ERROR, OnReceiveBourseOrderError}};
}
