// The bar runs up with what everybody gives.
#include "guild/sciences/GuildScienceUp.h"

#include "core/device/path_manager.h"
#include "data/global/guild/science.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "tables/StdFleetScience.h"

// Shows one science with its level, effect and progress, and below it a card for each way to
// donate. OnOpen sets the id, and each ReloadDatas reads the state again by that id.
const TemplateOf<GuildScienceUp> kTemplate{"GuildFrameSub/UpPanel"};

void GuildScienceUp::OnOpen(const Any& param) {
  if (const int* science = param.TryGet<int>()) mScienceId = *science;
  // Cards left from an earlier opening are started anew. On the first opening there may be none;
  // ReloadDatas makes them.
  for (int i = 0; i < mCards.Size(); ++i) mCards[i].Begin();
}
void GuildScienceUp::ReloadDatas() {
  const ScienceState science = GetScienceState(mScienceId);
  if (!science.row) return;
  mNameLabel->text = ToText(science.row->name);
  mIcon->path = PathManager::GetScienceIconPath(science.row->icon);
  mLevelLabel->text = Localise("ID_GuildScience_Level2", science.level);
  mEffectLabel->text = science.missingGuildLevel ? Localise("ID_GuildScience_SJTJ_NeedLevel", science.missingGuildLevel)
                                                 : GetScienceEffect(science, ScienceWords::Row);
  // Nothing needed means the highest level: the bar is full, and there is no division by zero.
  // Otherwise 150 of 600 gives 0.25.
  mCurProgressBar->Set(science.needed > 0 ? float(double(science.exp) / double(science.needed)) : 1);
  mProgressLabel->text =
      science.needed > 0 ? Format("{0}/{1}", science.exp, science.needed) : Localise("ID_GuildScience_MaxLevel");
  const auto ways = DonationsFor(mScienceId);
  mCards.Fill(ways.size(), [&](GuildScienceDonateItem& card, int i) { card.UpdataInfo(mScienceId, ways[i], i); });
}
