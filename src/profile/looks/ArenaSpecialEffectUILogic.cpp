// Nothing changes here before the server has said so.
#include "profile/looks/ArenaSpecialEffectUILogic.h"

#include "core/device/path_manager.h"
#include "core/scenes/scene_objects.h"
#include "core/text/numbers.h"
#include "data/global/battle/arena_items.h"
#include "data/tables/meta_data.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_CLIENT_ARENA_SPECIAL_EFFECT.h"
#include "tables/StdArenaSpecialEffect.h"
#include "tables/StdPropShow.h"
#include "ui/common/QuickUI.h"
#include "ui/common/help.h"
#include "ui/reveals/effect_layers.h"

// Shows the arena effects of one kind, with the chosen one in detail and its preview playing.
// ReloadDatas fills the tabs and cells, settles on a choice and ends in ShowChosen, which writes
// the properties and sets up the buttons. Clicks on those only send requests or jump elsewhere;
// the marks change when the list message brings ReloadDatas back. Having an effect, using its
// properties and showing it are separate states, read from the store each time.
const TemplateOf<ArenaSpecialEffectUILogic> kTemplate{"ArenaSpecialEffectFrame"};

// Clearing mPreviewed as well makes the preview start afresh, even if the choice falls on the same
// effect as last time.
void ArenaSpecialEffectUILogic::OnOpen(const Any&) { mSelected = mPreviewed = 0; }

// Percent values come in hundredths: 250 gives "+2.5%" and -250 gives "-2.5%". Amounts are
// multiplied by Conversion, where 0 counts as 1: 5 with a Conversion of 0.5 gives +2.5 before the
// unit. Other modes show the value as it is.
static std::string ValueOf(int mode, int value, const StdPropShow& property) {
  enum { Percent = 2, Amount };
  if (mode == Percent) return Format(value >= 1 ? "+{0}%" : "{0}%", float(value) / 100);
  if (mode != Amount) return Format("+{0}{1}", value, property.Display);
  const float factor = property.Conversion != 0 ? property.Conversion : 1;
  const float shown = GameUtil::Round(factor * float(value), 2);
  return Format(shown > 0 ? "+{0}{1}" : "{0}{1}", shown, property.Display);
}

void ArenaSpecialEffectUILogic::ReloadDatas() {
  static constexpr const char* kKinds[] = {"ArenaSpecialEffectKillReport", "ArenaSpecialEffectKillEffect"};
  const auto& store = Datas<ArenaSpecialEffects>();
  mKinds.Fill(std::size(kKinds), [](Tab& tab, int i) { tab.mLabel->text = Localise(kKinds[i]); });
  const auto effects = store.GetArenaSpecialEffectList(mKinds.CurTagIndex());
  // A choice already made survives a reload; only 0 falls to the first effect in the list.
  if (!mSelected && !effects.empty()) mSelected = effects[0]->ID;
  mEffects.Fill(effects.size(), [&](AraneSpecicalItem& cell, int i) {
    const auto& row = *effects[i];
    // Empty for an effect the player does not have, so it is tested before its flags are read.
    const auto own = store.GetArenaSpecialEffectData(std::uint32_t(row.ID));
    cell.mId = row.ID;
    cell.mName->text = Localise(row.Name);
    cell.mIcon->path = PathManager::GetUserArenaEffectPath(row.SmallPicture);
    cell.mSelect.SetActive(row.ID == mSelected);
    cell.mLock.SetActive(!own);
    cell.mUsed.SetActive(own && own->IsEquip);
    cell.mShown.SetActive(own && own->IsShow);
  });
  ShowChosen();
}
void ArenaSpecialEffectUILogic::AraneSpecicalItem::OnClickItem() {
  auto& panel = Owner<ArenaSpecialEffectUILogic>();
  panel.mSelected = mId;
  // The whole panel is reloaded, because the old cell must lose its mark as the new one gets it.
  panel.ReloadDatas();
}

