// A card for each science.
#include "guild/sciences/GuildScienceUILogic.h"

#include "core/device/path_manager.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "engine/widgets/controls.h"
#include "guild/GuildMainUILogic.h"
#include "guild/sciences/GuildScienceUp.h"
#include "tables/StdFleetScience.h"

// Fills a tab of the guild's main screen with a cell for each row of StdFleetScience. The row
// gives the name, icon and highest level, while GetScienceState adds how far the guild is. A cell
// keeps just the science's id, which its button passes on to GuildScienceUp.
const TemplateOf<GuildScienceUILogic> kTemplate{"GuildFrameSub/GuildSciencePanel"};
const TabOf<GuildMainUILogic> kTab{T_FleetScience_Id, "ScienceTab", "ID_FleetScience", typeid(GuildScienceUILogic),
                                   nullptr,           nullptr,      AreSciencesOpen};

void GuildScienceUILogic::ReloadDatas() {
  const auto sciences = EveryRow<StdFleetScience>();
  // Goes by the table and not by what the guild has, so sciences that aren't known yet are listed
  // too.
  mSciences.Fill(sciences.size(),
                 [&](GuildScienceItem& cell, int i) { cell.UpdateInfo(GetScienceState(sciences[i]->id)); });
}

// With three pieces, level 2 takes the second; level 0 or 5 lies outside and takes the last. A
// single piece thus serves every level. A science still locked behind a guild level names that
// level instead.
static std::string DescriptionOf(const ScienceState& science) {   // a piece for each level, or one for all
  if (!science.isKnown && science.row->Unlock) return Localise("ID_GuildScienceUnlockLevel", science.row->Unlock);
  const auto pieces = Split(ToText(science.row->desc), "|");
  const int level = science.level;
  if (pieces.empty()) return "";
  return Localise(pieces[level >= 1 && level <= int(pieces.size()) ? level - 1 : pieces.size() - 1]);
}
void GuildScienceUILogic::GuildScienceItem::UpdateInfo(const ScienceState& science) {
  mScienceId = science.row->id;
  // A science that isn't known never counts as finished, whatever its level says.
  const bool isFinished = science.isKnown && science.level >= science.row->MaxLevel;
  mNameLabel->text = ToText(science.row->name);
  mDescLabel->text = DescriptionOf(science);
  const std::string effect = GetScienceEffect(science, ScienceWords::Row);
  // Known but still at level 0: the effect isn't in force yet, so it is worded as what the first
  // level will bring.
  const bool isPromise = science.isKnown && !science.level && !effect.empty();
  mEffectLabel->text = isPromise ? Localise("ID_GuildScience_FirstLevel", effect) : effect;
  mIcon->path = PathManager::GetScienceIconPath(science.row->icon);
  mIcon->color = science.isKnown ? Colour4() : Colour4{0.25f, 0.3f, 0.35f, 1};
  mLevelLabel->text = science.isKnown ? Localise("ID_GuildScience_Level") + ToText(science.level) : "";
  mFinished.SetActive(isFinished);
  // The button gives way to the finished mark. For an unknown science it stays in sight but can't
  // be pressed.
  mUpButton.SetActive(!isFinished);
  mUpButton.SetText(Localise(science.isKnown ? "ID_GuildScience_SJKJ" : "ID_GuildScience_WJS"));
  mUpButton->isEnabled = science.isKnown;
}
void GuildScienceUILogic::GuildScienceItem::OnClickUpButton() { Open<GuildScienceUp>(mScienceId); }
