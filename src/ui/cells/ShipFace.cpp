// Finds a ship's signs by her grades.
#include "ui/cells/ShipFace.h"

#include "core/lookups/feature_switches.h"
#include "core/lookups/nations.h"
#include "core/lookups/player_names.h"
#include "core/lookups/ship_grades.h"
#include "core/scenes/scene_objects.h"
#include "data/global/ships/AWarship.h"
#include "messages/PROTO_WARSHIP.h"
#include "tables/StdWarship.h"
#include "ui/cells/ship_pictures.h"

// Turns a ship's table row, rank and honour into sprite names and writes them to the nodes that
// the template has. An empty name hides its sprite, so a sign that this ship lacks doesn't linger
// from the one before. A ship without a table row hides the whole cell. Show ends by clearing the
// darkness, so Darken(true) has to be called after it, not before.
static void Show(const Child<Sprite>& sprite, const std::string& name) {   // no name hides it
  sprite.SetActive(!name.empty());
  sprite.Set(&Sprite::spriteName, name);
}

void ShipFace::Show(const AWarship& ship, Look look) {
  const auto row = ship.GetStdWarship();
  SetRootActive(bool(row));
  if (!row) return;
  const int rank = int(ship.Rank());
  mName.Set(&Label::text, ToText(row->name));
  mName.Set(&Label::color, GameUtil::GetShipNameColor(row->level));
  mName.Set(&Label::effectColor, GameUtil::GetShipNameEffectColor(row->level));
  mTypeName.Set(&Label::text, PlayerShipHelper::GetShipTypeName(row->type));
  // The picture is handed over by reference, so a template without one has to be left out here.
  if (mPicture) SetShipPicture(ship, *mPicture);
  const bool isElite = ship.Warship->Elitewarship == 1;
  ::Show(mType,
         look == Cell ? PlayerShipHelper::GetNewShipType_D(row->type) : GameUtil::GetUIShipType(row->type, isElite));
  ::Show(mElite, GameUtil::GetWarShipEliteStatus(row, isElite));
  ::Show(mFlag, AuditIsOpen() ? "" : GameUtil::GetFlagName(row->State, CountryType_Large));
  ::Show(mFrame, look == Cell ? PlayerShipHelper::SetInfoNewByStage(rank, row->level)
                              : PlayerShipHelper::SetInfoTyStage(rank, row->level));
  ShowStars(*row, look);
  ShowLeaf(rank, row->level, look);
  ShowHonour(int(ship.HonorType()));
  Darken(false);
}

// The stars she has and the slots up to her maximum are separate sprites; a count of 0 hides its
// own sprite only.
void ShipFace::ShowStars(const StdWarship& ship, Look look) {
  const auto starsOf = [look](int stars, bool isSlot) {
    constexpr int kMost = 6;   // that the lists' own signs know
    // In a list, 5 stars take the lists' own sign, while 7 fall back to the sign of the pages, as
    // the lists' family ends at 6.
    return look == Cell && stars <= kMost ? GameUtil::GetLevelStarSprint(stars, isSlot)
                                          : GameUtil::GetUIStarLevelName(stars, isSlot);
  };
  ::Show(mStars, ship.level > 0 ? starsOf(ship.level, false) : "");
  ::Show(mStarSlot, ship.maxStar > 0 ? starsOf(ship.maxStar, true) : "");   // how far she can rise
}

void ShipFace::ShowLeaf(int rank, int level, Look look) {
  const std::string ground = look == Cell ? PlayerShipHelper::GetNewRankStageName(rank, level)
                                          : PlayerShipHelper::GetRankStageName(rank, level);
  // Hiding the parent node hides the ground, sign and number together, so these are written below
  // without a test of their own.
  mLeaf.SetActive(!ground.empty());
  mLeafGround.Set(&Sprite::spriteName, ground);
  mLeafSign.Set(&Sprite::spriteName, PlayerShipHelper::GetRankStageAddName(rank, level));
  mLeafText.Set(&Label::text, Format("+{0}", PlayerShipHelper::GetYeZiLevel(rank, level)));
}

void ShipFace::ShowHonour(int type) {
  constexpr int kGold = 3;
  // The particle call below needs the node itself, so a template without it has to leave first.
  if (!mHonour) return;
  ::Show(mHonour, type > 0 ? GameUtil::GetShipHonorTypeSprite(type) : "");
  // Called for every type, with an empty name unless she is gold, since the same cell may have
  // shown a gold ship before.
  GameUtil::CreateParticle(&mHonour.Object(),
                           type == kGold ? "YRLA_ui_ShipHonorTypeRankPanelHonorTypeSp_HonorTypeSp" : "");
}

void ShipFace::Darken(bool isDark) {
  const Colour4 colour = isDark ? Colour4{0.28f, 0.34f, 0.42f, 1} : Colour4();
  mPicture.Set(&Texture::color, colour);
  // Her name, type, frame and leaf keep their colours; only the picture, flag and stars change.
  for (const auto* sprite : {&mFlag, &mStars, &mStarSlot}) sprite->Set(&Sprite::color, colour);
}
