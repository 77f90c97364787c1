// The first look at somebody shows him as he is; later ones run there.
#include "social/friends/bonds/PartnerCard.h"

#include "core/lookups/player_names.h"
#include "core/sound/ui_sound_player.h"
#include "data/global/player/player.h"
#include "data/global/player/role_titles.h"
#include "data/global/records.h"
#include "data/global/social/companions.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "engine/widgets/controls.h"
#include "engine/widgets/label.h"
#include "engine/widgets/picture.h"
#include "messages/PROTO_COMPANION.h"
#include "messages/PROTO_FRIEND.h"
#include "messages/PROTO_ROLE.h"
#include "social/friends/bonds/bonds.h"
#include "tables/StdRelationshipLevel.h"
using namespace PROTO_COMPANION;

// Turns a bond into one number, its level plus the part gained of the next, and runs the bar
// towards it: level 3 with 50 of 200 is 3.25. Show sets the goal, Run goes nearer by the time of
// each frame, and Arrive jumps there. PartnerCard fills in faces, names and titles and hands the
// bond to its Closeness.
void Closeness::Show(const Ref<CompanionUnit>& companion) {
  mCompanion = companion;
  const auto goal = GoalOf(*companion);
  const double needed = goal ? goal->NeedIntimacy : 0;
  // Without a next level, or with one that needs nothing, the part is 1. The minimum keeps it at 1
  // when more has been gained than is needed.
  const double part = needed > 0 ? std::min(companion->unTotalIntimacy / needed, 1.) : 1;
  mGoal = companion->unLevel + part;
  // The exchange stores the new id and gives back the old one. For the same person mReached stays
  // where it was, which leaves Run a way to go.
  if (std::exchange(mWhose, companion->friendid.Get()) != companion->friendid.Get()) mReached = mGoal;
  if (mReached == mGoal) ShowTexts();
}
void Closeness::ShowTexts() {
  const Bond* bond = FindBond(mCompanion);
  const auto level = GetStdRelationShip(int(mCompanion->unLevel), int(mCompanion->unRelationType));
  const auto goal = GoalOf(*mCompanion);
  if (level) mLevelName->text = ToText(level->LevelName);
  if (bond) mLevel->text = Localise(bond->levelOf, mCompanion->unLevel, bond->Top());
  mIntimacy->text = Localise("ID_Partner_CloseValue", mCompanion->unTotalIntimacy, goal ? goal->NeedIntimacy : 0);
  // Taken from the level and not from the goal's fraction: a full bar at level 3 has the goal 4,
  // whose fraction would show it empty.
  mBar->SetQuietly(float(mGoal - mCompanion->unLevel));
}

void Closeness::Arrive() {
  mReached = mGoal;
  if (mCompanion) ShowTexts();
}
void Closeness::Run() {
  constexpr double kBarsASecond = 2.4;
  if (!mCompanion || mReached == mGoal) return;
  const double step = kBarsASecond * gClock.delta;
  const int level = int(mReached);
  // The bounds make it land exactly on the goal, which the tests for equality need. From 2.9 to
  // 3.25, a frame of 0.1 seconds adds 0.24 and gives 3.14; the next one stops at 3.25.
  mReached = mReached < mGoal ? std::min(mReached + step, mGoal) : std::max(mReached - step, mGoal);
  // Sounds when a whole number is reached on the way up, and not on the way down.
  if (int(mReached) > level) UISoundPlayer::PlayUISound("ui_upgrade");
  mReached == mGoal ? ShowTexts() : mBar->SetQuietly(float(mReached - int(mReached)));
}

void PartnerCard::Show(const Ref<FriendItemData>& partner) {
  const Bond* bond = partner ? FindBond(partner->Companion) : nullptr;
  SetRootActive(bond);
  // Somebody without a known bond hides the card just as no partner does, so the lines below can
  // count on both.
  if (!bond) return;
  const Player& self = Datas<Player>();
  mMyName->text = self.PlayerInfo->Name;
  mPartnerName->text = partner->Data->name;
  mMyIcon->path = GameUtil::BigHeadIcon(self.PlayerStdHeadIconID);
  mPartnerIcon->path = GameUtil::BigHeadIcon(int(partner->Data->head_icon));
  mKind->spriteName = bond->icon;
  mMyTitle->Show(int(Datas<RoleTitles>().mQuipedTitleID));
  mPartnerTitle->Show(int(partner->Data->RoleTitleStdID));
  mCloseness->Show(partner->Companion);
}
