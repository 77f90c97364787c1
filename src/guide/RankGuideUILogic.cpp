/*
 * Runs the congratulation through UIGuideUILogic and keeps the flag RankGuidShowUI in LobbyState
 * in step with it: ShowUI sets it, HideUI and the destructor clear it.
 */
#include "guide/RankGuideUILogic.h"

#include "core/doors/guide.h"
#include "data/global/player/lobby_state.h"

const TemplateOf<RankGuideUILogic> kTemplate{"RankGuideFrame"};
void Congratulate(const std::string& story, std::function<void()> next) {
  GetUI<RankGuideUILogic>().ShowTxtDesc(story, std::move(next));
}

// A battle ends all screens without hiding them.
RankGuideUILogic::~RankGuideUILogic() { Datas<LobbyState>().RankGuidShowUI = false; }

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
  // The screen can become invisible without HideUI; calling it then clears the flag.
  if (!ISVisible()) HideUI();
}
