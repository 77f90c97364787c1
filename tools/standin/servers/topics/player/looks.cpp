// What others see of the captain: portrait, head skin, title and frame.
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "data/tables/variable_ids.h"
#include "messages/PROTO_FRAME.h"
#include "messages/PROTO_HEAD_ICON.h"
#include "messages/PROTO_MATCH.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_ROLETITLE.h"
#include "messages/PROTO_TIPOFF.h"
#include "tables/StdFrame.h"
#include "tables/StdGlobalVariables.h"
#include "tables/StdHeadIcon.h"
#include "tables/StdHeadSkin.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdRoleTitle.h"
#include "tables/StdRoleTitleStart.h"
#include "tools/standin/servers/topics/matches/first_battles.h"
#include "tools/standin/servers/world/chance.h"
#include "tools/standin/servers/world/deeds.h"
#include "tools/standin/servers/world/purse.h"
#include "tools/standin/servers/world/told_again.h"

namespace standin::looks {
using namespace PROTO_FRAME;
using namespace PROTO_HEAD_ICON;
using namespace PROTO_ROLE;
using namespace PROTO_ROLETITLE;

// For ever
static bool IsOwnTitle(Room& room, std::uint32_t id) {
  // An end of 0 stands for a title without end. One he lacks and one he has for a time both give
  // false, so callers can treat the two alike; the three tests below do the same for frames,
  // portraits and figures.
  const auto own = FindBy(room.Kept(SM_ROLETITLE_LIST).roletileinfo, &RoleTitleInfo::titlestdid, id);
  return own && !own->duetime;
}
static bool IsOwnFrame(Room& room, std::uint32_t id) {
  const auto own = FindBy(room.Kept(SM_FRAME_LIST).frame_list, &FrameUnit::stdframeid, id);
  return own && !own->endtime;
}
static bool IsOwnPortrait(Room& room, std::uint32_t id) {
  const auto own = FindBy(room.Kept(SM_HEAD_ICON_LIST).head_icon_list, &THeadIconData::head_icon_stdid, id);
  return own && !own->over_time;
}
static bool IsOwnFigure(Room& room, std::uint32_t id) {
  const auto own = FindBy(room.Kept(SM_HEAD_SKIN_LIST).head_skin_list, &THeadSkin::head_skin_stdid, id);
  return own && !own->over_time;
}

// What is his for ever and gives way to something rented is worn again when that ends.
const NumberName kBelowRented{"{0} below the rented one"};
// One spot where something is worn, with the test for what is his for ever. Cover must be called
// before the worn id is overwritten, and Uncover when a rented thing has ended. Between the two,
// one id is kept among the captain's numbers under the spot's name, so no two spots may share a
// name.
struct Place {
  const char* name;
  bool (*isOwn)(Room&, std::uint32_t);

