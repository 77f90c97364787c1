// Who can be trained, and what a training brings. Crew by type of ship, commanders in one group.
#pragma once
#include "data/global/port/academy_places.h"
#include "handlers/crew/crew.h"
#include "handlers/port/academy.h"
#include "handlers/port/port_buildings.h"
#include "port/academy/WorkFoot.h"
#include "port/main/PortGroup.h"
#include "ui/cells/MemberPropertyItem.h"
#include "ui/cells/NewMemberItem.h"
#include "ui/framework/screen.h"

// Member and commander training share this class; the subclasses below differ only in the
// QueueType they pass. The choice is held as an id, and ReloadDatas is the common redraw, reached
// from a touched cell through Choose and from the delegates in mChanges.
class NavalPortTrainUI : public Screen {
 public:
  void LoadResource() override;
  void ShowUI(const Any& param = nullptr) override;
  void ReloadDatas() override;
  void OnUpdate() override;
  static void BeginVisit() { ++sVisit; }   // of the academy: until the next one the chosen one stays so

 protected:
  explicit NavalPortTrainUI(QueueType type) : mType(type) {}

 private:
  using Member = PROTO_MEMBER::TMemberProp;
  struct Trainee : GUIGridCell {
    void Show(const Member& member, bool isChosen);
    void ShowNobody();
    // A cell with an empty mId belongs to nobody, so a touch on it leaves the present choice
    // alone.
    void OnClickNode() {
      if (!mId.empty()) Owner<NavalPortTrainUI>().Choose(mId);
    }
    Child<Label> mName{this, "MemberNameLabel"}, mLevel{this, "LevelLabel"}, mStatus{this, "StatusLabel"};
    Child<Sprite> mStar{this, "StarSprite"};
    Child<Sprite> mTraining{this, "TranMarkSprite"};
    Node mSelect{this, "ChildSelect"};
    Click mTouch{this, ".", &Trainee::OnClickNode};
    std::string mId;
  };
  struct Type : PortGroup<Trainee> {};
  struct CommanderSkillIcon : GUIGridCell {   // who helps the academy
    void Init() override;
    void ReloadData(const Member& commander);
    void OnPress(SceneObject& pressed, bool isPressed);
    Child<Texture> mIcon{this, "Icon"};
    std::string mEffect;
  };

  // The commander queue gives 1 group, the member queue 6, one for each type of ship.
  int Groups() const { return mType == QueueType::Commander ? 1 : 6; }
  List<Ref<Member>> Group(int index) const;
  Ref<Member> Chosen() const;
  // The id comes in as a reference to the mId of the touched cell, and the redraw may refill that
  // very cell. So the copy into mChosen has to come first, and id should not be read after
  // ReloadDatas.
  void Choose(const std::string& id) {
    mChosen = id;
    ReloadDatas();
  }
  void ShowMember(const Ref<Member>& member);
  void ShowGrowth();
  void ShowPlaces();
  float Bonus() const;
  int ExpOf(const Member& member) const;   // that a training brings
  void OnClickTrainButton();
  void Hurry();
  void AskToCancel();

  TreeUIManager<Type> mTree{this, "TagTable", "TreeGroupButton"};
  Node mItemInfo{this, "ItemInfo"}, mNoItemInfo{this, "NoItemInfo"}, mTrainPanel{this, "TrainPanel1"};
  Child<Label> mNoHaveTip{this, "NoHaveTipLabel"}, mNextPlace{this, "RecruitAdditionLabel"},
      mName{this, "ItemInfo/MemberNameLabel"}, mExpLabel{this, "ExpLabel", "ID_Guild_EXP"}, mExpValue{this, "ExpValue"},
      mScience{this, "ScienceAdditionLabel"}, mGetExp{this, "GetExpValue"}, mTime{this, "TrainTimeValue"},
      mPlaces{this, "LocationNum"}, mSkills{this, "SkillLabel"}, mHelpers{this, "CommanderAdditionLabel"};
  Child<ProgressBar> mExpProgressBar{this, "ExpProgressBar"}, mExpAfterBar{this, "ExpAfterBar"};
  GUIGrid<CommanderSkillIcon> mHelpersGrid{this, "ComSkillGrid"};
  Slot<NewMemberItem> mCard{this, "Card"};
  GUIGrid<MemberPropertyItem> mProperties{this, "PropertyGrid", "PropertyItem"}, mBuffs{this, "BuffGrid", "BuffItem"};
  Click mTrainButton{this, "TrainButton", &NavalPortTrainUI::OnClickTrainButton, "ID_NavalPort_AcademyTrain"};
  Slot<WorkFoot> mWork{this, "TrainingPanel"};
  // Each of these six delegates leads to a full redraw, so ReloadDatas can run without a touch.
  // Deletion is among them: the member behind mChosen may be gone by then.
  WhileShown mChanges{this,
                      &NavalPortTrainUI::ReloadDatas,
                      OnDelegateReceiveAcademyRecruitInfo,
                      OnDelegateReceiveNavalPortBuildingUpdate,
                      OnPortWorksChanged,
                      OnReceiveMemberAdd,
                      OnReceiveMemberDelete,
                      OnReceiveLevelUp};
  // One counter for both subclasses, as it is static: a single BeginVisit starts a new visit for
  // crew and commanders alike.
  static inline int sVisit = 0;
  int mVisit = 0;
  // Members are initialised in the order of their declaration, so this is set after the widgets
  // above. An initialiser of theirs that read mType or called Groups() would see an unset value.
  const QueueType mType;
  std::string mChosen;              // obj_id
  std::set<std::string> mStaying;   // who was listed since it was opened
};

struct NavalPortMemberTrainUI : NavalPortTrainUI {
  NavalPortMemberTrainUI() : NavalPortTrainUI(QueueType::Member) {}
};
struct NavalPortCommanderTrainUI : NavalPortTrainUI {
  NavalPortCommanderTrainUI() : NavalPortTrainUI(QueueType::Commander) {}
};
