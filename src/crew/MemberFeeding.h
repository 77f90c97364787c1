// What makes one of the crew gain levels: manuals, or other members; and what he will be then.
#pragma once
#include "crew/FeedCell.h"
#include "data/global/crew/growth.h"
#include "engine/widgets/controls.h"
#include "handlers/crew/crew.h"
#include "handlers/items/items.h"
#include "ui/cells/MemberPropertyItem.h"
#include "ui/cells/TaskItemContentItem.h"
#include "ui/framework/objects.h"
#include "ui/framework/screen.h"

// A place for somebody who is fed.
class GoodsFrameItem : public TaskItemContentItem {
 public:
  void ReloadUpLvDatas(const Ref<PROTO_MEMBER::TMemberProp>& prop);   // none: it is free
  void PlayAnimation() { Replay(mAnimationSprite); }                  // he was fed to somebody

 private:
  // Both clicks look up the panel as owner, so the cell only works inside a MemberFeeding. The
  // panel keeps the choice; the cell merely tells its place.
  void OnClickUIObj();
  void OnClickRemoveSprite();
  Click mClick{this, ".", &GoodsFrameItem::OnClickUIObj};
  // Also shown and hidden by ReloadUpLvDatas: a free place has nobody to remove.
  Click mSubtractSprite{this, "SubtractSprite", &GoodsFrameItem::OnClickRemoveSprite};
  Node mAddSprite{this, "AddSprite"}, mAnimationSprite{this, "AnimationSprite"};
};

// Feeds manuals to the member of the panel around it. Holding previews through the panel and
// spends nothing; Give sends the count to the server, and LetGo reloads the panel to take the
// preview back.
class ManualCell : public FeedCell {
 private:
  int HeldOn(int count) override;
  void Give(int count) override;
  void LetGo() override;
};

// Shows one member, whom the surrounding NewMemberUpLvUI chooses, and one of two kinds of food at
// a time. Switching the kind leaves mFood as it is, so the chosen members are there again on the
// way back.
class MemberFeeding : public Screen {
 public:
  void ReloadDatas() override;
  void ChooseFood();                // manuals if there are any, else members
  // Draws nothing, and leaves no places at all until the next ReloadDatas makes them.
  void Begin() { mFood.clear(); }   // with somebody else
  // Replaces the whole choice and switches to crew. The list passed in must not be mFood itself,
  // which is cleared first.
  void Feed(const List<std::string>& food);
  // The place must exist in mFood, as it does after ShowFood.
  void Remove(int place);
  void OpenChoice();

  // May be none. ReloadDatas, OnLevelUp and the manuals check for that; Preview, Feed and the
  // buttons count on somebody.
  Ref<PROTO_MEMBER::TMemberProp> Member() const;
  // Counts from his real experience, so calls don't add up: the caller passes the whole sum.
  void Preview(std::int64_t exp);   // as if he gained so much

 private:
  enum E_UpLvItemType { Crew, ExpItem };
  List<Ref<PROTO_MEMBER::TMemberProp>> Fed() const;
  std::int64_t ExpOfFed() const;
  void ShowProperties(GUIGrid<MemberPropertyItem>& rows, int level, int stage);
  void ShowFood();
  void Choose(E_UpLvItemType type);
  void OnClickDefultExp() { Choose(ExpItem); }
  void OnClickDefult3Star() { Choose(Crew); }
  void OnClickOnekeyAddButton();
  void OnClickUpLvButton();
  void OnLevelUp(const Ref<PROTO_MEMBER::TMemberProp>& member);
  Routine RunBar(float from, int levels, float to);

  Child<Label> mCurLvValue{this, "CurLvValue"}, mNextLvValue{this, "NextLvValue"};
  GUIGrid<MemberPropertyItem> mUpLvBeforeItems{this, "CurSkillGrid", "PropertyItem"};
  GUIGrid<MemberPropertyItem> mUpLvAfterItems{this, "NextSkillGrid", "PropertyItem"};
  Child<Label> mExpLabel{this, "Progress/ExpLabel", "ID_Guild_EXP"}, mExpValue{this, "Progress/ExpValue"};
  Child<ProgressBar> mExpProgressBar{this, "ExpProgressBar"};
  Child<Label> mUpLvSurplusExpValue{this, "UpLvSurplusExpValue"}, mCurGetExpValue{this, "CurGetExpValue"};
  GUIGrid<ManualCell> mExpItems{this, "ExpItemGrid", "ExpItem"};
  Node mLeftPanel{this, "LeftPanel"};
  GUIGrid<GoodsFrameItem> mEatMemberItems{this, "EatGrid", "GoodsFrameItemTmp"};
  Click mDefaultExp{this, "DefaultExp", &MemberFeeding::OnClickDefultExp};
  Click mDefault3Star{this, "Default3Star", &MemberFeeding::OnClickDefult3Star};
  Child<Label> mDefaultExpLabel{this, "DefaultExp/DefaultExpLabel", "ID_MemberUpLvDefaultExp"};
  Child<Label> mDefault3StarLabel{this, "Default3Star/DefaultExpLabel", "ID_MemberUpLvDefault3Star"};
  Node mDefaultExpMark{this, "DefaultExp/DefaultExpSprite"}, mDefault3StarMark{this, "Default3Star/DefaultExpSprite"};
  Child<Label> mManualTips{this, "ManualTips", "ID_Member_ManualTips"};
  Click mOnekeyAddButton{this, "OnekeyAddButton", &MemberFeeding::OnClickOnekeyAddButton, "ID_Member_OnekeyAdd"};
  Click mUpLvButton{this, "UpLvButton", &MemberFeeding::OnClickUpLvButton, "ID_LevelUp"};
  WhileShown mLevelUp{this, &MemberFeeding::OnLevelUp, OnReceiveLevelUp};
  // A reload keeps the type and the chosen members, and counts the manuals anew.
  WhileShown mChanges{this, &MemberFeeding::ReloadDatas, OnReceiveStorageUpdate};

  E_UpLvItemType mType = ExpItem;
  // Ids rather than members, so each use looks them up again and passes over those who are gone.
  List<std::string> mFood;   // obj_ids by their places; empty: a free one
  // As of the last reload: drawn at 12 and now 14, he has gained 2.
  int mShownLevel = 0;
};