  void Cover(Room& room, std::uint32_t worn, std::uint32_t next) const {
    // Notes what was worn only when something rented takes the place of a lasting thing or of
    // none. From his own 5 to a rented 8, 5 is noted; from 8 to a rented 9 nothing is, as 8 isn't
    // his for ever, and so 5 is what comes back.
    if (!isOwn(room, next) && (!worn || isOwn(room, worn))) room.Number(kBelowRented, name) = worn;
  }
  std::uint32_t Uncover(Room& room) const {
    // Reads and clears the note in one step, so it serves once. What it names is tested again
    // before it is worn; 0 tells the caller that there is nothing to go back to.
    const auto below = std::uint32_t(std::exchange(room.Number(kBelowRented, name), 0));
    return isOwn(room, below) ? below : 0;
  }
};
// Adds the field of the kept message in which the worn id stands, so that one Wear serves both the
// figure and the shown figure.
struct FigurePlace : Place {
  std::uint32_t TSM_HEAD_SKIN_USED::* worn;
};
// The names are part of the keys under which Cover keeps its notes: under a changed name, older
// notes would no longer be found.
constexpr Place kTitle{"title", IsOwnTitle}, kFrame{"frame", IsOwnFrame}, kPortrait{"portrait", IsOwnPortrait};
constexpr FigurePlace kFigure{{"figure", IsOwnFigure}, &TSM_HEAD_SKIN_USED::head_skin_stdid};
constexpr FigurePlace kShownFigure{{"shown figure", IsOwnFigure}, &TSM_HEAD_SKIN_USED::head_skin_show_stdid};

static void HeadIcon(Room& room, const TCM_HEAD_ICON_CHANGE& ask) {
  auto& worn = room.Kept(SM_HEAD_ICON_USED).head_icon_stdid;
  // Has to come before worn is overwritten, since it needs the old id.
  kPortrait.Cover(room, worn, ask.head_icon_stdid);
  worn = ask.head_icon_stdid;
  room.Send(SM_HEAD_ICON_USED, {.head_icon_stdid = ask.head_icon_stdid});
}
static void ChooseFace(Room& room) {   // captains who begin together know each other by theirs
  // Only portraits without an end, so that the face chosen here can't run out.
  const auto own = Where(room.Kept(SM_HEAD_ICON_LIST).head_icon_list, [](auto& icon) { return !icon->over_time; });
  const auto all = room.roles();
  // His place among all captains sets the step: places 0, 1 and 2 ask for 2, 4 and 6.
  const auto place = std::size_t(std::ranges::find(all, room.role) - all.begin());
  if (!own.empty()) room.Kept(SM_HEAD_ICON_USED).head_icon_stdid = InTurn(own, 2 + 2 * place)->head_icon_stdid;
}
static void Wear(Room& room, const FigurePlace& place, std::uint32_t skin) {
  auto& worn = room.Kept(SM_HEAD_SKIN_USED).*place.worn;
  // A skin of 0 takes the figure off. Cover would see 0 as something that isn't his, and note the
  // old figure as if a rented one had come over it.
  if (skin) place.Cover(room, worn, skin);
  worn = skin;
  room.Tell(SM_HEAD_SKIN_USED);
}
static void HeadSkin(Room& room, const TCM_HEAD_SKIN_CHANGE& ask) { Wear(room, kFigure, ask.head_skin_stdid); }
static void HeadSkinShown(Room& room, const TCM_HEAD_SKIN_CHANGE_SHOW& ask) {
  Wear(room, kShownFigure, ask.head_skin_show_stdid);
}
// What he has says until when; his client is told how long.
static RoleTitleInfo AsTold(Room& room, RoleTitleInfo title) {
  // What is kept is a moment, what is told is a span: with an end at 5000 and the clock at 4400 he
  // is told 600. It is at least 1, because 0 would mean for ever.
  if (title.duetime) title.duetime = std::uint32_t(std::max<std::int64_t>(title.duetime - room.time(), 1));
  return title;
}
static void TellTitles(Room& room) {
  TSM_ROLETITLE_LIST titles = room.Kept(SM_ROLETITLE_LIST);
  // Puts a new title into the copied list instead of changing the old one, which the kept list
  // shares; otherwise the kept ends would turn into spans.
  for (auto& title : titles.roletileinfo) title = AsTold(room, *title);
  room.Send(SM_ROLETITLE_LIST, titles);
}
static void Wear(Room& room, const RoleTitleInfo& title) {
  auto& titles = room.Kept(SM_ROLETITLE_LIST);
  // Comes before the two ids below change, as it needs the title worn until now.
  kTitle.Cover(room, titles.equipedtitlestdid, title.titlestdid);
  titles.equipedtitleid = title.titleid;
  titles.equipedtitlestdid = title.titlestdid;
  // An updatetype of 1 goes with a title put on; changes to a title are sent with 0, and
  // PayForTitle sends its own.
  room.Send(SM_ROLETITLE_UPDATE, {.updatetype = 1, .roletileinfo = AsTold(room, title)});
}
static void Title(Room& room, const TCM_ROLETITLE_EQUIP& ask) {
  // Looked up among his own titles; one he doesn't have is passed over without an answer.
  const auto title = FindBy(room.Kept(SM_ROLETITLE_LIST).roletileinfo, &RoleTitleInfo::titleid, ask.titleid);
  if (title) Wear(room, *title);
}
// Some bring money for each of a day's first battles.
static void BeginToPay(Room& room) {
  // Empties the counts that PayForTitle keeps on each title, so that a new day pays from the
  // start.
  for (const auto& title : room.Kept(SM_ROLETITLE_LIST).roletileinfo) title->awardcount.clear();
  TellTitles(room);
}
static void TitleLook(Room& room, const TCM_ROLETITLE_CHANGE_SHOW& ask) {   // one title looks like another
  auto& titles = room.Kept(SM_ROLETITLE_LIST).roletileinfo;
  const auto title = FindBy(titles, &RoleTitleInfo::titleid, ToText(ask.titleid)),
             look = FindBy(titles, &RoleTitleInfo::titleid, ToText(ask.titleshowid));
  // The price comes from the row of the title whose look is wanted, not from the one that changes.
  const auto row = look ? FindMetaData<StdRoleTitle>(int(look->titlestdid)) : Row<StdRoleTitle>();
  if (!title || !row) return Refuse(room, PROTO_ERROR::eError_PacketParamErr);
  // A titleshowstdid of 0 means that the title looks like itself. Choosing the look it has already
  // costs nothing, and the update is sent all the same.
  const std::uint32_t now = title->titleshowstdid ? title->titleshowstdid : title->titlestdid;
  const bool isNew = now != look->titlestdid;
  if (isNew && !Pay(room, std::uint32_t(row->currencyType), std::uint32_t(row->count))) return;
  title->titleshowstdid = look->titlestdid;
  room.Send(SM_ROLETITLE_UPDATE, {.updatetype = 0, .roletileinfo = AsTold(room, *title)});
}

static void WashEggs(Room& room) {
  const auto currency = GetMetaData<StdGlobalVariables>(Variable::EggWashCurrency),
             price = GetMetaData<StdGlobalVariables>(Variable::EggWashPrice);
  auto& role = room.Kept(SM_ROLE_INFO).RoleInfo;
  if (!role) return;
  // Only a captain with eggs on him pays; without any, the answer is sent free of charge.
  if (role->eggCnt && !Pay(room, std::uint32_t(currency->type_int), std::uint32_t(price->type_int))) return;
  role->eggCnt = 0;
  room.Send(PROTO_TIPOFF::SM_ROOM_TIP_CLEAR_EGG, {.EggCnt = 0});
}

static void TellFrames(Room& room) { room.Tell(SM_FRAME_LIST); }
static void Frame(Room& room, const TCM_FRAME_ADORN& ask) {
  for (const auto& frame : room.Kept(SM_FRAME_LIST).frame_list)
    if (frame->frameid == ask.frameid) {
      auto& worn = room.Kept(SM_ROLE_INFO).RoleInfo->RoleFrameStdID;
      // A state that is set takes the frame off, so only the other case can cover what was worn.
      if (!ask.state) kFrame.Cover(room, worn, frame->stdframeid);
      worn = ask.state ? 0 : frame->stdframeid;
      room.Send(SM_FRAME_ADORN, {.stdframeid = frame->stdframeid, .state = ask.state});
    }
}

// What is bought, won or earned

static std::int64_t Until(Room& room, int seconds) { return seconds ? room.time() + seconds : 0; }   // 0: for ever
// Had already: for so much longer.
static std::int64_t Longer(Room& room, std::int64_t until, int seconds) {
  // Counts from the old end or from now, whichever is later: with 100 seconds left, 500 more make
  // 600. If either side is 0, the result is for ever.
  return until && seconds ? std::max(until, room.time()) + seconds : 0;
}

// Serves cards and earned titles alike. There is one entry for each kind: a title he has is made
// longer, and a new one is added only if the kind is missing.
static void AddTitle(Room& room, const StdRoleTitle& row) {
  auto& titles = room.Kept(SM_ROLETITLE_LIST).roletileinfo;
  if (const auto own = FindBy(titles, &RoleTitleInfo::titlestdid, std::uint32_t(row.id))) {
    own->duetime = std::uint32_t(Longer(room, own->duetime, row.time));
    return room.Send(SM_ROLETITLE_UPDATE, {.updatetype = 0, .roletileinfo = AsTold(room, *own)});
  }
  // The id is made from the kind, which is enough to tell his titles apart, as each kind is in the
  // list once.
  titles.push_back(RoleTitleInfo{.titleid = Format("title-of-kind-{0}", row.id),
                                 .titlestdid = std::uint32_t(row.id),
                                 .duetime = std::uint32_t(Until(room, row.time))});
  room.Send(SM_ROLETITLE_ADD, {.roletileinfo = AsTold(room, *titles.back())});
}
// Works as AddTitle does, with an end that is kept in 64 bits.
static void AddFrame(Room& room, const StdFrame& row) {
  auto& frames = room.Kept(SM_FRAME_LIST).frame_list;
  if (const auto own = FindBy(frames, &FrameUnit::stdframeid, std::uint32_t(row.id))) {
    own->endtime = std::uint64_t(Longer(room, std::int64_t(own->endtime), row.time));
    return room.Send(SM_FRAME_UPDATE, {.frame = own});
  }
  frames.push_back(FrameUnit{.frameid = Format("frame-of-kind-{0}", row.id),
                             .stdframeid = std::uint32_t(row.id),
                             .endtime = std::uint64_t(Until(room, row.time))});
  room.Send(SM_FRAME_ADD, {.frame = frames.back()});
}
static void AddPortrait(Room& room, const StdHeadIcon& row) {
  auto& portraits = room.Kept(SM_HEAD_ICON_LIST).head_icon_list;
  const auto id = std::uint32_t(row.head_icon_id);
  const auto own = FindBy(portraits, &THeadIconData::head_icon_stdid, id);
  if (own) {
    // A portrait from here is for ever: one he had for a time loses its end instead of getting a
    // later one.
    own->over_time = 0;
    return room.Send(SM_HEAD_ICON_UPDATE, {.head_icon = own});
  }
  portraits.push_back(THeadIconData{.head_icon_id = id, .head_icon_stdid = id, .isunlock = true});
  room.Send(SM_HEAD_ICON_APPEND, {.head_icon = portraits.back()});
}
static void AddFigure(Room& room, const StdHeadSkin& row) {
  auto& figures = room.Kept(SM_HEAD_SKIN_LIST).head_skin_list;
  const auto id = std::uint32_t(row.HeadSkin_ID);
  if (const auto own = FindBy(figures, &THeadSkin::head_skin_stdid, id)) {
    // As with portraits, a figure he had for a time becomes his for good.
    own->over_time = 0;
    return room.Send(SM_HEAD_SKIN_UPDATE, {.head_skin = own});
  }
  figures.push_back(THeadSkin{.head_skin_stdid = id});
  room.Send(SM_HEAD_SKIN_APPEND, {.head_skin = figures.back()});
}

constexpr int kTitles = 18, kFrames = 30, kPortraits = 37, kFigures = 50;   // item_type
static void HeadSkinBought(Room& room, const TCM_HEAD_SKIN_BUY& ask) {
  const auto figure = FindMetaData<StdHeadSkin>(int(ask.head_skin_stdid));
  if (!figure || figure->IsBuy != 1)
    return room.Send(SM_HEAD_ICON_ERROR, {.error = PROTO_ERROR::eError_HeadSkinCanotBuy});
  // A figure he has only for a time passes this test, so he can buy it; AddFigure then takes its
  // end away.
  if (IsOwnFigure(room, ask.head_skin_stdid))
    return room.Send(SM_HEAD_ICON_ERROR, {.error = PROTO_ERROR::eError_AlreadyOwnHeadSkin});
  if (!Pay(room, std::uint32_t(figure->CostCurrencyType), std::uint32_t(figure->CostCurrencyCount))) return;
  AddFigure(room, *figure);
  NoteThing(room, kFigures, ask.head_skin_stdid);
}
static void FrameBought(Room& room, const TCM_FRAME_GET& ask) {
  const auto row = FindMetaData<StdFrame>(int(ask.stdframeid));
  // One error covers a frame that doesn't exist, one without a price and one he has for ever. A
  // rented frame may be bought again, which prolongs it by the row's time, or for ever if that is
  // 0.
  if (!row || row->moneynum < 1 || IsOwnFrame(room, ask.stdframeid))
    return room.Send(SM_FRAME_ERROR, {.error = PROTO_ERROR::eError_Frame_NotExist});
  if (!Pay(room, std::uint32_t(row->moneytype), std::uint32_t(row->moneynum))) return;
  AddFrame(room, *row);
  NoteThing(room, kFrames, ask.stdframeid);
}

// Fits an add function for rows of one table to the form that Goods takes; the card's first
// parameter names the row. False means there is no such row and nothing was added.
template <class T, void (*add)(Room&, const T&)>
static bool Unpack(Room& room, const StdItem_Stuff& card, std::uint32_t) {
  const auto row = FindMetaData<T>(card.item_to_xxx_param1);
  if (row) add(room, *row);
  return bool(row);
}
// True only for what is his for ever, so a card for something he has rented doesn't count as one
// he has already.
template <bool (*isOwn)(Room&, std::uint32_t)>
static bool Has(Room& room, const StdItem_Stuff& card) {
  return isOwn(room, std::uint32_t(card.item_to_xxx_param1));
}
// In each entry the type, the add function and the test must belong to the same kind of thing.
const Goods kCards[]{{kTitles, Unpack<StdRoleTitle, AddTitle>, Has<IsOwnTitle>},
                     {kFrames, Unpack<StdFrame, AddFrame>, Has<IsOwnFrame>},
                     {kPortraits, Unpack<StdHeadIcon, AddPortrait>, Has<IsOwnPortrait>},
                     {kFigures, Unpack<StdHeadSkin, AddFigure>, Has<IsOwnFigure>}};

// Deeds earn titles and portraits.

static List<Row<StdRoleTitleStart>> DeedsFor(const StdRoleTitle& title) {
  // A title names up to two deeds; ids of 0 and those without a row are left out, so the list may
  // be empty.
  List<Row<StdRoleTitleStart>> deeds;
  for (const int id : {title.startType1, title.startType2})
    if (const auto deed = id > 0 ? FindMetaData<StdRoleTitleStart>(id) : Row<StdRoleTitleStart>())
      deeds.push_back(deed);
  return deeds;
}
static int DoneOf(Room& room, int goal, int needed) {
  // Capped at what is needed: 120 done of 100 gives 100. This lets the callers test for done by
  // equality and keeps the progress shown from passing its goal.
  return int(std::min(DoneSoFar(room, Goal(goal)), std::uint32_t(needed)));
}
static Ref<TitleCondion> WayTo(Room& room, const StdRoleTitle& title) {
  const Ref<TitleCondion> way = TitleCondion{.titlestdid = std::uint32_t(title.id)};
  for (const auto& deed : DeedsFor(title))
    way->CondionProgress.push_back(CondionProgress{
        .id = std::uint32_t(deed->ID), .progress = std::uint32_t(DoneOf(room, deed->type, deed->typeValue1))});
  return way;
}
static List<Row<StdRoleTitle>> EarnedTitles() {
  constexpr int kByDeeds = 4;   // StdRoleTitle::type
  return RowsWhere(&StdRoleTitle::type, kByDeeds);
}
static void TellGoals(Room& room) {
  TSM_ROLETITLE_CONDIONLIST goals;
  for (const auto& title : EarnedTitles()) goals.titlecondion.push_back(WayTo(room, *title));
  room.Send(SM_ROLETITLE_CONDIONLIST, goals);
}

static void EarnTitle(Room& room, const StdRoleTitle& title) {
  const auto isDone = [&](auto& deed) { return DoneOf(room, deed->type, deed->typeValue1) == deed->typeValue1; };
  // Looked up without regard to its end. Without this check, AddTitle would prolong a title he has
  // whenever another deed is noted.
  const auto own =
      FindBy(room.Kept(SM_ROLETITLE_LIST).roletileinfo, &RoleTitleInfo::titlestdid, std::uint32_t(title.id));
  // An empty list of deeds passes all_of, so a title that asks for nothing goes to everybody at
  // login.
  if (!own && std::ranges::all_of(DeedsFor(title), isDone)) AddTitle(room, title);
}
static void EarnPortrait(Room& room, const StdHeadIcon& row) {
  const auto own = FindBy(room.Kept(SM_HEAD_ICON_LIST).head_icon_list, &THeadIconData::head_icon_stdid,
                          std::uint32_t(row.head_icon_id));
  // Here the row itself holds the goal and the amount, so no table of deeds is needed.
  if (!own && DoneOf(room, row.logic_id, row.unlock_rank) == row.unlock_rank) AddPortrait(room, row);
}
static void Earn(Room& room, Goal goal, std::uint32_t) {
  for (const auto& title : EarnedTitles())
    if (AnyOf(DeedsFor(*title), [=](auto& deed) { return deed->type == int(goal); })) {
      // The progress goes out for each title that counts this deed, done or not, and before the
      // title itself is added.
      room.Send(SM_ROLETITLE_CONDIONUPDATE, {.titlecondion = WayTo(room, *title)});
      EarnTitle(room, *title);
    }
  for (const auto& portrait : RowsWhere(&StdHeadIcon::logic_id, int(goal))) EarnPortrait(room, *portrait);
}
static void HaveEarned(Room& room) {   // by older deeds, and what everybody has: he finds it there
  // A copy of the room that drops whatever is sent through it. The kept lists are the same as the
  // real room's, so things added through it are his, but no message goes out for each of them.
  Room quiet = room;
  quiet.send = [](Command, const std::string&) {};
  // The size before and after shows whether anything came; if so, the whole list is told once.
  // Titles need no such check, as TellTitles runs at each login too.
  const std::size_t before = room.Kept(SM_HEAD_ICON_LIST).head_icon_list.size();
  for (const auto& title : EarnedTitles()) EarnTitle(quiet, *title);
  // A logic_id of 0 marks a portrait that no deed earns.
  for (const auto& portrait : EveryRow<StdHeadIcon>())
    if (portrait->logic_id) EarnPortrait(quiet, *portrait);
  if (room.Kept(SM_HEAD_ICON_LIST).head_icon_list.size() != before) room.Tell(SM_HEAD_ICON_LIST);
  constexpr int kFirst = 1;   // frame and figure: they come with his commission
  // Tested at each login, so a captain who began without the frame still gets it; once it is his,
  // this does nothing.
  if (const auto frame = FindMetaData<StdFrame>(kFirst); frame && !IsOwnFrame(room, kFirst)) {
    AddFrame(quiet, *frame);
    room.Tell(SM_FRAME_LIST);
  }
  if (const auto figure = FindMetaData<StdHeadSkin>(kFirst); figure && !IsOwnFigure(room, kFirst)) {
    AddFigure(quiet, *figure);
    room.Tell(SM_HEAD_SKIN_LIST);
  }
}
const Deeds kEarned{Earn};

// What was his for a time only

template <class T, class End>
static List<Ref<T>> TakeOver(Room& room, List<Ref<T>>& things, End T::* end) {
  // An end of 0 doesn't run out, and an end at this very second is over. The pointer to the field
  // lets one function serve lists whose ends differ in name and width.
  const auto isOver = [&](const Ref<T>& thing) { return (*thing).*end && std::int64_t((*thing).*end) <= room.time(); };
  // Collected before they are erased, because the callers still need the ids to tell the client
  // and to see whether the thing was worn.
  const List<Ref<T>> over = Where(things, isOver);
  std::erase_if(things, isOver);
  return over;
}
static void EndTitles(Room& room) {
  auto& titles = room.Kept(SM_ROLETITLE_LIST);
  for (const auto& title : TakeOver(room, titles.roletileinfo, &RoleTitleInfo::duetime)) {
    room.Send(SM_ROLETITLE_DEL, {.titleid = title->titleid});
    if (titles.equipedtitlestdid != title->titlestdid) continue;
    // Cleared before Wear is called: Cover then finds nothing worn, and as the title that returns
    // is his for ever, it notes nothing.
    titles.equipedtitleid = "";
    titles.equipedtitlestdid = 0;
    // The ended titles have left the list already, so one of them can't be put on again. An
    // Uncover of 0 finds no title, and he goes without.
    if (const auto below = FindBy(titles.roletileinfo, &RoleTitleInfo::titlestdid, kTitle.Uncover(room)))
      Wear(room, *below);
  }
}
static void EndFrames(Room& room) {
  for (const auto& frame : TakeOver(room, room.Kept(SM_FRAME_LIST).frame_list, &FrameUnit::endtime)) {
    auto& role = room.Kept(SM_ROLE_INFO).RoleInfo;
    room.Send(SM_FRAME_DEL, {.stdframeid = frame->stdframeid});
    if (!role || role->RoleFrameStdID != frame->stdframeid) continue;
    // A 0 leaves him without a frame; the client then gets only the removal above.
    role->RoleFrameStdID = kFrame.Uncover(room);
    if (role->RoleFrameStdID) room.Send(SM_FRAME_ADORN, {.stdframeid = role->RoleFrameStdID});
  }
}
static void EndPortraits(Room& room) {
  auto& portraits = room.Kept(SM_HEAD_ICON_LIST).head_icon_list;
  for (const auto& portrait : TakeOver(room, portraits, &THeadIconData::over_time)) {
    room.Send(SM_HEAD_ICON_DELETE, {.head_icon_id = portrait->head_icon_stdid});
    // Goes on only if the ended portrait was worn and another is left to take its place.
    if (room.Kept(SM_HEAD_ICON_USED).head_icon_stdid != portrait->head_icon_stdid || portraits.empty()) continue;
    const std::uint32_t below = kPortrait.Uncover(room);
    // Unlike a title or frame, a portrait is replaced even when nothing was noted: the first one
    // left in the list is put on then.
    HeadIcon(room, {.head_icon_stdid = below ? below : portraits[0]->head_icon_stdid});
  }
}
static void EndFigures(Room& room) {
  auto& worn = room.Kept(SM_HEAD_SKIN_USED);
  for (const auto& figure : TakeOver(room, room.Kept(SM_HEAD_SKIN_LIST).head_skin_list, &THeadSkin::over_time)) {
    room.Send(SM_HEAD_SKIN_REMOVE, {.head_skin_stdid = figure->head_skin_stdid});
    // The same figure may be worn in both places, so both are looked at, each with a note of its
    // own. When nothing is noted, Wear gets 0 and takes the figure off.
    for (const FigurePlace& place : {kFigure, kShownFigure})
      if (worn.*place.worn == figure->head_skin_stdid) Wear(room, place, place.Uncover(room));
  }
}

const Answers kLooks{{CM_ROLETITLE_LIST, TellTitles},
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
                     {PROTO_TIPOFF::CM_ROOM_TIP_CLEAR_EGG, WashEggs}};
const Events kTimes{{FirstLogin, ChooseFace},   {EachLogin, HaveEarned}, {EachLogin, TellTitles},
                    {EachMorning, BeginToPay},  {EachSecond, EndTitles}, {EachSecond, EndFrames},
                    {EachSecond, EndPortraits}, {EachSecond, EndFigures}};
}

