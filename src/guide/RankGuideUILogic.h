// Congratulates on a new military rank. Other guides hold their fingers back meanwhile.
#pragma once
#include "guide/tasks/UIGuideUILogic.h"

class RankGuideUILogic : public UIGuideUILogic {
 public:
  ~RankGuideUILogic() override;
  void ShowTxtDesc(const std::string& story, std::function<void()> next) { Show(story, std::move(next)); }
  void ShowUI(const Any& param = nullptr) override;
  void HideUI() override;
  void OnUpdate() override;
};
