// What others see of the captain: portrait, head skin, title and frame.
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/PROTO_CLIENT_ARENA_SPECIAL_EFFECT.h"
#include "messages/PROTO_FRAME.h"
#include "messages/PROTO_HEAD_ICON.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_ROLETITLE.h"
#include "messages/PROTO_TIPOFF.h"
#include "tables/StdArenaSpecialEffect.h"
#include "tables/StdFrame.h"
#include "tables/StdGlobalVariables.h"
#include "tables/StdHeadSkin.h"
#include "tables/StdRoleTitle.h"
#include "tables/StdRoleTitleStart.h"
#include "tools/standin/servers/world/chance.h"
#include "tools/standin/servers/world/purse.h"

namespace standin::looks {
using namespace PROTO_FRAME;
using namespace PROTO_HEAD_ICON;
using namespace PROTO_ROLE;
using namespace PROTO_ROLETITLE;

static void HeadIcon(Room& room, const TCM_HEAD_ICON_CHANGE& ask) {
  room.Kept(SM_HEAD_ICON_USED).head_icon_stdid = ask.head_icon_stdid;
  room.Send(SM_HEAD_ICON_USED, {.head_icon_stdid = ask.head_icon_stdid});
}
static void ChooseFace(Room& room) {   // captains who begin together know each other by theirs
  const auto own = Where(room.Kept(SM_HEAD_ICON_LIST).head_icon_list, [](auto& icon) { return !icon->over_time; });
  const auto all = room.roles();
  const auto place = std::size_t(std::ranges::find(all, room.role) - all.begin());
  if (!own.empty()) room.Kept(SM_HEAD_ICON_USED).head_icon_stdid = InTurn(own, 2 + 2 * place)->head_icon_stdid;
}
static void Wear(Room& room, std::uint32_t TSM_HEAD_SKIN_USED::*place, std::uint32_t skin) {
  room.Kept(SM_HEAD_SKIN_USED).*place = skin;
  room.Tell(SM_HEAD_SKIN_USED);
}
static void HeadSkin(Room& room, const TCM_HEAD_SKIN_CHANGE& ask) {
  Wear(room, &TSM_HEAD_SKIN_USED::head_skin_stdid, ask.head_skin_stdid);
}
static void HeadSkinShown(Room& room, const TCM_HEAD_SKIN_CHANGE_SHOW& ask) {
  Wear(room, &TSM_HEAD_SKIN_USED::head_skin_show_stdid, ask.head_skin_show_stdid);
}
static void HeadSkinBought(Room& room, const TCM_HEAD_SKIN_BUY& ask) {
  const auto figure = GetMetaData<StdHeadSkin>(int(ask.head_skin_stdid), false);
  if (!figure || figure->IsBuy != 1)
    return room.Send(SM_HEAD_ICON_ERROR, {.error = PROTO_ERROR::eError_HeadSkinCanotBuy});
  if (!Pay(room, std::uint32_t(figure->CostCurrencyType), std::uint32_t(figure->CostCurrencyCount))) return;
  auto& skins = room.Kept(SM_HEAD_SKIN_LIST).head_skin_list;
  skins.push_back(THeadSkin{.head_skin_stdid = ask.head_skin_stdid});
  room.Send(SM_HEAD_SKIN_APPEND, {.head_skin = skins.back()});
}
// What he has says until when; his client is told how long.
static RoleTitleInfo AsTold(Room& room, RoleTitleInfo title) {
  if (title.duetime) title.duetime = std::uint32_t(std::max<std::int64_t>(title.duetime - room.time(), 1));
  return title;
}
static void TellTitles(Room& room) {
  TSM_ROLETITLE_LIST titles = room.Kept(SM_ROLETITLE_LIST);
  for (auto& title : titles.roletileinfo) title = AsTold(room, *title);
  room.Send(SM_ROLETITLE_LIST, titles);
}
static void Title(Room& room, const TCM_ROLETITLE_EQUIP& ask) {
  auto& titles = room.Kept(SM_ROLETITLE_LIST);
  for (const auto& title : titles.roletileinfo)
    if (title->titleid == ask.titleid) {
      titles.equipedtitleid = title->titleid, titles.equipedtitlestdid = title->titlestdid;
      room.Send(SM_ROLETITLE_UPDATE, {.updatetype = 1, .roletileinfo = AsTold(room, *title)});
    }
}
static void TitleLook(Room& room, const TCM_ROLETITLE_CHANGE_SHOW& ask) {   // one title looks like another
  auto& titles = room.Kept(SM_ROLETITLE_LIST).roletileinfo;
  const auto title = FindBy(titles, &RoleTitleInfo::titleid, ToText(ask.titleid)),
             look = FindBy(titles, &RoleTitleInfo::titleid, ToText(ask.titleshowid));
  const auto row = look ? GetMetaData<StdRoleTitle>(int(look->titlestdid), false) : Row<StdRoleTitle>();
  if (!title || !row || !Pay(room, std::uint32_t(row->currencyType), std::uint32_t(row->count))) return;
  title->titleshowstdid = look->titlestdid;
  room.Send(SM_ROLETITLE_UPDATE, {.updatetype = 0, .roletileinfo = AsTold(room, *title)});
}
static void TellGoals(Room& room) {   // a third of the way to each
  constexpr int kGoal = 4;            // StdRoleTitle::type
  TSM_ROLETITLE_CONDIONLIST goals;
  for (const auto& title : RowsWhere(&StdRoleTitle::type, kGoal)) {
    const Ref<TitleCondion> goal = TitleCondion{.titlestdid = std::uint32_t(title->id)};
    for (const int start : {title->startType1, title->startType2})
      if (const auto row = start > 0 ? GetMetaData<StdRoleTitleStart>(start, false) : Row<StdRoleTitleStart>())
        goal->CondionProgress.push_back(
            CondionProgress{.id = std::uint32_t(start), .progress = std::uint32_t(row->typeValue1 / 3)});
    goals.titlecondion.push_back(goal);
  }
  room.Send(SM_ROLETITLE_CONDIONLIST, goals);
}

// Battle effects: of each kind one is shown, and the properties of one are used.
using namespace PROTO_CLIENT_ARENA_SPECIAL_EFFECT;
static void Switch(Room& room, std::uint32_t id, bool TSpecialEffect::*what, bool isOn) {
  auto& effects = room.Kept(SCM_ARENA_SPECIAL_EFFECT_LIST).SpecialEffects;
  const auto chosen = FindBy(effects, &TSpecialEffect::ID, id);
  const auto row = GetMetaData<StdArenaSpecialEffect>(int(id), false);
  if (!chosen || !row)
    return room.Send(SCM_ARENA_SPECIAL_EFFECT_ERROR, {.Error = PROTO_ERROR::eError_ArenaSpecialEffectNotHave});
  TSCM_ARENA_SPECIAL_EFFECT_UPDATE changed;
  for (const auto& effect : effects) {
    const auto other = GetMetaData<StdArenaSpecialEffect>(int(effect->ID), false);
    if (effect != chosen && (!isOn || !other || other->Type != row->Type || !((*effect).*what))) continue;
    (*effect).*what = effect == chosen && isOn;
    changed.SpecialEffect.push_back(effect);
  }
  room.Send(SCM_ARENA_SPECIAL_EFFECT_UPDATE, changed);
}
template <class Ask, bool TSpecialEffect::*what, bool isOn>
static void SwitchEffect(Room& room, const Ask& ask) {
  Switch(room, ask.SpecialEffectStdID, what, isOn);
}

static void WashEggs(Room& room) {
  const auto currency = GetMetaData<StdGlobalVariables>(116), price = GetMetaData<StdGlobalVariables>(117);
  auto& role = room.Kept(SM_ROLE_INFO).RoleInfo;
  if (!role || !Pay(room, std::uint32_t(currency->type_int), std::uint32_t(price->type_int))) return;
  role->eggCnt = 0;
  room.Send(PROTO_TIPOFF::SM_ROOM_TIP_CLEAR_EGG, {.EggCnt = 0});
}

static void TellFrames(Room& room) { room.Tell(SM_FRAME_LIST); }
static void Frame(Room& room, const TCM_FRAME_ADORN& ask) {
  for (const auto& frame : room.Kept(SM_FRAME_LIST).frame_list)
    if (frame->frameid == ask.frameid) {
      room.Kept(SM_ROLE_INFO).RoleInfo->RoleFrameStdID = ask.state ? 0 : frame->stdframeid;
      room.Send(SM_FRAME_ADORN, {.stdframeid = frame->stdframeid, .state = ask.state});
    }
}
static void FrameBought(Room& room, const TCM_FRAME_GET& ask) {
  const auto row = GetMetaData<StdFrame>(int(ask.stdframeid), false);
  if (!row || row->moneynum < 1 || !Pay(room, std::uint32_t(row->moneytype), std::uint32_t(row->moneynum))) return;
  auto& frames = room.Kept(SM_FRAME_LIST).frame_list;
  frames.push_back(FrameUnit{.frameid = Format("frame-{0}", frames.size() + 1), .stdframeid = ask.stdframeid});
  room.Send(SM_FRAME_ADD, {.frame = frames.back()});
}

const Answers kLooks{
    {CM_ROLETITLE_LIST, TellTitles},
    {CM_FRAME_LIST, TellFrames},
    {CM_HEAD_ICON_CHANGE, HeadIcon},
    {CM_HEAD_SKIN_CHANGE, HeadSkin},
    {CM_HEAD_SKIN_CHANGE_SHOW, HeadSkinShown},
    {CM_HEAD_SKIN_BUY, HeadSkinBought},
    {CM_ROLETITLE_EQUIP, Title},
    {CM_FRAME_ADORN, Frame},
    {CM_FRAME_GET, FrameBought},
    {CM_ROLETITLE_CHANGE_SHOW, TitleLook},
    {CM_ROLETITLE_CONDIONLIST, TellGoals},
    {PROTO_TIPOFF::CM_ROOM_TIP_CLEAR_EGG, WashEggs},
    {CSM_ARENA_SPECIAL_EFFECT_EQUIP, SwitchEffect<TCSM_ARENA_SPECIAL_EFFECT_EQUIP, &TSpecialEffect::IsEquip, true>},
    {CSM_ARENA_SPECIAL_EFFECT_UNEQUIP,
     SwitchEffect<TCSM_ARENA_SPECIAL_EFFECT_UNEQUIP, &TSpecialEffect::IsEquip, false>},
    {CSM_ARENA_SPECIAL_EFFECT_SHOW_EQUIP,
     SwitchEffect<TCSM_ARENA_SPECIAL_EFFECT_SHOW_EQUIP, &TSpecialEffect::IsShow, true>},
    {CSM_ARENA_SPECIAL_EFFECT_SHOW_UNEQUIP,
     SwitchEffect<TCSM_ARENA_SPECIAL_EFFECT_SHOW_UNEQUIP, &TSpecialEffect::IsShow, false>}};
const Events kFaces{{FirstLogin, ChooseFace}};
}
