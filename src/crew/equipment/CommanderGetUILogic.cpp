// Celebrates new pieces.
#include "crew/equipment/CommanderGetUILogic.h"

#include "core/device/path_manager.h"
#include "core/lookups/pick.h"
#include "core/sound/ui_sound_player.h"
#include "data/global/crew/commander_equips.h"
#include "data/tables/meta_data.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_MEMBER.h"
#include "tables/StdMemberCEquipItem.h"
#include "tables/StdMemberCEquipLib.h"
using PROTO_MEMBER::TMemberEquipInfo;

// Shows a queue of pieces one at a time and closes once it is used up. Opening copies the list and
// then takes the same path as a touch, so an empty list closes at once. Each piece is taken off
// the front, filled in and brought on by two tweens; the end of the first turns on the effect and
// the sound.
const TemplateOf<CommanderGetUILogic> kTemplate{"Commonder/CommanderGetFrame"};

void CommanderGetUILogic::OnOpen(const Any& param) {
  const auto* equips = param.TryGet<List<Ref<TMemberEquipInfo>>>();
  if (!equips) return;
  mListEquips = *equips;
  ClickMask();
}
// With two pieces, opening shows the first, one touch the second, and the next touch closes.
void CommanderGetUILogic::ClickMask() { mListEquips.empty() ? Close() : ShowNext(); }

void CommanderGetUILogic::ShowNext() {
  const auto told = mListEquips.front();
  // Taken off before anything can return, so that skipping a piece below still shortens the queue
  // and comes to an end.
  mListEquips.erase(mListEquips.begin());
  const auto known = Datas<CommanderEquips>().GetCommanderEquipInfo(told->EquipSID);
  // The store's record goes first; the one handed over serves when the store doesn't have that
  // SID.
  const TMemberEquipInfo& piece = known ? *known : *told;
  const auto kind = GetMetaData<StdMemberCEquipItem>(int(piece.EquipStdID));
  // A piece of unknown kind is passed over as if touched away, which closes the screen if it was
  // the last.
  if (!kind) return ClickMask();
  const int star = int(piece.EquipStar);
  mIcon->path = PathManager::GetCommanderEquipIconPath(kind->EquipIcon);
  mName->text = Localise(kind->EquipName);
  mBand->spriteName =
      Pick(kind->EquipColor, 1, {"zhg_pinzhishezi", "zhg_pinzhishecheng", "zhg_pinzhishehong"}, "zhg_pinzhishezi");
  mSkill->text = EquipSkillText(*kind, star);
  const auto properties = PropertiesOf(piece, star);
  mProperties.Fill(properties.size(), [&](PrefabEquipProp& row, int i) { row.Reflesh(*properties[i], star); });
  // The piece before may have left it on; it has to wait for the end of this entry.
  mEffect.SetActive(false);
  mEntry->onFinished = {this, &CommanderGetUILogic::OnSprTwpFinish};
  mEntry->Play(true);
  mEntry->ResetToBeginning();
  mEntry->Play(true);
  mInfo->Play(true);
  mInfo->ResetToBeginning();
  mInfo->Play(true);
}
void CommanderGetUILogic::OnSprTwpFinish() {
  constexpr int kFanfare = 110;   // of StdUiSound
  mEffect.SetActive(true);
  UISoundPlayer::PlayUISound(kFanfare);
}
