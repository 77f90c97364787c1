// Tries skins on.
#include "laboratory/officers/SupportOfficerSkinUILogic.h"

#include "core/device/path_manager.h"
#include "core/doors/toasts.h"
#include "data/global/crew/support_officers.h"
#include "data/global/player/feature_unlocks.h"
#include "data/global/ships/property_texts.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "handlers/crew/support_officers.h"
#include "tables/StdPokemonSkinBase.h"
#include "tables/StdSupportOfficer.h"
#include "tables/StdSupportOfficerSkinBase.h"

// Lists the skins of one officer and lets the player put one on or take it off. OpenUI checks that
// the feature is open, OnOpen takes the officer, and ReloadDatas fills the list and then passes
// through SkinSelect, which sets the edge, the buttons and the texts. Equip merely sends the
// request; the picture changes when the server's answer runs ReloadDatas again.
const TemplateOf<SupportOfficerSkinUILogic> kTemplate{"SupportOfficer/SupportOfficerSkinFrame"};

// Callers should come through here and not call Open directly, or the check of the feature is
// passed over.
void SupportOfficerSkinUILogic::OpenUI(const Row<StdSupportOfficer>& officer) {
  if (!FunctionPreviewHelper::GetIsFunctionVisible(FunctionPreviewHelper::SupportOfficer_Skin))
    return ShowToast(Localise("ID_SupportOfficer_SkinNotOpen"));
  Open<SupportOfficerSkinUILogic>(officer);
}
void SupportOfficerSkinUILogic::OnOpen(const Any& param) {
  if (const auto* officer = param.TryGet<Row<StdSupportOfficer>>()) mOfficer = *officer;
  // Zero makes the next ReloadDatas choose the first skin, so a choice made for an earlier officer
  // isn't carried over.
  mCurSelectSkinID = 0;
}

void SupportOfficerSkinUILogic::PrefabSkin::ReFlesh(const Row<StdSupportOfficerSkinBase>& skin,
                                                    const Row<StdSupportOfficer>& officer) {
  constexpr Colour4 kSilhouette{0, 0, 0, 1};
  const bool isOwned = Datas<SupportOfficers>().IsHaveSupportOfficerSkin(skin->Id);
  mSkin = skin;
  mName->text = Localise(skin->SkinName);
  mPicture->path = PathManager::GetSupportOfficerPath(skin->Erectpicture);
  // Opaque black leaves just the outline of a skin that the player doesn't have.
  mPicture->color = isOwned ? Colour4() : kSilhouette;
  mBg->spriteName = isOwned ? "ZiYuan_TuJianDi" : "ZiYuan_TuJianDi2";
  mLock.SetActive(!isOwned);
  mWear.SetActive(Datas<SupportOfficers>().IsWearSupportOfficerSkin(officer, skin->Id));
}
void SupportOfficerSkinUILogic::PrefabSkin::OnClick() { Owner<SupportOfficerSkinUILogic>().SkinSelect(mSkin->Id); }

void SupportOfficerSkinUILogic::ReloadDatas() {
  if (!mOfficer) return;
  // A skin's Group holds the ID of the officer it belongs to.
  const auto skins = RowsWhere(&StdSupportOfficerSkinBase::Group, mOfficer->ID);
  mSkins.Fill(skins.size(), [&](PrefabSkin& cell, int i) { cell.ReFlesh(skins[i], mOfficer); });
  // Keeps the choice over a reload. With skins 501 and 502, a choice of 0 becomes 501 and 502
  // stays 502; with no skins it stays 0. SkinSelect has to run after Fill because it marks the
  // filled cells.
  SkinSelect(mCurSelectSkinID || skins.empty() ? mCurSelectSkinID : skins[0]->Id);
}
// Takes 0 as well: then no button is shown and the source text is empty.
void SupportOfficerSkinUILogic::SkinSelect(int skin) {
  mCurSelectSkinID = skin;
  for (int i = 0; i < mSkins.Size(); ++i) mSkins[i].mEdge.SetActive(mSkins[i].mSkin->Id == skin);
  const auto& officers = Datas<SupportOfficers>();
  const bool isOwned = skin && officers.IsHaveSupportOfficerSkin(skin);
  // At most one of the two buttons appears: Wear for an owned skin that is off, TakeOff for the
  // worn one, and neither for a skin that isn't owned.
  const bool isWorn = isOwned && officers.IsWearSupportOfficerSkin(mOfficer, skin);
  mWear.SetActive(isOwned && !isWorn);
  mTakeOff.SetActive(isWorn);
  const auto source = FindMetaData<StdPokemonSkinBase>(skin);   // that table tells it of all skins
  mGetDesc->text = source && !isOwned ? Localise(source->SourceDescribe) : "";
  RefreshAttrs(FindMetaData<StdSupportOfficerSkinBase>(skin));
}
void SupportOfficerSkinUILogic::RefreshAttrs(const Row<StdSupportOfficerSkinBase>& skin) {
  // The skill's attributes come first and the skin's own description is the last line. A missing
  // row empties the list.
  List<std::string> lines = skin ? GameUtil::GetSkillBufferAttributeList(skin->Skill) : List<std::string>();
  if (skin && !skin->Describe.empty()) lines.push_back(Localise(skin->Describe));
  mSkinAttrs.Fill(lines.size(), [&](PrefabSkinAttr& line, int i) { line.mDesc->text = lines[i]; });
}
// Relies on SkinSelect having shown a button, which it does just for an owned skin, so the chosen
// ID isn't 0 here.
void SupportOfficerSkinUILogic::Equip(bool isWorn) {
  SendToServerSUPPORT_OFFICER_EQUIP_SKIN(std::uint32_t(mOfficer->ID), std::uint32_t(mCurSelectSkinID), isWorn);
}
