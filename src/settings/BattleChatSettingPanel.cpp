// Shows the pages that the store has; changes go to the server, which sends the page again.
#include "settings/BattleChatSettingPanel.h"

#include "core/doors/toasts.h"
#include "core/text/StringMessageLoc.h"
#include "core/text/text_filter.h"
#include "data/global/battle/battle_chat.h"
#include "data/global/player/money.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_SETTING.h"
#include "settings/BattleChatSettingDialog.h"
#include "tables/StdFightChatQukwords.h"
#include "tables/StdFightChatTitle.h"
using namespace PROTO_SETTING;

// Fills the lists of pages and the phrases of the chosen page from the store, and sends changes to
// the server. A pick in any list goes through TakeChoice, which accepts only pages that the store
// has and offers to sell the others. Typed words wait in TypedText until SaveSetting sends them.
// They are forgotten on hiding, on a change of page, on a reset and when the server confirms.
const TemplateOf<BattleChatSettingPanel> kTemplate{"BattleChatSettingPanel"};
constexpr int kModes = 4;
constexpr std::size_t kPhrases = 10;   // that there is room for

static Ref<TQuickChat> PageOf(int page) { return Datas<BattleChats>().GetQuickChatByPage(page); }
static std::string Shown(const std::string& text) { return TextContentFilter::Instance().Replace(Localise(text)); }

static std::string Price(const StdFightChatTitle& title) {   // Chinese puts nothing between the two
  // Relies on the Chinese languages standing first in the enum, up to Language_OldChinese.
  const bool isChinese = StringMessageLoc::LangType <= Language_OldChinese;
  return Format(isChinese ? "{0}{1}" : "{0} {1}", title.num1, GameUtil::GetCurrencyText(title.itemid2));
}
// With its number: players may give two pages the same name.
static std::string NameOf(const StdFightChatTitle& title) {
  // Title ids count from 1 and pages from 0, so title 3 is page 2. A page in the store bears the
  // player's name for it; the others show the table's name with a price, or as locked if itemid1
  // is below 1.
  if (const auto own = PageOf(title.id - 1)) return Format("{0}. {1}", title.id, Shown(own->name.Get()));
  const std::string state = title.itemid1 < 1 ? Localise("ID_SocialTeamPVENotUnLock") : Price(title);
  return Format("{0}. {1} ({2})", title.id, Localise(title.name.key), state);
}

static void ShowPages(PopupList& list, int chosen) {
  list.items.clear();
  for (const auto& title : GetStdFightChatDatas()) {
    list.items.push_back(NameOf(*title));
    // Set quietly, so that redrawing a list doesn't count as a pick and lead back into TakeChoice.
    if (title->id - 1 == chosen) list.SetQuietly(list.items.back());
  }
}

static void OfferPage(const StdFightChatTitle& title) {
  if (title.itemid1 < 1) return;
  using Question = BattleChatSettingDialogData;
  ShowBattleSettingDialog(Question(Question::Text, Localise("ID_BattleChat_ChangeTitleCost", Price(title)),
                                   [page = title.id - 1] { SendSeverBattleOpenSetting(page); }));
}

// Finds the pick by its text, which is unique thanks to the number in front. Its position also
// serves as the index into the table, so the list must have been filled by ShowPages in the
// table's order.
int BattleChatSettingPanel::TakeChoice(PopupList& list, int shown) {
  const auto titles = GetStdFightChatDatas();
  const auto at = std::find(list.items.begin(), list.items.end(), list.Value()) - list.items.begin();
  const StdFightChatTitle& title = *titles[at];
  if (PageOf(title.id - 1)) return title.id - 1;
  // The list already displays the pick, so it is put back to the old page until the other one is
  // bought.
  ShowPages(list, shown);
  OfferPage(title);
  return shown;
}

void BattleChatSettingPanel::ReloadDatas() {
  // Modes count from 1 and rows from 0: row 0 is mode 1 in the texts and in BattleChatPage.
  mModes.Fill(kModes, [](PopUpList& mode, int i) {
    mode.mModeName->text = Localise(Format("ID_BattleSetting_Mode{0}", i + 1));
    ShowPages(*mode.mPage, BattleChatPage(i + 1));
  });
  ShowPages(*mCurSelected, mCurSelectedPage);
  RefPage();
}

void BattleChatSettingPanel::PopUpList::OnSelected() {
  const int mode = Index() + 1;
  SetBattleChatPage(mode, TakeChoice(*mPage, BattleChatPage(mode)));
}
void BattleChatSettingPanel::OnSelectedCurPage() {
  const int page = TakeChoice(*mCurSelected, mCurSelectedPage);
  // The exchange stores the new page and returns the old one. Going from 0 to 2 forgets the typed
  // words; picking the same page, or one that isn't bought, keeps them.
  if (page != std::exchange(mCurSelectedPage, page)) ForgetTyped();
  RefPage();
}

