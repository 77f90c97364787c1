// What all reports after a battle share: they come up once the report is whole, tell victory or defeat with a fanfare,
// let the player read before anything covers them, and lead back to where he came from.
#pragma once
#include "core/callback.h"
#include "engine/scene/routine.h"
#include "ui/framework/screen.h"

class ParticleEffect;
namespace PROTO_MATCH {
struct TReportPlayer;
struct TSM_ROOM_BATTLE_REPORT;
}

class ReportScreen : public Screen {
 public:
  void ShowUI(const Any& param = nullptr) override;
  void HideUI() override;
  void ReloadDatas() override;
  void OnClose() override;
  virtual void HighlightSelectRole(const std::string& /*roleId*/) {}   // a row of his was touched

 protected:
  using Report = PROTO_MATCH::TSM_ROOM_BATTLE_REPORT;
  using ReportPlayer = PROTO_MATCH::TReportPlayer;
  virtual void ShowFirstPage() = 0;                                                     // once for each battle
  virtual void Fill(const Report& report, const Ref<ReportPlayer>& own) = 0;            // own: none for an onlooker
  virtual bool HasGoneWell(const Report& report, const Ref<ReportPlayer>& own) const;   // tells its sound
  virtual void GoBack();                    // to his team, his room, the lobby
  void OpenLater(const Callback& window);   // once the page has stood for a while, and others are closed

 private:
  void InitAllData();
  void ComeBack();
  void PlayOutcome();
  Routine OpenOneByOne();
  List<Callback> mWindows;   // that wait
  double mStandsSince = 0;
  int mPatience = 0;   // the timer that shows what has come of a long report
  bool mIsLeft = true, mIsOpening = false;
};

// Fragment `ReportBanner`.
class ReportBanner : public GUIGridCell {
 public:
  enum Outcome { Lost, Won, Over, Failed };   // the last two where there is no enemy to win against
  void Show(Outcome outcome);
  void Show(bool hasWon) { Show(hasWon ? Won : Lost); }
  void Hide();   // the player took no part

 private:
  Child<Sprite> mResultBGL{this, "ResultBGC"};
  Node mWinSys{this, "YRLA_ui_zhandoushenbgli_all"}, mLoseSys{this, "YRLA_ui_zhandoushibai_all"};
  Child<Label> mWinlabel{this, "WinLabel"};
  Node mLoseLabel{this, "LoseLabel"};
};
