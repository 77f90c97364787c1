// Fitting, combining, identifying and breaking up.
#include "laboratory/books/BookTab.h"

#include <tuple>

#include "core/doors/dialogs.h"
#include "core/doors/toasts.h"
#include "data/global/items/storage.h"
#include "data/global/laboratory/tactical_books.h"
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "handlers/laboratory/tactical_books.h"
#include "laboratory/books/TacticalBookPrefabToastUILogic.h"
#include "messages/PROTO_LABORATORY.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdLaboratoryExclude.h"
#include "tables/StdLaboratoryIdentifyFormula.h"
#include "tables/StdLaboratorySkill.h"
#include "tables/StdLaboratoryTacticalManual.h"
using namespace PROTO_LABORATORY;
using Kind = Row<StdLaboratoryTacticalManual>;

// Implements the tabs for tactical books behind one interface: a tab lists entries, prices the
// choice and carries it out on Confirm. The player's choice comes in with each call, so the tabs
// can be shared constants. Entries from OwnBooks have both book and kind; those for combining and
// identifying have a kind and a null book. Confirm returns true only when a fitting has been sent,
// and the other tabs answer false on every path.
static const TacticalBooks& Books() { return Datas<TacticalBooks>(); }
static Kind KindOf(const Ref<TTacticalManual>& book) {
  return book ? FindMetaData<StdLaboratoryTacticalManual>(book->ManualStdID) : Kind();
}
static Row<StdLaboratorySkill> SkillOf(const TManualPropSkillInfo& roll) {
  return FindMetaData<StdLaboratorySkill>(roll.ID);
}

std::string BookSlot::Book() const {
  // Number 0 means no slot: nothing is searched, and the result is the same empty text as for a
  // slot that isn't found.
  const auto slot =
      number ? FindBy(Books().GetEquipShipTypeTacticalBookSlotList(shipType), &TSlotInfo::SlotID, number) : nullptr;
  return slot ? ToText(slot->TacticalManualSID) : "";
}

// The books that no other type of ship has fitted. `isBefore` 1: those of the slot's ships and locked ones come first;
// -1: last.
static List<BookEntry> OwnBooks(const BookSlot& slot, int isBefore) {
  List<std::pair<std::tuple<int, int, int, int>, BookEntry>> books;
  for (const std::string& id : Books().GetNoEquipTacticalSID(slot.number ? slot.shipType : 0)) {
    const auto book = Books().GetTTacticalManual(id);
    const Kind kind = KindOf(book);
    const auto item = kind ? FindMetaData<StdItem_Stuff>(kind->id) : Row<StdItem_Stuff>();
    // A kind is found only for a book that isn't null, so a filled item also means that `book` can
    // be read. A gap anywhere in this chain, or a book without skills, leaves `skill` empty.
    const auto skill = item && !book->Skill.empty() ? SkillOf(*book->Skill[0]) : Row<StdLaboratorySkill>();
    if (!skill) continue;   // of a newer edition
    const bool isFitted = slot.number && Books().IsEquipTacticalBook(id, slot.shipType);
    // Smaller keys come first. With isBefore 1 a fitted book gets -1 and precedes the zeros; with
    // -1 it gets 1 and follows them. Then the lock counts in the same way, then higher quality, as
    // -5 precedes -4, then the higher SkillID.
    books.push_back(
        {{-isBefore * isFitted, -isBefore * book->bIsLock, -item->item_quality, -skill->SkillID}, {book, kind}});
  }
  Sort(books, [](auto& a, auto& b) { return a.first < b.first; });
  List<BookEntry> entries;
  for (const auto& [order, entry] : books) entries.push_back(entry);
  return entries;
}

// Tells the player itself when something is short, so a caller just stops on false.
static bool CanAfford(const Amounts& costs) {
  if (HasAll(costs)) return true;
  ShowMessageError("ID_eError_Laboratory_ItemNotEnougt");
  return false;
}

