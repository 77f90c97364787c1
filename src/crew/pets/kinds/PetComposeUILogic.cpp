// Makes a pet of tokens, or leads to where its kind is found.
#include "crew/pets/kinds/PetComposeUILogic.h"

#include "core/lookups/items.h"
#include "crew/pets/PetAttrPreviewUILogic.h"
#include "crew/pets/PetUILogic.h"
#include "data/global/items/cost.h"
#include "data/global/pets/pet_rules.h"
#include "engine/lang/localise.h"
#include "handlers/crew/pets.h"
#include "tables/StdPokemonSpe.h"
#include "ui/common/QuickUI.h"

const TemplateOf<PetComposeUILogic> kTemplate{"PetFrameSub/PetCompose"};

void PetComposeUILogic::OnOpen(const Any& param) {
  if (const int* kind = param.TryGet<int>()) mId = *kind;
}

static std::string BaseValues(const StdPokemonSpe& kind) {   // texts, perhaps several
  std::string all;
  const std::string texts = ToText(kind.BasePropDesc);
  for (std::size_t begin = 0; begin <= texts.size();) {
    const std::size_t end = std::min(texts.find('|', begin), texts.size());
    all += (all.empty() ? "" : "          ") + Localise(texts.substr(begin, end - begin));
    begin = end + 1;
  }
  return all;
}

void PetComposeUILogic::ReloadDatas() {
  constexpr Colour4 kLacking{0.67058825f, 0.85490197f, 0.9411765f, 1}, kEnough{0.99607843f, 0.89411765f, 0.5803922f, 1};
  const auto kind = FindMetaData<StdPokemonSpe>(mId);
  if (!kind) return Close();
  const auto skills = PetSkillsOfKind(mId);
  mPetSkillItems.Fill(skills.size(), [&](PetSkillItem& cell, int i) { cell.Init(skills[i], 1); });
  mPetName->text = ToText(kind->name);
  mPetIcon->figure = ToText(kind->bigpic1);
  mBaseAttrValue->text = BaseValues(*kind);
  const CostItem tokens = PetTokens(mId);
  mCanCompose = tokens.mCount > 0 && tokens.IsInStore();
  mPetCanCompos.SetActive(mCanCompose);
  mToken->path = tokens.mCount ? GameUtil::GetItemIcon(tokens.itemId) : "";
  mPetItemCout->text = tokens.mCount ? Localise("ID_PetComNeedNum", tokens.Held(), tokens.mCount) : "";
  mPetItemCout->color = mCanCompose ? kEnough : kLacking;
  mComposeButton.SetActive(mCanCompose || ToText(kind->IsJump) == "1");
  const std::string there = Localise(kind->JumpDescribe);
  mComposeButton.SetText(mCanCompose ? Localise("ID_PetComposeButtonName")
                                     : (there.empty() ? Localise("ID_PetGoToShop") : there));
}

void PetComposeUILogic::OnClickComposeButton() {
  const auto kind = FindMetaData<StdPokemonSpe>(mId);
  const std::string jump = kind ? ToText(kind->JumpID_param) : "";
  if (!mCanCompose && !jump.empty() && !QuickUI::HasQuickUI(std::atoi(jump.c_str()))) return;
  if (mCanCompose) SendToServerPokemonComposite(std::uint32_t(mId));
  Close();
  if (mCanCompose) return;
  auto& pets = GetUI<PetUILogic>();
  if (jump.empty()) return pets.GoToShop();
  pets.ComeBackHere();
  QuickUI::ShowQuickUI(jump);
}
void PetComposeUILogic::OnClickAttrPre() { Open<PetAttrPreviewUILogic>(mId); }
