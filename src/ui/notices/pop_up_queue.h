// What pops up by itself when the player first reaches the lobby: one after another, each after the one before has
// gone. Who follows one of them to another page comes back to it.
#pragma once
#include <functional>

#include "data/global/store.h"

inline namespace GlobalDatas {
enum class MainUIElasticFrameEnum { None, GameNotice, OneKey, DiggerGame, LimitedTimeGift };
using MainUIElasticFrame = std::function<void()>;   // opens it

struct MainUIElastic {
  MainUIElasticFrameEnum UILogicEnum = MainUIElasticFrameEnum::None;
  MainUIElasticFrame mainUIElasticFrame;
  bool isOpen = false;   // it has had its turn
};

struct PopUpQueue : Facet {
  bool MainUIElasticFramAllEnd = false;   // the last one, the limited gift, is over

  void AddMainUIElasticFrame(const MainUIElastic& de);   // once for each kind
  bool CheckCanAddMainUIElastic(MainUIElasticFrameEnum kind) const;
  void OpenMainUIElasticFrame();                                // the next one, if none is open
  void RemoveMainUIElasticFrame(MainUIElasticFrameEnum kind);   // it has been seen, or has nothing to show
  void RemoveAllMainUIElasticFrame();
  bool IsOpenMainUIElasticFrame() const;   // some are still to come

 private:
  List<MainUIElastic> mQueue;
};
}
