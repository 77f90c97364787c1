// The skins of a pet's kind: how she looks in each, what it adds, and where the others come from.
#pragma once
#include "handlers/crew/pets.h"
#include "ui/framework/screen.h"

struct StdPokemonSkinBase;
namespace PROTO_POKEMON {
struct TPokemonData;
}

class PetSkinUILogic : public Screen {
 public:
  void Show(const PROTO_POKEMON::TPokemonData& pet);
  void ForgetChoice() { mCurSelectPetuId = 0; }   // the next time the worn one is chosen

 private:
  struct PrefabSkin : GUIGridCell {
    Child<Label> mName{this, "lblName"};
    Child<Texture> mSkin{this, "texSkin"};
    Child<Sprite> mBg{this, "sprBg"};
    Node mMask{this, "sprMask"}, mWear{this, "sprWear"}, mEdge{this, "sprEdge"};
    Click mClick{this, ".", &PrefabSkin::OnClick};
    void OnClick();
    Row<StdPokemonSkinBase> mRow;
  };
  struct PrefabSkinAttr : GUIGridCell {
    Child<Label> mDesc{this, "lblDesc"};
  };
  void SkinSelect(int skin);
  void OnClickWear();
  void OnClickTakeOff();
  void OnClickHelp();

  Node mNoSkin{this, "goNoSkin"}, mHaveSkin{this, "goHaveSkin"};
  GUIGrid<PrefabSkin> mSkins{this, "listGrdSkins", "prefabSkin"};
  GUIGrid<PrefabSkinAttr> mSkinAttrs{this, "listGrdSkinAttr", "prefabSkinAttr"};
  Child<Label> mGetDesc{this, "lblGetDesc"};
  Click mWearButton{this, "btnWear", &PetSkinUILogic::OnClickWear, "ID_PokemenSkin_Wear"};
  Click mTakeOffButton{this, "btnTakeOff", &PetSkinUILogic::OnClickTakeOff, "ID_PokemenSkin_TakeOff"};
  Click mHelpButton{this, "btnHelp", &PetSkinUILogic::OnClickHelp};
  std::uint32_t mCurSelectPetuId = 0;
  int mCurSelectSkinID = 0, mWornSkin = 0;   // 0: none
};
