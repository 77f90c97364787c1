// Draws effects as series, a picture every tenth of a second over two seconds, to judge weight and timing by:
// effect_pictures FOLDER [--night] [--size 400x250] [NAME ...]
#include <cstdio>

#include "art/ships.h"
#include "core/assets/resources.h"
#include "core/device/path_manager.h"
#include "engine/assets/templates.h"
#include "engine/lang/parse.h"
#include "engine/scene/clock.h"
#include "engine/scene/scene_tree.h"
#include "engine/view/screen.h"
#include "engine/world/camera.h"
#include "engine/world/model.h"
#include "engine/world/particle_effect.h"

// Renders particle effects off screen into numbered PNG files, to be compared step by step. The
// command line becomes a folder, a size, a night flag and a list of names, and the table rows that
// the names let through are staged in turn. Clock and scene are shared between the series, so each
// one first empties the scene, builds its surroundings and camera, and starts the effect. Only
// then does time move on in small steps, with a picture taken after each move.
struct Series {
  const char* name;
  // The order counts: Draw takes the run from OnDeck to AtMuzzle as the places that need a ship.
  enum Where { OnSea, OnDeck, OnSide, AtMuzzle, InAir, AtCamera } where;
  float distance, eye;   // metres from the camera, and its height
  float before = 0;      // seconds that pass first
};
constexpr Series kSeries[] = {{"splash_light", Series::OnSea, 110, 14},
                              {"splash_heavy", Series::OnSea, 170, 20},
                              {"water_column", Series::OnSea, 210, 24},
                              {"muzzle_light", Series::AtMuzzle, 230, 50},
                              {"muzzle_heavy", Series::AtMuzzle, 230, 50},
                              {"burst_shell", Series::OnSide, 110, 26},
                              {"burst_flak", Series::InAir, 50, 30},
                              {"detonation_big", Series::OnDeck, 330, 60},
                              {"ship_explosion_big", Series::OnDeck, 380, 70},
                              {"damage_light", Series::OnDeck, 240, 50, 5},
                              {"damage_heavy", Series::OnDeck, 240, 50, 5},
                              {"fire_deck", Series::OnDeck, 150, 36, 4},
                              {"camera_storm", Series::AtCamera, 230, 40},
                              {"ship_wreck_smoke", Series::OnSea, 330, 70, 9},
                              {"YRLA_fx_feijituowei", Series::InAir, 60, 30, 2},
                              {"YRLA_fx_feijibeiji", Series::InAir, 40, 30},
                              {"YRLA_fx_feijiluoshui", Series::OnSea, 90, 16}};

namespace {
struct Wanted {
  std::string folder;
  List<std::string> names;
  glm::ivec2 size{400, 250};
  bool isNight = false;
};
}

static Wanted ReadWords(int count, char** words) {
  Wanted wanted;
  for (int i = 1; i < count; ++i) {
    const std::string word = words[i], next = i + 1 < count ? words[i + 1] : "";
    if (word == "--night")
      wanted.isNight = true;
    else if (word == "--size") {
      wanted.size = {ParseStrict(Split(next, "x")[0]), ParseStrict(Split(next, "x")[1])};
      // Steps over the size, or it would be taken for the folder or a name.
      ++i;
    } else if (wanted.folder.empty())
      wanted.folder = word;
    else
      wanted.names.push_back(word);
  }
  if (wanted.folder.empty()) throw GameError("effect_pictures FOLDER [--night] [--size 400x250] [NAME ...]");
  return wanted;
}

static void Sail(float seconds) {
  // The 0.01 absorbs rounding, so that 0.1 seconds makes three steps and not a fourth, 1/30 makes
  // one and 0 makes none.
  for (float run = 0; run < seconds - 0.01f; run += 1 / 30.f) {
    gClock.Advance(1 / 30.f);
    Scene().Frame();
  }
}

