// The steps of the lot only show maps; the room's map changes once, when it has stopped.
#include "match/esports/MatchMap.h"

#include "core/device/path_manager.h"
#include "core/doors/toasts.h"
#include "core/random.h"
#include "core/sound/ui_sound_player.h"
#include "data/global/esports/ban_pick.h"
#include "data/global/player/player.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "engine/widgets/tween.h"
#include "match/esports/loans.h"
#include "messages/PROTO_SOCIAL_ESPORTS.h"
#include "tables/StdESports.h"
#include "tables/StdESportsMap.h"
using namespace PROTO_SOCIAL_ESPORTS;

// Keeps the map part of the room in step with the room's record, and runs the lot once the server
// has drawn a map. A choice from the list goes to the server at once, while mPicked remembers it
// until the record holds a map. For the lot, ClickRadomMap asks, OnReciveRamdomMapId starts it
// with the server's answer, Update drives RandomMap from step to step, and EndLot settles on the
// drawn map. While mLot is set, Show leaves the picture and the list alone.
static bool MayChoose() { return IsEsporsMemeberHasAuthority(Datas<Player>().RoleId(), SelectMap); }
static List<Row<StdESportsMap>> MapsOfRoom() {
  const auto kind = MatchRoom() ? FindMetaData<StdESports>(int(MatchRoom()->ES_Base->ES_Stdid)) : Row<StdESports>();
  return kind ? GetEsportsRoomMaps(kind->ESMapGroupID) : List<Row<StdESportsMap>>();
}

void MatchMap::Init() {
  mMapPopList->mayOpen = MayChoose;
  mMapPopList->onChosen = [this](int i) {
    // The index counts in mMaps, which Show fills in the same order as the names of the list.
    mPicked = std::uint32_t(mMaps[i]->id);
    SendServerEsportSelectMap(mPicked);
  };
}

void MatchMap::Show() {
  const int status = MatchStatus(), map = MatchRoom() ? int(MatchRoom()->ES_Base->ES_MapStdid) : 0;
  const bool isOpen = status == ESportStatus_ChooseMap, isMine = isOpen && MayChoose();
  // The room has moved on, so the lot is cut short before the lines below draw the map of the
  // record.
  if (!isOpen && mLot) EndLot();
  if (!isOpen || map) mPicked = 0;
  const bool isPicking = status == ESportStatus_BP, isOnShow = LooksOn() && status >= ESportStatus_BP;
  mPart.SetActive(status >= ESportStatus_ChooseMap && !isPicking && !isOnShow);
  mMapOfPicks.SetActive(isPicking && !isOnShow);
  mMapPopList->SetRootActive(isMine);
  mSelectRandom.SetActive(isMine);
  mPickMapSureBtn.SetActive(isMine);
  const bool mayDraw = Datas<EsportsBanPick>().IsEsportsMapRandom;   // else a touch tells why not
  mSelectRandom->SetState(mayDraw ? Button::State::Normal : Button::State::Disabled, true);
  // The record need not hold the drawn map yet; showing it now would overwrite the current step of
  // the lot.
  if (mLot) return;
  ShowPicture(map);
  if (!isMine) return;
  mMaps = MapsOfRoom();
  List<std::string> names;
  int chosen = -1;
  for (const auto& one : mMaps) {
    if (one->id == map) chosen = int(names.size());
    names.push_back(one->MapName);
  }
  mMapPopList->Show(chosen < 0 ? Localise("ID_Esports_SelectMapTips") : names[chosen], names, chosen);
}
void MatchMap::ShowPicture(int map) {
  const auto row = map ? FindMetaData<StdESportsMap>(map) : Row<StdESportsMap>();
  mMap.SetActive(bool(row));
  mMapName->text = mMapOfPicks->text = row ? ToText(row->MapName) : "";
  if (row) mMap->path = PathManager::GetBattleMiniMapPath(row->Mapicon);
}

// The lot

void MatchMap::ClickRadomMap() {
  if (!Datas<EsportsBanPick>().IsEsportsMapRandom) return ShowToast(Localise("ID_Esports_MapRandomTip"));
  mAsked = true;
  SendServerEsportRandomMapId();
}
void MatchMap::OnReciveRamdomMapId(std::uint32_t map) {
  Datas<EsportsBanPick>().IsEsportsMapRandom = false;
  mLot = Lot{.maps = MapsOfRoom(), .drawn = map};
  // A lot needs two maps to alternate: with one, the second step could move from index 0 to 1,
  // beyond the list.
  if (mLot->maps.size() < 2) return EndLot();
  mOperateMask.SetActive(true);
  Show();
}
void MatchMap::Update() {
  if (mLot && gClock.seconds >= mLot->next) RandomMap();
}
void MatchMap::RandomMap() {   // it slows down before it stops
  constexpr int kSteps = 20, kSlow = 15;
  constexpr double kPause = 0.2, kMore = 0.1;   // seconds
  Lot& lot = *mLot;
  if (++lot.count >= kSteps) return EndLot();
  const int others = int(lot.maps.size()) - 1;
  // Later steps draw from one index fewer, and those from the last one upwards move up by one.
  // With 5 maps and last = 2, the draw gives 0 to 3: 0 and 1 stay, 2 becomes 3, and 3 becomes 4.
  int one = lot.last < 0 ? RandomRange(0, others + 1) : RandomRange(0, others);
  if (lot.last >= 0 && one >= lot.last) ++one;   // never the same one twice
  lot.last = one;
  // Steps 1 to 15 last 0.2 s, steps 16 to 19 last 0.3, 0.4, 0.5 and 0.6 s, and the 20th ends the
  // lot after about 4.8 s.
  lot.next = gClock.seconds + kPause + kMore * std::max(lot.count - kSlow, 0);
  ShowPicture(lot.maps[one]->id);
  UISoundPlayer::PlayUISound("esports_lot");
}
void MatchMap::EndLot() {
  if (!mLot) return;
  // Copied first, because the reset destroys the lot that holds it.
  const std::uint32_t drawn = mLot->drawn;
  mLot.reset();
  mOperateMask.SetActive(false);
  ShowPicture(int(drawn));
  mMap.Object().scale = glm::vec3(1.2f);
  TweenScale::Begin(mMap.Object(), 0.3f, glm::vec3(1));
  // The flag is cleared as it is read, so the asking player's client sends the drawn map once and
  // the others send nothing.
  if (std::exchange(mAsked, false)) SendServerEsportSelectMap(drawn);
}
void MatchMap::ClickMapSure() {
  // The map in the record goes before the player's own pick, which counts only while the record
  // has none.
  const std::uint32_t told = MatchRoom() ? MatchRoom()->ES_Base->ES_MapStdid : 0, map = told ? told : mPicked;
  if (!map) return ShowToast(Localise("ID_Esports_NoSleectMap"));
  SendServerEsportSelectMapOk(map);
}
