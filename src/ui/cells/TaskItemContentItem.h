// The cell of a prize, for tasks, passes, ranks and many others: an item, or a member of the crew. Fragment
// `TaskPrize`.
#pragma once
#include "core/doors/tips.h"
#include "ui/cells/ItemCell.h"

namespace PROTO_MEMBER {
struct TMemberProp;
}

class TaskItemContentItem : public ItemCell {
 public:
  TaskItemContentItem();
  void Init() override;
  void ReloadDatas(int count, int itemId);
  void ReloadDatas(const std::string& count, int itemId);   // with words or colours; an unknown item leaves it empty
  void ReloadDatas(const std::string& count, const PROTO_MEMBER::TMemberProp& member);
  void Clear();
  void InitNeedClick(bool needed) { mListsContents = needed; }   // false: a touch doesn't list what is in a box

 protected:
  void OnPress(SceneObject& pressed, bool isPressed) override;

 private:
  void ShowFrame(const std::string& sprite, bool isExperience, bool isLocked);
  Child<Sprite> mBGSprite{this, "BGSprite?"};
  Node mExpSprite{this, "ExpSprite?"}, mLockCondition{this, "LockCondition?"};
  TipData mMemberTip;   // without an id: it shows an item
};