namespace {
struct FitTab : BookTab {
  FitTab() : BookTab("ID_TacticalManual018", "ID_TacticalManual029", "", Fits) {}
  List<BookEntry> Entries(const BookChoice& choice) const override {
    // The filter is asked about one book at a time; an answer that isn't empty lets the book
    // through.
    return Where(OwnBooks(choice.slot, 1), [&](const BookEntry& entry) {
      return !Books().GetFilterTacticalSkillId({entry.book->ManualSID}, choice.skill).empty();
    });
  }
  const char* Button(const BookChoice& choice) const override {
    const std::string fitted = choice.slot.Book();
    // If the slot holds book 7, choosing 7 or nothing offers to take it out, and choosing 9 offers
    // to fit. Without a slot, or with nothing chosen and nothing fitted, there is no text.
    const bool takesOut = choice.entry.book ? choice.entry.book->ManualSID == fitted : !fitted.empty();
    if (!choice.slot.number || (!choice.entry.book && !takesOut)) return nullptr;
    return takesOut ? "ID_TacticalManual023" : button;
  }
  // The skill of a book beside it that rules this one out. The same lesson twice is of no use.
  static Row<StdLaboratorySkill> ClashOf(const BookSlot& place, const TTacticalManual& book) {
    for (const auto& slot : Books().GetEquipShipTypeTacticalBookSlotList(place.shipType)) {
      // The slot to be filled is passed over, because its book is about to be replaced.
      const auto other = slot->SlotID == place.number ? nullptr : Books().GetTTacticalManual(slot->TacticalManualSID);
      if (!other) continue;
      for (const auto& roll : other->Skill) {
        const auto skill = SkillOf(*roll);
        // Rolls have ids of their own, while the rules go by SkillID, so both sides are looked up
        // first. The list of the fitted skill is searched for the skills of the new book, and the
        // fitted skill is returned for the message.
        const auto rule = skill ? FindMetaData<StdLaboratoryExclude>(skill->SkillID) : Row<StdLaboratoryExclude>();
        if (!rule) continue;
        const auto excluded = GetPropertyList<std::int32_t>(rule, "ExcludeID");
        for (const auto& own : book.Skill)
          if (const auto taught = SkillOf(*own); taught && excluded.Contains(taught->SkillID)) return skill;
      }
    }
    return Row<StdLaboratorySkill>();
  }
  bool Confirm(const BookChoice& choice) const override {
    const BookSlot& slot = choice.slot;
    const std::string chosen = choice.entry.book ? ToText(choice.entry.book->ManualSID) : "";
    // Taking out needs no test for clashes, nor does a book that these ships have fitted already.
    if (!chosen.empty() && !Books().IsEquipTacticalBook(chosen, slot.shipType))
      if (const auto clash = ClashOf(slot, *choice.entry.book)) {
        ShowToast(Localise("ID_TacticalManual022", Localise(clash->SkillName)));
        return false;
      }
    // Empty text clears the slot. If it holds 7, choosing 7 sends "", choosing 9 sends 9, and
    // choosing nothing sends "" too, which matches what Button offers.
    SendLABORATORY_SLOT_EQUIP(slot.shipType, slot.map, slot.number, chosen == slot.Book() ? "" : chosen);
    return true;
  }
};

struct CombineTab : BookTab {
  CombineTab() : BookTab("ID_TacticalManual019", "ID_TacticalManual024", "ID_TacticalManualSynthesisConsume", Counts) {}
  List<BookEntry> Entries(const BookChoice&) const override {
    List<BookEntry> entries;
    for (const Kind& kind : RowsWhere(&StdLaboratoryTacticalManual::IfCompound, 1)) entries.push_back({nullptr, kind});
    Sort(entries, [](auto& a, auto& b) { return a.kind->id < b.kind->id; });
    return entries;
  }
  Amounts Costs(const BookChoice& choice) const override {
    const Kind& kind = choice.entry.kind;
    return kind ? Amounts{{kind->CompoundItemID, kind->CompoundItemNum}} : Amounts();
  }
  bool Confirm(const BookChoice& choice) const override {
    if (choice.entry.kind && CanAfford(Costs(choice)))
      SendLABORATORY_MANUAL_COMPOSE(std::uint32_t(choice.entry.kind->id), std::uint32_t(choice.count));
    return false;
  }
};

struct IdentifyTab : BookTab {
  IdentifyTab() : BookTab("ID_TacticalManual020", "ID_TacticalManual025", "ID_TacticalManual026", Plain) {}
  List<BookEntry> Entries(const BookChoice&) const override {
    List<BookEntry> entries;
    // The id of a kind is also the id of its item, so the stock under that id tells whether he has
    // one to identify.
    for (const Kind& kind : EveryRow<StdLaboratoryTacticalManual>())
      if (Datas<Storage>().GetStuffCountByStdID(std::uint32_t(kind->id)) > 0) entries.push_back({nullptr, kind});
    return entries;
  }
  Amounts Costs(const BookChoice& choice) const override {
    const auto price = choice.entry.kind
                           ? FindMetaData<StdLaboratoryIdentifyFormula>(choice.entry.kind->IdentificationFormula)
                           : Row<StdLaboratoryIdentifyFormula>();
    if (!price) return {};
    return {{price->ConsumeItemId, price->ConsumeItemNum}, {price->ConsumeMoneyId, price->ConsumeMoneyNum}};
  }
  bool Confirm(const BookChoice& choice) const override {
    // No request goes out from here; the toast receives the kind and its costs and takes over.
    if (choice.entry.kind && CanAfford(Costs(choice)))
      TacticalBookPrefabToastUILogic::ShowIdentifyUIToast(choice.entry.kind, Costs(choice));
    return false;
  }
};

struct BreakTab : BookTab {
  BreakTab() : BookTab("ID_TacticalManual021", "ID_TacticalManual027", "ID_TacticalManual028", Ticks) {}
  List<BookEntry> Entries(const BookChoice& choice) const override { return OwnBooks(choice.slot, -1); }
  // Here the amounts are what he gets, not what he pays, which is why Confirm doesn't ask
  // CanAfford.
  Amounts Costs(const BookChoice& choice) const override { return WhatBreakingGives(choice.ticked); }
  bool Confirm(const BookChoice& choice) const override {
    if (choice.ticked.empty()) return false;
    // The ticked ids are copied into the callback, as the answer may come after `choice` is gone.
    // The request is sent only on OK.
    ShowDialog(DialogData(
        Localise("ID_TacticalManual040"), Localise("ID_OK"),
        [ticked = choice.ticked] { SendLABORATORY_MANUAL_BREAK(ticked); }, Localise("ID_Cancel")));
    return false;
  }
};
}

const List<const BookTab*>& BookTabs() {
  // Built on the first call and kept until the program ends, so the pointers in kTabs stay valid
  // for callers that hold them.
  static const FitTab kFit;
  static const CombineTab kCombine;
  static const IdentifyTab kIdentify;
  static const BreakTab kBreak;
  static const List<const BookTab*> kTabs{&kFit, &kCombine, &kIdentify, &kBreak};
  return kTabs;
}

Amounts WhatBreakingGives(const List<std::string>& ids) {
  Amounts gains;
  // Ids without a known book or kind are skipped. Equal items are added up: two books that give 3
  // and 4 of item 8 yield one {8, 7}.
  for (const std::string& id : ids)
    if (const Kind kind = KindOf(Books().GetTTacticalManual(id)))
      AddTo(gains, {kind->ResolveItemID, kind->ResolveItemNum});
  return gains;
}
