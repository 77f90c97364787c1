// Shows how far each group is.
#include "crew/pets/kinds/PetCollectUILogic.h"

#include "core/device/path_manager.h"
#include "core/lookups/player_names.h"
#include "data/global/items/items_in_a_row.h"
#include "data/global/pets/pet_rules.h"
#include "data/global/pets/pets.h"
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "tables/StdPokemonCollect.h"
#include "tables/StdPokemonCollectGiftGroup.h"
#include "tables/StdPokemonSpe.h"
#include "ui/common/help.h"
#include "ui/common/tips/ItemPreviewUILogic.h"

const TemplateOf<PetCollectUILogic> kTemplate{"PetFrameSub/PetCollectFrame"};

void PetCollectUILogic::ReloadDatas() {
  const auto groups = EveryRow<StdPokemonCollect>();
  mGroups.Fill(groups.size(), [&](PrefabPetGroup& cell, int i) { cell.Update(groups[i]->Id); });
}
void PetCollectUILogic::OnbtnHelpClick() { ShowHelp("ID_PetCollect_FunDesc"); }
void PetCollectUILogic::OnbtnInfoClick() { PushUIBase(&*mShowProp); }

// A group

void PetCollectUILogic::PrefabPetGroup::Update(int id) {
  const auto group = GetMetaData<StdPokemonCollect>(id);
  mGroupName->text = Localise(group->GroupName);
  mBanner->spriteName = Format("shouJiBanner0{0}", std::max(1, group->Colour - 2));   // from blue, 3
  const auto kinds = Where(GetPropertyList<int>(group, "RealId"),
                           [](int kind) { return kind >= 1 && FindMetaData<StdPokemonSpe>(kind); });
  mPets.Fill(kinds.size(), [&](PrefabPet& cell, int i) { cell.Update(kinds[i]); });
  const auto props = PokemonPropDatas(id);
  mProps.Fill(props.size(), [&](PrefabProp& line, int i) {
    line.mDesc->text = Localise(props[i].IsVaild ? "ID_PetCollect_PropVaild" : "ID_PetCollect_Prop", props[i].NeedStar,
                                props[i].NeedNum, TextOf(props[i]));
  });
}
void PetCollectUILogic::PrefabPetGroup::ShowOrHide(bool isOpen) {
  mHide.SetActive(isOpen);
  mShow.SetActive(!isOpen);
  mInfo.SetActive(isOpen);
  Owner<PetCollectUILogic>().mGroups.Reposition();
}

// A kind

void PetCollectUILogic::PrefabPet::Update(int id) {
  const auto kind = GetMetaData<StdPokemonSpe>(id);
  const bool isClaimed = Datas<Pets>().PokemonClaimedReward(std::uint32_t(id));
  const bool isOwned = isClaimed || Datas<Pets>().HavePetByStdId(std::uint32_t(id));
  mKind = id;
  mName->text = ToText(kind->name);
  mPet->path = PathManager::GetPokemonPath(kind->pic1);
  mPet->color = isOwned ? Colour4() : Colour4{0, 0, 0, 1};
  mNotGet.SetActive(!isOwned);
  mGeted.SetActive(isClaimed);
  mClaim.SetActive(isOwned && !isClaimed);
  mGlow.SetActive(isOwned && !isClaimed);
  mPreview.SetActive(!isOwned);
  const int stars = Datas<Pets>().GetPetMaxStar(id);
  mStar.SetActive(isOwned && stars > 0);
  mStar->spriteName = GameUtil::GetLevelStarSprint(stars, false);
}
void PetCollectUILogic::PrefabPet::OnbtnPreviewRewardClick() {
  const auto kind = GetMetaData<StdPokemonSpe>(mKind);
  const auto gifts = FindMetaData<StdPokemonCollectGiftGroup>(kind->GigtGroup);
  List<ItemPreviewUILogic::Item> items;
  for (const CostItem& item : gifts ? ItemsInARow(*gifts, "item_id_", "item_num_") : List<CostItem>())
    items.push_back({item.itemId, item.mCount});
  ItemPreviewUILogic::OpenUI(Localise("ID_PetCollect_PreviewRewardTitle"), items);
}
