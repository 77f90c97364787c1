// What the screen over the bay lists: works, buffs and tasks.
#pragma once
#include "engine/widgets/controls.h"
#include "engine/widgets/tween.h"
#include "ui/framework/gui_grid.h"

namespace PROTO_NAVALPORTBUILDING {
struct NPRewardBuffData;
struct NPWorkData;
}
struct PortView;
inline namespace GlobalDatas {
struct BuildingTaskTTask;
}

// A work with what is left of it; in a friend's port, one to like.
class NavalPortQueneCell : public GUIGridCell {
 public:
  void Init() override;
  void ReloadData(const PROTO_NAVALPORTBUILDING::NPWorkData& work, const PortView& port);
  void CountDown();
  void ShowHandActorEffect();
  const std::string& GetWorkId() const { return mWorkId; }

 private:
  void OnClickCell();
  void OnClickDianZanButton();
  Node mWorkNode{this, "Work"}, mBusyNode{this, "Busy"}, mDianZanNode{this, "DianZan"};
  Child<Label> mTitle{this, "Work/Title"}, mTime{this, "Time"}, mLikeTitle{this, "DianZan/Title"};
  Child<ProgressBar> mProgressBar1{this, "ProgressBar1"}, mProgressBar2{this, "ProgressBar2"};
  Click mLikeButton{this, "DianZanButton", &NavalPortQueneCell::OnClickDianZanButton, "ID_NavalPort_Friend_Like"};
  Click mClick{this, ".", &NavalPortQueneCell::OnClickCell};
  Node mHandActor{this, "HandActor"}, mHighLight{this, "YRLA_ui_dianzan_gaoliang"};
  Ref<PROTO_NAVALPORTBUILDING::NPWorkData> mWork;
  std::string mWorkId, mRoleId;
  bool mSelf = true;   // in the player's own port
};

// Something good that lasts a while; held down, it explains itself.
class NavalPortBufferCell : public GUIGridCell {
 public:
  void Init() override;
  void ReloadData(const PROTO_NAVALPORTBUILDING::NPRewardBuffData& buff);
  bool IsOver() const;

 private:
  void OnPressCell(SceneObject& pressed, bool isPressed);
  Child<Sprite> mBufferProgress{this, "BufferProgress"};
  Child<Texture> mBufferIcon{this, "BufferIcon"};
  Child<Label> mBufferName{this, "BufferName"};
  std::uint32_t mBufferId = 0;
  std::int64_t mDuetime = 0;
};

class NavalPortTasKCell : public GUIGridCell {
 public:
  void ReloadData(const Ref<BuildingTaskTTask>& task);

 private:
  void OnClickCell();
  Child<Label> mTitle{this, "Title"}, mProgress{this, "Progress"};
  Click mClick{this, ".", &NavalPortTasKCell::OnClickCell};
  Ref<BuildingTaskTTask> mTaskData;
};
