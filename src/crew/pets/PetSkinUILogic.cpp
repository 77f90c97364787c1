// Tries skins on.
#include "crew/pets/PetSkinUILogic.h"

#include "core/device/path_manager.h"
#include "core/lookups/items.h"
#include "core/sound/ui_sound_player.h"
#include "crew/pets/PetWarehouseUILogic.h"
#include "data/global/pets/pet_rules.h"
#include "data/global/pets/pets.h"
#include "data/global/ships/property_texts.h"
#include "data/tables/meta_data.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_POKEMON.h"
#include "tables/StdPokemonSkinBase.h"
#include "ui/common/help.h"
using PROTO_POKEMON::TPokemonData;

// Show fills the cells and then selects a skin, and a tap on a cell selects another; both end in
// SkinSelect, which redraws the edges, texts, buttons and attribute lines and has the owning
// warehouse draw the big picture. Selecting is only a preview. Wearing and taking off are requests
// to the server, and the worn mark moves when Show runs again with the pet's new data.
void PetSkinUILogic::PrefabSkin::OnClick() {
  if (!mRow->Voice.empty()) UISoundPlayer::PlayUISound(mRow->Voice);
  Owner<PetSkinUILogic>().SkinSelect(mRow->Id);
}

void PetSkinUILogic::Show(const TPokemonData& pet) {
  // The exchange stores the new uid and tells whether the pet has changed. The same pet keeps the
  // skin being tried on through a refresh; another one, or any after ForgetChoice has put 0 here,
  // starts with the skin she wears.
  const bool isAnother = std::exchange(mCurSelectPetuId, pet.pokemon_uid) != pet.pokemon_uid;
  mWornSkin = int(pet.pokemon_skinid);
  const auto skins = GetPokemonSkins(pet.pokemon_stdid);
  mNoSkin.SetActive(skins.empty());
  mHaveSkin.SetActive(!skins.empty());
  mSkins.Fill(skins.size(), [&](PrefabSkin& cell, int i) {
    cell.mRow = skins[i];
    cell.mName->text = Localise(cell.mRow->SkinName);
    cell.mSkin->path = PathManager::GetPokemonPath(cell.mRow->Erectpicture);
    cell.mBg->spriteName = GameUtil::GoodsFrame(cell.mRow->SkinQuality);
    cell.mMask.SetActive(!Datas<Pets>().IsHavePokemonSkin(cell.mRow->Id));
    cell.mWear.SetActive(cell.mRow->Id == mWornSkin);
  });
  SkinSelect(isAnother ? mWornSkin : mCurSelectSkinID);
}

void PetSkinUILogic::SkinSelect(int skin) {
  mCurSelectSkinID = skin;
  for (int i = 0; i < mSkins.Size(); ++i) mSkins[i].mEdge.SetActive(mSkins[i].mRow->Id == skin);
  const auto row = skin ? FindMetaData<StdPokemonSkinBase>(skin) : Row<StdPokemonSkinBase>();
  // Skin 0 has no row and is never owned, so it hides both buttons and the source text. With skin
  // 5 worn, selecting 5 offers taking off, and selecting an owned 7 offers wearing.
  const bool isOwned = skin && Datas<Pets>().IsHavePokemonSkin(skin);
  mGetDesc.SetActive(row && !isOwned);
  mGetDesc->text = row ? Localise(row->SourceDescribe) : "";
  mTakeOffButton.SetActive(isOwned && skin == mWornSkin);
  mWearButton.SetActive(isOwned && skin != mWornSkin);
  List<std::string> lines = row ? GameUtil::GetSkillBufferAttributeList(row->Skill) : List<std::string>();
  if (row && !row->Describe.empty()) lines.push_back(Localise(row->Describe));
  mSkinAttrs.Fill(lines.size(), [&](PrefabSkinAttr& line, int i) { line.mDesc->text = lines[i]; });
  Owner<PetWarehouseUILogic>().RefreshPetBigIcon(std::uint32_t(skin));
}
void PetSkinUILogic::OnClickWear() { SendServerPOKEMON_SKIN(mCurSelectPetuId, std::uint32_t(mCurSelectSkinID)); }
void PetSkinUILogic::OnClickTakeOff() { SendServerPOKEMON_SKIN(mCurSelectPetuId, 0); }
void PetSkinUILogic::OnClickHelp() { ShowHelp("ID_PetSkin_bangzhu"); }
