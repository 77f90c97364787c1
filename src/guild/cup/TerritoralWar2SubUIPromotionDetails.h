// The cup's bracket. A large cup has two views: its last three rounds, and the first three of each group, to which
// the sides of the fourth round lead.
#pragma once
#include "handlers/guild/guild_cup.h"
#include "ui/framework/screen.h"
#include "ui/framework/told_while_shown.h"

namespace PROTO_CW_CUP {
struct TFleetInfo;
}

class TerritoralWar2SubUIPromotionDetails : public Screen {
 public:
  enum OpenPromotionType { UI, Battle };   // Battle: in the early rounds it begins with the fleet's own group
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;
  void OnUpdate() override;
  void OnClose() override;   // from a group to the late rounds

 private:
  using Fleet = PROTO_CW_CUP::TFleetInfo;
  struct PromotionItem : GUIGridCell {   // one side of a match
    void Show(const Ref<Fleet>& fleet, const std::string& unknown, bool isOver);
    void OnClick() {
      if (mGroup) Owner<TerritoralWar2SubUIPromotionDetails>().ShowGroup(mGroup);
    }
    Child<Sprite> mGround{this, "SprBG"};
    Child<Label> mName{this, "LblName"};
    Node mFailed{this, "SprFailFlag"}, mLeads{this, "More"};
    Click mTouch{this, ".", &PromotionItem::OnClick};
    int mGroup = 0;   // to which it leads; 0: nowhere
    bool mHasWon = false;
  };
  struct PromotionMatchItme : GUIGridCell {
    void Init() override;
    void Show(int round, int match, bool isFirst);
    void ShowWay(float part);   // to the next match, once this one is won
    bool MayWatch() const;
    void OnWatch();
    Slot<PromotionItem> mLeft{this, "Left"}, mRight{this, "Right"};
    Child<Label> mPair{this, "Pair"}, mScore{this, "Score"};
    Node mIsFought{this, "Fought"};
    Click mWatch{this, "BtnWatchWar", &PromotionMatchItme::OnWatch, "ID_Friends_WatchGame"};
    Child<Sprite> mRise{this, "Rise"}, mRun{this, "Run"}, mEnter{this, "Enter"};
    float mRiseLength = 0, mRunLength = 0, mEnterLength = 0;
    int mRound = 0, mMatch = 0;
  };
  void ShowGroup(int group);
  void ShowOwnGroup();

  Click mClose{this, "BtnClose", &TerritoralWar2SubUIPromotionDetails::OnClose},
      mLeave{this, "BtnMask", &TerritoralWar2SubUIPromotionDetails::Close, "ID_Tw2_Return"};
  Child<Label> mCup{this, "LblSeason"}, mChampion{this, "LblChampionName"}, mGroupName{this, "Group"},
      mOver{this, "LblMaskTips", "ID_TerritoralWar2_PromotionBattleStopTips"};
  Node mMask{this, "PnlMask"}, mNoDraw{this, "NoDraw"}, mRows[3]{{this, "Row1"}, {this, "Row2"}, {this, "Row3"}};
  // The upper one of two rows stands first: below match n are 2n and 2n + 1.
  Slot<PromotionMatchItme> mMatches[7]{{this, "Match1"}, {this, "Match2"}, {this, "Match3"}, {this, "Match4"},
                                       {this, "Match5"}, {this, "Match6"}, {this, "Match7"}};
  WhileShown mNews{this,
                   &TerritoralWar2SubUIPromotionDetails::ReloadDatas,
                   OnDelegateReceiveCwcubInfo,
                   OnDelegateCwcubArenaList,
                   OnDelegateCwcubAreaApend,
                   OnDelegateCwcubArenaRemove};
  ToldWhileShown mClosed{this, nullptr, [] { SendServerCwcubNeedArenaData(false); }};
  int mGroup = 0;           // whose first rounds are shown; 0: the late ones
  bool mWantsOwn = false;   // the fleet's group, as soon as it is known
  double mShownAt = 0;      // this view; its lines grow from then on
};