static void Draw(view::Screen& screen, const Series& series, const Wanted& wanted) {
  Scene().Clear();
  auto& weather = Scene().NewObject("Weather").Add<WeatherSetting>();
  // One scene unit is ten metres, which is why positions below are divided by ten and the hull is
  // scaled by 0.1.
  weather.metres = 10;
  if (wanted.isNight)
    weather.weather = {.sun = {-0.5f, 0.3f, 0.6f},
                       .sunLight = {0.16f, 0.2f, 0.3f},
                       .zenith = {0.006f, 0.012f, 0.03f},
                       .horizon = {0.03f, 0.05f, 0.085f},
                       .deepWater = {0.001f, 0.004f, 0.009f},
                       .lamps = 1};
  const view::ShipModel ship = view::BuildShip(view::ShipById(view::ShipClass::Battleship, 1, 5));
  glm::vec3 place{0};   // metres
  if (series.where == Series::OnDeck) place = {0, ship.deck, 12};
  if (series.where == Series::OnSide) place = {ship.spec.beam * 0.5f, 5, 14};
  if (series.where == Series::InAir) place.y = 30;
  SceneObject& body = Scene().NewObject("Body");
  body.scale = glm::vec3(0.1f);
  if (series.where >= Series::OnDeck && series.where <= Series::AtMuzzle) {
    ModelRenderer& hull = body.Add<ModelRenderer>();
    hull.Show(ship);
    // The last `radars` mounts get no turret. Adding on the left avoids an unsigned subtraction,
    // which would wrap round if there were more radars than mounts.
    for (std::size_t i = 0; series.where == Series::AtMuzzle && i + ship.radars < ship.mounts.size(); ++i) {
      SceneObject& turret = Scene().NewObject("Turret");
      turret.SetAngles({0, 80, 0});
      hull.turrets.push_back(&turret);
    }
    Wake& wake = body.Add<Wake>();
    if (series.where == Series::OnSide) hull.Scorch(place / 10.f, 5);
    wake.length = ship.spec.length / 10;
    wake.width = ship.spec.beam / 10;
    wake.speed = 0.9f;
  }
  SceneObject& camera = Scene().NewObject("Camera");
  camera.tag = "MainCamera";
  camera.Add<Camera>().fieldOfView = 40;
  // The two factors make a length of about 1.003, so the camera stands the table's distance away
  // on the level: 110 becomes 101.2 across and 44 back. The eye's height counts from the sea, not
  // from the place.
  const glm::vec3 from = place + glm::vec3(series.distance * 0.92f, 0, -series.distance * 0.4f);
  // The aim lies above the place by 13% of the distance, 14.3 metres at 110, which leaves room for
  // what rises.
  const glm::vec3 eye{from.x, series.eye, from.z}, target = place + glm::vec3(0, series.distance * 0.13f, 0);
  camera.position = eye / 10.f;
  const glm::vec3 way = glm::normalize(target - eye);
  // A view that points down has a negative way.y, which the minus sign turns into a positive
  // pitch.
  camera.SetAngles({-glm::degrees(std::asin(way.y)), glm::degrees(std::atan2(way.x, way.z)), 0});
  Scene().Frame();
  // These effects are shrunk by ten like the hull; the others keep their template's own scale.
  const bool isInMetres = series.where == Series::AtMuzzle || series.where == Series::OnDeck;
  const auto start = [&](glm::vec3 at, float heading) {
    SceneObject& effect = Scene().Adopt(NewFromTemplate(std::string("Particles/ParticlesCommon/") + series.name));
    if (isInMetres) effect.scale = glm::vec3(0.1f);
    effect.position = at / 10.f;
    effect.SetAngles({0, heading, 0});
  };
  if (series.where == Series::AtCamera)
    start(eye + way * 20.f, glm::degrees(std::atan2(way.x, way.z)));
  else if (series.where != Series::AtMuzzle)
    start(place, 0);
  // One effect for each turret, at the same heading: 0.985 and 0.174 are the sine and cosine of 80
  // degrees, so the offset runs along the turned barrel.
  for (std::size_t i = 0; series.where == Series::AtMuzzle && i + ship.radars < ship.mounts.size(); ++i)
    start(ship.mounts[i].pivot +
              glm::vec3(ship.mounts[i].reach * 0.985f, ship.spec.gun * 2.6f, ship.mounts[i].reach * 0.174f),
          80);
  Sail(series.before);
  for (int i = 0; i < 20; ++i) {
    // The first picture comes one step after the start and the rest 0.1 seconds apart, so the last
    // stands at about 1.93 seconds.
    if (i)
      Sail(0.1f);
    else
      Sail(1 / 30.f);
    view::World world;
    if (!CollectWorld(world)) throw GameError("the scene has no camera");
    // Numbers run from 10 to 29, so the names sort in order of time.
    if (!screen.SavePng({.world = &world}, Format("{0}/{1}-{2}.png", wanted.folder, series.name, i + 10),
                        view::Quality::High))
      throw GameError("can't write");
    if (i == 3) std::printf("%s: %zu puffs\n", series.name, world.puffs.size());
  }
}

int main(int count, char** words) {
  const bool isDone = Guard("effect_pictures", [&] {
    const Wanted wanted = ReadWords(count, words);
    view::Screen screen({.size = wanted.size, .headless = true});
    if (!screen.CanDraw()) throw GameError("there is no OpenGL to draw with");
    gScreenSize = wanted.size;
    for (const Series& series : kSeries)
      if (wanted.names.empty() || wanted.names.Contains(series.name)) Draw(screen, series, wanted);
  });
  return isDone ? 0 : 1;
}
