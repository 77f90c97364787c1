// Each row of the map's rules is a column of the board; every country begins at its left side.
#include "minigames/voyage/SLGRichManGameMap.h"

#include "core/device/game_quality.h"
#include "core/device/path_manager.h"
#include "core/scenes/scene_objects.h"
#include "core/sound/ui_sound_player.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "data/global/worldmap/rich_man.h"
#include "data/global/worldmap/voyage_places.h"
#include "data/tables/queries.h"
#include "engine/widgets/interface.h"
#include "engine/widgets/tween.h"
#include "minigames/voyage/RichManGameUILogic.h"
#include "tables/StdRichManBox.h"
#include "tables/StdRichManBoxMap.h"
#include "tables/StdRichManResource.h"
#include "ui/framework/objects.h"
using namespace PROTO_SOCIAL_RICH_MAN;

constexpr float kStep = 130;        // from space to space
constexpr int kSceneries = 10000;   // numbers from here on stand for scenery

void SLGRichManGameMap::Init() {
  ReadMap();
  Fit();
  mBoard->contentPivot = Pivot::Centre;
  mBoard->disableDragIfFits = true;
  OnScreenResized += {this, &SLGRichManGameMap::Fit};
}
// A row holds five values, placed from y = -260 to 260 around the middle one. The third value of a
// row in column 3 lands at (390, 0). Places are kept for all countries at once, and since each
// country starts again at column 0, places of different countries overlap; the country decides
// which are shown.
void SLGRichManGameMap::ReadMap() {
  int column = 0, country = 1;
  for (const auto& row : SortedBy(&StdRichManBoxMap::ID, EveryRow<StdRichManBoxMap>())) {
    const int values[] = {row->value1, row->value2, row->value3, row->value4, row->value5};
    // This has to run over the whole row before anything is placed: the country's first space may
    // stand below other values of the same row, and those belong to the new country and its column
    // 0 too.
    for (const int value : values)
      if (value > 0 && value < kSceneries && Voyage::GetCountryLatticeId(value) == 1) {
        column = 0;
        country = Voyage::GetCountryID(value);
      }
    for (int i = 0; i < int(std::size(values)); ++i) {
      const glm::vec3 place(float(column) * kStep, float(i - 2) * kStep, 0);
      // Scenery remembers its country, as its number doesn't tell it. Zero and numbers beyond the
      // last space leave a gap.
      if (values[i] >= kSceneries)
        mSights.push_back({country, values[i], place});
      else if (values[i] > 0 && values[i] <= Voyage::LatticeCount())
        mPlaces[values[i]] = place;
    }
    ++column;
  }
}
// Eleven columns need 11 * 130 + 30 = 1460 units. A width of 1280 would allow 0.877, so the limit
// of 0.84 holds; a width of 1000 gives about 0.685. The panel is then shifted left by five
// columns, which puts column 5 in the middle of the view.
void SLGRichManGameMap::Fit() {
  constexpr float kColumns = 11, kScale = 0.84f;
  const float scale = std::min(kScale, InterfaceSize().width / (kColumns * kStep + 30));
  mMapPanel->scale = glm::vec3(scale);
  mMapPanel->position.x = -scale * kStep * (kColumns - 1) / 2;
  mBoard->RestrictWithinBounds(true);
}
// Goes by mCountryID, so the country must be set before. If the last column lies at 1950, the
// shore is 1950 + 130 + 30 = 2110 wide and centred at 975.
void SLGRichManGameMap::MeasureShore() {
  constexpr float kMargin = 15;
  float last = 0;
  for (const auto& [lattice, place] : mPlaces)
    if (IsShown(lattice)) last = std::max(last, place.x);
  mShore->width = last + kStep + 2 * kMargin;
  mShore.Object().position.x = last / 2;
}

// The view

float SLGRichManGameMap::PlaceAcross(const glm::vec3& place) const {
  // Turns a place on the panel into one on the board. The board's own shift isn't in it; ShowLorR
  // adds that.
  return mMapPanel->position.x + mMapPanel->scale.x * place.x;
}
// The board moves against the place to bring it to the middle, but no further than the shore
// reaches. With a scale of 0.84, a shore of 2110 and half a view of 600, the middle is 273 and the
// room about 286: column 0, at -546, is held at about -13, so the board goes to 13. A shore
// narrower than the view leaves no room and stays centred.
void SLGRichManGameMap::MoveMap(const glm::vec3& place, bool isAtOnce) {
  const float half = mBoard->GetPanel().FinalClipRegion().z / 2;
  const float shore = mMapPanel->scale.x * mShore->width / 2, middle = PlaceAcross(mShore.Object().position);
  const float room = std::max(shore - half, 0.f);
  const glm::vec3 target(-std::clamp(PlaceAcross(place), middle - room, middle + room), 0, 0);
  mBoard->StopMoving();
  isAtOnce ? mBoard->MoveRelative(target - mBoard.Object().position) : mBoard->SpringTo(target, 5);
}
// Without a ship the place counts as 0, the middle of the view, so neither button shows.
void SLGRichManGameMap::ShowLorR() {
  const auto* ship = PlayerOf(Datas<Player>().RoleId());
  const float half = mBoard->GetPanel().FinalClipRegion().z / 2;
  const float place = ship ? mBoard.Object().position.x + PlaceAcross(ship->GetGameObject()->position) : 0;
  mLRegression.SetActive(place < -half);
  mRRegression.SetActive(place > half);
}
void SLGRichManGameMap::Regression() {
  if (const auto* ship = PlayerOf(Datas<Player>().RoleId())) MoveMap(PlaceOf(ship->PlayerIndex()));
}

