// The player's ship with what she did, beside the best of all players. Fragment `ReportOwnShip`.
#pragma once
#include "ui/cells/ShipFace.h"
#include "ui/framework/screen.h"

namespace PROTO_MATCH {
struct TReportPlayer;
struct TSM_ROOM_REPORT_SHIP;
}

class OwnShip : public GUIGridCell {
 public:
  void Show(const Ref<PROTO_MATCH::TReportPlayer>& own);   // nothing changes for an onlooker
  void ShowBest();

 private:
  struct Best : GUIGridCell {
    void Show(const Ref<PROTO_MATCH::TSM_ROOM_REPORT_SHIP>& ship);
    Child<Label> mName{this, "MaxKilName|MaxHurtMyName"}, mCount{this, "MaxKillKillCount|MaxHurtHurtCount"};
  };
  Slot<ShipFace> mShip{this, "ShipItem"};
  Child<Label> mMyName{this, "MyName"};
  Child<Label> mKillCount{this, "MyInfo/KillCount"}, mKill{this, "MyInfo/Kill"};
  Child<Label> mHurtCount{this, "MyInfo/HurtCount"}, mHurt{this, "MyInfo/Hurt"};
  Slot<Best> mMaxKill{this, "MaxKillInfo"}, mMaxHurt{this, "MaxHurtInfo"};
};
