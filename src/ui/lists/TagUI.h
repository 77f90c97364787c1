// A row of tabs made from one template node; one of them is chosen.
#pragma once
#include "ui/framework/gui_grid.h"

class TagItem;

// `TagUI<ModeTag> mTags{this, "TagGrid", &MatchScreen::OnTag};` then `mTags.Fill(…)` as a grid. OnTag(int index) hears
// of each new choice.
class TagChoice {
 public:
  int CurTagIndex() const { return mTabs.Chosen(); }
  void SetCurTagIndex(int index) { mTabs.Choose(index); }   // the next Fill shows it; nobody is told
  void Selected(int index);                                 // as a touch does

 protected:
  TagChoice(AnyGrid& tabs, std::function<void(int)> chosen) : mTabs(tabs), mChosen(std::move(chosen)) {
    mTabs.Choose(0);
  }
  ~TagChoice() = default;
  void Show(TagItem& tag, int index);

 private:
  TagItem* TagAt(int index) const;   // none: there is no such tab
  AnyGrid& mTabs;
  const std::function<void(int)> mChosen;
};

// Derive a screen's tabs from it, and override Selected for a look of their own.
class TagItem : public GUIGridCell {
 public:
  void Init() override;
  virtual void Selected(bool isChosen);   // its toggle, or else its button, shows it

 private:
  friend class TagChoice;
  void OnClick();
  TagChoice* hander = nullptr;
};

struct LabelledTag : TagItem {
  Child<Label> mLabel{this, "Label"};
};

template <std::derived_from<TagItem> Tag>
class TagUI : public GUIGrid<Tag>, public TagChoice {
 public:
  template <class Screen, class Base>
  TagUI(Screen* owner, const char* path, void (Base::*chosen)(int index), const char* templateName = "Template")
      : GUIGrid<Tag>(owner, path, templateName),
        TagChoice(*this, [owner, chosen](int index) { (owner->*chosen)(index); }) {}

  template <class FillTag>
  void Fill(std::size_t count, FillTag&& fill) {
    GUIGrid<Tag>::Fill(count, [&](Tag& tag, int i) {
      fill(tag, i);
      Show(tag, i);
    });
  }
};
