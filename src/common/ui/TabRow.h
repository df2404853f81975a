// Tabs as a table: what each is called, what keeps it closed, when it has a red dot, and what it shows.
//
//   TabRow& tabs = TabRow::In(ObjectOf(GetObjectEnum::Get_Tabs));  // <tabs name="Get_Tabs" template="TabTall"/>
//   tabs.Changed.Add({this, &HallUIManager::OnTabChosen});
//   tabs.Show({{.Key = "Tab_Button_Gear", .Name = GetWord::Key("Lang_Gear"), .Shows = "Tab_Content_Gear"},
//              {.Key = "Tab_Button_Skill", .Name = GetWord::Key("Lang_Skill"), .Lock = {.OpenKey = "Gacha_Tab_Skill"},
//               .Dot = NewIconObjectEnum::Gacha_Tab_Skill, .Shows = "Tab_Content_Skill"}});
//
// Locks and dots stay true by themselves while the tabs are seen.
#pragma once

#include "common/open/Lock.h"
#include "data/enums/AlarmEnums.h"
#include "engine/Action.h"
#include "engine/scene/Component.h"

namespace Tovalen {

class Tabs;

struct Tab {
  std::string Key;  // names its button, by which the guide and scripts find it, too
  LiveText Name;
  std::string Picture;
  std::string Goods;  // what is spent there, for the counter beside the title
  Tovalen::Lock Lock;  // one that is closed says why when it is touched
  NewIconObjectEnum Dot{};  // never lit while the tab is closed, nor does it light others then
  std::function<bool()> IsDue;  // lights a dot that has no name
  // While it is chosen: something of this screen, or a screen that lies over it: "CollectionSectionUI".
  std::string Shows;
  std::string Opens;  // a screen of its own instead; the tab before stays chosen
};

class TabRow : public Component {
 public:
  static TabRow& In(Object& tabs);  // the one of a <tabs>

  Event Changed;  // another tab was chosen

  // At the start of the game, before the tabs are shown: the dots of those that are closed stay dark.
  static void DarkenClosed(const std::vector<Tab>& tabs);

  // In place of those that were there. The chosen one stays if it is still among them, else it is the first; `Changed`
  // isn't told.
  void Show(std::vector<Tab> tabs);

  void Choose(std::string_view name);  // by its key or by what it shows; one that is closed says why
  const Tab& Chosen() const { return rows.at(chosen); }
  size_t ChosenIndex() const { return chosen; }
  const std::vector<Tab>& Rows() const { return rows; }
  Object* FindDue() const;  // the first that is open and `IsDue`; null: none

  void OnEnable() override;
  void OnDisable() override;

 private:
  Tabs& Buttons() const;
  void OnTouched();
  void ShowContents() const;
  void OnRefresh();

  std::vector<Tab> rows;
  size_t chosen = 0;
};

}  // namespace Tovalen
