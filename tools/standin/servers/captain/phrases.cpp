// The captain's phrases for battles.
#include "messages/PROTO_SETTING.h"
#include "tools/standin/servers/captain/purse.h"
using namespace PROTO_SETTING;

namespace standin {
// Lets the captain rewrite the pages of phrases kept in the room and buy further pages. A change
// finds its page by number and replaces phrases in place by index, so it never adds a page or a
// phrase. New pages come from kOpenPage alone, after payment. Both requests are answered with a
// short message and then with all pages.
static void Change(TQuickChat& page, const TQuickChat& news) {
  page.name = news.name;
  for (const auto& phrase : news.info)
    if (phrase->index < page.info.size()) page.info[phrase->index] = phrase;
}

const Answer kPhrases{CM_SETTING_QUICKCHAT_CHANGE, [](Room& room, const TCMQuickChatChange& ask) {
                        auto& pages = room.Said(SM_SETTING_QUICKCHAT_GET);
                        for (const auto& news : ask.settings)
                          for (const auto& page : pages.settings)
                            if (page->page == news->page) Change(*page, *news);
                        room.Send(SM_SETTING_QUICKCHAT_CHANGE, {.isSucc = true});
                        room.Send(SM_SETTING_QUICKCHAT_GET, pages);
                      }};
const Answer kOpenPage{CM_SETTING_QUICKCHAT_OPENPAGE, [](Room& room, const TCMQuickChatOpenPage& ask) {
                         constexpr int diamonds = 1, price = 60;
                         // Pay tells him itself if he can't, so the page is neither made nor
                         // answered.
                         if (!Pay(room, diamonds, price)) return;
                         auto& pages = room.Said(SM_SETTING_QUICKCHAT_GET);
                         // The name is one above the page number: page 2 is called 3.
                         TQuickChat page{.name = Format("{0}", ask.nPage + 1), .page = ask.nPage};
                         // Change skips any index beyond the page's length, so all ten places must
                         // exist before he can fill them.
                         for (std::uint32_t i = 0; i < 10; ++i)
                           page.info.push_back(TQuickChatWhich{.index = i, .type = EQCC_CUSTOM, .text = "……"});
                         pages.settings.push_back(page);
                         room.Send(SM_SETTING_QUICKCHAT_OPENPAGE, {.nPage = ask.nPage});
                         room.Send(SM_SETTING_QUICKCHAT_GET, pages);
                       }};
}
