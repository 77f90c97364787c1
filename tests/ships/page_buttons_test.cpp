// What a ship's page offers.
#include "ships/page/page_buttons.h"

#include "data/global/player/player.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/warships.h"
#include "data/tables/meta_data.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_WARSHIP.h"
#include "tables/StdWarship.h"
#include "tests/fixtures/lobby.h"

// Puts all that the page offers into one line: the text of the raise button or "-", then price and
// loan, then the other commands. The words come in the order of the table, so the expected texts
// must keep to it as well.
static std::string Offers(const AWarship& ship, bool isAnothers) {
  using enum ShipCommand;
  static constexpr std::pair<ShipCommand, const char*> commands[] = {
      {BattleList, "battle"}, {ChangeWeapons, "weapons"}, {Share, "share"},     {BreakUp, "break"},
      {Leap, "leap"},         {ScoreRank, "score"},       {Compare, "compare"}, {TryDrive, "drive"}};
  // The text is asked for only when raising is offered at all.
  std::string text = IsOffered(Raise, ship, isAnothers) ? RaiseTextOf(ship) : "-";
  if (IsPriceShown(ship)) text += " price";
  if (IsOnLoan(ship)) text += " loan";
  for (const auto& [command, word] : commands)
    if (IsOffered(command, ship, isAnothers)) text += Format(" {0}", word);
  return text;
}

TEST(PageButtons, FollowTheShip) {
  OpenMetaData();
  Lobby client;
  // The captain's rank is 10. That is why Roleinfo 9 is open to research, while 11 gives only
  // ID_Check.
  client.Receive(PROTO_ROLE::SM_ROLE_INFO, {.RoleInfo = PROTO_ROLE::TcltRoleInfo{.MilitaryRank = 10}});
  // Rank 0 means a ship that is not owned. Have_type 1 can be researched even with Roleinfo 11
  // above his rank, whereas have_type 3 can only be looked at.
  const struct {
    const char* name;
    StdWarship row;
    std::uint32_t rank;
    bool isAnothers;
    const char* offers;
  } cases[] = {
      {"owned", {.level = 3, .can_break = 1}, 4, false, "ID_RankUp battle weapons share break leap compare"},
      {"another's", {.level = 3, .can_break = 1}, 4, true, "- compare"},
      {"open", {.level = 3, .Roleinfo = 9}, 0, false, "ID_Research price compare"},
      {"locked", {.level = 3, .Roleinfo = 11}, 0, false, "ID_Check compare"},
      {"for diamonds",
       {.level = 3, .have_type = 1, .Roleinfo = 11, .drivetest = 1},
       0,
       false,
       "ID_Research price compare drive"},
      {"from an event", {.level = 3, .have_type = 3}, 0, false, "ID_Check compare"},
      {"at her highest rank", {.level = 5, .can_break = 1}, 10, false, "- battle weapons share break leap compare"},
      {"six stars", {.level = 6, .can_break = 1}, 10, false, "- battle weapons share leap score compare"},
      {"six stars, not owned", {.level = 6}, 0, false, "- compare"},
      {"on loan",
       {.level = 3, .time_limit = 1, .can_break = 1},
       1,
       false,
       "ID_RankUp loan battle weapons leap compare"},
  };
  for (const auto& [name, row, rank, isAnothers, offers] : cases) {
    // A copy of the row, filled up with what all cases share. With rank_max 10, the cases of rank
    // 10 have nothing left to raise and begin with "-".
    StdWarship known = row;
    known.id = 9;
    known.type = 2;
    known.rank_max = 10;
    // The row has to be known before the ship is made and asked, since the ship itself carries
    // only the number 9.
    SetMetaData(known);
    const AWarship ship(PROTO_WARSHIP::TWarshipData{.StdWarshipID = 9, .Rank = rank}, false);
    EXPECT_EQ(Offers(ship, isAnothers), offers) << name;
    // Each case uses the same id, so its row is taken away before the next one is set.
    ForgetSetMetaData();
  }
}
