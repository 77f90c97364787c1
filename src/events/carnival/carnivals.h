// The four events that a CarnivalScreen shows.
#pragma once
#include "events/carnival/CarnivalScreen.h"

class SevenDaysCarnivalUILogic : public CarnivalScreen {   // the first two weeks of a captain; opens on today
 public:
  void OnOpen(const Any& param) override;

 private:
  DailyEvent Event() const override { return DailyEvent(SevenDays::FirstWeeks); }
  std::string Name(const DailyEvent& event) const override;
  Times Ends(const DailyEvent& event) const override;
};

class RegressionCarnivalUILogic : public CarnivalScreen {   // for a captain who has come back
  DailyEvent Event() const override { return DailyEvent(SevenDays::Homecoming); }
  std::string Name(const DailyEvent& event) const override;
  Times Ends(const DailyEvent& event) const override;
};

class CarnivalNewUILogic : public CarnivalScreen {   // an activity that the server has announced
 protected:
  DailyEvent Event() const override { return DailyEvent(Datas<SevenDays>().The7DayActivitySrcNew); }
  std::string Name(const DailyEvent& event) const override;
  Times Ends(const DailyEvent& event) const override;
};

// The same at the new year, in red and gold. The activity names the picture of its title.
std::string TitlePicture(const std::string& image, int language);   // SLanguageType
class SpringFestivalCarnivalUILogic : public CarnivalNewUILogic {
 public:
  void OnOpen(const Any& param) override;   // a Ref<TActivity>, or nothing

 private:
  const char* GoalsName() const override { return "ID_Carnival_SpringFestial"; }
  std::string mImage = "qiri_meishuzi9";
  Child<Sprite> mTitileBg{this, "TitleBG"};
};
