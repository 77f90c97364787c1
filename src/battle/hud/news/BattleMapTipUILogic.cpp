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

void BattleTipItem::UpdateItem(const std::string& title, const std::string& content, const std::string& picture) {
  mTitle->text = title, mContent->text = content;
  mTipTexture.SetActive(!picture.empty());
  if (!picture.empty()) mTipTexture->path = PathManager::GetBattleLoadingMiniMapPath(picture);
}

void BattleMapTipUILogic::ReloadDatas() {
  const auto battle = Datas<Arena>().ArenaLoadingInfo;
  const auto guide = battle ? GetMetaData<StdMapGuide>(int(battle->map_id), false) : Row<StdMapGuide>();
  if (!guide) return HideUI();
  const auto titles = GetPropertyList<std::string>(guide, "Title");
  const auto texts = GetPropertyList<std::string>(guide, "Language");
  const auto pictures = GetPropertyList<std::string>(guide, "GuidePicture");
  int tips = 0;
  while (tips < int(titles.size()) && !titles[tips].empty()) ++tips;
  mTipGrid.Fill(tips, [&](BattleTipItem& tip, int i) { tip.UpdateItem(titles[i], texts[i], pictures[i]); });
  mEnds = gClock.seconds + guide->Times;
  mToggle->Set(GamePrefs::GetInt(KeyOfMap()) != 0, false);
  OnUpdate();
}

void BattleMapTipUILogic::OnUpdate() {
  const double left = mEnds - gClock.seconds;
  if (left <= 0) return HideUI();
  mCloseTip->text = Localise("ID_BattleMapTipDesc", WholePart(std::ceil(left)));
}

void BattleMapTipUILogic::ClickToggle() {
  mToggle->Value() ? GamePrefs::SetInt(KeyOfMap(), 1) : GamePrefs::Remove(KeyOfMap());
}
