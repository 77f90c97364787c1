// What the help screen tells: pages with tabs, and tabs with sheets to leaf through.
#pragma once
#include "engine/lang.h"

struct HelpSheet {
  const char* title;   // keys; none: the texts stand alone
  List<const char*> texts;
  List<const char*> pictures{};   // one for each line of the texts, which then stand in rows
};
struct HelpTab {
  const char* name;
  List<HelpSheet> sheets;   // none: what ships can suffer and gain in battle
};
struct HelpPage {
  const char *name, *icon, *poster;
  List<HelpTab> tabs;
};
const List<HelpPage>& HelpPages();
