// Shows a paint as the player has it.
#include "ui/cells/ShipPaintItem.h"

#include "core/doors/toasts.h"
#include "core/lookups/items.h"
#include "core/lookups/theme_paintings.h"
#include "core/text/colours.h"
#include "core/text/durations.h"
#include "data/global/player/player.h"
#include "data/global/ships/ShipPaintingHelp.h"
#include "data/global/ships/skins.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SKIN.h"
#include "tables/StdPainting.h"
#include "tables/StdWarship.h"
#include "ui/cells/ship_pictures.h"

// Shows a paint under two ids: its own, which decides ownership and lock, and its look, which
// decides the picture. The private Show writes all that the public methods share, and InitPainting
// and InitAlone then set the signs for "new" and lock. They also write or clear the time label, so
// SetGivePaintDay, which puts a gift's duration there, has to come after them.
constexpr Colour4 kForEver = ColourOf(255, 230, 0), kForATime = ColourOf(250, 150, 60);

int DaysOf(const StdPainting& paint, PaintTime time) {
  return time == Paint_Time_7Day ? paint.validtime_1 : time == Paint_Time_30Day ? paint.validtime_2 : paint.validtime_3;
}

void ShowPaintPicture(Texture& picture, int look, int shipId, int height) {
  const auto paint = FindMetaData<StdPainting>(look);
  // Only a hull paint with a ship given finds a row; all else leaves it null and gets the plain
  // square icon below.
  const auto ship =
      shipId && paint && paint->type == Paint_Paint ? FindMetaData<StdWarship>(shipId) : Row<StdWarship>();
  // A height of 80 becomes 86 on a ship and the width 129; without a ship it stays 80 by 80.
  // Multiplying before dividing keeps the whole numbers from losing the fraction.
  picture.height = ship ? height * 43 / 40 : height;
  picture.width = ship ? picture.height * 3 / 2 : height;
  if (ship)
    SnapShotResManager::SetSnapshotTextureRes(*ship, picture, std::uint32_t(look));
  else
    picture.path = ShipPaintingHelp::GetPaintIcon(look);
}

void ShipPaintItem::Show(const StdPainting& paint, int look) {
  mPaintId = paint.id;
  mLook = look;
  mPaintName->text = ToText(paint.name);
  mPaintTex->path = ShipPaintingHelp::GetPaintIcon(look);
  mQuality->spriteName = GameUtil::GetNewQualityName(paint.painting_quality);
  const std::string dedicated = ShipPaintingHelp::DedicatedTo(paint);
  mZhuanShuName->text = dedicated;
  mZhuanShuName.SetActive(!dedicated.empty());
  mZhuanShuBg.SetActive(!dedicated.empty());
  // Shown only when the paint wears another one's look.
  mFantasticSprite.SetActive(look != paint.id);
  mHaveOwn->text = "";
  if (const auto skin = Datas<Skins>().GetSkinItemByID(paint.id)) {
    // An end time of 0 means that the skin never runs out.
    const bool isForEver = skin->over_time == 0;
    mHaveOwn->color = isForEver ? kForEver : kForATime;
    mHaveOwn->text =
        isForEver ? Localise("ID_Skins_Permanent") : GameUtil::FormatTimerString(GameUtil::DelayTimer(skin->over_time));
  }
}

bool ShipPaintItem::IsLocked() const {
  const auto paint = FindMetaData<StdPainting>(mPaintId);
  const auto& player = Datas<Player>().PlayerInfo;
  // Reaching the level is enough: level 10 opens a paint that unlocks at 10. Without a paint row
  // or player data nothing counts as locked.
  return paint && player && int(player->Level) < paint->unlock_level;
}

void ShipPaintItem::InitPainting(const StdPainting& paint, bool showOriginal) {
  const auto skin = Datas<Skins>().GetSkinItemByID(paint.id);
  // A show_std_id of 0 means that the player has chosen no other look, and the paint keeps its
  // own.
  Show(paint, skin && !showOriginal && skin->show_std_id ? int(skin->show_std_id) : paint.id);
  mNew.SetActive(!skin);
  mLock.SetActive(IsLocked());
  // Has to follow Show, which may just have written the time left.
  if (IsLocked()) mHaveOwn->text = "";
}
void ShipPaintItem::InitAlone(const StdPainting& paint) {
  Show(paint, paint.id);
  mNew.SetActive(false);
  mLock.SetActive(false);
  Hightlight(false);
}
void ShipPaintItem::SetGivePaintDay(const StdPainting& paint, PaintTime time) {
  const int days = DaysOf(paint, time);
  // 0 days stand for a gift that stays for ever.
  mHaveOwn->color = days > 0 ? kForATime : kForEver;
  mHaveOwn->text = days > 0 ? Localise("ID_Timer_OnlyDay", days) : Localise("ID_Skins_Permanent");
}

void ShipPaintItem::OnTouch() {
  if (IsLocked()) return ShowToast(Localise("ID_Error_RoleLevelLow"), Refusal);
  OnClickPaint();
}
