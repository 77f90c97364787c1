// What the war is about, and the way to sign up for it.
#pragma once
#include "guild/war/WarPage.h"

// The page logic itself comes from WarPage; this class supplies the condition for leaving, the
// next page and two buttons.
class TerritorialWarEnrollUILogic : public WarPage {
 public:
  TerritorialWarEnrollUILogic();

 private:
  // Paired with GoOn: this one tells when the page has served its purpose, the other where to go
  // then.
  bool IsOver() const override;
  void GoOn() override;
  void OnClickEnrollButton();
  void OnClickRank();

  // These labels get fixed texts by their ids, so no reload has to fill them.
  Child<Label> mIntroduction{this, "IntroductionName", "ID_TerritorialWar_Introduction"},
      mIntroductionValue{this, "IntroductionValue", "ID_TerritorialWar_IntroductionValue"},
      mAttention{this, "AttentionName", "ID_TerritorialWar_Attention"},
      mAttentionValue{this, "AttentionValue", "ID_TerritorialWar_AttentionValue"},
      mCondition{this, "ConditionName", "ID_TerritorialWar_Condition"},
      mConditionValue{this, "ConditionValue", "ID_TerritorialWar_ConditionValue"};
  Click mRank{this, "RankButton", &TerritorialWarEnrollUILogic::OnClickRank},
      mEnroll{this, "EnrollButton", &TerritorialWarEnrollUILogic::OnClickEnrollButton, "ID_Button_Enroll"};
};
