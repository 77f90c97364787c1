// The tabs that lead from one page of the star maps to the next: `Slot<StarTabs> mTabs{this, "TypeGrid"};`.
#pragma once
#include "handlers/ships/star_maps.h"
#include "ui/framework/gui_grid.h"

class StarTabs : public GUIGridCell {
 public:
  enum Tab { StarMap, Pray, Package };
  void Show(Tab current);
  void ShowOnlyMap();   // the others come with the first page

 private:
  void OnStarMap();
  void OnPray();
  void OnPackage();
  void ShowNews();
  Click mStarMap{this, "StarMap", &StarTabs::OnStarMap, "ID_StarAtlas"};
  Click mPray{this, "Pray", &StarTabs::OnPray, "ID_StarCardPray"};
  Click mPackage{this, "Package", &StarTabs::OnPackage, "ID_StarCardBag"};
  Node mRedPoint{this, "Package/RedPoint"};
  WhileShown mNews{this, &StarTabs::ShowNews, OnNewCardSign};
};
