// A list of guilds that the server sends page by page.
#pragma once
#include "engine/lang.h"

namespace PROTO_CLIENT_FLEET {
struct TBaseInfoShow;
}

struct GuildList {
  List<Ref<PROTO_CLIENT_FLEET::TBaseInfoShow>> guilds;
  bool isAsked = false, isWhole = false;   // a page is on its way; there are no more

  int Add(const List<Ref<PROTO_CLIENT_FLEET::TBaseInfoShow>>& page);   // how many of them are new
  List<Ref<PROTO_CLIENT_FLEET::TBaseInfoShow>> WhoTakeEverybody() const;
};
