// Each announcement has two and a half seconds.
#include "battle/hud/news/BattleKillNoticeLogic.h"

#include "battle/control/controller_manager.h"
#include "battle/hud/hud_places.h"
#include "battle/hud/room.h"
#include "battle/ships/ShipController.h"
#include "data/tables/meta_data.h"
#include "engine/scene/clock.h"
#include "engine/widgets/markup.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "tables/StdCumulativeKill.h"
using namespace PROTO_ARENA_LOGIC;

// Queues announcements and shows them singly, where the screen has room. Notices from the server
// and local ones both end in mNoticeData through AddNotice. OnUpdate takes the first when nothing
// is showing and FindPlace succeeds, and ShowNotice fills in texts and colours and starts the
// clock. While it shows, FindPlace runs again each frame and moves it, or ends it when there is no
// room.
constexpr float kNoticeStays = 2.5f;
constexpr float kUsual = 62;   // its height when nothing is in its way

namespace {
struct Look {   // of what the player has done, a friend or an enemy
  const char* band;
  Colour4 name;
};
}
static Look LookOf(int ship) {
  const auto by = Battle().GetShipController(ship);
  // A ship that can't be found gets the same look as the player's own.
  if (!by || by->IsMainActor()) return {"banner/plain", {1, 0.81f, 0.36f, 1}};
  return by->IsTeam() ? Look{"banner/ally", {0.36f, 0.78f, 1, 1}} : Look{"banner/enemy", {1, 0.42f, 0.33f, 1}};
}

void BattleKillNoticeLogic::LoadResource() {
  // A repeated call mustn't hide an announcement that is showing.
  if (bInitUI) return;
  Screen::LoadResource();
  mWeizhi.SetActive(false);
}

void BattleKillNoticeLogic::OnReveiveNoticeMoba(const Any& body) {
  const auto& notice = *body.Get<Ref<TSM_NOTICEMOBA>>();
  const int param = int(notice.Param);
  // The end of a streak needs two names and a streak one. A notice with fewer is dropped, which
  // keeps the indices in range.
  if (notice.type == NOTICETYPE_Final && notice.Params.size() >= 2)
    AddNotice({STOP_CONTINUOUS_KILL, notice.Params[0], notice.Params[1], param, int(notice.UnitIndex)});
  else if (notice.type == NOTICETYPE_KillNoDie && !notice.Params.empty())
    AddNotice({CONTINUOUS_KILL, notice.Params[0], "", param, int(notice.UnitIndex)});
}

// Streaks longer than the rules know are called like the longest of them.
static std::string StreakName(int kills) {
  std::string name;
  int best = -1;
  // Takes the highest count that isn't above the kills, whatever the order of the table. With rows
  // for 3, 5 and 8, six kills get the name for 5, twenty that for 8, and two get an empty name.
  for (const auto& [count, row] : GetMetaDataMap<StdCumulativeKill>())
    if (row->DeadNumber <= kills && row->DeadNumber > best) {
      best = row->DeadNumber;
      name = row->ReliveTime;
    }
  return name;
}

void BattleKillNoticeLogic::ShowNotice(const BattleKillNoticeData& data) {
  const std::string killer = AsWritten(Localise(data.killer)), victim = AsWritten(Localise(data.victim));
  struct Text {
    std::string headline, line;
    glm::vec4 burst;   // its colour
  };
  constexpr glm::vec4 kGold{1, 0.8f, 0.35f, 1}, kFire{1, 0.5f, 0.2f, 1}, kIce{0.45f, 0.85f, 1, 1};
  // The type of the notice is the index here, so the order of the entries has to follow its
  // values.
  const Text texts[] = {{Localise("ID_Battle_KillCounter_One"), killer, kFire},
                        {Localise("ID_Battle_KillCounter_Two"), killer, kGold},
                        {Localise("ID_Battle_KillCounter_Three"), killer, kGold},
                        {StreakName(data.param), killer, kFire},
                        {Localise("ID_Battle_Stop_Notice_Continuous"),
                         Localise("ID_Battle_Stop_Notice_Continuous_Info", killer, victim), kIce},
                        {Localise("ID_Battle_Stop_Notice_KillBoss", victim), killer, kIce}};
  // Returns before the clock is set, so an unknown type takes no time and the next in the queue
  // follows.
  if (data.type < 0 || data.type >= int(std::size(texts))) return;
  mKillNoticeName->text = texts[data.type].headline;
  mKillerName->text = texts[data.type].line;
  const Look look = LookOf(data.ship);
  mBand->spriteName = look.band;
  mKillerName->color = look.name;
  mBurst->colour = texts[data.type].burst;
  // Starts the burst from its beginning, even if the last one hasn't finished.
  mBurst->Rewind();
  mBurst->Play();
  mTimeLeft = kNoticeStays;
  mWeizhi.SetActive(true);
}

// Clear of the sight, of the player's praise and of what is done to his ship.
bool BattleKillNoticeLogic::FindPlace() {
  constexpr float kHalf = 34, kWide = 260, kLowest = -118, kHighest = 160;   // warnings are below, beacons above
  const SceneObject& screen = *GetGameObject()->Parent();
  List<Bounds> taken = HudPlaces::Around(*GetGameObject()).Sights();
  for (const char* name : {"WinDeathInfo/Offset", "HitResults/Wounds", "Relive"}) {
    const auto other = GetUIGameObject(screen, name);
    // A part of the screen that is absent or hidden yields empty bounds and takes no room.
    const Bounds place = other && other->IsActiveInHierarchy() ? BoundsOf(*other, screen) : Bounds();
    if (!place.isEmpty) taken.push_back(place);
  }
  const Bounds usual{-kWide, kUsual - kHalf, kWide, kUsual + kHalf, false};
  // The search upwards gets its own copy, so the one downwards can't affect it.
  List<Bounds> above = taken;
  const float under = kUsual + RoomBelow(usual, taken), over = kUsual + RoomAbove(usual, above);
  // Below is preferred. A shift of -100 gives -38, which is above -118 and accepted; -200 would
  // give -138, so the place above is taken, and that counts up to 160. Beyond it the answer is
  // false and the caller hides the banner or waits.
  mWeizhi->position.y = under >= kLowest ? under : over;
  return under >= kLowest || over <= kHighest;
}

void BattleKillNoticeLogic::OnUpdate() {
  constexpr float kIsRead = 1;   // seconds
  if (mTimeLeft > 0) {
    mTimeLeft -= gClock.delta;
    const bool hasPlace = FindPlace();
    if (mTimeLeft > 0 && hasPlace) return;
    // Room lost after 0.6 seconds leaves 1.9, more than 1.5, so the notice returns to the front of
    // the queue. After 1.2 seconds it leaves 1.3 and counts as read.
    if (mTimeLeft > kNoticeStays - kIsRead) mNoticeData.insert(mNoticeData.begin(), mShown);   // once there is room
    mTimeLeft = 0;
    mWeizhi.SetActive(false);
  }
  // Reached in the same frame in which the last one ended. FindPlace also sets the height before
  // the banner appears.
  if (mNoticeData.empty() || !FindPlace()) return;
  // Copied before it is erased, as it may have to go back into the queue.
  mShown = mNoticeData[0];
  mNoticeData.erase(mNoticeData.begin());
  ShowNotice(mShown);
}
