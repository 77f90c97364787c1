#include "guide/RankGuideUILogic.h"

#include "data/global/player/lobby_state.h"

const TemplateOf<RankGuideUILogic> kTemplate{"RankGuideFrame"};

void RankGuideUILogic::ShowUI(const Any& param) {
  UIGuideUILogic::ShowUI(param);
  Datas<LobbyState>().RankGuidShowUI = true;
}
void RankGuideUILogic::HideUI() {
  UIGuideUILogic::HideUI();
  Datas<LobbyState>().RankGuidShowUI = false;
}
void RankGuideUILogic::OnUpdate() {
  UIGuideUILogic::OnUpdate();
  if (!ISVisible()) HideUI();
}
