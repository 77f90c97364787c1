// Who has joined, and what trainings have brought.
#pragma once
#include "engine/widgets/controls.h"
#include "handlers/port/academy.h"
#include "ui/cells/NewMemberItem.h"
#include "ui/common/PopUp.h"

namespace PROTO_NP_MILITARY_ACADEMY {
// Declarations are enough here, as the header uses these messages through references and Ref. Code
// that reads their fields has to include the message header.
struct TAddMember;
struct TSM_TRAIN_RESULT;
}

class NavalPortGetMemberUILogic : public PopUp {   // Open<…>(Ref<TSM_RECRUIT_RESULT>)
 public:
  void OnOpen(const Any& param) override;

 private:
  // One who has joined: the label tells members from extras, the icon gives the type of ship, and
  // the card shows the rest.
  struct MemberHarvestItem : GUIGridCell {
    void Init() override { mCard->RegisterOnPress(); }
    void ReloadDatas(const PROTO_NP_MILITARY_ACADEMY::TAddMember& member, bool isExtra);
    Child<Label> mSourceDesc{this, "SourceDesc"};
    Child<Sprite> mShipIcon{this, "ShipIcon"};
    Slot<NewMemberItem> mCard{this, "MemberItem1"};
  };
  Child<Label> mTitle{this, "GetItemsLabel", "ID_NavalPort_RecruitToMember"};
  GUIGrid<MemberHarvestItem> mRewardGrid{this, "RewardGrid", "MemberItem"};
  Click mOk{this, "OKButton", &NavalPortGetMemberUILogic::Close, "ID_OK"};
};

class NavalPortGetCommonderUILogic : public PopUp {   // the same
 public:
  void OnOpen(const Any& param) override;

 private:
  Child<Label> mTitle{this, "GetItemsLabel", "ID_NavalPort_GetCommander"},
      mToast{this, "GetToastLabel", "ID_NavalPort_GetCommanderToast"}, mName{this, "CommonderName"},
      mNationality{this, "CommonderNationality"}, mLevel{this, "CommonderLevel"};
  Child<Texture> mHead{this, "HeadTexture"};
  Click mOk{this, "OKButton", &NavalPortGetCommonderUILogic::Close, "ID_OK"};
};

// A card for each training, the newest first. Its bar runs through every level gained.
class NavalPortMamberTrainCompletedUI : public PopUp {
 public:
  // Plays the sound and ignores its parameter. The cards come from the queue of training results,
  // which ReloadDatas empties.
  void OnOpen(const Any& param) override;
  void ReloadDatas() override;
  void OnUpdate() override;
  void HideUI() override;

 private:
  // Kept apart from the cells because these are refilled whenever a result arrives, while the
  // start of a bar must not change.
  struct Shown {
    Ref<PROTO_NP_MILITARY_ACADEMY::TSM_TRAIN_RESULT> result;
    // May lie ahead of the clock, for a card that still waits for those before it.
    double since = 0;   // by the clock
  };
  struct CompletedItem : GUIGridCell {
    void ReloadDatas(const PROTO_NP_MILITARY_ACADEMY::TSM_TRAIN_RESULT& result);
    // Takes the seconds since the card's start; ReloadDatas must have set the range and mNeed
    // before there is anything to run.
    void Run(float seconds);
    Slot<NewMemberItem> mCard{this, "Card"};
    Child<Label> mName{this, "MemberNameLabel"}, mGetExp{this, "GetExpValue"}, mLevel{this, "LevelLabel"},
        mExpValue{this, "ExpValue"}, mProperties{this, "PropertyLabel"},
        mUpLvTip{this, "UpLvTipLabel", "ID_NavalPort_TrainFinishTip"};
    Child<ProgressBar> mExpProgressBar{this, "ExpProgressBar"};
    // A copy, as the Growth it comes from is local to ReloadDatas. Run asks it again for each
    // level the bar passes.
    std::function<std::int64_t(int level)> mNeed;
    int mHighest = 0;           // his last level
    bool mHasExtra = false;     // he has gained more than such a training brings
    float mFrom = 0, mTo = 0;   // levels, and the part that is done of the next one
    // Prepared when the cell is filled and held back until the bar reaches mTo. Empty for
    // commanders.
    std::string mGains;         // what has grown
  };
  Child<Label> mTitle{this, "ProductionTitle", "ID_NavalPort_TrainFinish"};
  GUIGrid<CompletedItem> mCompletedItems{this, "CompletedGrid", "CompletedItem"};
  Click mClose{this, "TrainCloseButton", &NavalPortMamberTrainCompletedUI::Close};
  Click mOk{this, "OKButton", &NavalPortMamberTrainCompletedUI::Close, "ID_OK"};
  // Results that come in while the window is open join the cards already there.
  WhileShown mMore{this, &NavalPortMamberTrainCompletedUI::ReloadDatas, OnDelegateReceiveAcademyRecruitResult};
  // Entry i belongs to cell i, so a change to this list calls for a refill of the grid.
  List<Shown> mShown;
};
