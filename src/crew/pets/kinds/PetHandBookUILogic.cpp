// Shows the kinds, and composes what can be.
#include "crew/pets/kinds/PetHandBookUILogic.h"

#include "core/device/path_manager.h"
#include "core/doors/toasts.h"
#include "crew/pets/PetUILogic.h"
#include "crew/pets/kinds/PetCollectUILogic.h"
#include "crew/pets/kinds/PetComposeUILogic.h"
#include "data/global/items/cost.h"
#include "data/global/pets/pet_rules.h"
#include "data/global/pets/pets.h"
#include "data/global/player/RedPontStateController.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "engine/widgets/scroll_view.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdPokemonSpe.h"

const TemplateOf<PetHandBookUILogic> kTemplate{"PetFrameSub/PetHandbook"};

static bool HasNews() {
  return HavePetCanCom() && !Datas<RedPontStateController>().HaveState(RedPontStateController::ePetCom);
}
const TabOf<PetUILogic> kTab{Type_HandBookButton, "HandbookButton", "ID_Pet_HandbookButtonName",
                             typeid(PetHandBookUILogic), HasNews};

void PetHandBookUILogic::ShowUI(const Any& param) {
  Datas<RedPontStateController>().AddState(RedPontStateController::ePetCom);
  Screen::ShowUI(param);
  Owner<PetUILogic>().ReloadDatas();
  if (const int kind = Owner<PetUILogic>().TakePetBookJump()) JumpPetID(kind);
}
void PetHandBookUILogic::ReloadDatas() {
  mPetHandBookIds.clear();
  for (const auto& kind : RowsWhere<StdPokemonSpe>([](auto& row) { return row.isshowmap >= 1; }))
    mPetHandBookIds.push_back(kind->Id);
  Sort(mPetHandBookIds, std::less());
  mPetGrid.Fill(mPetHandBookIds.size(), [this](PetHandBookItem& cell, int i) { cell.UpdateItem(mPetHandBookIds[i]); });
}
void PetHandBookUILogic::PetHandBookItem::UpdateItem(int id) {
  constexpr Colour4 kDark{0, 0, 0, 1}, kGrey{0.5f, 0.5f, 0.5f, 1}, kGreen{0, 1, 0, 1};
  const auto kind = GetMetaData<StdPokemonSpe>(id);
  const auto card = FindMetaData<StdItem_Stuff>(kind->itemid);
  const bool isOwned = Datas<Pets>().HavePetByStdId(std::uint32_t(id));
  mId = id;
  mItemIcon->path = PathManager::GetPokemonPath(kind->bigpic1);
  mItemIcon->color = isOwned ? Colour4() : kDark;
  mBGSprite->spriteName = Format("shipcard/{0}", card && isOwned ? std::clamp(card->item_quality - 1, 0, 4) : 0);
  mItemName->text = ToText(kind->name);
  mGetway->text = ToText(kind->getway);
  mStateLabel->text = PetCanCompose(std::uint32_t(id)) ? Localise("ID_PetCanCompose") : "";
  const CostItem tokens = PetTokens(id);
  mNumLabel->text = tokens.mCount ? Localise("ID_PetHandBookPetCount", tokens.Held(), tokens.mCount) : "";
  mNumLabel->color = tokens.IsInStore() ? kGreen : kGrey;
}
void PetHandBookUILogic::PetHandBookItem::OnClickItem() { Open<PetComposeUILogic>(mId); }

void PetHandBookUILogic::JumpPetID(int kind) {
  const auto found = std::find(mPetHandBookIds.begin(), mPetHandBookIds.end(), kind);
  if (found == mPetHandBookIds.end() || mPetHandBookIds.size() < 2) return;
  const float part = float(found - mPetHandBookIds.begin()) / float(mPetHandBookIds.size() - 1);
  if (const auto scroll = mPetGrid.GetParentScrollView()) scroll->SetDragAmount(0, part);
}

void PetHandBookUILogic::OnClickCollect() { Open<PetCollectUILogic>(); }
void PetHandBookUILogic::OnClickComposeAll() {
  List<std::uint32_t> ready;
  for (const int kind : mPetHandBookIds)
    if (const CostItem tokens = PetTokens(kind); tokens.mCount && tokens.IsInStore())
      ready.push_back(std::uint32_t(kind));
  if (ready.empty()) return ShowToast(Localise("ID_PetNotCanCompose"), Refusal);
  SendToServerPokemonCompositeAll(ready);
}
