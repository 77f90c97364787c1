// The rules of a room: how is fought, on which map, for what, and how many against how many. Fragment `RoomChoices`.
#pragma once
#include "ui/cells/DropDown.h"

struct StdGlobalRoom;

class RoomChoices : public GUIGridCell {
 public:
  std::function<bool()> mayChange;                         // none: he may
  std::function<void(const Row<StdGlobalRoom>&)> onKind;   // what fits the new wish best
  std::function<void(int)> onSize;
  void Init() override;
  void Show(const StdGlobalRoom& kind, int size);

 private:
  void OnWish(int wish, int choice);
  Row<StdGlobalRoom> mKind;
  Child<Label> mTitles[4]{{this, "ModeTitle", "ID_RoomCreate_ChooseFightMode"},
                          {this, "MapTitle", "ID_RoomCreate_ChooseMap"},
                          {this, "PlayTitle", "ID_RoomCreate_ChoosePlayMode"},
                          {this, "NumTitle", "ID_RoomCreate_ChoosePlayerCount"}};
  Slot<DropDown> mWishes[3]{{this, "ModeSelect"}, {this, "MapSelect"}, {this, "BattleSelect"}};   // by RoomWish
  Slot<DropDown> mSizes{this, "NumSelect"};
};
