// The places of a star map, and the cards in them.
#pragma once
#include "ui/framework/screen.h"

struct StdStarAtlasProgram;
namespace PROTO_STARMAP {
struct TStarCardData;
}

class PnlStarCard : public Screen {
 public:
  void ReloadDatas() override;
  void PlayAllCardEffect();
  void PlayCardEffect(std::uint32_t slotId);
  void PlayCardHuxiEffect();   // one or two of the cards, by chance

 private:
  struct StarCardItem : GUIGridCell {
    void Show(const StdStarAtlasProgram& place, const Ref<PROTO_STARMAP::TStarCardData>& card, bool showsSuit);
    void Play(const Node& effect);
    void OnClick();
    Child<Sprite> mSprBg{this, "SprBG"}, mSprSuitIcon{this, "SprSuitIcon"};
    Child<Texture> mTexIcon{this, "TexIcon"};
    Child<Label> mLevel{this, "UpLevelBg/Level"};
    Node mSprIcon{this, "SprIcon"}, mUpLevelBg{this, "UpLevelBg"}, mLocked{this, "Locked"}, mEffect{this, "Effect"},
        mHuxiEffect{this, "HuxiEffect"};
    Click mTouch{this, ".", &StarCardItem::OnClick};
    std::uint32_t slotId = 0;
    int slotType = 0;
    bool isFilled = false;
  };
  Node mTemplate{this, "TemplateItem"};
  List<std::unique_ptr<StarCardItem>> mItemList;   // grows to the largest map
};
