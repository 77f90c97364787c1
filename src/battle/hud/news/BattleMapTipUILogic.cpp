/*
 * Shows the tips for the battle's map and closes itself when their time is up. ShowUI finds the
 * guide row by map id, turns it into a list of tips, fills the grid and sets mEnds; OnUpdate
 * counts down to that moment. The toggle is kept in the prefs under a key for each map, which
 * ShowUI reads and ClickToggle writes or removes.
 */
#include "battle/hud/news/BattleMapTipUILogic.h"

#include <cmath>

#include "core/device/game_prefs.h"
#include "core/device/path_manager.h"
#include "data/global/matches/arena.h"
#include "data/tables/meta_data.h"
#include "engine/lang/localise.h"
#include "engine/lang/rounding.h"
#include "engine/scene/clock.h"
#include "messages/PROTO_ARENA_LOADING.h"
#include "tables/StdMapGuide.h"

const TemplateOf<BattleMapTipUILogic> kTemplate{"BattleMapTip"};

static std::string KeyOfMap() { return Format("MapGuide_{0}", Datas<Arena>().ArenaLoadingInfo->map_id); }

void BattleTipItem::UpdateItem(const MapTip& tip) {
  mTitle->text = tip.title;
  mContent->text = tip.text;
  mTipTexture.SetActive(!tip.picture.empty());
  if (!tip.picture.empty()) mTipTexture->path = PathManager::GetBattleLoadingMiniMapPath(tip.picture);
}

static List<MapTip> TipsOf(const Row<StdMapGuide>& guide) {
  const auto titles = GetPropertyList<std::string>(guide, "Title");
  const auto texts = GetPropertyList<std::string>(guide, "Language");
  const auto pictures = GetPropertyList<std::string>(guide, "GuidePicture");
  List<MapTip> tips;
  // The three columns run in step, and the titles set how many places are read. A place with
  // nothing in it gets no cell, while a picture alone is enough for one.
  for (std::size_t i = 0; i < titles.size(); ++i) {
    const MapTip tip{Localise(titles[i]), Localise(texts[i]), pictures[i]};
    if (!tip.title.empty() || !tip.text.empty() || !tip.picture.empty()) tips.push_back(tip);
  }
  return tips;
}

void BattleMapTipUILogic::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  const auto battle = Datas<Arena>().ArenaLoadingInfo;
  const auto guide = battle ? FindMetaData<StdMapGuide>(int(battle->map_id)) : Row<StdMapGuide>();
  if (!guide) return Close();
  const List<MapTip> tips = TipsOf(guide);
  mTipGrid.Fill(tips.size(), [&](BattleTipItem& cell, int i) { cell.UpdateItem(tips[i]); });
  mEnds = gClock.seconds + guide->Times;
  mToggle->SetQuietly(GamePrefs::GetInt(KeyOfMap()) != 0);
  // Fills in the time at once, and closes right here if the row's Times is 0.
  OnUpdate();
}

void BattleMapTipUILogic::OnUpdate() {
  const double left = mEnds - gClock.seconds;
  if (left <= 0) return Close();
  // Rounded up, so 4.2 seconds left read as 5 and the last second as 1, not 0.
  mCloseTip->text = Localise("ID_BattleMapTipDesc", WholePart(std::ceil(left)));
}

void BattleMapTipUILogic::ClickToggle() {
  mToggle->Value() ? GamePrefs::SetInt(KeyOfMap(), 1) : GamePrefs::Remove(KeyOfMap());
}
