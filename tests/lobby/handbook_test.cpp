// The handbook's pages, chapters and rewards.
#include "data/global/guides/handbook.h"
#include "handlers/guides/handbook.h"
#include "lobby/handbook/HandBookUILogic.h"
#include "messages/PROTO_MANUAL.h"
#include "tests/fixtures/captain_here.h"

namespace {
struct HandbookHere : CaptainHere {
  HandbookHere() { SendServerGetManualInfo(); }
  static std::string Shown(const UIBase& book) { return TextsOf(book, "Bottomd"); }
};

TEST_F(HandbookHere, BackwardsOneSeesTheSameSpreads) {
  auto& book = Open<HandBookUILogic>();
  Pass(0.5f);
  TapCell(book, "Catalog", 0);   // the first catalogue
  Tap(book, "PreviousPage");
  List<std::string> seen{Shown(book)};
  while (IsShown(book, "NextPage")) Tap(book, "NextPage"), seen.push_back(Shown(book));
  EXPECT_EQ(seen.size(), 5u);   // cover, three catalogues, end
  for (int i = int(seen.size()) - 2; i >= 0; --i) {
    Tap(book, "PreviousPage");
    EXPECT_EQ(Shown(book), seen[i]);
  }
}

TEST_F(HandbookHere, ARewardLeadsToTheNextSection) {
  auto& book = Open<HandBookUILogic>();
  Pass(0.5f);
  EXPECT_EQ(Datas<Handbook>().CurManualID, 1101);
  Tap(book, "RightPage/ReciveBtn");
  EXPECT_TRUE(Datas<Handbook>().IsManualAwardRecived(1101, ManualAward_Normal));
  EXPECT_EQ(Datas<Handbook>().CurManualID, 1102);
  EXPECT_EQ(TextOf(book, "RightPage/GoldNum"), "100  [7c93a8][s]200[/s][-]");
}
}
