// The album's experience rises: level by level, with a new badge where one begins. The first touch skips to the end,
// the second one closes.
#pragma once
#include <optional>

#include "engine/scene/routine.h"
#include "ui/common/PopUp.h"

struct StdCollectionLevel;

class CollectingShipsUpgradeUILogic : public PopUp {
 public:
  static void Show(std::uint32_t oldExp, std::uint32_t nextExp);   // the same: nothing is shown
  void ShowUI(const Any& param) override;                          // a List<int>: before and after
  void HideUI() override;
  void OnClose() override;
  bool IsBaseUI() const override { return false; }

 private:
  struct AnimationData {   // what is shown of one level
    Row<StdCollectionLevel> level;
    int start, end;   // of the whole gain
    int filled;       // how far its bar runs
  };
  List<AnimationData> StepsOf(int oldExp, int nextExp) const;
  Routine Play();
  Routine ShowEnd();
  void ShowLevel(const AnimationData& step);
  void ShowProgress(const AnimationData& step, float part);   // 0 to 1

  Child<Label> lblTitle{this, "lblTitle", "ID_Sundrel_Dajunxu_01"};
  Child<Label> lblReason{this, "lblReason", "ID_CollectingShips_Reason"};
  Node mUpgradeLevel{this, "UpgradeLevel"}, mUpgradeDan{this, "UpgradeDan"};
  Child<Texture> texBadge{this, "texBadge"}, texBadgeDan{this, "texBadgeDan"};
  Child<Label> lblLevel{this, "lblLevel"}, lblDan{this, "lblDan"}, lblProgressLeft{this, "lblProgressLeft"},
      lblProgressCenter{this, "lblProgressCenter"}, lblProgressRight{this, "lblProgressRight"};
  Child<Sprite> sprProgress{this, "sprProgress"};
  Click goprefabClose{this, "goprefabClose", &CollectingShipsUpgradeUILogic::OnClose};
  List<AnimationData> mSteps;
  std::optional<Routine> mPlaying;
  bool isEndAnimation = false;
};
