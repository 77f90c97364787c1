// Who is going to fight whom, over the loading screen: the player's side on the left, the others on the right, each
// with a lamp that lights when his client is ready.
#pragma once
#include "engine/widgets/controls.h"
#include "ui/framework/gui_grid.h"

namespace PROTO_ARENA_LOADING {
// Declared by name only: the methods below take them by reference, so whoever includes this header
// needn't include the messages.
struct ArenaPlayer;
struct TSM_LOADING_INFO;
struct TSM_LOADING_SYN;
}

// One player's row. Show fills it completely; afterwards only the lamp changes, as reports with
// the row's index come in.
class NewLoadingInfoItem : public GUIGridCell {
 public:
  // The place matters only where the name is kept secret, and there it becomes part of the name.
  // The player must not be null.
  void Show(const Ref<PROTO_ARENA_LOADING::ArenaPlayer>& player, bool isOfTeam, int place);
  void UpdatePlayerInfo(const PROTO_ARENA_LOADING::TSM_LOADING_SYN& progress);
  void SetProcees(bool isReady);

 private:
  void ShowShip(const PROTO_ARENA_LOADING::ArenaPlayer& player);
  // When not revealed, a text takes the commander's place and his skill badge is hidden.
  void ShowCommander(const PROTO_ARENA_LOADING::ArenaPlayer& player, bool isRevealed);
  void ShowBadges(const PROTO_ARENA_LOADING::ArenaPlayer& player, bool isRevealed);
  Child<Sprite> mShipElite{this, "ShipElite"}, mSkillIcon{this, "SkillIcon"}, mHonorType{this, "HonorType"};
  Child<Sprite> mSingerLadderSprite{this, "SingerLadderSprite"}, mFace{this, "Face"},
      mLadderGrade{this, "TeamLadderParagraphSprite"};
  Node mMedal{this, "Medal"};
  Child<Sprite> mBG{this, "BG"}, mState{this, "State"}, mShipType{this, "ShipType"};
  Child<Texture> mShipIcon{this, "ShipIcon"}, mHeadTexture{this, "HeadTexture"}, mUserFrame{this, "UserFrame"};
  Child<Label> mPlayerName{this, "PlayerName"}, mFleetName{this, "FleetName"}, mShipName{this, "ShipName"};
  Child<Label> mMemberName{this, "MemberName"};
  // The player's index in the battle, not the row's place in the list; reports of progress are
  // matched by it.
  std::uint32_t mIndex = 0;
};

// The whole board. It is filled once, when it is made, and then only passes reports of progress on
// to the rows of both lists.
class NewBattleLoadingInfo : public MemberOwner {
 public:
  // Arena's ArenaLoadingInfo must be there already, for it is read at once.
  explicit NewBattleLoadingInfo(SceneObject& board);
  ~NewBattleLoadingInfo() override;

 private:
  void UpdatePlayerInfos(const PROTO_ARENA_LOADING::TSM_LOADING_INFO& battle);
  void ShowBoss(const PROTO_ARENA_LOADING::TSM_LOADING_INFO& battle);
  void PlayVS();
  void OnUpdateArenaPlayerInfo(const PROTO_ARENA_LOADING::TSM_LOADING_SYN& progress);
  GUIGrid<NewLoadingInfoItem> mLeftPlayerGrid{this, "LeftPlayerGrid", "LeftPlayerItem"};
  GUIGrid<NewLoadingInfoItem> mRightPlayerGrid{this, "RightPlayerGrid", "RightPlayerItem"};
  Child<Label> mLoadingMapName{this, "LoadingMapName"}, mLoadingMapWinDesc{this, "LoadingMapWinDesc"};
  Child<Label> mLoadingMapWinTitle{this, "LoadingMapWinTitle", "ID_WinCondition"};
  // The heading of the right side is replaced when a boss stands there.
  Child<Label> mTmT{this, "TNameA", "ID_OurTeam"}, mEmT{this, "TNameB", "ID_EnemyTeam"};
  Child<Texture> mLoadingMapIcon{this, "LoadingMapIcon"}, mPveBossShip{this, "PveBossShip"};
  Child<Label> mPveBossName{this, "PveBossName"}, mPveAreTitle{this, "BottomLabel"}, mPveAreDesc{this, "BottomLabel2"};
  // Shown in place of the right list, never together with it.
  Node mPveRight{this, "RightPVEInfo"}, mVs{this, "Vs"};
};
