// Reads the lines of the report in the order in which players look for them.
#include "reports/BattlePersnalTotal.h"

#include "core/lookups/battle_names.h"
#include "core/lookups/report_fields.h"
#include "core/text/colours.h"
#include "data/global/matches/battle_reports.h"
#include "data/global/player/money.h"
#include "data/global/records.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_MATCH.h"
#include "messages/WARSHIP.h"
using PROTO_MATCH::TReportField;
using PROTO_MATCH::TReportPlayer;

// Lays out one player's figures from a battle: feats at the top, then damage done, damage taken
// and counts in three columns, and three totals. The tables here fix which fields appear and in
// what order. Show reads each field through BattleReports::GetReportPlayerField and passes it to
// the cells' InitData, which choose icon, text and colour by field and value.
static constexpr int kFeats[] = {
    EReportField_KillFirst,
    EReportField_KillDouble,
    EReportField_KillThird,
    EReportField_KillUntilDie3,
    EReportField_KillUntilDie4,
    EReportField_KillUntilDie5,
    EReportField_KillUntilDie6,
    EReportField_KillUntilDie7,
    EReportField_GetFlag,
    EReportField_AtkKill,
    EReportField_BuffFire,
    EReportField_BuffWater,
    EReportField_ArtilleryHit,
    EReportField_MineHit,
    EReportField_TorpedoFishHit_Warship,
    EReportField_BreakArmor,
    EReportField_Scabbing,
    EReportField_Crit,
    EReportField_BreakParts,
    EReportField_BreakWeapon,
    EReportField_Lighting,
    EReportField_Assist,
    EReportField_HelpGetFlag,
    EReportField_DefenseFlag,
    EReportField_TorpedoFishHit_Plane,
    EReportField_BomberHit,
};
// This is a range test, so the ids from KillUntilDie3 to KillUntilDie7 must stay together, with no
// other feat's id among them.
static bool IsStreak(int field) { return field >= EReportField_KillUntilDie3 && field <= EReportField_KillUntilDie7; }
static constexpr int kDone[] = {
    EReportField_ArtilleryDamage, EReportField_SubCannosDamage,    EReportField_TorpedoDamage,
    EReportField_MineDamage,      EReportField_TorpedePlaneDamage, EReportField_BomberPlaneDamage,
    EReportField_FireDamage,      EReportField_WaterDamage,        EReportField_MissileDamage,
};
// The first eight follow the order of kDone, so the same weapon stands on the same line in both
// columns. The ninth differs: missile damage there, BeBreakPlane here.
static constexpr int kTaken[] = {
    EReportField_ArtilleryDecHP, EReportField_SubCannosDecHP,    EReportField_TorpedoDecHP,
    EReportField_MineDecHP,      EReportField_TorpedePlaneDecHP, EReportField_BomberPlaneDecHP,
    EReportField_FireDecHP,      EReportField_WaterDecHP,        EReportField_BeBreakPlane,
};
// Apart from AtkKill and BreakPlane, an entry needs its number of shots at the id just before its
// own, because Show reads field - 1.
static constexpr int kCounts[] = {
    EReportField_AtkKill,
    EReportField_BreakPlane,
    EReportField_ArtilleryHit,
    EReportField_SubCannosHit,
    EReportField_TorpedoFishHit_Warship,
    EReportField_MineHit,
    EReportField_TorpedoFishHit_Plane,
    EReportField_BomberHit,
};

// A negative value means that the report doesn't tell this feat: the sprite turns black and the
// number reads ×0. A true 0 has the same grey ×0 but keeps the sprite's normal colour.
void BattlePersnalTotal::BattleTopData::InitData(int field, int value) {
  constexpr Colour4 kSome = ColourOf(220, 235, 235), kNone = ColourOf(171, 171, 171);
  mSprite->spriteName = GameUtil::GetBattleReportFieldSprite(field);
  mSprite->color = value < 0 ? Colour4{0, 0, 0, 1} : Colour4();
  mNum->text = Format("×{0}", std::max(value, 0));
  mNum->color = value > 0 ? kSome : kNone;
  mName->text = GameUtil::GetBattleReportFieldText(field);
}

