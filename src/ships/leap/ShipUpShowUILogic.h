// Celebrates a leap: a gear turns, and the ship's fight capacity counts up. It goes by itself, or by a touch.
//   ShipUpShowUILogic::SetShipID(ship);   when the leap is asked for, then   Open<ShipUpShowUILogic>();
#pragma once
#include <optional>

#include "engine/scene/routine.h"
#include "engine/widgets/tween.h"
#include "ui/common/PopUp.h"

namespace PROTO_WARSHIP {
struct TSM_FIGHT_CAPACITY_WARSHIP;
}

class ShipUpShowUILogic : public PopUp {
 public:
  static void SetShipID(std::uint32_t ship);   // whose score counts; forgets the one before
  static void SetFightCapacity(const PROTO_WARSHIP::TSM_FIGHT_CAPACITY_WARSHIP& change);   // before it is stored
  void ShowUI(const Any& param) override;
  void HideUI() override;

 private:
  Routine PlayAnim();
  Routine CountScore();

  Click goCollider{this, "goCollider", &ShipUpShowUILogic::Close};
  Child<TweenPosition> texLine3{this, "texLine3"}, texLine{this, "texLine"}, texLine2{this, "texLine2"};
  Node goUp{this, "goUp"}, texBg01{this, "texBg01"}, goChiLun{this, "goChiLun"}, goMaxPar{this, "goMaxPar"},
      goScore{this, "goScore"};
  Child<Label> lblDesc{this, "lblDesc", "ID_ShipZoom_Up"},
      lblScoreDesc{this, "lblScoreDesc", "ID_ShipZoom_FightCapacityDesc"}, lblScore{this, "lblScore"};
  std::optional<Routine> mShow, mCount;
};
