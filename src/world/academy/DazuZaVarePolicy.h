// Which policies the player's country follows: some places for each kind. Officers lay them out and publish them; until
// then nothing changes.
#pragma once
#include <map>

#include "ui/framework/screen.h"

struct StdSLGPolicy;
struct StdSLGPolicyBox;

class DazuZaVarePolicy : public Screen {
 public:
  DazuZaVarePolicy();
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;
  void OnUpdate() override;

 private:
  struct Box : GUIGridCell {
    void Init() override;
    void Show(const StdSLGPolicyBox& box, const std::string& policy);
    void OnClickItem();
    void OnPress(SceneObject& pressed, bool isPressed);
    Child<Sprite> mIcon{this, "RewardIcon"}, mEmpty{this, "Empty"};
    Child<Label> mName{this, "RewardName"};
    Click mTouch{this, ".", &Box::OnClickItem, nullptr, "SLGClick"};
    std::uint32_t mBox = 0;
  };
  struct Policy : GUIGridCell {
    void Init() override;
    void Show(const StdSLGPolicy& policy, bool isPlaced);
    void OnClickItem();
    void OnPress(SceneObject& pressed, bool isPressed);
    Child<Sprite> mIcon{this, "RewardIcon"};
    Child<Label> mName{this, "RewardName"}, mEffect{this, "Effect"}, mUses{this, "RewardNum"};
    Node mState{this, "state"};
    Click mTouch{this, ".", &Policy::OnClickItem, nullptr, "SLGClick"};
    int mId = 0;
  };
  struct Kind : GUIGridCell {
    void Show(int type);
    Child<Label> mName{this, "PolicyTypeLabel"}, mLock{this, "UnlockLeft"};
    GUIGrid<Box> mBoxes{this, "LeftGrid", "ItemLeft1"};
    GUIGrid<Policy> mPolicies{this, "RightGrid", "ItemRight1"};
    Node mLockPanel{this, "UnLockPanel"};
    int mType = 0;
  };
  void Draw();
  bool MayArrange();   // no: the player is told why, unless he has no say in it
  bool IsInEffect() const;
  std::string In(std::uint32_t box) const;   // the policy that is laid there
  void Place(int policy);
  void Hold(Row<StdSLGPolicy> policy, SceneObject& pressed, bool isPressed);   // tells what it does meanwhile
  void OnClickSendPolicyButton();
  void OnClickInfoBtn();

  Child<Label> mTitle{this, "Title", "ID_eError_SLG_Escort_StdSLGPolicy07"},
      mDesc{this, "EscortDesc", "ID_eError_SLG_Escort_StdSLGPolicy06"}, mCount{this, "TitleLabel"},
      mTime{this, "PolicyActiveLabel"};
  GUIGrid<Kind> mKinds{this, "KindGrid", "policyItem"};
  Click mClose{this, "CloseButton", &DazuZaVarePolicy::OnClose},
      mPublish{this, "PolicyEquipButton", &DazuZaVarePolicy::OnClickSendPolicyButton},
      mInfo{this, "InfoBtn", &DazuZaVarePolicy::OnClickInfoBtn, nullptr, "SLGClick"};
  WhileShown mNews;
  std::map<std::uint32_t, std::string> mPublished, mLaid;   // by box, as last heard; and what isn't published yet
  double mPressedAt = 0;
  bool mHasRead = false;
};
