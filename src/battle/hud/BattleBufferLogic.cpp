// Draws buffs ten times a second, and lets notices slide in from the right.
#include "battle/hud/BattleBufferLogic.h"

#include "battle/control/ActorController.h"
#include "battle/control/angles.h"
#include "battle/control/battle_events.h"
#include "battle/hud/modes.h"
#include "battle/ships/PlayerShipController.h"
#include "battle/skills/BufferEffectManager.h"
#include "core/device/game_quality.h"
#include "core/device/path_manager.h"
#include "core/doors/tips.h"
#include "data/global/battle/arena_items.h"
#include "data/global/battle/battle_state.h"
#include "data/global/matches/arena.h"
#include "data/tables/meta_data.h"
#include "engine/lang/localise.h"
#include "engine/lang/rounding.h"
#include "engine/scene/clock.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_CLIENT_ARENA_SPECIAL_EFFECT.h"
#include "tables/StdBuffer.h"
#include "ui/framework/touch.h"

constexpr float kStep = 0.1f, kNoticeStays = 3, kAway = 420;   // seconds, units
constexpr float kBetweenNames = 48, kBehindText = 116;
constexpr int kEachAlone = 2;   // Piletype

// Adds one buff to what will be drawn. Buffs are of one kind when they point to the same table
// row, so row must be the table's own record and not a copy.
void Merge(List<BuffView>& list, const StdBuffer& row, float seconds, std::uint32_t layers, bool hasPanel) {
  const auto same = std::find_if(list.begin(), list.end(), [&](auto& one) { return one.row == &row; });
  const bool isAlone = row.Piletype == kEachAlone;
  // A kind that stands alone gets an entry for each buff. With a panel only the first of them is
  // listed, and the next line drops the rest.
  if (same == list.end() || (isAlone && !hasPanel)) return list.push_back({&row, seconds, layers});
  if (isAlone) return;
  enum { kReplaces, kLengthens, kLengthensToo, kTellsLayers };   // dopiletype
  if (row.dopiletype == kReplaces) same->seconds = seconds;
  // Example: 3 seconds and then 4 give 7 when the kind lengthens, 4 when it replaces, and stay at
  // 3 when it only tells layers.
  if (row.dopiletype == kLengthens || row.dopiletype == kLengthensToo) same->seconds += seconds;
  const bool isLatestTold = hasPanel || row.dopiletype == kReplaces || row.dopiletype == kTellsLayers;
  // When the latest isn't decisive the larger number stays: 3 layers and then 2 leave 3, but 2 if
  // the kind replaces.
  same->layers = isLatestTold ? layers : std::max(layers, same->layers);
}

static std::string TimeLeft(float seconds) {   // never more than there is
  // Tenths are cut off before formatting, because a formatted 9.96 could round up to 10.0; this
  // way it reads 9.9, and 12.7 reads 12.
  const int tenths = WholePart(seconds * 10);
  return seconds >= 10 ? Format("{0}", WholePart(seconds)) : Format("{0}.{1}", tenths / 10, tenths % 10);
}

void BattleBufferLogic::OnUpdate() {
  // Notices are taken before the rows are drawn, so a new one appears in the same frame. Both
  // steps run every frame for the sake of the sliding; only the buffs below wait for kStep.
  TakeNotices();
  ShowKills();
  mUpdateTime -= gClock.delta;
  if (mUpdateTime >= 0) return;
  mUpdateTime = kStep;
  ShowBuffs();
}

// Buffs

void BattleBufferLogic::Buff::Init() { AddPressCallback(GetGameObject(), {this, &Buff::HearPress}); }
// A bubble while it is held; a touch leaves time to read.
void BattleBufferLogic::Buff::HearPress(SceneObject& object, bool press) {
  constexpr double kTouch = 0.3;   // seconds
  if (press && !desc.empty()) {
    mPressedAt = gClock.seconds;
    return ShowBattleTip({.Desc = desc, .mType = Tip_Top}, &object);
  }
  HideBattleTip();
  // Let go after 0.2 seconds, it counts as a touch and the text is handed on to OnAskedByPlayer;
  // after 0.5 seconds the bubble just closes.
  if (gClock.seconds - mPressedAt < kTouch) OnAskedByPlayer(Localise(isBad ? "ID_Buff_Harms" : "ID_Buff_Helps"), desc);
}

// Cells are used again for other buffs, so each field is written even when it ends up empty;
// otherwise the time or layers of an earlier buff would remain.
void BattleBufferLogic::ShowBuff(Buff& cell, const BuffView& buff, bool isBad) {
  cell.mFace->spriteName = isBad ? "buffbox/bad" : "buffbox";
  cell.mFace->SetAlpha(GameQuality::BattleBuffAlpha());
  cell.mIcon->SetAlpha(GameQuality::BattleBuffAlpha());
  cell.mIcon->path = "Buff/" + buff.row->icon;
  cell.mTime->text = buff.row->buff_display_digit ? TimeLeft(buff.seconds) : "";
  // A PileCount of 0 sets no limit. With 5, a buff of 8 layers shows 5, except in MobaPVE, which
  // shows 8.
  const bool hasMost = buff.row->PileCount > 0 && BattleMode() != WARSHIP::emBattleType_MobaPVE;
  const std::uint32_t layers = hasMost ? std::min(buff.layers, std::uint32_t(buff.row->PileCount)) : buff.layers;
  cell.mLayer->text = layers > 1 ? Format("{0}{1}", layers, Localise("ID_BattleBuffLayer")) : "";
  cell.desc = buff.row->buffer_desc;
  cell.isBad = isBad;
}

