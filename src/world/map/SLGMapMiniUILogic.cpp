/*
 * Shows the whole chart in small, with a flag at each country's capital and a ring where the view
 * looks. The picture, the flags and the touches share one scale around the middle of the map, so
 * PosToMapMiniPos and MiniPosToMapPos have to stay each other's inverse. A touch on a flag or a
 * double click on the map sends the large view there and closes this screen.
 */
#include "world/map/SLGMapMiniUILogic.h"

#include "data/global/worldmap/war_map.h"
#include "engine/assets/templates.h"
#include "engine/view/canvas.h"
#include "engine/view/sea_chart.h"
#include "engine/view/world.h"
#include "engine/widgets/interface.h"
#include "messages/PROTO_SOCIAL_SLG_WAR.h"
#include "tables/StdSLGWarCountry.h"
#include "world/map/SLGMapSubSystem.h"
#include "world/map/war_places.h"

const TemplateOf<SLGMapMiniUILogic> kTemplate{"SLGMapMiniUIFrame"};

constexpr float kScale = 15;   // units for the width of a grid

static glm::vec2 MapMiddle() { return CellToWorld({kMapSide / 2 + 1, kMapSide / 2 + 1}); }
// A point two grids to the right of the middle lands 30 units to the right.
static glm::vec2 PosToMapMiniPos(glm::vec2 point) { return (point - MapMiddle()) * kScale; }
static glm::vec2 MiniPosToMapPos(glm::vec2 place) { return place / kScale + MapMiddle(); }

// The chart as it is now, painted once for each opening.
class MiniSea : public Widget {
 public:
  void OnEnable() override {
    const Weak<SLGMapSubSystem> map = SLGMapSubSystem::Current();
    if (!map) return;
    // A chart of its own, shared with the painter: the lambda holds it by value, so it lasts as
    // long as the painter needs it, even after this method has returned.
    const auto chart = std::make_shared<const view::SeaChart>(map->Chart());
    const glm::ivec2 size(width, height);
    mPicture = view::ImagePicture("small chart of the war", {.size = size, .world = [chart, size] {
                                                               view::World world;
                                                               world.chart = chart;
                                                               // Half the height that is seen, in grids: a picture
                                                               // 600 units high gets 20, so it shows 40 grids at 15
                                                               // units each, in step with the flags.
                                                               world.chartSight = {MapMiddle(), size.y / kScale / 2};
                                                               return world;
                                                             }});
  }
  void Draw(view::Canvas& canvas, const view::Rect& place) override {
    if (mPicture) canvas.Picture(place, mPicture, 10);
  }

 private:
  view::PictureId mPicture = 0;
};
static const ComponentWord kWord{"MiniSea", AddPlain<MiniSea>};

void SLGMapMiniUILogic::LoadResource() {
  // Without this check, a second call would add ClickMap to the double click again.
  if (IsInitUI()) return;
  Screen::LoadResource();
  EventListener::Get(*mMap).onDoubleClick += {this, &SLGMapMiniUILogic::ClickMap};
}

void SLGMapMiniUILogic::ReloadDatas() {
  const auto& countries = Datas<WarMap>().SLGMapCountryInfos;
  mMapItems.Fill(countries.size(), [&](CountryFlag& flag, int i) { flag.UpdateItem(*countries[i]); });
  // The ring is set when the data are loaded and doesn't follow the view in between.
  if (const auto map = SLGMapSubSystem::Current()) mPoint->position = {PosToMapMiniPos(map->View().Place()), 0};
}

void SLGMapMiniUILogic::CountryFlag::UpdateItem(const PROTO_SOCIAL_SLG_WAR::TCountryInfo& country) {
  const auto row = GetMetaData<StdSLGWarCountry>(int(country.ID));
  const bool isOwn = country.ID == Datas<WarMap>().MyCountryId();
  // Kept for ClickItem, which gets no argument and needs the capital as its goal.
  mCapital = int(country.MainCityGridID);
  mCountryName->text = row ? Localise(row->des) : "";
  mBg->spriteName = isOwn ? "shahe_qizidi2" : "shahe_qizidi1";
  mFlag->spriteName = FlagOfCountry(int(country.ID), isOwn);
  GetGameObject()->position = {PosToMapMiniPos(CellCenterToPos(SLGWarMapDataIdToPos(mCapital))), 0};
}
void SLGMapMiniUILogic::CountryFlag::ClickItem() {
  if (const auto map = SLGMapSubSystem::Current())
    map->View().MoveToPosXY(CellCenterToPos(SLGWarMapDataIdToPos(mCapital)), SLGMapManager::kNearest);
  Owner<SLGMapMiniUILogic>().Close();
}
void SLGMapMiniUILogic::ClickMap() {
  // Measured within the map's own node, as the places of the flags are, whatever its place on the
  // screen.
  const glm::vec2 place = PointIn(*mMap, LastHitPoint());
  // A zoom of -1 keeps the present one, while a flag leads to the nearest.
  if (const auto map = SLGMapSubSystem::Current()) map->View().MoveToPosXY(MiniPosToMapPos(place), -1);
  Close();
}
