// Shows one sheet of help at a time.
#include "lobby/help/NewHelpUILogic.h"

#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "engine/widgets/scroll_view.h"
#include "tables/StdHelpBuffStatus.h"
#include "ui/lists/reading.h"

// Draws the help from three indices: page, tab and sheet. A choice at one level resets those below
// it: SelectPage runs through SelectTab to GoUIIndex, which goes back to the start of the text and
// calls ReloadDatas. That fills the buttons and shows one of three views: plain text, lines with
// pictures or, for a tab without sheets, the table of ship statuses.
const TemplateOf<NewHelpUILogic> kTemplate{"NewHelpFrame"};

void NewHelpUILogic::SelectPage(int page) {
  // Pressing the page in view keeps its tab and sheet, whereas pressing the chosen tab returns to
  // its first sheet.
  if (page == mPage) return;
  mPage = page;
  SelectTab(0);
}
void NewHelpUILogic::SelectTab(int tab) {
  mTab = tab;
  GoUIIndex(0);
}
void NewHelpUILogic::GoUIIndex(int sheet) {
  mSheet = sheet;
  ReadFromStart(*mRoot);
  ReloadDatas();
}

void NewHelpUILogic::ReloadDatas() {
  const List<HelpPage>& pages = HelpPages();
  mPages.Fill(pages.size(), [&](PageButton& cell, int i) {
    cell.mName->text = Localise(pages[i].name);
    cell.mIcon->spriteName = pages[i].icon;
    cell.mChosen.SetActive(i == mPage);
  });
  mPoster->spriteName = Format("poster/{0}", pages[mPage].poster);
  const List<HelpTab>& tabs = pages[mPage].tabs;
  mTabs.Fill(tabs.size(), [&](TabBtnItem& cell, int i) {
    cell.mSelf.SetText(Localise(tabs[i].name));
    cell.mSelf->normalSprite = i == mTab ? "tabOn" : "none";
  });
  // Each page needs at least one tab, as tab 0 is read without a test. Only the sheets may be
  // missing.
  const List<HelpSheet>& sheets = tabs[mTab].sheets;
  const int count = int(sheets.size());
  // Hiding the arrows at the ends keeps mSheet in range, since the steps themselves don't check
  // it. Of three sheets, the first has no way back and the last none forward; without sheets both
  // are hidden.
  mPre.SetActive(mSheet > 0);
  mNext.SetActive(mSheet + 1 < count);
  mNumber->text = count > 1 ? Format("{0}/{1}", mSheet + 1, count) : "";
  // count is tested first because sheets[mSheet] doesn't exist in an empty tab.
  const bool isInRows = count && !sheets[mSheet].pictures.empty();
  mTextView.SetActive(count && !isInRows);
  mLineView.SetActive(isInRows);
  mStatusView.SetActive(count == 0);
  mPoster.SetActive(count > 0);
  count ? ShowSheet(sheets[mSheet]) : ShowStatuses();
}
void NewHelpUILogic::ShowSheet(const HelpSheet& sheet) {
  mSheetTitle->text = sheet.title ? Localise(sheet.title) : "";
  // Two texts are joined as plain paragraphs; from three on, each gets a dot in front.
  const bool isList = sheet.texts.size() > 2;   // of short names
  std::string text;
  for (const char* key : sheet.texts)
    text += Format(isList ? "{0}·  {1}" : "{0}{1}", text.empty() ? "" : "\n", Localise(key));
  if (!sheet.pictures.empty()) return ShowLines(text, sheet.pictures);
  mText->text = text;
  mText->Fit();
}

void NewHelpUILogic::ShowLines(const std::string& text, const List<const char*>& pictures) {
  constexpr float kLeast = 78, kMargins = 24;   // of a line's height
  // Pictures go by line, not by text, so a text with a break of its own takes up two of them.
  // Lines beyond the last picture show none.
  const auto lines = Split(text, "\n");
  mLines.Fill(lines.size(), [&](HelpLine& line, int i) {
    line.mPicture->spriteName = i < int(pictures.size()) ? pictures[i] : "none";
    line.mWords->text = lines[i];
    line.mWords->Fit();
    // Only after Fit does the height match the words: 40 gives 64 and is raised to 78, while 60
    // gives 84.
    line.mFace->height = std::max(kLeast, line.mWords->height + kMargins);
  });
}

// What weakens a ship comes first.
void NewHelpUILogic::ShowStatuses() {
  enum { kLess = 1, kMore };
  mSheetTitle->text = Format("[ff6351]{0}[-]  ·  [63d98c]{1}[-]", Localise("ID_Help_ShipStatus_Lessen"),
                             Localise("ID_Help_ShipStatus_Plus"));
  List<Row<StdHelpBuffStatus>> rows;
  // Two passes keep the groups apart, each sorted by stor. Rows with any other buffstatus are left
  // out.
  for (const int status : {kLess, kMore})
    for (const auto& row :
         SortedBy(&StdHelpBuffStatus::stor, RowsWhere(&StdHelpBuffStatus::buffstatus, std::int32_t(status))))
      rows.push_back(row);
  mStatuses.Fill(rows.size(), [&](HelpBuffItem& cell, int i) {
    cell.mIcon->spriteName = rows[i]->icon;
    cell.mName->text = rows[i]->buffname;
    cell.mName->color = rows[i]->buffstatus == kLess ? Colour4{1, 0.39f, 0.32f, 1} : Colour4{0.39f, 0.85f, 0.55f, 1};
    cell.mDesc->text = rows[i]->buffdesc;
  });
}
