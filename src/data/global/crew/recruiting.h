// What it takes to win somebody of the crew over. One object is shown and asked for.
#pragma once
#include "data/tables/meta_data.h"
#include "engine/lang.h"

struct StdMemberRecruitHouse;

struct RecruitPay {
  enum Way { Money, Item, OwnItem };   // as the request names them; Money: or free

  Way way = Money;
  int itemId = 0, held = 0, need = 0;   // the item, and how many one attempt takes
  int currency = 0, price = 0;
  bool isFree = false;
  int freeLeft = 0;   // today, of all recruits together

  int Attempts(bool isTen, int left) const;   // that one touch asks for; `left`: that may be made today
};
RecruitPay PayForRecruit(const StdMemberRecruitHouse& house, int triedToday);

List<Row<StdMemberRecruitHouse>> RecruitsFor(int shipType);   // each of the crew once, the hardest to win first
bool ComesBefore(const StdMemberRecruitHouse& a, const StdMemberRecruitHouse& b);
