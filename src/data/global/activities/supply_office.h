// The supply office, where ships are drawn: its tabs, the pages of each, and what is open.
#pragma once
#include "data/tables/meta_data.h"
#include "engine/lang.h"

struct StdLotteryShop;

enum SupplyKind {   // Type of a tab: what its pages look like, and what they sell
  Supply_Plain = 1,
  Supply_Plain2,
  Supply_Requisitions,   // draws of the shop for one type of ship
  Supply_Chosen,         // draws of the shop that give what the player names
  Supply_Guaranteed,
  Supply_Featured   // whose ships lie at sea
};

bool GetPageIsOpen(int page);   // of StdLotteryShopPage
List<int> PagesOf(const StdLotteryShop& tab);
List<Row<StdLotteryShop>> SupplyTabs();   // that the player sees, in their order
bool HasFreeDraw(const StdLotteryShop& tab, int page);
bool HasSupplyNews(const StdLotteryShop& tab);

// For the lobby's button, and whoever else asks
bool HasFreeMilitarySupplies();