void BattlePersnalTotal::BattleBottomData::InitData(int field, const std::string& value) {
  constexpr Colour4 kNone = ColourOf(140, 140, 140), kSome = ColourOf(230, 240, 250);
  const std::string icon = GameUtil::GetBattleReportFieldIcon(field);
  // The finished text is compared, so "0/0" is greyed but "0/12", shots without a hit, stays
  // bright.
  const Colour4 colour = value == "0" || value == "0/0" ? kNone : kSome;
  mIcon.SetActive(!icon.empty());
  mIcon->spriteName = icon;
  const float half = mIcon->width / 2, beside = half + 7;
  // Without an icon the name moves left into its room. With an icon 30 wide, the name stands 22 to
  // the right of the icon's position, or 15 to the left of it if there is none.
  mLeftName.Object().position.x = mIcon.Object().position.x + (icon.empty() ? -half : beside);
  mLeftName->text = GameUtil::GetBattleReportFieldText1(field);
  mLeftName->color = colour;
  mRightData->text = value;
  mRightData->color = colour;
  // Every other line gets the sprite, beginning with the first.
  mRightSprite.SetActive(Index() % 2 == 0);
}

// A new entry in kCounts that has no shots must be excluded here, or it would be shown as a pair
// with an unrelated field.
static bool IsHitCount(int field) { return field != EReportField_AtkKill && field != EReportField_BreakPlane; }

void BattlePersnalTotal::Show(const Ref<TReportPlayer>& player, bool hasStreaks) {
  const auto valueOf = [&](int field) { return BattleReports::GetReportPlayerField(player, std::uint32_t(field)); };
  // Negative values become 0 before the cast; otherwise -1 would turn into 4294967295.
  const auto amountOf = [&](int field) { return GameUtil::SpiltMoney(std::uint32_t(std::max(valueOf(field), 0))); };
  List<int> feats(std::begin(kFeats), std::end(kFeats));
  // Works on a copy of kFeats, which leaves 21 of the 26 feats. Cells must therefore index feats,
  // not kFeats.
  if (!hasStreaks) std::erase_if(feats, IsStreak);
  mTop.Fill(feats.size(), [&](BattleTopData& cell, int i) {
    // Without streaks, a feat missing from the player's Fields is passed on as -1, and so is every
    // feat if there is no player. With streaks the value is taken as it is read.
    const bool isTold = hasStreaks || (player && FindBy(player->Fields, &TReportField::id, feats[i]));
    cell.InitData(feats[i], isTold ? valueOf(feats[i]) : -1);
  });
  mRow1->mTitle->text = Localise("ID_PutHurt");
  mRow1->mLines.Fill(std::size(kDone), [&](auto& cell, int i) { cell.InitData(kDone[i], amountOf(kDone[i])); });
  mRow2->mTitle->text = Localise("ID_GetHurt");
  mRow2->mLines.Fill(std::size(kTaken), [&](auto& cell, int i) { cell.InitData(kTaken[i], amountOf(kTaken[i])); });
  mRow3->mTitle->text = Localise("ID_DataTotal");
  mRow3->mLines.Fill(std::size(kCounts), [&](auto& cell, int i) {
    const int field = kCounts[i];   // of shots the number stands before that of hits
    // With 7 hits from 20 shots the line reads "7/20". These pairs skip amountOf, so they have
    // neither its grouping nor its lower limit of 0.
    cell.InitData(field, IsHitCount(field) ? Format("{0}/{1}", valueOf(field), valueOf(field - 1)) : amountOf(field));
  });

  const auto report = Datas<BattleReports>().MBattleReport;
  // The battle type comes from the current report in Datas<BattleReports>, not from the player
  // passed in. In a MobaPVE battle the third total shows AddHP instead of deaths; without a report
  // it shows deaths.
  const bool isGuarding = report && report->BattleType == WARSHIP::emBattleType_MobaPVE;
  mTotal1->mName->text = Localise("ID_AllPutHurt");
  mTotal1->mData->text = amountOf(EReportField_AtkOut);
  mTotal2->mName->text = Localise("ID_AllGetHurt");
  mTotal2->mData->text = amountOf(EReportField_DecHP);
  mTotal3->mName->text = Localise(isGuarding ? "ID_Cure" : "ID_BeHitDie");
  mTotal3->mData->text = amountOf(isGuarding ? EReportField_AddHP : EReportField_Die);
}
