// Cards that are bought once and pay every day from then on.
#pragma once
#include "shop/welfare/WelfareHub.h"

class WelfareCardUILogic : public WelfareHub {
 public:
  WelfareCardUILogic() : WelfareHub(FOREVERCARD, "ID_FuLi_XunZhangCard") {}

 private:
  List<int> Tabs() override;   // those that were there once stay
  List<int> mKnown;
};