// Another page may have taken the place meanwhile: then nothing is written.
void BattleChatSettingPanel::Ask(TypedText& text, const std::string& question, int charLimit) {
  using Question = BattleChatSettingDialogData;
  const Ref<Question> asked = Question(Question::Input, question, {}, charLimit);
  // The answer is captured by reference, as it is written only on OK, while was is a copy of the
  // text at the time of asking. An empty answer changes nothing.
  asked->mOKCallback = {&text.label.Object(), [&text, was = text.Value(), &answer = asked->mInputString] {
                          const std::string line = TextContentFilter::Instance().Replace(answer);
                          if (!line.empty() && text.Value() == was) text.Write(line);
                        }};
  ShowBattleSettingDialog(asked);
}
void BattleChatSettingPanel::OnClickTitle() {
  constexpr int kMost = 6;
  Ask(mTitle, Localise("ID_BattleChat_ChangeTitle"), kMost);
}
void BattleChatSettingPanel::ChatTempte::OnClickChat() {
  constexpr int kMost = 18;
  Ask(mPhrase, mPhrase.Value(), kMost);
}
void BattleChatSettingPanel::ForgetTyped() {
  mTitle.ForgetTyped();
  for (int i = 0; i < mChatTemptes.Size(); ++i) mChatTemptes[i].mPhrase.ForgetTyped();
}
void BattleChatSettingPanel::HideUI() {
  // Forgetting writes to the labels, so it has to wait until the screen has been set up.
  if (IsInitUI()) ForgetTyped();
  Screen::HideUI();
}

// Default phrases are stored as keys to be localised, the player's own ones as plain text.
static std::string TextOf(const TQuickChatWhich& phrase) {
  return phrase.type == EQCC_DEFAULT ? Localise(phrase.text.Get()) : phrase.text.Get();
}

void BattleChatSettingPanel::RefPage() {
  const auto page = PageOf(mCurSelectedPage);
  mTitle.Show(page ? Shown(page->name.Get()) : "");
  // Row i shows info[i], and SaveSetting relies on that. Without a page there are no rows.
  mChatTemptes.Fill(page ? std::min(page->info.size(), kPhrases) : 0, [&](ChatTempte& row, int i) {
    row.mIndex->text = ToText(i + 1);
    row.mPhrase.Show(TextOf(*page->info[i]));
  });
}

// Only what was changed; a phrase that was emptied stays as it was.
void BattleChatSettingPanel::SaveSetting() {
  const auto page = PageOf(mCurSelectedPage);
  if (!page) return;
  const std::string& title = mTitle.Value();
  // Compared with the name as it was shown, localised and filtered; against the stored one an
  // untouched title could pass for a new name.
  const bool isRenamed = title != Shown(page->name.Get());
  TQuickChat change{.name = isRenamed ? title : page->name.Get(), .page = page->page};
  for (int i = 0; i < mChatTemptes.Size(); ++i) {
    const std::string& text = mChatTemptes[i].mPhrase.Value();
    if (!text.empty() && text != TextOf(*page->info[i]))
      change.info.push_back(TQuickChatWhich{.index = page->info[i]->index, .type = EQCC_CUSTOM, .text = text});
  }
  const bool hasChanged = isRenamed || !change.info.empty();
  // Without changes an empty list is sent all the same.
  SendSeverBattleChatChangeSetting(hasChanged ? List<Ref<TQuickChat>>{change} : List<Ref<TQuickChat>>{});
}

void BattleChatSettingPanel::ResetSetting() {
  const auto title = FindMetaData<StdFightChatTitle>(mCurSelectedPage + 1);
  // Only a page that the store has can be reset.
  if (!title || !PageOf(mCurSelectedPage)) return;
  TQuickChat page{.name = title->name.key, .page = std::uint32_t(mCurSelectedPage)};
  // The size before each push serves as the index: 0, 1, 2. Keys are sent instead of texts, and
  // the default type makes TextOf localise them.
  for (const auto& phrase : GetStdFightChatQukwordsDatas(title->id))
    page.info.push_back(
        TQuickChatWhich{.index = std::uint32_t(page.info.size()), .type = EQCC_DEFAULT, .text = phrase->name.key});
  ForgetTyped();
  SendSeverBattleChatChangeSetting({page});
}

// Typed words would go on covering the server's texts, so they are dropped once it has taken them.
void BattleChatSettingPanel::OnReciveChatSettingChange() {   // the pages follow
  ForgetTyped();
  ShowToast(Localise("ID_BattleChatSetting_SaveSucess"));
}
void BattleChatSettingPanel::OnReciveChatSettingOpen() { ShowToast(Localise("ID_BattleChatSetting_OpenSucess")); }
