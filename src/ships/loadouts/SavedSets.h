// Named sets that the server keeps: a list of them, and beside it what the chosen one holds, or what a new one would.
// Derive from it, say which sets there are, and what the server is asked.
#pragma once
#include <optional>

#include "ui/framework/screen.h"

class SavedSets : public Screen {
 public:
  struct Captions {
    const char *add = "ID_SaveProject_4", *save = "ID_SaveProject_6";
  };
  SavedSets() = default;
  explicit SavedSets(const Captions& captions) : mCaptions(captions) {}
  void LoadResource() override;
  void ReloadDatas() override;

 protected:
  struct Set {
    std::uint32_t id = 0;
    std::string name;
    bool isWorn = false;   // it was applied last
  };
  virtual List<Set> Sets() const = 0;
  virtual void ShowContents(std::int64_t id) = 0;   // kNew: what there is now
  virtual bool CanCreate() { return true; }         // false: it has told why not
  virtual void Create(const std::string& name) = 0;
  virtual void Save(const Set& set) = 0;   // over what it held
  virtual void Apply(std::uint32_t id) = 0;
  virtual void Remove(std::uint32_t id) = 0;
  virtual void Rename(std::uint32_t id, const std::string& name) = 0;

  enum : std::int64_t { kNone = -2, kNew = -1 };   // a server's numbers may begin with 0
  std::int64_t Chosen() const { return mChosen; }
  void Choose(std::int64_t id);
  void ForgetChoice() { mChosen = kNone; }
  void EndRename() { mRename.SetActive(false); }

 private:
  struct PrefabProject : GUIGridCell {
    void OnClick() { Owner<SavedSets>().Choose(id); }
    Child<Label> mName{this, "lblProjectName"};
    Node mChoose{this, "sprChoose"}, mEquip{this, "sprEquip"};
    Click mSelf{this, ".", &PrefabProject::OnClick};
    std::uint32_t id = 0;
  };
  std::optional<Set> ChosenSet() const;
  void OnAdd();
  void ClickSave();
  void OnApply() { Apply(std::uint32_t(mChosen)); }
  void OnDelete() { Remove(std::uint32_t(mChosen)); }
  void ClickReName();
  void ClickOk();

  const Captions mCaptions;
  GUIGrid<PrefabProject> mList{this, "listGrdProjects", "prefabProject"};
  Click mAdd{this, "btnAdd", &SavedSets::OnAdd, mCaptions.add};
  Node mAddChoose{this, "sprAddChoose"}, mContents{this, "goLeft"}, mNoneYet{this, "NoneYet"},
      mNameLine{this, "goChangeName"};
  Child<InputField> mNewName{this, "inpName"};
  Child<Label> mName{this, "lblName"};
  Click mReName{this, "btnReName", &SavedSets::ClickReName};
  Click mDelete{this, "btnDelete", &SavedSets::OnDelete}, mSave{this, "btnSave", &SavedSets::ClickSave, mCaptions.save},
      mApply{this, "btnApply", &SavedSets::OnApply, "ID_SaveProject_5"};
  Node mRename{this, "winRename"};
  Child<InputField> mUserName{this, "inpUserName"};
  Click mOk{this, "btnOk", &SavedSets::ClickOk, "ID_OK"}, mRenameClose{this, "btnRenameClose", &SavedSets::EndRename};
  Click mClose{this, "btnClose", &SavedSets::Close};
  std::int64_t mChosen = kNone;
  std::uint32_t mRenamed = 0;   // another may be chosen by the time he has typed
};
