#include "match/queue/GameEasyMatchUILogic.h"

#include <cmath>

#include "core/device/path_manager.h"
#include "core/lookups/global_variables.h"
#include "core/lookups/ship_names.h"
#include "core/sound/ui_sound_player.h"
#include "data/global/battle/diamond_battle.h"
#include "data/global/matches/team.h"
#include "data/tables/meta_data.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "messages/PROTO_MATCH.h"
#include "tables/StdDiamondBattle.h"
#include "tables/StdWarship.h"
#include "ui/common/help.h"

static const TemplateOf<GameEasyMatchUILogic> kTemplate{"GameEasyMatchFrame"};

void GameEasyMatchUILogic::ReloadDatas() {
  constexpr int kWait = 90, kUsualWait = 60;   // StdGlobalVariables; seconds
  const auto search = Datas<MatchSearch>().MatchEnterData;
  GameMatchUILogic::ReloadDatas();
  const int wait = GameUtil::GetStdGlobalVariablesInt(kWait);
  mOpens = gClock.seconds + (wait < 1 ? kUsualWait : wait), mIsFound = false;
  const auto ship = search ? GetMetaData<StdWarship>(int(search->selectWarshipId), false) : Row<StdWarship>();
  mShip.SetActive(bool(ship)), mStar.SetActive(bool(ship));
  mShipName->text = ship ? std::string(ship->name) : "";
  if (ship) mShip->path = PathManager::GetShipIconPath(ship->icon_id);
  if (ship) mStar->spriteName = PlayerShipHelper::GetShipStar(ship->level);
}

void GameEasyMatchUILogic::OnUpdate() {
  GameMatchUILogic::OnUpdate();
  const double left = mOpens - gClock.seconds;
  mCancelButton.SetActive(left <= 0 && !mIsFound);
  mCanTimeTips->text = left > 0 && !mIsFound ? Localise("ID_CannelTime_Tips", int(std::ceil(left))) : "";
}

void GameEasyMatchUILogic::OnGameStart() {
  constexpr int kSound = 62;
  mIsFound = true;
  mTitleLabel->text = Localise("ID_Match_Found");
  UISoundPlayer::PlayUISound(kSound);
}

void GameEasyMatchUILogic::OnClickIntroduce() {
  const std::uint32_t open = GetDiamondBattleCurOpenedId(), battle = open ? open : GetDiamondBattleRecentOpenedId();
  if (const auto rules = GetMetaData<StdDiamondBattle>(int(battle), false)) ShowHelp(rules->HelpDescription);
}
