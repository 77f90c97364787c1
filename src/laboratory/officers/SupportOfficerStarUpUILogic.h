// A support officer's next star: letters and badges that bring it, the skill that comes with it, and his presents.
// Opened with his row.
#pragma once
#include "core/type_events.h"
#include "crew/FosterItems.h"
#include "engine/scene/routine.h"
#include "handlers/items/items.h"
#include "laboratory/officers/OfficerPortrait.h"
#include "ui/cells/Common2023Item.h"
#include "ui/framework/screen.h"

// Declares the screen for an officer's next star, with its cells for skills and stars. The
// officer's row comes from outside; the rules, the food and the star numbers are copies that
// ReloadDatas takes from tables and player data, and the other methods read them without fetching
// them again. FosterItems keeps the amounts chosen, and this screen asks it for them when it draws
// the bar or sends the request.
struct StdSupportOfficerStarUP;
namespace PROTO_SUPPORT_OFFICER {
struct TSM_SUPPORT_OFFICER_INFO;
}

class SupportOfficerStarUpUILogic : public Screen {
 public:
  void LoadResource() override;
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;

 private:
  // A touch goes up to ChooseSkill, which then sets the select mark of each cell, so a cell
  // doesn't mark itself.
  struct PrefabSkill : GUIGridCell {
    void Update(int skillId, int officersStar);
    void OnClick() { Owner<SupportOfficerStarUpUILogic>().ChooseSkill(mSkillId); }
    Child<Texture> mIcon{this, "texSkill"};
    Node mSelect{this, "sprSelect"}, mUnlock{this, "goUnlock"}, mLock{this, "goLock"};
    GUIGrid<OfficerStar> mStars{this, "listGrdSkillStar", "goprefabStar"};
    Click mTouch{this, ".", &PrefabSkill::OnClick};
    int mSkillId = 0;
  };
  // Adds a flash to the common star, so that Celebrate can light single places.
  struct PrefabStar : OfficerStar {
    Node mFlash{this, "goPar"};
  };
  void Begin();       // nothing is chosen yet
  int Need() const;   // for the next star
  // Gives the reason why this much experience can't be fed now, or an empty text if it can.
  std::string LevelCanUp(std::int64_t exp) const;
  void ShowSkills();
  void ShowNextStar();
  void ShowGift();
  void FleshEXP();
  void ChooseSkill(int skillId);
  // False as the argument just asks; true also shows the dialog when nothing is held.
  bool IsEnoughItems(bool tells);
  void OnClickAuto();
  void OnClickStarUp();
  void OnClickJump();
  // Passes the change to the food alone, so the stars and the chosen skill aren't rebuilt each
  // time the stock moves.
  void OnStorageUpdate() { mItems->OnStorageUpdate(); }
  void ReceiveINFO(const PROTO_SUPPORT_OFFICER::TSM_SUPPORT_OFFICER_INFO& msg);
  Routine Celebrate(int from, int to);

  Slot<OfficerPortrait> mPortrait{this, "goSupportOfiicer"};
  Child<Label> mName{this, "lblName"}, mLevel{this, "lblLV"};
  GUIGrid<PrefabStar> mStars{this, "listGrdStar", "prefabStar"};
  GUIGrid<PrefabSkill> mSkills{this, "listGrdSkill", "prefabSkill"};
  Child<Label> mRage{this, "lblCondition"}, mSkillDesc{this, "lblSkillDesc"};

  Child<Label> mStarNeed{this, "lblStarNeed"}, mStarMax{this, "lblStarMax", "ID_SupportOfficer_StarMax"},
      mStarNow{this, "lblStarCur"}, mStarNext{this, "lblStarNext"}, mExp{this, "lblStarExp"},
      mExpDesc{this, "lblStarExpDesc", "ID_SupportOfficer_StarExp"}, mGiftDesc{this, "lblFunc"},
      mItemDesc{this, "lblItemDesc", "ID_SupportOfficer_ConsumeItem"};
  Child<Sprite> mExpBar{this, "sprExp"}, mExpPreview{this, "sprExpPreview"};
  Node mSteps{this, "goStarUpDesc"}, mNormal{this, "goNormal"}, mButtons{this, "grdBtn"}, mGift{this, "goNextStar"},
      mUpEffect{this, "goParUp"}, mExpEffect{this, "goParExp"}, mEnoughEffect{this, "goParMaxExp"};
  Slot<Common2023Item> mGiftItem{this, "goprefabGetItem"};
  Slot<FosterItems> mItems{this, "Items"};
  Click mAuto{this, "btnAuto", &SupportOfficerStarUpUILogic::OnClickAuto, "ID_SupportOfficer_StarAuto"},
      mStarUp{this, "btnStarUp", &SupportOfficerStarUpUILogic::OnClickStarUp, "ID_SupportOfficer_StarUp"},
      mClose{this, "btn_CloseButton", &SupportOfficerStarUpUILogic::Close};
  // Has a handler of its own and not ReloadDatas, since the star before and after must be
  // compared.
  WhileShown mInfo{this, &SupportOfficerStarUpUILogic::ReceiveINFO,
                   TypeEvent<PROTO_SUPPORT_OFFICER::TSM_SUPPORT_OFFICER_INFO>()};
  WhileShown mStock{this, &SupportOfficerStarUpUILogic::OnStorageUpdate, OnReceiveStorageUpdate};

  Row<StdSupportOfficer> mOfficer;
  Row<StdSupportOfficerStarUP> mRules;
  // Shares its order with mItems: index i means the same food in both, so neither may be sorted
  // alone.
  List<FosterItemData> mFood;
  // Zero means none is chosen yet, and ShowSkills then picks one by the star.
  int mSkill = 0;                               // whose description is read
  // Written together in ReloadDatas. mNextStar equals mStar once the highest star is reached.
  int mStar = 0, mNextStar = 0, mStarExp = 0;   // as the player has him
};
