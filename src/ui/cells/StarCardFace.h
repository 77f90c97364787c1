// A star card: its frame, picture, suit, level, and what it gives.
//   GUIGrid<StarCardFace> mCards{this, "CardGrid"};   with the fragment StarCardFace
#pragma once
#include "engine/widgets/label.h"
#include "engine/widgets/picture.h"
#include "ui/framework/gui_grid.h"

namespace PROTO_STARMAP {
struct TStarCardData;
}

class StarCardFace : public GUIGridCell {
 public:
  void Show(const PROTO_STARMAP::TStarCardData& card);

 private:
  Child<Sprite> mSprBG{this, "SprBG"}, mSprSuit{this, "SprSuit"};
  Child<Texture> mTexIcon{this, "TexIcon"};
  Child<Label> mName{this, "CardName"}, mLevel{this, "UpLevelBg/Level"};
  Node mUpLevelBg{this, "UpLevelBg"};
  Child<Label> mLblPro{this, "LblPro1"}, mLblRedPro1{this, "LblPro2"}, mLblRedPro2{this, "LblPro3"};
  Node mOrangeGlow{this, "OrangeGlow?"}, mRedGlow{this, "RedGlow?"};   // only where a card stands out
};

std::string StarSuitSprite(int suit);        // "suit_1"
std::string StarQualityName(int quality);    // "Orange", in the player's language
std::string StarQualityFrame(int quality);   // a sprite