// Adds what the worn title earns to one player's entry in the battle report, as long as the day's
// battles for it aren't used up. It has to be called once for each battle, as each paid call
// counts one; BeginToPay starts the count again in the morning.
void standin::PayForTitle(Room& lobby, PROTO_MATCH::TReportPlayer& entry, bool isLadder) {
  using namespace looks;
  enum { Usual = 1, Ladder, Silently = 4 };   // battles that count; how his client tells of it
  const auto& titles = lobby.Kept(SM_ROLETITLE_LIST);
  const auto worn = FindBy(titles.roletileinfo, &RoleTitleInfo::titlestdid, titles.equipedtitlestdid);
  const auto row = worn ? FindMetaData<StdRoleTitle>(int(worn->titlestdid)) : Row<StdRoleTitle>();
  // A title for one sort of battle earns nothing in the other: a ladder battle turns away a
  // ModeType1 of 1, a usual one turns away 2, and other values pay in both.
  if (!row || row->profit_Value1 <= 0 || row->ModeType1 == (isLadder ? Usual : Ladder)) return;
  const auto kind = std::uint32_t(row->profit_type1);
  // A reference into the kept title, so the count raised below stays with it.
  TitleAward& paid = FindOrAdd(worn->awardcount, &TitleAward::type, {.type = kind});
  // With a daprofit_Count1 of 3, the first three battles pay and the fourth returns here, before
  // anything is changed or sent.
  if (int(paid.awardcount) >= row->daprofit_Count1) return;
  ++paid.awardcount;
  entry.title_Awards = {PROTO_MATCH::TValueAward{kind, std::uint32_t(row->profit_Value1)}};
  lobby.Send(SM_ROLETITLE_UPDATE, {.updatetype = Silently, .roletileinfo = AsTold(lobby, *worn)});
}
