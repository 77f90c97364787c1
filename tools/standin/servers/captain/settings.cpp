// The captain's settings and his phrases for battles.
#include "messages/PROTO_SETTING.h"
#include "tools/standin/servers/captain/purse.h"
using namespace PROTO_SETTING;

namespace standin {
// Answers the client's requests about settings, buttons and quick chat phrases. The state lies in
// the messages held by the room: each handler that stores something changes the message got from
// room.Said, and replies go out through room.Send. Keep drops the old entry with the same Id
// before adding the new one, so saving an Id again replaces it.
template <class Settings>
static void Keep(Settings& kept, const Settings& news) {
  for (const auto& setting : news) {
    std::erase_if(kept, [&](const auto& old) { return old->Id == setting->Id; });
    kept.push_back(setting);
  }
}
static void Setting(Room& room, const TCM_SETTING& ask) { Keep(room.Said(SM_SETTING).Settings, ask.Settings); }
static void Setting2(Room& room, const TCM_SETTING2_SAVE& ask) { Keep(room.Said(SM_SETTING2).Settings, ask.Settings); }
static void Option(Room& room, const TCM_SETTING_OPT& ask) {
  room.Send(SM_SETTING_OPT, {.toptSetting = ask.toptSetting});
}
static void Buttons(Room& room, const TCM_SETTING_BUTTON_SAVE& ask) {
  room.Said(SM_SETTING_BUTTON_LIST).Buttons.push_back(ask.Button);
  room.Send(SM_SETTING_BUTTON_SAVE, {.Button = ask.Button});
}

// Phrases for battles
static void Change(TQuickChat& page, const TQuickChat& news) {
  page.name = news.name;
  // A phrase's index is its place in the page, so a page of ten takes 0 to 9 and passes over 10.
  for (const auto& phrase : news.info)
    if (phrase->index < page.info.size()) page.info[phrase->index] = phrase;
}

static void Phrases(Room& room, const TCMQuickChatChange& ask) {
  auto& pages = room.Said(SM_SETTING_QUICKCHAT_GET);
  for (const auto& news : ask.settings)
    for (const auto& page : pages.settings)
      if (page->page == news->page) Change(*page, *news);
  room.Send(SM_SETTING_QUICKCHAT_CHANGE, {.isSucc = true});
  // The whole list follows the confirmation, after the pages have changed.
  room.Send(SM_SETTING_QUICKCHAT_GET, pages);
}
static void OpenPage(Room& room, const TCMQuickChatOpenPage& ask) {
  constexpr int diamonds = 1, price = 60;
  // Payment comes first, so a captain who can't pay gets no page.
  if (!Pay(room, diamonds, price)) return;
  auto& pages = room.Said(SM_SETTING_QUICKCHAT_GET);
  // Pages count from 0 but are named from 1: nPage 2 is called "3".
  TQuickChat page{.name = Format("{0}", ask.nPage + 1), .page = ask.nPage};
  // Each index equals its position, which Change relies on when it replaces phrases.
  for (std::uint32_t i = 0; i < 10; ++i)
    page.info.push_back(TQuickChatWhich{.index = i, .type = EQCC_CUSTOM, .text = "……"});
  pages.settings.push_back(page);
  room.Send(SM_SETTING_QUICKCHAT_OPENPAGE, {.nPage = ask.nPage});
  room.Send(SM_SETTING_QUICKCHAT_GET, pages);
}

const Answers kSettings{{CM_SETTING, Setting},
                        {CM_SETTING2_SAVE, Setting2},
                        {CM_SETTING_OPT, Option},
                        {CM_SETTING_BUTTON_SAVE, Buttons},
                        {CM_SETTING_QUICKCHAT_CHANGE, Phrases},
                        {CM_SETTING_QUICKCHAT_OPENPAGE, OpenPage}};
}