void BattleBufferLogic::ShowBuffs() {
  // Without a ship both lists stay empty, and filling the grids with nothing clears the icons of
  // the ship before.
  const auto ship = PlayerShipController::GetActivePlayerController();
  List<BuffView> good, bad;
  if (ship)
    for (const BufferEffect& buff : ship->ABufferManager().GetBuffers())
      if (const auto row = GetMetaData<StdBuffer>(buff.mID))
        Merge((mHasPanel ? row->bad != 0 : BuffIsBad(row->icon)) ? bad : good, *row, buff.CDTime, buff.LayerCount,
              mHasPanel);
  mGoodBuffers.Fill(good.size(), [&](Buff& cell, int i) { ShowBuff(cell, good[i], false); });
  mBadBuffers.Fill(bad.size(), [&](Buff& cell, int i) { ShowBuff(cell, bad[i], true); });
}

// Who sank whom

void BattleBufferLogic::OnKill(const Any& body) {
  const auto& notice = body.Get<BattleKillShowNotice>();
  // Sinkings of such ships get no row. While notices are hidden nothing is queued either, so
  // turning them off doesn't save any up for later.
  const bool isSummoned = notice.victim->is_ai == 1 && notice.victim->ai_source == 1;
  if (noticeBuffActive && !isSummoned) mNews.push_back({.notice = notice});
}
void BattleBufferLogic::TakeNotices() {
  const auto ship = PlayerShipController::GetActivePlayerController();
  if (!ship) return;
  for (const BufferEffect& buff : ship->ABufferManager().GetBuffers())
    if (buff.mLoc && std::exchange(buff.mLoc->bNeedAnimation, false) && noticeBuffActive)
      mNews.push_back({.notice = {.BulletType = buff.mLoc->mBulletType},
                       .text = buff.mLoc->mLocMsg,
                       .icon = buff.mLoc->mIcon,
                       .isEnemys = !buff.mLoc->bLocFlag});
}

static const char* WeaponIcon(int bulletType) {
  constexpr int kReturn = 999, kNone = -1;   // of notices about other things
  switch (bulletType) {
    case Ship_Weapon_Torpedo:
    case Ship_Weapon_Missile: return "torpedo";
    case Ship_Weapon_TorpedoFly:
    case Ship_Weapon_BomberFly: return "strike";
    case Ship_Weapon_WaterBomb: return "mine";
    case SunkByPoison: return "flask";
    case SunkByFire:
    case SunkByVolcano: return "fire";
    case SunkByFlood: return "flood";
    case kReturn: return "repair";
    case kNone: return "";
    default: return "shell";
  }
}
static Colour4 ColourOf(const PROTO_ARENA_LOGIC::TSM_INIT_ROLE& role) {
  return role.Camp == Datas<Arena>().GetMyLoadingCamp() ? Colour4{0.36f, 0.78f, 1, 1} : Colour4{1, 0.42f, 0.33f, 1};
}

void BattleBufferLogic::ShowKill(Kill& row, const BattleKillShowNotice& notice) {
  const auto &winner = *notice.killer, &loser = *notice.victim;
  row.mWinner->text = Localise(winner.Name.Get());
  row.mLoser->text = Localise(loser.Name.Get());
  row.mWinner->color = ColourOf(winner);
  row.mLoser->color = ColourOf(loser);
  const std::string worn =
      GetPlayerArenaSpecialEffectName(winner.special_effect, PROTO_CLIENT_ARENA_SPECIAL_EFFECT::EspecialEffect_Kill, 2);
  row.mAIcon->path = worn.empty() ? "" : PathManager::GetUserArenaEffectPath(worn);
  row.mBIcon->spriteName = WeaponIcon(notice.BulletType);
  row.mFace->spriteName = winner.Camp == Datas<Arena>().GetMyLoadingCamp() ? "killrow/ally" : "killrow/enemy";
}

void BattleBufferLogic::ShowKills() {
  for (KillNews& news : mNews) news.age += gClock.delta;   // later ones may find no room before they are old
  // Those that are left move up, so a row may show other news than in the frame before; that is
  // why everything in it is written anew below.
  std::erase_if(mNews, [](auto& news) { return news.age > kNoticeStays; });
  for (std::size_t i = 0; i < std::size(mKills); ++i) {
    const bool isUsed = i < mNews.size();
    mKills[i]->SetRootActive(isUsed);
    if (!isUsed) continue;
    KillNews& news = mNews[i];
    // age runs from the arrival, shown only while the news has a row. One that had to wait for a
    // place therefore still slides in from the start.
    news.shown += gClock.delta;
    Kill& row = *mKills[i];
    row.mText->text = news.text;
    // An empty text marks a sinking. News from TakeNotices sets nothing but BulletType in its
    // notice, so killer and victim are there to be read only for news from OnKill.
    if (news.text.empty())
      ShowKill(row, news.notice);
    else {
      row.mWinner->text = row.mLoser->text = row.mAIcon->path = "";
      row.mFace->spriteName = news.isEnemys ? "killrow/enemy" : "killrow/ally";
      row.mBIcon->spriteName = news.icon.empty() ? WeaponIcon(news.notice.BulletType) : news.icon;
    }
    row.mBIcon.Object().position.x = news.text.empty() ? kBetweenNames : kBehindText;
    const float in = glm::clamp(news.shown * 4, 0.f, 1.f);   // slides in, and out again
    const float out = glm::clamp((news.age - kNoticeStays + 0.25f) * 4, 0.f, 1.f);
    // The squares make it brake on arrival and gather speed on leaving. After 0.125 seconds in is
    // 0.5 and the row stands 105 units off; at 0.25 it is in place. At an age of 2.75 it starts to
    // leave, and at 3 it is 420 away.
    row.GetGameObject()->Child(0)->position.x = kAway * ((1 - in) * (1 - in) + out * out);
  }
}
