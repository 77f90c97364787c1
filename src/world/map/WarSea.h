// What stands and sails on the chart: places worth taking, and marches with their ships.
#pragma once
#include "engine/lang.h"
#include "engine/widgets/widget.h"

class SLGMapManager;

class WarSea : public Widget {
 public:
  void Draw(view::Canvas& canvas, const view::Rect& place) override;
  void AddLook(Fingerprint& look) const override;

 private:
  List<int> mGrids;   // those at the back first
};

// Where a march is now, on the chart.
namespace PROTO_SOCIAL_SLG_WAR {
struct TMovingTeamDetail;
}
glm::vec2 PlaceOfMarch(const PROTO_SOCIAL_SLG_WAR::TMovingTeamDetail& march);
