// The captain's role and profile: what he changes stays so for his next login.
#include "data/global/records.h"
#include "engine/lang/controls.h"
#include "engine/lang/letters.h"
#include "engine/lang/parse.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_ROLE_LOCK.h"
#include "messages/PROTO_ROOM_MAIN.h"
#include "messages/WARSHIP.h"
#include "tools/standin/servers/topics/player/profiles.h"
#include "tools/standin/servers/world/chance.h"
#include "tools/standin/servers/world/deeds.h"
#include "tools/standin/servers/world/purse.h"
#include "tools/standin/servers/world/spoken.h"

namespace standin::role {
using namespace PROTO_COMMON;
using namespace PROTO_ROLE;

constexpr std::uint32_t kShipsInAll = 104, kRenameCard = 1203001;
// It names both ways to pay, 200 diamonds or one card; Rename chooses between them.
static TCost PriceOfName() {
  return {
      .currency_type = WARSHIP::ECurrencyType_Diamond, .currency_count = 200, .StdItemId = kRenameCard, .ItemCount = 1};
}
// The tests run in a fixed order and the first that fails gives the error. FirstRole, Rename and
// the proposals all ask here, so they hold to the same rules.
static std::uint32_t WhatIsWrongWith(Room& room, const Text& name) {   // 0: nothing
  constexpr std::size_t kLongest = 7;
  const std::u32string read = AsItReads(name);
  // A name that has nothing visible, or that WithoutControls would alter, is refused and not
  // quietly mended.
  if (read.empty() || WithoutControls(name.Get()) != name.Get()) return PROTO_ERROR::eError_NameInvalid;
  // Letters are counted as written and not bytes, so seven Chinese letters pass although they take
  // 21 bytes in UTF-8. Blanks count here, though not in the comparison.
  if (ToLetters(name.Get()).size() > kLongest) return PROTO_ERROR::eError_NameTooLong;
  const bool isTaken = std::ranges::any_of(room.roles(), [&](const std::string& role) {
    // His own role is left out, so he may change only the capitals or blanks of his name. Roles
    // without RoleInfo hold no name yet. Strangers aren't compared, only roles that are played.
    const auto other = role == room.role ? nullptr : room.To(role).Kept(SM_ROLE_INFO).RoleInfo;
    return other && AsItReads(other->Name) == read;
  });
  return isTaken ? std::uint32_t(PROTO_ERROR::eError_CreateRoleRepeat_RoleName) : 0;
}
static void FirstRole(Room& room, const TCM_CREATE_ROLE& ask) {
  // This is a reference to the kept message: filling RoleInfo below is what makes the role last,
  // and what a repeated request then finds.
  auto& said = room.Kept(SM_ROLE_INFO);
  if (said.RoleInfo)   // he has made it in another window, or his answer was lost
  {
    // A repeated request gets the existing role and the end of data, without a second success
    // message; the name it asks for is ignored.
    room.Send(SM_ROLE_INFO, said);
    return room.Send(PROTO_ROOM_MAIN::SM_DATA_END);
  }
  if (const std::uint32_t wrong = WhatIsWrongWith(room, ask.RoleName))
    return room.Send(SM_ROLE_ERROR, {.error = wrong});
  // Nothing is kept until the name has passed, so after an error he can simply try again. The
  // number of the role is read from its ID, which therefore has to be numeric.
  said.RoleInfo = TcltRoleInfo{.Id = room.role,
                               .Name = ask.RoleName,
                               .Level = 1,
                               .Gold = 20000,
                               .CreateTime = std::uint32_t(room.time()),
                               .RoleNumID = ParseStrict<std::uint32_t>(room.role),
                               .MilitaryRank = 1,
                               .Change_Name_Cost = PriceOfName(),
                               .warcollect = PROTO_ROLE::WarCollect{1, kShipsInAll},
                               .SvrID = 1};
  // The client gets the success first, then the role, then the end of data.
  room.Send(SM_CREATE_ROLE_SUCCEED, {.UserID = room.role,
                                     .RoleID = room.role,
                                     .RoleName = ask.RoleName,
                                     .RoleNumID = said.RoleInfo->RoleNumID});   // stores are told of newcomers
  room.Send(SM_ROLE_INFO, said);
  room.Send(PROTO_ROOM_MAIN::SM_DATA_END);
}
static void Rename(Room& room, const TCM_CHANGE_ROLENAME& ask) {
  // The role must have been made before. It is a reference too, so the new name is kept by the
  // assignment below.
  auto& role = *room.Kept(SM_ROLE_INFO).RoleInfo;
  if (role.Name == ask.RoleName) return room.Send(SM_ROLE_NAME, {.Name = role.Name});   // his already
  // The name is tested before anything is paid, so a refused one costs nothing.
  if (const std::uint32_t wrong = WhatIsWrongWith(room, ask.RoleName))
    return room.Send(SM_ROLE_ERROR, {.error = wrong});
  if (const auto price = role.Change_Name_Cost) {   // a card pays in place of money
    // A card is used whenever he holds enough of them, even if he has the money as well. An item
    // number of 0 means that no card can pay, and a role without a price is renamed for nothing.
    const bool hasCard = price->StdItemId && HeldOf(room, price->StdItemId) >= price->ItemCount;
    if (hasCard ? !TakeAll(room, {{price->StdItemId, price->ItemCount}})
                : !Pay(room, price->currency_type, price->currency_count))
      return;
  }
  role.Name = ask.RoleName;
  room.Send(SM_ROLE_NAME, {.Name = ask.RoleName});
  Did(room, Goal::PROFILE);
}
static void Country(Room& room, const TCM_CHANGE_COUNTRY& ask) {
  room.Kept(SM_ROLE_INFO).RoleInfo->Country = ask.CountryID;
  room.Send(SM_COUNTRY, {.Country = ask.CountryID});
}
// The bar parts the Chinese names from the Latin ones, and blanks part the names, so no name may
// contain either. C++ joins these lines without anything between them: each line within a half
// must end in a blank, or two names would run together.
static constexpr const char* kProposals =   // of seven letters at most, as all names
    "陆沉舟 顾远帆 江听潮 沈望川 林破浪 程北辰 苏云帆 周海晏 叶长风 秦沧澜 许星河 韩立洋 谢观澜 方逐浪 宋临渊 "
    "唐凌霄 白映川 罗定波 萧远航 高临海 郭明舟 何归帆 吕乘风 施渡云 张沐海 曹问津 严守航 魏惊涛 陶知远 姜怀舟 "
    "范行舟 彭天澜 鲁长帆 韦清波 石镇海 夏听涛 冯渡川 邹远山 柳扬帆 温如海 丁破晓 蒋横江 袁望舒 崔晨曦 钟海潮 "
    "汪静澜 田飞舟 任逍远 姚汐月 卢启明 傅渊停 贺千帆 龚远洋 段凌波 雷鸣川 侯引航 孟清川 龙吟海 万里澄 常望海 "
    "武定远 乔晚汀 赖星垂 文舒澜 莫问潮 聂长川 章怀远 梁越洋 尹沐风 黎初晴 易云舒 殷海棠 凌霜晓 舒浩然 路遥川 "
    "祝扬波 裴长庚 岑溪远 童映海 颜如澜 洛青帆 楚天阔 云知汐 岳停峰 骆远征 季海风 闻人舟 邵清扬 戴星野 康海平 "
    "史长河 邱牧云 黄安澜 吴越帆 赵定海 孙望潮 李沐川 王远涛 刘长洲 陈镜海 杨碧波 朱听澜 徐归海 马千川 胡星澜 "
    "董映雪 余沧舟 潘海青 杜若汀 阮清和|"
    "Corwin Harlow Barlow Calder Merrick Whitby Selwyn Thorne Ashby Dalton Rowan Marlow Tobias Everett Hollis "
    "Linden Maddox Bramley Carver Dexter Emery Farrow Garrick Hadley Irving Jarvis Keaton Landon Milton Norris "
    "Osborn Palmer Quincy Redmond Sawyer Tanner Ulrich Vernon Warren Yardley Aldous Benton Crosby Denham Elwood "
    "Fenton Graham Hobart Ingram Jasper Kendal Lowell Mercer Nolan Ogden Preston Quentin Ramsey Sheldon Tilden "
    "Upton Victor Wesley Yates Abigail Beatrix Clara Daphne Eleanor Flora Greta Hazel Imogen Juliet Louisa "
    "Matilda Nora Ottilie Phoebe Rosalie Sylvia Theresa Ursula Violet Winona Astrid Bridget Delia Edith Frances "
    "Gwen Harriet Ingrid Josie Leonora Marian Nadine Odette Petra Rowena Selma Tamsin Verity Willa Conrad Duncan "
    "Edmund Felix Gideon";
static void RoleName(Room& room) {
  // The test is the one FirstRole makes. A proposal isn't reserved, though, and is tested again
  // when he takes it.
  const auto isFree = [&](const std::string& name) { return !WhatIsWrongWith(room, name); };
  const List<std::string> names = Split(Spoken(kProposals), " ");
  List<std::string> free = Where(names, isFree);
  // The number grows only until at least one name is free, and all free names with that number are
  // then gathered. The limit of seven letters still holds: "Matilda2" has eight and is dropped,
  // while "Nora2" passes. The loop ends with a list that isn't empty, which the draw below relies
  // on.
  for (int number = 2; free.empty(); ++number)   // all are taken: "Nora2"
    for (const std::string& name : names)
      if (const std::string next = name + ToText(number); isFree(next)) free.push_back(next);
  room.Send(SM_GET_ROLENAME, {.name = Drawn(free)});
}
static void Gifts(Room& room) {
  // Before the role is made this request stays without an answer.
  if (const auto role = room.Kept(SM_ROLE_INFO).RoleInfo)
    room.Send(SM_ROLE_REPLENISH_PARAM, {.flowerCnt = role->flowerCnt, .eggCnt = role->eggCnt});
}
static void Currencies(Room& room, const TCM_GET_CURRENCY&) { room.Tell(SM_UPDATE_CURRENCY_INFO); }
static void Freeze(Room& room, const TCM_FREEZE_ROLE& ask) { room.Send(SM_FREEZE_ROLE, {.RoleID = ask.RoleID}); }
static void Select(Room& room, const TCM_SELECT_ROLE&) { room.Send(SM_SELECT_ROLE_SUCCESS); }
static void Delete(Room& room, const TCM_DELETE_ROLE& ask) {
  auto& roles = room.Kept(SM_ROLE_LIST).Roles;
  // The last role left can't be deleted; that gets the same error as an ID that isn't on the list.
  if (roles.size() < 2 || !FindBy(roles, &TRoleDigest::RoleID, ask.RoleID))
    return room.Send(SM_ROLE_ERROR, {.error = PROTO_ERROR::eError_RoleSummary_NotFind});
  RemoveBy(roles, &TRoleDigest::RoleID, ask.RoleID);
  room.Send(SM_DELETE_ROLE, {.RoleID = ask.RoleID});
}
static void Time(Room& room) { room.Send(SM_SERVER_TIME, {.ServerTime = std::uint64_t(room.time())}); }

static Ref<TRoleInfo> RoleOf(Room& room, const std::string& idOrName) {
  // Captains of other servers come first, so one of them hides a captain of this server with the
  // same ID or name.
  for (const auto& one : room.Kept(SM_QUERY_ROLE_INFO_BAT).roles)   // of other servers
    if (one->ID == idOrName || one->Name == idOrName) return one;
  const auto he = FindProfile(room, idOrName);
  if (!he) return nullptr;
  // This is the profile in the wider type that these queries answer with. Ship groups, skin and
  // server aren't on the page and are added here. They are looked up by he->ID and not by
  // idOrName, which may be a name. A field added to Profile has to be copied here as well, or
  // these answers lack it.
  return TRoleInfo{.ID = he->ID,
                   .Name = he->Name,
                   .FleetName = he->FleetName,
                   .HeadIcon = he->HeadIcon,
                   .Level = he->Level,
                   .VipLevel = he->VipLevel,
                   .CreateTime = he->CreateTime,
                   .Score = he->Score,
                   .ScoreSeason = he->ScoreSeason,
                   .totals = he->totals,
                   .LadderScore = he->LadderScore,
                   .LadderFightCount = he->LadderFightCount,
                   .LadderWinCount = he->LadderWinCount,
                   .MilitaryRank = he->MilitaryRank,
                   .FleetJob = he->FleetJob,
                   .RoleTitleStdID = he->RoleTitleStdID,
                   .AdeptWarshipID = he->AdeptWarshipID,
                   .AdeptWarshipFightCount = he->AdeptWarshipFightCount,
                   .AdeptWarshipWinCount = he->AdeptWarshipWinCount,
                   .AdeptWarshipElite = he->AdeptWarshipElite,
                   .AdeptWarshipStage = he->AdeptWarshipStage,
                   .FrameStdID = he->FrameStdID,
                   .warcollect = he->warcollect,
                   .ship_collect = ShipGroupsOf(room, he->ID),
                   .SvrID = 1,
                   .SvrName = "S1",
                   .LadderScore_single = he->LadderScore_single,
                   .LadderFightCount_single = he->LadderFightCount_single,
                   .LadderWinCount_single = he->LadderWinCount_single,
                   .LadderScore_team = he->LadderScore_team,
                   .LadderFightCount_team = he->LadderFightCount_team,
                   .LadderWinCount_team = he->LadderWinCount_team,
                   .chicken_count_all = he->chicken_count_all,
                   .HeadSkinStdid = SkinShownBy(room, he->ID),
                   .flowerCnt = he->flowerCnt,
                   .eggCnt = he->eggCnt,
                   .PeerageId = he->peeragestdid,
                   .IM_Accid = he->IM_Accid};
}
static void FindRole(Room& room, const TCM_FIND_ROLE& ask) {
  // RoleOf takes IDs as well as names, so he can type either into the search.
  const auto he = RoleOf(room, ask.RoleName);
  if (!he) return Refuse(room, PROTO_ERROR::eError_SocialFriend_NotFindRoleInfo);
  room.Send(SM_SIMP_ROLE_INFO, {.ID = he->ID,
                                .Name = he->Name,
                                .FleetName = he->FleetName,
                                .HeadIcon = he->HeadIcon,
                                .Level = he->Level,
                                .VipLevel = he->VipLevel});
}
static void RoleById(Room& room, const TCM_QUERY_ROLE_INFO_WORLD_BY_ID& ask) {
  // CltParams goes back as it came, so the client can tell which of its questions this answers.
  // Somebody unknown gets a message of its own instead of an empty role.
  if (const auto role = RoleOf(room, ask.RoleID))
    room.Send(SM_QUERY_ROLE_INFO, {.role = role, .CltParams = ask.CltParams});
  else
    room.Send(SCM_NFIND_ROLE_INFO_WORLD_BY_ID, {});
}
static void RoleByName(Room& room, const TCM_QUERY_ROLE_INFO_WORLD_BY_NAME& ask) {
  if (const auto role = RoleOf(room, ask.Role_Name))
    room.Send(SM_QUERY_ROLE_INFO, {.role = role, .CltParams = ask.CltParams});
  else
    room.Send(SCM_NFIND_ROLE_INFO_WORLD_BY_NAME, {});
}
static void Roles(Room& room, const TCM_QUERY_ROLE_INFO_BAT& ask) {
  TSM_QUERY_ROLE_INFO_BAT answer{.CltParams = ask.CltParams};
  // Unknown IDs are left out, so the answer may be shorter than the question and its places don't
  // correspond: of three IDs with the second unknown, the third comes second. The list is built
  // apart from the kept message of the same kind, since RoleOf searches that one for captains of
  // other servers.
  for (const auto& id : ask.RoleID)
    if (const auto role = RoleOf(room, id)) answer.roles.push_back(role);
  room.Send(SM_QUERY_ROLE_INFO_BAT, answer);
}

static void TellLocks(Room& room) { room.Tell(PROTO_ROLE_LOCK::SM_ROLE_FUNC_LOCK_LIST); }   // what he may not do

const Answers kRole{{CM_CREATE_ROLE, FirstRole},
                    {CM_CHANGE_ROLENAME, Rename},
                    {CM_CHANGE_COUNTRY, Country},
                    {CM_GET_ROLENAME, RoleName},
                    {CM_ROLE_REPLENISH_PARAM, Gifts},
                    {CM_GET_CURRENCY, Currencies},
                    {CM_FREEZE_ROLE, Freeze},
                    {CM_SELECT_ROLE, Select},
                    {CM_DELETE_ROLE, Delete},
                    {CM_SERVER_TIME, Time},
                    {CM_QUERY_ROLE_INFO_WORLD_BY_ID, RoleById},
                    {CM_QUERY_ROLE_INFO_WORLD_BY_NAME, RoleByName},
                    {CM_QUERY_ROLE_INFO_BAT, Roles},
                    {CM_FIND_ROLE, FindRole},
                    {PROTO_ROLE_LOCK::CM_ROLE_FUNC_LOCK_LIST, TellLocks}};
}
