// A fight of two teams to look at: shells fly between their ships, then a banner tells who won. Raids and the board of
// voyages show theirs.
#pragma once
#include <optional>

#include "engine/scene/routine.h"
#include "engine/world/particle_effect.h"
#include "ui/cells/ShipFace.h"
#include "ui/framework/screen.h"
#include "world/teams/EscortCommanderItem.h"

namespace PROTO_SOCIAL_SLG_FIGHT {
struct TActionData;
struct TFightRole;
struct TSCM_FIGHT_DATA;
}

class PlunderAnimationResultLogic : public Screen {
 public:
  static void Show(const std::string& fightId, Callback then = {});   // `then`: when it is closed

  PlunderAnimationResultLogic();
  void ShowUI(const Any& param) override;
  void HideUI() override;
  void ReloadDatas() override;

 private:
  // The node and the face share "Ship", so hiding mShip on an empty place hides the face with it.
  struct Place : GUIGridCell {
    void Show(const PROTO_SOCIAL_SLG_FIGHT::TFightRole& role, int place);
    Node mShip{this, "Ship"};
    Slot<ShipFace> mFace{this, "Ship"};
    int mType = 0;   // of the ship; 0: nobody is there
  };
  struct Side : GUIGridCell {
    void Show(const PROTO_SOCIAL_SLG_FIGHT::TFightRole& role, bool isLeft);
    // Places 0 to 4 are the front and 5 to 9 the back, and the front takes the column nearer the
    // middle. On the left, place 2 is cell 2 * 2 + 1 = 5 and place 7 is cell 4; on the right it is
    // the reverse, 4 and 5. The grid must be filled and mIsLeft set before this is called.
    Place& PlaceOf(int place) const {   // five lines of two; the front looks at the enemy
      return mShips[place % 5 * 2 + (mIsLeft == (place < 5))];
    }
    Child<Label> mLabel{this, "SideLabel"}, mName{this, "RoleName"};
    Child<Sprite> mFace{this, "SideFace"};
    Slot<EscortCommanderItem> mCommander{this, "CommanderPanel"};
    GUIGrid<Place> mShips{this, "ShipGrid", "AddShipItem"};
    bool mIsLeft = true;
  };
  struct Shell : GUIGridCell {
    Routine Play(glm::vec3 from, glm::vec3 to, bool isStrong);
    Node mShell{this, "Shell"}, mGreen{this, "Shell_green"}, mRed{this, "Shell_red"};
    Child<ParticleEffect> mFlash{this, "kaihuo"}, mBlast{this, "blast"};
  };
  // Looked up by mFightID at each call, and empty until the record has arrived.
  Ref<PROTO_SOCIAL_SLG_FIGHT::TSCM_FIGHT_DATA> Fight() const;
  Routine StartAnimation();
  Routine FireShells();
  Routine ShowResult();
  void AnalysisActionData(const PROTO_SOCIAL_SLG_FIGHT::TActionData& action, int shell);
  void OnClickCheckBox();
  void Stop();

  Child<Label> mTitle{this, "Title", "ID_SLG_yayun_miaoshu"},
      mSkipLabel{this, "CheckMark/Label", "ID_SLG_tiaoguodonghua"};
  // The index is that of the role in the record, and the actions name their side by the same
  // number.
  Slot<Side> mSides[2]{{this, "Left"}, {this, "Right"}};
  Slot<Shell> mShells[2]{{this, "ShellPlayTween1"}, {this, "ShellPlayTween2"}};
  Node mTick{this, "CheckMark/sprite"}, mBattleBg{this, "BattleBg"}, mDuel{this, "Duel"},
      mBanner{this, "ResultTexture"};
  Child<Sprite> mResultBg{this, "ResultBg"}, mResultName{this, "ResultName"};
  Click mCheck{this, "CheckMark", &PlunderAnimationResultLogic::OnClickCheckBox, nullptr, "SLGClick"},
      mClose{this, "CloseButton", &PlunderAnimationResultLogic::OnClose, "ID_SLG_PlunderResult_OK", "SLGClick"};
  WhileShown mNews;
  // The first is the whole sequence, the second the part it is in: shells or result. They are
  // empty before the first start and after Stop.
  std::optional<Routine> mRun, mStep;
  std::string mFightID;
  // Survives while the page is merely covered, and is emptied when HideUI runs it.
  Callback mThen;
};