bool SLGRichManGameMap::IsShown(int lattice) const { return Voyage::GetCountryID(lattice) == mCountryID; }
glm::vec3 SLGRichManGameMap::PlaceOf(int lattice) const {
  const auto* place = mPlaces.TryGet(lattice);
  // An unknown space gives the origin, which is also a real place on the board: the result doesn't
  // tell whether the space exists.
  return place ? *place : glm::vec3(0);
}
SLGRichManGameLattice* SLGRichManGameMap::GetLattice(int lattice) {
  for (int i = 0; i < mLattices.Size(); ++i)
    if (mLattices[i].LatticeId() == lattice) return &mLattices[i];
  return nullptr;
}
List<SLGRichManGamePlayer*> SLGRichManGameMap::Players() {
  List<SLGRichManGamePlayer*> players;
  for (int i = 0; i < mPlayers.Size(); ++i) players.push_back(&mPlayers[i]);
  return players;
}
SLGRichManGamePlayer* SLGRichManGameMap::PlayerOf(const std::string& role) {
  for (auto* player : Players())
    if (player->PlayerId() == role) return player;
  return nullptr;
}
List<std::string> SLGRichManGameMap::PlayersOn(int lattice) {
  List<std::string> roles;
  for (const auto* player : Players())
    if (player->PlayerIndex() == lattice) roles.push_back(player->PlayerId());
  return roles;
}
void SLGRichManGameMap::ReloadNames() {
  for (auto* player : Players()) player->ReloadDatas();
  RefreshPlayerNum();
}

// The room

void SLGRichManGameMap::Refresh() {
  const auto& players = Datas<RichMan>().RichManPlayerInfo;
  // Goes backwards, because removing a cell moves up those behind it. Begin with an empty role
  // stops the ship's routine before its cell is taken away.
  for (int i = mPlayers.Size() - 1; i >= 0; --i)
    if (!players.Contains(mPlayers[i].PlayerId())) {
      mPlayers[i].Begin("");
      mPlayers.RemoveCellAt(i);
    }
  for (int i = 0; i < mLattices.Size(); ++i) {
    mLattices[i].ReloadDatas();
    mLattices[i].SetShowBuffEffect("");   // what happened there before
  }
  Follow(Datas<Player>().RoleId());   // first: the board shows his country
  for (const auto& [role, player] : players) Follow(role);
  RefreshPlayerNum();
}
// Brings one ship in line with the room's data and makes it first if the role has none. The new
// ship stands at 0, so it is hidden until Move gives it a space.
void SLGRichManGameMap::Follow(const std::string& role) {
  const auto info = ValueAt(Datas<RichMan>().RichManPlayerInfo, role);
  if (!info) return;
  SLGRichManGamePlayer* player = PlayerOf(role);
  if (!player) {
    const int last = mPlayers.Size();
    mPlayers.Fill(std::size_t(last) + 1, [](SLGRichManGamePlayer&, int) {});
    player = &mPlayers[last];
    player->Begin(role);
    for (auto* other : Players()) other->SelfInspectionIsActive();
  }
  // Compares with the last target in the queue, not with where the ship is now. For a ship at 5 on
  // its way to 9, a second 9 adds nothing, while a 12 is queued behind it.
  if (int(info->GridId) != (player->Destination() ? player->Destination() : player->PlayerIndex()))
    player->Move(int(info->GridId), info->WalkStatus);
}
void SLGRichManGameMap::RefreshPlayerNum() {
  // Counts by where ships stand, so it must run after a ship's space has changed. Where several
  // share a space, the last in cell order shows its name.
  for (int i = 0; i < mLattices.Size(); ++i)
    mLattices[i].RefreshPlayerNum(int(PlayersOn(mLattices[i].LatticeId()).size()));
  for (auto* player : Players()) {
    const List<std::string> there = PlayersOn(player->PlayerIndex());
    player->ShowName(!there.empty() && there.back() == player->PlayerId());
  }
}

