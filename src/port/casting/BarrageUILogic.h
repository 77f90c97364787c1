// What captains say about the ship flies over her, line by line.
#pragma once
#include "handlers/port/ship_casting.h"
#include "ui/framework/screen.h"

class BarrageUILogic : public Screen {
 public:
  void ShowUI(const Any& param = nullptr) override;
  void ReloadDatas() override;
  void OnUpdate() override;
  void AddTempData(const std::string& text);   // the next one to fly

 private:
  struct Line : GUIGridCell {
    void Init() override { mText->supportEncoding = false; }   // anybody writes there
    Child<Label> mText{this, "."};
  };
  void OnMessage(const PROTO_SOCIAL_CASTSHIP::TSCM_CASTSHIP_MESSAGE_RECV& message);
  void Send(Line& line, int lane);

  GUIGrid<Line> mLines{this, "Lines"};
  WhileShown mList{this, &BarrageUILogic::ReloadDatas, OnDelegateReceiveCastShipMessageList};
  WhileShown mNew{this, &BarrageUILogic::OnMessage, OnDelegateOnReceiveCastShipMessageRecv};
  List<std::string> mWaiting;
  double mNext = 0;   // when the next one may start
  int mLane = 0;
};