void ArenaSpecialEffectUILogic::ShowChosen() {
  const auto row = FindMetaData<StdArenaSpecialEffect>(mSelected);
  // Done before the row is tested, so that an old preview goes even when nothing can be chosen.
  ShowPreview();
  if (!row) {   // none of this kind is out yet
    for (const auto* label : {&mName, &mHeading, &mProperties, &mValues}) (*label)->text = "";
    mFace.SetActive(false);
    mUse.SetActive(false);
    return;
  }
  const auto own = Datas<ArenaSpecialEffects>().GetArenaSpecialEffectData(std::uint32_t(mSelected));
  // The three lists belong together by index, so modes and values must be at least as long as ids.
  const auto ids = GetPropertyList<std::int32_t>(row, "PropID"), modes = GetPropertyList<std::int32_t>(row, "PropMode"),
             values = GetPropertyList<std::int32_t>(row, "PropValue");
  std::string names, amounts;
  // Ids of 0 or less and unknown properties are skipped in both texts, which keeps the names level
  // with their amounts: of the ids 3, 0, 7, two lines remain in each if both rows exist.
  for (std::size_t i = 0; i < ids.size(); ++i)
    if (const auto property = ids[i] > 0 ? FindMetaData<StdPropShow>(ids[i]) : Row<StdPropShow>()) {
      names += ToText(property->Name) + "\n";
      amounts += ValueOf(modes[i], values[i], *property) + "\n";
    }
  const bool isUsed = own && own->IsEquip;
  mName->text = Localise(row->Name);
  mProperties->text = names;
  mValues->text = amounts;
  mHeading->text = names.empty() ? "" : Localise("ArenaSpecialEffectKillPro");
  mValues->color = isUsed ? Colour4{1, 0.59f, 0.19f, 1} : Colour4{0.58f, 0.83f, 1, 1};

  const std::uint32_t id = std::uint32_t(mSelected);
  mFace.SetActive(bool(own));
  // An effect he lacks keeps the button only if the table names a place to go for it.
  mUse.SetActive(own || !row->Jump.empty());
  if (!own) {
    // The row's Jump is copied into the action, which runs only later, on the click.
    Offer(mUse, Localise("ArenaSpecialEffectJump"), [jump = row->Jump] { QuickUI::ShowQuickUI(jump); });
    return;
  }
  mFace.SetText(Localise(own->IsShow ? "ArenaSpecialEffectKillUnUseFace" : "ArenaSpecialEffectKillUseFace"));
  // Id and state are captured as shown, so the click does what the button's text says.
  Offer(mUse, Localise(isUsed ? "ArenaSpecialEffectKillUnUsePro" : "ArenaSpecialEffectKillUsePro"),
        [id, isUsed] { isUsed ? SendArenaSpecialEffectUnEquipReport(id) : SendArenaSpecialEffectEquipReport(id); });
}
void ArenaSpecialEffectUILogic::ShowPreview() {
  const auto row = FindMetaData<StdArenaSpecialEffect>(mSelected);
  // Stores the new choice and compares the old one. After choosing 5, the first call gets 0 back
  // and plays it; the next reload gets 5 and leaves the effect running.
  if (std::exchange(mPreviewed, mSelected) == mSelected) return;
  GameUtil::CreateParticle(&*mPreview, row ? row->EffectName : "");
  mPreview->Get<UIParticleLayer>()->Refresh();   // over the picture
}
void ArenaSpecialEffectUILogic::OnFace() {
  const std::uint32_t id = std::uint32_t(mSelected);
  const auto own = Datas<ArenaSpecialEffects>().GetArenaSpecialEffectData(id);
  // Without ownership nothing is sent; otherwise the stored flag decides between showing and
  // hiding.
  if (own) own->IsShow ? SendArenaSpecialEffectUnEquipKillEffect(id) : SendArenaSpecialEffectEquipKillEffect(id);
}
void ArenaSpecialEffectUILogic::OnHelp() { ShowHelp("ArenaSpecialEffectKillwanfashuoming"); }