// Within the same country this is just a scroll. Otherwise the exchange has already stored the new
// country when the rest runs, and IsShown, the ships and the shore all rely on that.
void SLGRichManGameMap::UpDateMap(int lattice) {
  const int country = Voyage::GetCountryID(lattice);
  if (std::exchange(mCountryID, country) == country) return MoveMap(PlaceOf(lattice));
  mCountryName->text = Voyage::GetCountryIDCountryName(country);
  mCountry->path = Format("Gui/Textures/country_{0}", country);
  std::string weather;   // a country without any doesn't have the last one's
  if (const auto look = FindMetaData<StdRichManResource>(country)) {
    GameQuality::ChangeAudioBGMMusic(look->Sound);
    // The last effect that isn't empty wins; they aren't shown together.
    for (const std::string& effect : {look->SenceEffect1, look->SenceEffect2, look->SenceEffect3})
      if (!effect.empty()) weather = effect;
  }
  GameUtil::CreateParticle2(mEffectParent, weather);
  // Spaces are numbered through all countries from 1. With 30 to a country, the third one begins
  // at 61.
  const int first = (country - 1) * Voyage::PerCountry() + 1;
  mLattices.Fill(std::size_t(Voyage::PerCountry()),
                 [&](SLGRichManGameLattice& cell, int i) { cell.SetLattice(first + i, PlaceOf(first + i)); });
  List<Sight> sights;
  for (const Sight& sight : mSights)
    if (sight.country == country) sights.push_back(sight);
  mSceneries.Fill(sights.size(), [&](Scenery& cell, int i) {
    const auto box = FindMetaData<StdRichManBox>(sights[i].icon);
    cell.GetGameObject()->position = sights[i].place;
    if (box) cell.mTexture->path = PathManager::GetRichManGamePath(box->BoxResource1);
  });
  for (auto* player : Players()) player->SelfInspectionIsActive();
  RefreshPlayerNum();
  // The shore limits how far MoveMap may go, so it is measured first; else the view would be held
  // to the bounds of the country before.
  MeasureShore();
  MoveMap(PlaceOf(lattice), true);
}

// The player's ship under way

void SLGRichManGameMap::LeaveResponse(int lattice) {
  if (auto* left = GetLattice(lattice)) left->ShowNowPos(false);
}
void SLGRichManGameMap::Pass(int lattice, int step) {
  constexpr int kNotes = 8;   // each space sounds one note higher
  MoveMap(PlaceOf(lattice));
  if (auto* passed = GetLattice(lattice)) passed->ShowScoreGetEffect();
  // Step 0 plays the sound without a number, steps 1 to 7 have their own, and later ones stay at
  // the highest: step 12 sounds like step 7.
  const int note = std::min(step, kNotes - 1);
  UISoundPlayer::PlayClick(note ? Format("touziyinxiao003_{0}", note) : "touziyinxiao003", 0.8f);
  Owner<RichManGameUILogic>().RefreshLattice(lattice);
}

void SLGRichManGameMap::MoveClouds(bool isClosing) {
  mCloud.SetActive(true);
  for (const auto& tween : mCloud->GetBelow<TweenPosition>(true)) tween->Play(isClosing);
}
Routine SLGRichManGameMap::PlayCloud(int lattice) {
  constexpr float kClosed = 0.8f, kChange = 0.4f;   // seconds
  MoveClouds(true);
  co_await Seconds(kClosed);
  UpDateMap(lattice);
  co_await Seconds(kChange);
  MoveClouds(false);
}

// Without the rocket's effect nothing follows, neither the sound nor the hit.
Routine SLGRichManGameMap::FireRocket(int from, int to) {
  const auto rocket = GameUtil::CreateParticleGameObject(mAllBuff, "YRLA_fx_ui_RichManGameFrame_huojian");
  if (!rocket) co_return;
  constexpr float kFlight = 1, kHeight = 500;
  const glm::vec3 begin = PlaceOf(from), end = PlaceOf(to);
  rocket->SetActive(true);
  TweenValue::Begin(*rocket).Ease(Tweener::Method::EaseIn).Change(0, 1, kFlight, [rocket, begin, end](float part) {
    if (!rocket) return;
    // The added height is 0 at both ends and 500 half way: 4 * 500 * 0.5 * 0.5.
    const glm::vec3 place = glm::mix(begin, end, part) + glm::vec3(0, 4 * kHeight * part * (1 - part), 0);
    const glm::vec2 way = glm::vec2(place - rocket->position);
    // The direction comes from the step since the last frame, so it is taken before the position
    // is overwritten. Flying straight up is 90 degrees, which leaves the picture unturned; flying
    // right turns it by -90.
    if (glm::length(way) > 0) rocket->SetAngles({0, 0, glm::degrees(std::atan2(way.y, way.x)) - 90});
    rocket->position = place;
  });
  co_await Seconds(kFlight);
  if (rocket) rocket->SetActive(false);
  UISoundPlayer::PlayUISound("Poker/voice/lord_v_bomb_1");
  // The space is looked up after each wait instead of being kept, since the board may have changed
  // to another country meanwhile. Then there is no cell to mark.
  if (auto* hit = GetLattice(to)) hit->SetShowBuffEffect("YRLA_fx_ui_RichManGameFrame_huojian_baozha");
  co_await Seconds(2);
  if (auto* hit = GetLattice(to)) hit->SetShowBuffEffect("");
}
