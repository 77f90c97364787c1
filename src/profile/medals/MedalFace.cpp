// Draws medals from the rules and from what the player has.
#include "profile/medals/MedalFace.h"

#include "core/device/path_manager.h"
#include "core/doors/tips.h"
#include "core/lookups/ship_names.h"
#include "core/scenes/scene_objects.h"
#include "data/global/player/medals.h"
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_MEDAL_WALL.h"
#include "tables/StdMedalAchieveMent.h"
#include "tables/StdMedalCondition.h"
#include "tables/StdMedalDrop.h"
#include "tables/StdMedalRank.h"
#include "ui/framework/touch.h"

// Turns medal ids into pictures and texts. The condition row for a medal and rank is found by
// going through the rows of that medal, and is empty if none has the rank. ShowMedal draws a medal
// with ranks and ShowDrop one without, and both hand their pictures to ShowPictures.
// MedalWallMember draws its face through these two, adds the player's count or progress, and keeps
// the description for the tip shown while it is pressed.
Row<StdMedalCondition> GetStdMedalCondition(std::uint32_t medalId, std::uint32_t rank) {
  for (const auto& row : RowsWhere(&StdMedalCondition::MedalID, std::int32_t(medalId)))
    if (row->Rank == std::int64_t(rank)) return row;
  return Row<StdMedalCondition>();
}

static std::string PictureOf(const std::string& name) {
  // An empty name stays empty; otherwise a path would be built that names no picture.
  return name.empty() ? "" : PathManager::GetMedalWallPath(name);
}
void MedalFace::ShowPictures(const std::string& icon, const std::string& ground, const std::string& effect) {
  mIcon->path = PictureOf(icon);
  mIconBG->path = PictureOf(ground);
  GameUtil::CreateParticle(mEffect, effect);
}
void MedalFace::ShowMedal(std::uint32_t medalId, std::uint32_t rank) {
  const auto medal = FindMetaData<StdMedalAchieveMent>(int(medalId));
  const auto condition = GetStdMedalCondition(medalId, rank);
  const auto badge = FindMetaData<StdMedalRank>(int(rank));
  // A missing row blanks its fields instead of leaving them, so a cell drawn again shows nothing
  // of its former medal.
  mName->text = medal ? ToText(medal->MedalName) : "-";
  mType->spriteName = medal ? GameUtil::GetUIShipType(medal->WarshipType, 1) : "";
  mRank->spriteName = badge ? badge->RankResource : "";
  mAbout.Set(&Label::text, condition ? ToText(condition->Describe) : "");
  condition ? ShowPictures(condition->RankIcon, condition->RankIcons, condition->RankEffect) : ShowPictures("", "", "");
}
void MedalFace::ShowDrop(const StdMedalDrop& drop) {
  mName->text = ToText(drop.Name);
  // These medals have neither ship type nor rank, so both sprites are cleared.
  mType->spriteName = mRank->spriteName = "";
  mAbout.Set(&Label::text, ToText(drop.Describe));
  ShowPictures(drop.Resource, drop.Resources, drop.Effect);
}

void MedalWallMember::Init() { AddPressCallback(mRoot, {this, &MedalWallMember::OnPress}); }
void MedalWallMember::OnPress(SceneObject& pressed, bool isPressed) {
  isPressed ? ShowBattleTip({.Desc = mDescribe, .mType = Tip_Top}, &pressed) : HideBattleTip();
}

void MedalWallMember::StdMedalReloadDatas(const StdMedalAchieveMent& medal) {
  const auto own = ValueAt(Datas<Medals>().MedalList, std::uint32_t(medal.ID));
  // A medal not yet earned is drawn as rank 1 with a count of 0.
  const std::uint32_t rank = own ? own->Rank : 1, count = own ? own->Count : 0;
  ShowMedal(std::uint32_t(medal.ID), rank);
  const auto condition = GetStdMedalCondition(std::uint32_t(medal.ID), rank);
  const int needed = condition ? condition->Value : 0;   // 0: there is no higher rank
  mDescribe = condition ? ToText(condition->Describe) : "";
  // A count of 7 with 20 needed fills 0.35 of the bar; 25 of 20 stops at full, though the text
  // still says 25/20. With 0 needed the bar is full and the text tells the maximum.
  mExpProgressBar->Set(needed > 0 ? std::min(float(count) / float(needed), 1.0f) : 1);
  mProgress->text = needed > 0 ? Format("{0}/{1}", count, needed) : Localise("ID_UtilityMax_1");
  mCount->text = "";
}
void MedalWallMember::StdMedalFeatReloadDatas(const StdMedalDrop& drop) {
  const auto own = ValueAt(Datas<Medals>().MedalFeatList, std::uint32_t(drop.ID));
  ShowDrop(drop);
  mDescribe = ToText(drop.Describe);
  mCount->text = Localise("ID_Owner_Counter", own ? own->Count : 0);
}
