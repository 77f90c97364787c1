// The tabs of the warehouse, one for each thing that can be done with books. A tab says what it lists, what its button
// does with the player's choice, and what that costs or gives; the screen shows all this.
#pragma once
#include "data/tables/meta_data.h"
#include "laboratory/amounts.h"

namespace PROTO_LABORATORY {
struct TTacticalManual;
}
struct StdLaboratoryTacticalManual;

struct BookEntry {   // a book that he has read, or else a kind of books
  Ref<PROTO_LABORATORY::TTacticalManual> book;
  Row<StdLaboratoryTacticalManual> kind;
};

struct BookSlot {                                    // that the warehouse was opened for
  std::uint32_t shipType = 0, map = 0, number = 0;   // number 0: for none
  std::string Book() const;                          // in it now; empty: none
};

struct BookChoice {
  BookSlot slot;
  BookEntry entry;            // the chosen one
  List<std::string> ticked;   // of several
  int count = 1;              // how many of it
  int skill = 0;              // only books that teach it; 0: all
};

class BookTab {
 public:
  const char *const name, *const button, *const costs;   // keys
  const bool listsBooks, ticks, counts;

  virtual ~BookTab() = default;
  virtual List<BookEntry> Entries(const BookChoice& choice) const = 0;
  virtual Amounts Costs(const BookChoice&) const { return {}; }   // of one; when books are ticked, what they give
  virtual const char* Button(const BookChoice& choice) const { return choice.entry.kind ? button : nullptr; }
  virtual bool Confirm(const BookChoice& choice) const = 0;   // true: the warehouse closes

 protected:
  enum Way { Fits, Counts, Plain, Ticks };
  BookTab(const char* name, const char* button, const char* costs, Way way)
      : name(name),
        button(button),
        costs(costs),
        listsBooks(way == Fits || way == Ticks),
        ticks(way == Ticks),
        counts(way == Counts) {}
};
const List<const BookTab*>& BookTabs();
Amounts WhatBreakingGives(const List<std::string>& books);
