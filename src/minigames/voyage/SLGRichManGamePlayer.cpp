// One routine for each ship takes the targets in their order. Only a walk ends with a landing.
#include "minigames/voyage/SLGRichManGamePlayer.h"

#include "core/lookups/player_names.h"
#include "core/scenes/scene_objects.h"
#include "core/sound/ui_sound_player.h"
#include "data/global/player/player.h"
#include "data/global/worldmap/voyage_places.h"
#include "engine/scene/clock.h"
#include "engine/widgets/tween.h"
#include "handlers/player/role_queries.h"
#include "messages/PROTO_COMMON.h"
#include "minigames/voyage/RichManGameUILogic.h"
#include "tables/StdRichManBoxCard.h"
using namespace PROTO_SOCIAL_RICH_MAN;

constexpr float kHop = 0.5f;   // seconds

bool SLGRichManGamePlayer::IsOwn() const { return mPlayerId == Datas<Player>().RoleId(); }

// The routine is stopped before its targets are cleared, so that it can't go on for the old role.
// Index 0 puts the ship nowhere, and an empty role is what the map passes before it removes the
// cell.
void SLGRichManGamePlayer::Begin(const std::string& role) {
  if (mWalk) mWalk->Stop();
  mWalk.reset();
  mTargets.clear();
  mPlayerId = role;
  mPlayerIndex = mHeading = 0;
  GameUtil::CreateParticle2(mBuff, "");
  ReloadDatas();
}
void SLGRichManGamePlayer::ReloadDatas() {
  const auto he = IsOwn() ? nullptr : RoleInList(mPlayerId);
  const int head = IsOwn() ? Datas<Player>().PlayerStdHeadIconID : he ? int(he->HeadIcon) : 0;
  // Without an icon the last face stays. The player's own ship gets an empty name, so ShowName
  // never shows one for it.
  if (const std::string icon = GameUtil::SmallHeadIcon(head); !icon.empty()) mFace->path = icon;
  mPoint.SetActive(IsOwn());
  mPlayerName->text = he ? ToText(he->Name) : "";
}
void SLGRichManGamePlayer::ShowName(bool isOnTop) { mPlayerName.SetActive(isOnTop && !mPlayerName->text.empty()); }

glm::vec3 SLGRichManGamePlayer::PlaceOn(int lattice) const {
  constexpr float kCorner = 36;   // what stands on the space, and its name, can be seen
  // The player's own ship lies to the left, the others to the right at 36, 28 or 20, by their cell
  // number modulo 3. The fourth and the first cell therefore share a spot.
  const glm::vec3 aside(IsOwn() ? -kCorner : kCorner - float(Index() % 3) * 8, kCorner, 0);
  return Owner<SLGRichManGameMap>().PlaceOf(lattice) + aside;
}
void SLGRichManGamePlayer::Stand(int lattice) {
  mPlayerIndex = lattice;
  mRoot->position = PlaceOn(lattice);
  mRoot->scale = glm::vec3(1);
  SelfInspectionIsActive();
}
void SLGRichManGamePlayer::SelfInspectionIsActive() {
  SetRootActive(mPlayerIndex && Owner<SLGRichManGameMap>().IsShown(mPlayerIndex));
}

// Numbers off the board are dropped. A routine that is still running finds the new target by
// itself; a second one would move the same ship twice.
void SLGRichManGamePlayer::Move(int lattice, EWalkStatus status) {
  if (lattice < 1 || lattice > Voyage::LatticeCount()) return;
  mTargets.push_back({lattice, status});
  if (IsMoveOk()) mWalk = Walk();
}
Routine SLGRichManGamePlayer::Walk() {
  SLGRichManGameMap& map = Owner<SLGRichManGameMap>();
  while (!mTargets.empty()) {
    // The target is copied and taken out before any wait, as Move may add to the list meanwhile.
    // mHeading keeps it, so that Destination still answers once the queue is empty.
    const MoveStruct target = mTargets.front();
    mTargets.erase(mTargets.begin());
    mHeading = target.lattice;
    // A ship that stands nowhere yet, a null status or the space it is already on means placing,
    // not walking. Stand then makes the loop below end before its first step.
    const bool isWalk = mPlayerIndex && target.status != EWalkStatus_null && target.lattice != mPlayerIndex;
    if (!isWalk && IsOwn()) map.UpDateMap(target.lattice);
    if (!isWalk) Stand(target.lattice);
    for (int step = 0; mPlayerIndex != target.lattice; ++step) {
      while (map.IsStopped()) co_await NextFrame();
      const bool isLeap = target.status == EWalkStatus_QuickMove;
      const int next =
          isLeap ? target.lattice : Voyage::GetNextLatticeID(mPlayerIndex, target.status == EWalkStatus_back);
      if (IsOwn()) map.LeaveResponse(mPlayerIndex);
      // A leap or a step into another country has no hop. The player's own ship waits for the
      // clouds, which also change the board; another ship is simply put there.
      if (isLeap || Voyage::GetCountryID(next) != Voyage::GetCountryID(mPlayerIndex)) {
        if (IsOwn()) co_await map.PlayCloud(next);
      } else {
        const glm::vec3 from = mRoot->position, to = PlaceOn(next);
        const float height = glm::distance(from, to);
        for (float part = 0; part < 1;) {
          co_await NextFrame();
          part = std::min(part + gClock.delta / kHop, 1.f);
          // The arc rises to a quarter of the distance: 32.5 for 130. The ship is then at its
          // slimmest, 0.92 wide and 1.16 high. part is capped at 1, so a long frame can't carry it
          // past the space.
          mRoot->position = glm::mix(from, to, part) + glm::vec3(0, height * part * (1 - part), 0);
          const float stretch = 0.16f * std::sin(3.1416f * part);
          mRoot->scale = {1 - stretch / 2, 1 + stretch, 1};
        }
        TweenValue::Begin(*mRoot).Scale(*mRoot, {1.18f, 0.8f, 1}, 0.05f).Scale(*mRoot, glm::vec3(1), 0.14f);
      }
      // Stand sets the index first, because the count of ships and Pass go by the new space.
      Stand(next);
      map.RefreshPlayerNum();
      if (IsOwn()) map.Pass(next, step);
    }
    map.RefreshPlayerNum();
    // The player's own arrival is reported after a placing too, with isWalk to tell them apart;
    // for others just a walk counts.
    if (IsOwn())
      Owner<RichManGameUILogic>().Arrive(mPlayerIndex, isWalk);
    else if (isWalk)
      Owner<RichManGameUILogic>().ShowBuffs(mPlayerId, mPlayerIndex);
  }
}

void SLGRichManGamePlayer::UseCard(const StdRichManBoxCard& card) {
  GameUtil::CreateParticle2(mBuff, card.CardEffect);
  if (card.RichSound) UISoundPlayer::PlayUISound(card.RichSound);
  // The change from 0 to 0 is a timer that clears the effect after the wait. It holds the node
  // weakly, as the ship may be gone by then.
  TweenValue::Begin(*mBuff).Wait(1).Change(
      0, 0, 0.01f, [buff = Weak<SceneObject>(mBuff)](float) { GameUtil::CreateParticle2(buff, ""); });
}
