// A medal as every screen shows it: its picture, with the badge of its rank.
#pragma once
#include "engine/widgets/controls.h"
#include "ui/framework/gui_grid.h"

struct StdMedalAchieveMent;
struct StdMedalCondition;
struct StdMedalDrop;

Row<StdMedalCondition> GetStdMedalCondition(std::uint32_t medalId, std::uint32_t rank);   // none: there is no such rank

class MedalFace : public GUIGridCell {
 public:
  void ShowMedal(std::uint32_t medalId, std::uint32_t rank);   // that rises with the player's deeds
  void ShowDrop(const StdMedalDrop& drop);                     // that was found in a battle

 private:
  void ShowPictures(const std::string& icon, const std::string& ground, const std::string& effect);
  Child<Texture> mIcon{this, "ItemIcon"}, mIconBG{this, "ItemIconBG"};
  Child<Label> mName{this, "ItemName"}, mAbout{this, "About?"};   // what it is for: where there is room
  Node mEffect{this, "Effect"};
  Child<Sprite> mRank{this, "sprRank"}, mType{this, "Active"};
};

// What the player has of it; held, it explains itself. Fragment `WallMedal`.
class MedalWallMember : public MedalFace {
 public:
  void Init() override;
  void StdMedalReloadDatas(const StdMedalAchieveMent& medal);
  void StdMedalFeatReloadDatas(const StdMedalDrop& drop);

 private:
  void OnPress(SceneObject& pressed, bool isPressed);
  Child<ProgressBar> mExpProgressBar{this, "ExpProgressBar"};
  Child<Label> mProgress{this, "lblProgress"}, mCount{this, "Count"};
  std::string mDescribe;
};
