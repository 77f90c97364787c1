// The top level has no next one.
#include "social/friends/bonds/PartnerPrivilegeDialog.h"

#include "data/global/records.h"
#include "data/global/social/companions.h"
#include "engine/lang/localise.h"
#include "engine/widgets/label.h"
#include "engine/widgets/picture.h"
#include "messages/PROTO_COMPANION.h"
#include "messages/PROTO_FRIEND.h"
#include "social/friends/bonds/bonds.h"
#include "tables/StdRelationshipClient.h"
#include "ui/chat/chat_texts.h"

// Puts the bond's name, level and effects into the dialog, and below them what the level after
// this one adds. The title depends on a flag in Companions that is cleared as it is read, so the
// greeting lasts until the next reload.
void PartnerPrivilegeDialog::ReloadDatas() {
  const auto partner = Datas<Companions>().GetPartnerData();
  if (!partner) return;
  const Bond& bond = *FindBond(partner->Companion);
  const int level = int(partner->Companion->unLevel);
  // Read after the test for a partner, so that a call without one does not use up the greeting.
  const bool isNew = std::exchange(Datas<Companions>().FirstTimePartnerOpen, false);
  mTitle->text =
      isNew ? PutIn(Localise("ID_Partner_Welcome_Title"), {AsTyped(partner->Data->name.Get()), Localise(bond.name)})
            : Localise(bond.privileges);
  mPartnerLevel->text = Localise(bond.level, level);
  mMainIcon->spriteName = bond.largeIcon;
  if (const auto row = GetStdRelationShipClient(bond.type, level)) mUnlockValue->text = row->totaltext;
  const bool isTop = level >= bond.Top();
  mLockLabel->text = Localise(isTop ? "ID_Partner_MaxLevel" : "ID_Partner_LockEffect");
  // At level 4 of 5 these are the effects of level 5. At 5 the list is empty, and so is the grid.
  const auto more = isTop ? List<std::string>() : EffectsOf(bond.type, level + 1);
  mLocked.Fill(more.size(), [&](Line& line, int i) { line.mText->text = more[i]; });
}
