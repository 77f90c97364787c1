// Another look of the lobby for festivals: the rules name widgets, and the pictures that take their places. The player
// may switch back to the common look; the device remembers the choice.
#pragma once
#include "ui/framework/gui_grid.h"

class Texture;
struct TweenRotation;
class Widget;

class FestivalLook : public GUIGridCell {
 public:
  void SetFestivalUI();   // finds what is to be replaced, once, and shows the look that the player chose

 private:
  struct FestivalUIResourceData {
    Weak<Widget> original;
    std::string picture;
    glm::vec3 place{0};   // 0, 0, 0: where the original is
    bool isOwnSize = false;
    Weak<Texture> replacement = nullptr;   // made when it is first shown
  };
  void SetFestivalData();
  void Replace(FestivalUIResourceData& widget);
  void OnClickFestivalChange();
  void OnClickFu();

  Click mChangeButton{this, "NewYearChangeButton", &FestivalLook::OnClickFestivalChange};
  Click mOrnament{this, "NewYearButton", &FestivalLook::OnClickFu};
  Child<Texture> mChangeIcon{this, "NewYearChangeButton/Sprite"}, mOrnamentGround{this, "NewYearButton/Sprite"};
  Child<Texture> mOrnamentIcon{this, "NewYearButton/Icon"};
  List<FestivalUIResourceData> mReplaced;
  bool mIsRead = false, mIsFestive = false, mIsStill = false;
};
