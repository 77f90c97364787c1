// Red dots that have done their work once the player has looked: they come back with the next login.
//   if (mail.waits && !Datas<RedPontStateController>().HaveState(RedPontStateController::eMember)) …
#pragma once
#include "data/global/store.h"

struct RedPontStateController : Facet {
  enum ERedPonntState : int {
    eMeiRiTuihui,
    eChongZhiTiShi,
    eLibao,
    eXianShiLiBao,
    eBuJiZhongXin,
    eWuZiZhongXin,
    eYanFa,
    eJiNeng,
    eDianFengZhiZhan,
    eMember,
    ePetCom
  };
  void AddState(ERedPonntState state) { mStates |= 1u << state; }
  bool HaveState(ERedPonntState state) const { return mStates >> state & 1; }
  void ClearAllStates() { mStates = 0; }

 private:
  unsigned mStates = 0;
};
