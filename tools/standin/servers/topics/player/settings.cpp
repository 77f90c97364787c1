// The captain's settings and his phrases for battles.
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "engine/lang/parse.h"
#include "messages/PROTO_SETTING.h"
#include "tables/StdFightChatQukwords.h"
#include "tables/StdFightChatTitle.h"
#include "tables/StdRoleRank.h"
#include "tools/standin/servers/world/deeds.h"
#include "tools/standin/servers/world/purse.h"

namespace standin::settings {
using namespace PROTO_SETTING;

// Keeps the captain's settings, guide marks and battle phrases in the room's records and answers
// the requests that change them. Saved settings are merged by Id, and around that merge the
// lesson's mark is read twice: when it first appears, he is promoted. Phrases live in pages built
// from tables; the free pages fill an empty list when the phrases are asked for, and paid ones
// join it one by one. kSettings ties the requests to their handlers.
template <class Settings>
static void Keep(Settings& kept, const Settings& news) {
  for (const auto& setting : news) {
    // The old entry goes before the new one is added, so an Id stands once in the list. If the
    // news names an Id twice, the later one wins.
    std::erase_if(kept, [&](const auto& old) { return old->Id == setting->Id; });
    kept.push_back(setting);
  }
}

// How far the guides are: "1|2|23,2800800"
constexpr std::uint32_t kGuides = 19;   // its id in the first list
constexpr const char *kLesson = "1", *kLobby = "2";

// Adds an empty entry when there is none, so callers can use the result without a check. Even a
// mere question through HasLearned may add it.
static Ref<TCltSetting> GuidesOf(Room& room) {
  auto& settings = room.Kept(SM_SETTING).Settings;
  for (const auto& setting : settings)
    if (setting->Id == kGuides) return setting;
  settings.push_back(TCltSetting{.Id = kGuides, .sValue = ""});
  return settings.back();
}
static bool HasLearned(Room& room, const char* guide) {
  // Whole pieces are compared: "1|2|23,2800800" holds 1, 2 and "23,2800800", so a search for 23
  // finds nothing.
  return Split(ToText(GuidesOf(room)->sValue), "|").Contains(guide);
}

static void Promote(Room& room) {   // the lesson was his first battle
  Learn(room, std::uint32_t(GetMetaData<StdRoleRank>(1)->exp));
  Did(room, Goal::BATTLES);
}
static void Setting(Room& room, const TCM_SETTING& ask) {
  // Must be read before Keep replaces the entry, or the step from not learned to learned couldn't
  // be seen. A later save that still holds the mark promotes nobody again.
  const bool hadLesson = HasLearned(room, kLesson);
  Keep(room.Kept(SM_SETTING).Settings, ask.Settings);
  if (!hadLesson && HasLearned(room, kLesson)) Promote(room);
}
static void Setting2(Room& room, const TCM_SETTING2_SAVE& ask) { Keep(room.Kept(SM_SETTING2).Settings, ask.Settings); }
// New captains know the lobby from the start; those of earlier versions learn it here, or their back key would never
// close a page.
static void ShowLobby(Room& room) {
  if (HasLearned(room, kLobby)) return;
  const Ref<TCltSetting> guides = GuidesOf(room);
  const std::string known = ToText(guides->sValue);
  // "1" becomes "1|2"; an empty value becomes "2", without a bar in front.
  guides->sValue = known.empty() ? kLobby : known + "|" + kLobby;
}
const Event kOldCaptains{EachStart, ShowLobby};
static void Option(Room& room, const TCM_SETTING_OPT& ask) {
  room.Send(SM_SETTING_OPT, {.toptSetting = ask.toptSetting});
}
static void Buttons(Room& room, const TCM_SETTING_BUTTON_SAVE& ask) {
  room.Kept(SM_SETTING_BUTTON_LIST).Buttons.push_back(ask.Button);
  room.Send(SM_SETTING_BUTTON_SAVE, {.Button = ask.Button});
}

// Phrases for battles: pages that cost nothing are there from the start
static TQuickChat NewPage(const StdFightChatTitle& title) {
  // Title 1 becomes page 0; OpenPage adds the 1 again to find the row.
  TQuickChat page{.name = title.name.key, .page = std::uint32_t(title.id - 1)};
  for (const auto& phrase : RowsWhere(&StdFightChatQukwords::Tab, title.id))
    page.info.push_back(
        TQuickChatWhich{.index = std::uint32_t(page.info.size()), .type = EQCC_DEFAULT, .text = phrase->name.key});
  return page;
}
static void TellPhrases(Room& room) {
  // Only an empty list is filled, so a later request doesn't overwrite phrases that he changed.
  // The 0 below is a price: num1 is what OpenPage charges.
  auto& pages = room.Kept(SM_SETTING_QUICKCHAT_GET).settings;
  if (pages.empty())
    for (const auto& title : RowsWhere(&StdFightChatTitle::num1, 0)) pages.push_back(NewPage(*title));
  room.Tell(SM_SETTING_QUICKCHAT_GET);
}
// Phrases are replaced by index and the page never grows: of a page with three, 0 to 2 can change
// and 3 is passed over.
static void Change(TQuickChat& page, const TQuickChat& news) {
  page.name = news.name;
  for (const auto& phrase : news.info)
    if (phrase->index < page.info.size()) page.info[phrase->index] = phrase;
}

static void Phrases(Room& room, const TCMQuickChatChange& ask) {
  auto& pages = room.Kept(SM_SETTING_QUICKCHAT_GET);
  for (const auto& news : ask.settings)
    for (const auto& page : pages.settings)
      if (page->page == news->page) Change(*page, *news);
  room.Send(SM_SETTING_QUICKCHAT_CHANGE, {.isSucc = true});
  room.Send(SM_SETTING_QUICKCHAT_GET, pages);
}
static void OpenPage(Room& room, const TCMQuickChatOpenPage& ask) {
  const auto title = FindMetaData<StdFightChatTitle>(int(ask.nPage) + 1);
  // A page that he has isn't paid for twice; he just gets the list.
  if (FindBy(room.Kept(SM_SETTING_QUICKCHAT_GET).settings, &TQuickChat::page, ask.nPage)) return TellPhrases(room);
  if (!title) return Refuse(room, PROTO_ERROR::eError_PacketParamErr);
  // Comes after the other checks, so an unknown page costs nothing, and before the page is added,
  // so a failed payment opens nothing.
  if (!Pay(room, std::uint32_t(title->itemid2), std::uint32_t(title->num1))) return;
  room.Kept(SM_SETTING_QUICKCHAT_GET).settings.push_back(NewPage(*title));
  room.Send(SM_SETTING_QUICKCHAT_OPENPAGE, {.nPage = ask.nPage});
  room.Tell(SM_SETTING_QUICKCHAT_GET);
}

const Answers kSettings{{CM_SETTING, Setting},
                        {CM_SETTING_QUICKCHAT_GET, TellPhrases},
                        {CM_SETTING2_SAVE, Setting2},
                        {CM_SETTING_OPT, Option},
                        {CM_SETTING_BUTTON_SAVE, Buttons},
                        {CM_SETTING_QUICKCHAT_CHANGE, Phrases},
                        {CM_SETTING_QUICKCHAT_OPENPAGE, OpenPage}};
}
